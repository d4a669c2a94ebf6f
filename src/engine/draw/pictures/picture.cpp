/*
 * Makes pictures from files, bytes, pixels or a paint function and hands out textures for them. A
 * picture owns a Source, which starts as a drawing, as pixels or as a function that paints them.
 * Pictures found by path stay on the shelf for good; those made at run time are listed apart, and
 * releaseUnused() deletes them once nobody refers to them. Pixels get a single texture, drawings
 * one for each size asked for. A change of palette marks the textures of drawings as outdated.
 */
#include "engine/draw/pictures/picture.h"

#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "engine/draw/pictures/painted_picture.h"
#include "engine/draw/pictures/svg.h"
#include "engine/scene/world.h"

#include <SDL_image.h>
#include <map>
#include <set>

// Either a drawing or pixels, and the textures made of it so far.
struct Picture::Source {
    std::shared_ptr<const Svg> drawing;
    Rect view; // of the drawing, y down
    std::shared_ptr<const Pixels> pixels;
    std::function<Pixels()> paint; // gives the pixels of one that is painted late
    // By width and height in pixels; {0, 0} stands for the only texture of a picture made of
    // pixels.
    std::map<std::pair<int, int>, Texture*> textures;
    Texture* latest = nullptr;

    const Pixels* ownPixels() // none: it is a drawing
    {
        // Paints at once, on the thread of the caller, and keeps the result for later calls.
        if (!pixels && paint) pixels = std::make_shared<Pixels>(paint());
        return pixels.get();
    }
};

namespace {

const std::vector<std::string> formats = {".svg", ".png", ".jpg"};
constexpr int largestSide = 4096;

Margins marginsOf(const std::string& text)
{
    auto parts = split(text, " ", EmptyParts::Drop);
    // Anything but four numbers, in the order left, top, right, bottom, counts as no margins.
    if (parts.size() != 4) return {};
    auto number = [&](size_t i) { return std::strtof(parts[i].c_str(), nullptr); };
    return {number(0), number(1), number(2), number(3)};
}

// Width and height as the file's head tells them, so that a small file can't ask for gigabytes. Nothing that
// the decoder could read otherwise than this does is let through.
std::pair<int, int> announcedSize(const std::string& bytes)
{
    // Past the end it reads 0, so a file cut short needs no checks of its own below.
    auto byte = [&](size_t i) { return i < bytes.size() ? static_cast<uint8_t>(bytes[i]) : 0; };
    // High byte first: 0x01 and 0x2C make 300.
    auto pair = [&](size_t i) { return byte(i) << 8 | byte(i + 1); };
    if (bytes.starts_with("\x89PNG")) {
        // Width and height have four bytes each, from 16 and from 20. The upper two must be 0, so
        // that the lower two, at 18 and 22, are the whole number.
        const bool plain = bytes.size() >= 24 && bytes.substr(12, 4) == "IHDR" && !pair(16) && !pair(20);
        return plain ? std::pair{pair(18), pair(22)} : std::pair{0, 0};
    }
    if (!bytes.starts_with("\xFF\xD8")) return {0, 0};
    // Goes from segment to segment. The length after a marker counts its own two bytes but not the
    // marker's, hence the 2 added.
    for (size_t i = 2; i + 9 < bytes.size() && byte(i) == 0xFF; i += 2 + static_cast<size_t>(pair(i + 2))) {
        while (byte(i + 1) == 0xFF) i++; // fill bytes
        const int kind = byte(i + 1);
        if (kind < 0xC0 || (kind >= 0xD0 && kind <= 0xDA)) break; // without a length, or out of place here
        // The kinds from C0 to CF are frame headers except for these three. In a frame header the
        // height comes before the width, so they are swapped here.
        if (kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC) return {pair(i + 7), pair(i + 5)};
    }
    return {0, 0};
}

std::shared_ptr<Pixels> decodePngOrJpeg(const std::string& bytes)
{
    // The bytes aren't copied, so they must stay alive until the image is read.
    auto* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    if (!file) return nullptr;
    // announcedSize() lets only these two formats through, so what isn't a PNG is a JPEG.
    auto* read = bytes.starts_with("\x89PNG") ? IMG_LoadPNG_RW(file) : IMG_LoadJPG_RW(file);
    SDL_RWclose(file);
    // One 32-bit number a pixel with alpha on top, the layout in which fromPixels() fills Pixels
    // too.
    auto* surface = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
    SDL_FreeSurface(read);
    if (!surface) return nullptr;
    auto made = std::make_shared<Pixels>(surface->w, surface->h);
    // Row by row, since a surface's rows may be longer than its width in pixels.
    for (int y = 0; y < surface->h; y++)
        std::copy_n(reinterpret_cast<const uint32_t*>(static_cast<const uint8_t*>(surface->pixels) +
                                                      static_cast<ptrdiff_t>(y) * surface->pitch),
                    surface->w, &made->at(0, y));
    SDL_FreeSurface(surface);
    made->spreadColors();
    return made;
}

std::vector<Texture*>& drawnTextures() // those whose colours change with the palette
{
    static std::vector<Texture*> all;
    return all;
}

} // namespace

