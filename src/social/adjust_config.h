#pragma once

#include "engine/base/fields.h"

#include <map>
#include <string>

// By which token the attribution service knows each event.
struct AdjustConfig {
    std::map<std::string, std::string> Free_Android, Free_Ios;

    static void fields(FieldList<AdjustConfig>& field)
    {
        field("Free_Android", &AdjustConfig::Free_Android);
        field("Free_Ios", &AdjustConfig::Free_Ios);
    }
};
