/*
 * Works the controls of the user interface with Stage's hand and checks their state, their look
 * and what their listeners are told. Most tests put one control on the host area in the middle of
 * the canvas, while those that need several places make areas of their own. Listeners write into
 * local variables of the test, which are compared after each gesture; the silent setters must
 * leave those untouched. Since every press, move and release runs a frame, states can be checked
 * directly after the call.
 */
#include "tests/engine/ui/stage.h"

#include "engine/motion/tween.h"
#include "engine/ui/fields.h"
#include "engine/ui/selectable.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

struct SelectableTest : testing::Test, Stage {
    SceneObject& host = area("Host", {-100, -50, 200, 100});
};

} // namespace

TEST_F(SelectableTest, AButtonShowsItsStateAndAnswersOnlyWhenItMay)
{
    auto& button = host.add<Button>();
    // Without a fade the new shade is there at once and can be compared right after each step.
    button.fadeTime = 0;
    auto& image = *host.get<Image>();
    int clicks = 0;
    button.clicked.add(button, [&] { clicks++; });
    using State = Selectable::State;
    auto expect = [&](State state, int expectedClicks) {
        EXPECT_EQ(button.state(), state);
        // The state's number is the index into colors, so the shade has to match the state in
        // every check.
        EXPECT_EQ(image.shade(), button.colors[size_t(state)]);
        EXPECT_EQ(clicks, expectedClicks);
    };
    expect(State::Normal, 0);
    move({0, 0});
    expect(State::Highlighted, 0);
    press({0, 0});
    expect(State::Pressed, 0);
    // Leaving with the button held down only suspends the press: coming back shows Pressed again,
    // and the release then clicks.
    move({500, 0});
    expect(State::Normal, 0);
    move({0, 0});
    expect(State::Pressed, 0);
    release();
    expect(State::Highlighted, 1);

    button.setInteractable(false);
    tap({0, 0});
    expect(State::Disabled, 1);
    button.setInteractable(true);
    // A group further up disables the button although its own switch is on; the host's own group
    // below then shuts out that influence.
    auto& group = canvas->object().add<CanvasGroup>();
    group.interactable = false;
    tap({0, 0});
    expect(State::Disabled, 1);
    host.add<CanvasGroup>().ignoreParents = true;
    tap({0, 0});
    expect(State::Highlighted, 2);
    // A component that is switched off is not Disabled in look: the shade goes back to the plain
    // one.
    button.setEnabled(false);
    tap({0, 0});
    EXPECT_EQ(clicks, 2);
    EXPECT_EQ(image.shade(), Color()) << "switched off, it leaves its picture as it is";
    EXPECT_EQ(image.color(), Color()) << "the colour itself belongs to others";
}

// After a click the first thing goes, and the second one comes into its place.
TEST_F(SelectableTest, ADoubleClickOnlyReachesWhatItWasMeantFor)
{
    // The two waits lie on either side of the time in which a second click is held back.
    constexpr float soon = 0.1f, later = 0.5f;
    enum Kind { Control, Piece, Board };
    // Stands for a board: it has no Button and reacts to the press itself, so it counts on its own
    // and is read after the taps.
    struct Presser : Component, PressHandler {
        int presses = 0;
        void onPress(PointerEvent&) override { presses++; }
    };
    struct {
        const char* what;
        Kind first, second;
        // An offset of 90 is still within the square, which ends at 100, so the second tap hits
        // the newcomer but not in the same place.
        Vec2 off;
        float wait;
        int reached;
    } cases[]{
        {"a control in its place", Control, Control, {}, soon, 0},
        {"a board in its place", Control, Board, {}, soon, 0},
        {"a control in a piece's place", Piece, Control, {}, soon, 0},
        {"the next piece of a game", Piece, Piece, {}, soon, 1},
        {"a new click", Control, Control, {}, later, 1},
        {"another place", Control, Control, {90, 0}, soon, 1},
    };
    for (const auto& c : cases) {
        // A second of rest, so that the last tap of one case can't hold back the first tap of the
        // next.
        step(1);
        // The counter is taken by reference, so first and second must outlive the buttons; both
        // objects are destroyed before the round ends.
        const auto make = [&](Kind kind, int& count) -> SceneObject& {
            SceneObject& made = area("Made", {-100, -100, 200, 200});
            if (kind == Board) {
                made.add<Presser>();
                return made;
            }
            Button& button = kind == Piece ? made.add<PieceButton>() : made.add<Button>();
            button.clicked.add(button, [&] { count++; });
            return made;
        };
        int first = 0, second = 0;
        SceneObject& gone = make(c.first, first);
        tap({});
        // Made only after the first tap, which therefore can't reach it. The old object is hidden
        // next, as a game would do in answer to the click.
        SceneObject& come = make(c.second, second);
        gone.setActive(false);
        step(c.wait);
        tap(c.off);
        if (auto* board = come.get<Presser>()) second = board->presses;
        EXPECT_EQ(first, 1) << c.what;
        EXPECT_EQ(second, c.reached) << c.what;
        // Both go, or they would lie in the same place as the areas of the next case.
        gone.destroy();
        come.destroy();
    }

    int taps = 0;
    Button& hint = area("Hint", {-100, -100, 200, 200}).add<Button>();
    hint.clicked.add(hint, [&] { taps++; });
    step(1);
    // The taps follow each other without a rest. What holds a click back is the change of target,
    // not the speed.
    for (int i = 0; i < 3; i++) tap({});
    EXPECT_EQ(taps, 3) << "two taps on the same button are two";
}

