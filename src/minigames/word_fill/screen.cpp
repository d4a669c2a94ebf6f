/*
 * Runs a level on the screen: lays out the tiles, counts down the time, follows the finger or
 * mouse and judges the traced word. StartLevel sets everything back, then onFrame drives the clock
 * and HandleInput, which turns the pointer into press, drag, release or cancel on the shared trace
 * in spelling. A level ends when all letters are used or the time is up; after a short countdown
 * the manager is asked for the next one. Overlay, pause and tutorial can each hold this up.
 */
#include "minigames/word_fill/screen.h"

#include "core/util/plugin_extension.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/motion/tween.h"
#include "engine/scene/time.h"
#include "engine/ui/input.h"
#include "engine/ui/selectable.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_fill/manager.h"
#include "minigames/word_fill/tutorial.h"
#include "presentation/cameras/gameplay_blur.h"

#include <algorithm>

enum TraceSound { joins = 1, accepted, rejected }; // among the button sounds

static Ref<WordFillManager> game() { return WordFillManager::Instance(); }
static Ref<WordFillFTUXManager> lesson() { return WordFillFTUXManager::Instance(); }

// A tile without text counts as a space, so the first character is never read from an empty
// string.
char WFLetter::Letter() const { return look.letter->text().empty() ? ' ' : look.letter->text()[0]; }

// Adds the steps across and down: a neighbour in the row or column gives 1, a diagonal one 2 and
// the letter itself 0, so words can't run diagonally.
bool WFLetter::IsAdjacent(const WFLetter& other) const
{
    return std::abs(gridX - other.gridX) + std::abs(gridY - other.gridY) == 1;
}

void WFLetter::wear(bool available, bool selected, const char* picture, float size)
{
    IsAvailable = available;
    IsSelected = selected;
    // No caller passes true twice, so exactly one of the three flags holds at a time.
    IsUsed = !available && !selected;
    look.wear(picture);
    SetSize(size);
}

void WFLetter::SetSize(float size) { look.face->transform().setScale({size, size, 1}); }

// --------------------------------------------------------------------------------------------------- level

void WordFillUIController::onFirstFrame()
{
    quitButton->clicked.add(*this, &WordFillUIController::OnClick_Quit);
    resumeButton->clicked.add(*this, &WordFillUIController::OnClick_Resume);
    if (const auto host = MinigameManager::Instance())
        host->OnPauseClicked.assign(*this, [this] { OnClick_Pause(); });
}

void WordFillUIController::StartLevel(const WordFillLevel& level)
{
    showPause(false);
    refreshMinigameBar();
    currentLevel = level;
    remainingTime = game()->playerLevelTime;
    categoryText->setText(game()->playerLevelCategory);

    allLetters.clear();
    MethodExtensionForComponentTransform::DestroyChildren(*boardTransform);
    const int width = level.width(), height = level.height();
    const float size = 240, rim = 56;
    fitted->setBoardSize({float(width) * size + rim, float(height) * size + rim});
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) {
            // Centres the board on its parent: three columns lie at -240, 0 and 240, two rows at
            // 120 and -120, with row 0 on top.
            const Vec2 place{(float(x) - float(width - 1) / 2) * size,
                             (float(height - 1) / 2 - float(y)) * size};
            WFLetter& letter = boardLetter(*boardTransform, level.grid[size_t(y)][size_t(x)], size, place);
            letter.SetGridPos(x, y);
            letter.SetAvailable();
            popIn(letter.object(), 0.03f * float(x + y));
            // The order matters: GetGridPos finds a letter at x + y × width, the numbering that
            // the answer paths use as well.
            allLetters.push_back(letter);
        }
    usedPaths.clear();
    spelling.clear();
    started = true;
    ended = overlay = false;
    endTimer = extraWordBonusDisplay = completedWordDisplay = 0;
    RefreshPlayerDisplay();
    // Comes last, because a tutorial phase sets the overlay again that was cleared above.
    lesson()->FtuxProceed();
}

bool WordFillUIController::covered() const { return overlay || minigameCovered(); }

