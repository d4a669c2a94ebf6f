/*
 * Loads a stored count and average, and works out what the average would become with one more
 * value.
 */
#include "social/average_event_calculator.h"

#include "engine/base/json.h"
#include "engine/storage/preferences.h"

#include <limits>

AverageEventCalculator::AverageEventCalculator(const std::string& name)
{
    const Json stored = Json::parse(preferences().getText("average_event_calculator_" + name)).value_or(Json());
    total = stored["total"].toInt();
    average = stored["average"].toFloat();
    // Keeps `total + 1` above zero and within the range of int.
    if (total < 0 || total == std::numeric_limits<int>::max())
        total = 1;
}

float AverageEventCalculator::CalculateCurrent(float value) const
{
    // With a total of 3 and an average of 4, the value 8 gives (3 * 4 + 8) / 4 = 5.
    return (static_cast<float>(total) * average + value) / static_cast<float>(total + 1);
}
