/*
 * Finds the clips of a minigame by list and index and plays them through two sources, one for
 * music and one for effects. The definition is merged from a shared file and the minigame's own,
 * and has to be set before music starts. Effects look up their clip and end in PlayOneShot, while
 * the player's settings are read anew on each request. The free functions at the end reach the
 * controller through its singleton.
 */
#include "minigames/framework/minigame_audio.h"

#include "core/storage/c_player_prefs.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"

void MinigameAudioDefinition::fields(FieldList<MinigameAudioDefinition>& field)
{
    field("musicClips", &MinigameAudioDefinition::musicClips);
    field("buttonClickClips", &MinigameAudioDefinition::buttonClickClips);
    field("gameSpecificClips", &MinigameAudioDefinition::gameSpecificClips);
}

std::shared_ptr<MinigameAudioDefinition> MinigameAudioDefinition::of(const std::string& scene)
{
    // Without the shared file there is no definition at all, even if the minigame has a file of
    // its own.
    const auto shared = loadJson("minigames/audio");
    if (!shared) return nullptr;
    auto all = std::make_shared<MinigameAudioDefinition>();
    fromJson(*shared, *all);
    // The shared groups are set aside so that the second read fills an empty list. They are then
    // appended behind the minigame's own, and as clipsOf takes the first match, a group of the
    // same id in the minigame's file wins.
    const auto sharedGroups = std::exchange(all->gameSpecificClips, {});
    fromJson(loadJson("minigames/" + scene + "/audio").value_or(Json::object()), *all);
    all->gameSpecificClips.insert(all->gameSpecificClips.end(), sharedGroups.begin(), sharedGroups.end());
    return all;
}

bool MinigameAudioController::IsSoundEnabled() { return CPlayerPrefs::GetBool("sound_enabled", true); }
bool MinigameAudioController::IsMusicEnabled() { return CPlayerPrefs::GetBool("music_enabled", true); }

void MinigameAudioController::onFirstFrame()
{
    if (!definition) logError("No audio definition found!", this);
    soundSource->setMuted(IsSoundMuted());
    musicSource->setMuted(IsMusicMuted());
}

static AudioClip* clipAt(const std::vector<std::string>& clips, int index)
{
    // An index outside the list gives null, which the callers treat as silence. So index 0 of an
    // empty list is allowed.
    return index >= 0 && index < int(clips.size()) ? AudioClip::find(clips[size_t(index)]) : nullptr;
}

void MinigameAudioController::StartMusic(int clipIndex)
{
    // With music switched off this returns before the source is touched.
    if (!IsMusicEnabled() || !definition) return;
    musicSource->stop();
    musicSource->clip = clipAt(definition->musicClips, clipIndex);
    if (musicSource->clip) musicSource->play();
}

void MinigameAudioController::PlayButtonSound(int clipIndex, float volumeScale)
{
    if (IsSoundEnabled() && definition)
        PlayOneShot(clipAt(definition->buttonClickClips, clipIndex), volumeScale);
}

// Doesn't look at the sound setting itself: the callers in this class check it first.
void MinigameAudioController::PlayOneShot(AudioClip* clip, float volumeScale)
{
    soundSource->setPitch(1);
    if (clip) soundSource->playOnce(clip, volumeScale);
}

// The result points into the definition, so it must not be kept after the definition is replaced.
const std::vector<std::string>* MinigameAudioController::clipsOf(const std::string& id) const
{
    if (definition)
        for (const auto& group : definition->gameSpecificClips)
            if (equalIgnoringCase(group.id, id)) return &group.clips;
    logError("PlayGameSpecificSound for Sound ID: " + id +
             " not found! Please ensure you that you are using the right Sound ID!");
    return nullptr;
}

void MinigameAudioController::PlayGameSpecificSound(const std::string& id, int clipIndex, float volumeScale)
{
    if (!IsSoundEnabled()) return;
    if (const auto* clips = clipsOf(id)) PlayOneShot(clipAt(*clips, clipIndex), volumeScale);
}

void MinigameAudioController::PlayGameSpecificSound(const std::string& id, bool randomIndex,
                                                    float volumeScale)
{
    if (!IsSoundEnabled()) return;
    if (const auto* clips = clipsOf(id))
        PlayOneShot(clipAt(*clips, randomIndex ? sharedRandom().range(0, int(clips->size())) : 0),
                    volumeScale);
}

void MinigameAudioController::PlayCoinCollect()
{
    if (!IsSoundEnabled()) return;
    if (coinCollectSFX)
        PlayOneShot(coinCollectSFX.get());
    else
        logError(
            "PlayCoinCollect SFX is null! Please hook up the MRL coin collect SFX to your audio manager");
}

void playMinigameSound(const std::string& id, int clipIndex)
{
    if (const auto audio = MinigameAudioController::Instance())
        audio->PlayGameSpecificSound(id, clipIndex, 1.f);
}

void playMinigameButtonSound(int clipIndex)
{
    if (const auto audio = MinigameAudioController::Instance()) audio->PlayButtonSound(clipIndex);
}
