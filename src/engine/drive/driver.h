#pragma once

#include "engine/scene/scene_object.h"
#include "engine/scene/search.h"

#include <functional>
#include <ostream>
#include <string>
#include <vector>

// The test driver: it plays the running app as a person would, but by commands. It finds what is on the
// screen by its name or text, and presses, drags and releases it through the ordinary input. A target is
// "TEXT" (an object's name or shown text), "PATH/TEXT", either with "#2" for the second, or "X,Y" in pixels
// from the top left.
//
// Each function tells in words why it failed, and gives an empty text when all is well.
class Driver {
public:
    using Failure = std::string;

    // Lets one frame of 1/60 s pass. Whoever owns the engine says how.
    std::function<void()> frame;

    void step(double seconds);
    Failure wait(const std::string& target, double seconds = 10);
    Failure tap(const std::string& target);
    Failure swipe(const std::vector<std::string>& targets);
    Failure press(const std::string& target);
    Failure move(const std::string& target, double seconds = 0);
    Failure release();

    // Every active object whose name or text holds `text`, a line each: path, text, picture, colour, alpha,
    // enabled, rectangle, centre; separated by tabs.
    static std::string find(const std::string& text);
    static std::string tree(const std::string& name = {});

private:
    struct Place {
        Vec2 pixel; // from the top left
        Failure failure;
    };
    static Place locate(const std::string& target);
    static Place reach(const std::string& target); // also checks that it can be touched
    Vec2 pointer;
};

// The interface of a game's solver: it says which moves lead on to winning, as commands of the test driver,
// such as "swipe T E A". Each game has one, a component in its folder debug/.
struct MoveTeller {
    virtual ~MoveTeller() = default;
    virtual std::vector<std::string> winningMoves() = 0;
};

// The list of the solvers; TellerOn adds one.
struct TellerEntry {
    enum class Turn { First, Any };
    TellerEntry(void (*attach)(), Turn turn);
    static MoveTeller* find(); // of what is being played; none if nothing is
};
// Adds a game's solver. It is put beside a component of the game when the driver first asks for moves:
//     static const TellerOn<GamePlay, WinningMoves> teller;
// One that speaks for other solvers too takes the first turn.
template <class Host, class Teller> struct TellerOn : TellerEntry {
    explicit TellerOn(Turn turn = Turn::Any) : TellerEntry(attach, turn) {}
    static void attach()
    {
        for (Host* host : findObjects<Host>()) host->object().template getOrAdd<Teller>();
    }
};
// The target that is the middle of this object, for moves over things that share a name.
std::string pointOn(const SceneObject& object);

// A command that a part of the app adds to the test driver, for example to set the answer of a stand-in:
//     static DriveCommand video{"video", "done|skipped|none: how the next video ends", run};
struct DriveCommand {
    // Gets the words behind the command, prints what it has to say, and gives the reason of a failure.
    using Run = std::function<std::string(const std::vector<std::string>& words, std::ostream& out)>;
    DriveCommand(std::string name, std::string help, Run run);
    static std::vector<const DriveCommand*>& all();

    std::string name, help;
    Run run;
};
