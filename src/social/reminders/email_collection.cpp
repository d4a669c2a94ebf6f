/*
 * Decides when the player may be asked for an email address, and runs the popup that takes it and
 * pays coins for it. The time of the last answer is kept in the preferences and written whenever
 * the popup is disabled, with or without an address. In the popup, typing fills userEmail,
 * submitting stores the address and credits the coins, and the collect step only shows that gain
 * and closes the window.
 */
#include "social/reminders/email_collection.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/storage/c_player_prefs.h"
#include "core/stored_date.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"
#include "server/connection/network_connectivity_pinger.h"
#include "server/sync/server_handler.h"
#include "social/coin_prize.h"
#include "social/network/social_network.h"

#include <regex>

static constexpr const char* lastRequest = "lv_last_email_request";

bool LVEmailCollectManager::IsAvailable()
{
    return GameEcon::IsEnabledAndLevelMet(App::getBehavior().metaGameBehavior().PlayerLevel(),
                                          App::getGameEcon().emailCollectPopupLevel);
}

DateTime LVEmailCollectManager::LastRequestedTime()
{
    // Missing or unreadable text falls back to a default DateTime. When putDateRight returns true
    // the date is stored again, so this getter can write to the preferences.
    DateTime asked = DateTime::parse(CPlayerPrefs::GetString(lastRequest)).value_or(DateTime());
    if (putDateRight(asked)) CPlayerPrefs::SetString(lastRequest, toText(asked));
    return asked;
}

bool LVEmailCollectManager::CanCollect()
{
    const bool known = !trim(App::Player()->email).empty(); // the address itself stays out of the log
    const DateTime now = DateTimeCheat::UtcNow();
    // With a timeout of 7 days, an answer on the 1st at 12:00 puts the end on the 8th at 12:00.
    // The comparison below is strict, so at that very moment the player still isn't asked.
    const DateTime timeoutEnd = LastRequestedTime().addDays(App::getGameEcon().emailCollectTimeoutDays);
    logLine("Email Collect: |Has Email:" + toText(known) + "|");
    logLine("Email Collect: Fb Logged in:" + toText(FacebookPlugin::IsLoggedIn()));
    logLine("Email Collect: Utc Now: " + toText(now) + " -- TimeoutEnd: " + toText(timeoutEnd));
    return !known && now > timeoutEnd;
}

bool LVEmailCollectManager::CheckAvailable()
{
    // Stops at the first check that fails, so CanCollect reads the player and writes its log lines
    // only once IsAvailable has agreed.
    return IsAvailable() && CanCollect() && NetworkConnectivityPinger::Connected() &&
           App::getBehavior().metaGameBehavior().supportsEmailCollectPopup();
}

void LVEmailCollectManager::HandleResponded()
{
    CPlayerPrefs::SetString(lastRequest, toText(DateTimeCheat::UtcNow()));
    CPlayerPrefs::Save();
}

static const Template emailRequests{"managers/EmailRequests",
                                    [](SceneObject& root) { root.add<LVEmailCollectManager>(); }};

// -------------------------------------------------------------------------------------------------- window

// Longer ones are no addresses; the length also keeps the search for the pattern short.
bool LVEmailCollectPopup::isValidEmail(const std::string& text)
{
    static const std::regex pattern(
        R"([a-z0-9!#$%&'*+/=?^_`{|}~-]+(?:\.[a-z0-9!#$%&'*+/=?^_`{|}~-]+)*@)"
        R"((?:[a-z0-9](?:[a-z0-9-]*[a-z0-9])?\.)+[a-z0-9](?:[a-z0-9-]*[a-z0-9])?)",
        std::regex::icase);
    return text.size() <= 254 && std::regex_match(text, pattern);
}

void LVEmailCollectPopup::onCreate()
{
    input->changed.add(*this, [this](const std::string& text) { OnValueChanged_Input(text); });
    submitButton->clicked.add(*this, &LVEmailCollectPopup::OnClick_SubmitButton);
    collectButton->clicked.add(*this, &LVEmailCollectPopup::OnClick_CollectButton);
}

void LVEmailCollectPopup::onEnable()
{
    // Puts the popup back to its first step each time it is enabled, so no address or collect step
    // is left from an earlier showing.
    userEmail.clear();
    submitGroup->setActive(true);
    submitButton->setInteractable(false);
    collectGroup->setActive(false);
    const GameEcon& economy = App::getGameEcon();
    const std::string reward = formatted(economy.emailCollectReward, economy.numberFormatInt);
    rewardSubmitLabel->setText(formatText(
        Localization::Localize("lvemailcollectpopup_default",
                               "Get special bonuses and updates via email!\nGet {0} coins instantly!"),
        reward));
    rewardCollectLabel->setText(reward);
}

void LVEmailCollectPopup::OnValueChanged_Input(const std::string& text)
{
    // userEmail holds either an accepted address without outer spaces or nothing. The submit
    // button follows it, so an edit that spoils the address locks the button again.
    userEmail = isValidEmail(trim(text)) ? trim(text) : "";
    submitButton->setInteractable(!userEmail.empty());
}

void LVEmailCollectPopup::OnClick_SubmitButton()
{
    if (userEmail.empty()) return;
    {
        // Who has given an address isn't asked again, so the coins come with it and not with the next button.
        Preferences::Together atOnce(preferences());
        App::Player()->email = userEmail;
        CurrencyController::CreditBalance(App::getGameEcon().emailCollectReward, "Email Collection");
        App::Player()->SaveState();
    }
    // Asked for after the block has ended, when the address, the coins and the saved state have
    // all been written.
    ServerHandler::Instance()->RequestDataFlush();
    submitGroup->setActive(false);
    collectGroup->setActive(true);
}

void LVEmailCollectPopup::OnClick_CollectButton()
{
    // Locks the button at the first click, so a second one can't start the animation again.
    if (!collectButton->interactable()) return;
    collectButton->setInteractable(false);
    const Decimal balance = CurrencyController::GetBalance();
    coinsAnim->OnCompleteCallback = [this] { FBGWindow::CloseWindow(object()); };
    // The coins were credited on submitting, so the count starts below the balance: with a reward
    // of 100 and a balance of 350 it runs from 250 to 350.
    coinsAnim->Play(balance - App::getGameEcon().emailCollectReward, balance);
}

// Both steps share one card, and onEnable picks the group to show. The two reward labels also get
// their text there, from the current economy.
static void build(SceneObject& window, LVEmailCollectPopup& popup)
{
    Card card = addWindowCard(window, {"stay_in_touch_upper", "STAY IN TOUCH"});
    SceneObject& submit = addGroup(card);
    popup.submitGroup = submit;
    addIcon(addArea(submit, "Picture", {middle, {}, {200, 170}}), "mail", 160, palette().accent);
    popup.rewardSubmitLabel = addParagraph(submit, "", 46);
    popup.input = addTextField(submit, {"email_hint", "you@example.com"}, {middle, {}, {720, 116}});
    popup.submitButton = addButton(submit, {"submit_upper", "SUBMIT"});

    SceneObject& collect = addGroup(card);
    popup.collectGroup = collect;
    addParagraph(collect, {"thank_you_e_upper", "THANK YOU!"}, 56);
    const CoinPrize prize = addCoinPrize(collect);
    popup.rewardCollectLabel = prize.amount;
    popup.collectButton = addButton(collect, {"collect_upper", "COLLECT"});
    popup.coinsAnim = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnim->animParentXfm = prize.coins.object();
}
static const WindowTemplate<LVEmailCollectPopup> email{build, [](LVEmailCollectPopup&) {}};
