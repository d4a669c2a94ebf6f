#pragma once

#include "core/mono_singleton.h"
#include "engine/draw/pictures/picture.h"
#include "games/word_guess/rules/star_layout.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

class CanvasGroup;
class Text;
class TweenCoinsText;

// The stars of a level. They lie on the empty rows, and each wrong guess takes the uppermost row of them
// away; what is left when the word is found is the player's. Whoever earns some level after level gets more
// to earn.
class VRKStarController : public MonoSingleton<VRKStarController> {
public:
    static constexpr const char *curStreakKey = "CurrentStarStreak", *curStarsShownKey = "CurrentStarsShown",
                                *displayStarFtux = "StarFtux", *displayIncorrectFtux = "IncorrectStarFtux";

    std::function<SceneObject&(SceneObject& parent)> starTemplate; // one that flies
    std::vector<Ref<Picture>> starSprites;                         // for 1, 2, … stars on a tile
    std::optional<StarRows> curStarData;                           // none on a level without stars

    const auto& getStarTemplate() const { return starTemplate; }
    static int featureUnlockLevel();
    static int numStarsLengthDif(); // stars of a level beyond the length of its word
    static int numStarsStreakDif(); // bonus stars beyond the streak
    int currentStreak();
    void setCurrentStreak(int streak);
    int starsRemaining() const { return curStarData ? countStars(*curStarData) : 0; }

    void OnLevelSetup();
    void OnWordSubmit(bool legalWord, bool correctWord);
    void OnSceneChanged();
    void GenerateStarsForLevel();
    Routine LoadedLevelSetup();
    Routine DisplayStars();
    void SaveCurrentLevelData() const;
    void UpdateDataOneRow();
    Routine CompleteStars(); // shows how they come to the player, who owns them by then
    void UpdateOneStar();

    void onFirstFrame() override;

private:
    int _currentStreak = -1; // not read yet
    int starVisualProgress = 0, initialStars = 0, earned = 0;

    bool restore();
    void payStars();
    void tell(const char* key, const std::string& message);
};

// The banner that names the streak, from which the additional stars fly.
class VRKStarAnimationController : public MonoSingleton<VRKStarAnimationController> {
public:
    Ref<SceneObject> bannerParent;
    Ref<Text> curStreak;
    Ref<SceneObject> starStartingPoint;
    float horizontalOffset = 1300, flyoutDuration = 0.2f;

    bool showingBanner() const { return bannerParent->activeInScene(); }
    float getFlyoutDuration() const { return flyoutDuration; }
    Routine FlyoutBanner(int streak);
    Routine HideBanner();
    void dismiss(); // at once

    void onFirstFrame() override;

private:
    Ref<CanvasGroup> bannerGroup;
    void place(float x, float alpha);
};

// A label that follows the player's stars.
class LVStarsBalance : public Component {
public:
    bool listenForUpdate = false;
    Ref<TweenCoinsText> balanceText;

    void OnStarsChanged();

    void onEnable() override;
    void receivers(Receivers& on) override { on("OnStarsChanged", &LVStarsBalance::OnStarsChanged); }

    // Nothing in the game uses this.
    void Init(int initialStars);
};
