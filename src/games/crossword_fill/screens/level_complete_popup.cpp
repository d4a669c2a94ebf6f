/*
 * Shows the result of a solved level, with the chapter's progress and, after its last level, the
 * reward. Show resets all parts, writes the texts and builds one timeline, whose ending comes from
 * CreateEndFlowSequence: a continue button, or a change to the reward with a collect button.
 * Buttons stay locked until the timeline is complete. Collecting plays the coins and then closes
 * the popup the way continuing does. isShowing is true from Show until the closing fade has ended,
 * so callers can wait on it.
 */
#include "games/crossword_fill/screens/level_complete_popup.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "games/crossword_fill/board/cell.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/kit/card.h"
#include "presentation/localization/localization.h"

#include <cmath>

static Decimal reward() { return App::getGameEcon().ChapterClearedReward(); }

// A locked group also stops blocking input, so taps pass through it.
static void lock(CanvasGroup& group, bool locked) { group.interactable = group.blocksInput = !locked; }

void LevelCompletePopup_Halvorine::reset(bool chapterClear)
{
    mainGroup->object().setActive(true);
    mainGroup->setAlpha(1);
    // These start invisible and are faded in by the timeline, each at its own time.
    for (const auto& group : {levelClearGroup, rewardCanvasGroup, tapToContinue, collectGroup})
        group->setAlpha(0);
    progressCanvasGroup->setAlpha(1);
    lock(*tapToContinue, true);
    lock(*collectGroup, true);
    // Both buttons share one place, so this one stays off unless a chapter is cleared.
    collectGroup->object().setActive(false);
    hexRingImage->object().setActive(false);
    hexRingCanvasGroup->object().setActive(true);
    hexRingCanvasGroup->setAlpha(1);
    for (const auto& ring : hexRings) {
        // The chapter ending leaves the rings turned, so the angle has to be set back for the next
        // time.
        ring->transform().setAngle(0);
        ring->transform().setScale(0);
    }
    progressCanvasGroup->transform().setScale(0);
    // The credits already include the reward, so the counter starts without it: with 500 credits
    // and a reward of 50 it shows 450.
    coinAnimation->Set(App::Player()->credits() - (chapterClear ? reward() : Decimal()));
}

void LevelCompletePopup_Halvorine::Show(int level, int chapter, int firstLevelInChapter,
                                        int lastLevelInChapter)
{
    // Finishes a timeline that is still running. This must come before reset, since its end
    // unlocks a button that reset then locks again.
    introSeq.complete();
    const bool chapterClear = level == lastLevelInChapter;
    // Both ends count, so the last level must not lie before the first. For levels 11 to 15, level
    // 13 moves the bar from 2/5 to 3/5 and the text says 60; level 15 fills it.
    const float count = float(lastLevelInChapter - firstLevelInChapter + 1);
    const float before = float(level - firstLevelInChapter) / count,
                after = float(level - firstLevelInChapter + 1) / count;
    reset(chapterClear);
    progressBar->setValue(before);
    titleText->setText(chapterClear ? Localization::Localize("chapter_clear_upper", "CHAPTER CLEAR")
                                    : Localization::Localize("level_clear_upper", "LEVEL CLEAR"));
    chapterNumber->setText(
        formatText(Localization::Localize("chapter_#_upper", chapterNumberFormat), chapter));
    // In a chapter of eight levels, the first gives 12.5 and is shown as 12, the third gives 37.5
    // and is shown as 38.
    chapterProgress->setText(
        formatText(chapterProgressFormat, int(std::nearbyint(after * 100)))); // halves to the even neighbour
    rewardAmount->setText("+" + formatted(reward(), App::getGameEcon().numberFormatInt));

    Sequence show(*this);
    show.insert(0, fadeTo(*levelClearGroup, 1, fadeDuration));
    // The rings start a tenth of a second apart, once the title has faded in, and the card follows
    // a tenth after the last ring.
    float t = fadeDuration;
    for (const auto& ring : hexRings)
        show.insert(t += 0.1f, scaleTo(ring->object(), 1, 0.85f).ease(Ease::OutBack));
    show.insert(t += 0.1f, scaleTo(progressCanvasGroup->object(), 1, 0.85f).ease(Ease::OutBack));
    ProgressBar& bar = *progressBar;
    // Starts a second after the card begins to grow, which takes 0.85 seconds, so the bar moves on
    // a card at full size.
    show.insert(t + 1, tweenFloat(
                           bar, [&bar] { return bar.value(); }, [&bar](float now) { bar.setValue(now); },
                           after, progressAnimationDuration)
                           .ease(Ease::OutCubic));
    // Appended, so its own times count from the end of everything above.
    show.append(CreateEndFlowSequence(chapterClear));
    // Kept so that the next Show can complete it.
    introSeq = show;
    isShowing = true;
}

Sequence LevelCompletePopup_Halvorine::CreateEndFlowSequence(bool chapterClear)
{
    Sequence flow(*this);
    float t = 0;
    if (!chapterClear) {
        const auto punch = [](SceneObject& object) {
            return punchScale(object, {-0.05f, -0.05f, 1}, 0.65f, 1, 1);
        };
        // With six rings the punches start at 0.1 to 0.6 seconds, the card's at 0.7 and the
        // button's fade at 0.8. The button is unlocked when all of them are done.
        for (const auto& ring : hexRings) flow.insert(t += 0.1f, punch(ring->object()));
        flow.insert(t += 0.1f, punch(progressCanvasGroup->object()));
        flow.insert(t + 0.1f, fadeTo(*tapToContinue, 1, fadeDuration));
        flow.onComplete([this] { lock(*tapToContinue, false); });
        return flow;
    }
    // This happens while the timeline is built, not when it is played. The button is still
    // invisible and locked then.
    collectGroup->object().setActive(true);
    flow.insert(0, fadeTo(*progressCanvasGroup, 0, fadeDuration));
    // Begins halfway through the card's fade, so the two cards blend into each other in the same
    // place.
    flow.insert(fadeDuration * 0.5f, fadeTo(*rewardCanvasGroup, 1, fadeDuration));
    for (const auto& ring : hexRings)
        flow.insert(t += 0.1f, rotateTo(ring->object(), -60, 0.65f, true).ease(Ease::InOutSine));
    flow.insert(t + 0.1f, fadeTo(*collectGroup, 1, fadeDuration));
    flow.onComplete([this] { lock(*collectGroup, false); });
    return flow;
}

