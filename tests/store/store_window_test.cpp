// The store's screen, pressed as a player does.
#include "engine/draw/canvas.h"
#include "engine/scene/scene.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_root.h"
#include "store/offers/out_of_coins.h"
#include "store/subscription/subscription_button.h"
#include "store/subscription/subscription_popup.h"
#include "store/windows/game_store_ui.h"
#include "store/windows/store_controller.h"
#include "store/windows/store_item.h"
#include "store/windows/store_proxy.h"
#include "tests/store/store_fixture.h"

namespace {

// Opens the store on top of the StoreTest setup and counts in closed how often its closing
// callback runs. Windows take time to come and go, so tests step frames before they look at the
// result.
class StoreWindowTest : public StoreTest {
protected:
    int closed = 0;

    StoreWindowTest()
    {
        // These two hooks let each world step advance the tweens and lay out the screen; the frame
        // counts in the tests rely on them.
        world.phases.motion = advanceTweens;
        world.phases.layout = layOutAll;
        buildTogether([] { addWindowRoot(SceneObject::create("Canvas")); });
        openStore(false, [this] { closed++; });
        frames(30);
    }
    // A store that is still open closes while there is a player, as it does when the app quits.
    ~StoreWindowTest() override
    {
        if (auto* store = findObject<LVStoreProxy>()) store->object().destroy();
    }
    // As if the network had been looked for.
    void press(const std::string& id, bool connected = true)
    {
        // Hands the outcome of the network check straight to the item. An id that no item has
        // presses nothing and raises no error.
        for (const auto& item : GameStoreUI::Instance()->packItems)
            if (item->purchasePack.InternalId == id) item->HandleConnectionClick(connected);
        frames(10);
    }
    std::vector<std::string> rows() const
    {
        std::vector<std::string> shown;
        // Hidden rows are skipped, so a row that is switched off shortens the list even if its
        // object remains.
        for (auto* row : GameStoreUI::Instance()->packItemsParent->children())
            if (row->activeInScene() && row->get<LVStoreItem>()) shown.push_back(row->name());
        return shown;
    }
    LVMessagePopup* message() const
    {
        auto* popup = findObject<LVMessagePopup>();
        // A popup on its way out still exists as an object, so it is counted as gone already.
        return popup && !isLeavingWindow(popup->object()) ? popup : nullptr;
    }
};

} // namespace

TEST_F(StoreWindowTest, SellsOnePackAtATimeAndLosesTheAdsRow)
{
    ASSERT_TRUE(GameStoreUI::IsShowing());
    const auto all = rows();
    ASSERT_GE(all.size(), 3u);
    EXPECT_EQ(all[1], "GoldenTicket");
    const int before = coins();
    press("id_credits4");
    press("id_credits1"); // the coins of the first are still on their way
    EXPECT_EQ(coins(), before + 2900);
    // Six seconds at 60 frames each, enough for the coins to land and the next press to count.
    // That one brings the total to 2900 + 240 = 3140.
    frames(360);
    EXPECT_EQ(rows().size(), all.size() - 1) << "whoever has bought sees no ads";
    press("id_credits1");
    EXPECT_EQ(coins(), before + 3140);
    GameStoreUI::Instance()->Close();
    frames(60);
    EXPECT_FALSE(GameStoreUI::Instance());
    EXPECT_EQ(closed, 1);
}

TEST_F(StoreWindowTest, LeadsBackToItselfAfterAFailure)
{
    // Without a connection the billing answer plays no part: the title asks for internet although
    // Fail is set. With one, the same press reaches the store and reports the failure.
    for (const bool connected : {false, true}) {
        Billing::instance().answer = Billing::Answer::Fail;
        press("id_credits4", connected);
        frames(60);
        EXPECT_FALSE(GameStoreUI::IsShowing());
        ASSERT_TRUE(message());
        EXPECT_EQ(message()->title->text(), connected ? "PURCHASE FAILED" : "INTERNET REQUIRED");
        // Answering the message must bring back the store it had replaced.
        message()->OnDialogClick(0);
        frames(60);
        EXPECT_TRUE(GameStoreUI::IsShowing());
        EXPECT_FALSE(message());
    }
}

TEST_F(StoreWindowTest, APendingPaymentIsToldOfAndHoldsUpNoOther)
{
    const int before = coins();
    Billing::instance().answer = Billing::Answer::Pending;
    press("id_credits1");
    frames(60);
    ASSERT_TRUE(message());
    EXPECT_EQ(message()->title->text(), "PAYMENT PENDING");
    message()->OnDialogClick(0);
    frames(60);
    Billing::instance().answer = Billing::Answer::Buy;
    press("id_credits4");
    // The pending pack is paid after another one was bought, and both must count: 2900 + 240.
    Billing::instance().payPending();
    frames(10);
    EXPECT_EQ(coins(), before + 2900 + 240);
}

TEST_F(StoreWindowTest, TheGoldenTicketComesAndGoes)
{
    // A failed ASSERT inside this lambda leaves only the lambda, and the test itself goes on.
    auto close = [&] {
        frames(10);
        ASSERT_TRUE(LVSubscriptionPopup::Instance());
        LVSubscriptionPopup::Instance()->ClosePopup();
        frames(60);
        EXPECT_FALSE(LVSubscriptionPopup::Instance());
    };
    findObject<LVSubscriptionButton>()->onClickButton(true);
    // The store stays open behind the popup and is merely made transparent, so its instance can be
    // used throughout.
    EXPECT_EQ(GameStoreUI::Instance()->object().get<CanvasGroup>()->alpha(), 0);
    close();
    EXPECT_EQ(GameStoreUI::Instance()->object().get<CanvasGroup>()->alpha(), 1);
    GameStoreUI::Instance()->Close();
    frames(60);
    // As after the daily bonus: nothing else closes the window, and others wait behind it.
    showWindow<LVSubscriptionWindowProxy>()->FromAutoPopup(false);
    close();
    // The popup shown without a store must also give up its place in the queue, or later windows
    // would never get their turn.
    EXPECT_FALSE(LVWindowManager::Instance()->HasQueuedWindows());
}
