/*
 * Celebrates a solved level with a hexagonal card inside six nested rings, and with the chapter
 * reward when the level was the last of its chapter. Show puts everything back to its start, then
 * plays the entrance and one of two endings as a single timeline, and the matching button is
 * unlocked when that is over. Both buttons end in OnContinueButtonClick, whose fade finally clears
 * isShowing. The level sequence waits for that flag before it clears the board.
 */
#include "games/crossword_fill/windows/level_complete_popup.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "games/crossword_fill/board/cell.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/kit/card.h"
#include "presentation/kit/emblem.h"
#include "presentation/localization/localization.h"

#include <cmath>

static Decimal reward() { return App::getGameEcon().ChapterClearedReward(); }

// Both flags go together: a locked button neither reacts nor keeps taps from what lies below.
static void lock(CanvasGroup& group, bool locked) { group.interactable = group.blocksInput = !locked; }

void LevelCompletePopup_Halvorine::reset()
{
    // The mainGroup is on the panel that was switched off when the popup was built or last closed.
    mainGroup->object().setActive(true);
    mainGroup->setAlpha(1);
    // Hidden by alpha alone, so the timeline can fade them in without switching objects.
    for (const auto& group : {levelClearGroup, rewardCanvasGroup, tapToContinue, collectGroup})
        group->setAlpha(0);
    progressCanvasGroup->setAlpha(1);
    lock(*tapToContinue, true);
    lock(*collectGroup, true);
    // It lies exactly over the continue button and is switched on for a cleared chapter alone.
    collectGroup->object().setActive(false);
    hexRingImage->object().setActive(false);
    hexRingCanvasGroup->object().setActive(true);
    hexRingCanvasGroup->setAlpha(1);
    for (const auto& ring : hexRings) {
        // Scale 0 hides the rings until the timeline lets each one grow.
        ring->transform().setAngle(0);
        ring->transform().setScale(0);
    }
    progressCanvasGroup->transform().setScale(0);
    coinAnimation->Set(App::Player()->credits());
}

void LevelCompletePopup_Halvorine::Show(int level, int chapter, int firstLevelInChapter,
                                        int lastLevelInChapter)
{
    // The old timeline is brought to its end first. Done after reset, its closing step could
    // unlock a button too early.
    introSeq.complete();
    const bool chapterClear = level == lastLevelInChapter;
    // The number of levels in the chapter, both ends included; it must not be 0. In a chapter from
    // 21 to 24, level 22 moves the bar from 0.25 to 0.5.
    const float count = float(lastLevelInChapter - firstLevelInChapter + 1);
    const float before = float(level - firstLevelInChapter) / count,
                after = float(level - firstLevelInChapter + 1) / count;
    reset();
    // The bar first shows the state before this level, and the timeline moves it on, while the
    // text below has the new percentage from the start.
    progressBar->setValue(before);
    titleText->setText(chapterClear ? Localization::Localize("chapter_clear_upper", "CHAPTER CLEAR")
                                    : Localization::Localize("level_clear_upper", "LEVEL CLEAR"));
    chapterNumber->setText(
        formatText(Localization::Localize("chapter_#_upper", chapterNumberFormat), chapter));
    chapterProgress->setText(
        formatText(chapterProgressFormat, int(std::nearbyint(after * 100)))); // halves to the even neighbour
    rewardAmount->setText("+" + formatted(reward(), App::getGameEcon().numberFormatInt));

    Sequence show(*this);
    show.insert(0, fadeTo(*levelClearGroup, 1, fadeDuration));
    // Running start time: with six rings they begin 0.1 to 0.6 seconds after the title's fade, the
    // card at 0.7 and the bar at 1.7.
    float t = fadeDuration;
    for (const auto& ring : hexRings)
        show.insert(t += 0.1f, scaleTo(ring->object(), 1, 0.85f).ease(Ease::OutBack));
    show.insert(t += 0.1f, scaleTo(progressCanvasGroup->object(), 1, 0.85f).ease(Ease::OutBack));
    ProgressBar& bar = *progressBar;
    show.insert(t + 1, tweenFloat(
                           bar, [&bar] { return bar.value(); }, [&bar](float now) { bar.setValue(now); },
                           after, progressAnimationDuration)
                           .ease(Ease::OutCubic));
    // The ending follows the longest of the tweens above, so the bar has arrived before a button
    // appears.
    show.append(CreateEndFlowSequence(chapterClear));
    introSeq = show;
    // Set within the call itself, so a caller that loops on it right after Show doesn't fall
    // through.
    isShowing = true;
}

