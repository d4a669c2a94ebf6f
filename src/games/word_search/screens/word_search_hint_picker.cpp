/*
 * Sells a hint for a word that the player picks. The start button opens an overlay and lays a
 * button over each word not yet found; a tap stores the word and brings up the answers. Confirming
 * gives the hint, debits the price and closes, while cancelling leads back to the choice. The
 * chosen word and the map of masks carry the state between these steps, and closing clears both.
 */
#include "games/word_search/screens/word_search_hint_picker.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/draw/image.h"
#include "engine/storage/preferences.h"
#include "games/word_search/board/word_list.h"
#include "games/word_search/play/word_search_controller.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/side_button.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/placement/following.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

namespace WordSearch {

// The price is read at each enabling, so a change to it shows the next time the button is enabled.
// A button without a price text skips this.
void TDBPickerButton::onEnable()
{
    if (!App::getBehavior().gameplayBehavior().SupportsPickerHint())
        object().setActive(false);
    else if (costText)
        costText->setText(toText(App::getGameEcon().HintPickerCost()));
}

void TDBPickerButton::OnButtonClick()
{
    MyButton::OnButtonClick();
    const auto picker = WordSearchHintPicker::Instance();
    switch (buttonType) {
    case HintPickerButtonType::start:
        picker->OnHintPickButtonClicked();
        break;
    case HintPickerButtonType::confirm:
        picker->OnHintPickConfirmButtonClicked();
        break;
    case HintPickerButtonType::cancel:
        picker->OnHintPickCancelButtonClicked();
        break;
    case HintPickerButtonType::close:
        picker->OnHintPickCloseButtonClicked();
        break;
    }
}

// -------------------------------------------------------------------------------------------------- picker

static bool affordable() { return App::Player()->credits() >= App::getGameEcon().HintPickerCost(); }

static std::string prompt() { return Localization::Localize("choose_a_word", "Choose a word"); }

// The price is checked before anything opens, so a player short of coins goes to the store and the
// overlay stays as it was. The answers are hidden until a word is chosen.
void WordSearchHintPicker::OnHintPickButtonClicked()
{
    if (!WordSearchController::Instance()->IsBoardActive()) return;
    if (!affordable()) {
        PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Game_HPK_OOC);
        openStore(true);
        return;
    }
    HintPickerGroup->setActive(true);
    HintPickerText->setText(prompt());
    HintPickerText->object().setActive(true);
    closeButton->setActive(true);
    keepOver(*closeButton, *gameHintPickerButton);
    buttonsGroup->setActive(false);
    HighlightWords();
}

// Clearing the map drops the references but doesn't destroy the masks. Those of an earlier opening
// must be gone by now, which OnHintPickCloseButtonClicked sees to; otherwise they would stay in
// the overlay with nothing left to remove them.
void WordSearchHintPicker::HighlightWords()
{
    highlightedWordListItems.clear();
    for (const auto& [word, item] : WordSearchController::Instance()->CurrentWordList()->GetWordList()) {
        if (item->foundIndicator->object().activeInScene()) continue;
        SceneObject& mask = HintPickerGroup->add("wordMask");
        keepOver(mask, item->object());
        // The mask is a little narrower and taller than its word: an item of 200 by 50 gets one of
        // 180 by 60.
        mask.transform().setSizeDelta(item->transform().size() * Vec2{0.9f, 1.2f});
        auto& image = mask.add<Image>();
        image.setPicture(highlightSprite.get());
        image.setKind(Image::Kind::Sliced);
        image.setColor(highlightColor);
        auto& button = mask.add<Button>();
        // The word is captured by copy, because the click comes long after the loop and its
        // reference to the list entry are gone.
        button.clicked.add(*this, [this, word = word] { SelectWord(word); });
        highlightedWordListItems[word] = button;
    }
}

