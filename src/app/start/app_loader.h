#pragma once

#include "app/game_names.h"
#include "engine/scene/component.h"

#include <optional>
#include <string>

// Sits in the first scene: finds out which edition runs, makes its app object and goes.
class AppLoader : public Component {
public:
    // The edition that the program was started with; without one, the packaged text
    // "perGameConfigs/currentGame" names it.
    static std::optional<std::string> startedWith;
    static Lorvanes::GameNames chosenGame();

    void onCreate() override;
};
