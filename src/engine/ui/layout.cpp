/*
 * Gives the children of an object their sizes and places in lines, grids or flowing rows, and fits
 * objects to their content. A pass first lets the fitting components take their preferred sizes,
 * then lets the layouts arrange their members, and repeats while something changes. A layout is
 * skipped while its fingerprint is the same as after its last arranging. Since layouts overwrite
 * the sizes of their members, each remembers the size a member had of its own, and measuring goes
 * back to that one.
 */
#include "engine/ui/layout.h"

#include "engine/draw/canvas.h"
#include "engine/draw/graphic.h"
#include "engine/scene/search.h"
#include "engine/scene/world.h"

#include <algorithm>
#include <numeric>

namespace {

// One axis of a point: layouts along a row and along a column are the same but for this.
float& along(Vec2& v, bool column) { return column ? v.y : v.x; }
float along(const Vec2& v, bool column) { return column ? v.y : v.x; }

// The first component in a role, for which nobody has to be asked for its class.
template <class T> T* part(const SceneObject& object, Component::Role role)
{
    for (auto* component : object.components())
        if (component->role() == role && !component->destroyed()) return static_cast<T*>(component);
    return nullptr;
}

LayoutEntry* entryOf(const SceneObject& object)
{
    return part<LayoutEntry>(object, Component::Role::LayoutEntry);
}
Layout* layoutOf(const SceneObject& object) { return part<Layout>(object, Component::Role::Layout); }

// A negative value in an entry means that nothing is asked for, the same as having no entry; zero
// is a real wish.
float wish(const LayoutEntry* entry, Vec2 LayoutEntry::*kind, bool column, float otherwise)
{
    float asked = entry ? along(entry->*kind, column) : -1;
    return asked < 0 ? otherwise : asked;
}

// What the object's content wants, without its entry.
float contentSize(SceneObject& object, bool column)
{
    if (auto* layout = layoutOf(object); layout && layout->enabled())
        return along(layout->preferredSize(), column);
    if (auto* graphic = part<Graphic>(object, Component::Role::Graphic)) {
        float size = column ? graphic->preferredHeight() : graphic->preferredWidth();
        if (size >= 0) return size;
    }
    // The size before the parent's layout changed it. With the present size, a member once
    // stretched would go on wanting the stretched size.
    return along(ownSizeOf(object), column);
}

float preferred(SceneObject& object, bool column)
{
    auto* entry = entryOf(object);
    float size = wish(entry, &LayoutEntry::preferred, column, -1);
    if (size < 0) size = contentSize(object, column);
    // The minimum wins over a smaller preference: 40 preferred with a minimum of 60 gives 60.
    return std::max(size, wish(entry, &LayoutEntry::minimum, column, 0));
}

int depthOf(const SceneObject& object)
{
    int depth = 0;
    for (auto* o = object.parent(); o; o = o->parent()) depth++;
    return depth;
}

template <class T> void sortByDepth(std::vector<T*>& components)
{
    // Depths are worked out once for each component, not at every comparison. Shallow ones come
    // first, and those of equal depth keep their order.
    std::vector<std::pair<int, T*>> order;
    for (auto* c : components) order.emplace_back(depthOf(c->object()), c);
    std::stable_sort(order.begin(), order.end(), [](auto& a, auto& b) { return a.first < b.first; });
    std::transform(order.begin(), order.end(), components.begin(), [](auto& o) { return o.second; });
}

} // namespace

// Sizes grow from the inside out, places follow from the outside in. A text that gets another width wants
// another height, so a few rounds settle it.
struct LayoutPass {
    std::vector<Layout*> layouts;
    std::vector<FitContent*> fits;

    void run(bool force)
    {
        std::erase_if(layouts, [](auto* l) { return !l->enabled(); });
        std::erase_if(fits, [](auto* f) { return !f->enabled(); });
        sortByDepth(layouts);
        sortByDepth(fits);
        // The limit ends the work even where two components keep undoing each other's sizes.
        for (int round = 0; round < 5; round++) {
            bool any = false;
            // Backwards through the sorted list, so the deepest objects are fitted before those
            // that measure them.
            for (auto fit = fits.rbegin(); fit != fits.rend(); ++fit) {
                Vec2 before = (*fit)->transform().size();
                World::guarded(**fit, "the layout", [&] { (*fit)->apply(); });
                any |= before != (*fit)->transform().size();
            }
            // Force holds for the first round alone; otherwise every round would report a change
            // and all five would run.
            for (auto* layout : layouts)
                World::guarded(*layout, "the layout", [&] { any |= arrange(*layout, force && round == 0); });
            if (!any) break;
        }
    }
    static bool arrange(Layout& layout, bool force)
    {
        if (!force && !layout.stale && layout.print() == layout.seen) return false;
        // Cleared before arranging, so that a call of changed() during the arranging isn't lost.
        layout.stale = false;
        layout.arrange();
        // Taken afterwards, because arranging changes member sizes, which are part of the
        // fingerprint. An earlier one would differ at the next look and set off the same work
        // again.
        layout.seen = layout.print();
        // Clearing out is put off until it pays: with 10 children, up to 36 remembered sizes are
        // left alone.
        if (layout.resized.size() > 2 * layout.object().children().size() + 16) layout.forgetThoseGone();
        return true;
    }
};

