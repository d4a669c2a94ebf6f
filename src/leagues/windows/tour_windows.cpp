/*
 * Builds and drives four league windows: the welcome to a club, the tour, the rules and the
 * member's menu. For each one a build function creates the widgets and stores references to them
 * in the window's component, and a static WindowTemplate ties that function to the component's
 * type. The component's methods then use those references without checking them, so the builder
 * has to fill them before onCreate, onEnable or onFirstFrame runs. Control passes between windows
 * through LeaguesWindowManager: the welcome can open the tour, and the menu opens the rules, the
 * contribution window or the club editor.
 */
#include "leagues/windows/tour_windows.h"

#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/profile/avatars.h"
#include "leagues/screens/create_guild_view.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/shorthands.h"
#include "leagues/windows/contribution_window.h"
#include "leagues/windows/message_windows.h"
#include "presentation/kit/buttons.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/popups/connectionless_popups.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

using Welcome = LeaguesWelcome_Window;
using Tour = LeaguesTutorial_Window;
using Options = LeaguesUI_OptionsWindow;

// ------------------------------------------------------------------------------------------------- welcome

void Welcome::onCreate()
{
    skipButton->clicked.add(*this, &Welcome::onClick_Skip);
    tourButton->clicked.add(*this, &Welcome::onClick_Tour);
}

void Welcome::onEnable()
{
    // Without a club there is neither a name nor a member list to show, so the window logs the
    // case and closes before it touches its widgets.
    const auto club = data().MyGuild();
    if (!club) {
        logError("no club to welcome to!", this);
        Close();
        return;
    }
    descriptionText->setText(formatText(
        Localization::Localize("welcome_desc_clubname", "The team members of {0} welcome you to the club!"),
        plainText(club->Name)));
    // This is a copy of the list, so the sorting and erasing below leave the club's own order
    // alone. Members with UseFacebook unset move to the front, and within both groups the earlier
    // order is kept.
    auto members = club->GetMembers();
    std::stable_partition(members.begin(), members.end(),
                          [](const ProfileRef& each) { return !each->UseFacebook; });
    // The player is a member too by now and is taken out, so that only the others do the
    // welcoming.
    std::erase_if(members, [](const ProfileRef& each) { return each->ServerId == data().MyId; });
    Random dice;
    // Slots beyond the last member get a new Profile with a random avatar. With four other
    // members, slots 0 to 3 show them and slots 4 and 5 show made-up faces; with nine, the last
    // three are not shown. The avatar number is written only to the new Profile, never to a
    // member's.
    for (size_t i = 0; i < friendAvatars.size(); i++) {
        ProfileRef shown = i < members.size() ? members[i] : std::make_shared<Profile>();
        if (i >= members.size()) shown->AvatarId = dice.range(0, 25);
        friendAvatars[i]->Setup(shown);
    }
}

void Welcome::onClick_Tour()
{
    LeaguesWindowManager::Instance()->ShowUGUIMonolith<Tour>(true);
    Close();
}

void Welcome::Close() { FBGWindow::CloseWindow(object()); }

static void buildWelcome(SceneObject& window, Welcome& content)
{
    // The grid fits its area closely: three columns of 180 with two gaps of 30 take 600 of the 620
    // in width, and two rows with one gap take 390 of the 400 in height. The number of slots added
    // here is also what onEnable loops over, so a seventh face would need a larger area but no
    // change there.
    Card card = addLastingCard(window, {"welcome_upper", "WELCOME!"});
    SceneObject& faces = addArea(card, "Members", {middle, {}, {620, 400}});
    auto& grid = faces.add<GridLayout>();
    grid.cell = {180, 180};
    grid.spacing = {30, 30};
    grid.fixedColumns = 3;
    grid.align = middle;
    for (int i = 0; i < 6; i++) content.friendAvatars.push_back(addAvatarSlot(faces, 180));
    content.descriptionText = addParagraph(card, "", 48);
    addGap(card, 4);
    content.tourButton = addButton(card, {"take_tour_upper", "SHOW ME AROUND"});
    content.skipButton = addButton(card, {"skip_upper", "SKIP"}, ButtonKind::Secondary);
}
static const WindowTemplate<Welcome, LeaguesWindow> welcome{buildWelcome};

// ---------------------------------------------------------------------------------------------------- tour

static UGUIMonolithTutorialHighlights* highlights()
{
    // Gives null when there is no LeaguesUIManager, so callers that may run without the league
    // screens must test the result.
    const auto screens = LeaguesUIManager::Instance();
    return screens ? screens->tutorialHighlights.get() : nullptr;
}

void Tour::onFirstFrame()
{
    // The tour has nothing to point at without the highlights, so it closes at once. Otherwise the
    // first AdvancePage takes currPageIndex from -1 to 0.
    if (!highlights())
        Close();
    else
        AdvancePage();
}

