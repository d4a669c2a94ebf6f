/*
 * Moves the snake, finds what its head meets, and adds or takes away the segments that are its
 * lives. The drag handler collects the sideways input, and each physics step turns it into a move,
 * looks ahead for a block, settles passed words or lost segments, and then draws the tail along.
 * The block found while looking ahead is handed on through currentForwardCollisionBlock, so the
 * order within a step matters. Passed words and the loss of the last segment are reported to the
 * manager.
 */
#include "minigames/snake_block/snake.h"

#include "core/company_devices.h"
#include "core/util/input_events.h"
#include "engine/draw/canvas.h"
#include "engine/draw/graphic.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"
#include "engine/scene/time.h"
#include "engine/ui/input.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/snake_block/manager.h"
#include "minigames/snake_block/screen.h"
#include "minigames/snake_block/streamer.h"

#include <algorithm>

using Cell = SnakeGridSpaceType;

static Ref<SnakeBlockManager> run() { return SnakeBlockManager::Instance(); }
// Real words stop the climb too: running into one from below is how it gets counted as passed.
static bool blocks(Cell type) { return type == Cell::obstacle || isWord(type); }
// For sideways moves a real word is no wall.
static bool bars(Cell type) { return type == Cell::obstacle || type == Cell::wordBlockadeInvalid; }
static float outside(float value, float low, float high)
{
    // The distance from a value to a range, zero inside it: 5 against 1 to 3 gives 2, and 2 gives
    // 0.
    return std::max({low - value, value - high, 0.f});
}

// How far a disc moves up before it touches the box; none if it passes by.
static std::optional<float> wayUp(Vec2 disc, float radius, const Rect& box)
{
    const float aside = outside(disc.x, box.x, box.right());
    // The small margin frees a disc that lies flush against the side of a box, where rounding
    // could otherwise catch it. A disc above the middle of the box has passed it.
    if (aside >= radius - 0.001f || disc.y > box.center().y) return {};
    // With radius 0.5 and 0.3 aside, the disc touches when its centre is sqrt(0.25 - 0.09) = 0.4
    // below the box. For a box at 10 and a disc at 9 the way is 0.6. It is negative if they
    // already overlap, which still counts as blocked.
    return box.y - std::sqrt(radius * radius - aside * aside) - disc.y;
}

void SnakeBlockController::onCreate()
{
    run()->GetUIController().GetDragInput().HandleDragAction = [this](float amount) {
        // Goes first because it may lift the pause of the tutorial before the steering gets the
        // same drag.
        run()->GetUIController().DragInput_HandleDragAction(amount);
        // In a window wider than the track the finger still leads the snake by the hand.
        HandleHorizInput(amount * Canvas::of(object())->size().x / 1080);
    };
}

float SnakeBlockController::liveDeductionInterval()
{
    // A positive value is kept, so the host's data is not read again at each step. Without a host
    // or a number there it is 0.33 s.
    if (_liveDeductionInterval > 0) return _liveDeductionInterval;
    _liveDeductionInterval = 0.33f;
    if (const auto host = MinigameManager::Instance())
        _liveDeductionInterval = host->GetCurrentKnobsData().getData()["econ"]["ctt"].toFloat(0.33f);
    return _liveDeductionInterval;
}

void SnakeBlockController::Init(bool reset)
{
    // The old trail would pull the new segments back to where the last run ended.
    prevXPos.clear();
    // A Continue still waiting would otherwise change the speed and the resetting flag in the
    // middle of the new run.
    stopAllRoutines();
    resetting = false;
    setEnabled(true);
    transform().setLocalPosition({});
    transform().setAngle(0);
    // Asked before the old segments are destroyed below.
    const int segments = reset ? startingLifes : livesRemaining();
    for (const auto& tail : myTails)
        if (tail) tail->destroy();
    myTails.clear();
    for (int i = 0; i < segments; i++) AddTail();
    if (reset) _livesUsed = 0;
    removeTailProgress = liveDeductionInterval();
    speed = cachedSpeed = run()->getSpeedForLevel();
    // Brings the track back to the start by hand; at height 0 this works even while paused.
    onLateFrame();
}

void SnakeBlockController::AddTail()
{
    playMinigameSound("AddTail");
    SceneObject& tail = tailPrefab(*tailparent);
    // The new segment goes 1.5 radii below the last one, or below the head if there is none.
    const Vec2 before = myTails.empty() ? place() : myTails.back()->transform().localPosition().xy();
    tail.transform().setLocalPosition(Vec3(before - Vec2{0, 1.5f * snakeRadius}));
    tail.moveToBack();
    myTails.push_back(tail);
}