void layOutNow(SceneObject& object)
{
    LayoutPass{object.allBelow<Layout>(true), object.allBelow<FitContent>(true)}.run(true);
}

void layOutAll()
{
    Canvas::fitAll();
    LayoutPass{findObjects<Layout>(), findObjects<FitContent>()}.run(false);
}

Vec2 ownSizeOf(const SceneObject& object)
{
    Vec2 size = object.transform().size();
    if (auto* layout = object.parent() ? layoutOf(*object.parent()) : nullptr) {
        auto known = layout->resized.find(object.id());
        // The remembered size holds only while the member still has what the layout gave it. If it
        // was 100 wide and was stretched to 300, the answer is 100; if something else has since
        // made it 250, then 250 is its own size.
        if (known != layout->resized.end() && known->second.given == size) return known->second.own;
    }
    return size;
}

Vec2 preferredSizeOf(SceneObject& object) { return {preferred(object, false), preferred(object, true)}; }

// --------------------------------------------------------------------------------------------- all layouts

void Layout::changed()
{
    // Makes the next pass arrange this layout even if its fingerprint is unchanged. Without a
    // world the mark is all that is set.
    stale = true;
    if (auto* world = World::exists()) world->needsDrawing = true;
}

void Layout::apply() { layOutNow(object()); }

std::vector<SceneObject*> Layout::members() const
{
    std::vector<SceneObject*> found;
    for (auto* child : object().children()) {
        auto* entry = entryOf(*child);
        // An entry takes its object out of the layout only while it is enabled.
        if (child->active() && !child->destroyed() && !(entry && entry->enabled() && entry->ignored))
            found.push_back(child);
    }
    return found;
}

Rect Layout::inside() const
{
    Rect r = transform().rect();
    return {r.x + padding.left, r.y + padding.bottom, r.width - padding.left - padding.right,
            r.height - padding.top - padding.bottom};
}

void Layout::put(SceneObject& member, const Rect& place)
{
    resize(member, place.size());
    auto& transform = member.transform();
    // The position is that of the pivot, not of the corner: a place from 20 with a width of 100
    // and a pivot of 0.5 gives 70. The depth stays as it was.
    transform.setLocalPosition({place.min() + place.size() * transform.pivot(), transform.localPosition().z});
}

void Layout::resize(SceneObject& member, Vec2 size)
{
    if (member.transform().size() == size) return;
    // Must be asked before the new size is set, since ownSizeOf recognizes the old record by the
    // present size.
    Vec2 own = ownSizeOf(member);
    member.transform().setSize(size);
    // The size is read back from the transform, so that the exact comparison in ownSizeOf holds.
    resized[member.id()] = {own, member.transform().size()};
}

void Layout::forgetThoseGone()
{
    const auto& there = object().children();
    std::erase_if(resized, [&](const auto& entry) {
        return std::none_of(there.begin(), there.end(), [&](auto* o) { return o->id() == entry.first; });
    });
}

Layout::Print Layout::print() const
{
    // Whatever arrange depends on has to go in here or into addSettings, or a change to it needs
    // changed(). Member positions are not added here, so moving a member by hand doesn't by itself
    // bring it back.
    Print print;
    print.add(transform().rect().min());
    print.add(transform().size());
    print.add(align);
    for (float margin : {padding.left, padding.top, padding.right, padding.bottom}) print.add(margin);
    for (auto* member : members()) {
        print.add(uint64_t(member->id()));
        print.add(member->transform().size());
    }
    addSettings(print);
    return print;
}

// ---------------------------------------------------------------------------------------- rows and columns

Vec2 LineLayout::preferredSize()
{
    Vec2 size;
    auto all = members();
    for (auto* member : all) {
        float length = sizeChildren ? preferred(*member, column) : along(member->transform().size(), column);
        float breadth = fillAcross ? preferred(*member, !column) : along(member->transform().size(), !column);
        along(size, column) += length;
        along(size, !column) = std::max(along(size, !column), breadth);
    }
    // Three members have two gaps; the lower bound keeps an empty line from getting a negative
    // one.
    along(size, column) += spacing * float(std::max<int>(0, int(all.size()) - 1));
    return size + Vec2{padding.left + padding.right, padding.top + padding.bottom};
}

