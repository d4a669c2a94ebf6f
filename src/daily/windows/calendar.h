#pragma once

#include "engine/base/event.h"
#include "presentation/widgets/my_button.h"

#include <array>
#include <string>
#include <vector>

class Template;

// One day of a month's calendar, or an empty place in it.
class UGUICalendarDayDisplay : public MyButton {
public:
    Ref<Text> dayText;
    Ref<SceneObject> bg_past, bg_present, bg_future;
    Event<UGUICalendarDayDisplay&> OnClicked;
    bool IsPlaceholder = false;
    int Day = -1, Month = -1, Year = -1;

    void OnButtonClick() override;
    virtual void SetupAsInactive();
    virtual void SetupAsGridPlaceholder();
    virtual void Setup(int day, int month, int year, bool selectCurrentDate);
    virtual void SetupAsPast();
    virtual void SetupAsPresent();
    virtual void SetupAsFuture();
    virtual void Deselect(bool selectCurrentDate);

    // Nothing in the game uses this.
    virtual void Select() { SetupAsPresent(); }

private:
    void show(const SceneObject* background, bool number);
};

// A month, from Sunday to Saturday.
class UGUICalendarDisplay : public Component {
public:
    static const std::array<std::string, 13> monthNames; // by number

    const Template* dayPrefab = nullptr;
    Ref<SceneObject> dayGrid;
    Ref<Text> monthText;
    int weeksToDisplay = 6;
    std::vector<Ref<UGUICalendarDayDisplay>> instantiatedDays;
    int currentMonth = -1, currentYear = -1;

    int DaysInGrid() const { return weeksToDisplay * 7; }
    void Setup(int month, int year, bool selectCurrentDate);
    void PrevMonth();
    void NextMonth();
    void MarkForRebuild();
    void RefreshRebuild();
    void OnDayClicked(UGUICalendarDayDisplay&) {}

    void onCreate() override;
    void onEnable() override;

private:
    Routine rebuildLater();
};

// A day with the sun and moon that were won on it.
class LVDailyChallengeCalendarDayDisplay : public UGUICalendarDayDisplay {
public:
    Ref<SceneObject> entire_group, sun_on, moon_on, sun_off, moon_off, check_complete;

    void SetupAsGridPlaceholder() override;
    void Setup(int day, int month, int year, bool selectCurrentDate) override;
};

// A day marker with two looks. Nothing in the game uses it.
class LVDailyChallengeDayToggle : public Component {
public:
    Ref<Text> number;
    Color complete_text_color = Color::white(), incomplete_text_color{0.5f, 0.5f, 0.5f, 1};
    Ref<SceneObject> complete_group, incomplete_group;

    void SetComplete(bool complete);
};

UGUICalendarDisplay& addChallengeCalendar(SceneObject& card);
