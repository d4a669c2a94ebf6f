#pragma once

#include "engine/scene/component.h"

#include <string>
#include <vector>

// Creates the managers that an edition needs all the time, once, and keeps them when scenes change. In the
// minigames they go, but for those whose tag says otherwise.
class LVManagerLoader : public Component {
public:
    static constexpr const char* preserved = "PreserveInMinigames"; // a tag

    std::vector<std::string> managers; // paths of their templates

    void KillYourself();
    void onCreate() override;
    void onFirstFrame() override;

private:
    static Ref<LVManagerLoader> loaded; // whose managers live
};

// One for the present scene with all managers that register themselves below "managers/" or
// "game/shared/managers/":
//     static const Template manager{"managers/GameOfTheDay",
//                                   [](SceneObject& root) { root.add<GameOfTheDay>(); }};
void addManagers();
