/*
 * Holds three small windows: one that asks the player to recommend the game, one that offers a new
 * version, and one that explains stars. Each has a build function that makes its card and a static
 * template that names this function for the window type. The recommendation also keeps in the
 * preferences how often and when it was shown, through static methods that need no open window.
 */
#include "levels/windows/small_popups.h"

#include "core/date_time_cheat.h"
#include "engine/device/device.h"
#include "engine/storage/preferences.h"
#include "presentation/windows/window_template.h"
#include "social/network/sharing.h"

// ------------------------------------------------------------------------------------------ recommendation

int LVRecommendPopup::ShownTimes()
{
    // Falls back to the default count as long as nothing is stored.
    return preferences().getInt(RF_SHOWN_TIMES_KEY, DEFAULT_RF_SHOWN_TIMES);
}

void LVRecommendPopup::setShownTimes(int times) { preferences().setInt(RF_SHOWN_TIMES_KEY, times); }

std::optional<DateTime> LVRecommendPopup::LastShownDate()
{
    // Gives an empty optional if the stored text is no date, so callers must test it.
    return DateTime::parse(preferences().getText(RF_LAST_SHOWN_DATE_KEY));
}

void LVRecommendPopup::setLastShownDate(DateTime date)
{
    // The text written here has to stay readable for DateTime::parse() in LastShownDate().
    preferences().setText(RF_LAST_SHOWN_DATE_KEY, shortDateText(date));
}

// The date is not cleared but set to the present, so any time counted from it starts anew.
void LVRecommendPopup::ResetRFLogic()
{
    setShownTimes(DEFAULT_RF_SHOWN_TIMES);
    setLastShownDate(DateTimeCheat::UtcNow());
}

static void buildRecommendation(SceneObject& window, LVRecommendPopup& popup)
{
    Card card = addWindowCard(window, {"recommend_upper", "ENJOYING IT?"});
    addPicture(card, "picture/heart", {middle, {}, {230, 230}});
    addParagraph(card,
                 {"recommend_explanation", "Games are more fun with friends. Tell them about this one!"}, 48);
    KitButton& share = addButton(card, {"share_upper", "SHARE"});
    share.setIcon("share");
    // Holds the popup by reference, so it must not run once the popup is gone.
    share.clicked.add(popup, [&popup] {
        LVScreenshotter::ShareDefault();
        FBGWindow::CloseWindow(popup.object());
    });
}
static const WindowTemplate<LVRecommendPopup> recommendation{buildRecommendation, [](LVRecommendPopup&) {}};

// --------------------------------------------------------------------------------------------- new version

void LVUpdatePromptPopup::onCreate()
{
    // Both buttons are used without a test, so buildUpdate() must have set them before.
    update_button->clicked.add(*this, &LVUpdatePromptPopup::OnClick_update);
    close_button->clicked.add(*this, &LVUpdatePromptPopup::OnClick_close);
}

// Keeps the address for the later click. A required update hides the close button, and as
// OnClick_update() doesn't close the window either, it then stays open.
void LVUpdatePromptPopup::Setup(const std::string& url, bool mustUpdate)
{
    current_url = url;
    close_button->object().setActive(!mustUpdate);
}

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
// The second function fills the window with an address and leaves it closable, as the update is
// not required there.
static const WindowTemplate<LVUpdatePromptPopup> update{
    buildUpdate, [](LVUpdatePromptPopup& popup) { popup.Setup("https://lorvane.example", false); }};

// --------------------------------------------------------------------------------------------------- stars

void LVStarInfoDisplay::onCreate() { closeButton->clicked.add(*this, &LVStarInfoDisplay::Disable); }

void LVStarInfoDisplay::Disable() { FBGWindow::CloseWindow(object()); }

static void buildStars(SceneObject& window, LVStarInfoDisplay& display)
{
    Card card = addCard(window, {"stars_upper", "STARS"});
    display.closeButton = card.close;
    SceneObject& row = addRow(card, 220, 16);
    // The middle star is the largest; its 210 still fit into the row's height of 220.
    for (const float size : {150.f, 210.f, 150.f})
        addPicture(row, "picture/star", {middle, {}, {size, size}});
    addParagraph(
        card,
        {"stars_explanation",
         "You earn stars in the daily challenges. The more you have, the more friends join your zoo."},
        48);
}
static const WindowTemplate<LVStarInfoDisplay> stars{buildStars, [](LVStarInfoDisplay&) {}};
