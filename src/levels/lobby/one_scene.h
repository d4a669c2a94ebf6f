#pragma once

#include "presentation/kit/pieces.h"
#include "presentation/screens/ui_screen.h"

#include <functional>

class UIScreenController;

// The frame of the editions that play in one scene: the lobby, the game and whatever else they have are
// screens that slide in before the same scenery.
//
//     static void build(OneScene& scene)
//     {
//         addLobby(scene.addScreen(UIScreenController::MainScreenId).object());
//         auto& game = scene.addScreen<GameScreen>(UIScreenController::GameScreenId);
//         addHomeBar(game.object());
//         …
//     }
//     static const OneSceneEntry scene{"Tindlebrook", build};
//
// Windows lie over all screens.
class OneScene {
public:
    OneScene();

    UIScreenController& controller;

    // The first one, the lobby, is what players see first. T is a UIScreen.
    template <class T = UIScreen> T& addScreen(const std::string& id)
    {
        SceneObject& place = makeScreen(id);
        T& screen = place.add<T>();
        join(screen, id);
        return screen;
    }

private:
    SceneObject& canvas;
    SceneObject& screens;
    SceneObject& makeScreen(const std::string& id);
    void join(UIScreen& screen, const std::string& id);
};

// Registers the scene for an edition, in both themes.
struct OneSceneEntry {
    OneSceneEntry(const std::string& edition, std::function<void(OneScene& scene)> build);
    ~OneSceneEntry();

private:
    struct Scenes;
    std::unique_ptr<Scenes> scenes;
};

// The upper edge of a game screen: the way back to the lobby and the coins. There is room in its middle.
SceneObject& addHomeBar(SceneObject& screen);
