// The scene in which the program begins: it shows the edition's landscape while the app object is made, and
// holds what leads from here into the game.
#include "app/scenes/persistent_scene_object.h"
#include "app/scenes/screen_fader.h"
#include "app/start/app_loader.h"
#include "engine/scene/scene.h"
#include "engine/storage/preferences.h"
#include "levels/lobby/bootstrapper.h"
#include "presentation/kit/pieces.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/device_language.h"
#include "presentation/localization/localization.h"
#include "presentation/themes/themes_handler.h"
#include "social/user_consent_manager.h"

static void addFader()
{
    auto& canvas = addTopCanvas("Fader");
    canvas.add<PersistentSceneObject>();
    auto& screen = addFilling(canvas, "Screen");
    auto& image = screen.add<Image>();
    image.setColor(palette().sky.front());
    image.setAlpha(0);
    image.setEnabled(false);
    screen.add<ScreenFader>();
}

static void build()
{
    wearPalette(toText(AppLoader::chosenGame()),
                preferences().getText(ThemesHandler::pref_theme_key, toText(Themes::Skeuomorphic)));
    SceneObject& stage = addStage();
    addScenery(stage);
    addFader();
    SceneObject::create("Bootstrapper").add<Bootstrapper>();
    SceneObject::create("UserConsent").add<UserConsentManager>().canvas = stage;
    SceneObject::create("AppLoader").add<AppLoader>();
    // After the app object, which knows what the coins are called.
    auto& texts = SceneObject::create("Localization");
    texts.add<PersistentSceneObject>();
    texts.add<Localization>();
    texts.add<SetLangugeFromOS>().languageSelection = texts.add("Language Selection");
}

static const SceneEntry first{"Bootstrap", 0, build};
