#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

class LineWord;

// Words that are no answer but still words: it judges, keeps and rewards them.
class ExtraWord : public Component {
public:
    static constexpr const char* GAMETYPE_DAILY_CHALLENGE = "dailychallenge";
    static constexpr const char* GAMETYPE_SPEED_CHALLENGE = "speedchallenge";
    static ExtraWord* instance(); // of the running board; may be none
    static bool HasViewedWordList();
    static void setHasViewedWordList(bool viewed);

    std::vector<std::string> extraWordsFound;
    Event<int> OnExtraWordAdded;

    bool ProcessWord(const std::string& word, const std::vector<Ref<LineWord>>& lines, bool isWord);
    bool ProcessWord_QND(const std::string& word);
    void AddNewExtraWord(const std::string& word);
    void CheckRequiredExtraWord(const std::string& word);
    static void ClearEventExtraWordProgress(const std::string& gameTypeId);
    void UpdateUI();
    void OnClaimed();
    void OnLevelComplete();
    void AwardGoldenApples();
};
