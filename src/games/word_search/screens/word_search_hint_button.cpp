/*
 * Turns a click or the space bar into one hint on the active board. Both end in OnHintClick, whose
 * checks run in a fixed order: no active board stops it, then Shift on a company device highlights
 * a word instead, then a player who can't pay goes to the store. Only what gets past all three is
 * sold.
 */
#include "games/word_search/screens/word_search_hint_button.h"

#include "core/company_devices.h"
#include "crossword/hints/hint_pieces.h"
#include "engine/ui/input.h"
#include "games/word_search/play/word_search_controller.h"
#include "social/advertising/ads.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

namespace WordSearch {

void WordSearchHintButton::OnHintClick()
{
    const auto controller = WordSearchController::Instance();
    if (!controller || !controller->IsBoardActive()) return;
    if (CompanyDevices::Instance().CompanyDevice() && Input::held(Key::Shift)) {
        controller->HighlightWordDebugCheat(false, false);
        return;
    }
    if (!CanPurchase()) {
        OpenStore();
        return;
    }
    // The lambda captures the local controller by reference, so sell must run it before this
    // method returns.
    sell([&] { return controller->GiveHint(0, "", false); });
    TrackerManager::Instance().track(Events::HINT_USED);
}

void WordSearchHintButton::onFrame()
{
    if (pressedBy(Key::Space)) OnHintClick();
}

WordSearchHintButton& addHintButton(SceneObject& screen, Button& storeButton)
{
    const HintCorner corner = addHintCorner(screen, "Hint", "hint", {bottomRight, {-20, 40}, {}});
    auto& hint = corner.button.object().add<WordSearchHintButton>();
    hint.hintPriceText = corner.price;
    hint.storeButton = storeButton;
    AdsUIController::Instance()->HintButtonGroup =
        corner.button.object(); // what the first free hint points at
    return hint;
}

} // namespace WordSearch