TEST_F(SelectableTest, EveryListenerHearsTheClickThatDisablesTheButton)
{
    auto& button = host.add<Button>();
    std::vector<int> heard;
    // The first listener disables the button in the middle of the click; the second must hear that
    // click all the same. The second click() finds the button disabled and tells nobody, so the
    // list stays at 1, 2.
    button.clicked.add(button, [&] {
        heard.push_back(1);
        button.setInteractable(false);
    });
    button.clicked.add(button, [&] { heard.push_back(2); });
    button.click();
    button.click();
    EXPECT_THAT(heard, ElementsAre(1, 2));
}

TEST_F(SelectableTest, AStatePictureGivesWayToTheNormalOne)
{
    auto picture = [](const char* name) { return Picture::fromPixels(1, 1, {255, 255, 255, 255}, name); };
    auto normal = picture("normal"), picked = picture("picked"), other = picture("other");
    auto& image = *host.get<Image>();
    image.setPicture(normal.get());
    auto& button = host.add<Button>();
    button.transition = Selectable::Transition::Picture;
    // Only Disabled gets a picture of its own; in the normal state the button has to bring back
    // what the image showed before.
    button.pictures[size_t(Selectable::State::Disabled)] = picked;
    button.setInteractable(false);
    EXPECT_EQ(image.picture(), picked.get());
    button.setInteractable(true);
    EXPECT_EQ(image.picture(), normal.get());
    button.setInteractable(false);
    // Replaces the picture while the disabled state is shown. Going back to normal must notice
    // this and not put the remembered one in its place.
    image.setPicture(other.get());
    button.setInteractable(true);
    EXPECT_EQ(image.picture(), other.get()) << "what somebody set meanwhile stays";
}

TEST_F(SelectableTest, OfAGroupOneToggleIsOn)
{
    auto& group = canvas->object().add<ToggleGroup>();
    std::vector<std::string> heard;
    std::vector<Toggle*> toggles;
    for (int i = 0; i < 3; i++) {
        auto& toggle = area(std::to_string(i), {-500, 200 + 150.f * float(i), 100, 100}).add<Toggle>();
        // The group is set while the toggle is off, so that switching it on again happens with the
        // group already known.
        toggle.setEnabled(false);
        toggle.group = &group;
        toggle.setEnabled(true);
        // The number is captured by value because the loop variable is gone when the listener
        // runs.
        toggle.changed.add(
            toggle, [&heard, i](bool on) { heard.push_back(std::to_string(i) + (on ? " on" : " off")); });
        toggles.push_back(&toggle);
    }
    toggles[0]->setOn(true);
    // The second toggle reaches from 350 to 450 in height. Turning it on turns the first one off,
    // and the listeners hear the off before the on.
    tap({-450, 400});
    toggles[1]->setOn(false);
    EXPECT_TRUE(toggles[1]->isOn()) << "one stays on";
    EXPECT_THAT(heard, ElementsAre("0 on", "0 off", "1 on"));
    // Silent also for the one that gives way: the second toggle goes off unheard. The setOn after
    // it changes nothing and so tells nothing either.
    toggles[2]->setOnSilently(true);
    EXPECT_EQ(group.on(), toggles[2]);
    toggles[2]->setOn(true);
    EXPECT_EQ(heard.size(), 3u);
    group.mayBeOff = true;
    tap({-450, 550});
    EXPECT_EQ(group.on(), nullptr);
    // While hidden, the second toggle can be on beside the first. When it comes back, there would
    // be two, and the one that stayed visible wins.
    toggles[1]->object().setActive(false);
    toggles[1]->setOn(true);
    toggles[0]->setOn(true);
    toggles[1]->object().setActive(true);
    EXPECT_EQ(group.on(), toggles[0]) << "a hidden one that comes back gives way";
}

