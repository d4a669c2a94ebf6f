#pragma once

#include "core/util/timers.h"
#include "leagues/model/guild.h"
#include "presentation/kit/pieces.h"

class Button;
class LeaguesUIGuildTierDisplay;
class Template;

// A club's badge on the race track.
class LeaguesUIClubRacerItem : public Component {
public:
    Ref<Image> guildImage;
    Ref<SceneObject> youGroup;
    Ref<Text> rankDisplay;

    void SetupUI(int avatarId, bool yours, int rank, int displayTier);
};

// The player's club at a glance, and a track on which the clubs of its group race: who is in the green zone
// at the end of the season moves up, who is in the red one moves down.
class LeaguesUI_MyClubDetails : public Component {
public:
    static constexpr int MAX_CLUBS = 15;

    Ref<Text> leaguePointsText, myRankText, clubRankText;
    Ref<LeaguesUIGuildTierDisplay> tierDisplay;
    Ref<Text> mySeasonPoints, seasonComparisonText;
    Ref<ProgressBar> seasonComparisonSlider;
    const Template* clubRacer = nullptr;
    Ref<SceneObject> raceTrack, seasonRolloverInfo;
    Ref<Image> trackImage;
    Ref<SceneObject> redZone, greenZone;
    float greenZoneFudge = 5, redZoneFudge = -5;

    void UpdateUI();
    void CheckRaceTrackUpdate();
    Routine UpdateRaceTrack();
    Routine CreateClubRacerItems();
    Routine SetupClubRacerItems();
    Vec2 GetPosInTrack(const Decimal& points) const;
    static float CalculateRaceTrackBounds(const Decimal& points); // 0 to 1

    void OnMyGuildUpdate();
    void OnMyProfileUpdate() { OnMyGuildUpdate(); }
    void OnGuildListUpdate();

    void onCreate() override;
    void onEnable() override { OnMyGuildUpdate(); }
    void receivers(Receivers& on) override;

private:
    std::vector<Ref<LeaguesUIClubRacerItem>> clubRacerList;
    RoutineHandle racing;

    void showZones(const Guild& club);
};

// How far the club is from its next level, and the way to help it there.
class LeaguesUI_MyClubLevelDetails : public Component {
public:
    Ref<Text> clubLevelText;
    Ref<ProgressBar> clubLevelSlider;
    Ref<Text> clubMemberCountText; // may be none
    Ref<Button> contributeButton;

    void Refresh();
    void DoRefresh();
    void OnContributeButtonPressed();

    void onCreate() override;
    void onEnable() override { DoRefresh(); }
    void receivers(Receivers& on) override;
};

// The time that is left of the season. When it is over it asks once for the next one.
class LeaguesUISeasonTimer : public FrameSkipper {
public:
    static constexpr const char *timeFormat_dhms = "{0:00}:{1:00}:{2:00}:{3:00}",
                                *timeFormat_dhm = "{0:00}:{1:00}:{2:00}";

    Ref<Text> timerText;
    bool showSeconds = true;

    void UpdateLogic() override;
    void RequestUpdatedData();

private:
    bool hasRequestedUpdate = false;
};
LeaguesUISeasonTimer& addSeasonTimer(SceneObject& parent, Place place);

// All of it, as the first tab of the page.
SceneObject& addClubDetails(SceneObject& page, Place place);
