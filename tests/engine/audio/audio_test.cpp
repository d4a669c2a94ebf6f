/*
 * Tests sound on two levels. The mixer is opened without a device and its output compared sample
 * by sample, while AudioSource is moved on by world steps and asked for its state and position.
 * The helpers build tiny sounds at the mixer's own rate, so that no resampling blurs the expected
 * numbers.
 */
#include "engine/audio/audio.h"
#include "engine/audio/mixer.h"

#include "engine/base/log.h"
#include "engine/scene/world.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

std::shared_ptr<Samples> steps(std::vector<int16_t> samples)
{
    auto sound = std::make_shared<Samples>();
    sound->rate = Mixer::rate;
    sound->channels = 1;
    sound->samples = std::move(samples);
    sound->ready = true;
    return sound;
}

std::vector<int> left(int frames)
{
    std::vector<float> out(2 * frames);
    Mixer::mix(out.data(), frames);
    std::vector<int> values;
    // The output alternates left and right, so every second value is taken and scaled back to
    // 16-bit numbers.
    for (int i = 0; i < frames; i++) values.push_back(static_cast<int>(std::lround(out[2 * i] * 32768)));
    return values;
}

} // namespace

TEST(Mixer, LoopsToTheSampleAndPlaysFasterWithAHigherPitch)
{
    Mixer::open(false);
    int loop = Mixer::start(steps({100, 200, 300}), {1, 1, false, true}, 0);
    EXPECT_THAT(left(7), ElementsAre(100, 200, 300, 100, 200, 300, 100));
    Mixer::stop(loop);
    // Takes 10 ms off the output first, so that a fade after the stop is over when silence is
    // expected.
    left(Mixer::rate / 100);
    EXPECT_THAT(left(2), ElementsAre(0, 0));

    Mixer::start(steps({100, 200, 300, 400}), {0.5f, 2}, 2.f / Mixer::rate);
    Mixer::start(steps({1000}), {}, 0);
    // The second sound starts at once and fills frame 0. The first waits two frames, then pitch 2
    // takes every second sample and volume 0.5 halves it: 100 and 300 become 50 and 150.
    EXPECT_THAT(left(5), ElementsAre(1000, 0, 50, 150, 0));
    Mixer::close();
}

TEST(AudioSource, PlaysOneClipAndShortOnesBesideItWithoutADevice)
{
    World world;
    auto& source = SceneObject::create("player").add<AudioSource>();
    auto* music = AudioClip::find("sounds/Music_Lobby");
    auto* click = AudioClip::find("sounds/button");
    ASSERT_TRUE(music && click);
    EXPECT_GT(music->length(), 10);
    // Reading the list also empties it, so this drops whatever was noted earlier.
    clipsPlayed();

    source.play(music);
    source.playOnce(click, 0.5f);
    world.step(2);
    EXPECT_TRUE(source.isPlaying());
    EXPECT_FLOAT_EQ(source.time(), 2);
    source.setPitch(2);
    world.step(1);
    // At pitch 2 one second of the world moves the clip on by two, from 2 to 4. The pause then
    // holds that position.
    EXPECT_FLOAT_EQ(source.time(), 4);
    source.pause();
    world.step(1);
    EXPECT_FALSE(source.isPlaying());
    source.resume();
    EXPECT_FLOAT_EQ(source.time(), 4);

    source.play(click);
    // The pitch is still 2, so the click is over after half its length.
    world.step(click->length() / 2 + 0.01f);
    EXPECT_FALSE(source.isPlaying());
    source.setMuted(true);
    source.play(click);
    EXPECT_TRUE(source.isPlaying());
    source.object().setActive(false);
    EXPECT_FALSE(source.isPlaying());
    source.play(click);
    EXPECT_FALSE(source.isPlaying());
    EXPECT_THAT(clipsPlayed(), ElementsAre("music_lobby", "button", "button"));
    EXPECT_THAT(clipsPlayed(), ElementsAre());
}

TEST(AudioClip, AMissingSoundCostsALineAndPlaysNothing)
{
    World world;
    LogCapture log;
    auto& source = SceneObject::create("player").add<AudioSource>();
    source.play(AudioClip::find("sounds/nothing"));
    source.playOnce(nullptr);
    EXPECT_FALSE(source.isPlaying());
    EXPECT_TRUE(log.has(LogLevel::Error, "sounds/nothing"));
}
