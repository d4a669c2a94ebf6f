#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "games/pet_rescue/rules/level_data.h"

#include <memory>
#include <vector>

namespace Oakumbry {

class OKBGameTile;

// A stack of letters, from below, with at most one pet on top.
class OKBGameColumn : public Component {
public:
    float pixelsPerTile = 100;

    const std::vector<Ref<OKBGameTile>>& myTiles() const { return tiles; }
    ColData& myData() const { return *data; }
    const std::shared_ptr<ColData>& sharedData() const { return data; }

    void Init(std::shared_ptr<ColData> levelColumn);
    int GetLetterHeight() const;
    bool HasPet() const;
    void AddTile(OKBGameTile& tile);       // falls in from above
    void AddTileBottom(OKBGameTile& tile); // grows under the others
    void RemoveTile(OKBGameTile& tile);
    void RefreshTiles(bool moveUp); // sends those to their places that aren't there

private:
    std::vector<Ref<OKBGameTile>> tiles;
    std::shared_ptr<ColData> data;

    float heightOf(size_t place) const { return (static_cast<float>(place) + 0.5f) * pixelsPerTile; }
};

// A tile: the base of all that stands in a column.
class OKBGameTile : public Component {
public:
    float fallSpeed = 2000; // units a second
    float fadeInTime = 0.5f;
    Ref<OKBGameColumn> column;

    virtual char myCharacter() const { return character; }
    virtual void setMyCharacter(char letter) { character = letter; }
    virtual bool IsLetter() const { return true; }
    virtual void SetLetter(char letter) { setMyCharacter(letter); }
    virtual void HideTile(); // out of its column, too

    void FallToPosition(float y, bool initial, bool moveUp);
    void ExpandToPosition();

protected:
    char character = 0;
    bool initialised = false; // it has moved once
    Tween move;
};

} // namespace Oakumbry
