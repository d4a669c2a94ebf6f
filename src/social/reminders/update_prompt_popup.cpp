/*
 * Shows the update prompt, whose Update button opens the store address and whose close button is
 * there only if the update can wait. Setup has to follow the creation of the window, as it
 * supplies the address and decides on the close button.
 */
#include "social/reminders/update_prompt_popup.h"

#include "engine/device/device.h"
#include "presentation/windows/window_template.h"

void LVUpdatePromptPopup::onCreate()
{
    update_button->clicked.add(*this, &LVUpdatePromptPopup::OnClick_update);
    close_button->clicked.add(*this, &LVUpdatePromptPopup::OnClick_close);
}

void LVUpdatePromptPopup::Setup(const std::string& url, bool mustUpdate)
{
    current_url = url;
    close_button->object().setActive(!mustUpdate);
}

// Leaves the window open, so a forced prompt is still there when the player comes back without
// updating.
void LVUpdatePromptPopup::OnClick_update() { openAddress(current_url); }

void LVUpdatePromptPopup::OnClick_close() { FBGWindow::CloseWindow(object()); }

static void buildUpdate(SceneObject& window, LVUpdatePromptPopup& popup)
{
    Card card = addCard(window, {"update_upper", "UPDATE"});
    popup.close_button = card.close;
    addIcon(addArea(card, "Picture", {middle, {}, {200, 180}}), "download", 170, palette().accent);
    addParagraph(
        card, {"update_explanation", "A new version of the game is available. Update now to keep playing."},
        48);
    popup.update_button = addButton(card, {"update_upper", "UPDATE"});
}

static const WindowTemplate<LVUpdatePromptPopup> update{
    buildUpdate, [](LVUpdatePromptPopup& popup) { popup.Setup("https://lorvane.example", false); }};
