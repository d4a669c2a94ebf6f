/*
 * Creates the configuration objects with their class defaults and then fills them from the running
 * edition's assets. A server address given at the start is applied last, so that it wins over
 * whatever the files say.
 */
#include "app/configs.h"

#include "app/config/application_config.h"
#include "app/config/game_config.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_config.h"
#include "minigames/framework/minigames_config.h"
#include "player/economy/econ_config.h"
#include "player/economy/store_config.h"
#include "presentation/themes/ui_theme.h"
#include "server/api/network_addresses.h"
#include "server/content/dlc_config.h"
#include "social/analytics/services/adjust_config.h"

// Every pointer is set here because load writes through them without a check; whoever replaces one
// must put a real object in its place.
AppConfigs::AppConfigs()
    : appConfig(std::make_shared<ApplicationConfig>()), adjustConfig(std::make_shared<AdjustConfig>()),
      gameConfig(std::make_shared<GameConfig>()), storeConfig(std::make_shared<StoreConfig>()),
      econConfig(std::make_shared<EconConfig>()), sweepstakesConfig(std::make_shared<SweepstakesConfig>()),
      minigamesConfig(std::make_shared<MinigamesConfig>()), dlcConfig(std::make_shared<DLCConfig>()),
      Themes(std::make_shared<UIThemes>())
{}

void AppConfigs::load(Lorvanes::GameNames game)
{
    // Set before the asset is read, so both names default to the edition's own, such as
    // "Tindlebrook", and ApplicationConfig can still override either.
    appConfig->gameName = appConfig->gamePathName = toText(game);
    loadAsset(game, "ApplicationConfig", *appConfig);
    loadAsset(game, "AdjustConfig", *adjustConfig);
    loadAsset(game, "GameConfig", *gameConfig);
    loadAsset(game, "StoreConfig", *storeConfig);
    loadAsset(game, "EconConfig", *econConfig);
    loadAsset(game, "SweepstakesConfig", *sweepstakesConfig);
    loadAsset(game, "MinigamesConfig", *minigamesConfig);
    loadAsset(game, "DLCConfig", *dlcConfig);
    loadAsset(game, "UIThemes", *Themes);
    // This must follow the loading, or the assets would overwrite the address again. When it is
    // empty, the configured servers stay.
    if (!startedWithServer.empty()) {
        appConfig->ProductionServerURL = startedWithServer;
        sweepstakesConfig->serverUrl = startedWithServer;
        useOneServer(startedWithServer);
    }
}
