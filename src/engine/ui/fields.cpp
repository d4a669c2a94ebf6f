#include "engine/ui/fields.h"

#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/scene/time.h"
#include "engine/ui/input.h"
#include "engine/ui/layout.h"

#include <algorithm>
#include <cmath>
#include <utility>

// ---------------------------------------------------------------------------------------------- text field

bool TextField::editing() const { return Pointer::selected() == &object(); }

void TextField::set(const std::string& text, bool tell)
{
    auto all = letters(text);
    std::erase_if(all, [](char32_t letter) { return letter < ' '; });
    if (limit > 0 && all.size() > size_t(limit)) all.resize(size_t(limit));
    auto now = toUtf8(all);
    if (now == value) return;
    value = now;
    write();
    if (tell) changed(value);
}

void TextField::write()
{
    if (shown) {
        shown->setRich(false); // what is typed is no markup
        shown->setText(editing() ? value + "|" : value);
    }
    if (hint) hint->setEnabled(value.empty() && !editing());
}

void TextField::typed(const std::string& text)
{
    auto all = letters(value);
    bool ends = false;
    for (char32_t letter : letters(text)) {
        ends |= letter == '\n';
        if (letter == '\b' && !all.empty())
            all.pop_back();
        else if (letter >= ' ')
            all += letter;
    }
    setText(toUtf8(all));
    if (ends && editing()) Pointer::select(nullptr);
}

void TextField::onEnable()
{
    Selectable::onEnable();
    write();
}

void TextField::onDisable()
{
    Selectable::onDisable();
    if (editing()) Pointer::select(nullptr);
}

void TextField::onClick(PointerEvent&)
{
    if (answers()) Pointer::select(&object());
}

void TextField::onSelect() { write(); }

void TextField::onDeselect()
{
    write();
    finished(value);
}

void TextField::onFrame()
{
    if (!editing() || !answers()) return;
    if (!Input::typed().empty()) typed(Input::typed());
    if (Input::pressed(Key::Escape)) Pointer::select(nullptr);
}

// ----------------------------------------------------------------------------------------------- drop-down

void Dropdown::set(int index, bool tell)
{
    index = std::clamp(index, 0, std::max(0, int(options.size()) - 1));
    if (index == chosen) return;
    chosen = index;
    refresh();
    if (tell) changed(chosen);
}

void Dropdown::refresh()
{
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
    auto toCanvas = canvas->transform().matrix().inverse() * transform().matrix();
    Vec2 low = toCanvas.apply(own.min()), high = toCanvas.apply(own.max());
    Vec2 rowSize = high - low;
    float below = low.y - all.y, above = all.top() - high.y, wanted = rowSize.y * float(options.size());
    bool down = below >= wanted || below >= above;
    float height = std::min(wanted, down ? below : above);

    auto& ground = cover.add("Ground");
    ground.transform().setPivot({0, down ? 1.f : 0.f});
    ground.transform().setSizeDelta({rowSize.x, height});
    ground.transform().setLocalPosition({low.x, down ? low.y : high.y});
    if (buildGround) buildGround(ground);
    auto& view = ground.add("View");
    view.transform().fillParent();
    view.add<ClipRect>();
    auto& rows = view.add("Rows");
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
    Affine toOwn = transform().matrix().inverse() * inner.matrix();
    Rect r = inner.rect();
    Vec2 low = toOwn.apply(r.min()), high = toOwn.apply(r.max());
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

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
    if (parent && parent != &object())
        by = (parent->transform().matrix().inverse() * transform().matrix()).applyToDirection(by);
    auto& inner = content->transform();
    inner.setLocalPosition(inner.localPosition() + Vec3(by));
}

Vec2 ScrollView::position() const
{
    if (!content) return {0, 1};
    Rect view = transform().rect(), all = contentArea();
    return {all.width > view.width ? (view.x - all.x) / (all.width - view.width) : 0,
            all.height > view.height ? (view.y - all.y) / (all.height - view.height) : 1};
}

void ScrollView::setPosition(Vec2 position)
{
    if (!content) return;
    stop();
    layOutNow(object()); // what was just filled in has its size now
    Rect view = transform().rect(), all = contentArea();
    move({horizontal && all.width > view.width ? view.x - position.x * (all.width - view.width) - all.x : 0,
          vertical && all.height > view.height ? view.y - position.y * (all.height - view.height) - all.y
                                               : 0});
    move(missing());
}

void ScrollView::stop() { speed = dragged = {}; }

void ScrollView::onDisable()
{
    held = false;
    stop();
}

void ScrollView::onPotentialDrag(PointerEvent&) { stop(); }

void ScrollView::onBeginDrag(PointerEvent& event)
{
    held = true;
    grip = transform().toLocal(event.world);
}

void ScrollView::onDrag(PointerEvent& event)
{
    Vec2 at = transform().toLocal(event.world), by = at - grip;
    grip = at;
    Vec2 gap = missing();
    by = {horizontal ? by.x : 0, vertical ? by.y : 0};
    if (gap.x != 0) // past an end it follows with resistance
        by.x /= 2;
    if (gap.y != 0) by.y /= 2;
    move(by);
    dragged += by;
}

void ScrollView::onEndDrag(PointerEvent&) { held = false; }

void ScrollView::onScroll(PointerEvent&, float lines)
{
    constexpr float line = 120;
    stop();
    move(vertical ? Vec2{0, -lines * line} : Vec2{lines * line, 0});
    move(missing());
}

void ScrollView::onLateFrame()
{
    float time = Time::realDelta();
    if (!content || time <= 0) return;
    if (held) {
        speed = lerp(speed, std::exchange(dragged, {}) / time, std::min(1.f, time * 10));
    } else {
        Vec2 gap = missing();
        auto advance = [time](float& speed, float gap) {
            speed *= std::exp(-time * (gap != 0 ? 25 : 2));
            if (std::abs(speed) < 5) speed = 0;
            float back = std::abs(gap) < 0.5f ? gap : gap * (1 - std::exp(-time * 12));
            return speed * time + back;
        };
        float x = advance(speed.x, gap.x);
        move({x, advance(speed.y, gap.y)});
    }
    Vec2 now = position();
    if (told && !(*told == now)) moved(now);
    told = now;
}
