#pragma once

#include <string>

// A running average over the lives of the program, kept among the preferences.
class AverageEventCalculator {
public:
    explicit AverageEventCalculator(const std::string& name);
    // What the average would be with this value; it isn't stored.
    float CalculateCurrent(float value) const;

private:
    int total = 0;
    float average = 0;
};
