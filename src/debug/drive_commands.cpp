// The developers' pages for the test driver.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "debug/panel/options_panel.h"
#include "engine/base/values/text.h"
#include "engine/drive/driver.h"

namespace {
// Carries out a row by its kind, with one overload for each. The first word is the row's name and
// the rest its value. Rows with a value print it after setting it, so the answer tells what the
// row really holds, even if its setter refused or changed the input. It only borrows the words and
// the stream and must not outlive the command.
struct Use {
    const std::vector<std::string>& words;
    std::ostream& out;

    bool sets() const { return words.size() > 1; }
    // A value may contain spaces, since the words after the name are joined again.
    std::string value() const { return join({words.begin() + 1, words.end()}, " "); }

    void operator()(const Press& press) const { press(); }
    void operator()(const Shows& row) const { out << row.get() << "\n"; }
    void operator()(const Types& row) const
    {
        if (sets()) row.set(value());
        out << row.get() << "\n";
    }
    void operator()(const Turns& row) const
    {
        // Whatever isn't exactly "on" turns the row off.
        if (sets()) row.set(value() == "on");
        out << toText(row.get()) << "\n";
    }
    void operator()(const Counts& row) const
    {
        // Text that isn't a number falls back to the row's least value. A number beyond the row's
        // range is passed on as it is.
        if (sets()) row.set(parseFloat(value()).value_or(float(row.least)));
        out << toText(row.get()) << "\n";
    }
};

std::string run(const std::vector<std::string>& words, std::ostream& out)
{
    const OptionPage* page = OptionsPanel::page(); // the one that is open, if there is a panel
    if (!page) page = &App::getBehavior().hackBehavior().GetGameSpecificDebugOptions();
    if (words.empty()) {
        for (const OptionPage::Group& group : page->groups())
            for (const OptionRow& row : group.rows) out << row.name << "\t" << row.label << "\n";
        return {};
    }
    const OptionRow* row = page->row(words[0]);
    if (!row) return "the page has no such option";
    std::visit(Use{words, out}, row->does);
    return {};
}
const DriveCommand option{
    "option",
    "NAME [VALUE]: uses a row of the developers' page, such as CompleteLevel; without a name: lists them",
    run};
}
