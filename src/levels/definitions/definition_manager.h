#pragma once

#include <string>

// Tells what a word means.
class LVDefinitionManager {
public:
    static void displayDefinition(const std::string& /*word*/, bool /*flyout*/) {}
};
