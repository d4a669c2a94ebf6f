/*
 * Builds the jar's button with its caption, word count, lights and animator in the given slot, and
 * hands these pieces to the ExtraWord component that it returns. The animator rests, hops once for
 * a word, or shakes over and over. Code elsewhere needs only to show or hide the second light to
 * start or end the shaking, as a component on that light fires the triggers.
 */
#include "crossword/extra_words/jar.h"

#include "crossword/board/board_scene.h"
#include "crossword/extra_words/extra_word.h"
#include "crossword/extra_words/reward_animation.h"
#include "engine/draw/particles.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "levels/windows/popup_buttons.h"
#include "presentation/kit/side_button.h"

static Tween hop(SceneObject& jar)
{
    return Sequence(jar)
        .append(scaleTo(jar, 1.18f, 0.12f).ease(Ease::OutQuad))
        .append(scaleTo(jar, 1, 0.3f).ease(Ease::OutBack));
}

// One round lasts 2.5 seconds, 0.9 of shaking and 1.6 of rest. The state "Full" leads back to
// itself, so the rounds repeat until a trigger leaves it.
static Tween shake(SceneObject& jar) { return Sequence(jar).append(punchRotation(jar, 14, 0.9f)).wait(1.6f); }

static SceneObject& addLight(SceneObject& group)
{
    auto& light = addPicture(group, "shape/glow", {middle, {}, {240, 240}});
    light.takesInput = false;
    light.setColor(palette().glow);
    light.object().moveToBack();
    light.object().setActive(false);
    return light.object();
}

// The path must stay the same as in the Template::find call below, which looks the apple up by it.
static const Template apple{"game/shared/tiles/GoldenApple", [](SceneObject& object) {
                                object.transform().setSize({120, 120});
                                Image& image = object.add<Image>();
                                image.setPicture(skin("picture/golden_fruit"));
                                image.takesInput = false;
                            }};

ExtraWord& addExtraWordsJar(SceneObject& slot)
{
    auto& group = addArea(slot, "Extra Words", {middle, {}, {sideButtonSize, sideButtonSize}});
    Text& caption = addCaption(group, {"extra_upper", "EXTRA"});
    auto& button = addRoundButton(group, "jar");
    auto& words = group.add<ExtraWord>();
    auto& icon = group.add<ExtraRaveVuvuplayIcon>();
    icon.descriptionLabel = caption;
    icon.wordCountLabel =
        addWords(*caption.object().parent(), "", 34, Color::white(), {middle, {}, captionSize});
    words.extraRaveVuvuplayIcon = icon;

    button.object().add<LVConnectionlessPopupButton>().ConnectionlessType = LVConnectionlessType::EXTRA;

    auto& moves = button.object().add<Animator>();
    moves.state("Idle");
    moves.state("Hop", {hop, "Idle"});
    moves.state("Full", {shake, "Full"});
    // A hop starts from "Idle", so a word that lands while the jar shakes does not interrupt the
    // shaking.
    moves.trigger("Word Added", "Idle", "Hop");
    moves.trigger("Reward Available", "Full");
    moves.trigger("Reward Claimed", "Idle");
    words.extraWordAnimator = moves;
    words.extraWordParticles = addSparkBurst(button.object(), "Word Added");

    words.lightEffect = addLight(group);
    SceneObject& full = addLight(group);
    // addLight has already made the light inactive, so onEnable cannot fire a trigger before the
    // animator is set here.
    full.add<SyncShakeExtraWords>().extraWordAnimator = moves;
    words.lightOpenEffect = full;
    words.endPoint = words.flyToGoldenAppleBeginPoint = button.object();
    words.flyToGoldenAppleParticleObject = Template::find("game/shared/tiles/GoldenApple");
    return words;
}
