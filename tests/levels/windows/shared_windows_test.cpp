/*
 * Opens the shared windows through the window manager, presses their buttons and lets time pass,
 * then checks which window shows and what the player has been paid. The pauses are part of the
 * tests: windows fade, coins fly and videos play for a while, and several tests act in the middle
 * of that, with a second tap for instance. Payments are compared as a difference or with a known
 * starting sum, and some once more after a restart. The ad network's switches and the economy's
 * values are shared by the whole program, so what one test sets there can reach the next.
 */
#include "daily/daily_challenge_manager.h"
#include "engine/base/random.h"
#include "engine/device/device.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/prefs.h"
#include "levels/select/select_grids.h"
#include "levels/select/select_world_controller.h"
#include "levels/windows/help_popups.h"
#include "levels/windows/menu_popup.h"
#include "levels/windows/rewards/chapter_clear_popup.h"
#include "levels/windows/rewards/free_hint_popup.h"
#include "levels/windows/rewards/level_clear_popup.h"
#include "levels/windows/settings_popups.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/device_language.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_root.h"
#include "social/advertising/ad_network.h"
#include "social/advertising/rewarded_video_ui.h"
#include "tests/levels/windows/windows_fixture.h"

#include <set>

TEST_F(SharedWindowsTest, LeadBackToWhereTheyWereOpened)
{
    // Closing a window has to bring back the one it was opened from, not just the first of the
    // row. The second way goes three windows deep, from the menu over help to the instructions,
    // and comes back step by step.
    showWindow<LVMenuPopup>();
    press("SETTINGS");
    EXPECT_EQ(shown(), "LVSettingsMiniPopup");
    press("LANGUAGE");
    EXPECT_EQ(shown(), "LVLanguageSelectPopup");
    press("Close");
    EXPECT_EQ(shown(), "LVSettingsMiniPopup");
    press("Close");
    EXPECT_EQ(shown(), "LVMenuPopup");
    press("HELP");
    press("HOW TO PLAY");
    EXPECT_EQ(shown(), "LVHowToPlayPopup");
    press("Close");
    EXPECT_EQ(shown(), "LVHelpMenuPopup");
    press("Close");
    EXPECT_EQ(shown(), "LVMenuPopup");
    press("Close");
    EXPECT_EQ(shown(), "");
    // An empty screen isn't enough: a window left waiting in the queue would come up later.
    EXPECT_FALSE(manager->HasQueuedWindows());
}

TEST_F(SharedWindowsTest, TheChosenLanguageOutlastsTheDevices)
{
    // Imitates a start of the app within the test. The old Localization goes first, so that
    // instance() finds the new one, and onCreate() is called by hand after languageSelection is
    // set because it is to run with that field filled.
    auto start = [&] {
        if (auto* before = Localization::instance()) before->object().destroyNow();
        auto& texts = SceneObject::create("Localization");
        texts.add<Localization>();
        auto& language = texts.add<SetLangugeFromOS>();
        language.languageSelection = &texts.add("Selection");
        language.onCreate();
    };
    // Removes a choice stored earlier; with one in place the device's language would not be
    // followed. The loop ends with "en", so the device is English when Spanish is chosen below.
    preferences().removeAll();
    for (const char* language : {"es", "en"}) { // nobody has chosen one yet
        device().locale = language;
        start();
        EXPECT_EQ(Localization::instance()->currentLanguage(), language);
    }

    showWindow<LVSettingsPopup>();
    press("LANGUAGE");
    for (auto* toggle : manager->templatesFromFolder->object().allBelow<Toggle>())
        if (toggle->object().name() == "es") toggle->setOn(true);
    press("CONFIRM");
    EXPECT_EQ(Localization::instance()->currentLanguage(), "es");
    EXPECT_EQ(shown(), "LVSettingsPopup");
    // The settings window was open during the change and must show its title in the new language
    // without being opened again.
    EXPECT_EQ(findObject<LVSettingsPopup>()->titleText->text(), "AJUSTES");

    // Coming back from a pause is a moment at which the device's language may be looked at again.
    // It is still English and must not replace the choice.
    world.pause(true);
    world.pause(false);
    EXPECT_EQ(Localization::instance()->currentLanguage(), "es");
    start();
    EXPECT_EQ(Localization::instance()->currentLanguage(), "es");
    device().locale = "en-GB";
    world.pause(true);
    world.pause(false);
    EXPECT_EQ(Localization::instance()->currentLanguage(), "es"); // still English: nothing has changed
}