Routine SnakeBlockController::Continue()
{
    // While this is set no segment can be lost and no word counts, which gives the player time to
    // find the way.
    resetting = true;
    setEnabled(true);
    removeTailProgress = liveDeductionInterval();
    for (int i = 0; i < startingLifes; i++) AddTail();
    // Zero means no climb; DesiredYMovementVector tests for it before anything divides by the
    // speed.
    speed = 0;
    // The size is read anew after each wait, so segments may come or go meanwhile.
    for (size_t i = 0; i < myTails.size(); i++) {
        if (auto* skin = myTails[i]->getBelow<Graphic>()) {
            const Ref<Graphic> blinking = skin;
            opacityTo(*skin, 0, 0.9f).loops(3).onComplete([blinking] { blinking->setOpacity(1); });
        }
        co_await seconds(0.1f);
    }
    co_await seconds(3);
    speed = cachedSpeed = run()->getSpeedForLevel();
    resetting = false;
}

// --------------------------------------------------------------------------------------------------- moves

void SnakeBlockController::onPhysicsStep()
{
    if (run()->IsPaused() || minigameCovered()) return;
    // Both parts start from the same place. The second also looks for the block that
    // CalcuateTailStuff deals with below.
    const Vec2 across = DesiredXMovementVector(xInputThisFrame), up = DesiredYMovementVector(),
               move = across + up;
    // The added upward part keeps the head from lying flat: a move straight to the right gives (4,
    // 1) and an angle of about -76, a climb straight up gives 0.
    const Vec2 heading = move.unit() * 4 + Vec2{0, 1};
    const float wanted = std::atan2(heading.y, heading.x) * 57.29578f - 90;
    transform().setAngle(std::lerp(transform().angle(), wanted, 7 * Time::physicsStep()));
    transform().setLocalPosition(Vec3(place() + move));
    // The input is used up here, so one drag does not move the snake in several steps.
    xInputThisFrame = 0;
    CalcuateTailStuff();
    meetTriggers();
    // Comes last, so that the tail follows the new place of the head and includes a segment just
    // eaten.
    pullTails();
}

Vec2 SnakeBlockController::DesiredXMovementVector(float xInput)
{
    if (run()->IsPaused() || xInput == 0) return {};
    const Vec2 from = place();
    startingXPos = from.x;
    float low = worldMin + snakeRadius, high = worldMax - snakeRadius;
    for (SnakeBlockBlock* block : run()->streamer->blocks()) {
        const Rect box = block->box();
        // Only walls at the height of the head matter; those above or below are left to the look
        // ahead.
        if (!bars(block->myType) || outside(from.y, box.y, box.top()) >= snakeRadius) continue;
        // With radius 0.5, a wall starting at 3 limits the centre to 2.5, so a snake at 2 that is
        // dragged towards 4 moves by 0.5.
        if (xInput > 0 && box.x >= from.x) high = std::min(high, box.x - snakeRadius);
        if (xInput < 0 && box.right() <= from.x) low = std::max(low, box.right() + snakeRadius);
    }
    // It never moves against the finger, wherever it was squeezed to.
    const float to = std::clamp(from.x + worldWidth * xInput, std::min(low, from.x), std::max(high, from.x));
    return {to - from.x, 0};
}

Vec2 SnakeBlockController::DesiredYMovementVector()
{
    // A held snake looks ahead too: that lets it go on once the way is free.
    if (run()->IsPaused() || speed == 0 || ForwardCollision()) return {};
    // Speed is seconds per row: a step of 0.01 s at 0.4 s per row climbs 0.025 rows.
    return {0, Time::physicsStep() / speed};
}

bool SnakeBlockController::ForwardCollision()
{
    currentForwardCollisionBlock = nullptr;
    // Starts at the reach of one step, so a block further off is ignored, and among those in reach
    // the nearest wins.
    float nearest = Time::physicsStep() / speed;
    for (SnakeBlockBlock* block : run()->streamer->blocks()) {
        const auto way = blocks(block->myType) ? wayUp(place(), snakeRadius, block->box()) : std::nullopt;
        if (!way || *way > nearest) continue;
        nearest = *way;
        currentForwardCollisionBlock = block;
    }
    // A free way restores the speed; this is not reached while Continue holds it at zero.
    if (!currentForwardCollisionBlock) speed = cachedSpeed;
    return bool(currentForwardCollisionBlock);
}

// Words and food that the head touches.
void SnakeBlockController::meetTriggers()
{
    for (SnakeBlockBlock* block : run()->streamer->blocks()) {
        const Rect box = block->box();
        const Vec2 apart{outside(place().x, box.x, box.right()), outside(place().y, box.y, box.top())};
        // The look ahead stops the head up to one step short of a word, about 0.024 rows at 0.425
        // s per row. The extra 0.05 lets that count as a touch.
        if (apart.length() > snakeRadius + 0.05f) continue;
        if (isWord(block->myType) && !run()->hasFTUXCollided) run()->DisableAvoidText();
        if (block->myType == Cell::foodSpace) {
            block->object().setActive(false);
            AddTail();
        }
    }
}

