/*
 * Joins the word search to the app's edition hooks. A static record supplies factories for the
 * behaviours, and their methods pass each request on to the controller, the main screen or the
 * active level. They test that the target exists first, so a call at an early moment does nothing
 * or gives a fallback value.
 */
#include "games/word_search/behaviors.h"

#include "engine/base/values/format.h"
#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/word_search_level_economy.h"
#include "games/word_search/screens/ui_screen_main.h"
#include "games/word_search/shorthands.h"
#include "presentation/screens/ui_screen_controller.h"

namespace WordSearch {

static const EditionBehaviors tindlebrook{Lorvanes::GameNames::Tindlebrook,
                                          [] { return std::make_unique<TDBGameplayBehavior>(); },
                                          [] { return std::make_unique<TDBMetaGameBehavior>(); },
                                          [] { return std::make_unique<TDBHackBehavior>(); }};

// ---------------------------------------------------------------------------------------------------- game

void TDBGameplayBehavior::OnClick_UseHint()
{
    // Without a running controller the press is ignored.
    if (controller()) controller()->GiveHint(0, "", true);
}

bool TDBGameplayBehavior::WaitForGenerationBeforeGamePopups()
{
    return controller() && controller()->ActiveBoardState == BoardState::Generating;
}

// ----------------------------------------------------------------------------------------------- around it

void TDBMetaGameBehavior::WildWeekedOnContinue()
{
    // PlayGame comes through here too, so a change affects both.
    if (UIScreenMain::Instance) UIScreenMain::Instance->OnPlayOrContinueButtonClicked();
}

std::string TDBMetaGameBehavior::GetLevelNameForTracking()
{
    return activeLevel() ? activeLevel()->category : "None";
}

std::string TDBMetaGameBehavior::GetLevelForTracking()
{
    // Chapter 3, level 12 is tracked as "3-12".
    return activeLevel() ? formatText("{0}-{1}", activeLevel()->chapter, activeLevel()->levelInChapter)
                         : "None";
}

bool TDBMetaGameBehavior::PlayChangedLevel()
{
    // The result is false even when a level was started, so a caller can't learn from it whether
    // anything changed.
    if (getActiveSceneType() == SceneType::Game && controller() && controller()->hasAnotherLevel())
        controller()->StartLatestLevel();
    return false;
}

void TDBMetaGameBehavior::OnClickHome()
{
    if (auto screens = UIScreenController::Instance()) screens->Show(UIScreenController::MainScreenId, true);
}

// ------------------------------------------------------------------------------------------ for developers

} // namespace WordSearch
