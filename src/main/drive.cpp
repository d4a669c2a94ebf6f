// Plays the game without a screen, by commands from standard input. Each prints its result, then "ok" or
// "error: WHY".
#include "app/start/launch.h"
#include "debug/drive/kept_back.h"
#include "engine/audio/audio.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/drive/driver.h"
#include "engine/engine.h"
#include "engine/net/http.h"
#include "engine/storage/preferences.h"
#include "engine/storage/protected_entries.h"
#include "engine/ui/input.h"

#include <SDL.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <map>
#include <mutex>
#include <thread>

namespace {

// One fixed step for both the world and the clock, so a run doesn't depend on the speed of the
// machine.
constexpr float frameTime = 1.f / 60;

// What Session::run knows by itself; parts of the app add more.
constexpr const char* ownCommands =
    "set KEY VALUE: a preference with which the game starts; before all other commands\n"
    "step [SECONDS]: lets the game go on, without a number by one frame\n"
    "wait TARGET [SECONDS]: lets it go on until the target is there, for 10 seconds or as many as named\n"
    "tap TARGET: a TEXT or name on the screen, PATH/TEXT, TEXT#2 for the second, or X,Y in pixels\n"
    "swipe TARGET...: from one to the next\n"
    "press TARGET, move TARGET [SECONDS], release: the parts of a touch\n"
    "key NAME: such as Escape or Control+A\n"
    "type TEXT\n"
    "find TEXT: where it is on the screen: path, text, picture, colour, alpha, enabled, rectangle, centre\n"
    "tree [NAME]: the same of all objects, or of one and those below it\n"
    "moves: the commands that win what is being played\n"
    "shot FILE.png: the picture of the screen\n"
    "pref KEY: a stored preference\n"
    "log: what was logged since the last time\n"
    "sounds: what was played since the last time\n"
    "now 2026-01-31T12:00:00Z: sets the clock\n"
    "patience SECONDS: how long the game stands still for an answer of the server\n"
    "pause, resume: as if another window were used meanwhile\n"
    "quit\n";

using Words = std::vector<std::string>;

// Words are parted by blanks; "two words" in quotes are one.
Words wordsOf(const std::string& line)
{
    // The flag open marks a word that has begun, even an empty one: "" in quotes gives an empty
    // word, while several blanks in a row give none. Quotes may stand inside a word, so a"b c"d
    // becomes ab cd. A quote that is never closed reaches to the end of the line.
    Words words;
    std::string word;
    bool quoted = false, open = false;
    for (char c : line) {
        if (c == '"') {
            quoted = !quoted;
            open = true;
        } else if (c == ' ' && !quoted) {
            if (open) words.push_back(word);
            word.clear();
            open = false;
        } else {
            word += c;
            open = true;
        }
    }
    // The last word has no blank after it to end it.
    if (open) words.push_back(word);
    return words;
}

// Holds one run of the game and carries out one line at a time. The engine is made late, by the
// first command that needs it, so that presets can still be gathered.
class Session {
public:
    explicit Session(Launch launch) : launch(std::move(launch)) {}

    // False ends the session.
    bool obey(const std::string& line)
    {
        const Words words = wordsOf(line);
        // An empty line is passed over without an answer, not even "ok".
        if (words.empty()) return true;
        if (words[0] == "quit") {
            // The engine is gone before "ok" is printed, so whoever reads the answer can rely on
            // that. endl also flushes, which a program waiting at the other end needs.
            engine.reset();
            std::cout << "ok" << std::endl;
            return false;
        }
        // An exception caught somewhere inside the game would otherwise go unnoticed. A higher
        // count after the command turns it into a failure, even if the command itself reported
        // success.
        const size_t swallowedBefore = swallowedCount();
        std::string failure = run(words[0], {words.begin() + 1, words.end()}, line);
        if (swallowedCount() > swallowedBefore) failure = "an exception was swallowed: " + lastSwallowed();
        // The engine may still be null here, after "set" or "help".
        const bool ended = engine && engine->world.quitRequested; // by its own button
        if (ended) engine.reset();
        std::cout << (failure.empty() ? "ok" : "error: " + failure) << std::endl;
        return !ended;
    }

private:
    Launch launch;
    std::vector<std::pair<std::string, std::string>> presets;
    std::unique_ptr<Engine> engine;
    Driver driver;
    // Starts at the present count, so "log" leaves out what was logged before the session.
    size_t logRead = logCount();
    // How long the game stands still for an answer, which then comes in the same frame on every machine.
    std::chrono::duration<double> patience{0};
    // Kept over several frames while answers are due, so patience is spent once for the whole wait
    // and not again in each frame.
    std::optional<std::chrono::steady_clock::time_point> waitingSince;
    // Locked from the start and released only within frame(), so that answers can come in only at
    // that point.
    std::unique_lock<std::mutex> noAnswers{networkAnswers};