// Only the images are switched. The masks stay in the overlay and in the map, so cancelling can
// bring them all back without building them again.
void WordSearchHintPicker::showMasks(const std::string& only)
{
    for (const auto& [word, mask] : highlightedWordListItems)
        mask->object().get<Image>()->setEnabled(only.empty() || word == only);
}

void WordSearchHintPicker::SelectWord(const std::string& word)
{
    currentlySelected = word;
    showMasks(word);
    buttonsGroup->setActive(true);
}

void WordSearchHintPicker::OnHintPickCancelButtonClicked()
{
    currentlySelected.clear();
    buttonsGroup->setActive(false);
    showMasks();
    HintPickerText->setText(prompt());
}

void WordSearchHintPicker::OnHintPickConfirmButtonClicked()
{
    // The balance is checked again, as it may have changed since the overlay opened. If it no
    // longer suffices, the overlay stays open with the choice kept.
    if (currentlySelected.empty() || !affordable()) return;
    // This object lives until the method ends, so the hint, the debit and the save all fall within
    // its scope.
    const Preferences::Together paidAndGiven(preferences());
    // The debit depends on the result, so a hint that couldn't be given costs nothing. The overlay
    // closes either way.
    if (WordSearchController::Instance()->GiveHint(0.3f, currentlySelected, false)) {
        CurrencyController::DebitBalance(App::getGameEcon().HintPickerCost(), "Picker Hint");
        App::Player()->SaveState(); // with the number of hints
    }
    OnHintPickCloseButtonClicked();
}

void WordSearchHintPicker::OnHintPickCloseButtonClicked()
{
    currentlySelected.clear();
    // The map holds the only handles to the masks, so they are destroyed before it is cleared. A
    // mask that is already gone is passed over.
    for (const auto& [word, mask] : highlightedWordListItems)
        if (mask) mask->object().destroy();
    highlightedWordListItems.clear();
    HintPickerGroup->setActive(false);
}

// --------------------------------------------------------------------------------------------------- looks

static SceneObject& asPicker(KitButton& button, HintPickerButtonType type)
{
    // The type must be set for each button, because a new TDBPickerButton starts out as confirm.
    button.object().add<TDBPickerButton>().buttonType = type;
    return button.object();
}

void addHintPicker(SceneObject& screen)
{
    using Type = HintPickerButtonType;
    constexpr Place corner{bottomLeft, {40, 110}, {hintButtonSize, hintButtonSize}};
    KitButton& start = addRoundButton(addColumn(screen), "hint_picker", corner, true);
    asPicker(start, Type::start);
    SceneObject& overlay = addFilling(screen, "Hint Picker");
    auto& dark = addPicture(overlay, "shape/square");
    dark.transform().fillParent();
    dark.setColor(Color::black().withAlpha(0.5f));
    // The picker sits on the screen and not on the overlay, which is switched off at the end of
    // this function and whenever the picker closes.
    auto& picker = screen.add<WordSearchHintPicker>();
    picker.HintPickerGroup = overlay;
    picker.gameHintPickerButton = start.object();
    picker.highlightSprite = Picture::find("ui/shape/pill");
    picker.highlightColor = palette().accent.withAlpha(0.45f);
    picker.HintPickerText = addWords(overlay, "", 56, Color::white(), {bottom, {0, 480}, {900, 90}});
    SceneObject& answers = addArea(overlay, "Answers", {bottom, {0, 300}, {900, 140}});
    asPicker(
        addButton(answers, {"cancel_upper", "CANCEL"}, ButtonKind::Secondary, {leftEdge, {}, {420, 130}}),
        Type::cancel);
    asPicker(
        addButton(answers, {"confirm_upper", "CONFIRM"}, ButtonKind::Primary, {rightEdge, {}, {420, 130}}),
        Type::confirm);
    picker.buttonsGroup = answers;
    picker.closeButton = asPicker(addRoundButton(addColumn(overlay), "close", corner), Type::close);
    overlay.setActive(false);
}

} // namespace WordSearch
