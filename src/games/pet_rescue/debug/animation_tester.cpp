// A scene for developers, apart from the game: every pet in each of its movements.
#include "engine/scene/scene.h"
#include "games/pet_rescue/pets/oakumbry_pet.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"

#include <algorithm>

namespace Oakumbry {

// Shows one pet at a time and steps it through idle, fall with squash, and run. The shown pet must
// be set before the first frame, because onFirstFrame goes straight to ChangePet, which uses it;
// buildTester sees to that.
class OKBAnimationTester : public Component {
public:
    std::vector<Ref<OakumbryPet>> pets; // found at the start
    Ref<SceneObject> allpets;
    Ref<OakumbryPet> shownPet;
    Ref<Text> displayText;
    Ref<SceneObject> petTransform; // where it stands
    int currentAnim = 0;

    float LandingDelay() const { return shownPet->LandingDelay(); }
    void ChangePet();
    void Next();
    void AnimateIdle() { shownPet->AnimateIdle(); }
    void AnimateRun() { shownPet->AnimateRun(); }
    void showNeighbour(int way);
    void onFirstFrame() override;

private:
    Routine fallAndSquash();
};

void OKBAnimationTester::onFirstFrame()
{
    for (OakumbryPet* pet : allpets->allBelow<OakumbryPet>(true)) pets.emplace_back(pet);
    ChangePet();
}

// Expects shownPet to be chosen already. It hides all the others and returns to idle, so that
// currentAnim and the label agree with what the new pet does.
void OKBAnimationTester::ChangePet()
{
    for (const auto& pet : pets) pet->object().setActive(pet == shownPet);
    shownPet->transform().setPosition(petTransform->transform().position());
    AnimateIdle();
    currentAnim = 0;
    displayText->setText("IDLE");
}

void OKBAnimationTester::showNeighbour(int way)
{
    const auto here = std::find(pets.begin(), pets.end(), shownPet) - pets.begin();
    // Adding the size keeps the sum from going below zero. With five pets, a step of -1 from the
    // first gives (0 - 1 + 5) % 5 = 4, the last, and +1 from the last gives 10 % 5 = 0.
    shownPet = pets[static_cast<size_t>(here + way + std::ssize(pets)) % pets.size()];
    // The falling loop reads shownPet afresh at each step, so if left running it would go on to
    // animate the new pet.
    stopAllRoutines();
    ChangePet();
}

void OKBAnimationTester::Next()
{
    currentAnim = (currentAnim + 1) % 3;
    // Needed when leaving the fall, whose loop has no end of its own and would break into the run.
    stopAllRoutines();
    displayText->setText(currentAnim == 0 ? "IDLE" : currentAnim == 1 ? "FALL/SQUASH" : "RUN");
    if (currentAnim == 0)
        AnimateIdle();
    else if (currentAnim == 1)
        startRoutine(fallAndSquash());
    else
        AnimateRun();
}

// Repeats until stopAllRoutines is called: 2 seconds of falling, then the squash for as long as
// this pet's own landing delay.
Routine OKBAnimationTester::fallAndSquash()
{
    while (true) {
        shownPet->AnimateFall();
        co_await seconds(2);
        shownPet->AnimateSquash();
        co_await seconds(LandingDelay());
    }
}

static void buildTester()
{
    SceneObject& canvas = addStage();
    addScenery(canvas);
    auto& tester = canvas.add<OKBAnimationTester>();
    tester.petTransform = addArea(canvas, "Place", {middle, {0, -200}});
    tester.allpets = addFilling(canvas, "Pets");
    for (const PetTemplate& pet : allPets()) {
        OakumbryPet& made = pet.copy(*tester.allpets, 600);
        // The first pet made becomes the shown one; the later ones find the place taken.
        if (!tester.shownPet) tester.shownPet = made;
    }
    tester.displayText = addPlate(canvas, "", 50, {top, {0, -60}, {500, 90}});
    // Capturing by reference works here because tester names the component held by the canvas, not
    // a local object that ends with this function.
    addRoundButton(canvas, "arrow_left", {bottomLeft, {40, 60}}).clicked.add(tester, [&tester] {
        tester.showNeighbour(-1);
    });
    addRoundButton(canvas, "arrow_right", {bottomRight, {-40, 60}}).clicked.add(tester, [&tester] {
        tester.showNeighbour(1);
    });
    addButton(canvas, "Next", ButtonKind::Primary, {bottom, {0, 60}, {400, 140}})
        .clicked.add(tester, &OKBAnimationTester::Next);
}

static const SceneEntry scene{"OKB_AnimationTest", -1, buildTester};

} // namespace Oakumbry
