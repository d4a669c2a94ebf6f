/*
 * Teaches one letter at a time: ShowFTUX ends the previous wait, asks the screen for the next key,
 * disables the others and starts a new wait, after which the hand appears.
 */
#include "minigames/framework/spelling/spelling_ftux.h"

#include "minigames/framework/spelling/spelling_screen.h"

SpellingScreen& SpellingFTUX::screen() const { return *object().get<SpellingScreen>(); }

void SpellingFTUX::ShowFTUX()
{
    Stop();
    currentLetter = screen().GetNextLetterInFTUX();
    // Comes before the return because -1 disables all keys, so none can be tapped once the word is
    // complete.
    screen().DisableOtherLetterTiles(currentLetter);
    if (currentLetter < 0) return;
    markKey();
    pointing = startRoutine(ShowHand());
}

void SpellingFTUX::Stop()
{
    stopRoutine(pointing);
    screen().HideFTUXHand();
}

Routine SpellingFTUX::ShowHand()
{
    co_await seconds(WAIT_TIME);
    screen().ShowFTUXHand(currentLetter);
}
