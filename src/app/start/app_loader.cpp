/*
 * Settles the edition and puts a copy of its app template into the scene. App::setGame() comes
 * before the copy, since WordApp reads App::Game() when it starts. Without a template the loader
 * logs an error and stays.
 */
#include "app/start/app_loader.h"

#include "app/word_app.h"
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/scene/template.h"

std::optional<std::string> AppLoader::startedWith;

Lorvanes::GameNames AppLoader::chosenGame()
{
    return WordApp::GetGameEnum(startedWith ? *startedWith
                                            : loadText("perGameConfigs/currentGame").value_or(""));
}

void AppLoader::onCreate()
{
    App::setGame(chosenGame());
    const std::string name = toText(App::Game());
    const Template* app = Template::find("game/" + name + "/WordApp_" + name);
    if (!app) {
        logError("App.LoadNameAndConfig(): Could not load WordApp_" + name + ".prefab");
        return;
    }
    app->copy();
    object().destroy();
}
