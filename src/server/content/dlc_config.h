#pragma once

#include "engine/base/json/fields.h"

#include <string>
#include <vector>

// The configuration of downloadable content, which is fetched from the server instead of being packaged.
struct DLCConfig {
    int version = 130;
    std::vector<std::string> packing_tags; // bundles that the app always wants

    static void fields(FieldList<DLCConfig>& field)
    {
        field("version", &DLCConfig::version);
        field("packing_tags", &DLCConfig::packing_tags);
    }
};
