// The scene in which minigames run, one at a time: their host, its windows, the sounds and the ground. The
// minigame's own scene is loaded on top of it.
#include "engine/scene/scene.h"
#include "minigames/framework/ground.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/stage.h"
#include "presentation/windows/window_root.h"

namespace {

void addSounds()
{
    SceneObject& object = SceneObject::create("Audio");
    auto& audio = object.add<MinigameAudioController>();
    audio.musicSource = object.add<AudioSource>();
    audio.musicSource->loops = true;
    audio.soundSource = object.add<AudioSource>();
    audio.coinCollectSFX = AudioClip::find("sounds/coin_collect");
}

// Picks the sounds of the minigame that is about to run. Its music takes the place of the edition's, which
// lives through all scenes, and goes on in a minigame that has none.
class Music : public Component {
public:
    void onCreate() override
    {
        MinigameAudioController::Instance()->definition =
            MinigameAudioDefinition::of(MinigameManager::Instance()->CurrentMinigameScene());
    }
    void onFirstFrame() override
    {
        const auto audio = MinigameAudioController::Instance();
        muteEdition(audio->definition && !audio->definition->musicClips.empty());
        audio->StartMusic(0);
    }
    void onDestroy() override { muteEdition(false); }

private:
    static void muteEdition(bool muted)
    {
        if (const auto audio = LVAudioController::Instance(); audio && audio->music)
            audio->music->object().get<AudioSource>()->setMuted(muted);
    }
};

// A link may name a minigame that doesn't exist, and then there is not even a home button.
class WayOut : public Component {
public:
    void onFrame() override
    {
        const auto host = MinigameManager::Instance();
        if (!host->currentMinigame()) host->HandleHomeClicked(false);
    }
};

void build()
{
    SceneObject& canvas = addStage();
    addSounds();
    auto& windows = addWindowRoot<MinigamesWindowManager>(canvas);
    windows.object().add<MinigamesUIController>();
    windows.object().add<MinigamesAdsController>();
    SceneObject& host = SceneObject::create("MinigameManager");
    const MiniGame* game = host.add<MinigameManager>().currentMinigame();
    addMinigameGround(canvas, game ? game->dlcPack : "");
    host.add<Music>();
    host.add<WayOut>();
}

const SceneEntry framework{"minigame_framework", 50, build};

}
