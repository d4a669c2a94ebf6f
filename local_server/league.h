// The clubs, their members and seasons as the server keeps them. Clubs race in groups of fifteen; where
// players are too few, made-up clubs fill the group, whose members earn points and talk by themselves.
#pragma once

#include "game_server.h"

namespace game_server::leagues {

constexpr long long day = 86400;
constexpr int groupSize = 15, lowestTier = 15;
// Where new clubs begin, and the group there that always has clubs for a newcomer.
constexpr int firstTier = 13, openGroup = 1;
constexpr int anyTier = 0, anyGroup = 0;

extern const Json economy;

int number(const std::string& text);
std::string trimmed(const std::string& text);

// The exception that ends a request that names a club or a member that isn't there; the player is told why.
struct Refusal : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The leagues' logic on the server. It is made for one request, during which it has the documents to itself.
class League {
public:
    explicit League(GameServer& server);

    Json season;

    // Null for one that never was, or that all have left.
    Json findClub(int id) const;
    Json findMember(int id) const;
    Json club(int id) const;
    Json member(int id) const;
    std::vector<Json> clubs() const;
    Json memberOf(const std::string& user); // made at the first sight
    static Json newMember(int id, const std::string& name);
    void put(const Json& record);

    Json foundClub(const Json& wishes, Json& founder);
    void enter(Json& club, Json& who, long long at = now());
    void leave(Json& who);
    void turnDown(Json& club, Json& who);
    // Made-up people find a player's club over its first days. They come in, or ask to where that is needed.
    void receiveVisitors(Json& club);

    // Records as the app knows them.
    Json shown(Json member) const;
    Json shownClub(const Json& club) const;
    std::vector<Json> ranking(int tier = anyTier, int group = anyGroup) const; // the best first
    std::vector<Json> memberships(const Json& club) const;
    Json requests(const Json& club) const;
    // A reply tells its reader how they stand, so that they learn when they were let in, promoted or removed.
    Json withMyself(Json reply, const Json& me) const;

    Json person(const Json& club, size_t place) const;
    bool isPlayed(const Json& club) const; // by anybody at all

    // What the made-up members say: soon, or after a long silence.
    void welcome(Json& club) const;
    void answer(Json& club) const;
    void keepTalking(Json& club);
    static void write(Json& club, const Json& who, const std::string& text);
    static void note(Json& club, const Json& who, const std::string& what, int coins = 0,
                     long long at = now());
    // In the language and at the time of their reader.
    Json chat(const Json& club, const Json& reader) const;
    Json log(const Json& club, const Json& reader) const;
    std::string languageOf(const std::string& user) const;

    static Json seasonRewards(int tier);
    void endSeason(); // each player gets the result with the next hello

private:
    GameServer& server;
    Documents& documents = server.documents;
    std::lock_guard<std::recursive_mutex> guard{documents.lock};

    long long raceTime = now(); // up to when points are counted

    int next(const char* kind); // the number of the next club or group
    Json madeUpMember(int id) const;
    Json madeUpClub(int tier, int group);
    void dissolve(const Json& club);

    void beginSeason(long long start, long long end);
    void fillGroup(int tier, int group);
    double pace(const Json& club) const; // points a week, without those of players
    void setPace(const Json& club, double pointsAWeek);
    int points(const Json& member) const;
    Json described(Json club) const; // all but its rank
};
}
