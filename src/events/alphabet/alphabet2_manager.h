#pragma once

#include "app/scene_type.h"
#include "core/mono_singleton.h"
#include "engine/base/json/json.h"
#include "engine/base/values/decimal.h"
#include "engine/base/values/vec.h"
#include "events/saved.h"

#include <string>
#include <utility>
#include <vector>

class Template;

// The alphabet collection. A letter tile hides on a word of some levels. Five of them fill a box, whose
// letters then take their places in the words of a collection; one whose place is taken already turns into
// coins. A complete collection pays its reward, and the next one begins.
class Alphabet2Manager : public MonoSingleton<Alphabet2Manager> {
public:
    enum Rarity { COMMON, UNCOMMON, RARE, SUPER };
    using Words = std::vector<std::string>;

    int tilesPerCollectionBox = 5;
    float uncommonThreshold = 6, rareThreshold = 2.2f, superThreshold = 0.5f;
    Decimal commonReward = 1, uncommonReward = 3, rareReward = 5, superReward = 15;
    std::string currentVideoRewardLetter;
    bool QAHACK_alwaysPostLevelTile = false;
    std::vector<Words> AlphabetCollections;
    std::vector<std::pair<std::string, float>>
        AlphabetLetterData;                     // how often each letter is used, as in the file
    Ref<SceneObject> CurrentAlphabetTileObject; // on the board, or about to fly into the box

    // --- questions
    static bool IsAvailable();
    bool isAvailable() const;
    bool canAddGameplayTile() const;
    bool hasDataLoaded() const { return !AlphabetCollections.empty() && !AlphabetLetterData.empty(); }
    const Words& GetCurrentCollection() const;
    const Words& GetCurrentCollectionProgress() const; // "SEA001": only the last letter is there
    const Words& GetCurrentCollectionBox() const;
    std::string GetCurrentCollectionLetter() const; // of the tile in this level
    Decimal GetCurrentRewardAmount() const;
    Rarity GetRarity(const std::string& letter) const;
    Rarity GetRarity(float frequency) const;
    Rarity GetCurrentRarity() const { return GetRarity(GetCurrentCollectionLetter()); }
    const Decimal& GetRewardByRarity(Rarity rarity) const;
    const Decimal& GetRewardForLetter(const std::string& letter) const
    {
        return GetRewardByRarity(GetRarity(letter));
    }
    bool IsCollectionBoxFull() const;
    bool IsCurrentCollectionComplete() const;
    int GetAbWordIndex() const; // the line that holds the tile
    Json GetLevelTracking() const;
    std::string GetCurrentVideoRewardLetter();
    bool ShouldShowFTUX(); // and fills the box for it
    bool ShouldShowPostLevelAd() const;

    // --- what happens
    void ParseAlphabetData();
    std::string PickNextCollectionLetter() const;
    void CollectCurrentLetter();
    void CollectCurrentVideoRewardTile();                              // unseen, until:
    void showInBox();                                                  // the newest letter flies in
    bool CollectTileFromBox(const std::string& word, int letterIndex); // false: its place was taken
    void CollectFTUXBox();
    void CompleteCurrentCollection();
    void onWordRegionLoaded();
    void onWordRegionWordFound(const std::string& word);
    void onWordRegionHintUsed(Vec3 position);

    // --- for testers
    void QAHACK_GetTile() { CollectCurrentLetter(); }
    void QAHACK_AddTile();
    void QAHACK_FillBoxAndCollect() { FillCollectionBoxAndShow(); }
    void QAHACK_CompleteCurrentCollection();

    void InitMonoSingleton() override;
    void onFirstFrame() override { ParseAlphabetData(); }
    void onDestroy() override;
    void receivers(Receivers& on) override { on("OnLocalize", &Alphabet2Manager::OnLocalize); }

private:
    void putInBox();
    void OnLocalize();
    void OnSceneLoaded(SceneType type);
    void fillBox();
    void FillCollectionBoxAndShow();
    void placeTile();
    void ShiftCurrentLetter();
};
