#pragma once

#include "engine/base/json/fields.h"

#include <string>
#include <vector>

// From which player level on each feature is open.
struct FeatureLockerConfig {
    enum class FeatureNames { NONE = 0, DAILY_CHALLENGES = 1, LEAGUES = 2 };
    struct LockedFeature {
        FeatureNames featureNameEnum = FeatureNames::NONE;
        int unlockLevel = 0;
        std::vector<std::string> lockedPlatformList; // where it stays locked, such as "Android"

        static void fields(FieldList<LockedFeature>& field)
        {
            field("featureNameEnum", &LockedFeature::featureNameEnum);
            field("unlockLevel", &LockedFeature::unlockLevel);
            field("lockedPlatformList", &LockedFeature::lockedPlatformList);
        }
    };
    std::vector<LockedFeature> featureList;

    static void fields(FieldList<FeatureLockerConfig>& field);

    // Nothing in the game uses this.
    static FeatureNames TranslateStringToFeatureName(const std::string& text); // "DAILY CHALLENGES"
};
