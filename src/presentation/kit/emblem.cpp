/*
 * Puts together the emblem of a win: turning rays at the back, a picture before them and, for a
 * level, two smaller stars. All sizes and positions are shares of one size, so an emblem scales as
 * a whole. The pictures carry a component that restarts their entrance when they are enabled.
 */
#include "presentation/kit/emblem.h"

#include "engine/motion/tween.h"

namespace {

// Pops in whenever it is shown.
class EmblemPiece : public Component {
public:
    float delay = 0;

    void onEnable() override
    {
        // A pop-in still running from an earlier showing would fight the new one over the scale.
        stopTweens(object());
        transform().setScale(0);
        scaleTo(object(), 1, 0.45f).ease(Ease::OutBack).delay(delay);
    }
};

SceneObject& addEmblemPiece(SceneObject& emblem, const std::string& picture, Vec2 position, float size,
                            float delay)
{
    Image& image = addPicture(emblem, picture, {middle, position, {size, size}});
    image.keepAspect = true;
    image.takesInput = false;
    image.object().add<EmblemPiece>().delay = delay;
    return image.object();
}

} // namespace

Image& addRays(SceneObject& parent, float size, Vec2 position)
{
    Image& rays = addPicture(parent, "fx/sunburst", {middle, position, {size, size}});
    rays.takesInput = false;
    // One turn takes 36 seconds, or 10 degrees a second; linear easing keeps the seam between
    // turns from showing.
    rotateBy(rays.object(), -360, 36).ease(Ease::Linear).loops(-1, Repeat::Onwards);
    return rays;
}

SceneObject& addEmblem(SceneObject& parent, const std::string& picture, float size, Place place)
{
    // Replaces whatever size the caller's place has: an emblem is square.
    place.size = {size, size};
    SceneObject& emblem = addArea(parent, "Emblem", place);
    addRays(emblem, size * 1.4f); // their faint ends may reach under the neighbours
    addEmblemPiece(emblem, picture, {}, size * 0.72f, 0.1f);
    return emblem;
}

SceneObject& addLevelEmblem(SceneObject& parent, float size, Place place)
{
    SceneObject& emblem = addEmblem(parent, "picture/star", size, place);
    // At a size of 360 the small stars are 151 wide and sit 187 to either side and 47 below the
    // middle, tilted as mirror images.
    for (const float side : {-1.f, 1.f}) {
        SceneObject& star =
            addEmblemPiece(emblem, "picture/star", Vec2{side * 0.52f, -0.13f} * size, size * 0.42f, 0.3f);
        star.transform().setAngle(side * -16);
    }
    return emblem;
}
