#include "core/mono_singleton.h"

#include "app/app.h"
#include "engine/scene/world.h"

std::string detail::singletonName(const std::type_info& type)
{
    return replaceAll(typeName(type, true), "::", ".");
}

bool detail::mayCreateSingletons()
{
    const World* world = World::exists();
    return world && !world->quitting() && !App::IsQuitting();
}
