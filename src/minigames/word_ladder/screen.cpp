/*
 * Shows the word, the keys that may change it and the ladder of words made so far, and passes taps
 * on to the rules. A tap on a letter of the word reaches LetterChosen, which marks the tile and
 * shows the keys that the rules offer for it. A tap on a key reaches SubmitLetter, which hands the
 * changed word to the rules, and ValidWord then shows an accepted word. `chosenLetter` and
 * `itemClicked` carry the choice between these steps, so a letter must be chosen before a key
 * counts. StartLevel clears what the last level left behind.
 */
#include "minigames/word_ladder/screen.h"

#include "engine/base/values/format.h"
#include "engine/motion/tween.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/word_ladder/controller.h"
#include "presentation/localization/localization.h"

#include <algorithm>

// Keys are made at this size, and showKeys scales them from it to the size that the rack works
// out.
static constexpr float keySize = 130;

static Ref<WordLadderController> rules() { return WordLadderController::Instance(); }

// Makes a letter tile with its click handler connected. It starts hidden, and SetupChosenLetters
// or showKeys brings it out when needed.
template <class Kind>
static Kind& addLetter(SceneObject& parent, const std::string& letter, int index, float size)
{
    const LetterKey key = addLetterKey(parent, letter, {}, size);
    Kind& made = key.button->object().add<Kind>();
    made.key = key;
    made.Setup(letter, index);
    key.button->clicked.add(made, &Kind::OnClick);
    made.object().setActive(false);
    return made;
}

static void dress(WordLadderLetter& tile, bool chosen)
{
    tile.SetSpriteAndText(chosen ? "selected" : "letter", chosen ? 90 : 100);
}

void WordLadderUIController::Initialize()
{
    // StartLevel calls this for each level, but the tiles are made once and used again.
    if (std::exchange(initialized, true)) return;
    // The keys are stored from A to Z, so that showKeys can find one by its letter.
    for (char letter = 'A'; letter <= 'Z'; letter++)
        keyboardLetters.push_back(
            addLetter<WordLadderKeyboardLetter>(keyboard->object(), {letter}, 0, keySize));
    // There is a tile for each place that the longest word can have. Shorter words leave the last
    // ones hidden.
    for (int i = 0; i < WordLadderLevel::MAX_WORD_LENGTH; i++)
        chosenLetters.push_back(addLetter<WordLadderLetter>(*chosenWordRoot, "A", i, 170));
}

void WordLadderUIController::StartLevel(const WordLadderLevel& level)
{
    Initialize();
    // This comes before SetupChosenLetters, which would otherwise mark the tile that was chosen in
    // the last level.
    chosenLetter = -1;
    SetupChosenLetters(level);
    Arrow->setActive(false);
    checkMark->object().setActive(false);
    crossMark->object().setActive(false);
    RestFoundWord();
    HideKeyboard();
    levelTitle->setText(
        formatText(Localization::Localize("minigame_change_word",
                                          "<color=yellow> <size=50>Change</size></color> <size=70>{0}</size> "
                                          "<color=yellow><size=70>to</size></color> <size=90>{1}</size>"),
                   level.startingWord, level.requiredWord));
    // The hint shows on level 0 only, and the first accepted tap on a letter takes it away.
    task->setActive(minigameLevel() == 0);
    container->setActive(true);
    // Each letter starts 0.04 seconds after the one before it, so the fifth waits 0.16 seconds.
    for (size_t i = 0; i < level.chosenWord.size(); i++)
        popIn(chosenLetters[i]->key.tile(), 0.04f * float(i));
    refreshMinigameBar();
}

void WordLadderUIController::SetupChosenLetters(const WordLadderLevel& level)
{
    const int count = int(level.chosenWord.size());
    for (int i = 0; i < int(chosenLetters.size()); i++) {
        WordLadderLetter& tile = *chosenLetters[size_t(i)];
        SceneObject& area = tile.object();
        area.setActive(i < count);
        if (i >= count) continue;
        // Centres the word with 186 units from letter to letter: four letters stand at -279, -93,
        // 93 and 279.
        area.transform().setAnchoredPosition({(float(i) - float(count - 1) / 2) * 186, 0});
        tile.Setup(level.chosenWord.substr(size_t(i), 1), i);
        // After ValidWord `chosenLetter` is -1, so no tile is marked, unless another one was
        // chosen while the letter was flying.
        dress(tile, i == chosenLetter);
    }
}

