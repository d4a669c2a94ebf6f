/*
 * Gathers the minigames that register themselves through `MinigameEntry` objects and offers them
 * as one sorted catalogue. The constructor of `MinigamesConfig` copies the rows that are
 * registered at that moment, so an entry made later does not appear in a catalogue that already
 * exists.
 */
#include "minigames/framework/minigames_config.h"

#include "app/app.h"
#include "player/economy/game_econ.h"

#include <algorithm>

static std::vector<const MinigameEntry*>& entries()
{
    // Created at the first call, so static entries in other source files can register in whatever
    // order they are initialised. It also outlives those entries, whose destructors still use it.
    static std::vector<const MinigameEntry*> all;
    return all;
}

// `scene` is built from `row`, so `row` must stay declared before it in the class.
MinigameEntry::MinigameEntry(MiniGame game, SceneEntry::Build build)
    : row(std::move(game)), scene(row.scene, 100 + row.deeplinkIndex, std::move(build))
{
    entries().push_back(this);
}

MinigameEntry::~MinigameEntry() { std::erase(entries(), this); }

void MiniGame::fields(FieldList<MiniGame>& field)
{
    field("id", &MiniGame::id);
    field("name", &MiniGame::name);
    field("scene", &MiniGame::scene);
    field("sprite", &MiniGame::sprite);
    field("unlockLevel", &MiniGame::unlockLevel);
    field("dlcPack", &MiniGame::dlcPack);
    field("deeplinkIndex", &MiniGame::deeplinkIndex);
    field("enabled", &MiniGame::enabled);
}

int MiniGame::UnlockLevel() const
{
    // -1 stands for no answer, because 0 is a valid unlock level from the server. A negative one
    // falls back to the built-in level.
    int level = -1;
    App::getGameEcon().GetMinigamesUnlockKnobs()[id].read(level);
    return level >= 0 ? level : unlockLevel;
}

MinigamesConfig::MinigamesConfig()
{
    for (const auto* entry : entries()) minigames.push_back(entry->row);
    std::sort(minigames.begin(), minigames.end(),
              [](auto& a, auto& b) { return a.deeplinkIndex < b.deeplinkIndex; });
}

std::vector<std::string> MinigamesConfig::MiniGamesScenes() const
{
    std::vector<std::string> scenes;
    for (const MiniGame& game : minigames)
        if (game.enabled) scenes.push_back(game.scene);
    return scenes;
}

std::vector<std::string> MinigamesConfig::MiniGamesIds() const
{
    std::vector<std::string> ids;
    for (const MiniGame& game : minigames)
        if (game.enabled) ids.push_back(game.id);
    return ids;
}

const MiniGame* MinigamesConfig::GetMiniGameById(const std::string& id) const
{
    const auto found =
        std::find_if(minigames.begin(), minigames.end(), [&](auto& game) { return game.id == id; });
    // The pointer leads into `minigames` and holds only as long as that vector is not changed.
    return found == minigames.end() ? nullptr : &*found;
}

const MiniGame* MinigamesConfig::GetMiniGameByIndex(int index) const
{
    const auto found = std::find_if(minigames.begin(), minigames.end(),
                                    [&](auto& game) { return game.deeplinkIndex == index; });
    return found == minigames.end() ? nullptr : &*found;
}