Sequence LevelCompletePopup_Halvorine::CreateEndFlowSequence(bool chapterClear)
{
    Sequence flow(*this);
    float t = 0;
    if (!chapterClear) {
        // A brief shrink by a twentieth that runs through the rings to the card.
        const auto punch = [](SceneObject& object) {
            return punchScale(object, {-0.05f, -0.05f, 1}, 0.65f, 1, 1);
        };
        for (const auto& ring : hexRings) flow.insert(t += 0.1f, punch(ring->object()));
        flow.insert(t += 0.1f, punch(progressCanvasGroup->object()));
        flow.insert(t + 0.1f, fadeTo(*tapToContinue, 1, fadeDuration));
        flow.onComplete([this] { lock(*tapToContinue, false); });
        return flow;
    }
    // Switched on while the timeline is still being built; until its fade it stays invisible, and
    // until the end locked.
    collectGroup->object().setActive(true);
    flow.insert(0, fadeTo(*progressCanvasGroup, 0, fadeDuration));
    // The reward comes in when the progress card is half gone.
    flow.insert(fadeDuration * 0.5f, fadeTo(*rewardCanvasGroup, 1, fadeDuration));
    for (const auto& ring : hexRings)
        flow.insert(t += 0.1f, rotateTo(ring->object(), -60, 0.65f, true).ease(Ease::InOutSine));
    flow.insert(t + 0.1f, fadeTo(*collectGroup, 1, fadeDuration));
    flow.onComplete([this] {
        // A hexagon looks as it did before a sixth of a turn, and is drawn much faster upright.
        for (const auto& ring : hexRings) ring->transform().setAngle(0);
        lock(*collectGroup, false);
    });
    return flow;
}

void LevelCompletePopup_Halvorine::OnContinueButtonClick()
{
    lock(*tapToContinue, true);
    // The panel is switched off after the fade, and the flag is cleared last, when nothing of the
    // popup is visible.
    fadeTo(*mainGroup, 0, 0.25f).onComplete([this] {
        mainGroup->object().setActive(false);
        isShowing = false;
    });
}

void LevelCompletePopup_Halvorine::OnCollectButtonClick()
{
    lock(*collectGroup, true);
    // Set before Play, so it is in place whenever the animation ends.
    coinAnimation->OnCompleteCallback = [this] { OnContinueButtonClick(); };
    // With 500 credits and a reward of 50, the count runs from 450 to 500.
    coinAnimation->Play(App::Player()->credits() - reward(), App::Player()->credits());
}

// --------------------------------------------------------------------------------------------------- looks

static Image& addHexagon(SceneObject& parent, float size, Color color, Vec2 position = {})
{
    Image& hexagon = addPicture(parent, "shape/hexagon", {middle, position, {size, size}});
    hexagon.setColor(color);
    // These shapes are decoration and leave taps to others.
    hexagon.takesInput = false;
    return hexagon;
}

// A card in the shape of the rings around it.
static void addHexagonPaper(SceneObject& group)
{
    // The coloured hexagon goes in first and the card over it. It is 30 larger and 4 lower, so its
    // rim is 11 above the card's box and 19 below it.
    addHexagon(group, 890, palette().accent, {0, -4});
    // Made opaque, so neither the coloured one nor the rings show through.
    addHexagon(group, 860, palette().card.withAlpha(1));
}

