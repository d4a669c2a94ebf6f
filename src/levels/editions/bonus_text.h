#pragma once

#include "engine/base/values/decimal.h"

#include <string>

// The two ways in which editions word what a coin pack gives on top; 0.25 is "25% EXTRA" or "25% FREE".
std::string percentExtraText(const Decimal& bonus);
std::string percentFreeText(const Decimal& bonus);
