/*
 * Shows the request to recommend the game and keeps the two values that control how often it
 * comes: the count of showings and the date of the last one. Both are in the preferences and so
 * outlast a restart. The invite manager reads them before it opens the window and updates them
 * afterwards.
 */
#include "social/invites/recommend_popup.h"

#include "core/stored_date.h"
#include "engine/storage/preferences.h"
#include "presentation/windows/window_template.h"
#include "social/network/sharing.h"

int LVRecommendPopup::ShownTimes()
{
    return preferences().getInt(RF_SHOWN_TIMES_KEY, DEFAULT_RF_SHOWN_TIMES);
}

void LVRecommendPopup::setShownTimes(int times) { preferences().setInt(RF_SHOWN_TIMES_KEY, times); }

// Gives nothing if the stored text is no date. A date that putDateRight had to correct is stored
// again at once.
std::optional<DateTime> LVRecommendPopup::LastShownDate()
{
    auto shown = DateTime::parse(preferences().getText(RF_LAST_SHOWN_DATE_KEY));
    if (shown && putDateRight(*shown)) setLastShownDate(*shown);
    return shown;
}

void LVRecommendPopup::setLastShownDate(DateTime date)
{
    preferences().setText(RF_LAST_SHOWN_DATE_KEY, shortDateText(date));
}

// At a count of -1 the invite manager doesn't look at the date, so the next check may show the
// window straight away.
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
    share.clicked.add(popup, [&popup] {
        LVScreenshotter::ShareDefault();
        FBGWindow::CloseWindow(popup.object());
    });
}

static const WindowTemplate<LVRecommendPopup> recommendation{buildRecommendation, [](LVRecommendPopup&) {}};
