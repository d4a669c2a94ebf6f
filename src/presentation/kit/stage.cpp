/*
 * Sets up the camera and canvases for a scene, and keeps pieces in place when the window changes
 * its shape. The column and the anchored pieces react to changes of size, while a ground that
 * spans the window measures it each late frame. The anchor rules are small functions from the
 * parent's size to an anchor, run by one shared component.
 */
#include "presentation/kit/stage.h"

#include "engine/draw/canvas.h"
#include "engine/scene/scene_object.h"
#include "presentation/cameras/camera_manager_ugui.h"
#include "presentation/cameras/gameplay_blur.h"
#include "presentation/widgets/placement/layout_sizing.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace {
class CentredColumn : public Component {
public:
    void onEnable() override { onRectChanged(); }
    void onRectChanged() override
    {
        const float room = object().parent()->transform().size().x;
        // The column fills its parent, so this is the difference from the parent's width: a room
        // of 1500 gives -300 and thus 1200, a room of 1000 gives 0.
        transform().setSizeDelta({std::min(columnMost - room, 0.f), transform().sizeDelta().y});
    }
};

// Moves the anchor of a piece within the frame in which its parent changes its size.
class FollowsParent : public Component {
public:
    std::function<Vec2(Vec2 room)> anchorIn;

    void onEnable() override
    {
        SceneObject* parent = object().parent();
        if (!parent) return;
        // The detector sits on the parent, whose size counts, and is added once however often this
        // piece is enabled.
        if (!watch) {
            watch = parent->add<UGUIDimensionChangeDetector>();
            // The callback lives on the parent, so it holds a Ref and checks that this component
            // still exists.
            watch->OnDimensionChange = [self = Ref(this)] {
                if (self) self->follow();
            };
        }
        follow();
    }
    void follow()
    {
        // Enabling may come before the rule is set, which is why anchorByRoom calls this again
        // afterwards.
        if (anchorIn) transform().setAnchors(anchorIn(object().parent()->transform().size()));
    }
    void onDestroy() override
    {
        // The parent may outlive the piece, and would otherwise keep a detector for nothing.
        if (watch) watch->destroy();
    }

private:
    Ref<UGUIDimensionChangeDetector> watch;
};

void anchorByRoom(SceneObject& piece, std::function<Vec2(Vec2 room)> anchorIn)
{
    auto& follows = piece.add<FollowsParent>();
    follows.anchorIn = std::move(anchorIn);
    if (piece.parent()) follows.follow();
}

// The column doesn't change with a window that is wider, so this looks each frame.
class SpansWindow : public Component {
public:
    void onEnable() override { onLateFrame(); }
    void onLateFrame() override
    {
        const Camera* camera = Camera::main();
        const Transform& parent = object().parent()->transform();
        // A parent scaled to nothing would make the division below fail.
        if (!camera || parent.worldScale().x <= 0) return;
        const float window = 2 * camera->halfHeight * camera->aspect() / parent.worldScale().x;
        // Rounded up so that no sliver stays open at the sides: a window of 1600.3 units over a
        // parent of 1200 gives 401.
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
    camera.add<CameraOperatorUGUI>().raycaster = &canvas.add<Canvas>();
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

void keepToColumn(SceneObject& piece)
{
    // The anchor is read once, here, so the piece must have its place before this call. An anchor
    // of 1 in a room of 1600 becomes 0.5 + 0.5 * 1200 / 1600 = 0.875, or 1400 units, the column's
    // right edge. Up to 1200 units the factor is 1 and nothing moves.
    anchorByRoom(piece, [own = piece.transform().anchorMin()](Vec2 room) {
        return Vec2{0.5f + (own.x - 0.5f) * columnMost / std::max(room.x, columnMost), own.y};
    });
}

void spanWindow(SceneObject& ground) { ground.add<SpansWindow>(); }

void keepLow(SceneObject& piece, float share)
{
    // In a room 2400 high, a share of 1 gives 960 / 2400 = 0.4, which is 960 units above the lower
    // edge, as in one of 1920. A share of 0.5 gives 0.45. Up to 1920 the anchor stays at 0.5.
    anchorByRoom(piece, [across = piece.transform().anchorMin().x, share](Vec2 room) {
        return Vec2{across, 0.5f - share * (0.5f - 960 / std::max(room.y, 1920.f))};
    });
}
