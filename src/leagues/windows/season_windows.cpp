/*
 * Runs the turn of a season and a table of its rewards. The result window shows the tier and the
 * club's place in the ranking, pays the reward on collect, plays the coins and then opens the
 * begin window. That one starts from the old tier and moves to the new one through timed steps,
 * using promotion flags that are cleared when it closes. The rewards window stands apart: it
 * browses the tiers in a ring and fills its rows for the one chosen. In all of them a smaller tier
 * number is the higher league.
 */
#include "leagues/windows/season_windows.h"

#include "app/app.h"
#include "core/util/metric_system.h"
#include "engine/base/values/format.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/leagues_tracker.h"
#include "leagues/model/leagues_economy.h"
#include "leagues/screens/guild_list.h"
#include "leagues/server/kept_rewards.h"
#include "leagues/shorthands.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/effects.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

using Result = SeasonResult_Window;
using Begin = SeasonBegin_Window;
using Rewards = LeaguesRewards_Window;
using Reward = LeaguesUI_TierRewardDisplay;

// The stored tier wins. If it is -1 the club's present tier stands in, and without a club the -1
// is passed on.
static int lastTier()
{
    const auto club = data().MyGuild();
    return data().LastSeasonTier != -1 || !club ? data().LastSeasonTier : club->tier;
}

// -------------------------------------------------------------------------------------------------- result

void Result::onCreate()
{
    collectButton->clicked.add(*this, &Result::OnCollectClicked);
    // Scrolling waits for this call, since the position only makes sense once the list has its
    // rows.
    listView->OnGuildListFinishedUIUpdate = [this](ScrollView& scroll) { OnListViewUpdate(scroll); };
    coinsAnimControl->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
}

void Result::Show()
{
    // A second call returns at once, so it can't overwrite the reward or make the collect button
    // pressable again.
    if (std::exchange(isShowing, true)) return;
    reward = data().SeasonRewardAmount;
    rewardAmount->setText(formatted(reward, App::getGameEcon().numberFormatInt));
    // Without a club there is no result to show: the season is dropped, the window closes, and the
    // begin window isn't opened from here.
    if (!data().MyGuild()) {
        KeptRewards::dropSeason(data());
        FBGWindow::CloseWindow(object());
        return;
    }
    tierText->UpdateTierUI(lastTier());
    collectButton->setInteractable(true);
}

void Result::OnListViewUpdate(ScrollView& scrollRect)
{
    const auto clubs = data().LastSeasonGuildRanking.size();
    const auto club = data().MyGuild();
    const int rank = data().LastSeasonRank != -1 || !club ? data().LastSeasonRank : club->rank;
    // Position 1 is the top and 0 the bottom. Of 11 clubs, rank 1 gives 1, rank 6 gives 1 - 5/10 =
    // 0.5 and rank 11 gives 0. With fewer than two clubs the divisor would be 0 or wrap around, so
    // the top is used.
    scrollRect.setPosition(
        {0, clubs < 2 ? 1 : 1 - static_cast<float>(rank - 1) / static_cast<float>(clubs - 1)});
}

void Result::OnCollectClicked()
{
    if (!collectButton->interactable()) return;
    // Switched off before anything is paid, so that a second press stops at the test above.
    collectButton->setInteractable(false);
    LeaguesTracker::TrackSeasonRollover();
    // From here on reward is what was really collected, which replaces the amount read in Show.
    reward = KeptRewards::collectSeason(data());
    CurrencyController::HandleBalanceChanged();
    const Decimal balance = CurrencyController::GetBalance();
    // The balance already holds the reward: if 250 were collected and it is now 1250, the count
    // runs from 1000 to 1250.
    coinsAnimControl->Play(balance - reward, balance);
}

void Result::OnCoinsAnimFinished()
{
    // Reached only when the coins have finished, and asked for before this window closes.
    LeaguesWindowManager::Instance()->ShowUGUIMonolith<Begin>(true);
    FBGWindow::CloseWindow(object());
}

static void buildResult(SceneObject& window, Result& content)
{
    Card card = addLastingCard(window, {"season_results_upper", "SEASON RESULTS"}, 980);
    card.object.get<ColumnLayout>()->spacing = 26;
    card.object.get<ColumnLayout>()->padding = {44, 110, 44, 56};
    content.tierText = addTierDisplay(card, {middle, {}, {400, 84}}, 50);
    content.listView = addGuildList(card, GuildsListType::season_end_ranking, {middle, {}, {892, 850}});
    SceneObject& prize = addArea(card, "Reward", {middle, {}, {500, 120}});
    Image& coins = addPicture(prize, "picture/coins", {middle, {-110, 0}, {120, 120}});
    content.rewardAmount = addWords(prize, "", 76, {middle, {80, 0}, {260, 100}});
    content.collectButton = addButton(card, {"collect_upper", "COLLECT"});
    content.coinsAnimControl = window.add<GridCoinCollectAnimationInstantiator>();
    // The coins set out from the picture beside the amount.
    content.coinsAnimControl->animParentXfm = coins.object();
}
static const WindowTemplate<Result, LeaguesWindow> result{buildResult};

