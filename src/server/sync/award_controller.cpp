#include "server/sync/award_controller.h"

#include "app/app.h"
#include "engine/base/format.h"
#include "levels/editions/game_behavior.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"

bool AwardController::FetchAwards()
{
    if (App::getBehavior().metaGameBehavior().getActiveSceneType() == SceneType::Bootstrap) return false;
    const Ref<ServerHandler> server = ServerHandler::Instance();
    return !server || server->Awards().empty();
}

void AwardController::onPause(bool paused)
{
    if (!paused) FetchAwards();
}

bool AwardController::OnClick_Collect()
{
    ServerHandler::Instance()->CashOutAward(current_award.id);
    CurrencyController::HandleBalanceChanged();
    return FetchAwards();
}

bool AwardController::Collect_New_Level()
{
    return OnClick_Collect();
}

Award AwardController::GenerateAwardFromPair(const ConsumableAmountPair& cap)
{
    return {ServerHandler::newAwardId(), toText(cap.Key), cap.Value, {}};
}

void AwardController::AddAwards(const std::vector<ConsumableAmountPair>& awards)
{
    for (const ConsumableAmountPair& each : awards) ServerHandler::Instance()->AddAward(GenerateAwardFromPair(each));
    FetchAwards();
}
