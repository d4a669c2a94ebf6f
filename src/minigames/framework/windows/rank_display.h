#pragma once

#include "minigames/framework/minigame_ranks.h"
#include "presentation/kit/pieces.h"

// The medal of a rank.
class MinigameRankSpriteDisplay : public Component {
public:
    enum class RankDisplayType { Small, Medium, Large };
    static constexpr const char* frameWorkBundleName = "minigames_framework";

    Ref<Image> rankImage;
    RankDisplayType typeOfDisplay = RankDisplayType::Medium;

    void DisplaySprite(const MinigameLevelRank& rank); // the first rank has none
    void Setup(const MinigameLevelRank& rank) { DisplaySprite(rank); }
    void OverrideRankWithFlag();
};
using RankDisplayType = MinigameRankSpriteDisplay::RankDisplayType;
MinigameRankSpriteDisplay& addRankIcon(SceneObject& parent, RankDisplayType type, Place place);

// The way through a rank: its checkpoints as ticks on a bar, with a flag on the last one reached.
class MinigameRankProgressBar : public Component {
public:
    bool showTooltip = false, showRankIcon = true, showFlagInsteadOfIcon = false;
    Ref<Image> sliderImage;
    Ref<Text> tooltipContainer;
    Ref<MinigameRankSpriteDisplay> rankSprite;
    Ref<SceneObject> sliderRect;
    std::vector<Ref<SceneObject>> sliderTicks;
    std::vector<Ref<Image>> checkpointFlags;

    void SetupRankIcon(const MinigameLevelRank& nextRank);
    void SetupTooltip(const MinigameLevelRank& currentRank, const MinigameLevelRank& nextRank);
    void SetupCheckpointTicks(const MinigameLevelRank& rankData);
    void onFirstFrame() override { onEnable(); } // when the bar has got its size
    void onEnable() override;
};
// The whole rank, with the next one's medal at its end.
ProgressBar& addRankBar(SceneObject& parent, bool tooltip = false);
// The way to the next checkpoint, with a flag at its end.
ProgressBar& addCheckpointBar(SceneObject& parent);
// The names of ranks have light colours, which need a dark ground wherever they stand.
Text& addRankPlate(SceneObject& parent, const Words& words, float height, Place place);
// A bar whose filling takes any colour.
ProgressBar& addPlainBar(SceneObject& parent, Place place = {});
