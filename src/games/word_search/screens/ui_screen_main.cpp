#include "games/word_search/screens/ui_screen_main.h"

#include "games/shared/letters/character_grid_item.h"
#include "games/shared/themes/ws_color_theme.h"
#include "games/word_search/word_search_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"

namespace WordSearch {

void UIScreenMain::Initialize()
{
    Instance = this;
    UIScreenController::Instance()->OnSwitchingScreens.add(
        *this, [this](const std::string& from, const std::string&, bool) {
            cameFromGame = from == UIScreenController::GameScreenId;
        });
}

void UIScreenMain::OnShowing(const std::string&)
{
    if (!hasDoneIntro || cameFromGame) {
        if (auto themes = WSColorThemeManager::Instance())
            themes->SetTheme(themes->defaultTheme);
        DoIntroAnimations();
        hasDoneIntro = true;
    }
    const auto controller = WordSearchController::Instance();
    isBoardActive = controller && controller->IsBoardActive() && controller->ActiveLevel;
}

void UIScreenMain::DoIntroAnimations()
{
    if (introGridAnimation)
        introGridAnimation->Play(-1);
    for (const auto& play : introTweens)
        play();
}

void UIScreenMain::onDisable()
{
    if (introGridAnimation)
        introGridAnimation->object().setActive(false);
}

void UIScreenMain::OnChooseLevelButtonClicked()
{
    UIScreenController::Instance()->Show(UIScreenController::ChooseLevelScreenId);
    playButtonSound(LVAudioDefinition::ButtonClip::Forward);
}

void UIScreenMain::OnContinueButtonClicked()
{
    UIScreenController::Instance()->Show(UIScreenController::GameScreenId);
    playSound(LVAudioDefinition::GeneralClip::SelectLevel);
}

void UIScreenMain::OnPlayOrContinueButtonClicked()
{
    if (UIScreenController::Instance()->isAnimating())
        return;
    const auto controller = WordSearchController::Instance();
    // A level that is being made, or whose end is being celebrated, is gone back to as well.
    if (!isBoardActive && controller->ActiveBoardState == BoardState::None)
        controller->StartLatestLevel();
    OnContinueButtonClicked();
}

// ------------------------------------------------------------------------------------------------ plain screens

void UIScreenExclusive::OnShowing(const std::string&)
{
    startRoutine(waitForWindows());
}

Routine UIScreenExclusive::waitForWindows()
{
    co_await nextFrame();
    while (LVWindowManager::Instance()->HasQueuedWindows())
        co_await nextFrame();
    UIScreenController::Instance()->ShowPreviousScreen();
}

void UIScreenSplash::OnShowing(const std::string&)
{
    startRoutine(wait());
}

Routine UIScreenSplash::wait()
{
    co_await seconds(2);
}

} // namespace WordSearch
