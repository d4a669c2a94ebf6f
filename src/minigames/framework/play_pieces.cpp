/*
 * Builds ready-made UI parts under the parent it is given and hands back what the caller goes on
 * with; parts meant to appear later come back switched off. The task line and the hint button both
 * stand at the foot of the play area, so only one of them should show at a time. The hand knows
 * the place of the task line and keeps clear of it. The hint's price, payment and count go through
 * MinigameManager.
 */
#include "minigames/framework/play_pieces.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/motion/tween.h"
#include "minigames/framework/minigame_manager.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/cameras/gameplay_blur.h"
#include "presentation/kit/card.h"
#include "presentation/kit/tutorial.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

#include <algorithm>

Image& addBundlePicture(SceneObject& parent, const std::string& picture, Place place)
{
    // The area is named after the last part of the path: "whack/hole" gives "hole". Without a
    // slash, npos + 1 wraps to 0 and the whole name is kept.
    Image& image = addArea(parent, picture.substr(picture.rfind('/') + 1), place).add<Image>();
    image.setPicture("bundles/" + picture);
    image.takesInput = false;
    if (place.size == Vec2{}) image.setNativeSize();
    return image;
}

Image& addTray(SceneObject& parent, Place place)
{
    return addBundlePicture(parent, "minigames_framework/tray", place);
}

void FittedBoard::setBoardSize(Vec2 size)
{
    board->transform().setSize(size);
    // The component sits on the room, whose own size hasn't changed, so the new scale has to be
    // worked out here.
    onRectChanged();
}

void FittedBoard::onRectChanged()
{
    const Vec2 room = transform().size(), size = board->transform().size();
    // A size of zero would divide by zero or shrink the board to nothing. A 1000 x 500 board in an
    // 800 x 600 room gets min(1, 0.8, 1.2) = 0.8.
    if (room.x > 0 && room.y > 0 && size.x > 0 && size.y > 0)
        board->transform().setScale(std::min({largest, room.x / size.x, room.y / size.y}));
}

FittedBoard& addFittedBoard(SceneObject& parent, const std::string& name, Margins margins, Vec2 size,
                            float largest)
{
    SceneObject& room = addFilling(parent, "Room");
    room.transform().fillParent(margins.left, margins.top, margins.right, margins.bottom);
    auto& fitted = room.add<FittedBoard>();
    fitted.board = addArea(room, name, {middle, {}, size});
    fitted.largest = largest;
    return fitted;
}

LetterKey addLetterKey(SceneObject& parent, const std::string& letter, Vec2 position, float size)
{
    SceneObject& area = addArea(parent, "Letter", {middle, position, {size, size}});
    area.add<Image>().setColor(Color::clear());
    // The button sits on the clear area and the tile is a child of that area, so moving or hiding
    // the tile leaves the button where it is.
    LetterKey key{addLetterTile(area, letter, size), area.add<PieceButton>()};
    key.look.face->takesInput = false; // in flight it would catch the taps meant for the keys below it
    key.button->transition = Selectable::Transition::None;
    return key;
}

void addKeySocket(SceneObject& parent, Vec2 position, float size)
{
    Image& socket = addPicture(parent, "shape/round", {middle, position, {size - 6, size - 6}});
    socket.setColor(Color::black().withAlpha(0.25f));
    socket.takesInput = false;
}

Image& addLetterWell(SceneObject& parent, Vec2 position, float size)
{
    Image& well = addPicture(parent, "tile/empty", {middle, position, {size, size}});
    well.takesInput = false;
    return well;
}

Image& addResultMark(SceneObject& parent, bool right, Vec2 position)
{
    Image& rim = addPicture(parent, "shape/circle", {middle, position, {280, 280}});
    rim.object().setName(right ? "Right" : "Wrong");
    rim.takesInput = false;
    Image& disc = addPicture(rim.object(), "shape/circle", {middle, {}, {252, 252}});
    disc.setColor(Color::fromHex(right ? "#3fae5c" : "#e5484d"));
    disc.takesInput = false;
    addIcon(disc.object(), right ? "check" : "close", 160, Color::white());
    rim.object().setActive(false);
    return rim;
}

// Used by both kinds of task and by the hand. Its top, 60 + 112 = 172, stays below aboveFoot.
static constexpr Place taskPlace{bottom, {0, 60}, {1000, 112}};

SceneObject& addTask(SceneObject& play, const Words& words)
{
    return *addInstruction(play, words, taskPlace).object().parent();
}

Text& addChangingTask(SceneObject& play)
{
    Text& task = addInstruction(play, "", taskPlace);
    say(task, "");
    return task;
}

void say(Text& task, const std::string& message)
{
    task.setText(message);
    task.object().parent()->setActive(!message.empty());
}

// --------------------------------------------------------------------------------------------------- hints

