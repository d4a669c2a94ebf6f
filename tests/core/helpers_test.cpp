/*
 * Checks small helpers that have little to do with each other: the filtered log, number and text
 * formats, turning towards a point, weighted drawing, delayed calls and input. Those that need
 * objects or frames get a world of their own, and time there moves only with its steps. The log
 * filter and the key states are shared by the whole program, so the cases that change them put
 * them back.
 */
#include "core/client_log.h"
#include "core/util/input_events.h"
#include "core/util/metric_system.h"
#include "core/util/plugin_extension.h"
#include "core/util/random_set.h"
#include "core/util/text_extension.h"
#include "core/util/timers.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/scene/world.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::UnorderedElementsAre;

TEST(ClientLog, WritesErrorsAlwaysAndTheRestByFilter)
{
    LogCapture log;
    int asked = 0;
    // Counts its calls, to show that a text is built only when it will be written.
    auto text = [&] { return ++asked, std::string("late"); };
    D::LogS("nothing");
    D::LogC(text, "NA", "default", D::vLog, nullptr);
    EXPECT_EQ(asked, 0);
    // No filter is set at this point, yet the error gets through.
    D::LogClientError("NA", "default", nullptr, "Purse found: ", 2);
    EXPECT_TRUE(log.has(LogLevel::Error, "default : NA : Purse found: 2"));
    EXPECT_EQ(log.entries().size(), 1u);

    D::typeList = {DFilters::ALL};
    D::LogS("x");
    D::LogF("NA", "ads", D::vWarn, "{1} of {0}", nullptr, 3, 1);
    // An unknown level is written as an ordinary line.
    D::LogC(text, "NA", "default", "whatever", nullptr);
    // The filter is static and would let the messages of later cases through.
    D::typeList.clear();
    EXPECT_TRUE(log.has(LogLevel::Line, "default : NA : x"));
    EXPECT_TRUE(log.has(LogLevel::Warning, "ads : NA : 1 of 3"));
    EXPECT_TRUE(log.has(LogLevel::Line, "default : NA : late"));
}

TEST(ClientLog, PrintsJsonForPeople)
{
    auto json = Json::object({{"a", 1}, {"b", Json::array({true, "x"})}});
    EXPECT_EQ(PrettyPrint::printJSON(json), "{\n\t\"a\" : 1,\n\t\"b\" : [\n\t\tTrue,\n\t\t\"x\"\n\t]\n}");
    // The second argument adds the type's name and the third puts everything on one line.
    EXPECT_EQ(PrettyPrint::printJSON(Json::array({1, 2}), false, true), "[ \t1, \t2 ]");
    EXPECT_EQ(PrettyPrint::printJSON(Json::array()), "[\n]");
    EXPECT_EQ(PrettyPrint::printJSON(5, true), "5 (int)");
    EXPECT_EQ(PrettyPrint::printJSON("5", true), "\"5\"");
    EXPECT_EQ(PrettyPrint::printJSON({}), "null");
}

TEST(MetricSystem, Abbreviates)
{
    // The figures are significant digits, but digits before the point are never cut: 123456 with
    // two is still 123 K. Rounding doesn't move a number to the next suffix, so 999.95 K becomes
    // 1000 K. Beyond the last suffix the number just grows, as in 1000 S. Negative numbers stay as
    // they are, and a fraction below 1 gives an empty text.
    struct {
        const char* number;
        int figures;
        bool round;
        const char* text;
    } cases[] = {
        {"0", 3, true, "0"},
        {"999", 3, true, "999"},
        {"0.2", 3, true, ""},
        {"1000", 3, true, "1 K"},
        {"1234", 3, true, "1.23 K"},
        {"1239", 3, true, "1.24 K"},
        {"1239", 3, false, "1.23 K"},
        {"12500", 3, true, "12.5 K"},
        {"1250000", 3, true, "1.25 M"},
        {"123456", 2, true, "123 K"},
        {"999950", 4, true, "1000 K"},
        {"1000000000000000000000000000", 3, true, "1000 S"},
        {"-1234", 3, true, "-1234"},
    };
    for (auto& c : cases)
        EXPECT_EQ(MetricSystem::Abbreviate(*Decimal::parse(c.number), c.figures, c.round), c.text)
            << c.number;
    // The suffix is wrapped in a colour tag that matches GetMetricColor for the same number; the
    // last argument drops the space before it.
    EXPECT_EQ(MetricSystem::Abbreviate(1500, 3, true, true, 1000, false), "1.5[aca4f4] K[-]");
    EXPECT_EQ(MetricSystem::Abbreviate(1500, 3, true, true, 1000, false, false), "1.5[aca4f4]K[-]");
    EXPECT_EQ(MetricSystem::GetMetricColor(0), Color::white());
    EXPECT_EQ(MetricSystem::GetMetricColor(500), Color::black());
    EXPECT_EQ(MetricSystem::ColorToHex(MetricSystem::GetMetricColor(1500)), "ACA4F4");
}

TEST(TextExtension, OrdinalsAndSpans)
{
    // Numbers ending in 11, 12 or 13 take th whatever their last digit, so 111 differs from 101
    // and 21.
    for (auto [number, text] : {std::pair{1, "1st"},
                                {2, "2nd"},
                                {3, "3rd"},
                                {4, "4th"},
                                {11, "11th"},
                                {12, "12th"},
                                {13, "13th"},
                                {21, "21st"},
                                {111, "111th"},
                                {101, "101st"},
                                {1001, "1,001st"}})
        EXPECT_EQ(Ordinal::GetOrdinalFormat(number), text);
    using GenericStringExtentions::ToString;
    EXPECT_EQ(ToString(TimeSpan::seconds(3599)), "59:59");
    EXPECT_EQ(ToString(TimeSpan::hours(1)), "01:00:00");
    // Days are carried into the hours: 26 hours and 184 seconds give 26:03:04. Below one hour the
    // hours are left out.
    EXPECT_EQ(ToString(TimeSpan::seconds(26 * 3600 + 184)), "26:03:04");
}

