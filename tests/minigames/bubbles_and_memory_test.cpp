/*
 * Plays the bubble game and the memory game and checks the data they draw on. The plain tests walk
 * through the levels and themes without a scene, so a bad entry can be told from the failure. The
 * scene tests load a minigame, reach its controller through Instance(), click its buttons as a
 * player would and let time go by with pass(), because lessons, timers and new boards need frames
 * to move on.
 */
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"
#include "minigames/word_bubbles/controller.h"
#include "minigames/word_bubbles/screen.h"
#include "minigames/word_memory/manager.h"
#include "minigames/word_memory/screen.h"
#include "tests/minigames/minigame_scene.h"

#include <algorithm>
#include <numeric>
#include <set>

// -------------------------------------------------------------------------------------------- word bubbles

TEST(WordBubbles, EveryThemeIsCutIntoPiecesThatMakeItsWords)
{
    seedRandom(5);
    const auto categories = WordBubblesCategory::LoadCategoryData();
    ASSERT_GT(categories.size(), 51u); // as many are held back
    for (const auto& category : categories)
        for (int count = 1; count <= 10; count++) {
            const WordBubblesLevel level({1, 60, count}, category);
            EXPECT_GE(int(level.Elements.size()),
                      count - 1); // the theme may lack a short word for the last one
            EXPECT_LE(int(level.Elements.size()), count + 1);
            // Only the letters are compared, not their order: GR and EEN sort to EEGNR just as
            // GREEN does, while a lost or doubled letter makes a difference.
            std::string pieces = join(level.Elements, ""), words;
            for (const std::string& word : level.RequiredWords) words += word;
            std::sort(pieces.begin(), pieces.end());
            std::sort(words.begin(), words.end());
            EXPECT_EQ(pieces, words) << category.Category;
        }
    const auto levels = WordBubblesLevelData::LoadLevelData();
    EXPECT_GT(levels.at(0).TimeLength, 1e38f); // the lesson has no end
    EXPECT_GT(levels.size(), 100u);
}

TEST_F(MinigameSceneTest, BubblesSpellWordsAndCanBeTakenBack)
{
    open("WordBubbles");
    const auto game = WordBubblesController::Instance();
    const auto screen = WordBubblesUIController::Instance();
    const auto tap = [&](const std::string& text) {
        // The first active bubble with the text is clicked, so two taps on NA reach both bubbles
        // only if a chosen one goes inactive.
        for (const auto& bubble : screen->BubbleElements)
            if (bubble->object().active() && bubble->Text == text) return bubble->button->click();
        ADD_FAILURE() << text << " isn't there";
    };
    // The lesson spells GREEN and BLUE and must leave a single bubble to tap at each step. The two
    // frames before each check let it move on.
    for (const char* piece : {"GR", "EEN", "BL", "UE"}) {
        pass(0.04f);
        EXPECT_EQ(std::count_if(screen->BubbleElements.begin(), screen->BubbleElements.end(),
                                [](auto& b) { return b->object().active() && b->button->interactable(); }),
                  1);
        tap(piece);
    }
    EXPECT_TRUE(game->IsLevelFinish);
    pass(1.6f);
    EXPECT_FALSE(game->toturalLevel);

    game->CurrentLevel.RequiredWords = {"BANANA", "KIWI"};
    game->CurrentLevel.Elements = {"BA", "NA", "NA", "KI", "WI"};
    screen->StartLevel(game->CurrentLevel);
    // KIBANANA is no word, so both stay required. Taking back KI leaves BANANA, which must count
    // without another tap.
    for (const char* piece : {"KI", "BA", "NA", "NA"}) tap(piece);
    EXPECT_EQ(game->CurrentLevel.RequiredWords.size(), 2u);
    screen->chosenBubbleElements[0]->button->click(); // what remains is a word
    EXPECT_EQ(game->CurrentLevel.RequiredWords, std::set<std::string>{"KIWI"});
    // WI in front of KI would spell WIKI, so it is taken back and laid again behind KI.
    tap("WI");
    screen->chosenBubbleElements[0]->button->click();
    tap("KI");
    tap("WI");
    EXPECT_TRUE(game->IsLevelFinish);
}

