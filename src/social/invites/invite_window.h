#pragma once

#include "engine/scene/component.h"
#include "presentation/widgets/my_button.h"

#include <string>

class Button;
class GridCoinCollectAnimationInstantiator;
class LVInviteManager;
class Photo;
class Text;
class Toggle;

// The invitation window. It invites friends by e-mail, message or anything else, says that it was done, and
// gives the coins for those who came.
class LVInvite : public Component {
public:
    enum LVInviteStatus { INVITE = 0, SENT = 1, COLLECT = 2 };

    Ref<SceneObject> m_inviteSection, m_sentSection, m_collectSection;
    Ref<Button> m_emailBtn, m_textBtn, m_moreBtn, m_sentOKBtn, m_collectBtn;
    Ref<Text> m_eachRewordTxt, m_text_info, m_sentTextInfoTxt, m_collectCoinAmoutTxt;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;

    void setStatus(LVInviteStatus status);
    void SetToSentStatus();
    void OnEmailButtonClicked();
    void OnTextButtonClicked();
    void OnMoreButtonClicked();
    void OnCollectButtonClicked();
    void OnSentOKButtonClicked() { Close(); }
    void Close();

    void onCreate() override;
    void onDisable() override;

    // Nothing in the game uses this.
    LVInviteStatus Status() const { return m_status; }

private:
    LVInviteStatus m_status = INVITE;
    void send(void (LVInviteManager::*channel)());
};

// The button that opens the invitation window, where there is a network and the server wants invitations.
class LVInvitePopupButton : public MyButton {
public:
    bool closeCurrentWindow = false; // in which it sits
    std::function<void()> leadBack;  // to that window, after a message that there is no network

    void OnButtonClick() override;
    void onFirstFrame() override;
    void receivers(Receivers& on) override;

private:
    void OnServerSync();
    void OpPingDone(bool connected);
};

// One friend of a list to choose from. Nothing in the game uses it.
struct InvitableFriend {
    std::string id, name, avatarUrl;
    bool shouldInvite = true;
};
// One row of the list of friends to invite: name, photo and a check box. Nothing in the game uses it.
class RowInviteFriends : public Component {
public:
    Ref<Text> nameText;
    Ref<Photo> photo;
    Ref<Toggle> toggleCheck;

    void Build(const std::string& name, const std::string& avatarUrl);
    void OnToggleChanged();
};
