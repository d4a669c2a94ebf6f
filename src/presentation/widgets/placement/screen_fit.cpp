/*
 * Fits objects to the room or the screen they get. A group is measured as size times scale and
 * shrunk to a largest width or height, first at its creation and later whenever its child count
 * differs from the last one seen. The other components divide the screen's width by its height and
 * derive a scale, a place or the choice of a virtual method from it. The scaling does so in each
 * frame until it removes itself, the placing on each enabling, the choice on the first frame.
 */
#include "presentation/widgets/placement/screen_fit.h"

#include "engine/base/log.h"
#include "engine/base/values/decimal.h"
#include "engine/draw/canvas.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>

// -------------------------------------------------------------------------------------- UIShrinkToFitGroup

void UIShrinkToFitGroup::onCreate()
{
    // Has to be read before the first recalculation, which resets the scale to it.
    initialScale = transform().scale();
    Recalculate(true);
}

void UIShrinkToFitGroup::onLateFrame()
{
    // The count starts at 0, so a group that already has children is recalculated and reports a
    // change in its first late frame too.
    int count = int(object().children().size());
    if (count == prevChildCount) return;
    Recalculate();
    prevChildCount = count;
    OnChildCountChanged();
}

void UIShrinkToFitGroup::Recalculate(bool delay)
{
    // On an object that isn't active in the scene the delay is dropped and the fit happens at
    // once.
    if (delay && object().activeInScene())
        startRoutine(RecalculateAtEndOfFrame());
    else
        RecalculateScaleToFit();
}

Routine UIShrinkToFitGroup::RecalculateAtEndOfFrame()
{
    co_await endOfFrame();
    RecalculateScaleToFit();
}

Vec2 UIShrinkToFitGroup::GetScaledRectSize() const
{
    return transform().sizeDelta() * transform().scale().xy();
}

void UIShrinkToFitGroup::RecalculateScaleToFit()
{
    // Starting from the first scale keeps repeated calls from shrinking it further, and lets it
    // grow again when children have gone.
    transform().setScale(initialScale);
    Vec2 size = GetScaledRectSize();
    // Only the larger scaled side is held against its limit; a square counts as wide.
    bool shrunk = size.x >= size.y ? ResizeHorizontal(keepAspectRatio) : ResizeVertical(keepAspectRatio);
    if (shrunk) OnSizeChangedEvent();
}

bool UIShrinkToFitGroup::ResizeHorizontal(bool followAspectRatio)
{
    Vec3 scale = transform().scale();
    float width = GetScaledRectSize().x;
    if (maxRectWidth <= -1 || width <= maxRectWidth) return false;
    // The width already contains the scale. With scale 1 x 2, width 400 and limit 300, x becomes
    // 0.75 and, keeping the proportion, y becomes 1.5.
    float x = scale.x * maxRectWidth / width;
    transform().setScale({x, followAspectRatio ? x * (scale.y / scale.x) : scale.y, scale.z});
    return true;
}

bool UIShrinkToFitGroup::ResizeVertical(bool followAspectRatio)
{
    Vec3 scale = transform().scale();
    float height = GetScaledRectSize().y;
    if (maxRectHeight <= -1 || height <= maxRectHeight) return false;
    float y = scale.y * maxRectHeight / height;
    transform().setScale({followAspectRatio ? y * (scale.x / scale.y) : scale.x, y, scale.z});
    return true;
}

void UIShrinkToFitGroup::receivers(Receivers& on) { on("Recalculate", &UIShrinkToFitGroup::Recalculate); }

// ----------------------------------------------------------------------------------- by the screen's shape

void ScaleBasedOnAspectRatio::onFrame()
{
    Vec2 screen = Screen::size();
    float ratio = currentAspectRatio = screen.x / screen.y;
    auto text = [](float number) { return toText(Decimal(number)); };
    std::string decision;
    if (ratio <= aspectRatioMin) {
        scale = scaleToAtMin;
        decision = "currentAspectRatio " + text(ratio) + ", under min " + text(aspectRatioMin) +
                   " scale set to " + text(scale);
    } else if (ratio >= aspectRatioMax) {
        scale = scaleToAtMax;
        decision = "currentAspectRatio " + text(ratio) + ",  past max " + text(aspectRatioMax) +
                   " scale set to " + text(scale);
    } else {
        // The branches above take both ends, so the divisor is above zero here. With the defaults,
        // a ratio of 1.165 gives t = 0.5 and a scale of 1.1.
        float t = (ratio - aspectRatioMin) / (aspectRatioMax - aspectRatioMin);
        scale = lerp(scaleToAtMin, scaleToAtMax, t);
        decision =
            fmt::format("currentAspectRatio = {:.6f}  (t = {})  scale: {}", ratio, text(t), text(scale));
    }
    transform().setScale({scale, scale, alsoScaleZAxis ? scale : 1});
    if (debugLog) logError(decision);
    if (onlyUpdateOnce) destroy();
}

std::string PositionBasedOnAspectRatio::AproximateAspectRatio(int screenWidth, int screenHeight)
{
    struct Shape {
        float ratio;
        const char* name;
    };
    constexpr std::array<Shape, 3> shapes{{{0.625f, "10x16"}, {0.75f, "3x4"}, {0.5625f, "9x16"}}};
    float ratio = float(screenWidth) / float(std::max(screenHeight, 1));
    // 1080 by 1920 gives 0.5625 and so "9x16". A screen wider than high is always nearest to 0.75,
    // the largest ratio, and gets "3x4".
    return std::min_element(shapes.begin(), shapes.end(),
                            [&](const Shape& a, const Shape& b) {
                                return std::abs(a.ratio - ratio) < std::abs(b.ratio - ratio);
                            })
        ->name;
}

void PositionBasedOnAspectRatio::Reposition()
{
    if (!currentTransform) currentTransform = &object();
    Vec2 screen = Screen::size();
    auto shape = AproximateAspectRatio(int(screen.x), int(screen.y));
    Vec2 place = shape == "10x16" ? TenBySixteen : shape == "3x4" ? ThreeByFour : NineBySixteen;
    currentTransform->transform().setLocalPosition({place, 0});
}

float BasedOnResolution::ShortenToSigFigs(float number)
{
    // 1.7777 becomes 177.77, is cut to 177 and comes back as 1.77.
    return (truncated(Decimal(number) * 100) / 100).toFloat();
}

void BasedOnResolution::onFirstFrame()
{
    currentWidth = Screen::size().x;
    currentHeight = Screen::size().y;
    currentResolution = ShortenToSigFigs(currentWidth / currentHeight);
    Modify();
}

void BasedOnResolution::Modify()
{
    // The bounds are strict, so an exact shape falls to the branch below its own number: 1.5 isn't
    // above 1.5 and gets Apply3x2, while 4:3, cut to 1.33, stays under 1.333 and gets Apply4x3, as
    // does a screen higher than wide.
    if (currentResolution > 1.7f)
        Apply16x9();
    else if (currentResolution > 1.6f)
        Apply17x10();
    else if (currentResolution > 1.5f)
        Apply16x10();
    else if (currentResolution > 1.333f)
        Apply3x2();
    else
        Apply4x3();
}
