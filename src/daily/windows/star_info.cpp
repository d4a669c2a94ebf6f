/*
 * Builds the popup that explains stars, a card with three stars and a paragraph, and closes it
 * when its button is clicked.
 */
#include "daily/windows/star_info.h"

#include "presentation/windows/window_template.h"

void LVStarInfoDisplay::onCreate() { closeButton->clicked.add(*this, &LVStarInfoDisplay::Disable); }

void LVStarInfoDisplay::Disable() { FBGWindow::CloseWindow(object()); }

static void buildStars(SceneObject& window, LVStarInfoDisplay& display)
{
    Card card = addCard(window, {"stars_upper", "STARS"});
    // onCreate adds its handler to this button, so it has to be set before onCreate runs.
    display.closeButton = card.close;
    SceneObject& row = addRow(card, 220, 16);
    for (const float size : {150.f, 210.f, 150.f})
        addPicture(row, "picture/star", {middle, {}, {size, size}});
    addParagraph(
        card,
        {"stars_explanation",
         "You earn stars in the daily challenges. The more you have, the more friends join your zoo."},
        48);
}

static const WindowTemplate<LVStarInfoDisplay> stars{buildStars, [](LVStarInfoDisplay&) {}};
