#pragma once

#include "presentation/kit/buttons.h"

// The tabs of a lobby are all alike: a painted picture above one or two lines of capitals.
inline constexpr Vec2 lobbyTabSize{188, 200};
KitButton& addLobbyTab(SceneObject& row, const std::string& picture, const Words& words);
// For a button of that size which does more, such as asking for the network. Gives back its picture.
Image& dressAsLobbyTab(KitButton& button, const std::string& picture);
