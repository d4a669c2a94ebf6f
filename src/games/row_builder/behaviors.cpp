/*
 * Forwards the shared app's requests to the row builder: hint clicks go to the game mode, Home
 * goes to the main screen, and entering the game goes through the lobby's play handler. For
 * analytics it names what is being played, asking the daily challenge first and falling back on
 * the player's level. The classes add no fields of their own, so the singletons are looked up anew
 * at each call.
 */
#include "games/row_builder/behaviors.h"

#include "app/app.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "games/row_builder/play/cobblerush_controller.h"
#include "games/row_builder/rules/data_parser.h"
#include "games/row_builder/screens/screens.h"
#include "games/shared/chapters.h"
#include "levels/editions/bonus_text.h"
#include "player/player.h"
#include "presentation/screens/ui_screen_controller.h"

#include <cmath>

// Holds factories rather than behaviours, so nothing of the game is built until one is called, and
// each call makes a new object.
static const EditionBehaviors cobblerush{Lorvanes::GameNames::Cobblerush,
                                         [] { return std::make_unique<CRHGameplayBehavior>(); },
                                         [] { return std::make_unique<CRHMetaGameBehavior>(); },
                                         [] { return std::make_unique<CRHHackBehavior>(); }};

// Needs a living controller, since the pointer is not tested; the hint buttons therefore count
// only while the game's scene exists.
static CRHGameMode& mode() { return CobblerushController::Instance()->CurrentGameMode(); }

void CRHGameplayBehavior::OnClick_UseHint() { mode().OnFreeHintClicked(); }
void CRHGameplayBehavior::OnClick_UseMegaHint() { mode().OnFreeMegaHintClicked(); }
void CRHGameplayBehavior::OnClick_UsePickerHint() { mode().OnPickerHintClicked(true); }

std::string CRHGameplayBehavior::StoreBonusAmountText(const Decimal& rawPercent)
{
    return percentFreeText(rawPercent);
}

// ----------------------------------------------------------------------------------------------- meta game

std::string CRHMetaGameBehavior::GetLevelNameForTracking()
{
    // Outside a challenge the name is empty; the level is then told only by GetLevelForTracking.
    return LVDailyChallengeManager::PlayingChallenge() ? LVDailyChallengeManager::GetLevelForTracking() : "";
}

// Levels that the game makes itself are not asked for: each question would draw a new one.
std::string CRHMetaGameBehavior::GetLevelForTracking()
{
    // Comes before the player's level, which says nothing about the challenge being played.
    if (LVDailyChallengeManager::PlayingChallenge()) return LVDailyChallengeManager::GetStageForTracking();
    const auto levels = CRHDataParser::Instance();
    if (!levels) return "unknown";
    const int level = App::Player()->level();
    // Past the predefined levels the chapter and place are worked out from the number alone, so
    // chapter 3, place 4 is reported as "3-4" without touching a level definition.
    if (level > CRHDataParser::NUM_PREDEFINED_LEVELS) {
        const auto [chapter, place] = Chaptered::chapterAndPlace(level, CRHDataParser::LEVELS_PER_CHAPTERS);
        return formatText("{0}-{1}", chapter, place);
    }
    const auto definition = levels->GetLevelDefinition(level);
    return formatText("{0}-{1}", definition.chapter, definition.levelInChapter);
}

void CRHMetaGameBehavior::OnClickHome()
{
    if (auto screens = UIScreenController::Instance()) screens->Show(UIScreenController::MainScreenId);
}

bool CRHMetaGameBehavior::PlayChangedLevel()
{
    // The controller may be null outside the game scene: the scene is tested first, and only then
    // is the controller used.
    const auto controller = CobblerushController::Instance();
    if (getActiveSceneType() == SceneType::Game && controller->hasAnotherLevel()) controller->StartAnew();
    return false;
}

void CRHMetaGameBehavior::LoadScene(SceneType type)
{
    // Without screens, or with another type of main screen, the lobby is null and the base class
    // loads the scene as usual.
    const auto screens = UIScreenController::Instance();
    auto* lobby = screens ? dynamic_cast<CRHScreenMain*>(screens->GetScreen(UIScreenController::MainScreenId))
                          : nullptr;
    if (type == SceneType::Game && lobby)
        lobby->OnPlayButtonClicked();
    else
        MetaGameBehavior::LoadScene(type);
}
