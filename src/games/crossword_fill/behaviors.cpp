/*
 * Answers the shared app's calls for the crossword fill-in game by passing them on to the
 * controller, the screens and the main menu. The behaviours keep no state here: each call looks up
 * the singleton it needs and reads the level of that moment. The static entry below gives the app
 * the functions that make them.
 */
#include "games/crossword_fill/behaviors.h"

#include "engine/base/values/format.h"
#include "games/crossword_fill/play/halvorine_controller.h"
#include "games/crossword_fill/screens/main_screen.h"
#include "levels/editions/bonus_text.h"
#include "presentation/screens/ui_screen_controller.h"

#include <cmath>

// Each function makes a new behaviour and hands its ownership to whoever calls it.
static const EditionBehaviors halvorine{Lorvanes::GameNames::Halvorine,
                                        [] { return std::make_unique<HVRGameplayBehavior>(); },
                                        [] { return std::make_unique<HVRMetaGameBehavior>(); },
                                        [] { return std::make_unique<HVRHackBehavior>(); }};

// ---------------------------------------------------------------------------------------------------- game

void HVRGameplayBehavior::OnClick_UseHint()
{
    if (auto controller = HalvorineController::Instance()) controller->GiveHint();
}

bool HVRGameplayBehavior::WaitForGenerationBeforeGamePopups()
{
    const auto controller = HalvorineController::Instance();
    // Without a controller nothing is being generated, so the popups needn't wait.
    return controller && controller->GameState() == HalvorineController::CrossraveVuvuState::Generating;
}

std::string HVRGameplayBehavior::StoreBonusAmountText(const Decimal& rawPercent)
{
    return percentFreeText(rawPercent);
}

// ----------------------------------------------------------------------------------------------- around it

static const HVRLevel* currentLevel()
{
    const auto controller = HalvorineController::Instance();
    // The pointer is borrowed from the controller, so use it at once and don't keep it. It is null
    // without a controller or a level, which the tracking methods below turn into "None".
    return controller && controller->CurrentLevel ? &*controller->CurrentLevel : nullptr;
}

std::string HVRMetaGameBehavior::GetLevelNameForTracking()
{
    const HVRLevel* level = currentLevel();
    // A level is named after the first of its fixed words; one without such words is "None" as
    // well.
    return level && !level->FixedRequiredWords.empty() ? level->FixedRequiredWords.front() : "None";
}

std::string HVRMetaGameBehavior::GetLevelForTracking()
{
    const HVRLevel* level = currentLevel();
    // Chapter 3, level 7 is reported as "3-7".
    return level ? formatText("{0}-{1}", level->Chapter, level->LevelInChapter) : "None";
}

void HVRMetaGameBehavior::OnClickHome()
{
    if (auto screens = UIScreenController::Instance()) screens->Show(UIScreenController::MainScreenId);
}

void HVRMetaGameBehavior::PlayGame()
{
    // Takes the same way as a press on the menu's button, so both start or continue a game alike.
    if (const auto& menu = UIScreenMain_Halvorine::Instance) menu->OnPlayOrContinueButtonClicked();
}

bool HVRMetaGameBehavior::PlayChangedLevel()
{
    const auto controller = HalvorineController::Instance();
    if (getActiveSceneType() == SceneType::Game && controller->hasAnotherLevel())
        controller->SkipToLevel(PlayerLevel());
    return false;
}
