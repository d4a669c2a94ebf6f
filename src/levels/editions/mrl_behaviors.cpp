/*
 * Connects the edition to the crossword board, the hint controllers, the challenges and the level
 * parser. Hint clicks go to their controller first and then end the hint demo on the board.
 * Tracking asks in a fixed order what is being played: a minigame, then a daily challenge, then
 * the ordinary level. The challenge flags are shared static state, which the way home clears
 * before it loads the lobby.
 */
#include "levels/editions/mrl_behaviors.h"

#include "app/app.h"
#include "crossword/board/word_region.h"
#include "crossword/hints/hint_picker_controller.h"
#include "crossword/hints/mega_hint.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "engine/scene/scene.h"
#include "engine/scene/search.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/editions/bonus_text.h"
#include "levels/prefs.h"
#include "levels/windows/rewards/chapter_clear_popup.h"
#include "levels/windows/rewards/level_clear_popup.h"
#include "minigames/framework/minigame_manager.h"
#include "player/player.h"
#include "presentation/cameras/screen_overlay.h"
#include "presentation/localization/localization.h"
#include "presentation/themes/themes_handler.h"
#include "social/analytics/services/amplitude_plugin.h"

// A static object ties the game's name to three factories. A behaviour is made only when its
// factory is called, and the unique_ptr hands it to the caller.
static const EditionBehaviors marrowlight{Lorvanes::GameNames::Marrowlight,
                                          [] { return std::make_unique<MRLGameplayBehavior>(); },
                                          [] { return std::make_unique<MRLMetaGameBehavior>(); },
                                          [] { return std::make_unique<MRLHackBehavior>(); }};

// What runs may be a relative of this edition with its own answers.
static MetaGameBehavior& edition() { return App::getBehavior().metaGameBehavior(); }

// ------------------------------------------------------------------------------------------------ the game

WordRegion* MRLGameplayBehavior::getRegion()
{
    WordRegion* last = nullptr;
    // typeid compares the exact class, which a dynamic_cast would not: it would let derived boards
    // through. Inactive boards count too. If several match, the last one found wins, and with none
    // the result is null.
    for (auto* board : findObjects<WordRegion>(Include::Inactive))
        if (typeid(*board) == typeid(WordRegion)) // neither a grid nor a daily challenge's
            last = board;
    return last;
}

void MRLGameplayBehavior::OnClick_UseHint()
{
    // The board is used without a check, so one has to exist when the button can be pressed. The
    // same holds for the other two hint clicks and their controllers.
    WordRegion* board = WordRegion::instance();
    board->HintClick(true);
    board->OnHintDemoDisable();
}

void MRLGameplayBehavior::OnClick_UseMegaHint()
{
    LVMegaHintController::Instance()->OnMegaHintPressed(true);
    WordRegion::instance()->OnHintDemoDisable();
    // The overlay is optional, unlike the controller and the board above: without one the hint
    // still works, only undarkened.
    if (auto overlay = ScreenOverlay::Instance()) overlay->ToggleDarkener(true);
    // Saving comes last, so that it includes what the press has changed in the properties.
    App::Player()->Properties().Save(true);
}

void MRLGameplayBehavior::OnClick_UsePickerHint()
{
    HintPickerController::Instance()->OnHintPickButtonClicked(true);
    WordRegion::instance()->OnHintDemoDisable();
}

bool MRLGameplayBehavior::IsPickerHintActivated()
{
    const auto picker = HintPickerController::Instance();
    // The picker may exist while its group is missing or hidden; only a group that is visible in
    // the scene counts.
    return picker && picker->getHintPickerGroup() && picker->getHintPickerGroup()->activeInScene();
}

std::string MRLGameplayBehavior::StoreBonusAmountText(const Decimal& bonus) { return percentFreeText(bonus); }

std::string MRLGameplayBehavior::GetExtraReqWordsInfo()
{
    return WordRegion::Debug_GetExtraRequiredWordsInfo();
}

