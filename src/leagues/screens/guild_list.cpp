/*
 * Shows clubs in a scrolling list and builds the rows for it. The kind of the list decides which
 * group is read from the leagues data, and SetupUI turns the size of that group into a number of
 * rows and the state of the hints. Rows are then filled by index through SetupGridItem, where each
 * update reads the group anew. A search works differently: one routine walks over all rows, and
 * typing or an answer from the server ends it through refill and starts it again. The templates at
 * the end build the rows, and addGuildList picks one of them by its path.
 */
#include "leagues/screens/guild_list.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/util/metric_system.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/model/leagues_economy.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/shorthands.h"
#include "leagues/windows/message_windows.h"
#include "player/economy/game_econ.h"
#include "presentation/kit/card.h"
#include "presentation/localization/localization.h"

using Item = LeaguesUIGuildGridItem;
using List = LeaguesUIGuildListView;
using Kind = GuildsListType;

// -------------------------------------------------------------------------------------------------- a club

void Item::UpdateUIFromGuild(int guildId, bool isRanking, bool showMemberCount, int finalSeasonRank)
{
    guildDisplaying = guildId;
    // With -1, or an id that the data doesn't know, the other overload gets null and hides the
    // row.
    UpdateUIFromGuild(guildId == -1 ? nullptr : data().GetGuild(guildId), isRanking, showMemberCount,
                      finalSeasonRank);
}

void Item::UpdateUIFromGuild(const GuildRef& shown, bool isRanking, bool showMemberCount, int finalSeasonRank)
{
    // Rows past the end of a group come here with null. They are only switched off and keep their
    // old texts and club, so a later call with a club has to write every part again.
    object().setActive(shown != nullptr);
    if (!shown) return;
    guild = shown;
    // Search, ranking and final rows hand over a club without an id, so the id is taken from the
    // club itself. The buttons of the row act on this number.
    guildDisplaying = guild->ServerId;
    GuildImage->setPicture(AvatarConfig::clubs().GetAvatarSpriteByID(guild->AvatarId));
    GuildNameText->setText(guild->Name);
    GuildMemberCountText->setText(toText(guild->MemberCount));
    member_count_section->setActive(showMemberCount && !isRanking);
    // Off by default; only showRank, at its end, switches it on again.
    rankSection->setActive(false);
    league_points_section->setActive(isRanking);
    tier->object().setActive(!isRanking);
    if (isRanking) {
        LeaguePointsAmount->setText(wholeNumber(guild->LeaguePoints));
        showRank(finalSeasonRank);
    } else {
        tier->UpdateTierUI(guild->tier);
    }

    const auto mine = data().MyGuild();
    // Compared by id, not by pointer, because a row in a ranking may hold a copy of the club.
    const bool own = mine && mine->ServerId == guildDisplaying;
    if (YourClubObject) YourClubObject->setActive(own);
    bgImage->setPicture((own ? you : notYou).get());
    bgTileImage->setPicture((own ? youBG : notYouBG).get());
}

void Item::showRank(int finalSeasonRank)
{
    const bool final = finalSeasonRank >= 0;
    // The argument only tells that these are final standings, and since it is a row index, 0
    // counts too. The number shown is the club's own rank. Without a known last tier (-1) the
    // club's present tier is used.
    const int tierNow = final && data().LastSeasonTier != -1 ? data().LastSeasonTier : guild->tier,
              rank = guild->rank;
    // Rewards are asked for from zero: the club on rank 1 asks for 0.
    if (final && seasonRewardPointsText)
        seasonRewardPointsText->setText(
            wholeNumber(LeaguesEconomy::GetSeasonRewardForTier(tierNow).GetRewardFromRank(rank - 1)));
    // Ranks 1 and 2 go up, except in the highest tier, and 12 and beyond go down, except in the
    // lowest. So rank 13 in Bronze_VI gets no arrow and the normal colour.
    const bool up = tierNow != Master_I && rank <= 2, down = !up && tierNow != Bronze_VI && rank >= 12;
    if (up_arrow_promotion) up_arrow_promotion->setActive(up);
    if (down_arrow_demotion) down_arrow_demotion->setActive(down);
    const Color color = up ? promotionColor : down ? demotionColor : normalColor;
    Rank->setText(formatText("<color=#{0}>{1}</color>", MetricSystem::ColorToHex(color), rank));
    rankSection->setActive(true);
}

