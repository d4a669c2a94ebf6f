/*
 * Takes the size of an object from something outside it: the height of the canvas, the size of
 * another object, or a tween between nothing and the preferred size. The first two write the size
 * directly, again on a change of the rectangle or while the target settles. The animated one
 * drives the preferred size of its layout entry together with its scale, so that its neighbours
 * make room as it grows.
 */
#include "presentation/widgets/placement/layout_sizing.h"

#include "engine/draw/canvas.h"
#include "engine/ui/layout.h"

void SetPreferredHeight::onCreate()
{
    layoutElement = object().get<LayoutEntry>();
    canvas = Canvas::of(object());
}

void SetPreferredHeight::UpdateUI()
{
    // A canvas 1080 high with an offset of -100 asks for at least 980. Without an entry or a
    // canvas nothing changes.
    if (layoutElement && canvas && matchCanvasHeight)
        layoutElement->minimum.y = canvas->transform().size().y + heightOffset;
}

void SetToSizeDeltaOfObject::onEnable()
{
    retry = 0;
    if (!targetRT) return;
    // WaitTillReady compares with this size to see whether the target has found its own.
    lastSizeDelta = targetRT->transform().sizeDelta();
    UpdateSize();
    startRoutine(WaitTillReady());
}

void SetToSizeDeltaOfObject::UpdateSize()
{
    if (!targetRT) return;
    Vec2 target = targetRT->transform().sizeDelta(), size = transform().sizeDelta();
    // A target 300 wide with 20 additional gives 320. An axis that isn't fitted keeps its own
    // size.
    if (fitWidth) size.x = target.x + additionalWidth;
    if (fitHeight) size.y = target.y + additionalHeight;
    transform().setSizeDelta(size);
}

Routine SetToSizeDeltaOfObject::WaitTillReady()
{
    bool again = true;
    while (again) {
        co_await seconds(0.01f);
        // Goes on while the target still has the size it had at enabling, at most maximumRetry
        // times. The size is copied once more after the last check, so the change that ends the
        // loop is taken over; later changes need a call of UpdateSize.
        again = targetRT && targetRT->transform().sizeDelta() == lastSizeDelta && retry < maximumRetry;
        if (again) retry++;
        UpdateSize();
    }
}

void SetToSizeDeltaOfObject::receivers(Receivers& on)
{
    on("OnMessageReady", &SetToSizeDeltaOfObject::OnMessageReady);
    on("UpdateSize", &SetToSizeDeltaOfObject::UpdateSize);
}

// ----------------------------------------------------------------------------------- AnimatedLayoutElement

void AnimatedLayoutElement::onCreate()
{
    layoutElement = object().get<LayoutEntry>();
    // Read before onEnable sets the entry to zero, since this is the size to grow back to.
    if (layoutElement) preferredSize = layoutElement->preferred;
}

Tween AnimatedLayoutElement::preferTo(Vec2 size)
{
    // The tween holds its own reference to the entry and does nothing to it once it is gone.
    Ref<LayoutEntry> entry = layoutElement;
    return tweenVec2(
        *this, [entry] { return entry ? entry->preferred : Vec2(); },
        [entry](Vec2 now) {
            if (entry) entry->preferred = now;
        },
        size, duration);
}

void AnimatedLayoutElement::onEnable()
{
    if (layoutElement) layoutElement->preferred = {};
    transform().setScale({startScale, 0});
    Sequence growing(*this);
    growing.append(preferTo(preferredSize).ease(addingEaseType));
    growing.join(scaleTo(object(), Vec3(1, 1, 1), duration).ease(addingEaseType));
    if (rotateIn) {
        transform().setAngles(startRotation);
        // Joined, so it runs along with the growth. 360 ends in the same pose as no rotation.
        growing.join(rotateTo(object(), Vec3(0, 0, 360), duration).ease(addingEaseType));
    }
}

void AnimatedLayoutElement::Hide()
{
    Sequence shrinking(*this);
    shrinking.append(preferTo({}).ease(removingEaseType));
    shrinking.join(scaleTo(object(), Vec3(startScale, 0), duration).ease(removingEaseType));
    // The object stays active until it has shrunk, and only then is switched off.
    shrinking.onComplete([this] { Disable(); });
}

void AnimatedLayoutElement::Disable()
{
    cancelCalls();
    object().setActive(false);
}

void AnimatedLayoutElement::receivers(Receivers& on)
{
    on("Hide", &AnimatedLayoutElement::Hide);
    on("Disable", &AnimatedLayoutElement::Disable);
}

void UGUIDimensionChangeDetector::onRectChanged()
{
    if (OnDimensionChange) OnDimensionChange();
}
