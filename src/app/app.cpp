#include "app/app.h"

#include "app/configs.h"
#include "engine/base/log.h"

static Ref<AppConfigs> config;

bool App::IsQuitting()
{
    return false;
}

Ref<AppConfigs> App::Configuration()
{
    return config;
}

void App::setConfiguration(Ref<AppConfigs> configuration)
{
    config = std::move(configuration);
}
