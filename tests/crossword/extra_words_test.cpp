/*
 * Checks the jar of extra words: paying out when it is full, listing what was found, and dropping
 * words that don't belong to a level. Windows are opened and pressed as a player would, while the
 * jar's numbers come from Prefs and the economy, which must be set before the window is shown.
 */
#include "crossword/extra_words/extra_word.h"
#include "crossword/extra_words/extra_words_popups.h"
#include "crossword/main_controller.h"
#include "engine/draw/text/text.h"
#include "levels/content/game_level.h"
#include "levels/prefs.h"
#include "player/economy/game_econ.h"
#include "tests/levels/windows/windows_fixture.h"

// The jar holds 7 of 5, so it pays 30 once and keeps 7 - 5 = 2. The target would grow by 2 to 7
// but stops at the maximum of 6, hence 2/6, and with too few words the button goes away.
TEST_F(SharedWindowsTest, TheFullJarPaysOnceAndGrows)
{
    SceneObject& game = SceneObject::create("Game");
    game.setActive(false);
    game.add<MainController>();
    GameEcon& economy = App::getGameEcon();
    economy.ExtraWordsIncrement = 2;
    economy.ExtraWordsMaxReq = 6;
    economy.ExtraWordsReward = 30;
    player->SetCredits(100);
    Prefs::setExtraTarget(5);
    Prefs::setExtraProgress(7);

    auto jar = showWindow<LVExtraWordsPopup>();
    EXPECT_EQ(jar->text_progress->text(), "7/5");
    press("COLLECT");
    EXPECT_EQ(player->credits(), Decimal(130));
    // Called directly, before any time has passed, so that it falls into the collecting that is
    // still going on. The credits must stay at 130.
    jar->OnClick_Collect(); // an impatient second tap
    pass(6);
    EXPECT_EQ(player->credits(), Decimal(130));
    EXPECT_EQ(jar->text_progress->text(), "2/6");
    EXPECT_FALSE(jar->button_collect->object().active());
}

// Found in the order TEA, ATE, EAT but listed by alphabet. Opening the list marks it as viewed,
// and closing the info window leads back to the list beneath it.
TEST_F(SharedWindowsTest, TheFoundWordsAreListedInOrder)
{
    auto& words = SceneObject::create("Jar").add<ExtraWord>();
    words.extraWordsFound = {"TEA", "ATE", "EAT"};
    showWindow<LVExtraWordsFoundPopup>();
    pass(0.5f);
    EXPECT_EQ(findObject<LVExtraWordsFoundPopup>()->wordListingLabel->text(), "ATE, EAT, TEA");
    EXPECT_TRUE(ExtraWord::HasViewedWordList());
    press("info");
    EXPECT_EQ(shown(), "LVExtraWordsInfoPopup");
    press("Close");
    EXPECT_EQ(shown(), "LVExtraWordsFoundPopup");
    press("Close");
    EXPECT_EQ(shown(), "");
}

TEST_F(SharedWindowsTest, WordsOfAnotherLanguageLeaveTheJar)
{
    auto& words = SceneObject::create("Jar").add<ExtraWord>();
    words.extraWordsFound = {"TEA", "META"};
    GameLevel level;
    level.extraWords = "MATE|META";
    // Only filters: TEA isn't among the level's extra words and goes, while MATE is one of them
    // but isn't added, as nobody has found it.
    words.keepOnlyWordsOf(level);
    EXPECT_EQ(words.extraWordsFound, std::vector<std::string>{"META"});
}
