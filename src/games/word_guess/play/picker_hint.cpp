/*
 * Lets the player choose a hidden letter, confirm the choice and pay for it. Opening the picker
 * shows a dark overlay and starts a routine that lays a button over each tile that isn't given
 * yet. A tap on one stores the tile and switches to confirming; cancelling goes back to choosing,
 * while confirming reveals the letter, saves, charges and closes. These steps share the map of
 * masks, the selected tile and the mark of a free hint, all of which closing clears. The overlay
 * and its buttons are built and connected at the end, by addPickerHint.
 */
#include "games/word_guess/play/picker_hint.h"

#include "app/app.h"
#include "crossword/hints/hint_pieces.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "levels/prefs.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/kit/side_button.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/placement/following.h"
#include "social/advertising/ads.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

static InputWord& row() { return *VorrowickController::Instance()->inputWord; }

// Asked when the picker opens and again on confirming, since the game may have moved on while the
// overlay was up.
static bool canReveal()
{
    return VorrowickController::Instance()->gameState == Vorrowick::GameState::Active && row().allowInput;
}

static std::string prompt()
{
    return Localization::Localize("vrk_choose_space", "Choose an empty space to reveal that letter");
}

bool VRKPickerHint::canPurchase() { return App::Player()->credits() >= App::getGameEcon().HintPickerCost(); }

void VRKPickerHint::DeductCoins()
{
    // The player is saved only if the debit succeeds.
    if (CurrencyController::DebitBalance(App::getGameEcon().HintPickerCost(), "Picker Hint"))
        App::Player()->SaveState(); // with the number of hints
}

// ---------------------------------------------------------------------------------------------- the choice

void VRKPickerHint::OnHintPickButtonClicked(bool free)
{
    const auto controller = VorrowickController::Instance();
    if (!canReveal()) return;
    // Kept until the picker closes, because confirming has to know whether to charge.
    isFreeOne = free;
    // Too few credits lead to the store before anything of the overlay is shown.
    if (!free && !canPurchase()) {
        PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Game_HPK_OOC);
        openStore(true);
        return;
    }
    HintPickerGroup->setActive(true);
    HintPickerText->setText(prompt());
    closeButton->setActive(!free);
    // The copy and the close button follow the place of the button on the screen, which itself
    // lies under the dark.
    keepOver(*gameHintPickerButton, *originalGameplayHintPickerButton);
    keepOver(*closeButton, *originalGameplayHintPickerButton);
    buttonsGroup->setActive(false);
    row().MoveIndicator(row().nextInputPos());
    // The free hint counts as used once the picker opens, before any letter is chosen.
    if (free) controller->CurrentLevel->freeHintUsed = true;
    startRoutine(HighlightWords());
}

// Makes the masks one frame after opening. Closing stops all routines, so a picker closed within
// that frame gets none.
Routine VRKPickerHint::HighlightWords()
{
    highlightedWordListItems.clear();
    co_await nextFrame();
    for (int i = 0; i < row().numberOfLetters(); i++) {
        // A letter that is given can't be chosen: with five letters of which the first and fourth
        // are given, the second, third and fifth get a mask.
        if (row().IsLetterGiven(i)) continue;
        const Ref<VRKLetterTile> tile = row().tiles()[size_t(i)];
        SceneObject& mask = HintPickerGroup->add("wordMask");
        mask.transform().setSize(tile->transform().size());
        keepOver(mask, tile->object());
        auto& image = mask.add<Image>();
        image.setPicture(highlightSprite.get());
        image.setColor(highlightUIMat);
        auto& button = mask.add<Button>();
        button.transition = Selectable::Transition::None;
        // The tile is captured by value, as the loop's own reference is gone by the time of the
        // tap.
        button.clicked.add(*this, [this, tile] { SelectWord(*tile); });
        // The tile's address is the key by which SelectWord and choose find its mask again.
        highlightedWordListItems[tile.get()] = button;
    }
}

