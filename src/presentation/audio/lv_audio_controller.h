#pragma once

#include "core/mono_singleton.h"
#include "presentation/audio/audio_definition.h"

#include <memory>
#include <optional>
#include <string>

class AudioClip;
class AudioSource;

// Plays the menu's and the game's music. Tracks follow each other with a fade.
class LVMusicController : public Component {
public:
    enum class Type { Menu, Gameplay, None };

    Ref<AudioSource> source;
    std::shared_ptr<const LVAudioDefinition> definition;

    // Nothing changes while that very track plays.
    void Play(Type type, int track = 0);
    void PlayRandomMusicTrack(Type type);
    Type CurrentType() const { return currentType; }

    static bool IsEnabled();
    static bool IsMuted() { return !IsEnabled(); }
    static void SetEnabled(bool enabled, bool updateMusic = false);
    void UpdateSetting();

    void onCreate() override;

    // Nothing in the game uses this.
    int CurrentTrack() const { return currentTrack; }

private:
    Type currentType = Type::None;
    int currentTrack = 0;
    std::optional<std::pair<Type, int>> coming; // what the track change under way leads to
    RoutineHandle change, fadeIn;

    const std::vector<std::string>& tracks(Type type) const;
    void startChange(Type type, int track);
    Routine ChangeTrack(Type type, int track);
    Routine FadeOut();
    Routine FadeIn();
};

// Plays the sound effects: most as one-shots side by side, those that must not overlap on a source of their
// own.
class LVSoundController : public Component {
public:
    using GeneralClip = LVAudioDefinition::GeneralClip;
    using ButtonClip = LVAudioDefinition::ButtonClip;

    Ref<AudioSource> oneShotSource, prioritySource; // the first and the second of its object
    std::shared_ptr<const LVAudioDefinition> definition;

    void PlayButtonSound(ButtonClip clip = ButtonClip::Default);
    void PlayGeneralSound(GeneralClip clip, bool oneShot = true);
    // One of the edition's own clips. Past the end of the list its last clip plays.
    void PlayGameSpecificSound(const std::string& id, int clipIndex = 0);
    void PlayGameSpecificSound(const std::string& id, bool randomIndex);
    void PlayOneShot(AudioClip* clip);
    void Play(AudioClip* clip);
    bool IsSoundPlaying(GeneralClip clip) const;

    static bool IsEnabled();
    static bool IsMuted() { return !IsEnabled(); }
    static void SetEnabled(bool enabled);
    void UpdateSetting();

    void onCreate() override;

    // Nothing in the game uses this.
    bool IsSoundPlaying() const;

private:
    const LVAudioDefinition::ClipObjects* clipsOf(const std::string& id) const;
};

// The singleton through which music and sound effects are reached:
// `LVAudioController::Instance()->sound->PlayButtonSound()`.
class LVAudioController : public MonoSingleton<LVAudioController> {
public:
    Ref<LVSoundController> sound;
    Ref<LVMusicController> music;
    std::shared_ptr<const LVAudioDefinition> definition; // loaded at the first use where none is set

    std::shared_ptr<const LVAudioDefinition> GetDefinition();
    void InitMonoSingleton() override;
};

// For callers who don't mind if there is no audio controller.
void playSound(LVAudioDefinition::GeneralClip clip);
void playSound(const std::string& id, int clipIndex = 0); // one of the edition's own
void playButtonSound(LVAudioDefinition::ButtonClip clip = LVAudioDefinition::ButtonClip::Default);

// Puts the audio controller with both players into a scene. The first one stays when scenes change, so that
// music plays on.
void addAudio();