TEST_F(SharedWindowsTest, AnAnswerClosesTheMessageUnlessItRefuses)
{
    struct Case {
        LVMessagePopup::Callbacks callbacks;
        bool closes;
    };
    int called = 0;
    // No callback closes the message, and so does one that returns true: ++called gives 1, and 1 >
    // 0. The third returns false, as 2 < 0 doesn't hold, and the message stays.
    const Case cases[] = {
        {{}, true}, {{[&] { return ++called > 0; }, {}}, true}, {{[&] { return ++called < 0; }, {}}, false}};
    for (const auto& [callbacks, closes] : cases) {
        auto message = showWindow<LVMessagePopup>();
        message->SetupMessage("", "Really?", {true, true}, {"Yes", "No"}, false, callbacks);
        // An empty title hides the whole part around it, not just the text.
        EXPECT_FALSE(message->title->object().parent()->active());
        pass(0.5f);
        message->response_buttons[0]->click();
        pass(0.5f);
        EXPECT_EQ(shown() == "", closes);
        // Needed for the message that refused to close; it would otherwise still be open at the
        // end of the test.
        manager->CloseCurrentWindow();
        pass(0.5f);
    }
    // Two of the three cases have a callback, and each was called once.
    EXPECT_EQ(called, 2);
}

TEST_F(SharedWindowsTest, CoinsArriveBeforeAnAnswerCounts)
{
    auto message = showWindow<LVMessagePopup>();
    int called = 0;
    // The last argument, 20, is the number of coins that fly before the answer counts. The
    // callback returns false, so the message stays open and can be clicked again.
    message->SetupMessage("GIFT", "Thanks!", {true}, {"Collect"}, false, {[&] { return ++called < 0; }}, 20);
    pass(0.5f);
    message->response_buttons[0]->click();
    pass(0.5f);
    // Half a second after the click the coins are still on their way, so the callback must wait.
    EXPECT_EQ(called, 0);
    message->response_buttons[0]->click(); // doesn't wait any more
    EXPECT_EQ(called, 1);
    // Time enough for the coins to land. Their arrival must not call the callback a second time
    // after the impatient click already did.
    pass(6);
    EXPECT_EQ(called, 1);
    EXPECT_EQ(shown(), "LVMessagePopup");
}

TEST_F(SharedWindowsTest, OffersAreDrawnByTheirWeights)
{
    using Offer = LVLevelClearPopup::OfferButton;
    struct Case {
        float ads, video, tile;
        std::set<Offer> drawn;
    };
    // A weight below 0.1 counts as nothing: 0.1 for ads is drawn in the first case, 0.05 in the
    // second and 0.09 in the third are not. When no weight is left, be it zero or negative, the
    // collection tile is the fallback.
    const Case cases[] = {
        {0.1f, 0.5f, 0.4f, {Offer::AdsControl, Offer::RewardedVideo, Offer::CollectionTile}},
        {0.05f, 0.5f, 0, {Offer::RewardedVideo}},
        {1, 0.09f, 0.09f, {Offer::AdsControl}},
        {0, 0, 0, {Offer::CollectionTile}},
        {-1, 0, 0, {Offer::CollectionTile}}};
    GameEcon& econ = App::getGameEcon();
    for (const auto& [ads, video, tile, expected] : cases) {
        econ.postLevelAdsControl_freq = ads;
        econ.postLevelRewardedVideo_freq = video;
        econ.postLevelCollectionTile_freq = tile;
        std::set<Offer> drawn;
        // Enough draws to see every offer that is possible. At a weight of 0.1 out of 1, the
        // chance of missing it 300 times is 0.9 to the power of 300, far below one in a billion.
        for (int i = 0; i < 300; i++) drawn.insert(LVLevelClearPopup::GetOfferButtonToShow());
        EXPECT_EQ(drawn, expected) << ads << " " << video << " " << tile;
    }
}

