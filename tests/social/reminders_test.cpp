/*
 * Checks what brings players back or asks something of them: notifications, requests for stars,
 * help, sharing, email addresses and offers of new versions. What would leave the game is read
 * from the calls recorded by plugins or from the list of opened addresses. Windows are worked
 * through their buttons, with pass() letting time go by between presses. The waits of
 * notifications and reviews are tested by moving the system's clock, which the fixture sets to a
 * known noon and lets go at the end.
 */
#include "app/config/application_config.h"
#include "app/configs.h"
#include "engine/base/clock.h"
#include "engine/device/device.h"
#include "engine/device/plugin.h"
#include "engine/draw/pictures/picture.h"
#include "engine/storage/files.h"
#include "social/network/sharing.h"
#include "social/network/social_network.h"
#include "social/network/social_sdk.h"
#include "social/reminders/email_collection.h"
#include "social/reminders/notifications.h"
#include "social/reminders/review.h"
#include "social/reminders/update_prompt.h"
#include "social/support.h"
#include "tests/levels/windows/windows_fixture.h"

namespace {

class RemindersTest : public SharedWindowsTest {
protected:
    RemindersTest()
    {
        Plugin::resetAll();
        App::Configuration()->load(App::Game());
        // Noon on the local clock, whatever the time zone. The delays of an hour below then end in
        // the daytime and are not moved to the morning.
        setSystemTime(toUtc(DateTime(2026, 3, 10, 12)));
    }
    ~RemindersTest() override { followRealTime(); }
};

} // namespace

TEST_F(RemindersTest, NotificationsWaitForTheMorning)
{
    // Times at night are moved on by whole hours, so the minutes stay: 23:30 becomes 8:30 and 7:59
    // becomes 8:59. 21:59 is the last minute of the evening that is left alone, and 22:00 goes to
    // 9:00.
    const std::vector<std::pair<DateTime, DateTime>> times = {
        {DateTime(2026, 3, 10, 21, 59), DateTime(2026, 3, 10, 21, 59)},
        {DateTime(2026, 3, 10, 22), DateTime(2026, 3, 11, 9)},
        {DateTime(2026, 3, 10, 23, 30), DateTime(2026, 3, 11, 8, 30)},
        {DateTime(2026, 3, 10, 7, 59), DateTime(2026, 3, 10, 8, 59)},
    };
    for (const auto& [asked, shown] : times)
        EXPECT_EQ(LocalNotificationsPlugin::OfficeHours(asked), shown) << toText(asked);
}

TEST_F(RemindersTest, TheNextWordIsToldOnceADay)
{
    LocalNotificationsPlugin::Initialize("Marrowlight", true);
    Plugin& device = *Plugin::instance(LocalNotificationsPlugin::className);
    // Gives the delay in seconds of the notification just posted, or "" if the last call posted
    // none. The calls are cleared first, so an earlier post can't be taken for a new one.
    auto posted = [&](const std::string& word) {
        device.calls.clear();
        LVGenericNotificationsManager::SendLevelAnwserNotification(word);
        return !device.calls.empty() && device.calls.back().method == "postNotification"
                   ? device.calls.back().arguments[3]
                   : "";
    };
    EXPECT_EQ(posted("TEAM"), "3600");
    advanceSystemTime(TimeSpan::minutes(30));
    EXPECT_EQ(posted("MEAT"), "3600"); // in place of the first
    // The word of 12:30 was due at 13:30, so at 14:30 it has been told and can't be replaced;
    // another has to wait for the next day.
    advanceSystemTime(TimeSpan::hours(2));
    EXPECT_EQ(posted("TAME"), "");
    advanceSystemTime(TimeSpan::hours(24));
    EXPECT_EQ(posted("MATE"), "3600");
    // "MATE" is still waiting and could be replaced, so it is the empty word that stops this one.
    EXPECT_EQ(posted(""), "");

    LocalNotificationsPlugin::DisableNotifications();
    EXPECT_EQ(posted("MEAT"), "");
    // The player's choice is saved and outweighs the true given here. Notifications are switched
    // on again below, so that later tests don't inherit the choice.
    LocalNotificationsPlugin::Initialize("Marrowlight", true); // the next start
    EXPECT_FALSE(LocalNotificationsPlugin::IsNotificationEnabled());
    LocalNotificationsPlugin::EnableNotifications();
}

TEST_F(RemindersTest, OnlyChallengesAreRemindedOfDaily)
{
    LocalNotificationsPlugin::Initialize("Marrowlight", true);
    const auto& calls = Plugin::instance(LocalNotificationsPlugin::className)->calls;
    LVGenericNotificationsManager::SendDailyChallengeEveningReminder(20);
    auto sent = calls.back().arguments;
    EXPECT_EQ(LocalNotificationsPlugin::ConvertIdToNotification(sent.at(0)), NotificationType::DC_REMINDER_E);
    // From 12:00 to 20:00 are 8 hours, or 28800 seconds, and it repeats after 86400, a day. The
    // notification after an ad is sent once: "false 0".
    EXPECT_EQ(sent.at(3) + " " + sent.at(4) + " " + sent.at(5), "28800 true 86400");

    LVGenericNotificationsManager::SendPostAdNotification();
    sent = calls.back().arguments;
    EXPECT_EQ(sent.at(4) + " " + sent.at(5), "false 0");
    EXPECT_TRUE(sent.at(7).ends_with("/post_ad.png"));
}

