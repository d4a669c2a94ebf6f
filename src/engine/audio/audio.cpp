/*
 * Starts mixer voices for clips and keeps its own account of how far each has got. Playing goes
 * through begin, which starts a voice and stores an entry with a place in the clip and the real
 * time belonging to it. isPlaying and time are worked out from these entries without asking the
 * mixer, so they also hold when the voice number is 0. What alters the speed or halts the clock
 * goes through change; volume and muting need only passOn.
 */
#include "engine/audio/audio.h"

#include "engine/audio/mixer.h"
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/scene/time.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>

namespace {

constexpr size_t mostHeard = 1000; // in a player's hands nobody ever asks for them

std::deque<std::string>& heard()
{
    static std::deque<std::string> names;
    return names;
}

} // namespace

AudioClip::AudioClip(std::string name, std::shared_ptr<Samples> sound)
    : ownName(std::move(name)), sound(std::move(sound))
{}

AudioClip* AudioClip::find(const std::string& path)
{
    static auto* shelf = new std::map<std::filesystem::path, AudioClip*>; // clips are shared and stay
    auto file = findResource(path, {".ogg"});
    if (!file) {
        logError("There is no sound " + path);
        return nullptr;
    }
    // The key is the file that was found, so different paths to the same file share one clip. A
    // new file gets a null entry first; if it can't be read, the entry stays null and the next
    // call tries again.
    auto& clip = (*shelf)[*file];
    if (!clip) {
        auto sound = Samples::open(*file);
        if (!sound) {
            logError("The sound " + path + " can't be read");
            return nullptr;
        }
        clip = new AudioClip(file->stem().string(), std::move(sound));
    }
    return clip;
}

float AudioClip::length() const { return static_cast<float>(sound->length); }

// ---------------------------------------------------------------------------------------------- the source

void AudioSource::begin(AudioClip& clip, Playing settings, float delay)
{
    if (!enabled() || !object().activeInScene()) return;
    // Nothing removes an entry at the moment it runs out, so one-shots would pile up without this.
    // Until then main and isPlaying have to pass over finished ones.
    std::erase_if(playing, [this](const Playing& one) { return over(one); });
    settings.clip = &clip;
    // With a delay this lies in the future, and place counts 0 until then: begun at 10 with a
    // delay of 2, it is 12.
    settings.since = Time::real() + delay;
    settings.voice = Mixer::start(
        clip.sound, {ownMute ? 0 : ownVolume * settings.volume, ownPitch, away, settings.loops}, delay);
    playing.push_back(settings);
    if (!ownMute) heard().push_back(clip.name());
    if (heard().size() > mostHeard) heard().pop_front();
}

void AudioSource::play(float delay)
{
    // One-shots sound on; only the entry of the former clip goes, even if begin then refuses to
    // start a new one.
    end(false);
    if (!clip) return;
    Playing settings;
    settings.loops = loops;
    begin(*clip, settings, delay);
}

void AudioSource::play(AudioClip* clip)
{
    this->clip = clip;
    play();
}

void AudioSource::playOnce(AudioClip* clip, float volume)
{
    if (!clip) return;
    Playing settings;
    settings.once = true;
    settings.volume = volume;
    begin(*clip, settings, 0);
}

void AudioSource::pause()
{
    change([this] {
        for (auto& one : playing) one.paused = true;
    });
}

void AudioSource::resume()
{
    change([this] {
        for (auto& one : playing) one.paused = false;
    });
}

void AudioSource::stop() { end(true); }

void AudioSource::end(bool onceToo)
{
    std::erase_if(playing, [&](const Playing& one) {
        if (one.once && !onceToo) return false;
        Mixer::stop(one.voice);
        return true;
    });
}

double AudioSource::place(const Playing& one) const
{
    // At pitch 2, three seconds after since, a clip stored at place 4 has reached 10.
    double passed = one.paused || away ? 0 : std::max(0., Time::real() - one.since);
    return one.place + passed * ownPitch;
}

bool AudioSource::over(const Playing& one) const
{
    return !one.clip || (!one.loops && place(one) >= one.clip->length());
}

const AudioSource::Playing* AudioSource::main() const
{
    for (auto& one : playing)
        if (!one.once && !over(one)) return &one;
    return nullptr;
}

bool AudioSource::isPlaying() const
{
    return std::any_of(playing.begin(), playing.end(),
                       [this](auto& one) { return !one.paused && !over(one); });
}

float AudioSource::time() const
{
    auto* one = main();
    // The place of a looping clip grows past its length: 7.5 in a clip of 3 seconds gives 1.5. The
    // lower bound keeps fmod from dividing by 0 for an empty clip.
    return one ? static_cast<float>(std::fmod(place(*one), std::max(0.001f, one->clip->length()))) : 0;
}

// Whatever changes the speed or stops the clock: the places reached so far are kept.
void AudioSource::change(const std::function<void()>& setting)
{
    // This must come before the setting, while the old pitch and pause still hold. After 4 seconds
    // at pitch 1, a change to 2 gives 6 a second later; without the stored place it would be 10.
    // The max leaves a start that is still to come where it is.
    for (auto& one : playing) {
        one.place = place(one);
        one.since = std::max(one.since, Time::real());
    }
    setting();
    for (auto& one : playing) passOn(one);
}

void AudioSource::passOn(const Playing& one) const
{
    // The two reasons to pause are kept apart, so a clip halted by pause stays halted when away
    // ends.
    Mixer::change(one.voice, {ownMute ? 0 : ownVolume * one.volume, ownPitch, one.paused || away, one.loops});
}

void AudioSource::setVolume(float volume)
{
    ownVolume = std::clamp(volume, 0.f, 1.f);
    for (auto& one : playing) passOn(one);
}

void AudioSource::setMuted(bool muted)
{
    ownMute = muted;
    for (auto& one : playing) passOn(one);
}

void AudioSource::setPitch(float pitch)
{
    change([&] { ownPitch = std::clamp(pitch, 0.f, 4.f); });
}

void AudioSource::onEnable()
{
    if (playsAtCreation) play();
}

void AudioSource::onDisable() { stop(); }

void AudioSource::onPause(bool paused)
{
    change([&] { away = paused; });
}

// ---------------------------------------------------------------------------------------------- the device

bool openSound() { return Mixer::open(); }

void closeSound() { Mixer::close(); }

std::vector<std::string> clipsPlayed()
{
    const auto names = std::exchange(heard(), {});
    return {names.begin(), names.end()};
}
