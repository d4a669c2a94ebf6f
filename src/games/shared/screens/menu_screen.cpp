/*
 * Plays the lobby's entrance and leads on to the game or the choice of levels. A listener set up
 * in Initialize notes with every switch whether the game screen is being left, and OnShowing reads
 * that note to decide on the intro.
 */
#include "games/shared/screens/menu_screen.h"

#include "levels/lobby/lobby.h"
#include "levels/lobby/lobby_tab.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/buttons.h"
#include "presentation/screens/ui_screen_controller.h"

void MenuScreen::Initialize()
{
    UIScreenController::Instance()->OnSwitchingScreens.add(
        *this, [this](const std::string& from, const std::string&, bool) {
            cameFromGame = from == UIScreenController::GameScreenId;
        });
}

void MenuScreen::OnShowing(const std::string&)
{
    // The exchange stands on the left so that it runs on each showing: the first one plays the
    // intro and sets the flag, later ones play it only after the game.
    if (!std::exchange(hasDoneIntro, true) || cameFromGame) DoIntroAnimations();
}

void MenuScreen::DoIntroAnimations()
{
    for (const auto& play : introTweens) play();
}

void MenuScreen::OnContinueButtonClicked()
{
    UIScreenController::Instance()->Show(UIScreenController::GameScreenId);
    playSound(LVAudioDefinition::GeneralClip::SelectLevel);
}

void MenuScreen::OnChooseLevelButtonClicked()
{
    UIScreenController::Instance()->Show(UIScreenController::ChooseLevelScreenId);
    playButtonSound(LVAudioDefinition::ButtonClip::Forward);
}

std::function<void()> nameArrives(MenuScreen& screen)
{
    // The tiles are looked up when the intro plays, not when it is made. `delay` grows before it
    // is used, so the tiles come in after 0.04, 0.08, 0.12 and so on.
    return [&screen] {
        float delay = 0;
        for (SceneObject* tile : screen.object().getBelow<NameTiles>()->object().children())
            popIn(*tile, delay += 0.04f);
    };
}

void addLevelsButton(SceneObject& row, std::function<void()> clicked)
{
    KitButton& map = addLobbyTab(row, "picture/map", {"levels_upper", "LEVELS"});
    map.clicked.add(map, std::move(clicked));
}
