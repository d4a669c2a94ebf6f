/*
 * Declares the window's widgets, which the builder in the source file fills in, and the state that
 * ties its requests, repaints and join clicks together.
 */
#pragma once

#include "engine/scene/component.h"
#include "leagues/model/guild.h"

#include <functional>
#include <string>

class Image;
class LeaguesUIGuildDisplay;
class LeaguesUIMembersView;
class Text;
class UGUINetworkedButton;

// One club with its members, and the way to join it.
class ClubInfo_Window : public Component {
public:
    Ref<Text> leaguePoints, activeMembers, vipRequirement;
    Ref<Image> requirementMetByYou;
    Ref<UGUINetworkedButton> joinButton;
    Ref<Text> joinButtonText;
    Ref<SceneObject> errorTooltip;
    Ref<Text> errorTooltipMessage;
    Ref<LeaguesUIMembersView> membersView;
    Ref<LeaguesUIGuildDisplay> infoDisplay;

    void ShowGuild(int guildId);
    void RequestGuildUpdate();
    void Refresh();
    void RefreshInfoAndMembers();
    void OnJoinGuildClick(bool result);

    void onFirstFrame() override;
    void onEnable() override { RequestGuildUpdate(); }
    void onDisable() override;
    void onFrame() override;
    void receivers(Receivers& on) override;

    // Nothing in the game uses this.
    void setOnDisable_callback(std::function<void()> callback) { onDisable_callback = std::move(callback); }

private:
    // Both are -1 while no club is chosen. ShowGuild sets guildIdToDisplay, and Refresh copies it
    // to currentGuildId, by which the join click finds its club.
    int currentGuildId = -1, guildIdToDisplay = -1;
    std::function<void()> onDisable_callback;
    // A point on the clock of Time::now(), not a duration; each request moves it on.
    float nextSlowRefresh = 30;

    // Empty when the data controller doesn't hold the club, so callers must test it.
    GuildRef CurrentGuild() const;
    void refuse(const std::string& why);
};
