/*
 * Finds the theme's tile templates. Each getter passes a pointer to the `ThemeSettings` field that
 * holds its path, and the path is read and looked up anew in each call, so no result is kept here
 * from an earlier theme.
 */
#include "core/util/mono_utils.h"

#include "app/app.h"
#include "presentation/themes/themes_handler.h"

Ref<MonoUtils> MonoUtils::instance;

static const Template& themeTemplate(std::string ThemeSettings::*which)
{
    const auto themes = App::ThemesHandler();
    const std::string path = themes ? themes->CurrentTheme().themeSettings.*which : "";
    const Template* found = Template::find(path);
    if (!found) throw std::logic_error("the theme has no template \"" + path + "\"");
    return *found;
}

const Template& MonoUtils::letterTile() { return themeTemplate(&ThemeSettings::LetterTile); }

const Template& MonoUtils::cell() { return themeTemplate(&ThemeSettings::cellTile); }
