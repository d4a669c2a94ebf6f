/*
 * Collects the free hint managers on its object and, after each scene load, chooses one that is
 * eligible and has free hints left. The hint button then asks for the stored answer, and the
 * chosen manager may add a bubble to that button. The trial for new players, one such manager,
 * decides by level and keeps no count of hints.
 */
#include "crossword/hints/free_hint_manager_manager.h"

#include "app/app.h"
#include "crossword/hints/hint_button.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/format.h"
#include "engine/scene/scene.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/localization/localization.h"

void FreeHintManagerManager::InitMonoSingleton()
{
    for (auto* manager : object().all<FreeHintManager>()) {
        // Managers that are not eligible now are kept too, because eligibility is asked again at
        // each later step.
        freeHintManagers.push_back(manager);
        if (manager->freeHintEligable()) manager->Init();
    }
    Scenes::loaded().add(*this, [this](Scene&, LoadMode) { OnSceneLoaded(); });
}

void FreeHintManagerManager::OnSceneLoaded()
{
    for (const auto& manager : freeHintManagers)
        if (manager->freeHintEligable()) manager->OnSceneChange();
    // This comes last, so that the choice sees what the managers changed in OnSceneChange.
    UpdateFreeHintEligable();
}

void FreeHintManagerManager::UpdateFreeHintEligable()
{
    lastChosen = nullptr;
    // The loop does not stop at the first match: if several managers qualify, the last one in the
    // list wins.
    for (const auto& manager : freeHintManagers)
        if (manager->freeHintEligable() && manager->hasFreeHintsRemaining()) lastChosen = manager;
    freeHintOnLastCheck = bool(lastChosen);
}

void FreeHintManagerManager::OnHintUsed(bool wasFree)
{
    for (const auto& manager : freeHintManagers)
        if (manager->freeHintEligable()) manager->OnHintUsed(wasFree);
}

void FreeHintManagerManager::DoHintButtonStartBehavior(LVHintButton& button)
{
    lvHbutton = &button;
    if (lastChosen) lastChosen->DoButtonStartBehavior(button);
}

bool FreeHintTrialController::freeHintEligable()
{
    const int last = App::getGameEcon().freeHintFinalLevel;
    // The final level itself is no longer free: with 5, hints are free up to level 4. A negative
    // value turns the trial off, and daily challenges are left out.
    return !LVDailyChallengeManager::PlayingChallenge() && last >= 0 && App::Player()->level() < last;
}

void FreeHintTrialController::DoButtonStartBehavior(LVHintButton& button)
{
    const GameEcon& economy = App::getGameEcon();
    const int level = App::Player()->level();
    // Each message appears at exactly one level. If both settings name the same level, the first
    // message wins.
    if (level == economy.freeHintInitialTooltip)
        button.SetPopup(
            formatText(Localization::Localize("free_hints_until", "Hints are free until Level {0}"),
                       economy.freeHintFinalLevel),
            false);
    else if (level == economy.freeHintEndingTooltip)
        button.SetPopup(
            formatText(Localization::Localize("free_hints_end", "Free Hints Trial ends at Level {0}"),
                       economy.freeHintFinalLevel),
            false);
}
