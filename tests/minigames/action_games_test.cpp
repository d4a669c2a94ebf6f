/*
 * Plays the minigames in their scenes without a player: word drop, word snake, word arrows and
 * emoji match. A test opens a scene, takes its controllers through Instance, sets their fields or
 * calls their handlers, lets time pass and compares lives, levels and positions. Each opening of a
 * scene brings new controllers, so tests ask for Instance again afterwards. Preferences outlast
 * the scenes, and several tests rely on that to set or find what a game remembers.
 */
#include "engine/base/random.h"
#include "engine/draw/text/text.h"
#include "engine/storage/preferences.h"
#include "minigames/emoji_match/controller.h"
#include "minigames/emoji_match/screen.h"
#include "minigames/snake_block/manager.h"
#include "minigames/snake_block/snake.h"
#include "minigames/snake_block/streamer.h"
#include "minigames/twisty_arrow/arrows.h"
#include "minigames/twisty_arrow/manager.h"
#include "minigames/twisty_arrow/wheel.h"
#include "minigames/word_drop/drops.h"
#include "minigames/word_drop/ice_cream.h"
#include "minigames/word_drop/manager.h"
#include "tests/minigames/minigame_scene.h"

#include <algorithm>

// ----------------------------------------------------------------------------------------------- word drop

TEST_F(MinigameSceneTest, FallingWordsCostLivesOrCount)
{
    open("WordDrop");
    const auto game = WordDropManager::Instance();
    const auto lesson = WordDropFTUXManager::Instance();
    WordDropController& drops = game->GetWordDropController();
    IceCreamController& cone = game->GetIceCreamController();
    // The first three fields set up a fall, the others tell what has to be true after it.
    struct Case {
        bool correct, caught;
        int scoopsBefore;
        int lives, scoops, stack; // afterwards
        bool lessonOver;
    };
    // A right word that is caught adds a scoop. A right one missed or a wrong one caught costs a
    // life. A wrong one missed costs nothing, and ends the lesson when there is one scoop, but not
    // with none or two.
    const Case cases[] = {
        {true, true, 0, 3, 1, 1, false},  {true, false, 1, 2, 1, 0, false},  {false, true, 1, 2, 1, 0, false},
        {false, false, 1, 3, 1, 0, true}, {false, false, 2, 3, 2, 0, false},
    };
    for (const Case& c : cases) {
        // All cases share one scene, so whatever a fall may change is set back first. Init clears
        // the stack while the number of scoops is set by hand, which is why a case can end with 1
        // scoop and a stack of 0.
        drops.hasStarted = false;
        lesson->ftux = false;
        cone.Init(true);
        game->playerLives = 3;
        game->playerScoops = c.scoopsBefore;
        WordScoopBehavior& scoop = drops.wordScoop(*drops.dropHolder);
        scoop.unit = 1 / drops.dropHolder->transform().worldScale().y;
        scoop.SetScoop(4, "WORD", c.correct, nullptr);
        // Above the cone the word is caught; at the left edge of the world it falls past.
        scoop.transform().setPosition({c.caught ? cone.transform().position().x : cone.worldMin, 5});
        // The pause of 5 seconds is longer than the 4.2 that the fall takes below, so unchanged
        // lives show that the word stood still.
        game->isPaused = true;
        pass(5);
        EXPECT_EQ(game->playerLives, 3);
        game->isPaused = false;
        pass(4.2f);
        EXPECT_EQ(game->playerLives, c.lives);
        EXPECT_EQ(game->PlayerScoops(), c.scoops);
        EXPECT_EQ(cone.myTails.size(), size_t(c.stack));
        EXPECT_EQ(lesson->ftux, c.lessonOver);
    }
}

TEST_F(MinigameSceneTest, NoWordThatWasFallingTakesALifeThatWasJustBought)
{
    open("WordDrop");
    const auto game = WordDropManager::Instance();
    game->GetIceCreamController().HandleHorizInput(-1); // out of the way
    pass(10);                                           // the first word has nearly reached the ground
    // The word is still in the air when the game continues, and the two seconds after it are
    // enough for it to land.
    game->OnContinue();
    pass(2);
    EXPECT_EQ(game->playerLives, 3);
}

