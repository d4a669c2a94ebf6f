#pragma once

#include "core/mono_singleton.h"
#include "server/api/json_request.h"

#include <functional>
#include <string>

// The game server's word API: level data, what words mean, and progress inside a level. Its requests end with
// their scene. A reply that says it failed counts as a failure.
class LVServerController : public MonoSingleton<LVServerController> {
public:
    using Response = std::function<void(const Json& reply)>; // null when the request failed
    enum class RequestType { GET = 0, POST = 1, PUT = 2, DELETE = 3 };

    // The level data of editions whose levels come from the server. "OnWordData" tells that it came.
    void GetLevelData();
    void GetWordDefinition(const std::string& word, Response callback, Response onFailure = {});

    virtual void DoRequest(RequestType verb, const std::string& uri, const Json& requestParameters,
                           Response onCompleteCallback, bool doPostUpdate = false,
                           Response failureCallback = {});
    // Sees every good reply before it is handed on.
    virtual void RegisterDataFilter(Response callback) { dataFilter = std::move(callback); }
    // Whether the reply may go on to who asked.
    virtual bool PreProcessFilter(const std::string& apiCall, const Json& response, const Response& failure);
    void TryPostUpdate(const Json& responseObject);
    void SaveLevelsDataCallback(const Json& responseObject);
    static std::string ParameterizeLanguageName(const std::string& languageName);

    void InitMonoSingleton() override { AwakeLogic(); }

    // Nothing in the game uses these.
    void GetCurrentProgress(int world, int chapter, int level, Response responseCallback);
    void PostCurrentProgress(int world, int chapter, int level, const std::string& progressMask,
                             Response responseCallback);
    void GetLevelDataForChapter(int) {} // chapters come all at once

protected:
    virtual void AwakeLogic() {}

private:
    Response dataFilter;

    void GetLevelsDataCallback(const Json& responseObject) { SaveLevelsDataCallback(responseObject); }
};
