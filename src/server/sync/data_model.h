#pragma once

#include "engine/base/json/json.h"
#include "server/api/json_dictionary.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

class Player;

// A kind of data that the server provides: a dictionary with a version.
class DataModel {
public:
    virtual ~DataModel() = default;
    virtual void update(const Json& newData, const std::string& version) = 0;

    // Nothing in the game uses these.
    virtual std::string getVersion() const = 0;
    virtual void forceClean(const Json& newData, const std::string& version) = 0;
    virtual const Json& getPersistentData() const = 0; // null without data
    virtual void PostPlayerCreation(::Player& player) = 0;
};

// The data model for any type without a class of its own: a JSON object that holds its "version". An update
// replaces all of it; nothing is merged.
class DefaultModel : public DataModel {
public:
    explicit DefaultModel(Json data); // null: no data

    void update(const Json& newData, const std::string& version) override;

    // Nothing in the game uses these.
    std::string getVersion() const override; // "0" when there is none
    JsonDictionary getData() const { return JsonDictionary(mainDataSource); }
    static std::string getDataName(const Json& current); // the first key
    // Keeps the data when `newData` is null.
    void forceClean(const Json& newData, const std::string& version) override;
    const Json& getPersistentData() const override { return mainDataSource; }
    void PostPlayerCreation(::Player&) override {}

protected:
    Json mainDataSource;
    int version; // at creation
};

// Makes the model of each data type. Types that nobody has registered get a DefaultModel.
class ModelFactory {
public:
    using ModelClass = std::function<std::unique_ptr<DefaultModel>(const Json& data)>;

    template <class Model> static ModelClass classOf()
    {
        return [](const Json& data) { return std::make_unique<Model>(data); };
    }
    static void AddDataType(const std::string& key, ModelClass type); // once for each key
    static std::unique_ptr<DefaultModel> getNewModel(const std::string& type, const Json& data);

private:
    static std::map<std::string, ModelClass> dataDefinitions;
};
