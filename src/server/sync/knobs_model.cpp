#include "server/sync/knobs_model.h"

#include "engine/storage/preferences.h"

Json KnobsModel::GetDynamicKnob(const std::string& knobId)
{
    return Json::parse(preferences().getText(knobId)).value_or(Json());
}

Json KnobsModel::find(const std::string& name) const
{
    const Json saved = GetDynamicKnob(name);
    const Json& found = saved.isNull() ? mainDataSource[name] : saved;
    return found.isObject() ? found : Json();
}

bool KnobsModel::isFeatureEnabled(const std::string& featureKey) const
{
    return mainDataSource.contains(featureKey) &&
           JsonDictionary(mainDataSource[featureKey]).getBool("enabled");
}
