#include "crossword/scene/side_buttons.h"

#include "crossword/main_controller.h"
#include "levels/tutorial/ftux_manager.h"
#include "levels/windows/popup_buttons.h"
#include "presentation/behaviours/showing.h"
#include "presentation/kit/buttons.h"
#include "server/connection/networked_button.h"
#include "social/advertising/ads.h"
#include "social/network/sharing.h"

static SceneObject& addSideButton(SceneObject& canvas, const char* icon, Vec2 corner, Vec2 position,
                                  LVConnectionlessType opens, float size = 108)
{
    SceneObject& button = addRoundButton(canvas, icon, {corner, position, {size, size}}).object();
    button.add<LVConnectionlessPopupButton>().ConnectionlessType = opens;
    return button;
}

void addHowToPlayButton(SceneObject& canvas)
{
    if (LVFTUXManager::CanShow()) return;
    SceneObject& button =
        addSideButton(canvas, "help", bottomLeft, {18, 500}, LVConnectionlessType::HOW_TO_PLAY);
    auto& untilGoals = button.add<ToggleEnabledByPlayerLevel>();
    untilGoals.enableAtLevel = untilGoals.start = false; // the level's controller tells it when
    canvas.getBelow<MainController>(true)->howToPlayButton = untilGoals;
}

void addFreeCoinsButton(SceneObject& canvas)
{
    SceneObject& button =
        addSideButton(canvas, "video", bottomRight, {-30, 296}, LVConnectionlessType::FREE_HINT);
    button.setName("Free Coins");
    addPicture(button, "coin", {topRight, {12, 12}, {48, 48}}).takesInput = false;
    AdsUIController& ads = *AdsUIController::Instance();
    ads.incentivizedButton = button;
    ads.ToggleIncentivizedButton();
}

void addShareButton(SceneObject& canvas)
{
    if (LVFTUXManager::CanShow()) return;
    auto& button = addNetworkedButton(canvas, "", ButtonKind::Secondary, {bottomLeft, {214, 44}, {96, 96}});
    button.setIcon("share");
    button.object().setName("Share");
    button.object().add<LVScreenshotButton>();
}

void addRemoveAdsButton(SceneObject& canvas)
{
    SceneObject& button =
        addSideButton(canvas, "no_ads", bottomRight, {-210, 40}, LVConnectionlessType::ADS_CONTROL, 104);
    AdsUIController& ads = *AdsUIController::Instance();
    ads.removeAdsButton = button;
    ads.ToggleIncentivizedButton();
}
