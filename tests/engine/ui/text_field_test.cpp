/*
 * Checks the editing of a single line, first in LineEditor alone and then in a TextField that is
 * worked with keys, typed text and the pointer. For LineEditor, shown() writes text, caret and
 * selection into one string, so that a case can be read at a glance. For the field, the fixture's
 * listeners collect what is told while typing and at the end of editing. Keys and text take effect
 * with a frame, which the helpers type and strike run themselves.
 */
#include "tests/engine/ui/stage.h"

#include "engine/device/device.h"
#include "engine/ui/fields.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using enum LineEditor::Way;
using enum LineEditor::By;
constexpr auto Selecting = LineEditor::Selecting::Yes;

// With "|" at the caret, and "[" or "]" at the other end of the selection.
std::string shown(const LineEditor& line)
{
    // Marks go in from the back, since an insertion at the start would shift the end. With "one
    // two" wholly selected and the caret in front, this gives "|one two]".
    std::string text = line.text();
    const size_t start = line.selectionStart(), end = line.selectionEnd();
    const bool leads = line.caret() == start;
    if (start == end) return text.insert(start, "|");
    return text.insert(end, leads ? "]" : "|").insert(start, leads ? "|" : "[");
}

struct TextFieldTest : testing::Test, Stage {
    // Made before the two lists, which is fine because the listeners that fill them are added only
    // in the constructor's body.
    TextField& field = addField("Field", 0);
    std::vector<std::string> changed, finished;

    TextFieldTest()
    {
        field.changed.add(field, [&](std::string now) { changed.push_back(now); });
        field.finished.add(field, [&](std::string now) { finished.push_back(now); });
    }

    // In the middle of a line of its own.
    TextField& addField(const std::string& name, float y)
    {
        auto& made = area(name, {-200, y - 50, 400, 100}).add<TextField>();
        made.shown = &made.object().add("Words").add<Text>();
        // The words lie on top of the field; if they took input, presses would find them first.
        // Left alignment and a single line are what before() relies on when it measures from the
        // left edge.
        made.shown->takesInput = false;
        made.shown->setAlign(TextAlign::Left);
        made.shown->setWrapping(false);
        return made;
    }
    void type(const std::string& what)
    {
        Input::type(what);
        step();
    }
    void strike(std::initializer_list<Key> keys)
    {
        // The keys go down together before the frame, so Control or Shift is held when the other
        // key is handled. The releases count from the next frame on.
        for (Key key : keys) Input::key(key, true);
        step();
        for (Key key : keys) Input::key(key, false);
    }
    // The place of the letter's left edge.
    Vec2 before(const std::string& part) const
    {
        const std::string& text = field.text();
        // Holds only for the first field and while its text isn't scrolled. If part isn't in the
        // text, the place is behind the last letter.
        return {-200 + field.shown->penBehind(text.substr(0, text.find(part))), 0};
    }
};

} // namespace

TEST(LineEditor, MovesByWhatAReaderTakesForLettersAndWords)
{
    // The column then uses the marks of shown(). In a fresh editor the caret stands at the end
    // after setText, so "añb" and two letters back gives "a|ñb". Line breaks are dropped from
    // inserted text. In the last row the limit of 4 leaves one place after a, c and b; the emoji
    // needs more and is left out whole instead of being cut.
    struct {
        const char* what;
        std::string text;
        std::function<void(LineEditor&)> act;
        const char* then;
    } cases[]{
        {"a letter", "añb", [](auto& line) { line.move(Back, Letter), line.move(Back, Letter); }, "a|ñb"},
        {"an emoji of several signs", "a👍🏽👨‍👩‍👧",
         [](auto& line) { line.erase(Back, Letter); }, "a👍🏽|"},
        {"words", "Ada, don't", [](auto& line) { line.move(Back, Word); }, "Ada, |don't"},
        {"past punctuation", "Ada,  no",
         [](auto& line) { line.moveTo(1), line.move(Forth, Word), line.move(Forth, Word); }, "Ada,  no|"},
        {"past signs beyond ASCII", "¡Ay! ¿no?",
         [](auto& line) { line.move(Back, Word), line.move(Back, Word); }, "¡|Ay! ¿no?"},
        {"to the start", "one two", [](auto& line) { line.move(Back, Line, Selecting); }, "|one two]"},
        {"at an end", "a", [](auto& line) { line.move(Forth, Letter), line.move(Forth, Word); }, "a|"},
        {"out of a selection", "abcd",
         [](auto& line) { line.moveTo(1), line.moveTo(3, Selecting), line.move(Back, Letter); }, "a|bcd"},
        {"a word by its letter", "one two", [](auto& line) { line.selectWord(1); }, "[one| two"},
        {"a word by its end", "one two", [](auto& line) { line.selectWord(7); }, "one [two|"},
        {"in nothing", "",
         [](auto& line) { line.selectWord(0), line.move(Back, Word), line.erase(Forth, Word); }, "|"},
        {"over a selection", "one two", [](auto& line) { line.selectWord(0), line.insert("1\n"); }, "1| two"},
        {"a word away", "one two", [](auto& line) { line.moveTo(3), line.erase(Forth, Word); }, "one|"},
        {"an accent joins the letter", "eb", [](auto& line) { line.moveTo(1), line.insert("\u0301"); },
         "e\u0301|b"},
        {"new text", "12345", [](auto& line) { line.moveTo(2), line.setText("123"); }, "12|3"},
        {"shorter text", "12345", [](auto& line) { line.moveTo(4), line.setText("12"); }, "12|"},
        {"only whole letters fit", "ab", [](auto& line) { line.moveTo(1), line.insert("c👍🏽", 4); },
         "ac|b"},
    };
    for (const auto& c : cases) {
        LineEditor line;
        line.setText(c.text);
        c.act(line);
        EXPECT_EQ(shown(line), c.then) << c.what;
    }
}

