#pragma once

#include "app/game_names.h"
#include "core/mono_singleton.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"

#include <vector>

class Button;
class GridCoinCollectAnimationInstantiator;
class Image;
class KitButton;
class Text;

// Knows when the player may be asked to rate the app. How long it then waits depends on the answer.
class LVReviewManager : public MonoSingleton<LVReviewManager> {
public:
    static inline int ReviewPopupLevel = 15;    // -1: never
    static inline int ReviewFiveStarDelay = 16; // days

    static bool IsAvailable();
    static bool IsDelayedUntilLaterLevel(); // for those who skipped the first levels
    static bool TimeToShow();
    static bool CanShow() { return IsAvailable() && (TimeToShow() || DeclinedReview()); }
    static bool CheckAvailable(); // now, and by itself

    // The player is past the level without having played up to it: nobody is asked in the first week.
    static void beginFirstWeek();
    static DateTime NextReviewTime();
    static bool DeclinedReview();
    void HandleReviewSelected(int rating); // 1 to 5 stars; anything else: closed without an answer

    void InitMonoSingleton() override;
    void onFirstFrame() override { keepTime(); } // some editions build their lobby after the notification
    void receivers(Receivers& on) override { on("OnDeferredReady", &LVReviewManager::keepTime); }

private:
    static void setNextReviewTime(DateTime time);
    static void setDeclinedReview(bool declined);
    void keepTime() { setNextReviewTime(NextReviewTime()); }
};

// What a rating is worth in an edition that has a currency of its own. It says so by a static object.
struct RatingReward {
    RatingReward(Lorvanes::GameNames edition, std::string picture, std::string (*amount)(), void (*grant)());
    static const RatingReward* ofEdition(); // none: coins

    std::string picture;
    std::string (*amount)(); // as the player reads it
    void (*grant)();
};

// The rating popup, which asks for stars. Five lead to the store's page and its reward, one or two to the
// support team.
class LVReviewPopup : public Component {
public:
    Ref<Button> closeButton, submitButton, shareButton, feedbackGiveButton, feedbackDeclineButton,
        collectButton, continueButton;
    Ref<Text> titleBannerText, shareRewardText, thanksRewardText, thanksFeedbackText;
    Ref<SceneObject> reviewSection, shareSection, feedbackSection, thanksSection, f_thanksSection;
    std::vector<Ref<Image>> stars, yourStars;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;

    int CurrentStarRating() const { return currentStarRating + 1; }
    void setCurrentStarRating(int index); // 0 to 4, or -1 for none
    void OnClick_Submit();
    void OnClick_Share();
    void OnClick_Feedback();
    void OnClick_Collect();
    void OnClick_Decline() { Close(); }
    void OnClick_Continue() { Close(); }
    void OnCoinsAnimFinished() { Close(); }
    void Close();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

private:
    bool didReview = false;
    int currentStarRating = -1;
    Decimal rateReward;

    void show(SceneObject* section);
    void SetupReview();
    void SetupShare();
    void SetupFeedback() { show(feedbackSection.get()); }
    void SetupThanks(bool fromRating);
};
