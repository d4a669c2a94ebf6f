/*
 * Leads the player through the first phrase with a highlighted tile and a pointing hand. The hand
 * appears after an opening delay, is hidden at each placed letter and returns when three seconds
 * pass without one. HideHand starts that count and ShowHand stops it.
 */
#include "minigames/two_emojis/tutorial.h"

#include "engine/base/values/text.h"
#include "engine/scene/time.h"
#include "engine/ui/selectable.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/two_emojis/manager.h"
#include "minigames/two_emojis/screen.h"
#include "minigames/two_emojis/shorthands.h"

void Vudi2ZivodiFTUXManager::onFirstFrame()
{
    // StartLevel may have begun the tutorial already, which then looks after the hand and the text
    // itself.
    if (ftux) return;
    FTUXHand->setActive(false);
    FTUXText->setActive(false);
}

void Vudi2ZivodiFTUXManager::StartFTUX()
{
    FTUXHand->setActive(false);
    FTUXText->setActive(false);
    screen()->SetAnswersInteractable(false);
    hintButton->object().setActive(false);
    startRoutine(ShowFTUXElements());
}

Routine Vudi2ZivodiFTUXManager::ShowFTUXElements()
{
    co_await seconds(0.5f);
    screen()->StartFTUX();
    co_await seconds(1);
    // EndFTUX may have run during the wait; without this test the hand and the text would come
    // back after it.
    if (!ftux) co_return;
    ShowHand(screen()->FTUXNewLetterPosition());
    FTUXText->setActive(true);
}

void Vudi2ZivodiFTUXManager::onFrame()
{
    timer = counting ? timer + Time::delta() : 0;
    if (timer < 3) return;
    ShowHand(screen()->FTUXNewLetterPosition());
    timer = 0;
    // Stops the count even if ShowHand got no tile, so a missing tile is logged once, not every
    // three seconds.
    counting = false;
}

void Vudi2ZivodiFTUXManager::ShowHand(SceneObject* tile)
{
    if (!tile) {
        logError("Transform is null, ftux is set to " + toText(ftux) + " with player lvl " +
                 toText(Vudi2ZivodiManager::Instance()->GetPlayerCurrentLevel()));
        return;
    }
    pointAt(*FTUXHand, *tile);
    FTUXHand->setActive(true);
    counting = false;
}

void Vudi2ZivodiFTUXManager::HideHand()
{
    FTUXHand->setActive(false);
    counting = true;
}

void Vudi2ZivodiFTUXManager::EndFTUX()
{
    ftux = false;
    checkedFTUX = true;
    counting = false;
    FTUXText->setActive(false);
    startRoutine(DelayEnablingHintButton());
    screen()->FTUXUnhighlight();
}

Routine Vudi2ZivodiFTUXManager::DelayEnablingHintButton()
{
    co_await seconds(0.5f);
    hintButton->object().setActive(true);
}
