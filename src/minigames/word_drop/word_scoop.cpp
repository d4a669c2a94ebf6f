/*
 * Lets one scoop fall by the clock, without physics, and settles what a miss means when it reaches
 * the bottom; a catch is settled by the catcher.
 */
#include "minigames/word_drop/word_scoop.h"

#include "engine/base/log.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/scene/time.h"
#include "minigames/word_drop/drops.h"
#include "minigames/word_drop/manager.h"

#include <algorithm>

// The speed is a duration in seconds, so a greater one falls more slowly.
void WordScoopBehavior::SetScoop(float newSpeed, const std::string& newWord, bool status, Picture* newSprite)
{
    mySpeed = newSpeed;
    word = newWord;
    isCorrect = status;
    if (myText) myText->setText(word);
    if (sr) sr->setPicture(newSprite);
}

Picture* WordScoopBehavior::ScoopSprite() const { return sr ? sr->picture() : nullptr; }

void WordScoopBehavior::onFirstFrame()
{
    if (const auto& drops = WordDropManager::Instance()->wordDropController) killPos = drops->killTransform;
}

void WordScoopBehavior::onFrame()
{
    // No time is added during a pause, so the scoop goes on from where it stopped.
    if (WordDropManager::Instance()->IsPaused()) return;
    delta += Time::delta();
    // The end lies a little below -5, so the test below is met despite rounding, after about 5.47
    // of 5.5 seconds.
    const float y = std::lerp(5.f, -5.05f, std::clamp(delta / mySpeed, 0.f, 1.f));
    // A window that gets narrower takes it along.
    const float reach =
        WordDropManager::Instance()->GetWordDropController().wordScoopArea->transform().size().x / 2;
    transform().setLocalPosition({std::clamp(transform().localPosition().x, -reach, reach), y * unit});
    if (y <= -5) DestroyAndCheck();
}

void WordScoopBehavior::DestroyAndCheck()
{
    const auto game = WordDropManager::Instance();
    if (isCorrect) {
        game->HandleFail();
    } else if (game->PlayerScoops() == 1) {
        logLine("FTUX done");
        if (const auto lesson = WordDropFTUXManager::Instance()) lesson->EndFTUX();
    }
    object().destroy();
}
