/*
 * Holds the rows of a debug page in headed groups and makes the buttons that lead back. Pages fill
 * their groups through add, and the panel later draws them in the order kept here.
 */
#include "debug/panel/option_page.h"

#include "debug/debug_panel.h"
#include "debug/pages/main.h"
#include "debug/panel/options_panel.h"

#include <algorithm>

const OptionRow* OptionPage::row(const std::string& name) const
{
    // The first match wins. The pointer leads into the page's own vectors, so adding rows or
    // groups can make it invalid.
    for (const Group& group : allGroups)
        for (const OptionRow& row : group.rows)
            if (row.name == name) return &row;
    return nullptr;
}

void OptionPage::add(const std::string& heading, std::vector<OptionRow> rows)
{
    auto group = std::find_if(allGroups.begin(), allGroups.end(),
                              [&](const Group& g) { return g.heading == heading; });
    if (group == allGroups.end()) group = allGroups.insert(group, {heading, {}});
    for (OptionRow& row : rows) group->rows.push_back(std::move(row));
    // A stable sort, so rows with equal sort values stay in the order they were added, also across
    // several calls for one heading.
    std::stable_sort(group->rows.begin(), group->rows.end(),
                     [](const OptionRow& a, const OptionRow& b) { return a.sort < b.sort; });
}

static OptionPage::Group wayBack(OptionPage& from, const std::string& title, const std::string& label,
                                 int sort, Press open)
{
    // Keeps a reference to the page, which must outlive the button.
    auto back = [&from, open] {
        OptionsPanel::clearPins();
        OptionsPanel::remove(from);
        open();
    };
    // The size marks make this heading differ from the bare title, so add("Ads") after
    // addBack("Ads") starts a group of its own.
    return {"<SIZE=25>" + title + "</SIZE>", {{"Back", label, sort, back}}};
}

void OptionPage::addBack(const std::string& title)
{
    allGroups.insert(allGroups.begin(), wayBack(*this, title, "← Back To Main", -1,
                                                DebugOptionsController::OpenGameSpecificOptionsController));
}

void OptionPage::addBackToMain(const std::string& title, int sort, const std::string& label)
{
    allGroups.insert(allGroups.begin(), wayBack(*this, title, label, sort,
                                                [] { OptionsPanel::add(DebugOptionsMain::Instance()); }));
}
