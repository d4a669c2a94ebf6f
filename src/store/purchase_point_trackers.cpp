/*
 * Both components connect a button's click to noting their purchase point, one on creation and one
 * on the first frame; only the first logs a missing button.
 */
#include "store/purchase_point_trackers.h"

#include "engine/base/log.h"

void PurchasePointTracker::onCreate()
{
    if (auto* button = object().get<Button>())
        button->clicked.add(*this, &PurchasePointTracker::OnClick);
    else
        logWarning("PurchasePointTracker: No ugui button found.", this);
}

void UGUIPurchasePointButtonTracker::onFirstFrame()
{
    button = object().get<Button>();
    if (button) button->clicked.add(*this, &UGUIPurchasePointButtonTracker::OnButtonClick);
}
