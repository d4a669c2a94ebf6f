/*
 * Plays out a turn once a word is submitted. The letters vanish, pets that reach the ground are
 * collected, and a victory ends the turn there; otherwise balloons and spent move counters take
 * pets away, empty columns are refilled and new pets arrive. Only then is the game checked for
 * being lost, and a board without a word gets more letters. The order matters: a winning move must
 * not lose pets afterwards, and new pets must be in place before the board is judged to have none.
 * A win is recorded by noteWin() before the animations that show it.
 */
#include "games/pet_rescue/board/game_ui_controller.h"

#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/motion/fades.h"
#include "games/pet_rescue/behaviors.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/rules/letter_getter.h"
#include "games/pet_rescue/shelter/shelter_controller.h"
#include "games/pet_rescue/windows/level_clear.h"
#include "levels/tutorial/ftux_demo_window.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/pieces.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

namespace Oakumbry {

using GeneralClip = LVAudioDefinition::GeneralClip;
static const std::string vowls = "aeiou";
// Knows lower case only, which is how newLetter() stores every letter.
static bool isVowel(char letter) { return vowls.find(letter) != std::string::npos; }

void OKBGameUIController::OnSubmitButtonClicked()
{
    if (busy()) return;
    // Raised before the routine starts and lowered in its last line, so it covers the whole turn,
    // waits included.
    processingPetAnimation = true;
    forgetHint();
    submitButton->object().setActive(false);
    playSound(GeneralClip::WordFound);
    startRoutine(submit());
    proceedTutorial();
}

Routine OKBGameUIController::submit()
{
    // Butterflies are taken off before their tiles are hidden and wait in freeButterflies until
    // AttachButterflies() gives them a new place.
    for (const auto& tile : selected)
        if (tile->HasButterfly())
            if (auto butterfly = tile->DetachButterfly()) freeButterflies.push_back(butterfly);
    // Must run while the selected tiles still stand in their columns, since each one's neighbours
    // are found from its row there.
    for (const auto& tile : selected) cleanNeighbours(*tile);
    myDisplay->DeselectAllTiles();
    for (const auto& tile : selected) tile->HideTile();
    // Comes after the hiding, because it judges by the tiles left in each column, and before the
    // first wait, so that a win counts even if the player leaves during the animations.
    noteWin();
    co_await seconds(0.2f);
    for (const auto& column : columns) column->RefreshTiles(false);
    selected.clear();
    co_await CheckPetCapture();
    if (!CheckVictory()) {
        co_await ProcessBalloons();
        co_await DecrementPetTiles();
        co_await CheckColumns();
        co_await CheckAddPets();
        // A lost game is not given new letters, as CheckGameOver() is asked first.
        if (!CheckGameOver() && !wordLeft()) co_await AddLetterToColumnsBottom();
    }
    processingPetAnimation = false;
}

bool OKBGameUIController::wordLeft() const
{
    // Asks the same question as the hint button, so a board that passes has a word for a hint to
    // show.
    return OKBWordList::Instance()->TryFormWord(OKBGameMode::GetCharCount()).has_value();
}

// Straight beside, above and below; pets stand above the letters and are left alone.
void OKBGameUIController::cleanNeighbours(const OKBLetterTile& tile)
{
    // The tile must still be in its column, or the row found would be one past the end. For column
    // 2, row 3 the places visited are (1,3), (3,3), (2,4) and (2,2).
    const auto column = std::find(columns.begin(), columns.end(), tile.column) - columns.begin();
    const auto& own = tile.column->myTiles();
    const auto row = std::find(own.begin(), own.end(), &tile) - own.begin();
    for (const auto& [c, r] :
         {std::pair{column - 1, row}, {column + 1, row}, {column, row + 1}, {column, row - 1}}) {
        // Columns differ in height, so a row that exists here may be missing next door. The limit
        // is the letter height, which also ensures that the cast below meets a letter tile and not
        // a pet.
        if (c < 0 || c >= std::ssize(columns) || r < 0 || r >= columns[size_t(c)]->GetLetterHeight())
            continue;
        auto* beside = dynamic_cast<OKBLetterTile*>(columns[size_t(c)]->myTiles()[size_t(r)].get());
        if (beside->HasCrate()) beside->setHasCrate(false);
        if (beside->HasSpiderWeb()) beside->setHasSpiderWeb(false);
    }
}

OKBPetTile* OKBGameUIController::petOf(const OKBGameColumn& column) const
{
    // Relies on a pet being the last tile of its column, on top of the letters.
    return column.HasPet() ? dynamic_cast<OKBPetTile*>(column.myTiles().back().get()) : nullptr;
}

void OKBGameUIController::sendOff(OKBPetTile& pet)
{
    // The pet keeps its place on the screen while it changes parents, and can then move
    // independently of its column.
    pet.object().setParent(petAnimationTransform.get(), Keep::World);
}

// ------------------------------------------------------------------------------------ what becomes of pets

Routine OKBGameUIController::CheckPetCapture()
{
    // The rescue would otherwise play out behind the tutorial's window.
    if (inFTUX)
        while (LVWindowManager::Instance()->ShowingWindow<FTUXDemoWindow>()) co_await nextFrame();
    // Works on a copy, because the list could change during the waits inside the loop.
    const auto all = columns;
    for (const auto& column : all) {
        Ref<OKBPetTile> pet = petOf(*column);
        // A pet is on the ground when it is the only tile left in its column.
        if (!pet || column->myTiles().size() > 1) continue;
        sendOff(*pet);
        playSound("PetRescued");
        co_await pet->AnimateCapture();
        gamemode->AddPetCaptured(pet->myPet->getType());
        // Taken out of the column now, so that CheckColumns() finds it empty and refills it; the
        // object itself stays another four seconds.
        column->RemoveTile(*pet);
        pet->callLaterRealTime(4, [pet] { pet->object().destroy(); });
        UpdateProgressUI();
    }
}

// The move that brings the last pets to the ground wins, however long they take to run home.
void OKBGameUIController::noteWin()
{
    // Adds to the pets already counted those that stand alone in their column and will be counted
    // after their run. With 3 required, 2 captured and 1 just landed, the win is recorded at once.
    std::vector<OakumbryType> rescued = gamemode->PetsCapturedList();
    for (const auto& column : columns)
        if (const OKBPetTile* pet = petOf(*column); pet && column->myTiles().size() == 1)
            rescued.push_back(pet->myPet->getType());
    // The flag makes the win count once, though CheckVictory() calls here again. The test for an
    // empty list protects back() below when a level requires no pets.
    if (won || rescued.empty() || std::ssize(rescued) < data->petsRequired) return;
    won = true;
    if (!OKBHackBehavior::isEditing()) gamemode->win(rescued.back()); // the editor stays at its level
}

bool OKBGameUIController::CheckVictory()
{
    if (gamemode->PetsCaptured() < data->petsRequired) return false;
    // Does nothing if the turn has noted the win already; it is needed when pets were added
    // directly, as the testers' functions do.
    noteWin();
    ClearPets();
    showWindow<OKBLevelClear>();
    return true;
}

bool OKBGameUIController::CheckGameOver()
{
    const bool petLeft =
        std::any_of(columns.begin(), columns.end(), [](auto& column) { return column->HasPet(); });
    // Lost only when no pet is on the board and none is still to come. With 5 extra pets, the game
    // goes on after the fifth has been sent as long as one pet remains, and also with an empty
    // board after the fourth.
    if (gamemode->ExtraPetSpawned() < data->petsExtra || petLeft) return false;
    ClearPets();
    playSound("GameOver");
    showWindow<OKBGameOverPopup>();
    return true;
}

void OKBGameUIController::ClearPets()
{
    for (const auto& column : columns)
        if (OKBPetTile* pet = petOf(*column)) pet->object().setActive(false);
}

Routine OKBGameUIController::ProcessBalloons()
{
    // The pairs are collected before the first wait, so the columns are not walked while pets are
    // leaving them.
    std::vector<std::pair<Ref<OKBPetTile>, Ref<OKBLetterTile>>> pairs;
    for (const auto& column : columns) {
        const int height = column->GetLetterHeight();
        // A balloon works only from the topmost letter, directly under the pet. A pet without
        // letters below it has nothing to look at, hence the test of the height.
        if (OKBPetTile* pet = petOf(*column); pet && height > 0)
            if (auto* below = dynamic_cast<OKBLetterTile*>(column->myTiles()[size_t(height) - 1].get());
                below->HasBalloon())
                pairs.emplace_back(pet, below);
    }
    for (const auto& [pet, tile] : pairs) {
        co_await seconds(0.25f);
        tile->SpawnBalloon(pet->object());
        tile->setHasBalloon(false);
        sendOff(*pet);
        playSound("PetEscaped");
        co_await pet->FlyAway();
        // The qualified name calls the base version, whatever the pet's own class does under that
        // name.
        pet->OKBGameTile::HideTile();
        pet->object().destroy();
    }
}

Routine OKBGameUIController::DecrementPetTiles()
{
    std::vector<Ref<OKBPetTile>> leaving;
    // Every pet's counter goes down in this one pass, before the first departure is animated.
    // Those whose moves have run out then leave one after another.
    for (const auto& column : columns)
        if (OKBPetTile* pet = petOf(*column); pet && pet->DecrementMovesRemaining())
            leaving.emplace_back(pet);
    for (const auto& pet : leaving) {
        sendOff(*pet);
        playSound("PetEscaped");
        co_await pet->RunAway();
        pet->OKBGameTile::HideTile();
        pet->object().destroy();
    }
}

// ----------------------------------------------------------------------------------------------- new tiles

float OKBGameUIController::GivePercentageOfCurrentVowels(const std::string& pending) const
{
    // Measures the share of vowels among the pending letters and all tiles on the board, pets
    // included in the total. With "ta" pending and 1 vowel among 6 tiles, that is 2 of 8, or 0.25.
    auto found = std::count_if(pending.begin(), pending.end(), isVowel);
    auto total = std::ssize(pending);
    for (const auto& column : columns)
        for (const auto& tile : column->myTiles()) {
            found += isVowel(tile->myCharacter());
            total++;
        }
    // With no tiles at all this gives 1 instead of dividing zero by zero, so the first letter on
    // an empty board is drawn freely.
    return found < total ? static_cast<float>(found) / static_cast<float>(total) : 1;
}

std::string OKBGameUIController::drawLetters(int count) const
{
    // Each letter is drawn in view of those before it, and a vowel is forced while their share is
    // below a quarter. On an empty board, a t drawn first gives 0 of 1, so a vowel follows; at 1
    // of 2 the third is free again. The shuffle then hides this pattern.
    std::vector<char> letters;
    for (int i = 0; i < count; i++)
        letters.push_back(GivePercentageOfCurrentVowels({letters.begin(), letters.end()}) < 0.25f
                              ? LetterGetter::getVowel()
                              : LetterGetter::getRandomLetter());
    Random().shuffle(letters);
    return {letters.begin(), letters.end()};
}

Routine OKBGameUIController::CheckColumns()
{
    std::vector<Ref<OKBGameColumn>> empty;
    int count = 0;
    for (const auto& column : columns)
        if (column->myTiles().empty()) {
            empty.push_back(column);
            count += column->myData().maxHeight;
        }
    // Letters for all empty columns are drawn together, so that the balance of vowels holds across
    // them, and are then cut up: heights 5 and 4 give nine letters, the first five for one column
    // and the last four for the other.
    std::string letters = drawLetters(count);
    for (const auto& column : empty) {
        const auto height = static_cast<size_t>(column->myData().maxHeight);
        co_await AddLettersToColumn(column, letters.substr(0, height));
        letters.erase(0, height);
    }
}

// One of the tallest that are free, the right ones more often.
OKBGameColumn* OKBGameUIController::columnForPet() const
{
    // A taller free column replaces the choice outright, an equally tall one only by chance. With
    // heights 4, 6 and 6, the first 6 displaces the 4 and the second may displace the first. If
    // every column holds a pet, the result is null.
    OKBGameColumn* choice = nullptr;
    size_t tallest = 0;
    for (const auto& column : columns) {
        const size_t height = column->myTiles().size();
        if (height < tallest || column->HasPet()) continue;
        if (height > tallest || sharedRandom().range(0, 2) == 0) choice = column.get();
        if (choice) tallest = choice->myTiles().size();
    }
    return choice;
}

Routine OKBGameUIController::CheckAddPets()
{
    auto pets = std::count_if(columns.begin(), columns.end(), [](auto& column) { return column->HasPet(); });
    // Two limits apply: the number of pets kept on the board and the supply of extra ones. With 3
    // wanted, 1 present and 1 left in supply, a single pet is added.
    for (; pets < data->totalInitialPets && gamemode->ExtraPetSpawned() < data->petsExtra; pets++) {
        OKBGameColumn* column = columnForPet();
        if (!column) break; // there is room for it after another word
        gamemode->AddExtraPetSpawned();
        UpdateRemainingPetsUI();
        co_await AddPetToColumn(column);
    }
    co_await seconds(0.8f);
}

Routine OKBGameUIController::AddLetterToColumnsBottom()
{
    // Far more than it ever takes; only a broken word list needs the bound.
    for (int round = 0; round < 20 && !columns.empty(); round++) {
        // One letter for each column per round, matched by index; drawLetters() returns exactly as
        // many as it is asked for.
        const std::string letters = drawLetters(static_cast<int>(columns.size()));
        for (size_t i = 0; i < columns.size(); i++) AddLettersToColumnBottom(*columns[i], letters[i]);
        if (wordLeft()) co_return;
    }
    co_await nextFrame();
}

void OKBGameUIController::AttachButterflies()
{
    // Only plain letter tiles can take a butterfly. Each place is used once, in shuffled order, so
    // no two share a tile; with three butterflies and two places, the third stays in the list for
    // a later call.
    std::vector<SceneObject*> places;
    for (const auto& column : columns)
        for (int i = 0; i < column->GetLetterHeight(); i++)
            if (auto* tile = dynamic_cast<OKBLetterTile*>(column->myTiles()[size_t(i)].get());
                !tile->IsSpecialTile())
                places.push_back(&tile->object());
    sharedRandom().shuffle(places);
    while (!freeButterflies.empty() && !places.empty()) {
        freeButterflies.front()->AttachTo(*places.back());
        places.pop_back();
        freeButterflies.erase(freeButterflies.begin());
    }
}

// -------------------------------------------------------------------------------------------------- header

void OKBGameUIController::UpdateProgressUI()
{
    const int rescued = gamemode->PetsCaptured();
    // The bar guards against dividing by zero when no pets are required, while the text shows the
    // number as it is.
    levelProgressBar->slideTo(
        static_cast<float>(rescued) / static_cast<float>(std::max(1, data->petsRequired)), 1);
    levelProgressText->setText(formatText("{0}/{1}", rescued, data->petsRequired));
    if (rescued < 1) return;
    // Finishes a jump still under way. Otherwise the next one would take a position in mid-air as
    // its start and leave the object there.
    completeTweens(*levelProgressObject);
    jumpTo(*levelProgressObject, levelProgressObject->transform().localPosition(), 15, 1, 0.5f);
    scaleTo(levelProgressRays->object(), 1, 0.3f);
    fadeTo(*levelProgressRays, 1, 0.3f);
    callLaterRealTime(1, [this] {
        scaleTo(levelProgressRays->object(), 0, 0.8f);
        fadeTo(*levelProgressRays, 0, 0.8f);
    });
}

void OKBGameUIController::UpdateRemainingPetsUI()
{
    // Counts the pets still to be sent, not those on the board: 5 extra with 2 sent shows 3.
    petsRemainingText->setText(
        formatText(Localization::Localize("okb_pets_remaining_#", "Pets Remaining: {0}"),
                   std::max(0, data->petsExtra - gamemode->ExtraPetSpawned())));
}

// --------------------------------------------------------------------------------------------- for testers

void OKBGameUIController::QAHACK_GiveRandomPet()
{
    // Adds to the count without touching the board, so CheckVictory() has to be called here for
    // the win to be noticed.
    gamemode->AddPetCaptured(OKBShelterController::Instance()->GetRandomPet().type);
    UpdateProgressUI();
    CheckVictory();
}

void OKBGameUIController::QAHACK_ClearLevel()
{
    while (gamemode->PetsCaptured() < data->petsRequired)
        gamemode->AddPetCaptured(OKBShelterController::Instance()->GetRandomPet().type);
    UpdateProgressUI();
    CheckVictory();
}

} // namespace Oakumbry
