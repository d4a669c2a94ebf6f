/*
 * Declares the popup's faces, their widgets and the steps between them. The scene template fills
 * the public references as it builds the popup, and a face is chosen only at the first frame, when
 * Init asks for the ticket's state. Whoever opens the popup sets onCloseAction, without which
 * closing does nothing.
 */
#pragma once

#include "core/mono_singleton.h"
#include "presentation/kit/buttons.h"
#include "presentation/widgets/networked_button.h"

#include <functional>
#include <string>
#include <vector>

class GridCoinCollectAnimationInstantiator;
class LVMessagePopup;

// The subscription's popup, in one of three states: the golden ticket can be bought, today's coins can be
// taken, or it tells when the next ones come; then a page explains it.
class LVSubscriptionPopup : public MonoSingleton<LVSubscriptionPopup> {
public:
    Ref<LVMessagePopup> localMessagePopup;
    Ref<SceneObject> promoObject;
    Ref<Button> promoCloseButton;
    Ref<UGUINetworkedButton> promoPurchaseButton;
    Ref<Text> promoPurchaseCostText, promoDescText, secondaryDescText, promoDailyCoins;
    Ref<SceneObject> collectObject;
    Ref<Text> coinCollectAmountText;
    Ref<UGUINetworkedButton> collectButton;
    Ref<GridCoinCollectAnimationInstantiator> collectCoinCollector;
    Ref<SceneObject> statusObject;
    Ref<Text> statusText, statusCoinTimer;
    Ref<Button> statusInfoButton;
    Ref<SceneObject> infoObject;
    Ref<Button> infoCloseButton;
    // One widget for each line of the explanation. InitInfoPopup has four texts to give, so there
    // may be no more than four.
    std::vector<Ref<Text>> infoLines;
    std::function<void()> onCloseAction;

    void Init();
    void InitPromoPopup();
    void InitCollectPopup();
    void InitStatusPopup();
    void InitInfoPopup();
    void CloseInfo();
    void ClosePopup();
    void tryClickPurchase(bool connected);
    void OnPurchaseAttemptResult(bool ok);
    void OnConnectedCollectClick(bool connected);
    void DoCollect();
    void CollectAttemptResult(bool ok);
    void ShowInternetRequired();
    void ShowPurchaseFailed(const std::string& title, const std::string& message);

    void InitMonoSingleton() override;
    void onFirstFrame() override { Init(); }
    void onDestroy() override;

private:
    // The running countdown, kept so that it can be stopped before another one starts or the
    // collected coins begin to fly.
    RoutineHandle timer;
    Routine updateStatusTime();
    void showOnly(SceneObject* face);
    void showMessage(const std::string& title, const std::string& message);
    void setPromoButtons(bool interactable);
};
