// Puts the scene together, and enters the minigame in the catalogue.
#include "core/company_devices.h"
#include "core/util/input_events.h"
#include "engine/draw/pictures/picture.h"
#include "minigames/framework/ground.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_drop/drops.h"
#include "minigames/word_drop/ice_cream.h"
#include "minigames/word_drop/manager.h"
#include "minigames/word_drop/screen.h"
#include "presentation/cameras/gameplay_blur.h"
#include "presentation/effects/outline8.h"

namespace {

// Also taken off the width of the band in WorldSized, so that a scoop at the band's end still lies
// within the field.
constexpr Vec2 scoopSize{236, 180};

// A scoop with its word on the lower half, which shows below the next one.
Text& addScoop(SceneObject& object, const std::string& word, Picture* picture)
{
    Image& image = addArea(object, "Picture", {middle, {}, scoopSize}).add<Image>();
    image.setPicture(picture);
    image.takesInput = false;
    auto& rim = image.object().add<Outline8>(); // pale scoops stand out from the parlour's wall
    rim.effectColor = Color::fromHex("#7a2148").withAlpha(0.3f);
    rim.effectDistance = {4, 4};
    Text& label = addWords(object, word, 44, Color::fromHex("#4a2417"), {middle, {0, -14}, {196, 60}});
    label.setFont("letter");
    label.setWrapping(false);
    return label;
}

// Makes an empty scoop; its word, picture and speed come later through SetScoop. The child is
// looked up by the name that addScoop gives it, so the two must change together.
WordScoopBehavior& addFallingScoop(SceneObject& parent)
{
    SceneObject& object = addArea(parent, "Scoop");
    auto& scoop = object.add<WordScoopBehavior>();
    scoop.myText = addScoop(object, "", nullptr);
    scoop.sr = object.child("Picture")->get<Image>();
    auto& shape = object.add<CircleShape>();
    // Less than half the picture's height of 180, so the pictures overlap a little before a catch
    // counts.
    shape.radius = 70;
    // A trigger reports the contact but doesn't push the catcher or the chain.
    shape.trigger = true;
    return scoop;
}

// Serves as the catcher's tailPrefab. It gets no WordScoopBehavior, so it doesn't fall by the
// clock, and onContact passes over it when it swings against the catcher.
SceneObject& addCaughtScoop(SceneObject& parent, const std::string& word, Picture* picture)
{
    SceneObject& object = addArea(parent, "Scoop");
    addScoop(object, word, picture);
    // Without a picture just the word is shown, as for the scoops that the T key adds.
    object.child("Picture")->setActive(picture);
    return object;
}

IceCreamController& addCatcher(SceneObject& play)
{
    Image& cone = addBundlePicture(play, "worddrop/cone", {middle, {0, -250}, {200, 270}});
    // The pivot lies near the upper end, so the cone swings from its opening and not about its
    // middle.
    cone.transform().setPivot({0.5f, 0.86f});
    SceneObject& stack = addFilling(play, "Stack");
    SceneObject& object = addArea(play, "Catcher", {middle, {0, -150}, {200, 90}});
    // A kinematic body goes where moveTo sends it; gravity and the weight of the chain don't pull
    // it down.
    object.add<Body>().kind = Body::Kind::Kinematic;
    object.add<BoxShape>().trigger = true;
    auto& catcher = object.add<IceCreamController>();
    catcher.tailPrefab = addCaughtScoop;
    catcher.tailparent = stack;
    // InitCone dereferences this in onCreate, so it has to be set by then.
    catcher.coneObject = cone.object();
    return catcher;
}

void addLesson(SceneObject& play, WordDropFTUXManager& lesson)
{
    lesson.FTUXText1 =
        addTask(play, {"minigame_catch_right_words", "Catch the words that are spelled right!"});
    lesson.FTUXText2 = addTask(play, {"minigame_let_wrong_words_fall", "Let a misspelled word fall past!"});
    lesson.FTUXswipe = addSlidingHand(play).object();
}

// The button is made on all devices and merely hidden on those of players, so the manager can hook
// up its click either way. A negative y leads down from the top corner.
Button& addDeveloperButton(SceneObject& play, const char* name, const char* icon, float y)
{
    KitButton& button = addRoundButton(play, icon, {topRight, {-40, y}, {}});
    button.object().setName(name);
    button.object().setActive(CompanyDevices::Instance().CompanyDevice());
    return button;
}

// Scoops fall and swing in the world, so their field keeps its scale there whatever shape the window gets.
struct WorldSized : Component {
    // Both must be set before onCreate, which lays them out at once.
    Ref<SceneObject> field, band;

