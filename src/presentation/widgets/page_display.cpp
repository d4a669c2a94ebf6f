/*
 * Shows one page of a list and hides the rest. The arrows, the dots and the refresh at enabling
 * all end in SetPage, which clamps the index, switches the pages and then sets which dots and
 * arrows can be pressed. The dots are copied from a template, one for each page, by whichever
 * comes first: creation or a call of SetPage.
 */
#include "presentation/widgets/page_display.h"

#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "presentation/kit/pieces.h"

#include <algorithm>

void UGUIPageDisplay::onCreate()
{
    button_left->clicked.add(*this, &UGUIPageDisplay::PageLeft);
    button_right->clicked.add(*this, &UGUIPageDisplay::PageRight);
    CreatePageDots();
}

void UGUIPageDisplay::CreatePageDots()
{
    // SetPage calls this too, so dots that exist are kept instead of doubled.
    if (!pageDots.empty()) return;
    // Hidden so that onEnable finds it inactive and starts showDots, which brings it back and lays
    // it out.
    dotControlGroup->setActive(false);
    const Template* dot = Template::find(pageDotTemplate);
    for (size_t i = 0; dot && i < pages.size(); i++) {
        auto* button = dot->copy(dotGridTransform.get()).get<Button>();
        button->clicked.add(*this, [this, i] { SetPage(static_cast<int>(i)); });
        pageDots.push_back(button);
    }
}

void UGUIPageDisplay::onEnable()
{
    // Forced, because the index already starts at 0 and SetPage would otherwise return before it
    // hides the other pages.
    if (refreshOnEnable) SetPage(0, true);
    if (!dotControlGroup->active()) startRoutine(showDots());
}

Routine UGUIPageDisplay::showDots()
{
    dotControlGroup->setActive(true);
    co_await endOfFrame();
    layOutNow(*dotControlGroup);
}

void UGUIPageDisplay::SetPage(int index, bool force)
{
    CreatePageDots();
    const int last = static_cast<int>(pages.size()) - 1;
    // With three pages, 5 becomes 2 and -1 becomes 0. Without pages, last is -1 and the index 0,
    // which leaves both arrows off.
    index = std::clamp(index, 0, std::max(last, 0));
    if (index == currentPageIndex && !force) return;
    currentPageIndex = index;
    for (int i = 0; i <= last; i++) pages[static_cast<size_t>(i)]->setActive(i == index);
    for (size_t i = 0; i < pageDots.size(); i++) pageDots[i]->setInteractable(static_cast<int>(i) != index);
    button_left->setInteractable(index > 0);
    button_right->setInteractable(index < last);
}

// A dot can't be pressed while its page shows; that is also its mark.
static void buildDot(SceneObject& dot)
{
    dot.transform().setSize({40, 40});
    Image& image = dot.add<Image>();
    image.setPicture(skin("shape/circle"));
    image.inputMargins = {12, 30, 12, 30};
    auto& button = dot.add<Button>();
    const Color rest = palette().ink.withAlpha(0.25f);
    button.colors = {rest, rest, palette().accentShade, palette().accent};
}
static const Template pageDot{"game/shared/ui/parts/PageDot", buildDot};
