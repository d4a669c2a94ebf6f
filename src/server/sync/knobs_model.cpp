/*
 * Looks a section up in the preferences first and falls back to the packaged data.
 */
#include "server/sync/knobs_model.h"

#include "engine/base/log.h"
#include "engine/storage/preferences.h"

Json KnobsModel::GetDynamicKnob(const std::string& knobId)
{
    if (!isKnobSection(knobId)) {
        logError("The configuration section \"" + knobId + "\" is missing in isKnobSection");
        return {};
    }
    return Json::parse(preferences().getText(knobId)).value_or(Json());
}

Json KnobsModel::find(const std::string& name) const
{
    const Json saved = GetDynamicKnob(name);
    // A saved section replaces the packaged one whole. If it is neither null nor an object, the
    // result is null, without a fallback.
    const Json& found = saved.isNull() ? mainDataSource[name] : saved;
    return found.isObject() ? found : Json();
}

bool KnobsModel::isFeatureEnabled(const std::string& featureKey) const
{
    // Saved sections have no say here.
    return mainDataSource.contains(featureKey) &&
           JsonDictionary(mainDataSource[featureKey]).getBool("enabled");
}
