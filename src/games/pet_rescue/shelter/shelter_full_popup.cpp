#include "games/pet_rescue/shelter/shelter_full_popup.h"

#include "games/pet_rescue/oakumbry_controller.h"
#include "presentation/windows/window_template.h"

namespace Oakumbry {

void OKBShelterFullPopup::OnCloseButtonClicked()
{
    OakumbryController::Instance()->currentGame().EndLevel();
    object().setActive(false);
}

static void build(SceneObject& window, OKBShelterFullPopup& popup)
{
    Card card = addCard(window, {"okb_full_upper", "SHELTER FULL"});
    card.close->clicked.add(popup, &OKBShelterFullPopup::OnCloseButtonClicked);
    addParagraph(card, {"okb_full_text", "There is no room for another pet."});
}
static const WindowTemplate<OKBShelterFullPopup> full{build};

} // namespace Oakumbry
