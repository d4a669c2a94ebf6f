#include "app/app.h"

#include "app/configs.h"
#include "engine/base/log.h"
#include "levels/editions/game_behavior.h"
#include "player/economy/econ_config.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/themes/themes_handler.h"
#include "social/tracker_manager.h"
#include "store/in_app_purchases_manager.h"

static Lorvanes::GameNames game = Lorvanes::GameNames::Marrowlight;
static Ref<AppConfigs> config;
static Ref<Player> player;

Lorvanes::GameNames App::Game() { return game; }
void App::setGame(Lorvanes::GameNames edition) { game = edition; }
Ref<Player> App::Player() { return player; }
void App::setPlayer(Ref<::Player> record) { player = std::move(record); }
Ref<ThemesHandler> App::ThemesHandler() { return ::ThemesHandler::Instance(); }
TrackerManager* App::Tracker() { return &TrackerManager::Instance(); }
InAppPurchasesManager* App::Purchases() { return &InAppPurchasesManager::Instance(); }

GameBehavior& App::getBehavior()
{
    static GameBehavior behavior(game);
    return behavior;
}

GameEcon& App::getGameEcon()
{
    static GameEcon economy(*config->econConfig);
    return economy;
}

bool App::IsQuitting()
{
    return false;
}

Ref<AppConfigs> App::Configuration()
{
    return config;
}

void App::setConfiguration(Ref<AppConfigs> configuration)
{
    config = std::move(configuration);
}
