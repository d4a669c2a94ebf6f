/*
 * Keeps the state of one word being spelled, apart from how it is shown. A filled slot stores the
 * index of its key, and that key stays submitted until the slot is emptied; select, deselect and
 * reveal keep the two in step. Slots that a hint has locked are skipped when letters are filled in
 * or taken back.
 */
#include "minigames/framework/spelling/spelling.h"

#include "engine/base/random.h"

std::string Spelling::GetRandomizedLetters(std::string word, int keyboardLetterNum)
{
    while (int(word.size()) < keyboardLetterNum) word += char('A' + sharedRandom().range(0, 26));
    return word;
}

Spelling::Spelling(const std::string& word, int keyboardLetterNum) : word(word), slots(word.size())
{
    for (char letter : GetRandomizedLetters(word, keyboardLetterNum)) keys.push_back({letter});
    sharedRandom().shuffle(keys);
    for (int i = 0; i < int(word.size()); i++) hintOrder.push_back(i);
    sharedRandom().shuffle(hintOrder);
}

std::string Spelling::CurrentAnswer() const
{
    std::string answer;
    // Empty slots are left out, so a word with gaps gives a shorter string and complete() can go
    // by the length.
    for (const Slot& slot : slots)
        if (slot.letter) answer += slot.letter;
    return answer;
}

void Spelling::select(int key)
{
    while (answerProgress < int(slots.size()) && slots[size_t(answerProgress)].locked) answerProgress++;
    if (answerProgress == int(slots.size()) || keys[size_t(key)].submitted) return;
    slots[size_t(answerProgress++)] = {keys[size_t(key)].letter, key};
    keys[size_t(key)].submitted = true;
}

void Spelling::deselect(int first)
{
    // first must not lie beyond answerProgress, which would otherwise jump ahead over empty slots.
    for (int i = first; i < answerProgress; i++) {
        Slot& slot = slots[size_t(i)];
        if (slot.locked) continue;
        keys[size_t(slot.keyboardIndex)].submitted = false;
        slot = {};
    }
    answerProgress = first;
}

void Spelling::reveal()
{
    deselect(0);
    if (hintOrder.empty()) return;
    const int place = hintOrder.front();
    hintOrder.erase(hintOrder.begin());
    // Finds a key because the keys hold every letter of the word, and after deselect(0) only
    // locked slots still use any, each for its own letter.
    const int key = freeKey(word[size_t(place)]);
    slots[size_t(place)] = {word[size_t(place)], key, true};
    keys[size_t(key)].submitted = true;
}

int Spelling::nextKey() const
{
    size_t place = size_t(answerProgress);
    while (place < slots.size() && slots[place].locked) place++;
    return place < slots.size() ? freeKey(word[place]) : -1;
}

int Spelling::freeKey(char letter) const
{
    for (size_t i = 0; i < keys.size(); i++)
        if (keys[i].letter == letter && !keys[i].submitted) return int(i);
    return -1;
}

int Spelling::GetKeyboardLetterNumByLevel(int level)
{
    static constexpr int steps[][2]{{25, 8}, {75, 10}, {125, 12}, {200, 14}, {300, 16}, {400, 18}};
    // The first row that reaches the level counts, so the rows must ascend: level 25 gives 8 keys,
    // level 26 gives 10.
    for (const auto& [last, keys] : steps)
        if (level <= last) return keys;
    return 21;
}

int Spelling::GetKeyboardAreaCol(int keys)
{
    // Chosen so that the counts from GetKeyboardLetterNumByLevel fill their rows: 10 is 2 x 5, 18
    // is 3 x 6, while 14 and 21 fall to the default of 7.
    switch (keys) {
    case 8:
    case 16:
        return 8;
    case 10:
        return 5;
    case 12:
    case 18:
        return 6;
    default:
        return 7;
    }
}
