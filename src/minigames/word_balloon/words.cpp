/*
 * Draws a random theme and words from it for a level. The dictionary is loaded at the first draw
 * and shrinks in memory as words are taken, while the list of recent themes is also kept in the
 * player's preferences. When no theme is fit any more, both start afresh.
 */
#include "minigames/word_balloon/words.h"

#include "core/storage/player_prefs_x.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "minigames/framework/minigame_manager.h"

#include <algorithm>

static int countOf(const WordBalloonDataManager::Groups& groups)
{
    int count = 0;
    for (const auto& group : groups) count += int(group.size());
    return count;
}

void WordBalloonDataManager::Load()
{
    wordDictionary.clear();
    // A file that cannot be loaded counts as empty; GetWords then returns no theme and no words.
    const Json file = loadJson("minigames/WordBalloons/word_categories").value_or(Json());
    for (const auto& [category, groups] : file.members()) {
        Groups& into = wordDictionary.emplace_back(category, Groups()).second;
        for (const Json& group : groups.items())
            for (auto& words = into.emplace_back(); const Json& word : group.items())
                words.push_back(word.toText());
    }
    previouslyUsedCategories = PlayerPrefsX::GetStringArray(PREFKEY_USED_CATEGORY);
}

WordBalloonWordData WordBalloonDataManager::GetWords(int amountToGet, bool storeHistory)
{
    if (wordDictionary.empty()) Load();
    auto& used = previouslyUsedCategories;
    // These pointers lead into wordDictionary and would dangle after a reload, so the reload below
    // happens while the list is empty.
    std::vector<std::pair<std::string, Groups>*> fresh;
    for (auto& entry : wordDictionary)
        if (!std::count(used.begin(), used.end(), entry.first) && countOf(entry.second) >= amountToGet)
            fresh.push_back(&entry);
    if (fresh.empty()) { // a very long visit: the words begin again
        used.clear();
        // The empty history must be stored before Load, which reads it back; otherwise the old
        // themes would be barred again.
        PlayerPrefsX::SetStringArray(PREFKEY_USED_CATEGORY, used);
        wordDictionary.clear();
        Load();
        for (auto& entry : wordDictionary) fresh.push_back(&entry);
    }
    WordBalloonWordData drawn;
    if (fresh.empty()) return drawn;
    auto& [category, groups] = *sharedRandom().pick(fresh);
    drawn.category = category;
    while (int(drawn.requiredWords.size()) < amountToGet && !groups.empty()) {
        // The group is drawn first, then the word, so words in small groups come more often: with
        // groups of 1 and 4 words, the lone word has a chance of 1/2 and the others 1/8 each.
        const auto group = groups.begin() + sharedRandom().range(0, int(groups.size()));
        const auto word = group->begin() + sharedRandom().range(0, int(group->size()));
        drawn.requiredWords.push_back(*word);
        group->erase(word);
        // An emptied group has to go, since the next round needs a word in whichever group it
        // draws.
        if (group->empty()) groups.erase(group);
    }
    used.push_back(category);
    // The 51st theme pushes out the oldest, which may then be drawn again.
    if (int(used.size()) > WordBalloonEcon::USED_CATEGORIES_HISTORY_SIZE) used.erase(used.begin());
    if (storeHistory) PlayerPrefsX::SetStringArray(PREFKEY_USED_CATEGORY, used);
    return drawn;
}

Decimal WordBalloonEcon::HintCost()
{
    const auto host = MinigameManager::Instance();
    return host ? host->GetCurrentHintCost() : Decimal();
}

int WordBalloonEcon::GetAmountOfWords(int gameLevel)
{
    constexpr int last[] = {5, 10, 25, 50, 100, 175, 250, 350, 425};
    int words = 3;
    // Each threshold that is passed adds one word: level 5 still has 3, level 6 has 4, level 30
    // has 6, and from 426 on it is 12.
    for (int level : last) words += gameLevel > level;
    return words;
}
