/*
 * Fades a message in for 0.3 s, holds it for 3.5 s and fades it out, each step started by the end
 * of the one before; showing stays true throughout.
 */
#include "crossword/messages/gameplay_message.h"

#include "core/util/timers.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"

void LVGameplayMessage::onFirstFrame()
{
    // A message may come before the first frame. Hiding the group then would blank it while
    // showing still turns others away.
    if (showing) return;
    message_canvas_group->setAlpha(0);
    message_group->setActive(false);
}

bool LVGameplayMessage::ShowMessage(const std::string& message)
{
    if (showing) return false;
    showing = true;
    message_text->setText(message);
    message_group->setActive(true);
    message_canvas_group->setAlpha(0);
    fadeTo(1, [this] {
        Timer::Schedule(*this, 3.5f, [this] {
            fadeTo(0, [this] {
                message_group->setActive(false);
                showing = false;
            });
        });
    });
    return true;
}

void LVGameplayMessage::fadeTo(float alpha, std::function<void()> then)
{
    CanvasGroup* group = message_canvas_group.get();
    ::fadeTo(*group, alpha, 0.3f).onComplete(std::move(then));
}
