/*
 * Draws a month as a grid of day cells and lets the player page through the months. The calendar
 * copies its cells from a template once and fills the same cells again for each month, so every
 * setup has to undo what the last one left behind. A cell chooses its ground by comparing its date
 * with today; the challenge's own kind of cell then puts the sun and moon of that day in place of
 * the number. The builders at the end make the cell template and the card's content.
 */
#include "daily/windows/calendar.h"

#include "core/date_time_cheat.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "presentation/kit/card.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/placement/layout_sizing.h"

// --------------------------------------------------------------------------------------------------- a day

void UGUICalendarDayDisplay::OnButtonClick()
{
    MyButton::OnButtonClick();
    OnClicked(*this);
}

void UGUICalendarDayDisplay::SetupAsInactive() { object().setActive(false); }

void UGUICalendarDayDisplay::SetupAsGridPlaceholder()
{
    object().setActive(true);
    IsPlaceholder = true;
    // No ground equals null, so this turns off all three. The cell itself stays active and blank,
    // unlike the cells after the month's end.
    show(nullptr, false);
}

void UGUICalendarDayDisplay::Setup(int day, int month, int year, bool selectCurrentDate)
{
    object().setActive(true);
    IsPlaceholder = false;
    Day = day;
    Month = month;
    Year = year;
    dayText->setText(formatted(day, "##"));
    Deselect(selectCurrentDate);
}

void UGUICalendarDayDisplay::Deselect(bool selectCurrentDate)
{
    if (IsPlaceholder) return;
    // What counts is the time from today to the last second of the cell's day. Seen from midnight
    // on the 10th, the 9th gives -1 second (past), the 10th gives 23:59:59 (present) and the 11th
    // gives 47:59:59 (future). Without selectCurrentDate today looks like a future day.
    const TimeSpan left = DateTime(Year, Month, Day).addDays(1).addSeconds(-1) - DateTimeCheat::Today();
    if (left < TimeSpan())
        SetupAsPast();
    else if (left >= TimeSpan::hours(24) || !selectCurrentDate)
        SetupAsFuture();
    else
        SetupAsPresent();
}

void UGUICalendarDayDisplay::show(const SceneObject* background, bool number)
{
    // The grounds come first, because the colour of the number below depends on whether the
    // present ground is now active.
    for (const auto& each : {bg_past, bg_present, bg_future}) each->setActive(each.get() == background);
    dayText->object().setActive(number);
    dayText->setColor(bg_present->active() ? palette().on : palette().ink);
}

void UGUICalendarDayDisplay::SetupAsPast() { show(bg_past.get(), false); }
void UGUICalendarDayDisplay::SetupAsPresent() { show(bg_present.get(), true); }
void UGUICalendarDayDisplay::SetupAsFuture() { show(bg_future.get(), true); }

void LVDailyChallengeCalendarDayDisplay::SetupAsGridPlaceholder()
{
    UGUICalendarDayDisplay::SetupAsGridPlaceholder();
    // The cell may have shown a day with lights in the month before, and the base class knows
    // nothing of this group.
    entire_group->setActive(false);
}

void LVDailyChallengeCalendarDayDisplay::Setup(int day, int month, int year, bool selectCurrentDate)
{
    // The base class must go first: it shows or hides the number by date, and the code below
    // overrules that. Without a manager there is no progress, and the cell shows its plain number.
    UGUICalendarDayDisplay::Setup(day, month, year, selectCurrentDate);
    const auto manager = LVDailyChallengeManager::Instance();
    const auto progress = manager ? manager->GetDayProgress(day, month, year) : std::nullopt;
    entire_group->setActive(progress.has_value());
    // A past day without a sun or moon shows its number.
    dayText->object().setActive(!progress);
    if (!progress) return;
    // Both lights of a pair are set each time, as the reused cell may still show another day's
    // result. The check needs both sun and moon.
    sun_on->setActive(progress->m_finished);
    sun_off->setActive(!progress->m_finished);
    moon_on->setActive(progress->e_finished);
    moon_off->setActive(!progress->e_finished);
    check_complete->setActive(progress->m_finished && progress->e_finished);
}

