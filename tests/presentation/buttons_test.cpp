/*
 * Presses buttons on a small stage and checks what they show in return: toggled states, colours,
 * offsets, scales, overlays and gradients. Toggle buttons report into one shared list, which makes
 * the order of sound, state and display testable. The other tests read the graphics directly after
 * a step of known length. Where a test runs several cases on the same host, the button of one case
 * is destroyed before the next is added.
 */
#include "tests/engine/ui/stage.h"

#include "presentation/effects/gradients.h"
#include "presentation/widgets/my_button.h"
#include "presentation/widgets/press_feedback.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

// Shared by the helper types and the click sound; the fixture empties it before each test.
std::vector<std::string> heard;

struct Switch : MyToggleButton {
    void OnStateChange() override { heard.push_back(isOn ? "on" : "off"); }
};
struct Change : MyToggleButtonChange {
    void DoChange(bool isOn) override { heard.push_back(isOn ? "shows on" : "shows off"); }
};

struct ButtonsTest : testing::Test, Stage {
    // The rectangle is centred on the origin, reaching from -100 to 100 and from -40 to 40, so a
    // tap at {0, 0} hits it.
    SceneObject& host = area("Button", {-100, -40, 200, 80});
    ButtonsTest()
    {
        heard.clear();
        MyButton::clickSound = [] { heard.push_back("click"); };
    }
    // The hook is static and would outlive the test, so it is cleared here.
    ~ButtonsTest() override { MyButton::clickSound = nullptr; }
};

} // namespace

TEST_F(ButtonsTest, AToggleButtonChangesWithEachClick)
{
    host.add<Button>();
    auto& button = host.add<Switch>();
    button.toggleChanges = {&host.add<Change>()};
    tap({0, 0});
    // The first tap has already turned the button on, so setting the same state again reports
    // nothing.
    button.setIsOn(true);
    // A button with its own sound leaves out the shared click, so the second tap adds just "off"
    // and "shows off".
    button.useCustomSound = true;
    tap({0, 0});
    EXPECT_THAT(heard, ElementsAre("click", "on", "shows on", "off", "shows off"));

    // Without a Button beside it the component must get through its start and keep a null button.
    auto& alone = area("No button", {300, 300, 10, 10}).add<MyButton>();
    step();
    EXPECT_FALSE(alone.button);
}

TEST_F(ButtonsTest, AColourChangeFadesOrJumps)
{
    auto& change = host.add<MyToggleColorChange>();
    auto& image = *host.get<Image>();
    image.setColor({0, 0, 0, 1});
    change.color_on = {1, 0, 0, 1};
    change.color_off = {0, 0, 1, 1};
    step(0.05f);
    change.DoChange(true); // its first step is in the frame of the call
    // The fade is halfway from 0 to 1 after a single step of 0.05 s, so the three steps below are
    // enough to finish the next one.
    EXPECT_NEAR(image.color().r, 0.5f, 1e-5);
    change.DoChange(false);
    for (int i = 0; i < 3; i++) step(0.05f);
    EXPECT_EQ(image.color(), change.color_off) << "the later one wins";
    // An inactive object gets the final colour at once instead of a fade.
    host.setActive(false);
    change.DoChange(true);
    EXPECT_EQ(image.color(), change.color_on);
}

TEST_F(ButtonsTest, APressMovesAndScalesWhatBelongsToIt)
{
    using Type = MultiGraphicButton::TransformType;
    // A percentage offset is a share of the button's own size, not the face's: 20 - 0.05 * 80 =
    // 16. A pixel offset is added as it stands: 20 - 0.05 = 19.95. A percentage scale multiplies
    // the present one, 2 * 0.5 = 1, while a pixel scale replaces it with 0.5.
    struct {
        Type offsetType, scaleType;
        Vec2 offset, scale, expectedPlace;
        Vec3 expectedScale;
    } cases[]{
        {Type::Percentage, Type::Percentage, {0, -0.05f}, {0.5f, 1}, {10, 16}, {1, 2, 1}},
        {Type::Pixel, Type::Pixel, {3, -0.05f}, {0.5f, 1}, {13, 19.95f}, {0.5f, 1, 1}},
    };
    for (const auto& c : cases) {
        auto& button = host.add<MultiGraphicButton>();
        auto& face = area("Face", {0, 0, 10, 10}, &host).transform();
        face.setAnchoredPosition({10, 20});
        face.setScale(2);
        // Faces from earlier rounds stay under the host, so the one just made is the last child.
        button.offsetTransforms = button.scalingTransforms = {host.children().back()};
        button.pressedOffsetType = c.offsetType;
        button.pressedScalingType = c.scaleType;
        button.pressedOffset = c.offset;
        button.pressedScale = c.scale;
        press({-90, 0});
        EXPECT_EQ(face.anchoredPosition(), c.expectedPlace);
        EXPECT_EQ(face.scale().xy(), c.expectedScale.xy());
        release();
        EXPECT_EQ(face.anchoredPosition(), (Vec2{10, 20}));
        EXPECT_EQ(face.scale().xy(), (Vec2{2, 2}));
        // Otherwise the next round's press would reach this button too and move its old face.
        button.destroy();
    }
}