// --------------------------------------------------------------------------------------------------- begin

void Begin::Show()
{
    // Kept as copies, because the timed steps need them later and onDisable clears the originals.
    wasPromoted = data().SeasonPromotion;
    wasDemoted = data().SeasonDemotion;
    tierDisplay->UpdateTierUI(lastTier());
    promotionGroup->setActive(false);
    demotionGroup->setActive(false);
    // Drops steps left from an earlier call, so that two sequences can't run at once.
    cancelCalls();
    // The old tier stands for 1.25 seconds. After a promotion or demotion the new one follows 0.5
    // later, at 1.75; otherwise it comes at once.
    callLater(1.25f, [this] { NextPhase(); });
}

void Begin::NextPhase()
{
    if (!wasPromoted && !wasDemoted) return ShowNewRank();
    promotionGroup->setActive(wasPromoted);
    demotionGroup->setActive(wasDemoted);
    if (wasPromoted) addConfetti(object());
    callLater(0.5f, [this] { ShowNewRank(); });
}

void Begin::ShowNewRank()
{
    const auto club = data().MyGuild();
    // Without a club there is no new tier, and the old one stays on display.
    if (!club) return;
    tierDisplay->UpdateTierUI(club->tier);
    popIn(tierDisplay->object());
}

void Begin::onDisable()
{
    // Keeps a step from running on a closed window.
    cancelCalls();
    // The change counts as told once the window closes, so it isn't shown a second time.
    data().SeasonPromotion = data().SeasonDemotion = false;
}

static void buildBegin(SceneObject& window, Begin& content)
{
    Card card = addWindowCard(window, {"new_season_upper", "NEW SEASON"});
    addParagraph(card, {"new_season_text", "A new season has begun. Earn points with your club!"}, 46);
    content.tierDisplay = addTierDisplay(card, {middle, {}, {520, 120}}, 70);
    // The area keeps its height while both groups are hidden, so the card doesn't shift when one
    // appears. Both fill the same space, as they are alternatives.
    SceneObject& change = addArea(card, "Change", {middle, {}, {700, 90}});
    const auto say = [&](const Words& words, const char* icon, const char* color) -> SceneObject& {
        SceneObject& group = addFilling(change, words.text);
        const Color ink = Color::fromHex(color, {});
        addIcon(group, icon, 76, ink, {-260, 0});
        addWords(group, words, 50, ink, {middle, {40, 0}, {500, 80}});
        return group;
    };
    content.promotionGroup = say({"club_promoted", "Your club moves up!"}, "arrow_up", "2F9A50");
    content.demotionGroup = say({"club_demoted", "Your club moves down."}, "arrow_down", "C9463C");
    KitButton& go = addButton(card, {"continue_upper", "CONTINUE"});
    go.clicked.add(content, [&window] { FBGWindow::CloseWindow(window); });
}
static const WindowTemplate<Begin, LeaguesWindow> begin{buildBegin};

// ------------------------------------------------------------------------------------------------- rewards

void Reward::ShowArrows(const std::vector<Ref<SceneObject>>& arrows, bool shown)
{
    for (const auto& arrow : arrows) arrow->setActive(shown);
}

// Here rank is the number of a table row. Rows 1 to 5 are single places, row 6 stands for places
// 6-11 and row 7 for 12-15. Any other number clears the place text and leaves the league text
// alone.
void Reward::UpdateFromLeagueTier(int rank, int tier)
{
    const SeasonReward rewards = LeaguesEconomy::GetSeasonRewardForTier(tier);
    std::string places;
    Decimal coins;
    int next = tier;
    if (rank >= 1 && rank <= 5) {
        places = toText(rank);
        coins = rank <= 2 ? rewards.GetCategory1Reward() : rewards.GetCategory2Reward();
        // The first two places move up: from tier 4 to 3. The highest tier has nothing above it,
        // so next stays equal and no arrow shows.
        if (rank <= 2 && tier != Master_I) next = tier - 1;
    } else if (rank == 6) {
        places = "6-11";
        coins = rewards.GetCategory3Reward();
    } else if (rank == 7) {
        places = "12-15";
        coins = rewards.GetCategory4Reward();
        // The last row moves down, from tier 4 to 5, except in the lowest tier.
        if (tier != Bronze_VI) next = tier + 1;
    }
    if (rankText) rankText->setText(places);
    if (!places.empty()) leagueText->UpdateTierUI(next);
    // The arrows follow from the comparison alone, so at most one direction shows and rows 3 to 6
    // have none.
    ShowArrows(upArrows, next < tier);
    ShowArrows(downArrows, next > tier);
    if (rewardText) rewardText->setText(MetricSystem::Abbreviate(coins, 3, true, true, 1000, true, false));
}

