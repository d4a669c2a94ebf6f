/*
 * Builds the picture pages that explain the guessing game and hands addRules to a static
 * HowToPlay. The sample guesses are real letter tiles coloured by DisplayWord::Judge, so their
 * colours follow the judging code instead of being set by hand. addRules makes a page first, then
 * fills the object that pages.add returns.
 */
#include "levels/windows/how_to_play.h"
#include "engine/draw/image.h"
#include "games/word_guess/board/submitted_words.h"
#include "presentation/kit/buttons.h"

// A guess in the colours that a hidden word gives it.
static void addGuess(SceneObject& picture, const std::string& guess, const std::string& hidden, float y,
                     float size = 118)
{
    const auto settings = VRKLetterTileSettings::forGuesses();
    const auto marks = DisplayWord::Judge(guess, hidden);
    for (size_t i = 0; i < guess.size(); i++) {
        VRKLetterTile& tile = addLetterTile(picture, settings);
        // Centres the row on x = 0. Five tiles of 118 lie 132 apart, at -264, -132, 0, 132 and
        // 264.
        tile.transform().place(middle, {(float(i) - float(guess.size() - 1) / 2) * (size + 14), y},
                               {size, size});
        tile.setLetter(guess.substr(i, 1));
        tile.SetTileStatus(marks[i]);
        tile.setInteractable(false);
    }
}

// The fourth page is opened on its own when a word first has a letter twice.
static void addRules(HowToPlay::Pages& pages)
{
    SceneObject& guess =
        pages.add({"vrk_rule_guess", "Find the hidden word. Each guess has to be a word too."});
    addGuess(guess, "PLANE", "PLATE", 0);
    SceneObject& colors = pages.add(
        {"vrk_rule_colors", "Green: the right place. Orange: in the word, but elsewhere. Dark: not in it."});
    addGuess(colors, "TRAIL", "PLATE", 70);
    addGuess(colors, "PLATE", "PLATE", -80);
    SceneObject& help =
        pages.add({"vrk_rule_hint", "Stuck? Shuffle the keys, use a hint, or pick a letter to reveal."});
    addRoundButton(help, "shuffle", {middle, {-230, 0}, {190, 190}});
    addRoundButton(help, "hint", {middle, {0, 0}, {190, 190}}, true);
    addRoundButton(help, "hint_picker", {middle, {230, 0}, {190, 190}}, true);
    SceneObject& twice = pages.add(
        {"vrk_rule_twice", "A letter can be in the word more than once. Each one gets its own color."});
    addGuess(twice, "PAPER", "APPLE", 70);
    addGuess(twice, "APPLE", "APPLE", -80);
}
static const HowToPlay rules{"Vorrowick", addRules};
