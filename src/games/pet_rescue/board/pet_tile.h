#pragma once

#include "engine/draw/text/text.h"
#include "games/pet_rescue/board/game_tile.h"
#include "games/pet_rescue/pets/oakumbry_pet.h"

class Particles;

namespace Oakumbry {

// A pet on top of a column, with the number of moves after which it loses its patience.
class OKBPetTile : public OKBGameTile {
public:
    static constexpr float size = 132;

    Ref<OakumbryPet> myPet;
    int myMoveTime = 0; // below 0: it stays
    Ref<Text> myText;   // on its badge
    Ref<SceneObject> petTransform;
    Ref<Particles> particle; // while it runs
    float runningSpeed = 900, fallingSpeed = 1400;

    bool IsLetter() const override { return false; }
    void DisplayPet(const PetTemplate& pet);
    bool DecrementMovesRemaining(); // true when it goes now
    void Reset();

    // What becomes of it: the board waits for each.
    Routine AnimateCapture();
    Routine RunAway();
    Routine FlyAway();

private:
    void hideBadge();
};

} // namespace Oakumbry
