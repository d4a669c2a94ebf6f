#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// The real program, played as a person would: by touches on what is to be seen. It runs on its own, so that
// it can be killed at any moment and started again with what had reached the disk by then. An exception that
// the program swallows fails the test, and so does a program that hangs; a test that fails shows the end of
// the log.
//
//     PlayedGame game("Quendle");
//     game.tap("PLAY");
//     game.solve();
//     game.restart();
class PlayedGame {
public:
    enum class Pace {
        Patient,  // the game stands still while its server answers
        Impatient // it goes on, as it does for players: wait for what is to happen, never for a time
    };

    // The options are those of build/drive.
    explicit PlayedGame(const std::string& edition, std::vector<std::string> options = {},
                        Pace pace = Pace::Patient);
    ~PlayedGame();
    PlayedGame(const PlayedGame&) = delete;

    // A command of build/drive, and what it printed. A command that fails fails the test.
    std::string operator()(const std::string& command);
    bool tries(const std::string& command);        // one that may fail
    std::string maybe(const std::string& command); // what it printed; nothing if it failed
    bool shows(const std::string& text);
    void tap(const std::string& text); // as soon as it is there
    void solve();                      // makes the winning moves, one after the other, until none is left
    void restart();                    // a sudden end, and another start

private:
    std::vector<std::string> options;
    Pace pace;
    std::filesystem::path data;
    int process = 0, commands = -1, answers = -1;
    std::string unread; // of the answers

    void start();
    void kill();
    std::optional<std::string> readLine(std::string& failure);
    void printEndOfLog() const;
    std::string ask(const std::string& command, std::string& failure);
};
