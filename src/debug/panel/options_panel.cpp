/*
 * Draws the debug pages over the game and lets the user work their rows. Pages and pieces of
 * information are registered through static functions, which do nothing until init has made the
 * panel. Changes to the pages or the tab only mark the list as stale; the next late frame with an
 * open window rebuilds it once, using RowBuilder to turn each row into its control. Pinned rows
 * live outside the window and are on view while it is closed.
 */
#include "debug/panel/options_panel.h"

#include "debug/message_display.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/scene/time.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "presentation/kit/card.h"
#include "presentation/kit/stage.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {
// Two half-wide buttons and the grid's gap of 20 fill one full width: 470 + 20 + 470 = 960.
const float width = 960, half = 470;

// Opens the panel at the second of two quick taps, so that a game is never disturbed by one.
class Trigger : public Component, public ClickHandler {
public:
    void onClick(PointerEvent&) override
    {
        // The exchange stores this tap and yields the one before: taps at 10.0 and 10.3 open the
        // panel, taps at 10.0 and 10.6 do not. The starting -1 keeps the very first tap from
        // counting as a second one.
        if (Time::real() - std::exchange(lastTap, Time::real()) < 0.5) OptionsPanel::show();
    }

private:
    double lastTap = -1;
};

Text& addCaption(SceneObject& row, const std::string& label, float share)
{
    Text& text = addWords(row, label, 36, {leftEdge, {28, 0}, {width * share, 60}});
    text.setAlign(TextAlign::Left);
    return text;
}

// Makes the control for one row, with an overload for each kind that a row can be; a new kind in
// the variant needs one here too. The row may be a temporary, so the controls keep copies of its
// functions and its name.
struct RowBuilder {
    SceneObject& parent;
    OptionPage* page;
    const OptionRow& row;

    // The piece shows the new value whenever the page says that this row has one.
    void follow(Component& piece, std::function<void()> refresh) const
    {
        refresh();
        // Pins and system information come without a page: they are read once when built and
        // follow no changes.
        if (page)
            page->PropertyChanged.add(piece, [refresh, name = row.name](const std::string& changed) {
                if (changed == name) refresh();
            });
    }

    void operator()(const Press& press) const
    {
        // The size counts bytes, so the arrow in a back label counts as three. Labels over 23 take
        // a whole line.
        const float wide = row.label.size() > 23 ? width : half;
        KitButton& button = addButton(parent, row.label, ButtonKind::Secondary, {middle, {}, {wide, 92}});
        button.label->setFontSize(36);
        button.object().setName(row.name);
        button.clicked.add(button, press);
    }
    void operator()(const Shows& value) const
    {
        SceneObject& plate = addListRow(parent, 76);
        plate.setName(row.name);
        const bool captioned = !row.label.empty();
        if (captioned) addCaption(plate, row.label, 0.38f);
        // With a caption the value gets 0.52 of the width beside the caption's 0.38; without one
        // it takes nearly the whole row.
        Text& text =
            addWords(plate, "", 36, {rightEdge, {-28, 0}, {width * (captioned ? 0.52f : 0.94f), 68}});
        text.setAlign(captioned ? TextAlign::Right : TextAlign::Left);
        follow(text, [&text, get = value.get] {
            text.setText(get());
            // Long ones, such as JSON, take the room they need.
            const float lines = float(std::count(text.text().begin(), text.text().end(), '\n')) + 1;
            // One line gives 44 + 32 = 76, the height the plate starts with. Growth ends at 30
            // lines, which is 1352.
            const float height = std::min(lines, 30.f) * 44 + 32;
            SceneObject& plate = *text.object().parent();
            plate.transform().setSize({plate.transform().size().x, height});
            text.transform().setSize({text.transform().size().x, height - 8});
        });
    }
    void operator()(const Types& value) const
    {
        SceneObject& plate = addListRow(parent, 110);
        plate.setName(row.name);
        addCaption(plate, row.label, 0.38f);
        TextField& field = addTextField(plate, "", {rightEdge, {-20, 0}, {width * 0.54f, 90}});
        follow(field, [&field, get = value.get] { field.setTextSilently(get()); });
        // What was typed reaches the setter only when the field reports that it is finished;
        // refreshing the text uses the silent call instead.
        field.finished.add(field, value.set);
    }
    void operator()(const Turns& value) const
    {
        SceneObject& plate = addListRow(parent, 110);
        plate.setName(row.name);
        addCaption(plate, row.label, 0.7f);
        auto& toggle = addSwitch(plate, value.get(), {rightEdge, {-28, 0}, {}});
        auto refresh = [&toggle, get = value.get] {
            // Does nothing if the switch already agrees, so it can run twice for one change: once
            // through the page's notice and once after the setter.
            if (toggle.isOn == get()) return;
            toggle.isOn = !toggle.isOn;
            toggle.UpdateButtons();
        };
        follow(toggle, refresh);
        toggle.changed.add(toggle, [set = value.set, refresh](bool on) {
            set(on);
            refresh(); // it may not have been taken
        });
    }
    void operator()(const Counts& value) const
    {
        SceneObject& plate = addListRow(parent, 110);
        plate.setName(row.name);
        addCaption(plate, row.label, 0.5f);
        Text& text = addWords(plate, "", 40, {rightEdge, {-150, 0}, {130, 60}});
        // Rounds to two decimals for display only, so 1.2345 shows as 1.23 while the stored value
        // keeps its digits.
        auto refresh = [&text, get = value.get] { text.setText(toText(std::round(get() * 100) / 100)); };
        follow(text, refresh);
        for (int way : {-1, 1}) {
            KitButton& button = addButton(plate, way < 0 ? "-" : "+", ButtonKind::Secondary,
                                          {rightEdge, {way < 0 ? -300.f : -24.f, 0}, {100, 88}});
            button.clicked.add(button, [value, way, refresh] {
                // Starts from the value as it is now, not as it was drawn, and stops at the
                // limits: 9.5 with a step of 1 and a most of 10 becomes 10.
                value.set(std::clamp(value.get() + way * value.step, value.least, value.most));
                refresh();
            });
        }
    }
};