TEST(PluginExtension, LooksAtAPoint)
{
    World world;
    auto& outer = SceneObject::create("outer");
    // The turned parent proves that the world angle is set, not the local one.
    outer.transform().setAngle(30);
    auto& arrow = outer.add("arrow").transform();
    PluginExtension::LookAt2D(arrow, {0, 5});
    EXPECT_NEAR(arrow.worldAngle(), 0, 0.01);
    // Up is angle 0 and right is -90, to which the offset of 10 is added.
    PluginExtension::LookAt2D(arrow, {5, 0}, 10);
    EXPECT_NEAR(arrow.worldAngle(), -80, 0.01);
    EXPECT_EQ(MethodExtensionForComponentTransform::Parse(Vec3(), "(1, -2.5, 3)"), Vec3(1, -2.5f, 3));
    EXPECT_EQ(MethodExtensionForComponentTransform::Parse(Color(), "RGBA(0, 0.5, 1, 1)"),
              (Color{0, 0.5f, 1, 1}));
}

TEST(RandomSet, DrawsByWeightWithoutReplacement)
{
    RandomSet bag;
    bag.replacement = true;
    bag.add(7, 1), bag.add(8, 0), bag.add(9, 3);
    int sevens = 0;
    for (int i = 0; i < 4000; i++) {
        int drawn = bag.roll();
        ASSERT_NE(drawn, 8);
        sevens += drawn == 7;
    }
    // Weight 1 of 4 in 4000 draws gives about 1000. The standard deviation is about 27, so 150
    // leaves ample room for chance.
    EXPECT_NEAR(sevens, 1000, 150);

    RandomSet range;
    // Both ends belong to the range.
    range.addIntRange(3, 5);
    std::vector<int> drawn{range.roll(), range.roll(), range.roll()};
    EXPECT_THAT(drawn, UnorderedElementsAre(3, 4, 5));
    // Without replacement each drawn number's weight drops to 0, and an exhausted set answers 0.
    EXPECT_EQ(range.roll(), 0);
    EXPECT_EQ(range.getWeight(3), 0);
    // A stream starts from the full set whatever roll has taken, and ends when that is used up,
    // here after three of the ten asked for.
    EXPECT_THAT(range.stream(10), UnorderedElementsAre(3, 4, 5));
    range.reset();
    EXPECT_EQ(range.count(), 3);
}

TEST(RandomSet, HasNoZeroDivisors)
{
    RandomSet bag;
    bag.add(4, 0);
    EXPECT_EQ(bag.roll(), 0);
    EXPECT_TRUE(bag.stream(3).empty());
    // With true a number is drawn even though all weights are zero.
    EXPECT_EQ(bag.roll(true), 4);
    EXPECT_EQ(RandomSet::singleInRange(5, 5), 5);
    // The bounds may be given in either order.
    int drawn = RandomSet::singleInRange(9, 8);
    EXPECT_TRUE(drawn == 8 || drawn == 9);
}

TEST(Timers, RunLater)
{
    World world;
    std::vector<std::string> ran;
    auto& host = SceneObject::create("host").add<FrameSkipper>();
    host.setFramesToSkip(0); // at least one
    host.setFramesToSkip(3);
    int frames = 0, runs = 0;
    host.updateLogic = [&] { runs++; };
    Timer::Schedule(host, 0.5f, [&] { ran.push_back("timer"); });
    auto& owner = SceneObject::create("owner");
    auto async = AsyncExecution::Instance();
    async->Async(
        owner, [&] { ran.push_back("dead"); }, 0.25f);
    async->Async([&] { ran.push_back("async"); }, 0.25f);
    // The first item runs inside startRoutine, before any frame, and each further one a frame
    // later.
    async->startRoutine(async->MultiAsync<int>(
        {1, 2, 3}, [&](int item) { ran.push_back(std::to_string(item) + "@" + std::to_string(frames)); }, 1));
    owner.destroy();
    for (; frames < 7;) {
        frames++;
        world.step(0.1f);
    }
    EXPECT_EQ(runs, 3); // frames 1, 4 and 7
    // Steps are 0.1 s long, so the 0.25 s call comes in the third frame, after the last item, and
    // the timer later still.
    EXPECT_THAT(ran, ElementsAre("1@0", "2@1", "3@2", "async", "timer"));
}

TEST(InputEvents, ReportDragsInScreenWidths)
{
    World world;
    auto& handler = SceneObject::create("area").add<InputEventsHandler>();
    PointerEvent event;
    // The handler reports the horizontal part as a share of the screen's width: a tenth to the
    // left is -0.1. The 5 upwards isn't reported.
    event.delta = {-Screen::size().x / 10, 5};
    handler.onDrag(event); // nobody listens
    float moved = 0;
    handler.HandleDragAction = [&](float share) { moved = share; };
    handler.onDrag(event);
    EXPECT_FLOAT_EQ(moved, -0.1f);

    Input::key(Key::U, true);
    Pointer::update();
    EXPECT_TRUE(FBGInput::GetKey(FBGInput::emitParticles));
    // With true the Control key must be held as well.
    EXPECT_FALSE(FBGInput::GetKey(FBGInput::emitParticles, true));
    Input::key(Key::Control, true);
    Pointer::update();
    EXPECT_TRUE(FBGInput::GetKey(FBGInput::emitParticles, true));
    // Keys are let go again, since their state isn't part of this world.
    Input::key(Key::Control, false);
    Input::key(Key::U, false);
    Pointer::update();
}
