#pragma once

#include "engine/ui/selectable.h"
#include "presentation/themes/text_styles.h"

#include <string>

class Outline8;
class Text;

// A button of the clubs' screens that does one thing. It sits on the button's own object.
class LeaguesUI_OnClickButton : public Component {
public:
    virtual void OnClickAction();
    void onFirstFrame() override;
};

// The button that shows the page of the player's own club.
class LeaguesUI_ShowHasClubButton : public LeaguesUI_OnClickButton {
    void OnClickAction() override;
};
// The button that shows the page of the clubs that one can join.
class LeaguesUI_ShowNoClubButton : public LeaguesUI_OnClickButton {
    void OnClickAction() override;
};
// The button that shows the standings, the leaderboard of the club's group.
class LeaguesUI_ShowTierStandingsButton : public LeaguesUI_OnClickButton {
    void OnClickAction() override;
};
// The button that opens the window with the rewards of all tiers.
class LeaguesUI_ShowTierRewardsButton : public LeaguesUI_OnClickButton {
    void OnClickAction() override;
};
// The help button: it opens the rules, or for members of a club its menu.
class LeaguesUI_ShowLeaguesHelpButton : public LeaguesUI_OnClickButton {
public:
    bool showLeaguesHelp = false; // the rules in any case
    void OnClickAction() override;
};
// The button that closes the leagues' scene. Over a level, it starts the game's music again.
class LeaguesUI_UnloadSceneButton : public LeaguesUI_OnClickButton {
    void OnClickAction() override;
};

// A tab: the selected one is drawn over the bar and can't be pressed again.
class LeaguesTabsUI : public Component {
public:
    int desiredSiblingIndex = 0; // where it stands while it isn't selected
    Ref<SceneObject> tabsBar;    // may be none, as may the next two
    Ref<Outline8> textOutline;
    ThemeTextSettings selectedTabTextSetting, unselectedTabTextSetting;
    Ref<ThemedText> themedText;

    void OnToggle(bool isOn);
    void onFirstFrame() override;

private:
    Ref<Toggle> m_toggle;
};

// Counts the lines of the club's chat that the player hasn't seen.
class LeaguesUI_MyClubTabsNotifs : public Component {
public:
    static constexpr const char* LeaguesChatLastMessagePref = "leagues_last_message_seen";

    Ref<SceneObject> chatsNotifObject;
    Ref<Text> chatsNotifCountText;
    Ref<Toggle> chatToggle;

    void OnMyGuildChatUpdate();
    void onFirstFrame() override;
    void receivers(Receivers& on) override
    {
        on("OnMyGuildChatUpdate", &LeaguesUI_MyClubTabsNotifs::OnMyGuildChatUpdate);
    }
};
