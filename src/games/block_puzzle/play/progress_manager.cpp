/*
 * Keeps the level in progress as text in the preferences and moves the player on when a game ends.
 * Each change of the active scene ties the end of the current game to OnGameOver. A loss raises
 * the count of consecutive failures and saves; a win resets it, advances the level, credits a
 * finished chapter and removes the stored level. Pausing saves as well.
 */
#include "games/block_puzzle/play/progress_manager.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/scene/scene.h"
#include "engine/storage/preferences.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "games/block_puzzle/rules/level_manager.h"
#include "games/block_puzzle/rules/player.h"
#include "player/currency_controller.h"
#include "social/advertising/ads.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

namespace Duskembly {

bool GameProgressManager::HasSavedGame() { return preferences().has(PREFKEY_SAVEDGAMELEVEL); }

std::optional<Level> GameProgressManager::LoadSavedGame()
{
    return Level::Parse(preferences().getText(PREFKEY_SAVEDGAMELEVEL));
}

void GameProgressManager::StoreLevel()
{
    // A won level is left out, or a pause after the win would write the finished level back once
    // ClearProgress has removed it.
    if (const auto game = GamePlay::Instance(); game && game->currentLevel && !game->hasWon())
        preferences().setText(PREFKEY_SAVEDGAMELEVEL, game->currentLevel->ToString());
}

void GameProgressManager::SaveGame()
{
    StoreLevel();
    App::Player()->SaveState();
}

void GameProgressManager::ClearProgress()
{
    preferences().remove(PREFKEY_SAVEDGAMELEVEL);
    App::Player()->SoftSave();
}

void GameProgressManager::onPause(bool paused)
{
    if (paused) SaveGame();
}

// -------------------------------------------------------------------------------------- the end of a level

void GameProgressManager::InitMonoSingleton()
{
    Scenes::activeChanged().add(*this, [this](Scene*, Scene*) { followGame(); });
}

void GameProgressManager::followGame()
{
    const auto game = GamePlay::Instance();
    if (!game) return;
    // Removed before it is added, so that a second scene change with the same game can't make one
    // loss count twice.
    game->OnGameOver.remove(*this);
    if (App::getBehavior().metaGameBehavior().getActiveSceneType() == SceneType::Game)
        game->OnGameOver.add(*this, &GameProgressManager::OnGameOver);
}

void GameProgressManager::OnGameOver(bool success)
{
    // A reference, so the changes below land in the player's own counter.
    int& fails = WrenfallowPlayer::Instance()->consecutiveGameFails;
    if (!success) {
        fails++;
        SaveGame();
        return;
    }
    fails = 0;
    // The new level and the chapter's reward reach the disk together; the window only shows how the coins
    // arrive.
    const bool chapterDone = LevelManager::Instance()->CurrentChapter().endsWith(App::Player()->level());
    // This may raise the player's level, so the chapter test above has to run first, on the level
    // just won.
    AdvanceLevelLogic();
    if (chapterDone)
        CurrencyController::CreditBalance(App::getGameEcon().ChapterClearedReward(), "Chapter Complete");
    App::Player()->Save();
    ClearProgress();
}

void GameProgressManager::AdvanceLevelLogic()
{
    // During these levels only their own counter rises. With a maximum of 3, going from 2 to 3
    // returns early, while going from 3 to 4 runs on and raises the player's level too.
    if (WrenfallowPlayer::IsFTUXGameLevels()) {
        WRFFtuxData::setPlayerFtuxLevel(WRFFtuxData::PlayerFtuxLevel() + 1);
        if (WRFFtuxData::PlayerFtuxLevel() <= WRFFtuxData::MaxFtuxLevel()) return;
    }
    auto& game = App::getBehavior().metaGameBehavior();
    const int level = game.PlayerLevel() + 1;
    game.setPlayerLevel(level);
    // Levels up to 9 are reported one by one, later ones only at 10, 20, 30 and so on.
    if (level <= 9 || level % 10 == 0)
        App::Tracker()->track(std::string(Events::LEVEL_REACHED) + "_" + toText(level));
}

void GameProgressManager::OnLevelClearClosed()
{
    App::getBehavior().metaGameBehavior().LoadScene(SceneType::Game);
    if (auto* ads = AdsUIController::Instance()) ads->ShowInterstitial(InterstitialContext::OnLevelComplete);
}

} // namespace Duskembly