// All pictures that were asked for by path.
struct PictureShelf {
    std::map<std::string, Picture*> byPath; // none: its file can't be read
    std::set<std::string> missed;           // each is reported once; a bundle may yet bring it
    std::vector<Picture*> made;             // at run time

    static PictureShelf& instance()
    {
        static auto* shelf = new PictureShelf; // outlives whoever shows its pictures
        return *shelf;
    }

    // Tries the bytes as a drawing first, then as PNG or JPEG. The picture isn't registered here:
    // find() files it by path, decode() among those made at run time.
    static Picture* read(const std::string& bytes, const std::string& name)
    {
        auto source = std::make_unique<Picture::Source>();
        if (auto drawing = Svg::parse(bytes)) {
            source->view = drawing->view;
            source->drawing = drawing;
        } else {
            source->pixels = Picture::decodePixels(bytes);
            if (!source->pixels) return nullptr;
        }
        return new Picture(std::move(source), name);
    }

    static Picture* make(std::shared_ptr<const Pixels> pixels, const std::string& name)
    {
        auto source = std::make_unique<Picture::Source>();
        source->pixels = std::move(pixels);
        return keep(new Picture(std::move(source), name));
    }

    static Picture* make(int width, int height, std::function<Pixels()> paint, const std::string& name)
    {
        auto source = std::make_unique<Picture::Source>();
        // The constructor takes the size from this texture, so it has to exist first. It gets a
        // copy of `paint`, which is moved away only afterwards.
        source->latest = source->textures[{0, 0}] = newTexture(width, height, paint, true);
        source->paint = std::move(paint);
        return keep(new Picture(std::move(source), name));
    }

    static Picture* keep(Picture* picture)
    {
        // Null passes through, so decode() can hand on a failed read.
        if (picture) instance().made.push_back(picture);
        return picture;
    }
};

// Pixels count as one canvas unit each. A drawing gives its own size, from which its margins are
// taken off: 120 wide with 10 on either side makes 100.
Picture::Picture(std::unique_ptr<Source> from, const std::string& name)
    : ownName(name), source(std::move(from))
{
    if (source->pixels) {
        ownSize = {static_cast<float>(source->pixels->width), static_cast<float>(source->pixels->height)};
        return;
    }
    if (source->paint) {
        ownSize = {static_cast<float>(source->latest->width), static_cast<float>(source->latest->height)};
        return;
    }
    const auto& drawing = *source->drawing;
    outside = marginsOf(drawing.margin);
    Margins kept = marginsOf(drawing.border);
    // The border is measured from the drawing's outer side: 30 with a margin of 10 keeps 20.
    // Without a border this would give negative edges.
    if (kept != Margins())
        edges = {kept.left - outside.left, kept.top - outside.top, kept.right - outside.right,
                 kept.bottom - outside.bottom};
    ownSize = {drawing.width - outside.left - outside.right, drawing.height - outside.top - outside.bottom};
    auto pivot = split(drawing.pivot, " ", EmptyParts::Drop);
    if (pivot.size() == 2)
        ownPivot = {std::strtof(pivot[0].c_str(), nullptr), std::strtof(pivot[1].c_str(), nullptr)};
}

Picture::~Picture()
{
    // The textures aren't deleted here. They lose their paint function and leave the list, so that
    // a change of palette no longer reaches them.
    for (auto& [size, texture] : source->textures) {
        texture->paint = {};
        std::erase(drawnTextures(), texture);
    }
}