TEST_F(SharedWindowsTest, AChapterIsClearedOnce)
{
    player->SetCredits(525);
    showWindow<LVChapterClearPopup>()->InitWithEffects();
    EXPECT_TRUE(LVChapterClearPopup::shown);
    press("COLLECT");
    // Called directly, because the second tap comes before the first one has been dealt with. It
    // must neither end the popup early nor start another payment.
    findObject<LVChapterClearPopup>()->OnCollectClicked(); // an impatient second tap
    EXPECT_TRUE(LVChapterClearPopup::shown);
    pass(6);
    // The flag stays set while the coins fly and falls when the popup is gone, so code that waits
    // for it goes on at the right time.
    EXPECT_FALSE(LVChapterClearPopup::shown);
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(player->credits(), Decimal(525)); // the coins were there before
}

TEST_F(SharedWindowsTest, RestoredPurchasesArePaidOnceAndKept)
{
    player->SetCredits(100);
    // The store may report the same restored purchase more than once. Both reports close the
    // settings, but the bonus is added the first time only: 100 plus one pack of coins, not two.
    for (int i = 0; i < 2; i++) {
        showWindow<LVSettingsMiniPopup>();
        pass(0.5f);
        // Posted without a sender, in place of the store; the open window hears it through the
        // notification center.
        NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnRestoreTransactionsSuccess");
        pass(0.5f);
        EXPECT_EQ(shown(), "");
    }
    const Decimal coins = player->credits();
    EXPECT_EQ(coins, Decimal(100 + App::getGameEcon().NoAdsStarterPackCoinAmount));
    // A restart reads the player back from storage, so the coins and the removed ads must have
    // been saved by then.
    restart();
    EXPECT_EQ(player->credits(), coins);
    EXPECT_TRUE(player->RemovedAds());
}

TEST_F(SharedWindowsTest, AWatchedVideoIsAlwaysPaid)
{
    AdNetwork::videos = true;
    for (const bool watched : {true, false}) {
        const Decimal before = player->credits();
        AdNetwork::videosSucceed = watched;
        auto offer = showWindow<LVFreeHintPopup>();
        offer->InitWithTag(rewarded_popup_auto, "test");
        pass(0.5f);
        offer->OnFreeHintClick(true);
        pass(1.5f);
        EXPECT_EQ(offer->group_success->active(), watched);
        EXPECT_EQ(offer->group_sorry->active(), !watched);
        if (watched) {
            // Takes the coin animation away before COLLECT is pressed. The reward may not depend
            // on an animation that could be gone by the time it is needed.
            offer->coinsAnim->destroy();
            pass(0.1f);
            press("COLLECT");
        }
        // A video that fails shows the other group and pays nothing. The difference is taken in
        // each round, so the reward of the first isn't counted again in the second.
        EXPECT_EQ(player->credits() - before, watched ? App::getGameEcon().videoAdReward : Decimal(0));
        manager->CloseCurrentWindow();
        pass(0.5f);
    }
    // The switches are static and would otherwise change how later tests behave.
    AdNetwork::videos = false;
    AdNetwork::videosSucceed = true;
}

TEST_F(SharedWindowsTest, TheOffersAfterALevelSayAtOnceThatThereIsNoVideo)
{
    AdNetwork::videos = false;
    auto clear = showWindow<LVLevelClearPopup>();
    pass(0.5f);
    // The window behind must be invisible while the message is up and come back once it is
    // answered. The ASSERT leaves just this lambda when no message is found, which keeps the lines
    // below it from using a null pointer.
    const auto answerTheMessage = [&] {
        pass(0.5f);
        auto* message = findObject<LVMessagePopup>();
        ASSERT_TRUE(message);
        EXPECT_EQ(clear->object().get<CanvasGroup>()->alpha(), 0);
        message->response_buttons[0]->click();
        pass(1);
        EXPECT_EQ(clear->object().get<CanvasGroup>()->alpha(), 1);
    };
    // Nothing is clicked on this way: the message has to be there half a second after the group is
    // shown. Once it is answered, the normal part of the window must be active.
    clear->postLevelAlphabetRewardGroup->setActive(true);
    answerTheMessage();
    EXPECT_TRUE(clear->levelClearParent->active());
    clear->ToggleLevelClearFreeCoinWindow(false);
    // The second way to the same message, from the button of the video offer within the window. It
    // claims to be online, so the missing video is the reason.
    clear->rewardedVideoUI->OnFreeHintClick(true);
    answerTheMessage();
}

