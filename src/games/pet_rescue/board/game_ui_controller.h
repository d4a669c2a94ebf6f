#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/scene/template.h"
#include "engine/ui/selectable.h"
#include "games/pet_rescue/board/letter_tile.h"
#include "games/pet_rescue/board/pet_tile.h"
#include "games/pet_rescue/board/word_display.h"
#include "games/pet_rescue/rules/level_data.h"

#include <memory>
#include <vector>

class ProgressBar;

namespace Oakumbry {

class OKBGameMode;

// The board: columns of letters with pets on top. The player taps letters anywhere to spell a word; what is
// used goes, and a pet that comes down to the ground is rescued.
//
// Building is in board_build.cpp, choosing letters in board_selection.cpp, what a word sets going in
// board_turn.cpp, the hints in board_hints.cpp.
class OKBGameUIController : public MonoSingleton<OKBGameUIController> {
public:
    static constexpr int MIN_LETTERS = 3, MAX_LETTERS = 9;

    // --- set by the scene
    const Template *OKBColumn = nullptr, *OKBTile = nullptr, *petTileTemplate = nullptr;
    Ref<SceneObject> columnParent;
    Ref<ProgressBar> levelProgressBar;
    Ref<Text> levelProgressText, levelText, petsRemainingText;
    Ref<SceneObject> levelProgressObject;
    Ref<Image> levelProgressRays;
    Ref<SceneObject> petEscapeTransform, petCaptureTransform; // where pets run to
    Ref<SceneObject> petAnimationTransform;                   // holds those on their way
    Ref<Picture> tileSprites[2];                              // of a free letter and of a chosen one
    std::string tileFonts[2] = {"letter", "letter"};
    Ref<OKBWordDisplay> myDisplay;
    Ref<Button> submitButton;
    Ref<SceneObject> submitTick, submitButterfly;
    std::vector<Ref<Button>> hintButtons; // which rest in a level with a lesson

    Event<> OnLevelCreated;
    bool initilizing = false; // while the board is built

    const std::vector<Ref<OKBGameColumn>>& currentColumns() const { return columns; }
    const std::vector<Ref<OKBLetterTile>>& currentSelectedTiles() const { return selected; }
    const std::shared_ptr<OKBLevelData>& currentData() const { return data; }
    SceneObject* EscapeTransform() const { return petEscapeTransform.get(); }
    SceneObject* CaptureTransform() const { return petCaptureTransform.get(); }
    bool busy() const
    {
        return !data || initilizing || processingPetAnimation || won;
    } // nothing can be tapped

    // --- building
    void Init(std::shared_ptr<OKBLevelData> level);
    void AddNewCol(std::shared_ptr<ColData> column);
    Routine AddLettersToColumn(Ref<OKBGameColumn> column, std::string letters);
    Routine AddPetToColumn(Ref<OKBGameColumn> column);
    void AddLettersToColumnBottom(OKBGameColumn& column, char letter);

    // --- choosing letters
    void ClickTile(OKBLetterTile& tile);
    void SelectTile(OKBLetterTile* tile);
    void DeselectTile(OKBLetterTile& tile);
    void DeselectAllTiles();
    void CheckWord();
    bool CheckSubmitButterfly() const; // a word has to use every letter with a butterfly
    std::string selectedWord() const;  // in capitals

    // --- a turn
    void OnSubmitButtonClicked();
    bool CheckVictory();
    bool CheckGameOver();
    void ClearPets();
    Routine CheckPetCapture();
    Routine ProcessBalloons();
    Routine DecrementPetTiles();
    Routine CheckColumns();
    Routine CheckAddPets();
    Routine AddLetterToColumnsBottom();
    void UpdateProgressUI();
    void UpdateRemainingPetsUI();
    float GivePercentageOfCurrentVowels(const std::string& pending) const; // the share among all tiles
    std::vector<Ref<OKBButterfly>> freeButterflies;

    // --- hints
    static void forgetHint(); // the board changes: the next one has its price
    void OnHintClicked();
    void OnPickHintClicked();
    void SelectWord(const std::string& word);
    OKBLetterTile* FindLetterTile(char letter) const;
    void PickHint(int column, int row);
    Routine DoPickHint(Ref<OKBLetterTile> tile);

    // --- for testers
    void QAHACK_GiveRandomPet();
    void QAHACK_ClearLevel();

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override { on("OnLocalize", &OKBGameUIController::writeHeader); }

    // Nothing in the game uses this.
    void AttachButterflies();

private:
    std::vector<Ref<OKBGameColumn>> columns;  // from the left
    std::vector<Ref<OKBLetterTile>> selected; // in the order of the word
    std::shared_ptr<OKBLevelData> data;
    OKBGameMode* gamemode = nullptr;
    bool inFTUX = false, processingPetAnimation = false, won = false;

    Routine build();
    void MakeSpecialTile(OKBLetterTile& tile, bool topTile);
    OKBLetterTile& newLetter(OKBGameColumn& column, char letter, bool topTile);
    void proceedTutorial() const;
    Routine submit();
    void noteWin();
    void writeHeader();
    void cleanNeighbours(const OKBLetterTile& tile);
    OKBPetTile* petOf(const OKBGameColumn& column) const;
    void sendOff(OKBPetTile& pet); // takes it off its column, where it is seen
    std::string drawLetters(int count) const;
    OKBGameColumn* columnForPet() const;
    bool wordLeft() const;
};

} // namespace Oakumbry