// Whoever wants to keep a picture made at run time must hold a reference before this is called.
// Those found by path aren't in this list.
void Picture::releaseUnused()
{
    auto& made = PictureShelf::instance().made;
    std::erase_if(made, [](Picture* picture) {
        if (picture->references() > 0) return false;
        delete picture;
        return true;
    });
}

Picture* Picture::find(const std::string& path)
{
    auto& shelf = PictureShelf::instance();
    const std::string key = toLower(path);
    // The entry may be null for a file that couldn't be read; it isn't tried again or reported
    // twice.
    if (const auto there = shelf.byPath.find(key); there != shelf.byPath.end()) return there->second;
    const auto file = findResource(path, formats);
    if (!file) {
        // Kept out of `byPath`, so the next call searches for the file again but logs nothing.
        if (shelf.missed.insert(key).second) logError("There is no picture " + path);
        return nullptr;
    }
    const auto bytes = readFile(*file);
    Picture* made = bytes ? PictureShelf::read(*bytes, resourceName(path)) : nullptr;
    if (!made) logError("The picture " + path + " can't be read");
    return shelf.byPath[key] = made;
}

bool Picture::exists(const std::string& path) { return findResource(path, formats).has_value(); }

std::vector<Picture*> Picture::below(const std::string& folder)
{
    std::vector<Picture*> found;
    // Loads each picture; those that can't be read are left out.
    for (const auto& path : resourcesIn(folder, formats))
        if (auto* picture = find(path)) found.push_back(picture);
    return found;
}

Ref<Picture> Picture::decode(const std::string& bytes, const std::string& name)
{
    return PictureShelf::keep(PictureShelf::read(bytes, name));
}

std::shared_ptr<const Pixels> Picture::decodePixels(const std::string& bytes)
{
    // Before decoding, since that is what takes memory for the whole picture.
    auto [width, height] = announcedSize(bytes);
    bool fits = width > 0 && height > 0 && width <= largestSide && height <= largestSide;
    return fits ? decodePngOrJpeg(bytes) : nullptr;
}

Ref<Picture> Picture::fromPixels(std::shared_ptr<const Pixels> pixels, const std::string& name)
{
    return pixels ? PictureShelf::make(std::move(pixels), name) : nullptr;
}

Ref<Picture> Picture::fromPixels(int width, int height, std::vector<uint8_t> rgba, const std::string& name)
{
    // Multiplied as size_t, as the product of two large ints could overflow. Surplus bytes are
    // ignored.
    if (width < 1 || height < 1 ||
        rgba.size() < static_cast<size_t>(width) * static_cast<size_t>(height) * 4) {
        logError("Too few pixels for the picture " + name);
        return nullptr;
    }
    auto pixels = std::make_shared<Pixels>(width, height);
    const uint8_t* from = rgba.data();
    // The bytes start with the bottom row while Pixels starts with the top one, so the rows are
    // filled from the last to the first.
    for (int y = height - 1; y >= 0; y--)
        for (int x = 0; x < width; x++, from += 4)
            pixels->at(x, y) = static_cast<uint32_t>(from[3]) << 24 | static_cast<uint32_t>(from[0]) << 16 |
                               static_cast<uint32_t>(from[1]) << 8 | from[2];
    return PictureShelf::make(pixels, name);
}

// `part` is measured from the bottom left inside the margins, `from` from the top left of the
// whole with y down. With a height of 100 and no margins, a part at y 10 that is 20 high starts at
// 70.
Ref<Picture> Picture::region(Rect part, const std::string& name, const Margins& border) const
{
    float fullWidth = ownSize.x + outside.left + outside.right,
          fullHeight = ownSize.y + outside.top + outside.bottom;
    Rect from{part.x + outside.left, fullHeight - outside.bottom - part.y - part.height, part.width,
              part.height};
    // The small allowance is for rounding in the sums.
    if (from.x < 0 || from.y < 0 || part.width <= 0 || part.height <= 0 || from.right() > fullWidth + 0.01f ||
        from.top() > fullHeight + 0.01f) {
        logError("The part " + name + " lies outside of the picture " + ownName);
        return nullptr;
    }
    // For a picture that is painted late, this paints it now.
    if (const Pixels* all = source->ownPixels()) {
        auto cut = std::make_shared<Pixels>(static_cast<int>(part.width), static_cast<int>(part.height));
        for (int y = 0; y < cut->height; y++)
            for (int x = 0; x < cut->width; x++)
                cut->at(x, y) = all->at(x + static_cast<int>(from.x), y + static_cast<int>(from.y));
        auto* made = PictureShelf::make(cut, name);
        made->edges = border;
        return made;
    }
    // Units of the view for one canvas unit: a view 200 wide on a full width of 100 gives 2.
    Vec2 unit{source->view.width / fullWidth, source->view.height / fullHeight};
    auto own = std::make_unique<Source>();
    // The drawing is shared and only the window onto it differs, so the part is still rasterised
    // at the size at which it appears.
    own->drawing = source->drawing;
    own->view = {source->view.x + from.x * unit.x, source->view.y + from.y * unit.y, from.width * unit.x,
                 from.height * unit.y};
    auto* made = new Picture(std::move(own), name);
    // The constructor took size, pivot and edges from the whole drawing, so they are replaced. The
    // margins are already accounted for in the view.
    made->ownSize = part.size();
    made->ownPivot = {0.5f, 0.5f};
    made->edges = border;
    made->outside = {};
    return PictureShelf::keep(made);
}

