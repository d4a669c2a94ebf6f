/*
 * Shows the end of a solved level in a window that borrows the game's own guess row and gives it
 * back afterwards. SetDisplay picks one of three forms: a plain one that closes itself, the
 * progress through the chapter, or the chapter's reward. onEnable starts the celebration as a
 * routine, and both buttons and the timer end in Continue(). The row still belongs to
 * VorrowickController while it hangs under canvasOnTop, so onDisable has to return it. The
 * templates at the end build the window and the lighter popup.
 */
#include "games/word_guess/screens/level_complete.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "games/shared/letters/word_text.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/board/letter_buttons.h"
#include "games/word_guess/board/submitted_words.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/screens/game_screen.h"
#include "levels/definitions/definition_manager.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/emblem.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/game_screen_window.h"
#include "presentation/windows/dressing/window_transition.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/rewarded_video_ui.h"
#include "social/analytics/events.h"

#include <algorithm>

// Null without a controller or a row. borrowInputWord() and ReparentInputWord() leave that test to
// their callers.
static InputWord* word()
{
    const auto controller = VorrowickController::Instance();
    return controller ? controller->inputWord.get() : nullptr;
}

void VRKLevelComplete::onCreate()
{
    collectButton->clicked.add(*this, &VRKLevelComplete::OnCollectClicked);
    if (const auto controller = VorrowickController::Instance())
        if (auto* screen = controller->gameScreen())
            continueButton->wordTextMessage = screen->GetWordTextMessage();
}

// ------------------------------------------------------------------------------------------------- content

void VRKLevelComplete::AdjustUIScaling()
{
    const auto* ads = AdsUIController::Instance();
    const float height =
        ads && ads->BannerAdsAllowed() && ads->BannerLayout ? ads->BannerLayout->minimum.y : 0;
    auto& container = overallSizeContainer->transform();
    container.setOffsets({container.offsetMin().x, height}, container.offsetMax());
    // A banner 192 high gives 1 - 192 / 1920 = 0.9. The scale is set outright, not multiplied, so
    // repeated calls do not shrink the titles further.
    titleObjectsRoot->transform().setScale(height > 0 ? 1 - height / 1920 : 1);
}

// Needs a row, which SetDisplay checks first. Keeping the world place lets the row change parents
// without a jump on the screen; the confetti is then centred on it in x and y but keeps its own
// depth.
void VRKLevelComplete::borrowInputWord()
{
    InputWord& solved = *word();
    solved.object().setParent(&canvasOnTop->object(), Keep::World);
    solved.object().moveToFront();
    const Vec3 place = solved.transform().position();
    particles->transform().setPosition({place.x, place.y, particles->transform().position().z});
    // Copied into the handlers, so a tapped letter still defines the solved word after the
    // controller has gone on to another.
    const std::string answer = VorrowickController::Instance()->RequiredWord();
    for (const auto& tile : solved.tiles())
        tile->button->clicked.assign(
            *this, [answer] { LVDefinitionManager::Instance()->displayDefinition(answer, true); });
}

