/*
 * Small components that switch scene objects, components or transforms at a set moment: at
 * creation, on the first frame, on enabling, after a delay, on touch or when a notification
 * arrives. Groups of objects go through one helper that skips empty references. Delays are handed
 * to callLater, or to a routine where objects appear one after another. Methods that are called by
 * name are listed in receivers, and for notifications that name has to equal the one given to
 * AddObserver.
 */
#include "presentation/behaviours/activation.h"

#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/log.h"
#include "engine/ui/input.h"

#include <algorithm>

static void setActive(const std::vector<Ref<SceneObject>>& objects, bool active)
{
    for (const auto& one : objects)
        if (one) one->setActive(active);
}

void ActivateSceneObjectOnStartup::onFirstFrame() { ::setActive(activateSceneObject, true); }
void SetActiveOnStart::onFirstFrame() { target->setActive(state); }

void ActivateSequence::setAll(bool active) { ::setActive(sceneObjects, active); }

void ActivateSequence::onEnable()
{
    // Hiding everything and stopping the old run makes each enabling start again from the first
    // object, instead of two runs overlapping.
    setAll(false);
    stopRoutine(sequence);
    sequence = startRoutine(run());
}

Routine ActivateSequence::run()
{
    if (delay > 0) co_await seconds(delay);
    for (size_t i = 0; i < sceneObjects.size(); i++) {
        // The interval is waited before the first object too: with a delay of 1 and an interval of
        // 0.5, the first appears after about 1.5 s and the second after about 2 s.
        co_await seconds(interval);
        if (sceneObjects[i]) sceneObjects[i]->setActive(true);
    }
    if (deactivateSelfWhenFinished) object().setActive(false);
}

void DisableOtherObject::onCreate()
{
    if (otherObject) otherObject->setActive(false);
}

void DisableOnAwake::onCreate()
{
    // Any text other than "Start" acts here, at creation; "Start" waits for the first frame.
    if (doWhen != "Start") object().setActive(false);
}

void DisableOnAwake::onFirstFrame()
{
    if (doWhen == "Start") object().setActive(false);
}

// ------------------------------------------------------------------------------------ together with others

void ActivePartners::set(bool wanted, bool active)
{
    // The comparison flips the state when useOppositeStates is set: true becomes false and false
    // becomes true. Without it the state passes unchanged.
    if (wanted) ::setActive(partners, active != useOppositeStates);
}

void DisablePartner::onFrame()
{
    // Once the flag is set, later frames do nothing until onDisable clears it, so the partners are
    // switched on once after an enabling and can be changed by others afterwards.
    if (reset) return;
    if (enablePartner) ::setActive(partnersToDisable, true);
    reset = true;
}

void DisablePartner::onDisable()
{
    if (disablePartner) ::setActive(partnersToDisable, false);
    reset = false;
}

void DeactivateWhenAllChildrenAreInactive::onFrame()
{
    // One active child outside the exceptions is enough to keep things as they are. With no
    // children at all, the object or its parent is switched off on the first frame.
    for (SceneObject* child : object().children())
        if (child->active() && std::find(exceptions.begin(), exceptions.end(), child) == exceptions.end())
            return;
    SceneObject* parent = object().parent();
    if (deactivateWhat == DeactivateChoice::Self)
        object().setActive(false);
    else if (parent)
        parent->setActive(false);
}

void ToggleOtherTransformWhenActive::apply(const SavedTransform& saved)
{
    if (!transformToEffect) return;
    Transform& place = transformToEffect->transform();
    Vec3 position = place.localPosition();
    // Starts from the current position and replaces z alone, so x and y stay as they are when
    // onlyEffectZPos is set.
    position.z = saved.position.z;
    place.setLocalPosition(onlyEffectZPos ? position : saved.position);
    if (onlyEffectZPos) return;
    place.setAngles(saved.rotation);
    place.setScale(saved.scale);
}

void ToggleOtherTransformWhenActive::saveNow(SavedTransform& mode) const
{
    if (!transformToEffect) return;
    const Transform& place = transformToEffect->transform();
    mode = {place.localPosition(), place.angles(), place.scale(), false};
}

