/*
 * Turns a string with tags into placed glyphs in two passes. RichText walks through the string and
 * gives each symbol its font, size and colour; Layouter cuts the resulting row of pieces into
 * lines, stacks these in the room and sets the pens. Both keep references to the caller's text or
 * style and move their results out, so each object serves for one run within layOutText(). Sizes
 * in the pieces already contain the factor.
 */
#include "engine/draw/text/text_layout.h"

#include "engine/base/values/text.h"

#include <algorithm>

namespace {

struct Look {
    float size;
    bool bold = false, italic = false, colored = false;
    Color color;
};

struct Piece { // one symbol with its look, before it has a place
    Symbol symbol;
    Font* font;
    float size;
    Look look;
};

// Follows the tags through a text. One that is not understood, or never closed, stands as it is.
class RichText {
public:
    RichText(const std::string& text, const TextStyle& style, float factor)
        : text(text), style(style), factor(factor)
    {
        // The look outside of all tags. Its name is empty and tag() does not close it, so
        // open.back() can be used at any time.
        open.push_back({"", {style.size * factor}});
    }

    std::vector<Piece> pieces()
    {
        size_t from = 0;
        while (from < text.size()) {
            size_t at = style.rich ? text.find('<', from) : std::string::npos;
            add(text.substr(from, at - from));
            if (at == std::string::npos) break;
            size_t end = text.find('>', at);
            // A tag that is refused leaves its "<" as text, and the search goes on right behind
            // it, not behind the ">". In "1 < 2 <b>x</b>" the first try reads " 2 <b" and fails,
            // but the real <b> is still found.
            if (end != std::string::npos && tag(text.substr(at + 1, end - at - 1))) {
                from = end + 1;
            } else {
                add("<");
                from = at + 1;
            }
        }
        return std::move(found);
    }

private:
    struct Open {
        std::string name;
        Look look;
    };
    const std::string& text;
    const TextStyle& style;
    float factor;
    std::vector<Open> open;
    std::vector<Piece> found;

    void add(const std::string& part)
    {
        const auto& look = open.back().look;
        auto* font = &Font::named(style.font, look.bold);
        for (Symbol symbol : symbolsOf(part))
            if (symbol != '\r') found.push_back({symbol, font, look.size, look});
    }

    // Returns false, with nothing changed, for what is to be shown as text. A closing tag has to
    // match the innermost open one: in "<b><i>x</b>" the "</b>" is shown and both stay open. An
    // opening tag starts from a copy of the innermost look, so nested ones add up.
    bool tag(const std::string& whole)
    {
        if (!whole.empty() && whole[0] == '/') {
            if (open.size() < 2 || toLower(whole.substr(1)) != open.back().name) return false;
            open.pop_back();
            return true;
        }
        size_t equals = whole.find('=');
        std::string name = toLower(whole.substr(0, equals));
        std::string value = equals == std::string::npos ? "" : trim(whole.substr(equals + 1), "\" ");
        Look look = open.back().look;
        if (name == "b" && value.empty()) {
            look.bold = true;
        } else if (name == "i" && value.empty()) {
            look.italic = true;
        } else if (name == "size" && parseFloat(value) && *parseFloat(value) > 0) {
            // Tags give sizes before scaling: <size=20> at factor 0.5 yields 10, so best fit
            // shrinks tagged parts along with the others.
            look.size = *parseFloat(value) * factor;
        } else if (name == "color" && !value.empty()) {
            // Stands for "no such colour": colorNamed() gets it as the value to fall back on.
            Color none{-1, 0, 0, 0};
            look.color = colorNamed(value, none);
            if (look.color == none) return false;
            look.colored = true;
        } else {
            return false;
        }
        open.push_back({name, look});
        return true;
    }

    static Color colorNamed(const std::string& name, Color otherwise)
    {
        static const std::pair<const char*, Color> known[] = {
            {"white", {1, 1, 1, 1}},       {"black", {0, 0, 0, 1}},        {"red", {1, 0, 0, 1}},
            {"green", {0, 0.5f, 0, 1}},    {"blue", {0, 0, 1, 1}},         {"yellow", {1, 1, 0, 1}},
            {"orange", {1, 0.647f, 0, 1}}, {"grey", {0.5f, 0.5f, 0.5f, 1}}};
        for (const auto& [word, color] : known)
            if (equalIgnoringCase(name, word)) return color;
        return Color::fromHex(name, otherwise);
    }
};

struct Line {
    size_t first, last; // pieces, without the blanks at its end
    float size;         // the largest letter's
};

class Layouter {
public:
    Layouter(std::vector<Piece> all, const TextStyle& style, Vec2 room)
        : pieces(std::move(all)), style(style), room(room)
    {}

    // Lines have to be broken first, since a line's height follows from its largest letter and the
    // start of the stack from the sum of all heights.
    TextLayout run(float factor)
    {
        breakLines(style.size * factor);
        // Each line stands in a box that reaches as far above its capitals as below its baseline, so that
        // what is centred is the capitals.
        std::vector<float> heights;
        float total = 0;
        for (const auto& line : lines) {
            heights.push_back(line.size * Font::named(style.font).lineHeight() * style.spacing);
            total += heights.back();
        }
        // The upper edge of the first line. With room.y = 200 and two lines of 50, Top gives 200,
        // Bottom 100 and Middle 150, which leaves 50 free on either side.
        float top = style.place == TextPlace::Top      ? room.y
                    : style.place == TextPlace::Bottom ? total
                                                       : (room.y + total) / 2;
        for (size_t i = 0; i < lines.size(); i++) {
            float caps = lines[i].size * Font::named(style.font).capHeight();
            // For a height of 50, capitals of 28 and top = 150 the baseline is at 111: the
            // capitals end at 139, with 11 above them and 11 below.
            put(lines[i], top - (heights[i] + caps) / 2);
            top -= heights[i];
        }
        out.lines = static_cast<int>(lines.size());
        out.height = total;
        return std::move(out);
    }

private:
    std::vector<Piece> pieces;
    const TextStyle& style;
    Vec2 room;
    std::vector<Line> lines;
    TextLayout out;

