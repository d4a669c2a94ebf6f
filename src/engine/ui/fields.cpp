/*
 * Implements three controls: a text field, a drop-down and a scroll view. The text field leaves
 * text, caret and selection to its line editor; presses and key strokes change that, and write or
 * showCaret bring the result to the screen. The drop-down builds its list under the root canvas
 * when it is clicked and destroys it on closing. Its rows sit in a scroll view, which moves its
 * content by drag, wheel and its own momentum, and draws it back when it has gone past an end.
 */
#include "engine/ui/fields.h"

#include "engine/base/values/text.h"
#include "engine/device/device.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/scene/search.h"
#include "engine/scene/time.h"
#include "engine/ui/hits.h"
#include "engine/ui/input.h"
#include "engine/ui/layout.h"

#include <algorithm>
#include <cmath>
#include <utility>

// ---------------------------------------------------------------------------------------------- text field

bool TextField::editing() const { return Pointer::selected() == &object(); }

void TextField::set(const std::string& text, bool tell)
{
    const std::string old = line.text();
    line.setText(text, size_t(limit));
    // Compared after the limit has been applied: a longer text that is cut to what was there
    // before changes nothing and tells nobody.
    if (line.text() == old) return;
    write();
    if (tell) changed(line.text());
}

void TextField::write()
{
    if (shown) {
        shown->setRich(false); // what is typed is no markup
        shown->setText(line.text());
    }
    // The hint shows only while the field is empty and not being edited.
    if (hint) hint->setEnabled(line.text().empty() && !editing());
    showCaret();
}

void TextField::showCaret()
{
    if (!shown) return;
    const auto at = [&](size_t place) { return shown->penBehind(line.text().substr(0, place)); };
    constexpr float width = 4;
    const float room = shown->object().parent()->transform().size().x - width, caretAt = at(line.caret());
    // Scrolls no further than the caret needs. With room 196 and the caret at 250, scrolled goes
    // from 0 to 54; if the caret then moves to 30, it drops to 30.
    scrolled = std::min(std::max(scrolled, caretAt - room), caretAt);
    // After deletions no empty space stays behind the text: at a length of 220 and room 196,
    // scrolled is at most 24. A field that isn't edited shows its beginning.
    scrolled = editing() ? std::min(scrolled, std::max(0.f, at(line.text().size()) - room)) : 0;
    shown->transform().fillParent(-scrolled, 0, scrolled, 0);

    const float height = shown->fontSize() * 1.2f;
    if (caret)
        caret->transform().place({0, 0.5f}, {std::max(0.f, caretAt - scrolled - width / 2), 0},
                                 {width, height});
    if (selection) {
        const float from = at(line.selectionStart()), to = at(line.selectionEnd());
        selection->transform().place({0, 0.5f}, {from - scrolled, 0}, {to - from, height});
        selection->setActive(editing() && to > from);
    }
    // Restarts the blinking in onFrame, so the caret is visible right after each move.
    caretSet = Time::real();
}

size_t TextField::placeAt(Vec2 world) const
{
    if (!shown) return line.text().size();
    const Transform& words = shown->transform();
    const float x = words.toLocal(world).x - words.rect().x;
    // True when the middle between this place and the next lies left of x; doubling x saves the
    // division. With places at 0, 10 and 20, x = 14 gives the second and x = 16 the third. The
    // last place answers false, so the search ends on a real place.
    const auto middleIsLeft = [&](size_t place) {
        const auto next = std::ranges::upper_bound(line.places(), place);
        if (next == line.places().end()) return false;
        return shown->penBehind(line.text().substr(0, place)) +
                   shown->penBehind(line.text().substr(0, *next)) <
               2 * x;
    };
    return *std::ranges::partition_point(line.places(), middleIsLeft);
}

void TextField::onEnable()
{
    Selectable::onEnable();
    write();
}

