#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/spelling/letter_rack.h"
#include "minigames/framework/spelling/spelling.h"
#include "minigames/framework/spelling/spelling_ftux.h"

// A key, or a place of the answer.
struct SpellingLetterTile : LetterKey {
    bool shown = false;

    void SetHiddenState(bool hidden);
    void SetHinted() { look.wear("found"); }
};

// The screen of a minigame in which a word is spelled: keys, the answer, a hint to buy, and a tutorial that
// leads from letter to letter. A full answer is judged at once.
class SpellingScreen : public Component {
public:
    Ref<SpellingFTUX> lesson;
    Ref<LetterRack> keyboardArea;
    Ref<SceneObject> answerGroup, tutorialText, FTUXHand;
    Vec2 FTUXHandOffset = besideLetter;
    Ref<Image> checkMarkCorrect, checkMarkWrong;
    Ref<Button> hintBtn;
    TrackerPurchasePoints outOfCoins{};
    bool lastingCross = false; // it stays while the right letters are shown
    Event<bool> OnAnswered;    // right or wrong, after the player has seen it

    Spelling spelling;
    bool IsPaused() const { return isPaused; } // the answer is judged
    // `tutorial` lets only the right letters through.
    void InitializeLevel(const std::string& word, int keyboardLetterNum, bool tutorial);

    void OnTileSelected(int key);
    void OnTileDeselected(int slot);
    void OnClickHintBtn();
    void ShowHint();
    SceneObject& keyTile(int key) const { return keyboardTiles[size_t(key)].tile(); }
    SceneObject& answerTile(int slot) const { return answerTiles[size_t(slot)].tile(); }

    // --- for the tutorial
    int GetNextLetterInFTUX() const { return spelling.nextKey(); }
    void DisableOtherLetterTiles(int key);
    void ShowFTUXHand(int key);
    void HideFTUXHand() { FTUXHand->setActive(false); }

    // All but what the player is asked; gives the board for that, with the answer's places at its foot.
    SceneObject& addParts(SceneObject& play, const Words& tutorial, float boardHeight);

private:
    std::vector<SpellingLetterTile> keyboardTiles, answerTiles;
    bool isPaused = false, tutorial = false;

    void ClearUI();
    void addKeys(int columns);
    void addSlots();
    void show();

    void CheckAnswerCorrect();
    void UpdateSuccessLevelUI();
    void UpdateFailedLevelUI(bool on);
    Routine judge();
};
