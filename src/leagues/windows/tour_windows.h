#pragma once

#include "engine/scene/component.h"

#include <vector>

class AvatarSlotUGUI;
class Button;
class Text;

// Greets a player who has joined a club, with the faces of its members.
class LeaguesWelcome_Window : public Component {
public:
    std::vector<Ref<AvatarSlotUGUI>> friendAvatars;
    Ref<Text> descriptionText;
    Ref<Button> skipButton, tourButton;

    void onClick_Skip() { Close(); }
    void onClick_Tour();
    void Close();
    void onCreate() override;
    void onEnable() override;
};

// The leagues' tutorial: each page lifts one thing out of the screen, and a tap on it leads on.
class LeaguesTutorial_Window : public Component {
public:
    std::vector<Ref<SceneObject>> pages;
    Ref<Button> blockerButton; // lies exactly over what is shown
    Ref<Button> bgButton;
    int currPageIndex = -1;

    void AdvancePage();
    void Close();
    void onFirstFrame() override;

    // Nothing in the game uses this.
    void Skip();
};

// The help window, with the rules of the leagues.
class LeaguesHelp_Window : public Component {};

// The menu of a club's member.
class LeaguesUI_OptionsWindow : public Component {
public:
    Ref<Button> leagueInfoButton, contributeButton, leaveClubButton, editClubButton;

    void OnLeagueInfoClick();
    void OnContributeClick();
    void OnLeaveClubClick();
    void OnEditClubClick();
    void onFirstFrame() override;
    void onEnable() override;
};
