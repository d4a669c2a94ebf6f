/*
 * Holds the texts of the current language and answers lookups by key, with the coins' names filled
 * in. A language change reads the shared table and the edition's own, parses them as one, stores
 * the preference, renews the currency words and then notifies the listeners. One instance is live
 * at a time and survives scene loads; the static functions go through it and fall back to defaults
 * without it.
 */
#include "presentation/localization/localization.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"

#include <algorithm>

static Ref<Localization> live;

// What texts write for the coins: as they are called, one of them, in lower and in upper case.
static constexpr const char *CURRENCY = "#currency", *CURRENCYS = "#currency_s";
static constexpr const char *CURRENCYL = "#currency_l", *CURRENCYU = "#currency_u";

StringTable parseStringTable(std::string_view bytes)
{
    StringTable table;
    size_t at = 0;
    while (at < bytes.size()) {
        // Skips line breaks and other control bytes before a line. Without the cast, bytes of
        // UTF-8 letters could be negative and be skipped too.
        if (static_cast<unsigned char>(bytes[at]) < 0x20) {
            at++;
            continue;
        }
        const size_t end = std::min(bytes.find_first_of("\r\n", at), bytes.size());
        std::string_view line = bytes.substr(at, end - at);
        at = end;
        if (line.starts_with("//")) continue;
        // Leading equals signs don't count: "==play=Play" has the key "play". A line of nothing
        // else becomes empty and is dropped below.
        line.remove_prefix(std::min(line.find_first_not_of('='), line.size()));
        const size_t equals = line.find('=');
        // "play=" is dropped as well, so the lookup falls back to its default. Only the first sign
        // divides: "a=b=c" gives "b=c" for "a".
        if (equals == std::string_view::npos || equals + 1 == line.size()) continue;
        // A key that comes again overwrites the earlier text, on which load relies.
        table[trim(validUtf8(line.substr(0, equals)))] =
            replaceAll(trim(validUtf8(line.substr(equals + 1))), "\\n", "\n");
    }
    return table;
}

Localization* Localization::instance() { return live.get(); }

void Localization::onCreate()
{
    // A second instance removes itself, and the first keeps its state.
    if (live && live != this) {
        object().destroy();
        return;
    }
    live = this;
    object().surviveLoads();
    const std::string stored = preferences().getText(languagePreference);
    // A stored "es" with "en" as the followed language is the player's choice; if both are "es" it
    // came from the device.
    chosen = !stored.empty() && stored != preferences().getText(followedPreference) &&
             loadText("languages/" + stored).has_value();
    setCurrentLanguage(stored.empty() ? startingLanguage : stored);
}

void Localization::onEnable()
{
    if (!live) live = this;
}

void Localization::onDestroy()
{
    // A duplicate that is destroyed must not clear the live one.
    if (live == this) live = nullptr;
}

std::string Localization::Localize(const std::string& key, const std::string& defaultText, bool useSingular)
{
    if (live) return live->Get(key, defaultText, useSingular);
    return defaultText.empty() ? key : defaultText;
}

std::vector<std::string> Localization::GetLanguageNames()
{
    return live ? live->languages : std::vector<std::string>{"en", "es"};
}

std::string Localization::Get(std::string key, const std::string& defaultText, bool useSingular) const
{
    // A text for mobile wins over the singular too, and is returned as written, without currency
    // words.
    if (auto mobile = texts.find(key + " Mobile"); mobile != texts.end()) return mobile->second;
    if (useSingular) key += "_singular";
    const auto found = texts.find(key);
    std::string text = found != texts.end() ? found->second : defaultText.empty() ? key : defaultText;

    // The plain mark is the beginning of the other three, so it has to come last: replaced first,
    // it would turn "#currency_s" into "Coins_s".
    text = replaceAll(std::move(text), CURRENCYS, CurrencySingular);
    if (contains(text, CURRENCYL)) return replaceAll(std::move(text), CURRENCYL, CurrencyLowerCase);
    if (contains(text, CURRENCYU)) return replaceAll(std::move(text), CURRENCYU, CurrencyUpperCase);
    return replaceAll(std::move(text), CURRENCY, Currency);
}

std::string Localization::GetForLanguage(const std::string& language, const std::string& key,
                                         const std::string& defaultText, bool useSingular)
{
    // This switches the language for good, with preference and notification. A language that isn't
    // listed is answered from the current table.
    if (std::find(languages.begin(), languages.end(), language) != languages.end()) load(language);
    return Get(key, defaultText, useSingular);
}

void Localization::setCurrentLanguage(const std::string& name)
{
    if (name == current) return;
    startingLanguage = name;
    if (!name.empty() && load(name)) return;
    // Without a table every text shows its default. The name goes too, so that the old language can be
    // chosen again.
    texts.clear();
    current.clear();
    preferences().remove(languagePreference);
}

void Localization::choose(const std::string& name)
{
    chosen = true;
    // Without a followed language, the stored one counts as a choice at the next start.
    preferences().remove(followedPreference);
    preferences().setText(languagePreference, name);
    // setCurrentLanguage does nothing for the same name, so listeners are told here.
    if (name == current) NotificationCenter::DefaultCenter().PostNotification(this, ON_LOCALIZE);
    setCurrentLanguage(name);
    preferences().flush();
}

bool Localization::load(const std::string& name)
{
    const auto table = loadText("languages/" + name);
    if (!table) return false;
    current = name;
    // What the edition words in its own way comes later, and so holds.
    const auto own = loadText("game/" + toText(App::Game()) + "/languages/" + name);
    // The line break keeps the last line of the shared table apart from the first of the
    // edition's.
    texts = parseStringTable(*table + "\n" + own.value_or(""));
    preferences().setText(languagePreference, name);
    // Comes before the notification, since listeners look up texts that contain these words.
    if (!currencyKey.empty()) setLocalizedCurrency(currencyKey);
    NotificationCenter::DefaultCenter().PostNotification(this, ON_LOCALIZE);
    return true;
}

void Localization::setLocalizedCurrency(const std::string& key)
{
    currencyKey = key;
    // A key without a text serves as the name itself, and a missing singular below falls back to
    // this name.
    Currency = Get(currencyKey, currencyKey);
    CurrencySingular = Get(currencyKey + "_singular", Currency);
    CurrencyLowerCase = toLower(Currency);
    CurrencyUpperCase = toUpper(Currency);
}
