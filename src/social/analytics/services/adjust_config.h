#pragma once

#include "engine/base/json/fields.h"

#include <map>
#include <string>
#include <vector>

class AdjustTracking;

// By which token the attribution service knows each event.
using AdjustProductConfig = std::map<std::string, std::string>;

// All events that have one.
const std::vector<std::string>& attributionEvents();

// The configuration of the attribution service: its tokens for each platform.
struct AdjustConfig {
    AdjustProductConfig Free_Android, Free_Ios;

    void LinkTokens(AdjustTracking& tracker) const;

    static void fields(FieldList<AdjustConfig>& field)
    {
        field("Free_Android", &AdjustConfig::Free_Android);
        field("Free_Ios", &AdjustConfig::Free_Ios);
    }
};
