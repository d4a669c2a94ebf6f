#pragma once

#include "core/mono_singleton.h"

#include <string>

// The name and face by which other players know this one. Until a name is chosen there is one made up of two
// words, such as "Witty Falcon".
class SocialManager : public MonoSingleton<SocialManager> {
public:
    static constexpr int MAX_AVATARS = 25;

    static std::string ProfileName();
    static void ResetProfileName(); // draws another one
    static std::string GetRandomProfileName();
    static int AvatarID();
    static void ResetProfileAvatar();
    static int GetRandomAvatarID();
};
