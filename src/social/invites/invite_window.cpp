/*
 * Runs the invitation window, and the button that leads to it. The window has three sections, and
 * setStatus shows one at a time: the channels for inviting, the thanks after sending, and the
 * coins to collect. A channel button calls the invite manager and then switches to the thanks,
 * while the collect button has the manager pay and plays the coins before closing. The button
 * first checks the network and opens the window only if there is a connection. A row for a list of
 * friends stands at the end.
 */
#include "social/invites/invite_window.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "daily/daily_bonus_manager.h"
#include "daily/windows/daily_bonus_popup.h"
#include "engine/base/values/format.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/photo.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "server/connection/network_connectivity_pinger.h"
#include "social/coin_prize.h"
#include "social/invites/invite_manager.h"

// Fills in the texts that build leaves empty and ties the buttons to their methods. It uses the
// references set by build, so a control added here has to be created there too.
void LVInvite::onCreate()
{
    const GameEcon& economy = App::getGameEcon();
    const std::string& game = App::Configuration()->appConfig->gameName;
    m_eachRewordTxt->setText(toText(economy.FInviterCoinsReward));
    m_text_info->setText(formatText(
        Localization::Localize("invite_info", "Invite your friends to play {0} and earn coins!"), game));
    m_sentTextInfoTxt->setText(formatText(
        Localization::Localize(
            "invite_sent_info",
            "Receive your reward when your friend downloads {0} from your link and plays {1} levels!"),
        game, economy.FInviterLevelComplete));
    m_emailBtn->clicked.add(*this, &LVInvite::OnEmailButtonClicked);
    m_textBtn->clicked.add(*this, &LVInvite::OnTextButtonClicked);
    m_moreBtn->clicked.add(*this, &LVInvite::OnMoreButtonClicked);
    m_sentOKBtn->clicked.add(*this, &LVInvite::OnSentOKButtonClicked);
    m_collectBtn->clicked.add(*this, &LVInvite::OnCollectButtonClicked);
    // Hides the two sections that don't fit the first status. Whoever opens the window usually
    // sets another status afterwards.
    setStatus(m_status);
}

// Switches to one section. For COLLECT it also makes the button usable again and takes the amount
// from the manager at this moment, so later changes don't show until the status is set again.
void LVInvite::setStatus(LVInviteStatus status)
{
    m_status = status;
    m_inviteSection->setActive(status == INVITE);
    m_sentSection->setActive(status == SENT);
    m_collectSection->setActive(status == COLLECT);
    if (status != COLLECT) return;
    m_collectBtn->setInteractable(true);
    const auto invites = LVInviteManager::Instance();
    m_collectCoinAmoutTxt->setText(
        formatted(invites ? invites->RewardCoinsCount() : Decimal(0), App::getGameEcon().numberFormatInt));
}

void LVInvite::OnEmailButtonClicked() { send(&LVInviteManager::SendEmail); }

void LVInvite::OnTextButtonClicked() { send(&LVInviteManager::SendText); }

void LVInvite::OnMoreButtonClicked() { send(&LVInviteManager::ShareMore); }

// The three channels differ only in the manager's method, which is handed over as a member
// pointer. These methods return nothing, so the thanks follow one second after the tap and not
// upon a result.
void LVInvite::send(void (LVInviteManager::*channel)())
{
    if (const auto invites = LVInviteManager::Instance()) (invites.get()->*channel)();
    callLater(1, [this] { SetToSentStatus(); });
}

void LVInvite::SetToSentStatus()
{
    setStatus(SENT);
    // This mark also ends the recommendation popup, which doesn't show once an invitation was
    // sent.
    LVInviteManager::setInviteSent();
}

void LVInvite::OnCollectButtonClicked()
{
    // The button is disabled before the payment, so further taps while the coins fly do nothing.
    // Only setStatus with COLLECT enables it again.
    if (!m_collectBtn->interactable()) return;
    m_collectBtn->setInteractable(false);
    // The balance is read before and after the payment, so the animation counts from the old value
    // to the new one: 200 to 300 for a reward of 100.
    const Decimal before = CurrencyController::GetBalance();
    if (const auto invites = LVInviteManager::Instance()) invites->CollectReward();
    // The callback is in place before the animation starts, so its end can't be missed. This is
    // what closes the window after collecting.
    coinsAnim->OnCompleteCallback = [this] { Close(); };
    coinsAnim->Play(before, CurrencyController::GetBalance());
}

void LVInvite::Close() { FBGWindow::CloseWindow(object()); }