TEST_F(TextFieldTest, IsTypedInto)
{
    field.limit = 5;
    // Nobody has tapped the field yet, so this text goes nowhere and isn't in the list of changes.
    type("no");
    tap({0, 0});
    type("<b>ñ");
    strike({Key::Backspace});
    type("d");
    // Only the e fits within the limit of 5; the rest is dropped, and one change is told.
    type("efg");
    EXPECT_TRUE(field.editing());
    strike({Key::Enter});
    EXPECT_FALSE(field.editing());
    EXPECT_THAT(changed, ElementsAre("<b>ñ", "<b>", "<b>d", "<b>de"));
    EXPECT_THAT(finished, ElementsAre("<b>de"));
    EXPECT_EQ(field.shown->text(), "<b>de");
    tap({0, 0});
    // The end of editing is told even though nothing was typed this time.
    tap({0, 500});
    EXPECT_EQ(finished.size(), 2u) << "a press elsewhere ends the editing";
    // Only the second call tells the listeners, which makes five changes with the four from above.
    field.setTextSilently("x");
    field.setText("y");
    EXPECT_EQ(changed.back(), "y");
    EXPECT_EQ(changed.size(), 5u);
}

TEST_F(TextFieldTest, IsCorrectedWhereOneClicks)
{
    field.setText("Ida Lovelase");
    tap(before("da"));
    strike({Key::Backspace});
    type("A");
    EXPECT_EQ(field.text(), "Ada Lovelase");
    // Rests so that the next press isn't taken for the second half of a double click.
    step(1);
    press(before("se"));
    // 190 is just inside the field's right edge at 200 and behind the text, so the selection runs
    // from "se" to the end.
    move({190, 0});
    release();
    type("ce");
    EXPECT_EQ(field.text(), "Ada Lovelace") << "what was dragged over is replaced";
    step(1);
    tap(before("ve"));
    // The second tap in the same place selects the whole word, which Control and X then cut.
    tap(before("ve"));
    strike({Key::None}); // one that the engine doesn't know, such as Caps Lock
    strike({Key::Control, Key::X});
    EXPECT_EQ(field.text(), "Ada ");
    EXPECT_EQ(clipboard(), "Lovelace");
    strike({Key::Home});
    strike({Key::Shift, Key::Insert});
    EXPECT_EQ(field.text(), "LovelaceAda ");
    // Goes back to the text from before the first tap: the later taps in the same field didn't
    // start a new editing.
    strike({Key::Escape});
    EXPECT_EQ(field.text(), "Ida Lovelase") << "it has what stood there before";
    EXPECT_FALSE(field.editing());
}

TEST_F(TextFieldTest, LeadsOnToTheNextOneThatCanBeReached)
{
    auto& second = addField("Second", -200);
    addField("Covered", -400);
    // Comes after "Covered" and so lies on top of it, from -480 to -320, hiding all of its height.
    // Tab has to pass that field by.
    area("Cover", {-540, -480, 1080, 160});
    auto& last = addField("Last", -600);
    second.setText("old");
    tap({0, 0});
    strike({Key::Tab});
    type("new");
    EXPECT_EQ(second.text(), "new") << "all of it is selected";
    strike({Key::Tab});
    EXPECT_TRUE(last.editing());
    // From the last field Tab goes round to the first, and with Shift from the first back to the
    // last.
    strike({Key::Tab});
    EXPECT_TRUE(field.editing());
    strike({Key::Shift, Key::Tab});
    EXPECT_TRUE(last.editing());
}

TEST_F(TextFieldTest, ScrollsWithItsCaret)
{
    // How far the words are moved sideways; negative once the text has scrolled to the left.
    const auto shift = [&] { return field.shown->transform().offsetMin().x; };
    tap({0, 0});
    type("a line that is far too long for its room in the field");
    // The end of the text as seen in the field, which is 400 wide: the caret must be inside, close
    // to the right edge.
    const float caret = field.shown->penBehind(field.text()) + shift();
    EXPECT_TRUE(caret > 380 && caret <= 400) << caret;
    strike({Key::Home});
    EXPECT_EQ(shift(), 0);
    strike({Key::End});
    tap({0, 500});
    EXPECT_EQ(shift(), 0) << "the beginning is seen when nobody writes";
    step(1);
    // The text is back at its beginning here, without which before() would give the wrong place.
    tap(before("line"));
    type("short ");
    EXPECT_TRUE(field.text().starts_with("a short line")) << field.text();
}
