// The scene in which minigames run, one at a time: their host, its windows, the sounds and the ground. The
// minigame's own scene is loaded on top of it.
#include "app/app.h"
#include "app/configs.h"
#include "app/scenes/bootstrapper.h"
#include "engine/drive/driver.h"
#include "engine/scene/scene.h"
#include "engine/storage/preferences.h"
#include "minigames/framework/ground.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/windows/continue_window.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/framework/windows/result_windows.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/stage.h"
#include "presentation/windows/window_root.h"

namespace {
// Leads through the windows between the levels; while none is open, the minigame itself tells what to do.
class WindowMoves : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override
    {
        for (auto* window : findObjects<MinigamesWindow>())
            if (window->isLeaving()) return {}; // it still covers the game
        for (const char* name : {"Milestone", "GameOver", "Continue"})
            if (Button* button = next(name)) return {"tap " + pointOn(button->object())};
        for (auto* teller : findObjects<MoveTeller>())
            if (teller != this) return teller->winningMoves();
        return {};
    }

private:
    static Button* next(const std::string& window)
    {
        if (auto* milestone = window == "Milestone" ? findObject<MinigamesMilestone_Window>() : nullptr)
            return milestone->continueButton.get();
        if (auto* over = window == "GameOver" ? findObject<MinigamesGameOver_Window>() : nullptr)
            return over->collectRewardButton->interactable() ? over->collectRewardButton.get()
                                                             : over->restartButton.get();
        if (auto* lost = window == "Continue" ? findObject<MinigamesContinue_Window>() : nullptr)
            return lost->continueButton.get();
        return nullptr;
    }
};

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
    host.add<WindowMoves>();
}

const SceneEntry framework{"minigame_framework", 50, build};

std::string start(const std::vector<std::string>& words, std::ostream& out)
{
    const auto& config = *App::Configuration()->minigamesConfig;
    const MiniGame* game = words.empty() ? nullptr : config.GetMiniGameById(words[0]);
    for (const MiniGame& each : config.minigames)
        if (!game && !words.empty() && each.scene == words[0]) game = &each;
    if (!game) {
        for (const MiniGame& each : config.minigames) out << each.scene << '\n';
        return "minigame needs one of these";
    }
    if (words.size() > 1) {
        MinigamePlayerData data;
        const int level = parseInt(words[1]).value_or(0);
        data.rankIndex = level / 100;
        data.checkpointLevel = level % 100;
        preferences().setText(game->id, data.toPrefs());
    }
    if (Bootstrapper::Instance()->IsLoadingScene) return "a scene is still loading";
    Bootstrapper::Instance()->HandlePlayMinigame(game->deeplinkIndex);
    return {};
}
const DriveCommand minigame{"minigame", "ID [LEVEL]: starts a minigame, at a level that was a checkpoint",
                            start};
}
