/*
 * Plays music and sound effects from clips set directly on the components instead of paths in a
 * definition. The on/off settings are those of LVMusicController and LVSoundController, so a
 * change made on either side is stored in the same place. Music changes tracks in a single routine
 * that includes both fades, and Play and Stop end all routines before starting theirs, so that two
 * fades don't work on one volume. Sound sends its clips to a shared source, with a second one for
 * effects that can be stopped.
 */
#include "presentation/audio/sound_players.h"

#include "core/storage/c_player_prefs.h"
#include "engine/audio/audio.h"
#include "engine/base/values/enum_names.h"
#include "engine/scene/time.h"
#include "presentation/audio/lv_audio_controller.h"

#include <algorithm>

static AudioClip* clipAt(const std::vector<Ref<AudioClip>>& clips, int index)
{
    return index >= 0 && index < int(clips.size()) ? clips[size_t(index)].get() : nullptr;
}

bool Music::IsEnabled() { return LVMusicController::IsEnabled(); }

void Music::SetEnabled(bool enabled, bool updateMusic)
{
    // Called without the update flag, which would refresh the newer player. The line below
    // refreshes this one instead.
    LVMusicController::SetEnabled(enabled);
    if (updateMusic) UpdateSetting();
}

void Music::Play(Type type)
{
    if (type == Type::None || !audioSource || (type == currentType && audioSource->isPlaying())) return;
    stopAllRoutines();
    startRoutine(ChangeTrack(type));
}

void Music::Stop()
{
    stopAllRoutines();
    startRoutine(FadeOut());
}

void Music::UpdateSetting()
{
    if (!audioSource) return;
    // When music is on, the type is taken out before Play runs, so its check for a track that
    // already plays doesn't hold the restart back.
    if (IsMuted())
        audioSource->stop();
    else
        Play(std::exchange(currentType, Type::None));
}

Routine Music::ChangeTrack(Type type)
{
    // The type indexes the list directly and None is 0, so Menu takes entry 1 and entry 0 isn't
    // played.
    AudioClip* clip = clipAt(musicClips, int(type));
    logLine("Playing new music (" + toText(type) + ") <COLOR=#DDFF99>" + (clip ? clip->name() : "") +
                "</COLOR>",
            this);
    if (fadeBetweenTracks) co_await FadeOut();
    audioSource->stop();
    currentType = type;
    audioSource->clip = clip;
    if (IsEnabled()) audioSource->play();
    if (fadeBetweenTracks)
        co_await FadeIn();
    else
        audioSource->setVolume(1);
}

Routine Music::FadeOut()
{
    for (float t = 0; t <= 1; t += Time::delta()) {
        audioSource->setVolume(1 - t);
        co_await nextFrame();
    }
    audioSource->stop();
}

Routine Music::FadeIn()
{
    audioSource->setVolume(0);
    for (float t = 0; t <= 1;) {
        co_await nextFrame();
        t += Time::delta();
        audioSource->setVolume(std::min(t, 1.f));
    }
}

// -------------------------------------------------------------------------------------------------- sounds

static void tellThatItIsOld()
{
    logError("THIS CLASS IS BEING DEPRECATED! PLEASE USE LVAUDIOCONTROLLER INSTEAD.");
}

Sound& Sound::instance()
{
    // Adding the component sets latest through onCreate, which the next line relies on.
    if (!latest) SceneObject::create("Sound").add<Sound>();
    return *latest;
}

void Sound::onFirstFrame() { mute(); }

void Sound::mute()
{
    // Asks the controller directly, since this class's own IsEnabled would log the deprecation
    // error.
    if (audioSource) audioSource->setMuted(!LVSoundController::IsEnabled());
}

bool Sound::IsEnabled() const
{
    tellThatItIsOld();
    return LVSoundController::IsEnabled();
}

void Sound::SetEnabled(bool enabled)
{
    tellThatItIsOld();
    LVSoundController::SetEnabled(enabled);
    mute();
}

void Sound::Play(AudioClip* clip, float pitch)
{
    tellThatItIsOld();
    if (!audioSource) return;
    audioSource->setPitch(pitch);
    audioSource->playOnce(clip);
}

void Sound::Play(AudioSource& source)
{
    if (IsEnabled()) source.play();
}

void Sound::PlayButton(Button type) { Play(clipAt(buttonClips, int(type))); }

void Sound::Play(Others type, float volume)
{
    if (audioSource) audioSource->setVolume(volume);
    Play(clipAt(otherClips, int(type)));
}

void Sound::PlayLooping(Others type, float volume)
{
    if (!loopAudioSource) return;
    loopAudioSource->setVolume(volume);
    // On a source of its own, StopLooping can end this effect without cutting off the sounds on
    // the shared one.
    loopAudioSource->playOnce(clipAt(otherClips, int(type)));
}

void Sound::StopLooping()
{
    if (loopAudioSource) loopAudioSource->stop();
}