LevelCompletePopup_Halvorine& addLevelCompletePopup(SceneObject& screen)
{
    SceneObject& root = addFilling(screen, "Level Complete");
    auto& popup = root.add<LevelCompletePopup_Halvorine>();
    SceneObject& panel = addFilling(root, "Panel");
    const auto addGroup = [&](const char* name, Place place) -> CanvasGroup& {
        return addArea(panel, name, place).add<CanvasGroup>();
    };
    popup.mainGroup = panel.add<CanvasGroup>();

    // The rings and both cards share this place, so the reward can replace the progress without
    // anything moving.
    const Place centre{middle, {0, 130}, {860, 860}};
    popup.hexRingCanvasGroup = addGroup("Rings", centre);
    for (int i = 0; i < 6; i++) {
        // Sizes go from 1220 down to 940 and alpha from 0.16 up to 0.31, as the colour goes from
        // glow to accent. The outermost ring is first in hexRings, so the animations run inwards.
        // The smallest is still larger than the card.
        const Color color = lerp(palette().glow, palette().accent, float(i) / 5);
        popup.hexRings.emplace_back(addHexagon(popup.hexRingCanvasGroup->object(), 1220 - float(i) * 56,
                                               color.withAlpha(0.16f + 0.03f * float(i))));
    }
    popup.hexRingImage = addHexagon(popup.hexRingCanvasGroup->object(), 900, Color::white());

    popup.progressCanvasGroup = addGroup("Progress", centre);
    SceneObject& progress = popup.progressCanvasGroup->object();
    addHexagonPaper(progress);
    addLevelEmblem(progress, 280, {middle, {0, 125}, {}});
    popup.chapterNumber = addWords(progress, "", 60, {middle, {0, -60}, {560, 80}});
    popup.progressBar = addProgressBar(progress, {middle, {0, -146}, {540, 52}});
    popup.chapterProgress = addWords(progress, "", 60, {middle, {0, -232}, {400, 80}});

    popup.rewardCanvasGroup = addGroup("Reward", centre);
    SceneObject& prize = popup.rewardCanvasGroup->object();
    addHexagonPaper(prize);
    SceneObject& coins = addEmblem(prize, "picture/coins", 340, {middle, {0, 100}, {}});
    addWords(prize, {"chapter_reward_upper", "CHAPTER REWARD"}, 52, {middle, {0, -108}, {600, 70}});
    popup.rewardAmount = addWords(prize, "", 96, Halvorine::accentInk(), {middle, {0, -210}, {420, 120}});

    popup.levelClearGroup = addGroup("Title", {middle, {0, 510}, {1000, 160}});
    Image& plate = addPicture(popup.levelClearGroup->object(), "panel/title", {middle, {}, {760, 140}});
    popup.titleText = addWords(plate.object(), "", 68, palette().on, {middle, {}, {640, 110}});

    // One place for both buttons, since an ending shows just one of them.
    const Place below{middle, {0, -620}, {620, 190}};
    popup.tapToContinue = addGroup("Continue", below);
    addButton(popup.tapToContinue->object(), {"continue_upper", "CONTINUE"}, ButtonKind::Primary,
              {middle, {}, {560, 160}})
        .clicked.add(popup, &LevelCompletePopup_Halvorine::OnContinueButtonClick);
    popup.collectGroup = addGroup("Collect", below);
    addButton(popup.collectGroup->object(), {"collect_upper", "COLLECT"}, ButtonKind::Primary,
              {middle, {}, {560, 160}})
        .clicked.add(popup, &LevelCompletePopup_Halvorine::OnCollectButtonClick);
    popup.coinAnimation = panel.add<GridCoinCollectAnimationInstantiator>();
    // The coin animation is given the emblem on the reward card.
    popup.coinAnimation->animParentXfm = coins;
    // Show switches it on again through reset.
    panel.setActive(false);
    return popup;
}
