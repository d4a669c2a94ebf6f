#pragma once

#include "core/mono_singleton.h"
#include "minigames/word_jumble/data_parser.h"

class Button;
class FittedBoard;
class Image;
class MinigameLivesDisplay;
class Text;
class WordJumbleWordArea;

// Marks the scene of the jumbled words; the game is run by the class below.
class WordJumbleController : public MonoSingleton<WordJumbleController> {};

// Words of a theme whose letters fell out of order. A level ends when all stand again, or when too many
// attempts were wrong.
class WordJumbleGameplayController : public MonoSingleton<WordJumbleGameplayController> {
public:
    static constexpr int LIVES = 3;
    Ref<FittedBoard> fitted;
    Ref<SceneObject> wordAreaParent, task;
    Ref<Text> category;
    Ref<MinigameLivesDisplay> lives;
    Ref<Button> hintButton;

    const std::vector<Ref<WordJumbleWordArea>>& getWordAreas() const { return wordAreas; }
    bool busy() const { return over; }
    void StartGame();
    void OnRestartFromCheckpoint() { StartGame(); }
    void OnContinue() { StartGame(); }
    void OnRankUpContinue() { StartGame(); }
    void HandleComplete();
    void HandleFailed();
    void Hint();

    void onFirstFrame() override;
    void onFrame() override;

    // Nothing in the game uses this.
    void HACK_InstantWin() { HandleComplete(); }

private:
    std::vector<Ref<WordJumbleWordArea>> wordAreas;
    int livesLeft = LIVES;
    bool over = false;

    std::vector<WordJumbleWordArea*> unfinished() const;
    void buyHint();
    void checkEnd();
    Routine end(bool won);
};

// The tutorial, at the player's second level: it leads through the first word letter by letter.
class WordJumbleFTUX : public Component {
public:
    Ref<Image> handImage;

    void Init(WordJumbleGameplayController& controller);
    void FillListWithTilesSequentially(const WordJumbleWordArea& from);
    void OnWordComplete();

private:
    Ref<WordJumbleWordArea> area;
    std::vector<int> tiles; // still to be taught, in the order of the word
    int curTile = 0;

    void SetHand();
    Routine FlashHand();
};
