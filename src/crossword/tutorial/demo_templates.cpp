// The look of the windows that lead through the first words.
#include "crossword/tutorial/demo_windows.h"
#include "crossword/wheel/wheel_pieces.h"
#include "engine/draw/canvas.h"
#include "presentation/kit/tutorial.h"
#include "presentation/windows/window_template.h"

namespace {

constexpr float tileRoom = 250 * wheelScale; // across a letter of the wheel and its light

Image& addLight(SceneObject& parent, Vec2 size = {}, const std::string& shape = "shape/round")
{
    auto& light = addPicture(parent, shape, {middle, {}, size});
    light.takesInput = false;
    // By day the pale yellow of the glow would turn a dimmed sky muddy. Neon has light words on dark tiles.
    const bool neon = palette().ink.g > 0.5f;
    light.setColor(neon ? palette().glow : lerp(palette().glow, Color::white(), 0.7f));
    light.setOpacity(0.4f);
    return light;
}

// Around the answer, and with it lights around pairs of neighbouring letters.
Image& addMask(SceneObject& window, int pairs)
{
    auto& mask = addLight(window);
    // The ends of a pill are round only at the height at which it was drawn.
    constexpr float drawn = 96, enlarged = tileRoom / drawn, length = wheelRadius * 1.7320508f + tileRoom;
    for (int pair = 0; pair < pairs; pair++)
        addLight(mask.object(), {length / enlarged, drawn}, "shape/pill").transform().setScale(enlarged);
    mask.object().setActive(false);
    return mask;
}

SceneObject& addStop(SceneObject& window, const std::string& name, Vec2 onWheel)
{
    auto& stop = addArea(window, name, {bottom, Vec2{0, wheelHeight} + onWheel * wheelRadius, {10, 10}});
    stop.transform().setPivot(middle);
    return stop;
}

// Only the wheel takes touches. A window that a button asked for would wait behind the demo and come unasked
// later.
void shieldButtons(SceneObject& window)
{
    constexpr float reach = wheelRadius + 100, far = 4000;
    for (const Place& place :
         {Place{bottom, {0, wheelHeight + reach}, {2 * far, far}},
          Place{bottom, {-reach - far / 2, 0}, {far, far}}, Place{bottom, {reach + far / 2, 0}, {far, far}}})
        addArea(window, "Shield", place).add<Image>().setColor(Color::clear());
}

template <class W> W& addDemo(SceneObject& window)
{
    window.add<LVWindow>();
    frameWindow(window);
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::UNBLOCKED;
    auto& demo = window.add<W>();
    auto& dark = addPicture(window, "shape/square");
    dark.transform().fillParent(-200, -200, -200, -200);
    dark.setColor(Color::black().withAlpha(0));
    dark.takesInput = false;
    demo.Background = dark;
    shieldButtons(window);
    demo.top = addStop(window, "top", {0, 1});
    demo.bottom_left = addStop(window, "bottom_left", {-0.8660254f, -0.5f});
    demo.bottom_right = addStop(window, "bottom_right", {0.8660254f, -0.5f});
    return demo;
}

void addHandAndSkip(SceneObject& window, WheelDemoWindow& demo)
{
    auto& hand = addPointingHand(window, 168 * wheelScale);
    demo.handCursor = hand;
    auto& above = hand.object().add<Canvas>();
    above.ownSorting = true;
    above.sortingLayer = "Immediate";
    above.order = 2;
    auto& skip = addSkipButton(window);
    skip.clicked.add(demo, &WheelDemoWindow::OnSkipTutorialClick);
    demo.SkipTutorialBtn = skip.object();
    demo.instruction = addInstruction(window, "", {bottom, {0, previewHeight - 62}, {680, 104}});
}

void listDemo(SceneObject& window)
{
    auto& demo = addDemo<MarrowlightFTUXDemoWindow>(window);
    demo.MaskOne = addMask(window, 1);
    demo.MaskTwo = addMask(window, 2);
    addHandAndSkip(window, demo);
}
const Template onList{"game/shared/ui/windows/FTUXDemoWindow", listDemo};

void gridDemo(SceneObject& window)
{
    auto& demo = addDemo<QuendleFTUXDemoWindow>(window);
    // The wheel glows from the first word on, brighter for the second.
    const Place wheel{bottom, {0, wheelHeight - 400}, {800, 800}};
    for (Ref<Image>* mask : {&demo.MaskOne, &demo.MaskTwo}) {
        *mask = addPicture(window, "shape/glow", wheel);
        (*mask)->takesInput = false;
        (*mask)->setColor(palette().glow);
        (*mask)->setOpacity(0.25f);
        (*mask)->object().setActive(false);
    }
    demo.crossWordMask = addLight(demo.MaskOne->object());
    addHandAndSkip(window, demo);
}
const Template onGrid{"game/Quendle/ui/windows/FTUXDemoWindow", gridDemo};

} // namespace