std::vector<uint8_t> Picture::pixels(int x, int y, int width, int height) const
{
    int fullWidth = static_cast<int>(std::lround(ownSize.x)),
        fullHeight = static_cast<int>(std::lround(ownSize.y));
    // Starts as zeros, so places outside of the picture stay transparent.
    std::vector<uint8_t> out(static_cast<size_t>(std::max(width, 0)) *
                             static_cast<size_t>(std::max(height, 0)) * 4);
    const Pixels* own = source->ownPixels();
    Pixels drawn;
    // Painted anew on each call, at one pixel for a canvas unit.
    if (!own) drawn = source->drawing->paint(source->view, fullWidth, fullHeight, ownName);
    const Pixels& all = own ? *own : drawn;
    uint8_t* to = out.data();
    for (int row = y; row < y + height; row++)
        for (int column = x; column < x + width; column++, to += 4) {
            // Row 0 is the lowest: in a picture 10 high it is read from row 9.
            int from = all.height - 1 - row;
            if (column < 0 || column >= all.width || from < 0 || from >= all.height) continue;
            uint32_t color = all.at(column, from);
            to[0] = static_cast<uint8_t>(color >> 16);
            to[1] = static_cast<uint8_t>(color >> 8);
            to[2] = static_cast<uint8_t>(color);
            to[3] = static_cast<uint8_t>(color >> 24);
        }
    return out;
}

const Texture* Picture::texture(Vec2 pixels) const
{
    auto& from = *source;
    // The size asked for matters only to drawings; the others have one texture at their own size.
    if (from.paint) return from.latest;
    if (from.pixels) {
        // The function holds a share of the pixels, so they live as long as it may be called.
        if (!from.latest)
            from.latest = from.textures[{0, 0}] = newTexture(
                from.pixels->width, from.pixels->height, [pixels = from.pixels] { return *pixels; }, false);
        return from.latest;
    }
    auto side = [](float length) {
        return std::clamp(static_cast<int>(std::lround(length)), 1, largestSide);
    };
    int width = side(pixels.x), height = side(pixels.y);
    // A reference into the map: a new size starts as null and is filled in below.
    auto& there = from.textures[{width, height}];
    if (!there) {
        // 64 by 64 isn't slow yet, 65 by 64 is. Pictures with a paint function of their own always
        // pass true here.
        bool slow = width * height > 64 * 64;
        there = newTexture(
            width, height,
            [drawing = from.drawing, view = from.view, width, height, name = ownName] {
                // Everything it uses was captured by value, so it doesn't need the picture itself.
                return drawing->paint(view, width, height, name);
            },
            slow);
        // Null for the first size, as there is nothing yet to stand in.
        there->standIn = from.latest;
        drawnTextures().push_back(there);
    }
    from.latest = there;
    return there;
}

Ref<Picture> paintedPicture(int width, int height, std::function<Pixels()> paint, const std::string& name)
{
    return PictureShelf::make(width, height, std::move(paint), name);
}

void recolorPictures(const std::vector<std::pair<std::string, std::string>>& hexFromTo)
{
    // The colours first, so that whatever is repainted afterwards gets the new ones.
    setSvgColors(hexFromTo);
    for (auto* texture : drawnTextures()) texture->outdated = true;
    // A new palette alone changes nothing in the scene, so the world is told to draw. There may be
    // no world yet.
    if (auto* world = World::exists()) world->needsDrawing = true;
}
