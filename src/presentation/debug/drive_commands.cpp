// Commands of the test driver.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/drive/driver.h"
#include "presentation/themes/themes_handler.h"

namespace {

// Returns an empty text on success. A missing word, an unknown theme and an absent handler get the
// same message; words after the first are ignored.
std::string wear(const std::vector<std::string>& words, std::ostream&)
{
    const auto theme = words.empty() ? std::nullopt : parseEnum<Themes>(words[0]);
    const auto themes = App::ThemesHandler();
    if (!theme || !themes) return "theme needs the name of one";
    themes->SwapTheme(*theme);
    return {};
}

const DriveCommand wearTheme{"theme", "Neon|Skeuomorphic: dresses the running app anew", wear};

} // namespace
