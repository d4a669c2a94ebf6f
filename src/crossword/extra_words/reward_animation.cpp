/*
 * Plays the reward figure when its object is shown and fades it out on request, after which the
 * figure's parent is hidden. A second component turns the showing and hiding of its own object
 * into triggers for the jar's animator.
 */
#include "crossword/extra_words/reward_animation.h"

#include "engine/motion/animator.h"
#include "engine/motion/skeleton_graphic.h"

static const char* const reward = "extrawords_reward";
static constexpr float opened = 1.166f; // seconds into the animation

void ExtraWordsAnimationControl::onCreate()
{
    if (!skAnima && !AnimationName.empty()) skAnima = object().get<SkeletonGraphic>();
}

void ExtraWordsAnimationControl::onFirstFrame()
{
    PlayAnimation();
    // The first onEnable comes before this and plays nothing; later ones start the figure anew.
    hasStart = true;
}

void ExtraWordsAnimationControl::onEnable()
{
    if (hasStart) PlayAnimation();
}

void ExtraWordsAnimationControl::onDisable()
{
    if (skAnima) skAnima->clear();
}

void ExtraWordsAnimationControl::PlayAnimation()
{
    if (!skAnima) return;
    skAnima->play(reward);
    // The same animation follows in a loop that begins at 1.166 seconds, so the opening is not
    // repeated.
    auto& hovering = skAnima->playNext(reward, true);
    hovering.start = opened;
    hovering.speed = WaveSpeed;
    // A fade leaves the figure almost transparent, so its full colour has to come back here.
    skAnima->setColor(Color::white());
}

void ExtraWordsAnimationControl::StopAnimation()
{
    if (!skAnima) return;
    skAnima->stop();
    if (object().activeInScene()) startRoutine(Fadeout());
}

Routine ExtraWordsAnimationControl::Fadeout()
{
    // Each frame takes a fifth of the remaining alpha: 1, 0.8, 0.64 and so on, below 0.01 after 21
    // frames. It would not reach zero exactly, hence the limit.
    while (skAnima->color().a > 0.01f) {
        skAnima->setAlpha(lerp(skAnima->color().a, 0, 0.2f));
        co_await nextFrame();
    }
    object().parent()->setActive(false);
}

void SyncShakeExtraWords::onEnable() { extraWordAnimator->fire("Reward Available"); }

void SyncShakeExtraWords::onDisable()
{
    if (extraWordAnimator) extraWordAnimator->fire("Reward Claimed");
}
