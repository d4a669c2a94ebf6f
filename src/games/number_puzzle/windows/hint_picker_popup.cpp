/*
 * Lends the game's live board to a popup for as long as that is enabled. onEnable moves the board
 * over and keeps the copy of the picker button in place; onDisable hangs the board back. A tap on
 * either button only informs the controller, while CloseWindow does the closing: it starts the
 * fades, waits and deactivates the window, and with that the board goes home.
 */
#include "games/number_puzzle/windows/hint_picker_popup.h"

#include "app/app.h"
#include "crossword/hints/hint_pieces.h"
#include "engine/base/values/text.h"
#include "engine/scene/search.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "games/number_puzzle/screens/game_screen.h"
#include "player/economy/game_econ.h"
#include "presentation/cameras/gameplay_blur.h"
#include "presentation/kit/stage.h"
#include "presentation/screens/game_screen_window.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/dressing/window_transition.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

void NumbrelleHintPickerPopup::onEnable()
{
    const auto controller = NumbrelleController::Instance();
    // Nothing is borrowed in this case, so numbrelleBoard stays null and ReturnBoard has nothing
    // to do.
    if (!controller || !controller->numbrelleView) return; // in the gallery
    const UIScreenGame_Numbrelle& view = *controller->numbrelleView;
    numbrelleBoard = view.numbrelleBoard();
    numbrelleBoard->setParent(&addStandIn(*boardParent, view.numbrelleBoardParent()), Keep::Local);
    keepPlaced(*pickerHintButton, [this, &view] {
        Transform& copy = pickerHintButton->transform();
        const Vec3 own = pickerHintButton->getBelow<KitButton>()->transform().position();
        // Shifts the group by the gap between the two buttons. With the group at 870, its button
        // at 880 and the game's at 900, the group goes to 890 and its button lands on 900. Once
        // they match, the shift is zero.
        copy.setPosition(copy.position() + view.pickHintButton().transform().position() - own);
    });
    hintPriceText->setText(toText(App::getGameEcon().HintPickerCost()));
    hintButtonTooltip->setActive(true);
}

void NumbrelleHintPickerPopup::ReturnBoard()
{
    if (!numbrelleBoard) return;
    if (const auto controller = NumbrelleController::Instance())
        numbrelleBoard->setParent(&controller->numbrelleView->numbrelleBoardParent(), Keep::Local);
    // Forgetting the board makes a second call harmless.
    numbrelleBoard = nullptr;
}

void NumbrelleHintPickerPopup::OnCloseButtonClicked()
{
    NumbrelleController::Instance()->DeselectPickButton();
}

void NumbrelleHintPickerPopup::CloseWindow() { startRoutine(close()); }

Routine NumbrelleHintPickerPopup::close()
{
    hintButtonTooltip->setActive(false);
    if (auto* blur = findObject<BlurGameplayCamera>()) blur->FadeOutBlur();
    if (auto windows = LVWindowManager::Instance(); windows && windows->backgroundHandler)
        windows->backgroundHandler->CloseBackgrounds();
    // Gives the fades their time. The board stays in the popup until the window is deactivated on
    // the next line.
    co_await seconds(0.255f);
    object().setActive(false);
}

static void build(SceneObject& window, NumbrelleHintPickerPopup& popup)
{
    window.add<GameScreenWindow>();
    // The borrowed board must appear where it already was, so the window may not slide in.
    window.get<WindowTransitionTween>()->enterDirection = WindowTransitionTween::Direction::None;
    popup.boardParent = addFilling(window, "Board");
    const HintCorner corner = addHintCorner(window, "Picker Hint", "hint_picker", {bottom, {}, {}});
    popup.pickerHintButton = corner.group;
    popup.hintPriceText = corner.price;
    popup.hintButtonTooltip =
        addBubble(corner.group, {"tap_an_empty_cell", "Tap an empty cell"}, {top, {0, 20}, {460, 120}})
            .object();
    corner.button.clicked.add(popup, &NumbrelleHintPickerPopup::OnCloseButtonClicked);
    KitButton& close = addRoundButton(window, "close", {topRight, {-42, -50}, {}});
    keepToColumn(close.object());
    close.clicked.add(popup, &NumbrelleHintPickerPopup::OnCloseButtonClicked);
}
static const WindowTemplate<NumbrelleHintPickerPopup> picker{build};
