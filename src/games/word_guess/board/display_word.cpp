// One row of the submitted guesses: its colours, and the stars that fly to and from it.
#include "core/util/plugin_extension.h"
#include "engine/base/random.h"
#include "engine/draw/canvas.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "games/word_guess/board/letter_buttons.h"
#include "games/word_guess/board/submitted_words.h"
#include "games/word_guess/play/star_controller.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/screens/game_screen.h"
#include "games/word_guess/shorthands.h"
#include "presentation/kit/pieces.h"

#include <algorithm>
#include <cmath>

// Null stands for both an index past the end and a tile that `InitTiles` has hidden, so star data
// longer than the present word finds no target.
VRKLetterTile* DisplayWord::tile(size_t index) const
{
    return index < letterTiles.size() && letterTiles[index]->object().active() ? letterTiles[index].get()
                                                                               : nullptr;
}

void DisplayWord::InitTiles()
{
    // Tiles are added but never removed: a row of six shows five for a five-letter word, and gets
    // a seventh only when a word needs it. The length comes from the hidden word, not the guess,
    // so a short guess leaves empty tiles behind it.
    const size_t length = controller().RequiredWord().size();
    while (letterTiles.size() < length) {
        letterTiles.push_back(letterTileTemplate(gridLayoutGroup->object()));
        // The row only displays guesses, so its tiles take no input.
        letterTiles.back()->setInteractable(false);
    }
    for (size_t i = 0; i < letterTiles.size(); i++) letterTiles[i]->object().setActive(i < length);
}

void DisplayWord::SetWord(const std::string& word)
{
    InitTiles();
    for (size_t i = 0; i < letterTiles.size(); i++) {
        const bool holds = i < word.size();
        letterTiles[i]->SetTileStatus(holds ? TileStatus::Default : TileStatus::Empty);
        letterTiles[i]->setLetter(holds ? word.substr(i, 1) : "");
    }
    // `flyIn` reads this flag to hold back stars once a guess occupies the row. An empty word
    // clears it and leaves all tiles empty.
    displayingWord = !word.empty();
    if (displayingWord) HighlightLetters(word);
}

// ------------------------------------------------------------------------------------------------- colours

int DisplayWord::GetCharCountInString(const std::string& text, char letter)
{
    return int(std::count(text.begin(), text.end(), letter));
}

int DisplayWord::GetCorrectCharCount(const std::vector<char>& letters, char letter)
{
    return int(std::count(letters.begin(), letters.end(), letter));
}

// Exact matches are marked in a first pass, so that they claim their letters before misplaced ones
// do. With APPLE hidden, PAPAL gets its third letter correct; then the first P, the first A and
// the L are near, while the second A stays default because the only A is taken.
std::vector<TileStatus> DisplayWord::Judge(const std::string& guess, const std::string& hidden)
{
    const size_t length = std::min(guess.size(), hidden.size());
    // There is one mark for each letter of the guess; letters beyond the hidden word's length keep
    // the default.
    std::vector<TileStatus> marks(guess.size(), TileStatus::Default);
    std::vector<char> marked;
    for (size_t i = 0; i < length; i++) {
        if (guess[i] != hidden[i]) continue;
        marks[i] = TileStatus::Correct;
        marked.push_back(guess[i]);
    }
    for (size_t i = 0; i < length; i++) {
        if (guess[i] == hidden[i] ||
            GetCorrectCharCount(marked, guess[i]) >= GetCharCountInString(hidden, guess[i]))
            continue;
        marks[i] = TileStatus::NearCorrect;
        marked.push_back(guess[i]);
    }
    return marks;
}

void DisplayWord::HighlightLetters(const std::string& word)
{
    const std::string hidden = controller().RequiredWord();
    const std::vector<TileStatus> marks = Judge(word, hidden);
    for (size_t i = 0; i < std::min(word.size(), letterTiles.size()); i++) {
        letterTiles[i]->SetTileStatus(marks[i]);
        // Asks the hidden word and not the mark: a surplus repeat also keeps the default mark, yet
        // its letter is in the word and must not be reported as absent.
        if (GetCharCountInString(hidden, word[i]) == 0)
            controller().inputLetterButtons->AddLetterNotInWord(word[i]);
    }
}

void DisplayWord::setCurrentlyShown(bool now)
{
    shown = now;
    // Clears stars that have landed; `flyIn` checks `shown` after each flight, so one still in the
    // air adds none to a hidden row.
    if (!shown) HideStars();
}

// --------------------------------------------------------------------------------------------------- stars

void DisplayWord::HideStars()
{
    for (const auto& tile : letterTiles) tile->HideStars();
}

static SceneObject& addStar(SceneObject& parent)
{
    // The star starts inactive so that it is not seen before its first flight. The routine that
    // asked for it reuses it for all its flights and destroys it at the end.
    SceneObject& star = VRKStarController::Instance()->getStarTemplate()(parent);
    star.setActive(false);
    return star;
}

// On top of what is on this tile and those beside it.
static void putOn(SceneObject& star, const VRKLetterTile& tile)
{
    star.setParent(&tile.object(), Keep::Local);
    star.moveToFront();
    // Undoes the narrowing or enlargement left by an earlier flight.
    star.transform().setScale(1);
}

