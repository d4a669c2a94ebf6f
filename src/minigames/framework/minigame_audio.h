#pragma once

#include "core/mono_singleton.h"
#include "engine/audio/audio.h"
#include "presentation/audio/audio_definition.h"

#include <memory>

// The sounds of the minigames. Clips are named by their paths.
struct MinigameAudioDefinition {
    std::vector<std::string> musicClips, buttonClickClips;
    std::vector<LVAudioDefinition::ClipObjects> gameSpecificClips;

    static void fields(FieldList<MinigameAudioDefinition>& field);
    // What all minigames share, unless this one has sounds of its own for it:
    // content/minigames/SCENE/audio.json.
    static std::shared_ptr<MinigameAudioDefinition> of(const std::string& scene);
};

// Plays the music and the sound effects of a minigame, from the clips of its audio definition. It also tells
// whether the player has sound and music switched on.
class MinigameAudioController : public MonoSingleton<MinigameAudioController> {
public:
    std::shared_ptr<MinigameAudioDefinition> definition;
    Ref<AudioSource> musicSource, soundSource;
    Ref<AudioClip> coinCollectSFX;

    static bool IsSoundEnabled();
    static bool IsMusicEnabled();
    static bool IsSoundMuted() { return !IsSoundEnabled(); }
    static bool IsMusicMuted() { return !IsMusicEnabled(); }

    void StartMusic(int clipIndex);
    void PlayButtonSound(int clipIndex, float volumeScale = 1);
    void PlayOneShot(AudioClip* clip, float volumeScale = 1);
    // Ids match in any case.
    void PlayGameSpecificSound(const std::string& id, int clipIndex, float volumeScale);
    void PlayCoinCollect();

    void onFirstFrame() override;

    // Nothing in the game uses these.
    void StopMusic() { musicSource->stop(); }
    void PlayGameSpecificSound(const std::string& id, float volumeScale = 1)
    {
        PlayGameSpecificSound(id, 0, volumeScale);
    }
    void PlayGameSpecificSound(const std::string& id, bool randomIndex, float volumeScale);

private:
    const std::vector<std::string>* clipsOf(const std::string& id) const;
};

// Plays a sound of the running minigame; silent without a host.
void playMinigameSound(const std::string& id, int clipIndex = 0);
void playMinigameButtonSound(int clipIndex = 0);
