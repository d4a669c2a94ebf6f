// What testers do with and learn from the board.
#include "app/app.h"
#include "crossword/board/rules/answer_rules.h"
#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "engine/base/json/json_values.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "player/economy/game_econ.h"
#include "player/player.h"

#include <algorithm>

// Lets testers have the board answer itself, and reports how the extra required words came about.
// Two lists are filled first, one of essential and one of extra words; each grant then takes the
// front word off a list and puts it through CheckAnswer. The report is only text, made from the
// economy's settings, the player's counters and the result last noted on the board.
void WordRegion::SetupHackedWordsLists(const std::vector<std::string>& words)
{
    if (!validWordsIncluded) {
        Hack_EssentialWords = words;
        Hack_ExtraWords = validWords;
        return;
    }
    Hack_EssentialWords = wordsOf(gameLevel.answers);
    Hack_ExtraWords = wordsOf(gameLevel.extraWords);
    // A word may stand among both the answers and the extra words. It is then kept only as
    // essential, so that it is not granted twice: with answers CAR and RACE and extras RACE and
    // ARC, the extras end as ARC.
    std::erase_if(Hack_ExtraWords, [this](const std::string& word) {
        return std::find(Hack_EssentialWords.begin(), Hack_EssentialWords.end(), word) !=
               Hack_EssentialWords.end();
    });
}

void WordRegion::Hack_GrantWord()
{
    // Extra words go first; the essential ones follow once that list is empty.
    auto& words = Hack_ExtraWords.empty() ? Hack_EssentialWords : Hack_ExtraWords;
    if (words.empty()) return;
    // Upper case and without asterisks, so "ca*r" is checked as CAR. The text is copied before the
    // erase below takes the word from its list.
    Hack_hackedWord = replaceAll(toUpper(words.front()), "*", "");
    words.erase(words.begin());
    logWarning("Hack_GrantExtraWord():: " + Hack_hackedWord + " is being checked...");
    CheckAnswer(Hack_hackedWord);
}

std::string WordRegion::Debug_GetExtraRequiredWordsInfo()
{
    const GameEcon& economy = App::getGameEcon();
    const PlayerProperties& player = App::Player()->Properties();
    return formatText("<color=#6FF154>Economy:\nBegin Chapter = {0}\nDefault Levels/CH = {1}\n"
                      "Inc. per no-hint CH = {2}\nMax Levels/CH = {3}\nAllowable Hints/CH = {4}\n"
                      "Extra Quantity/LVL = {5}\n\n</color><color=#99DAF7>Player Properties:\n"
                      "ChaptersPlayedWithoutHints = {6}\nHintsUsedOnCurrentChapter = {7}\n"
                      "LevelsPlayedPostPurchase = {8}</color>\n\n<color=#2EF58C>Logic:\n# Extra = {9}\n"
                      "Reason = {10}</color>\n\n<color=#6DE71A>Extra Required Word(s):\n{11}</color>",
                      economy.extraReqBeginningChapter, economy.extraReqDefaultLevelsPerChapter,
                      economy.extraReqIncrement, economy.extraReqMaxLevelsPerChapter,
                      MainController::GetHintsPerChapterThreshold(), economy.extraReqQuantityPerLevel,
                      player.ChaptersPlayedWithoutHints, player.HintsUsedOnCurrentChapter,
                      player.LevelsPlayedPostPurchase, debug_lastReqResult, debug_lastReqDetermination,
                      toJson(debug_extraRequiredWords).writeIndented());
}
