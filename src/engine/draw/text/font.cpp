/*
 * Turns text into symbols, measures them and paints them as textures for text layout. A symbol is
 * either a code point or a number given to a whole emoji sequence. Measures are taken once at a
 * large size and kept in ems, while prints are kept for each size, place between pixels and slant.
 * Several fonts may share one open file, whose size is whatever was set last, so the size has to
 * be set before each measuring or painting of letters. Nothing here takes a lock.
 */
#include "engine/draw/text/font.h"

#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"

#include <SDL_ttf.h>
#include <cmath>
#include <utility>

namespace fs = std::filesystem;

// ------------------------------------------------------------------------------------------------- symbols

namespace {

// The first number above the last Unicode code point, 0x10ffff, so emoji numbers can't collide
// with letters.
constexpr Symbol firstEmoji = 0x110000;

struct Emoji {
    // Both directions of one table: the sequence with number firstEmoji + n stands at place n.
    // Entries are not removed, because symbols already handed out refer to them.
    std::unordered_map<std::u32string, Symbol> numbers;
    std::vector<std::u32string> sequences;
};
Emoji& emojis()
{
    static Emoji all;
    return all;
}

Symbol numberOf(const std::u32string& sequence)
{
    // The number is worked out from the count before the sequence is added: the first gets
    // 0x110000, the next 0x110001. A known sequence keeps its old number.
    auto& all = emojis();
    auto [place, isNew] =
        all.numbers.try_emplace(sequence, firstEmoji + static_cast<Symbol>(all.sequences.size()));
    if (isNew) all.sequences.push_back(sequence);
    return place->second;
}

// The first two are the variation selectors that ask for the coloured or the plain form of the
// character before them. The joiner glues several emoji into one, and the keycap puts a frame
// around a digit.
constexpr char32_t colored = 0xfe0f, plain = 0xfe0e, joiner = 0x200d, keycap = 0x20e3;

bool alwaysColored(char32_t c) { return c >= 0x1f000 && c < 0x1fb00; }
bool isFlagLetter(char32_t c) { return c >= 0x1f1e6 && c <= 0x1f1ff; }
bool isSkin(char32_t c) { return c >= 0x1f3fb && c <= 0x1f3ff; }
bool isTag(char32_t c) { return c >= 0xe0020 && c <= 0xe007f; } // spells the region of flags such as Wales's
// Those of the older symbols that are shown in colour without being asked for.
bool coloredByItself(char32_t c)
{
    static const std::u32string all = U"⌚⌛⏩⏪⏫⏬⏰⏳◽◾☔☕♈♉♊♋♌♍♎♏♐♑♒♓♿⚓⚡⚪⚫⚽⚾⛄⛅⛎⛔⛪⛲⛳⛵⛺⛽✅✊✋✨❌❎❓❔❕❗➕➖➗➰➿⬛⬜⭐⭕";
    return all.find(c) != std::u32string::npos;
}

} // namespace

bool isEmoji(Symbol symbol) { return symbol >= firstEmoji; }

// Walks through the code points and gathers those that make up one emoji into one symbol: a man, a
// joiner and a laptop are three code points but one symbol. In each branch i ends on the last code
// point used, and the loop steps past it.
std::vector<Symbol> symbolsOf(std::string_view text)
{
    std::u32string all = letters(text);
    std::vector<Symbol> found;
    found.reserve(all.size());
    for (size_t i = 0; i < all.size(); i++) {
        char32_t c = all[i], next = i + 1 < all.size() ? all[i + 1] : 0;
        if (c == U'★') // none of the fonts has it
            c = U'⭐';
        bool isKeycap = next == colored && i + 2 < all.size() && all[i + 2] == keycap;
        // Selectors and joiners that no emoji has taken up would show as stray signs, such as the
        // plain selector behind a letter or a joiner at the end of the text.
        if (c == plain || c == colored || c == joiner) continue;
        // A character stays a letter unless it belongs to the emoji blocks, is followed by the
        // coloured selector, or is coloured by itself and not followed by the plain one. This lets
        // the digit of a keycap through, as the selector comes right behind it.
        if (!alwaysColored(c) && next != colored && !(coloredByItself(c) && next != plain)) {
            found.push_back(c);
            continue;
        }
        std::u32string sequence(1, c);
        // Two flag letters make one flag, so four in a row become two flags and a lone one stays
        // on its own.
        if (isFlagLetter(c) && isFlagLetter(next))
            sequence += all[++i];
        else if (isKeycap)
            sequence += {all[i + 1], all[i + 2]}, i += 2;
        else
            while (i + 1 < all.size()) {
                // Skin tones, tags and selectors belong to what stands before them; a joiner also
                // brings along the character behind it.
                char32_t more = all[i + 1];
                if (more == colored || isSkin(more) || isTag(more))
                    sequence += all[++i];
                else if (more == joiner && i + 2 < all.size())
                    sequence += more, sequence += all[i + 2], i += 2;
                else
                    break;
            }
        found.push_back(numberOf(sequence));
    }
    return found;
}

