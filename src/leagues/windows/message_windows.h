#pragma once

#include "leagues/server/leagues_server_controller.h"
#include "presentation/windows/popups/message_popup.h"

// A message card of the clubs. It isn't a `LVMessagePopup`, so that one that is asked for meanwhile is a
// window of its own and doesn't take this one's place.
class LeaguesMessage : public Component {
public:
    Ref<Text> title, message;
    Ref<Button> answer;

    void SetupMessage(const std::string& titleTxt, const std::string& messageTxt, bool canAnswer);
    void Close();
    void build(SceneObject& window);
};

// The waiting card, which takes no answer: it is there until the server has told something, or has failed to.
class Wait_Window : public LeaguesMessage {
public:
    LeaguesNotifyType waitForNotificationtype = LeaguesNotifyType::IGNORE;

    void ShowError(const std::string& message, const std::string& title, LeaguesNotifyType notificationType);
    void HideAndReset();

    void onFirstFrame() override;
    void receivers(Receivers& on) override;

private:
    void OnDataUpdate() { hear(LeaguesNotifyType::OnDataUpdate); }
    void OnMyProfileUpdate() { hear(LeaguesNotifyType::OnMyProfileUpdate); }
    void OnMyGuildUpdate() { hear(LeaguesNotifyType::OnMyGuildUpdate); }
    void OnGuildMembersUpdate() { hear(LeaguesNotifyType::OnGuildMembersUpdate); }
    // Either may happen while the window still waits for its turn.
    int toldBefore = 0;
    bool failed = false;
    void hear(LeaguesNotifyType type);
};
void showWait(const std::string& message, LeaguesNotifyType end);

// The message card for an error in the leagues.
class LeaguesError_Window : public LeaguesMessage {};

// A popup with one answer, "OK" if none is given.
void tell(LVMessagePopup& popup, const std::string& title, const std::string& message,
          const std::string& answer = {}, std::function<void()> answered = {});

// Lets what other players have written stand as they wrote it, in a text that understands tags.
std::string plainText(const std::string& written);
