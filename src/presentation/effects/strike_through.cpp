/*
 * Keeps the stroke over the struck words by laying out the sentence again in each late frame, so
 * it follows a change of text, font size or area. addStrikeThrough() leaves struck empty; until
 * the caller sets it, the stroke stays where it was made.
 */
#include "presentation/effects/strike_through.h"

#include "engine/base/values/text.h"
#include "presentation/kit/pieces.h"

static constexpr float digitWidth = 0.6f, digitHeight = 0.7f; // of the font's size
static constexpr float overhang = 6, thickness = 7;

void StrikeThrough::onLateFrame()
{
    const std::string& words = sentence->text();
    const size_t start = words.find(struck);
    // An empty string would be found at 0, and its letter count less one would make no valid
    // index.
    if (struck.empty() || start == std::string::npos) return;
    const float size = sentence->shownFontSize();
    const TextLayout layout = layOutText(words, {sentence->font(), size}, sentence->transform().size());
    // Blanks have no place in a layout.
    const size_t first = letterCount(replaceAll(replaceAll(words.substr(0, start), " ", ""), "\n", ""));
    const size_t last = first + letterCount(struck) - 1;
    if (last >= layout.letters.size()) return;
    const Vec2 left = layout.letters[first].pen,
               right = layout.letters[last].pen + Vec2{size * digitWidth, 0};
    transform().setSize({right.x - left.x + 2 * overhang, thickness});
    transform().setAnchoredPosition((left + right) / 2 + Vec2{0, size * digitHeight / 2});
}

StrikeThrough& addStrikeThrough(Text& sentence)
{
    // The anchor matches the letter positions, which are used as distances from the bottom left.
    // The pivot in the middle lets the stroke tilt around the midpoint that onLateFrame() sets.
    Image& stroke = addPicture(sentence.object(), "shape/square", {bottomLeft, {}, {thickness, thickness}});
    stroke.takesInput = false;
    stroke.setColor(Color::fromHex("#e5403a"));
    stroke.transform().setPivot(middle);
    stroke.transform().setAngle(14);
    auto& made = stroke.object().add<StrikeThrough>();
    made.sentence = sentence;
    return made;
}
