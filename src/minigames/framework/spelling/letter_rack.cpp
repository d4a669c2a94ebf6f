/*
 * Lays letter keys out in centred rows on a tray at the foot, and gives the space over the tray to
 * another area. layOut settles the measures that placeOf, addSockets and makeRoom rely on, so it
 * has to come first.
 */
#include "minigames/framework/spelling/letter_rack.h"

#include "minigames/framework/play_pieces.h"

#include <algorithm>

static constexpr Vec2 roomForKeys{976, 450};
static constexpr float narrowestKeyGap = 8, keyRowGap = 24; // the lips of a row need room

void LetterRack::layOut(int count, int columns, float wishedSize)
{
    keys = count;
    inRow = std::max(1, std::min(columns, count));
    rows = std::max(1, (count + inRow - 1) / inRow);
    // The largest key that still fits in width and height. With 7 in a row the width allows (976 +
    // 8) / 7 - 8 = 132.6, so a wished 133 shrinks slightly and the gap becomes 8.
    size = std::min({wishedSize, (roomForKeys.x + narrowestKeyGap) / float(inRow) - narrowestKeyGap,
                     (roomForKeys.y + keyRowGap) / float(rows) - keyRowGap});
    gap = std::min(18.f, (roomForKeys.x - float(inRow) * size) / float(std::max(1, inRow - 1)));
    const float width = float(inRow) * (size + gap) - gap, rim = width < roomForKeys.x - 30 ? 32 : 20;
    transform().setSize({width + 2 * rim, float(rows) * (size + keyRowGap) - keyRowGap + 72});
    transform().setAnchoredPosition({0, aboveFoot + (rows == 1 ? 70 : 0)}); // a pointing hand fits below
    if (object().active()) makeRoom();
}

Vec2 LetterRack::placeOf(int key) const
{
    // A last row that isn't full is centred by itself: with 10 keys, 7 to a row, it holds 3.
    const int row = key / inRow, beside = std::min(inRow, keys - row * inRow);
    return {(float(key % inRow) - float(beside - 1) / 2) * (size + gap),
            (float(rows - 1) / 2 - float(row)) * (size + keyRowGap) + 5};
}

void LetterRack::addSockets()
{
    for (int key = 0; key < keys; key++) addKeySocket(object(), placeOf(key), size);
}

void LetterRack::makeRoom()
{
    // The rack is anchored to the bottom of its parent, so its top edge is the lower margin that
    // the other area needs. Both must share that parent.
    if (above) above->transform().fillParent(0, 0, 0, transform().offsetMax().y);
}

LetterRack& addLetterRack(SceneObject& play, const std::string& name, SceneObject* above)
{
    SceneObject& tray = addBundlePicture(play, "minigames_framework/rack", {bottom, {}, {}}).object();
    tray.setName(name);
    auto& rack = tray.add<LetterRack>();
    rack.above = above;
    return rack;
}
