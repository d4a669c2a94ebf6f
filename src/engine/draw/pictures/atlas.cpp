/*
 * Keeps one shared atlas per folder path, in lower case, and finds its pictures through Picture.
 */
#include "engine/draw/pictures/atlas.h"

#include "engine/base/values/text.h"

#include <map>
#include <memory>

SpriteAtlas* SpriteAtlas::find(const std::string& path)
{
    static std::map<std::string, std::unique_ptr<SpriteAtlas>> shelf;
    auto& atlas = shelf[toLower(path)];
    // An empty entry stays empty, so a later call looks again.
    if (!atlas && !Picture::below(path).empty()) atlas.reset(new SpriteAtlas(path));
    return atlas.get();
}

Picture* SpriteAtlas::GetSprite(const std::string& name) const
{
    std::string whole = path + "/" + name;
    // exists() first, as find() logs an error for a missing picture.
    return Picture::exists(whole) ? Picture::find(whole) : nullptr;
}
