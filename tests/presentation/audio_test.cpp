/*
 * Drives the music and sound controllers, the switches that set them and the older players through
 * a world stepped by hand. Music is judged by the clip that was started, the volume and the
 * recorded type; sounds are judged by the clips started. Reading clipsPlayed() also empties its
 * list, so each expectation covers just what began since the previous reading. Time passes only
 * when a test steps the world, which makes the moments within a fade repeatable.
 */
#include "tests/player/player_fixture.h"

#include "core/storage/c_player_prefs.h"
#include "engine/audio/audio.h"
#include "presentation/audio/audio_switches.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/audio/sound_players.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using Type = LVMusicController::Type;

namespace {

struct AudioTest : PlayerTest {
    LVMusicController* music;
    LVSoundController* sound;

    AudioTest()
    {
        addAudio();
        auto audio = LVAudioController::Instance();
        // The definition is copied before its tracks are replaced, so the one the audio controller
        // handed out keeps its own list.
        auto definition = std::make_shared<LVAudioDefinition>(*audio->GetDefinition());
        // Three tracks make the indices 0 to 2; the tests on wrapping and on a chosen track rely
        // on this order.
        definition->gameplayMusic = {"sounds/music_playing", "sounds/music_lobby", "sounds/win"};
        music = audio->music.get();
        sound = audio->sound.get();
        music->definition = definition;
        // The result is dropped on purpose: it clears whatever was started during set-up, so a
        // test's first reading starts empty.
        clipsPlayed();
    }
    void run(float seconds)
    {
        // A second is 20 steps of 0.05 s. Rounding keeps a product such as 1.2f * 20 from losing a
        // step to float error: it gives 24.
        for (int i = 0; i < std::lround(seconds * 20); i++) world.step(0.05f);
    }
    // The Button goes on first and a step follows, because the tests use the switch's own button
    // field without setting it; the component has to find its neighbour before it is returned.
    template <class T> T& button()
    {
        auto& object = SceneObject::create("Switch");
        object.add<Button>();
        auto& made = object.add<T>();
        world.step(0.05f);
        return made;
    }
};

} // namespace

TEST_F(AudioTest, MusicChangesWithAFadeAndWrapsItsTracks)
{
    music->Play(Type::Menu);
    run(1.2f);
    EXPECT_THAT(clipsPlayed(), ElementsAre("music_lobby"));
    // The old volume takes about a second to fade out before the new clip fades in. At 1.2 s the
    // clip has therefore begun but is still quiet, and at 2.2 s it is at full volume.
    EXPECT_LT(music->source->volume(), 0.5f);
    run(1);
    EXPECT_EQ(music->source->volume(), 1);
    // Neither repeating the type that is playing nor asking for None starts a clip.
    music->Play(Type::Menu);
    music->Play(Type::None);
    run(1);
    EXPECT_THAT(clipsPlayed(), ElementsAre());

    // Track 5 of three wraps to 5 % 3 = 2, which is "win".
    music->Play(Type::Gameplay, 5);
    run(0.5f);
    // Half a second into the fade-out the volume is halfway down from 1. The tolerance is a little
    // more than the 0.05 that one step changes.
    EXPECT_NEAR(music->source->volume(), 0.5f, 0.06f);
    run(2);
    EXPECT_THAT(clipsPlayed(), ElementsAre("win"));
    EXPECT_EQ(music->CurrentType(), Type::Gameplay);
    EXPECT_EQ(music->CurrentTrack(), 2);
}

TEST_F(AudioTest, MusicThatIsOffIsOnlyPrepared)
{
    LVMusicController::SetEnabled(false, true);
    // With music off the request is remembered without sounding: the type changes at once, and
    // track 1 starts when music is switched on again.
    music->Play(Type::Gameplay, 1);
    run(2.5f);
    EXPECT_FALSE(music->source->isPlaying());
    EXPECT_EQ(music->CurrentType(), Type::Gameplay);
    LVMusicController::SetEnabled(true, true);
    run(2.5f);
    EXPECT_THAT(clipsPlayed(), ElementsAre("music_lobby"));
    EXPECT_TRUE(music->source->isPlaying());
}

TEST_F(AudioTest, SwitchingMusicOnDuringAChangeKeepsTheComingTrack)
{
    music->Play(Type::Menu);
    run(2.5f);
    LVMusicController::SetEnabled(false, true);
    music->Play(Type::Gameplay);
    // Half a second is shorter than the fade, so music comes back on while the change from Menu to
    // Gameplay is still under way. The later request has to win.
    run(0.5f);
    LVMusicController::SetEnabled(true, true);
    run(2.5f);
    EXPECT_EQ(music->CurrentType(), Type::Gameplay);
    EXPECT_TRUE(music->source->isPlaying());
}

