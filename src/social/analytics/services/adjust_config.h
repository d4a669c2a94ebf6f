#pragma once

#include "engine/base/json/fields.h"

#include <map>
#include <string>
#include <vector>

// By which token the attribution service knows each event.
using AdjustProductConfig = std::map<std::string, std::string>;

// All events that have one, in the order in which a purchase looks for the name with its price.
const std::vector<std::string>& attributionEvents();

struct AdjustConfig {
    AdjustProductConfig Free_Android, Free_Ios;

    static void fields(FieldList<AdjustConfig>& field)
    {
        field("Free_Android", &AdjustConfig::Free_Android);
        field("Free_Ios", &AdjustConfig::Free_Ios);
    }
};
