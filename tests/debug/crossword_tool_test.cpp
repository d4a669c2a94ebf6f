/*
 * Types words into the crossword tool's scene, generates a layout and catches the game it hands
 * over, first with no input and then with untidy input.
 */
#include "debug/tools/crossword_tool.h"

#include <gmock/gmock.h>

#include "engine/scene/scene.h"
#include "engine/scene/search.h"
#include "engine/scene/world.h"
#include "engine/ui/fields.h"

using testing::ElementsAre;

TEST(CrosswordTool, LaysTypedWordsOutAndHandsThemToAGame)
{
    World world;
    Scenes::load("CrosswordTool");
    world.step(0.02f);
    auto* tool = findObject<CrosswordGeneratorDisplay>();
    ASSERT_TRUE(tool);
    CrosswordGeneratorDisplay::Game made;
    tool->makeGame = [&](const CrosswordGeneratorDisplay::Game& game) { made = game; };
    tool->OnClickGenerate();
    tool->OnClickMakeGame();
    EXPECT_TRUE(made.words.empty());

    // Spaces, quotes and empty entries must be dropped. The width of 4 is that of CRAB lying along
    // a row with CAT crossing it.
    tool->input->setText(" CRAB, \"CAT\",, ");
    tool->OnClickGenerate();
    tool->OnClickMakeGame();
    EXPECT_THAT(made.words, ElementsAre("CAT", "CRAB"));
    EXPECT_EQ(made.width, 4);
    EXPECT_EQ(tool->boards->children().size(), 1u);
    tool->OnClickClear();
    EXPECT_TRUE(tool->boards->children().empty());
    // The callback refers to a local variable, so it must not outlast the test.
    tool->makeGame = nullptr;
}
