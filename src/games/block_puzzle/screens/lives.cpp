/*
 * Shows the player's lives with the time to the next one, and guards the way into the game. The
 * display works its texts out anew at each UpdateLogic from the balance and the time of the last
 * top-up, and saves when a refresh has changed the player. The button refreshes the lives on its
 * own before it decides, so it does not depend on a display being there.
 */
#include "games/block_puzzle/screens/lives.h"

#include "core/date_time_cheat.h"
#include "core/util/text_extension.h"
#include "games/block_puzzle/play/progress_manager.h"
#include "games/block_puzzle/rules/game_econ.h"
#include "games/block_puzzle/rules/player.h"
#include "presentation/kit/pieces.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"

namespace Duskembly {

void LivesDisplayUI::onFirstFrame()
{
    // The interval is read once; UpdateLogic then runs directly, so the texts are not empty until
    // the first regular update.
    timerCooldownInterval = TimeSpan::minutes(WrenfallowGameEcon::Instance()->LifeRechargeTimeMins());
    UpdateLogic();
}

void LivesDisplayUI::UpdateLogic()
{
    auto& player = *WrenfallowPlayer::Instance();
    livesCounter->setText(toText(player.livesBalance));
    if (player.IsLivesMaxed()) {
        livesCooldownTimer->setText(Localization::Localize("max_upper", "MAX"));
        return;
    }
    if (player.RefreshPlayerLives()) GameProgressManager::Instance()->SaveGame();
    // The interval less the time since the last top-up: with 30 minutes and a top-up 12 minutes
    // ago, 18 remain. The refresh above comes first because it may change the player's lives.
    const TimeSpan remaining = timerCooldownInterval - (DateTimeCheat::UtcNow() - player.lastLifeTopupTime);
    livesCooldownTimer->setText(GenericStringExtentions::ToString(remaining, true));
}

LivesDisplayUI& LivesDisplayUI::addTo(SceneObject& parent, Vec2 anchor, Vec2 position)
{
    Text& time = addPlate(parent, "", 44, {anchor, position, {262, 88}});
    time.transform().fillParent(96, 4, 20, 4);
    // The plate is the parent of the text that addPlate returns; the component sits on the plate,
    // beside the heart and the time.
    SceneObject& plate = *time.object().parent();
    plate.setName("Lives");
    Image& heart = addPicture(plate, "picture/heart", {leftEdge, {-4, 0}, {100, 100}});
    heart.takesInput = false;
    auto& lives = plate.add<LivesDisplayUI>();
    lives.livesCounter = addWords(heart.object(), "", 46, Color::white());
    lives.livesCounter->transform().fillParent(20, 20, 20, 20);
    lives.livesCooldownTimer = time;
    return lives;
}

// Lives that fell due in the meantime are counted first. A saved game is enough even with no lives
// left.
bool WRFGotoSceneButton::CanProceedToGame()
{
    auto& player = *WrenfallowPlayer::Instance();
    player.RefreshPlayerLives();
    return GameProgressManager::HasSavedGame() || player.livesBalance > 0;
}

void WRFGotoSceneButton::OnButtonClick()
{
    if (CanProceedToGame()) {
        ButtonGotoScene::OnButtonClick();
        return;
    }
    // Calls the base button directly, passing over ButtonGotoScene, whose click would change the
    // scene.
    MyButton::OnButtonClick();
    if (const auto message = showWindow<LVMessagePopup>())
        message->SetupMessage(
            Localization::Localize("no_lives_upper", "NO LIVES LEFT"),
            Localization::Localize("no_lives_text", "Take a short break: the next life is on its way."),
            {true, false}, {Localization::Localize("ok_upper", "OK")}, false);
}

} // namespace Duskembly
