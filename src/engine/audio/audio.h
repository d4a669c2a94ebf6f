#pragma once

#include "engine/scene/component.h"

#include <string>
#include <vector>

// A sound or a piece of music, found by path without extension below content/.
class AudioClip : public Object {
public:
    static AudioClip* find(const std::string& path);
    ~AudioClip() override;
    std::string name() const override { return ownName; }
    float length() const; // seconds

    struct Data;
    Data& data() const { return *own; }

private:
    friend struct ClipShelf;
    AudioClip() = default;
    std::string ownName;
    Data* own = nullptr;
};

// Plays one clip, and any number of short ones beside it. Muted sources run on.
class AudioSource : public Component {
public:
    Ref<AudioClip> clip;
    bool loops = false, playsAtCreation = false;

    void play(float delay = 0);
    void play(AudioClip* clip); // takes the place of the one before
    void playOnce(AudioClip* clip, float volume = 1); // mixed with all others
    void pause();
    void resume();
    void stop();
    bool isPlaying() const;
    float time() const; // seconds into the clip

    float volume() const { return ownVolume; }
    void setVolume(float volume);
    float pitch() const { return ownPitch; }
    void setPitch(float pitch);
    bool muted() const { return ownMute; }
    void setMuted(bool muted);

    void onEnable() override;
    void onDisable() override; // stops
    void onFrame() override;

private:
    float ownVolume = 1, ownPitch = 1;
    bool ownMute = false;
    int voice = -1;
};

// What was played since the last call, for tests and tools.
std::vector<std::string> clipsPlayed();
