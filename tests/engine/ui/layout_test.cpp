/*
 * Lays out children in a box and compares their places, written as text, with the expected ones.
 * The fixture makes the box on a Stage, fill adds numbered children, and a layout component moves
 * them at the next step or at once through layOutNow. The tests cover the kinds of layout, their
 * reaction to changes, sharing of room, nesting, canvases and texts. Heights count upwards in the
 * engine but downwards from the top in the texts compared.
 */
#include "tests/engine/ui/stage.h"

#include "engine/draw/text/text.h"

namespace {

struct LayoutTest : testing::Test, Stage {
    SceneObject& box = area("Box", {-200, -150, 400, 300});

    void fill(int count, Vec2 size = {100, 50}, SceneObject* into = nullptr)
    {
        for (int i = 0; i < count; i++) area(std::to_string(i), {0, 0, size.x, size.y}, into ? into : &box);
    }
    // Where the children lie, counted from the top left of their parent: "0,0 100x50; …".
    static std::string places(SceneObject& parent)
    {
        std::string text;
        Rect outer = parent.transform().rect();
        for (auto* child : parent.children()) {
            auto& t = child->transform();
            // The position is that of the pivot, so size times pivot leads to the lower left
            // corner. A child of 100 × 50 with its centre at (-150, 125) starts at (-200, 100);
            // with the box's top at 150 that gives "0,0".
            Vec2 low = t.localPosition().xy() - t.size() * t.pivot(), size = t.size();
            auto whole = [](float f) { return std::to_string(int(std::lround(f))); };
            text += (text.empty() ? "" : "; ") + whole(low.x - outer.x) + "," +
                    whole(outer.top() - low.y - size.y) + " " + whole(size.x) + "x" + whole(size.y);
        }
        return text;
    }
};

// Wraps the making of one kind of layout in a function that returns the base type, so that a
// single table can hold all kinds.
template <class L> std::function<Layout&(SceneObject&)> with(std::function<void(L&)> set)
{
    return [set](SceneObject& box) -> Layout& {
        auto& layout = box.add<L>();
        set(layout);
        return layout;
    };
}

} // namespace

// Three children of 100 × 50 in a box of 400 × 300.
TEST_F(LayoutTest, PlacesChildren)
{
    struct {
        const char* what;
        std::function<Layout&(SceneObject&)> add;
        const char* expected;
        Vec2 preferred;
    } cases[]{
        {"a row",
         with<RowLayout>([](auto& l) { l.spacing = 10; }),
         "0,0 100x50; 110,0 100x50; 220,0 100x50",
         {320, 50}},
        {"a column in the middle",
         with<ColumnLayout>([](auto& l) {
             // The column wants 3 · 50 + 20 = 170 of 300, so 65 stay free above it, and the
             // padding at the top puts the first child at 85.
             l.align = {0.5f, 0.5f};
             l.padding = {0, 20, 0, 0};
         }),
         "150,85 100x50; 150,135 100x50; 150,185 100x50",
         {100, 170}},
        {"room shared alike",
         with<RowLayout>([](auto& l) {
             // The gaps take 10 of 400, which leaves 130 for each child. The preferred size still
             // counts the children's own 100.
             l.spacing = 5;
             l.sizeChildren = l.fillAcross = l.spread = true;
         }),
         "0,0 130x300; 135,0 130x300; 270,0 130x300",
         {310, 50}},
        {"room as gaps",
         with<ColumnLayout>([](auto& l) {
             // Without sizeChildren the free 150 go around the children: each gets a slot of 100
             // and is centred in it, 25 from its top.
             l.spread = true;
             l.align = {0, 0.5f};
         }),
         "0,25 100x50; 0,125 100x50; 0,225 100x50",
         {100, 150}},
        {"a grid that wraps, overlapping",
         with<GridLayout>([](auto& l) {
             // Two columns take 390 and a third would need 580, so the row wraps; the next starts
             // 60 - 20 = 40 lower.
             l.cell = {200, 60};
             l.spacing = {-10, -20};
         }),
         "0,0 200x60; 190,0 200x60; 0,40 200x60",
         {390, 100}},
        {"fixed columns from the bottom right",
         with<GridLayout>([](auto& l) {
             l.cell = {80, 80};
             l.fixedColumns = 2;
             // The start corner sets the order within the block of 160 × 160; the block itself
             // stays at the top left.
             l.start = Corner::BottomRight;
         }),
         "80,80 80x80; 0,80 80x80; 80,0 80x80",
         {160, 160}},
        {"fixed rows, columns first",
         with<GridLayout>([](auto& l) {
             l.cell = {80, 80};
             l.fixedRows = 2;
             l.columnsFirst = true;
             // Alignment counts from the lower left, so {1, 1} is the top right: the block starts
             // at 400 - 160 = 240.
             l.align = {1, 1};
         }),
         "240,0 80x80; 240,80 80x80; 320,0 80x80",
         {160, 160}},
        {"one row",
         with<GridLayout>([](auto& l) {
             l.cell = {40, 40};
             l.fixedRows = 1;
         }),
         "0,0 40x40; 40,0 40x40; 80,0 40x40",
         {120, 40}},
        {"a flow",
         with<FlowLayout>([](auto& l) {
             l.spacing = {60, 10};
             // Each line is centred by itself: two children with their gap take 260 and start at
             // 70, the one left over starts at 150.
             l.align = {0.5f, 1};
         }),
         "70,0 100x50; 230,0 100x50; 150,60 100x50",
         {260, 110}},
    };
    fill(3);
    for (const auto& c : cases) {
        auto& layout = c.add(box);
        step();
        EXPECT_EQ(places(box), c.expected) << c.what;
        EXPECT_EQ(layout.preferredSize(), c.preferred) << c.what;
        // The next case puts its own layout on the same box, so this one must go, and the children
        // get back the size that some layouts change.
        layout.destroy();
        for (auto* child : box.children()) child->transform().setSizeDelta({100, 50});
    }
}

