#pragma once

#include "engine/draw/text.h"
#include "engine/ui/selectable.h"

#include <string>
#include <vector>

// A line of text that can be typed into.
class TextField : public Selectable, public ClickHandler, public SelectHandler {
public:
    Event<std::string> changed; // at every change
    Event<std::string> finished; // Enter, or the selection went elsewhere
    Ref<Text> shown, hint;       // the hint stands there while it is empty
    int limit = 0;               // characters; 0: any number

    const std::string& text() const { return value; }
    void setText(const std::string& text);
    void setTextSilently(const std::string& text);
    bool editing() const;
    void onClick(PointerEvent&) override;
    void onSelect() override;
    void onDeselect() override;
    void onFrame() override; // the caret blinks
    void typed(const std::string& text);
    void backspace();

private:
    std::string value;
    void set(const std::string& text, bool tell);
    void write();
};

// One of several texts, chosen from a list that folds out.
class Dropdown : public Selectable, public ClickHandler {
public:
    Event<int> changed;
    std::vector<std::string> options;
    Ref<Text> caption;
    // Makes the object of one option in the unfolded list.
    std::function<void(SceneObject& row, const std::string& option)> buildRow;

    int value() const { return chosen; }
    void setValue(int index);
    void setValueSilently(int index);
    void refresh(); // the options have changed
    void onClick(PointerEvent&) override;
    void close();

private:
    int chosen = 0;
    Ref<SceneObject> list;
};

// A window onto content that is larger than it. It glides on after a swipe and springs back at the ends.
class ScrollView : public Component, public DragHandler, public ScrollHandler {
public:
    Ref<SceneObject> content;
    bool horizontal = false, vertical = true;
    Event<Vec2> moved;

    // 1 is the top or the right end, 0 the bottom or the left one.
    Vec2 position() const;
    void setPosition(Vec2 position);
    void stop();
    void onPotentialDrag(PointerEvent&) override;
    void onBeginDrag(PointerEvent&) override;
    void onDrag(PointerEvent&) override;
    void onEndDrag(PointerEvent&) override;
    void onScroll(PointerEvent&, float lines) override;
    void onLateFrame() override;

private:
    Vec2 speed;
    bool held = false;
};