    // Kerning counts only between neighbours of the same font and size, and not for the first
    // piece of a line. The width of a piece therefore depends on where its line starts.
    float advance(size_t i, size_t lineStart) const
    {
        const auto& piece = pieces[i];
        float width = piece.font->shape(piece.symbol).advance;
        if (i > lineStart && pieces[i - 1].font == piece.font && pieces[i - 1].size == piece.size)
            width += piece.font->kerning(pieces[i - 1].symbol, piece.symbol);
        return width * piece.size;
    }

    // The room that the font leaves before one letter and behind another, where nothing is inked.
    float bare(size_t first, size_t last) const
    {
        const auto& a = pieces[first].font->shape(pieces[first].symbol);
        const auto& b = pieces[last].font->shape(pieces[last].symbol);
        return a.left * pieces[first].size + (b.inked ? b.advance - b.right : 0) * pieces[last].size;
    }

    void breakLines(float usualSize)
    {
        // Without a width there is no wrapping, else every letter would get a line of its own.
        bool wraps = style.wrap && room.x > 0;
        size_t start = 0, lastBlank = 0; // behind it a new line may begin
        float width = 0;
        // Closes the line before piece `last`. Blanks at its end are cut off so that they do not
        // disturb the alignment. A line with nothing left takes the usual size, or it would have
        // no height.
        auto end = [&](size_t last) {
            Line line{start, last, 0};
            while (line.last > line.first && pieces[line.last - 1].symbol == ' ') line.last--;
            for (size_t i = line.first; i < line.last; i++) line.size = std::max(line.size, pieces[i].size);
            if (line.size == 0) line.size = usualSize;
            lines.push_back(line);
        };
        auto restart = [&](size_t at) {
            start = lastBlank = at;
            width = 0;
        };
        for (size_t i = 0; i < pieces.size(); i++) {
            Symbol symbol = pieces[i].symbol;
            if (symbol == '\n') {
                end(i);
                restart(i + 1);
                continue;
            }
            float more = advance(i, start);
            // A blank never starts a new line; it may hang over the edge, as end() drops it. The
            // first piece of a line stays there however wide it is, so each line takes at least
            // one and the loop gets on.
            if (wraps && symbol != ' ' && i > start && width + more - bare(start, i) > room.x + 0.01f) {
                // Breaks behind the last blank or hyphen of this line, or, without one, in the
                // middle of the word, which best fit then takes as not fitting.
                size_t at = lastBlank > start ? lastBlank : i;
                out.brokenWord |= at == i && lastBlank == start && pieces[i - 1].symbol != ' ';
                end(at);
                restart(at);
                // Pieces behind the break move to the new line and are measured again from there.
                // With letters and blanks 10 wide and a room of 45, "ab cd" overflows at "d": the
                // break falls before "c", width restarts at 10 for it, and "d" makes it 20.
                for (size_t k = at; k < i; k++) width += advance(k, start);
                more = advance(i, start);
            }
            width += more;
            if (symbol == ' ' || symbol == '-') lastBlank = i + 1;
        }
        // A text that ends in a line break gets an empty last line here, so "a\n" counts as two;
        // an empty text has none.
        if (!pieces.empty()) end(pieces.size());
    }

    // What is inked is aligned, not the room that the font leaves beside it.
    void put(const Line& line, float baseline)
    {
        if (line.first == line.last) return;
        float pen = 0, left = 0, right = 0;
        size_t firstOut = out.letters.size();
        for (size_t i = line.first; i < line.last; i++) {
            const auto& piece = pieces[i];
            const auto& shape = piece.font->shape(piece.symbol);
            float width = advance(i, line.first);
            // Kerning moves the pen before the letter is placed, the letter's own advance only
            // afterwards.
            pen += width - shape.advance * piece.size; // the kerning
            if (i == line.first) left = shape.left * piece.size;
            right = pen + (shape.inked ? shape.right : shape.advance) * piece.size;
            if (shape.inked)
                out.letters.push_back({piece.symbol,
                                       piece.font,
                                       {pen, baseline},
                                       piece.size,
                                       piece.look.color,
                                       piece.look.colored,
                                       piece.look.italic});
            pen += shape.advance * piece.size;
        }
        float width = right - left;
        out.width = std::max(out.width, width);
        // Ink from 2 to 62 in a room 100 wide is shifted by -2 for Left, by 38 for Right, so that
        // it ends at 100, and by 18 for centred, so that 20 stay free on both sides.
        float shift = style.align == TextAlign::Left    ? -left
                      : style.align == TextAlign::Right ? room.x - right
                                                        : (room.x - width) / 2 - left;
        // The shift depends on the whole line's width, so letters are stored unshifted first;
        // those of earlier lines, before firstOut, have theirs already.
        for (size_t i = firstOut; i < out.letters.size(); i++) out.letters[i].pen.x += shift;
    }
};

} // namespace

// The factor goes in twice: RichText scales the pieces by it, while Layouter needs it just for
// lines that have no letter to take a size from.
TextLayout layOutText(const std::string& text, const TextStyle& style, Vec2 room, float factor)
{
    return Layouter(RichText(text, style, factor).pieces(), style, room).run(factor);
}
