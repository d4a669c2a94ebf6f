/*
 * Builds a pet board on a bare stage and plays it through the calls that the buttons and tiles
 * use. A test usually lays out columns with build, taps letters with spell, and lets submit run
 * the world until the board has settled; shown then gives the columns as text to compare.
 * Controller, word list and player are shared with the board, so changes to words or credits take
 * effect in the next call. Other tests let the game deal its own boards, look for hints in them,
 * or check the pets' animations.
 */
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/engine.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/storage/files.h"
#include "engine/ui/hits.h"
#include "engine/ui/layout.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/rules/data_parser.h"
#include "games/pet_rescue/screens/board_scene.h"
#include "games/pet_rescue/shelter/shelter_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/kit/pieces.h"
#include "presentation/kit/stage.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

using namespace Oakumbry;
using testing::ElementsAre;

namespace {

// A board without a screen around it, on which the words are known.
class PetBoard : public PlayerTest {
protected:
    PetBoard()
    {
        // No screen sets these up here, and without them the world's steps would move no tweens
        // and lay nothing out.
        world.phases.motion = advanceTweens;
        world.phases.layout = layOutAll;
        App::setGame(Lorvanes::GameNames::Oakumbry);
        App::setConfiguration(&SceneObject::create("Configuration").add<AppConfigs>());
        buildTogether([&] {
            SceneObject& canvas = addStage();
            SceneObject::create("Controller").add<OakumbryController>();
            SceneObject::create("Shelter").add<OKBShelterController>();
            words = &SceneObject::create("Words").add<OKBWordList>();
            board = &addPetBoard(canvas);
            board->levelText = addWords(canvas, "", 40);
        });
        play(0.1f);
        // Set after the first frames, so that the words are these whatever was loaded before. The
        // first list has the words of three letters, the second those of four.
        words->generativeWordLists = {{"CAT", "DOG", "TEE", "EAT"}, {"GOAT"}};
        level = std::make_shared<OKBLevelData>(
            *Json::parse(R"({"prq":5,"spr":0,"cratc":0,"spdrc":0,"blonc":0})"));
    }
    // The current game is kept in App and outlives the fixture, so it is set back for the tests
    // that follow.
    ~PetBoard() override { App::setGame(Lorvanes::GameNames::Marrowlight); }

    void play(float seconds)
    {
        for (; seconds > 0; seconds -= 0.02f) world.step(0.02f);
    }
    // Columns from the left, letters from below; a final * is a pet.
    void build(const std::vector<std::string>& columns)
    {
        // Columns are added to the level and never removed, so build can be called once per test.
        level->totalInitialPets = 0;
        for (std::string letters : columns) {
            auto column = std::make_shared<ColData>();
            column->initialPet = letters.ends_with('*');
            level->totalInitialPets += column->initialPet;
            // The flag counts as 1, which cuts the * off.
            column->letters = letters.substr(0, letters.size() - column->initialPet);
            column->maxHeight = 2;
            level->colData.push_back(column);
        }
        // The qualified name runs the base class's StartLevel even if the mode overrides it, and
        // Init then gets the columns made here.
        OakumbryController::Instance()->currentGame().OKBGameMode::StartLevel();
        board->Init(level);
        // At most 500 steps of 0.02, or ten seconds of game time, so a board that never settles
        // can't hang the test.
        for (int i = 0; i < 500 && board->busy(); i++) play(0.02f);
        // Patience for nine moves keeps pets from leaving unless a test lowers it.
        for (const auto& column : board->currentColumns())
            if (column->HasPet()) petOn(*column).myMoveTime = 9;
    }
    std::vector<std::string> shown() const
    {
        std::vector<std::string> all;
        for (const auto& column : board->currentColumns()) {
            std::string& text = all.emplace_back();
            for (const auto& tile : column->myTiles()) text += tile->IsLetter() ? tile->myCharacter() : '*';
        }
        return all;
    }
    OKBLetterTile& letter(size_t column, size_t row) const
    {
        return dynamic_cast<OKBLetterTile&>(*board->currentColumns()[column]->myTiles()[row]);
    }
    static OKBPetTile& petOn(const OKBGameColumn& column)
    {
        // A pet is the top tile of its column. The cast to a reference throws if a letter is
        // there, so ask HasPet first when unsure.
        return dynamic_cast<OKBPetTile&>(*column.myTiles().back());
    }
    void spell(const std::vector<std::pair<size_t, size_t>>& places)
    {
        for (const auto& [column, row] : places) board->ClickTile(letter(column, row));
    }
    void submit()
    {
        board->OnSubmitButtonClicked();
        for (int i = 0; i < 1500 && board->busy(); i++) play(0.02f);
    }
    OKBGameMode& game() const { return OakumbryController::Instance()->currentGame(); }