// ----------------------------------------------------------------------------------------- around the game

bool MRLMetaGameBehavior::levelClearShown() { return LVLevelClearPopup::shown || LVChapterClearPopup::shown; }

void MRLMetaGameBehavior::WildWeekedOnContinue() { edition().LoadScene(SceneType::Game); }

void MRLMetaGameBehavior::SaveLevelsFromChaptersCurrentGame(const std::vector<Json>& chapters,
                                                            const std::string& language)
{
    MRLDataParser::Instance()->SaveLevelsFromChaptersDict(chapters, language);
}

std::string MRLMetaGameBehavior::GetLevelNameForTracking()
{
    // The order has to match GetLevelForTracking(), or the name and the level of one event would
    // describe different games.
    if (const auto minigame = MinigameManager::Instance()) return minigame->CurrentMinigameName();
    if (LVDailyChallengeManager::PlayingChallenge()) return LVDailyChallengeManager::GetLevelForTracking();
    return MRLDataParser::Instance()->GetGameLevelForPlayerLevel().word;
}

std::string MRLMetaGameBehavior::GetLevelForTracking()
{
    // A minigame reports its rank: a rank named "Gold" with level 2 gives "Gold-2".
    if (const auto minigame = MinigameManager::Instance())
        return formatText("{0}-{1}", minigame->GetCurrentRank().rankName,
                          minigame->GetCurrentRank().rankLevel);
    if (LVDailyChallengeManager::PlayingChallenge()) return LVDailyChallengeManager::GetStageForTracking();
    // The stored level counts from 0 and the report from 1: chapter 3 with stored level 4 gives
    // "3-5".
    return formatText("{0}-{1}", Prefs::currentChapter(), Prefs::currentLevel() + 1);
}

void MRLMetaGameBehavior::OnClickHome()
{
    using Amplitude = AmplitudePlugin;
    // This has to be read before the flags below are cleared, or each way home would be reported
    // as coming from ordinary play. If both flags were set, the daily challenge would win.
    Amplitude::setLastFeatureAccessPoint(
        LVDailyChallengeManager::PlayingChallenge()      ? Amplitude::lobby_dcpause_home_button
        : SpeedChallengeHandler::PlayingSpeedChallenge() ? Amplitude::lobby_scpause_home_button
                                                         : Amplitude::lobby_gameplaypause_home_button);
    // Both flags are static and outlast the scene. Left set, they would make the next ordinary
    // level count as a challenge in tracking.
    LVDailyChallengeManager::setPlayingChallenge(false);
    SpeedChallengeHandler::StopTimer();
    SpeedChallengeHandler::setPlayingSpeedChallenge(false);
    edition().LoadScene(SceneType::Lobby);
}

void MRLMetaGameBehavior::SaveAllLevelsForCurrentGame(const std::vector<Json>&) { MRLDataParser::Instance(); }

SceneType MRLMetaGameBehavior::getActiveSceneType()
{
    // The type is worked out anew from the active scene's name at each call, so nothing has to be
    // kept in step: "Game_Neon" gives Game.
    return GetSceneTypeFromSceneName(Scenes::active()->name());
}

std::string MRLMetaGameBehavior::GetTitleFormat()
{
    const auto themes = App::ThemesHandler();
    // Under a skeuomorphic theme the title "STORE" becomes "•STORE•". Without a themes handler the
    // title stays plain.
    return themes && themes->CurrentTheme().themeType == Themes::Skeuomorphic ? "•{0}•" : "{0}";
}

// Level 6 is the first that passes.
bool MRLMetaGameBehavior::eventsDisplayable() { return edition().PlayerLevel() > 5; }

std::string MRLMetaGameBehavior::GetGoldenAppleNameForGame()
{
    return Localization::Localize("golden_apples", "Golden Apples");
}

std::string MRLMetaGameBehavior::GetGoldenAppleNameForGameUpper()
{
    return Localization::Localize("golden_apples_upper", "GOLDEN APPLES");
}
