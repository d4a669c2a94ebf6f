/*
 * Checks where text breaks, which tags it reads, where its letters land and how it shrinks to fit.
 * One helper lays words out directly and returns them as a string; the other measures the mesh of
 * a Text component. The component is asked right after each setter, with no step of the world
 * between, so its answers must already take the new value into account.
 */
#include "engine/draw/text/text.h"

#include "engine/draw/canvas.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

namespace {

class TextTest : public testing::Test {
protected:
    World world;
    Text& text = SceneObject::create("Text").add<Text>();

    // Writes a '|' wherever the pen moves to another row and a '*' for an emoji, however many code
    // points it is made of. Spaces are missing from the result, as the layout holds no letters for
    // them.
    std::string lines(const std::string& words, float width, bool rich = true)
    {
        TextStyle style;
        style.size = 40;
        style.rich = rich;
        auto layout = layOutText(words, style, {width, 200});
        std::string found;
        float row = 0;
        for (const auto& letter : layout.letters) {
            if (!found.empty() && letter.pen.y != row) found += '|';
            row = letter.pen.y;
            found += isEmoji(letter.symbol) ? '*' : static_cast<char>(letter.symbol);
        }
        return found;
    }
    Rect inked()
    {
        // The bounds start inside out, so the first vertex sets all four. With an empty mesh they
        // stay so and the width is negative, which a check for an upper limit would let pass.
        Vec2 low{1e6f, 1e6f}, high = -low;
        for (const auto& v : text.mesh().vertices) {
            low = {std::min(low.x, v.position.x), std::min(low.y, v.position.y)};
            high = {std::max(high.x, v.position.x), std::max(high.y, v.position.y)};
        }
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }
};

TEST_F(TextTest, BreaksLinesAndReadsTags)
{
    struct Case {
        const char* words;
        float width;
        const char* lines;
    };
    // A word is broken only when it doesn't fit on a line of its own, as "wonderful" at 120. Tags
    // that are unknown, closed without being opened or given a bad value stay in the text. The six
    // emoji, among them flags, a family and a key cap, count as one sign each, while a bare 1 or #
    // is an ordinary letter.
    for (const auto& [words, width, expected] :
         {Case{"one two three", 1000, "onetwothree"}, Case{"one two three", 170, "onetwo|three"},
          Case{"one\ntwo", 1000, "one|two"}, Case{"wonderful", 120, "wond|erful"},
          Case{"<b>a</b> <i>b</i> <size=20>c</size><color=#ff0000>d</color>", 1000, "abcd"},
          Case{"1 < 2 <x> </b> <color=nothing>", 1000, "1<2<x></b><color=nothing>"},
          Case{"❤️👍🏽👩‍👩‍👧🇪🇸🏴󠁧󠁢󠁷󠁬󠁳󠁿1️⃣ 1#", 1000,
               "******1#"},
          Case{"", 100, ""}})
        EXPECT_EQ(lines(words, width), expected) << words;
    EXPECT_EQ(lines("<b>a</b>", 1000, false), "<b>a</b>");
}

TEST_F(TextTest, PutsCapitalsInTheMiddle)
{
    text.transform().setSize({300, 200});
    text.setFontSize(100);
    for (const char* font : {"title", "letter", "plain"}) {
        text.setFont(font);
        // An H fills the height of a capital and is symmetric, so the middle of its ink must be
        // the middle of the box, which is the origin here.
        text.setText("H");
        Rect ink = inked();
        EXPECT_NEAR(ink.center().x, 0, 1.1f) << font;
        EXPECT_NEAR(ink.center().y, 0, 1.1f) << font;
    }
    text.setAlign(TextAlign::Left, TextPlace::Top);
    // The box is 300 wide around the origin, so its edges are at -150 and 150.
    EXPECT_NEAR(inked().x, -150, 1.1f);
    text.setAlign(TextAlign::Right, TextPlace::Bottom);
    EXPECT_NEAR(inked().right(), 150, 1.1f);
    EXPECT_GE(inked().y, -100);
}

TEST_F(TextTest, TellsItsRoomAtOnce)
{
    text.setFontSize(40);
    text.setText("Hello, you");
    float width = text.preferredWidth();
    // Exactly the preferred width must be enough for one line; if rounding made it a trifle too
    // narrow, the last word would wrap.
    text.transform().setSize({width, 60});
    EXPECT_EQ(text.lineCount(), 1);
    text.transform().setSize({width - 10, 60});
    EXPECT_EQ(text.lineCount(), 2);
    // Two lines at size 40 take about 50 each.
    EXPECT_NEAR(text.preferredHeight(), 100, 2);
    text.setFontSize(80);
    EXPECT_NEAR(text.preferredWidth(), 2 * width, 2);
}

TEST_F(TextTest, ShrinksUntilItFits)
{
    text.transform().setSize({300, 70});
    text.setFontSize(60);
    text.setBestFit(true, 10);
    text.setText("Short");
    // Best fit only shrinks: what has room keeps the 60 that was set.
    EXPECT_EQ(text.shownFontSize(), 60);
    text.setText("Considerably longer than that");
    EXPECT_LT(text.shownFontSize(), 40);
    EXPECT_LE(inked().width, 300);
    EXPECT_LE(inked().height, 72);
    text.setText("Unabbreviatable");
    EXPECT_EQ(text.lineCount(), 1); // words aren't broken as long as smaller letters help
}

} // namespace
