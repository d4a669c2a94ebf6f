/*
 * Tests what is kept on disk: files in a Folder, texts sealed by a Vault, and the data folder that
 * holds both along with the preferences. Each test works in a TemporaryFolder, and LogCapture
 * counts the errors reported. The functions preferences, persistentFiles and vault give objects
 * shared by the whole process, which useDataFolder points at another place, so a test that uses
 * them must call it first.
 */
#include "engine/storage/files.h"

#include <sys/resource.h>

#include <fstream>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "engine/storage/private_folder.h"
#include "engine/storage/protected_entries.h"
#include "tests/engine/storage/temporary_folder.h"

using Names = std::vector<std::string>;

TEST(Folder, KeepsFilesByName)
{
    const TemporaryFolder place;
    const Folder folder(place.path / "files");
    // The folder doesn't exist yet, so listing and reading must cope with that and the first write
    // must create it.
    EXPECT_EQ(folder.list(), Names());
    EXPECT_EQ(folder.read("a.txt"), std::nullopt);
    EXPECT_TRUE(folder.write("Chapter_2.txt", "two"));
    EXPECT_TRUE(folder.write("Chapter_1.txt", "one"));
    EXPECT_TRUE(folder.write("Chapter_1.txt", "1"));
    EXPECT_TRUE(folder.append("Definitions.def", "a"));
    EXPECT_TRUE(folder.append("Definitions.def", "b"));
    EXPECT_TRUE(folder.write("scrapbooks/cat.txt", "cat"));
    EXPECT_EQ(folder.read("Chapter_1.txt"), "1");
    EXPECT_EQ(folder.read("Definitions.def"), "ab");
    // The list is sorted, not in order of writing, and leaves out cat.txt in the subfolder.
    EXPECT_EQ(folder.list("*.txt"), (Names{"Chapter_1.txt", "Chapter_2.txt"}));
    EXPECT_EQ(folder.list("Ch*2*"), (Names{"Chapter_2.txt"}));
    EXPECT_TRUE(folder.remove("Chapter_1.txt"));
    // Removing what is already gone counts as success.
    EXPECT_TRUE(folder.remove("Chapter_1.txt"));
    EXPECT_FALSE(folder.has("Chapter_1.txt"));
}

TEST(Folder, NamesNeverLeadOutside)
{
    const TemporaryFolder place;
    const Folder folder(place.path / "files");
    std::ofstream(place.path / "secret") << "x";
    const LogCapture log;
    // The length keeps the null character and what follows; without it the string would end after
    // "a".
    const std::string null("a\0b", 3);
    for (const std::string& name :
         {std::string("../secret"), std::string("a/../../secret"), (place.path / "secret").string(),
          std::string(""), std::string(".."), std::string("a/"), null}) {
        EXPECT_EQ(folder.read(name), std::nullopt) << name;
        EXPECT_FALSE(folder.write(name, "y")) << name;
        EXPECT_FALSE(folder.remove(name)) << name;
    }
    EXPECT_TRUE(std::filesystem::exists(place.path / "secret"));
    // Seven names, each refused by read, write and remove, with one error a time.
    EXPECT_EQ(log.count(LogLevel::Error), 21u);
}

TEST(Folder, AFullDiskLeavesTheOldFileAndOneLine)
{
    if (!std::filesystem::exists("/dev/full")) GTEST_SKIP();
    const TemporaryFolder place;
    const Folder folder(place.path);
    folder.write("save", "old");
    // Writing to /dev/full fails as on a full disk. This relies on write going through "save.new"
    // before it replaces "save"; with another temporary name the write would succeed and the test
    // would fail.
    std::filesystem::create_symlink("/dev/full", place.path / "save.new");
    std::filesystem::create_symlink("/dev/full", place.path / "log");
    const LogCapture log;
    EXPECT_FALSE(folder.write("save", "new"));
    EXPECT_FALSE(folder.append("log", "new"));
    EXPECT_EQ(folder.read("save"), "old");
    EXPECT_EQ(log.count(LogLevel::Error), 2u);
    EXPECT_TRUE(log.has(LogLevel::Error, "No space left"));
}