// --------------------------------------------------------------------------------------------------- files

// One font file, which paints at whatever size it was last set to.
struct Font::File {
    std::string name;
    TTF_Font* font = nullptr;
    int size = 0; // in eighths of a pixel

    // Needs an open font. At 72 points an inch, 9 points at d dots an inch are d / 8 pixels, so
    // the size in eighths serves as the resolution: 12.3 pixels become 98 eighths, which is 12.25
    // pixels.
    void setSize(float pixels)
    {
        int wanted = std::max(8, static_cast<int>(std::lround(pixels * 8)));
        if (wanted == size) return;
        size = wanted;
        // Nine points at eight times as many dots an inch: sizes finer than a whole pixel.
        TTF_SetFontSizeDPI(font, 9, static_cast<unsigned>(size), static_cast<unsigned>(size));
    }

    static File* named(const std::string& name);
};

namespace {

constexpr float measure = 256;     // pixels an em at which letters are measured
constexpr float emojiStrike = 109; // the one size that the emoji font has
constexpr float emojiSize = 1.2f;  // of an emoji, in ems

// Folders are searched in order, so a font that comes with the content wins over an installed one.
// A folder that is missing or can't be read ends its own search without an exception; an empty
// path means that no folder has the file.
fs::path find(const std::string& file)
{
    std::vector<fs::path> folders = {contentFolder() / "fonts", "/usr/share/fonts", "/usr/local/share/fonts"};
    if (const char* home = std::getenv("HOME")) folders.push_back(fs::path(home) / ".local/share/fonts");
    for (const auto& folder : folders) {
        std::error_code fault;
        for (fs::recursive_directory_iterator at(folder, fault), end; !fault && at != end;
             at.increment(fault))
            if (at->path().filename() == file) return at->path();
    }
    return {};
}

// The last answer is no package but the end of the sentence in the error line, for fonts that are
// not known here.
std::string packageOf(const std::string& file)
{
    if (file.starts_with("Lato")) return "fonts-lato";
    if (file.starts_with("Quicksand")) return "fonts-quicksand";
    return file.starts_with("NotoColorEmoji") ? "fonts-noto-color-emoji" : "that holds it";
}

const std::string usual = "Lato-Regular", emojiFont = "NotoColorEmoji";

} // namespace

Font::File* Font::File::named(const std::string& name)
{
    static auto& all = *new std::map<std::string, File>; // fonts stay open until the program has ended
    // The entry is made before opening is tried, so a font that fails is kept with a null font and
    // reported once rather than at each use. Pointers to entries of a std::map stay valid as
    // others are added, which fonts and paint functions rely on.
    auto [place, isNew] = all.try_emplace(name);
    File& file = place->second;
    if (!isNew) return &file;
    file.name = name;
    if (!TTF_WasInit() && TTF_Init() != 0) {
        logError(std::string("No text can be drawn: ") + TTF_GetError());
        return &file;
    }
    fs::path path =
        fs::path(name).is_absolute() ? fs::path(name) : find(name + ".ttf"); // the former from a download
    if (path.empty()) {
        logError("The font " + name + " is missing: install the package " + packageOf(name));
        return &file;
    }
    // The emoji font opens at its one size. For the others 32 is only a start, as setSize replaces
    // it before they are used. Without hinting, shapes aren't fitted to the pixel grid, so
    // measures taken at one size can be scaled to others.
    file.font = TTF_OpenFont(path.c_str(), name == emojiFont ? static_cast<int>(emojiStrike) : 32);
    if (!file.font)
        logError("The font " + path.string() + " can't be read: " + TTF_GetError());
    else if (name != emojiFont)
        TTF_SetFontHinting(file.font, TTF_HINTING_NONE);
    return &file;
}

// One font for each face and weight, made at first use. Only "plain" has a file of its own for
// bold. Any other face is taken as the name of a file or its absolute path, and where that can't
// be opened the usual font steps in.
Font& Font::named(const std::string& face, bool bold)
{
    static std::map<std::pair<std::string, bool>, std::unique_ptr<Font>> all;
    auto& there = all[{face, bold}];
    if (there) return *there;
    std::string name = face == "title"    ? "Quicksand-Bold"
                       : face == "letter" ? "Lato-Black"
                       : face == "plain"  ? (bold ? "Lato-Bold" : usual)
                                          : face;
    auto* file = File::named(name);
    if (!file->font && name != usual) file = File::named(usual);
    there.reset(new Font(file));
    return *there;
}

