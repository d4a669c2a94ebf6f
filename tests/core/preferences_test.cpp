/*
 * Checks how values reach the preferences and come back: plain entries, sealed ones, and records
 * whose fields say by marks where they are saved. The fixture points storage at an emptied
 * temporary folder and captures the log, as bad data is answered with a default or an empty list
 * plus, in several cases, a logged error. Many cases also read the raw entry, because its exact
 * text is part of what is being kept.
 */
#include "app/app.h"
#include "app/configs.h"
#include "core/storage/c_player_prefs.h"
#include "core/storage/easy_saver.h"
#include "core/storage/encodable_model.h"
#include "core/storage/player_prefs_x.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "levels/prefs.h"
#include "player/player.h"

#include <filesystem>
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct Prefs : testing::Test {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lorvane-test-prefs";
    LogCapture log;
    Prefs()
    {
        std::filesystem::remove_all(folder);
        useDataFolder(folder);
    }
    ~Prefs() override { std::filesystem::remove_all(folder); }
    bool hasError(const std::string& part) const { return log.has(LogLevel::Error, part); }
};
using PlainPrefs = Prefs;
using SealedPrefs = Prefs;
using Records = Prefs;

enum class Mood { Calm, Merry };

// A record with one field of each kind; its marks decide which saves and which exchange formats
// include a field.
struct Person : Encodable<Person> {
    int level = 12;
    float speed = 0.5f;
    bool awake = true;
    Mood mood = Mood::Merry;
    Decimal coins = *Decimal::parse("250.5");
    std::vector<std::string> words{"A", "B"};

    static void fields(FieldList<Person>& field)
    {
        // The true in SoftSaved puts the field into the lite save as well. HardSaved names its
        // entry in a dictionary. EncodeToSource gives the name used for the server and then the
        // one for the prefs store; with one name the field takes no part in the second.
        field("level", &Person::level, SoftSaved{"player_level", true}, HardSaved{"level"},
              EncodeToSource{"lv"});
        field("speed", &Person::speed, SoftSaved{"speed"}, SoftSaved{"speed_again"});
        field("awake", &Person::awake, SoftSaved{"awake"});
        field("mood", &Person::mood, SoftSaved{"mood"});
        field("coins", &Person::coins, SoftSaved{"coins"}, EncodeToSource{"cr", "credits"});
        field("words", &Person::words, SoftSaved{"words"}, HardSaved{"words"});
    }
};
// The same fields under another type, to show that Merge goes by the exact type.
struct OlderPerson : Person {};
} // namespace

