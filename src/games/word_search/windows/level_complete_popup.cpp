#include "games/word_search/windows/level_complete_popup.h"

#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "games/shared/letters/word_text.h"
#include "games/word_search/levels/level_info.h"
#include "games/word_search/levels/tdb_data_parser.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/localization/localization.h"
#include "presentation/motion/counted_bar.h"
#include "presentation/motion/moving.h"

#include <algorithm>

namespace WordSearch {

void LevelCompletePopup::Show(bool animate, const LevelInfo& level)
{
    if (IsDisplayed()) return;
    SetDisplay(true, animate, false);
    auto levels = TDBDataParser::Instance();
    const int chapter = level.chapter, inChapter = levels->GetNumLevelsPerChapter(chapter);
    const bool last = level.levelIndex == levels->GetLastLevelInChapter(chapter);
    const float share = std::clamp(float(level.levelInChapter) / float(std::max(inChapter, 1)), 0.f, 1.f);
    progress->target = float(inChapter);
    progress->setCurrent(float(level.levelInChapter));
    stopTweens(*progressCanvasGroup);
    progressCanvasGroup->setAlpha(0);
    if (!last) fadeTo(*progressCanvasGroup, 1, 0.5f).delay(0.5f);
    text_progress->setText(formatText(Localization::Localize("chapter_#_#_pct_upper", "CHAPTER {0} - {1}%"),
                                      formatted(chapter), formatted(share * 100)));
    showTitles(last);
    playSound(LVAudioDefinition::GeneralClip::LevelComplete);
}

void LevelCompletePopup::Continue()
{
    stopTweens(*progressCanvasGroup);
    fadeTo(*progressCanvasGroup, 0, 0.3f);
    TitlesPopup::Continue();
}

LevelCompletePopup& addLevelCompletePopup(SceneObject& screen, WordTextMessage& message)
{
    SceneObject& root = addFilling(screen, "Level Complete");
    auto& popup = root.add<LevelCompletePopup>();
    // The board stays in sight between the titles and what leads on.
    fillTitlesPopup(popup, {top, {0, -256}, {960, 300}}, {bottom, {0, 40}, {540, 140}});
    WSContinueButton& next = *popup.continueButton;
    next.wordTextMessage = message;

    SceneObject& chapter = addArea(*popup.uiContainer, "Progress", {bottom, {0, 200}, {640, 100}});
    popup.progressCanvasGroup = chapter.add<CanvasGroup>();
    popup.progress = addCountedBar(chapter, {bottom, {}, {640, 40}});
    popup.text_progress = addWords(chapter, "", 44, palette().onHills, {top, {}, {640, 56}});

    root.setActive(false);
    return popup;
}

} // namespace WordSearch
