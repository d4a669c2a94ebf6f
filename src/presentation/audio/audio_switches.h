#pragma once

#include "engine/ui/selectable.h"
#include "presentation/widgets/my_button.h"

// The switches of the settings screens.

// Makes any button click audibly. Nothing in the game uses it.
class LVButtonSound : public Component {
public:
    void onFirstFrame() override;
};

// --- buttons that are on while the thing is on

// A toggle button that turns the music on and off. It starts as the setting is.
class ButtonMusicToggle : public MyToggleButton {
public:
    void onFirstFrame() override;
    void OnStateChange() override;
};

// A toggle button that turns the sound effects on and off. It starts as the setting is.
class ButtonSoundToggle : public MyToggleButton {
public:
    Ref<ButtonMusicToggle> musicToggle; // without sound there is no music either
    void onFirstFrame() override;
    void OnButtonClick() override;
    void OnStateChange() override;
};

// --- toggles that are on while the thing is off, and show it crossed out

// Base of the mute switches of the settings: it listens to a `Toggle`, clicks audibly and swaps the image
// beside it between two pictures. In the subclasses a toggle that is on means muted. Nothing in the game uses
// it.
class LVMyToggle : public Component {
public:
    Ref<Picture> on, off;
    Ref<Toggle> toggle; // the one on its own object where none is set
    void onFirstFrame() override;

protected:
    virtual void OnToggleChange(bool isOn);
    void start(bool isOn); // shows the state without changing anything
};

// The mute switch of the sound effects: on is silent. Nothing in the game uses it.
class LVToggleSoundToggle : public LVMyToggle {
public:
    Ref<Toggle> musicToggle; // without sound there is no music either
    void onFirstFrame() override;

protected:
    void OnToggleChange(bool isOn) override;
};

// The mute switch of the music: on is silent. Nothing in the game uses it.
class LVToggleMusicToggle : public LVMyToggle {
public:
    void onFirstFrame() override;

protected:
    void OnToggleChange(bool isOn) override;
};