Font::Font(File* file) : file(file)
{
    // Without an open file the measures keep their initial values. The flat top of an H gives the
    // height of capitals: 180 pixels at 256 an em would be about 0.7.
    if (!file->font) return;
    file->setSize(measure);
    int left, right, bottom, top, advance;
    if (TTF_GlyphMetrics32(file->font, 'H', &left, &right, &bottom, &top, &advance) == 0)
        caps = static_cast<float>(top) / measure;
    line = static_cast<float>(TTF_FontLineSkip(file->font)) / measure;
}

// The font itself, else a plain one that has the letter.
Font::File* Font::fileFor(Symbol symbol)
{
    // If neither font has the letter, the font's own file is returned, so it still decides what
    // appears.
    if (!file->font || TTF_GlyphIsProvided32(file->font, symbol)) return file;
    auto* other = File::named(usual);
    return other->font && TTF_GlyphIsProvided32(other->font, symbol) ? other : file;
}

// Measured once for each symbol, in ems, so the caller multiplies by the size: an advance of 128
// pixels at 256 is 0.5, or 24 pixels at a size of 48.
const Font::Shape& Font::shape(Symbol symbol)
{
    auto [place, isNew] = shapes.try_emplace(symbol);
    Shape& shape = place->second;
    if (!isNew) return shape;
    if (isEmoji(symbol)) {
        // The emoji is 1.2 ems wide here with 0.03 free on either side, which makes an advance of
        // 1.26. The left gap has to match the one in Font::emoji.
        shape = {emojiSize + 0.06f, 0.03f, emojiSize + 0.03f, true};
        return shape;
    }
    auto* from = fileFor(symbol);
    // Holds the place of a letter that can't be measured, so the text around it keeps its spacing.
    shape.advance = 0.6f;
    if (!from->font) return shape;
    from->setSize(measure);
    int left, right, bottom, top, advance;
    if (TTF_GlyphMetrics32(from->font, symbol, &left, &right, &bottom, &top, &advance) != 0) return shape;
    shape = {static_cast<float>(advance) / measure, static_cast<float>(left) / measure,
             static_cast<float>(right) / measure, right > left && top > bottom};
    return shape;
}

float Font::kerning(Symbol first, Symbol second)
{
    if (!file->font || isEmoji(first) || isEmoji(second) || first <= ' ' || second <= ' ') return 0;
    // The key holds the first symbol in the upper 32 bits and the second in the lower. A new entry
    // starts at 0, so pairs with a letter from another file can return early and still be answered
    // rightly from the table next time.
    auto [place, isNew] = pairs.try_emplace(static_cast<uint64_t>(first) << 32 | second);
    if (!isNew) return place->second;
    if (fileFor(first) != file || fileFor(second) != file) return 0;
    // The library tells only how wide whole texts are: the pair's share is what the others can't explain.
    file->setSize(measure);
    // An H on both sides keeps the overhang of the outer letters out of the width. The limit is
    // far wider than such a text, so nothing is cut off.
    auto width = [&](std::u32string text) {
        int extent = 0, count = 0;
        TTF_MeasureUTF8(file->font, toUtf8(U"H" + text + U"H").c_str(), 1 << 20, &extent, &count);
        return extent;
    };
    // Say H is 180 wide, the letters 170 and 160, and the pair moves 12 closer: 678 - 530 - 520 +
    // 360 = -12, or about -0.047 em. The last term puts back the two H that were taken away once
    // too often.
    int own = width({first, second}) - width({first}) - width({second}) + width({});
    return place->second = static_cast<float>(own) / measure;
}

// ------------------------------------------------------------------------------------------------ painting

