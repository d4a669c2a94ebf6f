/*
 * Keeps running totals and averages that outlast the program by writing each change to the
 * preferences as JSON text. The constructors read the last state back. The daily calculators
 * combine these parts: a stored time decides whether the day's window is still open, and once it
 * has run out, the average takes a value and the window starts again.
 */
#include "player/average_event_calculator.h"

#include "core/stored_date.h"
#include "engine/base/clock.h"
#include "engine/base/json/json.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"

#include <limits>

// Missing or unreadable text yields an empty value, so the constructors can read their fields
// without checking first.
static Json stored(const std::string& key)
{
    return Json::parse(preferences().getText(key)).value_or(Json());
}

// --------------------------------------------------------------------------------------------------- total

AggregateEventCalculator::AggregateEventCalculator(const std::string& ofName)
    : name("aggregate_event_calculator_" + ofName)
{
    aggregate = stored(name)["aggregate"].toDecimal();
}

void AggregateEventCalculator::Calculate(const Decimal& value, bool flush)
{
    const Decimal largest = Decimal::max();
    // Compares with the room that is left, since adding first could overflow. A value of 0 or less
    // can't pass the top.
    if (value > 0 && aggregate > largest - value) {
        if (!flush) {
            logError("Won't aggregate " + name +
                     " any longer since it's reached max size. Did you forget to flush?");
            return;
        }
        Flush();
    }
    aggregate += value;
    preferences().setText(name, ToString());
}

void AggregateEventCalculator::Flush()
{
    aggregate = 0;
    preferences().setText(name, ToString());
}

std::string AggregateEventCalculator::ToString() const
{
    return Json::object({{"name", name}, {"aggregate", aggregate}}).write();
}

// ------------------------------------------------------------------------------------------------- average

AverageEventCalculator::AverageEventCalculator(const std::string& ofName)
    : name("average_event_calculator_" + ofName)
{
    const Json entry = stored(name);
    // A stored -1 would make the divisor `weight + 1` zero.
    total = std::max(entry["total"].toInt(), 0);
    average = entry["average"].toFloat();
}

float AverageEventCalculator::CalculateCurrent(float value) const
{
    // The old average counts once for each value in it: three values averaging 10 and a new 20
    // give (3 * 10 + 20) / 4 = 12.5. At the largest total it counts as a single value.
    const float weight = total == std::numeric_limits<int>::max() ? 1 : static_cast<float>(total);
    return (weight * average + value) / (weight + 1);
}

void AverageEventCalculator::Calculate(float value)
{
    average = CalculateCurrent(value);
    // Follows the weight above: an average taken as one value, plus the new one, makes 2, and the
    // counter can't overflow.
    total = total == std::numeric_limits<int>::max() ? 2 : total + 1;
    preferences().setText(name, ToString());
}

std::string AverageEventCalculator::ToString() const
{
    return Json::object({{"name", name}, {"average", average}, {"total", total}}).write();
}

// --------------------------------------------------------------------------------------------------- daily

DailyEventComponent::DailyEventComponent(const std::string& ofName) : name("daily_event_component_" + ofName)
{
    const auto time = DateTime::parse(stored(name)["updatedAt"].toText());
    updatedAt = time.value_or(DateTime());
    if (!time || putDateRight(updatedAt, {}, systemUtcNow())) Reset();
}

bool DailyEventComponent::IsTracked() const
{
    return updatedAt != DateTime::min() && (systemUtcNow() - updatedAt).totalDays() < 1;
}

void DailyEventComponent::Reset()
{
    updatedAt = systemUtcNow();
    preferences().setText(name, Json::object({{"name", name}, {"updatedAt", toText(updatedAt)}}).write());
}

void DailyAverageCalculator::Calculate(float newValue)
{
    if (IsTracked()) return;
    averageCalculator.Calculate(newValue);
    dailyComponent.Reset();
}

float DailyAverageAggregateCalculator::Average() const
{
    return averageCalculator.CalculateCurrent(static_cast<float>(aggregateCalculator.Aggregate().toDouble()));
}

void DailyAverageAggregateCalculator::Calculate(const Decimal& value)
{
    if (!dailyComponent.IsTracked()) {
        // The old total has to enter the average before it is flushed, or 0 would be averaged. The
        // new value then opens the next total.
        averageCalculator.Calculate(static_cast<float>(aggregateCalculator.Aggregate().toDouble()));
        aggregateCalculator.Flush();
        dailyComponent.Reset();
    }
    aggregateCalculator.Calculate(value);
    preferences().flush();
}
