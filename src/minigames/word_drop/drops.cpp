/*
 * Drops word scoops on a timer, first as a lesson and then at random. The lesson object starts the
 * drops and holds the flag that tells the two phases apart; the drop controller reads it each time
 * a drop is due. Words come in sets in which the first is the wrong one and the rest are right. In
 * the lesson the number of scoops the player holds decides which kind falls next.
 */
#include "minigames/word_drop/drops.h"

#include "core/util/plugin_extension.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/draw/pictures/picture.h"
#include "engine/scene/time.h"
#include "minigames/word_drop/manager.h"
#include "minigames/word_drop/shorthands.h"

static constexpr float lessonPause = 7, firstPause = 5;
static constexpr int dropsOfASet = 4;

// --------------------------------------------------------------------------------------------------- drops

void WordDropController::takeSet()
{
    myWords = game()->GetNextLevelData();
    counter = 0;
}

void WordDropController::BeginDrops()
{
    timer = 0;
    ResetDrops();
    hasStarted = true;
}

// Starts again with a new set and the first pause, but leaves the timer and hasStarted alone;
// BeginDrops sets those.
void WordDropController::ResetDrops()
{
    ftuxCounter = 0;
    takeSet();
    randomSet.clear();
    // The indexes cover the whole set, with 0 for the wrong word.
    randomSet.addIntRange(0, int(myWords.size()) - 1);
    nextTime = firstPause;
}

void WordDropController::clearDrops() { MethodExtensionForComponentTransform::DestroyChildren(*dropHolder); }

void WordDropController::onFrame()
{
    if (!hasStarted || game()->IsPaused()) return;
    timer += Time::delta();
    if (timer <= nextTime) return;
    // The flag is true once the lesson is over, not while it runs.
    if (ftuxManager->ftux) {
        CreateWordScoop();
        const float longest = game()->LevelSpeed();
        // Waits between half and all of the level speed: a speed of 6 gives 3 to 6.
        nextTime = sharedRandom().range(longest / 2, longest);
    } else if (game()->PlayerScoops() <= 1) {
        // No scoop yet brings a right word, one scoop a wrong word. With two or more nothing falls
        // until the flag is set.
        if (game()->PlayerScoops() == 1) {
            ftuxManager->SecondLevelFTUX();
            CreateIncorrectFTUXScoop();
        } else {
            CreateCorrectFTUXScoop();
        }
        nextTime = lessonPause;
    }
    timer = 0;
    // After four rounds a new set is taken. The index range stays as ResetDrops made it, so later
    // sets need at least as many words.
    if (++counter < dropsOfASet) return;
    takeSet();
    randomSet.reset();
}

void WordDropController::drop(int position)
{
    Picture* picture = sharedRandom().pick(scoopSprites).get();
    const Transform& band = wordScoopArea->transform();
    const Rect place = band.rect();
    // A random spot across the band, at half its height.
    const Vec2 from = band.toWorld({sharedRandom().range(place.x, place.right()), place.center().y});
    WordScoopBehavior& scoop = wordScoop(*dropHolder);
    // Local units in one world unit: a holder scaled to 0.01 gives 100.
    scoop.unit = 1 / dropHolder->transform().worldScale().y;
    scoop.transform().setPosition(from);
    scoop.SetScoop(game()->LevelSpeed(), myWords[size_t(position)], position != 0, picture);
}

void WordDropController::CreateWordScoop() { drop(randomSet.roll()); }

void WordDropController::CreateCorrectFTUXScoop()
{
    const int rightWords = int(myWords.size()) - 1;
    // Goes round the right words and skips 0: a set of four gives 1, 2, 3, 1. The set needs at
    // least two words, or the remainder divides by zero.
    const int position = ftuxCounter++ % rightWords + 1;
    drop(position);
    logLine("FTUX correct word: " + myWords[size_t(position)]);
}

void WordDropController::CreateIncorrectFTUXScoop()
{
    drop(0);
    logLine("FTUX incorrect word: " + myWords[0]);
}

// -------------------------------------------------------------------------------------------------- lesson

void WordDropFTUXManager::onFirstFrame()
{
    ftux = false;
    FirstLevelFTUX();
}

void WordDropFTUXManager::FirstLevelFTUX()
{
    wordDropController->BeginDrops();
    FTUXText1->setActive(true);
    FTUXText2->setActive(false);
}

// Called for each drop while the player has one scoop, so it must bear repeating.
void WordDropFTUXManager::SecondLevelFTUX()
{
    FTUXText1->setActive(false);
    FTUXText2->setActive(true);
}

void WordDropFTUXManager::EndFTUX()
{
    ftux = true;
    for (const auto& part : {FTUXText1, FTUXText2, FTUXswipe}) part->setActive(false);
}

// Brings back the lesson's drops with a new set; the texts aren't touched here.
void WordDropFTUXManager::RestartFTUX()
{
    ftux = false;
    wordDropController->ResetDrops();
}
