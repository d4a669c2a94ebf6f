#pragma once

#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"

#include <string>

// Totals and averages for the statistics that go on over the lives of the program. Each is kept among the
// preferences under its name.

// A running total for analytics, kept in the preferences under its name.
class AggregateEventCalculator {
public:
    explicit AggregateEventCalculator(const std::string& name);

    const Decimal& Aggregate() const { return aggregate; }
    // At the largest number there is, it begins anew with `flush` and stays as it is without.
    void Calculate(const Decimal& value, bool flush = false);
    void Flush();
    std::string ToString() const;

private:
    std::string name;
    Decimal aggregate;
};

// A running average for analytics, kept in the preferences under its name.
class AverageEventCalculator {
public:
    explicit AverageEventCalculator(const std::string& name);

    // What the average would be with this value; it isn't stored.
    float CalculateCurrent(float value) const;
    std::string ToString() const;

    // Nothing in the game uses these.
    float Average() const { return average; }
    void Calculate(float value);

private:
    std::string name;
    int total = 0;
    float average = 0;
};

// Whether something was already counted in the last 24 hours. A new one counts as done just now. Nothing in
// the game uses it.
class DailyEventComponent {
public:
    explicit DailyEventComponent(const std::string& name);

    bool IsTracked() const;
    void Reset();

private:
    std::string name;
    DateTime updatedAt;
};

// A running average that takes one value a day. Nothing in the game uses it.
class DailyAverageCalculator {
public:
    explicit DailyAverageCalculator(const std::string& name) : dailyComponent(name), averageCalculator(name)
    {}

    float Average() const { return averageCalculator.Average(); }
    bool IsTracked() const { return dailyComponent.IsTracked(); }
    void Calculate(float newValue);

private:
    DailyEventComponent dailyComponent;
    AverageEventCalculator averageCalculator;
};

// The average of each day's total. Nothing in the game uses it.
class DailyAverageAggregateCalculator {
public:
    explicit DailyAverageAggregateCalculator(const std::string& name)
        : dailyComponent(name), averageCalculator(name), aggregateCalculator(name)
    {}

    float Average() const; // with today as far as it is known
    void Calculate(const Decimal& value);

private:
    DailyEventComponent dailyComponent;
    AverageEventCalculator averageCalculator;
    AggregateEventCalculator aggregateCalculator;
};