TEST_F(PlainPrefs, KeepValuesOfAllTypes)
{
    PlayerPrefsX::SetLong("long", -1);
    // A long is split into two 32-bit halves; in -1 all bits are set, so each half reads -1 too.
    EXPECT_EQ(preferences().getInt("long_lowBits"), -1);
    EXPECT_EQ(preferences().getInt("long_highBits"), -1);
    EXPECT_EQ(PlayerPrefsX::GetLong("long"), -1);
    // Needs the upper half: 5,000,000,000 is 1 times 2^32 plus 705,032,704.
    PlayerPrefsX::SetLong("long", 5'000'000'000);
    EXPECT_EQ(PlayerPrefsX::GetLong("long"), 5'000'000'000);
    EXPECT_EQ(PlayerPrefsX::GetLong("none", 7'000'000'000), 7'000'000'000);

    preferences().setInt("flag", 2);
    // A stored 2 isn't true, and since the entry exists the default isn't used either.
    EXPECT_FALSE(PlayerPrefsX::GetBool("flag", true));
    EXPECT_TRUE(PlayerPrefsX::GetBool("none", true));

    PlayerPrefsX::SetVector3("at", {1, 2.5f, -3});
    EXPECT_EQ(PlayerPrefsX::GetVector3("at"), Vec3(1, 2.5f, -3));
    PlayerPrefsX::SetFloatArray("two", {1, 2});
    // Two numbers can't make a vector, so the result is the zero vector and not a half-filled one.
    EXPECT_EQ(PlayerPrefsX::GetVector3("two"), Vec3());
    EXPECT_EQ(PlayerPrefsX::GetColor("none"), (Color{0, 0, 0, 0}));
    EXPECT_EQ(PlayerPrefsX::GetQuaternion("none"), Quaternion());

    PlayerPrefsX::SetIntArray("numbers", {1, -2});
    EXPECT_EQ(preferences().getText("numbers"), "AQEAAAD+////");
    EXPECT_THAT(PlayerPrefsX::GetIntArray("numbers"), ElementsAre(1, -2));
    // The default is repeated to the size asked for.
    EXPECT_THAT(PlayerPrefsX::GetIntArray("none", 7, 2), ElementsAre(7, 7));
    // Nine values are one more than a whole byte can hold as bits.
    std::vector<bool> nine{true, false, true, true, false, false, false, false, true};
    PlayerPrefsX::SetBoolArray("bools", nine);
    EXPECT_EQ(PlayerPrefsX::GetBoolArray("bools"), nine);

    // An entry saved as a float array isn't reinterpreted as integers; the result is empty and the
    // error says why.
    EXPECT_THAT(PlayerPrefsX::GetIntArray("two"), IsEmpty());
    EXPECT_TRUE(hasError("two is not a Int32 array"));
    preferences().setText("damaged", "AQE=");
    EXPECT_THAT(PlayerPrefsX::GetIntArray("damaged"), IsEmpty());
    EXPECT_TRUE(hasError("Corrupt preference file for damaged"));
}

TEST_F(PlainPrefs, KeepLists)
{
    PlayerPrefsX::SetStringArray("texts", {"A|B", "C"});
    // The texts follow each other without separators, so one that contains the bar comes back
    // whole.
    EXPECT_EQ(preferences().getText("texts"), "AwMB|A|BC");
    EXPECT_THAT(PlayerPrefsX::GetStringArray("texts"), ElementsAre("A|B", "C"));
    PlayerPrefsX::SetStringArray("texts", {"ñandú", "😀"});
    EXPECT_THAT(PlayerPrefsX::GetStringArray("texts"), ElementsAre("ñandú", "😀"));
    // A text of 256 characters is refused, and the entry saved before stays.
    EXPECT_FALSE(PlayerPrefsX::SetStringArray("texts", {std::string(256, 'x')}));
    EXPECT_EQ(PlayerPrefsX::GetStringArray("texts").size(), 2u);
    // One character short of what was saved, so nothing is returned rather than part of the list.
    preferences().setText("texts", "AwMB|A|");
    EXPECT_THAT(PlayerPrefsX::GetStringArray("texts"), IsEmpty());

    PlayerPrefsExtension::SetStringArray("words", {"WORD", "WORDS"});
    EXPECT_EQ(preferences().getText("words"), R"(["WORD","WORDS"])");
    PlayerPrefsExtension::SetIntArray("ints", {3, 5, 8});
    // Every number is followed by a comma, the last one too; reading skips empty and unreadable
    // parts.
    EXPECT_EQ(preferences().getText("ints"), "3,5,8,");
    preferences().setText("ints", "3,,x,5,");
    EXPECT_THAT(PlayerPrefsExtension::GetIntArray("ints"), ElementsAre(3, 5));
    EXPECT_THAT(PlayerPrefsExtension::GetStringArray("none", "-", 2), ElementsAre("-", "-"));
}

TEST_F(SealedPrefs, HideValuesUnderReadableKeys)
{
    CPlayerPrefs::SetInt("hints", 3);
    CPlayerPrefs::SetInt("stars", 3);
    EXPECT_NE(preferences().getText("hints"), "3");
    // The same value under two keys gives two different texts, so entries can't be matched by
    // sight.
    EXPECT_NE(preferences().getText("hints"), preferences().getText("stars"));
    EXPECT_EQ(CPlayerPrefs::GetInt("hints"), 3);
    // As with plain entries, a 3 is not true and doesn't lead to the default.
    EXPECT_FALSE(CPlayerPrefs::GetBool("hints", true));
    EXPECT_TRUE(CPlayerPrefs::GetBool("none", true));
    CPlayerPrefs::SetFloat("half", 0.5f);
    EXPECT_EQ(CPlayerPrefs::GetFloat("half"), 0.5f);
    CPlayerPrefs::SetDouble("tenth", 0.1);
    // Doubles are stored as readable text, unlike the integers above.
    EXPECT_EQ(preferences().getText("tenth"), "0.1");
    EXPECT_EQ(CPlayerPrefs::GetDouble("tenth"), 0.1);

    // One entry can't stand in for another, and what others wrote gives the default.
    preferences().setText("hints", preferences().getText("stars"));
    EXPECT_EQ(CPlayerPrefs::GetInt("hints", 8), 8);
    preferences().setInt("hints", 999);
    EXPECT_EQ(CPlayerPrefs::GetInt("hints", 8), 8);
    EXPECT_TRUE(hasError("hints can't be opened"));

    CryptoPlayerPrefsX::SetIntArray("array", {1, 2});
    // An empty array is refused with an error and the earlier one is kept.
    EXPECT_FALSE(CryptoPlayerPrefsX::SetIntArray("array", {}));
    EXPECT_TRUE(hasError("The Int32 array cannot have 0 entries when setting array"));
    EXPECT_THAT(CryptoPlayerPrefsX::GetIntArray("array"), ElementsAre(1, 2));
    CryptoPlayerPrefsX::SetStringArray("found", {"CAT"});
    // Text lists stay readable JSON even through this class.
    EXPECT_EQ(preferences().getText("found"), R"(["CAT"])");
}

TEST_F(Records, AreSavedByTheirMarks)
{
    Person ann;
    EasySaver<Person> saver(ann);
    // Writes just the level, the one field whose mark asks for it.
    saver.SoftSaveLite();
    EXPECT_EQ(preferences().getInt("player_level"), 12);
    EXPECT_FALSE(preferences().has("speed"));
    saver.SoftSaveFull();
    // A field may carry several soft marks and is then written under each name.
    EXPECT_EQ(preferences().getFloat("speed_again"), 0.5f);
    EXPECT_EQ(preferences().getText("awake"), "True");
    EXPECT_EQ(preferences().getText("mood"), "Merry");
    EXPECT_EQ(preferences().getText("coins"), "250.5");
    EXPECT_EQ(preferences().getText("words"), R"(["A","B"])");

    Json sent = Json::object({{"words", "taken"}});
    saver.AddHardSavesToDictionary(sent);
    // An entry already present wins and is reported as an error; the level is added as text, not
    // as a number.
    EXPECT_EQ(sent.write(), R"({"words":"taken","level":"12"})");
    EXPECT_TRUE(hasError("already holds words"));
}

TEST_F(Records, TravelAsJson)
{
    Person ann;
    // Fields without a source name are left out.
    EXPECT_EQ(ann.Encode(Person::TemplateModel::Server).write(), R"({"lv":12,"cr":250.5})");
    // A number given as text is accepted; one that can't be read leaves the field as it was.
    ann.Decode(Json::object({{"cr", "7"}, {"lv", "many"}}), Person::TemplateModel::Server);
    EXPECT_EQ(ann.coins, 7);
    EXPECT_EQ(ann.level, 12);
    // Here coins go by their second name, and lv is ignored because level has no name for this
    // source.
    ann.Decode(Json::object({{"credits", 9}, {"lv", 1}}), Person::TemplateModel::PrefsStore);
    EXPECT_EQ(ann.coins, 9);
    EXPECT_EQ(ann.level, 12);

    Person bob;
    bob.Merge(OlderPerson());
    bob.level = 3;
    OlderPerson carl;
    ann.Merge(carl);
    // Had carl been merged, the coins would be back at 250.5.
    EXPECT_EQ(ann.coins, 9);
    ann.Merge(bob);
    EXPECT_EQ(ann.level, 3);
}

TEST(GameProgress, CountsHints)
{
    World world;
    LogCapture log;
    preferences().removeAll();
    // The configuration and the player have to be in place before Initialize and the calls below,
    // which work on the current app.
    App::setConfiguration(&SceneObject::create("Configuration").add<AppConfigs>());
    auto player = std::make_shared<WordPlayer>();
    // Takes a bare pointer, so the shared one above must live until the end of the case.
    App::setPlayer(player.get());
    player->Initialize();
    // The leading colons are needed because the fixture above is also called Prefs.
    EXPECT_EQ(::Prefs::freePlayLevel(), -1);
    EXPECT_EQ(::Prefs::currentGameMode(), GameMode::Normal);
    ::Prefs::AddToNumHint(0, 3, 12);
    // The key is made of the three numbers in the order they are passed.
    EXPECT_EQ(preferences().getInt("numhint_used_0_3_12"), 1);
    ::Prefs::SetExtraWords(0, 3, 12, {"CAT"});
    EXPECT_EQ(preferences().getText("extra_words_0_3_12"), R"(["CAT"])");
    ::Prefs::setHasUsedHintPicker(true);
    ::Prefs::setHasUsedHintPicker(true);
    // Each call with true counts, even when the mark was already set.
    EXPECT_EQ(player->Properties().LifetimeHintPickers, 2);
    ::Prefs::setHasUsedHintPicker(false);
    EXPECT_FALSE(::Prefs::HasUsedHintPicker());
    // Asked for too early, the chapter is -1 and the log says so.
    EXPECT_EQ(::Prefs::currentChapter(), -1);
    EXPECT_TRUE(log.has(LogLevel::Error, "before it's been properly init'd"));
}
