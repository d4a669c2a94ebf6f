#pragma once

#include "engine/scene/component.h"

class SpellingScreen;

// The tutorial, a spelling game's first level: only the key that goes on with the word can be tapped, and a
// hand points to it when the player hesitates. It sits beside the screen.
class SpellingFTUX : public Component {
public:
    static constexpr float WAIT_TIME = 3; // before the hand comes

    void ShowFTUX(); // for the next letter
    void Stop();
    virtual bool lettersGoBack() const = 0;

protected:
    int currentLetter = -1; // the key that is taught; -1 when the word is complete

    SpellingScreen& screen() const;
    virtual void markKey() {}

private:
    RoutineHandle pointing;

    Routine ShowHand();
};