KitButton& addHintButton(SceneObject& play)
{
    KitButton& button =
        addButton(play, {"hint_upper", "HINT"}, ButtonKind::Secondary, {bottom, {0, 60}, {460, 116}});
    SceneObject& face = button.face->object();
    addIcon(face, "hint", 64, palette().accentShade).transform().place(leftEdge, {26, 0}, {64, 64});
    button.label->setWrapping(false);
    // The margins keep the label off its neighbours: the icon ends at 26 + 64 = 90 from the left,
    // and the price reaches 94 + 100 = 194 from the right.
    button.label->transform().fillParent(96, 8, 200, 8);
    addPicture(face, "coin", {rightEdge, {-24, 0}, {62, 62}}).takesInput = false;
    Text& price = addWords(face, "", 48, button.ink, {rightEdge, {-94, 0}, {100, 70}});
    if (const auto host = MinigameManager::Instance()) {
        // Runs once now and again when prices change. It holds the text by reference, so it must
        // not outlive it.
        const auto write = [&price, host] { price.setText(formatted(host->GetCurrentHintCost())); };
        write();
        host->pricesChanged.add(price, write);
    }
    return button;
}

bool payForHint(TrackerPurchasePoints outOfCoins)
{
    const auto host = MinigameManager::Instance();
    // Without a host the hint is free and isn't counted.
    if (!host) return true;
    if (!CurrencyController::DebitBalance(host->GetCurrentHintCost(), host->coinSource("MG {0} HINT"))) {
        PurchaseProxy::setCurrentPurchasePoint(outOfCoins);
        openStore(true);
        return false;
    }
    App::Player()->Properties().MGHintsCount++;
    return true;
}

// --------------------------------------------------------------------------------------------------- hands

namespace {
struct StaysOnTarget : Component {
    Ref<SceneObject> target;
    Vec2 offset;

    void onLateFrame() override
    {
        if (!target) return;
        const Transform &tile = target->transform(), &play = object().parent()->transform();
        // Worked out in the units of the hand's parent, which must be the play area, because the
        // task's place is given in them. With besideLetter, a tile of 100 gives a point 32 to the
        // right of its middle and 32 below it.
        Vec2 place = play.toLocal(tile.toWorld(tile.rect().center() + offset * tile.size()));
        // Under a low target it would hide what the task says: there it comes from the side.
        const float taskTop = play.rect().y + taskPlace.position.y + taskPlace.size.y;
        // How far the hand's lower edge lies below the top of the task. If that is 50, the hand
        // moves 20 right and 50 up, just clear of it.
        const float covered = taskTop - (place.y + transform().rect().y);
        if (covered > 0) place += Vec2{0.4f, 1} * covered;
        place = play.toWorld(place);
        if ((place - transform().position().xy()).length() > 0.001f) transform().setPosition(Vec3(place));
    }
};
}

Image& addHand(SceneObject& parent, float tileSize)
{
    Image& hand = addPointingHand(parent, tileSize);
    hand.object().setActive(false);
    return hand;
}

Image& addTappingHand(SceneObject& parent)
{
    Image& hand = addHand(parent);
    // Only the scale is animated, so this doesn't fight with the position that pointAt sets.
    scaleTo(hand.object(), 0.85f, 0.5f).ease(Ease::InOutSine).loops(-1, Repeat::ToAndFro);
    return hand;
}

void pointAt(SceneObject& hand, SceneObject& target, Vec2 offset)
{
    // A second call turns the same component to the new target instead of adding another that
    // would pull the hand elsewhere.
    auto& stays = hand.getOrAdd<StaysOnTarget>();
    stays.target = target;
    stays.offset = offset;
    // Puts the hand in place at once, even while it is hidden, so that it doesn't first appear at
    // its old spot.
    stays.onLateFrame();
}

Image& addSlidingHand(SceneObject& parent)
{
    Image& hand = addPicture(parent, "picture/hand", {bottom, {-200, aboveFoot}, {160, 176}});
    hand.takesInput = false;
    moveXTo(hand.object(), 200, 1.1f).ease(Ease::InOutSine).loops(-1, Repeat::ToAndFro);
    return hand;
}

// --------------------------------------------------------------------------------------------------- pause

SceneObject& addPausePanel(SceneObject& canvas, Ref<Button>& resume, Ref<Button>& quit)
{
    SceneObject& panel = addFilling(canvas, "Pause");
    panel.add<Image>().setColor(Color::black().withAlpha(0.6f));
    Card card = addCard(panel, {"paused_upper", "PAUSED"});
    card.close->object().setActive(false);
    resume = addButton(card, {"resume_upper", "RESUME"});
    quit = addButton(card, {"quit_upper", "QUIT"}, ButtonKind::Secondary);
    panel.setActive(false);
    return panel;
}

BlurCanvas& addPauseBlur(SceneObject& canvas)
{
    SceneObject& glass = addFilling(canvas, "Blur");
    auto& blur = glass.add<BlurCanvas>();
    // The right side of the assignment is evaluated first, so the Blur is there before the image
    // that draws from it.
    glass.add<BlurredImage>().source = glass.add<Blur>();
    glass.setActive(false);
    return blur;
}