void LVDailyChallengeDayToggle::SetComplete(bool complete)
{
    complete_group->setActive(complete);
    incomplete_group->setActive(!complete);
    number->setColor(complete ? complete_text_color : incomplete_text_color);
}

// ------------------------------------------------------------------------------------------------- a month

const std::array<std::string, 13> UGUICalendarDisplay::monthNames{
    "---",  "january", "february",  "march",   "april",    "may",     "june",
    "july", "august",  "september", "october", "november", "december"};

void UGUICalendarDisplay::onCreate()
{
    // The grid reports a change of its size, and the layouts around it are then told at the end of
    // the frame.
    dayGrid->getOrAdd<UGUIDimensionChangeDetector>().OnDimensionChange = [this] { MarkForRebuild(); };
}

void UGUICalendarDisplay::onEnable()
{
    // Each time the calendar is enabled it returns to the current month, wherever the player had
    // paged to.
    const DateTime now = DateTimeCheat::Now();
    currentMonth = now.month();
    currentYear = now.year();
    Setup(currentMonth, currentYear, true);
}

void UGUICalendarDisplay::Setup(int month, int year, bool selectCurrentDate)
{
    // Cells are made just for the places that lack one: 42 on the first call with six weeks, none
    // on later calls.
    for (int i = static_cast<int>(instantiatedDays.size()); i < DaysInGrid(); i++) {
        SceneObject& cell = dayPrefab->copy(dayGrid.get());
        cell.setName(formatted(i, "00") + "_instanced");
        instantiatedDays.emplace_back(cell.get<UGUICalendarDayDisplay>());
        instantiatedDays.back()->OnClicked.add(*this,
                                               [this](UGUICalendarDayDisplay& day) { OnDayClicked(day); });
    }
    const std::string& name = monthNames[static_cast<size_t>(month)];
    monthText->setText(toUpper(Localization::Localize(name, name)) + " " + toText(year));
    const int days = DateTime::daysInMonth(year, month);
    // The weekday of the 1st, with Sunday as 0, is the number of blank cells before it. A month of
    // 30 days that starts on a Wednesday has blanks in cells 0 to 2, its days in 3 to 32, and
    // cells 33 to 41 switched off. The worst case, 6 blanks and 31 days, takes 37 cells and so
    // fits into six weeks.
    const int first = static_cast<int>(DateTime(year, month, 1).weekday());
    for (int i = 0; i < DaysInGrid(); i++) {
        UGUICalendarDayDisplay& cell = *instantiatedDays[static_cast<size_t>(i)];
        if (i < first)
            cell.SetupAsGridPlaceholder();
        else if (i >= first + days)
            cell.SetupAsInactive();
        else
            cell.Setup(i - first + 1, month, year, selectCurrentDate);
    }
}

void UGUICalendarDisplay::PrevMonth()
{
    // From January the month drops to 0, which becomes December of the year before.
    if (--currentMonth < 1) {
        currentMonth = 12;
        currentYear--;
    }
    Setup(currentMonth, currentYear, true);
}

void UGUICalendarDisplay::NextMonth()
{
    if (++currentMonth > 12) {
        currentMonth = 1;
        currentYear++;
    }
    Setup(currentMonth, currentYear, true);
}

void UGUICalendarDisplay::MarkForRebuild()
{
    // Nothing is started while the calendar is hidden.
    if (object().activeInScene()) startRoutine(rebuildLater());
}

Routine UGUICalendarDisplay::rebuildLater()
{
    co_await endOfFrame();
    RefreshRebuild();
}

void UGUICalendarDisplay::RefreshRebuild()
{
    // Climbs from the grid's parent as long as each object has a running layout, and tells just
    // the topmost of that unbroken chain. If the parent has none, nothing happens, even if there
    // are layouts further up.
    Layout* highest = nullptr;
    for (SceneObject* above = dayGrid->parent(); above; above = above->parent()) {
        Layout* layout = above->get<Layout>();
        if (!layout || !layout->running()) break;
        highest = layout;
    }
    if (highest) highest->changed();
}

