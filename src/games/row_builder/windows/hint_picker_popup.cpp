/*
 * Lets the player choose a slot of the board and spends a hint there. ShowPopup stores whether the
 * hint is free and shows the window; enabling it lays a copy of each tile that isn't given over
 * the board. A click on a copy goes through its callback to the window, which hides the other
 * copies and asks for confirmation. Confirming runs the hint and then books it, while cancelling
 * brings the copies back. Closing, confirming and a change of the level's state all end in
 * OnClickClose.
 */
#include "games/row_builder/windows/hint_picker_popup.h"

#include "app/app.h"
#include "crossword/hints/hint_pieces.h"
#include "games/row_builder/board/board_pieces.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "games/row_builder/play/cobblerush_controller.h"
#include "levels/prefs.h"
#include "player/economy/game_econ.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/game_screen_window.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

// --------------------------------------------------------------------------------------------------- tiles

void CRHHintPickerTile::Init(int slot, int row, const Cobblerush::LetterTile& onBoard,
                             std::function<void(CRHHintPickerTile&)> callback)
{
    tileSlot = slot;
    wordRow = row;
    onClickCallback = std::move(callback);
    letterTile->Init(onBoard.Letter);
    letterTile->setAlpha(1);
    letterTile->transform().setScale(1);
    // Presses are meant for the overlay button, so the letter tile itself takes none.
    letterTile->IgnoreInputEvents = true;
    overlayButton->clicked.add(*this, &CRHHintPickerTile::OnClicked);
}

void CRHHintPickerTile::OnClicked()
{
    letterTile->myImage->setPicture(selectedSprite.get());
    letterTile->textLabel->setColor(palette().on);
    if (onClickCallback) onClickCallback(*this);
}

void CRHHintPickerTile::Deselect()
{
    letterTile->myImage->setPicture(defaultSprite.get());
    letterTile->textLabel->setColor(palette().ink);
}

// -------------------------------------------------------------------------------------------------- window

static bool hasTileToPick()
{
    // True while a level is being played and at least one of its tiles isn't given. A missing
    // board counts as nothing to pick.
    const auto board = CRHGameUIController::Instance();
    const auto& game = CobblerushController::Instance()->CurrentGameMode();
    if (!board || game.CurrentLevelState != CRHGameMode::LevelState::Playing) return false;
    for (const auto& row : board->getRows())
        for (const auto& slot : row->TileSlots)
            if (!slot->letterTile->isGiven) return true;
    return false;
}

void CRHHintPickerPopup::ShowPopup(bool isFree)
{
    if (!hasTileToPick()) return; // the free one could never be closed
    // Set before the window is shown, because UpdateUI reads it on enabling to decide on the close
    // button and the hint corner.
    IsFree = isFree;
    showWindow<CRHHintPickerPopup>();
}

void CRHHintPickerPopup::onCreate()
{
    CRHGameMode::OnLevelStateChanged.add(*this,
                                         &CRHHintPickerPopup::OnClickClose); // by a tile that lands now
    hintBtnGroup->getBelow<Button>(true)->clicked.add(*this, &CRHHintPickerPopup::OnClickClose);
    closeBtn->clicked.add(*this, &CRHHintPickerPopup::OnClickClose);
    confirmBtn->clicked.add(*this, &CRHHintPickerPopup::OnClickConfirm);
    cancelBtn->clicked.add(*this, &CRHHintPickerPopup::OnClickCancel);
}

void CRHHintPickerPopup::ask()
{
    instruction->setText(Localization::Localize("choose_a_letter", "Choose a letter"));
    // Confirm and cancel share this parent, so both stay hidden until a tile is chosen.
    confirmBtn->object().parent()->setActive(false);
}

void CRHHintPickerPopup::UpdateUI()
{
    // Puts the window back to its first question before anything else, so this also holds when one
    // of the early returns below is taken.
    ask();
    closeBtn->object().setActive(!IsFree);
    hintBtnGroup->setActive(!IsFree);
    const auto board = CRHGameUIController::Instance();
    if (!board) return; // in the gallery
    const AdsUIController& ads = *AdsUIController::Instance();
    if (!hasTileToPick()) return OnClickClose(); // the level has ended while this window waited
    if (ads.PickerHintButtonGroup) keepOver(*hintAnchor, *ads.PickerHintButtonGroup);
    if (ads.adsRegion && ads.adsRegion->activeInScene()) {
        Transform& panel = uiAnchor->transform();
        panel.setLocalPosition(panel.localPosition() + Vec3{0, ads.adsRegion->transform().size().y, 0});
    }
    board->DeselectAllTiles();
    pickerTiles.clear();
    SceneObject& overBoard = addStandIn(*selectionTileParent, *board->boardContentsContainer);
    for (const auto& row : board->getRows())
        for (const auto& slot : row->TileSlots) {
            if (slot->letterTile->isGiven) continue;
            SceneObject& copy = pickerTileTemplate->copy(&overBoard);
            keepOver(copy, slot->object());
            CRHHintPickerTile& tile = *copy.get<CRHHintPickerTile>();
            // The copy keeps the uids of its slot and row, which are the two numbers that
            // ExecutePickerHint takes on confirmation.
            tile.Init(slot->uid, row->uid, *slot->letterTile,
                      [this](CRHHintPickerTile& chosen) { OnTileClicked(chosen); });
            pickerTiles.emplace_back(tile);
        }
}

