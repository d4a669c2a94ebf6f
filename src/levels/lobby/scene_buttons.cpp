/*
 * Small components for buttons and labels: two load a scene through the edition's behaviour, one
 * changes the speed of game time, and one looks up a text such as the version or the support
 * address.
 */
#include "levels/lobby/scene_buttons.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "daily/daily_challenge_manager.h"
#include "engine/scene/time.h"
#include "player/player.h"
#include "server/device/device_id_plugin.h"
#include "social/analytics/services/amplitude_plugin.h"

void ButtonGotoScene::OnButtonClick()
{
    MyButton::OnButtonClick();
    // Cleared before the load, since a running challenge also holds back hint demos in the popup
    // schedule.
    if (abortDailyChallenge) LVDailyChallengeManager::setPlayingChallenge(false);
    if (sceneIndex == SceneType::Game)
        AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::game_lobby_play_button);
    App::getBehavior().metaGameBehavior().LoadScene(sceneIndex);
}

void ButtonPlay::OnButtonClick()
{
    MyButton::OnButtonClick();
    App::getBehavior().metaGameBehavior().LoadScene(sceneToLoad);
}

void UIButtonEventSpeedUpTIme::onPress(PointerEvent&)
{
    const float effects[] = {fastTimeScale, slowTimeScale, pauseTimeScale};
    // The effect picks from the array in its order: 0 fast, 1 slow, 2 pause. While time stands
    // still, a press brings back normal speed whichever effect the button has.
    Time::setScale(Time::scale() == 0 ? 1 : effects[int(timeEffect)]);
}

void UIButtonEventSpeedUpTIme::resetSoon()
{
    cancelCalls();
    callLaterRealTime(0.01f, [] { Time::setScale(1); }); // in game time it would never come after a pause
}

std::string UIDataBinding::BindData(DefaultDataType type)
{
    switch (type) {
    case DefaultDataType::SUPPORT_ID:
        return App::Player()->support;
    case DefaultDataType::VERSION:
        return DeviceIdPlugin::GetClientVersion();
    case DefaultDataType::EMAIL:
        return App::Configuration()
            ->appConfig->GetSupportEmail(int(App::Player()->TotalPurchase()))
            .value_or("");
    default:
        return "No Data";
    }
}
