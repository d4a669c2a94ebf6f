/*
 * Tries the parts that the grid games share: themes, tweens, an object pool, a component reached
 * through one instance, option buttons, flip books and text helpers. The tests with a stage start
 * from a clock set by hand; pass() moves it and then steps the scene, so values halfway through a
 * tween can be worked out beforehand. The theme is static, so a test that sets one flushes it at
 * its end.
 */
#include "tests/engine/ui/stage.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/plugin.h"
#include "engine/draw/pictures/picture.h"
#include "engine/scene/search.h"
#include "games/shared/object_pool.h"
#include "games/shared/screens/option_button.h"
#include "games/shared/singleton_component.h"
#include "games/shared/themes/apply_ws_color_theme.h"
#include "games/shared/tween.h"
#include "games/shared/utilities.h"
#include "presentation/widgets/press_feedback.h"

#include <gmock/gmock.h>

namespace WordSearch {
namespace {

using testing::ElementsAre;
using Style = Tween::TweenStyle;
using Loop = Tween::LoopType;

struct GridKitTest : testing::Test, Stage {
    SceneObject& thing = area("Thing", {-50, -50, 100, 100});
    GridKitTest() { setSystemTime(DateTime::fromUnixSeconds(1'800'000'000)); }
    // The clock is shared by the whole program, so without this later tests would stay in the time
    // set here.
    ~GridKitTest() override { followRealTime(); }
    void pass(int milliseconds)
    {
        // The clock has to move before the step, or the tweens would be brought up to date with
        // the old time.
        advanceSystemTime(TimeSpan::milliseconds(milliseconds));
        step();
    }
};

struct Referee : SingletonComponent<Referee> {};

TEST_F(GridKitTest, AThemeWithGradientsReplacesAPlainButtonOnceAndKeepsItsListeners)
{
    auto theme = std::make_shared<WSColorTheme>();
    theme->panel1.buttonPrimary.use_gradient = true;
    theme->panel1.buttonPrimary.g_duration = 0.3f;
    WSColorTheme::SetTheme(theme);
    int clicks = 0;
    Image& face = thing.getOrAdd<Image>();
    Button& plain = thing.add<Button>();
    plain.target = face;
    // The listener is tied to the image, not to the button, because the button is about to be
    // replaced while the image stays.
    plain.clicked.add(face, [&] { clicks++; });

    auto& applier = thing.add<ApplyWSColorThemeButton>();
    auto* made = thing.get<GradientButton>();
    ASSERT_TRUE(made);
    EXPECT_EQ(made->target.get(), &face);
    EXPECT_EQ(made->duration, 0.3f);
    EXPECT_EQ(face.color(), theme->panel1.buttonPrimary.border);
    // A second round must find the gradient button already there and leave it, which the same
    // pointer proves.
    applier.ApplyTheme(true);
    EXPECT_EQ(thing.get<Button>(), made);
    made->clicked();
    // One click counted once: the listener was carried over, and not twice.
    EXPECT_EQ(clicks, 1);
    WSColorTheme::FlushStatics();
}

TEST(GridUtilities, CallTheHostActivity)
{
    Plugin::instance(Utilities::hostActivity)->answer("first", [](const Plugin::Arguments& all) {
        return all[0];
    });
    EXPECT_EQ(Utilities::CallExternalAndroid<int>("first", {"42", "7"}), 42);
    EXPECT_EQ(Utilities::CallExternalAndroid<std::string>("first", {"two words"}), "two words");
    Plugin::remove(Utilities::hostActivity);
    // With no activity to answer, the result is the type's zero.
    EXPECT_EQ(Utilities::CallExternalAndroid<int>("first", {"42"}), 0);
    Plugin::resetAll();
}

TEST(GridUtilities, WriteAndSplitTexts)
{
    const Json data = Json::object({{"say \"a\"", "b\n"},
                                    {"none", nullptr},
                                    {"on", true},
                                    {"steps", Json::array({Json::array({1, 2}), Json::array()})}});
    // The expected text is a raw literal, so its backslashes belong to the output: quotes and line
    // breaks within the texts are escaped.
    EXPECT_EQ(Utilities::ConvertToJsonString(data),
              R"({"say \"a\"":"b\n","none":null,"on":true,"steps":[[1,2],[]]})");
    // With the second argument set, the quotes of the JSON are escaped too, so that it can stand
    // inside another quoted text.
    EXPECT_EQ(Utilities::ConvertToJsonString(Json::object({{"a", "b"}}), true), R"({\"a\":\"b\"})");
    EXPECT_EQ(Utilities::ConvertToJsonString(nullptr), "");
    // An empty field is kept, and the line break at the end opens one more row that holds a single
    // empty field.
    EXPECT_THAT(Utilities::ParseCSVFile("a,b\nc,\n", ','),
                ElementsAre(ElementsAre("a", "b"), ElementsAre("c", ""), ElementsAre("")));
    EXPECT_EQ(Utilities::GCD(12, 18), 6);
    // With a zero the answer is 1, not the 7 of the usual definition.
    EXPECT_EQ(Utilities::GCD(7, 0), 1);
}

TEST_F(GridKitTest, ATweenKeepsTheClocksPaceAndTakesNewValuesOnTheWay)
{
    auto& group = thing.add<CanvasGroup>();
    Tween::CanvasGroupAlpha(group, Style::EaseOut, 0, 1, 400);
    // The tween takes its start from this step, before any time has passed.
    step();
    pass(200);
    // Half of 400 ms has gone, and easing out gives 1 - 0.5³ = 0.875.
    EXPECT_NEAR(group.alpha(), 0.875f, 1e-4);
    // The second call changes style, values and length of the tween under way, but its clock runs
    // on: after 190 ms more it stands at 390 of 800, which gives 0.75625.
    Tween::CanvasGroupAlpha(group, Style::Linear, 1, 0.5f, 800);
    pass(190);
    EXPECT_NEAR(group.alpha(), 1 - 0.5f * 390 / 800, 1e-4);
    // 390 and 11 make 401 ms, just past the 400 of the first call. The tween ends there and jumps
    // to its last value, although 800 were asked for.
    pass(11);
    EXPECT_EQ(group.alpha(), 0.5f) << "the clock that runs since the first one has ended";
    EXPECT_FALSE(Tween::GetTween(thing, Tween::TweenType::CanvaGroup));
}

TEST_F(GridKitTest, ATweenSwingsToAndFro)
{
    int rounds = 0;
    Tween::ScaleX(thing, Style::Linear, 0.8f, 1, 100, Loop::Reverse)->SetFinishCallback([&](SceneObject&) {
        rounds++;
    });
    step();
    pass(100);
    EXPECT_FLOAT_EQ(thing.transform().scale().x, 1);
    // 150 ms are one way of 100 and half of the way back, so the scale is 1 - 0.1.
    pass(50);
    EXPECT_FLOAT_EQ(thing.transform().scale().x, 0.9f);
    pass(50);
    EXPECT_FLOAT_EQ(thing.transform().scale().x, 0.8f);
    // Each way counts as a round, so there and back call the callback twice.
    EXPECT_EQ(rounds, 2);
}

TEST_F(GridKitTest, ATweenTurnsAroundAPoint)
{
    // The pivot lies one unit to the left, so a quarter turn against the clock takes the thing
    // from the pivot's right to straight above it.
    const Vec3 start = thing.transform().position(), pivot = start - Vec3{1, 0};
    Tween::RotateAround(thing, Style::Linear, pivot, {0, 0, 1}, 90, 100);
    step();
    pass(50);
    pass(50);
    EXPECT_NEAR(thing.transform().position().x, pivot.x, 1e-4);
    EXPECT_NEAR(thing.transform().position().y, pivot.y + 1, 1e-4);
    EXPECT_NEAR(thing.transform().angle(), 90, 1e-3);
}

TEST_F(GridKitTest, APoolLendsWhatNobodyHas)
{
    ObjectPool pool([](SceneObject& holder) -> SceneObject& { return holder.add("Cell"); }, 2, thing);
    SceneObject& first = pool.GetObject();
    // The borrower activates what it takes and may move it elsewhere; a cell in that state must
    // not be lent again.
    first.setActive(true);
    first.setParent(&canvas->object());
    SceneObject& second = pool.GetObject();
    EXPECT_NE(&first, &second);
    second.setActive(true);
    EXPECT_TRUE(pool.GetObject().active()) << "one more was made";
    pool.ReturnAllObjectsToPool();
    // Two cells made at the start and one on demand, all back under the holder, including the one
    // moved to the canvas.
    EXPECT_EQ(thing.children().size(), 3u);
    EXPECT_EQ(&pool.GetObject(), &first);
}

TEST_F(GridKitTest, OnlyTheFirstControllerIsReached)
{
    // Capturing starts before the first question, so the two warnings counted below include
    // whatever asking without a referee wrote.
    LogCapture log;
    EXPECT_FALSE(Referee::Instance());
    auto& first = thing.add<Referee>();
    auto& second = canvas->object().add<Referee>();
    EXPECT_EQ(Referee::Instance(), &first);
    // The later one is not removed but waits, and takes over when the first is destroyed.
    EXPECT_FALSE(second.destroyed());
    EXPECT_EQ(log.count(LogLevel::Warning), 2u);
    first.destroy();
    EXPECT_EQ(Referee::Instance(), &second);
}

TEST_F(GridKitTest, AnOptionShowsThatItIsChosen)
{
    auto& option = thing.add<OptionButton>();
    option.uiText = thing.add("Label").add<::Text>();
    option.textSelectedColor = {1, 0, 0, 1};
    option.textPressedColor = {0, 1, 0, 1};
    // No option has this index, so a click that never arrived would show.
    int chosen = -1;
    option.Setup("Relaxed", 3, [&](int index) { chosen = index; });
    option.setIsSelected(true);
    step();
    EXPECT_EQ(option.uiText->color(), option.textSelectedColor);
    press({0, 0});
    // While the button is held, the pressed color goes before the selected one.
    EXPECT_EQ(option.uiText->color(), option.textPressedColor);
    release();
    EXPECT_EQ(chosen, 3);
}

TEST_F(GridKitTest, AFlipBookLoopsAtItsOwnPace)
{
    auto& book = thing.add<ImageSpriteSheet>();
    // Four pages a second make 0.25 s for each page.
    book.framesASecond = 4;
    for (int page = 0; page < 3; page++) book.sprites.push_back(Picture::fromPixels(1, 1, {0, 0, 0, 255}));
    // Half a page ahead, so that the checks fall at 0.125, 0.375, 0.625 and 0.875 s, in the middle
    // of a page and away from the moment it turns. The last one shows the first page again.
    step(0.125f);
    for (const size_t page : {0, 1, 2, 0}) {
        EXPECT_EQ(thing.get<Image>()->picture(), book.sprites[page].get());
        step(0.125f);
        step(0.125f);
    }
}

TEST_F(GridKitTest, GroundAndButtonsWearTheTheme)
{
    const auto theme = std::make_shared<WSColorTheme>();
    theme->backgroundColorTop = {0, 0, 1, 1};
    theme->panel1.buttonPrimary.use_gradient = true;
    WSColorTheme::SetTheme(theme);
    // Lies away from the middle of the stage, so the tap below reaches the button and not the
    // ground.
    SceneObject& ground = area("Ground", {200, 200, 100, 100});
    ground.add<ApplyWSColorThemeBackground>();
    EXPECT_EQ(ground.get<Image>()->color(), theme->backgroundColorTop);
    Camera& camera = *findObject<Camera>();
    camera.object().add<ApplyWSColorThemeCamera>();
    EXPECT_EQ(camera.background, theme->backgroundColorTop);

    int clicks = 0;
    // The listener's owner has to outlive the plain button, which is replaced below.
    auto& listener = thing.add<CanvasGroup>();
    thing.add<Button>().clicked.add(listener, [&] { clicks++; });
    thing.add<ApplyWSColorThemeButton>(); // puts a button with gradients in its place
    step();
    EXPECT_EQ(thing.get<Button>()->colors[0], theme->panel1.buttonPrimary.normal);
    tap({0, 0});
    EXPECT_EQ(clicks, 1);
    WSColorTheme::FlushStatics();
}

} // namespace
} // namespace WordSearch
