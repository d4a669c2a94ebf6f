/*
 * Passes its own enabling and disabling on to the main controller, and does nothing where there is
 * none.
 */
#include "crossword/hide_game_ui.h"

#include "app/editions/game_behavior.h"
#include "crossword/main_controller.h"

void HideGameUIWhileActive::onEnable()
{
    if (auto* controller = MainController::instance()) controller->HideUI();
}

void HideGameUIWhileActive::onDisable()
{
    if (auto* controller = MainController::instance()) controller->ShowUI();
}
