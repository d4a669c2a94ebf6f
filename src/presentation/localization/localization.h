#pragma once

#include "engine/scene/component.h"

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// A language's texts: lines of `key = value`, `//` comments, and \n for a line break.
using StringTable = std::unordered_map<std::string, std::string>;
StringTable parseStringTable(std::string_view bytes);

// The translations: it keeps the string table of the current language. Code asks with the text that stands
// for a missing one:
//     title->setText(Localization::Localize("level_clear_upper", "LEVEL CLEAR"));
// Whoever shows texts hears "OnLocalize" when they change.
class Localization : public Component {
public:
    static constexpr const char* ON_LOCALIZE = "OnLocalize";
    static constexpr const char* languagePreference = "Language";
    // The same name, as long as it is the device's and not the player's choice.
    static constexpr const char* followedPreference = "Language_of_device";
    static Localization* instance(); // the live one, or none
    static bool isActive() { return instance() != nullptr; }

    // Without a live keeper, the default or the key.
    static std::string Localize(const std::string& key, const std::string& defaultText = {},
                                bool useSingular = false);
    static std::vector<std::string> GetLanguageNames();

    // Each is the name of a text resource.
    std::vector<std::string> languages{"en", "es"};
    std::string startingLanguage = "en";

    std::string Get(std::string key, const std::string& defaultText = {}, bool useSingular = false) const;
    const std::string& currentLanguage() const { return current; }
    void setCurrentLanguage(const std::string& name);
    // The player has chosen it: from now on the device's language no longer counts.
    void choose(const std::string& name);
    // The words for coins that texts ask for as #currency, #currency_s, #currency_l and #currency_u.
    void setLocalizedCurrency(const std::string& key);
    // Whether the player has chosen the language.
    bool isChosen() const { return chosen; }

    void onCreate() override;
    void onEnable() override;
    void onDestroy() override;

    // Nothing in the game uses this.
    std::string GetForLanguage(const std::string& language, const std::string& key,
                               const std::string& defaultText = {}, bool useSingular = false);

private:
    StringTable texts;
    std::string current, currencyKey;
    std::string Currency, CurrencySingular, CurrencyLowerCase, CurrencyUpperCase;
    bool chosen = false;

    bool load(const std::string& name);
};
