/*
 * Turns random numbers into commands for a running game and watches the coins around each of them.
 * Everything that is sent goes through act(), which writes the command into the story, compares
 * the balance before and after, and passes the difference to the ledger. fumble() picks its
 * actions by chance, while finishLevel() plays on with the same two helpers, one that taps windows
 * out of the way and one that makes a good move. All choices are drawn from one seeded generator,
 * so an extra draw anywhere changes everything after it.
 */
#include "tests/played/careless_player.h"

#include "engine/base/values/text.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>

static bool holdsAny(const std::string& path, const std::vector<std::string>& parts)
{
    return std::any_of(parts.begin(), parts.end(), [&](const auto& part) { return contains(path, part); });
}

CarelessPlayer::CarelessPlayer(PlayedGame& game, unsigned seed, std::function<std::string()> progress)
    : game(game), ledger(game), chance(seed), progress(std::move(progress))
{}

// ------------------------------------------------------------------------------------------------- looking

int CarelessPlayer::coins() { return std::atoi(game.maybe("pref player_credits").c_str()); }

std::string CarelessPlayer::anywhere()
{
    // Drawn in a statement of its own, because C++ doesn't fix which operand of + is evaluated
    // first, and the same seed must give the same place with every compiler.
    const std::string x = std::to_string(below(size_t(width)));
    return x + "," + std::to_string(below(size_t(height)));
}

std::vector<CarelessPlayer::Thing> CarelessPlayer::inReach()
{
    std::vector<Thing> things;
    for (const std::string& line : split(game("touchable"), "\n", EmptyParts::Drop)) {
        const auto columns = split(line, "\t");
        // The whole path is searched, so avoiding a window also avoids what is inside it.
        if (!holdsAny(columns[0], avoided)) things.push_back({columns[0], columns[1]});
    }
    return things;
}

std::vector<std::string> CarelessPlayer::moves()
{
    return split(game.maybe("moves"), "\n", EmptyParts::Drop);
}

// -------------------------------------------------------------------------------------------------- acting

void CarelessPlayer::act(const std::string& command)
{
    const int before = coins();
    // A new level counts as begun once its board has moves. Say playedAt is "at 4" and the win
    // makes it "at 5": while no moves are there, playedAt stays behind and `won` below is true.
    // With the first moves of level 5 it catches up.
    if (const std::string now = progress(); now != playedAt && (playedAt.empty() || !moves().empty()))
        playedAt = now;
    const bool won = progress() != playedAt;
    // Noted before it is sent, so that a command that brings the program down is in the story too.
    told += command + "\n";
    game.tries(command);
    account(command, before - coins(), won);
}

void CarelessPlayer::account(const std::string& command, int paid, bool won)
{
    // Waiting and resizing are no touches. Keys, pause and resume count as such.
    const bool touched = !command.starts_with("step") && !command.starts_with("resize");
    // The ledger wants the rise of the balance, so the sign is turned: 30 coins spent are entered
    // as -30.
    ledger.enter(-paid, touched, progress());
    if (paid <= 0) return;
    EXPECT_TRUE(touched) << paid << " coins went by themselves";
    // The next level may have begun under the finger; and the pets of a won level are swapped for coins.
    EXPECT_FALSE(won && moves().empty() && !game.shows("SWAP"))
        << paid << " coins went for a level that is won";
}

// A board's many cells count as one thing.
void CarelessPlayer::tapAnything()
{
    std::map<std::string, std::vector<std::string>> kinds;
    for (const Thing& thing : inReach()) {
        std::string kind = thing.path;
        // Without their digits, Cell12 and Cell7 fall into one kind.
        std::erase_if(kind, [](char c) { return c >= '0' && c <= '9'; });
        if (kind.size() > 2 && kind[kind.size() - 2] == '/') kind.pop_back(); // a letter
        kinds[kind].push_back(thing.place);
    }
    if (kinds.empty()) return;
    // First a kind is drawn and then one of its places. With 60 cells and one button in reach, the
    // button is tapped about every second time and not once in 61.
    const auto& places = std::next(kinds.begin(), long(below(kinds.size())))->second;
    act("tap " + anyOf(places));
}

void CarelessPlayer::resize()
{
    constexpr std::pair<int, int> sizes[] = {{270, 480}, {200, 480}, {640, 360}, {270, 560}, {400, 400}};
    // Blind touches are drawn from these two from now on, so they stay inside the new window.
    std::tie(width, height) = anyOf(sizes);
    act("resize " + std::to_string(width) + " " + std::to_string(height));
    act("step");
}

