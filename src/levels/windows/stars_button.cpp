/*
 * Lets a plate take input and gives it a button without a visual transition, plus the component
 * that opens the stars window.
 */
#include "levels/windows/stars_button.h"

#include "engine/draw/image.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/selectable.h"
#include "levels/windows/popup_buttons.h"

void explainStarsByClick(SceneObject& plate)
{
    plate.get<Image>()->takesInput = true;
    plate.add<Button>().transition = Selectable::Transition::None;
    plate.add<LVConnectionlessPopupButton>().ConnectionlessType = LVConnectionlessType::STARS;
}