void LevelCompletePopup_Halvorine::OnContinueButtonClick()
{
    // Locked first, so a second tap can't start another fade.
    lock(*tapToContinue, true);
    fadeTo(*mainGroup, 0, 0.25f).onComplete([this] {
        mainGroup->object().setActive(false);
        isShowing = false;
    });
}

void LevelCompletePopup_Halvorine::OnCollectButtonClick()
{
    // The collect button closes the popup by way of the coins: their end calls the continue
    // handler, which does the fading.
    lock(*collectGroup, true);
    coinAnimation->OnCompleteCallback = [this] { OnContinueButtonClick(); };
    coinAnimation->Play(App::Player()->credits() - reward(), App::Player()->credits());
}

// --------------------------------------------------------------------------------------------------- looks

LevelCompletePopup_Halvorine& addLevelCompletePopup(SceneObject& screen)
{
    // The popup sits on the root, which stays active; what is hidden and shown is the panel below
    // it.
    SceneObject& root = addFilling(screen, "Level Complete");
    auto& popup = root.add<LevelCompletePopup_Halvorine>();
    SceneObject& panel = addFilling(root, "Panel");
    const auto addGroup = [&](const char* name, Place place) -> CanvasGroup& {
        return addArea(panel, name, place).add<CanvasGroup>();
    };
    popup.mainGroup = panel.add<CanvasGroup>();

    popup.hexRingCanvasGroup = addGroup("Rings", {middle, {0, 40}, {900, 900}});
    for (int i = 0; i < 6; i++) {
        // The angle is in radians, a sixth of a turn for each ring. Sine gives x and cosine y, so
        // ring 0 is at the top (0, 290) and ring 1 at about (251, 145), going clockwise.
        const float angle = float(i) * 1.0471976f;
        Image& ring = addPicture(popup.hexRingCanvasGroup->object(), "shape/hexagon",
                                 {middle, Vec2{std::sin(angle), std::cos(angle)} * 290, {330, 330}});
        // The colour blend runs 0, 0.5, 1 and then repeats, so opposite rings have the same
        // colour.
        ring.setColor(lerp(palette().accent, palette().glow, float(i % 3) / 2).withAlpha(0.42f));
        ring.takesInput = false;
        popup.hexRings.emplace_back(ring);
    }
    popup.hexRingImage =
        addPicture(popup.hexRingCanvasGroup->object(), "shape/hexagon", {middle, {}, {900, 900}});

    popup.levelClearGroup = addGroup("Title", {middle, {0, 620}, {1000, 160}});
    Image& plate = addPicture(popup.levelClearGroup->object(), "panel/title", {middle, {}, {760, 140}});
    popup.titleText = addWords(plate.object(), "", 68, palette().on, {middle, {}, {680, 110}});

    popup.progressCanvasGroup = addGroup("Progress", {middle, {0, 40}, {640, 400}});
    SceneObject& progress = popup.progressCanvasGroup->object();
    addPicture(progress, "panel/card").transform().fillParent();
    popup.chapterNumber = addWords(progress, "", 60, {top, {0, -50}, {560, 80}});
    popup.progressBar = addProgressBar(progress, {middle, {0, -12}, {500, 52}});
    popup.chapterProgress = addWords(progress, "", 52, Halvorine::accentInk(), {bottom, {0, 50}, {500, 70}});

    // The same place and size as the progress card, which it replaces when a chapter is cleared.
    popup.rewardCanvasGroup = addGroup("Reward", {middle, {0, 40}, {640, 400}});
    SceneObject& prize = popup.rewardCanvasGroup->object();
    addPicture(prize, "panel/card").transform().fillParent();
    addWords(prize, {"chapter_reward_upper", "CHAPTER REWARD"}, 48, {top, {0, -40}, {560, 70}});
    addPicture(prize, "picture/coins", {middle, {0, -4}, {190, 170}});
    popup.rewardAmount = addWords(prize, "", 64, Halvorine::accentInk(), {bottom, {0, 30}, {500, 80}});

    const Place below{middle, {0, -560}, {620, 190}};
    popup.tapToContinue = addGroup("Continue", below);
    addButton(popup.tapToContinue->object(), {"continue_upper", "CONTINUE"}, ButtonKind::Primary,
              {middle, {}, {560, 160}})
        .clicked.add(popup, &LevelCompletePopup_Halvorine::OnContinueButtonClick);
    popup.collectGroup = addGroup("Collect", below);
    addButton(popup.collectGroup->object(), {"collect_upper", "COLLECT"}, ButtonKind::Primary,
              {middle, {}, {560, 160}})
        .clicked.add(popup, &LevelCompletePopup_Halvorine::OnCollectButtonClick);
    popup.coinAnimation = panel.add<GridCoinCollectAnimationInstantiator>();
    panel.setActive(false);
    return popup;
}