// The taps of one word or number belong together, as do a press and its release.
bool CarelessPlayer::makeMove()
{
    const auto next = moves();
    if (next.empty()) return false;
    for (const std::string& move : next) {
        act(move);
        // What follows a swipe in the list was read from the board before it, so the turn ends
        // here.
        if (move.starts_with("swipe")) break;
    }
    return true;
}

void CarelessPlayer::fumble(int actions)
{
    constexpr const char* waits[] = {"0.02", "0.05", "0.1", "0.2", "0.3", "0.45", "0.7", "1.5"};
    constexpr const char* keys[] = {"Escape", "Space", "Tab"};
    // Stops at the first failure, which keeps the story short and its cause near the end.
    for (; actions > 0 && !testing::Test::HasFailure(); actions--) {
        // Out of 100, 12 play on towards the end of the level, 18 make one move, 15 deal with
        // windows, 33 tap something in reach, 8 touch blindly, 5 press a key, 6 resize and 3 put
        // the app away.
        const size_t whim = below(100);
        if (whim < 12) {
            // Straight on to the end of the level, where much is in motion.
            const std::string start = progress();
            for (int turn = 0; turn < 40 && progress() == start && !leadOn() && makeMove(); turn++)
                if (progress() == start) pause();
        } else if (whim < 30) {
            makeMove();
        } else if (whim < 45) {
            leadOn();
        } else if (whim < 78) {
            tapAnything();
        } else if (whim < 86 && game.shows("QUIT")) {
            // This uses up an action, but skips the wait at the end of the loop.
            continue; // no blind touches here
        } else if (whim < 83) {
            act("tap " + anywhere());
        } else if (whim < 86) {
            const std::string from = anywhere();
            act("swipe " + from + " " + anywhere());
        } else if (whim < 91) {
            act(std::string("key ") + anyOf(keys));
        } else if (whim < 97) {
            resize();
        } else {
            for (const char* command : {"pause", "step 0.2", "resume"}) act(command);
        }
        act(std::string("step ") + anyOf(waits));
    }
}

// --------------------------------------------------------------------------------------- playing properly

// Taps what stands between the player and the board. Whether there was any such thing.
bool CarelessPlayer::leadOn()
{
    for (const std::string piece : {"Break Piece", "Fill Piece"}) {
        // In half of the cases the piece isn't placed, and the taps below get their turn.
        if (!game.shows(piece) || below(2) == 0) continue; // or it is put away again
        act("swipe \"" + piece + "\" " + anywhere());
        return true;
    }
    std::vector<std::string> onward, others;
    // Pickers and some tutorials leave in reach just what they want tapped.
    const bool picking = game.shows("Hint Picker") || (game.shows("FTUXDemoWindow") && moves().empty());
    for (const Thing& thing : inReach()) {
        const std::string name = toUpper(thing.path.substr(thing.path.rfind('/') + 1));
        const bool over = picking || holdsAny(thing.path, {"Shown In Turn", "Store Canvas", "Shelter",
                                                           "Lifted/Break", "Lifted/Fill"});
        // These may be part of a longer name, whereas OK and PLAY must be the whole of it, as they
        // would also be found in BOOK or PLAYER.
        if (holdsAny(name, {"CONTINUE", "COLLECT", "CLOSE", "NO THANKS", "NEXT LEVEL", "ADOPT", "CONFIRM",
                            "TRY AGAIN", "APPRENTICE", "TAP TO END", "RESUME"}) ||
            name == "OK" || name == "PLAY")
            onward.push_back(thing.place);
        else if (over && !holdsAny(name, {"HOME", "SKIP", "MENU", "COINLABEL"}))
            others.push_back(thing.place);
    }
    if (onward.empty() && others.empty()) return false;
    // The other things in a window are tapped only when nothing in reach leads onward.
    act("tap " + anyOf(onward.empty() ? others : onward));
    return true;
}

bool CarelessPlayer::finishLevel()
{
    act("step 3");
    // Read after the three seconds, so that a win still under way from the fumbling isn't taken
    // for this one.
    const std::string start = progress();
    for (int turn = 0; turn < 400 && !testing::Test::HasFailure(); turn++) {
        if (progress() != start) return true;
        // Windows go first. A move is made when there are none, and when a window was tapped or no
        // move exists the game gets 0.7 seconds.
        if (!leadOn() && makeMove())
            pause();
        else
            act("step 0.7");
    }
    return false;
}
