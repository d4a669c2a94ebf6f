/*
 * Passes on clicks, enabling and disabling as notifications, messages or direct calls, and changes
 * a camera depth, a text colour or layers. Notifications go by name through the shared
 * `NotificationCenter`, while messages go to one referenced object. What is posted or sent is set
 * by the components' public fields.
 */
#include "presentation/behaviours/telling.h"

#include "core/company_devices.h"
#include "core/notification_center.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/selectable.h"

// ------------------------------------------------------------------------------------------------- telling

void OnClickDispatchNotification::onFirstFrame()
{
    if (auto* button = object().get<Button>())
        button->clicked.add(*this, &OnClickDispatchNotification::OnClick);
}

void OnClickDispatchNotification::OnClick()
{
    NotificationCenter::DefaultCenter().PostNotification(this, notificationName);
}

void OnDisableSendNotification::onEnable()
{
    // Uses the same name as `onDisable`, so a listener can't tell by the name which of the two
    // happened.
    if (doOnEnable) NotificationCenter::DefaultCenter().PostNotification(this, notification);
}

void OnDisableSendNotification::onDisable()
{
    NotificationCenter::DefaultCenter().PostNotification(this, notification);
}

void OnDisableSendMessage::onDisable()
{
    logLine("MESSAGE SENT");
    if (go) go->send(function);
}

void OnEnableSendMessage::onEnable()
{
    if (go) go->send(function);
}

void SendOnEnable::onEnable()
{
    for (const auto& other : sendOnEnableTo) {
        if (!other || !other->activeInScene()) continue;
        const auto components = other->components();
        // Leaves itself out, because with its own object in the list it would otherwise call
        // itself without end.
        for (Component* component : components)
            if (component != this) component->onEnable();
    }
}

void OnEnableChangeCameraDepth::onEnable()
{
    if (auto* camera = object().getAbove<Camera>()) {
        // Saved anew at each enabling, so what comes back later is the depth that held just before
        // the override.
        cachedValue = camera->depth;
        camera->depth = depthValue;
    }
}

void OnEnableChangeCameraDepth::onDisable()
{
    if (auto* camera = object().getAbove<Camera>()) camera->depth = cachedValue;
}

void OnToggleChangeTextColor::changeTextColorOnToggle()
{
    const auto* toggle = object().get<Toggle>();
    if (labelColor && toggle) labelColor->setColor(toggle->isOn() ? enabledTextColor : disabledTextColor);
}

void Toggle3D::onFrame()
{
    if (!Input::pressed(Key::Space) || !CompanyDevices::Instance().CompanyDevice()) return;
    in3d = !in3d;
    // The way back leads to the layer "Default", whatever layer an object was on before.
    for (const auto& moved : objects)
        if (moved) moved->setLayer(in3d ? layer : "Default");
}
