#pragma once

#include "engine/draw/text/text.h"
#include "engine/ui/input.h"
#include "engine/ui/line_editor.h"
#include "engine/ui/selectable.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

// An input field for one line of text. A press puts the caret there; Enter, Escape or a press elsewhere ends
// the editing, and Escape gives back what stood there before. A line that is too long scrolls with its caret.
class TextField : public Selectable, public ClickHandler, public DragHandler {
public:
    Event<std::string> changed;        // at every change
    Event<std::string> finished;       // the editing has ended
    Event<> entered;                   // by Enter
    Ref<Text> shown, hint;             // the hint stands there while it is empty
    Ref<SceneObject> caret, selection; // beside `shown`, whose parent is the room for the line
    int limit = 0;                     // characters; 0: any number

    const std::string& text() const { return line.text(); }
    void setText(const std::string& text) { set(text, true); }
    void setTextSilently(const std::string& text) { set(text, false); }
    bool editing() const;

    void onEnable() override;
    void onDisable() override;
    void onRectChanged() override;
    void onPress(PointerEvent&) override;
    void onClick(PointerEvent&) override;
    void onDrag(PointerEvent&) override;
    void onSelect() override;
    void onDeselect() override;
    void onFrame() override; // takes what the keyboard does

private:
    LineEditor line;
    std::string before;  // when the editing began
    float scrolled = 0;  // units
    double caretSet = 0; // in real time; from then on it blinks

    void set(const std::string& text, bool tell);
    void write();
    void showCaret();
    size_t placeAt(Vec2 world) const;
    void take(const Input::Stroke& stroke);
    void command(Key key); // with Control
    void paste();
    void goOn(LineEditor::Way way); // to the next field
};

// A drop-down menu: one of several texts, chosen from a list that folds out.
class Dropdown : public Selectable, public ClickHandler {
public:
    Event<int> changed;
    std::vector<std::string> options;
    Ref<Text> caption;
    // Dresses what the unfolded list lies on, and the row of one option, which has the size of the closed
    // one.
    std::function<void(SceneObject& ground)> buildGround;
    std::function<void(SceneObject& row, const std::string& option)> buildRow;

    int value() const { return chosen; }
    void setValue(int index) { set(index, true); }
    void setValueSilently(int index) { set(index, false); }
    void refresh(); // the options have changed
    bool open() const { return bool(list); }
    void onEnable() override;
    void onDisable() override;
    void onClick(PointerEvent&) override;
    void close();

private:
    int chosen = 0;
    Ref<SceneObject> list; // with all that takes touches behind it
    void set(int index, bool tell);
    void unfold();
};

// A scrolling viewport onto content that is larger than it. It glides on after a swipe and springs back at
// the ends.
class ScrollView : public Component, public DragHandler, public ScrollHandler {
public:
    Ref<SceneObject> content;
    bool horizontal = false, vertical = true;
    Event<Vec2> moved;

    // 1 is the top or the right end, 0 the bottom or the left one.
    Vec2 position() const;
    void setPosition(Vec2 position);
    void stop();
    void onDisable() override;
    void onPotentialDrag(PointerEvent&) override;
    void onBeginDrag(PointerEvent&) override;
    void onDrag(PointerEvent&) override;
    void onEndDrag(PointerEvent&) override;
    void onScroll(PointerEvent&, float lines) override;
    void onLateFrame() override;

private:
    Vec2 speed;   // units a second
    Vec2 grip;    // the last dragged point, in this object's units
    Vec2 dragged; // since the last frame
    std::optional<Vec2> told;
    bool held = false;

    Rect contentArea() const; // in this object's units
    Vec2 missing() const;     // how far the content has to move so that no end gapes
    void move(Vec2 by);
};
