/*
 * Shows one jumbled word and turns taps into changes of it. Taps and hints change the JumbledWord
 * first, then show() redraws places and tiles from it, and a full word is judged by SubmitWord.
 * show() ends with onLettersChanged, so a listener can still narrow down which tiles take taps.
 * Init has to run first, since it fills the letters that the other methods index.
 */
#include "minigames/word_jumble/word_area.h"

#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/ui/selectable.h"

void WordJumbleLetterTile::HideLetter()
{
    tile().setActive(false);
    button->setInteractable(false);
}

void WordJumbleLetterTile::ReshowLetter()
{
    tile().setActive(true);
    button->setInteractable(true);
}

void WordJumbleAnswerLetter::SetLetter(const WordJumbleLetterTile& from, bool confirm)
{
    // show() calls this again for places filled earlier; those stay put, and a new letter flies in
    // from its tile. The check must come before setActive below, as it reads that same state.
    if (!IsLetterSet()) {
        tile().transform().setPosition(from.tile().transform().position());
        moveAnchoredTo(tile(), {}, 0.2f).ease(Ease::OutQuad);
    }
    tile().setActive(true);
    look.letter->setText(from.look.letter->text());
    look.wear(confirm ? "found" : "letter");
    button->setInteractable(true);
}

void WordJumbleAnswerLetter::ResetLetter()
{
    tile().setActive(false);
    look.letter->setText("");
    button->setInteractable(false);
}

void WordJumbleWordArea::Init(const std::string& text, float size)
{
    word = JumbledWord(text);
    const int count = int(text.size());
    addTray(object(), {middle, {}, {float(count) * (size + 10) + 50, 2 * size + 80}});
    // For three letters of size 140 this gives -150, 0 and 150.
    const auto x = [&](int i) { return (float(i) - float(count - 1) / 2) * (size + 10); };
    for (int i = 0; i < count; i++) {
        const Vec2 place{x(i), size / 2 + 14};
        addLetterWell(object(), place, size);
        addKeySocket(object(), {x(i), -size / 2 - 6}, size);
        answerLetters.push_back({addLetterKey(object(), "", place, size)});
        answerLetters.back().button->clicked.add(*this, [this, i] { AnswerLetterClicked(i); });
    }
    // Sized ahead because the tiles are made in the order they lie but stored by tile number: with
    // the order 2, 0, 1 the leftmost key goes to inputLetters[2].
    inputLetters.resize(size_t(count));
    for (int i = 0; i < count; i++) {
        const int tile = word.order[size_t(i)];
        inputLetters[size_t(tile)] = {
            addLetterKey(object(), text.substr(size_t(tile), 1), {x(i), -size / 2 - 6}, size)};
        inputLetters[size_t(tile)].button->clicked.add(*this, [this, tile] { LetterTileClicked(tile); });
        popIn(this->tile(tile), 0.02f * float(i));
    }
    show();
}

void WordJumbleWordArea::show()
{
    for (size_t i = 0; i < answerLetters.size(); i++) {
        const JumbledWord::Place& filled = word.places[i];
        if (filled.tile < 0)
            answerLetters[i].ResetLetter();
        else
            answerLetters[i].SetLetter(inputLetters[size_t(filled.tile)],
                                       filled.confirmed || word.IsCompleted);
        if (word.IsCompleted) answerLetters[i].button->setInteractable(false);
    }
    for (size_t i = 0; i < inputLetters.size(); i++)
        word.used(int(i)) ? inputLetters[i].HideLetter() : inputLetters[i].ReshowLetter();
    if (onLettersChanged) onLettersChanged();
}

void WordJumbleWordArea::allowTile(int only)
{
    for (int i = 0; i < int(inputLetters.size()); i++)
        inputLetters[size_t(i)].button->setInteractable(i == only);
}

void WordJumbleWordArea::LetterTileClicked(int tile)
{
    word.put(tile);
    show();
    if (word.checkCanSubmit()) SubmitWord();
}

void WordJumbleWordArea::AnswerLetterClicked(int place)
{
    // Takes back the tapped letter and those after it, except what a hint placed.
    word.ResetLetters(place);
    show();
}

void WordJumbleWordArea::Hint()
{
    word.Hint();
    show();
    // A hint can fill the last open place, and the word then has to be judged here, as no tap on a
    // tile follows.
    if (word.checkCanSubmit()) SubmitWord();
}

void WordJumbleWordArea::SubmitWord()
{
    const bool right = word.SubmitWord();
    logError(right ? "Correct Answer" : "Wrong Answer", this);
    // Redrawn before the wrong faces are put on, because show() dresses unconfirmed letters as
    // plain ones again. The marks therefore last until the next redraw.
    show();
    if (!right) {
        for (const LetterKey& letter : answerLetters) letter.look.face->setPicture(skin("tile/wrong"));
        shakeMove(object(), 0.4f, {14, 0, 0});
        if (onWrongWord) onWrongWord();
        return;
    }
    for (size_t i = 0; i < answerLetters.size(); i++)
        punchScale(place(int(i)), {0.15f, 0.15f, 0}, 0.3f, 1).delay(0.03f * float(i));
    if (onWordComplete) onWordComplete();
}
