// The scene of the clubs, which lies over the lobby or the level.
#include "engine/draw/canvas.h"
#include "engine/scene/scene.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/screens/club/chat_view.h"
#include "leagues/screens/club/members_view.h"
#include "leagues/screens/club/my_club_page.h"
#include "leagues/screens/create_guild_view.h"
#include "leagues/screens/guild_list.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/screens/page_buttons.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/card.h"
#include "presentation/kit/scenery.h"
#include "presentation/windows/popups/connectionless_popups.h"
#include "presentation/windows/window_root.h"
#include "store/subscription/subscription_button.h"
#include "store/subscription/subscription_manager.h"

namespace {

constexpr float width = 1000;
constexpr float barHeight = 170, tabsHeight = 104;
// What is left beneath the bar and the tabs, with 50 to spare at the bottom: 1920 - 170 - 104 - 50
// = 1596 high.
const Vec2 room{width, 1920 - barHeight - tabsHeight - 50};

// Tabs above the areas that they show.
class Tabs : public Component {
public:
    // The two run side by side: the toggle at an index shows the area at the same index, so both
    // may only grow together, in addTab.
    std::vector<Ref<Toggle>> toggles;
    std::vector<Ref<SceneObject>> areas;

    Toggle& addTab(const Words& words, SceneObject& area)
    {
        // The row must have been given by begin() before the first tab is added. The size here is
        // the one that placeTabs sets again.
        SceneObject& tab = addPicture(*row, "panel/row", {middle, {}, {(width - 40) / 3, 92}}).object();
        tab.setName(words.text);
        tab.get<Image>()->setColor(Color::white().withAlpha(0.75f));
        auto& toggle = tab.add<Toggle>();
        toggle.transition = Selectable::Transition::None;
        // The first tab creates the group and the later ones find it, so one row has one group.
        toggle.group = row->getOrAdd<ToggleGroup>();
        Image& mark = addFilling(tab, "Selected").add<Image>();
        mark.setPicture(skin("progress/fill"));
        mark.takesInput = false;
        toggle.mark = mark;
        Text& label = addWords(tab, words, 40, palette().ink, {middle, {}, {(width - 40) / 3 - 40, 64}});
        // Read before the area is pushed, so it is the index the area is about to get. The handler
        // keeps it by value.
        const size_t place = areas.size();
        toggle.changed.add(*this, [this, &label, place](bool on) {
            label.setColor(on ? palette().on : palette().ink);
            areas[place]->setActive(on);
        });
        area.setActive(false);
        toggles.push_back(toggle);
        areas.push_back(area);
        auto& look = tab.add<LeaguesTabsUI>();
        look.desiredSiblingIndex = static_cast<int>(place);
        return toggle;
    }
    void begin(SceneObject& tabsRow) { row = tabsRow; }
    // Areas start hidden, and switching on the first toggle shows its area through the handler. A
    // row therefore needs at least one tab, and the one added first is the one that opens.
    void onFirstFrame() override { toggles.front()->setOn(true); }

private:
    Ref<SceneObject> row;
};

SceneObject& addPage(SceneObject& screen, const char* name)
{
    SceneObject& page = addArea(screen, name, {top, {0, -barHeight}, {width, 1920 - barHeight}});
    // Pages start hidden; the caller hands each to LeaguesUIManager as a container.
    page.setActive(false);
    return page;
}

// The selected tab is drawn last, so no layout may order them.
SceneObject& addTabsRow(SceneObject& page) { return addArea(page, "Tabs", {top, {0, -6}, {width, 92}}); }

void placeTabs(const Tabs& tabs)
{
    // Three tabs fill the width exactly: each is 320 wide and the step is 340, so they start at 0,
    // 340 and 680, with gaps of 20, and the last ends at 1000. Call it once all tabs are added.
    for (size_t i = 0; i < tabs.toggles.size(); i++)
        tabs.toggles[i]->transform().place(leftEdge, {static_cast<float>(i) * (width + 20) / 3, 0},
                                           {(width - 40) / 3, 92});
}

// A gap lowers the top and shortens the height by the same amount, so the bottom edge stays where
// it is.
Place below(float gap = 0) { return {top, {0, -tabsHeight - gap}, {room.x, room.y - gap}}; }

SceneObject& addPaper(SceneObject& page, const char* name)
{
    SceneObject& paper = addPicture(page, "panel/card", below()).object();
    paper.setName(name);
    return paper;
}

// Clubs that have invited the player stand above the open ones, as long as there are any.
class Invitations : public Component {
public:
    static constexpr float margin = 36, heading = 70, row = 320;
    Ref<SceneObject> section, list, openClubs;

