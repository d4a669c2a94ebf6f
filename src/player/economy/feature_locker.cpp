/*
 * Looks features up in the game's configuration and decides from platform and player level whether
 * they are open.
 */
#include "player/economy/feature_locker.h"

#include "app/app.h"
#include "app/config/game_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "engine/base/log.h"

#include <algorithm>

const std::vector<FeatureLocker::LockedFeature>& FeatureLocker::FeatureList()
{
    return App::Configuration()->gameConfig->featureLockerConfig.featureList;
}

// The pointer leads into the configuration's own list, so don't keep it once that list may change.
// With duplicates the first entry counts.
const FeatureLocker::LockedFeature* FeatureLocker::GetFeatureFromName(FeatureNames featureName)
{
    const auto& list = FeatureList();
    auto found = std::find_if(list.begin(), list.end(),
                              [&](const LockedFeature& f) { return f.featureNameEnum == featureName; });
    return found == list.end() ? nullptr : &*found;
}

bool FeatureLocker::IsFeatureUnlocked(FeatureNames featureName)
{
    const auto* feature = GetFeatureFromName(featureName);
    if (!feature) return false;
    const auto& locked = feature->lockedPlatformList;
    // The platform lock comes before the level: a feature listed for Android stays locked however
    // far the player is.
    if (std::find(locked.begin(), locked.end(), "Android") != locked.end()) return false;
    return App::getBehavior().metaGameBehavior().PlayerLevel() >= feature->unlockLevel;
}

FeatureLockerConfig::FeatureNames FeatureLockerConfig::TranslateStringToFeatureName(const std::string& text)
{
    // "DAILY CHALLENGES" becomes "DAILY_CHALLENGES", the name in the enum. The comparison minds
    // upper and lower case.
    const std::string name = replaceAll(text, " ", "_");
    for (const auto& known : enumNames<FeatureNames>())
        if (known.name == name) return static_cast<FeatureNames>(known.value);
    logError("Failed to convert " + name);
    return FeatureNames::NONE;
}
