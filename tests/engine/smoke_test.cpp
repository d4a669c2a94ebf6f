/*
 * Checks the order of component hooks and routines by letting two Speakers, on a parent and its
 * child, write to one shared list. The test builds them, steps the world four times and compares
 * the whole list.
 */
#include "engine/scene/search.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

namespace {

std::vector<std::string> said;

class Speaker : public Component {
public:
    // A hook that ran before the test set the word would leave this mark in the list.
    std::string word = "?";
    void onCreate() override { said.push_back(word + " create"); }
    void onEnable() override { said.push_back(word + " enable"); }
    void onFirstFrame() override { startRoutine(talk()); }
    void onDisable() override { said.push_back(word + " disable"); }
    void onDestroy() override { said.push_back(word + " destroy"); }
    Routine inner()
    {
        co_await nextFrame();
        said.push_back(word + " inner");
    }
    Routine talk()
    {
        said.push_back(word + " first");
        // The outer routine goes on only when the inner one has ended, a frame later.
        co_await inner();
        said.push_back(word + " second");
        co_await seconds(0.1f);
        // Destroying its own object doesn't cut the routine off: "last" is still said, after the
        // disable hooks and before the destroy hooks.
        object().destroy();
        said.push_back(word + " last");
    }
};

} // namespace

TEST(World, RunsHooksAndRoutinesInOrder)
{
    said.clear();
    World world;
    buildTogether([] {
        auto& a = SceneObject::create("a");
        a.add("b").add<Speaker>().word = "b";
        a.add<Speaker>().word = "a";
    });
    EXPECT_EQ(findObjects<Speaker>().size(), 2u);
    for (int i = 0; i < 3; i++) world.step(0.05f);
    // The 0.1 second wait begins in the second step and is not over after the third, so the object
    // is still found; the fourth step destroys it, and b with it before b can say "last".
    Ref<SceneObject> a = findByName("a");
    world.step(0.05f);
    EXPECT_FALSE(a);
    EXPECT_EQ(said, (std::vector<std::string>{"a create", "a enable", "b create", "b enable", "a first",
                                              "b first", "a inner", "a second", "b inner", "b second",
                                              "a disable", "b disable", "a last", "a destroy", "b destroy"}));
}
