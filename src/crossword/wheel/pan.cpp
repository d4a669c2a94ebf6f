/*
 * Runs the letter wheel, from dealing the letters to passing on the finger's moves. Load cuts the
 * level's word into tiles, chooses which tile lies in which slot and gives that order to the text
 * preview; routines then place the tiles and hand the slots' world positions to the LineDrawer. A
 * shuffle rewrites only `indexes` and then moves the tiles after it. Pointer events go on to the
 * LineDrawer. The wheel stays invisible and without input until EnablePan, and Load has to have
 * filled the lists before a slot is looked up.
 */
#include "crossword/wheel/pan.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "core/util/mono_utils.h"
#include "crossword/main_controller.h"
#include "crossword/messages/gameplay_message.h"
#include "crossword/wheel/line_drawer.h"
#include "crossword/wheel/text_preview.h"
#include "crossword/wheel/wheel_order.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/prefs.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/localization/localization.h"

#include <algorithm>
#include <limits>

static Ref<Pan> latestPan;

Pan* Pan::instance() { return latestPan.get(); }

// No touch reaches the wheel before the level is on the board.
void Pan::onCreate()
{
    latestPan = this;
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnCanvasResized");
    auto& group = object().getOrAdd<CanvasGroup>();
    group.interactable = group.blocksInput = false;
    group.setAlpha(0);
}

void Pan::onFirstFrame()
{
    // Load takes this as the seed of the letters' order, so it has to be set first for a level to
    // be dealt the same way each time.
    level = Prefs::currentLevel();
    if (auto* controller = MainController::instance())
        controller->onLevelComplete.add(*this, &Pan::OnLevelComplete);
}

void Pan::receivers(Receivers& on)
{
    on("OnCanvasResized", &Pan::RecalculateLetterPositions);
    on("Shuffle", &Pan::Shuffle);
}

void Pan::EnablePan()
{
    CanvasGroup* group = object().get<CanvasGroup>();
    group->interactable = group->blocksInput = true;
    fadeTo(*group, 1, 0.3f);
}

// --------------------------------------------------------------------------------------------- the letters

// None for a level that has other letters than the tutorial counts on, as a stored one may.
static std::optional<std::vector<int>> tutorialOrder(const std::vector<std::string>& tiles,
                                                     const std::vector<int>& dealt)
{
    const int level = App::getBehavior().metaGameBehavior().PlayerLevel();
    const auto order = MRLDataParser::Instance()->GetIndexesForTutorialLevel(level, int(tiles.size()), tiles);
    // Each tile has to occur exactly once, since indexes[slot] is used unchecked to reach tiles
    // and letters. For three tiles {2, 0, 1} passes, while {0, 1} or {0, 1, 3} gives nullopt.
    return std::ranges::is_permutation(order, dealt) ? std::optional(order) : std::nullopt;
}

void Pan::Load(const GameLevel& gameLevel)
{
    const bool tutorial = LVFTUXManager::IsShowing();
    auto& edition = App::getBehavior();
    const int playerLevel = edition.metaGameBehavior().PlayerLevel();
    tileStrings = wheelLetters(gameLevel.word);
    const int count = numberOfLetters();
    letterLocalPositions = wheelSlots(count, edition.gameplayBehavior().GetWordPanRadius(count),
                                      edition.gameplayBehavior().GetPanElipseAdjustment());

    // Tiles are appended in the order of tileStrings, so a letter and its tile share one index.
    // Nothing here empties letterTexts, so the pairing needs a list that was empty before.
    for (const std::string& letter : tileStrings) {
        auto& tile = MonoUtils::letterTile().copy(centerPoint.get());
        tile.transform().setScale(GetScaleMultBasedOnCount(count));
        tile.transform().setAngle(static_cast<float>(sharedRandom().range(-10, 10)));
        letterTexts.push_back(tile.get<LetterTile>());
        letterTexts.back()->setLetter(toUpper(letter));
    }

    // The later choice wins: first the seeded order, then the readable one for early levels
    // outside a challenge, then the tutorial's if it fits these letters.
    indexes = seededOrder(count, level);
    if (playerLevel <= App::getGameEcon().finalForcedLetterLayoutLevel &&
        !LVDailyChallengeManager::PlayingChallenge())
        indexes = readableOrder(gameLevel.answers, tileStrings);
    if (tutorial) indexes = tutorialOrder(tileStrings, indexes).value_or(indexes);
    // Reads `indexes` only after its first wait, when the final order stands.
    startRoutine(enableLetters());
    // Set before ShowFTUX, because HighlightLetter ignores requests until then.
    hasInitialized = true;
    if (tutorial) LVFTUXManager::Instance()->ShowFTUX();
    tellPreview();
    startRoutine(placeTiles());
    RecalculateLetterPositions();
}

