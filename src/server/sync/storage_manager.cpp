/*
 * Builds one model per data type from packaged data and files the server's configuration sections
 * as preferences. Setup registers the types with ModelFactory before it asks for models by the
 * same keys. A server reply leaves the built models alone: it changes the preferences and the raw
 * copy kept for getRawKnobsResponse.
 */
#include "server/sync/storage_manager.h"

#include "core/client_log.h"
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "server/sync/knobs_model.h"

void DataStoring::prepareLocalFolder() const
{
    std::error_code failure;
    std::filesystem::create_directories(persistentFiles().path().string() + localDataPath, failure);
    if (failure)
        logError("NOT AN ERROR --> Couldn't read data from local but everything is fine " +
                 failure.message());
}

Json DataStoring::load(const std::string& folder, const std::string& key)
{
    // With folder "a/b" and key "knobs" this tries "data/a/b/knobs", then "data/a/shared/knobs". A
    // folder without a slash has no second place to look.
    std::optional<Json> data = loadJson("data/" + (folder.empty() ? key : folder + "/" + key));
    // An edition without a file of its own takes that of all editions.
    if (const size_t slash = folder.rfind('/'); !data && slash != folder.npos)
        data = loadJson("data/" + folder.substr(0, slash) + "/shared/" + key);
    return data && data->isObject() ? *data : Json();
}

StorageManager::StorageManager(std::string path) : resourcesPath(std::move(path)) {}

void StorageManager::initialize(const DataTypes& paths)
{
    staticDataPaths = paths;
    setupDataTypes();
    loadLocalState();
}

void StorageManager::setupDataTypes()
{
    for (const auto& [key, type] : staticDataPaths) ModelFactory::AddDataType(key, type);
}

void StorageManager::loadLocalState()
{
    // A second initialize still replaces the paths and registers the types, but builds no models
    // once some exist.
    if (!staticModels.empty()) return;
    dataStorer.prepareLocalFolder();
    for (const auto& [key, type] : staticDataPaths)
        staticModels[key] = ModelFactory::getNewModel(key, DataStoring::load(resourcesPath, key));
}

void StorageManager::OnDataUpdate(const Json& response) { OnResponseUpdateData(response); }

void StorageManager::OnResponseUpdateData(const Json& response)
{
    // A reply without versions changes nothing, so the raw copy of the last accepted one stays.
    if (!response["meta"].contains("versions")) return;
    rawKnobsResponse = response;
    for (const auto& [name, section] : response["data"]["knobs"].members()) {
        if (isKnobSection(name))
            preferences().setText(name, section.write());
        else
            logWarning("The server's configuration section \"" + name + "\" is unknown and left out");
    }
}

Json StorageManager::EncodeInitialVersions() const { return Json::object({{"knobs", "1"}}); }

DefaultModel* StorageManager::getData(const std::string& dataType) const
{
    // The map keeps ownership. A type that isn't loaded gives null, which getKnobs passes on.
    const auto found = staticModels.find(dataType);
    return found == staticModels.end() ? nullptr : found->second.get();
}

KnobsModel* StorageManager::getKnobs() const { return dynamic_cast<KnobsModel*>(getData("knobs")); }

std::string StorageManager::getRawKnobsResponse() const { return PrettyPrint::printJSON(rawKnobsResponse); }
