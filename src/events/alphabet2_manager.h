/*
 * Answers questions about the letter collection with fixed values that amount to having none: no
 * instance, not available, no letter, word index -1 and an empty JSON object. Since Instance()
 * gives null, callers must test it before they use a member.
 */
#pragma once

#include "engine/base/json.h"
#include "engine/scene/scene_object.h"

#include <string>

// The collection of letter tiles that hide in levels.
class Alphabet2Manager {
public:
    enum Rarity { COMMON, UNCOMMON, RARE, SUPER };

    static Alphabet2Manager* Instance() { return nullptr; }
    static bool IsAvailable() { return false; }

    Ref<SceneObject> CurrentAlphabetTileObject; // where the tile is on the board
    bool canAddGameplayTile() const { return false; }
    std::string GetCurrentCollectionLetter() const { return {}; }
    int GetAbWordIndex() const { return -1; }
    Json GetLevelTracking() const { return Json::object(); }
    bool IsCollectionBoxFull() const { return false; }
    bool ShouldShowFTUX() const { return false; }
    Rarity GetCurrentRarity() const { return COMMON; }
    bool ShouldShowPostLevelAd() const { return false; }
    void CollectCurrentVideoRewardTile() {}
};