void TextField::onDisable()
{
    Selectable::onDisable();
    // A disabled field must not stay selected, or editing() would remain true for it.
    if (editing()) Pointer::select(nullptr);
}

// The visible width decides how far the text scrolls, so a new size needs both scroll and caret
// worked out again.
void TextField::onRectChanged() { showCaret(); }

void TextField::onPress(PointerEvent& event)
{
    Selectable::onPress(event);
    if (!answers()) return;
    using enum LineEditor::Selecting;
    const size_t place = placeAt(event.world);
    // One click places the caret, or extends the selection with Shift; two take the word, more
    // take everything.
    if (event.clicks == 1)
        line.moveTo(place, Input::held(Key::Shift) ? Yes : No);
    else if (event.clicks == 2)
        line.selectWord(place);
    else
        line.selectAll();
    showCaret();
}

void TextField::onClick(PointerEvent&)
{
    if (answers()) Pointer::select(&object());
}

void TextField::onDrag(PointerEvent& event)
{
    if (!answers()) return;
    // Keeps the other end of the selection where the press put it.
    line.moveTo(placeAt(event.world), LineEditor::Selecting::Yes);
    showCaret();
}

void TextField::onSelect()
{
    // Kept for Escape, which puts this text back.
    before = line.text();
    // The line doesn't scroll to its old caret: it stays under the press that puts it elsewhere.
    if (hint) hint->setEnabled(false);
}

void TextField::onDeselect()
{
    // Moving the caret to where it is drops the selection.
    line.moveTo(line.caret());
    write();
    // Told whether or not the text has changed; a listener that cares has to compare.
    finished(line.text());
}

void TextField::onFrame()
{
    const bool typing = editing() && answers();
    // Half a second on, half a second off, counted from the last showCaret.
    if (caret) caret->setActive(typing && std::fmod(Time::real() - caretSet, 1) < 0.5);
    if (!typing) return;
    // A stroke may lead to another field, which then gets the rest.
    for (const Input::Stroke& stroke : Input::takeStrokes())
        if (auto* object = Pointer::selected())
            if (auto* field = object->get<TextField>(); field && field->answers()) field->take(stroke);
}

void TextField::take(const Input::Stroke& stroke)
{
    using enum LineEditor::Way;
    using enum LineEditor::By;
    // Strokes that only move the caret leave the text equal to this copy, and then changed is not
    // told.
    const std::string old = line.text();
    const auto by = stroke.control ? Word : Letter;
    const auto selecting = stroke.shift ? LineEditor::Selecting::Yes : LineEditor::Selecting::No;
    switch (stroke.key) {
    // No special key: the stroke carries typed text.
    case Key::None:
        line.insert(stroke.text, size_t(limit));
        break;
    case Key::Left:
        line.move(Back, by, selecting);
        break;
    case Key::Right:
        line.move(Forth, by, selecting);
        break;
    case Key::Home:
        line.move(Back, Line, selecting);
        break;
    case Key::End:
        line.move(Forth, Line, selecting);
        break;
    case Key::Backspace:
        line.erase(Back, by);
        break;
    case Key::Delete:
        line.erase(Forth, by);
        break;
    case Key::Insert:
        if (stroke.shift) paste();
        break;
    case Key::Tab:
        goOn(stroke.shift ? Back : Forth);
        return;
    case Key::Escape:
        // Restored before the selection is given up, because onDeselect reports the text that
        // stands at that moment.
        setText(before);
        Pointer::select(nullptr);
        return;
    case Key::Enter:
        // Deselects before entered is told, so a listener may select another field without losing
        // it again.
        Pointer::select(nullptr);
        entered();
        return;
    default:
        if (stroke.control) command(stroke.key);
    }
    if (line.text() == old) {
        showCaret();
        return;
    }
    write();
    changed(line.text());
}

