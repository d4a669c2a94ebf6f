/*
 * Turns words into emoji drawings and shows them. BuildEmojiLookup reads the table of words and
 * registers a template for each drawing that has none; GetEmojiTemplate then leads from a word to
 * its template, which DisplayEmoji copies into place. The pictures come from the font's glyphs,
 * enlarged three times by two passes of enlargedRows.
 */
#include "minigames/framework/emoji/emoji_art.h"

#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/draw/pictures/painted_picture.h"
#include "engine/draw/text/font.h"
#include "presentation/effects/outline8.h"
#include "presentation/kit/pieces.h"
#include "server/content/loaders.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <memory>

static const std::string artFolder = "emojis/_prefabs";

namespace {
using Light = std::array<float, 5>; // alpha for the outline, alpha, and the colours multiplied by it

// Each row as a smooth curve through its pixels, `times` as long, and rows as columns: two rounds enlarge a
// picture.
std::vector<Light> enlargedRows(const std::vector<Light>& from, int width, int height, int times)
{
    // Rows come out as columns, so the second pass smooths the other direction and also turns the
    // picture upright again.
    std::vector<Light> into(from.size() * size_t(times));
    for (int x = 0; x < width * times; x++) {
        // Pixel centres are matched: at three times the size, x = 1 falls exactly on source pixel
        // 0, and x = 0 a third of a pixel before it.
        const float place = (float(x) + 0.5f) / float(times) - 0.5f;
        const int left = int(std::floor(place));
        const float t = place - float(left);
        // At t = 0 these are 0, 1, 0, 0, so the curve passes through the source pixels. Some
        // weights are negative, and results can overshoot the range.
        const float weights[] = {((2 - t) * t - 1) * t / 2, ((3 * t - 5) * t * t + 2) / 2,
                                 ((4 - 3 * t) * t + 1) * t / 2, (t - 1) * t * t / 2};
        // The outline has steps and no half-tones, so it is smoothed more than the colours.
        const float u = 1 - t, smooth[] = {u * u * u / 6, (4 + t * t * (3 * t - 6)) / 6,
                                           (4 + u * u * (3 * u - 6)) / 6, t * t * t / 6};
        for (int y = 0; y < height; y++)
            for (int i = 0; i < 4; i++) {
                // Beyond the edge the outermost pixel is repeated.
                const Light& pixel = from[size_t(y * width + std::clamp(left - 1 + i, 0, width - 1))];
                into[size_t(x * height + y)][0] += smooth[i] * pixel[0];
                for (size_t part = 1; part < 5; part++)
                    into[size_t(x * height + y)][part] += weights[i] * pixel[part];
            }
    }
    return into;
}

// The font has its emoji in one size only, in which they would look ragged on a large screen.
Pixels enlarged(const Pixels& from, int times)
{
    std::vector<Light> light(from.argb.size());
    for (size_t i = 0; i < light.size(); i++) {
        const uint32_t color = from.argb[i];
        const float alpha = float(color >> 24) / 255;
        // Colours are multiplied by alpha so that the hidden colour of transparent pixels doesn't
        // bleed into the rim. Alpha is stored twice because the two copies are smoothed
        // differently.
        light[i] = {alpha, alpha, alpha * float(color >> 16 & 255), alpha * float(color >> 8 & 255),
                    alpha * float(color & 255)};
    }
    light = enlargedRows(light, from.width, from.height, times);
    light = enlargedRows(light, from.height, from.width * times, times);
    Pixels into(from.width * times, from.height * times);
    for (size_t i = 0; i < light.size(); i++) {
        // Steepens the blurred rim around the middle: 0.5 stays, while anything below about 0.27
        // becomes 0 and above about 0.73 becomes 1.
        const float outline = std::clamp((light[i][0] - 0.5f) * 2.2f + 0.5f, 0.f, 1.f), alpha = light[i][1];
        const auto part = [&](size_t which) {
            // Undoes the multiplication by alpha. Near zero the division would blow up, so such
            // pixels turn black.
            return uint32_t(std::clamp(alpha > 0.02f ? light[i][which] / alpha : 0.f, 0.f, 255.f) + 0.5f);
        };
        into.argb[i] = uint32_t(outline * 255 + 0.5f) << 24 | part(2) << 16 | part(3) << 8 | part(4);
    }
    return into;
}
}

