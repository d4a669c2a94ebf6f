/*
 * Shows a pet on its tile, counts down its moves and plays the three ways in which it leaves the
 * board. Each of these routines clears earlier motion, hides the badge and then moves the whole
 * tile, waiting at every step for as long as the movement takes. Targets are worked out in the
 * space of the tile's parent, so the tile has to be under the parent in which it will travel
 * before a routine starts.
 */
#include "games/pet_rescue/board/pet_tile.h"

#include "engine/draw/particles.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/shelter/shelter_controller.h"

#include <cmath>

namespace Oakumbry {

void OKBPetTile::DisplayPet(const PetTemplate& pet)
{
    myPet = pet.copy(*petTransform, size);
    myMoveTime = OKBShelterController::Instance()->GetMovesBeforeEscape(pet.rarity);
    // The pet's own speeds replace the defaults of the tile, and the routines below divide by
    // them, so neither may be zero.
    runningSpeed = myPet->GetRunSpeed();
    fallingSpeed = myPet->GetFallSpeed();
    if (!myText) return;
    myText->setText(toText(myMoveTime));
    SceneObject& badge = *myText->object().parent();
    badge.moveToFront();
    badge.setActive(myMoveTime >= 0);
}

// True only on the step from 1 to 0. A pet that starts with 3 moves goes on the third call; one
// that starts at -1 counts on to -2 and doesn't reach 0.
bool OKBPetTile::DecrementMovesRemaining()
{
    myMoveTime--;
    if (myText) {
        myText->setText(toText(myMoveTime));
        if (myMoveTime >= 0) punchScale(*myText->object().parent(), {0.35f, 0.35f, 0}, 0.4f, 4);
    }
    return myMoveTime == 0;
}

void OKBPetTile::Reset()
{
    stopAllRoutines();
    stopMoves(object());
    // RunAway can turn looping off, so it is restored before the next animation.
    myPet->SetLooping(true);
}

void OKBPetTile::hideBadge()
{
    if (myText) myText->object().parent()->setActive(false);
}

// Where a point of the board lies among the pets that are on their way.
static Vec2 placeOf(const SceneObject& point, const OKBPetTile& tile)
{
    return tile.object().parent()->transform().toLocal(point.transform().position().xy());
}

// Falls to the height of the escape point, runs level to the x of the capture point and then drops
// to that point's height.
Routine OKBPetTile::AnimateCapture()
{
    Reset();
    hideBadge();
    const auto board = OKBGameUIController::Instance();
    const float ground = placeOf(*board->EscapeTransform(), *this).y;
    const Vec2 target = placeOf(*board->CaptureTransform(), *this);
    const Vec3 start = transform().localPosition();
    // Times come from distance over speed, so that each wait ends with its move: a drop of 700 at
    // 1400 a second takes 0.5 s.
    const float fall = std::abs(start.y - ground) / fallingSpeed,
                run = std::abs(target.x - start.x) / runningSpeed;
    const float lastFall = std::abs(ground - target.y) / fallingSpeed;

    myPet->AnimateFall();
    moveYTo(object(), ground, fall).ease(Ease::InSine);
    co_await seconds(fall);
    myPet->AnimateSquash();
    co_await seconds(myPet->LandingDelay());
    if (particle) particle->play();
    myPet->Flip(target.x >= start.x);
    myPet->AnimateRun();
    moveXTo(object(), target.x, run).ease(Ease::Linear);
    co_await seconds(run);
    if (particle) particle->stopEmitting();
    // A pet with disappear set ends its way at the run; the others drop to the target first. Both
    // are then scaled to nothing.
    if (!myPet->disappear) {
        myPet->AnimateFall();
        moveYTo(object(), target.y, lastFall).ease(Ease::InSine);
        co_await seconds(lastFall);
    }
    transform().setScale(0);
    co_await nextFrame();
}

// Unlike a capture, this needs a single point: its y is the ground to land on and its x the end of
// the run.
Routine OKBPetTile::RunAway()
{
    Reset();
    hideBadge();
    const Vec2 target = placeOf(*OKBGameUIController::Instance()->EscapeTransform(), *this);
    const Vec3 start = transform().localPosition();
    const float fall = std::abs(start.y - target.y) / fallingSpeed,
                run = std::abs(target.x - start.x) / runningSpeed;

    myPet->AnimateFall();
    moveYTo(object(), target.y, fall).ease(Ease::InSine);
    co_await seconds(fall);
    myPet->AnimateSquash();
    co_await seconds(myPet->LandingDelay());
    myPet->AnimateRun();
    if (myPet->disappear) myPet->SetLooping(false);
    moveXTo(object(), target.x, run).ease(Ease::Linear);
    co_await seconds(run);
    co_await nextFrame();
}

Routine OKBPetTile::FlyAway()
{
    Reset();
    hideBadge();
    const float target = placeOf(*OKBGameUIController::Instance()->EscapeTransform(), *this).y + 1600;
    // It rises at half its falling speed: at 1400, a way of 1400 units takes 2 s.
    const float rise = std::abs(transform().localPosition().y - target) / (fallingSpeed * 0.5f);
    myPet->AnimateFall();
    moveYTo(object(), target, rise).ease(Ease::InQuad);
    co_await seconds(rise);
    co_await nextFrame();
}

} // namespace Oakumbry
