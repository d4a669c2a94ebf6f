/*
 * Lays a panel over the game with a column for each tracker and a line for each filter that the
 * tracker counts. Switching it on builds the whole tree of objects; switching it off destroys that
 * tree. In between, every frame copies the current counts into the lines made at build time, so
 * lines and counters are matched by position alone.
 */
#include "social/analytics/audit_tracker.h"

#include "engine/draw/canvas.h"
#include "engine/scene/template.h"
#include "presentation/kit/card.h"
#include "presentation/kit/stage.h"
#include "social/analytics/tracker_manager.h"

static const Color green = Color::fromHex("#5cf27d");

bool AuditTracker::activate()
{
    const auto overlay = Instance();
    // An overlay that is already on its way out counts as off, so it can be switched on again at
    // once.
    return overlay && !detail::isLeaving(*overlay);
}

void AuditTracker::setActivate(bool on)
{
    if (on == activate()) return;
    if (on)
        buildTogether(build);
    else
        Instance()->object().destroy();
}

void AuditTracker::onFrame()
{
    for (const Column& column : columns) {
        const auto counts = column.tracker->EventCounter();
        // The smaller size keeps the index inside both lists: a filter that turns up after the
        // column was built has no line to write to.
        for (size_t i = 0; i < std::min(counts.size(), column.lines.size()); i++) {
            const Line& line = column.lines[i];
            line.count->setText(toText(counts[i].second));
            for (const auto& text : {line.filter, line.count})
                text->setColor(counts[i].second > 0 ? green : Color::white());
        }
    }
}

void AuditTracker::addColumn(SceneObject& place, Tracker& tracker)
{
    const float width = place.transform().size().x;
    addWords(place, typeName(typeid(tracker)), 34, green, {topLeft, {}, {width - 190, 80}})
        .setAlign(TextAlign::Left, TextPlace::Middle);
    // The handler keeps a reference to the tracker, which therefore has to outlive the overlay.
    addButton(place, "Clear", ButtonKind::Secondary, {topRight, {}, {170, 76}})
        .clicked.add(*this, [&tracker] { tracker.ClearCounters(); });
    SceneObject& list = addList(place, {middle, {}, {width, 100}}, 2);
    list.parent()->transform().fillParent(0, 100, 0, 0);
    Column column{&tracker, {}};
    for (const auto& [filter, count] : tracker.EventCounter()) {
        SceneObject& row = addArea(list, "Line", {middle, {}, {width, 44}});
        Text& name = addWords(row, filter, 30, Color::white(), {leftEdge, {}, {width - 70, 44}});
        name.setWrapping(false);
        name.setBestFit(true, 20);
        name.setAlign(TextAlign::Left, TextPlace::Middle);
        Text& number = addWords(row, toText(count), 30, Color::white(), {rightEdge, {}, {64, 44}});
        number.setAlign(TextAlign::Right, TextPlace::Middle);
        column.lines.push_back({name, number});
    }
    columns.push_back(std::move(column));
}

void AuditTracker::build()
{
    SceneObject& canvas = addTopCanvas("AuditTracker");
    canvas.get<Canvas>()->order = 1900;
    canvas.surviveLoads();
    auto& overlay = canvas.add<AuditTracker>();
    SceneObject& area = addFilling(canvas, "AuditTracker_BG");
    area.transform().fillParent(10, 10, 10, 10);
    area.add<Image>().setColor({0.06f, 0.05f, 0.12f, 0.96f});
    KitButton& close = addRoundButton(area, "close", {topLeft, {20, -20}, {96, 96}});
    close.object().setName("X");
    close.clicked.add(overlay, [] { setActivate(false); });
    addWords(area, "Audit Tracking Events:", 48, green, {top, {0, -30}, {760, 76}});

    constexpr float margin = 24;
    const auto& trackers = TrackerManager::Instance().Trackers();
    const Vec2 size = area.transform().size();
    // A width of 1024 and two trackers give (1024 - 24) / 2 = 500: columns start at 24 and 524 and
    // are 476 wide, with 24 between them and at the right edge. The lower bound of 1 prevents a
    // division by zero when there are no trackers.
    const float share = (size.x - margin) / float(std::max<size_t>(trackers.size(), 1));
    for (size_t i = 0; i < trackers.size(); i++)
        overlay.addColumn(
            addArea(area, "Tracker",
                    {topLeft, {margin + share * float(i), -150}, {share - margin, size.y - 170}}),
            *trackers[i]);
}
