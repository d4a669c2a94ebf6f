/*
 * Fills, opens and closes the small message cards of the clubs. showWait opens a waiting card and
 * hands its text and the awaited notification to ShowError, which notes how often that one has
 * been told so far and listens for failed requests. From its first frame the card also listens for
 * four updates and an error; the awaited update, an error, a failure or the time limit leads to
 * HideAndReset. tell and plainText help with ordinary popups.
 */
#include "leagues/windows/message_windows.h"

#include "core/notification_center.h"
#include "engine/base/values/enum_names.h"
#include "leagues/leagues_manager.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

using Type = LeaguesNotifyType;

void LeaguesMessage::SetupMessage(const std::string& titleTxt, const std::string& messageTxt, bool canAnswer)
{
    title->setText(titleTxt);
    // The parent is switched, not the label alone, so that what surrounds the title goes with it.
    title->object().parent()->setActive(!titleTxt.empty());
    // "Club name taken\n" loses its line break at the end, while breaks inside a message stay.
    message->setText(trim(messageTxt));
    answer->object().setActive(canAnswer);
}

void LeaguesMessage::Close() { FBGWindow::CloseWindow(object()); }

void LeaguesMessage::build(SceneObject& window)
{
    Card card = addLastingCard(window, "MESSAGE");
    title = card.title;
    message = addParagraph(card, "", 48);
    addGap(card, 8);
    answer = addButton(card, {"ok_upper", "OK"});
    answer->clicked.add(*this, &LeaguesMessage::Close);
}

void Wait_Window::onFirstFrame()
{
    for (const Type type :
         {Type::OnDataUpdate, Type::OnMyProfileUpdate, Type::OnMyGuildUpdate, Type::OnGuildMembersUpdate})
        NotificationCenter::DefaultCenter().AddObserver(*this, toText(type));
    NotificationCenter::DefaultCenter().AddObserver(*this, "DisplayLeaguesErrorPopup");
    const auto* notify = LeaguesManager::NOTIFY_API();
    // Catches what happened before the card listened: if ShowError counted 3 and the count is 4 by
    // now, the awaited news has already come and no further one may follow.
    if (failed || (notify && notify->count(waitForNotificationtype) != toldBefore)) HideAndReset();
    constexpr float longestWait = 30; // a reply may lack what the window waits for, or never come
    callLater(longestWait, [this] { HideAndReset(); });
}

void Wait_Window::receivers(Receivers& on)
{
    on("OnDataUpdate", &Wait_Window::OnDataUpdate);
    on("OnMyProfileUpdate", &Wait_Window::OnMyProfileUpdate);
    on("OnMyGuildUpdate", &Wait_Window::OnMyGuildUpdate);
    on("OnGuildMembersUpdate", &Wait_Window::OnGuildMembersUpdate);
    on("DisplayLeaguesErrorPopup", &Wait_Window::HideAndReset);
}

void Wait_Window::ShowError(const std::string& message, const std::string& title, Type notificationType)
{
    SetupMessage(title, message, false);
    waitForNotificationtype = notificationType;
    if (const auto leagues = LeaguesManager::Instance()) {
        // Only news after this point counts as an answer, so the count has to be taken before the
        // reply can arrive.
        toldBefore = LeaguesManager::NOTIFY_API()->count(notificationType);
        leagues->onRequestFailed.add(*this, [this] {
            // A card still waiting for its turn can't be closed yet; the flag lets onFirstFrame do
            // it.
            failed = true;
            if (object().activeInScene()) HideAndReset();
        });
    }
}

void Wait_Window::hear(Type type)
{
    if (waitForNotificationtype == type) HideAndReset();
}

void Wait_Window::HideAndReset()
{
    // None of the four handlers passes IGNORE to hear(), so later updates no longer match.
    waitForNotificationtype = Type::IGNORE;
    Close();
}

void showWait(const std::string& message, Type end)
{
    const auto queue = LeaguesWindowManager::Instance();
    if (const auto window = queue ? queue->ShowUGUIMonolith<Wait_Window>(true) : nullptr)
        window->ShowError(message, "", end);
}

template <class W> static void build(SceneObject& window, W& content) { content.build(window); }
// With IGNORE no update ends this wait, only an error, a failed request or the time limit.
static const WindowTemplate<Wait_Window, LeaguesWindow> waiting{
    build, [](Wait_Window& window) { window.ShowError("Joining Club.\nPlease Wait...", "", Type::IGNORE); }};
static const WindowTemplate<LeaguesError_Window, LeaguesWindow> error{
    build, [](LeaguesError_Window& window) { window.SetupMessage("ERROR", "Club name taken\n", true); }};

void tell(LVMessagePopup& popup, const std::string& title, const std::string& message,
          const std::string& answer, std::function<void()> answered)
{
    LVMessagePopup::Callbacks callbacks;
    // The popup wants callbacks that return a bool, which answered doesn't, hence the wrapper.
    // Without answered the list stays empty.
    if (answered)
        callbacks.push_back([answered = std::move(answered)] {
            answered();
            return true;
        });
    popup.SetupMessage(title, message, {true, false},
                       {answer.empty() ? Localization::Localize("ok_upper", "OK") : answer,
                        Localization::Localize("close_upper", "CLOSE")},
                       false, std::move(callbacks));
}

// An empty pair of tags behind each bracket keeps the rest from being read as one.
std::string plainText(const std::string& written) { return replaceAll(written, "<", "<<b></b>"); }