// Hands the letters over by slot instead of by tile, because the preview is given slots. With
// tileStrings {A, B, C} and indexes {2, 0, 1} it gets C, A, B. This has to follow each change of
// `indexes`, or the preview would spell other letters than the wheel shows.
void Pan::tellPreview()
{
    textPreview->tileStrings.clear();
    for (int tile : indexes) textPreview->tileStrings.push_back(tileStrings[static_cast<size_t>(tile)]);
}

// Letters can be selected one frame after they were dealt. Only the first two levels hold some back, and only
// until their first word.
Routine Pan::enableLetters()
{
    co_await nextFrame();
    auto* controller = MainController::instance();
    const bool begins =
        controller && controller->WordsCompleted() == "|" && tutorialOrder(tileStrings, indexes);
    // Where the tutorial's order does not fit or a word has been found, the largest int is asked
    // for instead, so that no early level's restriction applies.
    const int level =
        begins ? App::getBehavior().metaGameBehavior().PlayerLevel() : std::numeric_limits<int>::max();
    LineDrawer::instance()->allowedPositions =
        MRLDataParser::Instance()->GetAllowedLetters(level, numberOfLetters(), tileStrings, indexes);
}

Routine Pan::placeTiles()
{
    co_await endOfFrame();
    for (size_t slot = 0; slot < indexes.size(); slot++) {
        SceneObject& tile = letterTexts[static_cast<size_t>(indexes[slot])]->object();
        tile.transform().setLocalPosition(letterLocalPositions[slot]);
        // They come in one after the other.
        const Vec3 full = tile.transform().scale();
        // The full size is read before shrinking, since Load chose it by the number of letters.
        // Slot 0 starts after 0.1 s and slot 5 after 0.3 s, so six letters are all in after 0.65
        // s.
        tile.transform().setScale(full * 0.6f);
        scaleTo(tile, full, 0.35f).ease(Ease::OutBack).delay(0.1f + 0.04f * static_cast<float>(slot));
    }
}

void Pan::RecalculateLetterPositions()
{
    // refreshPositions writes into the LineDrawer without asking again, so the request is dropped
    // here while there is none.
    if (object().activeInScene() && LineDrawer::instance()) startRoutine(refreshPositions());
}

Routine Pan::refreshPositions()
{
    co_await endOfFrame();
    auto& container = centerPoint->transform();
    const float scale = App::getBehavior().gameplayBehavior().GetLetterTileContainerScale();
    // The scale comes first: toWorld goes through this transform, and points taken earlier would
    // belong to the old size.
    container.setScale({scale, scale, 1});
    letterPositions.clear();
    // Taken from the slots and not from the tiles, so the points are right even while tiles are in
    // flight, and a shuffle needs no refresh.
    for (const Vec3& slot : letterLocalPositions) letterPositions.push_back(container.toWorld(slot.xy()));
    LineDrawer::instance()->letterPositions = letterPositions;
}

void Pan::onRectChanged() { RecalculateLetterPositions(); }

void Pan::HighlightLetter(int slot, bool on)
{
    if (hasInitialized)
        letterTexts[static_cast<size_t>(indexes[static_cast<size_t>(slot)])]->SetHighlight(on);
}

void Pan::UnhighlightAllLetters()
{
    for (const auto& tile : letterTexts) tile->SetHighlight(false);
}

int Pan::IsInRectofAnyTile(Vec2 screen) const
{
    // Where tiles overlap, the lowest slot wins. Before Load there are no slots and the answer is
    // -1.
    for (int slot = 0; slot < static_cast<int>(indexes.size()); slot++)
        if (IsInRectofTile(slot, screen)) return slot;
    return -1;
}

bool Pan::IsInRectofTile(int slot, Vec2 screen) const
{
    const auto& tile = letterTexts[static_cast<size_t>(indexes[static_cast<size_t>(slot)])];
    const auto& place = tile->CollisionRect()->transform();
    const Camera* camera = Camera::main();
    // The point is brought into the tile's own space, so the tile's tilt and scale count in the
    // test. Without a main camera nothing is hit.
    return camera && place.rect().contains(place.toLocal(camera->screenToWorld(screen)));
}

std::string Pan::GetLetter(int slot) const
{
    return tileStrings[static_cast<size_t>(indexes[static_cast<size_t>(slot)])];
}