// A negative chapter number asks for the plain form, whatever the other two arguments say. With
// (3, 0.4, false) the level group shows chapter 3 and 40%; with (3, 1, true) the chapter group
// shows the reward and no percentage.
void VRKLevelComplete::SetDisplay(int chapterNumber, float chapterProgress, bool isLastLevelInChapter)
{
    const bool plain = chapterNumber < 0;
    AdjustUIScaling();
    if (word()) borrowInputWord();
    // Tweens left from an earlier showing are stopped before the alpha is set, or they would go on
    // writing over the zero that the new fade starts from.
    for (CanvasGroup* group : {titleCanvasGroup.get(), chapterProgressCanvasGroup.get()}) {
        stopTweens(*group);
        group->setAlpha(0);
    }
    stopTweens(*titleScaleCenter);
    titleScaleCenter->transform().setScale(0.9f);
    // With the default delay the title fades in from 0.8 to 1.3 seconds, and the progress follows
    // 0.2 seconds later. OutBack takes the scale slightly past 1 before it settles.
    fadeTo(*titleCanvasGroup, 1, 0.5f).delay(titleShowDelay);
    scaleTo(*titleScaleCenter, 1, 0.4f).ease(Ease::OutBack).delay(titleShowDelay);
    raysAndGraphicsGroup->setActive(!plain);
    levelGroup->setActive(!plain && !isLastLevelInChapter);
    levelTitle->object().setActive(!plain && !isLastLevelInChapter);
    chapterGroup->setActive(!plain && isLastLevelInChapter);
    chapterTitle->object().setActive(!plain && isLastLevelInChapter);
    // Called in the other two forms as well, because it also puts away an offer left from an
    // earlier showing.
    offerVideo(!plain && !isLastLevelInChapter);
    if (plain) {
        playSound(LVAudioDefinition::GeneralClip::LevelComplete);
        // Both groups that hold a button are inactive in this form, so the window has to close
        // itself.
        callLater(3, [this] { Continue(); });
        return;
    }
    fadeTo(*chapterProgressCanvasGroup, 1, 0.5f).delay(titleShowDelay + 0.2f);
    if (isLastLevelInChapter) {
        const GameEcon& economy = App::getGameEcon();
        if (CoinRewardGroup) CoinRewardGroup->setActive(true);
        // The amount is only displayed: the collect button goes to Continue(), which adds no
        // coins.
        chapterCompleteRewardText->setText(
            formatted(economy.ChapterClearedReward(), economy.numberFormatInt));
        playSound(LVAudioDefinition::GeneralClip::ChapterComplete);
        return;
    }
    currentChapterText->setText(
        formatText(Localization::Localize("chapter_#_upper", "CHAPTER {0}"), chapterNumber));
    chapterProgressText->setText(formatted(chapterProgress * 100, "n0") + "%");
    chapterProgressSlider->setValue(chapterProgress);
    playSound(LVAudioDefinition::GeneralClip::LevelComplete);
}

void VRKLevelComplete::offerVideo(bool possible)
{
    auto* ads = AdsUIController::Instance();
    // The question is put for the level before the player's present one: at level 8 it asks about
    // 7.
    const bool offered =
        possible && ads &&
        ads->CanShowPostLevelRewardedVideo(App::getBehavior().metaGameBehavior().PlayerLevel() - 1);
    rewardedVideoUI->SetUp(); // whatever it showed when the window was last closed
    postLevelRewardedButton->setActive(offered);
    if (!offered) return;
    rewardedVideoUI->InitWithTag(rewarded_level_complete, Events::AD_SEEN_REW_VID_PL);
    rewardedVideoUI->completeCallback = [this] { postLevelRewardedButton->setActive(false); };
    ads->SawPostLevelOffer();
}

// ---------------------------------------------------------------------------------------- coming and going

void VRKLevelComplete::onEnable() { startRoutine(celebrate()); }

// Runs over two frames: the letters are marked correct in the first, and the row grows, glows and
// gets its confetti in the next. isShowing turns true only at the end, so it stays false where
// there is no row.
Routine VRKLevelComplete::celebrate()
{
    InputWord* solved = word();
    if (!solved) co_return; // in the gallery
    solved->SetAllLettersAsCorrect();
    co_await nextFrame();
    solved->EnlargeUI(true);
    solved->PlayBackgroundGlow();
    particles->play();
    isShowing = true;
}

// Does not touch the row. That is left to onDisable, so the row also goes back when the window is
// disabled in some other way.
void VRKLevelComplete::Continue()
{
    isShowing = false;
    CloseWindow();
}

void VRKLevelComplete::CloseWindow() { FBGWindow::CloseWindow(object()); }

void VRKLevelComplete::onDisable()
{
    if (!isQuitting && word()) ReparentInputWord();
}

// Undoes borrowInputWord() and the enlargement: the scale and local position are reset after the
// change of parent, because they count relative to the new one. The finished board is then hidden
// along with the row.
void VRKLevelComplete::ReparentInputWord()
{
    const auto controller = VorrowickController::Instance();
    InputWord& solved = *controller->inputWord;
    if (!solved.originalParent) return; // the whole scene goes
    solved.object().setParent(solved.originalParent.get(), Keep::Local);
    solved.transform().setScale(1);
    solved.transform().setLocalPosition({});
    solved.SetVisible(false);
    controller->submittedWords->SetVisible(false);
    controller->inputLetterButtons->SetVisible(false);
}

// --------------------------------------------------------------------------------------------------- popup

void LevelCompletePopup_Vorrowick::SetDisplay(bool display, bool animate, bool force,
                                              bool isLastLevelInChapter)
{
    // The titles are chosen only when showing, so a popup on its way out keeps the one it has.
    SetDisplay(display, animate, force);
    if (display) showTitles(isLastLevelInChapter);
}

// ------------------------------------------------------------------------------------------------ template