void CRHHintPickerPopup::OnTileClicked(CRHHintPickerTile& chosen)
{
    // The other copies are hidden, not destroyed, so that OnClickCancel can show them again.
    for (const auto& tile : pickerTiles) tile->object().setActive(tile.get() == &chosen);
    selectedPickerTile = chosen;
    instruction->setText(Localization::Localize("confirm_your_choice", "Confirm your choice"));
    confirmBtn->object().parent()->setActive(true);
}

void CRHHintPickerPopup::OnClickCancel()
{
    for (const auto& tile : pickerTiles) tile->object().setActive(true);
    // The highlight has to go before the reference is cleared, or the tile would come back still
    // looking selected.
    if (selectedPickerTile) selectedPickerTile->Deselect();
    selectedPickerTile = nullptr;
    ask();
}

void CRHHintPickerPopup::OnClickConfirm()
{
    const auto show = [](const TileMoveData& move) { CRHGameUIController::Instance()->DoHint(move); };
    const CRHHintPickerTile* picked = selectedPickerTile.get();
    // The hint is booked, saved and tracked only when a tile is chosen and the hint succeeds.
    // Otherwise nothing is charged, yet the window still closes.
    if (picked &&
        CRHGameDataController::Instance()->ExecutePickerHint(picked->tileSlot, picked->wordRow, show)) {
        CRHGameMode& mode = CobblerushController::Instance()->CurrentGameMode();
        // IsFree has to be read here, since OnClickClose below sets it back to false.
        mode.PurchasePickerHint(IsFree);
        mode.Save();
        App::Tracker()->track(Events::HINT_USED);
        Prefs::setHasUsedHintPicker(true);
    }
    OnClickClose();
}

void CRHHintPickerPopup::OnClickClose()
{
    // The flag is static and outlives the window, so a free hint must not leave it set for the
    // next opening.
    IsFree = false;
    object().setActive(false);
}

// ----------------------------------------------------------------------------------------------- templates

static void buildTile(SceneObject& root)
{
    root.transform().setSize({tileSize, tileSize});
    auto& tile = root.add<CRHHintPickerTile>();
    tile.defaultSprite = skin("tile/letter");
    tile.selectedSprite = skin("tile/selected");
    tile.letterTile = addLetterTileTo(root);
    SceneObject& overlay = addFilling(root, "Pick");
    // The overlay has a clear image and a button without a transition, so the change of look on a
    // press comes from OnClicked alone.
    overlay.add<Image>().setColor(Color::clear());
    tile.overlayButton = overlay.add<Button>();
    tile.overlayButton->transition = Selectable::Transition::None;
}
static const Template tileTemplate{"game/Cobblerush/board/HintPickerTile", buildTile};

static void build(SceneObject& window, CRHHintPickerPopup& popup)
{
    window.add<GameScreenWindow>();
    window.get<LVWindowSetting>()->backgroundType =
        LVWindowBackgroundType::DARKEN; // fixed letters stay legible
    popup.selectionTileParent = addFilling(window, "Tiles");
    popup.pickerTileTemplate = &tileTemplate;
    // Holds the two answer buttons; the title plate hangs on the window itself and so doesn't move
    // with this panel.
    popup.uiAnchor = addFilling(window, "Panel");
    SceneObject& panel = *popup.uiAnchor;
    SceneObject& plate = addPicture(window, "panel/title", {top, {0, -208}, {760, 124}}).object();
    popup.instruction = addWords(plate, "", 56, palette().on, {middle, {}, {680, 90}});
    SceneObject& answers = addArea(panel, "Answers", {bottom, {0, 270}, {900, 150}});
    KitButton& cancel =
        addButton(answers, {"cancel_upper", "CANCEL"}, ButtonKind::Secondary, {leftEdge, {}, {420, 140}});
    KitButton& confirm =
        addButton(answers, {"confirm_upper", "CONFIRM"}, ButtonKind::Primary, {rightEdge, {}, {420, 140}});
    popup.cancelBtn = cancel;
    popup.confirmBtn = confirm;
    popup.closeBtn = addRoundButton(window, "close", {topLeft, {42, -50}, {}});
    keepToColumn(popup.closeBtn->object());
    popup.hintAnchor = addArea(window, "Hint", {bottom, {}, {190, 220}});
    popup.hintBtnGroup =
        addHintCorner(*popup.hintAnchor, "Picker Hint", "hint_picker", {bottom, {}, {}}).group;
    // The price is written when the window is built, not on each opening.
    popup.hintBtnGroup->getBelow<Text>(true)->setText(toText(App::getGameEcon().HintPickerCost()));
}
static const WindowTemplate<CRHHintPickerPopup> picker{build, [](CRHHintPickerPopup&) {}};