void TextField::command(Key key)
{
    if (key == Key::A) line.selectAll();
    if (key == Key::V) paste();
    // With nothing selected, copy and cut leave the clipboard as it is.
    if (const std::string chosen = line.selection(); !chosen.empty() && (key == Key::C || key == Key::X)) {
        setClipboard(chosen);
        // Inserting nothing replaces the selection with nothing.
        if (key == Key::X) line.insert("");
    }
}

void TextField::paste() { line.insert(clipboard(), size_t(limit)); }

void TextField::goOn(LineEditor::Way way)
{
    // Those that a click would reach, and not what lies beneath a window.
    std::vector<TextField*> fields = findObjects<TextField>();
    std::erase_if(fields, [](const TextField* field) {
        // Whatever is on top at the field's centre must belong to the field itself; otherwise
        // something covers it.
        const SceneObject* hit =
            topHit(Screen::toScreen(field->object(), field->transform().rect().center())).object;
        return !field->answers() || !hit || !hit->isBelow(field->object());
    });
    const auto own = std::ranges::find(fields, this);
    if (own == fields.end()) return;
    // Going back is count - 1 steps forward, which avoids a negative index: from the first of 3
    // fields, (0 + 2) % 3 is the last.
    const size_t count = fields.size(), step = way == LineEditor::Way::Forth ? 1 : count - 1;
    TextField& next = *fields[(size_t(own - fields.begin()) + step) % count];
    // Selected first, because showCaret shows a selection only in the field that is being edited.
    Pointer::select(&next.object());
    next.line.selectAll();
    next.showCaret();
}

// ----------------------------------------------------------------------------------------------- drop-down

void Dropdown::set(int index, bool tell)
{
    // With 3 options, 7 becomes 2. Without options the index is 0, so code that uses it must check
    // for an empty list.
    index = std::clamp(index, 0, std::max(0, int(options.size()) - 1));
    if (index == chosen) return;
    chosen = index;
    refresh();
    if (tell) changed(chosen);
}

void Dropdown::refresh()
{
    // The options may have become fewer since the index was set.
    chosen = std::clamp(chosen, 0, std::max(0, int(options.size()) - 1));
    if (caption) caption->setText(options.empty() ? std::string() : options[size_t(chosen)]);
}

void Dropdown::onEnable()
{
    Selectable::onEnable();
    refresh();
}

void Dropdown::onDisable()
{
    Selectable::onDisable();
    // The list hangs under the root canvas and not under this object, so it wouldn't vanish by
    // itself.
    close();
}

void Dropdown::onClick(PointerEvent&)
{
    if (!answers()) return;
    if (list)
        close();
    else if (!options.empty())
        unfold();
}

void Dropdown::close()
{
    if (list) list->destroy();
    list = nullptr;
}

