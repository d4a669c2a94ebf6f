/*
 * Runs two cards that lie over the challenge popup: one to choose a friend as partner, one to
 * collect what both have earned together. SetupGrid lists the manager's friends, a tap asks for
 * the partnership, and the answer hides the panel. For the reward, SetupUI must run before
 * OnCollect: it works out which halves of the day are owed and leaves the result in
 * completed_morning, completed_evening and reward. After the coins the popup is asked whether more
 * is due, and the card is either filled again or hidden.
 */
#include "daily/windows/partners/partner_panels.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/config/game_config.h"
#include "app/configs.h"
#include "core/company_devices.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/challenge_popup.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/ui/fields.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "social/analytics/tracking_component.h"
#include "social/network/social_network.h"

using Manager = LVDailyChallengeManager;
using Select = LVDailyChallengePartnerSelect;
using Reward = LVDailyChallengePartnerReward;

// The picture arrives later, so the callback keeps its own Ref and tests it: the row may have been
// destroyed by then. With an empty id or no picture, the image stays as it was.
void showFace(const std::string& fbid, const Ref<Image>& where)
{
    if (fbid.empty()) return;
    FacebookAvatarHelper::RequestProfilePic(fbid, [where](const std::string&, const Ref<Picture>& picture) {
        if (where && picture) where->setPicture(picture.get());
    });
}

// --------------------------------------------------------------------------------------- choosing a friend

void Select::onCreate()
{
    FBInviteBtn->clicked.add(*this, &Select::OnInviteFriendsClicked);
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnFacebookPluginUpdate");
}

void Select::SetupGrid()
{
    const auto manager = Manager::Instance();
    const bool none = !manager || manager->friends.empty();
    NoFriendsTxt->object().setActive(none);
    // Hides the parent of the grid, so that the frame of the list goes too and only the text
    // remains.
    grid->parent()->setActive(!none);
    if (none) return;
    // The old rows must be gone before the new ones come, or friends would show twice after a
    // second call.
    for (const auto rows = grid->children(); SceneObject * row : rows) row->destroyNow();
    for (const Json& each : manager->friends) {
        auto& info = *Template::find(friendPrefab)->copy(grid.get()).get<LVDailyChallengePartnerSelectInfo>();
        const std::string fbid = each["fbid"].toText();
        // A friend who already has a partner is still listed, with a sign, but the button is off
        // and gets no handler.
        const bool taken = each["partner"].toBool();
        info.PartnerNameTxt->setText(each["name"].toText());
        info.HasPartnerObject->setActive(taken);
        info.partnerIdText->setText(each["m_id"].toText());
        info.partnerIdText->object().setActive(CompanyDevices::Instance().CompanyDevice());
        showFace(fbid, info.partnerImage);
        info.partnerImageButton->setInteractable(!taken);
        // The id is captured by value, because the tap comes long after this loop and its
        // variables have ended.
        if (!taken) info.partnerImageButton->clicked.add(*this, [this, fbid] { OnPartnerClick(fbid); });
    }
}

void Select::OnPartnerClick(const std::string& fbid)
{
    // The answer may come after the panel is gone, hence the Ref and the test.
    Manager::Instance()->RequestPartnership(fbid, [panel = Ref(this)](bool success) {
        if (panel) panel->OnPartnerResponse(success);
    });
}

void Select::OnPartnerResponse(bool success)
{
    // Only a success changes what the popup shows, but the panel closes after a refusal too.
    // dailyChallengePopup must be set by then; addPartnerSelect leaves that to its caller.
    if (success) dailyChallengePopup->UpdateUIForDay();
    object().setActive(false);
}

void Select::OnInviteFriendsClicked()
{
    TrackingComponent::setCurrentIntent(AppPauseIntent::Facebook);
    if (FacebookPlugin::TaskAvailable(TASK_LOGIN)) {
        // Remembers why the login was started, so that OnFacebookPluginUpdate can go on to the
        // invitation. It is set before the task, which may report back at once. If no login is on
        // offer, the share dialog below is used instead.
        inviteFb = true;
        FacebookPlugin::PerformTask(TASK_LOGIN);
        return;
    }
    const std::string help = App::Configuration()->gameConfig->facebookRecommenderUrl + "/word/help/";
    FacebookPlugin::ShareDialog(
        help,
        [panel = Ref(this)](bool shared) {
            if (panel) panel->OnSharedDialog(shared);
        },
        Localization::Localize("help_with_challenge", "I need help with my Daily Challenge!"));
}

