#pragma once

#include "engine/draw/output/texture.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// One thing to read: a letter, or an emoji, which may be made of several code points. Emoji have numbers
// beyond those of letters.
using Symbol = char32_t;
std::vector<Symbol> symbolsOf(std::string_view text);
bool isEmoji(Symbol symbol);

// A font: its glyphs and their metrics. Lengths are in ems: multiply them by the size of the text.
class Font {
public:
    // "title" (Quicksand Bold), "letter" (Lato Black), "plain" (Lato), or the name of a font file. One that
    // is missing is replaced, with an error line that names its package.
    static Font& named(const std::string& face, bool bold = false);

    struct Shape {
        float advance = 0;         // to the next letter
        float left = 0, right = 0; // what is inked, from the pen on
        bool inked = false;
    };
    const Shape& shape(Symbol symbol);
    float kerning(Symbol first, Symbol second);
    float capHeight() const { return caps; }
    float lineHeight() const { return line; }

    // A letter painted at a size in pixels, with its place seen from the pen: x to the right, y up to its top
    // edge. `quarter` moves it to the right by as many quarters of a pixel.
    struct Print {
        const Texture* texture = nullptr;
        int left = 0, top = 0;
    };
    const Print& print(Symbol symbol, float pixels, int quarter, bool italic);

private:
    struct File;
    struct Key {
        Symbol symbol;
        int size, quarter;
        bool italic;
        auto operator<=>(const Key&) const = default;
    };
    explicit Font(File* file);
    File* fileFor(Symbol symbol);
    Print emoji(Symbol symbol, float pixels);

    File* file;
    float caps = 0.7f, line = 1.25f;
    std::unordered_map<Symbol, Shape> shapes;
    std::unordered_map<uint64_t, float> pairs;
    std::map<Key, Print> prints;
};