void Dropdown::unfold()
{
    // Climbs to the outermost canvas, so that the list can use its whole area. Without a canvas
    // the drop-down stays closed.
    auto* canvas = Canvas::of(object());
    while (canvas && !canvas->isRoot()) canvas = Canvas::of(*canvas->object().parent());
    if (!canvas) return;
    // Above everything else, and a press beside it closes it.
    auto& cover = canvas->object().add("Dropdown List");
    list = &cover;
    cover.transform().fillParent();
    auto& layer = cover.add<Canvas>();
    layer.ownSorting = true;
    layer.sortingLayer = "Foreground";
    layer.order = 100;
    cover.add<Image>().setColor(Color::clear());
    auto& beside = cover.add<Button>();
    beside.transition = Transition::None;
    beside.clicked.add(*this, &Dropdown::close);

    // Below the closed one, or above it where there is more room, and scrolled where neither is enough.
    Rect own = transform().rect(), all = canvas->transform().rect();
    // From this object's space through the world into the canvas's, so that scaling in between
    // counts in the row size.
    auto toCanvas = canvas->transform().matrix().inverse() * transform().matrix();
    Vec2 low = toCanvas.apply(own.min()), high = toCanvas.apply(own.max());
    Vec2 rowSize = high - low;
    float below = low.y - all.y, above = all.top() - high.y, wanted = rowSize.y * float(options.size());
    // Ten rows of 40 want 400. With 150 below and 250 above, the list opens upwards at a height of
    // 250 and scrolls.
    bool down = below >= wanted || below >= above;
    float height = std::min(wanted, down ? below : above);

    auto& ground = cover.add("Ground");
    // The pivot lies on the edge that touches the closed control, so the height extends away from
    // it.
    ground.transform().setPivot({0, down ? 1.f : 0.f});
    ground.transform().setSizeDelta({rowSize.x, height});
    ground.transform().setLocalPosition({low.x, down ? low.y : high.y});
    if (buildGround) buildGround(ground);
    auto& view = ground.add("View");
    view.transform().fillParent();
    view.add<ClipRect>();
    auto& rows = view.add("Rows");
    // Rows keep the full wanted height even if the ground is lower; the scroll view covers the
    // difference.
    rows.transform().place({0.5f, 1}, {}, {rowSize.x, wanted});
    view.add<ScrollView>().content = &rows;
    rows.add<ColumnLayout>();
    for (int i = 0; i < int(options.size()); i++) {
        const auto& option = options[size_t(i)];
        auto& row = rows.add(option);
        row.transform().setSizeDelta(rowSize);
        if (buildRow) {
            buildRow(row, option);
        } else {
            row.add<Image>();
            auto& label = row.add("Label");
            label.transform().fillParent(20, 0, 20, 0);
            auto& text = label.add<Text>();
            text.setText(option);
            text.setColor(Color::black());
        }
        // buildRow may already have added a button. The list closes before the value is set, so
        // whatever reacts to the new value finds it folded.
        row.getOrAdd<Button>().clicked.add(*this, [this, i] {
            close();
            setValue(i);
        });
    }
    layOutNow(view);
}

// --------------------------------------------------------------------------------------------- scroll view