TEST_F(AudioTest, SoundsPlayByPurposeAndUnknownOnesAreLogged)
{
    LogCapture log;
    sound->PlayButtonSound(LVAudioDefinition::ButtonClip::Back);
    sound->PlayGameSpecificSound("LetterSelect", 2);
    // Index 2 gives "letter_3", as the index counts from 0 and the names from 1. An index beyond
    // the list, here 99, ends at the last clip, "letter_10".
    sound->PlayGameSpecificSound("LetterSelect", 99);
    sound->PlayGeneralSound(LVAudioDefinition::GeneralClip::UseHint, false);
    EXPECT_TRUE(sound->IsSoundPlaying(LVAudioDefinition::GeneralClip::UseHint));
    EXPECT_FALSE(sound->IsSoundPlaying(LVAudioDefinition::GeneralClip::WordFound));
    EXPECT_TRUE(sound->IsSoundPlaying());
    sound->PlayGameSpecificSound("Nonsense");
    EXPECT_TRUE(log.has(LogLevel::Error, "PlayGameSpecificSound for Sound ID: Nonsense not found!"));
    EXPECT_THAT(clipsPlayed(), ElementsAre("button_back", "letter_3", "letter_10", "use_hint"));
    LVSoundController::SetEnabled(false);
    sound->PlayButtonSound();
    EXPECT_THAT(clipsPlayed(), ElementsAre());
}

TEST_F(AudioTest, SwitchesShowAndChangeTheSettings)
{
    CPlayerPrefs::SetBool("music_enabled", true);
    auto& musicButton = button<ButtonMusicToggle>();
    auto& soundButton = button<ButtonSoundToggle>();
    soundButton.musicToggle = &musicButton;
    EXPECT_TRUE(musicButton.IsOn() && soundButton.IsOn());
    soundButton.button->click();
    EXPECT_FALSE(LVSoundController::IsEnabled());
    // Turning sound off takes music with it, but turning sound on again leaves music off, so the
    // two clicks don't cancel out.
    EXPECT_FALSE(LVMusicController::IsEnabled()) << "without sound there is no music";
    soundButton.button->click();
    EXPECT_TRUE(LVSoundController::IsEnabled());
    EXPECT_FALSE(LVMusicController::IsEnabled());

    // The argument serves just to carry a type: the pointer is null and is never followed, and its
    // pointee type is the component to add beside the Toggle.
    auto toggle = [&](auto* kind) -> Toggle& {
        auto& object = SceneObject::create("Toggle");
        auto& made = object.add<Toggle>();
        object.add<std::remove_pointer_t<decltype(kind)>>();
        world.step(0.05f);
        return made;
    };
    auto& musicToggle = toggle(static_cast<LVToggleMusicToggle*>(nullptr));
    // These toggles are inverted: on means silent. Setting one to false therefore enables its
    // setting, and setting the sound toggle to true disables sound and turns the linked music
    // toggle on.
    EXPECT_TRUE(musicToggle.isOn()) << "it is on while music is off";
    musicToggle.setOn(false);
    EXPECT_TRUE(LVMusicController::IsEnabled());
    auto& soundToggle = toggle(static_cast<LVToggleSoundToggle*>(nullptr));
    EXPECT_FALSE(soundToggle.isOn());
    soundToggle.object().get<LVToggleSoundToggle>()->musicToggle = &musicToggle;
    soundToggle.setOn(true);
    EXPECT_TRUE(musicToggle.isOn());
    EXPECT_FALSE(LVMusicController::IsEnabled());
}

TEST_F(AudioTest, OlderPlayersObeyTheSameSwitchesAndComplain)
{
    LogCapture log;
    Sound::instance().PlayButton(); // none in the scene: nothing to play
    auto& object = SceneObject::create("Older");
    auto& source = object.add<AudioSource>();
    auto& older = object.add<Sound>();
    older.audioSource = &source;
    older.buttonClips = {AudioClip::find("sounds/button")};
    Sound::instance().PlayButton();
    EXPECT_THAT(clipsPlayed(), ElementsAre("button"));
    EXPECT_TRUE(
        log.has(LogLevel::Error, "THIS CLASS IS BEING DEPRECATED! PLEASE USE LVAUDIOCONTROLLER INSTEAD."));
    older.SetEnabled(false);
    EXPECT_TRUE(source.muted());

    auto& slots = object.add<Music>();
    slots.audioSource = &source;
    // Clips are found by the number of their type, so the list needs its size before a slot is
    // filled.
    slots.musicClips.resize(3);
    slots.musicClips[int(Music::Type::Main_0)] = AudioClip::find("sounds/music_playing");
    slots.Play(Music::Type::Main_0);
    run(2.5f);
    EXPECT_EQ(slots.currentType, Music::Type::Main_0);
    EXPECT_TRUE(source.isPlaying());
    slots.Stop();
    run(1.2f);
    EXPECT_FALSE(source.isPlaying());
}
