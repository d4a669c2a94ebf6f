#pragma once

#include "player/economy/feature_locker_config.h"

#include <string>

// Tells whether a feature is open to the player.
class FeatureLocker {
public:
    using FeatureNames = FeatureLockerConfig::FeatureNames;
    using LockedFeature = FeatureLockerConfig::LockedFeature;

    static const std::vector<LockedFeature>& FeatureList();
    static const LockedFeature* GetFeatureFromName(FeatureNames featureName);
    static bool IsFeatureUnlocked(FeatureNames featureName); // one that isn't listed stays locked
};
