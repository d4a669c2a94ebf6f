// The look of the windows that lead through the first words.
#include "crossword/tutorial/demo_windows.h"
#include "crossword/wheel/wheel_pieces.h"
#include "engine/draw/canvas.h"
#include "presentation/windows/window_template.h"

namespace {

constexpr Vec2 tileRoom{196, 196};
constexpr float cellSize = 252; // of the short words of the first levels

Image& addLight(SceneObject& parent, Vec2 size, const std::string& shape = "shape/round")
{
    auto& light = addPicture(parent, shape, {middle, {}, size});
    light.takesInput = false;
    light.setColor(palette().glow);
    light.setOpacity(0.5f);
    return light;
}

// Around the answer, and with it lights around pairs of neighbouring letters.
Image& addMask(SceneObject& window, int cells, int pairs)
{
    auto& mask = addLight(window, {cellSize * static_cast<float>(cells) + 60, cellSize + 30});
    for (int pair = 0; pair < pairs; pair++)
        addLight(mask.object(), {wheelRadius * 1.7320508f + tileRoom.x, tileRoom.y}, "shape/pill");
    mask.object().setActive(false);
    return mask;
}

SceneObject& addStop(SceneObject& window, const std::string& name, Vec2 onWheel)
{
    auto& stop = addArea(window, name, {bottom, Vec2{0, wheelHeight} + onWheel * wheelRadius, {10, 10}});
    stop.transform().setPivot(middle);
    return stop;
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
    demo.top = addStop(window, "top", {0, 1});
    demo.bottom_left = addStop(window, "bottom_left", {-0.8660254f, -0.5f});
    demo.bottom_right = addStop(window, "bottom_right", {0.8660254f, -0.5f});
    return demo;
}

void addHandAndSkip(SceneObject& window, WheelDemoWindow& demo)
{
    auto& hand = addPicture(window, "picture/hand", {middle, {}, {200, 220}});
    hand.takesInput = false;
    hand.transform().setPivot({0.42f, 0.9f}); // its fingertip
    demo.handCursor = hand;
    auto& above = hand.object().add<Canvas>();
    above.ownSorting = true;
    above.sortingLayer = "Immediate";
    above.order = 2;
    auto& skip = addButton(window, {"skip_upper", "SKIP"}, ButtonKind::Secondary, {bottom, {0, 30}, {300, 110}});
    skip.clicked.add(demo, &WheelDemoWindow::OnSkipTutorialClick);
    demo.SkipTutorialBtn = skip.object();
}

void listDemo(SceneObject& window)
{
    auto& demo = addDemo<MarrowlightFTUXDemoWindow>(window);
    demo.MaskOne = addMask(window, 2, 1);
    demo.MaskTwo = addMask(window, 3, 2);
    addHandAndSkip(window, demo);
}
const Template onList{"game/shared/ui/windows/FTUXDemoWindow", listDemo};

void gridDemo(SceneObject& window)
{
    auto& demo = addDemo<QuendleFTUXDemoWindow>(window);
    // The wheel glows from the first word on, brighter for the second.
    const Place wheel{bottom, {0, wheelHeight - 450}, {900, 900}};
    for (Ref<Image>* mask : {&demo.MaskOne, &demo.MaskTwo}) {
        *mask = addPicture(window, "shape/glow", wheel);
        (*mask)->takesInput = false;
        (*mask)->setColor(palette().glow);
        (*mask)->setOpacity(0.25f);
        (*mask)->object().setActive(false);
    }
    demo.crossWordMask = addLight(demo.MaskOne->object(), {cellSize, cellSize});
    addHandAndSkip(window, demo);
}
const Template onGrid{"game/Quendle/ui/windows/FTUXDemoWindow", gridDemo};

} // namespace
