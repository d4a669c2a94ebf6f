/*
 * Loads the edition's clip paths and plays them as music on one source or as sound effects on two.
 * The free play functions reach the sound player through the singleton and do nothing where there
 * is none. Enum values and track numbers index the path lists, and paths are turned into clips at
 * the time of use. A change of music is a routine: startChange stops the previous one and notes
 * the target, then ChangeTrack swaps the clip, with fades if the definition asks for them. Both
 * settings live in the player prefs, and the players read them again in UpdateSetting.
 */
#include "presentation/audio/lv_audio_controller.h"

#include "app/app.h"
#include "app/scenes/persistent_scene_object.h"
#include "core/storage/c_player_prefs.h"
#include "engine/audio/audio.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "presentation/widgets/my_button.h"

#include <algorithm>

namespace {

constexpr const char* musicKey = "music_enabled";
constexpr const char* soundKey = "sound_enabled";
constexpr float fadeTime = 1;

// Gives null for an index past the end, as when a definition lists fewer clips than the enum has
// values.
AudioClip* clipAt(const std::vector<std::string>& clips, size_t index)
{
    return index < clips.size() ? AudioClip::find(clips[index]) : nullptr;
}

Ref<LVSoundController> soundPlayer()
{
    auto audio = LVAudioController::Instance();
    return audio ? audio->sound : nullptr;
}

} // namespace

// ---------------------------------------------------------------------------------------------- controller

std::shared_ptr<const LVAudioDefinition> LVAudioController::GetDefinition()
{
    if (definition) return definition;
    const std::string edition = toText(App::Game());
    // Only a successful load is kept. After a failed one the next call tries again and logs the
    // error again.
    if (auto json = loadJson("game/" + edition + "/" + edition + "_AudioDefinition")) {
        auto loaded = std::make_shared<LVAudioDefinition>();
        fromJson(*json, *loaded);
        definition = loaded;
    } else {
        logError("Audio Definition not found! Please ensure you have included " + edition +
                     "_AudioDefinition in 'Assets/Lorvane/Games/" + edition,
                 this);
    }
    return definition;
}

void LVAudioController::InitMonoSingleton()
{
    // The function looks the sound player up at each call instead of holding on to it, so it also
    // works before a player exists or after it is gone.
    MyButton::clickSound = [] { playButtonSound(); };
}

void playSound(LVAudioDefinition::GeneralClip clip)
{
    if (auto sound = soundPlayer()) sound->PlayGeneralSound(clip);
}

void playSound(const std::string& id, int clipIndex)
{
    if (auto sound = soundPlayer()) sound->PlayGameSpecificSound(id, clipIndex);
}

void playButtonSound(LVAudioDefinition::ButtonClip clip)
{
    if (auto sound = soundPlayer()) sound->PlayButtonSound(clip);
}

void addAudio()
{
    if (LVAudioController::Instance()) return;
    buildTogether([] {
        auto& audio = SceneObject::create("Audio");
        auto& controller = audio.add<LVAudioController>();
        audio.add<PersistentSceneObject>();
        auto& music = audio.add("Music");
        music.add<AudioSource>().loops = true;
        controller.music = &music.add<LVMusicController>();
        auto& sound = audio.add("Sound");
        // Two sources, because the player's onCreate takes the first for one-shots and the second
        // for priority sounds.
        sound.add<AudioSource>();
        sound.add<AudioSource>();
        controller.sound = &sound.add<LVSoundController>();
    });
}

// --------------------------------------------------------------------------------------------------- music

void LVMusicController::onCreate()
{
    source = object().get<AudioSource>();
    if (auto audio = LVAudioController::Instance(); audio && !definition) definition = audio->GetDefinition();
}

const std::vector<std::string>& LVMusicController::tracks(Type type) const
{
    // Static, because a reference is returned and must outlive the call.
    static const std::vector<std::string> none;
    if (!definition) return none;
    // None isn't told apart here and would get the menu list, so Play and PlayRandomMusicTrack
    // turn it away beforehand.
    return type == Type::Gameplay ? definition->gameplayMusic : definition->menuMusic;
}

void LVMusicController::Play(Type type, int track)
{
    if (type == Type::None) return;
    const bool plays = currentType == type && currentTrack == track && source && source->isPlaying();
    // During a change the track on its way counts, not the one still fading out. Asking for the
    // coming track again does nothing, while asking for the fading one starts a change back to it.
    if (change ? coming == std::pair(type, track) : plays) return;
    startChange(type, track);
}

void LVMusicController::PlayRandomMusicTrack(Type type)
{
    // Unlike Play, this starts a change even if the track drawn is the one already playing.
    if (type != Type::None && source) startChange(type, sharedRandom().range(0, int(tracks(type).size())));
}

void LVMusicController::startChange(Type type, int track)
{
    if (!source || tracks(type).empty()) return;
    stopRoutine(change);
    // The fade-in is a routine of its own and has to be stopped too, or it would go on raising the
    // volume while the new change lowers it.
    stopRoutine(fadeIn);
    coming = {type, track};
    change = startRoutine(ChangeTrack(type, track));
}

Routine LVMusicController::ChangeTrack(Type type, int track)
{
    const auto& list = tracks(type);
    const int count = int(list.size());
    // Brings any number into the list, negative ones too: with 3 tracks, 4 becomes 1 and -1
    // becomes (-1 + 3) % 3 = 2. startChange has turned empty lists away, so count isn't 0 here.
    track = (track % count + count) % count;
    AudioClip* clip = AudioClip::find(list[size_t(track)]);
    logLine("Playing new music (" + toText(type) + ") <COLOR=#DDFF99>" + (clip ? clip->name() : "") +
                "</COLOR>",
            this);
    if (definition->fadeBetweenTracks) co_await FadeOut();
    source->stop();
    // Noted even while music is off, so that UpdateSetting knows which track to start once it is
    // switched on.
    currentType = type;
    currentTrack = track;
    source->clip = clip;
    if (IsEnabled()) source->play();
    if (definition->fadeBetweenTracks)
        fadeIn = startRoutine(FadeIn());
    else
        source->setVolume(1);
}

