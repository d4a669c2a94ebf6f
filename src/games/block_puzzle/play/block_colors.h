#pragma once

#include "games/block_puzzle/rules/grid_layout.h"

namespace Duskembly {

// The colours that shapes may take.
inline const std::vector<BlockColor>& possibleBlockColors()
{
    static const std::vector<BlockColor> colors{
        {BlockColorType::Color1, Color::fromHex("#F5494F")},
        {BlockColorType::Color2, Color::fromHex("#FFAF3B")},
        {BlockColorType::Color3, Color::fromHex("#45C98B")},
        {BlockColorType::Color4, Color::fromHex("#3FA2F7")},
        {BlockColorType::Color5, Color::fromHex("#9A6BFF")},
        {BlockColorType::Color6, Color::fromHex("#FF9CE8")},
    };
    return colors;
}

// White for none and for the rainbow, which has a picture of its own.
inline BlockColor colorOf(BlockColorType type)
{
    for (const BlockColor& color : possibleBlockColors())
        if (color.blockColor == type) return color;
    return {type, Color::white()};
}

} // namespace Duskembly
