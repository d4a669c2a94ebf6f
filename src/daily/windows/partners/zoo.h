#pragma once

#include "daily/daily_challenge_records.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Text;

// Tells something about an animal for a moment.
class LVDailyChallengeFunFact : public Component {
public:
    static constexpr float FLYOUT_DURATION = 3; // seconds

    Ref<Image> animalIcon;
    Ref<Text> funFactText;

    void ShowFunFact(const ZooTileInfo& info);
    void HideFunFact();
    void onEnable() override;

private:
    RoutineHandle hiding;
    Routine hideLater();
};

// An animal of the zoo, or the number of stars for which it will come.
class LVDailyChallengeZooTile : public Component {
public:
    Ref<Text> animalName, requiredStars;
    Ref<Image> animal;
    Ref<SceneObject> lockOverlay;
    Ref<Button> tileBtn;
    Ref<LVDailyChallengeFunFact> funFact;
    ZooTileInfo info;

    void Refresh();
    void OnTileClicked() { funFact->ShowFunFact(info); }
    void SetInteractable(bool interactable);
    void onCreate() override;
};

LVDailyChallengeZooTile& addZooTile(SceneObject& row);
LVDailyChallengeFunFact& addFunFact(SceneObject& window);
