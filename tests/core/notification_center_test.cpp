/*
 * Checks the bus through which components hear of events by name. Listeners write what reaches
 * them into one shared list, cleared by the fixture, and the cases compare its order. Most of them
 * change the observers while a post is under way, by giving a listener an action that runs inside
 * its own receiver.
 */
#include "core/notification_center.h"

#include "engine/scene/scene.h"
#include "engine/scene/world.h"

#include <gmock/gmock.h>

namespace {
using testing::ElementsAre;

std::vector<std::string> heard;

struct Listener : Component {
    std::function<void()> then;
    void receivers(Receivers& on) override
    {
        on("Ring", &Listener::Ring);
        on("OnPaid", &Listener::OnPaid);
    }
    void Ring()
    {
        heard.push_back(name());
        if (then) then();
    }
    void OnPaid(const Notification& notification)
    {
        // Null both when the entry is absent and when it has another type, so the text "five" is
        // heard as a question mark.
        auto* coins = notification.get<int>("coins");
        heard.push_back(notification.name + " " + (coins ? std::to_string(*coins) : "?") +
                        (notification.sender ? " by " + notification.sender->name() : ""));
    }
};

struct Bus : testing::Test {
    World world;
    NotificationCenter::Default center = NotificationCenter::DefaultCenter();
    Bus() { heard.clear(); }
    Listener& listener(const std::string& name, bool observes = true)
    {
        auto& made = SceneObject::create(name).add<Listener>();
        if (observes) center.AddObserver(made, "Ring");
        return made;
    }
    void ring() { center.PostNotification(nullptr, "Ring"); }
};
} // namespace

TEST_F(Bus, CallsObserversInOrderWithTheNotification)
{
    auto& a = listener("a");
    auto& b = listener("b");
    center.AddObserver(a, "Ring"); // a second time changes nothing
    center.AddObserver(b, "OnPaid");
    ring();
    center.PostNotification(&a, "OnPaid", {{"coins", 5}});
    center.PostNotification(nullptr, "OnPaid", {{"coins", std::string("five")}});
    center.PostNotification(nullptr, "Nobody");
    EXPECT_THAT(heard, ElementsAre("a", "b", "OnPaid 5 by a", "OnPaid ?"));
}

TEST_F(Bus, WalksALiveList)
{
    auto& a = listener("a");
    auto& b = listener("b");
    listener("c");
    auto& late = listener("late", false);
    // Leaving during a post makes the next one miss it; joining takes part at once.
    a.then = [&] { center.RemoveObserver(a, "Ring"), center.AddObserver(late, "Ring"); };
    ring();
    // Removing a moves b into the place just visited, so the walk goes on with c. The added one
    // stands at the end of the same list and is still reached.
    EXPECT_THAT(heard, ElementsAre("a", "c", "late"));
    heard.clear();
    b.object().destroy();
    ring();
    // The destroyed b is passed over without having been removed.
    EXPECT_THAT(heard, ElementsAre("c", "late"));
}

TEST_F(Bus, ANewListIsNotSeenByAPostUnderWay)
{
    auto& a = listener("a");
    auto& b = listener("b", false);
    a.then = [&] {
        center.RemoveObserver(a, "Ring");
        // Removing the last observer drops the whole list, so the next AddObserver makes a new one
        // that the running post doesn't walk.
        EXPECT_FALSE(center.get()->hasEntry("Ring"));
        center.AddObserver(b, "Ring");
    };
    ring();
    EXPECT_THAT(heard, ElementsAre("a"));
    ring();
    EXPECT_THAT(heard, ElementsAre("a", "b"));
}

TEST_F(Bus, SurvivesSceneLoadsAndIsAlone)
{
    static SceneEntry street{"Street", -1, [] {}};
    auto& other = SceneObject::create("Other").add<NotificationCenter>();
    // A second centre destroys itself and the first stays in charge.
    EXPECT_TRUE(other.object().destroyed());
    Scenes::load("Street");
    world.step(0.02f);
    EXPECT_EQ(center.get(), NotificationCenter::DefaultCenter().get());
    listener("a");
    world.quit();
    // After the world has quit no centre is made anew, and the handle kept from before can still
    // be used for a post.
    EXPECT_FALSE(NotificationCenter::DefaultCenter());
    ring(); // does nothing
    EXPECT_THAT(heard, ElementsAre());
}