void build(SceneObject& parent, OptionPage* page, const OptionRow& row)
{
    std::visit(RowBuilder{parent, page, row}, row.does);
}

SceneObject& addButtonGrid(SceneObject& list)
{
    SceneObject& grid = addArea(list, "Buttons", {middle, {}, {width, 100}});
    auto& flow = grid.add<FlowLayout>();
    flow.spacing = {20, 18};
    grid.add<FitContent>();
    return grid;
}

void addHeading(SceneObject& list, const std::string& text)
{
    // The small sizes of the headings are meant for a list of small rows.
    addWords(list, replaceAll(replaceAll(text, "<SIZE=25>", ""), "</SIZE>", ""), 46, Color::white(),
             {middle, {}, {width, 70}});
}
}

void OptionsPanel::init()
{
    // A second call leaves the existing panel as it is.
    if (Instance()) return;
    SceneObject& canvas = addTopCanvas("DebugPanel");
    canvas.get<Canvas>()->order = 2000;
    // Keeps the panel, with its pages and pins, when another scene is loaded.
    canvas.surviveLoads();
    canvas.add<OptionsPanel>();
}

void OptionsPanel::onCreate()
{
    MonoSingleton::onCreate();
    SceneObject& tab = addArea(object(), "DebugTrigger", {leftEdge, {0, 260}, {56, 150}});
    tab.setTag(triggerTag);
    tab.add<Image>().setColor({0.1f, 0.5f, 0.45f, 0.55f});
    tab.add<Trigger>();

    // Pins hang on the canvas and not on the window, so closing the window does not hide them.
    pins = addArea(object(), "Pins", {topLeft, {0, -260}, {half, 100}});
    pins->add<ColumnLayout>().spacing = 12;

    window = addFilling(object(), "DebugOptions");
    window->setActive(false);
    window->add<Image>().setColor({0.06f, 0.05f, 0.12f, 0.94f});
    addRoundButton(*window, "close", {topRight, {-30, -40}, {100, 100}}).clicked.add(*this, [] { hide(); });
    int column = 0;
    for (const char* name : {"Options", "System"}) {
        // Must be read before column goes up in the next statement; Options gets false and System
        // true.
        const bool system = column > 0;
        KitButton& button = addButton(*window, name, ButtonKind::Secondary,
                                      {topLeft, {40 + 330.f * float(column++), -44}, {310, 92}});
        button.clicked.add(*this, [this, system] { open(system); });
    }
    addHideButton(*window, {topRight, {-160, -40}, {100, 100}});
    SceneObject& rows = addList(*window, {middle, {}, {width, 1600}}, 18);
    // The list sits inside a scrolling parent, and it is that parent which is fitted to the
    // window.
    rows.parent()->transform().fillParent(60, 170, 60, 30);
    list = rows;
}