// The latest scoop is held, the older ones and the cone hang below it, and all but the cone fall off.
TEST_F(MinigameSceneTest, TheScoopsHangBelowEachOtherAndFallOff)
{
    open("WordDrop");
    IceCreamController& cone = WordDropManager::Instance()->GetIceCreamController();
    for (const char* word : {"ONE", "TWO", "THREE"}) cone.AddTail(word, nullptr);
    // A copy of the list, so the scoops can still be followed after DeleteWordScoops.
    const auto stack = cone.myTails;
    const float top = cone.transform().position().y;
    pass(2);
    // The newest scoop is at index 0, level with the holder, and each older one hangs 0.5 lower.
    // With three scoops the cone is at 1.5 below.
    for (size_t i = 0; i < 3; i++)
        EXPECT_NEAR(stack[i].object->transform().position().y, top - 0.5f * float(i), 0.05f);
    EXPECT_NEAR(cone.coneObject->transform().position().y, top - 1.5f, 0.05f);
    // The input is a share of the world's width, and the long wait lets the swinging stack come to
    // rest below the new place.
    cone.HandleHorizInput(-0.2f);
    pass(6);
    EXPECT_NEAR(cone.coneObject->transform().position().x, cone.worldWidth * -0.2f, 0.1f);

    cone.DeleteWordScoops();
    pass(2);
    for (const auto& scoop : stack) EXPECT_LT(scoop.object->transform().position().y, -5);
    // Without scoops the cone moves up to the first place below the holder.
    EXPECT_NEAR(cone.coneObject->transform().position().y, top - 0.5f, 0.05f);
    pass(4);
    // Once the scoops have fallen out of sight their objects are destroyed, which empties the
    // references in the copy.
    EXPECT_FALSE(stack[0].object);
}

TEST_F(MinigameSceneTest, AStackOfManyScoopsHoldsTogether)
{
    open("WordDrop");
    // The pause holds back the words only; the stack goes on moving.
    WordDropManager::Instance()->isPaused = true; // no word falls on it
    IceCreamController& cone = WordDropManager::Instance()->GetIceCreamController();
    for (int caught = 0; caught < 80; caught++) {
        cone.AddTail("WORD", nullptr);
        pass(1.5f);
    }
    const auto height = [&](size_t scoop) { return cone.myTails[scoop].object->transform().position().y; };
    // The uppermost links carry all that hangs below them, so a stack that stretches would show it
    // here. The gap has to be the same 0.5 as with three scoops.
    for (size_t i = 0; i < 10; i++) EXPECT_NEAR(height(i) - height(i + 1), 0.5f, 0.05f);
}

// ---------------------------------------------------------------------------------------------- word snake

TEST_F(MinigameSceneTest, TheSnakesLastSegmentDoesNotWinTheLevelThatItLoses)
{
    // Both preferences are written before the manager exists, so that it starts at the checkpoint,
    // level 5.
    preferences().setInt("fbg_mini", 4);
    preferences().setText("SnakeBlock", R"({"checkpoint": 5})");
    auto& host = SceneObject::create("Host").add<MinigameManager>();
    pass(0.1f);
    const auto run = SnakeBlockManager::Instance();
    const auto blocks = run->streamer->blocks();
    SnakeBlockBlock& wrong = **std::find_if(blocks.begin(), blocks.end(), [](SnakeBlockBlock* block) {
        return block->myType == SnakeGridSpaceType::wordBlockadeInvalid;
    });
    wrong.wordText->setText("XYZ"); // a letter for each segment
    // The snake is put just below the wrong block, so that it runs into it at once.
    run->mySnake->transform().setLocalPosition(wrong.transform().localPosition() - Vec3{0, 0.8f, 0});
    pass(2);
    // The last segment is lost on this block, and that must count as a defeat: the level stays at
    // 5.
    EXPECT_EQ(run->mySnake->livesRemaining(), 0);
    EXPECT_EQ(host.currentPlayerLevel, 5);

    host.HandleGameContinue();
    pass(4);
    EXPECT_EQ(host.currentPlayerLevel, 6) << "the letter that was left costs one more segment";
}

// --------------------------------------------------------------------------------------------- word arrows

