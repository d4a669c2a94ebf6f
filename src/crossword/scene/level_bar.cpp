#include "crossword/scene/level_bar.h"

#include "crossword/main_controller.h"
#include "levels/windows/popup_buttons.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/buttons.h"

void addLevelBar(SceneObject& canvas)
{
    auto& bar = addFilling(canvas, "Level Bar");
    auto& controller = bar.add<MainController>();
    SceneObject& menu = addRoundButton(bar, "menu", {topLeft, {40, -40}}).object();
    menu.add<LVConnectionlessPopupButton>().ConnectionlessType = LVConnectionlessType::MENU;
    auto& name = addPlate(bar, "", 50, {top, {0, -52}, {380, 84}});
    controller.levelNameText = name;
    controller.levelNameGroup = name.object().parent();
    auto& hard = addWords(bar, {"hard_upper", "HARD"}, 34, palette().accent, {top, {0, -140}, {300, 44}});
    controller.levelLabel_hard = hard.object();
    addCoinCounter(bar);
}
