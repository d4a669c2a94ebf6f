#pragma once

#include "engine/audio/audio.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures/atlas.h"

#include <string>
#include <vector>

// Nothing in the game uses the classes of this file.

// Images whose picture comes from an atlas or a downloaded bundle.

// Where a sprite is found: in a given atlas, or in one that is loaded by its name.
struct AtlasPlace {
    bool fromResources = true;
    Ref<SpriteAtlas> atlas;
    std::string atlasName, spriteName;
};

// Gives the image beside it a picture from a sprite atlas.
class ImageAtlasBinder : public Component, public AtlasPlace {
public:
    void UpdateImageSprite();
    void onFirstFrame() override { UpdateImageSprite(); }
    void receivers(Receivers& on) override;
};

// An image that takes its picture by name from a sprite atlas, on its first frame and on "UpdateImageSprite".
class ImageFromAtlas : public Image, public AtlasPlace {
public:
    void UpdateImageSprite();
    void onFirstFrame() override { UpdateImageSprite(); }
    void receivers(Receivers& on) override;
};

// Replaces the picture or font of the graphic beside it by one from an asset bundle, then removes itself.
// What the bundle doesn't hold stays as it is.
class UIParasite : public Component {
public:
    enum class UIType { Sprite = 0, Texture = 1, Font = 2 };
    UIType toOverride = UIType::Sprite;
    std::string bundleName, assetName;

    void Setup(UIType uiToOverride, const std::string& bundle, const std::string& asset);
    void onCreate() override;
};

// Shows its picture on a square one unit wide, below and to the right of its pivot, with slanted sides.
class RawImageSkew : public RawImage {
public:
    Vec2 skewAmount;

protected:
    void build(Mesh& mesh) override;
};

// Makes nine-slice pictures of whole ones.
class LVSpriteSlicer {
public:
    static LVSpriteSlicer& Instance();
    Ref<Picture> GetSlicedSprite(const Picture& sprite, const Margins& border) const;
};
