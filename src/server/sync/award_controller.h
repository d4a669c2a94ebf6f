#pragma once

#include "player/default_handler.h"
#include "player/economy/consumable_amount.h"
#include "server/sync/server_handler.h"

#include <functional>
#include <string>
#include <vector>

// Shows one popup for each award of the server; confirming it pays the award and brings the next one. Awards
// that wait are shown in every scene but the first.
class AwardController : public MonoSingleton<AwardController> {
public:
    Award current_award; // the one whose popup is shown

    // Shows the first pending award. True when there is none.
    bool FetchAwards();
    void AddAwards(const std::vector<ConsumableAmountPair>& awards);
    void HandleUpdateFromServer() { showPending(); }
    bool OnClick_Collect();
    bool Collect_New_Level();
    static Award GenerateAwardFromPair(const ConsumableAmountPair& cap);

    void InitMonoSingleton() override;
    void onPause(bool paused) override;
    void onDestroy() override;

private:
    void showPending();
    void show(const std::string& title, const std::string& message, const std::string& button,
              bool (AwardController::*answered)(), const Decimal& coins = -1);
};
