/*
 * Shows the chosen letters as a row of boxes and keeps the boxes for later words. A box moves
 * between two lists, the shown ones in the order of choosing and the hidden ones that wait. Adding
 * and removing both end in showOrHide, which makes the content invisible once no box is shown.
 */
#include "games/pet_rescue/board/word_display.h"

#include "engine/base/values/text.h"
#include "games/pet_rescue/board/game_tile.h"
#include "presentation/kit/pieces.h"

namespace Oakumbry {

void OKBWordDisplayTile::SetLetter(OKBGameTile& tile)
{
    myTile = tile;
    myText->setText(toUpper(std::string(1, tile.myCharacter())));
}

OKBWordDisplayTile& OKBWordDisplay::GetTile()
{
    if (currentHiddenTiles.empty()) return *tileTemplate->copy(&content->object()).get<OKBWordDisplayTile>();
    OKBWordDisplayTile& box = *currentHiddenTiles.front();
    currentHiddenTiles.erase(currentHiddenTiles.begin());
    return box;
}

void OKBWordDisplay::AddingTile(OKBGameTile& tile)
{
    OKBWordDisplayTile& box = GetTile();
    currentDisplayTiles.push_back(&box);
    // A reused box still has its former place among its siblings, so it is moved again to follow
    // the order of the list.
    box.object().moveToFront();
    box.object().setActive(true);
    box.SetLetter(tile);
    popIn(box.object());
    showOrHide();
}

void OKBWordDisplay::RemovingTile(OKBGameTile& tile)
{
    for (const auto& box : currentDisplayTiles)
        if (box->myTile == &tile) {
            // ReturnTile erases from the list being walked, which invalidates the loop, hence the
            // break. The Ref is a copy because box refers to the erased entry.
            ReturnTile(*Ref(box));
            break;
        }
    showOrHide();
}

void OKBWordDisplay::DeselectAllTiles()
{
    while (!currentDisplayTiles.empty()) ReturnTile(*Ref(currentDisplayTiles.front()));
    showOrHide();
}

void OKBWordDisplay::ReturnTile(OKBWordDisplayTile& box)
{
    box.object().setActive(false);
    std::erase(currentDisplayTiles, &box);
    currentHiddenTiles.push_back(&box);
}

void OKBWordDisplay::showOrHide()
{
    if (content) content->setAlpha(currentDisplayTiles.empty() ? 0 : 100);
}

} // namespace Oakumbry