void WordFillUIController::onFrame()
{
    // The countdown after the end stops here too, so a message can hold back the next level for as
    // long as it is shown.
    if (covered() || !currentLevel) return;
    extraWordBonusDisplay -= Time::delta();
    completedWordDisplay -= Time::delta();
    RefreshPlayerDisplay();
    if (started && !pauseCanvas->active() && !ended) {
        // The tutorial has no time pressure: the clock stands still until its last phase is done.
        if (!lesson()->ftux) remainingTime -= Time::delta();
        if (remainingTime <= 0) {
            // Frees the letters of an unfinished trace, since no input is handled any more once
            // the level has ended.
            cancel();
            endTimer = 1.5f;
            ended = true;
            playMinigameSound("Lose");
            game()->LostLife();
            return;
        }
        HandleInput();
    }
    if (ended && (endTimer -= Time::delta()) <= 0) {
        // Both flags fall before the routine starts, because it waits a frame before it makes the
        // board; with ended still set, the next frame would start a second one.
        started = ended = false;
        game()->StartNextLevel();
    }
}

void WordFillUIController::RefreshPlayerDisplay()
{
    for (size_t i = 0; i < lifeCountIndicators.size(); i++)
        lifeCountIndicators[i]->SetAlive(game()->playerLives > int(i));
    lifeMeter->setValue(remainingTime / game()->playerLevelTime);
    lifeGainIndicator->setActive(extraWordBonusDisplay > 0);
    // While a finished word is on display its text stays, although the trace behind it is already
    // empty.
    if (completedWordDisplay <= 0) spellingWord->setText(spelled());
    spellingWord->object().parent()->setActive(!spellingWord->text().empty());
}

void WordFillUIController::CheckWin()
{
    if (!std::all_of(allLetters.begin(), allLetters.end(), [](auto& letter) { return letter->IsUsed; }))
        return;
    endTimer = 1.5f;
    ended = true;
    playMinigameSound("Win");
    float delay = 0;
    for (const auto& letter : allLetters) {
        SceneObject& tile = letter->object();
        // Each tile starts 0.03 seconds after the one before, so the jump runs over the board row
        // by row.
        jumpTo(tile, tile.transform().localPosition(), 36, 1, 0.4f).delay(delay += 0.03f);
    }
    game()->BeatLevel();
}

void WordFillUIController::GainExtraWordBonus()
{
    extraWordBonusDisplay = 2;
    // Never goes beyond the full time: with 27 of 30 seconds left, the bonus brings only 3.
    remainingTime = std::min(remainingTime + 5, game()->playerLevelTime);
}

// --------------------------------------------------------------------------------------------------- trace

std::string WordFillUIController::spelled() const
{
    std::string word;
    for (const auto& letter : spelling) word += letter->Letter();
    return word;
}

std::set<int> WordFillUIController::ConstructSpellingPath() const
{
    // A set forgets the order of the trace. On a board 3 wide, the cells (1,0), (0,0), (0,1) give
    // {0, 1, 3} from whichever end they are traced.
    std::set<int> path;
    for (const auto& letter : spelling) path.insert(letter->gridX + letter->gridY * currentLevel->width());
    return path;
}

bool WordFillUIController::ContainsPath(const std::vector<std::set<int>>& pathset,
                                        const std::set<int>& newpath)
{
    return std::count(pathset.begin(), pathset.end(), newpath) > 0;
}

WFLetter* WordFillUIController::GetTouchedLetter(Vec2 screenPosition) const
{
    const Camera* camera = Camera::main();
    if (!camera) return nullptr;
    const Vec2 world = camera->screenToWorld(screenPosition);
    for (const auto& letter : allLetters) {
        Rect area = letter->transform().rect();
        // The corners are left out, so that a slanting finger doesn't pick up a neighbour.
        const float margin = area.width * 0.08f;
        // A tile of 240 loses 19.2 on each side, which leaves 201.6 that react. Between these
        // areas no letter is found, and drag then leaves the trace as it is.
        area = {area.x + margin, area.y + margin, area.width - 2 * margin, area.height - 2 * margin};
        if (area.contains(letter->transform().toLocal(world))) return letter.get();
    }
    return nullptr;
}

// The position has to lie on the board: an x equal to the width would give the first letter of the
// next row, and an index past the last letter makes at() throw.
SceneObject* WordFillUIController::GetGridPos(int x, int y) const
{
    return &allLetters.at(size_t(x + y * currentLevel->width()))->object();
}

