#pragma once

#include "leagues/screens/club_displays.h"
#include "presentation/widgets/list_view.h"

class ScrollView;

enum class GuildsListType {
    open = 0,
    search = 1,
    ranking = 2,
    season_end_ranking = 3,
    ranking_tier = 4,
    invites = 5
};

// One club in a list.
class LeaguesUIGuildGridItem : public Component {
public:
    Ref<Image> bgImage, bgTileImage, GuildImage;
    Ref<Text> GuildNameText, GuildMemberCountText, LeaguePointsAmount;
    Ref<SceneObject> league_points_section, member_count_section;
    Ref<Text> GuildTierText, GuildTierTextMesh;
    Ref<LeaguesUIGuildTierDisplay> tier; // writes the two
    Ref<Text> Rank;
    Ref<SceneObject> rankSection, YourClubObject;
    Ref<Picture> notYou, you, notYouBG, youBG;
    Color normalColor = Color::white(), promotionColor{0, 1, 1 / 255.f, 1},
          demotionColor{253 / 255.f, 0, 0, 1};
    Ref<SceneObject> up_arrow_promotion, down_arrow_demotion; // may be none
    Ref<Text> seasonRewardPointsText;                         // on rows of a final ranking
    int guildDisplaying = -1;

    // `finalSeasonRank`: in the standings of the last season, whose tier counts then.
    void UpdateUIFromGuild(int guildId, bool isRanking, bool showMemberCount, int finalSeasonRank = -1);
    void UpdateUIFromGuild(const GuildRef& shown, bool isRanking, bool showMemberCount,
                           int finalSeasonRank = -1);
    void OnClickGuildItem();
    void OnClick_JoinButton();
    void OnClick_IgnoreButton();

private:
    GuildRef guild;
    void showRank(int finalSeasonRank);
};

// A list of clubs of one kind, which follows what the server says of them.
class LeaguesUIGuildListView : public UIListViewController {
public:
    static constexpr int searchResults = 25;

    GuildsListType viewType = GuildsListType::open;
    bool updateOnEnable = true, listenForGuildListUpdate = true;
    std::function<void(ScrollView&)> OnGuildListFinishedUIUpdate;
    Ref<SceneObject> emptyHint,
        noMatchHint; // shown while there is nothing in the list; the second after a search

    ScrollView* GridScrollRect();
    void setSearchTerm(const std::string& term);
    Routine SearchForGuildByName(
        const std::string& nameEntry); // asks the server; the rows are filled by what it gives back
    void SetupUI();
    void FinishedUIUpdate(bool state);
    void OnGuildListUpdate();
    void refill();

    void UpdateItemWithOpen(int i);
    void UpdateItemWithRanking(int i);
    void UpdateItemWithRankingTier(int i);
    void UpdateItemWithFinalSeasonRanking(int i);
    void UpdateItemWithInvites(int i);
    Routine UpdateWithSearch(std::string term);

    void onCreate() override;
    void onEnable() override;
    void onFrame() override;
    void receivers(Receivers& on) override
    {
        on("OnGuildListUpdate", &LeaguesUIGuildListView::OnGuildListUpdate);
    }

    // Nothing in the game uses this.
    void ReadySetupUI() { SetupUI(); }

protected:
    void SetupGridItem(int i) override;

private:
    Ref<ScrollView> _GridScrollRect;
    std::string _SearchTerm;
    bool searched = false; // and the server has answered
    float nextSlowRefresh = 30;
    RoutineHandle searching;

    std::vector<GuildRef> clubs() const;
    LeaguesUIGuildGridItem& item(int i) const;
};
LeaguesUIGuildListView& addGuildList(SceneObject& parent, GuildsListType type, Place place,
                                     const Words& empty = "");
