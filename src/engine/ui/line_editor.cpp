#include "engine/ui/line_editor.h"

#include "engine/base/values/text.h"

#include <unictype.h>
#include <unigbrk.h>
#include <uniwbrk.h>

#include <algorithm>

namespace {

using FindBreaks = void (*)(const uint8_t* text, size_t size, char* breaks);

// The places at which the text may be parted, its two ends included.
std::vector<size_t> partedBy(FindBreaks findBreaks, const std::string& text)
{
    std::string breaks(text.size(), 0);
    findBreaks(reinterpret_cast<const uint8_t*>(text.data()), text.size(), breaks.data());
    std::vector<size_t> places{0};
    for (size_t i = 1; i < text.size(); i++)
        if (breaks[i]) places.push_back(i);
    if (!text.empty()) places.push_back(text.size());
    return places;
}

// What fits into a line: no line breaks and their like, and only as many whole letters as have room.
std::string fitting(const std::string& text, size_t room)
{
    std::u32string all = letters(text);
    std::erase_if(all, [](char32_t letter) { return letter < ' ' || letter == 0x7f; });
    const std::string clean = toUtf8(all);
    if (all.size() <= room) return clean;
    const size_t most = toUtf8(std::u32string_view(all).substr(0, room)).size();
    const std::vector<size_t> ends = partedBy(u8_grapheme_breaks, clean);
    return clean.substr(0, *std::prev(std::ranges::upper_bound(ends, most)));
}

// Blanks and punctuation are passed over on the way to the next word.
bool beginsWord(char32_t first)
{
    return uc_is_general_category_withtable(first,
                                            UC_CATEGORY_MASK_L | UC_CATEGORY_MASK_N | UC_CATEGORY_MASK_So);
}

size_t roomIn(size_t limit, size_t taken)
{
    return limit == 0 ? std::string::npos : limit - std::min(limit, taken);
}

} // namespace

void LineEditor::put(const std::string& text)
{
    line = text;
    letterEnds = partedBy(u8_grapheme_breaks, line);
    wordEnds = partedBy(u8_wordbreaks, line);
}

void LineEditor::setText(const std::string& text, size_t limit)
{
    const bool atEnd = head == line.size();
    put(fitting(text, roomIn(limit, 0)));
    moveTo(atEnd ? line.size() : head);
}

std::string LineEditor::selection() const
{
    return line.substr(selectionStart(), selectionEnd() - selectionStart());
}

void LineEditor::moveTo(size_t place, Selecting selecting)
{
    // Where the text has changed, two letters may have become one.
    head = *std::ranges::lower_bound(letterEnds, std::min(place, line.size()));
    if (selecting == Selecting::No) tail = head;
}

size_t LineEditor::beside(size_t place, Way way, By by) const
{
    if (by == By::Line) return way == Way::Back ? 0 : line.size();
    const std::vector<size_t>& ends = by == By::Word ? wordEnds : letterEnds;
    const auto passes = [&](size_t start) {
        return by == By::Word && !beginsWord(letters(line.substr(start, 4)).front());
    };
    if (way == Way::Back) {
        auto at = std::ranges::lower_bound(ends, place);
        if (at != ends.begin()) --at;
        while (at != ends.begin() && passes(*at)) --at;
        return *at;
    }
    auto at = std::ranges::upper_bound(ends, place);
    while (at != ends.end() && passes(*std::prev(at))) ++at;
    return at == ends.end() ? line.size() : *at;
}

void LineEditor::move(Way way, By by, Selecting selecting)
{
    // An arrow leaves a selection at its end, and not one letter further.
    if (by == By::Letter && selecting == Selecting::No && head != tail)
        moveTo(way == Way::Back ? selectionStart() : selectionEnd());
    else
        moveTo(beside(head, way, by), selecting);
}

void LineEditor::selectAll()
{
    tail = 0;
    head = line.size();
}

void LineEditor::selectWord(size_t place)
{
    const auto end = std::ranges::upper_bound(wordEnds, std::min(place, line.size()));
    const auto last = end == wordEnds.end() ? std::prev(end) : end;
    tail = last == wordEnds.begin() ? 0 : *std::prev(last);
    head = *last;
}

void LineEditor::insert(const std::string& text, size_t limit)
{
    const std::string before = line.substr(0, selectionStart()), after = line.substr(selectionEnd());
    const std::string more = fitting(text, roomIn(limit, letterCount(before) + letterCount(after)));
    put(before + more + after);
    moveTo(before.size() + more.size());
}

void LineEditor::erase(Way way, By by)
{
    if (head == tail) moveTo(beside(head, way, by), Selecting::Yes);
    insert("");
}
