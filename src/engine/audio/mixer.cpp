/*
 * Adds up the running voices into stereo blocks of floats, for the SDL callback or for whoever
 * calls mix. start, change and stop only edit the list of voices under the lock; mix holds the
 * same lock while addVoice writes each voice, and then drops those that are ending and silent. The
 * first start of a sound has it decoded, and its ready flag tells addVoice when the samples may be
 * read. open must come before start, or no voice is made.
 */
#include "engine/audio/mixer.h"

#include "engine/base/log.h"

#include <SDL.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <mutex>

namespace {

struct Voice {
    int number;
    std::shared_ptr<Samples> sound;
    VoiceSettings settings;
    double place = 0;   // in frames of the sound
    int delay = 0;      // frames until it begins
    float loudness = 0; // follows the volume within a few milliseconds, so that nothing clicks
    bool ending = false;
};

SDL_AudioDeviceID device = 0;
bool isOpen = false;
std::mutex lock; // over the voices
std::vector<Voice>& voices()
{
    static auto* all = new std::vector<Voice>; // the device's thread may outlive static objects
    return *all;
}

void addVoice(Voice& voice, float* out, int frames)
{
    if (voice.settings.paused && !voice.ending && voice.loudness == 0) return;
    // A waiting voice already has its full loudness, so the test above doesn't catch it; this one
    // keeps its delay from running down during the pause.
    if (voice.settings.paused && voice.delay > 0) return;
    if (!voice.sound->ready) return; // begins as soon as it is decoded
    // A delay of 1500 frames uses up a whole block of 1024, and the sound begins at frame 476 of
    // the next.
    int start = std::min(voice.delay, frames);
    voice.delay -= start;

    const auto& samples = voice.sound->samples;
    int channels = voice.sound->channels;
    auto count = static_cast<int64_t>(samples.size()) / channels;
    // Frames of the sound per frame of output: 44100 Hz at pitch 1 gives 0.91875, at pitch 2 twice
    // that.
    double step = static_cast<double>(voice.sound->rate) / Mixer::rate * voice.settings.pitch;
    float wanted = voice.ending || voice.settings.paused ? 0 : voice.settings.volume;
    if (voice.place == 0) voice.loudness = wanted; // the attack of a sound is its own
    // The full range takes 0.005 * 48000 = 240 frames, which is 5 milliseconds.
    float slope = 1.f / (0.005f * Mixer::rate);
    for (int i = start; i < frames; i++) {
        auto here = static_cast<int64_t>(voice.place);
        if (here >= count) {
            // A sound without samples, as after a failed decode, has to end even when it loops,
            // since there is nothing to read. Loudness 0 lets mix drop the voice in the same pass.
            if (!voice.settings.loops || count == 0) {
                voice.ending = true;
                voice.loudness = 0;
                return;
            }
            // The fraction beyond the end is kept, so that the loop joins evenly: 1000.4 of 1000
            // frames goes on at 0.4.
            voice.place -= static_cast<double>(count);
            here = static_cast<int64_t>(voice.place);
        }
        // The neighbour to blend with: after the last frame it is the first one in a loop,
        // otherwise the last frame itself.
        auto next = here + 1 < count ? here + 1 : voice.settings.loops ? 0 : here;
        auto between = static_cast<float>(voice.place - static_cast<double>(here));
        voice.loudness += std::clamp(wanted - voice.loudness, -slope, slope);
        float factor = voice.loudness / 32768.f;
        for (int side = 0; side < 2; side++) {
            // Mono goes to both sides; of more than two channels the first two are heard.
            int channel = side % channels;
            float a = samples[here * channels + channel], b = samples[next * channels + channel];
            out[2 * i + side] += (a + (b - a) * between) * factor;
        }
        voice.place += step;
    }
}

} // namespace

std::shared_ptr<Samples> Samples::open(const std::filesystem::path& file)
{
    OggVorbis_File ogg;
    if (ov_fopen(file.c_str(), &ogg) != 0) return nullptr;
    auto sound = std::make_shared<Samples>();
    sound->file = file;
    sound->rate = static_cast<int>(ov_info(&ogg, -1)->rate);
    sound->channels = ov_info(&ogg, -1)->channels;
    sound->length = std::max(0., ov_time_total(&ogg, -1));
    ov_clear(&ogg);
    return sound;
}

void Samples::decode()
{
    OggVorbis_File ogg;
    if (ov_fopen(file.c_str(), &ogg) == 0) {
        samples.reserve(static_cast<size_t>(std::max<int64_t>(0, ov_pcm_total(&ogg, -1))) * channels);
        std::vector<char> block(16384);
        int stream = 0;
        while (true) {
            long got = ov_read(&ogg, block.data(), static_cast<int>(block.size()), 0, 2, 1, &stream);
            // A hole is a gap in the data, after which reading can go on; 0 is the end and other
            // negative values are errors.
            if (got <= 0 && got != OV_HOLE) break;
            auto* from = reinterpret_cast<const int16_t*>(block.data());
            if (got > 0) samples.insert(samples.end(), from, from + got / 2);
        }
        ov_clear(&ogg);
    }
    // Set last, because from here on the mixing thread reads the samples. It is set after a
    // failure too, or the voice would wait forever.
    ready = true;
}

bool Mixer::open(bool withDevice)
{
    if (isOpen) return true;
    if (!withDevice) return isOpen = true;
    SDL_AudioSpec wanted{};
    wanted.freq = rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = [](void*, Uint8* out, int bytes) {
        mix(reinterpret_cast<float*>(out), bytes / static_cast<int>(2 * sizeof(float)));
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device) {
        logWarning(std::string("There is no sound: ") + SDL_GetError());
        return false;
    }
    SDL_PauseAudioDevice(device, 0);
    return isOpen = true;
}

void Mixer::close()
{
    if (device) {
        // Once the device is closed its callback no longer runs, so the voices can be cleared
        // without the lock.
        SDL_CloseAudioDevice(device);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    device = 0;
    isOpen = false;
    voices().clear();
}

int Mixer::start(const std::shared_ptr<Samples>& sound, const VoiceSettings& settings, float delay)
{
    if (!isOpen) return 0;
    if (!sound->ready && !sound->decoding.valid()) {
        // Short sounds are ready before their voice is added. The thread can do with a bare
        // pointer: decoding is the last member of Samples, so it is destroyed first, and a future
        // from std::async waits for its thread.
        if (sound->length < 5)
            sound->decode();
        else
            sound->decoding = std::async(std::launch::async, [sound = sound.get()] { sound->decode(); });
    }
    static int last = 0;
    std::lock_guard guard(lock);
    voices().push_back({++last, sound, settings, 0, static_cast<int>(delay * rate)});
    return last;
}

void Mixer::change(int voice, const VoiceSettings& settings)
{
    std::lock_guard guard(lock);
    for (auto& one : voices())
        if (one.number == voice) one.settings = settings;
}

void Mixer::stop(int voice)
{
    std::lock_guard guard(lock);
    // The voice is only marked here, and mix removes it after fading it out. A number that is no
    // longer in the list, or 0, has no effect.
    for (auto& one : voices())
        if (one.number == voice) one.ending = true;
}

void Mixer::mix(float* out, int frames)
{
    std::fill(out, out + 2 * frames, 0.f);
    std::lock_guard guard(lock);
    for (auto& voice : voices()) addVoice(voice, out, frames);
    std::erase_if(voices(), [](const Voice& v) { return v.ending && v.loudness == 0; });
    for (int i = 0; i < 2 * frames; i++) out[i] = std::clamp(out[i], -1.f, 1.f);
}
