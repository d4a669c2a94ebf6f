#pragma once

#include "engine/base/object.h"
#include "engine/base/values/vec.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

struct Pixels;
struct Texture;

// Insets from the four edges of a rectangle, such as the border of a nine-slice picture.
struct Margins {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Margins&) const = default;
};

// A picture (sprite) that images show. Vector pictures are rasterised at the size at which they appear, so a
// picture has no pixels of its own, only a size in canvas units. Pictures are shared: ask for one by its
// path.
//
// A vector picture may tell more of itself on its root element, each as "left top right bottom" in its units:
// `data-border` is what nine-slicing keeps, `data-margin` the shadow and lip around the shape proper, which
// are drawn outside of the rectangle of whoever shows it. `data-pivot` is "x y", from 0 to 1 and y up.
class Picture : public Object {
public:
    // By path without extension below content/, ignoring case; none, with an error line, if there is none.
    static Picture* find(const std::string& path);
    static bool exists(const std::string& path);
    // All pictures in a folder: an atlas, whose pictures are known by their names.
    static std::vector<Picture*> below(const std::string& folder);
    // From the bytes of a PNG, JPEG or SVG; none if they can't be decoded.
    static Ref<Picture> decode(const std::string& bytes, const std::string& name = {});
    // From pixels in rows from the bottom up, four bytes each: red, green, blue, alpha.
    static Ref<Picture> fromPixels(int width, int height, std::vector<uint8_t> rgba,
                                   const std::string& name = {});
    // For pictures from outside: decoding a PNG or JPEG may take longer than a frame, so any thread may do
    // it. None for one that is damaged or measures more than 4096 pixels on a side.
    static std::shared_ptr<const Pixels> decodePixels(const std::string& bytes);
    static Ref<Picture> fromPixels(std::shared_ptr<const Pixels> pixels, const std::string& name = {});
    // Lets go of pictures made at run time that no Ref points at any more. Drawing calls it now and then.
    static void releaseUnused();

    ~Picture() override;
    std::string name() const override { return ownName; }
    Vec2 size() const { return ownSize; }             // in canvas units, without the margin
    const Margins& border() const { return edges; }   // what nine-slicing keeps, seen from the shape's edges
    const Margins& margin() const { return outside; } // what lies around the shape
    Vec2 pivot() const { return ownPivot; }
    float pixelsPerUnit() const { return 100; }

    // A part of this picture as one of its own, measured from the bottom left; `border` is what nine-slicing
    // keeps of it.
    Ref<Picture> region(Rect part, const std::string& name, const Margins& border = {}) const;
    // A block of pixels with its origin at the bottom left, in the form that fromPixels takes.
    std::vector<uint8_t> pixels(int x, int y, int width, int height) const;

    // For drawing: the whole picture, margin included, in about so many pixels.
    const Texture* texture(Vec2 pixels) const;

private:
    friend struct PictureShelf;
    struct Source;
    explicit Picture(std::unique_ptr<Source> source, const std::string& name);
    std::string ownName;
    Vec2 ownSize, ownPivot{0.5f, 0.5f};
    Margins edges, outside;
    std::unique_ptr<Source> source;
};

// Which colours of the shared drawings give way to others: they are drawn in the colours of a reference
// palette, which each edition and theme replaces by its own. Pictures in sight change at once.
void recolorPictures(const std::vector<std::pair<std::string, std::string>>& hexFromTo);