TEST_F(MinigameSceneTest, ArrowsStrikeTheWordBelowTheWheel)
{
    open("TwistyArrow");
    const auto game = TwistyGameManager::Instance();
    const auto logic = TwistyArrowLogic::Instance();
    // Five regions of 72 degrees, the first centred on 0. It reaches from -36 to just below 36, so
    // 36 already belongs to region 1, and -37, which is 323, to region 4.
    for (const auto& [angle, region] : std::vector<std::pair<float, int>>{{0, 0},
                                                                          {35.9f, 0},
                                                                          {36, 1},
                                                                          {107.9f, 1},
                                                                          {108, 2},
                                                                          {180, 3},
                                                                          {252, 4},
                                                                          {323.9f, 4},
                                                                          {324, 0},
                                                                          {-36, 0},
                                                                          {-37, 4}})
        EXPECT_EQ(logic->regionAt(angle), region) << angle;

    // Stops the wheel and turns it back by the region's own angle, so that the arrow meets that
    // region whatever the spin was.
    const auto shootAt = [&](int region) {
        logic->Wheel->StopSpinning();
        logic->Wheel->transform().setAngle(-logic->WordRegionRanges[size_t(region)]);
        logic->FireArrow();
        pass(0.5f);
    };
    shootAt(1);
    shootAt(1); // its first arrow is still harmless
    // Two arrows in one region count as one hit, and so the speed rises by one step only.
    EXPECT_EQ(logic->RegionsHit, std::vector<int>{1});
    EXPECT_EQ(logic->SpeedMultiplier(), 1.25f);
    // After this wait the arrows in the wheel are no longer harmless, and the next one into the
    // same region costs a heart.
    pass(1.2f);
    shootAt(1);
    EXPECT_EQ(game->Hearts, 2) << "it broke on the one in the wheel";
    EXPECT_TRUE(game->IsPlaying());
    shootAt(2);
    shootAt(3);
    // Noted before the shot at region 4, which ends the level: regions 1 to 4 are then hit, and
    // region 0 holds the word that must be left alone.
    const int level = game->currentLevel;
    shootAt(4);
    EXPECT_FALSE(game->IsPlaying());
    pass(0.6f);
    EXPECT_NE(game->currentLevel, level);
    EXPECT_TRUE(logic->StuckArrowsContainer->children().empty());
    // On the new wheel region 0 is again the wrong one. The heart lost before has not come back,
    // so 2 become 1.
    shootAt(0);
    EXPECT_EQ(game->Hearts, 1);
}

TEST_F(MinigameSceneTest, BrokenWheelsAreSkippedAndPlayedOnesHeldBack)
{
    open("TwistyArrow");
    const auto game = TwistyGameManager::Instance();
    std::vector<int> drawn;
    for (int i = 0; i < 100; i++) drawn.push_back(game->GetRandomLevel());
    // Sorting brings equal levels side by side, where unique would find them, and puts the
    // smallest first for the check below.
    std::sort(drawn.begin(), drawn.end());
    EXPECT_EQ(std::unique(drawn.begin(), drawn.end()), drawn.end());
    EXPECT_GT(drawn.front(), 0) << "the first line is a header";

    open("TwistyArrow");
    // This is the manager of a newly opened scene, so it can know the levels only from the
    // preferences.
    EXPECT_EQ(TwistyGameManager::Instance()->usedLevels().size(), 100u) << "they are remembered";

    // Forgets the levels played so far, so that they don't limit the choice from the short list
    // below.
    preferences().remove(TwistyGameManager::usedLevelsKey);
    SceneObject& author = SceneObject::create("Author");
    // The object outlives the change of scene, so its handler is still there to replace the list
    // when the next scene is loaded.
    author.surviveLoads();
    Scenes::loaded().add(author, [](Scene&, LoadMode) {
        TwistyGameManager::Instance()->word_level_list =
            "header\r\nA,B\r\n\r\nODD,ONE,TWO,THREE,FOUR\r\nA,B,C,D,E,F";
    });
    open("TwistyArrow");
    // Only a line of five words makes a wheel; those of two and six are passed over. The level is
    // 2 because the blank line is not counted: header 0, "A,B" 1, "ODD" 2.
    EXPECT_EQ(TwistyGameManager::Instance()->currentLevel, 2);
    EXPECT_EQ(TwistyArrowLogic::Instance()->Wheel->WordTexts[0]->text(), "ODD");
}