void SnakeBlockController::pullTails()
{
    if (!usePhysTails) {
        // The newest place is in front, so segment i stands where the head was i * ticksPerTail
        // steps ago: with 5 ticks, segment 2 takes entry 10. Until the trail is that long, a
        // segment stays where AddTail put it.
        prevXPos.push_front(place());
        for (size_t i = 0; i < myTails.size(); i++)
            if (i * size_t(ticksPerTail) < prevXPos.size())
                myTails[i]->transform().setLocalPosition(Vec3(prevXPos[i * size_t(ticksPerTail)]));
        // One goes for each one added, so the trail stops growing at this length.
        if (prevXPos.size() > size_t(ticksPerTail) * myTails.size()) prevXPos.pop_back();
        return;
    }
    const float length = 1.5f * snakeRadius;
    Vec2 before = place();
    for (const auto& tail : myTails) {
        Vec2 own = tail->transform().localPosition().xy();
        const Vec2 apart = own - before;
        // A segment is pulled only once it lags too far, and then just to the full length: at
        // length 0.75, one that is 1 away moves 0.25. The next one is measured from the corrected
        // place, so the pull runs down the tail.
        if (apart.length() > length) own = before + apart.unit() * length;
        tail->transform().setLocalPosition(Vec3(own));
        before = own;
    }
}

void SnakeBlockController::onFrame()
{
    if (Input::pressed(Key::T) && !run()->IsPaused() && CompanyDevices::Instance().CompanyDevice()) AddTail();
}

void SnakeBlockController::onLateFrame()
{
    // At height 0 the track is also placed during a pause, so that a new run shows its start. The
    // scale turns track units into those of the canvas.
    if (!run()->IsPaused() || place().y == 0)
        snakeBlockCamera->transform().setAnchoredPosition(
            {0, -(place().y + cameraYOffset) * snakeBlockCamera->transform().scale().y});
}

// --------------------------------------------------------------------------------------------------- lives

void SnakeBlockController::hideRow(SnakeBlockBlock& block) { block.object().parent()->setActive(false); }

void SnakeBlockController::CalcuateTailStuff()
{
    if (resetting) return;
    // Taking the block out of the field means that it is dealt with once, and a step that does not
    // look ahead finds none.
    const Ref<SnakeBlockBlock> block = std::exchange(currentForwardCollisionBlock, {});
    if (!block) {
        removeTailProgress = liveDeductionInterval(); // the first touch bites at once
    } else if (block->myType == Cell::wordBlockadeValid) {
        OnWordBlockCollision();
        hideRow(*block);
    } else {
        // At an interval of 0.33 s the first touch passes the limit at once. After that the
        // progress starts from zero, and the next bite takes about 33 steps of 0.01 s.
        removeTailProgress += Time::physicsStep();
        if (removeTailProgress < liveDeductionInterval() || myTails.empty()) return;
        removeTailProgress = 0;
        loseSegment(*block);
    }
}

void SnakeBlockController::loseSegment(SnakeBlockBlock& block)
{
    // The caller has made sure that there is a segment left.
    SceneObject& tail = *myTails.back();
    SceneObject& burst = tailDeathParticles(*tailparent);
    // Placed before the segment is destroyed, whose position it takes.
    burst.transform().setLocalPosition(tail.transform().localPosition());
    myTails.pop_back();
    _livesUsed++;
    tail.destroy();
    playMinigameSound("Collision");
    shakeMove(*snakeBlockCamera->parent(), 0.2f, {14, 14, 0}, 20);
    const bool word = block.myType == Cell::wordBlockadeInvalid;
    if (myTails.empty()) {
        setEnabled(false);
        run()->HandleFailed();
        if (!word) hideRow(block);                              // so that a continue leads on
        if (word && block.wordText->text().size() <= 1) return; // no level is lost and won at once
    }
    // Each bite at a false word also takes a letter from it; once RemoveLastLetter returns true,
    // the word counts as passed like a real one and its whole row goes.
    if (word && block.RemoveLastLetter()) {
        OnWordBlockCollision();
        hideRow(block);
    }
}

void SnakeBlockController::OnWordBlockCollision()
{
    playMinigameSound("CorrectWord");
    run()->HandleComplete();
    // The speed depends on the level, which the report above may have raised, so it is worked out
    // afterwards.
    speed = cachedSpeed = run()->getSpeedForLevel();
}