// Switches between choosing and confirming. While confirming, no mask can be tapped and all but
// the selected one are dimmed, so another tile can be picked only after a cancel.
void VRKPickerHint::choose(bool chosen)
{
    for (const auto& [tile, button] : highlightedWordListItems) {
        button->setInteractable(!chosen);
        button->object().get<Image>()->setOpacity(!chosen || currentlySelected == tile ? 1 : 0.4f);
    }
    highlightBoarderImage->object().setActive(chosen);
    buttonsGroup->setActive(chosen);
    HintPickerText->setText(chosen ? Localization::Localize("vrk_confirm_choice", "Confirm Your Choice")
                                   : prompt());
}

void VRKPickerHint::SelectWord(VRKLetterTile& tile)
{
    // Has to be set before choose, which compares each tile with it to decide what stays bright.
    currentlySelected = tile;
    // The lookup throws for a tile without a mask, so only tiles that HighlightWords has covered
    // may be passed.
    SceneObject& mask = highlightedWordListItems.at(&tile)->object();
    SceneObject& border = highlightBoarderImage->object();
    // As a child of the mask the frame lies right on the tile, but it must be taken away again
    // before the mask is destroyed.
    border.setParent(&mask, Keep::Local);
    // The frame reaches 45 units beyond the mask on each side: a mask of 176 gets a frame of 266.
    border.transform().place(middle, {}, mask.transform().size() + Vec2{90, 90});
    choose(true);
}

// Returns to choosing with the overlay still open; nothing has been charged or revealed by then.
void VRKPickerHint::OnHintPickCancelButtonClicked()
{
    currentlySelected = nullptr;
    choose(false);
}

void VRKPickerHint::OnHintPickConfirmButtonClicked()
{
    // The price is checked again, since the credits may have changed since opening. If they fall
    // short, the tap does nothing and the overlay stays.
    if (!currentlySelected || (!isFreeOne && !canPurchase())) return;
    const auto controller = VorrowickController::Instance();
    if (!canReveal()) return OnHintPickCloseButtonClicked();
    const auto& tiles = row().tiles();
    Prefs::setHasUsedHintPicker(true);
    controller->setHintsUsedPicker(controller->HintsUsedPicker() + 1);
    // The distance from the first tile is the position of the letter in the word, counted from 0.
    row().GiveLetterHint(int(std::find(tiles.begin(), tiles.end(), currentlySelected) - tiles.begin()));
    controller->isSaveNeeded = true;
    controller->Save(); // before it is paid for
    // Must come before closing, which resets isFreeOne; a free hint would otherwise look like a
    // paid one here.
    if (!isFreeOne) DeductCoins();
    OnHintPickCloseButtonClicked();
}

// Puts back all that opening and selecting changed. It also serves as the end of a confirmed
// choice.
void VRKPickerHint::OnHintPickCloseButtonClicked()
{
    // Comes first, so that a waiting HighlightWords can't add masks after they have been cleared.
    stopAllRoutines();
    currentlySelected = nullptr;
    highlightBoarderImage->object().setActive(false);
    // Moved out of the mask first, because destroying a mask takes its children with it and the
    // frame is used again next time.
    highlightBoarderImage->object().setParent(&object(), Keep::Local);
    for (const auto& [tile, button] : highlightedWordListItems)
        if (button) button->object().destroy();
    highlightedWordListItems.clear();
    isFreeOne = false;
    HintPickerGroup->setActive(false);
    row().MoveIndicator(row().nextInputPos());
}

// -------------------------------------------------------------------------------------------------- button

void VRKPickerHintButton::onFirstFrame()
{
    MyButton::onFirstFrame();
    UpdateDisplay();
}

void VRKPickerHintButton::receivers(Receivers& on)
{
    MyButton::receivers(on);
    on("OnHintDiscountAvailable", &VRKPickerHintButton::OnHintDiscountAvailable);
    on("OnHintDiscountExpire", &VRKPickerHintButton::OnHintDiscountExpire);
}