TEST_F(SelectableTest, ASliderFollowsThePointer)
{
    auto& slider = host.add<Slider>();
    auto& fill = area("Fill", {0, 0, 0, 0}, &host);
    fill.transform().fillParent();
    slider.fill = &fill;
    std::vector<float> heard;
    slider.changed.add(slider, [&](float value) { heard.push_back(value); });
    // The host is 200 wide from -100, so -50 gives 50 / 200 = 0.25, already at the press. Height
    // doesn't matter in the next move, and 700 is held at the end, 1.
    press({-50, 0});
    move({0, 400});
    move({700, 0});
    release();
    using testing::FloatNear;
    EXPECT_THAT(heard, ElementsAre(FloatNear(0.25f, 1e-5f), FloatNear(0.5f, 1e-5f), 1.f));
    slider.setValueSilently(0.5f);
    EXPECT_EQ(heard.size(), 3u);
    // Half of the host's 200 units; the fill follows a silent change too.
    EXPECT_EQ(fill.transform().size().x, 100);
}

TEST_F(SelectableTest, ADropdownOffersItsOptions)
{
    auto& dropdown = host.add<Dropdown>();
    dropdown.options = {"red", "green", "blue"};
    std::vector<int> heard;
    dropdown.changed.add(dropdown, [&](int value) { heard.push_back(value); });
    tap({0, 0});
    tap({0, -300}); // "blue", the third row below
    EXPECT_EQ(dropdown.value(), 2);
    EXPECT_FALSE(dropdown.open());
    tap({0, 0});
    EXPECT_TRUE(dropdown.open());
    tap({400, 800});
    EXPECT_FALSE(dropdown.open()) << "a press beside the list closes it";
    dropdown.options = {"one"};
    // The chosen index 2 has no option any more, so the value falls back to 0. The listeners
    // aren't told: the list still holds just the 2.
    dropdown.refresh();
    EXPECT_EQ(dropdown.value(), 0);
    dropdown.setValueSilently(0);
    EXPECT_THAT(heard, ElementsAre(2));
}

TEST_F(SelectableTest, AScrollViewKeepsItsContentWithinItsEnds)
{
    auto& view = area("View", {-200, -800, 400, 500}).add<ScrollView>();
    auto& content = area("Content", {-200, 0, 400, 1500}, &view.object());
    // With the pivot at the top edge, the button's place from -1500 to 0 covers the content
    // exactly.
    content.transform().setPivot({0.5f, 1});
    auto& button = area("Button", {-200, -1500, 400, 1500}, &content).add<Button>();
    int clicks = 0;
    button.clicked.add(button, [&] { clicks++; });
    view.content = &content;
    // 1 is the top end and 0 the bottom. The view is 500 high and the content 1500, which leaves
    // 1000 units to scroll.
    view.setPosition({0, 1});
    EXPECT_EQ(view.position().y, 1);
    step();

    int told = 0;
    view.moved.add(view, [&](Vec2) { told++; });
    press({0, -600});
    EXPECT_EQ(button.state(), Selectable::State::Pressed);
    for (int y = -600; y <= -300; y += 50) move({0, float(y)});
    EXPECT_NEAR(view.position().y, 0.75f, 0.001f)
        << "it moves by 250 of 1000 units: the first step only begins";
    // The drag belongs to the view now, so the button lets go of its press and no click comes at
    // the release.
    EXPECT_NE(button.state(), Selectable::State::Pressed);
    EXPECT_GT(told, 3);
    release();
    step();
    EXPECT_LT(view.position().y, 0.74f) << "it glides on";
    EXPECT_EQ(clicks, 0);
    // Pressed while still gliding, and released without a move: the glide ends, and the button
    // gets an ordinary click.
    press({0, -600});
    float held = view.position().y;
    release();
    step();
    EXPECT_EQ(view.position().y, held) << "a touch stops it";
    EXPECT_EQ(clicks, 1);

    // At the bottom end already, the drag pulls another 270 units upwards; the view gives way
    // below 0 and returns within the 90 frames, 1.5 seconds.
    view.setPosition({0, 0});
    press({0, -600});
    for (int i = 0; i < 10; i++) move({0, -600 + 30.f * float(i)});
    EXPECT_LT(view.position().y, 0) << "past the end with resistance";
    release();
    for (int i = 0; i < 90; i++) step();
    EXPECT_NEAR(view.position().y, 0, 1e-4) << "and back";
    move({0, -600});
    // Two lines move 240 of the 1000 units, so a line is 120.
    Input::scroll(2);
    step();
    EXPECT_NEAR(view.position().y, 0.24f, 0.001f);
    // Now the content is lower than the view and has no way to go. Its pivot, the top edge, rests
    // 250 above the view's middle, half of 500.
    content.transform().setSizeDelta({400, 100});
    Input::scroll(1);
    step();
    EXPECT_EQ(content.transform().localPosition().y, 250) << "short content rests at the top";
}