TEST(Vault, OpensOnlyWhatItSealedUnderThisName)
{
    const TemporaryFolder place;
    const std::filesystem::path key = place.path / "data" / "key";
    // This vault is gone after the line, so the next one can open the text only with the key from
    // the file.
    const std::string sealed = Vault(key).seal("coins", "250");
    const Vault vault(key);
    EXPECT_EQ(vault.open("coins", sealed), "250");
    // An empty text is a valid result, distinct from nullopt for what can't be opened.
    EXPECT_EQ(vault.open("coins", vault.seal("coins", "")), "");
    EXPECT_NE(vault.seal("coins", "250"), sealed);
    EXPECT_EQ(vault.open("stars", sealed), std::nullopt);
    EXPECT_EQ(vault.open("coins", "250"), std::nullopt);
    std::string changed = sealed;
    // Picks a letter that differs from the one there, so the text changes in any case.
    changed[20] = changed[20] == 'A' ? 'B' : 'A';
    EXPECT_EQ(vault.open("coins", changed), std::nullopt);
    EXPECT_EQ(Vault(place.path / "other").open("coins", sealed), std::nullopt);
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(key).permissions(), perms::owner_read | perms::owner_write);
}

TEST(Vault, ADamagedKeyIsSetAsideAndReported)
{
    const TemporaryFolder place;
    std::ofstream(place.path / "key") << "short";
    const LogCapture log;
    const std::string sealed = Vault(place.path / "key").seal("a", "b");
    EXPECT_EQ(log.count(LogLevel::Error), 1u);
    // A second vault opens the text, so the key that replaced the damaged one was saved too.
    EXPECT_EQ(Vault(place.path / "key").open("a", sealed), "b");
    EXPECT_EQ(Folder(place.path).list("key.damaged-*").size(), 1u);
}

TEST(Vault, AKeyThatCannotBeReadJustNowCostsNothingThatWasSaved)
{
    const TemporaryFolder place;
    const std::filesystem::path data = place.path / "data";
    const std::string sealed = Vault(data / "key").seal("coins", "250");
    useDataFolder(data);
    preferences().setText("coins", sealed);
    preferences().flush();

    const LogCapture log;
    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    // With a soft limit of zero no file can be opened, though the key itself is sound. The hard
    // limit stays, or the process could not raise the soft one again.
    const rlimit noFiles{0, usual.rlim_max};
    setrlimit(RLIMIT_NOFILE, &noFiles);
    // Called for the first time since useDataFolder and while the limit holds, so the key can't be
    // read here.
    const Vault& makeshift = vault();
    setrlimit(RLIMIT_NOFILE, &usual);
    EXPECT_TRUE(log.has(LogLevel::Error, "can't be read"));
    preferences().setText("coins", makeshift.seal("coins", "0"));
    preferences().flush();

    // Reads the entries from disk again: what the makeshift vault sealed must not have replaced
    // the text sealed with the real key.
    preferences().open(data / "preferences.db");
    EXPECT_EQ(Vault(data / "key").open("coins", preferences().getText("coins")), "250");
}

TEST(DataFolder, BelongsToOneAccountAndOneProcess)
{
    namespace fs = std::filesystem;
    const TemporaryFolder place;
    const fs::path folder = place.path / "new";
    EXPECT_TRUE(lockFolder(folder));
    // The lock holds even against a second call from the same process.
    EXPECT_FALSE(lockFolder(folder));
    EXPECT_EQ(fs::status(folder).permissions(), fs::perms::owner_all);

    fs::permissions(place.path, fs::perms::all);
    useDataFolder(place.path);
    EXPECT_EQ(fs::status(place.path).permissions(), fs::perms::all) << "a folder that was there before";
}

TEST(DataFolder, HoldsAllThatAnEditionKeeps)
{
    const TemporaryFolder place;
    // Coming back to "one" shows that its entries were kept and not mixed with those of "two".
    for (const char* edition : {"one", "two", "one"}) {
        useDataFolder(place.path / edition);
        // The default equals the expected value, so a first visit passes, while an entry left from
        // another edition fails.
        EXPECT_EQ(preferences().getText("edition", edition), edition);
        preferences().setText("edition", edition);
        preferences().flush();
        persistentFiles().write("name.txt", edition);
        EXPECT_EQ(persistentFiles().list("*.txt"), Names{"name.txt"});
        EXPECT_EQ(vault().open("a", vault().seal("a", edition)), edition);
    }
    EXPECT_TRUE(std::filesystem::exists(place.path / "two" / "files" / "name.txt"));
}
