/*
 * Offers to jump ahead to a level that LVFTUXManager names, and carries the jump out. The text is
 * refreshed each time the popup is enabled, and the buttons are wired on the first frame.
 * Accepting stores the level with the player, asks the manager to skip, and closes the popup;
 * declining just closes it.
 */
#include "levels/tutorial/advanced_player_popup.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"

void LVAdvancedPlayerPopup::onEnable()
{
    if (const auto tutorial = LVFTUXManager::Instance()) offerLevel(tutorial->AdvancedPlayerLevelSkip());
}

void LVAdvancedPlayerPopup::offerLevel(int level)
{
    const std::string offer =
        Localization::Localize("advanced_player_explanation",
                               "Played games like this before? Skip the easy levels and jump to level {0}.");
    explanation->setText(formatText(offer, level));
}

void LVAdvancedPlayerPopup::onFirstFrame()
{
    CloseBtn->clicked.add(*this, &LVAdvancedPlayerPopup::Close);
    DeclineBtn->clicked.add(*this, &LVAdvancedPlayerPopup::Close);
    SkipBtn->clicked.add(*this, &LVAdvancedPlayerPopup::SkipLevels);
}

void LVAdvancedPlayerPopup::Close() { FBGWindow::CloseWindow(object()); }

void LVAdvancedPlayerPopup::SkipLevels()
{
    // A second tap while the window closes must not skip again.
    SkipBtn->setEnabled(false);
    auto tutorial = LVFTUXManager::Instance();
    // Asks the same method as the offer's text does, so that the player lands where the text said.
    const int level = tutorial->AdvancedPlayerLevelSkip();
    // Stored for later as well: ReviewPromptLevel counts from this level to put off the request
    // for a rating.
    App::Player()->Properties().AdvancedSkipLevel = level;
    App::Player()->Properties().Save(true);
    tutorial->SkipToLevel(level);
    Close();
}

static void build(SceneObject& window, LVAdvancedPlayerPopup& popup)
{
    Card card = addCard(window, {"advanced_player_upper", "TOO EASY?"});
    popup.CloseBtn = card.close;
    addPicture(card, "picture/crown", {middle, {}, {230, 230}});
    popup.explanation = addParagraph(card, "", 50);
    // There is no way back from a skip, so that isn't the button which invites the finger.
    popup.DeclineBtn = addButton(card, {"no_thanks_upper", "NO THANKS"});
    popup.SkipBtn = addButton(card, {"advanced_player_skip_upper", "SKIP AHEAD"}, ButtonKind::Secondary);
}
static const WindowTemplate<LVAdvancedPlayerPopup> offer{
    build, [](LVAdvancedPlayerPopup& popup) { popup.offerLevel(56); }};
