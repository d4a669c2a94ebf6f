/*
 * Pays a one-time coin gift for reaching the unlock level and shows it later. OnPlayerLevelUp pays
 * and raises giftIsNew; the next OnSceneChange lowers that flag and hands the held coins to the
 * popup. In levels before the unlock level, OnGameSceneBegan reminds of the gift at regular
 * intervals.
 */
#include "events/mystery_gift_manager.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/values/format.h"
#include "events/mystery_gift_popup.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"

static int playerLevel() { return App::getBehavior().metaGameBehavior().PlayerLevel(); }

void MysteryGiftManager::OnPlayerLevelUp()
{
    Player& player = *App::Player();
    // The level must equal the unlock level: a player who is already past it gets nothing here.
    if (playerLevel() != App::getGameEcon().mysteryGiftUnlockLevel || player.Properties().MysteryGiftReceived)
        return;
    giftIsNew = true;
    coins = holdBack(App::getGameEcon().mysteryGiftReward);
    // Before the coins, so that both reach the disk together.
    player.Properties().MysteryGiftReceived = true;
    player.Properties().Save(false);
    player.AddCredits(App::getGameEcon().mysteryGiftReward, "Mystery Gift");
}

void MysteryGiftManager::OnSceneChange()
{
    // The exchange lowers the flag as it reads it, so one gift opens one popup.
    if (!std::exchange(giftIsNew, false)) return;
    const auto popup = LVWindowManager::Instance()->ShowUGUIMonolith<LVMysteryGiftPopup>();
    if (popup) popup->coinsAnim->reward = std::move(coins);
}

void MysteryGiftManager::OnGameSceneBegan()
{
    coins.reset();
    const GameEcon& economy = App::getGameEcon();
    const int level = playerLevel(), interval = economy.mysteryGiftFlyoutLevelInterval;
    // With an unlock level of 20 and an interval of 5, levels 5, 10 and 15 show the reminder. An
    // interval of 0 must be turned away before the remainder is taken.
    if (level >= economy.mysteryGiftUnlockLevel || interval <= 0 || level % interval != 0) return;
    if (auto message = MysteryGiftFlyoutMessage::Instance())
        message->ShowMessage(formatText(
            Localization::Localize("mystery_gift_reach_level", "Reach Level {0} to receive a Mystery Gift!"),
            economy.mysteryGiftUnlockLevel));
}

static const Template mysteryGifts{"managers/MysteryGiftManager",
                                   [](SceneObject& root) { root.add<MysteryGiftManager>(); }};
