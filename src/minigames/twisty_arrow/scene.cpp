// Puts the scene together, and enters the minigame in the catalogue.
#include "engine/audio/audio.h"
#include "engine/base/resources.h"
#include "engine/draw/canvas.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/twisty_arrow/arrows.h"
#include "minigames/twisty_arrow/manager.h"
#include "minigames/twisty_arrow/measures.h"
#include "minigames/twisty_arrow/screen.h"
#include "minigames/twisty_arrow/shorthands.h"
#include "minigames/twisty_arrow/wheel.h"
#include "presentation/kit/stage.h"

#include <numbers>

namespace {

// Half the width is 540, and the wheel's middle also lies 540 below the upper edge. An arrow 224
// long whose head of 60 is inside the rim reaches 364 - 60 + 224 = 528 from the middle. A larger
// radius or a longer arrow needs a larger range.
constexpr Vec2 rangeSize{1080, 1440}; // the arrows in the wheel just stay within it

// Handed to the logic as arrowTemplate, so each call must build a complete new arrow under the
// given parent and share nothing with earlier ones but the pictures.
FlyingArrow& addArrow(SceneObject& parent)
{
    SceneObject& object = addArea(parent, "Arrow", {bottom, {}, {40, 224}});
    object.transform().setPivot({0.5f, 1}); // the tip
    // The tip starts at 110 + 120 = 230 above the lower edge. The bow's own arrow ends there too:
    // its middle is 8 above the bow's, and half its length is 112, so 110 + 8 + 112 = 230. Change
    // one and the shot seems to jump.
    object.transform().setAnchoredPosition({0, bowHeight + 120});
    // Arrows lie in front of the tap area and must not catch the taps meant for it.
    object.add<Image>().takesInput = false;
    object.add<Body>();
    // Set inside the lambda and dereferenced in the return, so the lambda must have run by then.
    FlyingArrow* arrow = nullptr;
    buildTogether([&] {
        auto& whole = object.add<BoxShape>();
        whole.size = {16, 216};
        auto& broken = object.add<BoxShape>();
        broken.size = {16, 216};
        arrow = &object.add<FlyingArrow>();
        arrow->normalColl = whole;
        arrow->brokenColl = broken;
        arrow->normalSprite = Picture::find("bundles/twistyarrow/arrow");
        arrow->brokenSprite = Picture::find("bundles/twistyarrow/arrow_broken");
    });
    return *arrow;
}

// WordTexts follows the order of the logic's WordRegionRanges, and Setup later writes word i into
// text i, so the two lists must stay in step.
TwistyWheel& addWheel(SceneObject& screen, TwistyArrowLogic& logic)
{
    // The shadow is a sibling of the wheel, so it stays put while the wheel turns. Its upper edge
    // is at -540 + 364 - 16 = -192, hidden 16 below the disc's; being 744 high, it ends at -936
    // and shows 32 below the disc's lower edge at -904.
    Image& shadow = addPicture(screen, "shape/circle",
                               {top, {0, wheelDepth + radius - 16}, {2 * radius + 16, 2 * radius + 16}});
    shadow.setColor(Color::black().withAlpha(0.16f));
    shadow.takesInput = false;
    SceneObject& object = addArea(screen, "Wheel", {top, {}, {2 * radius, 2 * radius}});
    // With the pivot in the middle, wheelDepth places the middle and the wheel turns about it.
    object.transform().setPivot(middle);
    object.transform().setAnchoredPosition({0, wheelDepth});
    // TwistyWheel reads the source and its clip in onCreate, so both are set before it is added.
    object.add<AudioSource>().clip = AudioClip::find("sounds/bump");
    auto& wheel = object.add<TwistyWheel>();
    wheel.WheelSpin = object.add<Spin>();
    logic.StuckArrowsContainer = addFilling(object, "Stuck"); // below the disc, which hides their heads
    addBundlePicture(object, "twistyarrow/wheel").transform().fillParent();
    for (float degrees : logic.WordRegionRanges) {
        // The angle counts from straight down towards the right: 0 degrees gives about (0, -240),
        // and 90 degrees gives (240, 0). Turning the word by the same angle keeps it in line with
        // its place on the wheel.
        const float angle = degrees * std::numbers::pi_v<float> / 180;
        const Vec2 place = Vec2{std::sin(angle), -std::cos(angle)} * (radius * 0.66f);
        Text& word = addWords(object, "", 54, Color::fromHex("#4a2417"), {middle, place, {280, 70}});
        word.setFont("letter");
        word.setWrapping(false);
        word.transform().setAngle(degrees);
        wheel.WordTexts.push_back(word);
    }
    return wheel;
}

WordBow& addBow(SceneObject& screen)
{
    SceneObject& object = addArea(screen, "Bow", {bottom, {}, {440, 180}});
    object.transform().setPivot(middle);
    object.transform().setAnchoredPosition({0, bowHeight});
    // WordBow looks up the image and the sound source in onCreate, so they come first here too.
    object.add<Image>().takesInput = false;
    object.add<AudioSource>().clip = AudioClip::find("sounds/whoosh");
    auto& bow = object.add<WordBow>();
    bow.drawnSprite = Picture::find("bundles/twistyarrow/bow_drawn");
    bow.releasedSprite = Picture::find("bundles/twistyarrow/bow_released");
    object.get<Image>()->setPicture(bow.drawnSprite.get());
    bow.staticArrow = addBundlePicture(object, "twistyarrow/arrow", {middle, {0, 8}, {40, 224}}).object();
    return bow;
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("TwistyArrow", true);
    SceneObject& canvas = screen.canvas;
    // If the text can't be loaded, the manager gets an empty list and the scene is still built.
    canvas.add<TwistyGameManager>().word_level_list =
        loadText("minigames/TwistyArrow/word_levels").value_or("");
    auto& logic = canvas.add<TwistyArrowLogic>();
    auto& ui = canvas.add<TwistyUIController>();

    ui.MainCanvas = screen.play.add<CanvasGroup>();
    SceneObject& play = addFilling(screen.play, "Game");
    ui.GameScreen = play.add<CanvasGroup>();
    // An invisible button over the whole window. It is added before the range and the Continue
    // button, so it lies behind them and gets the taps that they don't take.
    Image& finger = addFilling(play, "Tap").add<Image>();
    finger.setColor(Color::clear());
    spanWindow(finger.object());
    ui.TapArea = finger.object().add<PieceButton>();
    ui.TapArea->transition = Selectable::Transition::None;

    logic.WheelRadius = radius;
    logic.ArrowHeadLength = arrowHead;
    logic.arrowTemplate = addArrow;
    SceneObject& range = *addFittedBoard(play, "Range", {0, 40, 0, aboveFoot}, rangeSize, 1.1f).board;
    // Added before the wheel and the bow, so that arrows in flight pass behind both.
    logic.FlyingArrowsContainer = addFilling(range, "Arrows");
    logic.Wheel = addWheel(range, logic);
    logic.bow = addBow(range);

    ui.HeartsDisplay = addLives(play);
    ui.InfoText = addTask(play, {"minigame_shoot_four_words", "Shoot the four words that belong together"});
    // Marks are placed from the middle of the range, while wheelDepth counts from its upper edge:
    // 1440 / 2 - 540 = 180 above the middle.
    const Vec2 hub{0, rangeSize.y / 2 + wheelDepth}; // there a mark leaves all words in sight
    ui.CheckMark = addResultMark(range, true, hub).object();
    ui.XMark = addResultMark(range, false, hub).object();
    KitButton& again =
        addButton(play, {"continue_upper", "CONTINUE"}, ButtonKind::Primary, {middle, {0, -260}, {}});
    ui.ButtonContinue = again;
    // Hidden until the controller hears that play has ended outside the minigame framework.
    again.object().setActive(false);

    ui.PauseScreen = addPausePanel(canvas, ui.ButtonResume, ui.ButtonQuit);
}

const MinigameEntry entry{{.id = "TwistyArrow",
                           .name = "Word Arrows",
                           .scene = "TwistyArrow",
                           .sprite = "TwistyArrow",
                           .unlockLevel = 4,
                           .dlcPack = "twistyarrow",
                           .deeplinkIndex = 5},
                          build};

} // namespace
