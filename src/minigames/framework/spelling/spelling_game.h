#pragma once

#include "core/mono_singleton.h"
#include "core/util/random_set.h"
#include "engine/base/resources.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/spelling/spelling_screen.h"

// The run of a minigame in which each level is one word to spell: it draws the levels and tells the host how
// they ended. A `Level` is made of one row of the game's file.
template <class Game, class Level> class SpellingGame : public MonoSingleton<Game> {
public:
    std::vector<Level> allLevels;
    Level currentLevel;

    // Each comes once before any comes again.
    virtual Level GetNewLevel()
    {
        if (randomSet.count() == 0) randomSet.reset();
        return allLevels[size_t(randomSet.roll())];
    }
    virtual void InitializeLevel(Level level) = 0;
    virtual void OnRestartFromCheckpoint() { InitializeLevel(GetNewLevel()); }
    void HandleContinue() { InitializeLevel(GetNewLevel()); }
    bool ShouldShowFTUX() const { return MinigameManager::Instance() && minigameLevel() == 0; }

protected:
    RandomSet randomSet;

    void load(const std::string& file)
    {
        const Json rows = loadJson(file).value_or(Json());
        for (const Json& row : rows.items()) allLevels.emplace_back(row);
        randomSet.addIntRange(0, int(allLevels.size()) - 1);
    }
    void listenTo(MinigameManager& host, SpellingScreen& screen)
    {
        host.OnRestartMinigame.add(*this, [this] { OnRestartFromCheckpoint(); });
        host.OnContinueMinigame.add(*this, [this] { HandleContinue(); });
        screen.OnAnswered.add(*this, [this](bool right) { right ? won() : lost(); });
    }
    virtual void lost() { MinigameManager::Instance()->HandleLevelFailed(); }

private:
    // The next word already waits behind the window that a checkpoint opens.
    void won()
    {
        MinigameManager::Instance()->HandleLevelComplete();
        InitializeLevel(GetNewLevel());
    }
};
