/*
 * Lays out the upper edge of a level and puts the controller on the bar itself. The mode being
 * played picks the controller; the bar then hands it the name, its plate and the mark for hard
 * levels, which it works on later. Last, the children of the bar are told to come and go with the
 * level, most of them with a delay.
 */
#include "crossword/scene/level_bar.h"

#include "crossword/animated_transition_ui_element.h"
#include "crossword/main_controller.h"
#include "daily/board/daily_main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "events/golden_apples/apple_views.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "events/speed_challenge/speed_main_controller.h"
#include "levels/windows/popup_buttons.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/buttons.h"

static MainController& addController(SceneObject& bar)
{
    // The daily challenge is asked first and would win if both modes were on. Just the ordinary
    // controller gets its apple counter here; the challenges have their own functions to set them
    // up.
    if (LVDailyChallengeManager::PlayingChallenge()) return addDailyController(bar);
    if (SpeedChallengeHandler::PlayingSpeedChallenge()) return addSpeedController(bar);
    auto& controller = bar.add<MainController>();
    controller.goldenApplesGroup = addAppleCounter(bar, {topLeft, {162, -52}, {176, 84}}).object();
    return controller;
}

void addLevelBar(SceneObject& canvas)
{
    auto& bar = addFilling(canvas, "Level Bar");
    bar.transform().fillParent(0, 10, 0, 0);
    auto& controller = addController(bar);
    SceneObject& menu = addRoundButton(bar, "menu", {topLeft, {40, -40}}).object();
    menu.add<LVConnectionlessPopupButton>().ConnectionlessType = LVConnectionlessType::MENU;
    auto& name = addPlate(bar, "", 50, {top, {0, -52}, {356, 84}});
    controller.levelNameText = name;
    // The plate is the parent of the text, so the controller can treat the name and its background
    // as one.
    controller.levelNameGroup = name.object().parent();
    // A mark on the lower edge of the name.
    auto& hard = addPicture(bar, "shape/pill", {top, {0, -112}, {150, 46}});
    hard.takesInput = false;
    hard.setColor(palette().accent);
    addWords(hard.object(), {"hard_upper", "HARD"}, 30, palette().on, {middle, {}, {120, 40}});
    controller.levelLabel_hard = hard.object();
    addCoinCounter(bar, {topRight, {-48, -50}, {}}); // just where windows show theirs
    // Gives every child the long stay first; the three calls below then set menu, name and mark
    // back to the default. Run the other way round, the loop would undo them. A child added after
    // the loop would get neither.
    for (SceneObject* element : bar.children()) comeAndGoWithLevel(*element, afterRewards);
    comeAndGoWithLevel(menu);
    comeAndGoWithLevel(*controller.levelNameGroup);
    comeAndGoWithLevel(hard.object());
}
