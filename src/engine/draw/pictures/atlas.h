#pragma once

#include "engine/draw/pictures/picture.h"

#include <string>

// Pictures that belong together and are known by their names: those of one folder. Atlases are shared.
class SpriteAtlas : public Object {
public:
    // By the folder's path below content/, ignoring case; none where no picture lies there.
    static SpriteAtlas* find(const std::string& path);

    std::string name() const override { return path; }
    Picture* GetSprite(const std::string& name) const; // none if it isn't there

private:
    explicit SpriteAtlas(std::string path) : path(std::move(path)) {}
    std::string path;
};
