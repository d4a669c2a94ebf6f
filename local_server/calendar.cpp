#include "calendar.h"

namespace game_server {

namespace {

struct Round {
    long long number, start, end;
};

Round roundAt(long long time)
{
    constexpr long long day = 86400, week = 7 * day, firstMonday = 4 * day;
    const long long weeks = (time - firstMonday) / week;
    const long long monday = firstMonday + weeks * week, friday = monday + 4 * day;
    return time < friday ? Round{2 * weeks, monday, friday} : Round{2 * weeks + 1, friday, monday + week};
}

// Where in their six turns the types are. The word-guessing game can play only the first and the last: the
// others need the letter wheel's board.
long long turnOf(const Round& round, const std::string& edition)
{
    if (edition == "Vorrowick") return round.number % 2 ? 5 : 0;
    return round.number % 6;
}

// The prizes run out some two and a half days after the player first sees them.
Json levelChallenge()
{
    const Json goal = {{"levels_required", 20},
                       {"reward", 225},
                       {"num_prizes_remaining", 90},
                       {"cd_min", 1800},
                       {"cd_max", 3000}};
    return {{"economy", {{"num_winners", 100}, {"buckets", {{"BUCKET", goal}}}}}};
}

// No "base_url": the app would keep it for the whole round, and the companion has another port at each start.
// Without one it asks for the pictures where it asks for all content.
Json puzzleCollection(const Round& round)
{
    Json words = Json::array();
    for (const char* place : {"valley", "ridge", "meadow", "summit", "glen", "moor"})
        words.push_back(place + std::to_string(round.number));
    return {{"economy", {{"reward", 100}, {"puzzles", words}}}, {"puzzles", {{"completed", Json::array()}}}};
}

// The made-up members of both clubs find crowns all the time. Those of the rival find a few more, so that the
// player's own decide.
Json crownClash(const Round& round, long long time)
{
    const char* const rivals[] = {"The Bookends", "Comma Chameleons", "Ink & Ivy", "Early Words",
                                  "Last Pages"};
    const long long turn = round.number / 6, hours = (std::min(time, round.end) - round.start) / 3600;
    const long long ours = hours * 5, theirs = ours + hours * (2 + turn % 3) / 12;
    return {{"economy",
             {{"base_reward", 20},
              {"crown_threshold_rewards", {{"10", 25}, {"20", 50}, {"30", 100}, {"40", 250}, {"50", 500}}},
              {"pays_pool", true}}},
            {"match",
             {{"status", "created"},
              {"capacity", 10},
              {"crowns", ours},
              {"opponent",
               {{"name", rivals[turn % 5]}, {"crowns", theirs}, {"capacity", 10}, {"avatar", turn % 12}}}}}};
}

}

Json eventOf(const std::string& type, const Json& data)
{
    return {{"id", 7},
            {"timestamp", 1},
            {"start", -60},
            {"end", 86400},
            {"expire", 90000},
            {"type", type},
            {"name", type},
            {"enable", true},
            {"dlc", nullptr},
            {"in_expire_interval", false},
            {"data", data.is_null() ? data : Json(data.dump())}};
}

Json eventOfTheDay(long long time, const std::string& edition)
{
    Round round = roundAt(time);
    const long long gone = round.end; // the app shows one event at a time: none may outlast its round
    Json event;
    switch (turnOf(round, edition)) {
    case 0:
        event = eventOf("LevelChallenge", levelChallenge());
        break;
    case 1:
        event = eventOf("SpeedChallenge", nullptr); // its stages come with the app
        break;
    case 2:
        round.end -= 86400; // the last day is for the result
        event = eventOf("CrownClashCvC", crownClash(round, time));
        break;
    case 3:
        event = eventOf("ExtraChapterRewards", nullptr); // and so does its multiplier
        break;
    case 4:
        event = eventOf("PuzzleCollection", puzzleCollection(round));
        break;
    default:
        event = eventOf("WildWordWeekend", {{"economy", {{"levels", 25}, {"award", 200}}}});
    }
    event.update({{"id", round.number},
                  {"timestamp", round.number},
                  {"start", round.start - time},
                  {"end", round.end - time},
                  {"expire", gone - time},
                  {"in_expire_interval", time >= round.end}});
    return event;
}

}