void Select::OnSharedDialog(bool shared)
{
    // A cancelled dialog leaves the text as it was.
    if (!shared) return;
    NoFriendsTxt->setText(
        formatText(Localization::Localize("FriendsInvitedKey", "YOUR FRIENDS THAT PLAY {0} WILL APPEAR HERE"),
                   toUpper(App::Configuration()->appConfig->gameName)));
}

void Select::OnFacebookPluginUpdate(const Notification& notification)
{
    const bool* success = notification.get<bool>("success");
    // The exchange stands first so that the flag is cleared by whatever update comes next, even a
    // failed one. A later login for another purpose then brings up no invitation.
    if (std::exchange(inviteFb, false) && success && *success) FacebookPlugin::AppInvite();
}

// --------------------------------------------------------------------------------------- the common reward

void Reward::onCreate()
{
    CollectBtn->clicked.add(*this, &Reward::OnCollect);
    coinsAnimControl->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
}

void Reward::SetupUI()
{
    const auto manager = Manager::Instance();
    if (!manager || !manager->partner) return;
    const DailyChallengePartner& partner = *manager->partner;
    const PlayerProperties& me = App::Player()->Properties();
    showFace(me.online_fb_id, PlayerFBAvatar);
    showFace(partner.fb_id, PartnerFBAvatar);
    PartnerName->setText(partner.name);
    PlayerName->setText(me.name.empty() ? Localization::Localize("you", "You") : me.name);

    const bool pm = partner.finished_morning, pe = partner.finished_evening;
    const bool um = Manager::IsMorningChallengePerfectCompletion(),
               ue = Manager::IsEveningChallengePerfectCompletion();
    // A half of the day is owed when both players finished it, the player with a perfect
    // completion, and it has not been rewarded yet. If the partner did both but the player only
    // the morning, only the morning counts.
    completed_morning = pm && um && !partner.rewarded_morning;
    completed_evening = pe && ue && !partner.rewarded_evening;
    logLine(formatText("Morning: p {0}, u {1} Evening: p {2}, u {3}", pm, um, pe, ue));
    const auto describe = [&](const std::string& key, const std::string& text) {
        DescriptionTxt->setText(formatText(Localization::Localize(key, text), partner.name));
    };
    if (completed_morning && completed_evening)
        describe("you_and_partner_completed_both", "You and {0} completed both Daily Challenges!");
    else if (completed_morning)
        describe("you_and_partner_completed_morning",
                 "You and {0} both completed the Morning Daily Challenge!");
    else if (completed_evening)
        describe("you_and_partner_completed_evening",
                 "You and {0} both completed the Evening Daily Challenge!");

    const DailyChallengeTier* tier = Manager::GetCurrentTier();
    // The tier's reward counts once for each half owed: with 50 it is 0, 50 or 100. Without a
    // current tier it is zero.
    reward =
        tier ? tier->GetReward() * ((completed_morning ? 1 : 0) + (completed_evening ? 1 : 0)) : Decimal();
    RewardTxt->setText(formatted(reward, "##,##0"));
    // OnCollect switches the button off, and the same card may be filled again for a further
    // reward.
    CollectBtn->setInteractable(true);
}

void Reward::OnCollect()
{
    const auto manager = Manager::Instance();
    // Spans the marks and the credit below, which must not come apart: a half that is paid but not
    // marked would be owed again.
    const Preferences::Together paidAndNoted(preferences());
    for (const bool morning : {true, false}) {
        if (!(morning ? completed_morning : completed_evening) || !manager->partner) continue;
        // Each half is marked on its own, so one that was not owed this time can still be
        // collected later.
        manager->partner->MarkRewarded(morning);
        manager->ResetRewardToPartner(morning);
    }
    // With nothing to pay there is no flight, so the step after it is taken directly.
    if (reward == 0) {
        OnCoinsAnimFinished();
        return;
    }
    CurrencyController::CreditBalance(reward, "Daily Challenge Partner Reward");
    const Decimal balance = CurrencyController::GetBalance();
    CollectBtn->setInteractable(false);
    // The exchange hands over the amount and sets reward to zero, so another call before the next
    // SetupUI credits nothing. With 100 paid and a balance of 600 the count runs from 500 to 600.
    coinsAnimControl->Play(balance - std::exchange(reward, Decimal()), balance);
}

