#pragma once

#include "engine/base/json/fields.h"

#include <string>

// The templates, by their paths, of what shows coins in the running edition. A theme may have its own.
class GameSpecificUI {
public:
    std::string statViewTemplate;         // a counter: a `TweenCoinsText`, perhaps with a "coinFlyToPoint"
    std::string gridCoinCollectAnimation; // the pile of coins that flies to it
    std::string animatedCoin;             // one coin of the pile
    std::string coinsGainedAnimContents;  // a counter and the particles that fly into it

    static const GameSpecificUI& currentGame(); // as the edition has it, before any theme
    static std::string StatViewTemplate();
    static std::string GridCoinCollectAnimationTemplate();
    static std::string AnimatedCoin();
    static std::string CoinsGainedAnimContents();

    static void fields(FieldList<GameSpecificUI>& field);
};

class SceneObject;
// None, with an error line, where there is no template of that path.
SceneObject* copyTemplate(const std::string& path, SceneObject& parent);
