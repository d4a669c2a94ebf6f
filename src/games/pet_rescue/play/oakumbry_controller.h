#pragma once

#include "app/scene_type.h"
#include "core/mono_singleton.h"
#include "engine/draw/text/text.h"
#include "games/pet_rescue/rules/pet_kinds.h"
#include "games/pet_rescue/rules/word_list.h"
#include "presentation/screens/ui_screen.h"

#include <memory>
#include <vector>

namespace Oakumbry {

enum class OakumbryGameMode { ChapterMode, DailyChallenge };

// Counts what happens in the level that is played, and knows what comes after it. Only a win is saved: a
// level that was left before begins anew.
class OKBGameMode {
public:
    virtual ~OKBGameMode() = default;
    virtual void StartLevel();
    virtual void win(OakumbryType /*adopted*/) {
    } // with one of the rescued pets, should the player choose none
    virtual void EndLevel() {}
    virtual void RestartLevel() {}

    int level() const;            // that is played; once it is won, the player is at the next one
    bool hasAnotherLevel() const; // not won, and no longer the player's: the server may have changed that
    int PetsCaptured() const { return petsCaptured; }
    int ExtraPetSpawned() const { return extraPetSpawned; }
    // In the order of their rescue. The level's end takes out those that it gives to the shelter.
    std::vector<OakumbryType>& PetsCapturedList() { return petsCapturedList; }
    void AddPetCaptured(OakumbryType kind);
    void AddExtraPetSpawned() { extraPetSpawned++; }

    // The letters of the board that hints may use: free ones below the top of a column.
    static LetterCounts GetCharCount();
    void OnHintClicked();
    void OnPickHintClicked();

protected:
    int wonLevel = 0;

private:
    int startedLevel = 0, petsCaptured = 0, extraPetSpawned = 0;
    std::vector<OakumbryType> petsCapturedList;
};

// The game mode of the chapters: level after level.
class OKBChapterMode : public OKBGameMode {
public:
    void StartLevel() override;
    void win(OakumbryType adopted) override;
    void EndLevel() override;
    void RestartLevel() override;

private:
    void advance();
};

// The game mode of the daily challenge. It adds nothing to its base.
class OKBDailyChallenge : public OKBGameMode {};

// Leads to the game, and starts the level when its scene has come. Each scene has one.
class OakumbryController : public MonoSingleton<OakumbryController> {
public:
    static inline OakumbryGameMode currentMode =
        OakumbryGameMode::ChapterMode; // carried over to the game's scene

    OKBGameMode& currentGame();
    void LoadGame(OakumbryGameMode mode);
    static void OpenShelter(); // over the present screen
    void Reset() {}
    void OnSceneChange(SceneType type);

    void InitMonoSingleton() override;
    void onDestroy() override;

    // Nothing in the game uses this.
    void Init(OakumbryGameMode) {}

private:
    std::unique_ptr<OKBGameMode> chapterMode, dailyChallenge;
};

// The pet rescue game's screen, with the label of the current level.
class OKBGameplayScreen : public UIScreen {
public:
    Ref<Text> curLevelText;
    void Initialize() override {}
    void onFirstFrame() override; // with the game's music
};

// The game-over popup: no pet is left, and none will come.
class OKBGameOverPopup : public Component {
public:
    void OnContinueButtonClicked();
};

} // namespace Oakumbry