TEST_F(LayoutTest, FollowsEveryChange)
{
    fill(4);
    auto& row = box.add<RowLayout>();
    step();
    // Each change builds on those before it, so their order matters. Places are listed in child
    // order, and a child that takes no part keeps its old one.
    struct {
        const char* what;
        std::function<void()> change;
        const char* expected;
    } cases[]{
        {"an inactive child takes no place", [&] { box.child("1")->setActive(false); },
         "0,0 100x50; 100,0 100x50; 100,0 100x50; 200,0 100x50"},
        {"nor does a destroyed one", [&] { box.child("0")->destroy(); },
         "100,0 100x50; 0,0 100x50; 100,0 100x50"},
        {"order", [&] { box.child("3")->moveToBack(); }, "0,0 100x50; 100,0 100x50; 100,0 100x50"},
        {"a child's size",
         [&] {
             box.child("3")->transform().setSizeDelta({40, 50});
         },
         "0,0 40x50; 100,0 100x50; 40,0 100x50"},
        {"a setting", [&] { row.spacing = 7; }, "0,0 40x50; 100,0 100x50; 47,0 100x50"},
        {"a child that asks to be left alone", [&] { box.child("3")->add<LayoutEntry>().ignored = true; },
         "0,0 40x50; 100,0 100x50; 0,0 100x50"},
        {"switched off, it leaves all where it is",
         [&] {
             row.setEnabled(false);
             box.child("1")->setActive(true);
         },
         "0,0 40x50; 100,0 100x50; 0,0 100x50"},
        {"and back on", [&] { row.setEnabled(true); }, "0,0 40x50; 0,0 100x50; 107,0 100x50"},
    };
    for (const auto& c : cases) {
        c.change();
        step();
        EXPECT_EQ(places(box), c.expected) << c.what;
    }
    auto& moved = box.child("1")->transform();
    moved.setLocalPosition({33, 0});
    step();
    EXPECT_EQ(moved.localPosition().x, 33) << "a tween may move a child while nothing else changes";
    row.apply();
    // The box's left edge at -200 plus half the child's width of 100.
    EXPECT_EQ(moved.localPosition().x, -150) << "a forced pass puts it back";
}