void Tour::AdvancePage()
{
    // At -1 no page has been shown yet, so there is nothing to undo. Later calls hide the old
    // page, end its highlight and take the blocker back out of that page before moving on.
    if (currPageIndex != -1) {
        pages[static_cast<size_t>(currPageIndex)]->setActive(false);
        highlights()->UnhighlightCurrent();
        blockerButton->object().setParent(&object(), Keep::Local);
    }
    // The index goes up before the test. With six pages, the call made on page 5 raises it to 6
    // and closes the window.
    if (++currPageIndex >= static_cast<int>(pages.size())) return Close();
    SceneObject& page = *pages[static_cast<size_t>(currPageIndex)];
    page.setActive(true);
    // The page index also selects the highlight, so the order of the pages has to match the order
    // of the highlights.
    SceneObject& element = *highlights()->HighlightByIndex(currPageIndex, page);
    element.moveToBack();

    // The invisible blocker takes the element's pivot and size and is then kept over it, so a tap
    // meant for the element lands on the blocker instead.
    SceneObject& blocker = blockerButton->object();
    blocker.setParent(&page, Keep::Local);
    blocker.transform().setPivot(element.transform().pivot());
    blocker.transform().setSize(element.transform().size());
    keepOver(blocker, element);
    // The handlers of the previous page are dropped first. If they stayed, one tap would call
    // AdvancePage more than once and switch an earlier page's tab again.
    blockerButton->clicked = {};
    // The tabs open, so that the next page shows what is behind them.
    const bool isTab = currPageIndex == 2 || currPageIndex == 4 || currPageIndex == 5;
    // Pages 2, 4 and 5 are the ones about the members, the chat and the way back to the club. If
    // the element has no Toggle, the tap only leads to the next page. Page 3, the menu, also says
    // to tap, but its menu is not opened from here.
    if (auto* tab = isTab ? element.get<Toggle>() : nullptr)
        blockerButton->clicked.add(*this, [tab] { tab->setOn(true); });
    blockerButton->clicked.add(*this, &Tour::AdvancePage);
    // On a tab page only the blocker leads on, because a tap on the background would skip the
    // opening of the tab. On pages 0, 1 and 3 a tap on the background works as well.
    bgButton->setInteractable(!isTab);
}

void Tour::Skip()
{
    if (auto* lifted = highlights()) lifted->UnhighlightCurrent();
    Close();
}

void Tour::Close() { FBGWindow::CloseWindow(object()); }

static void buildTour(SceneObject& window, Tour& content)
{
    // The background button is made first, then the pages, and the blocker last. The background's
    // image is fully clear: it draws nothing but gives the button an area that takes taps.
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::DARKEN;
    SceneObject& ground = addFilling(window, "Background");
    ground.add<Image>().setColor(Color::clear());
    auto& behind = ground.add<Button>();
    behind.transition = Selectable::Transition::None;
    behind.clicked.add(content, &Tour::AdvancePage);
    content.bgButton = behind;

    // A row's place in this table is its page index. Moving or inserting a row means adapting the
    // tab indices in AdvancePage and the order of the highlights too. The number y shifts the
    // paper from the middle of the page.
    static const struct {
        Words words;
        float y;
    } texts[] = {
        {{"tour_club", "This is your club. Everything its members earn counts toward its rank."}, -360},
        {{"tour_race",
          "The clubs in your group race here. The top two move up and the bottom four move down."},
         240},
        {{"tour_members", "Tap here to see the members."}, 300},
        {{"tour_menu", "Tap here to read the rules or contribute coins to your club."}, 300},
        {{"tour_chat", "Say hello to the others: tap here."}, 300},
        {{"tour_end", "Tap here to get back to your club. Have fun!"}, 300}};
    for (const auto& text : texts) {
        SceneObject& page = addFilling(window, "Page");
        SceneObject& paper = addPicture(page, "panel/card", {middle, {0, text.y}, {860, 270}}).object();
        // The paper lets taps through, so a tap on the text counts as one on the background.
        paper.get<Image>()->takesInput = false;
        addWords(paper, text.words, 48, palette().ink, {middle, {}, {760, 210}});
        page.setActive(false);
        content.pages.push_back(page);
    }
    // The blocker has no size of its own yet; AdvancePage fits it to the element of the page being
    // shown.
    SceneObject& blocker = addArea(window, "Blocker", {});
    blocker.add<Image>().setColor(Color::clear());
    auto& press = blocker.add<Button>();
    press.transition = Selectable::Transition::None;
    content.blockerButton = press;
}
static const WindowTemplate<Tour, LeaguesWindow> tour{buildTour};

