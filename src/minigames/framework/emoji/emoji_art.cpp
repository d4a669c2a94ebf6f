#include "minigames/framework/emoji/emoji_art.h"

#include "engine/base/resources.h"
#include "engine/base/text.h"
#include "engine/draw/font.h"
#include "presentation/effects/outline8.h"
#include "presentation/kit/pieces.h"

#include <cstdlib>
#include <memory>

static const std::string artFolder = "emojis/_prefabs";

Ref<Picture> emojiPicture(const std::string& name)
{
    static std::map<std::string, Ref<Picture>> drawn;
    Ref<Picture>& picture = drawn[name];
    if (picture) return picture;
    std::string text;
    for (const std::string& code : split(name, "-")) text += toUtf8(char32_t(std::strtoul(code.c_str(), nullptr, 16)));
    const auto symbols = symbolsOf(text);
    if (symbols.empty() || !isEmoji(symbols[0])) return {};
    const auto& print = Font::named("plain").print(symbols[0], 113, 0, false); // the font's own size
    if (print.texture) picture = Picture::fromPixels(std::make_shared<Pixels>(print.texture->paint()), name);
    return picture;
}

// Every drawing that the table names is an object template like any other.
static void registerArt(const std::map<std::string, std::string>& names)
{
    static std::map<std::string, std::unique_ptr<Template>> art;
    for (const auto& [key, value] : names) {
        const std::string name = toLower(value);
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
    const Json table = loadJson(emojiLookupData).value_or(Json());
    for (const auto& [key, value] : table.members()) emojiLookup[key] = value.toText();
    registerArt(emojiLookup);
    templateLookup.clear();
    for (const Template* art : Template::below(artFolder)) templateLookup[art->name()] = art;
}

const Template* EmojiManagerMinigames::GetEmojiTemplate(const std::string& key) const
{
    const std::string trimmed = trim(key);
    const auto known = emojiLookup.find(toUpper(trimmed));
    if (known == emojiLookup.end()) logError("no translated key value for " + trimmed);
    const std::string name = known == emojiLookup.end() ? "" : toLower(known->second);
    const auto art = templateLookup.find(name);
    if (art != templateLookup.end()) return art->second;
    logError("trying to get an emoji with key of " + name + " and name of " + trimmed + " but we don't have a prefab for it");
    return nullptr;
}

void EmojiDisplay::DisplayEmoji(const std::string& emojiID, bool addOutline)
{
    if (existingEmoji) existingEmoji->destroy();
    existingEmoji = nullptr;
    const auto manager = EmojiManagerMinigames::Instance();
    const Template* art = manager ? manager->GetEmojiTemplate(emojiID) : nullptr;
    if (!art) return;
    SceneObject& emoji = art->copy(&object());
    existingEmoji = emoji;
    if (auto* drawing = emoji.get<Image>()) drawing->keepAspect = true;
    emoji.transform().fillParent();
    if (!addOutline) return;
    auto& outline = emoji.getOrAdd<Outline8>();
    outline.effectColor = Color::black().withAlpha(0.3f);
    outline.effectDistance = {2, 2};
    outline.refresh();
}