TEST_F(ButtonsTest, ADisabledButtonFadesItsGraphicsOrShowsOverlays)
{
    for (bool overlay : {false, true}) {
        auto& button = host.add<MultiGraphicButton>();
        // With no fade time the result can be read right after the call, without a step.
        button.fadeTime = 0;
        auto& icon = *area("Icon", {0, 0, 10, 10}, &host).get<Image>();
        auto& lock = *area("Lock", {0, 0, 10, 10}, &host).get<Image>();
        lock.setEnabled(false);
        button.additionalGraphics = {&icon};
        button.overlays = {&lock};
        button.useOverlay = overlay;
        button.setInteractable(false);
        // A disabled button either dims its graphics to 0.4 or shows its overlays, never both:
        // with overlays the icon stays fully opaque.
        EXPECT_EQ(icon.opacity(), overlay ? 1 : 0.4f);
        EXPECT_EQ(lock.enabled(), overlay);
        host.setActive(false);
        button.setInteractable(true);
        EXPECT_EQ(lock.enabled(), overlay) << "nothing changes on a hidden button";
        // The change made while hidden takes effect on activation, when the icon is opaque and the
        // lock is gone again.
        host.setActive(true);
        EXPECT_EQ(icon.opacity(), 1);
        EXPECT_FALSE(lock.enabled());
        button.destroy();
    }
}

TEST_F(ButtonsTest, AGradientButtonBlendsFromWhereItIs)
{
    auto& gradient = host.add<UIGradient>();
    auto& button = host.add<GradientButton>();
    button.targetGradient = &gradient;
    button.gradient_default.m_angle = button.gradient_hover.m_angle = 0;
    button.gradient_pressed = {{1, 0, 0, 1}, {0, 0, 0, 1}, 90};
    // The pointer is moved onto the button first, so the press starts from the hover gradient,
    // whose angle is 0 like the default one.
    move({0, 0});
    press({0, 0});
    step(0.05f);
    float halfWay = gradient.m_angle;
    EXPECT_TRUE(halfWay > 30 && halfWay < 90) << halfWay;
    Input::releasePointer();
    step(0.01f);
    // After release the blend must head back from the angle it had reached; finishing the way to
    // 90 first would make it larger.
    EXPECT_LE(gradient.m_angle, halfWay);
    // Together with the step before, these make 0.13 s, by which the blend has to be complete.
    for (int i = 0; i < 12; i++) step(0.01f);
    EXPECT_EQ(gradient.m_angle, 0);
    EXPECT_EQ(gradient.m_color1, Color());
}

TEST_F(ButtonsTest, OlderHelpersShowTheirState)
{
    auto& pair = host.add<ToggleButton>();
    pair.on = &area("On", {0, 0, 10, 10}).add<Button>();
    pair.off = &area("Off", {0, 0, 10, 10}).add<Button>();
    // The call goes by the method's name, as a scene event would, not through the type.
    pair.object().send("Toggle");
    EXPECT_TRUE(pair.on->object().active() && !pair.off->object().active());

    auto& button = host.add<CButton>();
    auto picture = [](const char* name) { return Picture::fromPixels(1, 1, {0, 0, 0, 255}, name); };
    auto active = picture("active"), inactive = picture("inactive");
    button.images = {host.get<Image>()};
    button.activeSprites = {active};
    button.inactiveSprites = {inactive};
    button.button = &host.add<Button>();
    auto& label = area("Label", {0, 0, 10, 10}, &host);
    label.get<Image>()->destroy();
    label.add<Text>().setColor({0.5f, 0.5f, 0.5f, 1});
    button.buttonText = &label;
    button.SetText("Go");
    button.SetActiveSprite(false);
    EXPECT_EQ(label.get<Text>()->text(), "Go");
    EXPECT_EQ(label.get<Text>()->color().r, 0.5f) << "colours that were left unset change nothing";
    // Pictures are compared by address, so the two equal black pixels still count as different.
    EXPECT_EQ(host.get<Image>()->picture(), inactive.get());
    EXPECT_FALSE(button.button->interactable());
    button.activeTextColor = {1, 0, 0, 1};
    button.inActiveTextColor = {0, 1, 0, 1};
    // The same call that changed just the sprite before now also sets the text colour, because
    // both colours have been given.
    button.SetActiveSprite(true);
    EXPECT_EQ(label.get<Text>()->color(), button.activeTextColor);
    EXPECT_TRUE(button.IsActive());
}