Ref<Picture> emojiPicture(const std::string& name)
{
    std::string text;
    // The name holds hexadecimal code points joined by "-": "1f34e" gives the single character
    // U+1F34E.
    for (const std::string& code : split(name, "-"))
        text += toUtf8(char32_t(std::strtoul(code.c_str(), nullptr, 16)));
    if (!contains(name, "-")) text += toUtf8(char32_t(0xfe0f)); // some are letters unless asked for in colour
    const auto symbols = symbolsOf(text);
    if (symbols.empty() || !isEmoji(symbols[0])) return {};
    const auto& print = Font::named("plain").print(symbols[0], 113, 0, false); // the font's own size
    if (!print.texture) return {};
    constexpr int times = 3;
    const Pixels small = print.texture->paint(); // by this thread alone, which also reads the font for texts
    // The painter carries its own copy of the small pixels and so doesn't go back to the font.
    return paintedPicture(
        small.width * times, small.height * times, [small] { return enlarged(small, times); }, name);
}

void addEmojiPaper(SceneObject& card, float margin)
{
    // A card whose red part is at least half counts as light and needs no paper.
    if (palette().card.r >= 0.5f) return;
    Image& paper = addPicture(card, "shape/round");
    paper.transform().fillParent(margin, margin, margin, margin);
    paper.setColor(Color::fromHex("#f1edff"));
    paper.takesInput = false;
}

// Every drawing that the table names is an object template like any other.
static void registerArt(const std::map<std::string, std::string>& names)
{
    // Static, because templateLookup keeps plain pointers to templates, which must outlive this
    // call.
    static std::map<std::string, std::unique_ptr<Template>> art;
    for (const auto& [key, value] : names) {
        const std::string name = toLower(value);
        // Several words may name the same drawing, and a template that already exists under that
        // path is kept.
        if (art.contains(name) || Template::find(artFolder + "/" + name)) continue;
        art[name] = std::make_unique<Template>(artFolder + "/" + name, [name](SceneObject& root) {
            Image& image = root.add<Image>();
            image.setPicture(emojiPicture(name).get());
            image.takesInput = false;
        });
    }
}

void EmojiManagerMinigames::BuildEmojiLookup()
{
    emojiLookup.clear();
    // An unreadable table counts as empty; the lookups then log the missing words.
    const Json table = loadJson(emojiLookupData).value_or(Json());
    for (const auto& [key, value] : table.members()) emojiLookup[key] = value.toText();
    registerArt(emojiLookup);
    templateLookup.clear();
    // Listed after registerArt, so that the new templates are included.
    for (const Template* art : Template::below(artFolder)) templateLookup[art->name()] = art;
}

const Template* EmojiManagerMinigames::GetEmojiTemplate(const std::string& key) const
{
    const std::string trimmed = trim(key);
    // Words are found in any case, provided that the table has its keys in capitals. Drawing names
    // are compared in small letters, as registerArt writes them.
    const auto known = emojiLookup.find(toUpper(trimmed));
    if (known == emojiLookup.end()) logError("no translated key value for " + trimmed);
    const std::string name = known == emojiLookup.end() ? "" : toLower(known->second);
    const auto art = templateLookup.find(name);
    if (art != templateLookup.end()) return art->second;
    logError("trying to get an emoji with key of " + name + " and name of " + trimmed +
             " but we don't have a prefab for it");
    return nullptr;
}

void EmojiDisplay::DisplayEmoji(const std::string& emojiID, bool addOutline)
{
    // The old emoji goes first, so that Release can free its picture, and the place stays empty if
    // no new one is found.
    if (existingEmoji) existingEmoji->destroy();
    existingEmoji = nullptr;
    ResourceCleaner::Instance()->Release(); // of the drawings that earlier levels showed
    const auto manager = EmojiManagerMinigames::Instance();
    const Template* art = manager ? manager->GetEmojiTemplate(emojiID) : nullptr;
    if (!art) return;
    SceneObject& emoji = art->copy(&object());
    existingEmoji = emoji;
    // The emoji is stretched over its parent below; this keeps the drawing from being distorted.
    if (auto* drawing = emoji.get<Image>()) drawing->keepAspect = true;
    emoji.transform().fillParent();
    if (!addOutline) return;
    auto& outline = emoji.getOrAdd<Outline8>();
    outline.effectColor = Color::black().withAlpha(0.3f);
    outline.effectDistance = {2, 2};
    outline.refresh();
}