void OptionsPanel::show()
{
    auto panel = Instance();
    if (!panel) return;
    panel->window->setActive(true);
    panel->pins->setActive(false);
    // Opens the tab used last and marks it stale, so values are read afresh each time the window
    // is shown.
    panel->open(panel->systemTab);
}

void OptionsPanel::hide()
{
    auto panel = Instance();
    if (!panel) return;
    panel->window->setActive(false);
    panel->pins->setActive(true);
}

bool OptionsPanel::visible()
{
    auto panel = Instance();
    return panel && panel->window->active();
}

void OptionsPanel::add(OptionPage& page)
{
    auto panel = Instance();
    // A page already listed is not added twice. Only its address is kept, so it must outlive its
    // place here, as the singleton pages do.
    if (!panel || shows(page)) return;
    panel->pages.push_back(&page);
    panel->stale = true;
}

void OptionsPanel::remove(OptionPage& page)
{
    auto panel = Instance();
    // Rebuilds only if the page was really listed.
    if (panel && std::erase(panel->pages, &page)) panel->stale = true;
}

bool OptionsPanel::shows(const OptionPage& page)
{
    auto panel = Instance();
    return panel && std::find(panel->pages.begin(), panel->pages.end(), &page) != panel->pages.end();
}

const OptionPage* OptionsPanel::page()
{
    auto panel = Instance();
    return panel && !panel->pages.empty() ? panel->pages.front() : nullptr;
}

void OptionsPanel::pinGroup(const std::string& heading)
{
    auto panel = Instance();
    if (!panel) return;
    for (OptionPage* page : panel->pages)
        for (const OptionPage::Group& group : page->groups())
            if (group.heading == heading)
                panel->pinned.insert(panel->pinned.end(), group.rows.begin(), group.rows.end());
    panel->rebuildPins();
}

void OptionsPanel::clearPins()
{
    auto panel = Instance();
    if (!panel) return;
    panel->pinned.clear();
    panel->rebuildPins();
}

void OptionsPanel::addInformation(const std::string& label, const std::string& value,
                                  const std::string& category)
{
    if (auto panel = Instance()) panel->infos.push_back({label, value, category});
}

const std::vector<OptionsPanel::Information>& OptionsPanel::information()
{
    // Gives callers an empty list to refer to when there is no panel.
    static const std::vector<Information> none;
    auto panel = Instance();
    return panel ? panel->infos : none;
}

void OptionsPanel::open(bool system)
{
    systemTab = system;
    stale = true;
}

void OptionsPanel::onLateFrame()
{
    // Waiting until here keeps a pressed button alive while its own press runs, and turns several
    // changes, such as removing one page and adding another, into one rebuild. While the window is
    // closed the mark simply stays.
    if (stale && window->active()) rebuild();
}

void OptionsPanel::rebuild()
{
    stale = false;
    // Goes through a copy, because destroying a child changes the list of children.
    for (SceneObject* old : std::vector(list->children())) old->destroyNow();
    list->parent()->get<ScrollView>()->setPosition({0, 1});
    if (systemTab) {
        // Brings equal categories together so that each gets one heading; within a category the
        // order of arrival stays.
        std::stable_sort(infos.begin(), infos.end(),
                         [](const Information& a, const Information& b) { return a.category < b.category; });
        std::string category;
        for (const Information& info : infos) {
            // Compares with the category of the entry before: for A, A, B a heading comes before
            // the first and the third. Entries with an empty category sort first and get none.
            if (std::exchange(category, info.category) != info.category) addHeading(*list, info.category);
            build(*list, nullptr, {info.label, info.label, 0, Shows{[value = info.value] { return value; }}});
        }
        return;
    }
    for (OptionPage* page : pages)
        for (const OptionPage::Group& group : page->groups()) {
            if (!group.heading.empty()) addHeading(*list, group.heading);
            // A row of another kind ends the grid. On the player page the six level buttons share
            // one, then come the text field and the chapter, and Reset Player starts a new one.
            SceneObject* grid = nullptr; // of the buttons that follow each other
            for (const OptionRow& row : group.rows) {
                const bool button = std::holds_alternative<Press>(row.does);
                if (button && !grid) grid = &addButtonGrid(*list);
                if (!button) grid = nullptr;
                build(button ? *grid : *list, page, row);
            }
        }
}

void OptionsPanel::rebuildPins()
{
    for (SceneObject* old : std::vector(pins->children())) old->destroyNow();
    // Built without a page, so a pinned value is read again only when the pins are rebuilt.
    for (const OptionRow& row : pinned) build(*pins, nullptr, row);
}
