/*
 * Passes taps on letters and keys to the screen, and lets a letter fly between two points.
 */
#include "minigames/word_ladder/letters.h"

#include "engine/motion/tween.h"
#include "minigames/word_ladder/screen.h"

void WordLadderLetter::Setup(const std::string& shown, int place)
{
    letter = shown;
    // OnClick reports this index, not the letter.
    index = place;
    key.look.letter->setText(letter);
}

void WordLadderLetter::SetSpriteAndText(const std::string& look, int textSize)
{
    key.look.wear(look);
    key.look.letter->setFontSize(float(textSize));
}

void WordLadderLetter::OnClick() { WordLadderUIController::Instance()->LetterChosen(index); }

void WordLadderKeyboardLetter::OnClick() { WordLadderUIController::Instance()->SubmitLetter(*this); }

void FlyKeyBoardLetter::setUp(const std::string& letter, Vec3 start, Vec3 stop,
                              std::function<void()> callback)
{
    object().setActive(true);
    transform().setPosition(start);
    look.letter->setText(letter);
    moveWorldTo(object(), stop, 0.2f).ease(Ease::OutQuad).onComplete([this, callback = std::move(callback)] {
        // Hidden before the callback, so a callback that calls setUp again for another flight
        // doesn't have its letter switched off.
        object().setActive(false);
        callback();
    });
}