void LineLayout::arrange()
{
    struct Slot {
        SceneObject* member;
        float size, minimum, share, room;
    };
    Rect area = inside();
    float room = along(area.size(), column), breadth = along(area.size(), !column);
    std::vector<Slot> slots;
    for (auto* member : members()) {
        Vec2 size = member->transform().size();
        if (fillAcross && along(size, !column) != breadth) {
            along(size, !column) = breadth; // first: the height of a text depends on its width
            resize(*member, size);
        }
        auto* entry = entryOf(*member);
        slots.push_back({member, sizeChildren ? preferred(*member, column) : along(size, column),
                         wish(entry, &LayoutEntry::minimum, column, 0),
                         wish(entry, &LayoutEntry::flexible, column, 0), 0});
    }
    if (slots.empty()) return;
    auto total = [&](float Slot::*what) {
        return std::accumulate(slots.begin(), slots.end(), 0.f,
                               [&](float sum, auto& s) { return sum + s.*what; });
    };
    float gaps = spacing * float(slots.size() - 1);
    float left = room - gaps - total(&Slot::size);
    if (sizeChildren && left < 0) {
        // Members give way in proportion to what they have above their minimum. Sizes 100 and 60
        // with minimums of 40, and 40 too much in all, give a part of 0.5 and so 70 and 50. The
        // part stops at 1: if the minimums don't fit either, the line sticks out.
        float yielding = total(&Slot::size) - total(&Slot::minimum);
        float part = yielding > 0 ? std::min(1.f, -left / yielding) : 0;
        for (auto& slot : slots) slot.size -= (slot.size - slot.minimum) * part;
    }
    for (auto& slot : slots) slot.room = slot.size;
    if (spread && left > 0) {
        float shares = total(&Slot::share);
        for (auto& slot : slots) {
            // With 90 left, shares of 1 and 2 get 30 and 60; if nobody has a share, each gets 45.
            // Members that aren't resized keep their size and are aligned within the larger room.
            slot.room += left * (shares > 0 ? slot.share / shares : 1 / float(slots.size()));
            if (sizeChildren) slot.size = slot.room;
        }
    }

    // Rows run to the right, columns down, while the axis points up.
    float lead = column ? 1 - align.y : align.x;
    // What the slots leave over goes before the first one by alignment: 300 of room with 200 used
    // and a lead of 0.5 starts at 50. After spreading, nothing is left over here.
    float at = (room - gaps - total(&Slot::room)) * lead;
    for (auto& slot : slots) {
        Vec2 size = slot.member->transform().size();
        float start = at + (slot.room - slot.size) * lead;
        float aside = (breadth - along(size, !column)) * along(align, !column);
        along(size, column) = slot.size;
        // A place is given by its bottom left corner, so in a column the member's own height comes
        // off as well.
        Vec2 corner = column ? Vec2{area.x + aside, area.top() - start - slot.size}
                             : Vec2{area.x + start, area.y + aside};
        put(*slot.member, {corner.x, corner.y, size.x, size.y});
        at += slot.room + spacing;
    }
}

void LineLayout::addSettings(Print& print) const
{
    print.add(spacing);
    print.add(uint64_t(sizeChildren * 4 + fillAcross * 2 + spread));
    // In this case the arranging uses neither shares, minimums nor preferred sizes, so measuring
    // them is spared.
    if (!sizeChildren && !spread) return;
    for (auto* member : members()) {
        auto* entry = entryOf(*member);
        print.add(wish(entry, &LayoutEntry::flexible, column, 0));
        print.add(wish(entry, &LayoutEntry::minimum, column, 0));
        // Catches content that wants another size while the member still has its old one.
        print.add(sizeChildren ? preferred(*member, column) : 0);
    }
}

// --------------------------------------------------------------------------------------------------- grids

GridLayout::Shape GridLayout::shape(int count) const
{
    auto upTo = [](int a, int b) { return (a + b - 1) / b; };
    auto fitting = [](float room, float size, float gap) {
        // The last cell needs no gap, so one is added to the room: 320 with cells of 100 and gaps
        // of 10 gives 330 / 110 = 3. The small extra absorbs rounding. A step of zero or less
        // can't be divided by, and the huge number is cut down to the count by the callers.
        return size + gap <= 0 ? 1 << 20 : std::max(1, int((room + gap + 0.001f) / (size + gap)));
    };
    // An empty grid counts as one cell, which keeps the divisions below from dividing by zero.
    count = std::max(count, 1);
    if (fixedColumns > 0) return {std::min(fixedColumns, count), upTo(count, fixedColumns)};
    if (fixedRows > 0) return {upTo(count, fixedRows), std::min(fixedRows, count)};
    if (columnsFirst) {
        int rows = std::min(count, fitting(inside().height, cell.y, spacing.y));
        return {upTo(count, rows), rows};
    }
    int columns = std::min(count, fitting(inside().width, cell.x, spacing.x));
    return {columns, upTo(count, columns)};
}

