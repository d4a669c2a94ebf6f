/*
 * Draws a player's rank: a medal picture, and a bar that can carry checkpoint ticks, a flag and a
 * tooltip. The builder functions at the end put the objects together and hand them to the
 * components, and onEnable later fills them from the running MinigameManager. Both kinds of bar
 * share addBarWithGoal; the checkpoint bar gets no ticks or tooltip, and the setup methods pass
 * over what is not there. The value of the bar itself is set by the window that owns it.
 */
#include "minigames/framework/windows/rank_display.h"

#include "core/util/metric_system.h"
#include "engine/base/values/format.h"
#include "minigames/framework/minigame_manager.h"
#include "presentation/localization/localization.h"
#include "server/content/loaders.h"

void MinigameRankSpriteDisplay::DisplaySprite(const MinigameLevelRank& rank)
{
    // Indexed by RankDisplayType, so the order must be that of the enum. Medium and a rank named
    // "Gold" give "Icon_Medium_Gold".
    static const char* const types[] = {"Small", "Medium", "Large"};
    rankImage->object().setActive(rank.rankLevel > 0);
    if (rank.rankLevel > 0)
        rankImage->setPicture(ResourceLoader::Instance()->GetSpriteFromBundle(
            frameWorkBundleName, formatText("Icon_{0}_{1}", types[int(typeOfDisplay)], rank.rankName)));
}

void MinigameRankSpriteDisplay::OverrideRankWithFlag()
{
    // Changes only the picture, not whether it is visible, so it has to follow DisplaySprite,
    // which would otherwise put the medal back.
    rankImage->setPicture(
        ResourceLoader::Instance()->GetSpriteFromBundle(frameWorkBundleName, "Icon_Progress_Bar_Flag"));
}

MinigameRankSpriteDisplay& addRankIcon(SceneObject& parent, RankDisplayType type, Place place)
{
    SceneObject& area = addArea(parent, "Rank", place);
    auto& icon = area.add<MinigameRankSpriteDisplay>();
    icon.typeOfDisplay = type;
    // The picture gets an object of its own below the area: DisplaySprite switches that one, while
    // SetupRankIcon switches the area with the component on it. It stays hidden until a rank is
    // given.
    Image& image = addFilling(area, "Medal").add<Image>();
    image.takesInput = false;
    image.keepAspect = true;
    image.object().setActive(false);
    icon.rankImage = image;
    return icon;
}

// ----------------------------------------------------------------------------------------------------- bar

void MinigameRankProgressBar::onEnable()
{
    const auto host = MinigameManager::Instance();
    if (!host) return;
    const MinigameLevelRank& rank = host->GetCurrentRank();
    SetupRankIcon(host->GetNextRank());
    SetupTooltip(rank, host->GetNextRank());
    sliderImage->setColor(rank.Color());
    SetupCheckpointTicks(rank);
    // Only the flag of the last checkpoint reached is lit: with 3 completed it is index 2, with 0
    // none. The others are switched off, as this method runs more than once.
    for (size_t i = 0; i < checkpointFlags.size(); i++)
        checkpointFlags[i]->object().setActive(host->currentPlayerData.GetCheckpointsCompletedInRank() ==
                                               int(i) + 1);
}

void MinigameRankProgressBar::SetupRankIcon(const MinigameLevelRank& nextRank)
{
    rankSprite->object().setActive(showRankIcon);
    if (!showRankIcon) return;
    rankSprite->DisplaySprite(nextRank);
    if (showFlagInsteadOfIcon) rankSprite->OverrideRankWithFlag();
}

void MinigameRankProgressBar::SetupTooltip(const MinigameLevelRank& currentRank,
                                           const MinigameLevelRank& nextRank)
{
    if (!tooltipContainer) return;
    tooltipContainer->object().parent()->setActive(showTooltip);
    // The share is that of the current rank but the name that of the next, because whoever
    // completes this rank reaches the next one.
    tooltipContainer->setText(formatText(
        Localization::Localize("#_pct_reach_rank", "Only {0}% of players reach {1}"),
        MetricSystem::Abbreviate(currentRank.percentPlayersComplete, 3, true, true, 1000, false, false),
        shownRank(nextRank.rankName)));
}

void MinigameRankProgressBar::SetupCheckpointTicks(const MinigameLevelRank& rankData)
{
    if (!sliderRect) return;
    const float width = std::floor(sliderRect->transform().size().x);
    for (size_t i = 0; i < sliderTicks.size(); i++) {
        const bool there = i < rankData.rankCheckpoints.size();
        sliderTicks[i]->setActive(there);
        // Checkpoints are taken as hundredths of the bar: on a width of 590, checkpoint 20 lies at
        // 590 * 20 / 100 = 118. Ticks beyond the rank's list are hidden, and their flags with
        // them.
        if (there)
            sliderTicks[i]->transform().setAnchoredPosition(
                {width * float(rankData.rankCheckpoints[i]) / 100, 0});
    }
}

ProgressBar& addPlainBar(SceneObject& parent, Place place)
{
    ProgressBar& bar = addProgressBar(parent, place);
    bar.fill->setPicture(skin("shape/pill"));
    return bar;
}

Text& addRankPlate(SceneObject& parent, const Words& words, float height, Place place)
{
    Text& text = addPlate(parent, words, height, place);
    // Relies on addPlate laying the text directly on an object that has an Image.
    Image& ground = *text.object().parent()->get<Image>();
    ground.setPicture(skin("shape/pill"));
    ground.setColor(Color::fromHex("#221a3c"));
    return text;
}

static MinigameRankProgressBar& addBarWithGoal(SceneObject& area)
{
    ProgressBar& bar = addPlainBar(area, {bottomLeft, {0, 22}, {590, 44}});
    auto& rank = bar.object().add<MinigameRankProgressBar>();
    rank.sliderImage = bar.fill;
    // The bar's 590 and the icon's 110 together fill the area's width of 700.
    rank.rankSprite = addRankIcon(area, RankDisplayType::Medium, {{1, 0}, {0, -10}, {110, 110}});
    return rank;
}

ProgressBar& addCheckpointBar(SceneObject& parent)
{
    auto& way = addBarWithGoal(addArea(parent, "Checkpoint Progress", {middle, {}, {700, 80}}));
    way.showFlagInsteadOfIcon = true;
    return *way.object().get<ProgressBar>();
}

ProgressBar& addRankBar(SceneObject& parent, bool tooltip)
{
    SceneObject& area = addArea(parent, "Rank Progress", {middle, {}, {700, tooltip ? 180.f : 130.f}});
    auto& rank = addBarWithGoal(area);
    SceneObject& track = rank.object();
    rank.showTooltip = tooltip;
    rank.sliderRect = track;
    if (tooltip) rank.tooltipContainer = addWords(addArea(area, "Tooltip", {top, {}, {700, 50}}), "", 36);
    // Seven is the most the bar can show, since SetupCheckpointTicks only moves and hides the
    // ticks made here.
    for (int i = 0; i < 7; i++) {
        SceneObject& tick = addArea(track, "Tick", {leftEdge, {}, {6, 24}});
        // With its pivot in the middle, a tick is centred on the position it is given instead of
        // starting there.
        tick.transform().setPivot(middle);
        tick.add<Image>().setColor(palette().ink.withAlpha(0.35f));
        Image& flag = addPicture(tick, "icon/flag_finish", {bottom, {14, 34}, {56, 56}});
        flag.setColor(palette().accentShade);
        flag.object().setActive(false);
        rank.sliderTicks.push_back(tick);
        rank.checkpointFlags.push_back(flag);
    }
    return *track.get<ProgressBar>();
}
