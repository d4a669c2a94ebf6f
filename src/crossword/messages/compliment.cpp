/*
 * Shows one random word of praise through an animator. ShowRandom() picks a localized text and
 * fires "show"; the start of a drag reaches leave() as a notification and fires "hide". No flag is
 * kept: the animator's state alone tells whether a word is still on its way.
 */
#include "crossword/messages/compliment.h"

#include "core/notification_center.h"
#include "crossword/wheel/text_preview.h"
#include "engine/base/random.h"
#include "engine/draw/text/text.h"
#include "engine/motion/animator.h"
#include "presentation/localization/localization.h"

void LVCompliment::onCreate()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, TextPreview::ON_DRAG_BEGIN);
}

void LVCompliment::receivers(Receivers& on) { on(TextPreview::ON_DRAG_BEGIN, &LVCompliment::leave); }

void LVCompliment::leave()
{
    if (anim) anim->fire("hide");
}

// Without an animator only IsEnabled counts. With one, any state but "Idle" refuses, so a word
// that is still hiding blocks the next one too.
bool LVCompliment::IsAvailable2Show() const { return IsEnabled && (!anim || anim->current() == "Idle"); }

void LVCompliment::ShowRandom()
{
    static constexpr const char* praise[][2] = {{"amazing_upper_ex", "AMAZING!"},
                                                {"fantastic_upper_ex", "FANTASTIC!"},
                                                {"sweet_upper_ex", "SWEET!"},
                                                {"whoa_upper_ex", "WHOA!"},
                                                {"incredible_upper_ex", "INCREDIBLE!"},
                                                {"spectacular_upper_ex", "SPECTACULAR!"},
                                                {"wow_upper_ex", "WOW!"},
                                                {"super_upper_ex", "SUPER!"},
                                                {"great_upper_ex", "GREAT!"},
                                                {"awesome_upper_ex", "AWESOME!"}};
    if (!IsAvailable2Show()) return;
    // The 10 is the number of rows in praise, written by hand; change both together.
    const auto& [key, text] = praise[sharedRandom().range(0, 10)];
    displayText->setText(Localization::Localize(key, text));
    if (anim) anim->fire("show");
}