Vec2 GridLayout::sizeOf(Shape shape) const
{
    Vec2 cells{float(shape.columns), float(shape.rows)};
    return cell * cells + spacing * (cells - Vec2{1, 1});
}

Vec2 GridLayout::preferredSize()
{
    int count = int(members().size());
    Vec2 size = count > 0 ? sizeOf(shape(count)) : Vec2();
    return size + Vec2{padding.left + padding.right, padding.top + padding.bottom};
}

void GridLayout::arrange()
{
    auto all = members();
    auto [columns, rows] = shape(int(all.size()));
    Rect area = inside();
    Vec2 left = area.size() - sizeOf({columns, rows});
    Vec2 topLeft{area.x + left.x * align.x, area.top() - left.y * (1 - align.y)};
    bool fromRight = start == Corner::TopRight || start == Corner::BottomRight;
    bool fromBottom = start == Corner::BottomLeft || start == Corner::BottomRight;
    for (int i = 0; i < int(all.size()); i++) {
        // With 3 columns and 2 rows, index 4 lands in column 1, row 1 when rows are filled first,
        // and in column 2, row 0 when columns are.
        int column = columnsFirst ? i / rows : i % columns, row = columnsFirst ? i % rows : i / columns;
        if (fromRight) column = columns - 1 - column;
        if (fromBottom) row = rows - 1 - row;
        put(*all[size_t(i)], {topLeft.x + float(column) * (cell.x + spacing.x),
                              topLeft.y - float(row) * (cell.y + spacing.y) - cell.y, cell.x, cell.y});
    }
}

void GridLayout::addSettings(Print& print) const
{
    print.add(cell);
    print.add(spacing);
    for (int setting : {int(start), int(columnsFirst), fixedColumns, fixedRows}) print.add(uint64_t(setting));
}

// ---------------------------------------------------------------------------------------------------- flow

std::vector<FlowLayout::Row> FlowLayout::rows() const
{
    std::vector<Row> found;
    float room = inside().width;
    for (auto* member : members()) {
        Vec2 size = sizeChildren ? preferredSizeOf(*member) : member->transform().size();
        // A member wider than the room still gets a row, so no row is empty. The width starts at
        // minus one gap to cancel the gap before the first member: with gaps of 10, widths of 50
        // and 30 give 50, then 90.
        if (found.empty() || found.back().size.x + spacing.x + size.x > room + 0.01f)
            found.push_back({{}, {-spacing.x, 0}});
        auto& row = found.back();
        row.members.emplace_back(member, size);
        row.size = {row.size.x + spacing.x + size.x, std::max(row.size.y, size.y)};
    }
    return found;
}

Vec2 FlowLayout::preferredSize()
{
    Vec2 size;
    for (const auto& row : rows())
        size = {std::max(size.x, row.size.x), size.y + row.size.y + (size.y > 0 ? spacing.y : 0)};
    return size + Vec2{padding.left + padding.right, padding.top + padding.bottom};
}

void FlowLayout::arrange()
{
    Rect area = inside();
    // The height of the rows alone, since preferredSize includes the padding that inside() has
    // already taken off.
    float height = preferredSize().y - padding.top - padding.bottom;
    float top = area.top() - (area.height - height) * (1 - align.y);
    for (const auto& row : rows()) {
        float x = area.x + (area.width - row.size.x) * align.x;
        for (auto [member, size] : row.members) {
            // Within its row a member is aligned by the same value as the rows in the area: 20
            // high in a row of 30 with 0.5, it stands 5 above the row's bottom.
            put(*member, {x, top - row.size.y + (row.size.y - size.y) * align.y, size.x, size.y});
            x += size.x + spacing.x;
        }
        top -= row.size.y + spacing.y;
    }
}

void FlowLayout::addSettings(Print& print) const
{
    print.add(spacing);
    print.add(uint64_t(sizeChildren));
    if (sizeChildren)
        for (auto* member : members()) print.add(preferredSizeOf(*member));
}

// ------------------------------------------------------------------------------------------------- fitting

void FitContent::apply()
{
    Vec2 size = transform().size();
    if (width) size.x = preferred(object(), false);
    // The new width isn't set yet at this point. If it changes, the pass runs another round, which
    // asks for the height again.
    if (height) size.y = preferred(object(), true);
    if (size != transform().size()) transform().setSize(size);
}