void Item::OnClickGuildItem()
{
    if (const auto screens = LeaguesUIManager::Instance()) screens->ShowGuildInfoPopup(guildDisplaying);
}

void Item::OnClick_JoinButton()
{
    if (data().MyGuild()) return;
    showWait(Localization::Localize("joining_club_wait", "Joining Club.\nPlease Wait..."),
             LeaguesNotifyType::OnMyGuildUpdate);
    data().RespondToClubInvite(guildDisplaying, true);
}

void Item::OnClick_IgnoreButton()
{
    data().RespondToClubInvite(guildDisplaying, false);
    // Taken out of the local data as well, so that the next count of invitations is already
    // without it and the row doesn't come back when the list is set up again.
    data().RemoveGuildInviteById(guildDisplaying);
    object().setActive(false);
}

// ------------------------------------------------------------------------------------------------ the list

void List::onCreate()
{
    if (listenForGuildListUpdate) NotificationCenter::DefaultCenter().AddObserver(*this, "OnGuildListUpdate");
    OnToggleLoadingUI.add(*this, [](bool busy) {
        if (const auto screens = LeaguesUIManager::Instance()) screens->ToggleLoadingPopup(busy);
    });
    OnFinishedUIUpdate.add(*this, &List::FinishedUIUpdate);
}

ScrollView* List::GridScrollRect()
{
    // Looked up on first use and then kept. gridRootTransform must be set by then, and the rows
    // must lie beneath a ScrollView, since callers use the result without a check.
    if (!_GridScrollRect) _GridScrollRect = gridRootTransform->getAbove<ScrollView>();
    return _GridScrollRect.get();
}

void List::FinishedUIUpdate(bool)
{
    if (OnGuildListFinishedUIUpdate) OnGuildListFinishedUIUpdate(*GridScrollRect());
}

void List::onEnable()
{
    GridScrollRect()->setPosition({0, 1});
    if (updateOnEnable) SetupUI();
}

void List::OnGuildListUpdate()
{
    // Only an answer to a term of at least two characters counts as a search, so the hint for no
    // match stays away while the player is still typing.
    searched = _SearchTerm.size() >= 2;
    refill();
}

void List::refill()
{
    StopRoutines();
    // The old walk must end first: while its handle is set, SetupGridItem starts no new one, and
    // the rows would go on being filled for the former term.
    stopRoutine(searching);
    SetupUI();
}

std::vector<GuildRef> List::clubs() const
{
    // Read afresh on each call, so the group may have shrunk between the count in SetupUI and the
    // filling of a row. That is why rows reach into it through at().
    switch (viewType) {
    case Kind::open:
        return data().GuildsToJoin();
    case Kind::search:
        return _SearchTerm.size() < 2 ? std::vector<GuildRef>() : data().GetKnownGuildsByName(_SearchTerm);
    case Kind::ranking:
        return data().GuildsInMyTier();
    case Kind::season_end_ranking:
        return data().LastSeasonGuildRanking;
    case Kind::ranking_tier:
        return data().GuildsInSearchedTier();
    case Kind::invites:
        return data().GuildsInvited();
    }
    return {};
}

void List::SetupUI()
{
    const int found = static_cast<int>(clubs().size());
    // A search always has 25 rows, however many clubs match. With 3 matches, rows 0 to 2 are
    // filled and 3 to 24 get null and hide.
    curr_total = viewType == Kind::search ? searchResults : found;
    // Other kinds never set a term, so for them an empty group is enough. In a search the two
    // hints exclude each other: this one needs a term under two characters, the other an answer to
    // a longer one.
    if (emptyHint) emptyHint->setActive(found == 0 && _SearchTerm.size() < 2);
    if (noMatchHint) noMatchHint->setActive(found == 0 && searched);
    UpdateMembersGrid();
}

Item& List::item(int i) const { return *memberGridItems[static_cast<size_t>(i)]->get<Item>(); }

void List::SetupGridItem(int i)
{
    switch (viewType) {
    case Kind::open:
        return UpdateItemWithOpen(i);
    case Kind::ranking:
        return UpdateItemWithRanking(i);
    case Kind::season_end_ranking:
        return UpdateItemWithFinalSeasonRanking(i);
    case Kind::ranking_tier:
        return UpdateItemWithRankingTier(i);
    case Kind::invites:
        return UpdateItemWithInvites(i);
    case Kind::search:
        // One walk fills all rows; it goes on over those that are made meanwhile.
        if (!searching) searching = startRoutine(UpdateWithSearch(_SearchTerm));
        return;
    }
}