TEST_F(MinigameSceneTest, BubblesAreLostWhenTheTimeIsUp)
{
    open("WordBubbles");
    const auto game = WordBubblesController::Instance();
    game->toturalLevel = false;
    // Lives left after each loss: play goes on with 1 and then with 0, and the third loss, with
    // none left to pay, hides the container.
    for (const auto& [lives, shown, row] :
         std::vector<std::tuple<int, bool, int>>{{1, true, 1}, {0, true, 1}, {0, false, 1}}) {
        // Less than one frame of 0.02 seconds, so the time runs out within the two frames that
        // follow.
        game->timer = 0.01f;
        pass(0.04f);
        EXPECT_TRUE(game->IsGameOver);
        pass(1.6f);
        EXPECT_EQ(game->remainLives, lives);
        EXPECT_EQ(game->CurrentLevelIndex, row) << "the same row comes again";
        EXPECT_EQ(WordBubblesUIController::Instance()->container->active(), shown);
    }
}

// --------------------------------------------------------------------------------------------- word memory

TEST(WordMemory, EveryLevelHasABoardAndEnoughWords)
{
    const WordMemoryParser parser;
    ASSERT_GT(parser.wordDataSource.size(), 50u); // as many are held back
    for (const WordMemoryLevel& level : parser.levelDataSource) {
        // The rows found for a number of pairs must add up to two cards a pair, so 6 pairs need 12
        // cards. The assertion keeps a missing entry from being dereferenced.
        const auto rows = WordMemoryUIController::layout.find(level.pairs);
        ASSERT_NE(rows, WordMemoryUIController::layout.end());
        EXPECT_EQ(std::accumulate(rows->second.begin(), rows->second.end(), 0), 2 * level.pairs);
        EXPECT_GT(level.lives, 0);
        for (const auto& [name, words] : parser.wordDataSource)
            EXPECT_GE(int(words.size()), level.pairs) << name;
    }
}

TEST_F(MinigameSceneTest, CardsOfTheSameWordGo)
{
    open("WordMemory");
    const auto game = WordMemoryManager::Instance();
    const auto& cards = game->uiController->cards;
    // Finds another card still in play with the same word, or with a different one. If there is
    // none it returns the card itself, so the index stays valid.
    const auto other = [&](size_t card, bool same) {
        for (size_t i = 0; i < cards.size(); i++)
            if (i != card && (game->levelWords[i] == game->levelWords[card]) == same &&
                cards[i]->content->active())
                return i;
        return card;
    };
    cards[0]->OnButtonClick(); // all still lie open
    EXPECT_EQ(game->card1, -1);
    pass(3.2f);

    const int lives = game->lives;
    // The second click on the same card must neither make a pair nor cost a life; only the
    // different card after it costs one. Until both are turned back no card can be played.
    cards[0]->OnButtonClick();
    cards[0]->OnButtonClick();
    cards[other(0, false)]->OnButtonClick();
    EXPECT_EQ(game->lives, lives - 1);
    EXPECT_FALSE(game->CanPlay());
    pass(1.5f);
    EXPECT_FALSE(cards[0]->faceUp);

    const std::string first = game->usedCategories.back();
    for (size_t i = 0; i < cards.size(); i++) {
        if (!cards[i]->content->active()) continue;
        cards[i]->OnButtonClick();
        cards[other(i, true)]->OnButtonClick();
        pass(1.5f);
    }
    pass(1);
    EXPECT_NE(game->usedCategories.back(), first) << "another board";

    // More rounds than the list has room for. The last fifty themes must all differ, which takes
    // more than fifty themes to draw from.
    for (int i = 0; i < 60; i++) game->GenerateLevelData(3);
    const auto lately = game->usedCategories;
    EXPECT_EQ(std::set(lately.begin(), lately.end()).size(), 50u);
    open("WordMemory");
    // The new scene draws one theme more and drops the oldest, so the former second entry now
    // comes first.
    EXPECT_EQ(WordMemoryManager::Instance()->usedCategories[0], lately[1]) << "they are remembered";
}
