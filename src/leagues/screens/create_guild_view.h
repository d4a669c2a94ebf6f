#pragma once

#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"

#include <functional>
#include <string>

class Button;
class CanvasGroup;
class Dropdown;
class Image;
class LeaguesUIGuildAvatarSelect;
class Text;
class TextField;

// The form for a new club, or, in edit mode, for the player's own, where each change is sent at once.
class LeaguesUICreateGuildView : public Component {
public:
    bool editClubMode = false;
    Ref<Text> clubImageLabel;
    Ref<Image> clubImage;
    Ref<Text> nameInputLabel;
    Ref<TextField> nameInputField, mottoInputField; // the second may be none
    Ref<Text> vipReqLabel;
    Ref<Dropdown> vipReqDropdown;
    Ref<Text> inviteOnlyLabel;
    Ref<Dropdown> inviteOnlyDropDown; // 0: open, 1: invite only
    Ref<Button> createClubButton;
    Ref<Text> createClubCostText;
    std::function<void(const std::string&)> showMessageFlyout;

    void PopulateVipReqOptions();
    void PopulateInviteOnlyOptions();
    void PopulateCurrentClubData();
    void OnClubNameChanged(const std::string& text);
    void OnClubMottoChanged(const std::string& text);
    void OnClubImageChanged();
    void OnClubReqChanged(int index);
    void OnClubInviteChange(int index);
    void SubmitClubEdit();
    void CreateClubButtonPressed();
    void OnLocalize();

    void onFirstFrame() override;
    void onEnable() override;
    void receivers(Receivers& on) override { on("OnLocalize", &LeaguesUICreateGuildView::OnLocalize); }

private:
    int clubImageId = -1;
    std::string clubName, clubMotto;
    bool clubInviteReq = false;
    Decimal clubReqAmount;

    Decimal chosenRequirement() const;
    void create();
    void allowAnotherTry();
    void edit();
};
// Fills a column; in edit mode it has no button.
LeaguesUICreateGuildView& addClubForm(SceneObject& column, bool edit);

// The leader's window around that form.
class ClubEdit_Window : public Component {
public:
    Ref<LeaguesUICreateGuildView> editGuildView;
    Ref<CanvasGroup> flyoutCanvasGroup;
    Ref<Text> flyoutText;

    void ShowTopFlyoutWithMessage(const std::string& message);
    void onFirstFrame() override;
    void receivers(Receivers& on) override { on("DisplayLeaguesErrorPopup", &ClubEdit_Window::Close); }

private:
    void Close(); // the next window tells why a change was refused
};

// A line that fades in, stays for 3.5 seconds and fades out.
void showFlyout(CanvasGroup& group, Text& text, const std::string& message);
CanvasGroup& addFlyout(SceneObject& window, Ref<Text>& text);
