/*
 * A message finds the one toast or has it copied from its template, then runs through fading in,
 * waiting and fading out. All of these are routines of the same component, and starting a fade
 * stops the others, so a new message or a tap takes over from whatever was running. The second
 * half is the button that makes the panel's tab invisible, which reports its state through the
 * toast.
 */
#include "debug/message_display.h"

#include "debug/panel/options_panel.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "presentation/kit/buttons.h"

#include <algorithm>

namespace {
void build(SceneObject& root)
{
    auto& canvas = root.add<Canvas>();
    canvas.sortingLayer = "Foreground";
    canvas.order = 2100;
    SceneObject& plate = addPicture(root, "panel/row", {top, {0, -330}, {940, 170}}).object();
    plate.setName("Message");
    // The component sits on the root, while the group that fades and is switched off sits on the
    // plate. Hiding the plate thus leaves the component active and able to run routines for the
    // next message.
    auto& toast = root.add<DebugMessageDisplay>();
    toast.canvasGroup = plate.add<CanvasGroup>();
    toast.textMessage = addWords(plate, "", 40);
    toast.textMessage->transform().fillParent(36, 14, 36, 14);
    plate.add<Button>().clicked.add(toast, &DebugMessageDisplay::OnClick);
    plate.setActive(false);
}
const Template display{"prefabs/DebugMessageDisplay", build};
}

void DebugMessageDisplay::SelfInstantiate()
{
    if (Instance()) return;
    if (const Template* made = Template::find("prefabs/DebugMessageDisplay"))
        made->copy();
    else
        logError("Could not load UI/Prefabs/DebugMessageDisplay.prefab");
}

void DebugMessageDisplay::DisplayMessage(const std::string& text, float displayTime)
{
    SelfInstantiate();
    // Asked again, because the template may be missing; the message is then dropped after the
    // logged error.
    if (auto toast = Instance()) toast->ShowMessage(text, displayTime);
}

void DebugMessageDisplay::ShowMessage(const std::string& text, float displayTime)
{
    textMessage->setText(text);
    canvasGroup->object().setActive(true);
    // The fade must come before the wait: it stops all routines, and a wait started earlier would
    // end with them, leaving the toast up. The display time includes fading in, so a toast of 3
    // seconds starts to fade at 3 and is gone at about 3.25.
    FadeCanvas(0, 1, fadeTime);
    startRoutine(WaitAndHide(displayTime));
}

void DebugMessageDisplay::FadeCanvas(float from, float to, float duration)
{
    stopAllRoutines();
    startRoutine(FadeCanvasCoroutine(from, to, duration));
}

Routine DebugMessageDisplay::FadeCanvasCoroutine(float from, float to, float duration)
{
    for (float t = 0; t < 1;) {
        // With a duration of 0.25 and frames of 0.05 seconds, t grows by 0.2 a frame. The last
        // step may pass 1, so it is capped below.
        t += Time::delta() / duration;
        canvasGroup->setAlpha(from + (to - from) * std::min(t, 1.f));
        co_await nextFrame();
    }
    canvasGroup->setAlpha(to);
    // Only a fade to nothing switches the plate off, so that an invisible toast doesn't catch
    // taps.
    if (to < 0.01f) canvasGroup->object().setActive(false);
}

Routine DebugMessageDisplay::WaitAndHide(float displayTime)
{
    co_await seconds(displayTime);
    // This stops all routines, the present one included, so nothing should be placed after it.
    HideMessage();
}

void HideFBGDebug::onCreate()
{
    button = object().get<Button>();
    strikeThrough->setOpacity(0);
    button->clicked.add(*this, &HideFBGDebug::OnClick);
}

void HideFBGDebug::onEnable()
{
    if (hidden) OnClick();
}

void HideFBGDebug::OnClick()
{
    opacityTo(*strikeThrough, hidden ? 1 : 0, 0.2f).realTime();
    ToggleHideButton("");
}

void HideFBGDebug::ToggleHideButton(const std::string& msg)
{
    hidden = !hidden;
    // The tab becomes transparent but stays active, which is why a double tap there still works.
    // Without a panel there is no tab, and just the flag and the message change.
    if (SceneObject* trigger = findByTag(OptionsPanel::triggerTag))
        trigger->get<Image>()->setOpacity(hidden ? 0 : 1);
    if (!msg.empty()) DebugMessageDisplay::DisplayMessage(msg, 1);
    DebugMessageDisplay::DisplayMessage(hidden ? "The Brassfinch debug tab will now be <b>hidden</b>.\n"
                                                 "(You can still double-tap the area to open the debug panel)"
                                               : "The Brassfinch debug tab will be <b>visible</b>",
                                        3);
}

HideFBGDebug& addHideButton(SceneObject& parent, Place place)
{
    KitButton& button = addRoundButton(parent, "eye", place);
    button.object().setName("HideTab");
    Image& line = addPicture(button.object(), "panel/divider", {middle, {}, {90, 8}});
    line.transform().setAngle(45);
    HideFBGDebug* control = nullptr;
    // onCreate uses strikeThrough at once, so the reference has to be in place before that hook
    // runs. Adding the component and setting its field in one block sees to that.
    buildTogether([&] {
        control = &button.object().add<HideFBGDebug>();
        control->strikeThrough = line;
    });
    return *control;
}
