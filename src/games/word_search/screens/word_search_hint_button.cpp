#include "games/word_search/screens/word_search_hint_button.h"

#include "core/company_devices.h"
#include "engine/ui/input.h"
#include "games/word_search/word_search_controller.h"
#include "presentation/kit/buttons.h"
#include "presentation/windows/window_manager.h"
#include "social/advertising/ads.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

namespace WordSearch {

void WordSearchHintButton::OnHintClick()
{
    const auto controller = WordSearchController::Instance();
    if (!controller || !controller->IsBoardActive())
        return;
    if (CompanyDevices::Instance().CompanyDevice() && Input::held(Key::Shift)) {
        controller->HighlightWordDebugCheat(false, false);
        return;
    }
    if (!CanPurchase()) {
        OpenStore();
        return;
    }
    if (controller->GiveHint(0, "", false))
        DeductCoins();
    TrackerManager::Instance().track(Events::HINT_USED);
}

void WordSearchHintButton::onFrame()
{
    if (hintDiscountDisplayOnly || !Input::pressed(Key::Space))
        return;
    const auto windows = LVWindowManager::Instance();
    if (hintButton->answers() && !(windows && windows->HasQueuedWindows()))
        OnHintClick();
}

WordSearchHintButton& addHintButton(SceneObject& screen, Button& storeButton)
{
    SceneObject& corner = addArea(screen, "Hint", {bottomRight, {-40, 40}, {190, 220}});
    Text& price = addPlate(corner, "", 36, {bottom, {}, {160, 62}});
    price.transform().fillParent(52, 4, 12, 4);
    addPicture(*price.object().parent(), "coin", {leftEdge, {10, 0}, {46, 46}}).takesInput = false;
    KitButton& button = addRoundButton(corner, "hint", {top, {}, {150, 150}}, true);
    auto& hint = button.object().add<WordSearchHintButton>();
    hint.hintPriceText = price;
    hint.storeButton = storeButton;
    if (auto* ads = AdsUIController::Instance())
        ads->HintButtonGroup = button.object(); // what the first free hint points at
    return hint;
}

} // namespace WordSearch
