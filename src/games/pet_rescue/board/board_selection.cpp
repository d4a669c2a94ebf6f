/*
 * Keeps the tiles the player has chosen, in the order of tapping, and decides after every change
 * whether they spell a word. Taps and hints both end in SelectTile(), and DeselectTile() undoes
 * its work; the two must keep the list, the tile's flag, its look and the display in step. Each
 * then calls CheckWord(), which alone decides how the submit button appears.
 */
#include "engine/base/values/text.h"
#include "engine/scene/search.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/rules/word_list.h"
#include "games/pet_rescue/windows/demo_window.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/palette.h"

#include <algorithm>
#include <cctype>

namespace Oakumbry {

void OKBGameUIController::ClickTile(OKBLetterTile& tile)
{
    if (busy() || !tile.IsSelectable()) return;
    if (std::count(selected.begin(), selected.end(), &tile))
        DeselectTile(tile);
    else
        SelectTile(&tile);
}

void OKBGameUIController::SelectTile(OKBLetterTile* tile)
{
    // Null comes from a hint whose letter was not found. The cast is needed because isalpha() is
    // undefined for negative characters.
    if (!tile || !std::isalpha(static_cast<unsigned char>(tile->myCharacter())) ||
        selected.size() >= MAX_LETTERS)
        return;
    selected.push_back(tile);
    tile->Selected = true;
    tile->SwapSprite(tileSprites[1].get(), tileFonts[1], palette().on);
    tile->OverrideSort(true);
    myDisplay->AddingTile(*tile);
    // The sound gets the letter's place counted from zero, so the third letter passes 2.
    playSound("LetterSelect", static_cast<int>(selected.size()) - 1);
    CheckWord();
    proceedTutorial();
}

void OKBGameUIController::proceedTutorial() const
{
    if (inFTUX)
        if (auto* tutorial = findObject<OakumbryFTUXDemoWindow>()) tutorial->Proceed();
}

void OKBGameUIController::DeselectTile(OKBLetterTile& tile)
{
    // The others keep their order: taking the a out of "cat" leaves "ct".
    std::erase(selected, &tile);
    tile.Selected = false;
    tile.SwapSprite(tileSprites[0].get(), tileFonts[0], palette().ink);
    tile.OverrideSort(false);
    myDisplay->RemovingTile(tile);
    CheckWord();
}

// DeselectTile() erases the front entry, so the loop holds its own reference to the tile and ends
// when the list is empty.
void OKBGameUIController::DeselectAllTiles()
{
    while (!selected.empty()) DeselectTile(*Ref(selected.front()));
}

// Tiles hold lower-case letters, while the word list is asked in upper case.
std::string OKBGameUIController::selectedWord() const
{
    std::string word;
    for (const auto& tile : selected) word += tile->myCharacter();
    return toUpper(word);
}

void OKBGameUIController::CheckWord()
{
    // The button is hidden without a word, shows the tick when the word may be sent, and shows the
    // butterfly, disabled, when CheckSubmitButterfly() forbids it.
    const bool isWord = selected.size() >= MIN_LETTERS && OKBWordList::Instance()->IsWord(selectedWord());
    submitButton->object().setActive(isWord);
    if (!isWord) return;
    const bool allowed = CheckSubmitButterfly();
    submitButton->setInteractable(allowed);
    submitTick->setActive(allowed);
    submitButterfly->setActive(!allowed);
}

bool OKBGameUIController::CheckSubmitButterfly() const
{
    // A single such tile anywhere on the board is enough to block the word. Counting up to the
    // letter height leaves the pets out.
    for (const auto& column : columns)
        for (int i = 0; i < column->GetLetterHeight(); i++)
            if (auto* tile = dynamic_cast<OKBLetterTile*>(column->myTiles()[size_t(i)].get()))
                if (tile->HasButterflyUnselected()) return false;
    return true;
}

} // namespace Oakumbry