void ImageHider::setColor(Color color)
{
    Image::setColor(color);
    // Only an alpha of exactly 0 disables the image, and any other colour set later enables it
    // again.
    setEnabled(color.a != 0);
}

// ----------------------------------------------------------------------------------------------- when told

void EnableWhenTold::EnableTarget()
{
    if (delay > 0)
        callLater(delay, [this] { Activate(); });
    else
        Activate();
}

void EnableWhenTold::receivers(Receivers& on)
{
    on("EnableTarget", &EnableWhenTold::EnableTarget);
    // Activate is reachable by name as well, which lets a caller pass by the delay of
    // EnableTarget.
    on("Activate", &EnableWhenTold::Activate);
    on("Deactivate", &EnableWhenTold::Deactivate);
}

void DisableSelfWhenTold::DisableSelf()
{
    if (delay > 0)
        callLater(
            delay, [this] { Deactivate(); }, "Deactivate");
    else
        Deactivate();
}

void DisableSelfWhenTold::receivers(Receivers& on)
{
    on("DisableSelf", &DisableSelfWhenTold::DisableSelf);
    on("Deactivate", &DisableSelfWhenTold::Deactivate);
}

void DisableSelfTimer::onEnable()
{
    // A call still pending from an earlier enabling would end this one too soon: with a time of 3,
    // enabled again after 2, the object would go 1 second later instead of 3.
    cancelCalls();
    callLater(time, [this] { object().setActive(false); });
}

void DisableOnAnyInput::ProcessInput()
{
    if (Input::touches() > 0) object().setActive(false);
}

void DisableOnGameState::Disable()
{
    // An object already inactive in the scene gets no delayed call, which could otherwise switch
    // it off after it had been shown again.
    if (!object().activeInScene() || disableWhenComplete == DisableWhenCompleteOptions::None) return;
    if (fadeTime > 0)
        callLater(
            fadeTime, [this] { DisableWhenComplete(); }, "DisableWhenComplete");
    else
        DisableWhenComplete();
}

void DisableOnGameState::DisableWhenComplete()
{
    if (disableWhenComplete == DisableWhenCompleteOptions::Self) object().setActive(false);
    // The parent is looked up when the fade time is over, not when Disable was called, and a root
    // object has none.
    if (disableWhenComplete == DisableWhenCompleteOptions::Parent && object().parent())
        object().parent()->setActive(false);
}

void DisableOnNotification::onCreate()
{
    const bool first = notification == NotificationType::OnMachinesRepositioned;
    // Every other notification value registers for OnReelsInitialized. Both names lead to Disable
    // in receivers, so only the registration decides which one counts.
    NotificationCenter::DefaultCenter().AddObserver(*this,
                                                    first ? "OnMachinesRepositioned" : "OnReelsInitialized");
}

void DisableOnNotification::receivers(Receivers& on)
{
    on("OnMachinesRepositioned", &DisableOnNotification::Disable);
    on("OnReelsInitialized", &DisableOnNotification::Disable);
}

void WaitForMiniGameComplete::onFirstFrame()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnMiniGameComplete");
}

void WaitForMiniGameComplete::OnMiniGameComplete()
{
    callLater(2.2f, [this] { object().setActive(false); });
}

// ---------------------------------------------------------------------------- by the player and the device

void HideByPlatform::onEnable()
{
    // The flag alone decides here; the platform isn't asked.
    if (hideOnAndroid) object().setActive(false);
}

void EnableComponentBasedOnPlatform::apply(bool enabled)
{
    if (foundPlatform)
        logWarning("EnableComponentBasedOnPlatform: Warning - Found more than one platform. This should not "
                   "happen...");
    // Set after the check, so a first call is silent. A second one warns but still applies its
    // state, and the last call wins.
    foundPlatform = true;
    for (const auto& component : components)
        if (component) component->setEnabled(enabled);
}

void EnableComponentBasedOnPlatform::onCreate() { apply(onAndroid); }
