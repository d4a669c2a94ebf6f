#pragma once

#include "engine/base/object.h"
#include "engine/base/vec.h"

#include <string>
#include <vector>

struct Margins {
    float left = 0, top = 0, right = 0, bottom = 0;
};

// A picture that images show. Vector pictures are rasterised at the size at which they appear, so a picture
// has no pixels of its own, only a size in canvas units. Pictures are shared: ask for one by its path.
class Picture : public Object {
public:
    // By path without extension below content/, ignoring case; none, with an error line, if there is none.
    static Picture* find(const std::string& path);
    static bool exists(const std::string& path);
    // From the bytes of a PNG or JPEG; none if they can't be decoded.
    static Ref<Picture> decode(const std::string& bytes, const std::string& name = {});
    // From pixels in rows from the bottom up, four bytes each: red, green, blue, alpha.
    static Ref<Picture> fromPixels(int width, int height, std::vector<uint8_t> rgba, const std::string& name = {});

    ~Picture() override;
    std::string name() const override { return ownName; }
    Vec2 size() const { return ownSize; }     // in canvas units
    const Margins& border() const { return edges; } // what nine-slicing keeps
    Vec2 pivot() const { return ownPivot; }
    float pixelsPerUnit() const { return 100; }

    // A part of this picture as one of its own.
    Ref<Picture> region(Rect part, const std::string& name) const;
    // A block of pixels with its origin at the bottom left.
    std::vector<uint8_t> pixels(int x, int y, int width, int height) const;

    struct Source;
    Source& source() const { return *from; }

private:
    friend struct PictureShelf;
    Picture();
    std::string ownName;
    Vec2 ownSize, ownPivot{0.5f, 0.5f};
    Margins edges;
    Source* from = nullptr;
};

// Which colours of the shared drawings give way to others: they are drawn in the colours of a reference
// palette, which each edition and theme replaces by its own. Pictures in sight change at once.
void recolorPictures(const std::vector<std::pair<std::string, std::string>>& hexFromTo);
