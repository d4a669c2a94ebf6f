/*
 * Shows one word of the list and strikes it out once found. SetWordFound either sets the struck
 * look at once or runs celebrate, which ends in the same look. Rows are reused, so Reset and
 * SetWordFound(false, false) together clear the old state before fit measures the new text.
 */
#include "games/word_search/board/word_list_item.h"

#include "engine/motion/fades.h"
#include "engine/scene/time.h"
#include "engine/ui/layout.h"
#include "games/shared/themes/apply_ws_color_theme.h"
#include "presentation/kit/pieces.h"

#include <algorithm>

namespace WordSearch {

void WordListItem::Reset() { wordText->setAlpha(1); }

void WordListItem::fit()
{
    // Leaves 18 spare on both sides and makes the height 1.2 times the font size. The layout reads
    // the preferred size; the row's own size serves where no layout runs, as in the sequential
    // list.
    const Vec2 size{wordText->preferredWidth() + 36, wordText->fontSize() * 1.2f};
    object().get<LayoutEntry>()->preferred = size;
    transform().setSize(size);
}

void WordListItem::SetWordFound(bool state, bool animate)
{
    foundIndicator->object().setActive(state);
    if (!state) return;
    if (animate) {
        // Emptied before the routine's first wait, or a line left full would show meanwhile.
        foundIndicator->setFillAmount(0);
        startRoutine(celebrate());
        return;
    }
    foundIndicator->setFillAmount(1);
    wordText->setAlpha(fadeTextAlpha);
    wordBackground->setAlpha(fadeBgAlpha);
}

Routine WordListItem::celebrate()
{
    co_await seconds(0.2f);
    // Kept before the theme tints the text, since this colour has to come back.
    const Color color = wordText->color();
    const auto* theme = WSColorTheme::currentColorTheme();
    if (theme)
        colorTo(*wordText,
                theme->GetPanelColor(WSColorTheme::ColorThemeSettings::Panel1,
                                     WSColorTheme::PanelCategory::Accent),
                0.2f);
    co_await punchScale(wordText->object(), {0.15f, 0.15f, 0.15f}, 0.4f, 0, 0);
    colorTo(*wordText, color.withAlpha(fadeTextAlpha), 0.4f);
    fadeTo(*wordBackground, fadeBgAlpha, 0.4f);
    for (float fill = 0; fill < 1;) {
        // The line takes 0.7 seconds: a frame of 0.07 adds a tenth. Capping at 1 ends the loop on
        // a full line.
        fill = std::min(fill + Time::delta() / 0.7f, 1.f);
        foundIndicator->setFillAmount(fill);
        co_await nextFrame();
    }
}

WordListItem& addWordListItem(SceneObject& list)
{
    SceneObject& row = addArea(list, "Word", {middle, {}, {200, 70}});
    row.add<LayoutEntry>();
    auto& item = row.add<WordListItem>();
    item.wordBackground = addPicture(row, "shape/pill");
    item.wordBackground->transform().fillParent(0, 3, 0, 0);
    item.wordBackground->setColor(lerp(palette().card, palette().ink, 0.2f).withAlpha(0));
    item.wordBackground->takesInput = false;
    item.wordText = addWords(row, "", 52);
    item.wordText->setFont("letter");
    item.wordText->setBestFit(false);
    item.wordText->setWrapping(false);
    item.wordText->takesInput = false;
    item.wordText->transform().fillParent();
    item.wordText->object().add<ApplyWSColorThemeText>();
    item.foundIndicator = addPicture(row, "shape/square", {middle, {0, -2}, {}});
    item.foundIndicator->transform().setAnchors({0, 0.5f}, {1, 0.5f});
    item.foundIndicator->transform().setOffsets({8, -3}, {-8, 3});
    item.foundIndicator->setKind(Image::Kind::Filled);
    item.foundIndicator->setColor(palette().accent);
    item.foundIndicator->takesInput = false;
    return item;
}

} // namespace WordSearch