namespace {

// The alpha of what the library has painted, cut down to what is inked.
struct Ink {
    int width = 0, height = 0;
    std::vector<uint8_t> alpha;
};

// Takes over the surface and frees it. No surface, or one without ink, gives a width of 0. Rows
// are found by the pitch, since they may be longer than their pixels.
Ink inkOf(SDL_Surface* surface)
{
    Ink ink;
    if (!surface) return ink;
    auto at = [&](int x, int y) {
        return reinterpret_cast<const uint32_t*>(static_cast<const uint8_t*>(surface->pixels) +
                                                 static_cast<ptrdiff_t>(y) * surface->pitch)[x] >>
               24;
    };
    int left = surface->w, right = -1, top = surface->h, bottom = -1;
    for (int y = 0; y < surface->h; y++)
        for (int x = 0; x < surface->w; x++)
            if (at(x, y) > 0) {
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                bottom = std::max(bottom, y);
            }
    if (right >= left) {
        ink.width = right - left + 1;
        ink.height = bottom - top + 1;
        for (int y = top; y <= bottom; y++)
            for (int x = left; x <= right; x++) ink.alpha.push_back(static_cast<uint8_t>(at(x, y)));
    }
    SDL_FreeSurface(surface);
    return ink;
}

// Rounds down for negative numbers as well, where plain division rounds towards zero: -1 by 4
// gives -1, not 0. The divisor must be positive.
int floorDivide(int a, int b) { return a >= 0 ? a / b : -((-a + b - 1) / b); }

// An average over the area that each new pixel covers, weighted by alpha.
Pixels shrunk(const Pixels& from, int width, int height)
{
    Pixels to(width, height);
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) {
            // From 136 columns to 58, column 1 averages columns 2 and 3 of the source. At least
            // one is always taken, so the count can't be zero even when enlarging.
            int x0 = x * from.width / width, x1 = std::max(x0 + 1, (x + 1) * from.width / width);
            int y0 = y * from.height / height, y1 = std::max(y0 + 1, (y + 1) * from.height / height);
            uint32_t sums[4] = {}, count = 0;
            for (int v = y0; v < y1; v++)
                for (int u = x0; u < x1; u++, count++) {
                    uint32_t c = from.at(u, v), a = c >> 24;
                    // Weighting keeps the colour of clear pixels out: an opaque red one beside a
                    // clear one gives alpha 127 and full red. The sums fit into 32 bits up to some
                    // 66000 source pixels for each new one.
                    sums[0] += a;
                    for (int i = 1; i < 4; i++) sums[i] += (c >> (24 - 8 * i) & 255) * a;
                }
            if (sums[0] > 0)
                to.at(x, y) = (sums[0] / count) << 24 | (sums[1] / sums[0]) << 16 | (sums[2] / sums[0]) << 8 |
                              sums[3] / sums[0];
        }
    to.spreadColors();
    return to;
}

struct Painted {
    Pixels pixels;
    int left = 0, top = 0; // seen from the pen
};

// With the font set several times too large, and averaged down, which allows for places between the pixels.
Painted paintLetter(TTF_Font* font, Symbol symbol, int fineness, int quarter, bool italic)
{
    int left, right, bottom, top, advance;
    if (TTF_GlyphMetrics32(font, symbol, &left, &right, &bottom, &top, &advance) != 0 || right <= left ||
        top <= bottom)
        return {};
    const Ink ink = inkOf(TTF_RenderGlyph32_Blended(font, symbol, {255, 255, 255, 255}));
    if (ink.width == 0) return {};

    // Italic letters lean to the right by a fifth of their height above the baseline.
    auto lean = [&](int row) { return italic ? floorDivide(top - row, 5) : 0; };
    // Rows below the baseline lean to the left, and the lowest leans furthest, so it decides where
    // the letter can begin.
    int start = left + quarter + std::min(0, lean(ink.height - 1));
    Painted painted;
    // An empty pixel on each side keeps the edges of turned letters soft.
    painted.left = floorDivide(start, fineness) - 1;
    painted.top = -floorDivide(-top, fineness) + 1;
    // Where the ink starts in the new picture, in fine pixels. With a fineness of 4, left 3 and
    // quarter 2, the start is 5, painted.left is 0 and dx is 5: the first ink falls into column 1
    // and column 0 stays empty.
    int dx = left + quarter - painted.left * fineness, dy = painted.top * fineness - top;
    int width = (dx + ink.width + std::max(0, lean(0)) + fineness - 1) / fineness + 1;
    int height = (dy + ink.height + fineness - 1) / fineness + 1;

    std::vector<uint32_t> sums(static_cast<size_t>(width) * static_cast<size_t>(height));
    // Adds each fine pixel to the whole pixel it falls into. Since the left edge was taken from
    // the row that leans furthest left, no index is negative.
    for (int y = 0; y < ink.height; y++)
        for (int x = 0; x < ink.width; x++)
            sums[static_cast<size_t>((y + dy) / fineness) * static_cast<size_t>(width) +
                 static_cast<size_t>((x + dx + lean(y)) / fineness)] +=
                ink.alpha[static_cast<size_t>(y) * static_cast<size_t>(ink.width) + static_cast<size_t>(x)];
    painted.pixels = Pixels(width, height);
    auto area = static_cast<uint32_t>(fineness * fineness);
    // Half the area is added for rounding: 8 inked pixels of 16 sum to 2040, and (2040 + 8) / 16
    // is 128. A full pixel comes to exactly 255, so nothing spills out of the alpha byte.
    for (size_t i = 0; i < sums.size(); i++)
        painted.pixels.argb[i] =
            (sums[i] + area / 2) / area << 24 | 0xffffff; // white all over: no dark edges
    return painted;
}

