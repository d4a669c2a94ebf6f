/*
 * Builds the three hint buttons, the picking screen and the controllers behind them. Each button
 * starts as the same corner from addHintCorner, a round button over a price plate, and then gets
 * the component that gives it its behaviour. addHints finally hands the groups to the ads
 * controller, and the plain one to MainController too. The canvas must by then hold a "Board Area"
 * child and a MainController, and AdsUIController must exist.
 */
#include "crossword/hints/hint_pieces.h"

#include "crossword/hints/free_hint_manager_manager.h"
#include "crossword/hints/hint_button.h"
#include "crossword/hints/hint_picker_controller.h"
#include "crossword/hints/mega_hint.h"
#include "crossword/main_controller.h"
#include "engine/draw/canvas.h"
#include "presentation/kit/side_button.h"
#include "presentation/kit/stage.h"
#include "social/advertising/ads.h"

namespace {

constexpr float size = hintButtonSize;
// The button's middle lies 35 above that of its corner, so lowering the corner by 35 puts the
// button in the middle of the slot. The size stays empty because addHintCorner sets it.
constexpr Place inSlot{middle, {0, -hintButtonRise}, {}};

SceneObject& addPlainHint(SceneObject& slot)
{
    const HintCorner corner = addHintCorner(slot, "Hint", "hint", inSlot);
    auto& hint = corner.button.object().add<LVHintButton>();
    hint.hintCostText = corner.price;
    auto& bubble = addArea(corner.group, "Offer", {top, {-130, 10}});
    hint.popupText = addBubble(bubble, "", {{}, {}, {440, 130}});
    hint.popUp = bubble;
    bubble.setActive(false);
    auto& shine = addPicture(corner.button.object(), "fx/ring", {middle, {}, {size * 1.25f, size * 1.25f}});
    // The ring lies on the button and is a quarter larger, so it would otherwise catch the touches
    // meant for the button.
    shine.takesInput = false;
    corner.button.object().add<HintReminderAnimation>().shineImage = shine;
    return corner.group;
}

LVHintPickerButton& addPickerButton(KitButton& button, LVHintPickerButton::HintPickerButtonType type)
{
    auto& picker = button.object().add<LVHintPickerButton>();
    picker.buttonType = type;
    return picker;
}

// What lies over the game while a letter is picked; the board is lifted above it.
void addPickingScreen(SceneObject& canvas, HintPickerController& picker)
{
    using Type = LVHintPickerButton::HintPickerButtonType;
    auto& screen = addFilling(canvas, "Hint Picker");
    auto& layer = screen.add<Canvas>();
    layer.ownSorting = true;
    layer.sortingLayer = "Foreground";
    // One below the order 2 that the board gets while a letter is picked, so the darkness covers
    // the game but not the board.
    layer.order = 1;
    auto& dark = addPicture(screen, "shape/square");
    dark.transform().fillParent();
    spanWindow(dark.object());
    dark.setColor(Color::black().withAlpha(0.72f));
    picker.HintPickerGroup = screen;
    picker.HintPickerText = addWords(screen, "", 50, Color::white(), {bottom, {0, 880}, {1000, 110}});
    auto& answers = addArea(screen, "Answers", {bottom, {0, 620}, {900, 150}});
    auto& cancel =
        addButton(answers, {"cancel_upper", "CANCEL"}, ButtonKind::Secondary, {leftEdge, {}, {420, 140}});
    auto& confirm =
        addButton(answers, {"confirm_upper", "CONFIRM"}, ButtonKind::Primary, {rightEdge, {}, {420, 140}});
    // The answer buttons and the close button share one component class with the opening button;
    // only the type tells them apart.
    addPickerButton(cancel, Type::cancel);
    addPickerButton(confirm, Type::confirm);
    // Stays hidden until HintCellPicked has a cell to confirm, and OnHintPickCancelButtonClicked
    // hides it again.
    answers.setActive(false);
    picker.buttonsGroup = answers;
    auto& close = addRoundButton(screen, "close", {bottomLeft, {}, {size, size}});
    close.transform().setPivot(top); // as that of the button in whose place it comes
    addPickerButton(close, Type::close);
    picker.closeButton = close.object();
    screen.setActive(false);
}

SceneObject& addPickerHint(SceneObject& canvas, SceneObject& slot)
{
    const HintCorner corner = addHintCorner(slot, "Picker Hint", "hint_picker", inSlot);
    auto& open = addPickerButton(corner.button, LVHintPickerButton::HintPickerButtonType::pick);
    open.hintCostText = corner.price;
    open.unlockedGroup = corner.group;
    // The controller sits on an object of its own, not in the screen it switches on and off, so
    // hiding the screen does not disable it.
    auto& picker = SceneObject::create("HintPickerController").add<HintPickerController>();
    picker.gameHintPickerButton = corner.button.object();
    picker.tileSpotHighlightDisabled = skin("tile/picked");
    // Found by name, so renaming the board's object must be matched here. Opening the picker adds
    // the lifting canvas to this object.
    picker.WordRegionGroup = canvas.child("Board Area");
    addPickingScreen(canvas, picker);
    return corner.group;
}

SceneObject& addMegaHint(SceneObject& slot)
{
    const HintCorner corner = addHintCorner(slot, "Mega Hint", "hint_mega", inSlot);
    corner.button.object().add<LVMegaHintButton>().hintCostText = corner.price;
    auto& mega = SceneObject::create("LVMegaHintController").add<LVMegaHintController>();
    mega.raySprite = skin("fx/ray");
    return corner.group;
}

} // namespace

HintCorner addHintCorner(SceneObject& parent, const std::string& name, const std::string& icon, Place place,
                         bool accent)
{
    // Replaces whatever size the caller passed. The height is the button's plus 70, and those 70
    // below the button make room for the plate.
    place.size = {size + 40, size + 2 * hintButtonRise};
    auto& group = addArea(parent, name, place);
    // The button's lower edge is 70 above the bottom of the group. The plate's top comes to 70 -
    // 15 = 55, which leaves a gap of 15 whatever the caption's height.
    auto& price =
        addPlate(group, "", 34, {bottom, {0, 2 * hintButtonRise - captionSize.y - 15}, captionSize});
    price.setBestFit(true, 24);
    price.setWrapping(false);
    markAsPrice(price);
    auto& button = addRoundButton(group, icon, {top, {}, {size, size}}, accent);
    return {group, button, price};
}

void addHints(SceneObject& canvas, const HintSlots& slots)
{
    auto& offers = SceneObject::create("FreeHintManagerManager");
    offers.add<FreeHintTrialController>();
    offers.add<StrugglingPlayerFreeHintManager>();
    offers.add<FreeHintManagerManager>();
    auto& ads = *AdsUIController::Instance();
    SceneObject& hint = addPlainHint(slots.plain);
    ads.HintButtonGroup = hint;
    // MainController shows or hides this group in ready(), depending on whether a tutorial is
    // showing, so it is set while the scene is being built.
    canvas.getBelow<MainController>(true)->hintButton = hint;
    ads.PickerHintButtonGroup = addPickerHint(canvas, slots.picker);
    ads.MegaHintButtonGroup = addMegaHint(slots.mega);
}
