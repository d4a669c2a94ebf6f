#pragma once

#include "engine/base/values/date_time.h"
#include "engine/scene/component.h"

#include <optional>

// Asks the player to recommend the game to friends. How often it shows is decided by whoever sends
// invitations, from the two values that are kept here.
class LVRecommendPopup : public Component {
public:
    static constexpr const char* RF_SHOWN_TIMES_KEY = "rf_shown";
    static constexpr const char* RF_LAST_SHOWN_DATE_KEY = "rf_lastShown";
    static constexpr int DEFAULT_RF_SHOWN_TIMES = -1;

    // In the present round; -1: the next check shows it at once.
    static int ShownTimes();
    static void setShownTimes(int times);
    static std::optional<DateTime> LastShownDate();
    static void setLastShownDate(DateTime date);
    static void ResetRFLogic(); // a new round begins

    // Nothing in the game uses this.
    static constexpr std::optional<DateTime> DEFAULT_LAST_SHOWN_TIME = std::nullopt;
};
