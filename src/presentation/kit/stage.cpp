#include "presentation/kit/stage.h"

#include "engine/draw/canvas.h"
#include "engine/scene/scene_object.h"
#include "presentation/cameras/gameplay_blur.h"

#include <algorithm>
#include <cmath>

namespace {
class CentredColumn : public Component {
public:
    void onEnable() override { onRectChanged(); }
    void onRectChanged() override
    {
        const float room = object().parent()->transform().size().x;
        transform().setSizeDelta({std::min(columnMost - room, 0.f), transform().sizeDelta().y});
    }
};

// The next three don't change their own size with the window, so they look each frame.
class HangsOnColumn : public Component {
public:
    void onCreate() override { across = transform().anchorMin().x - 0.5f; }
    void onEnable() override { onLateFrame(); }
    void onLateFrame() override
    {
        const SceneObject* parent = object().parent();
        const float room = parent ? parent->transform().size().x : 0;
        const Vec2 anchor{0.5f + across * columnMost / std::max(room, columnMost), transform().anchorMin().y};
        if (anchor != transform().anchorMin()) transform().setAnchors(anchor);
    }

private:
    float across = 0; // from the middle, in widths of the column
};

class KeepsLow : public Component {
public:
    float share = 1;
    void onLateFrame() override
    {
        const float room = std::max(object().parent()->transform().size().y, 1920.f);
        const Vec2 anchor{transform().anchorMin().x, 0.5f - share * (0.5f - 960 / room)};
        if (anchor != transform().anchorMin()) transform().setAnchors(anchor);
    }
};

class SpansWindow : public Component {
public:
    void onEnable() override { onLateFrame(); }
    void onLateFrame() override
    {
        const Camera* camera = Camera::main();
        const Transform& parent = object().parent()->transform();
        if (!camera || parent.worldScale().x <= 0) return;
        const float window = 2 * camera->halfHeight * camera->aspect() / parent.worldScale().x;
        const float beyond = std::ceil(std::max(window - parent.size().x, 0.f));
        if (beyond != transform().sizeDelta().x)
            transform().setSizeDelta({beyond, transform().sizeDelta().y});
    }
};
}

SceneObject& addStage(const std::string& name)
{
    auto& camera = SceneObject::create("Main Camera");
    camera.setTag("MainCamera");
    // While the scene before it still shows, this one is painted over it.
    const bool first = !Camera::main();
    camera.add<Camera>().clears = first;
    // The windows are seen by the same camera, so it stays on while the game behind them is blurred.
    auto& blur = camera.add<BlurGameplayCamera>();
    blur.translucentBlur = camera.add<Blur>();
    blur.translucentBlur->setStrength(45);
    blur.translucentBlur->setRate(0); // one picture does, once it is all blurred
    blur.disableCamera = false;
    auto& canvas = SceneObject::create(name);
    canvas.add<Canvas>();
    return canvas;
}

SceneObject& addTopCanvas(const std::string& name)
{
    auto& object = SceneObject::create(name);
    auto& canvas = object.add<Canvas>();
    canvas.sortingLayer = "Foreground";
    canvas.order = 1000;
    return object;
}

SceneObject& addColumn(SceneObject& parent)
{
    SceneObject& column = parent.add("Column");
    column.transform().fillParent();
    column.add<CentredColumn>();
    return column;
}

void keepToColumn(SceneObject& piece) { piece.add<HangsOnColumn>(); }

void spanWindow(SceneObject& ground) { ground.add<SpansWindow>(); }

void keepLow(SceneObject& piece, float share) { piece.add<KeepsLow>().share = share; }