void Reward::OnCoinsAnimFinished()
{
    // The other half may have come due meanwhile; then the card stays open and shows the new sum.
    if (dailyChallengePopup->CheckForPartnerRewards(true))
        SetupUI();
    else
        object().setActive(false);
}

// ----------------------------------------------------------------------------------------------- the looks

static void buildFriend(SceneObject& row)
{
    row.transform().setSize({700, 150});
    row.add<Image>().setPicture(skin("panel/row"));
    // SetupGrid fetches this component from the copied row itself, so it must sit on the row and
    // not on a child.
    auto& info = row.add<LVDailyChallengePartnerSelectInfo>();
    info.partnerImage = addPicture(row, "picture/avatar", {leftEdge, {22, 0}, {112, 112}});
    info.PartnerNameTxt = addWords(row, "", 46, {leftEdge, {160, 0}, {330, 64}});
    info.PartnerNameTxt->setAlign(TextAlign::Left);
    // The name comes from another player's account, so any markup in it is shown as plain
    // characters.
    info.PartnerNameTxt->setRich(false);
    // Long names shrink to fit the width, down to size 20.
    info.PartnerNameTxt->setBestFit(true, 20);
    info.partnerIdText =
        addWords(row, "", 30, palette().ink.withAlpha(0.7f), {leftEdge, {160, -46}, {330, 40}});
    info.partnerIdText->setAlign(TextAlign::Left);
    info.HasPartnerObject = addIcon(row, "people", 60, palette().ink.withAlpha(0.6f), {150, 0}).object();
    info.partnerImageButton = addRoundButton(row, "plus", {rightEdge, {-24, 0}, {104, 104}}, true);
}
static const Template friendRow{"game/shared/ui/parts/ChallengeFriend", buildFriend};

LVDailyChallengePartnerSelect& addPartnerSelect(SceneObject& window)
{
    Card card = addChallengePanel(window, {"choose_partner_upper", "CHOOSE A PARTNER"});
    // The component goes on the parent of the card, so that hiding its object takes away the whole
    // panel and not just the card.
    SceneObject& panel = *card.object.parent();
    auto& select = panel.add<Select>();
    select.NoFriendsTxt =
        addParagraph(card, {"no_friends_yet", "Friends who play too will appear here."}, 48);
    select.grid = addList(card, {middle, {}, {0, 760}});
    KitButton& invite = addButton(card, {"invite_friends_upper", "INVITE FRIENDS"}, ButtonKind::Secondary);
    invite.setIcon("people");
    select.FBInviteBtn = invite;
    return select;
}

LVDailyChallengePartnerReward& addPartnerReward(SceneObject& window)
{
    Card card = addChallengePanel(window, {"partner_reward_upper", "TEAMWORK!"});
    // Without a close button the way out is COLLECT, so the reward is not passed over by closing
    // the card.
    card.close->object().setActive(false);
    SceneObject& panel = *card.object.parent();
    auto& reward = panel.add<Reward>();
    SceneObject& faces = addRow(card, 280, 60);
    // Takes the two fields by reference and fills them, so that both players get the same layout.
    const auto addFace = [&](Ref<Image>& face, Ref<Text>& name) {
        SceneObject& person = addArea(faces, "Person", {middle, {}, {280, 280}});
        face = addPicture(person, "picture/avatar", {top, {}, {200, 200}});
        name = addWords(person, "", 42, {bottom, {}, {280, 60}});
        name->setRich(false);
    };
    addFace(reward.PlayerFBAvatar, reward.PlayerName);
    addFace(reward.PartnerFBAvatar, reward.PartnerName);
    reward.DescriptionTxt = addParagraph(card, "", 48);
    // SetupUI puts the partner's name into this text, so it is kept plain like the names above.
    reward.DescriptionTxt->setRich(false);
    SceneObject& prize = addArea(card, "Prize", {middle, {}, {400, 110}});
    Image& coin = addPicture(prize, "coin", {middle, {-80, 0}, {104, 104}});
    reward.RewardTxt = addWords(prize, "", 92, {middle, {70, 0}, {190, 110}});
    reward.CollectBtn = addButton(card, {"collect_upper", "COLLECT"});
    reward.coinsAnimControl = panel.add<GridCoinCollectAnimationInstantiator>();
    reward.coinsAnimControl->animParentXfm = coin.object();
    return reward;
}
