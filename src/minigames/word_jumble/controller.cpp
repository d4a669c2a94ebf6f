/*
 * Runs a round of putting jumbled words in order, from building the word areas to reporting a win
 * or a loss. StartGame gets a level from the data parser and hangs callbacks on the areas it
 * makes; these lead to checkEnd, which starts one ending per round. The ending waits a second,
 * then hands over to the host, or starts another round where no host takes it. The lesson wraps a
 * callback of the first area, so the areas must exist before it is set up.
 */
#include "minigames/word_jumble/controller.h"

#include "core/util/plugin_extension.h"
#include "engine/base/random.h"
#include "engine/ui/input.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_jumble/word_area.h"

#include <algorithm>

void WordJumbleGameplayController::onFirstFrame()
{
    hintButton->clicked.add(*this, &WordJumbleGameplayController::buyHint);
    if (const auto host = MinigameManager::Instance()) {
        host->OnRestartMinigame.add(*this, &WordJumbleGameplayController::OnRestartFromCheckpoint);
        host->OnContinueMinigame.add(*this, &WordJumbleGameplayController::OnContinue);
        host->OnCheckpointRankUpContinue.add(*this, &WordJumbleGameplayController::OnRankUpContinue);
    }
    StartGame();
}

void WordJumbleGameplayController::StartGame()
{
    MethodExtensionForComponentTransform::DestroyChildren(*wordAreaParent);
    wordAreas.clear();
    over = false;
    livesLeft = LIVES;
    lives->Init(LIVES);
    const auto host = MinigameManager::Instance();
    // Without a host the level asked for is 100, which the parser lowers to the last one in its
    // file if that is smaller.
    const WordJumbleLevel level =
        WordJumbleDataParser::Instance()->getLevel(host ? host->GetCurrentPlayerLevel() : 100);
    refreshMinigameBar();
    category->setText(level.category);

    const float count = float(level.levelWords.size()), size = 140, height = 2 * size + 110;
    size_t longest = 1;
    for (const std::string& word : level.levelWords) longest = std::max(longest, word.size());
    const float width = float(longest) * (size + 10) + 50;
    fitted->setBoardSize({width, count * height});
    for (size_t i = 0; i < level.levelWords.size(); i++) {
        // Centres the rows around zero: with a height of 390, three words stand at 390, 0 and
        // -390.
        const float y = ((count - 1) / 2 - float(i)) * height;
        auto& area =
            addArea(*wordAreaParent, "Word", {middle, {0, y}, {width, height}}).add<WordJumbleWordArea>();
        area.Init(level.levelWords[i], size);
        area.onWordComplete = [this] { checkEnd(); };
        area.onWrongWord = [this] {
            if (over) return;
            lives->UpdateLivesDisplay(--livesLeft);
            checkEnd();
        };
        wordAreas.push_back(area);
    }
    const bool first = host && host->GetCurrentPlayerLevel() == 0;
    task->setActive(first);
    hintButton->object().setActive(!first);
    auto& lesson = *object().get<WordJumbleFTUX>();
    // Comes after the loop because Init wraps the onWordComplete set there. A finished lesson has
    // disabled itself, so a replay of this level goes without it.
    if (host && host->GetCurrentPlayerLevel() == 1 && lesson.enabled()) lesson.Init(*this);
}

std::vector<WordJumbleWordArea*> WordJumbleGameplayController::unfinished() const
{
    std::vector<WordJumbleWordArea*> areas;
    for (const auto& area : wordAreas)
        if (!area->IsCompleted()) areas.push_back(area.get());
    return areas;
}

void WordJumbleGameplayController::checkEnd()
{
    if (over || (livesLeft > 0 && !unfinished().empty())) return;
    // Set before the routine starts: a word finished or missed during its wait must not start a
    // second ending.
    over = true;
    startRoutine(end(livesLeft > 0));
}

Routine WordJumbleGameplayController::end(bool won)
{
    if (won) saveMinigameWin();
    co_await seconds(1);
    won ? HandleComplete() : HandleFailed();
}

void WordJumbleGameplayController::HandleComplete()
{
    const auto host = MinigameManager::Instance();
    if (!host || !host->HandleLevelComplete()) StartGame();
}

void WordJumbleGameplayController::HandleFailed()
{
    if (const auto host = MinigameManager::Instance())
        host->HandleLevelFailed();
    else
        StartGame();
}

// ---------------------------------------------------------------------------------------------------- hint

void WordJumbleGameplayController::onFrame()
{
    if (Input::pressed(Key::Space) && !minigameCovered()) buyHint();
}

void WordJumbleGameplayController::buyHint()
{
    // Payment is asked for last, so nothing is charged when the round is over or no word is left
    // to help.
    if (!over && !unfinished().empty() && payForHint(TrackerPurchasePoints::MG_WordJambalaya_Hint_OOC))
        Hint();
}

void WordJumbleGameplayController::Hint()
{
    const auto areas = unfinished();
    if (!areas.empty()) sharedRandom().pick(areas)->Hint();
}

// ------------------------------------------------------------------------------------------------ tutorial

void WordJumbleFTUX::Init(WordJumbleGameplayController& controller)
{
    area = controller.getWordAreas().at(0);
    logError("cur answer " + area->word.correctAnswer, this);
    SetHand();
    area->onLettersChanged = [this] { SetHand(); };
    // The capture copies the controller's callback before it is replaced. Without the call to
    // next(), checkEnd wouldn't run for this word.
    area->onWordComplete = [this, next = area->onWordComplete] {
        OnWordComplete();
        next();
    };
    handImage->object().setActive(true);
    startRoutine(FlashHand());
}

void WordJumbleFTUX::FillListWithTilesSequentially(const WordJumbleWordArea& from)
{
    tiles.clear();
    // Plays the rest through on a copy, so the shown word stays untouched. For a three-letter word
    // with nothing placed this gives 0, 1, 2.
    for (JumbledWord ahead = from.word; ahead.nextTile() >= 0; ahead.put(tiles.back()))
        tiles.push_back(ahead.nextTile());
}

// Letters may be taken back or placed by a hint meanwhile, so the tiles are read from the word as it stands.
void WordJumbleFTUX::SetHand()
{
    FillListWithTilesSequentially(*area);
    // The area's show() switches all unused tiles on again, so the lock has to be set anew after
    // it. curTile keeps its old value when nothing is left, since FlashHand still reads it.
    area->allowTile(tiles.empty() ? -1 : tiles.front());
    if (!tiles.empty()) curTile = tiles.front();
}

void WordJumbleFTUX::OnWordComplete()
{
    logError("FTuX COMPLETE", this);
    handImage->object().setActive(false);
    setEnabled(false);
}

Routine WordJumbleFTUX::FlashHand()
{
    co_await physicsStep();
    float alpha = 0, change = 0.02f;
    while (enabled() && area) {
        handImage->transform().setPosition(area->tile(curTile).transform().position() + Vec3{0.3f, -0.3f, 0});
        alpha += change;
        // Steps of 0.02 take the hand from clear to full in about fifty physics steps, and back in
        // as many.
        if (alpha > 1 || alpha < 0) change = -change;
        handImage->setColor(Color::white().withAlpha(alpha));
        co_await physicsStep();
    }
}
