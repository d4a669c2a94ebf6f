#pragma once

#include "core/mono_singleton.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/ui/selectable.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "games/block_puzzle/rules/level.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/coins/held_coins.h"

namespace Duskembly {

// The UI around the board: it starts the level, chooses the step of the tutorial, dims the screen behind what
// has to stand out, and leads on when the level ends.
class WRFGameplayUIController : public MonoSingleton<WRFGameplayUIController> {
public:
    Ref<Button> buttonTapEnd; // to give up; only there while no shape fits
    Ref<TweenCoinsText> playerStarsText;
    Ref<Button> buttonPowerupBreak, buttonPowerupFill, buttonPowerupShuffle;
    Ref<CanvasGroup> overlayCanvasGroup;
    Ref<Graphic> overlayBackground;
    Ref<SceneObject> overlayContentContainer;
    Color defaultOverlayBgColor;

    Button& ButtonPowerupBreak() const { return *buttonPowerupBreak; }
    Button& ButtonPowerupFill() const { return *buttonPowerupFill; }
    Button& ButtonPowerupShuffle() const { return *buttonPowerupShuffle; }

    // Dims the screen but for these objects, which go back to their places when it closes.
    void ShowGameplayOverlay(Color color, const std::vector<Ref<SceneObject>>& content);
    void ShowGameplayOverlay(const std::vector<Ref<SceneObject>>& content)
    {
        ShowGameplayOverlay(defaultOverlayBgColor, content);
    }
    void CloseGameplayOverlay(bool immediate = false);

    bool CanDoPowerUp(PowerUpType type); // else it has opened the store
    bool CheckShowFTUX(const Level& level);
    bool CheckShowFTUXOnInputResolved(const Level& level);
    static std::vector<std::vector<int>> GetGridRingedPattern(const GridLayout& grid, int centre);
    void PlayLevelIntroAnimation();
    void PlayLevelClearAnimation();

    void InitMonoSingleton() override;
    void onFirstFrame() override;

private:
    bool shapesFit = true; // as last reported
    struct Lifted {
        Ref<SceneObject> content, parent;
        int siblingIndex;
    };
    std::vector<Lifted> lifted;
    Tween overlayBackgroundTweener;
    bool isIntroAnimQueued = false, levelContainsStones = false, levelContainsJellies = false;
    bool powerupOut = false; // its piece waits to be placed

    void OnLevelInitialized(const Level& level);
    void OnStarsChanged();
    void OnShapesChecked(bool canFit);
    void OnGameOver(bool success);
    void OnWindowClosed();
    void OnButtonTapToEndClicked();
    void OnGameplayOverlayClosed();
    void leadOn(HeldCoins reward);
    void fadeOverlay(float alpha, float seconds);
    FtuxId dueStep(const Level& level) const;
    void teachSoon();
    void showStep(FtuxId step);
};

} // namespace Duskembly
