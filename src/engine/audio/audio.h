#pragma once

#include "engine/scene/component.h"

#include <memory>
#include <string>
#include <vector>

struct Samples;

// A sound or a piece of music, found by path without extension below content/ (Ogg Vorbis).
class AudioClip : public Object {
public:
    // None, with an error line, if there is none or it can't be read.
    static AudioClip* find(const std::string& path);
    std::string name() const override { return ownName; }
    float length() const; // seconds

private:
    friend class AudioSource;
    AudioClip(std::string name, std::shared_ptr<Samples> sound);
    std::string ownName;
    std::shared_ptr<Samples> sound;
};

// An audio player: it plays one clip, and any number of one-shots beside it. Muted sources run on.
class AudioSource : public Component {
public:
    Ref<AudioClip> clip;
    bool loops = false, playsAtCreation = false; // and whenever it is switched on again

    void play(float delay = 0);                       // its clip, from the beginning
    void play(AudioClip* clip);                       // takes the place of the one before
    void playOnce(AudioClip* clip, float volume = 1); // mixed with all others
    void pause();
    void resume();
    void stop();            // all of it
    bool isPlaying() const; // its clip or a short one
    float time() const;     // seconds into the clip

    float volume() const { return ownVolume; }
    void setVolume(float volume);
    float pitch() const { return ownPitch; }
    void setPitch(float pitch); // 2 is twice as fast and an octave higher
    bool muted() const { return ownMute; }
    void setMuted(bool muted);

    void onEnable() override;
    void onDisable() override; // stops
    void onPause(bool paused) override;

private:
    // A clip under way. Where it is follows from the frames' real time, with a sound device or without.
    struct Playing {
        Ref<AudioClip> clip;
        int voice = 0; // what the device plays; 0: nothing
        float volume = 1;
        double place = 0, since = 0; // seconds into the clip, and the time when it was there
        bool once = false, loops = false, paused = false;
    };
    float ownVolume = 1, ownPitch = 1;
    bool ownMute = false, away = false;
    std::vector<Playing> playing;

    void begin(AudioClip& clip, Playing settings, float delay);
    double place(const Playing& one) const;
    bool over(const Playing& one) const;
    const Playing* main() const;
    void change(const std::function<void()>& setting);
    void passOn(const Playing& one) const;
    void end(bool onceToo);
};

// Opens the sound device; without one, or before this is called, all plays silently.
bool openSound();
void closeSound();

// The clips that could be heard since the last call, in the order in which they began. For tests and tools.
std::vector<std::string> clipsPlayed();
