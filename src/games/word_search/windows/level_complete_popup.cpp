#include "games/word_search/windows/level_complete_popup.h"

#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "games/shared/letters/character_grid_item.h"
#include "games/shared/letters/word_text.h"
#include "games/word_search/levels/level_info.h"
#include "games/word_search/levels/tdb_data_parser.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/buttons.h"
#include "presentation/localization/localization.h"
#include "presentation/motion/counted_bar.h"
#include "presentation/motion/moving.h"

#include <algorithm>

namespace WordSearch {

void LevelCompletePopup::Show(bool animate, const LevelInfo& level)
{
    if (IsDisplayed())
        return;
    SetDisplay(true, animate, false);
    auto levels = TDBDataParser::Instance();
    const int chapter = level.chapter, inChapter = levels->GetNumLevelsPerChapter(chapter);
    const bool last = level.levelIndex == levels->GetLastLevelInChapter(chapter);
    const float share = std::clamp(float(level.levelInChapter) / float(std::max(inChapter, 1)), 0.f, 1.f);
    progress->target = float(inChapter);
    progress->setCurrent(float(level.levelInChapter));
    stopTweens(*progressCanvasGroup);
    progressCanvasGroup->setAlpha(0);
    if (!last)
        fadeTo(*progressCanvasGroup, 1, 0.5f).delay(0.5f);
    text_progress->setText(formatText(Localization::Localize("chapter_#_#_pct_upper", "CHAPTER {0} - {1}%"),
                                      formatted(chapter), formatted(share * 100)));
    (last ? chapterText : levelText)->Play(-1);
    (last ? levelText : chapterText)->object().setActive(false);
    completeText->Play(-1);
    showing = true;
    playSound(LVAudioDefinition::GeneralClip::LevelComplete);
}

void LevelCompletePopup::Continue()
{
    if (!showing)
        return;
    showing = false;
    stopTweens(*progressCanvasGroup);
    fadeTo(*progressCanvasGroup, 0, 0.3f);
    for (const auto& title : {levelText, chapterText, completeText})
        if (title->object().active())
            title->Hide();
    startRoutine(hideWithTitle());
}

Routine LevelCompletePopup::hideWithTitle()
{
    while (completeText->isShowing())
        co_await nextFrame();
    SetDisplay(false, true, false);
}

static GridItemAnimation& addTitle(SceneObject& panel, const char* key, const char* english, float y)
{
    const std::string word = Localization::Localize(key, english);
    return addLetterTitle(panel, word, std::min(110.f, 900 / float(letterCount(word)) - 6), {0, y});
}

LevelCompletePopup& addLevelCompletePopup(SceneObject& screen, WordTextMessage& message)
{
    SceneObject& root = addFilling(screen, "Level Complete");
    auto& popup = root.add<LevelCompletePopup>();
    popup.canvasGroup = root.add<CanvasGroup>();
    SceneObject& panel = addFilling(root, "Panel");
    popup.uiContainer = panel;
    // The board stays in sight between the titles and what leads on.
    popup.levelText = addTitle(panel, "level_upper", "LEVEL", 654);
    popup.chapterText = addTitle(panel, "chapter_upper", "CHAPTER", 654);
    popup.completeText = addTitle(panel, "complete_upper", "COMPLETE", 488);

    SceneObject& chapter = addArea(panel, "Progress", {bottom, {0, 212}, {640, 112}});
    popup.progressCanvasGroup = chapter.add<CanvasGroup>();
    popup.progress = addCountedBar(chapter, {bottom, {}, {640, 44}});
    popup.text_progress = addWords(chapter, "", 44, palette().onHills, {top, {}, {640, 56}});

    KitButton& button = addButton(panel, {"continue_upper", "CONTINUE"}, ButtonKind::Primary, {bottom, {0, 56}, {540, 140}});
    button.object().setName("Continue");
    auto& next = button.object().add<WSContinueButton>();
    next.HideCompletePopup = [&popup] { popup.OnContinueButtonClick(); };
    next.wordTextMessage = message;
    popup.continueButton = next;
    root.setActive(false);
    return popup;
}

} // namespace WordSearch
