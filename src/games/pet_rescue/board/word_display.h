#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/scene/template.h"

#include <vector>

namespace Oakumbry {

class OKBGameTile;

// One letter of the word that is being spelled.
class OKBWordDisplayTile : public Component {
public:
    Ref<Text> myText;
    Ref<OKBGameTile> myTile;
    void SetLetter(OKBGameTile& tile);
};

// The word that is being spelled, above the board.
class OKBWordDisplay : public Component {
public:
    Ref<CanvasGroup> content; // holds the boxes
    const Template* tileTemplate = nullptr;
    std::vector<Ref<OKBWordDisplayTile>> currentDisplayTiles,
        currentHiddenTiles; // the latter wait to be used again

    void AddingTile(OKBGameTile& tile);
    void RemovingTile(OKBGameTile& tile);
    void DeselectAllTiles();
    void onEnable() override { showOrHide(); }

private:
    OKBWordDisplayTile& GetTile();
    void ReturnTile(OKBWordDisplayTile& box);
    void showOrHide();
};

} // namespace Oakumbry