static GuildRef at(const std::vector<GuildRef>& all, int i)
{
    // A negative index turns into a huge size_t and so gives null as well.
    return static_cast<size_t>(i) < all.size() ? all[static_cast<size_t>(i)] : nullptr;
}
static int idAt(const std::vector<GuildRef>& all, int i)
{
    const auto club = at(all, i);
    return club ? club->ServerId : -1;
}

// These three kinds pass an id, so the row shows what the data holds under it now. The two below
// pass the club itself.
void List::UpdateItemWithOpen(int i) { item(i).UpdateUIFromGuild(idAt(clubs(), i), false, true); }
void List::UpdateItemWithInvites(int i) { item(i).UpdateUIFromGuild(idAt(clubs(), i), false, true); }
void List::UpdateItemWithRankingTier(int i) { item(i).UpdateUIFromGuild(idAt(clubs(), i), true, false); }
void List::UpdateItemWithFinalSeasonRanking(int i)
{
    item(i).UpdateUIFromGuild(at(clubs(), i), true, false, i);
}

// The group comes in the order of its ranks; a copy takes them, so that what is known stays as the server
// said it.
void List::UpdateItemWithRanking(int i)
{
    const auto club = at(clubs(), i);
    const auto copy = club ? std::make_shared<Guild>() : nullptr;
    if (copy) {
        copy->Merge(*club);
        // Row 0 becomes rank 1 and row 11 rank 12, the first that showRank marks as going down.
        copy->rank = i + 1;
    }
    item(i).UpdateUIFromGuild(copy, true, false);
}

// The term is taken by value, because the routine goes on over many frames and a reference could
// outlive the caller's string.
Routine List::UpdateWithSearch(std::string term)
{
    const auto matches = term.size() < 2 ? std::vector<GuildRef>() : data().GetKnownGuildsByName(term);
    for (int i = 0; i < searchResults; i++) {
        // Rows may still be in the making: it waits one frame for a missing row and gives up if
        // there is none then. Filling one row per frame spreads the work of 25 rows.
        if (static_cast<size_t>(i) >= memberGridItems.size()) co_await nextFrame();
        if (static_cast<size_t>(i) >= memberGridItems.size()) co_return;
        item(i).UpdateUIFromGuild(at(matches, i), false, true);
        co_await nextFrame();
    }
}

void List::setSearchTerm(const std::string& term)
{
    // Stored before anything is asked, since refill, which the search field calls next, reads the
    // term from here.
    _SearchTerm = term;
    searched = false;
    SearchForGuildByName(term);
}

Routine List::SearchForGuildByName(const std::string& nameEntry)
{
    // Not a coroutine itself, so the request goes out as soon as it is called; only the filling of
    // rows is left to the routine it returns.
    data().GetGuildsByName(nameEntry);
    return UpdateWithSearch(nameEntry);
}

void List::onFrame()
{
    // Asks again for the same term at a steady interval. The first limit is 30, so a list made
    // after that time asks on its first frame.
    if (viewType != Kind::search || Time::now() <= nextSlowRefresh) return;
    nextSlowRefresh = static_cast<float>(Time::now()) + LeaguesManager::SlowRefreshRequestInterval;
    SearchForGuildByName(_SearchTerm);
}

List& addGuildList(SceneObject& parent, Kind type, Place place, const Words& empty)
{
    SceneObject& rows = addList(parent, place, 16);
    // The list and its hints sit on the parent of the rows, which keeps the hints from being
    // counted or laid out as rows.
    SceneObject& window = *rows.parent();
    const auto addHint = [&](const Words& words) -> SceneObject& {
        Text& hint = addWords(window, words, 44, palette().ink.withAlpha(0.75f),
                              {middle, {}, {place.size.x - 120, 200}});
        hint.object().setActive(false);
        return hint.object();
    };
    auto& list = window.add<List>();
    list.viewType = type;
    list.gridRootTransform = rows;
    list.emptyHint = addHint(empty);
    if (type == Kind::search)
        list.noMatchHint = addHint({"no_club_found", "No club's name begins like this."});
    list.memberItemTemplate =
        type == Kind::invites ? "game/shared/ui/leagues rows/Invitation" : "game/shared/ui/leagues rows/Club";
    return list;
}

