/*
 * Celebrates a finished level while the board stays in view. Show shrinks and lifts the board,
 * fills in the chapter's progress and brings up the titles; Continue fades the progress out, and
 * disabling the popup sends the board back. The board's resting place is kept in boardHome, which
 * both the lifting and the return rely on.
 */
#include "games/word_search/windows/level_complete_popup.h"

#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "games/shared/letters/word_text.h"
#include "games/word_search/rules/level_info.h"
#include "games/word_search/rules/tdb_data_parser.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/emblem.h"
#include "presentation/localization/localization.h"
#include "presentation/motion/counted_bar.h"
#include "presentation/motion/moving.h"

#include <algorithm>

namespace WordSearch {

void LevelCompletePopup::Show(bool animate, const LevelInfo& level)
{
    if (IsDisplayed()) return;
    SetDisplay(true, animate, false);
    // The home is stored only once. A later showing may find the board still on its way back, and
    // taking that place as home would make it creep upwards.
    if (!boardHome) boardHome = board->transform().anchoredPosition();
    scaleTo(*board, 0.56f, 0.4f).ease(Ease::InOutCubic);
    moveAnchoredTo(*board, *boardHome + Vec2{0, 200}, 0.4f).ease(Ease::InOutCubic);
    auto levels = TDBDataParser::Instance();
    const int chapter = level.chapter, inChapter = levels->GetNumLevelsPerChapter(chapter);
    const bool last = level.levelIndex == levels->GetLastLevelInChapter(chapter);
    // The divisor is at least 1, so a chapter without levels doesn't divide by zero. Level 5 of 20
    // gives 0.25, shown as 25.
    const float share = std::clamp(float(level.levelInChapter) / float(std::max(inChapter, 1)), 0.f, 1.f);
    progress->target = float(inChapter);
    progress->setCurrent(float(level.levelInChapter));
    // A fade still running from an earlier Continue would go on changing the alpha that is set
    // next.
    stopTweens(*progressCanvasGroup);
    progressCanvasGroup->setAlpha(0);
    // After the last level of a chapter the progress stays invisible.
    if (!last) fadeTo(*progressCanvasGroup, 1, 0.5f).delay(0.5f);
    text_progress->setText(formatText(Localization::Localize("chapter_#_#_pct_upper", "CHAPTER {0} - {1}%"),
                                      formatted(chapter), formatted(share * 100)));
    showTitles(last);
    playSound(LVAudioDefinition::GeneralClip::LevelComplete);
}

void LevelCompletePopup::Continue()
{
    // The fade-in starts half a second late, so without this a quick Continue could see the
    // progress come back.
    stopTweens(*progressCanvasGroup);
    fadeTo(*progressCanvasGroup, 0, 0.3f);
    TitlesPopup::Continue();
}

void LevelCompletePopup::onDisable()
{
    // The popup is switched off once when it is made, before any showing has stored a home.
    if (!board || !boardHome) return;
    stopMoves(*board);
    scaleTo(*board, 1, 0.3f);
    moveAnchoredTo(*board, *boardHome, 0.3f);
}

LevelCompletePopup& addLevelCompletePopup(SceneObject& screen, WordTextMessage& message)
{
    SceneObject& root = addFilling(screen, "Level Complete");
    auto& popup = root.add<LevelCompletePopup>();
    // The board stays in sight between the titles and what leads on.
    fillTitlesPopup(popup, {top, {0, -256}, {960, 300}}, {bottom, {0, 50}, {540, 140}});
    WSContinueButton& next = *popup.continueButton;
    next.wordTextMessage = message;

    addLevelEmblem(*popup.uiContainer, 290, {bottom, {0, 430}});
    SceneObject& chapter =
        addPicture(*popup.uiContainer, "panel/board", {bottom, {0, 262}, {720, 140}}).object();
    chapter.setName("Progress");
    popup.progressCanvasGroup = chapter.add<CanvasGroup>();
    popup.progress = addCountedBar(chapter, {bottom, {0, 16}, {620, 44}});
    popup.text_progress = addWords(chapter, "", 48, {top, {0, -6}, {620, 64}});

    root.setActive(false);
    return popup;
}

} // namespace WordSearch