    std::shared_ptr<OKBLevelData> level;
    Ref<OKBWordList> words;
    Ref<OKBGameUIController> board;
    LogCapture log;
};

} // namespace

TEST_F(PetBoard, TakesAWordOnlyWhenItIsOne)
{
    build({"cg", "ao", "td*", "eat"});
    spell({{0, 0}, {1, 0}});
    EXPECT_FALSE(board->submitButton->object().active());
    spell({{2, 0}, {3, 0}});
    EXPECT_EQ(board->selectedWord(), "CATE");
    EXPECT_FALSE(board->submitButton->object().active());
    // Tapping the chosen e again takes it back out of the word.
    spell({{3, 0}});
    EXPECT_EQ(board->selectedWord(), "CAT");
    EXPECT_TRUE(board->submitButton->interactable());

    // A butterfly wants its letter to be used.
    board->freeButterflies = {&SceneObject::create("Butterfly").add<OKBButterfly>()};
    // The butterfly sits on the o, which CAT doesn't use. Nothing was tapped since, so CheckWord
    // has to be called by hand.
    board->freeButterflies[0]->AttachTo(letter(1, 1).object());
    board->CheckWord();
    EXPECT_FALSE(board->submitButton->interactable());
    EXPECT_TRUE(board->submitButterfly->active());
}

TEST_F(PetBoard, RescuesPetsThatComeToTheGround)
{
    build({"c*", "ad", "t*", "eeto"});
    // Read before the word is submitted, because the pet is gone from its column afterwards.
    const OakumbryType first = petOn(*board->currentColumns()[0]).myPet->getType();
    letter(3, 0).setHasCrate(true);
    letter(3, 1).setHasSpiderWeb(true);
    spell({{0, 0}, {1, 0}, {2, 0}});
    submit();
    EXPECT_EQ(game().PetsCaptured(), 2);
    EXPECT_EQ(game().PetsCapturedList()[0], first);
    EXPECT_FALSE(letter(3, 0).HasCrate());    // beside a used letter
    EXPECT_TRUE(letter(3, 1).HasSpiderWeb()); // only across from one
    const auto now = shown();
    EXPECT_EQ(now[0].size(), 2u); // refilled
    // The d was above the used a and is still last, so new letters come in from beneath.
    EXPECT_EQ(now[1].back(), 'd');
    EXPECT_EQ(now[3].substr(now[3].size() - 4), "eeto");
}

TEST_F(PetBoard, LosesPetsToBalloonsAndImpatience)
{
    level->petsExtra = 1;
    build({"etc*", "eat*", "ceat*", "eattt"});
    // One move of patience, so this pet leaves after the next word.
    petOn(*board->currentColumns()[0]).myMoveTime = 1;
    // Once the a and t above it are used, the pet of this column comes down onto the balloon and
    // is lost.
    letter(1, 0).setHasBalloon(true);
    spell({{1, 1}, {3, 1}, {1, 2}}); // A, A, T is no word
    EXPECT_FALSE(board->submitButton->object().active());
    board->DeselectAllTiles();
    spell({{2, 0}, {1, 1}, {1, 2}});
    submit();
    EXPECT_EQ(game().PetsCaptured(), 0);
    EXPECT_EQ(game().ExtraPetSpawned(), 1);
    const auto now = shown();
    EXPECT_THAT(now[0], testing::StartsWith("etc"));
    EXPECT_EQ(now[1].substr(0, 1), "e");
    EXPECT_EQ(now[2], "eat*");
    const auto pets =
        std::count_if(now.begin(), now.end(), [](auto& column) { return column.ends_with('*'); });
    // Three pets at the start, less one for the balloon and one for impatience, plus the one extra
    // that the level allows.
    EXPECT_EQ(pets, 2); // the last one left and a new one
}

// Chance alone deals one board in some hundreds without such a word.
TEST_F(PetBoard, AlwaysBeginsWithAWordThatAHintCanFind)
{
    player->setLevel(119);
    for (const std::string language : {"en", "es"}) {
        words->generativeWordsText.clear();
        for (int length = 3; length <= 9; length++)
            words->generativeWordsText.push_back("game/Oakumbry/Words/" + language + "/" + toText(length));
        words->LoadGenerativeWordLists();
        int without = 0;
        // At the rate that chance gives, 1500 boards would show several failures.
        for (int i = 0; i < 1500; i++) {
            game().StartLevel();
            while (board->busy()) play(0.05f);
            without += !words->TryFormWord(OKBGameMode::GetCharCount());
        }
        EXPECT_EQ(without, 0) << language;
    }
}

