#pragma once

#include "engine/scene/component.h"

#include <functional>
#include <string>
#include <vector>

class KitButton;
class Text;

// A feature's button in the lobby, registered beside the feature. From the lowest place on they stand below
// the play button, side by side.
//
//     static const LobbyEntry stars{10, [](SceneObject& row) {
//         addLobbyTab(row, "picture/star", {"stars_upper", "STARS"}).clicked.add(…);
//     }};
struct LobbyEntry {
    LobbyEntry(int place, std::function<void(SceneObject& row)> add);
    ~LobbyEntry();
    LobbyEntry(const LobbyEntry&) = delete;
    static std::vector<const LobbyEntry*> all(); // by place

    int place;
    std::function<void(SceneObject& row)> add;
};

// The title logo: the edition's name in letter tiles. They drop in one after the other, and from time to time
// a wave runs through.
class NameTiles : public Component {
public:
    void onFirstFrame() override;
    static void addTo(SceneObject& parent, const std::string& name);

private:
    Routine wave();
};

// Below the play button: for the level that it leads to.
Text& addLevelPlate(SceneObject& canvas);

// What every lobby has: the edition's name, the coins, the settings, the ways in to all features.
struct LobbyFrame {
    KitButton* settings;
    SceneObject* coins;
};
LobbyFrame addLobbyFrame(SceneObject& canvas);
// The same with the button that leads into the game, and where it goes on.
void addLobby(SceneObject& canvas);
void addLobbyEntries(SceneObject& canvas); // the features alone, for a lobby of another kind
