#pragma once

#include "engine/draw/picture.h"
#include "engine/scene/component.h"

#include <vector>

enum class Corner { TopLeft, TopRight, BottomLeft, BottomRight };

// The room an object asks of the layout it is in. Texts and images know their own; this overrides it.
class LayoutEntry : public Component {
public:
    Vec2 minimum{-1, -1};   // -1: no wish
    Vec2 preferred{-1, -1};
    Vec2 flexible{-1, -1};  // share of the room that is left over
    bool ignored = false;   // the layout leaves it alone
    void changed();
};

// Places the active children of its object. Switched off, it leaves them where they are.
class Layout : public Component {
public:
    Margins padding;
    Vec2 align{0, 1}; // of the whole content: {0, 1} top left, {0.5, 0.5} middle

    void changed();  // laid out anew in the next pass
    void apply();    // now, with all layouts below it
    virtual Vec2 preferredSize() = 0;
    void onEnable() override;
    void onDisable() override;

protected:
    virtual void arrange() = 0;
    std::vector<SceneObject*> members() const;
};

// One after the other, from left to right or from top to bottom.
class LineLayout : public Layout {
public:
    float spacing = 0;
    bool sizeChildren = false; // gives them their preferred size along the line
    bool fillAcross = false;   // and all the room across it
    bool spread = false;       // shares left-over room by `flexible`
    Vec2 preferredSize() override;

protected:
    explicit LineLayout(bool column) : column(column) {}
    void arrange() override;
    const bool column;
};
class RowLayout : public LineLayout {
public:
    RowLayout() : LineLayout(false) {}
};
class ColumnLayout : public LineLayout {
public:
    ColumnLayout() : LineLayout(true) {}
};

// Cells of one size in rows and columns. The spacing may be negative.
class GridLayout : public Layout {
public:
    Vec2 cell{100, 100}, spacing;
    Corner start = Corner::TopLeft;
    bool columnsFirst = false; // fills columns before rows
    int fixedColumns = 0, fixedRows = 0; // 0: as many as fit
    Vec2 preferredSize() override;

protected:
    void arrange() override;
};

// Like words on a page: a row that is full goes on in the next.
class FlowLayout : public Layout {
public:
    Vec2 spacing;
    Vec2 preferredSize() override;

protected:
    void arrange() override;
};

// Makes its object as large as its text, picture or layout wants it to be.
class FitContent : public Component {
public:
    bool width = false, height = true;
    void apply();
    void onEnable() override;
};

// The room that an object would like: of its LayoutEntry, else its layout, text or picture.
Vec2 preferredSizeOf(SceneObject& object);
// Lays out this object and all below it within the call.
void layOutNow(SceneObject& object);
void layOutAll(); // the frame's pass