// --------------------------------------------------------------------------------------------------- rules

static void buildHelp(SceneObject& window, LeaguesHelp_Window&)
{
    Card card = addWindowCard(window, {"how_leagues_work_upper", "THE LEAGUE"}, 920);
    card.object.get<ColumnLayout>()->spacing = 22;
    // The numbers of clubs that move up and down also stand in the text of the tour's second page,
    // so the two must change together.
    static const struct {
        const char* picture;
        Words words;
    } rules[] = {
        {"icon/people", {"league_rule_join", "Join a club or create your own. Every club has its own chat."}},
        {"picture/golden_fruit",
         {"league_rule_points", "What you earn with word streaks counts as league points for your club."}},
        {"picture/trophy",
         {"league_rule_season",
          "A season lasts a week. The top 2 of 15 clubs move up and the bottom 4 move down."}},
        {"picture/coins",
         {"league_rule_reward",
          "When it ends, every member wins coins. The higher you finish, the more you get."}},
        {"coin",
         {"league_rule_level", "Contribute coins to level up your club and make room for more members."}}};
    for (const auto& rule : rules) {
        SceneObject& row = addPicture(card, "panel/row", {middle, {}, {800, 208}}).object();
        Image& sign = addPicture(row, rule.picture, {leftEdge, {30, 0}, {110, 110}});
        sign.keepAspect = true;
        // Only a picture whose name begins with "i" is tinted, which here is "icon/people" alone;
        // the trophy, the fruit and the coins keep their own colours. A new row whose picture name
        // starts with that letter would be tinted as well.
        if (rule.picture[0] == 'i') sign.setColor(palette().accent);
        Text& text = addWords(row, rule.words, 38, palette().ink, {rightEdge, {-32, 2}, {600, 152}});
        text.setAlign(TextAlign::Left);
    }
}
// One builder serves two templates, one with LeaguesWindow as second argument and one with the
// default, so a change to the rules shows in both.
static const WindowTemplate<LeaguesHelp_Window, LeaguesWindow> help{buildHelp};
static const WindowTemplate<LeaguesHelp_Window> helpInLobby{buildHelp};

// ---------------------------------------------------------------------------------------------------- menu

void Options::onFirstFrame()
{
    leagueInfoButton->clicked.add(*this, &Options::OnLeagueInfoClick);
    contributeButton->clicked.add(*this, &Options::OnContributeClick);
    leaveClubButton->clicked.add(*this, &Options::OnLeaveClubClick);
    editClubButton->clicked.add(*this, &Options::OnEditClubClick);
}

// Checked at each enabling and not just once, since the player's role in the club can change while
// the window exists.
void Options::onEnable() { editClubButton->object().setActive(data().IsMaster()); }

void Options::OnLeagueInfoClick()
{
    // The menu hides itself and is not closed through FBGWindow; the other three handlers do the
    // same before they hand over.
    object().setActive(false);
    LeaguesWindowManager::Instance()->ShowUGUIMonolith<LeaguesHelp_Window>();
}

void Options::OnContributeClick()
{
    object().setActive(false);
    LeaguesWindowManager::Instance()->ShowUGUIMonolith<ClubLevelContribution_Window>();
}

void Options::OnLeaveClubClick()
{
    object().setActive(false);
    LeaguesManager::Instance()->OnLeaveGuildClicked(-1, false);
}

void Options::OnEditClubClick()
{
    // The player may have lost the role since onEnable ran. In that case only the button
    // disappears and the menu stays open.
    if (!data().IsMaster()) return editClubButton->object().setActive(false);
    object().setActive(false);
    LeaguesWindowManager::Instance()->ShowUGUIMonolith<ClubEdit_Window>();
}

static void buildOptions(SceneObject& window, Options& content)
{
    // The buttons are added in the order of the calls below. The edit button is made for all
    // members, and onEnable decides whether it shows.
    Card card = addWindowCard(window, {"club_upper", "CLUB"});
    const auto button = [&](const char* icon, const Words& words, ButtonKind kind) -> KitButton& {
        KitButton& made = addButton(card, words, kind, {middle, {}, {620, 124}});
        made.setIcon(icon);
        return made;
    };
    content.contributeButton = button("heart", {"contribute_upper", "CONTRIBUTE"}, ButtonKind::Primary);
    content.leagueInfoButton = button("info", {"league_info_upper", "RULES"}, ButtonKind::Secondary);
    content.editClubButton = button("pencil", {"edit_club_upper", "EDIT CLUB"}, ButtonKind::Secondary);
    content.leaveClubButton = button("exit", {"leave_club_upper", "LEAVE CLUB"}, ButtonKind::Secondary);
}
static const WindowTemplate<Options, LeaguesWindow> options{buildOptions};
