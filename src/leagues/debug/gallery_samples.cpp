// The pages of a club for the gallery, with a group and members that no server has sent.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "app/scene_type.h"
#include "core/notification_center.h"
#include "debug/gallery/samples.h"
#include "engine/scene/search.h"
#include "engine/ui/fields.h"
#include "leagues/leagues_manager.h"
#include "leagues/screens/club/members_view.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/screens/page_buttons.h"
#include "presentation/windows/window.h"

// Fills the data through the same decoding calls that take Json, so the pages find a full group,
// one club with chat and members, and a player who belongs to it.
static void joinSampleClub(LeaguesDataController& data)
{
    constexpr int own = 4;
    std::vector<Json> group;
    // Keep these in falling order, as the rank is simply the position in the list: 4820 gets rank
    // 1, 90 gets rank 15.
    for (const int points :
         {4820, 4310, 3390, 3205, 3140, 2760, 2210, 2180, 1730, 1490, 1410, 960, 720, 310, 90}) {
        const int rank = int(group.size()) + 1;
        group.push_back(Json::object({{"id", rank},
                                      {"name", "The Inkwells"},
                                      {"avatar", rank},
                                      {"rank", rank},
                                      {"tier", int(Silver_II)},
                                      {"points", points},
                                      {"level", 1},
                                      {"coins", 400},
                                      {"member_count", 5},
                                      {"max_members", 10}}));
    }
    data.takeGroup(Json::object({{"guilds", Json::array(group)}}));
    // Ids equal ranks, so club 4 lies at index 3: the one with 3205 points.
    const GuildRef club = data.DecodeAndAddOrMergeGuild(group[own - 1]);
    club->chat = {"|Bo joined the club", "Tessa: Welcome, Bo!", "Farid: Anybody stuck on today's daily, too?",
                  "Mira: We're climbing, keep going!"};
    int id = 0;
    for (const char* name : {"Tessa", "Farid", "Mira", "Quinn", "Bo"}) {
        // Points fall with the id: Tessa, id 1, leads the club with 947, and Bo, id 5, has 335.
        // MyId is overwritten in each turn, so the player ends up as Bo, who is not the leader.
        id++;
        const ProfileRef member =
            data.DecodeAndAnddOrMergeGuildMember(Json::object({{"id", id},
                                                               {"name", name},
                                                               {"avatar", 3 * id},
                                                               {"guild_id", own},
                                                               {"points", 1100 - 153 * id},
                                                               {"coins", 80},
                                                               {"leader", id == 1}}));
        club->AddMember(member);
        data.MyId = member->GuildMemberId();
    }
}

static void showBestMembers(LeaguesUIMembersView& list, GalleryTour::Visitor& gallery)
{
    const auto best = [](int id, const char* name, int points) {
        return Json::object({{"id", id}, {"name", name}, {"avatar", id}, {"points", points}});
    };
    // The ids 21 to 23 keep clear of the members 1 to 5. The data has to be there before
    // DoRefresh, and MVPsView must be set by then as well.
    LeaguesManager::DAO()->SeasonMvpMembers.UpdateMembers(
        Json::array({best(21, "Noor", 2480), best(22, "Ivo", 2115), best(23, "Wren", 1990)}),
        EncodableModel::TemplateModel::Server);
    list.MVPsView = true;
    list.DoRefresh();
    gallery.pass(1);
    gallery.take("scene Club Best Members");
}

static void showClubSearch(GalleryTour::Visitor& gallery)
{
    // The search is reached by a click on a button made for this visit. The short pass between
    // adding and clicking gives the new components time to start.
    SceneObject& way = LeaguesUIManager::Instance()->object().add("To the Search");
    auto& button = way.add<Button>();
    way.add<LeaguesUI_ShowNoClubButton>();
    gallery.pass(0.1f);
    button.click();
    gallery.pass(1);
    gallery.take("scene Club Search");
}

static void visitClub(GalleryTour::Visitor& gallery)
{
    MetaGameBehavior& game = App::getBehavior().metaGameBehavior();
    // Without club data, or where the game keeps to a single scene, the visit ends with no
    // pictures.
    if (!LeaguesManager::DAO() || game.UsesSingleScene()) return;
    game.LoadScene(SceneType::Leagues);
    // The scene needs this time to load, as its LeaguesUIManager is used right after.
    gallery.pass(4);
    // That no server answers is not what is to be seen here.
    NotificationCenter::DefaultCenter().RemoveObserver(*LeaguesUIManager::Instance(),
                                                       "OnError_Null_Response");
    joinSampleClub(*LeaguesManager::DAO());
    LeaguesUIManager::Instance()->ShowHasGuildContainer();
    gallery.pass(1);
    for (LeaguesTabsUI* tab : findObjects<LeaguesTabsUI>()) {
        tab->object().get<Toggle>()->setOn(true);
        // Popups can follow one another, and one at most is closed in each turn, so it looks four
        // times before the picture is taken.
        for (int waiting = 0; waiting < 4; waiting++) {
            if (auto* window = findObject<LeaguesWindow>()) FBGWindow::CloseWindow(window->object());
            gallery.pass(0.5f);
        }
        gallery.take("scene Club " + tab->name());
        // After the tab's own picture, because it switches the list over to the best members.
        if (auto* members = findObject<LeaguesUIMembersView>()) showBestMembers(*members, gallery);
    }
    showClubSearch(gallery);
    closeLeagues();
    gallery.pass(1);
}
static const GalleryTour clubTour{"scene Club", visitClub};
