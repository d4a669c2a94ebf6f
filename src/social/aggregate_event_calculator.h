#pragma once

#include "engine/base/decimal.h"

#include <string>

// A running total over the lives of the program, kept among the preferences.
class AggregateEventCalculator {
public:
    explicit AggregateEventCalculator(const std::string& name);

    const Decimal& Aggregate() const { return aggregate; }
    // Beyond the largest number the total starts anew, or, without `flush`, stays.
    void Calculate(const Decimal& value, bool flush);
    void Flush(); // back to 0
    std::string ToString() const;

private:
    std::string name;
    Decimal aggregate;

    void Load();
    void store() const;
};