static Image& addTitle(SceneObject& parent, const Words& words)
{
    Image& plate = addPicture(parent, "panel/title", {middle, {}, {800, 150}});
    addLevelEmblem(plate.object(), 320, {middle, {0, 240}, {}});
    Text& title = addWords(plate.object(), words, 72, palette().on);
    title.transform().fillParent(40, 10, 40, 10);
    return plate;
}

static void build(SceneObject& window, VRKLevelComplete& complete)
{
    window.add<GameScreenWindow>();
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::EXCLUSIVE;
    SceneObject& all = addFilling(window, "Content");
    complete.overallSizeContainer = all;
    SceneObject& root = addFilling(all, "Titles");
    complete.titleObjectsRoot = root;

    SceneObject& rays = addArea(root, "Rays", {middle, {0, -66}, {}});
    complete.raysAndGraphicsGroup = rays;
    // Twelve rays 30 degrees apart close the circle: the last stands at 330.
    for (int i = 0; i < 12; i++) {
        Image& ray = addPicture(rays, "fx/ray", {bottom, {}, {190, 760}});
        ray.transform().setAngle(float(i) * 30);
        ray.setColor(palette().glow.withAlpha(0.22f));
        ray.takesInput = false;
    }
    rotateBy(rays, 360, 60).ease(Ease::Linear).loops(-1, Repeat::Onwards);

    SceneObject& title = addArea(root, "Title", {middle, {0, 330}, {900, 200}});
    complete.titleCanvasGroup = title.add<CanvasGroup>();
    complete.titleScaleCenter = title;
    complete.levelTitle = addTitle(title, {"level_complete_upper", "LEVEL COMPLETE"});
    complete.chapterTitle = addTitle(title, {"chapter_complete_upper", "CHAPTER COMPLETE"});

    SceneObject& progress = addArea(root, "Progress", {middle, {0, -460}, {760, 460}});
    complete.chapterProgressCanvasGroup = progress.add<CanvasGroup>();
    SceneObject& level = addFilling(progress, "Level");
    complete.levelGroup = level;
    complete.currentChapterText = addWords(level, "", 54, palette().onHills, {top, {0, -20}, {700, 76}});
    complete.chapterProgressSlider = addProgressBar(level, {top, {0, -112}, {640, 48}});
    complete.chapterProgressText = addWords(level, "", 54, palette().onHills, {top, {0, -174}, {700, 76}});
    SceneObject& video = addArea(level, "Video", {top, {0, -270}, {520, 130}});
    complete.postLevelRewardedButton = video;
    KitButton& next = addButton(level, {"continue_upper", "CONTINUE"}, ButtonKind::Primary,
                                {bottom, {0, -140}, {580, 150}});
    auto& leadsOn = next.object().add<VRKContinueButton>();
    leadsOn.HideCompletePopup = [&complete] { complete.OnContinueButtonClick(); };
    complete.continueButton = leadsOn;

    SceneObject& chapter = addFilling(progress, "Chapter");
    complete.chapterGroup = chapter;
    SceneObject& coins = addArea(chapter, "Reward", {top, {0, -20}, {600, 220}});
    complete.CoinRewardGroup = coins;
    addPicture(coins, "picture/coins", {middle, {-130, 0}, {220, 220}}).takesInput = false;
    complete.chapterCompleteRewardText =
        addWords(coins, "", 110, palette().onHills, {middle, {130, 0}, {260, 150}});
    complete.collectButton = addButton(chapter, {"collect_upper", "COLLECT"}, ButtonKind::Primary,
                                       {bottom, {0, -140}, {580, 150}});

    // A sibling of Content, added after it. The row and confetti therefore stay outside the
    // container and the titles root, and AdjustUIScaling() neither shifts nor shrinks them for a
    // banner.
    SceneObject& above = addFilling(window, "Word");
    complete.canvasOnTop = above.add<Canvas>();
    complete.particles = addConfetti(above);
    // celebrate() starts it, once borrowInputWord() has had the chance to place it.
    complete.particles->playsAtCreation = false;
    complete.rewardedVideoUI = addRewardedVideoUI(video, window);
}
static const WindowTemplate<VRKLevelComplete> completeWindow{build};

static void buildPopup(SceneObject& root)
{
    root.transform().fillParent();
    fillTitlesPopup(root.add<LevelCompletePopup_Vorrowick>(), {middle, {0, 177}, {960, 300}},
                    {middle, {0, -120}, {540, 140}});
}
static const Template popup{"game/Vorrowick/ui/LevelCompletePopup_Vorrowick", buildPopup};
