/*
 * Checks the debug tools through the calls their buttons make: moving between option pages, values
 * on an open page, timed messages, the event stash and the auto pilot. The fixture advances tweens
 * by hand, and press() runs the action behind a named row without going through the screen.
 * Several of these tools are static, so the tests put back what they change.
 */
#include "core/company_devices.h"
#include "core/date_time_cheat.h"
#include "core/log_stash.h"
#include "debug/auto_pilot/auto_pilot.h"
#include "debug/message_display.h"
#include "debug/pages/app/date_time.h"
#include "debug/pages/app/general.h"
#include "debug/pages/empty_pages.h"
#include "debug/pages/main.h"
#include "debug/panel/options_panel.h"
#include "debug/panel/shortcuts.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/motion/tween.h"
#include "tests/player/player_fixture.h"

namespace {

class DebugPanelTest : public PlayerTest {
protected:
    DebugPanelTest() { world.phases.motion = advanceTweens; }
    void pass(float seconds)
    {
        // The number of frames is rounded once up front, so 0.7 s is exactly 35 steps and no error
        // builds up.
        for (int frames = int(seconds * 50 + 0.5f); frames > 0; frames--) world.step(0.02f);
    }
    static void press(const OptionPage& page, const std::string& row)
    {
        ASSERT_TRUE(page.row(row)) << row;
        std::get<Press>(page.row(row)->does)();
    }
};

TEST_F(DebugPanelTest, LeadsFromPageToPageAndBack)
{
    OptionsPanel::init();
    auto& main = DebugOptionsMain::Instance();
    OptionsPanel::add(main);
    press(main, "General");
    EXPECT_TRUE(OptionsPanel::shows(DebugOptions_General::Instance()));
    EXPECT_FALSE(OptionsPanel::shows(main));
    press(DebugOptions_General::Instance(), "Back");
    EXPECT_EQ(OptionsPanel::page(), &main);

    DebugPanelShortcuts::ToggleAllReelCheats();
    EXPECT_EQ(OptionsPanel::page(), &DebugOptions_ReelCheats::Instance());
    // The second toggle returns to the page that was open before the first.
    DebugPanelShortcuts::ToggleAllReelCheats();
    EXPECT_EQ(OptionsPanel::page(), &main);
}

TEST_F(DebugPanelTest, AnOpenPageFollowsItsValues)
{
    OptionsPanel::init();
    auto& page = DebugOptions_DateTime::Instance();
    OptionsPanel::add(page);
    OptionsPanel::show();
    pass(0.1f);
    press(page, "TimeScale05");
    std::string shown;
    // The texts are gathered before the scale goes back to 1 and checked only afterwards, so a
    // failed check can't leave the time scale at one half.
    for (Text* text : findObjects<Text>())
        if (text->object().parent()->name() == "CurrentTimeScale") shown += text->text() + "|";
    press(page, "TimeScale1");
    EXPECT_NE(shown.find("0.5|"), std::string::npos) << shown;
}

TEST_F(DebugPanelTest, AMessageStaysItsOwnTime)
{
    DebugMessageDisplay::DisplayMessage("first", 1);
    pass(0.5f);
    DebugMessageDisplay::DisplayMessage("second", 1);
    auto toast = DebugMessageDisplay::Instance();
    // 1.3 s have passed. The first message would have ended at 1.0, but the second began at 0.5
    // and lasts until 1.5, so the old timer must not hide it.
    pass(0.8f); // the first one's time is over
    EXPECT_EQ(toast->textMessage->text(), "second");
    EXPECT_FLOAT_EQ(toast->canvasGroup->alpha(), 1);
    pass(0.7f);
    EXPECT_FALSE(toast->canvasGroup->object().active());
}

TEST(LogStashTest, KeepsTheLatestTwenty)
{
    for (int i = 0; i < 25; i++) LogStash::Stash("test", "event", Json());
    const auto& events = *LogStash::GetStash("test");
    EXPECT_EQ(events.size(), 20u);
    // The newest event comes first. Of the indices 1 to 25 the last twenty remain, 25 down to 6.
    EXPECT_EQ(events.front().index, 25);
    EXPECT_EQ(events.back().index, 6);
    EXPECT_FALSE(LogStash::GetStash("never"));
}

TEST_F(DebugPanelTest, TheAutoPilotKeepsAwayFromWarmPlaces)
{
    AutoPilot& pilot = SceneObject::create("Pilot").add<AutoPilot>();
    int asked = 0;
    // Offers the same place every time, so the count tells how often the pilot had to ask.
    AutoPilot::PerformAutoPilotBotAction = [&] {
        asked++;
        return AutoPilotPosition{8, 8};
    };
    pilot.isOn = true;
    pilot.doAutoPilot();
    EXPECT_EQ(asked, 1);
    pilot.doAutoPilot(); // no other place is offered
    // The first visit warmed the place, so the pilot asks 100 more times and then gives up.
    EXPECT_EQ(asked, 101);
    for (int i = 0; i < 27; i++) pilot.coolHeatMap();
    pilot.doAutoPilot();
    // After 27 rounds of cooling the place is accepted again at the first offer.
    EXPECT_EQ(asked, 102);
    // The static callback holds a reference to the local counter.
    AutoPilot::PerformAutoPilotBotAction = nullptr;
}

} // namespace
