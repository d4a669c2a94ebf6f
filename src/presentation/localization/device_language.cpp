/*
 * Matches the device's locale with the tables that the Localization lists and applies the result.
 * This happens at creation, if there is a selection object, and on each return from a pause. The
 * last match is remembered, so an unchanged device language changes nothing.
 */
#include "presentation/localization/device_language.h"

#include "app/app.h"
#include "app/configs.h"
#include "engine/storage/preferences.h"
#include "player/economy/store_config.h"
#include "presentation/localization/localization.h"
#include "server/device/device_id_plugin.h"

#include <regex>

static const std::regex withRegion("([a-z]{2})-([A-Z]{2}[A-Z]?)");

void SetLangugeFromOS::onCreate()
{
    localization = object().get<Localization>();
    if (!languageSelection) return;
    languageSelection->setActive(!disableLanguageSelection);
    SetupLanguage();
}

void SetLangugeFromOS::onPause(bool paused)
{
    if (paused) return;
    if (!localization) localization = object().get<Localization>();
    SetupLanguage();
}

std::optional<std::string> SetLangugeFromOS::checkIfLanguageExists(const std::string& locale) const
{
    std::smatch parts;
    const bool hasRegion = std::regex_search(locale, parts, withRegion);
    const std::string language = hasRegion ? parts[1].str() : locale;
    const std::string region = hasRegion ? parts[2].str() : "";
    std::optional<std::string> found;
    // The last match holds: "es-MX" takes "es" and then "es-MX", if they are listed in that order.
    // A bare "es" is compared with regional tables as "es-", which equals none of them.
    for (const std::string& table : localization->languages)
        if (table == (std::regex_search(table, withRegion) ? language + "-" + region : language))
            found = table;
    return found;
}

void SetLangugeFromOS::SetupLanguage()
{
    if (!localization) return;
    const std::string name = checkIfLanguageExists(DeviceProperties::LocaleFromDevice()).value_or("en");
    if (name == previousLanguage) return;
    // Only the first pass can keep the player's choice, as previousLanguage is still empty then;
    // it must be read before the next line fills it. Later passes get here just when the device's
    // match has changed, and that one wins.
    const bool chosenByPlayer = previousLanguage.empty() && localization->isChosen();
    previousLanguage = name;
    SetLanguage(chosenByPlayer ? localization->currentLanguage() : name);
    // Marks the stored language as the device's, so that Localization::onCreate doesn't take it
    // for a choice at the next start.
    if (!chosenByPlayer) preferences().setText(Localization::followedPreference, name);
}

void SetLangugeFromOS::SetLanguage(const std::string& name)
{
    localization->setCurrentLanguage(name);
    if (auto configuration = App::Configuration())
        localization->setLocalizedCurrency(
            configuration->storeConfig->CurrencyTheme.MainCurrencyPrettyName());
    Language = name;
}