// --------------------------------------------------------------------------------------------- emoji match

TEST_F(MinigameSceneTest, PicturesAreJoinedWithTheirPhrases)
{
    open("EmojiMatch");
    const auto rules = EmojiMatchController::Instance();
    const auto screen = EmojiMatchUIController::Instance();
    // Does what a drag does: it picks the card by its place, then the phrase by its index, and the
    // end of the drag settles the pair.
    const auto join = [&](size_t card, int phrase) {
        PointerEvent event;
        screen->SelectCard(*screen->spawnedCards[card]);
        for (auto* one : screen->phraseParent->allBelow<EmojiMatchPhraseDisplay>())
            if (one->index == phrase) screen->SelectPhrase(*one);
        screen->onEndDrag(event);
    };
    const int pairs = int(screen->spawnedCards.size());
    // Card i belongs to the phrase with index i, and the game must not be complete before the last
    // pair is joined.
    for (int i = 0; i < pairs; i++) {
        EXPECT_FALSE(screen->CheckGameComplete());
        join(size_t(i), i);
    }
    EXPECT_TRUE(screen->CheckGameComplete());
    pass(1.7f);
    EXPECT_FALSE(screen->CheckGameComplete()) << "the next level";
    EXPECT_GT(screen->timerDurationToWait, 0);

    // Card 0 with phrase 1 is a wrong pair and costs the first life; letting the time run out
    // costs the second.
    join(0, 1);
    pass(1.7f);
    EXPECT_EQ(rules->CurrentLives(), 2);
    pass(screen->timerDurationToWait + 0.2f); // nobody plays
    EXPECT_EQ(rules->CurrentLives(), 1);
}

TEST_F(MinigameSceneTest, NoLevelOfPicturesComesBackSoon)
{
    open("EmojiMatch");
    const auto rules = EmojiMatchController::Instance();
    std::vector<std::string> drawn;
    // The levels are kept as text, so that equal ones can be counted.
    for (int i = 0; i < 300; i++) drawn.push_back(rules->getLevel().write());
    for (size_t i = 0; i < drawn.size(); i++) {
        // Looks back over at most 98 draws: for i = 200 that is 102 to 199, and for i = 0 the
        // range is empty.
        const auto from = drawn.begin() + long(i) - long(std::min<size_t>(i, 98));
        EXPECT_EQ(std::count(from, drawn.begin() + long(i), drawn[i]), 0);
    }
}

TEST_F(MinigameSceneTest, TheyGetFasterWithTheLevels)
{
    // The host stays through all three scenes, and its currentPlayerLevel is what sets the pace of
    // each game.
    auto& host = SceneObject::create("Host").add<MinigameManager>();
    for (const char* scene : {"WordDrop", "TwistyArrow", "EmojiMatch"}) {
        open(scene);
        struct Case {
            int level;
            float fall, turn, countdown;
        };
        // Each value is the expected one for a level of the host, and smaller means faster. The
        // countdown is -1 at level 0 and then shrinks from 5 at level 2 to 2.404 at level 400.
        for (const Case& c : {Case{0, 5.5f, 8, -1}, Case{2, 5.4957f, 7.9465f, 5},
                              Case{100, 5.2873f, 5.72f, 4.175f}, Case{400, 4.697f, 2.091f, 2.404f}}) {
            host.currentPlayerLevel = c.level;
            // Only the game whose scene is open has an Instance, so asking for each in turn tells
            // which value to check; the arrows are what remains.
            if (const auto drop = WordDropManager::Instance()) {
                EXPECT_NEAR(drop->LevelSpeed(), c.fall, 0.002f);
            } else if (const auto match = EmojiMatchController::Instance()) {
                EXPECT_NEAR(match->getLevelDuration(), c.countdown, 0.002f);
            } else {
                TwistyGameManager::Instance()->inMinigameFramework = true;
                EXPECT_NEAR(TwistyGameManager::Instance()->LevelRotation(), c.turn, 0.002f);
            }
        }
    }
}