// Runs however the window goes away, not only through Close, and leads on to the daily bonus if
// one is available and this edition has that popup.
void LVInvite::onDisable()
{
    stopAllRoutines();
    if (LVDailyBonusManager::CheckAvailable() &&
        App::getBehavior().metaGameBehavior().supportsDailyLoginRewardPopup())
        showWindow<LVDailyBonusPopup>();
}

// Creates all three sections in the same card and stores their controls in the popup. The
// paragraphs without words get theirs in onCreate, as they contain the game's name and values from
// the economy.
static void build(SceneObject& window, LVInvite& popup)
{
    Card card = addWindowCard(window, {"invite_friends_upper", "INVITE FRIENDS"});
    SceneObject& invite = addGroup(card, 34);
    popup.m_inviteSection = invite;
    popup.m_eachRewordTxt = addCoinPrize(invite).amount;
    popup.m_text_info = addParagraph(invite, "", 46);
    // Makes one channel button. The buttons differ only in words and icon.
    auto channel = [&](const Words& words, const char* icon) -> KitButton& {
        KitButton& button = addButton(invite, words, ButtonKind::Secondary);
        button.setIcon(icon);
        return button;
    };
    popup.m_emailBtn = channel({"email_upper", "E-MAIL"}, "mail");
    popup.m_textBtn = channel({"text_message_upper", "MESSAGE"}, "chat");
    popup.m_moreBtn = channel({"more_upper", "MORE"}, "share");

    SceneObject& sent = addGroup(card);
    popup.m_sentSection = sent;
    addPicture(sent, "picture/heart", {middle, {}, {210, 210}});
    popup.m_sentTextInfoTxt = addParagraph(sent, "", 46);
    popup.m_sentOKBtn = addButton(sent, {"ok_upper", "OK"});

    SceneObject& collect = addGroup(card);
    popup.m_collectSection = collect;
    addParagraph(collect, {"invite_collect", "Your friends are playing. Thank you for bringing them!"}, 46);
    const CoinPrize prize = addCoinPrize(collect);
    popup.m_collectCoinAmoutTxt = prize.amount;
    popup.m_collectBtn = addButton(collect, {"collect_upper", "COLLECT"});
    popup.coinsAnim = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnim->animParentXfm = prize.coins.object();
}
static const WindowTemplate<LVInvite> invite{build, [](LVInvite&) {}};

// ---------------------------------------------------------------------------------------------- the button

void LVInvitePopupButton::onFirstFrame()
{
    MyButton::onFirstFrame();
    object().setActive(LVInviteManager::IsEnabled());
    // A button that starts out visible waits for the server's settings, which may yet switch
    // invitations off. One that closes its own window keeps the state of its first frame.
    if (LVInviteManager::IsEnabled() && !closeCurrentWindow)
        NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerSync");
}

void LVInvitePopupButton::receivers(Receivers& on)
{
    // The base class enters its own receivers first; without this call they would be lost.
    MyButton::receivers(on);
    on("OnServerSync", &LVInvitePopupButton::OnServerSync);
}

void LVInvitePopupButton::OnServerSync()
{
    // One sync is enough, so the button stops listening at the first.
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnServerSync");
    callLater(0, [this] {
        object().setActive(LVInviteManager::IsEnabled());
    }); // the economy reads its settings first
}

void LVInvitePopupButton::OnButtonClick()
{
    MyButton::OnButtonClick();
    const auto network = NetworkConnectivityPinger::Instance();
    // A callback that is already set means that someone still waits for a ping. The tap is then
    // ignored, so that the other's callback isn't overwritten.
    if (!network || network->OnPingDone) return;
    network->OnPingDone = [self = Ref(this), network](bool connected) {
        network->OnPingDone = {}; // or each later look for the network would open the window again
        if (self) self->OpPingDone(connected);
    };
    network->PingGoogle();
}

// Opens the invitation at its first section, or shows the message about the missing network. In
// both cases the window around the button closes if closeCurrentWindow is set. The message holds
// its own copy of leadBack, so it can still call it after this button is gone.
void LVInvitePopupButton::OpPingDone(bool connected)
{
    if (!connected)
        LVInviteManager::ShowNoInternetPopup(leadBack);
    else if (const auto window = showWindow<LVInvite>(true))
        window->setStatus(LVInvite::INVITE);
    if (closeCurrentWindow) windowsOfScene()->CloseCurrentWindow();
}

void RowInviteFriends::Build(const std::string& name, const std::string& avatarUrl)
{
    nameText->setText(name);
    // The address and both sizes are set before Load starts.
    photo->url = avatarUrl;
    photo->SetSize(100, 100);
    photo->SetRealSize(100, 100);
    photo->Load();
}

void RowInviteFriends::OnToggleChanged() { playButtonSound(); }
