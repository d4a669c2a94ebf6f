/*
 * Builds the panel of a window and the pieces that stack up in it. addCard gives the paper a
 * column layout that pads its children and grows with them. The row helpers read that padding back
 * through innerWidth and fix their own width with it, so a parent needs its size and layout before
 * anything is added. A list is a clipped window around a scrolling column, and addMessageCard
 * joins card, paragraph and buttons from the same helpers.
 */
#include "presentation/kit/card.h"

#include "engine/draw/canvas.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "presentation/localization/localized_labels.h"

namespace {
const float edge = 76; // from a card's edge to what lies on it

// The width left between the side paddings: a card of 860 gives 860 - 76 - 76 = 708. A parent
// without a layout gives its full width. The value is read at the time of the call, so pieces
// sized by it keep that number.
float innerWidth(const SceneObject& card)
{
    const auto* layout = card.get<Layout>();
    return card.transform().size().x - (layout ? layout->padding.left + layout->padding.right : 0);
}
}

Card addCard(SceneObject& parent, const Words& title, float width)
{
    Image& paper = addPicture(parent, "panel/card", {middle, {}, {width, 400}});
    SceneObject& card = paper.object();
    card.setName("Card");
    auto& rows = card.add<ColumnLayout>();
    // With a title the column starts lower, at 128, to clear the plate that hangs over the upper
    // edge.
    rows.padding = {edge, title.text.empty() ? edge : 128.f, edge, 84};
    rows.spacing = 42;
    rows.align = {0.5f, 1};
    card.add<FitContent>();

    // The title stays null on a card without one, so callers must check it before use.
    Card made{card, nullptr, nullptr};
    if (!title.text.empty()) {
        // The plate leaves 230 of the card's width free but stops at 620: a card of 860 gets 620,
        // one of 700 gets 470.
        Image& plate = addPicture(card, "panel/title", {top, {}, {std::min(width - 230, 620.f), 112}});
        // The middle of the plate, not its top, is held near the card's upper edge, so it
        // straddles the edge.
        plate.transform().setPivot(middle);
        plate.transform().setAnchoredPosition({0, 6});
        plate.object().setName("Title");
        // Without this the column would stack the plate as its first row.
        plate.object().add<LayoutEntry>().ignored = true;
        made.title = &addWords(plate.object(), title, 62, palette().on);
        made.title->transform().fillParent(38, 8, 38, 8);
        // Only a title with a key carries this component, hence the check.
        if (auto* label = made.title->object().get<UGUILocalizeText>()) label->isTitle = true;
    }
    // The button juts out by 34 at most, and by less on cards wider than 952: at 1000 it is 10,
    // and beyond 1020 it moves inwards.
    made.close =
        &addRoundButton(card, "close", {topRight, {std::min(34.f, (1020 - width) / 2), 34}, {100, 100}});
    made.close->object().setName("Close");
    made.close->object().add<LayoutEntry>().ignored = true;
    return made;
}

SceneObject& addRow(SceneObject& parent, float height, float spacing)
{
    SceneObject& row = addArea(parent, "Row", {middle, {}, {innerWidth(parent), height}});
    auto& layout = row.add<RowLayout>();
    layout.spacing = spacing;
    layout.align = middle;
    return row;
}

SceneObject& addGroup(SceneObject& parent, float spacing)
{
    SceneObject& group = addArea(parent, "Group", {middle, {}, {innerWidth(parent), 100}});
    auto& layout = group.add<ColumnLayout>();
    layout.spacing = spacing;
    layout.align = {0.5f, 1};
    group.add<FitContent>();
    return group;
}

void addGap(SceneObject& parent, float height, bool line)
{
    SceneObject& gap = addArea(parent, "Gap", {middle, {}, {innerWidth(parent), height}});
    if (line) addPicture(gap, "panel/divider", {middle, {}, {innerWidth(parent), 4}});
}

SceneObject& addWordsRow(SceneObject& parent, const Words& words)
{
    SceneObject& row = addArea(parent, words.text, {middle, {}, {innerWidth(parent), 92}});
    Text& text = addWords(row, words, 48);
    // The 180 kept free on the right is where addSwitchRow puts its switch.
    text.transform().fillParent(0, 0, 180, 0);
    text.setAlign(TextAlign::Left);
    return row;
}

Text& addValueRow(SceneObject& parent, const Words& words)
{
    const Vec2 size{innerWidth(parent), 48};
    SceneObject& row = addArea(parent, words.text, {middle, {}, size});
    const Color quiet = palette().ink.withAlpha(0.75f);
    Text& caption = addWords(row, words, 34, quiet, {leftEdge, {}, {size.x * 0.5f, size.y}});
    caption.setAlign(TextAlign::Left);
    // Starts empty; the caller fills in the returned text. Caption and value take half the row
    // each, so neither runs into the other.
    Text& value = addWords(row, "", 34, quiet, {rightEdge, {}, {size.x * 0.5f, size.y}});
    value.setAlign(TextAlign::Right);
    return value;
}

Text& addParagraph(SceneObject& parent, const Words& words, float height)
{
    Text& text = addWords(parent, words, height, {middle, {}, {innerWidth(parent), height}});
    // addWords makes text shrink into its place. Here the letters keep their size and the object
    // grows in height instead.
    text.setBestFit(false);
    text.object().add<FitContent>();
    return text;
}

SceneObject& addList(SceneObject& parent, Place place, float spacing)
{
    // Only a missing width is filled in; the height of the window must come from the caller.
    if (place.size.x == 0) place.size.x = innerWidth(parent);
    SceneObject& window = addArea(parent, "List", place);
    window.add<ClipRect>().margins = {-12, 0, -12, 0};
    // A clear ground, so that the gaps between the rows can be dragged too.
    window.add<Image>().setColor(Color::clear());

    SceneObject& rows = window.add("Content");
    // The content spans the window's width and hangs from its top, so it grows downwards as rows
    // are added. The height of 100 is just a start until FitContent sets it.
    rows.transform().setAnchors({0, 1}, {1, 1});
    rows.transform().setPivot(top);
    rows.transform().setOffsets({0, -100}, {0, 0});
    auto& layout = rows.add<ColumnLayout>();
    layout.spacing = spacing;
    layout.align = top;
    layout.padding = {0, 8, 0, 16};
    rows.add<FitContent>();
    window.add<ScrollView>().content = rows;
    // The rows are returned, not the window, so that what the caller adds scrolls. To move or hide
    // the whole list, take the parent of this object.
    return rows;
}

SceneObject& addListRow(SceneObject& list, float height)
{
    return addPicture(list, "panel/row", {middle, {}, {list.transform().size().x, height}}).object();
}

MessageCard addMessageCard(SceneObject& parent, const Words& title, const Words& message,
                           const std::vector<Words>& answers)
{
    MessageCard made{addCard(parent, title), nullptr, {}};
    made.message = &addParagraph(made.card, message, 48);
    addGap(made.card, 8);
    // The list of answers is still empty when the first button is made, which makes that one
    // Primary and those after it Secondary.
    for (const Words& answer : answers)
        made.answers.push_back(&addButton(
            made.card, answer, made.answers.empty() ? ButtonKind::Primary : ButtonKind::Secondary));
    return made;
}
