#pragma once

#include "presentation/kit/pieces.h"

// A heap of coins beside their number, as a row of a card.
struct CoinPrize {
    Image& coins; // from where they fly
    Text& amount;
};

inline CoinPrize addCoinPrize(SceneObject& parent)
{
    SceneObject& prize = addArea(parent, "Prize", {middle, {}, {460, 190}});
    return {addPicture(prize, "picture/coins", {middle, {-125, 0}, {180, 180}}),
            addWords(prize, "", 84, {middle, {105, 0}, {250, 120}})};
}
