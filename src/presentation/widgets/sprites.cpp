/*
 * Looks up pictures and fonts by name and puts them on graphics, builds a slanted picture quad,
 * and cuts bordered regions. Both atlas classes run their lookup on the first frame and again when
 * "UpdateImageSprite" is received, so names changed later need that message. The bundle
 * replacement runs once, at creation, so its fields must be filled by then.
 */
#include "presentation/widgets/sprites.h"

#include "engine/base/log.h"
#include "engine/draw/text/text.h"
#include "server/content/loaders.h"

void ImageAtlasBinder::UpdateImageSprite()
{
    auto* image = object().get<Image>();
    if (!image) return;
    // A failed lookup by atlas name clears the picture, while a given atlas that is unset leaves
    // it as it was.
    if (fromResources) {
        auto* loaded = SpriteAtlas::find(atlasName);
        image->setPicture(loaded ? loaded->GetSprite(spriteName) : nullptr);
        logError("setting sprite", &object());
    } else if (atlas) {
        image->setPicture(atlas->GetSprite(spriteName));
    }
}

void ImageAtlasBinder::receivers(Receivers& on)
{
    on("UpdateImageSprite", &ImageAtlasBinder::UpdateImageSprite);
}

void ImageFromAtlas::UpdateImageSprite()
{
    auto* source = fromResources ? SpriteAtlas::find(atlasName) : atlas.get();
    if (source || fromResources) setPicture(source ? source->GetSprite(spriteName) : nullptr);
}

void ImageFromAtlas::receivers(Receivers& on) { on("UpdateImageSprite", &ImageFromAtlas::UpdateImageSprite); }

void UIParasite::Setup(UIType uiToOverride, const std::string& bundle, const std::string& asset)
{
    toOverride = uiToOverride;
    bundleName = bundle;
    assetName = asset;
}

void UIParasite::onCreate()
{
    if (auto loader = ResourceLoader::Instance()) {
        if (toOverride == UIType::Font) {
            auto* text = object().get<Text>();
            std::string font = text ? loader->GetFontFromBundle(bundleName, assetName) : "";
            // A font is only looked up when there is a text, so a non-empty name also proves that
            // `text` is not null.
            if (!font.empty()) text->setFont(font);
        } else if (auto* image = object().get<Image>()) {
            Ref<Picture> picture = toOverride == UIType::Sprite
                                       ? loader->GetSpriteFromBundle(bundleName, assetName)
                                       : loader->GetTextureFromBundle(bundleName, assetName);
            if (picture) image->setPicture(picture.get());
        }
    }
    // Reached without a loader or a matching graphic too, so there is no second attempt.
    destroy();
}

void RawImageSkew::build(Mesh& mesh)
{
    const Texture* texture = picture() ? picture()->texture(pixelsPerUnit()) : nullptr;
    const Rect& part = window();
    const auto [sx, sy] = skewAmount;
    auto corner = [&](Vec2 position, Vec2 uv) {
        return Vertex{position, {uv.x, 1 - uv.y}, color(), texture};
    };
    // The quad stays square and only the sampled corners move. With a window from 0 to 1 and sx =
    // 0.1, the upper edge samples u from 0.1 to 1.1 and the lower one from -0.1 to 0.9, which
    // slants the picture. `corner` then flips v.
    mesh.addQuad({corner({1, 0}, {part.right() + sx, part.top() + sy}),
                  corner({1, -1}, {part.right() - sx, part.y + sy}),
                  corner({0, -1}, {part.x - sx, part.y - sy}),
                  corner({0, 0}, {part.x + sx, part.top() - sy})});
}

LVSpriteSlicer& LVSpriteSlicer::Instance()
{
    static LVSpriteSlicer slicer;
    return slicer;
}

Ref<Picture> LVSpriteSlicer::GetSlicedSprite(const Picture& sprite, const Margins& border) const
{
    return sprite.region({0, 0, sprite.size().x, sprite.size().y}, sprite.name(), border);
}