void WordLadderUIController::RestChosenLetters()
{
    for (const auto& tile : chosenLetters) dress(*tile, false);
}

void WordLadderUIController::HideKeyboard()
{
    for (const auto& key : keyboardLetters) key->object().setActive(false);
    keyboard->object().setActive(false);
}

void WordLadderUIController::LetterChosen(int index)
{
    if (!rules()->takesTaps()) return;
    playMinigameSound("Letter", index);
    task->setActive(false);
    chosenLetter = index;
    RestChosenLetters();
    WordLadderLetter& tile = *chosenLetters[size_t(index)];
    dress(tile, true);
    // The arrow and the word's area are both centred on the tower, so the tile's x fits the arrow
    // unchanged.
    MoveArrow(tile.transform().anchoredPosition().x);
    showKeys(rules()->GenerateLettersForTappedLetter(index));
}

void WordLadderUIController::MoveArrow(float x)
{
    Arrow->setActive(true);
    moveXTo(*Arrow, x, 0.2f).ease(Ease::OutQuad);
}

// In rows of up to seven that are about equally long.
void WordLadderUIController::showKeys(const std::vector<std::string>& letters)
{
    HideKeyboard();
    // Without letters there would be no rows, and the division below would be by zero.
    if (letters.empty()) return;
    // Both divisions round up. Ten letters give 16 / 7 = 2 rows of 11 / 2 = 5, and fifteen give 3
    // rows of 5.
    const int count = int(letters.size()), rows = (count + 6) / 7;
    keyboard->layOut(count, (count + rows - 1) / rows, keySize);
    keyboard->object().setActive(true);
    for (int i = 0; i < count; i++) {
        // Each text must start with a capital from A to Z, as that is the index: "C" takes key 2.
        const LetterKey& key = keyboardLetters[size_t(letters[size_t(i)][0] - 'A')]->key;
        key.button->object().setActive(true);
        key.button->transform().setAnchoredPosition(keyboard->placeOf(i));
        key.button->transform().setScale(keyboard->keySize() / keySize);
        popIn(key.tile(), 0.02f * float(i));
    }
}

void WordLadderUIController::SubmitLetter(WordLadderKeyboardLetter& key)
{
    // ValidWord sets the choice back to -1, so a key without a chosen letter does nothing.
    if (!rules()->takesTaps() || chosenLetter < 0) return;
    // ValidWord reads the key from here, so it has to be set before the word is submitted.
    itemClicked = key;
    Arrow->setActive(false);
    rules()->SubmitWord(CalculateWord(key));
}

// The tiles may still wait for the letter that flies to them, so the word isn't read from them.
std::string WordLadderUIController::CalculateWord(const WordLadderKeyboardLetter& key) const
{
    return rules()->currentLevel.changed(chosenLetter, key.Letter());
}

void WordLadderUIController::ValidWord(const WordLadderLevel& level)
{
    playMinigameSound("PlaceLetter");
    UpdateFoundWords(level);
    HideKeyboard();
    // Start and end are read now, before the choice is cleared below. The word's tiles change only
    // when the callback runs, and they then take the rules' current word.
    flyingLetter->setUp(itemClicked->Letter(), itemClicked->transform().position(),
                        chosenLetters[size_t(chosenLetter)]->transform().position(),
                        [this] { SetupChosenLetters(rules()->currentLevel); });
    chosenLetter = -1;
    itemClicked = nullptr;
}

Routine WordLadderUIController::FlydLadderKeyboardLetter(WordLadderKeyboardLetter&) { co_await nextFrame(); }

void WordLadderUIController::RestFoundWord()
{
    for (const auto& line : foundWords) line->setText(" ");
}

// They grow upwards, towards the word that the player has now.
void WordLadderUIController::UpdateFoundWords(const WordLadderLevel& level)
{
    for (size_t i = 0; i < std::min(level.ladder.size(), foundWords.size()); i++)
        foundWords[foundWords.size() - 1 - i]->setText(level.ladder[i]);
}

void WordLadderUIController::LevelComplete(bool victory)
{
    HideKeyboard();
    checkMark->object().setActive(victory);
    crossMark->object().setActive(!victory);
    popIn(victory ? checkMark->object() : crossMark->object());
}
