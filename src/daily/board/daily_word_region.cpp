/*
 * Carries the sun or moon marker over the answers of the board, gives a point when the marked
 * answer is revealed and steers hints towards it. UpdateOverlayUI is the way in: it either
 * restores the saved marker or lets ResetPointer ask nextMarker for a step and carry it out. The
 * marker's place lives twice, as indices in the preferences and as the pointer and marked
 * references here, and both have to change together when it moves. Sparks fly to the stars that
 * the main controller has put into particleDestinations, and UpdateProgressBar then passes the new
 * state on to that controller.
 */
#include "daily/board/daily_word_region.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "daily/board/challenge_particles.h"
#include "daily/board/daily_main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "player/player.h"
#include "presentation/kit/pieces.h"

using Manager = LVDailyChallengeManager;
using Region = LVDailyChallengeWordRegion;

static const char* const wordKey = "DailyChallenge_PointerWordIndex";
static const char* const letterKey = "DailyChallenge_PointerLetterIndex";
static const char* const goneKey = "DailyChallenge_PointerGG";

// -1 stands for no place; LoadPointer turns it down as out of bounds.
int Region::pointerWordIndex() { return preferences().getInt(wordKey, -1); }
int Region::pointerLetterIndex() { return preferences().getInt(letterKey, -1); }
int Region::pointerGG() { return preferences().getInt(goneKey); }
void Region::setPointerWordIndex(int index) { preferences().setInt(wordKey, index); }
void Region::setPointerLetterIndex(int index) { preferences().setInt(letterKey, index); }
void Region::setPointerGG(int gone) { preferences().setInt(goneKey, gone); }

// Leaves pointerGG alone, so a marker that has retired stays away until that is set back as well.
void Region::ResetPointerIndices()
{
    setPointerWordIndex(-1);
    setPointerLetterIndex(-1);
}

void Region::onEnable()
{
    // Enabling can happen more than once, so the sparks are made just the first time.
    if (!sunMoonParticles && sunMoonParticleParent)
        sunMoonParticles = addChallengeParticles(*sunMoonParticleParent, Manager::PlayingMorning);
    currentTier = Manager::GetCurrentTier();
}

// ---------------------------------------------------------------------------------------------- the marker

void Region::UpdateOverlayUI(LineWord* word, bool hintUsed)
{
    // Once the marker has retired, nothing below runs: no more points and no more moves.
    if (!Manager::DailyChallengeRequested() || pointerGG() == 1) return;
    // A call without a word while the challenge is under way puts the saved marker back instead of
    // moving it on.
    if (!word && Manager::DailyChallengeInProgress()) {
        LoadPointer(pointerWordIndex(), pointerLetterIndex());
        return;
    }
    // Has to come before ResetPointer, which moves marked to another answer. The use of a hint
    // isn't asked about, so an answer completed by a hint earns its point too.
    if (word && pointer && marked && word->isShown && word->answer == marked->answer)
        Manager::setCurrentPoints(Manager::CurrentPoints() + 1);
    ResetPointer(hintUsed);
    Manager::setDailyChallengeInProgress(true);
}

void Region::ResetPointer(bool hintUsed)
{
    std::vector<std::vector<bool>> shown;
    for (const auto& line : lines) {
        auto& letters = shown.emplace_back();
        for (const auto& cell : line->cells) letters.push_back(cell->isShown);
    }
    // The marker on the board decides, not the saved indices. If LoadPointer put none there, the
    // old indices are passed over and a new place is chosen.
    std::optional<MarkedLetter> before;
    if (pointer) before = {pointerWordIndex(), pointerLetterIndex()};
    const MarkerStep step = nextMarker(shown, before, hintUsed, sharedRandom());
    // The sparks start where the marker lies, so they must fly before it is dropped or moved
    // below.
    if (step.flies) PlaySunMoonParticles();
    switch (step.kind) {
    case MarkerStep::Stay:
        break;
    case MarkerStep::Leave:
    case MarkerStep::Retire:
        dropPointer();
        // Retire is kept as 1, which makes UpdateOverlayUI return at once from then on; Leave
        // keeps 0.
        setPointerGG(step.kind == MarkerStep::Retire ? 1 : 0);
        break;
    case MarkerStep::Move:
        setPointerWordIndex(step.to.word);
        setPointerLetterIndex(step.to.letter);
        // CreatePointer overwrites the reference, so the old marker has to go first or it would
        // stay on its cell.
        dropPointer();
        marked = lines[static_cast<size_t>(step.to.word)];
        CreatePointer(marked->cells[static_cast<size_t>(step.to.letter)]->object());
        break;
    }
}

// Clears what is on the board; the saved indices stay as they are.
void Region::dropPointer()
{
    if (pointer) pointer->destroy();
    pointer = nullptr;
    marked = nullptr;
}

// It grows and shrinks with its cell.
void Region::CreatePointer(SceneObject& cell)
{
    pointer = Template::find(Manager::PlayingMorning ? "game/shared/tiles/SunMarker"
                                                     : "game/shared/tiles/MoonMarker")
                  ->copy(&cell);
    pointer->transform().fillParent();
    popIn(*pointer);
}

