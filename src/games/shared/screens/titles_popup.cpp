/*
 * Builds the titles from letter tiles, plays the pair that fits and closes the popup once they
 * have gone. showTitles starts a round and sets `isShowing`; Continue ends it, whether a tap or
 * the button's timer calls it, and hideWithTitle fades the panel last.
 */
#include "games/shared/screens/titles_popup.h"

#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/scene/template.h"
#include "games/shared/letters/character_grid_item.h"
#include "presentation/kit/buttons.h"
#include "presentation/localization/localization.h"

#include <algorithm>

namespace WordSearch {

void TitlesPopup::spellTitles()
{
    const std::string level = Localization::Localize("level_upper", "LEVEL"),
                      chapter = Localization::Localize("chapter_upper", "CHAPTER"),
                      complete = Localization::Localize("complete_upper", "COMPLETE");
    // The titles are kept while their words stay the same; a change of language builds all three
    // anew.
    if (spelled == level + chapter + complete) return;
    spelled = level + chapter + complete;
    const auto spell = [this](Ref<GridItemAnimation>& title, const std::string& word, float y) {
        if (title) title->object().destroy();
        // A word gets about 900 units, less 6 per letter, and no cell exceeds 110: "COMPLETE" with
        // 8 letters gets 112.5 - 6 = 106.5, while "LEVEL" with 5 would get 174 and is held to 110.
        const float cell = std::min(110.f, 900 / float(letterCount(word)) - 6);
        buildTogether([&] { title = addLetterTitle(*titles, word, cell, {0, y}); });
    };
    // Both first words take the same place, since showTitles switches one of them off.
    spell(levelText, level, 83);
    spell(chapterText, chapter, 83);
    spell(completeText, complete, -83);
}

void TitlesPopup::showTitles(bool lastLevelInChapter)
{
    spellTitles();
    (lastLevelInChapter ? levelText : chapterText)->object().setActive(false);
    (lastLevelInChapter ? chapterText : levelText)->Play(-1);
    completeText->Play(-1);
    isShowing = true;
}

void TitlesPopup::Continue()
{
    // Only the first call in a round gets past this, so a tap and the timer together do no harm.
    if (!std::exchange(isShowing, false)) return;
    for (const auto& title : {levelText, chapterText, completeText})
        if (title->object().active()) title->Hide();
    // The panel waits for completeText alone, as that title plays in either case.
    startRoutine(hideWithTitle());
}

Routine TitlesPopup::hideWithTitle()
{
    while (completeText->isShowing()) co_await nextFrame();
    Hide(true);
}

void fillTitlesPopup(TitlesPopup& popup, Place titles, Place button)
{
    popup.canvasGroup = popup.object().add<CanvasGroup>();
    SceneObject& panel = addFilling(popup.object(), "Panel");
    // SetDisplay scales this inner panel, while the canvas group that fades sits on the popup
    // itself.
    popup.uiContainer = panel;
    popup.titles = addArea(panel, "Titles", titles);
    SceneObject& next =
        addButton(panel, {"continue_upper", "CONTINUE"}, ButtonKind::Primary, button).object();
    next.setName("Continue");
    popup.continueButton = next.add<ContinueButton>();
    popup.continueButton->HideCompletePopup = [&popup] { popup.OnContinueButtonClick(); };
}

}
