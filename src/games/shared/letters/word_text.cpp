/*
 * Drives two labels over a board: a bubble that follows the chosen letters, and a short message
 * that can bring coins. Both use the fades of FadingLabel, where a finished fade-out switches the
 * content off and calls gone(). The message depends on this twice: it waits until the preview's
 * content is inactive, and its own gone() ends the showing state. The two add functions build the
 * objects and fill the text, content and canvas group that the fades rely on.
 */
#include "games/shared/letters/word_text.h"

#include "engine/draw/canvas.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/game_specific_ui.h"
#include "presentation/coins/grid_coin_collect_animation.h"
#include "presentation/kit/pieces.h"

#include <algorithm>

namespace WordSearch {

void FadingLabel::onFirstFrame()
{
    text->setText("");
    canvasGroup->setAlpha(0);
    FadeOut();
}

// Jumps to the end state of a fade-out, gone() included, so that a message cut short doesn't stay
// marked as showing.
void FadingLabel::onDisable()
{
    canvasGroup->setAlpha(0);
    content->setActive(false);
    gone();
}

void FadingLabel::SetActive(bool isActive)
{
    // Must come before startFade, which runs a fade just where the content is active in the scene
    // and otherwise sets the alpha at once.
    if (isActive) content->setActive(true);
    startFade(isActive);
}

void FadingLabel::startFade(bool in)
{
    // A fade-out stopped here doesn't reach its last lines, so a label shown again in the meantime
    // keeps its content active.
    stopRoutine(running);
    if (content->activeInScene())
        running = startRoutine(fade(in));
    else
        canvasGroup->setAlpha(in ? 1 : 0);
}

Routine FadingLabel::fade(bool in)
{
    // Starting from the present alpha avoids a jump when a fade turns round: from 0.4 back in,
    // halfway gives 0.7.
    const float from = canvasGroup->alpha();
    if (!in) co_await seconds(0.2f);
    for (float t = 0; t < 1;) {
        t = std::min(t + Time::delta() / 0.25f, 1.f);
        canvasGroup->setAlpha(lerp(from, in ? 1 : 0, t));
        if (t < 1) co_await nextFrame();
    }
    if (!in) {
        content->setActive(false);
        gone();
    }
}

// ------------------------------------------------------------------------------------------------- preview

void WordTextPreview::SetText(const std::string& word)
{
    const bool starred = std::find(starredWords.begin(), starredWords.end(), word) != starredWords.end();
    text->setText((starred ? STAR_STRING : "") + word);
    auto& bubble = backgroundRT->transform();
    // The bubble keeps its height and gets 50 units more than the text needs, so text 200 wide
    // makes it 250.
    bubble.setSizeDelta({text->preferredWidth() + 50, bubble.sizeDelta().y});
}

WordTextPreview& addWordTextPreview(SceneObject& parent, Vec2 position)
{
    SceneObject& label = addArea(parent, "Word Preview", {middle, position, {}});
    auto& preview = label.add<WordTextPreview>();
    Image& bubble = addPicture(label, "shape/pill", {middle, {}, {120, 92}});
    bubble.takesInput = false;
    bubble.setColor(palette().accent);
    // The content is a child of the label, so hiding it leaves the label's own object, which holds
    // the component, active.
    preview.content = bubble.object();
    preview.backgroundRT = bubble.object();
    preview.backgroundImage = bubble;
    preview.defaultColor = preview.answerColor = preview.validColor = preview.existColor = palette().accent;
    preview.wrongColor = palette().danger;
    preview.canvasGroup = bubble.object().add<CanvasGroup>();
    preview.canvasGroup->blocksInput = false;
    Text& text = addWords(bubble.object(), "", 60, palette().on);
    text.setFont("letter");
    text.setBestFit(false);
    text.setWrapping(false);
    text.takesInput = false;
    text.transform().fillParent();
    preview.text = text;
    return preview;
}

// ------------------------------------------------------------------------------------------------- message

void WordTextMessage::ShowMessage(const std::string& textMessage, bool showCoin, float delay,
                                  int coinsAwarded)
{
    startRoutine(run(textMessage, showCoin, delay, coinsAwarded));
}

// The text is taken by value because the routine outlives the call that passed it. Without a delay
// the coin sounds after 0.5 s and the fade-out starts after 1 s, or later if coins are still
// flying.
Routine WordTextMessage::run(std::string textMessage, bool showCoin, float delay, int coinsAwarded)
{
    showing = true;
    if (delay > 0.01f) co_await seconds(delay);
    while (wordTextPreview && wordTextPreview->isShowing()) co_await nextFrame();
    SetActive(true);
    if (coin) coin->object().setActive(showCoin);
    if (showCoin && coinsAwarded > 0 && gridCoinsAnimation) gridCoinsAnimation->Play(coinsAwarded);
    text->setText(textMessage);
    co_await seconds(0.5f);
    if (coin && showCoin) playSound(LVAudioDefinition::GeneralClip::CoinCollect);
    co_await seconds(0.5f);
    while (gridCoinsAnimation && gridCoinsAnimation->isAnimating()) co_await nextFrame();
    FadeOut();
}

WordTextMessage& addWordTextMessage(SceneObject& parent, Vec2 position, SceneObject& coinCounter)
{
    SceneObject& label = addArea(parent, "Word Message", {middle, position, {}});
    auto& message = label.add<WordTextMessage>();
    Image& plate = addPicture(label, "panel/card", {middle, {}, {300, 130}}); // hides the letters below
    plate.takesInput = false;
    message.content = plate.object();
    message.canvasGroup = plate.object().add<CanvasGroup>();
    message.canvasGroup->blocksInput = false;
    message.text = addWords(plate.object(), "", 64, palette().ink, {middle, {-44, 0}, {170, 90}});
    message.coin = addPicture(plate.object(), "coin", {middle, {86, 0}, {84, 84}});
    message.coin->takesInput = false;
    // Without this template gridCoinsAnimation stays null, and run() then leaves the flying coins
    // out.
    if (const auto* pile = Template::find(GameSpecificUI::GridCoinCollectAnimationTemplate())) {
        message.gridCoinsAnimation =
            pile->copy(&addArea(label, "Coins", {middle, {0, -140}, {1, 1}})).get<GridCoinCollectAnimation>();
        message.gridCoinsAnimation->playOnEnable = false;
        message.gridCoinsAnimation->collectTarget = coinCounter;
    }
    return message;
}

} // namespace WordSearch
