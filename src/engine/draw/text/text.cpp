/*
 * Keeps a label's words and style, lays them out when the result is needed, and turns it into one
 * textured quad per visible glyph. A setter drops the kept layout and asks for a rebuild. build(),
 * lineCount() and shownFontSize() then go through layout(), which does the work again if the
 * layout was dropped or the rectangle has another size.
 */
#include "engine/draw/text/text.h"

#include <cmath>

void Text::changed()
{
    // A kept layout is checked against the room alone, so whatever alters words or style must come
    // through here, or the old letters would stay.
    placed.reset();
    rebuild();
}

void Text::setText(const std::string& text)
{
    if (text == words) return;
    words = text;
    changed();
}

void Text::setFont(const std::string& font)
{
    style.font = font;
    changed();
}

void Text::setFontSize(float size)
{
    if (size == style.size) return;
    style.size = size;
    changed();
}

void Text::setAlign(TextAlign align, TextPlace place)
{
    style.align = align;
    style.place = place;
    changed();
}

void Text::setWrapping(bool wrap)
{
    style.wrap = wrap;
    changed();
}

void Text::setRich(bool rich)
{
    style.rich = rich;
    changed();
}

void Text::setBestFit(bool shrinks, float smallestSize)
{
    fit = shrinks;
    smallest = smallestSize;
    changed();
}

void Text::setLineSpacing(float spacing)
{
    style.spacing = spacing;
    changed();
}

// Full size is tried first; only if that overflows is the range of factors halved, seven times.
// With size 60 and smallest 30 the range is 0.5 to 1, the first try 0.75, or size 45. `fits` reads
// `factor`, so it has to be set before each trial.
const TextLayout& Text::layout() const
{
    Vec2 room = transform().size();
    if (placed && room == placedFor) return *placed;
    placedFor = room;
    factor = 1;
    auto fits = [&](const TextLayout& tried) {
        // The last line needs no room below its descenders, nor the first above its capitals.
        float slack = (Font::named(style.font).lineHeight() - 1.1f) * style.size * factor;
        return !tried.brokenWord && tried.width <= room.x + 0.5f && tried.height - slack <= room.y + 0.5f;
    };
    placed = layOutText(words, style, room);
    if (!fit || fits(*placed)) return *placed;
    float low = std::min(1.f, smallest / style.size), high = 1;
    for (int round = 0; round < 7; round++) {
        factor = (low + high) / 2;
        (fits(layOutText(words, style, room, factor)) ? low : high) = factor;
    }
    // `low` is the largest factor seen to fit, or the smallest allowed, which is taken even if the
    // text overflows there. The last one tried may have failed.
    factor = low;
    placed = layOutText(words, style, room, factor);
    return *placed;
}

float Text::preferredWidth() const
{
    TextStyle free = style;
    free.wrap = false;
    return std::ceil(layOutText(words, free, {}).width);
}

// With best fit the kept layout may be shrunken, so the text is measured at full size instead. The
// height of the room does not affect the result, hence 0.
float Text::preferredHeight() const
{
    // Layouts ask in every frame, when what is shown has long been laid out.
    return std::ceil(fit ? layOutText(words, style, {transform().size().x, 0}).height : layout().height);
}

float Text::penBehind(const std::string& beginning) const
{
    Font& font = Font::named(style.font);
    float pen = 0;
    Symbol last = 0;
    for (const Symbol symbol : symbolsOf(beginning)) {
        // What is inked stands at the edge, not the room that the font leaves before it.
        pen += last ? font.kerning(last, symbol) : -font.shape(symbol).left;
        pen += font.shape(symbol).advance;
        last = symbol;
    }
    return pen * style.size;
}

int Text::lineCount() const { return layout().lines; }

float Text::shownFontSize() const
{
    // Called for its side effect: `factor` is settled while laying out.
    layout();
    return style.size * factor;
}

void Text::build(Mesh& mesh)
{
    Vec2 scale = pixelsPerUnit();
    if (scale.x <= 0 || scale.y <= 0) return;
    Vec2 corner = transform().rect().min();
    for (const auto& letter : layout().letters) {
        // Baselines stand on whole pixels, letters on quarters.
        float x = letter.pen.x * scale.x, quarters = std::floor(x * 4 + 0.5f);
        // Rounding down keeps the quarter between 0 and 3 left of zero too: x = -0.3 gives
        // quarters = -1, whole = -1 and quarter 3.
        float whole = std::floor(quarters / 4);
        const auto& print = letter.font->print(letter.symbol, letter.size * scale.y,
                                               static_cast<int>(quarters - whole * 4), letter.italic);
        if (!print.texture) continue;
        float left = whole + static_cast<float>(print.left);
        float top = std::floor(letter.pen.y * scale.y + 0.5f) + static_cast<float>(print.top);
        auto width = static_cast<float>(print.texture->width),
             height = static_cast<float>(print.texture->height);
        Rect place{corner.x + left / scale.x, corner.y + (top - height) / scale.y, width / scale.x,
                   height / scale.y};
        // The label's alpha also counts for letters coloured by a tag, so that they fade along
        // with the rest.
        Color shown = letter.colored ? letter.color.withAlpha(letter.color.a * color().a) : color();
        if (isEmoji(letter.symbol)) shown = Color::white().withAlpha(color().a);
        mesh.addQuad(place, {0, 0, 1, 1}, shown, print.texture);
    }
}
