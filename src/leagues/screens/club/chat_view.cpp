/*
 * Shows the chat of the player's own club or its log in one text block, and sends what the player
 * writes. Opening the view or switching to the log asks for fresh lines and meanwhile shows those
 * already known; notifications then lead back to SetTextBlock, which formats the whole text anew.
 * The formatters only read the club's lines, and without a club they give an empty text. addChat
 * builds the parts and sets the colours, which are turned into hex once on the first frame.
 */
#include "leagues/screens/club/chat_view.h"

#include "core/notification_center.h"
#include "core/util/metric_system.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "leagues/leagues_manager.h"
#include "leagues/shorthands.h"
#include "leagues/windows/message_windows.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/card.h"

using ChatView = LeaguesUIChatView;

void ChatView::onFirstFrame()
{
    // The formatters use only these hex forms, so a colour changed after the first frame has no
    // effect. They must be ready before SetTextBlock at the end.
    hex_color_tag = MetricSystem::ColorToHex(color_tag);
    hex_color_text = MetricSystem::ColorToHex(color_text);
    hex_color_log = MetricSystem::ColorToHex(color_log);
    for (const char* name : {"OnMyGuildChatUpdate", "OnMyGuildLogsUpdate"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    chatsButton->clicked.add(*this, &ChatView::ToggleChatsLogs);
    logsButton->clicked.add(*this, &ChatView::ToggleChatsLogs);
    textInput->changed.add(*this, &ChatView::OnChatTextEntered);
    sendButton->clicked.add(*this, &ChatView::SendChatMessage);
    textInput->entered.add(*this, [this] {
        SendChatMessage();
        Pointer::select(&textInput->object()); // for the next one
    });
    // The field reports only changes, so the send button's first state is set by hand.
    OnChatTextEntered(textInput->text());
    SetTextBlock();
}

void ChatView::receivers(Receivers& on)
{
    on("OnMyGuildChatUpdate", &ChatView::SetTextBlock);
    on("OnMyGuildLogsUpdate", &ChatView::SetTextBlock);
}

void ChatView::onEnable()
{
    data().GetGuildChat();
    SetTextBlock();
}

void ChatView::SetTextBlock()
{
    const std::string text = showingChat ? FormatChatMessages() : FormatLogMessages();
    // An update that brings nothing new leaves the scroll position alone, so a player reading
    // older lines isn't thrown to the end.
    if (text != chatTextBlock->text()) {
        auto* scroll = chatTextBlock->object().getAbove<ScrollView>();
        chatTextBlock->setText(text);
        // The new height has to be known before the list is scrolled, or the end would be that of
        // the old text.
        layOutNow(scroll->object());
        scroll->setPosition({0, 0}); // the latest stand at the end
    }
    // Remembers the last line as seen. An empty chat leaves the earlier mark as it is.
    if (const auto club = data().MyGuild(); club && !club->chat.empty())
        preferences().setText(lastMessageKey, club->chat.back());
}

// What is before and behind the first mark; all of a line without one stands behind it.
static std::pair<std::string, std::string> parted(const std::string& line, char mark)
{
    // Only the first mark parts the line: "Ann:at 10:30" gives "Ann" and "at 10:30". Both halves
    // are made plain here, before the formatters put their own colour tags around them.
    const size_t at = line.find(mark);
    if (at == std::string::npos) return {"", plainText(line)};
    return {plainText(line.substr(0, at)), plainText(line.substr(at + 1))};
}

std::string ChatView::FormatChatMessages() const
{
    std::string all;
    const auto club = data().MyGuild();
    // The choice between the club's lines and an empty Conversation yields a temporary, which the
    // loop keeps alive to its end.
    for (const std::string& line : club ? club->chat : Conversation()) {
        if (contains(line, "|")) {
            // A line with a bar is an event, not a message. What stands before the bar is left
            // out, so "5|Ann joined" shows just "Ann joined".
            all += formatText("<color=#{0}><i><b>{1}</b></i></color>\n\n", hex_color_log,
                              trim(parted(line, '|').second));
            continue;
        }
        const auto [name, message] = parted(line, ':');
        if (!name.empty()) all += formatText("<color=#{0}>{1}:</color>", hex_color_tag, name);
        all += formatText("<color=#{0}>{1}</color>\n\n", hex_color_text, message);
    }
    return all;
}

std::string ChatView::FormatLogMessages() const
{
    std::string all;
    const auto club = data().MyGuild();
    for (const std::string& line : club ? club->log : Conversation()) {
        const auto [when, what] = parted(line, '|');
        // Unlike in the chat, the part before the bar is shown, in the colour of names. A line
        // without a bar leaves it empty.
        all += formatText("<color=#{0}>{1}</color><color=#{2}>{3}</color>\n", hex_color_tag, when,
                          hex_color_text, what);
    }
    return all;
}

void ChatView::ToggleChatsLogs()
{
    showingChat = !showingChat;
    // Each button is a picture of the whole switch with its own half lit, so the one for the
    // current state is shown and the other hidden.
    logsButton->object().setActive(!showingChat);
    chatsButton->object().setActive(showingChat);
    if (!showingChat) data().GetGuildLog();
    SetTextBlock();
}

void ChatView::OnChatTextEntered(const std::string& text) { sendButton->setInteractable(!text.empty()); }

// Cuts from the first opening angle bracket to the last closing one, with all between them: "hi <3
// you> there" keeps "hi" and "there", while ">_<" stays whole because its brackets stand the other
// way round. The emptiness test is repeated here because the enter key doesn't pass through the
// send button.
void ChatView::SendChatMessage()
{
    std::string text = textInput->text();
    const size_t from = text.find('<'), to = text.rfind('>');
    if (from != std::string::npos && to != std::string::npos && to > from) text.erase(from, to - from + 1);
    textInput->setText(text);
    if (text.empty()) return;
    data().SendChatMessage(text);
    textInput->setText("");
}

// Both halves are always to be read; the one that is on is coloured. A tap switches to the other.
static Button& addChatSwitch(SceneObject& board, bool chatIsOn)
{
    const Words names[] = {{"chat_upper", "CHAT"}, {"log_upper", "LOG"}};
    SceneObject& well = addPicture(board, "panel/well", {top, {0, -32}, {520, 84}}).object();
    well.setName(names[chatIsOn ? 0 : 1].text);
    for (const bool chat : {true, false}) {
        const bool on = chat == chatIsOn;
        // Halves of 252 centred at -126 and 126 fill 504 of the 520, which leaves a rim of 8 at
        // each side, as 68 of 84 does above and below.
        const Place half{middle, {chat ? -126.f : 126.f, 0}, {252, 68}};
        if (on) addPicture(well, "progress/fill", half).takesInput = false;
        addWords(well, names[chat ? 0 : 1], 36, on ? palette().on : palette().ink,
                 {middle, half.position, {210, 56}});
    }
    well.setActive(chatIsOn);
    return well.add<Button>();
}

SceneObject& addChat(SceneObject& page, Place place)
{
    SceneObject& area = addPicture(page, "panel/card", place).object();
    area.setName("Chat");
    auto& view = area.add<ChatView>();
    view.color_tag = lerp(palette().accent, palette().ink, 0.4f);
    view.color_text = palette().ink;
    view.color_log = lerp(palette().ink, palette().card, 0.3f).withAlpha(1);
    const float inner = place.size.x - 80;
    // Of the 316 taken off, 140 lie above for the switch and 176 below. The text field reaches up
    // to 148, so 28 stay free between them.
    SceneObject& board =
        addPicture(area, "panel/row", {top, {0, -140}, {inner, place.size.y - 316}}).object();
    const Vec2 room = board.transform().size() - Vec2{72, 52};
    SceneObject& lines = addList(board, {middle, {}, room});
    Text& text = addWords(lines, "", 42, palette().ink, {middle, {}, {room.x, 100}});
    text.setBestFit(false);
    text.setAlign(TextAlign::Left, TextPlace::Top);
    text.object().add<FitContent>();
    view.chatTextBlock = text;
    view.chatsButton = addChatSwitch(area, true);
    view.logsButton = addChatSwitch(area, false);

    // The field ends 28 short of the send button: 136 is the button's 108 and that gap.
    view.textInput =
        addTextField(area, {"write_message", "Write a message"}, {bottomLeft, {40, 40}, {inner - 136, 108}});
    view.textInput->limit = 200;
    view.sendButton = addRoundButton(area, "arrow_up", {bottomRight, {-40, 44}, {108, 108}}, true);
    return area;
}
