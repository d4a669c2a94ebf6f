/*
 * Gives the conformance tests their common form: a table of rules, an Actor that reports its
 * hooks, and a macro that makes a test of each rule. The test empties the shared string told, runs
 * the play in a new World and compares the string with the rule's. The comparison is made while
 * the World still exists, so hooks that run when it is taken down cannot change the result.
 * Helpers build actors and turn search results into short words.
 */
#pragma once

#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene.h"
#include "engine/scene/search.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

#include <cctype>
#include <map>

// What the engine promises, as a table: a rule, a short play that puts it to the test, and what must be told
// meanwhile, word by word.
struct Rule {
    // Also becomes the name of the test through ruleName(), so two rules in one table must differ
    // in their letters or digits, not just in punctuation.
    const char* promise;
    std::function<void(World&)> play;
    std::string told;
};
// GoogleTest finds this overload by the type of its argument and prints the promise where it would
// otherwise dump the bytes of the struct.
inline void PrintTo(const Rule& rule, std::ostream* out) { *out << rule.promise; }

// Shared by all actors and plays, so it must be emptied before each rule.
inline std::string told;
// An empty word still adds a space once something has been told. A check that answers "" therefore
// spoils the comparison instead of passing unnoticed.
inline void tell(const std::string& word) { told += (told.empty() ? "" : " ") + word; }

// Tells of the hooks it is asked to tell of, and does in them what the play says.
class Actor : public Component {
public:
    std::string tells; // "create enable …"
    // Scripts by hook name. They run whether or not tells lists the hook.
    std::map<std::string, std::function<void()>> does;
    Ref<Actor> partner;

    void onCreate() override { hook("create"); }
    void onEnable() override { hook("enable"); }
    void onDisable() override { hook("disable"); }
    void onFirstFrame() override { hook("first"); }
    void onFrame() override { hook("frame"); }
    void onLateFrame() override { hook("late"); }
    void onPhysicsStep() override { hook("physics"); }
    void onRectChanged() override { hook("rect"); }
    void onDestroy() override { hook("destroy"); }
    void onPause(bool paused) override { hook(paused ? "pause" : "back"); }
    void onFocus(bool focused) override { hook(focused ? "focus" : "blur"); }
    void onQuit() override { hook("quit"); }
    // The names under which send() finds these methods.
    void receivers(Receivers& on) override
    {
        on("Greet", &Actor::greet);
        on("Count", &Actor::count);
    }
    void greet() { tell(name() + ".greet"); }
    void count(int number) { tell(name() + "." + std::to_string(number)); }

    // Tells "name0" at once, "name1" after the first wait, and so on.
    Routine waits(std::vector<Routine::Wait> list)
    {
        tell(name() + "0");
        // The list is passed by value, so it lives in the coroutine and stays valid across the
        // waits. Two waits tell three words: name0, name1, name2.
        for (size_t i = 0; i < list.size(); i++) {
            co_await list[i];
            tell(name() + std::to_string(i + 1));
        }
    }
    // Waits for a whole inner routine, so "outer" comes after the last word of waits().
    Routine outer(std::vector<Routine::Wait> list)
    {
        co_await waits(list);
        tell("outer");
    }
    Routine after(Routine first)
    {
        co_await std::move(first);
        tell("after");
    }
    // There is no wait between step and "finished", so both belong to one frame. "too-far" is told
    // only if the routine is resumed once more, which shows whether a step that stops it has
    // worked.
    Routine runs(std::function<void()> step)
    {
        co_await nextFrame();
        step();
        tell("finished");
        co_await nextFrame();
        tell("too-far");
    }

private:
    void hook(const std::string& name)
    {
        // The spaces on both sides make whole words match, also at the start and end of tells. The
        // word is told before the script runs, so what the script causes comes after it.
        if ((" " + tells + " ").find(" " + name + " ") != std::string::npos) tell(this->name() + "." + name);
        auto script = does.find(name);
        // Calls a copy, so the script may replace itself or destroy this component while it is
        // running.
        if (script != does.end()) std::function(script->second)();
    }
};

// A subclass, and an interface that some components have.
struct Talent {
    // Not a Component itself, so finding it means looking at the actual type of each component.
    virtual ~Talent() = default;
};
class Star : public Actor, public Talent {};

// Makes an object with one actor. Building both steps together holds the hooks back until tells is
// set; otherwise create and enable would go unreported. Outside a larger build those two have run
// when this returns, so a script for them set on the result comes too late.
template <class T = Actor>
T& actor(const std::string& name, const std::string& tells = {}, SceneObject* parent = nullptr)
{
    T* made = nullptr;
    buildTogether([&] {
        made = &SceneObject::create(name, parent).add<T>();
        made->tells = tells;
    });
    return *made;
}

// Joins names without spaces, so the order of a result reads as one word, such as "bac".
template <class T> std::string names(const std::vector<T*>& found)
{
    std::string all;
    for (auto* one : found) all += one->name();
    return all;
}

// CONTRACT derives a class from this for each table, which gives each one a suite name of its own.
class Contract : public testing::TestWithParam<Rule> {};

// Each file holds one table; its rules run as tests named after the promises.
#define CONTRACT(table, rules)                                                                               \
    class table : public Contract {};                                                                        \
    TEST_P(table, Holds)                                                                                     \
    {                                                                                                        \
        told.clear();                                                                                        \
        {                                                                                                    \
            World world;                                                                                     \
            world.phases.motion = advanceTweens;                                                             \
            GetParam().play(world);                                                                          \
            EXPECT_EQ(told, GetParam().told) << GetParam().promise;                                          \
        }                                                                                                    \
    }                                                                                                        \
    INSTANTIATE_TEST_SUITE_P(Engine, table, testing::ValuesIn(rules), ruleName)

// Turns a promise into a name GoogleTest accepts, which may hold letters and digits but no spaces.
// Other characters are dropped and the next letter is made a capital: "a switched-off component"
// becomes "ASwitchedOffComponent".
inline std::string ruleName(const testing::TestParamInfo<Rule>& info)
{
    std::string name;
    bool starts = true;
    for (const char* c = info.param.promise; *c; c++) {
        // The cast is needed because isalnum and toupper are undefined for negative char values.
        if (std::isalnum(static_cast<unsigned char>(*c)))
            name += starts ? static_cast<char>(std::toupper(static_cast<unsigned char>(*c))) : *c;
        starts = !std::isalnum(static_cast<unsigned char>(*c));
    }
    return name;
}