TEST_F(PetBoard, GrowsUntilThereIsAWordAgain)
{
    level->petsExtra = 5;
    build({"cxx*", "axx", "txx"});
    // With C, A and T used up only x is left, which is in none of these words. The new lists wait
    // until the board is built, so they matter only for what comes after CAT.
    words->generativeWordLists = {{"CAT"}, {"EEEE", "TTTT", "NNNN", "SSSS", "AAAA"}};
    spell({{0, 0}, {1, 0}, {2, 0}});
    submit();
    // Without growth column 0 would be x, x and the pet, exactly three.
    EXPECT_GT(shown()[0].size(), 3u);
    EXPECT_FALSE(board->busy());
}

TEST_F(PetBoard, LetsALetterBeTappedAsSoonAsItHasFallenIntoAUsedOnesPlace)
{
    level->petsExtra = 5;
    build({"cdogx*", "aeatx", "teatx"});
    spell({{0, 0}, {1, 0}, {2, 0}});
    submit();
    // The d has dropped to where the c was. If something of the used tile still took touches
    // there, the hit would lie outside the d's object.
    const Hit hit = topHit(Camera::main()->worldToScreen(letter(0, 0).transform().position().xy()));
    ASSERT_TRUE(hit.object);
    EXPECT_TRUE(hit.object->isBelow(letter(0, 0).object()));
}

TEST_F(PetBoard, HasALevelEvenWithoutItsFile)
{
    // Asked for once before the files are deleted, so that its creation can't bring them back
    // afterwards.
    OKBDataParser::Instance();
    for (const auto& file : persistentFiles().list("*.txt")) persistentFiles().remove(file);
    OKBDataParser::Instance()->CheckOrGenData();
    game().StartLevel();
    play(6);
    EXPECT_GE(shown().size(), 3u);
    EXPECT_FALSE(board->busy());
}

TEST_F(PetBoard, SellsHints)
{
    build({"gox*", "CATx", "tdgx"}); // as the editor may have written them
    player->SetCredits(App::getGameEcon().HintCost());
    spell({{0, 0}});
    board->OnHintClicked();
    // The hint drops the g that was tapped and selects a whole word, matching capitals and small
    // letters alike.
    EXPECT_EQ(board->selectedWord(), "CAT");
    EXPECT_EQ(player->credits(), 0);
    board->OnHintClicked(); // too dear now
    EXPECT_EQ(board->selectedWord(), "CAT");

    // One credit more than a single pick costs: the first pick leaves 1, and the two after it
    // can't be paid and must change nothing.
    player->SetCredits(App::getGameEcon().HintPickerCost() + 1);
    for (int left = 2; left >= 0; left--) {
        board->DeselectAllTiles();
        letter(0, 0).setHasCrate(left == 2); // goes with its letter
        board->PickHint(0, 0);
        for (int i = 0; i < 1500 && board->busy(); i++) play(0.02f);
        EXPECT_EQ(player->credits(), 1);
    }
    EXPECT_EQ(shown()[0].substr(0, 2), "ox"); // only the first one was paid for
}

TEST_F(PetBoard, EveryPetHasBonesForAllItsMovements)
{
    for (const PetTemplate& kind : allPets()) {
        OakumbryPet& pet = kind.copy(board->object(), 100);
        // The trace puts the pet's name into a failure, since one loop covers them all.
        SCOPED_TRACE(pet.name());
        ASSERT_TRUE(pet.skeletonGraphic->skeleton());
        EXPECT_TRUE(pet.GetPortrait());
        for (const char* movement : {"Idle", "Fall", "Squash", "Run"})
            EXPECT_GT(pet.skeletonGraphic->duration(movement), 0) << movement;
    }
}

TEST_F(PetBoard, APetIdlesAndRunsOnButLandsOnce)
{
    OakumbryPet& pet = allPets().front().copy(board->object(), 100);
    play(8);
    EXPECT_EQ(pet.skeletonGraphic->playing(), "Idle");
    pet.AnimateSquash();
    // The landing is over once its delay has passed, and nothing takes its place by itself.
    play(pet.LandingDelay() + 0.05f);
    EXPECT_EQ(pet.skeletonGraphic->playing(), "");
    pet.AnimateRun();
    play(2);
    EXPECT_EQ(pet.skeletonGraphic->playing(), "Run");
    // The round that is running may finish, but no new one starts.
    pet.SetLooping(false);
    play(2);
    EXPECT_EQ(pet.skeletonGraphic->playing(), "");
}
