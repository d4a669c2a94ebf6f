/*
 * Checks how content files are found by a path without extension and in any case, how a folder is
 * listed, and what gets logged. Each test works on a temporary content folder that the fixture
 * fills and puts in place of the real one.
 */
#include "engine/base/resources.h"

#include <fstream>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "tests/engine/storage/temporary_folder.h"

namespace {

class Resources : public testing::Test {
protected:
    TemporaryFolder content;
    // Taken when the fixture is built, before SetUp switches folders, so that TearDown can put the
    // real one back for later tests.
    std::filesystem::path real = contentFolder();

    void SetUp() override
    {
        std::filesystem::create_directories(content.path / "Levels" / "Old");
        write("Levels/Chapter_2.txt", "two");
        write("Levels/Chapter_1.json", "{\"size\": 5}");
        write("Levels/heart.svg", "<svg/>");
        write("Levels/broken.json", "{");
        write("Levels/Old/Chapter_3.txt", "three");
        write("Levels2.txt", "other");
        useContentFolder(content.path);
    }
    void TearDown() override { useContentFolder(real); }
    void write(const char* name, const char* text) { std::ofstream(content.path / name) << text; }
};

}

TEST_F(Resources, AreFoundByPathInAnyCase)
{
    EXPECT_EQ(loadText("levels/chapter_2"), "two");
    EXPECT_EQ(loadText("/Levels//Chapter_2"), "two");
    EXPECT_EQ(loadJson("LEVELS/CHAPTER_1")->write(), "{\"size\":5}");
    EXPECT_EQ(findResource("levels/heart", {".png", ".svg"}), content.path / "Levels/heart.svg");
    const LogCapture log;
    // The heart exists only as .svg, which isn't read as text, and a path with ".." is refused.
    // Neither these nor a missing file log a line; broken JSON does.
    EXPECT_EQ(loadText("levels/heart"), std::nullopt);
    EXPECT_EQ(loadText("levels/../levels/chapter_2"), std::nullopt);
    EXPECT_EQ(loadText("nothing"), std::nullopt);
    EXPECT_TRUE(log.entries().empty());
    EXPECT_EQ(loadJson("levels/broken"), std::nullopt);
    EXPECT_TRUE(log.has(LogLevel::Error, "broken.json isn't valid JSON"));
}

TEST_F(Resources, AFolderListsWhatLiesDirectlyInIt)
{
    // Case doesn't count in the order, so "broken" precedes "Chapter_1". Files in the subfolder
    // are left out, and so is the .svg.
    EXPECT_EQ(resourcesIn("levels"),
              (std::vector<std::string>{"Levels/broken", "Levels/Chapter_1", "Levels/Chapter_2"}));
    // An empty name stands for the content folder itself.
    EXPECT_EQ(resourcesIn("", {".txt"}), (std::vector<std::string>{"Levels2"}));
    EXPECT_EQ(resourceName("Levels/Chapter_1"), "Chapter_1");
}

TEST_F(Resources, TwoThatDifferOnlyByCaseAreReported)
{
    // Needs a file system that tells case apart; elsewhere this would overwrite Levels2.txt. The
    // clash is reported when the folder is set again.
    write("levels2.txt", "again");
    const LogCapture log;
    useContentFolder(content.path);
    EXPECT_TRUE(log.has(LogLevel::Error, "differ only by case"));
}
