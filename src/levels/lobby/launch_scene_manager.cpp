/*
 * Starts the menu music on the first frame and requests the running edition's level data once the
 * app reports its deferred start as done. That report can come as a notification, as an event or
 * be found already fired, so a flag on the component lets a single request through.
 */
#include "levels/lobby/launch_scene_manager.h"

#include "app/word_app.h"
#include "core/notification_center.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/lv_server_controller.h"
#include "presentation/audio/lv_audio_controller.h"

void LVLaunchSceneManager::onCreate()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, WordApp::ON_DEFERRED_READY);
}

void LVLaunchSceneManager::onFirstFrame()
{
    if (auto audio = LVAudioController::Instance(); audio && audio->music)
        audio->music->Play(LVMusicController::Type::Menu);
    // A lobby that waited for the player's consent, or follows a minigame, has missed the notification.
    if (WordApp::DeferredEventHasFired())
        OnDeferredReady();
    else
        WordApp::DeferredGameUIReadyEvent.add(*this, &LVLaunchSceneManager::OnDeferredReady);
}

void LVLaunchSceneManager::OnDeferredReady()
{
    // The exchange hands back the old value, so the first call passes and later ones stop here.
    if (!std::exchange(doneThisBefore, true)) DoLevelsDataRequest();
}

void LVLaunchSceneManager::DoLevelsDataRequest()
{
    using Lorvanes::GameNames;
    switch (App::Game()) {
    case GameNames::Marrowlight:
    case GameNames::Sallowmere:
    case GameNames::Mirthwell:
        MRLDataParser::Instance()->CallEmptyMethod();
        break;
    case GameNames::Tindlebrook:
    case GameNames::Vorrowick:
    case GameNames::Cobblerush:
        // Without a server controller nothing is requested here.
        if (auto server = LVServerController::Instance()) server->GetLevelData();
        break;
    default:
        break; // they load their levels when play begins
    }
}
