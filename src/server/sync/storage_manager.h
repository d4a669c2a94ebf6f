#pragma once

#include "engine/base/json/json.h"
#include "server/sync/data_model.h"

#include <map>
#include <memory>
#include <string>

class KnobsModel;

// Finds the packaged data of a data type, and the folder for data of one's own.
struct DataStoring {
    std::string resourcesPath = "/Resources/data";
    std::string localDataPath = "/config_files/"; // below the app's files
    std::string dataExtension = ".txt";

    void prepareLocalFolder() const;
    static Json load(const std::string& folder, const std::string& key); // null unless it is an object
};

// The server's data by type, of which there is one: the remote configuration ("knobs"). The app is packaged
// with a copy; the sections that replies of the server bring are kept as preferences, each under its own
// name.
class StorageManager {
public:
    using DataTypes = std::map<std::string, ModelFactory::ModelClass>;

    explicit StorageManager(std::string path); // below "data/"

    void initialize(const DataTypes& paths);
    void loadLocalState();                   // once
    void OnDataUpdate(const Json& response); // a users reply
    Json EncodeInitialVersions() const;      // what is sent with every users request

    DefaultModel* getData(const std::string& dataType) const;
    KnobsModel* getKnobs() const;
    std::string getRawKnobsResponse() const; // for people

    // Nothing in the game uses this.
    void retrieveMainData() { loadLocalState(); }

private:
    DataStoring dataStorer;
    DataTypes staticDataPaths;
    std::map<std::string, std::unique_ptr<DefaultModel>> staticModels;
    std::string resourcesPath;
    Json rawKnobsResponse = Json::object();

    void setupDataTypes();
    void OnResponseUpdateData(const Json& response);
};
