/*
 * Turns a click into a scene change. The daily challenge flag and the tracked access point are set
 * before `LoadScene`, so they already hold when loading begins.
 */
#include "presentation/widgets/button_goto_scene.h"

#include "app/app.h"
#include "daily/daily_challenge_manager.h"
#include "levels/editions/game_behavior.h"
#include "social/tracking.h"

void ButtonGotoScene::OnButtonClick()
{
    MyButton::OnButtonClick();
    if (abortDailyChallenge) LVDailyChallengeManager::setPlayingChallenge(false);
    if (sceneIndex == SceneType::Game) AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::game_lobby_play_button);
    App::getBehavior().metaGameBehavior().LoadScene(sceneIndex);
}
