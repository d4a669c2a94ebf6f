#pragma once

#include "engine/base/values/vec.h"
#include "presentation/kit/pieces.h"

class Button;
class TextField;

// The club's chat, or its log of what happened, and a line to write.
class LeaguesUIChatView : public Component {
public:
    static constexpr const char* lastMessageKey = "leagues_last_message_seen"; // what is behind it is news

    Ref<Text> chatTextBlock;
    Ref<TextField> textInput;
    Ref<Button> chatsButton, logsButton, sendButton;
    Color color_tag{1, 0.969f, 0.6f, 1}, color_text = Color::white(), color_log = Color::white();

    void SetTextBlock();
    std::string FormatChatMessages() const;
    std::string FormatLogMessages() const;
    void ToggleChatsLogs();
    void OnChatTextEntered(const std::string& text);
    void SendChatMessage();

    void onFirstFrame() override;
    void onEnable() override;
    void receivers(Receivers& on) override;

private:
    std::string hex_color_tag = "FFF799FF", hex_color_text = "FFFFFF", hex_color_log = "808080ff";
    bool showingChat = true;
};
SceneObject& addChat(SceneObject& page, Place place);
