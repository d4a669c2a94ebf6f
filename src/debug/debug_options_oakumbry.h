#pragma once

#include "debug/debug_panel.h"

// What developers can do in the pet rescue game.
class DebugOptions_Oakumbry : public DebugOptionsMain {
public:
    static DebugOptions_Oakumbry& Instance();

    void CompleteLevel();
    void GiveRandomPet();
    void LastLevelOfChapter(); // goes there
    void EditLevel(); // opens the level editor
    void GivePetToShelter();
    void MaxOutShelter();
    void EmptyShelter();
    void ResetPickupTime();
};
