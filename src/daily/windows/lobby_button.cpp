/*
 * Keeps the lobby's tab in step with the daily challenge and opens the challenge popup.
 * UpdateButtonState redraws the tab on notifications, when the lobby has loaded and on each frame.
 * A tap starts a request to the manager, and inRequest blocks further taps until OnComplete, which
 * opens the popup whatever the result.
 */
#include "daily/windows/lobby_button.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/challenge_popup.h"
#include "engine/ui/layout.h"
#include "levels/lobby/lobby.h"
#include "levels/lobby/lobby_tab.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_manager.h"
#include "social/analytics/services/amplitude_plugin.h"

using Manager = LVDailyChallengeManager;

void LVDailyChallengeButton::onCreate()
{
    // A name must be both observed here and listed in receivers() with the method it runs.
    for (const char* name : {Manager::DAILY_CHALLENGE_DATA_UPDATE, "OnLocalize"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    // The connection flag is ignored: the request is tried anyway, and its result comes to
    // OnComplete.
    Button_DailyChallenge->OnConnectionClick = [this](bool) { OnClick_DailyChallenge(); };
    SceneDictator::Instance()->OnSceneLoaded.add(*this, &LVDailyChallengeButton::OnSceneLoaded);
    iconImage->object().setActive(false);
    checkMark->setActive(false);
    UpdateButtonState();
}

void LVDailyChallengeButton::receivers(Receivers& on)
{
    on("OnDailyChallengeDataUpdate", &LVDailyChallengeButton::UpdateButtonState);
    on("OnLocalize", &LVDailyChallengeButton::UpdateButtonState);
}

void LVDailyChallengeButton::onFrame()
{
    // During a request, or while the waiting display is up, the button is left alone; otherwise
    // the next frame could make it pressable again.
    if (!inRequest && !Button_DailyChallenge->waitingDisplay->active())
        Button_DailyChallenge->setInteractable(Manager::IsDataReady());
    UpdateButtonState();
}

// This object stays active, so that it can bring its button back.
void LVDailyChallengeButton::UpdateButtonState()
{
    const bool available = Manager::FeatureAvailable();
    Button_DailyChallenge->object().setActive(available);
    object().getOrAdd<LayoutEntry>().ignored = !available; // leaves no gap in its row
    if (!available || !Manager::Instance()) return;
    buttonText->setText(Localization::Localize("daily_challenge_upper", "DAILY CHALLENGE"));
    // Between the two the next one shows already.
    const bool morning = Manager::MorningAvailableOrUpcoming();
    iconImage->setPicture(skin(morning ? "picture/sun" : "picture/moon"));
    iconImage->object().setActive(true);
    // The mark needs a challenge that is open now. A finished morning shows the sun with a check;
    // once it has closed and the evening is still to come, the moon stands there without one.
    checkMark->setActive(
        Manager::AnyChallengeAvailable() &&
        (morning ? Manager::MorningDailyChallengeFinished() : Manager::EveningDailyChallengeFinished()));
}

void LVDailyChallengeButton::OnSceneLoaded(SceneType type)
{
    if (type == SceneType::Lobby && object().activeInScene()) UpdateButtonState();
}

void LVDailyChallengeButton::OnClick_DailyChallenge()
{
    const auto manager = Manager::Instance();
    if (inRequest || !manager) return;
    inRequest = true;
    Button_DailyChallenge->WaitingStatus(true);
    // Set before DoRequest, so that even an immediate answer finds it. The Ref is tested because
    // the button may be gone when the answer arrives.
    manager->currentRequestCallback = [button = Ref(this)](bool success) {
        if (button) button->OnComplete(success);
    };
    manager->DoRequest();
}

void LVDailyChallengeButton::OnComplete(bool)
{
    inRequest = false;
    Button_DailyChallenge->WaitingStatus(false);
    // The access point is noted before the popup opens. When neither challenge is open, the
    // earlier one stays.
    if (Manager::MorningChallengeAvailableNow())
        AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::dc_lobbymenu_morning_button);
    else if (Manager::EveningChallengeAvailableNow())
        AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::dc_lobbymenu_evening_button);
    showWindow<LVDailyChallengeV2Popup>();
}

void LVDailyChallengeButton::onDestroy()
{
    const auto manager = Manager::Instance();
    // The manager has one place for a callback, so it is cleared only when this button's own
    // request is pending.
    if (manager && inRequest) manager->UnregisterRequestCallback();
}

static const LobbyEntry entry{
    10, [](SceneObject& row) {
        // Where the edition has no daily challenge, the row gets no tab at all, not even a hidden
        // one.
        if (!App::getBehavior().metaGameBehavior().DailyChallengeSupported()) return;
        SceneObject& place = addArea(row, "Daily Challenge", {middle, {}, lobbyTabSize});
        auto& made = place.add<LVDailyChallengeButton>();
        auto& button = addNetworkedButton(place, {"daily_challenge_upper", "DAILY CHALLENGE"},
                                          ButtonKind::Secondary, {middle, {}, lobbyTabSize});
        made.Button_DailyChallenge = button;
        made.buttonText = button.label;
        made.iconImage = dressAsLobbyTab(button, "picture/sun");
        made.checkMark = addPicture(button.face->object(), "badge", {topRight, {14, 14}, {}}).object();
        addIcon(*made.checkMark, "check", 36, Color::white());
    }};