Pixels paintEmoji(TTF_Font* font, Symbol symbol, float pixels)
{
    const auto& sequence = emojis().sequences[symbol - firstEmoji];
    auto* surface = TTF_RenderUTF8_Blended(font, toUtf8(sequence).c_str(), {255, 255, 255, 255});
    if (!surface) return {};
    Pixels full(surface->w, surface->h);
    SDL_ConvertPixels(surface->w, surface->h, surface->format->format, surface->pixels, surface->pitch,
                      SDL_PIXELFORMAT_ARGB8888, full.argb.data(), surface->w * 4);
    SDL_FreeSurface(surface);
    // The colours come multiplied by alpha, which would draw a dark rim around each emoji.
    for (uint32_t& color : full.argb)
        if (const uint32_t alpha = color >> 24; alpha > 0 && alpha < 255) {
            // Divides the alpha out again: 64 at an alpha of 128 becomes 127. The limit catches
            // channels slightly above their alpha, which would spill into the next one. Clear
            // pixels are left out, as they would divide by zero.
            const auto part = [&](int shift) {
                return std::min(255u, (color >> shift & 255) * 255 / alpha) << shift;
            };
            color = alpha << 24 | part(16) | part(8) | part(0);
        }
    // The font paints at its one size, so the wanted one comes from scaling: at 50 pixels an em
    // the emoji is 60 high, and its width follows in proportion.
    int height = std::max(1, static_cast<int>(std::lround(pixels * emojiSize)));
    int width = std::max(1, height * full.width / full.height);
    return shrunk(full, width, height);
}

// The first pixels are handed over, not kept: only the renderer's sheets hold letters, and those are bounded.
// Should the sheets be given up, it is painted again.
const Texture* textureOf(Pixels first, std::function<Pixels()> again)
{
    if (first.argb.empty()) return nullptr;
    // Read before the pixels are moved into the function, which leaves them empty here.
    const int width = first.width, height = first.height;
    auto paint = [first = std::move(first), again = std::move(again)]() mutable {
        // The first call gives the pixels away and leaves an empty block behind, which tells later
        // calls to paint again.
        return first.argb.empty() ? again() : std::exchange(first, {});
    };
    return newTexture(width, height, std::move(paint), false);
}

} // namespace

const Font::Print& Font::print(Symbol symbol, float pixels, int quarter, bool italic)
{
    pixels = std::clamp(pixels, 1.f, 800.f);
    // Small letters need the most places between pixels; large ones would only cost memory, so the
    // fineness falls as the size grows.
    int fineness = pixels < 80 ? 4 : pixels < 200 ? 2 : 1;
    // Turns quarters of a pixel into fine pixels before the key is made, so places that come out
    // alike share a print: at a fineness of 2, quarters 2 and 3 both become 1, and at 1 all become
    // 0.
    quarter = quarter * fineness / 4;
    auto [place, isNew] =
        prints.try_emplace(Key{symbol, static_cast<int>(std::lround(pixels * 8)), quarter, italic});
    Print& print = place->second;
    if (!isNew) return print;
    if (isEmoji(symbol)) return print = emoji(symbol, pixels);
    auto* from = fileFor(symbol);
    if (!from->font) return print;
    // Copies all it needs, since the texture may call it much later. It sets the size itself,
    // because the file may have served other sizes in between.
    auto paint = [=] {
        from->setSize(pixels * static_cast<float>(fineness));
        return paintLetter(from->font, symbol, fineness, quarter, italic);
    };
    Painted first = paint();
    return print = {textureOf(std::move(first.pixels), [paint] { return paint().pixels; }), first.left,
                    first.top};
}

Font::Print Font::emoji(Symbol symbol, float pixels)
{
    auto* from = File::named(emojiFont);
    if (!from->font) return {};
    auto paint = [=] { return paintEmoji(from->font, symbol, pixels); };
    // Its middle lies where that of a capital letter does.
    return {.texture = textureOf(paint(), paint),
            .left = static_cast<int>(std::lround(0.03f * pixels)),
            .top = static_cast<int>(std::lround((caps + emojiSize) / 2 * pixels))};
}