void WordFillUIController::HandleInput()
{
    const bool finger = Input::touches() > 0;
    const TouchPhase phase = Input::touchPhase();
    WFLetter* letter = GetTouchedLetter(Input::pointer());
    // Touch goes before mouse. If neither is down and no release was seen, for instance because it
    // happened under a cover, the trace is dropped without being judged.
    if (finger ? phase == TouchPhase::Began : Input::mousePressed())
        press(letter);
    else if (finger ? phase == TouchPhase::Ended : Input::mouseReleased())
        release();
    else if (finger || Input::mouseHeld())
        drag(letter);
    else
        cancel();
}

void WordFillUIController::press(WFLetter* letter)
{
    if (!spelling.empty() || !letter || !letter->IsAvailable) return;
    spelling.push_back(letter);
    letter->SetSelected();
    // Ends the display of the last word at once, so that the new trace shows from its first
    // letter.
    completedWordDisplay = 0;
    playMinigameButtonSound(joins);
}

void WordFillUIController::drag(WFLetter* letter)
{
    if (spelling.empty() || !letter) return;
    // Letters in the trace are not available, so none can be taken twice.
    if (letter->IsAvailable && letter->IsAdjacent(*spelling.back())) {
        playMinigameButtonSound(joins);
        spelling.push_back(letter);
        // Going back one letter takes the last one off: after C, A, T, a return to A frees the T.
        // The size is tested first, as size() - 2 would wrap around for a single letter.
        letter->SetSelected();
    } else if (spelling.size() > 1 && spelling[spelling.size() - 2] == letter) {
        spelling.back()->SetAvailable();
        spelling.pop_back();
    }
}

void WordFillUIController::cancel()
{
    for (const auto& letter : spelling) letter->SetAvailable();
    spelling.clear();
}

void WordFillUIController::release()
{
    std::string word = spelled();
    std::set<int> path = ConstructSpellingPath();
    // While the tutorial wants a certain word, any other is emptied here, so that it earns nothing
    // and falls through to the rejected sound.
    if (const std::string required = lesson()->RequiredFtuxAnswer(); !required.empty() && word != required) {
        word.clear();
        path.clear();
    }
    const auto& answers = currentLevel->answers;
    const bool answer = std::count(answers.begin(), answers.end(), word) > 0;
    const bool fresh = !ContainsPath(usedPaths, path);
    // The right word is not enough, it must also lie on cells of an answer; otherwise the letters
    // left over might not make up the remaining words.
    if (answer && ContainsPath(currentLevel->answerPaths, path)) {
        for (const auto& letter : spelling) letter->SetUsed();
        // Emptied without cancel, which would make the found letters available again.
        spelling.clear();
        spellingWord->setText(word);
        completedWordDisplay = 2;
        playMinigameButtonSound(accepted);
        usedPaths.push_back(path);
        CheckWin();
        lesson()->FtuxProceed();
        return;
    }
    // Extra words count once for the same cells, in whatever order they are traced. An answer
    // traced on other cells counts as one too, even if the word list lacks it.
    if (!word.empty() && fresh && (answer || game()->IsValidWord(toLower(word)))) {
        GainExtraWordBonus();
        playMinigameButtonSound(accepted);
        usedPaths.push_back(path);
        if (!answer) lesson()->FtuxProceed();
    } else if (!spelling.empty()) {
        playMinigameButtonSound(rejected);
    }
    if (!spelling.empty()) {
        // Spelled anew from the trace, because word may have been emptied for the tutorial. The
        // text stays for 2 seconds while cancel below frees the letters.
        spellingWord->setText(spelled());
        completedWordDisplay = 2;
    }
    cancel();
}

// --------------------------------------------------------------------------------------------------- pause

void WordFillUIController::showPause(bool paused)
{
    blurCanvas->object().setActive(paused);
    paused ? blurCanvas->DoBlur() : blurCanvas->StopBlur();
    // There is no separate flag for the pause: onFrame stops clock and input while this panel is
    // active.
    pauseCanvas->setActive(paused);
}

void WordFillUIController::OnClick_Quit()
{
    if (const auto host = MinigameManager::Instance()) host->HandleHomeClicked(false);
}
