/*
 * Moves the catcher sideways with the drag, judges the scoops that touch it and keeps the caught
 * ones in a chain of hinges with the cone at its end. A drag changes x, moveTo drives the
 * kinematic body there, and the chain swings after it. A right word goes through AddTail into
 * myTails and is then counted by the manager; a wrong one goes to HandleFail, which comes back
 * here through DeleteWordScoops. After a change to myTails, hangAll ties the whole chain anew, so
 * InitCone has to run before it.
 */
#include "minigames/word_drop/ice_cream.h"

#include "core/company_devices.h"
#include "core/util/input_events.h"
#include "core/util/plugin_extension.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/pictures/picture.h"
#include "engine/motion/tween.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/word_drop/manager.h"
#include "minigames/word_drop/shorthands.h"
#include "minigames/word_drop/word_scoop.h"

static constexpr float between = 0.5f; // from one scoop to the next, in the world
static constexpr size_t mostTails = 25; // far below the screen; a longer chain pulls itself apart

void IceCreamController::onFirstFrame()
{
    x = transform().position().x;
    measureScreen();
    dragInput->HandleDragAction = [this](float amount) { HandleHorizInput(amount); };
}

void IceCreamController::measureScreen()
{
    const Camera* camera = Camera::main();
    worldMin = camera->viewToWorld({0, 0}).x;
    worldMax = camera->viewToWorld({1, 0}).x;
    worldWidth = worldMax - worldMin;
    if (x < worldMin || x > worldMax) moveTo(x);
}

void IceCreamController::moveTo(float wanted)
{
    // Drags add up in x and not in the transform, which lags until the next physics step; so two
    // drags within one step both count.
    x = std::clamp(wanted, worldMin, worldMax);
    object().get<Body>()->moveTo({x, transform().position().y}); // as a push, by which the scoops swing
}

void IceCreamController::onFrame()
{
    measureScreen();
    if (!game()->IsPaused() && FBGInput::GetKeyDown(Key::T) && CompanyDevices::Instance().CompanyDevice())
        AddTail(toText(myTails.size()), nullptr);
}

void IceCreamController::HandleHorizInput(float screenDragAmount)
{
    // The drag is a share of the screen's width: 0.1 in a view 6 units wide moves the catcher by
    // 0.6.
    if (!game()->IsPaused()) moveTo(x + screenDragAmount * worldWidth);
}

void IceCreamController::onContact(Shape&, Shape& other)
{
    auto* scoop = other.object().get<WordScoopBehavior>();
    // A scoop that was already caught may touch again before it is gone, and would then count
    // twice.
    if (!scoop || scoop->object().destroyed() || game()->IsPaused()) return;
    curCollidingWith = scoop->object();
    if (scoop->IsCorrect()) {
        playMinigameSound("Correct");
        AddTail(scoop->Word(), scoop->ScoopSprite());
        game()->AddScoop();
        game()->HandleLevelComplete();
    } else {
        game()->HandleFail();
    }
    scoop->object().destroy();
}

// --------------------------------------------------------------------------------------------------- stack

IceCreamController::Scoop IceCreamController::swinging(SceneObject& object) const
{
    Body& body = object.add<Body>();
    body.angularDrag = 30;
    body.gravityScale = 3;
    // The radius is in the object's own units, so the world's scale is divided out: at a scale of
    // 0.01 it is 42, which makes 0.42 in the world.
    object.add<CircleShape>().radius =
        between * 0.84f / object.transform().worldScale().x; // gives it weight to turn
    return {object, body, object.add<HingeJoint>()};
}

void IceCreamController::hang(const Scoop& what, const Ref<Body>& under, float below)
{
    HingeJoint& hinge = *what.hinge;
    hinge.to = under;
    hinge.connectedAnchor = {0, -below / under->transform().worldScale().y};
    hinge.setEnabled(true);
    hinge.tie();
}

// Goes from the catcher down. With two scoops the latest hangs at the catcher's centre, the older
// one 0.5 below it and the cone 0.5 below that; with none the cone hangs 0.5 below the catcher.
void IceCreamController::hangAll()
{
    Ref<Body> above = object().get<Body>();
    float below = 0;
    for (const Scoop& scoop : myTails) {
        hang(scoop, above, below);
        above = scoop.body;
        below = between;
    }
    hang(cone, above, between);
}

void IceCreamController::InitCone()
{
    cone = swinging(*coneObject);
    hangAll();
}

void IceCreamController::Init(bool)
{
    myTails.clear();
    MethodExtensionForComponentTransform::DestroyChildren(*tailparent);
    hangAll();
}

void IceCreamController::AddTail(const std::string& word, Picture* sprite)
{
    SceneObject& tail = tailPrefab(*tailparent, word, sprite);
    tail.setName("tail " + toText(myTails.size() + 1));
    tail.transform().setPosition(transform().position());
    punchScale(tail, {0.15f, -0.15f, 0}, 0.4f, 5);
    if (!usePhysTails) return;
    myTails.insert(myTails.begin(), swinging(tail));
    // The oldest scoop goes, and before hangAll, so that the cone is tied to the one that is now
    // last.
    if (myTails.size() > mostTails) {
        myTails.back().object->destroy();
        myTails.pop_back();
    }
    hangAll();
}

void IceCreamController::DeleteWordScoops()
{
    // A second mistake during the fall must not leave two routines taking scoops from the same
    // list.
    stopRoutine(breaking);
    breaking = startRoutine(BreakJoints());
}

// The scoops fall off one after the other, from above, within a second.
Routine IceCreamController::BreakJoints()
{
    if (myTails.empty()) {
        cone.hinge->setEnabled(false);
        co_await seconds(0.5f);
        hangAll();
        co_return;
    }
    // Four scoops fall 0.25 seconds apart. A scoop caught meanwhile joins the list and falls too,
    // at the same pace.
    const float pause = 1 / float(myTails.size());
    while (!myTails.empty()) {
        const Scoop fallen = myTails.front();
        myTails.erase(myTails.begin());
        fallen.hinge->setEnabled(false);
        fallen.object->get<CircleShape>()->setEnabled(false); // it passes the others
        fallen.body->callLater(4, [object = fallen.object] { object->destroy(); });
        hangAll();
        co_await seconds(pause);
    }
}
