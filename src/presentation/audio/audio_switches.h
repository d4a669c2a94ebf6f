#pragma once

#include "engine/ui/selectable.h"
#include "presentation/widgets/my_button.h"

// The switches of the settings screens.

// Makes any button click audibly.
class LVButtonSound : public Component {
public:
    void onFirstFrame() override;
};

// --- buttons that are on while the thing is on

class ButtonMusicToggle : public MyToggleButton {
public:
    void onFirstFrame() override;
    void OnStateChange() override;
};

class ButtonSoundToggle : public MyToggleButton {
public:
    Ref<ButtonMusicToggle> musicToggle; // without sound there is no music either
    void onFirstFrame() override;
    void OnButtonClick() override;
    void OnStateChange() override;
};

// --- toggles that are on while the thing is off, and show it crossed out

class LVMyToggle : public Component {
public:
    Ref<Picture> on, off;
    Ref<Toggle> toggle; // the one on its own object where none is set
    void onFirstFrame() override;

protected:
    virtual void OnToggleChange(bool isOn);
    void start(bool isOn); // shows the state without changing anything
};

class LVToggleSoundToggle : public LVMyToggle {
public:
    Ref<Toggle> musicToggle; // without sound there is no music either
    void onFirstFrame() override;

protected:
    void OnToggleChange(bool isOn) override;
};

class LVToggleMusicToggle : public LVMyToggle {
public:
    void onFirstFrame() override;

protected:
    void OnToggleChange(bool isOn) override;
};
