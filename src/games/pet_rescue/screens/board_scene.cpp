/*
 * Builds the playing area under one root object and hands its parts to the board controller, which
 * is created first so that each helper can store references in it. The meadow, header, columns,
 * word row and submit button are laid out here, while the look of columns, tiles and pets comes
 * from templates that the controller receives as pointers. A small component on the column row
 * then adjusts its scale in every frame to the number and height of the columns.
 */
#include "games/pet_rescue/screens/board_scene.h"

#include "engine/scene/time.h"
#include "engine/ui/layout.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "presentation/kit/buttons.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

namespace Oakumbry {

// Makes the board as large as its room allows, also when columns grow above it.
class BoardFit : public Component {
public:
    Ref<OKBGameUIController> board;

    void onFrame() override
    {
        const auto& columns = board->currentColumns();
        const Vec2 room{1050, board->transform().size().y - ground - header};
        // Apart from this reset the height only rises: if the tallest column shrinks from 8 tiles
        // to 5, the scale stays that for 8. Columns count as at least 6 tiles, so a low board
        // isn't blown up.
        if (columns.empty() || board->initilizing) tallest = 0;
        for (const auto& column : columns)
            tallest = std::max({tallest, column ? column->myTiles().size() : 0, size_t(6)});
        // The tightest of three limits wins. On a board 1920 high the room is 1920 - 440 - 440 =
        // 1040, so 8 tiles of 136 allow 0.96; 7 columns of 150 allow 1050 / 1050 = 1; the result
        // is 0.96.
        const float wanted =
            std::min({largest, room.y / (static_cast<float>(tallest) * tileStep),
                      room.x / (static_cast<float>(std::max(columns.size(), size_t(1))) * columnWidth)});
        // Each frame covers a share of the remaining way, a tenth at 60 frames a second. The cap
        // of 1 keeps a long frame from overshooting.
        const float now = transform().scale().x;
        transform().setScale(now + (wanted - now) * std::min(1.f, Time::delta() * 6));
    }

private:
    static constexpr float largest = 1.3f, header = 440;
    size_t tallest = 0; // so far: the board doesn't grow while it is emptied
};

// --------------------------------------------------------------------------------------------------- parts

static void addHeader(SceneObject& canvas, OKBGameUIController& board)
{
    Image& plate = addPicture(canvas, "panel/plate", {top, {0, -172}, {1000, 132}});
    plate.takesInput = false;
    SceneObject& header = plate.object();
    header.setName("Progress");
    // The glow starts both transparent and at scale zero, so it shows only after both have been
    // changed through levelProgressRays.
    Image& rays = addPicture(header, "shape/glow", {leftEdge, {-40, 0}, {260, 260}});
    rays.setColor(palette().glow.withAlpha(0));
    rays.takesInput = false;
    rays.transform().setScale(0);
    board.levelProgressRays = rays;
    Image& pet = addArea(header, "Pet", {leftEdge, {34, 0}, {112, 112}}).add<Image>();
    pet.setPicture(portraitOf(OakumbryType::Corgie));
    pet.takesInput = false;
    board.levelProgressObject = pet.object();
    board.levelProgressBar = addProgressBar(header, {topLeft, {170, -20}, {620, 46}});
    board.levelProgressText = addWords(header, "", 56, Color::white(), {rightEdge, {-36, 0}, {160, 70}});
    board.petsRemainingText = addWords(header, "", 38, Color::white(), {bottomLeft, {178, 10}, {610, 50}});
    board.petsRemainingText->setAlign(TextAlign::Left);
}

static void addGround(SceneObject& canvas, OKBGameUIController& board)
{
    // For wide windows the meadow goes on to both sides, mirrored so that there is no seam.
    constexpr float width = 2400, overlap = 4;
    // The side pieces are shifted by 2396 at a width of 2400, so each reaches 4 units into the
    // middle one and no gap can open between them. The middle piece comes last, in front of both.
    for (const float side : {-1.f, 1.f, 0.f}) {
        Image& grass =
            addArea(canvas, "Ground", {bottom, {side * (width - overlap), 0}, {width, ground}}).add<Image>();
        grass.setPicture("game/Oakumbry/Board/Ground");
        grass.takesInput = false;
        if (side != 0) grass.transform().setScale(Vec3(-1, 1, 1));
    }
    Image& house = addArea(canvas, "House", {bottom, {-430, ground - 144}, {160, 160}}).add<Image>();
    house.setPicture("game/Oakumbry/Board/House");
    house.takesInput = false;
    // Pets run along the grass: those that are rescued into their house, the others away to the right.
    auto point = [&](const std::string& name, Vec2 place) {
        SceneObject& made = addArea(canvas, name, {bottom, place});
        made.transform().setPivot(middle);
        return Ref(made);
    };
    // The way out lies at 760, beyond the 540 that is half the width of the column area; the other
    // point has the same x as the house.
    board.petEscapeTransform = point("Escape", {760, ground - 80});
    board.petCaptureTransform = point("Capture", {-430, ground - 84});
}

static void addSubmit(SceneObject& canvas, OKBGameUIController& board)
{
    KitButton& submit =
        addButton(canvas, {"submit_upper", "SUBMIT"}, ButtonKind::Primary, {bottom, {0, 70}, {420, 150}});
    submit.object().setName("Submit");
    submit.clicked.add(board, &OKBGameUIController::OnSubmitButtonClicked);
    submit.label->transform().fillParent(110, 12, 30, 12);
    board.submitButton = submit;
    // Tick and butterfly share one spot on the button. The label's left margin of 110 leaves that
    // spot free.
    board.submitTick = addIcon(submit.face->object(), "check", 72, palette().on, {-138, 0}).object();
    Image& butterfly =
        addArea(submit.face->object(), "Butterfly", {middle, {-138, 0}, {84, 84}}).add<Image>();
    butterfly.setPicture("game/Oakumbry/Board/Butterfly");
    board.submitButterfly = butterfly.object();
    // The button starts inactive and has to be activated through board.submitButton.
    submit.object().setActive(false);
}

OKBGameUIController& addPetBoard(SceneObject& canvas)
{
    SceneObject& root = addFilling(canvas, "Board");
    auto& board = root.add<OKBGameUIController>();
    addGround(root, board);
    addHeader(root, board);

    SceneObject& columns = addArea(root, "Columns", {bottom, {0, ground}, {1080, 10}});
    auto& layout = columns.add<RowLayout>();
    layout.align = bottom;
    board.columnParent = columns;
    columns.add<BoardFit>().board = board;
    board.petAnimationTransform = addFilling(root, "Pets On Their Way");

    SceneObject& word = addArea(root, "Word", {top, {0, -324}, {1040, 100}});
    auto& display = word.add<OKBWordDisplay>();
    display.content = word.add<CanvasGroup>();
    auto& row = word.add<RowLayout>();
    row.align = middle;
    // Nine boxes of 96 with eight gaps of 14 take 976 of the 1040 units, enough for the longest
    // words, which have 9 letters.
    row.spacing = 14;
    display.tileTemplate = &wordBoxTemplate();
    board.myDisplay = display;
    addSubmit(root, board);

    // Only addresses are stored: the templates are static objects that outlive every board.
    board.OKBColumn = &columnTemplate();
    board.OKBTile = &letterTemplate();
    board.petTileTemplate = &petTemplate();
    board.tileSprites[0] = skin("tile/letter");
    board.tileSprites[1] = skin("tile/selected");
    return board;
}

} // namespace Oakumbry
