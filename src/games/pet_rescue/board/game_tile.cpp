/*
 * Keeps the order of the tiles in a column and moves each to the height that follows from it. The
 * vector runs from the ground up, and a tile's index in it gives its resting place, while the tile
 * itself plays the movement. Adding at the bottom sends the others up at once. Removing only
 * closes the gap in the vector, so the tiles above stay where they are until RefreshTiles is
 * called.
 */
#include "games/pet_rescue/board/game_tile.h"

#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"

#include <algorithm>
#include <cmath>

namespace Oakumbry {

constexpr float growTime = 0.35f;

void OKBGameColumn::Init(std::shared_ptr<ColData> levelColumn)
{
    data = std::move(levelColumn);
    tiles.clear();
}

bool OKBGameColumn::HasPet() const { return !tiles.empty() && !tiles.back()->IsLetter(); }

// HasPet counts as 1 or 0: five tiles with a pet on top give 4, and an empty column gives 0.
int OKBGameColumn::GetLetterHeight() const { return static_cast<int>(tiles.size()) - HasPet(); }

void OKBGameColumn::AddTile(OKBGameTile& tile)
{
    tile.transform().setLocalPosition({0, 10 * pixelsPerTile});
    tiles.push_back(&tile);
    tile.column = this;
    tile.FallToPosition(heightOf(tiles.size() - 1), true, false);
}

void OKBGameColumn::AddTileBottom(OKBGameTile& tile)
{
    tile.transform().setLocalPosition({});
    tiles.insert(tiles.begin(), &tile);
    tile.column = this;
    // This has to come before RefreshTiles: it sets initialised, so that FallToPosition moves the
    // new tile without also fading it in.
    tile.ExpandToPosition();
    RefreshTiles(true);
}

void OKBGameColumn::RemoveTile(OKBGameTile& tile) { std::erase(tiles, &tile); }

void OKBGameColumn::RefreshTiles(bool moveUp)
{
    for (size_t i = 0; i < tiles.size(); i++)
        if (tiles[i]->transform().localPosition().y != heightOf(i)) {
            tiles[i]->column = this;
            tiles[i]->FallToPosition(heightOf(i), false, moveUp);
        }
}

// --------------------------------------------------------------------------------------------------- tiles

void OKBGameTile::HideTile()
{
    if (column) column->RemoveTile(*this);
    object().setActive(false);
}

void OKBGameTile::FallToPosition(float y, bool initial, bool moveUp)
{
    const Vec3 place{0, y, 0}, way = transform().localPosition() - place;
    // Moving up takes growTime over any distance, in step with the tile that grows below. A fall
    // depends on the way: from 1000 down to 50 at 2000 units a second takes 0.475 s.
    const float seconds = moveUp ? growTime : std::hypot(way.x, way.y) / fallSpeed;
    if (!initialised) {
        initialised = true;
        auto& group = object().getOrAdd<CanvasGroup>();
        group.setAlpha(0);
        fadeTo(group, 1, seconds);
    }
    move.stop();
    move = moveTo(object(), place, seconds).ease(initial ? Ease::OutQuad : Ease::InSine);
}

void OKBGameTile::ExpandToPosition()
{
    if (!initialised) {
        initialised = true;
        transform().setScale({0, 0, 1});
    }
    scaleTo(object(), {1, 1, 1}, growTime).ease(Ease::InSine);
}

} // namespace Oakumbry