TEST_F(LayoutTest, SharesTheRoomAsEntriesAsk)
{
    fill(3);
    auto entry = [&](const char* name) -> LayoutEntry& { return box.child(name)->getOrAdd<LayoutEntry>(); };
    auto& row = box.add<RowLayout>();
    row.sizeChildren = row.spread = true;
    // A -1 leaves that side as it is, so the heights stay 50.
    entry("0").preferred = {40, -1};
    entry("1").flexible = {1, -1};
    entry("2").flexible = {3, -1};
    step();
    // After 40 + 100 + 100 there are 160 left, shared 1 to 3: 100 + 40 and 100 + 120.
    EXPECT_EQ(places(box), "0,0 40x50; 40,0 140x50; 180,0 220x50");
    entry("0").preferred = {300, -1};
    entry("0").minimum = {250, -1};
    entry("1").preferred = entry("2").preferred = {150, -1};
    step();
    // The wishes add up to 600 and the minimums to 250, so 400 allows 150 / 350 of the way between
    // them: 250 + 50 · 0.43 is 271, and 150 · 0.43 is 64.
    EXPECT_EQ(places(box), "0,0 271x50; 271,0 64x50; 336,0 64x50")
        << "what is short, all give in by their part";
}

TEST_F(LayoutTest, NestedContentFitsWithinOneCall)
{
    box.transform().setPivot({0.5f, 1});
    auto& outer = box.add<ColumnLayout>();
    outer.padding = {10, 10, 10, 10};
    outer.spacing = 5;
    box.add<FitContent>().width = true;
    for (int i = 0; i < 2; i++) {
        auto& inner = area("Row", {0, 0, 0, 0}, &box);
        inner.add<RowLayout>();
        inner.add<FitContent>().width = true;
        fill(2 + i, {100, 50}, &inner);
    }
    layOutNow(box);
    // The wider row has 300 plus 20 of padding; the height is 10 + 50 + 5 + 50 + 10. The rows
    // start with no size, so they must be sized before the box.
    EXPECT_EQ(box.transform().size(), (Vec2{320, 125}));
    EXPECT_EQ(places(box), "10,10 200x50; 10,65 300x50");

    // All children go and new ones take their places in one call.
    auto& row = *box.child(0);
    // Goes through a copy, so that destroying children can't disturb the loop.
    for (auto* child : std::vector(row.children())) child->destroy();
    fill(1, {70, 70}, &row);
    layOutNow(box);
    // The destroyed children no longer count: the first row is 70 high, and the second starts at
    // 10 + 70 + 5 = 85.
    EXPECT_EQ(places(box), "10,10 70x70; 10,85 300x50");

    box.setActive(false);
    fill(1, {30, 30}, &row);
    layOutNow(box);
    // The widths add up to 70 + 30, and the taller child sets the height.
    EXPECT_EQ(row.transform().size(), (Vec2{100, 70})) << "a window is laid out before it is shown";
}

TEST_F(LayoutTest, CanvasesFollowTheScreenAndTheirCamera)
{
    box.transform().fillParent(100, 0, 0, 0);
    Screen::setSize({1920, 1920});
    step();
    // The margin of 100 comes off one side of the screen's 1920.
    EXPECT_EQ(box.transform().size(), (Vec2{1820, 1920}));
    auto& camera = *Camera::main();
    camera.halfHeight = 10;
    camera.transform().setPosition({3, 0, 0});
    step();
    EXPECT_EQ(box.transform().size(), (Vec2{1820, 1920}));
    EXPECT_NEAR(canvas->transform().position().x, 3, 1e-5);
    // Half the height of 1920 above the centre is the top edge, wherever the camera has moved.
    EXPECT_NEAR(canvas->toScreen({0, 960}).y, 1920, 0.01f);
}

TEST_F(LayoutTest, TextsWantTheHeightOfTheirLines)
{
    auto& column = box.add<ColumnLayout>();
    column.sizeChildren = column.fillAcross = true;
    box.add<FitContent>();
    auto& label = area("Label", {0, 0, 10, 10}, &box);
    label.get<Image>()->destroy();
    auto& text = label.add<Text>();
    text.setText("one line");
    step();
    float line = box.transform().size().y;
    EXPECT_GT(line, 20);
    text.setText("far more than would ever find its place on a single line of this narrow box");
    step();
    // At least two lines; the factor stays below 2 because line heights needn't add up exactly.
    EXPECT_GT(box.transform().size().y, line * 1.9f);
    EXPECT_EQ(label.transform().size().y, box.transform().size().y);
}