Routine LVMusicController::FadeOut()
{
    // With frames of 0.4 s the volume goes 1, 0.6, 0.2 and the loop ends without reaching 0. The
    // stop after it cuts off what is left.
    for (float t = 0; t <= 1; t += Time::delta() / fadeTime) {
        source->setVolume(1 - t);
        co_await nextFrame();
    }
    source->stop();
}

Routine LVMusicController::FadeIn()
{
    source->setVolume(0);
    for (float t = 0; t <= 1;) {
        co_await nextFrame();
        t += Time::delta() / fadeTime;
        // The last step usually overshoots: frames of 0.4 s give 0.4, 0.8 and then 1.2, which is
        // held at 1.
        source->setVolume(std::min(t, 1.f));
    }
}

bool LVMusicController::IsEnabled() { return CPlayerPrefs::GetBool(musicKey, true); }

void LVMusicController::SetEnabled(bool enabled, bool updateMusic)
{
    // Written first, because UpdateSetting reads the value back through IsEnabled.
    CPlayerPrefs::SetBool(musicKey, enabled);
    if (auto audio = LVAudioController::Instance(); updateMusic && audio && audio->music)
        audio->music->UpdateSetting();
}

void LVMusicController::UpdateSetting()
{
    if (!source) return;
    if (!IsEnabled()) {
        // A change under way isn't stopped. It still swaps the clip, but ChangeTrack asks
        // IsEnabled itself before it plays.
        source->stop();
        return;
    }
    if (change) return; // the track that is on its way will play
    // With the type cleared, Play finds no match and starts the track over. If no track was ever
    // set, the type is None and Play returns at once.
    const Type type = std::exchange(currentType, Type::None);
    Play(type, currentTrack);
}

// -------------------------------------------------------------------------------------------------- sounds

void LVSoundController::onCreate()
{
    auto sources = object().all<AudioSource>();
    oneShotSource = sources.empty() ? nullptr : sources[0];
    // Without a second source this stays null, and Play falls back to the one-shot source.
    prioritySource = sources.size() > 1 ? sources[1] : nullptr;
    if (auto audio = LVAudioController::Instance(); audio && !definition) definition = audio->GetDefinition();
    UpdateSetting();
}

void LVSoundController::PlayButtonSound(ButtonClip clip)
{
    if (definition) PlayOneShot(clipAt(definition->buttonClips, size_t(clip)));
}

void LVSoundController::PlayGeneralSound(GeneralClip clip, bool oneShot)
{
    if (!definition) return;
    AudioClip* found = clipAt(definition->generalClips, size_t(clip));
    oneShot ? PlayOneShot(found) : Play(found);
}

const LVAudioDefinition::ClipObjects* LVSoundController::clipsOf(const std::string& id) const
{
    if (definition)
        for (const auto& entry : definition->gameSpecificClips)
            if (entry.id == id) return &entry;
    logError("PlayGameSpecificSound for Sound ID: " + id +
                 " not found! Please ensure you that you are using the right Sound ID!",
             this);
    return nullptr;
}

void LVSoundController::PlayGameSpecificSound(const std::string& id, int clipIndex)
{
    const auto* entry = clipsOf(id);
    // With 3 clips, 7 plays the last one (index 2) and -2 the first. The check for an empty list
    // has to come first, since clamp needs an upper bound that isn't below the lower one.
    if (entry && !entry->clips.empty())
        PlayOneShot(clipAt(entry->clips, size_t(std::clamp(clipIndex, 0, int(entry->clips.size()) - 1))));
}

// The type of the second argument picks the overload: an int is an index, a bool asks for a random
// clip or the first.
void LVSoundController::PlayGameSpecificSound(const std::string& id, bool randomIndex)
{
    const auto* entry = clipsOf(id);
    if (entry)
        PlayOneShot(clipAt(entry->clips,
                           size_t(randomIndex ? sharedRandom().range(0, int(entry->clips.size())) : 0)));
}

void LVSoundController::PlayOneShot(AudioClip* clip)
{
    if (!oneShotSource) return;
    oneShotSource->setPitch(1);
    oneShotSource->playOnce(clip);
}

void LVSoundController::Play(AudioClip* clip)
{
    if (!prioritySource) return PlayOneShot(clip);
    prioritySource->setPitch(1);
    prioritySource->play(clip);
}

bool LVSoundController::IsSoundPlaying() const { return oneShotSource && oneShotSource->isPlaying(); }

bool LVSoundController::IsSoundPlaying(GeneralClip clip) const
{
    // Looks at the priority source alone, so a general sound played as a one-shot, which is the
    // default, isn't reported.
    return definition && prioritySource && prioritySource->isPlaying() &&
           prioritySource->clip == clipAt(definition->generalClips, size_t(clip));
}

bool LVSoundController::IsEnabled() { return CPlayerPrefs::GetBool(soundKey, true); }

void LVSoundController::SetEnabled(bool enabled)
{
    CPlayerPrefs::SetBool(soundKey, enabled);
    // Without a player only the stored value changes, and the next player takes it up in its
    // onCreate.
    if (auto sound = soundPlayer()) sound->UpdateSetting();
}

void LVSoundController::UpdateSetting()
{
    for (auto& source : {oneShotSource, prioritySource})
        if (source) source->setMuted(IsMuted());
}
