#pragma once

#include "engine/draw/pictures/picture.h"
#include "engine/scene/component.h"

#include <bit>
#include <cstdint>
#include <unordered_map>
#include <vector>

enum class Corner { TopLeft, TopRight, BottomLeft, BottomRight };

// The room an object asks of the layout it is in. Texts and images know their own; this overrides it.
class LayoutEntry : public Component {
public:
    LayoutEntry() { ownRole = Role::LayoutEntry; }
    Vec2 minimum{-1, -1}; // -1: no wish
    Vec2 preferred{-1, -1};
    Vec2 flexible{-1, -1}; // share of the room that is left over
    bool ignored = false;  // the layout leaves it alone
};

// Base of the automatic layouts: it places the active children of its object. Switched off, it leaves them
// where they are.
//
// The frame's pass only moves the children when something has changed that matters: their number, order and
// sizes, the rectangle, a setting. In between, a child may be moved by others, a tween for example.
class Layout : public Component {
public:
    Layout() { ownRole = Role::Layout; }
    Margins padding;
    Vec2 align{0, 1}; // of the whole content: {0, 1} top left, {0.5, 0.5} middle

    void changed(); // laid out anew in the next pass, whatever has changed
    void apply();   // now, with all layouts below it
    virtual Vec2 preferredSize() = 0;
    void onEnable() override { changed(); }

protected:
    // A running sum of all that the places depend on.
    class Print {
    public:
        void add(uint64_t value) { sum = (sum ^ value) * 0x9E3779B97F4A7C15u + (sum >> 29); }
        void add(float value) { add(uint64_t(std::bit_cast<uint32_t>(value))); }
        void add(Vec2 value) { add(value.x), add(value.y); }
        bool operator==(const Print&) const = default;

    private:
        uint64_t sum = 1;
    };

    virtual void arrange() = 0;
    virtual void addSettings(Print& print) const = 0;
    std::vector<SceneObject*> members() const;
    Rect inside() const; // its rectangle less the padding
    void put(SceneObject& member, const Rect& place);
    void resize(SceneObject& member, Vec2 size);

private:
    friend struct LayoutPass;
    friend Vec2 ownSizeOf(const SceneObject& object);
    struct Resized {
        Vec2 own, given;
    };
    std::unordered_map<int64_t, Resized> resized; // by the member's id
    Print seen;
    bool stale = true;
    Print print() const;
    void forgetThoseGone();
};

// Base of the row and column layouts: children stand from left to right, or from top to bottom.
class LineLayout : public Layout {
public:
    float spacing = 0;
    bool sizeChildren = false; // gives them their preferred size along the line, less where room is short
    bool fillAcross = false;   // and all the room across it
    // Shares left-over room by `flexible`, alike where nobody asks for it: among the children, or as gaps
    // around them where their size is their own.
    bool spread = false;
    Vec2 preferredSize() override;

protected:
    explicit LineLayout(bool column) : column(column) {}
    void arrange() override;
    void addSettings(Print& print) const override;
    const bool column;
};
// A horizontal layout: the children stand from left to right.
class RowLayout : public LineLayout {
public:
    RowLayout() : LineLayout(false) {}
};
// A vertical layout: the children stand from top to bottom.
class ColumnLayout : public LineLayout {
public:
    ColumnLayout() : LineLayout(true) {}
};

// A layout of cells of one size in rows and columns. The spacing may be negative.
class GridLayout : public Layout {
public:
    Vec2 cell{100, 100}, spacing;
    Corner start = Corner::TopLeft;
    bool columnsFirst = false;           // fills columns before rows
    int fixedColumns = 0, fixedRows = 0; // 0: as many as fit
    Vec2 preferredSize() override;

protected:
    void arrange() override;
    void addSettings(Print& print) const override;

private:
    struct Shape {
        int columns, rows;
    };
    Shape shape(int count) const;
    Vec2 sizeOf(Shape shape) const;
};

// A layout that wraps like words on a page: a row that is full goes on in the next.
class FlowLayout : public Layout {
public:
    Vec2 spacing;
    bool sizeChildren = false; // gives them their preferred size
    Vec2 preferredSize() override;

protected:
    void arrange() override;
    void addSettings(Print& print) const override;

private:
    struct Row {
        std::vector<std::pair<SceneObject*, Vec2>> members; // with their sizes
        Vec2 size;
    };
    std::vector<Row> rows() const;
};

// Makes its object as large as its text, picture or layout wants it to be.
class FitContent : public Component {
public:
    bool width = false, height = true;
    void apply();
    void onEnable() override { apply(); }
};

// The room that an object would like: of its LayoutEntry, else its layout, text or picture, else its own
// size.
Vec2 preferredSizeOf(SceneObject& object);
// The size it was given last by anybody but the layout it is in.
Vec2 ownSizeOf(const SceneObject& object);
// Lays out this object and all below it within the call, active or not.
void layOutNow(SceneObject& object);
void layOutAll(); // the frame's pass, in which canvases follow their cameras and the screen too
