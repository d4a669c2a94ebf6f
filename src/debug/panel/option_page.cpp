#include "debug/panel/option_page.h"

#include "debug/debug_panel.h"
#include "debug/pages/main.h"
#include "debug/panel/options_panel.h"

#include <algorithm>

const OptionRow* OptionPage::row(const std::string& name) const
{
    for (const Group& group : allGroups)
        for (const OptionRow& row : group.rows)
            if (row.name == name) return &row;
    return nullptr;
}

void OptionPage::add(const std::string& heading, std::vector<OptionRow> rows)
{
    auto group = std::find_if(allGroups.begin(), allGroups.end(), [&](const Group& g) { return g.heading == heading; });
    if (group == allGroups.end()) group = allGroups.insert(group, {heading, {}});
    for (OptionRow& row : rows) group->rows.push_back(std::move(row));
    std::stable_sort(group->rows.begin(), group->rows.end(),
                     [](const OptionRow& a, const OptionRow& b) { return a.sort < b.sort; });
}

void OptionPage::addBack(const std::string& title)
{
    add("<SIZE=25>" + title + "</SIZE>", {{"Back", "← Back To Main", -1, [this] {
        OptionsPanel::clearPins();
        OptionsPanel::remove(*this);
        DebugOptionsController::OpenGameSpecificOptionsController();
    }}});
}

void OptionPage::addBackToMain(const std::string& title, int sort, const std::string& label)
{
    add("<SIZE=25>" + title + "</SIZE>", {{"Back", label, sort, [this] {
        OptionsPanel::clearPins();
        OptionsPanel::remove(*this);
        OptionsPanel::add(DebugOptionsMain::Instance());
    }}});
}
