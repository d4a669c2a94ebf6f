/*
 * Connects the shared app to the word-guessing game by registering its behaviours and passing the
 * app's calls on to the game's controller, picker hint and level parser. The behaviours keep no
 * state here; they look up the current instance when called, and a missing controller mostly means
 * no action or a neutral answer. During a daily challenge the tracking names come from the
 * challenge manager, not from the level.
 */
#include "games/word_guess/behaviors.h"

#include "app/app.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "games/word_guess/play/picker_hint.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/vrk_data_parser.h"
#include "player/player.h"

// The edition holds three factories, each of which makes a new behaviour object when called.
static const EditionBehaviors vorrowick{Lorvanes::GameNames::Vorrowick,
                                        [] { return std::make_unique<VRKGameplayBehavior>(); },
                                        [] { return std::make_unique<VRKMetaGameBehavior>(); },
                                        [] { return std::make_unique<VRKHackBehavior>(); }};

// The level in play, else the player's next one; none before the scene is there.
static VorrowickController::Level currentLevel()
{
    const auto controller = VorrowickController::Instance();
    if (!controller) return nullptr;
    // The player's level is only looked up when the controller has no current one. The result can
    // be empty, so callers test it before use.
    return controller->CurrentLevel ? controller->CurrentLevel
                                    : controller->GetLevelInfoFromLevel(App::Player()->level());
}

// ---------------------------------------------------------------------------------------------------- game

void VRKGameplayBehavior::OnClick_UseHint()
{
    if (auto controller = VorrowickController::Instance()) controller->GiveHint();
}

void VRKGameplayBehavior::OnClick_UsePickerHint()
{
    if (auto picker = VRKPickerHint::Instance()) picker->OnHintPickButtonClicked(true);
}

bool VRKGameplayBehavior::IsPickerHintActivated()
{
    const auto picker = VRKPickerHint::Instance();
    return picker && picker->showing();
}

// ----------------------------------------------------------------------------------------------- around it

std::string VRKMetaGameBehavior::GetLevelNameForTracking()
{
    if (LVDailyChallengeManager::PlayingChallenge()) return LVDailyChallengeManager::GetLevelForTracking();
    const auto level = currentLevel();
    return level ? level->word : "unknown";
}

std::string VRKMetaGameBehavior::GetLevelForTracking()
{
    if (LVDailyChallengeManager::PlayingChallenge()) return LVDailyChallengeManager::GetStageForTracking();
    const auto level = currentLevel();
    // The seventh level of chapter 3 is reported as "3-7" if `levelChapterIndex` is 7 there.
    return level ? formatText("{0}-{1}", level->chapter, level->levelChapterIndex) : "unknown";
}

void VRKMetaGameBehavior::OnClickHome()
{
    // The controller hears of the return while the challenge flag is still set; the flag is
    // cleared before the lobby is asked for, so that later tracking calls name ordinary levels
    // again.
    if (auto controller = VorrowickController::Instance()) controller->HandleReturnToLobby();
    LVDailyChallengeManager::setPlayingChallenge(false);
    LoadScene(SceneType::Lobby);
}

void VRKMetaGameBehavior::SaveAllLevelsForCurrentGame(const std::vector<Json>& worlds)
{
    VRKDataParser::Instance()->SaveWorldData(worlds);
}

bool VRKMetaGameBehavior::PlayChangedLevel()
{
    const auto controller = VorrowickController::Instance();
    // Restarts only an active, ordinary game whose level no longer matches the player's: in play
    // at 12 with the player now at 15, level 15 starts. During a challenge the levels may differ,
    // and the board is left alone.
    if (getActiveSceneType() == SceneType::Game && !LVDailyChallengeManager::PlayingChallenge() &&
        controller->gameState == Vorrowick::GameState::Active &&
        controller->CurrentLevel->levelIndex != PlayerLevel())
        controller->StartNewLevel(PlayerLevel());
    return false;
}

void VRKMetaGameBehavior::PlayGame()
{
    // Continuing a wild weekend and loading the single-scene game also end up here, through the
    // overrides in the header.
    if (auto controller = VorrowickController::Instance()) controller->PlayGame();
}

int VRKMetaGameBehavior::GetHintsUsed()
{
    const auto controller = VorrowickController::Instance();
    return controller ? controller->HintsUsed() : 0;
}
