/*
 * Checks widgets that fit an object's scale, place or layout size to a limit, the screen's shape,
 * the canvas or another object. The tests fill in fields, then call the widget directly or step
 * the stage, and read the result from the transform or the layout entry. Where a widget acts on
 * becoming active, the box is switched off while the component is added and its fields are set.
 */
#include "tests/engine/ui/stage.h"

#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "presentation/widgets/placement/layout_sizing.h"
#include "presentation/widgets/placement/screen_fit.h"

#include <gmock/gmock.h>

namespace {

struct FittingTest : testing::Test, Stage {
    SceneObject& box = area("Box", {0, 0, 1200, 300});
};

// Keeps the name of the hook that was called last, so that the choice can be compared as a string.
struct Adjusted : BasedOnResolution {
    std::string applied;
    void Apply17x10() override { applied = "17x10"; }
    void Apply16x9() override { applied = "16x9"; }
    void Apply16x10() override { applied = "16x10"; }
    void Apply3x2() override { applied = "3x2"; }
    void Apply4x3() override { applied = "4x3"; }
};

} // namespace

TEST_F(FittingTest, AGroupShrinksToItsLargestSize)
{
    // A limit of -1 means none. A width of 1200 against 900 gives 900 / 1200 = 0.75, on both axes
    // if the ratio is kept and otherwise on x alone. One group serves all the cases, so a
    // calculation also has to undo the scale left by the one before.
    struct {
        Vec2 size;
        float maxWidth, maxHeight;
        bool keep;
        Vec2 expected;
    } cases[]{
        {{1200, 300}, 900, -1, true, {0.75f, 0.75f}}, {{1200, 300}, 900, -1, false, {0.75f, 1}},
        {{300, 1200}, 100, -1, true, {1, 1}}, // the height decides, and has no limit
        {{300, 1200}, -1, 600, false, {1, 0.5f}},     {{200, 100}, 900, 900, true, {1, 1}},
    };
    auto& group = box.add<UIShrinkToFitGroup>();
    int shrunk = 0;
    group.OnSizeChangedEvent.add(group, [&] { shrunk++; });
    for (const auto& c : cases) {
        box.transform().setSizeDelta(c.size);
        group.maxRectWidth = c.maxWidth;
        group.maxRectHeight = c.maxHeight;
        group.keepAspectRatio = c.keep;
        group.Recalculate();
        EXPECT_EQ(box.transform().scale().xy(), c.expected);
    }
    // The event came for the three cases that ended below full size, not for the two that stayed
    // at 1.
    EXPECT_EQ(shrunk, 3);
}

TEST_F(FittingTest, AGroupLooksAgainWhenItsChildrenChange)
{
    auto& group = box.add<UIShrinkToFitGroup>();
    group.maxRectWidth = 600;
    int counted = 0;
    group.OnChildCountChanged.add(group, [&] { counted++; });
    EXPECT_EQ(box.transform().scale().x, 1);
    step();
    EXPECT_EQ(box.transform().scale().x, 0.5f) << "at the end of its first frame";
    box.transform().setSizeDelta({800, 100});
    area("Child", {0, 0, 10, 10}, &box);
    step();
    step();
    // 600 / 800 = 0.75: the limit is held against the unscaled size, not against the size at the
    // earlier scale of 0.5.
    EXPECT_EQ(box.transform().scale().x, 0.75f) << "it grows back up to its limit";
    // The added child is reported once, and the first frame did not count as a change.
    EXPECT_EQ(counted, 1);
}

TEST_F(FittingTest, ScreensAreToldApartByTheirShape)
{
    // The wide screens here all count as 3x4 in the first naming. Their scale is 1.2, that of the
    // upright ones 1, and 1165 × 1000 lies halfway at 1.1. The resolution hooks tell the wide
    // shapes apart, 1770 / 1000 being 16x9, and whatever matches no wider shape falls to 4x3.
    struct {
        Vec2 screen;
        const char* approximate;
        float scale;
        const char* resolution;
    } cases[]{
        {{1080, 1920}, "9x16", 1, "4x3"},     {{1536, 2048}, "3x4", 1, "4x3"},
        {{1600, 2560}, "10x16", 1, "4x3"},    {{1200, 1920}, "10x16", 1, "4x3"},
        {{2048, 1536}, "3x4", 1.2f, "4x3"},   {{1770, 1000}, "3x4", 1.2f, "16x9"},
        {{1700, 1000}, "3x4", 1.2f, "17x10"}, {{1600, 1000}, "3x4", 1.2f, "16x10"},
        {{1500, 1000}, "3x4", 1.2f, "3x2"},   {{1165, 1000}, "3x4", 1.1f, "4x3"},
    };
    for (const auto& c : cases) {
        Screen::setSize(c.screen);
        EXPECT_EQ(PositionBasedOnAspectRatio::AproximateAspectRatio(int(c.screen.x), int(c.screen.y)),
                  c.approximate);
        auto& object = area("Fitted", {0, 0, 10, 10});
        auto& scaled = object.add<ScaleBasedOnAspectRatio>();
        scaled.onlyUpdateOnce = true;
        auto& adjusted = object.add<Adjusted>();
        step();
        EXPECT_NEAR(object.transform().scale().x, c.scale, 1e-5);
        EXPECT_EQ(adjusted.applied, c.resolution) << c.screen.x;
        // After its one update the component has removed itself, so scaled must not be used past
        // the step.
        EXPECT_FALSE(object.get<ScaleBasedOnAspectRatio>());
    }
    // 600 / 800 is the shape of 3 to 4, so ThreeByFour is applied on activation, without a step.
    Screen::setSize({600, 800});
    box.setActive(false);
    auto& placed = box.add<PositionBasedOnAspectRatio>();
    placed.ThreeByFour = {3, 4};
    box.setActive(true);
    EXPECT_EQ(box.transform().localPosition(), Vec3(3, 4, 0));
}

