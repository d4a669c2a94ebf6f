/*
 * Decides whether the starter pack applies to the player, keeps its time limit and passes its
 * purchase on. The date stored under lastShownKey is when the offer ends; onEnable has it written,
 * and the time checks read it back. The popup opens only if featureRelavent finds no reason
 * against it. TryMakePurchase then builds the package, and purchaseResult hears how the purchase
 * went.
 */
#include "store/offers/starter_pack.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/company_devices.h"
#include "core/storage/c_player_prefs.h"
#include "core/stored_date.h"
#include "engine/base/log.h"
#include "player/economy/game_econ.h"
#include "player/economy/packages_manager.h"
#include "player/player.h"
#include "server/api/json_dictionary.h"
#include "store/purchase_proxy.h"
#include "store/windows/starter_pack_popup.h"

static int playerLevel() { return App::getBehavior().metaGameBehavior().PlayerLevel(); }

static void tellDevelopers(const char* line)
{
    if (CompanyDevices::Instance().CompanyDevice()) logLine(line);
}

// Gives the first reason that holds, or null when the pack applies. The texts only serve the log.
const char* LVStarterPackController::whyNot()
{
    const GameEcon& economy = App::getGameEcon();
    if (App::Player()->NumPurchase() >= 1)
        return "Not Showing Starter pack because this user is flagged as a purchaser";
    if (!economy.starterPackEnabled)
        return "Not Showing Starter pack because the feature knob is set to disabled";
    if (playerLevel() < economy.starterPackLevel)
        return "Not Showing Starter pack because the user is too low level";
    // The timer can start by itself only at the unlock level. With that level at 10, a player at
    // 12 without a stored date has missed the offer, while one whose timer began at 10 still gets
    // it at 12 until it runs out.
    if (!starterPackTimerStarted() && playerLevel() > economy.starterPackLevel)
        return "Not Showing Starter pack because the user did not see it at the unlock level";
    if (HasSeenExpiredStarterPack())
        return "Not Showing Starter pack because the alloted time to show the feature has expired";
    return nullptr;
}

bool LVStarterPackController::featureRelavent()
{
    const char* reason = whyNot();
    tellDevelopers(reason ? reason
                          : "Starter Pack feature relevent, should be showing popup at proper level");
    return !reason;
}

bool LVStarterPackController::starterPackTimerStarted() { return CPlayerPrefs::HasKey(lastShownKey); }

// Returns the end of the offer, or the present time if no date is stored or it can't be read. A
// date that putDateRight has changed is stored again, so that later calls start from the corrected
// one.
DateTime LVStarterPackController::starterPackShownAt()
{
    auto end =
        starterPackTimerStarted() ? DateTime::parse(CPlayerPrefs::GetString(lastShownKey)) : std::nullopt;
    if (end && putDateRight(*end, App::getGameEcon().starterPackTimeSpan))
        CPlayerPrefs::SetString(lastShownKey, toText(*end));
    return end.value_or(DateTimeCheat::UtcNow());
}

// The full time span before the timer starts; below zero once the offer is over.
TimeSpan LVStarterPackController::timeRemaining()
{
    return starterPackTimerStarted() ? starterPackShownAt() - DateTimeCheat::UtcNow()
                                     : App::getGameEcon().starterPackTimeSpan;
}

bool LVStarterPackController::HasSeenExpiredStarterPack()
{
    return starterPackTimerStarted() && starterPackShownAt() < DateTimeCheat::UtcNow();
}

bool LVStarterPackController::IsInStarterPackDelay()
{
    const GameEcon& economy = App::getGameEcon();
    return starterPackTimerStarted() &&
           DateTimeCheat::UtcNow() - (starterPackShownAt() + economy.starterPackTimeSpan) <
               economy.starterPackWaterfalDelay;
}

void LVStarterPackController::SetTimeShown()
{
    // The first call fixes the end. With a span of 72 hours, a call on Monday noon stores Thursday
    // noon, and without this check each later call would push that further away.
    if (starterPackTimerStarted()) return;
    CPlayerPrefs::SetString(lastShownKey,
                            toText(DateTimeCheat::UtcNow() + App::getGameEcon().starterPackTimeSpan));
    CPlayerPrefs::Save();
}

void LVStarterPackController::onEnable()
{
    if (playerLevel() == App::getGameEcon().starterPackLevel && !starterPackTimerStarted() &&
        SceneDictator::IsInGameScene())
        SetTimeShown();
}

void LVStarterPackController::TryShowPopup()
{
    tellDevelopers("Trying to show starter pack");
    if (CPlayerPrefs::GetInt(sawPromptedPopup) >= 1 || !featureRelavent() ||
        playerLevel() != App::getGameEcon().starterPackLevel)
        return;
    tellDevelopers("Starter pack should be showing");
    showWindow<LVStarterPackPopup>();
    setAccessPoint(TrackerPurchasePoints::StarterPackLevelComplete);
}

// The model is kept as a member because OnPurchaseFail takes the coins from it. A purchase that
// doesn't even begin is reported as failed right here.
void LVStarterPackController::TryMakePurchase()
{
    model = PurchaseModel(JsonDictionary(PackagesManager::GetPackageById("id_starter_pack")));
    PurchaseProxy::setCurrentPurchasePoint(ap);
    if (!PurchaseProxy::Purchase(model)) OnPurchaseFail();
}

void LVStarterPackController::OnPurchaseSuccess(const PurchaseModel& purchase)
{
    // Nobody may be listening, and calling an empty std::function throws.
    if (purchaseResult) purchaseResult(true, purchase.Credits());
}

void LVStarterPackController::OnPurchaseFail()
{
    if (purchaseResult) purchaseResult(false, model.Credits());
}
