/*
 * Tells the player how much of the chapter is done after a level, then gives control back to the
 * game. The static template at the end ties `build`, which lays out the card and hands its parts
 * to the popup, to the class. `onCreate` fills in text and bar, `Init` starts the celebration, and
 * the continue button ends it all through `MainController`.
 */
#include "levels/windows/level_clear_popup.h"

#include "app/app.h"
#include "crossword/main_controller.h"
#include "engine/base/format.h"
#include "engine/draw/particles.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/editions/game_behavior.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/effects.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"
#include "social/ads.h"

#include <algorithm>

void LVLevelClearPopup::Init()
{
    if (completeAnimation) completeAnimation->play();
    playSound(LVAudioDefinition::GeneralClip::LevelComplete);
}

void LVLevelClearPopup::onCreate()
{
    // Set before the banner is refreshed, so that anything reading the flag during that call
    // already finds the popup up.
    shown = true;
    if (auto* ads = AdsUIController::Instance()) ads->ShowOrHideBanner();
    UpdateUI();
    Pointer::select(&object());

    // Past their packaged levels the Spanish ones are drawn at random from all chapters.
    const auto levels = MRLDataParser::Instance();
    const auto language = Localization::instance() ? Localization::instance()->currentLanguage() : "";
    const bool inChapter = App::getBehavior().metaGameBehavior().PlayerLevel() <= levels->MaxPredefinedLevels();
    // The group is hidden only when both hold: the player is past the packaged levels and the
    // language is Spanish.
    chapter_progress_group->setActive(inChapter || language != "es");
}

void LVLevelClearPopup::UpdateUI()
{
    const auto levels = MRLDataParser::Instance();
    const int first = levels->RecentChapterFirstLevel();
    // Both ends count, hence the + 1: for a chapter of levels 21 to 40, count is 20, and after
    // level 25 done is 5, which gives 25%.
    const int count = levels->RecentChapterLastLevel() - first + 1;
    const int done = levels->LevelJustCompleted() - first + 1;
    // An empty chapter gives 0 instead of a division by zero, and the clamp keeps the bar within
    // its range if the level lies outside the chapter.
    const float share = count > 0 ? std::clamp(static_cast<float>(done) / static_cast<float>(count), 0.f, 1.f) : 0;
    text_chapter->setText(Localization::Localize("chapter_upper", "CHAPTER") + " " +
                          toText(levels->RecentChapter() + 1));
    progress->setValue(share);
    text_progress->setText(formatted(share * 100, "##,##0") + "%");
}

void LVLevelClearPopup::OnClick_TapToContinue()
{
    object().destroy();
    if (auto* game = MainController::instance()) game->OnLevelClearClosed();
}

void LVLevelClearPopup::ClosePopup()
{
    FBGWindow::CloseWindow(object());
}

static void build(SceneObject& window, LVLevelClearPopup& popup)
{
    Card card = addLastingCard(window, {"level_clear_upper", "LEVEL CLEAR"});
    popup.levelClearParent = card.object;
    SceneObject& chapter = addGroup(card);
    popup.chapter_progress_group = chapter;
    popup.text_chapter = addWords(chapter, "", 60);
    popup.progress = addProgressBar(chapter);
    popup.text_progress = addWords(chapter, "", 44);
    addButton(card, {"continue_upper", "CONTINUE"}).clicked.add(popup, &LVLevelClearPopup::OnClick_TapToContinue);
    Particles& paper = addConfetti(window);
    // Held back here so that the confetti starts together with the sound, in `Init`.
    paper.playsAtCreation = false;
    popup.completeAnimation = paper;
}

static const WindowTemplate<LVLevelClearPopup> levelClear{
    build, [](LVLevelClearPopup& popup) { popup.completeAnimation->playsAtCreation = true; }};