float Pan::GetScaleMultBasedOnCount(int count) const
{
    return App::getBehavior().gameplayBehavior().SetWordTileScale(count);
}

void Pan::OnLevelComplete()
{
    for (const auto& tile : letterTexts) fadeTo(tile->object().getOrAdd<CanvasGroup>(), 0, 0.5f);
    if (!shuffleButton) return;
    auto& shuffle = shuffleButton->getOrAdd<CanvasGroup>();
    // Switched off at once, not at the end of the fade, so the vanishing button takes no more
    // taps.
    shuffle.blocksInput = false;
    fadeTo(shuffle, 0, 0.5f);
}

// --------------------------------------------------------------------------------------------- the shuffle

void Pan::Shuffle()
{
    // With fewer than two letters the loop below could never find a different order. isShuffling
    // holds back further shuffles until spread has finished.
    if (LVFTUXManager::IsShowing() || isShuffling || indexes.size() < 2) return;
    isShuffling = true;
    // Drawn again until the order really changes: from {0, 1} only {1, 0} ends the loop. The new
    // order stands before any tile moves.
    for (const auto before = indexes; indexes == before;) sharedRandom().shuffle(indexes);
    tellPreview();
    gather();
    if (auto audio = LVAudioController::Instance()) {
        audio->sound->PlayButtonSound();
        audio->sound->PlayGeneralSound(LVAudioDefinition::GeneralClip::ShuffleWords);
    }
    auto* controller = MainController::instance();
    if (controller && !LVDailyChallengeManager::PlayingChallenge())
        controller->setShufflesUsed(controller->ShufflesUsed() + 1);
}

// All letters whirl into the middle …
void Pan::gather()
{
    auto& random = sharedRandom();
    Tween last;
    for (const auto& tile : letterTexts) {
        const float time = random.range(0.12f, 0.2f);
        // After the loop `last` is the move of the last tile in letterTexts, and its arrival
        // starts spread.
        last = moveTo(tile->object(), {random.range(-15.f, 15.f), random.range(-15.f, 15.f)}, time)
                   .ease(Ease::InQuad);
        // Up to two full turns either way; spread brings the angle back to within 10 degrees.
        rotateTo(tile->object(), static_cast<float>(random.range(-720, 720)), time).ease(Ease::InQuad);
    }
    last.onComplete([this] { spread(); });
}

// … and out again to their new places.
void Pan::spread()
{
    auto& random = sharedRandom();
    Tween last;
    for (size_t tile = 0; tile < letterTexts.size(); tile++) {
        // Looks `indexes` up backwards, from the tile to its slot: with {2, 0, 1} tile 0 goes to
        // slot 1. The search succeeds because `indexes` holds each tile once.
        const auto slot = static_cast<size_t>(
            std::find(indexes.begin(), indexes.end(), static_cast<int>(tile)) - indexes.begin());
        const float time = random.range(0.12f, 0.2f) + random.range(0.f, 0.2f);
        auto& object = letterTexts[tile]->object();
        last = moveTo(object, letterLocalPositions[slot], time).ease(Ease::OutQuad);
        rotateTo(object, random.range(-10.f, 10.f), time + 0.15f).ease(Ease::OutQuad);
    }
    // The next shuffle is let in when the last tile in the list has arrived; its turn runs 0.15 s
    // longer than its move.
    last.onComplete([this] { isShuffling = false; });
}

// ---------------------------------------------------------------------------------------------- the finger

void Pan::onPress(PointerEvent& event) { LineDrawer::instance()->DoPointerDown(event.position); }

void Pan::onBeginDrag(PointerEvent&)
{
    didDrag = true;
    LineDrawer::instance()->BeginDrag();
}

void Pan::onDrag(PointerEvent& event) { LineDrawer::instance()->DoDrag(event.position); }

void Pan::onEndDrag(PointerEvent&)
{
    didDrag = false;
    LineDrawer::instance()->EndDrag(true);
}

void Pan::onRelease(PointerEvent&)
{
    // A tap adds one, a swipe starts the count again. This needs the release to come before
    // onEndDrag, which clears didDrag.
    setWrongClickCounter(didDrag ? 0 : wrongClickCount + 1);
    LineDrawer::instance()->EndDrag(true);
}

void Pan::setWrongClickCounter(int count)
{
    wrongClickCount = count;
    // Two taps in a row pass silently; the third shows the hint and starts the count again, even
    // if no message is wired.
    if (count < 3) return;
    wrongClickCount = 0;
    if (swipeLettersMessage)
        swipeLettersMessage->ShowMessage(
            Localization::Localize("gameplay_message_swipe_letters", "Swipe the Letters"));
}
