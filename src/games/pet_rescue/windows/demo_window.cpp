/*
 * Leads a new player through spelling and submitting the first word, or shows one card of text in
 * the second level. In level one a coroutine opens one mask at a time over the board and waits for
 * proceed, which Proceed() sets from outside once the player has acted. The step counter is shared
 * state: the callbacks that place the blockers and the hand read it, so raising it moves the gap
 * through which touches reach the board. The masks and blockers are addressed by index, so their
 * order in the template must match their use here.
 */
#include "games/pet_rescue/windows/demo_window.h"

#include "app/app.h"
#include "engine/motion/tween.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "player/player.h"
#include "presentation/kit/tutorial.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window_template.h"

#include <algorithm>

namespace Oakumbry {

void OakumbryFTUXDemoWindow::onEnable()
{
    const int level = App::Player()->level();
    levelOneGroup->setActive(level == 1);
    levelTwoGroup->setActive(level == 2);
    if (level == 1) {
        // Its letters are tapped on the board itself.
        object().get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::UNBLOCKED;
        startRoutine(levelOne());
    } else if (level != 2) {
        // In levels other than 1 and 2 neither group is active, so the window closes itself at
        // once.
        object().setActive(false);
    }
}

void OakumbryFTUXDemoWindow::OnContinueButtonClicked() { object().setActive(false); }

// Sight and touch are opposed here: an open mask is visible and lets touches through, a closed one
// is invisible and catches them.
void OakumbryFTUXDemoWindow::ToggleMask(Image& mask, bool on)
{
    mask.setAlpha(on ? 1 : 0);
    mask.takesInput = !on;
}

static void cover(Image& mask, SceneObject& object)
{
    // The target's place is read anew whenever the callback runs, so the mask follows it. The Ref
    // is tested first, because a tile can go while its mask lives on; the mask then stays where it
    // last was.
    keepPlaced(mask.object(), [&mask, covered = Ref(object)] {
        if (covered)
            mask.transform().setPosition(covered->transform().toWorld(covered->transform().rect().center()));
    });
}

// The first word stands on the ground, in the first three columns.
void OakumbryFTUXDemoWindow::placeMasks()
{
    const auto board = OKBGameUIController::Instance();
    // Both limits matter, since a board may have fewer than three columns, and an empty one has no
    // tile to cover.
    for (size_t i = 0; i < 3 && i < board->currentColumns().size(); i++)
        if (const auto& tiles = board->currentColumns()[i]->myTiles(); !tiles.empty())
            cover(*masks[i], tiles[0]->object());
    cover(*masks[3], board->submitButton->object());
    cover(*masks[4], board->myDisplay->object());
    for (const auto& mask : masks) ToggleMask(*mask, false);
    // This must follow the loop above, which has just made these two take input like the other
    // closed masks.
    masks[4]->takesInput = masks[5]->takesInput = false; // nothing to be tapped lies there
}

void OakumbryFTUXDemoWindow::pointAt(const Image& mask, float seconds)
{
    const Vec2 place = mask.transform().position().xy();
    // A move still under way would otherwise go on pulling the hand towards the previous mask.
    stopTweens(*handCursor);
    if (seconds > 0)
        moveWorldTo(*handCursor, place, seconds);
    else
        handCursor->transform().setPosition(place);
}

void OakumbryFTUXDemoWindow::blockAround(const Image& mask)
{
    const Rect all = boardArea->transform().rect();
    const Vec2 center = boardArea->transform().toLocal(mask.transform().position().xy());
    const Vec2 half = mask.transform().size() / 2;
    const Vec2 low = center - half, high = center + half;
    // Four strips leave a hole the size of the mask: one below and one above over the full width,
    // then left and right at the height of the mask. For an area from (-500, -900) to (500, 900)
    // and a mask of 150 by 150 at (100, -300), the strips below and above are 525 and 1125 high,
    // and those beside it 525 and 325 wide.
    const Rect around[] = {{all.x, all.y, all.width, low.y - all.y},
                           {all.x, high.y, all.width, all.top() - high.y},
                           {all.x, low.y, low.x - all.x, high.y - low.y},
                           {high.x, low.y, all.right() - high.x, high.y - low.y}};
    for (size_t i = 0; i < blockers.size(); i++) {
        // A mask that reaches over the edge of the area gives a negative width or height, which
        // becomes an empty strip.
        blockers[i]->transform().setSize({std::max(0.f, around[i].width), std::max(0.f, around[i].height)});
        blockers[i]->transform().setLocalPosition(around[i].center());
    }
}

Routine OakumbryFTUXDemoWindow::levelOne()
{
    // A letter may have been tapped just before this window came, and would lie behind a mask for good.
    OKBGameUIController::Instance()->DeselectAllTiles();
    proceed = false;
    step = 0;
    placeMasks();
    // The callback reads step when it runs, so the gap moves on with the lesson without being
    // registered again. The masks must have been placed by then.
    keepPlaced(*boardArea, [this] { blockAround(*masks[step]); });
    // After a resize the hand jumps to its mask, as a place reached by an earlier move no longer
    // fits.
    afterResize(object(), [this] { pointAt(*masks[step], 0); });
    auto tapped = [this] { return proceed; };
    ToggleMask(*masks[0], true);
    pointAt(*masks[0], 0);
    tutorialText->setText(Localization::Localize("okb_tutorial_tap", "Tap letters to create words"));
    co_await until(tapped);

    // Step 0 was opened above, so the loop opens 1 and 2 for the letters and 3 for the submit
    // button. It ends with step at 3 once the word is submitted.
    while (step < 3) {
        step++;
        // Without this reset the wait below would end at once on the previous tap.
        proceed = false;
        ToggleMask(*masks[step - 1], false);
        ToggleMask(*masks[step], true);
        // The light over the word comes on after the first letter and stays until the word is
        // submitted.
        if (step == 1) ToggleMask(*masks[4], true);
        if (step == 3)
            tutorialText->setText(
                Localization::Localize("okb_tutorial_submit", "Submit words to remove tiles"));
        pointAt(*masks[step], 0.3f);
        co_await until(tapped);
    }
    // As step stays at 3, the blockers still surround this mask; closing it fills the gap and
    // keeps touches off the board until the window goes.
    ToggleMask(*masks[3], false);
    ToggleMask(*masks[4], false);
    // The pets have come down by then.
    co_await seconds(0.5f);
    // The columns are asked for again after the wait, since the submitted word has changed them.
    // The light goes to the last tile of the first column with a pet.
    for (const auto& column : OKBGameUIController::Instance()->currentColumns())
        if (column->HasPet()) {
            cover(*masks[5], column->myTiles().back()->object());
            break;
        }
    ToggleMask(*masks[5], true);
    handCursor->setActive(false);
    tutorialText->setText(Localization::Localize("okb_tutorial_rescue", "Rescue Pets by moving them down"));
    co_await seconds(3);
    object().setActive(false);
}

// ------------------------------------------------------------------------------------------------ template

static Image& addMask(SceneObject& parent, const std::string& shape, Vec2 size)
{
    Image& mask = addPicture(parent, shape, {middle, {}, size});
    mask.setColor(Color::fromHex("#fff6a8", {}));
    mask.setAlpha(0);
    return mask;
}

static void build(SceneObject& window)
{
    window.add<LVWindow>();
    frameWindow(window);
    auto& demo = window.add<OakumbryFTUXDemoWindow>();

    SceneObject& one = addFilling(window, "Level One");
    demo.levelOneGroup = one;
    SceneObject& area = addFilling(one, "Board Area");
    area.transform().fillParent(-300, 0, -300, 0);
    demo.boardArea = area;
    // The count must equal the number of strips in blockAround(), which uses the same index for
    // both.
    for (int i = 0; i < 4; i++) {
        Image& blocker = area.add("Blocker").add<Image>();
        blocker.setColor(Color::clear());
        demo.blockers.emplace_back(blocker);
    }
    // Indices 0 to 2 are the letters, followed by 3 for the submit button, 4 for the word and 5
    // for a pet.
    for (int i = 0; i < 3; i++) demo.masks.emplace_back(addMask(one, "shape/frame", {150, 150}));
    demo.masks.emplace_back(addMask(one, "shape/frame", {440, 170}));
    demo.masks.emplace_back(addMask(one, "shape/frame", {420, 128}));
    demo.masks.emplace_back(addMask(one, "shape/frame", {160, 160}));
    demo.tutorialText = addInstruction(one, "", {middle, {0, 330}, {}});
    Image& hand = addPointingHand(one, 140);
    demo.handCursor = hand.object();

    SceneObject& two = addFilling(window, "Level Two");
    demo.levelTwoGroup = two;
    Card card = addLastingCard(two, {"okb_patience_upper", "BE QUICK!"});
    addParagraph(
        card,
        {"okb_patience_text",
         "A pet's number shows how many words you have left to save it. Bring it down before it runs away!"},
        48);
    addButton(card, {"continue_upper", "CONTINUE"})
        .clicked.add(demo, &OakumbryFTUXDemoWindow::OnContinueButtonClicked);
}

static const Template tutorial{"game/Oakumbry/ui/windows/FTUXDemoWindow", build};

} // namespace Oakumbry