// ----------------------------------------------------------------------------------------------- the looks

static constexpr float cellSize = 96, gap = 6;

static SceneObject& addGround(SceneObject& cell, const char* name, Color color)
{
    Image& ground = addPicture(cell, "shape/round", {middle, {}, {cellSize, cellSize}});
    ground.setColor(color);
    ground.takesInput = false;
    ground.object().setName(name);
    return ground.object();
}

static void buildDay(SceneObject& cell)
{
    cell.transform().setSize({cellSize, cellSize});
    auto& day = cell.add<LVDailyChallengeCalendarDayDisplay>();
    const Color ink = palette().ink;
    day.bg_past = addGround(cell, "Past", ink.withAlpha(0.14f));
    day.bg_present = addGround(cell, "Present", palette().accent);
    day.bg_future = addGround(cell, "Future", ink.withAlpha(0.05f));
    day.dayText = addWords(cell, "", 38, {middle, {}, {80, 56}});

    SceneObject& group = addFilling(cell, "Won");
    day.entire_group = group;
    const auto addLight = [&](const char* picture, Vec2 place, bool on) {
        Image& image = addPicture(group, picture, {middle, place, {50, 50}});
        image.takesInput = false;
        if (!on) image.setColor(Color{0.3f, 0.3f, 0.4f, 0.25f});
        return Ref<SceneObject>(image.object());
    };
    // The dim light and the bright one lie on the same spot, and Setup shows one of the two.
    for (const bool on : {false, true}) {
        (on ? day.sun_on : day.sun_off) = addLight("picture/sun", {-18, 16}, on);
        (on ? day.moon_on : day.moon_off) = addLight("picture/moon", {18, -16}, on);
    }
    day.check_complete = addIcon(group, "check", 34, Color::fromHex("#3fae5a"), {30, 32}).object();
}
static const Template dayCell{"game/shared/ui/parts/ChallengeCalendarDay", buildDay};

UGUICalendarDisplay& addChallengeCalendar(SceneObject& card)
{
    // Seven cells of 96 and six gaps of 6 make 708.
    const float width = 7 * cellSize + 6 * gap;
    SceneObject& month = addArea(card, "Month", {middle, {}, {width, 92}});
    auto& calendar = card.add<UGUICalendarDisplay>();
    addRoundButton(month, "arrow_left", {leftEdge, {}, {88, 88}})
        .clicked.add(calendar, &UGUICalendarDisplay::PrevMonth);
    addRoundButton(month, "arrow_right", {rightEdge, {}, {88, 88}})
        .clicked.add(calendar, &UGUICalendarDisplay::NextMonth);
    calendar.monthText = addWords(month, "", 50, {middle, {}, {width - 220, 72}});

    SceneObject& week = addRow(card, 44, gap);
    // The translation has to give seven parts separated by spaces, one for each column of the
    // grid.
    for (const std::string& day : split(Localization::Localize("weekday_letters", "S M T W T F S"), " "))
        addWords(week, day, 34, palette().ink.withAlpha(0.75f), {middle, {}, {cellSize, 44}});

    // The area has the height of six weeks, 606, so the card keeps its size when a month needs
    // fewer rows.
    SceneObject& days = addArea(card, "Days", {middle, {}, {width, 6 * cellSize + 5 * gap}});
    auto& grid = days.add<GridLayout>();
    grid.cell = {cellSize, cellSize};
    grid.spacing = {gap, gap};
    grid.fixedColumns = 7;
    grid.align = {0.5f, 1};
    // onCreate needs the grid, and Setup needs the template and the month's text as well, so all
    // three must be set before those run.
    calendar.dayGrid = days;
    calendar.dayPrefab = &dayCell;
    return calendar;
}