void Region::LoadPointer(int wordIndex, int letterIndex)
{
    // The indices come from the preferences and may not fit this board, so both are checked before
    // use.
    if (wordIndex < 0 || wordIndex >= static_cast<int>(lines.size())) {
        logWarning("trying to get a child that is out of bounds, not loading the DC pointer");
        return;
    }
    LineWord& line = *lines[static_cast<size_t>(wordIndex)];
    if (letterIndex < 0 || letterIndex >= static_cast<int>(line.cells.size())) {
        logError("trying to get a grandchid that is out of bounds, not loading the DC pointer");
        return;
    }
    Cell& cell = *line.cells[static_cast<size_t>(letterIndex)];
    // No marker goes on a letter that can be seen already. The next word or hint then finds no
    // pointer and places a new one.
    if (cell.isShown) return;
    CreatePointer(cell.object());
    marked = line;
}

void Region::PlaySunMoonParticles()
{
    // nextMarker reports a flight for the very first marker too, but without a pointer there is
    // nowhere to start from and nothing flies.
    if (!sunMoonParticles || !pointer || particleDestinations.empty()) return;
    const int last = static_cast<int>(particleDestinations.size()) - 1;
    // The index can run past the last star: with three stars, an index of 3 is brought back to 2.
    const Ref<SceneObject> star =
        particleDestinations[static_cast<size_t>(std::clamp(Manager::ProgressDefinitionsIndex(), 0, last))];
    if (!star) return;
    sunMoonParticles->transform().setPosition(pointer->transform().position());
    sunMoonParticles->PlayParticles(star->transform().position());
    // The same 0.8 seconds that UpdateProgressBar hands to the controller, so the star jumps as
    // the bar begins to move.
    punchScale(*star, {0.15f, 0.15f, 0}, 0.35f).delay(0.8f);
}

void Region::UpdateProgressBar()
{
    if (auto* controller = LVDailyChallengeMainController::SpecificInstance())
        controller->UpdateProgressBar(0.8f);
    // The count is taken afresh from the lines each time, so it can't drift from what the board
    // shows.
    if (const auto manager = Manager::Instance()) manager->remainingWords = GetRemainingWords();
    // The word, its point and where the marker went reach the disk together.
    preferences().flush();
}

int Region::GetRemainingWords() const
{
    return static_cast<int>(
        std::count_if(lines.begin(), lines.end(), [](const auto& line) { return !line->isShown; }));
}

// --------------------------------------------------------------------------------------------------- hints

void Region::HintClick(bool free, LineWord* line, Cell* cell, bool isPickerHint)
{
    // The base method may turn a hint down, so the counts before and after tell whether one was
    // really used.
    const int before = Manager::HintsUsed() + Manager::HintsUsedPicker();
    // An ordinary hint goes to the marked answer, whatever line was passed in, while the marker is
    // in play. A picker hint keeps the place the player chose.
    if (!isPickerHint && pointerGG() == 0 && marked && !marked->isShown) line = marked.get();
    WordRegion::HintClick(free, line, cell, isPickerHint);
    if (Manager::HintsUsed() + Manager::HintsUsedPicker() > before)
        App::Player()->Properties().LifetimeDCHints++;
}

void Region::HintReward()
{
    // Takes the first hidden answer in board order and does nothing when all are shown.
    for (const auto& line : lines)
        if (!line->isShown) return GrantHint(*line);
}

void Region::GrantHint(LineWord& line)
{
    // One grant at a time: a second call within the 0.1 seconds before the hint appears is
    // dropped.
    if (granting_hint) return;
    granting_hint = true;
    callLater(0.1f, [this, &line] {
        granting_hint = false;
        const Vec3 place = line.ShowHint();
        CheckLinesShowing();
        SaveLevelProgress();
        showHintEffect(place);
        // Comes before UpdateProgressBar, whose flush has to take in the point and the marker's
        // new place. As a hint was used, the marker may stay where it is.
        UpdateOverlayUI(&line, true);
        UpdateProgressBar();
        CheckGameComplete();
    });
}

// --------------------------------------------------------------------------------------------- for testers

void Region::checkHidden(LineWord* line)
{
    // Goes through CheckAnswer instead of showing the line directly, so the answer takes the route
    // of one that was entered. A null line, as when nothing is marked, is ignored.
    if (line && !line->isShown) CheckAnswer(line->answer);
}

void Region::Hack_GrantWord()
{
    std::vector<LineWord*> hidden;
    for (const auto& line : lines)
        if (!line->isShown) hidden.push_back(line.get());
    if (!hidden.empty()) checkHidden(sharedRandom().pick(hidden));
}

void Region::Hack_GrantSunMoonWord() { checkHidden(marked.get()); }

void Region::Hack_CompleteLevel()
{
    // Each round grants at most one hidden answer, and rounds with none left do nothing.
    for (int i = 0; i < gameLevel.actualWordCount; i++) Hack_GrantWord();
}

float Region::CalculateCellSizeForLines(float spacing) const
{
    // Starting longest at 1, and taking count as at least 1 below, keeps an empty board from
    // dividing by zero.
    float count = 0, longest = 1;
    for (const auto& line : getLines()) {
        if (!line || !line->object().active()) continue;
        count++;
        longest = std::max(longest, static_cast<float>(letterCount(line->answer)));
    }
    const Vec2 size = transform().size();
    const float gap = App::getBehavior().gameplayBehavior().LineWordCellGap();
    // The smaller of two limits. With five lines, a height of 600 and a spacing of 20, the height
    // allows (600 - 80) / 5 = 104. With five letters, a gap of 0.1 of a cell and a width of 540,
    // the width allows 540 / 5.4 = 100, so the result is 100.
    return std::min((size.y - std::max(count - 1, 0.f) * spacing) / std::max(count, 1.f),
                    size.x / (longest + (longest - 1) * gap));
}