    // Does its work once. The order matters: the presets are written when the engine exists but
    // before launch.start(), so the game finds them when it starts.
    void begin()
    {
        if (engine) return;
        launch.prepare();
        engine = std::make_unique<Engine>(Engine::Options{.data = launch.data,
                                                          .title = "drive",
                                                          .width = static_cast<int>(launch.size.x),
                                                          .height = static_cast<int>(launch.size.y),
                                                          .hidden = true,
                                                          .seed = launch.seed});
        // The driver moves time through frame() as well, so its waits and touches follow the same
        // rules. The lambda holds this, so the session must not be moved afterwards.
        driver.frame = [this] { frame(); };
        for (const auto& [key, value] : presets) {
            // A value that reads as a whole number is stored as one, others as text; the game must
            // ask for it by the same type.
            if (auto whole = parseInt(value))
                preferences().setInt(key, *whole);
            else
                preferences().setText(key, value);
        }
        launch.start(*engine);
    }

    // As fast as it goes, but at the pace of the world while something outside is waited for.
    void frame()
    {
        if (engine->world.quitRequested) return;
        const auto began = std::chrono::steady_clock::now();
        // The clock moves by the same step as the world: 60 frames make one second in both,
        // however long they really take.
        advanceSystemTime(TimeSpan::seconds(frameTime));
        keepUnaskedWindowsBack();
        engine->frame(frameTime);
        if (networkJobs == 0) {
            waitingSince.reset();
            return;
        }
        // With a patience of 2 seconds, an answer that takes half a second holds this frame for
        // that long and is there for the next. One that takes 5 seconds holds it for 2; after
        // that, frames go on at no less than 1/60 second each until it comes.
        if (!waitingSince) waitingSince = std::chrono::steady_clock::now();
        noAnswers.unlock();
        do { // at least once: the frame may have taken longer than its time
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        } while (networkJobs > 0 && std::chrono::steady_clock::now() < *waitingSince + patience);
        if (networkJobs > 0)
            std::this_thread::sleep_until(began + std::chrono::duration<double>(frameTime));
        else
            waitingSince.reset();
        // Taken again before the next engine frame, so no answer can come in the middle of one.
        noAnswers.lock();
    }

