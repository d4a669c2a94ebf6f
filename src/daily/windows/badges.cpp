/*
 * Shows three medals that compare the month's finished challenges with what each medal needs.
 * addBadges builds them and links them to each other; each time a medal is enabled it counts again
 * and picks its look. A tap closes the other medals' tips, opens its own and sets a timer that
 * closes it.
 */
#include "daily/windows/badges.h"

#include "app/app.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "engine/ui/selectable.h"
#include "player/economy/game_econ.h"
#include "presentation/kit/pieces.h"

using Display = LVDailyChallengeBadgeDisplay;

static const char* const endOfTip = "end of tip";
static constexpr float tipTime = 4; // seconds

void Display::onCreate() { badgeButton->clicked.add(*this, &Display::OnBadgeClick); }

void Display::onEnable()
{
    const auto manager = LVDailyChallengeManager::Instance();
    const int done = manager ? manager->GetTotalChallengesAchievedForMonth(true, true) : 0;
    // badgeIndex picks the requirement, so the economy needs an entry for 0, 1 and 2.
    const int needed = App::getGameEcon().challengeBadgeReqs[static_cast<size_t>(badgeIndex)];
    toolTipProgress->setText(formatText("{0}/{1}", done, needed));
    if (done < needed && lockedSprite)
        badgeImage->setPicture(lockedSprite.get());
    else
        badgeImage->setColor(done < needed ? grayColor : Color::white());
}

void Display::OnBadgeClick()
{
    for (const auto& other : otherBadges) other->CloseToolTip();
    // A second tap restarts the time: tapped at 0 and 3 seconds, the tip closes at 7 and not at 4.
    cancelCalls(endOfTip);
    toolTip->setActive(true);
    popIn(*toolTip);
    callLater(
        tipTime, [this] { CloseToolTip(); }, endOfTip);
}

void Display::CloseToolTip()
{
    cancelCalls(endOfTip);
    toolTip->setActive(false);
}

void addBadges(SceneObject& row)
{
    std::vector<Display*> badges;
    for (int i = 0; i < 3; i++) {
        SceneObject& object = addArea(row, "Badge " + toText(i + 1), {middle, {}, {130, 140}});
        auto& badge = object.add<Display>();
        badges.push_back(&badge);
        badge.badgeIndex = i;
        // The pictures count down while the index counts up: badge 0 gets medal_3 and badge 2 gets
        // medal_1.
        badge.lockedSprite = skin("picture/medal_" + toText(3 - i) + "_locked");
        badge.badgeImage = addPicture(object, "picture/medal_" + toText(3 - i), {middle, {}, {130, 140}});
        badge.badgeImage->keepAspect = true;
        auto& button = object.add<Button>();
        button.target = badge.badgeImage;
        button.transition = Selectable::Transition::None;
        badge.badgeButton = button;
        badge.toolTipProgress = addBubble(object, "", {top, {0, -10}, {190, 92}});
        badge.toolTip = badge.toolTipProgress->object().parent();
        badge.toolTip->setActive(false);
    }
    // This needs a second pass, since a badge can be linked to the others once all of them exist.
    for (Display* badge : badges)
        for (Display* other : badges)
            if (other != badge) badge->otherBadges.emplace_back(other);
}