TEST_F(SharedWindowsTest, TheFirstVideoAfterTheDailyBonusPaysMore)
{
    // Set once, before both offers. The first uses it up and shows 50 with the old amount struck
    // out; the second is back to 25 without the line.
    LVFreeHintPopup::dailyCollected = true;
    for (const bool better : {true, false}) {
        auto offer = showWindow<LVFreeHintPopup>();
        offer->InitWithTag(rewarded_popup_auto, "test");
        EXPECT_EQ(offer->coin_amount->text(), better ? "50" : "25");
        EXPECT_EQ(offer->strikeoutLine->active(), better);
        press("Close");
    }
}

TEST_F(SharedWindowsTest, AnotherWindowsVideoIsPaidOnceAndCanBeTriedAgain)
{
    // The offer is built into a window of its own here instead of LVFreeHintPopup. Its messages
    // therefore appear in its own localPopup, and the test looks there and not at the manager's
    // windows.
    Ref<LVRewardedVideoUI> offer;
    buildTogether([&] {
        SceneObject& window = manager->object().add("Window");
        offer = addRewardedVideoUI(window.add("Offer"), window);
    });
    offer->InitWithTag(rewarded_level_complete, "test");
    int completed = 0;
    offer->completeCallback = [&] { completed++; };
    const Decimal before = player->credits();
    const auto messageShows = [&] { return offer->localPopup->object().activeInScene(); };

    // Being offline is told apart from having no video. After either message the button must work
    // again, or one failed try would end the offer.
    for (const bool online : {false, true}) { // no video is ready
        offer->OnFreeHintClick(online);
        EXPECT_TRUE(messageShows());
        EXPECT_EQ(offer->localPopup->title->text(), online ? "UNAVAILABLE" : "INTERNET REQUIRED");
        offer->localPopup->response_buttons[0]->click();
        EXPECT_FALSE(messageShows());
        EXPECT_TRUE(offer->Button_FreeHint->interactable());
    }
    AdNetwork::videos = true;
    // The failed try comes first, so the second round also proves that the offer recovers from it.
    for (const bool watched : {false, true}) {
        AdNetwork::videosSucceed = watched;
        offer->OnFreeHintClick(true);
        pass(1.5f);
        EXPECT_EQ(offer->group_success->active(), watched);
        EXPECT_EQ(offer->group_sorry->active(), !watched);
        // Two taps in a row: with a watched video they must pay once and call completeCallback
        // once.
        offer->OnCollectClicked();
        offer->OnCollectClicked();
        pass(6);
        // The bool compares as 0 or 1: nothing is completed after the failed video, and one after
        // the watched one, counted over both rounds.
        EXPECT_EQ(completed, watched);
    }
    EXPECT_EQ(player->credits() - before, App::getGameEcon().videoAdReward);
    EXPECT_TRUE(offer->group_start->active());
    AdNetwork::videos = false;
}

TEST_F(SharedWindowsTest, TheMapShowsWhatIsDoneAndWhatIsLocked)
{
    player->setLevel(23); // the third one of the second chapter
    MRLDataParser::Instance()->GetGameLevelForPlayerLevel();
    auto map = showWindow<LVSelectWorldController>();
    pass(2);
    // Writes one character for each item: '-' hidden, 'x' locked and therefore faded, 'o' the
    // current one by its colour, '+' done. The order of the questions matters, as a faded item is
    // locked whatever its colour is.
    auto items = [&](SelectPage* page) {
        std::string text;
        for (const auto& member : page->memberGridItems) {
            const auto* item = member->get<LVLevelSelectGridItem>();
            text += !member->active()                          ? '-'
                    : item->canvasGroup->alpha() < 1           ? 'x'
                    : item->bg->color() == map->CurrentColor() ? 'o'
                                                               : '+';
        }
        return text;
    };
    // Level 23 is the third of its chapter: two done, one current and 17 locked make the 20 items.
    EXPECT_EQ(items(map->LevelGrid()), "++oxxxxxxxxxxxxxxxxx");
    EXPECT_EQ(items(map->ChapterGrid()).substr(0, 5), "+oxxx");
    // Two chapters of 20 levels end at 40, so the third opens at 41.
    EXPECT_EQ(map->LevelGrid()->nextUnlock->text(), "UNLOCK AT LEVEL 41");

    // Another chapter reuses the items, whose buttons do one thing each.
    map->ChapterGrid()->memberGridItems[0]->get<Button>()->click();
    pass(1);
    // A finished chapter has no current level, so all 20 items are marked as done, including the
    // one that was 'o' before.
    EXPECT_EQ(items(map->LevelGrid()), std::string(20, '+'));
    map->ChapterGrid()->memberGridItems[1]->get<Button>()->click();
    // The later tap must win. If the second chapter's page still came through, an 'o' would be
    // among the items and the title would be another.
    map->ChapterGrid()->memberGridItems[2]->get<Button>()->click(); // before the page is done
    pass(1);
    EXPECT_EQ(items(map->LevelGrid()), std::string(20, 'x'));
    EXPECT_EQ(map->LevelGrid()->title->text(), "•CHAPTER 3•");
}