    // Lays the lists out at once when the page comes up, instead of a frame later.
    void onEnable() override { onFrame(); }
    void onFrame() override
    {
        const auto* data = LeaguesManager::DAO();
        const auto count = data ? static_cast<float>(data->GuildsInvited().size()) : 0;
        // Stores the new count and compares the old one, so the layout is only done when the
        // number changes. The start at -1 makes the first call go through even with no
        // invitations.
        if (std::exchange(shown, count) == count) return;
        // At most two rows get room. With 3 invitations, rows is 640 and taken 70 + 640 + 36 =
        // 746, so the open clubs start at 782 and keep 1596 - 72 - 746 = 778. With none, taken is
        // 0 and they have 1524.
        const float rows = std::min(count, 2.f) * row, taken = count > 0 ? heading + rows + margin : 0;
        const float inner = list->transform().size().x;
        list->transform().setSize({inner, rows});
        section->setActive(count > 0);
        openClubs->transform().place(top, {0, -margin - taken}, {inner, room.y - 2 * margin - taken});
    }

private:
    float shown = -1;
};

void addClubsToJoin(SceneObject& paper, float inner)
{
    // Sits on the paper and not on the section, because it switches the section off and must go on
    // counting afterwards. The places given below are only a start; it sets the heights itself.
    auto& invitations = paper.add<Invitations>();
    SceneObject& section =
        addArea(paper, "Invitations", {top, {0, -Invitations::margin}, {inner, Invitations::heading}});
    invitations.section = section;
    addWords(section, {"invited_by", "You are invited!"}, 44, {top, {}, {inner, 56}});
    invitations.list = addGuildList(section, GuildsListType::invites,
                                    {top, {0, -Invitations::heading}, {inner, Invitations::row}})
                           .object();
    invitations.openClubs =
        addGuildList(paper, GuildsListType::open, {top, {}, {inner, room.y}},
                     {"no_open_clubs", "No club has room right now. Why not create your own?"})
            .object();
}

void addNoClubPage(LeaguesUIManager& screens, SceneObject& screen)
{
    SceneObject& page = addPage(screen, "No Club");
    screens.noGuildContainer = page;
    auto& tabs = page.add<Tabs>();
    tabs.begin(addTabsRow(page));

    SceneObject& join = addPaper(page, "Clubs To Join");
    const float inner = room.x - 80;
    addClubsToJoin(join, inner);
    tabs.addTab({"clubs_upper", "CLUBS"}, join);

    SceneObject& find = addPaper(page, "Search");
    TextField& term = addTextField(find, {"search_clubs", "Name of a club"}, {top, {0, -40}, {inner, 108}});
    auto& found = addGuildList(find, GuildsListType::search, {top, {0, -172}, {inner, room.y - 210}},
                               {"search_clubs_hint", "Type the first letters of a club's name."});
    term.changed.add(found, [&found](const std::string& text) {
        // The order matters: the term is stored first, then refill shows the matches that are
        // already known while the server is being asked. The other way round, the rows would be
        // filled for the former term.
        found.setSearchTerm(text);
        found.refill();
    });
    tabs.addTab({"search_upper", "SEARCH"}, find);

    SceneObject& create = addPaper(page, "Create");
    SceneObject& form = addArea(create, "Form", {top, {0, -50}, {room.x - 120, room.y - 100}});
    auto& rows = form.add<ColumnLayout>();
    rows.spacing = 20;
    rows.align = top;
    addClubForm(form, false);
    tabs.addTab({"create_upper", "CREATE"}, create);
    placeTabs(tabs);
}

void addMyClubPage(LeaguesUIManager& screens, SceneObject& screen, SceneObject& menu)
{
    SceneObject& page = addPage(screen, "My Club");
    screens.hasGuildContainer = page;
    auto& tabs = page.add<Tabs>();
    tabs.begin(addTabsRow(page));

    SceneObject& details = addClubDetails(page, below());
    const auto button = [&](const char* icon, const Words& words, float x) -> KitButton& {
        // The buttons end at 1476 + 112 = 1588, just above the lower edge of the room at 1596. At
        // -256 and 256 they leave 32 between them.
        KitButton& made = addButton(details, words, ButtonKind::Secondary, {top, {x, -1476}, {480, 112}});
        made.setIcon(icon);
        return made;
    };
    KitButton& standings = button("trophy", {"standings_upper", "STANDINGS"}, -256);
    standings.object().add<LeaguesUI_ShowTierStandingsButton>();
    KitButton& rewards = button("gift", {"rewards_upper", "REWARDS"}, 256);
    rewards.object().add<LeaguesUI_ShowTierRewardsButton>();
    tabs.addTab({"club_upper", "CLUB"}, details);

    SceneObject& members = addPaper(page, "Member List");
    // Without a subscription manager there is no offer and the list gets the whole height. With
    // one it gives up 162: it ends 198 above the bottom, and the offer, which reaches from 40 to
    // 182, fits beneath it with 16 between.
    const float offer = LVSubscriptionManager::Instance() ? 162 : 0;
    auto& view = addMembersView(members, {top, {0, -36}, {room.x - 80, room.y - 72 - offer}});
    if (offer > 0)
        addGoldenTicketOffer(
            addPicture(members, "panel/row", {bottom, {0, 40}, {room.x - 120, 142}}).object(),
            LVSubscriptionButton::SubButtonLocation::leagues, {"double_points", "Double points"});
    view.myMainGuildView = view.showRequestsLeadersOptions = true;
    Toggle& membersTab = tabs.addTab({"members_upper", "MEMBERS"}, members);

    SceneObject& chat = addChat(page, below());
    Toggle& chatTab = tabs.addTab({"chat_upper", "CHAT"}, chat);
    placeTabs(tabs);
    auto& news = page.add<LeaguesUI_MyClubTabsNotifs>();
    Badge& badge = addBadge(chatTab.object(), 1);
    news.chatsNotifObject = badge.object();
    news.chatsNotifCountText = badge.number;
    news.chatToggle = chatTab;
    // Hidden from the start; the component above holds the badge, its number and the chat tab's
    // toggle.
    badge.object().setActive(false);

    // What the tour shows, in its order. The third, fifth and sixth are tabs that it opens.
    screens.tutorialHighlights = screens.object().add<UGUIMonolithTutorialHighlights>();
    // The first two are taken by position, so the first two children of the club details must stay
    // in front. The buttons above were added later and don't shift them. The last entry is the
    // CLUB tab, the first of the row.
    screens.tutorialHighlights->Highlights = {details.child(0u),   details.child(1u),
                                              membersTab.object(), menu,
                                              chatTab.object(),    tabs.toggles[0]->object()};
}

void addStandingsPage(LeaguesUIManager& screens, SceneObject& screen)
{
    SceneObject& page = addPage(screen, "Standings");
    screens.tierStandingsContainer = page;
    SceneObject& paper =
        addPicture(page, "panel/card", {top, {0, -6}, {width, 1920 - barHeight - 60}}).object();
    auto& tier = addTierDisplay(paper, {topLeft, {40, -34}, {330, 76}}, 42);
    tier.defaultToMyGuildOnEnable = tier.refreshOnMyGuildUpdate = true;
    addSeasonTimer(paper, {topRight, {-40, -34}, {380, 76}});
    addGuildList(paper, GuildsListType::ranking, {top, {0, -132}, {width - 80, 1920 - barHeight - 60 - 320}});
    KitButton& club =
        addButton(paper, {"my_club_upper", "MY CLUB"}, ButtonKind::Primary, {bottom, {-235, 40}, {440, 112}});
    club.object().add<LeaguesUI_ShowHasClubButton>();
    KitButton& rewards = addButton(paper, {"rewards_upper", "REWARDS"}, ButtonKind::Secondary,
                                   {bottom, {235, 40}, {440, 112}});
    rewards.object().add<LeaguesUI_ShowTierRewardsButton>();
}

// Three dots in a corner, which don't keep anybody from anything.
SceneObject& addBusySign(SceneObject& screen)
{
    // The plate reaches 30 up into the bar. What comes back from addPlate is the text, so its
    // parent is returned, and hiding that takes the plate away together with the dots.
    Text& dots = addPlate(screen, "● ● ●", 26, {top, {0, -barHeight + 30}, {150, 44}});
    return *dots.object().parent();
}

void build()
{
    // It takes over from the camera of the scene below, which is switched off meanwhile.
    SceneObject& eye = SceneObject::create("Leagues Camera");
    eye.setTag("MainCamera");
    // Doesn't clear, so that the picture of the scene below stays visible behind this one.
    eye.add<Camera>().clears = false;
    SceneObject& canvasObject = SceneObject::create("Leagues Canvas");
    auto& canvas = canvasObject.add<Canvas>();
    canvas.sortingLayer = "Immediate"; // over the windows of the scene below, and beneath the store
    canvas.order = 5;
    addScenery(canvasObject);
    SceneObject& screen = addArea(canvasObject, "Leagues", {middle, {}, {1080, 1920}});
    // Made before the pages, because each of them writes its container into it.
    auto& screens = screen.add<LeaguesUIManager>();

    KitButton& back = addRoundButton(screen, "back", {topLeft, {40, -42}, {}});
    back.object().add<LeaguesUI_UnloadSceneButton>();
    // Made before the club page too, which needs the button as one of the stops of the tour.
    KitButton& menu = addRoundButton(screen, "menu", {topLeft, {176, -42}, {}});
    menu.object().add<LeaguesUI_ShowLeaguesHelpButton>();
    screens.coinsText = addCoinCounter(screen, {topRight, {-40, -56}, {}});
    screens.coinsText->disableAfterTween = false;

    addNoClubPage(screens, screen);
    addMyClubPage(screens, screen, menu.object());
    addStandingsPage(screens, screen);
    SceneObject& busy = addBusySign(screen);
    // Starts hidden; lists switch the loading sign through LeaguesUIManager while they are busy.
    busy.setActive(false);
    screens.loadingPopup = busy;

    auto& windows = addWindowRoot<LeaguesWindowManager>(canvasObject);
    // One above the order of the main canvas, so that windows lie over the pages.
    windows.object().get<Canvas>()->order = 6;
}

// Three names for one and the same build, so a change to it shows in all of them.
const SceneEntry day{"Leagues_Skeuomorphic", 21, build}, night{"Leagues_Neon", 22, build},
    withoutThemes{"Leagues", 23, build};

} // namespace