void Rewards::onCreate()
{
    prevButton->clicked.add(*this, &Rewards::OnClick_Previous);
    nextButton->clicked.add(*this, &Rewards::OnClick_Next);
}

void Rewards::onEnable()
{
    const auto club = data().MyGuild();
    // Set anew each time the window is enabled, so it opens on the club's own tier and not where
    // browsing ended. Without a club it starts at the top.
    tier = club ? club->tier : Master_I;
    UpdateUITier();
}

// These two close the tiers into a ring, so browsing never reaches an end and tier stays within
// range.
static int above(int tier) { return tier == Master_I ? Bronze_VI : tier - 1; }
static int beneath(int tier) { return tier == Bronze_VI ? Master_I : tier + 1; }

void Rewards::UpdateUITier()
{
    mainTierDisplay->UpdateTierUI(tier);
    // Rows count from 0 and places from 1, so the order in which the rows were added decides what
    // they show.
    for (size_t i = 0; i < rewards.size(); i++)
        rewards[i]->UpdateFromLeagueTier(static_cast<int>(i) + 1, tier);
    // Each button shows the tier it leads to, so these two lines must agree with the click
    // handlers below.
    nextButtonDisplay->UpdateTierUI(above(tier));
    prevButtonDisplay->UpdateTierUI(beneath(tier));
}

void Rewards::OnClick_Previous()
{
    // Previous goes down the leagues, which means a larger tier number.
    tier = beneath(tier);
    UpdateUITier();
}

void Rewards::OnClick_Next()
{
    tier = above(tier);
    UpdateUITier();
}

static Reward& addReward(SceneObject& card)
{
    SceneObject& row = addPicture(card, "panel/row", {middle, {}, {800, 96}}).object();
    auto& reward = row.add<Reward>();
    reward.rankText = addWords(row, "", 44, palette().ink, {leftEdge, {24, 0}, {140, 64}});
    reward.leagueText = addTierDisplay(row, {leftEdge, {184, 0}, {270, 64}}, 36);
    // Both arrows sit in the same spot, which works because a row never shows both.
    const auto arrow = [&](const char* icon, const char* color) -> SceneObject& {
        return addIcon(row, icon, 52, Color::fromHex(color, {}), {94, 0}).object();
    };
    reward.upArrows = {arrow("arrow_up", "2F9A50")};
    reward.downArrows = {arrow("arrow_down", "C9463C")};
    addPicture(row, "coin", {rightEdge, {-28, 0}, {58, 58}}).takesInput = false;
    reward.rewardText = addWords(row, "", 46, palette().ink, {rightEdge, {-98, 0}, {170, 64}});
    reward.rewardText->setAlign(TextAlign::Right);
    return reward;
}

static void buildRewards(SceneObject& window, Rewards& content)
{
    Card card = addWindowCard(window, {"season_rewards_upper", "SEASON REWARDS"}, 900);
    card.object.get<ColumnLayout>()->spacing = 16;
    card.object.get<ColumnLayout>()->padding.left = card.object.get<ColumnLayout>()->padding.right = 50;
    content.mainTierDisplay = addTierDisplay(card, {middle, {}, {400, 92}}, 54);
    addGap(card, 4);
    // Seven rows, one for each number that UpdateFromLeagueTier can handle.
    for (int i = 0; i < 7; i++) content.rewards.push_back(addReward(card));
    addGap(card, 4);
    SceneObject& row = addRow(card, 120, 28);
    // Builds both buttons as mirror images: the edge passed in decides the side of the arrow and
    // which way the tier is shifted to make room for it.
    const auto turn = [&](const char* name, Vec2 edge) -> std::pair<Button*, LeaguesUIGuildTierDisplay*> {
        KitButton& button = addButton(row, "", ButtonKind::Secondary, {middle, {}, {386, 116}});
        button.object().setName(name);
        const bool left = edge.x == 0;
        addIcon(button.face->object(), left ? "arrow_left" : "arrow_right", 52, palette().ink,
                {left ? -146.f : 146.f, 0});
        auto& tier = addTierDisplay(button.face->object(), {middle, {left ? 26.f : -26.f, 0}, {260, 66}}, 36);
        // The tier lies on top of the button, so its image must let presses through.
        tier.object().get<Image>()->takesInput = false;
        return {&button, &tier};
    };
    const auto [previous, lower] = turn("Previous", leftEdge);
    const auto [next, higher] = turn("Next", rightEdge);
    content.prevButton = previous;
    content.prevButtonDisplay = lower;
    content.nextButton = next;
    content.nextButtonDisplay = higher;
}
static const WindowTemplate<Rewards, LeaguesWindow> rewards{buildRewards};
