/*
 * Runs the word search's lobby and two bare screens. The lobby notes at each showing whether a
 * board is in play, and its button reads that note later to choose between starting a level and
 * going on with the one left. The bare screens hand their showing to a routine: one gives way once
 * the window queue is empty, the other only lets time pass.
 */
#include "games/word_search/screens/ui_screen_main.h"

#include "games/shared/letters/character_grid_item.h"
#include "games/shared/themes/ws_color_theme.h"
#include "games/word_search/play/word_search_controller.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"

namespace WordSearch {

void UIScreenMain::Initialize()
{
    MenuScreen::Initialize();
    Instance = this;
}

void UIScreenMain::OnShowing(const std::string& data)
{
    MenuScreen::OnShowing(data);
    const auto controller = WordSearchController::Instance();
    isBoardActive = controller && controller->IsBoardActive() && controller->ActiveLevel;
}

void UIScreenMain::DoIntroAnimations()
{
    if (auto themes = WSColorThemeManager::Instance()) themes->SetTheme(themes->defaultTheme);
    if (introGridAnimation) introGridAnimation->Play(-1);
    MenuScreen::DoIntroAnimations();
}

void UIScreenMain::onDisable()
{
    if (introGridAnimation) introGridAnimation->object().setActive(false);
}

void UIScreenMain::OnPlayOrContinueButtonClicked()
{
    if (UIScreenController::Instance()->isAnimating()) return;
    const auto controller = WordSearchController::Instance();
    // A level that is being made, or whose end is being celebrated, is gone back to as well.
    const bool isNew = !isBoardActive && controller->ActiveBoardState == BoardState::None;
    // Going on happens in either case, so a start has to come before it. Even with a board in
    // play, hasAnotherLevel() alone is enough to bring about the start.
    if (isNew || controller->hasAnotherLevel()) controller->StartLatestLevel();
    OnContinueButtonClicked();
}

// ------------------------------------------------------------------------------------------- plain screens

void UIScreenExclusive::OnShowing(const std::string&) { startRoutine(waitForWindows()); }

Routine UIScreenExclusive::waitForWindows()
{
    // At least one frame passes even if no window is queued, so the way back isn't taken in the
    // same frame as the showing.
    co_await nextFrame();
    while (LVWindowManager::Instance()->HasQueuedWindows()) co_await nextFrame();
    UIScreenController::Instance()->ShowPreviousScreen();
}

void UIScreenSplash::OnShowing(const std::string&) { startRoutine(wait()); }

Routine UIScreenSplash::wait() { co_await seconds(2); }

} // namespace WordSearch
