#pragma once

#include "core/util/timers.h"
#include "engine/draw/image.h"

#include <string>

// Nothing in the game uses the classes of this file.

// Lays a designer's picture over the screen, to compare the two.
class FBG_MocksViewer : public Component {
public:
    Ref<Image> currentMock;
    void OnOpacitySliderChanged(float opacity);
    void SetImage(Picture* picture);
    Picture* GetImage() const;
};

// A box with totals of what is in memory, which developers see for the first half second.
class TextureMemoryDebugger : public FrameSkipper {
public:
    std::string toDisplay;
    void onCreate() override;
    void onFirstFrame() override;
    void onDestroy() override;

protected:
    void UpdateLogic() override { object().destroy(); }

private:
    static inline Ref<TextureMemoryDebugger> _instance;
};

// A window for trying the debug tools themselves.
class TestDebugWindow : public Component {};
// A sample routine for trying the tools: it logs ten lines, half a second apart.
class StaticTestCoRoutineRunnner : public Component {
public:
    static Routine myTestCoroutine(std::string parameters);
};