Rect ScrollView::contentArea() const
{
    const auto& inner = content->transform();
    // Expresses the content in the view's own space, where its scale counts. Two corners describe
    // it only while neither is rotated against the other.
    Affine toOwn = transform().matrix().inverse() * inner.matrix();
    Rect r = inner.rect();
    Vec2 low = toOwn.apply(r.min()), high = toOwn.apply(r.max());
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// How far the content must move to rest properly; zero when it already does, and on an axis that
// doesn't scroll.
Vec2 ScrollView::missing() const
{
    if (!content) return {};
    Rect view = transform().rect(), all = contentArea();
    Vec2 pivot = content->transform().pivot();
    // Content that is smaller than the view rests where its pivot says.
    auto gap = [](float low, float size, float from, float length, float pivot) {
        if (length <= size) return low + (size - length) * pivot - from;
        if (from > low) return low - from;
        return std::max(0.f, low + size - from - length);
    };
    return {horizontal ? gap(view.x, view.width, all.x, all.width, pivot.x) : 0,
            vertical ? gap(view.y, view.height, all.y, all.height, pivot.y) : 0};
}

void ScrollView::move(Vec2 by)
{
    if (!content || by == Vec2()) return;
    auto* parent = content->parent();
    // The step is given in the view's space, but the position counts in the parent's. Only its
    // direction and scale are converted, not an offset.
    if (parent && parent != &object())
        by = (parent->transform().matrix().inverse() * transform().matrix()).applyToDirection(by);
    auto& inner = content->transform();
    inner.setLocalPosition(inner.localPosition() + Vec3(by));
}

Vec2 ScrollView::position() const
{
    if (!content) return {0, 1};
    Rect view = transform().rect(), all = contentArea();
    // 0 is the left or bottom end, 1 the right or top. With a view of 100 and content of 300
    // starting at -50, it is 50 / 200 = 0.25. Past an end the value leaves that range.
    return {all.width > view.width ? (view.x - all.x) / (all.width - view.width) : 0,
            all.height > view.height ? (view.y - all.y) / (all.height - view.height) : 1};
}

void ScrollView::setPosition(Vec2 position)
{
    if (!content) return;
    // Otherwise a glide still under way would carry the content off again.
    stop();
    layOutNow(object()); // what was just filled in has its size now
    Rect view = transform().rect(), all = contentArea();
    // The reverse of position(): 0.25 puts that content's start at -50, and subtracting its
    // present start leaves the distance to move.
    move({horizontal && all.width > view.width ? view.x - position.x * (all.width - view.width) - all.x : 0,
          vertical && all.height > view.height ? view.y - position.y * (all.height - view.height) - all.y
                                               : 0});
    // Brings back a position outside 0 to 1, and puts content that fits where its pivot says.
    move(missing());
}

void ScrollView::stop() { speed = dragged = {}; }

void ScrollView::onDisable()
{
    // If the view is disabled during a drag, a held left true would suspend gliding and springing
    // back once it is enabled again.
    held = false;
    stop();
}

void ScrollView::onPotentialDrag(PointerEvent&) { stop(); }

void ScrollView::onBeginDrag(PointerEvent& event)
{
    held = true;
    // Measured in the view's space, because the content itself moves along with the pointer.
    grip = transform().toLocal(event.world);
}

void ScrollView::onDrag(PointerEvent& event)
{
    Vec2 at = transform().toLocal(event.world), by = at - grip;
    grip = at;
    // Taken before the move, so the step that crosses an end still counts in full and the
    // following ones count half.
    Vec2 gap = missing();
    by = {horizontal ? by.x : 0, vertical ? by.y : 0};
    if (gap.x != 0) // past an end it follows with resistance
        by.x /= 2;
    if (gap.y != 0) by.y /= 2;
    move(by);
    // Collected until onLateFrame turns it into a speed, since several drag events may arrive in
    // one frame.
    dragged += by;
}

// The speed is kept, so the content glides on after release.
void ScrollView::onEndDrag(PointerEvent&) { held = false; }

void ScrollView::onScroll(PointerEvent&, float lines)
{
    constexpr float line = 120;
    stop();
    // Positive lines move the content down and so reveal what is above. Sideways scrolling by
    // wheel happens only in a view that isn't vertical.
    move(vertical ? Vec2{0, -lines * line} : Vec2{lines * line, 0});
    move(missing());
}

void ScrollView::onLateFrame()
{
    float time = Time::realDelta();
    if (!content || time <= 0) return;
    if (held) {
        // Blends in the latest speed by a share of time * 10, about a sixth at 60 frames a second.
        // Holding still before release lets the speed fade, so nothing is thrown.
        speed = lerp(speed, std::exchange(dragged, {}) / time, std::min(1.f, time * 10));
    } else {
        Vec2 gap = missing();
        auto advance = [time](float& speed, float gap) {
            // Exponentials make the slowing independent of the frame rate. Past an end it is much
            // stronger: at 60 frames a second about 66% of the speed remains per frame, otherwise
            // 97%.
            speed *= std::exp(-time * (gap != 0 ? 25 : 2));
            if (std::abs(speed) < 5) speed = 0;
            // Returns by a share of the gap, about 18% per frame at 60 frames a second. The last
            // half unit goes in one step, as a share alone would never arrive.
            float back = std::abs(gap) < 0.5f ? gap : gap * (1 - std::exp(-time * 12));
            return speed * time + back;
        };
        float x = advance(speed.x, gap.x);
        move({x, advance(speed.y, gap.y)});
    }
    Vec2 now = position();
    // Comparing once a frame catches every cause, be it drag, wheel, glide or setPosition. The
    // first frame only records the position and tells nothing.
    if (told && !(*told == now)) moved(now);
    told = now;
}
