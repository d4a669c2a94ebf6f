/*
 * Keeps the state of one jumbled word without drawing anything. A tile is named by its index in
 * the answer, and places hold such numbers. Letters are compared rather than tile numbers, so
 * tiles with equal letters can stand in for one another. SubmitWord needs checkCanSubmit to be
 * true first, because spelled() reads a tile from each place.
 */
#include "minigames/word_jumble/jumbled_word.h"

#include "engine/base/random.h"

#include <algorithm>

JumbledWord::JumbledWord(const std::string& word) : correctAnswer(word), places(word.size())
{
    for (int i = 0; i < int(word.size()); i++) order.push_back(i);
    // In "NOON", swapping the two N still counts as solved and is shuffled again. "AA" has no
    // other order, so there the limit of 20 ends the loop.
    const auto solved = [&] {
        return std::equal(order.begin(), order.end(), word.begin(),
                          [&](int tile, char letter) { return word[size_t(tile)] == letter; });
    };
    // Chance may leave all letters where they were.
    for (int tries = 0; tries < 20 && solved(); tries++) sharedRandom().shuffle(order);
}

bool JumbledWord::used(int tile) const
{
    return std::any_of(places.begin(), places.end(), [&](const Place& place) { return place.tile == tile; });
}

bool JumbledWord::checkCanSubmit() const { return !used(-1); }

void JumbledWord::put(int tile)
{
    const auto free =
        std::find_if(places.begin(), places.end(), [](const Place& place) { return place.tile < 0; });
    if (free != places.end() && !used(tile)) free->tile = tile;
}

void JumbledWord::ResetLetters(int startIndex)
{
    for (size_t i = size_t(startIndex); i < places.size(); i++)
        if (!places[i].confirmed) places[i] = {};
}

int JumbledWord::firstWrongPlace() const
{
    for (size_t i = 0; i < places.size(); i++)
        if (places[i].tile >= 0 && correctAnswer[size_t(places[i].tile)] != correctAnswer[i]) return int(i);
    return -1;
}

int JumbledWord::nextTile() const
{
    // Gives -1 as well when the letter is used up elsewhere: in "CAT" with T put first, A is found
    // for the second place but then no T for the third.
    for (size_t i = 0; i < places.size(); i++)
        if (places[i].tile < 0) return freeTile(correctAnswer[i]);
    return -1;
}

int JumbledWord::freeTile(char letter) const
{
    for (int tile = 0; tile < int(order.size()); tile++)
        if (correctAnswer[size_t(tile)] == letter && !used(tile)) return tile;
    return -1;
}

std::string JumbledWord::spelled() const
{
    std::string word;
    for (const Place& place : places) word += correctAnswer[size_t(place.tile)];
    return word;
}

bool JumbledWord::SubmitWord()
{
    const bool right = spelled() == correctAnswer;
    IsCompleted |= right;
    return right;
}

void JumbledWord::Hint()
{
    // Frees the unconfirmed tiles first; otherwise the letter needed might stand in a wrong place
    // and freeTile would give -1.
    ResetLetters(0);
    std::vector<size_t> open;
    for (size_t i = 0; i < places.size(); i++)
        if (!places[i].confirmed) open.push_back(i);
    if (open.empty()) return;
    const size_t place = sharedRandom().pick(open);
    places[place] = {freeTile(correctAnswer[place]), true};
}
