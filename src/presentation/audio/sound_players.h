#pragma once

#include "core/mono_singleton.h"

#include <string>
#include <vector>

class AudioClip;
class AudioSource;

// Nothing in the game uses the classes of this file.

// The players that came before LVAudioController, for the few older components that still use them. They obey
// the same two switches.

// The older music player, with one clip for each kind of track. New code uses LVAudioController.
class Music : public MonoSingleton<Music> {
public:
    enum class Type { None, Menu, Main_0, Main_1, Main_2, Main_3, Main_4 };

    Ref<AudioSource> audioSource;
    std::vector<Ref<AudioClip>> musicClips; // by type
    Type currentType = Type::None;
    bool fadeBetweenTracks = true;

    static bool IsEnabled();
    static bool IsMuted() { return !IsEnabled(); }
    void SetEnabled(bool enabled, bool updateMusic = false);
    void Play(Type type);
    void Play(int type) { Play(static_cast<Type>(type)); }
    void Play() { Play(currentType); }
    void Stop();
    void UpdateSetting();

private:
    RoutineHandle change;
    Routine ChangeTrack(Type type);
    Routine FadeOut();
    Routine FadeIn();
};

// The deprecated player of button and coin sounds. It still plays, but logs an error each time: use
// LVAudioController.
class Sound : public Component {
public:
    enum class Button { Default };
    enum class Others { CoinDeposit, CoinCollect };

    Ref<AudioSource> audioSource, loopAudioSource; // shared, and for longer effects
    std::vector<Ref<AudioClip>> buttonClips, otherClips;

    static Sound& instance(); // the latest one; where there is none, one without clips

    bool IsEnabled() const;
    bool IsMuted() const { return !IsEnabled(); }
    void SetEnabled(bool enabled);
    void Play(AudioClip* clip) { Play(clip, 1); }
    void Play(AudioClip* clip, float pitch);
    void Play(AudioSource& source);
    void PlayButton(Button type = Button::Default);
    void Play(Others type, float volume = 1);
    void PlayLooping(Others type, float volume = 1);
    void StopLooping();

    void onCreate() override { latest = this; }
    void onFirstFrame() override;

private:
    inline static Ref<Sound> latest;
    void mute();
};

// Holds audio clips for other components to play.
class OtherSound : public Component {
public:
    std::vector<Ref<AudioClip>> audioClips;
};
