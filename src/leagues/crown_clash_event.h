#pragma once

#include <string>

// The contest of two clubs for a crowned tile.
class CrownClashEvent {
public:
    static CrownClashEvent* Instance() { return nullptr; }
    void SubmitWordWithHints(const std::string&) {}
};
