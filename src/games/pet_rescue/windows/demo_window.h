#pragma once

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "levels/tutorial/ftux_demo_window.h"

#include <vector>

namespace Oakumbry {

// The tutorial, which leads through the first word, and tells in the second level what else there is to know.
class OakumbryFTUXDemoWindow : public FTUXDemoWindow {
public:
    Ref<SceneObject> levelOneGroup, levelTwoGroup;
    Ref<SceneObject> handCursor;
    // Lights over what is to be tapped: three letters and the submit button; over the word; over the pets.
    // One that is off keeps touches from what lies under it.
    std::vector<Ref<Image>> masks;
    Ref<SceneObject> boardArea;       // the whole screen
    std::vector<Ref<Image>> blockers; // keep touches from all of it but the light
    Ref<Text> tutorialText;
    bool proceed = false;

    void Proceed() { proceed = true; } // a letter was chosen or the word submitted
    void OnContinueButtonClicked();
    static void ToggleMask(Image& mask, bool on);

    void onEnable() override;

    // Nothing in the game uses this.
    void CleanUpGameScene() {}

private:
    size_t step = 0; // the mask that is open

    Routine levelOne();
    void placeMasks();
    void pointAt(const Image& mask, float seconds);
    void blockAround(const Image& mask);
};

} // namespace Oakumbry
