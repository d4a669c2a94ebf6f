/*
 * Keeps a running total under one preferences key and writes it back after each change, so that it
 * outlives the process.
 */
#include "social/aggregate_event_calculator.h"

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"

AggregateEventCalculator::AggregateEventCalculator(const std::string& name) : name("aggregate_event_calculator_" + name)
{
    if (preferences().has(this->name)) Load();
}

void AggregateEventCalculator::Load()
{
    aggregate = Json::parse(preferences().getText(name)).value_or(Json())["aggregate"].toDecimal();
}

void AggregateEventCalculator::Calculate(const Decimal& value, bool flush)
{
    // Compares with the room that is left instead of adding first, since the sum itself could
    // overflow. After a flush the new value is still added, so the total starts anew at that
    // value, not at 0.
    if (value > Decimal::max() - aggregate) {
        if (!flush) {
            logError(formatText("Won't aggregate {0} any longer since it's reached max size. Did you forget to flush?", name));
            return;
        }
        Flush();
    }
    aggregate += value;
    store();
}

void AggregateEventCalculator::Flush()
{
    aggregate = 0;
    store();
}

std::string AggregateEventCalculator::ToString() const
{
    return Json::object({{"name", name}, {"aggregate", aggregate}}).write();
}

void AggregateEventCalculator::store() const { preferences().setText(name, ToString()); }