void VRKPickerHintButton::UpdateDisplay()
{
    const GameEcon& economy = App::getGameEcon();
    const auto price = [&](const Decimal& cost) { return formatted(cost, economy.numberFormatInt); };
    // The labels are optional, so a button without a price can use the same class.
    if (costText)
        costText->setText(
            price(alwaysShowDiscount ? economy.HintPickerCostDiscounted() : economy.HintPickerCost()));
    if (crossedOutText) crossedOutText->setText(price(economy.HintPickerCostUnaltered()));
    for (const auto& group : {crossedOutCost, discountTimerGroup})
        if (group) group->setActive(false);
}

void VRKPickerHintButton::OnButtonClick()
{
    MyButton::OnButtonClick();
    const auto picker = VRKPickerHint::Instance();
    // The copy above the dark has this same class, so a second tap on what looks like the same
    // button closes the picker.
    if (picker->showing())
        picker->OnHintPickCloseButtonClicked();
    else
        picker->OnHintPickButtonClicked(false);
}

// --------------------------------------------------------------------------------------------------- looks

void addPickerHint(SceneObject& hints, SceneObject& board)
{
    const HintCorner corner = addHintCorner(hints, "Picker Hint", "hint_picker", {bottomLeft, {20, 0}, {}});
    corner.button.object().add<VRKPickerHintButton>().costText = corner.price;
    AdsUIController::Instance()->PickerHintButtonGroup = corner.group;

    auto& picker = board.add<VRKPickerHint>();
    SceneObject& overlay = addFilling(board, "Hint Picker");
    auto& dark = addPicture(overlay, "shape/square");
    // The negative margins carry the dark 400 units past the board on each side.
    dark.transform().fillParent(-400, -400, -400, -400);
    dark.setColor(Color::black().withAlpha(0.72f));
    picker.HintPickerGroup = overlay;
    picker.HintPickerText = addBubble(overlay, "", {middle, {0, 10}, {860, 150}});
    picker.HintPickerText->setWrapping(true);
    SceneObject& answers = addArea(overlay, "Answers", {middle, {0, -365}, {900, 150}});
    addButton(answers, {"cancel_upper", "CANCEL"}, ButtonKind::Secondary, {leftEdge, {}, {420, 140}})
        .clicked.add(picker, &VRKPickerHint::OnHintPickCancelButtonClicked);
    addButton(answers, {"confirm_upper", "CONFIRM"}, ButtonKind::Primary, {rightEdge, {}, {420, 140}})
        .clicked.add(picker, &VRKPickerHint::OnHintPickConfirmButtonClicked);
    picker.buttonsGroup = answers;
    picker.originalGameplayHintPickerButton = corner.button.object();
    KitButton& copy =
        addRoundButton(overlay, "hint_picker", {middle, {}, {hintButtonSize, hintButtonSize}}, true);
    // Its costText is left unset, so the copy shows no price.
    copy.object().add<VRKPickerHintButton>();
    picker.gameHintPickerButton = copy.object();
    KitButton& close = addRoundButton(overlay, "close", {middle, {}, {hintButtonSize, hintButtonSize}});
    for (KitButton* above : {&copy, &close})
        above->transform().setPivot(top); // as that of the button on the screen
    close.clicked.add(picker, &VRKPickerHint::OnHintPickCloseButtonClicked);
    picker.closeButton = close.object();
    picker.highlightSprite = skin("tile/guess_choice");
    picker.highlightUIMat = Color::white();
    // Hangs on the board, which is the picker's own object and the place to which closing returns
    // it.
    picker.highlightBoarderImage = addPicture(board, "tile/guess_frame");
    picker.highlightBoarderImage->takesInput = false;
    picker.highlightBoarderImage->object().setActive(false);
    // showing() asks whether the overlay is active, so hiding it here means that the picker starts
    // closed.
    overlay.setActive(false);
}