// ------------------------------------------------------------------------------------------------- the row

static Item& buildRow(SceneObject& row)
{
    const float width = 880, height = 136;
    row.transform().setSizeDelta({width, height});
    Image& ground = row.add<Image>();
    auto& item = row.add<Item>();
    item.notYou = skin("panel/row");
    item.you = skin("panel/row_mine");
    item.notYouBG = item.youBG = nullptr;
    ground.setPicture(item.notYou.get());
    item.bgImage = ground;
    Image& tile = addArea(row, "Tile", {}).add<Image>();
    tile.setColor(Color::clear());
    tile.takesInput = false;
    item.bgTileImage = tile;
    Button& button = row.add<Button>();
    button.transition = Selectable::Transition::None;
    button.clicked.add(item, &Item::OnClickGuildItem);

    // The rank stands left of the badge, where there is one.
    SceneObject& line = addArea(row, "Line", {leftEdge, {20, 0}, {width - 300, height}});
    auto& layout = line.add<RowLayout>();
    layout.spacing = 20;
    layout.align = {0, 0.5f};
    SceneObject& rank = addDarkPlate(line, {leftEdge, {}, {124, 76}});
    item.rankSection = rank;
    item.Rank = addWords(rank, "", 46, Color::white(), {middle, {-12, 0}, {60, 64}});
    // Light ones, which can be read on the plate.
    item.promotionColor = Color::fromHex("7CF08A");
    item.demotionColor = Color::fromHex("FF9A8F");
    // Both arrows share one spot, which works because showRank never shows them together.
    Image& up = addIcon(rank, "arrow_up", 34, item.promotionColor, {36, 0});
    Image& down = addIcon(rank, "arrow_down", 34, item.demotionColor, {36, 0});
    item.up_arrow_promotion = up.object();
    item.down_arrow_demotion = down.object();
    Image& badge = addArea(line, "Badge", {middle, {}, {104, 104}}).add<Image>();
    badge.takesInput = false;
    item.GuildImage = badge;
    item.GuildNameText = addWritten(line, 44, palette().ink, {middle, {}, {400, 90}});
    item.GuildNameText->setAlign(TextAlign::Left);

    SceneObject& members = addArea(row, "Member Count", {rightEdge, {-28, 28}, {150, 50}});
    item.member_count_section = members;
    addIcon(members, "people", 44, palette().ink, {-22, 0});
    item.GuildMemberCountText = addWords(members, "", 38, palette().ink, {rightEdge, {}, {76, 50}});
    item.tier = addTierDisplay(row, {rightEdge, {-22, -29}, {236, 54}}, 32);
    item.GuildTierText = item.tier->tierNameText;
    item.GuildTierTextMesh = item.tier->tierNameTextMesh;
    // Lies over the space of the member count and the tier. UpdateUIFromGuild shows either the
    // points or those, never both.
    SceneObject& points = addArea(row, "Points", {rightEdge, {-28, 0}, {210, 60}});
    item.league_points_section = points;
    addPicture(points, "picture/trophy", {rightEdge, {}, {50, 50}}).takesInput = false;
    item.LeaguePointsAmount = addWords(points, "", 44, palette().ink, {rightEdge, {-60, 0}, {150, 60}});
    item.LeaguePointsAmount->setAlign(TextAlign::Right);
    return item;
}

static const Template row{"game/shared/ui/leagues rows/Club", [](SceneObject& root) { buildRow(root); }};

static const Template invitation{
    "game/shared/ui/leagues rows/Invitation", [](SceneObject& root) {
        Item& item = buildRow(root);
        root.transform().setSizeDelta({880, 292});
        // Everything made for the height of 136 moves up by 68 to leave the lower part of the 292
        // for the buttons. It has to happen before they are added, or they would move too.
        for (SceneObject* part : root.children())
            part->transform().setAnchoredPosition(part->transform().anchoredPosition() + Vec2{0, 68});
        KitButton& join =
            addButton(root, {"join_club", "JOIN CLUB"}, ButtonKind::Good, {bottom, {-208, 44}, {392, 96}});
        join.clicked.add(item, &Item::OnClick_JoinButton);
        KitButton& ignore = addButton(root, {"ignore_upper", "IGNORE"}, ButtonKind::Secondary,
                                      {bottom, {208, 44}, {392, 96}});
        ignore.clicked.add(item, &Item::OnClick_IgnoreButton);
    }};
