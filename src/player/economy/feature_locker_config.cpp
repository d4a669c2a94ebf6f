/*
 * Binds the JSON list `featureList` to the vector of locked features.
 */
#include "player/economy/feature_locker_config.h"

void FeatureLockerConfig::fields(FieldList<FeatureLockerConfig>& field)
{
    field("featureList", &FeatureLockerConfig::featureList);
}
