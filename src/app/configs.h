#pragma once

#include "app/game_names.h"
#include "engine/base/json/fields.h"
#include "engine/base/resources.h"
#include "engine/scene/component.h"

#include <memory>
#include <string>

struct AdjustConfig;
struct ApplicationConfig;
struct DLCConfig;
struct GameConfig;
struct MinigamesConfig;
struct StoreConfig;
struct SweepstakesConfig;
struct UIThemes;
class EconConfig;

// The configuration of the running edition: `App::Configuration()->appConfig->gameName`. Its values stand in
// files that are named like their classes, first those that all editions share, then the edition's own:
// content/game/shared/GameConfig.json, content/game/Tindlebrook/GameConfig.json. What neither names keeps the
// value that the class gives it.
class AppConfigs : public Component {
public:
    std::shared_ptr<ApplicationConfig> appConfig;
    std::shared_ptr<AdjustConfig> adjustConfig;
    std::shared_ptr<GameConfig> gameConfig;
    std::shared_ptr<StoreConfig> storeConfig;
    std::shared_ptr<EconConfig> econConfig; // an edition may have a class of its own
    std::shared_ptr<SweepstakesConfig> sweepstakesConfig;
    std::shared_ptr<MinigamesConfig> minigamesConfig;
    std::shared_ptr<DLCConfig> dlcConfig;
    std::shared_ptr<UIThemes> Themes;

    // With the values of the classes alone.
    AppConfigs();
    void load(Lorvanes::GameNames game);

    static inline std::string startedWithServer; // takes the place of the configured game server
};

// Reads one asset of an edition from its files.
template <class Asset> void loadAsset(Lorvanes::GameNames game, const std::string& name, Asset& into)
{
    for (const std::string& folder : {std::string("shared"), toText(game)})
        if (auto json = loadJson("game/" + folder + "/" + name)) fromJson(*json, into);
}

// A marker component for a template object, for people who search the hierarchy; it does nothing.
class Managers : public Component {};
// A marker component for a template object; it does nothing.
class SellReadMe : public Component {};