    void onCreate() override { onRectChanged(); }
    void onRectChanged() override
    {
        const Vec2 room = transform().size();
        // Before the first layout the height can be zero, and the division by scale below would
        // fail.
        if (room.y <= 0) return;
        // The field is 1920 units high in a window of any shape. A room of 1080 by 2400 gives a
        // scale of 1.25, a field 864 wide and a band of 864 - 236 = 628; in a wide room the band
        // stops at 1080 - 236 = 844.
        const float scale = room.y / 1920;
        field->transform().setScale(scale);
        field->transform().setSize(room / scale);
        band->transform().setSize({std::min(1080.f, room.x / scale) - scoopSize.x, 10});
    }
};

// Makes the components first and then ties them to each other, since the manager, the drops, the
// lesson and the screen refer to one another. Their onFirstFrame methods use these references
// unchecked, so they have to be complete when build returns.
void build()
{
    const MinigameScreen screen = addMinigameScreen("WordDrop", true);
    auto& room = addFilling(screen.canvas, "Room").add<WorldSized>();
    room.object().moveToBack();
    SceneObject& play = addArea(room.object(), "Field");
    // Scoops fall from the window's edge, out from under the awning.
    RawImage& awning = addFrieze(room.object(), "worddrop/awning", top);
    awning.setColor(awning.color() * groundTint()); // at night as dark as the wall
    room.field = play;
    auto& manager = screen.canvas.add<WordDropManager>();
    auto& ui = screen.canvas.add<WordDropUIController>();
    auto& drops = screen.canvas.add<WordDropController>();
    auto& lesson = screen.canvas.add<WordDropFTUXManager>();

    auto& catcher = addCatcher(play);
    manager.iceCreamController = catcher;
    manager.wordDropController = drops;

    drops.wordScoop = addFallingScoop;
    drops.dropHolder = addFilling(play, "Drops");
    // One object with two users: WordSized sets its width, and the falling scoops are kept within
    // it.
    drops.wordScoopArea = room.band = addArea(play, "Band", {top, {}, {}});
    drops.killTransform = addArea(play, "End", {bottom, {}, {1080, 10}});
    for (int i = 1; i <= 5; i++)
        drops.scoopSprites.push_back(Picture::find("bundles/worddrop/scoop_" + toText(i)));
    drops.ftuxManager = lesson;
    lesson.wordDropController = drops;
    lesson.wordDropUIController = ui;

    // An invisible picture over the whole field gives the drag something to hit, so the player can
    // pull anywhere and not just on the catcher.
    SceneObject& finger = addFilling(play, "Finger");
    finger.add<Image>().setColor(Color::clear());
    ui.inputEventsHandler = finger.add<InputEventsHandler>();
    catcher.dragInput = ui.inputEventsHandler;

    // What hangs under this vanishes with ToggleUI when the last life is lost: the lives, the
    // tally, the developers' buttons and the texts of the lesson.
    SceneObject& display = addFilling(screen.play, "Display");
    ui.canvas = display;
    ui.minigameLivesDisplay = addLives(display);
    ui.scoopsDisplay = addTally(display);
    manager.failButton = addDeveloperButton(display, "Fail", "minus", -belowStatus);
    manager.addLifeButton = addDeveloperButton(display, "Add life", "heart", -belowStatus - 132);
    addLesson(display, lesson);

    ui.blurCanvas = addPauseBlur(screen.canvas);
    ui.blur = ui.blurCanvas->object();
    // The panel fills in the two buttons passed to it, which the screen hooks up in its first
    // frame.
    ui.pauseCanvas = addPausePanel(screen.canvas, ui.resumeButton, ui.quitButton);
    ui.pauseButton = screen.bar.PauseButton;
}

// As a constant of the namespace it is constructed when the program starts. It is handed build
// without calling it, so no scene is made at that point.
const MinigameEntry entry{{.id = "WordDrop",
                           .name = "Word Drop",
                           .scene = "WordDrop",
                           .sprite = "WordDrop",
                           .unlockLevel = 5,
                           .dlcPack = "worddrop",
                           .deeplinkIndex = 8},
                          build};

} // namespace
