#pragma once

#include "core/mono_singleton.h"
#include "games/block_puzzle/rules/level.h"

namespace Duskembly {

// Keeps the level in progress, and leads on when it ends: to the next one, or to easier ones after failures.
class GameProgressManager : public MonoSingleton<GameProgressManager> {
public:
    static constexpr const char* PREFKEY_SAVEDGAMELEVEL = "wrf_savedlevel";

    static bool HasSavedGame();
    static std::optional<Level> LoadSavedGame();
    void SaveGame();
    void StoreLevel(); // the same without the player, for who writes more before the next flush
    void ClearProgress();
    void OnLevelClearClosed();
    void OnChapterClearClosed() { OnLevelClearClosed(); }

    void InitMonoSingleton() override;
    void onPause(bool paused) override;

private:
    void followGame();
    void OnGameOver(bool success);
    void AdvanceLevelLogic();
};

} // namespace Duskembly
