#include "games/block_puzzle/debug_options.h"

#include "app/app.h"
#include "core/util/text_extension.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/player/player.h"
#include "levels/editions/game_behavior.h"

namespace Duskembly {

DebugOptions_Wrenfallow& DebugOptions_Wrenfallow::Instance()
{
    static DebugOptions_Wrenfallow page;
    return page;
}

void DebugOptions_Wrenfallow::RestartLevel()
{
    App::getBehavior().hackBehavior().Hack_RestartLevel();
}

void DebugOptions_Wrenfallow::GoNextLevelQuick()
{
    if (const auto game = GamePlay::Instance()) game->HackQuickGoNextLevel();
}

bool DebugOptions_Wrenfallow::EasyMode() const
{
    return WrenfallowGameEcon::Instance()->IsEasyMode();
}

void DebugOptions_Wrenfallow::setEasyMode(bool on)
{
    WrenfallowPlayer::Instance()->consecutiveGameFails =
        on ? WrenfallowGameEcon::Instance()->FailedAttemptsBeforeEasyMode() : 0;
}

std::string DebugOptions_Wrenfallow::LifeTimer() const
{
    const auto& player = *WrenfallowPlayer::Instance();
    return player.IsLivesMaxed() ? "MAX" : GenericStringExtentions::ToString(player.untilNextLife(), true);
}

int DebugOptions_Wrenfallow::Lives() const
{
    return WrenfallowPlayer::Instance()->livesBalance;
}
void DebugOptions_Wrenfallow::setLives(int lives)
{
    WrenfallowPlayer::Instance()->livesBalance = lives;
}

} // namespace Duskembly