// Everything that players, features and scenes do to windows, in any order.
TEST_F(SharedWindowsTest, NothingJamsTheQueue)
{
    const char* const names[] = {"LVMessagePopup",   "LVSettingsPopup",   "LVMenuPopup",
                                 "LVHelpMenuPopup",  "LVHowToPlayPopup",  "LVFreeHintPopup",
                                 "LVRecommendPopup", "LVStarInfoDisplay", "LVSettingsMiniPopup"};
    // A fixed seed repeats the same steps in every run, so a failure can be looked into by its
    // round.
    Random dice(7);
    auto anyWindow = [&]() -> SceneObject* {
        const auto& windows = manager->templatesFromFolder->object().children();
        // The upper end of the range is excluded, which makes size() a fitting limit here and for
        // the names below. An empty list has to be caught first, as there is no index to draw.
        return windows.empty() ? nullptr : windows[size_t(dice.range(0, int(windows.size())))];
    };
    for (int round = 0; round < 60; round++) {
        for (int step = 0; step < 25; step++) {
            // Draws 0 to 8. Three of the nine numbers open a window by name, so windows pile up
            // faster than a single kind of step removes them.
            switch (dice.range(0, 9)) {
            case 0:
            case 1:
            case 2:
                manager->ShowUGUIMonolith(names[dice.range(0, int(std::size(names)))], dice.range(0, 3) == 0);
                break;
            case 3:
                manager->CloseCurrentWindow();
                break;
            case 4:
                if (auto* window = anyWindow()) FBGWindow::CloseWindow(*window);
                break;
            case 5:
                // Destroys or, in the next case, hides a window behind the manager's back. The
                // queue has to notice that such a window will not close in the usual way, or those
                // behind it would wait forever.
                if (auto* window = anyWindow()) window->destroy();
                break;
            case 6:
                if (auto* window = anyWindow()) window->setActive(false);
                break;
            case 7:
                manager->ShowUGUIFlyOut<LVHowToPlayPopup>();
                break;
            case 8:
                pass(dice.range(0.f, 0.5f));
                break;
            }
        }
        // Empties the queue one window at a time. A round has 25 steps, so 60 closings are more
        // than enough, and the limit ends the loop if the queue is stuck. Whenever something
        // waits, a window must be visible within 0.4 seconds.
        for (int closing = 0; closing < 60 && manager->HasQueuedWindows(); closing++) {
            pass(0.4f);
            EXPECT_NE(shown(), "") << "round " << round << ": " << manager->GetActiveAndQueuedWindowCount()
                                   << " windows wait and none shows";
            manager->CloseCurrentWindow();
        }
        pass(1);
        // Ends the whole test, since later rounds would start with a queue that is already stuck.
        // With no window left, the background must let touches through again and be switched off.
        ASSERT_FALSE(manager->HasQueuedWindows()) << round;
        EXPECT_EQ(manager->backgroundHandler->state(), LVWindowBackgroundType::UNBLOCKED);
        EXPECT_FALSE(manager->backgroundHandler->alphaCanvas->object().active()) << round;
        while (auto* left = anyWindow()) left->destroyNow(); // flyouts
    }
}
