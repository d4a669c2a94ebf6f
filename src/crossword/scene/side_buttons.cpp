/*
 * Places the buttons at both sides of the wheel and makes several of them. A feature asks
 * addSlot() for a slot and may fill it or leave it empty; onLateFrame() then stacks the slots from
 * the lower corners up, counting only those with a button. Positions are worked out anew each
 * frame, so a button that appears or goes lets the others move up or down.
 */
#include "crossword/scene/side_buttons.h"

#include "crossword/animated_transition_ui_element.h"
#include "crossword/main_controller.h"
#include "levels/toggle_by_player_level.h"
#include "levels/tutorial/ftux_manager.h"
#include "levels/windows/popup_buttons.h"
#include "presentation/kit/side_button.h"
#include "presentation/widgets/networked_button.h"
#include "social/advertising/ads.h"
#include "social/network/sharing.h"

#include <algorithm>

// Their middles, from the lower corner: two for hints and three for smaller buttons, with equal gaps between
// a button and the plate above it. The last one lies under the wheel.
static constexpr Vec2 sidePlaces[] = {{105, 156}, {105, 378}, {105, 586}, {105, 780}, {105, 974}, {280, 144}};

SideSlots& addSideSlots(SceneObject& game) { return addFilling(game, "Side Buttons").add<SideSlots>(); }

SceneObject& SideSlots::addSlot(Side side)
{
    SceneObject& slot = addArea(object(), "Slot");
    slot.moveToBack(); // what a button opens above itself lies over those that stand there
    comeAndGoWithLevel(slot);
    slots[side].emplace_back(slot);
    return slot;
}

// Left and Right are placed before Emptier, whose choice depends on both counts. Within a list,
// the slot added first lies lowest.
void SideSlots::onLateFrame()
{
    size_t taken[2] = {};
    for (const Side wish : {Left, Right, Emptier})
        for (const Ref<SceneObject>& slot : slots[wish]) {
            // A tie goes to the right. With five buttons on the left and four on the right, three
            // Emptier slots with buttons go right (5 and 5), right again (5 and 6), then left.
            const Side side = wish != Emptier ? wish : taken[Left] < taken[Right] ? Left : Right;
            // Past the sixth place, slots share the last one instead of reading beyond the array.
            const Vec2 place = sidePlaces[std::min(taken[side], std::size(sidePlaces) - 1)];
            // Places are measured from the left corner; for the right one x changes sign, so {105,
            // 378} becomes {-105, 378}.
            const Vec2 mirrored{side == Left ? place.x : -place.x, place.y};
            // No x in the table is 0, so a change of side always shows as a different position,
            // and a slot that stays put isn't placed again.
            if (slot->transform().anchoredPosition() != mirrored)
                slot->transform().place(side == Left ? bottomLeft : bottomRight, mirrored, {});
            // An empty slot takes no place: the next one lands on the same spot. That is why the
            // functions below may return without adding anything.
            if (slot->getBelow<Button>()) taken[side]++;
        }
}

static SceneObject& addSideButton(SceneObject& slot, const char* icon, LVConnectionlessType opens)
{
    SceneObject& button = addRoundButton(slot, icon).object();
    button.add<LVConnectionlessPopupButton>().ConnectionlessType = opens;
    return button;
}

void addHowToPlayButton(SceneObject& slot, MainController& level)
{
    if (LVFTUXManager::CanShow()) return;
    SceneObject& button = addSideButton(slot, "help", LVConnectionlessType::HOW_TO_PLAY);
    auto& untilGoals = button.add<ToggleEnabledByPlayerLevel>();
    // Both switches are off so that the component doesn't act by itself.
    untilGoals.enableAtLevel = untilGoals.start = false; // the level's controller tells it when
    level.howToPlayButton = untilGoals;
}

void addFreeCoinsButton(SceneObject& slot)
{
    SceneObject& button = addSideButton(slot, "video", LVConnectionlessType::FREE_HINT);
    button.setName("Free Coins");
    addPicture(button, "coin", {topRight, {10, 10}, {46, 46}}).takesInput = false;
    AdsUIController& ads = *AdsUIController::Instance();
    // The button is handed over first, as the toggle that follows is to act on it. Instance() is
    // used without a test, so the controller has to exist before the buttons are made.
    ads.incentivizedButton = button;
    ads.ToggleIncentivizedButton();
}

void addShareButton(SceneObject& slot)
{
    // While the tutorial can show, the slot stays empty and the other buttons close up.
    if (LVFTUXManager::CanShow()) return;
    auto& button =
        addNetworkedButton(slot, "", ButtonKind::Secondary, {middle, {}, {sideButtonSize, sideButtonSize}});
    makeRound(button);
    button.setIcon("share");
    button.object().setName("Share");
    button.object().add<LVScreenshotButton>();
}

void addRemoveAdsButton(SceneObject& slot)
{
    SceneObject& button = addSideButton(slot, "no_ads", LVConnectionlessType::ADS_CONTROL);
    AdsUIController& ads = *AdsUIController::Instance();
    ads.removeAdsButton = button;
    ads.ToggleIncentivizedButton();
}
