#pragma once

#include "core/util/timers.h"
#include "engine/base/values/vec.h"

class Button;
class Image;
class Picture;

// The crown on a letter of the wheel.
class CrownClashCrown : public Component {
public:
    Ref<Image> crownImage;

    void DestroySelf() { startRoutine(Destroy()); }
    Routine Destroy(); // fades away
    void onFirstFrame() override { startRoutine(appear()); }

private:
    Routine appear();
};

// Both clubs with their shares of all crowns, below the wheel. Collected crowns fly here.
class CrownClashGameplayBar : public Component {
public:
    Ref<Image> playerClubSprite, opposingClubSprite;
    Ref<Image> playerOverlay; // lights up when a crown arrives
    Ref<Image> playerBar;
    Ref<SceneObject> animPoint;
    float animationTravelTime = 0.1f; // seconds for each world unit
    float animationMaxScale = 1;
    float animationSizeApex = 0.8f, animationApexDuration = 0.1f; // parts of the flight
    bool animatingColor = false;
    float lastUserTeamCollected = 0, lastOpposingTeamCollected = 0;
    Ref<Picture> fallBackSprite; // while there is no opponent

    void UpdateClubValues(int userTeamCollected, int opposingteamCollected, bool immediate);
    void UpdateBar(); // a step towards the present share
    void OnMyProfileUpdate();
    void OnClick();
    void CollectCrown(SceneObject& crown) { startRoutine(collectAnimation(crown)); }
    Routine collectAnimation(Ref<SceneObject> crown);

    void onEnable() override;
    void onDisable() override;
    void receivers(Receivers& on) override
    {
        on("OnMyProfileUpdate", &CrownClashGameplayBar::OnMyProfileUpdate);
    }

private:
    void fillTo(float share);
    Routine flash();
};

// Fills a track with the crowns of two clubs, as one bar with round ends. The answer is the part on the left.
Image& addShares(SceneObject& track, float margin, const char* color);

// Explains the crown when an event is new.
class CrownClashFtuxPopup : public Component {
public:
    Ref<Image> pointer;
    Ref<SceneObject> popup;
    Ref<Button> eventButton, continueButton;
    Ref<SceneObject> crown, bar;

    void Init(SceneObject& crownObj, SceneObject& barObj);
    void ClickEventButton();
    void Close();
    Routine SetCompleteFlyoutPlacement(Ref<SceneObject> crownObj);
    void onFirstFrame() override { startRoutine(begin()); }

private:
    Routine begin();
};

// Gives the screen of a level the places for them.
void addCrownPlaces(SceneObject& canvas);