TEST_F(RemindersTest, TheAnswerDecidesWhenToAskForStarsAgain)
{
    player->setLevel(20);
    auto& reviews = SceneObject::create("Reviews").add<LVReviewManager>();
    for (const auto& [stars, days] :
         std::vector<std::pair<int, int>>{{1, 21}, {2, 18}, {3, 15}, {4, 12}, {5, 16}, {-1, 1}}) {
        // Each answer starts its own wait from the present moment, with -1 for a refusal. The
        // clock stops a minute short of the end and then goes a minute past it, so one star must
        // give a wait of 21 days to within a minute.
        reviews.HandleReviewSelected(stars);
        EXPECT_EQ(LVReviewManager::DeclinedReview(), stars < 0);
        advanceSystemTime(TimeSpan::days(days) - TimeSpan::minutes(1));
        EXPECT_FALSE(LVReviewManager::TimeToShow()) << stars;
        advanceSystemTime(TimeSpan::minutes(2));
        EXPECT_TRUE(LVReviewManager::TimeToShow()) << stars;
    }
}

TEST_F(RemindersTest, FiveStarsPayAndOneLeadsToTheTeam)
{
    HelpshiftPlugin::Init("", "", "", "");
    openedAddresses.clear();
    showWindow<LVReviewPopup>();
    press("Star 1");
    press("SUBMIT");
    press("WRITE TO US");
    EXPECT_EQ(openedAddresses.size(), 1u);
    pass(1);
    press("CONTINUE");

    // Noted after the first window is done, so that what is gained comes from the five stars. The
    // addresses are not cleared in between: the second one opened makes two.
    const Decimal before = player->credits();
    showWindow<LVReviewPopup>();
    press("Star 5");
    press("SUBMIT");
    press("RATE");
    pass(1);
    press("COLLECT");
    EXPECT_GT(player->credits(), before);
    EXPECT_EQ(openedAddresses.size(), 2u);
}

TEST_F(RemindersTest, BothKindsOfHelpButtonsOpenTheQuestions)
{
    HelpshiftPlugin::Init("", "", "", "");
    openedAddresses.clear();
    SceneObject& help = SceneObject::create("Help");
    auto& button = help.add<Button>();
    help.add<ButtonOpenHelpShift>();
    // The help component shares an object with the button and gets its turn before the click. The
    // other kind is run directly, without a button.
    pass(0);
    button.click();
    help.add<ButtonOpenFAQs>().Execute();
    EXPECT_EQ(openedAddresses, std::vector(2, App::Configuration()->appConfig->GetSupportUrl()));
}

TEST_F(RemindersTest, TheOfferToShareClosesWhenItsOwnLoginFails)
{
    // With no service set the login fails, which both parts of this test rely on.
    SocialSdk::setService({});
    FacebookPlugin::MakeTaskAvailable(TASK_LOGIN);
    auto& offer = SceneObject::create("Share").add<ShareFacebookAchievementPopup>();
    FacebookPlugin::PerformTask(TASK_LOGIN); // from elsewhere
    pass(1);
    // The failure from elsewhere has left the offer open. Its own login is only asked for by this
    // click, so the offer is still there right after it and closes when the time that follows lets
    // the login fail.
    offer.ShareClicked();
    EXPECT_TRUE(offer.object().active());
    pass(1);
    EXPECT_FALSE(offer.object().active());
}

TEST_F(RemindersTest, WhatIsSharedIsAPictureFile)
{
    App::setGame(Lorvanes::GameNames::Quendle);
    LVScreenshotter::ShareDefault();
    // The game is put back at once, before the checks, because the choice is shared with the other
    // tests.
    App::setGame(Lorvanes::GameNames::Marrowlight);
    const Plugin::Call& call = Plugin::instance(SharePlugin::className)->calls.back();
    EXPECT_EQ(call.arguments[4], persistentFiles().pathOf("share-default.png")->string());
    // A missing file reads as empty text, which is no picture, so that fails the check too.
    EXPECT_TRUE(Picture::decode(persistentFiles().read("share-default.png").value_or("")));
}

TEST_F(RemindersTest, AddressesAreChecked)
{
    for (const char* good : {"ann@example.com", "Ann.B+c@mail.example.co", "a@b.c"})
        EXPECT_TRUE(LVEmailCollectPopup::isValidEmail(good)) << good;
    // The last one is a good address followed by a line break: the whole text has to fit, not just
    // its first line.
    for (const char* bad :
         {"", "ann", "ann@example", "ann@.com", "a b@example.com", ".ann@example.com", "ann@example.com\nx"})
        EXPECT_FALSE(LVEmailCollectPopup::isValidEmail(bad)) << bad;
}

TEST_F(RemindersTest, NewVersionsAreOfferedOnceUnlessTheyMustBe)
{
    device().appVersion = "1.4.2";
    // Answers whether the reply brought up the window, and closes it so that the next reply starts
    // without one.
    auto offered = [&](const std::string& version) {
        UpdatePrompt::Init(
            Json::object({{"android_version_code", version}, {"android_url", "https://lorvane.example"}}));
        pass(0.5f);
        const bool window = shown() == "LVUpdatePromptPopup";
        if (window) manager->CloseCurrentWindow();
        pass(0.5f);
        return window;
    };
    // Replies build on one another, so their order matters. 1.5 is offered once, "skip" keeps 1.6
    // from being offered, and "force" brings the window each time. 1.3 is older than the installed
    // 1.4.2, and 1.4.2 is the same.
    const std::vector<std::pair<std::string, bool>> replies = {
        {"1.4", false}, // the first is only noted
        {"1.5", true},       {"1.5", false},      {"1.6 skip", false}, {"1.3", false},
        {"1.7 force", true}, {"1.7 force", true}, {"1.4.2", false},
    };
    for (const auto& [version, window] : replies) EXPECT_EQ(offered(version), window) << version;
}
