#include "app/lv_resources.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"

std::string LVResources::gameResourcesPath()
{
    const Ref<AppConfigs> configs = App::Configuration();
    // Without a configuration yet, the shared folder stands in.
    return configs ? "game/" + configs->appConfig->gamePathName + "/" : sharedResourcesPath();
}

std::vector<std::string> LVResources::pathsIn(const std::string& path)
{
    std::vector<std::string> own = resourcesIn(gameResourcesPath() + path);
    // The folders aren't merged: a single resource of the edition's own hides all the shared ones
    // at that path.
    return own.empty() ? resourcesIn(sharedResourcesPath() + path) : own;
}