Routine DisplayWord::flyTo(Ref<SceneObject> star, Vec3 from, Vec3 to, float duration)
{
    co_await nextFrame();
    star->setActive(true);
    for (float time = 0; time < duration; time += Time::delta()) {
        // With a duration of 0.2 and frames of 0.08 the star stands at 0, 0.4 and 0.8 of the way;
        // the line after the loop then puts it exactly on the end. A duration of 0 skips the loop
        // and so the division.
        star->transform().setPosition(lerp(from, to, time / duration));
        co_await nextFrame();
    }
    star->transform().setPosition(to);
}

void DisplayWord::AddStars(const std::vector<int>& starData, bool initStars)
{
    startRoutine(flyIn(starData, initStars));
}

// The list is taken by value because the routine runs on after `AddStars` has returned, when the
// caller's list may be gone.
Routine DisplayWord::flyIn(std::vector<int> starData, bool initStars)
{
    co_await nextFrame();
    const Ref<SceneObject> star = addStar(object());
    for (size_t i = 0; i < starData.size(); i++) {
        // The initial call flies one star to each tile that has any. Later calls start at the
        // second, so a value of 3 brings flights for 2 and 3, and a value of 1 brings none.
        for (int count = initStars ? 1 : 2; count <= (initStars ? std::min(starData[i], 1) : starData[i]);
             count++) {
            VRKLetterTile* target = tile(i);
            // Tested before each flight, because the row can change while the routine waits.
            if (!target || !shown || displayingWord) break; // a guess has come in between
            putOn(*star, *target);
            const Vec3 end = target->transform().position();
            Vec3 start = end;
            if (initStars) {
                // Picks a random direction on the full circle, in radians; the star starts 500
                // units from the tile's origin, measured in the tile's own space.
                const float angle = sharedRandom().range(0.f, 6.2831853f);
                start = Vec3(target->transform().toWorld(Vec2{std::cos(angle), std::sin(angle)} * 500));
            } else if (const auto banner = VRKStarAnimationController::Instance()) {
                start = banner->starStartingPoint->transform().position();
                PluginExtension::LookAt2D(star->transform(), end.xy());
                star->transform().setScale({0.8f, 1, 1});
            }
            co_await flyTo(star, start, end, initStars ? 0.1f : 0.2f);
            star->setActive(false);
            // The row may have been hidden or filled during the flight, so the tile's count is
            // raised only if it still waits for stars.
            if (shown && !displayingWord) target->SetStars(count);
        }
    }
    co_await nextFrame();
    star->destroy();
}

Routine DisplayWord::CollectStars(std::vector<int> starsToCollect)
{
    constexpr float flight = 0.1f, pop = 0.05f, popScale = 1.25f;
    const Ref<SceneObject> star = addStar(object());
    const Ref<SceneObject> target = controller().gameScreen()->starImage->object();
    for (size_t i = 0; i < starsToCollect.size(); i++) {
        VRKLetterTile* from = tile(i);
        if (!from || starsToCollect[i] <= 0) continue;
        putOn(*star, *from);
        // The tile loses each star as it departs: with three, it shows 2, 1 and 0 while three
        // flights follow one another.
        for (int left = starsToCollect[i] - 1; left >= 0; left--) {
            from->SetStars(left);
            // Both ends are read anew for each flight, so a row or counter that has moved in the
            // meantime is still met.
            const Vec3 start = from->transform().position(), end = target->transform().position();
            star->transform().setPosition(start);
            PluginExtension::LookAt2D(star->transform(), end.xy());
            star->transform().setScale({0.8f, 1, 1});
            star->setActive(true);
            // Stops at 95 percent of the flight time but divides by all of it, so the star halts
            // just short of the counter and swells there.
            for (float time = 0; time < flight * 0.95f; time += Time::delta()) {
                star->transform().setPosition(lerp(start, end, time / flight));
                co_await nextFrame();
            }
            for (float time = 0; time < pop; time += Time::delta()) {
                star->transform().setScale(lerp(1.f, popScale, time / pop));
                co_await nextFrame();
            }
            // Called once for each star, after its pop, so the counter follows the arrivals
            // instead of jumping by the whole sum.
            VRKStarController::Instance()->UpdateOneStar();
        }
        // The star stays visible between flights from one tile and is hidden before it moves to
        // the next.
        star->setActive(false);
    }
    co_await nextFrame();
    star->destroy();
    co_await nextFrame();
}

// ------------------------------------------------------------------------------------------------ template

DisplayWord& addDisplayWord(SceneObject& parent, const std::shared_ptr<const VRKLetterTileSettings>& settings)
{
    DisplayWord* made = nullptr;
    buildTogether([&] {
        SceneObject& root = addArea(parent, "DisplayWord", {top, {}, {900, 100}});
        root.transform().setPivot(middle); // its place counts from the upper edge to its middle
        made = &root.add<DisplayWord>();
        auto& grid = root.add<GridLayout>();
        grid.fixedRows = 1;
        grid.align = middle;
        made->gridLayoutGroup = grid;
        made->rectTranform = root;
        made->canvasGroup = root.add<CanvasGroup>();
        // `InitTiles` calls this later, once the word's length is known. The lambda keeps its own
        // share of the settings, so they live as long as the row can still make tiles.
        made->letterTileTemplate = [settings](SceneObject& row) -> VRKLetterTile& {
            return addLetterTile(row, settings);
        };
    });
    return *made;
}
