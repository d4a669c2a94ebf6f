#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <future>
#include <memory>
#include <vector>

// The samples of a clip. They are decoded when it is first to be heard; long ones meanwhile, on a thread.
struct Samples {
    std::filesystem::path file;
    int rate = 0, channels = 0;
    double length = 0;            // seconds
    std::vector<int16_t> samples; // of all channels in turn; not to be touched before `ready`
    std::atomic<bool> ready = false;
    std::future<void> decoding;

    // None if the file can't be read as Ogg Vorbis.
    static std::shared_ptr<Samples> open(const std::filesystem::path& file);
    void decode();
};

// How the mixer plays one voice. By default once, at full volume and its own pitch.
struct VoiceSettings {
    float volume = 1, pitch = 1;
    bool paused = false, loops = false;
};

// The audio mixer: it adds up all that sounds at once and hands it to the device, on the device's own thread.
class Mixer {
public:
    static bool open(bool device = true); // without one, somebody has to call `mix`
    static void close();
    // The number of a new voice; 0 while it is closed.
    static int start(const std::shared_ptr<Samples>& sound, const VoiceSettings& settings, float delay);
    static void change(int voice, const VoiceSettings& settings);
    static void stop(int voice);

    // The next `frames` pairs of samples, left and right.
    static void mix(float* out, int frames);
    static constexpr int rate = 48000;
};
