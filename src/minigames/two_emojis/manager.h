#pragma once

#include "core/mono_singleton.h"
#include "minigames/two_emojis/levels.h"

#include <optional>

class Vudi2ZivodiAnswer;
class Vudi2ZivodiItem;

// Two emoji stand for a phrase, which is spelled by tapping letters. This is the rules' side of it.
class Vudi2ZivodiManager : public MonoSingleton<Vudi2ZivodiManager> {
public:
    std::vector<J2ELevel> levels, removedLevels; // still to come, and those that were played
    std::optional<J2ELevel> currentLevel;
    std::string currentAnswerCharacters; // '-' where nothing stands yet
    int ftuxIndex = 0;                   // in the tutorial: the next letter
    int continuesUsed = 0;

    void LetterClick(Vudi2ZivodiItem& item);
    void AnswerClick(Vudi2ZivodiAnswer& answer, const std::vector<Ref<Vudi2ZivodiAnswer>>& answerBlocks);
    void Hint();
    std::string GetAnswerNextLetter() const; // empty when all stand
    void ClearCurrentAnswerChar(int index);
    void CheckForAnswer();
    int GetPlayerCurrentLevel() const;
    std::string CurrentLevelInfo() const;
    std::string ReturnWordPool() const;

    void ResetLevel();
    void ContinueLevels() { LoadLevel(); }
    void ContinueToggleUI();
    void TogglePopupWindow(bool showUI);
    void Instance_OnInjectTracking(Json& properties);

    void InitMonoSingleton() override;
    void onFirstFrame() override;

    // Nothing in the game uses this.
    static constexpr const char* MINIGAME_NAME = "Vudi2Zivodi";

private:
    bool init = false, hasAdded = false;

    void loadFile();
    void LoadLevel();
    Routine feedback(bool correct);
};
