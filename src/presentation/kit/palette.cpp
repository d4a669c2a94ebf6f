/*
 * Keeps the edition and theme that are worn and answers with their colours and pictures.
 * wearPalette picks the colours from the loaded JSON, fills the Palette and hands pairs of drawn
 * and worn colours to the pictures. palette and skin read the same shared Wardrobe, and the first
 * call of either dresses it in the usual edition if nobody has done so.
 */
#include "presentation/kit/palette.h"

#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/draw/pictures/picture.h"

namespace {
const std::string usual = "Marrowlight"; // dresses whoever has no colours of its own

// An empty theme means that nothing is worn yet.
struct Wardrobe {
    Json editions;
    std::string edition, theme;
    Palette worn;
};
Wardrobe& wardrobe()
{
    static Wardrobe one;
    return one;
}

// An edition's colours with those of the theme laid over them.
Json coloursOf(const Json& editions, const std::string& edition, const std::string& theme)
{
    // An edition that is not in the file gets the colours of the usual one.
    Json colours = editions[editions.contains(edition) ? edition : usual];
    if (theme == "Neon") {
        // Taken out first, because the loop writes into the object it comes from.
        const Json over = colours["neon"];
        for (const auto& [key, value] : over.members()) colours.set(key, value);
    }
    return colours;
}

// Walks both values in parallel, so that a gradient pairs its first drawn colour with its first
// worn one, and so on. Texts without a leading # are names, not colours, and give no pair.
void pair(const Json& drawn, const Json& worn, std::vector<std::pair<std::string, std::string>>& pairs)
{
    for (size_t i = 0; i < drawn.size(); i++) pair(drawn[i], worn[i], pairs);
    if (drawn.isText() && drawn.toText().starts_with('#') && worn.isText())
        pairs.emplace_back(drawn.toText(), worn.toText());
}
}

void Palette::fields(FieldList<Palette>& field)
{
    field("accent", &Palette::accent);
    field("accentShade", &Palette::accentShade);
    field("on", &Palette::on);
    field("ink", &Palette::ink);
    field("onSky", &Palette::onSky);
    field("onHills", &Palette::onHills);
    field("danger", &Palette::danger);
    field("card", &Palette::card);
    field("button", &Palette::button);
    field("lip", &Palette::lip);
    field("plate", &Palette::plate);
    field("cell", &Palette::cell);
    field("glow", &Palette::glow);
    field("line", &Palette::line);
    field("sky", &Palette::sky);
    field("hills", &Palette::hills);
    field("tile", &Palette::tile);
    field("light", &Palette::light);
    field("hillShape", &Palette::hillShape);
    field("motif", &Palette::motif);
    field("skyMotif", &Palette::skyMotif);
}

void wearPalette(const std::string& edition, const std::string& theme)
{
    Wardrobe& own = wardrobe();
    if (own.editions.isNull()) {
        // The empty object stands in for a failed load and is not null, so the file is read and
        // the error logged just once.
        own.editions = loadJson("ui/palettes").value_or(Json::object());
        if (own.editions.empty())
            logError("ui/palettes is missing or damaged: all stays in the drawn colours");
    }
    own.edition = edition;
    // The theme must not stay empty, since palette() would then dress everything again on each
    // call.
    own.theme = theme.empty() ? "Skeuomorphic" : theme;
    const Json colours = coloursOf(own.editions, edition, own.theme);
    // Starts from the defaults, so that no colour of the previous edition or theme lingers.
    own.worn = {};
    fromJson(colours, own.worn);
    for (auto* gradient : {&own.worn.sky, &own.worn.hills, &own.worn.tile})
        if (gradient->empty()) gradient->push_back(Color::black()); // all who read one count on a colour

    std::vector<std::pair<std::string, std::string>> pairs;
    for (const auto& [key, drawn] : own.editions["drawn"].members()) pair(drawn, colours[key], pairs);
    recolorPictures(pairs);
}

// The reference stays valid, but what it refers to changes with the next wearPalette; copy a
// colour that has to outlast that.
const Palette& palette()
{
    if (wardrobe().theme.empty()) wearPalette(usual, {});
    return wardrobe().worn;
}

// The edition's own picture wins over the theme's, and that over the shared one: "icon/star" is
// sought in ui/EDITION/icon, then ui/THEME/icon, then ui/icon.
Picture* skin(const std::string& name)
{
    // Called for its effect: it makes sure that edition and theme are set before they are used as
    // folders.
    palette();
    for (const std::string* wearer : {&wardrobe().edition, &wardrobe().theme})
        if (const std::string own = "ui/" + *wearer + "/" + name; Picture::exists(own))
            return Picture::find(own);
    return Picture::find("ui/" + name);
}
