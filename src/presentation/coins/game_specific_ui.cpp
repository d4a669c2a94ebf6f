/*
 * Finds the template paths for whatever shows coins, and copies templates into the scene. Each
 * path is looked up first in the current theme and then in the edition's own settings, which are
 * read from JSON once and kept.
 */
#include "presentation/coins/game_specific_ui.h"

#include "app/app.h"
#include "app/lv_resources.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "presentation/themes/themes_handler.h"

// These names are the keys in the JSON asset, so the two must change together.
void GameSpecificUI::fields(FieldList<GameSpecificUI>& field)
{
    field("statViewTemplate", &GameSpecificUI::statViewTemplate);
    field("gridCoinCollectAnimation", &GameSpecificUI::gridCoinCollectAnimation);
    field("animatedCoin", &GameSpecificUI::animatedCoin);
    field("coinsGainedAnimContents", &GameSpecificUI::coinsGainedAnimContents);
}

const GameSpecificUI& GameSpecificUI::currentGame()
{
    static const GameSpecificUI loaded = [] {
        GameSpecificUI ui;
        // A missing asset leaves all four paths empty for the rest of the run.
        if (auto json = LVResources::Load<Json>("UI/GameSpecificUI", ".asset")) fromJson(*json, ui);
        return ui;
    }();
    return loaded;
}

static std::string chosen(std::string UITheme::*ofTheme, std::string GameSpecificUI::*ofGame)
{
    // An empty path means the theme has none of its own. The theme is asked at each call, so a
    // change of theme counts from the next copy on.
    if (auto themes = App::ThemesHandler())
        if (const std::string& path = themes->CurrentTheme().*ofTheme; !path.empty()) return path;
    return GameSpecificUI::currentGame().*ofGame;
}

std::string GameSpecificUI::StatViewTemplate()
{
    return chosen(&UITheme::statViewTemplate, &GameSpecificUI::statViewTemplate);
}

std::string GameSpecificUI::GridCoinCollectAnimationTemplate()
{
    return chosen(&UITheme::gridCoinCollectAnimation, &GameSpecificUI::gridCoinCollectAnimation);
}

std::string GameSpecificUI::AnimatedCoin()
{
    return chosen(&UITheme::animatedCoin, &GameSpecificUI::animatedCoin);
}

std::string GameSpecificUI::CoinsGainedAnimContents()
{
    return chosen(&UITheme::coinsGainedAnimContents, &GameSpecificUI::coinsGainedAnimContents);
}

SceneObject* copyTemplate(const std::string& path, SceneObject& parent)
{
    // Callers must expect null; the coin animations then go on without what the template would
    // have held.
    const Template* found = Template::find(path);
    if (!found) logError("There is no template " + path, &parent);
    return found ? &found->copy(&parent) : nullptr;
}
