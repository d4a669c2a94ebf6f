#pragma once

#include "engine/draw/text/font.h"

#include <string>
#include <vector>

enum class TextAlign { Left, Center, Right };
enum class TextPlace { Top, Middle, Bottom };

// The font, size and alignment in which a text is laid out. By default it is centred both ways, wraps, and
// has its rich-text tags obeyed.
struct TextStyle {
    std::string font = "title";
    float size = 48;
    float spacing = 1; // of the lines, as a factor
    TextAlign align = TextAlign::Center;
    TextPlace place = TextPlace::Middle;
    bool wrap = true, rich = true;
};

// The layout of a text: where each glyph goes. Positions count from the lower left corner of the room it was
// given.
struct TextLayout {
    struct Letter {
        Symbol symbol;
        Font* font;
        Vec2 pen; // on the baseline
        float size;
        Color color;
        bool colored, italic; // `colored` by a tag, else in the colour of the text
    };
    std::vector<Letter> letters; // only those that are seen
    int lines = 0;
    float width = 0, height = 0; // what the text takes
    bool brokenWord = false;     // a word was too wide for a line of its own
};

// `factor` makes all sizes smaller or larger, those in tags too.
TextLayout layOutText(const std::string& text, const TextStyle& style, Vec2 room, float factor = 1);
