#pragma once

#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

// An input field for one line of text. A click selects it; Enter, Escape or a press elsewhere ends the
// editing.
class TextField : public Selectable, public ClickHandler {
public:
    Event<std::string> changed;  // at every change
    Event<std::string> finished; // Enter, or the selection went elsewhere
    Ref<Text> shown, hint;       // the hint stands there while it is empty
    int limit = 0;               // characters; 0: any number

    const std::string& text() const { return value; }
    void setText(const std::string& text) { set(text, true); }
    void setTextSilently(const std::string& text) { set(text, false); }
    bool editing() const;
    void typed(const std::string& text); // added at the end; "\b" takes a letter away, "\n" ends the editing

    void onEnable() override;
    void onDisable() override;
    void onClick(PointerEvent&) override;
    void onSelect() override;
    void onDeselect() override;
    void onFrame() override; // takes what is typed

private:
    std::string value;
    void set(const std::string& text, bool tell);
    void write();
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
