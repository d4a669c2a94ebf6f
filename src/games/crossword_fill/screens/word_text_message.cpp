/*
 * Shows one message at a time as a routine: it waits out the delay, appears, stays for at least
 * two and a half seconds and fades away. A new message stops the routine of the one before. The
 * message takes no input, so the game below it stays playable.
 */
#include "games/crossword_fill/screens/word_text_message.h"

#include "engine/draw/canvas.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/pieces.h"

void WordTextMessage_Halvorine::ShowMessage(const std::string& words, bool showCoin, float delay,
                                            int coinsAwarded)
{
    stopRoutine(message); // a new one takes its place
    message = startRoutine(show(words, showCoin, delay, coinsAwarded));
}

// The words are taken by value, because the routine goes on after the caller's string may be gone.
Routine WordTextMessage_Halvorine::show(std::string words, bool showCoin, float delay, int coinsAwarded)
{
    // Already true during the delay; gone() sets it back.
    showing = true;
    if (delay > 0.01f) co_await seconds(delay);
    SetActive(true);
    // The coin and its animation are optional, so each use checks for them.
    if (coin) coin->object().setActive(showCoin);
    if (showCoin && coinsAwarded > 0 && gridCoinsAnimation) gridCoinsAnimation->Play(coinsAwarded);
    text->setText(words);
    co_await seconds(0.5f);
    if (coin && showCoin) playSound(LVAudioDefinition::GeneralClip::CoinCollect);
    // Coins still flying keep the message up for longer than this.
    co_await seconds(2);
    while (gridCoinsAnimation && gridCoinsAnimation->isAnimating()) co_await nextFrame();
    FadeOut();
}

WordTextMessage_Halvorine& addWordTextMessage(SceneObject& screen, Place place)
{
    SceneObject& root = addArea(screen, "Message", place);
    auto& message = root.add<WordTextMessage_Halvorine>();
    Text& words = addPlate(root, "", 42, {middle, {}, place.size});
    words.setWrapping(true);
    words.takesInput = false;
    // The fade works on the plate around the words, so that their background goes with them.
    SceneObject& plate = *words.object().parent();
    for (auto* graphic : plate.allBelow<Graphic>(true)) graphic->takesInput = false;
    message.text = words;
    message.content = plate;
    message.canvasGroup = plate.getOrAdd<CanvasGroup>();
    message.canvasGroup->blocksInput = false;
    return message;
}
