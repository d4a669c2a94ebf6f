#pragma once

#include "engine/base/event.h"

#include <functional>
#include <string>
#include <variant>
#include <vector>

// What a row of a page does: it is a button, or shows a value that some rows let one change.
using Press = std::function<void()>;
// A row with a read-only text.
struct Shows {
    std::function<std::string()> get;
};
// A row with a text field.
struct Types {
    std::function<std::string()> get;
    std::function<void(const std::string&)> set;
};
// A row with an on/off switch.
struct Turns {
    std::function<bool()> get;
    std::function<void(bool)> set;
};
// A row with a number that is changed in steps, between two limits.
struct Counts {
    std::function<double()> get;
    std::function<void(double)> set;
    double least, most, step;
};

// One row of a debug page: its label, its place in the order, and the control that it is.
struct OptionRow {
    std::string name; // by which the page tells that its value has changed
    std::string label;
    int sort;
    std::variant<Press, Shows, Types, Turns, Counts> does;
};

// A page of the debug panel: groups of rows, which it names in its constructor.
//
//     DebugOptions_Theme::DebugOptions_Theme()
//     {
//         add("Theme", {{"CurrentTheme", "current:", -1, Shows{currentTheme}},
//                       {"Theme_quendle", "Quendle", 1, [] { swapTheme(Themes::Quendle); }}});
//     }
class OptionPage {
public:
    struct Group {
        std::string heading; // none on the first one
        std::vector<OptionRow> rows;
    };

    OptionPage() = default;
    OptionPage(const OptionPage&) = delete;
    virtual ~OptionPage() = default;

    Event<std::string> PropertyChanged; // the name of a row that shows an old value
    virtual void DoOnPropertyChanged(const std::string& propertyName) { PropertyChanged(propertyName); }

    const std::vector<Group>& groups() const { return allGroups; }
    const OptionRow* row(const std::string& name) const;

protected:
    void add(const std::string& heading, std::vector<OptionRow> rows); // in order of their sort values
    void addBack(const std::string& title); // to the page with which the panel opens
    void addBackToMain(const std::string& title, int sort = -1, const std::string& label = "← Back To Main");

private:
    std::vector<Group> allGroups{{"", {}}};
};

// Base of the debug pages as singletons: there is one of each class, made when somebody first asks for it.
template <class T> class DebugOptionsParent : public OptionPage {
public:
    static T& Instance()
    {
        static T page;
        made = &page;
        return page;
    }
    // For whoever changes what the page shows. Does nothing before the page was ever opened.
    static void NotifyPropertyChanged(const std::string& propertyName)
    {
        if (made) made->DoOnPropertyChanged(propertyName);
    }

private:
    static inline T* made = nullptr;
};
