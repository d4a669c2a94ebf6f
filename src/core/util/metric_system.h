#pragma once

#include "engine/base/values/decimal.h"
#include "engine/base/values/vec.h"

#include <string>

// Large amounts in short: 12500 is "12.5 K", and each step of a thousand has its letter and colour.
namespace MetricSystem {
// Keeps at most `maxSigFigs` digits, but never drops one before the point. Amounts below
// `maxValueWithoutAbbr` are written out. `useColor` wraps the letter in colour tags.
std::string Abbreviate(const Decimal& number, int maxSigFigs = 3, bool round = true, bool useColor = false,
                       const Decimal& maxValueWithoutAbbr = 1000, bool useRichText = true,
                       bool withSpaces = true);
// White for 0, black below a thousand.
Color GetMetricColor(const Decimal& number, int maxSigFigs = 3, bool round = true);
Color HexToColor(const std::string& hex);   // "aca4f4"
std::string ColorToHex(const Color& color); // "ACA4F4"
}
