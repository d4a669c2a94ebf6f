/*
 * Checks that a type which lists its members once can be written as JSON, read back, and reached
 * field by field as text. The sample player mixes plain members, a getter with a setter, a getter
 * alone and members of two bases, and its static function registers them in the order in which
 * they are written. The table built from that function serves the lookups by name, which also hand
 * back the marks attached to a field.
 */
#include "engine/base/json/fields.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"

namespace {

enum class Mode { Normal, Crossword };

// A mark is a plain struct of the user's own. The table carries it with the field and gives it
// back by its type, so Saved and Sent on one field stay apart.
struct Saved {
    std::string key;
    bool early = false;
};
struct Sent {
    std::string key;
};

struct Word {
    std::string text;
    // This default shows through when a word is read without a row: {"text": "A"} becomes {"A",
    // -1}.
    int row = -1;

    bool operator==(const Word&) const = default;
    static void fields(FieldList<Word>& field)
    {
        field("text", &Word::text);
        field("row", &Word::row);
    }
};

struct Named {
    virtual ~Named() = default;
    std::string title = "none";

    static void fields(FieldList<Named>& field) { field("title", &Named::title); }
};

struct Extra {
    char letter = 'x';
};

// Two bases that both hold data can't both begin where Player begins, so a field from a base has
// to be reached through a proper conversion of the pointer.
class Player : public Extra, public Named {
public:
    Decimal coins = 500;
    bool music = true;
    Mode mode = Mode::Normal;
    float speed = 1;
    std::vector<Word> words;
    std::map<Mode, int> best;
    DateTime since;
    std::optional<int> bonus;
    std::array<int, 3> goals{1, 2, 3};

    const int& level() const { return levelNow; }
    // Values below 1 are raised to 1. JSON is read through this setter too, so a level of -3 ends
    // as 1.
    void setLevel(int level) { levelNow = std::max(level, 1); }
    int count() const { return int(words.size()); }

    static void fields(FieldList<Player>& field)
    {
        // The base's fields go in at this point, which is why the title leads the written JSON.
        // Extra has no list of its own, so its letter is registered below as a member of Player.
        field.inherit<Named>();
        field("coins", &Player::coins, Saved{"player_credits", true}, Sent{"credits"});
        // One field may carry several marks of the same type; marks() returns both of these.
        field("level", &Player::level, &Player::setLevel, Saved{"player_level"}, Saved{"level_copy"});
        field("music", &Player::music);
        field("mode", &Player::mode);
        field("speed", &Player::speed);
        field("words", &Player::words);
        field("best", &Player::best);
        field("since", &Player::since);
        field("bonus", &Player::bonus);
        field("goals", &Player::goals);
        // Without a setter the field is written but can't be set. JSON that contains it still
        // reads back successfully.
        field("count", &Player::count);
        field("letter", &Player::letter);
    }

private:
    int levelNow = 1;
};

const FieldTable& table = fieldsOf<Player>();

}

TEST(Fields, ARecordReadsBackWhatItWrites)
{
    Player player;
    player.title = "Ann";
    player.coins = *Decimal::parse("12.5");
    player.setLevel(12);
    player.mode = Mode::Crossword;
    player.words = {{"CAT", 1}, {"ÑU", 2}};
    player.best = {{Mode::Crossword, 7}};
    player.since = DateTime(2026, 1, 31, 12);
    player.goals[2] = 9;
    player.letter = 'q';
    const Json json = toJson(player);
    // By default an enum value is written as its number, but as a map key by its name: mode is 1
    // while best has the key "Crossword". A whole float keeps its ".0", so it reads back as a
    // float.
    EXPECT_EQ(json.write(),
              R"({"title":"Ann","coins":12.5,"level":12,"music":true,"mode":1,"speed":1.0,)"
              R"("words":[{"text":"CAT","row":1},{"text":"ÑU","row":2}],"best":{"Crossword":7},)"
              R"("since":"2026-01-31T12:00:00Z","bonus":null,"goals":[1,2,9],"count":2,"letter":"q"})");
    EXPECT_EQ(toJson(player, EnumForm::Names)["mode"].toText(), "Crossword");
    for (const EnumForm form : {EnumForm::Numbers, EnumForm::Names}) {
        Player copy;
        EXPECT_TRUE(fromJson(*Json::parse(toJson(player, form).write()), copy));
        // Player has no comparison of its own, so the copy is compared through its JSON, in the
        // default form whichever form it was read from.
        EXPECT_EQ(toJson(copy), json);
    }
}

TEST(Fields, MissingMembersKeepTheirValuesAndWrongOnesAreSkippedWithALine)
{
    Player player;
    const LogCapture log;
    // Single members that can't be read don't make the whole reading fail. The result is false for
    // a value such as a plain text, which has no members at all.
    EXPECT_TRUE(fromJson(
        *Json::parse(R"({"coins": "many", "level": -3, "music": "FALSE", "mode": "crossword", "speed": null,
                                          "words": [{"text": "A"}, 5], "unknown": 1})"),
        player));
    EXPECT_EQ(player.coins, 500);
    EXPECT_EQ(player.level(), 1);
    EXPECT_FALSE(player.music);
    EXPECT_EQ(player.mode, Mode::Crossword);
    EXPECT_EQ(player.speed, 1);
    // The 5 is no word and is dropped, while its readable neighbour is kept.
    EXPECT_EQ(player.words, (std::vector<Word>{{"A", -1}}));
    EXPECT_TRUE(log.has(LogLevel::Warning, "Player: coins can't be read from \"many\""));
    EXPECT_EQ(log.count(LogLevel::Warning), 2u);
    EXPECT_FALSE(fromJson(Json("text"), player));
}

TEST(Fields, CarryMarksAndTextsForWhoeverStoresThem)
{
    Player player;
    player.words = {{"A", 0}};
    // An unknown name gives null, so following the pointer without a check relies on the field
    // being registered. A mark that a field lacks is null as well.
    const Field& coins = *table.find("coins");
    EXPECT_EQ(coins.mark<Saved>()->key, "player_credits");
    EXPECT_EQ(coins.mark<Sent>()->key, "credits");
    EXPECT_EQ(table.find("level")->marks<Saved>().size(), 2u);
    EXPECT_EQ(table.find("music")->mark<Saved>(), nullptr);
    EXPECT_TRUE(table.find("title")->inherited());
    EXPECT_EQ(table.find("missing"), nullptr);

    const struct {
        const char* field;
        FieldKind kind;
        const char *text, *other;
    } cases[] = {
        {"coins", FieldKind::Other, "500", "7.25"},
        {"level", FieldKind::Whole, "1", "12"},
        {"music", FieldKind::Other, "True", "False"},
        {"mode", FieldKind::Other, "Normal", "Crossword"},
        {"speed", FieldKind::Float, "1", "0.5"},
        {"words", FieldKind::Collection, R"([{"text":"A","row":0}])", "[]"},
        {"since", FieldKind::Other, "01/01/0001 00:00:00", "01/31/2026 12:00:00"},
        {"title", FieldKind::Other, "none", "[1]"},
    };
    // The rows share one player: each reads the text of its field first, then replaces the value.
    // The title's "[1]" must stay plain text and not be taken for JSON.
    for (const auto& c : cases) {
        const Field& field = *table.find(c.field);
        EXPECT_EQ(field.kind(), c.kind) << c.field;
        EXPECT_EQ(field.text(&player), c.text);
        EXPECT_TRUE(field.setText(&player, c.other)) << c.field;
        EXPECT_EQ(field.text(&player), c.other);
    }
    EXPECT_FALSE(table.find("count")->set(&player, 5));
}
