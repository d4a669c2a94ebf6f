/*
 * Keeps each model's data and version in one JSON object, and lets ModelFactory choose the class
 * by the type's name.
 */
#include "server/sync/data_model.h"

std::map<std::string, ModelFactory::ModelClass> ModelFactory::dataDefinitions;

DefaultModel::DefaultModel(Json data)
    : mainDataSource(std::move(data)), version(mainDataSource["version"].toInt())
{}

std::string DefaultModel::getVersion() const { return mainDataSource["version"].toText("0"); }

void DefaultModel::update(const Json& newData, const std::string& newVersion)
{
    mainDataSource = newData;
    // Must follow the assignment, which would otherwise bring back the version inside newData.
    mainDataSource.set("version", newVersion);
}

void DefaultModel::forceClean(const Json& newData, const std::string& newVersion)
{
    if (!newData.isNull()) mainDataSource = newData;
    mainDataSource.set("version", newVersion);
}

std::string DefaultModel::getDataName(const Json& current)
{
    return current.members().empty() ? "" : current.members().front().first;
}

void ModelFactory::AddDataType(const std::string& key, ModelClass type)
{
    // emplace keeps the first class registered for a key and ignores later ones.
    dataDefinitions.emplace(key, std::move(type));
}

std::unique_ptr<DefaultModel> ModelFactory::getNewModel(const std::string& type, const Json& data)
{
    const auto found = dataDefinitions.find(type);
    return found == dataDefinitions.end() ? std::make_unique<DefaultModel>(data) : found->second(data);
}