    // Gives an empty text for success, otherwise the reason that obey() prints after "error: ".
    std::string run(const std::string& command, const Words& words, const std::string& line)
    {
        // "set" and "help" are dealt with before begin(), so they don't start the game. All others
        // do, even an unknown one.
        if (command == "set") {
            if (engine) return "set comes before all other commands";
            if (words.size() != 2) return "set KEY VALUE";
            presets.emplace_back(words[0], words[1]);
            return {};
        }
        if (command == "help") {
            std::cout << ownCommands;
            for (const auto* each : DriveCommand::all()) std::cout << each->name << ' ' << each->help << '\n';
            return {};
        }
        begin();
        const std::string first = words.empty() ? "" : words[0];
        auto needs = [&](size_t count) {
            return words.size() < count ? command + " needs more" : std::string();
        };
        // A number that is missing or can't be read gives the default: "wait Play abc" waits up to
        // 10 seconds.
        auto number = [&](size_t place, double otherwise) {
            return words.size() > place ? parseDouble(words[place]).value_or(otherwise) : otherwise;
        };

        if (command == "step") {
            driver.step(number(0, frameTime));
        } else if (command == "wait") {
            return needs(1).empty() ? driver.wait(first, number(1, 10)) : needs(1);
        } else if (command == "patience") {
            patience = std::chrono::duration<double>(number(0, 0));
        } else if (command == "now") {
            const auto time = DateTime::parse(first);
            if (!time) return "now needs a time such as 2026-01-31T12:00:00Z";
            setSystemTime(*time);
        } else if (command == "find") {
            std::cout << Driver::find(line.size() > 5 ? wordsOf(line).at(1) : "");
        } else if (command == "tree") {
            std::cout << Driver::tree(first);
        } else if (command == "tap") {
            return needs(1).empty() ? driver.tap(first) : needs(1);
        } else if (command == "swipe") {
            return driver.swipe(words);
        } else if (command == "press") {
            return needs(1).empty() ? driver.press(first) : needs(1);
        } else if (command == "move") {
            return needs(1).empty() ? driver.move(first, number(1, 0)) : needs(1);
        } else if (command == "release") {
            return driver.release();
        } else if (command == "key") {
            std::vector<Key> keys; // Control+Shift+Left: all but the last are held meanwhile
            // All names are checked before any key goes down, so a wrong one leaves nothing
            // pressed.
            for (const std::string& name : split(first, "+")) {
                keys.push_back(Input::keyNamed(name));
                if (keys.back() == Key::None) return "there is no key " + name;
            }
            for (const Key key : keys) Input::key(key, true);
            // One frame with the keys down and one after their release, so the game sees both
            // states.
            frame();
            for (const Key key : keys) Input::key(key, false);
            frame();
        } else if (command == "type") {
            // Takes the raw line after "type ", so quotes and double blanks are typed as they
            // stand. The limit keeps substr() from throwing for a bare "type", which has only four
            // characters.
            Input::type(line.substr(std::min(line.size(), size_t(5))));
            frame();
        } else if (command == "pref") {
            return printPreference(first);
        } else if (command == "moves") {
            auto* teller = TellerEntry::find();
            if (!teller) return "nothing here can tell";
            for (const auto& move : teller->winningMoves()) std::cout << move << '\n';
        } else if (command == "sounds") {
            for (const auto& clip : clipsPlayed()) std::cout << clip << '\n';
        } else if (command == "log") {
            for (const auto& entry : logSince(logRead))
                std::cout << (entry.level == LogLevel::Error     ? "error: "
                              : entry.level == LogLevel::Warning ? "warning: "
                                                                 : "")
                          << entry.text << '\n';
            // Moves the mark on, so the next "log" begins after these entries.
            logRead = logCount();
        } else if (command == "shot") {
            // Asks for a drawn picture in the coming frame; the game therefore moves on by one
            // frame with each shot.
            engine->world.needsDrawing = true;
            frame();
            if (first.empty() || !engine->display.savePng(first))
                return "the picture can't be written to " + first;
        } else if (command == "pause") {
            // Focus goes before the pause begins, and "resume" undoes the two in reverse order.
            engine->world.focus(false);
            engine->world.pause(true);
        } else if (command == "resume") {
            engine->world.pause(false);
            engine->world.focus(true);
        } else {
            // Searched last, so a command of the app that shares a name with one above is never
            // reached.
            for (const auto* each : DriveCommand::all())
                if (each->name == command) return runOwn(*each, words);
            return "there is no command " + command;
        }
        return {};
    }

    // What a command needs of the game may not be there yet.
    static std::string runOwn(const DriveCommand& command, const Words& words)
    {
        // Turns an exception into the command's error text, so the session goes on with the next
        // line.
        try {
            return command.run(words, std::cout);
        } catch (const std::exception& fault) {
            return fault.what();
        }
    }

    // Protected ones are shown in the clear.
    static std::string printPreference(const std::string& key)
    {
        const auto entry = preferences().all().find(key);
        if (entry == preferences().all().end()) return "there is no preference " + key;
        if (const auto* whole = std::get_if<int>(&entry->second))
            std::cout << *whole << '\n';
        else if (const auto* real = std::get_if<float>(&entry->second))
            std::cout << toText(*real) << '\n';
        else
            std::cout << vault()
                             .open(key, std::get<std::string>(entry->second))
                             .value_or(std::get<std::string>(entry->second))
                      << '\n';
        return {};
    }
};

} // namespace

int main(int count, char** words)
{
    // The last argument, 0, keeps a driver that is already set in the environment; otherwise sound
    // goes to SDL's dummy driver.
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    auto launch = Launch::parse(count, words);
    const bool asked = launch && launch->help;
    // The same text serves a request for help, on standard output with exit code 0, and wrong
    // arguments, on standard error with 2.
    if (asked || !launch || !launch->rest.empty()) {
        (asked ? std::cout : std::cerr)
            << "build/drive [--edition NAME] [OPTIONS], then commands on standard input; help lists them\n"
            << Launch::options();
        return asked ? 0 : 2;
    }
    // Stays empty if a data folder was named, and so only a folder made here is removed at the
    // end.
    std::filesystem::path temporary;
    if (launch->data.empty()) {
        // mkdtemp() writes the final name into this array, so it can't be a constant.
        char name[] = "/tmp/lorvane-drive-XXXXXX";
        launch->data = temporary = mkdtemp(name);
    }
    if (!launch->claimDataFolder()) return 1;
    // A fixed seed unless one was given, so that the same commands lead to the same game.
    if (!launch->seed) launch->seed = 1;
    {
        // The block ends the session, and with it the engine, before its data folder is removed
        // below.
        Session session(std::move(*launch));
        for (std::string line; std::getline(std::cin, line) && session.obey(line);) {}
    }
    if (!temporary.empty()) std::filesystem::remove_all(temporary);
}
