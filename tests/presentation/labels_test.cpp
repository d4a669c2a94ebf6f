/*
 * Checks that labels with a key show the words of the current language and follow a change of it.
 * The fixture writes two small language files into a temporary content folder and makes the
 * program use it while the test runs.
 */
#include "core/notification_center.h"
#include "engine/base/resources.h"
#include "engine/draw/text/text.h"
#include "engine/scene/world.h"
#include "presentation/localization/localization.h"
#include "presentation/localization/localized_labels.h"

#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>

namespace {
struct LabelsTest : testing::Test {
    // The old folder is noted on construction, before SetUp switches to the new one, so that
    // TearDown can go back to it.
    std::filesystem::path before = contentFolder(),
                          own = std::filesystem::temp_directory_path() / "lorvane_labels";
    void SetUp() override
    {
        std::filesystem::create_directories(own / "languages");
        std::ofstream(own / "languages/en.txt") << "play = Play\nfound = {0} of {1} found\n";
        std::ofstream(own / "languages/es.txt") << "play = Jugar\nfound = {0} de {1}\n";
        useContentFolder(own);
    }
    void TearDown() override
    {
        // The program goes back to its old folder before the temporary one is deleted.
        useContentFolder(before);
        std::filesystem::remove_all(own);
    }
};
}

TEST_F(LabelsTest, FollowTheLanguageAtOnce)
{
    World world;
    SceneObject::create("Centre").add<NotificationCenter>();
    SceneObject::create("Languages").add<Localization>();
    const auto label = [](const std::string& key, std::vector<std::string> params = {}) -> Text& {
        Text& text = SceneObject::create("Label").add<Text>();
        // Stays visible if the key has no translation, as with no_such_key.
        text.setText("default");
        auto& filler = text.object().add<UGUILocalizeText>();
        filler.key = key;
        filler.keyParams = std::move(params);
        return text;
    };
    Text &play = label("play"), &found = label("found", {"2", "5"}), &unknown = label("no_such_key");
    Text& hidden = label("play");
    Localization::instance()->setCurrentLanguage("en");
    world.step(0.02f);
    EXPECT_EQ(play.text(), "Play");
    EXPECT_EQ(found.text(), "2 of 5 found");
    EXPECT_EQ(unknown.text(), "default");

    // A hidden label has to catch up when it is shown again. No step follows the change of
    // language, so the visible ones must answer within the call.
    hidden.object().setActive(false);
    Localization::instance()->setCurrentLanguage("es");
    EXPECT_EQ(play.text(), "Jugar");
    EXPECT_EQ(found.text(), "2 de 5");
    hidden.object().setActive(true);
    EXPECT_EQ(hidden.text(), "Jugar");
}