TEST_F(FittingTest, TheDecisionCanBeLogged)
{
    auto& scaled = box.add<ScaleBasedOnAspectRatio>();
    scaled.debugLog = true;
    LogCapture log;
    step();
    EXPECT_TRUE(log.has(LogLevel::Error, "currentAspectRatio 0.5625, under min 1 scale set to 1"));
    // As onlyUpdateOnce is left off, the next step decides again with these limits: (0.5625 - 0.5)
    // / (0.625 - 0.5) = 0.5, halfway from 1 to 1.2.
    scaled.aspectRatioMin = 0.5f;
    scaled.aspectRatioMax = 0.625f;
    step();
    EXPECT_TRUE(log.has(LogLevel::Error, "currentAspectRatio = 0.562500  (t = 0.5)  scale: 1.1"));
}

TEST_F(FittingTest, SizesFollowTheCanvasOrAnotherObject)
{
    auto& entry = box.add<LayoutEntry>();
    auto& height = box.add<SetPreferredHeight>();
    height.matchCanvasHeight = true;
    height.heightOffset = -20;
    step();
    // The result goes to the entry's minimum, not to its preferred size: 1920 for the canvas, less
    // 20.
    EXPECT_EQ(entry.minimum.y, 1900);

    auto& other = area("Other", {0, 0, 100, 60});
    box.setActive(false);
    auto& follower = box.add<SetToSizeDeltaOfObject>();
    follower.targetRT = &other;
    follower.fitWidth = true;
    follower.additionalWidth = 8;
    box.setActive(true);
    // 100 + 8 in width; the height stays because only fitWidth is set.
    EXPECT_EQ(box.transform().sizeDelta(), (Vec2{108, 300}));
    step();
    other.transform().setSizeDelta({200, 60});
    step();
    EXPECT_EQ(box.transform().sizeDelta().x, 208) << "the target found its size late";
    other.transform().setSizeDelta({300, 60});
    step();
    EXPECT_EQ(box.transform().sizeDelta().x, 208) << "from then on it stays";

    int changes = 0;
    box.add<UGUIDimensionChangeDetector>().OnDimensionChange = [&] { changes++; };
    step();
    // Counting starts after the first step, so a report of the initial size would not matter.
    changes = 0;
    box.transform().setSizeDelta({1, 1});
    step();
    EXPECT_EQ(changes, 1);
}

TEST_F(FittingTest, AnAnimatedEntryGrowsAndShrinks)
{
    world.phases.motion = advanceTweens;
    box.setActive(false);
    auto& entry = box.add<LayoutEntry>();
    // The goal has to be in place before the box becomes active, because the animation then sets
    // the preferred size to zero and grows back to this value.
    entry.preferred = {80, 40};
    auto& animated = box.add<AnimatedLayoutElement>();
    animated.rotateIn = true;
    box.setActive(true);
    EXPECT_EQ(entry.preferred, Vec2());
    step(0.5f);
    EXPECT_TRUE(entry.preferred.x > 20 && entry.preferred.x < 80) << entry.preferred.x;
    step(0.6f);
    EXPECT_EQ(entry.preferred, (Vec2{80, 40}));
    EXPECT_EQ(box.transform().scale(), Vec3(1, 1, 1));
    box.send("Hide");
    // Gives the shrinking 1.6 s, after which the object has switched itself off.
    for (int i = 0; i < 4; i++) step(0.4f);
    EXPECT_FALSE(box.active());
    EXPECT_EQ(entry.preferred, Vec2());
}
