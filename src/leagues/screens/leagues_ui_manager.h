#pragma once

#include "core/mono_singleton.h"
#include "engine/base/values/decimal.h"
#include "leagues/profile/avatars.h"

#include <functional>
#include <string>

class TweenCoinsText;
class UGUIMonolithTutorialHighlights;

// The screens of the clubs: a scene of its own that lies on top of the lobby or the level. One of three pages
// is shown: the clubs that one can join, the player's own club, the standings of its group.
class LeaguesUIManager : public MonoSingleton<LeaguesUIManager> {
public:
    // For the next time that the scene opens.
    static inline int openDirectlyToContainer = -1; // another value: on the player's club
    static inline std::function<void()> DoOnStart;

    const AvatarConfig *guildAvatarHandler = &AvatarConfig::clubs(),
                       *memberAvatarHandler = &AvatarConfig::members();
    Ref<SceneObject> noGuildContainer, hasGuildContainer, tierStandingsContainer;
    Ref<TweenCoinsText> coinsText;
    Ref<UGUIMonolithTutorialHighlights> tutorialHighlights; // what the tour of the club points at
    Ref<SceneObject> loadingPopup;

    void ShowHasGuildContainer();
    void ShowNoGuildContainer();
    void ShowTierStandingsContainer(); // only for members of a club
    void ShowGuildInfoPopup(int guildId);
    void ShowPlayerProfile(int serverId);
    void OnShowContributePopup();
    void ShowConnectionRequired();
    void ToggleLoadingPopup(bool state);

    // Told by the manager of the leagues.
    void OnGuildJoinSuccess(bool created);
    void OnRemovedFromGuild();
    void OnBecameMaster();
    void OnBecameOfficer();
    void OnGotGuildInvite();
    void OnSeasonRollover();
    void OnError_Null_Response();
    void OnLinkLeadsAway();

    void onFirstFrame() override;
    void onDestroy() override;
    void receivers(Receivers& on) override
    {
        on("OnError_Null_Response", &LeaguesUIManager::OnError_Null_Response);
        on("OnLinkLeadsAway", &LeaguesUIManager::OnLinkLeadsAway);
    }

    // Nothing in the game uses these.
    UGUIMonolithTutorialHighlights* GetMyClubTutorialHighlights() const { return tutorialHighlights.get(); }
    void AnimateCreditGain(const Decimal& amount, float duration);

private:
    void show(SceneObject* page);
    void say(const std::string& title, const std::string& message);
};

// Of the running edition and theme.
std::string leaguesSceneName();
void closeLeagues();
