// Puts the scene together, and enters the minigame in the catalogue.
#include "core/util/input_events.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "minigames/framework/ground.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/snake_block/manager.h"
#include "minigames/snake_block/screen.h"
#include "minigames/snake_block/snake.h"
#include "minigames/snake_block/streamer.h"
#include "presentation/kit/tutorial.h"

namespace {

using Cell = SnakeGridSpaceType;

constexpr float unit = 1080 / SnakeBlockController::worldWidth; // of the canvas, for each of the track

// Things stand on the track in its units and are drawn in those of the canvas.
SceneObject& addThing(SceneObject& parent, const char* name)
{
    SceneObject& thing = addArea(parent, name);
    // The track is scaled up by unit and this cancels it: an image 236 wide is drawn 236 canvas
    // units wide, while the thing's own position still counts in track units.
    thing.transform().setScale(1 / unit);
    return thing;
}

Image& addImage(SceneObject& parent, const char* name, Vec2 size, Vec2 position = {})
{
    return addBundlePicture(parent, std::string("snakeblock/") + name, {middle, position, size});
}

// The type is a template argument so that each wrapper below takes nothing but a parent, the form
// in which the streamer is given its pieces. One name serves for both the object and its picture.
template <Cell type> SceneObject& addBlock(SceneObject& parent, const char* name, Vec2 size)
{
    SceneObject& thing = addThing(parent, name);
    thing.add<SnakeBlockBlock>().myType = type;
    addImage(thing, name, size);
    return thing;
}

SceneObject& addRock(SceneObject& parent) { return addBlock<Cell::obstacle>(parent, "rock", {236, 150}); }

// Same type and size as the rock, so the snake meets both alike and only the look differs.
SceneObject& addLog(SceneObject& parent) { return addBlock<Cell::obstacle>(parent, "log", {236, 150}); }

// Food does not hold the snake up: the head runs over it, and meetTriggers hides it and adds a
// segment.
SceneObject& addFood(SceneObject& parent) { return addBlock<Cell::foodSpace>(parent, "apple", {112, 112}); }

SceneObject& addFinish(SceneObject& parent)
{
    return addBlock<Cell::finishLine>(parent, "finish", {264, 88});
}

SceneObject& addWordBlock(SceneObject& parent, Cell type, const char* look)
{
    SceneObject& thing = addThing(parent, "Word");
    auto& block = thing.add<SnakeBlockBlock>();
    // The snake goes by this type alone when it decides whether a word lets it pass; the look of
    // the tile plays no part.
    block.myType = type;
    Image& face = addPicture(thing, std::string("tile/") + look, {middle, {}, {250, 140}});
    face.takesInput = false;
    // The text hangs below the tile so that fillParent can fit it inside the tile's edges.
    block.wordText = addWords(face.object(), "", 62);
    block.wordText->setFont("letter");
    block.wordText->setWrapping(false);
    block.wordText->transform().fillParent(22, 8, 22, 8);
    return thing;
}

SceneObject& addCorrect(SceneObject& parent)
{
    return addWordBlock(parent, Cell::wordBlockadeValid, "letter");
}

// Has the same look as a real word on purpose: the player has to read it to tell them apart.
SceneObject& addIncorrect(SceneObject& parent)
{
    return addWordBlock(parent, Cell::wordBlockadeInvalid, "letter");
}

// In the tutorial the look gives the answer away, unlike in the two above.
SceneObject& addCorrectFtux(SceneObject& parent)
{
    return addWordBlock(parent, Cell::wordBlockadeValid, "found");
}

// Carries the type of an ordinary false word, so the snake needs no rule of its own for the
// tutorial.
SceneObject& addIncorrectFtux(SceneObject& parent)
{
    return addWordBlock(parent, Cell::wordBlockadeInvalid, "wrong");
}

SceneObject& addMessage(SceneObject& parent)
{
    SceneObject& thing = addThing(parent, "Message");
    thing.add<SnakeBlockBlock>().myType = Cell::blankFtuxMessage;
    // The offset is inside the scaled thing, so 0.75 * unit comes out as 0.75 track units to the
    // right.
    addInstruction(thing, {"minigame_only_real_words", "Only a real word lets you pass"},
                   {middle, {0.75f * unit, 0}, {}});
    return thing;
}

// A segment has no SnakeBlockBlock: it only follows the head and is not among the blocks the head
// is checked against.
SceneObject& addTail(SceneObject& parent)
{
    SceneObject& thing = addThing(parent, "Tail");
    addImage(thing, "segment", {84, 84});
    return thing;
}

SceneObject& addBurst(SceneObject& parent)
{
    SceneObject& thing = addThing(parent, "Burst");
    auto& sparks = thing.add<Particles>();
    sparks.picture = skin("fx/dot");
    sparks.colors = {Color::fromHex("#f4ff9e"), Color::fromHex("#b5e645"), Color::white()};
    // No steady stream: the sparks come from the single burst below.
    sparks.rate = 0;
    sparks.bursts = {{0, 16}};
    sparks.loops = false;
    sparks.duration = 0.1f;
    sparks.speed = {120, 420};
    sparks.size = {14, 34};
    sparks.life = {0.3f, 0.7f};
    sparks.drag = 2;
    sparks.takesInput = false;
    sparks.sizeOverLife = [](float age) { return 1 - age; };
    // The longest life of a spark is 0.7 s, so a second is enough before the whole object goes.
    // The scene holds the object, which is why the reference may outlive this function.
    sparks.callLater(1, [&thing] { thing.destroy(); });
    return thing;
}

// The grass passes by with the track.
struct Lawn : Component {
    Ref<SceneObject> track;
    void onLateFrame() override
    {
        // The track moves down as the snake climbs, so its y is negated to let the scroll grow
        // with the climb.
        object().get<Wallpaper>()->scrollTo(-track->transform().anchoredPosition().y);
    }
};

Lawn& addLawn(SceneObject& field)
{
    SceneObject& lawn = addWallpaper(field, "snakeblock/lawn").object();
    for (float side : {0.f, 1.f}) { // in a wide window, shade lies beside the track
        Image& shade = addArea(lawn, "Shade").add<Image>();
        shade.setColor(Color::fromHex("#0e3d22").withAlpha(0.45f));
        shade.transform().setAnchors({side / 2, 0}, {side / 2 + 0.5f, 1});
        // The left shade runs from the window's left edge to 540 left of the centre, the right one
        // from 540 right of it to the right edge. On a canvas 1400 wide each is 700 - 540 = 160
        // wide; at 1080 both shrink to nothing.
        shade.transform().setOffsets({side * 540, 0}, {(side - 1) * 540, 0});
    }
    return lawn.add<Lawn>();
}

SnakeBlockController& addSnake(SceneObject& track)
{
    // Segments get a parent of their own, so that moveToBack in AddTail orders them only among
    // themselves.
    SceneObject& tails = addArea(track, "Tails");
    SceneObject& head = addThing(track, "Snake");
    // The picture sits 8 above the object's position, which is the centre of the disc used for
    // collisions.
    addImage(head, "head", {128, 150}, {0, 8});
    auto& snake = head.add<SnakeBlockController>();
    snake.tailparent = tails;
    // There is no moving camera: the snake shifts the track itself against its own climb.
    snake.snakeBlockCamera = track;
    snake.tailPrefab = addTail;
    snake.tailDeathParticles = addBurst;
    return snake;
}

// Stays hidden until ShowFTUX turns it on for a host at level 0; the first drag hides it again.
void addLesson(SceneObject& play, SnakeBlockUIController& ui)
{
    SceneObject& lesson = addFilling(play, "Lesson");
    addTask(lesson, {"minigame_steer_snake", "Drag to steer the snake"});
    addSlidingHand(lesson);
    ui.FtuxUI = lesson;
    lesson.setActive(false);
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("SnakeBlock", true);
    SceneObject& play = addFilling(screen.canvas, "Field"); // the track runs on below the bar
    play.moveToBack();
    auto& manager = play.add<SnakeBlockManager>();
    auto& ui = play.add<SnakeBlockUIController>();
    // Its opacity hides the whole field behind a popup. The pause panel hangs on the canvas
    // instead and is not affected.
    ui.mainCanvasGroup = play.add<CanvasGroup>();
    manager.uiCont = ui;
    Lawn& lawn = addLawn(play);
    // Two objects for two movements: loseSegment shakes the outer one while the snake sets the
    // track's position in its late frame. On a single object they would overwrite each other.
    SceneObject& track = addArea(addFilling(play, "Shaken"), "Track");
    track.transform().setScale(unit);
    lawn.track = track;
    auto& streamer = addArea(track, "Streamer").add<SnakeBlockLevelStreamer>();
    streamer.blockerObject = addRock;
    streamer.blockerObject2 = addLog;
    streamer.correctWord = addCorrect;
    streamer.incorrectWord = addIncorrect;
    streamer.correctWordFtux = addCorrectFtux;
    streamer.incorrectWordFtux = addIncorrectFtux;
    streamer.foodObject = addFood;
    streamer.finishLinePart = addFinish;
    streamer.ftuxMessageBlank = addMessage;
    manager.streamer = streamer;
    manager.mySnake = addSnake(track);

    addFrieze(play, "snakeblock/hedge", top); // the bar stays readable while words pass below it

    SceneObject& finger = addFilling(play, "Finger");
    // The image is invisible and only gives the finger an area to drag on.
    finger.add<Image>().setColor(Color::clear());
    // The snake's onCreate hooks its steering to this handler, so dragInput must be set by the
    // time that runs.
    ui.dragInput = finger.add<InputEventsHandler>();
    addLesson(play, ui);
    // Fills in both button references, which the controller subscribes to in its first frame.
    ui.pauseCanvas = addPausePanel(screen.canvas, ui.resumeCanvasButton, ui.quitCanvasButton);
}

const MinigameEntry entry{{.id = "SnakeBlock",
                           .name = "Word Snake",
                           .scene = "SnakeBlock",
                           .sprite = "SnakeBlock",
                           .unlockLevel = 3,
                           .dlcPack = "snakeblock",
                           .deeplinkIndex = 4},
                          build};

} // namespace
