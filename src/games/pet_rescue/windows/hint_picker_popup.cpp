/*
 * Lets the player choose one letter of the board by laying a tappable copy over each letter that
 * can be picked. A tap runs the callback stored in the tile, which brings its column and row to
 * the popup; the popup remembers them and changes the look of all tiles through choose().
 * Confirming hands the remembered place to the board and closes, while cancelling returns to the
 * open choice. The indices come from the board as it is when the window is enabled, so they hold
 * as long as its columns do not change.
 */
#include "games/pet_rescue/windows/hint_picker_popup.h"

#include "engine/base/values/text.h"
#include "engine/motion/fades.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/board/letter_tile.h"
#include "games/shared/utilities.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"

namespace Oakumbry {

// --------------------------------------------------------------------------------------------------- tiles

void OKBHintPickerTile::Setup(Vec2 world, char letter, int atColumn, int atRow,
                              std::function<void(int, int)> onClick)
{
    transform().setPosition(world);
    letterText->setText(toUpper(std::string(1, letter)));
    column = atColumn;
    row = atRow;
    OnClickAction = std::move(onClick);
}

void OKBHintPickerTile::ToggleFade(bool visible)
{
    fadeTo(*canvasGroup, visible ? 1 : 0, 0.15f);
    // This takes effect at once, not after the fade, so a tile that is still vanishing can no
    // longer be chosen.
    canvasGroup->interactable = visible;
}

void OKBHintPickerTile::ToggleHighlight(bool on)
{
    fadeTo(*highlight, on ? 1 : 0, 0.15f);
    letterText->setColor(on ? palette().on : palette().ink);
}

void OKBHintPickerTile::OnTileClicked()
{
    // Calling an empty std::function would throw, so a tile that was not set up ignores the tap.
    if (OnClickAction) OnClickAction(column, row);
}

// -------------------------------------------------------------------------------------------------- window

// Crates, webs and balloons are what one would pick, so the tile that covers a letter wears them too.
static void copyObstacles(const OKBLetterTile& letter, SceneObject& tile)
{
    for (const auto& obstacle : {letter.crate, letter.spiderWeb, letter.balloon}) {
        if (!obstacle->object().activeInScene()) continue;
        // The obstacle's place is taken relative to its letter, so that the copy sits at the same
        // offset within the tile.
        const Vec2 place = letter.transform().toLocal(obstacle->transform().position().xy());
        Image& copy =
            addArea(tile, obstacle->name(), {middle, place, obstacle->transform().size()}).add<Image>();
        copy.setPicture(obstacle->picture());
        copy.setColor(obstacle->color());
        copy.setOpacity(obstacle->opacity());
        // The copy lies over the tile's button and would otherwise catch the tap meant for it.
        copy.takesInput = false;
        // Taking the index of the words puts the balloon behind the letter, while crates and webs
        // stay in front of it as they were added last.
        if (obstacle == letter.balloon) copy.object().setSiblingIndex(tile.child("Words")->siblingIndex());
    }
}

void OKBHintPickerPopup::onEnable()
{
    const auto board = OKBGameUIController::Instance();
    if (!board) return;
    if (auto* ads = AdsUIController::Instance()) {
        // The anchor carries the round close button, which thus lies over the hint button shown
        // with the ads.
        if (ads->PickerHintButtonGroup) keepOver(*hintButtonAnchor, *ads->PickerHintButtonGroup);
        // The panel moves up by the height of an active ad region: from 90 to 240 for a region 150
        // high.
        if (ads->adsRegion && ads->adsRegion->active())
            uiAnchor->transform().setAnchoredPosition(uiAnchor->transform().anchoredPosition() +
                                                      Vec2{0, ads->adsRegion->transform().size().y});
    }
    SceneObject& overBoard = addStandIn(*tileParentTransform, *board->columnParent);
    tileList.clear();
    for (const auto& column : board->currentColumns()) {
        // Taken before the new entry is added, so the size is the index that this column is about
        // to get. Empty columns get an entry too, which keeps the indices equal to those of the
        // board.
        const int c = static_cast<int>(tileList.size());
        auto& tiles = tileList.emplace_back();
        // Tiles above the letter height get no copy and so cannot be picked.
        for (int r = 0; r < column->GetLetterHeight(); r++) {
            OKBGameTile& letter = *column->myTiles()[static_cast<size_t>(r)];
            auto& tile = *hintPickerTileTemplate->copy(&overBoard).get<OKBHintPickerTile>();
            tile.Setup(GetPositionInCurrentCanvas(object(), letter.transform()), letter.myCharacter(), c, r,
                       [this](int atColumn, int atRow) { SelectTile(atColumn, atRow); });
            // Other kinds of tile have no crate, web or balloon to copy.
            if (const auto* shown = dynamic_cast<const OKBLetterTile*>(&letter))
                copyObstacles(*shown, tile.object());
            // Setup() gave the tile its first place; from here on it follows the letter.
            keepOver(tile.object(), letter.object());
            tiles.push_back(&tile);
        }
    }
}

// Works in both directions. If column 2, row 1 was selected, true highlights that tile and fades
// out the others; false removes the highlight and brings the others back. The selection must
// therefore still be the same when it is undone.
void OKBHintPickerPopup::choose(bool chosen)
{
    for (const auto& column : tileList)
        for (const auto& tile : column) {
            if (tile->column == selectedColumn && tile->row == selectedRow)
                tile->ToggleHighlight(chosen);
            else
                tile->ToggleFade(!chosen);
        }
    // The text's parent is hidden, so that its plate goes with it and makes room for the two
    // answers.
    chooseLetterText->object().parent()->setActive(!chosen);
    confirmGroup->setActive(chosen);
}

void OKBHintPickerPopup::SelectTile(int column, int row)
{
    // The selection has to be stored first, as choose() compares the tiles with it.
    selectedColumn = column;
    selectedRow = row;
    choose(true);
}

void OKBHintPickerPopup::OnCancelClicked() { choose(false); }

void OKBHintPickerPopup::OnConfirmClicked()
{
    // A selection exists by now, because the button appears only after a tile was tapped.
    OKBGameUIController::Instance()->PickHint(selectedColumn, selectedRow);
    close();
}

void OKBHintPickerPopup::OnHintButtonClicked() { close(); }

void OKBHintPickerPopup::close() { object().setActive(false); }

// ----------------------------------------------------------------------------------------------- templates

static void buildTile(SceneObject& root)
{
    constexpr float size = 130;
    root.transform().setSize({size, size});
    auto& tile = root.add<OKBHintPickerTile>();
    tile.canvasGroup = root.add<CanvasGroup>();
    const TileLook look = addLetterTile(root, "", size);
    tile.letterText = look.letter;
    Image& chosen = addPicture(root, "tile/selected", {middle, {}, {size, size}});
    chosen.setAlpha(0);
    chosen.takesInput = false;
    tile.highlight = chosen;
    // The letter was made along with the tile, beneath the highlight. Moving it to the root after
    // the highlight was added keeps it readable on a chosen tile.
    look.letter->object().setParent(&root);
    Button& button = root.add<Button>();
    // The look of a tile is governed by its fades and highlight, so the button adds no effect of
    // its own.
    button.transition = Selectable::Transition::None;
    button.clicked.add(tile, &OKBHintPickerTile::OnTileClicked);
}
static const Template tileTemplate{"game/Oakumbry/board/HintPickerTile", buildTile};

static void build(SceneObject& window, OKBHintPickerPopup& popup)
{
    window.get<LVWindowSetting>()->backgroundType =
        LVWindowBackgroundType::DARKEN; // the pets decide the choice
    popup.tileParentTransform = addFilling(window, "Tiles");
    popup.hintPickerTileTemplate = &tileTemplate;

    SceneObject& panel = addArea(window, "Panel", {bottom, {0, 90}, {1000, 190}});
    popup.uiAnchor = panel;
    popup.chooseLetterText =
        addPlate(panel, {"okb_pick_letter", "Choose a letter to remove"}, 46, {middle, {}, {640, 110}});
    SceneObject& answers = addArea(panel, "Answers", {middle, {}, {640, 144}});
    popup.confirmGroup = answers;
    addButton(answers, {"cancel_upper", "CANCEL"}, ButtonKind::Secondary, {leftEdge, {}, {308, 136}})
        .clicked.add(popup, &OKBHintPickerPopup::OnCancelClicked);
    addButton(answers, {"confirm_upper", "CONFIRM"}, ButtonKind::Primary, {rightEdge, {}, {308, 136}})
        .clicked.add(popup, &OKBHintPickerPopup::OnConfirmClicked);
    // The answers share the middle of the panel with the prompt and stay hidden until a letter is
    // chosen.
    answers.setActive(false);

    SceneObject& anchor = addArea(window, "Picker Hint", {bottomLeft, {20, 40}, {190, 220}});
    popup.hintButtonAnchor = anchor;
    addRoundButton(anchor, "close", {top, {}, {150, 150}}, true)
        .clicked.add(popup, &OKBHintPickerPopup::OnHintButtonClicked);
}
static const WindowTemplate<OKBHintPickerPopup> picker{build};

} // namespace Oakumbry
