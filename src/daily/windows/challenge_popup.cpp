/*
 * Runs the main window of the daily challenge: the date and stars, the morning and evening parts,
 * the medals, the zoo and the partner with whom rewards are doubled. build lays out the card and
 * its hidden panels and stores the pieces in the popup, onCreate connects the buttons, and
 * UpdateEverything fills them from the player, the manager and the Facebook plugin. Notifications
 * bring later changes. The flags for the connected account and the fetched friends decide which
 * partner button is seen, and the friends are requested from the server once per popup.
 */
#include "daily/windows/challenge_popup.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/date_time_cheat.h"
#include "core/util/metric_system.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/badges.h"
#include "daily/windows/calendar.h"
#include "daily/windows/partners/partner_panels.h"
#include "daily/windows/partners/zoo.h"
#include "daily/windows/phase_button.h"
#include "daily/windows/star_info.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/motion/animator.h"
#include "engine/ui/layout.h"
#include "levels/windows/stars_button.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "server/api/json_api_requester.h"
#include "server/sync/server_handler.h"
#include "social/analytics/tracking_component.h"
#include "social/network/social_network.h"

#include <algorithm>

using Manager = LVDailyChallengeManager;
using Popup = LVDailyChallengeV2Popup;

void Popup::onCreate()
{
    HelpBtn->clicked.add(*this, &Popup::OpenHelpPopup);
    ChoosePartnerBtn->clicked.add(*this, &Popup::OpenPartnerPopup);
    leftArrowBtn->clicked.add(*this, [this] { UpdateZooTiles(-1); });
    rightArrowBtn->clicked.add(*this, [this] { UpdateZooTiles(1); });
    mainScreenBtn->clicked.add(*this, [this] { funFact->HideFunFact(); });
    CloseBtn->clicked.add(*this, &Popup::OnClosePopup);
    FBConnectBtn->OnConnectionClick = [this](bool connected) { ConnectFBAccount(connected); };
    MorningTime->setText(Localization::Localize("morning_hours", "6AM - 1PM"));
    EveningTime->setText(Localization::Localize("evening_hours", "5PM - 12AM"));
    for (const char* name : {"OnFacebookPluginUpdate", Manager::DAILY_CHALLENGE_DATA_UPDATE})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    // If the login was done before this window existed, the friends are handled now and not on a
    // later notification.
    if (FacebookPlugin::TaskComplete(TASK_LOGIN)) OnFacebookFriendsFetched();
}

void Popup::receivers(Receivers& on)
{
    on("OnFacebookPluginUpdate", &Popup::OnFacebookPluginUpdate);
    on("OnDailyChallengeDataUpdate", &Popup::OnDailyChallengeDataUpdate);
}

// Can be called again at any time: it reads the state anew, keeps the zoo where the player left it
// and restarts the idle animations.
void Popup::UpdateEverything()
{
    UpdateUIForDay();
    UpdateZooTiles(0);
    // True while the player has no Facebook account on record, which is when connecting still
    // earns the bonus.
    isFbCherry = App::Player()->Properties().online_fb_id.empty();
    connectedFBAccount = !FacebookPlugin::userFbid().empty();
    facebookReturnedFriendList = FacebookPlugin::userFriendsIds().has_value();
    UpdateFacebookButtons();
    // The old routine has to stop first, or each update would add one more loop that plays
    // animations.
    stopRoutine(idle);
    if (!RandomAnimations.empty()) idle = startRoutine(idleAnimations());
    CheckForPartnerRewards(false);
}

// Every 10 to 20 seconds one random decoration plays. One without an animator just lets its turn
// pass. The list must not be empty, which the caller checks.
Routine Popup::idleAnimations()
{
    while (true) {
        co_await seconds(static_cast<float>(sharedRandom().range(10, 20)));
        if (auto* decoration = sharedRandom().pick(RandomAnimations)->get<Animator>())
            decoration->fire("play");
    }
}

// ------------------------------------------------------------------------------------------------- the day

void Popup::UpdateUIForDay()
{
    starsText->setText(MetricSystem::Abbreviate(App::Player()->dcStars, 3));
    const DateTime now = DateTimeCheat::Now();
    // The English name serves twice: in lower case as the key of the translation, and as it is
    // when there is no translation.
    const std::string month = formatted(now, "MMMM");
    DateTxt->setText(Localization::Localize(toLower(month), month) + " " + toText(now.day()));

    const auto manager = Manager::Instance();
    const bool hasPartner = manager && manager->partner;
    HasPartnerArea->setActive(hasPartner);
    // Without a partner the offer appears if a login is possible or already done; otherwise both
    // areas stay hidden.
    NoPartnerArea->setActive(!hasPartner &&
                             (FacebookPlugin::TaskAvailable(TASK_LOGIN) || FacebookPlugin::IsLoggedIn()));
    if (!hasPartner) return;
    const DailyChallengePartner& partner = *manager->partner;
    PartnerNameTxt->setText(partner.name);
    PartnerRewardTxt->setText(formatText(
        Localization::Localize("if_your_partner_finishes",
                               "If {0} finishes their Daily Challenge you'll both earn 2x rewards!"),
        partner.name));
    // The picture arrives later, when the window may be gone. So the callback holds its own
    // reference to the image and checks it before use.
    FacebookAvatarHelper::RequestProfilePic(
        partner.fb_id,
        [image = PartnerImage](const std::string& fileName, const Ref<Picture>& picture) {
            // A file name that is nothing but the prefix belongs to no profile, and the image is
            // then left as it was.
            if (replaceAll(fileName, "fbavatar_", "").empty())
                logError("Failed to get avatar image");
            else if (image && picture)
                image->setPicture(picture.get());
        },
        [] { logError("Failed to get avatar image"); });
}

// Moves the row of tiles by so many animals; 0 just refreshes it. With 4 tiles and 6 animals the
// first one shown can be 0 to 2: at 2 a further step to the right changes nothing, and the right
// arrow is off because 2 + 4 reaches 6.
void Popup::UpdateZooTiles(int step)
{
    const auto animals = Manager::GetAllZooTileInfo();
    const auto& tiles = zooTilesParent->children();
    const int seen = static_cast<int>(tiles.size()), count = static_cast<int>(animals.size());
    int& first = currentStartNavigationIndex;
    // With fewer animals than tiles the upper bound would be negative, and std::clamp requires it
    // not to lie below the lower one.
    first = std::clamp(first + step, 0, std::max(0, count - seen));
    leftArrowBtn->setInteractable(first > 0);
    rightArrowBtn->setInteractable(first + seen < count);
    for (int i = 0; i < seen; i++) {
        SceneObject& tile = *tiles[static_cast<size_t>(i)];
        tile.setActive(first + i < count);
        if (first + i >= count) continue;
        auto& shown = *tile.get<LVDailyChallengeZooTile>();
        shown.info = animals[static_cast<size_t>(first + i)];
        shown.Refresh();
    }
}

// Tells whether a doubled reward is still owed for the morning or the evening: the partner has
// finished, the player's own part is perfect, and it has not been paid. With fromRewardPopup it
// just answers; otherwise it also opens the reward panel.
bool Popup::CheckForPartnerRewards(bool fromRewardPopup)
{
    const auto manager = Manager::Instance();
    if (!manager || !manager->partner) return false;
    const DailyChallengePartner& partner = *manager->partner;
    // Only what the panel pays for: with fewer than three stars it would come back for ever.
    const bool due = (partner.finished_morning && Manager::IsMorningChallengePerfectCompletion() &&
                      !partner.rewarded_morning) ||
                     (partner.finished_evening && Manager::IsEveningChallengePerfectCompletion() &&
                      !partner.rewarded_evening);
    if (due && !fromRewardPopup) PartnerReward->object().setActive(true);
    return due;
}

void Popup::OpenHelpPopup() { InfoPopup->setActive(true); }

void Popup::OnClosePopup()
{
    FBGWindow::CloseWindow(object());
    MetaGameBehavior& game = App::getBehavior().metaGameBehavior();
    // Outside the game scene, closing the window is all. Inside it the challenge is ended as well,
    // and the flag is cleared before the lobby loads.
    if (game.getActiveSceneType() != SceneType::Game) return;
    Manager::setPlayingChallenge(false);
    game.LoadScene(SceneType::Lobby);
}

// --------------------------------------------------------------------------------------------- the friends

void Popup::UpdateFacebookButtons()
{
    // There are three cases. Without an account the connect button shows, with its bonus if that
    // can still be earned. With an account and a list of friends it is the choose button. With an
    // account but no list yet, both stay as they are until OnFacebookFriendsFetched calls this
    // again.
    if (!connectedFBAccount) {
        ChoosePartnerBtn->object().setActive(false);
        FBConnectBtn->object().setActive(true);
        const GameEcon& economy = App::getGameEcon();
        // The parent is the plate that holds the coin and the amount, so both go together.
        FbConnectRewardAmount->object().parent()->setActive(isFbCherry);
        FbConnectRewardAmount->setText(formatted(economy.fbConnectBonus, economy.numberFormatInt));
    } else if (facebookReturnedFriendList) {
        FBConnectBtn->object().setActive(false);
        ChoosePartnerBtn->object().setActive(true);
    }
}

void Popup::OnFacebookFriendsFetched()
{
    facebookReturnedFriendList = true;
    if (!madeFriendsRequest) MakeFriendsRequest();
    UpdateFacebookButtons();
}

void Popup::MakeFriendsRequest()
{
    // Set before the request goes out and not cleared by the reply, so further notifications do
    // not send it again.
    madeFriendsRequest = true;
    // The friends can't be chosen until OnChallengeRequest has taken the reply and turns the
    // button on again.
    ChoosePartnerBtn->setInteractable(false);
    logLine("Making additional call now that we know our friends are  " + Manager::friendIds());
    App::ApiRequester()->DoGet(
        "/api/word/daily_challenges/1",
        [popup = Ref(this)](const std::string&, const Json& reply) {
            // The reply may come after the window was destroyed.
            if (popup) popup->OnChallengeRequest(reply);
        },
        false, false,
        Json::object({{"user_id", App::Player()->id},
                      {"period", Manager::MorningAvailableOrUpcoming() ? Manager::MORNING : Manager::EVENING},
                      {"version", Manager::Version},
                      {"frnds", Manager::friendIds()}}));
}

void Popup::OnChallengeRequest(const Json& reply)
{
    if (const auto manager = Manager::Instance(); manager && reply["friends"].isArray())
        manager->TakeFriends(reply["friends"]);
    // This happens for a reply without friends too, or the button would stay locked.
    ChoosePartnerBtn->setInteractable(true);
}

void Popup::OnFacebookPluginUpdate(const Notification& notification)
{
    connectedFBAccount = FacebookPlugin::IsLoggedIn();
    // Clearing the flag makes the coins fly once, though more notifications may follow.
    if (isFbCherry && connectedFBAccount) {
        isFbCherry = false;
        AwardCoins();
        if (const auto manager = Manager::Instance()) manager->ResetLastRequestSuccessTime();
    }
    // The notification may carry no request, and the pointer is then null.
    const int* request = notification.get<int>("request");
    if (request && *request == 0 && JsonApiRequester::Reachable())
        ServerHandler::Instance()->RequestDataFlush();
    if (request && *request == 2) OnFacebookFriendsFetched();
}

void Popup::AwardCoins()
{
    if (!coinsAnim) return;
    const Decimal balance = CurrencyController::GetBalance();
    // No coins are added here. The animation counts up to the balance as it stands: with 150 coins
    // and a bonus of 50 it runs from 100 to 150.
    coinsAnim->Play(balance - App::getGameEcon().fbConnectBonus, balance);
}

void Popup::OpenPartnerPopup()
{
    // An account can be known although its session has ended; then the login starts again. The
    // panel below depends just on the list of friends, so it can open in the same call.
    if (connectedFBAccount && !FacebookPlugin::IsLoggedIn() && FacebookPlugin::TaskAvailable(TASK_LOGIN)) {
        TrackingComponent::setCurrentIntent(AppPauseIntent::Facebook);
        FacebookPlugin::PerformTask(TASK_LOGIN);
    }
    if (facebookReturnedFriendList) SelectPartner->object().setActive(true);
}

void Popup::ConnectFBAccount(bool connected)
{
    if (!connected) {
        // The message takes this window's place, and its action opens the popup anew.
        showWindow<LVMessagePopup>()->SetupInternetRequired([] {
            showWindow<LVDailyChallengeV2Popup>();
            return true;
        });
        FBGWindow::CloseWindow(object());
    } else if (FacebookPlugin::TaskAvailable(TASK_LOGIN)) {
        // The intent is set before the login starts, so that it is already in place if the app
        // gets paused by it.
        TrackingComponent::setCurrentIntent(AppPauseIntent::Facebook);
        FacebookPlugin::PerformTask(TASK_LOGIN);
    }
}

// ----------------------------------------------------------------------------------------------- the looks

namespace {

// While a panel is open the card below it is out of sight, or the two titles would stand on each other.
class HidesChallengeCard : public Component {
public:
    void onEnable() override { setAlpha(0); }
    void onDisable() override { setAlpha(1); }

private:
    void setAlpha(float alpha)
    {
        // This finds the main card by its name among the panel's siblings, so a panel must be a
        // direct child of the window. Alpha hides the card but leaves it active, so its components
        // are not disabled and enabled again.
        if (SceneObject* card = object().parent()->child("Card"))
            card->getOrAdd<CanvasGroup>().setAlpha(alpha);
    }
};

} // namespace

// Makes a hidden panel that fills the window, with a shade and a card of its own. The caller adds
// content to the returned card and gets the panel itself as the parent of the card's object.
// Closing just deactivates the panel, so it can be opened again.
Card addChallengePanel(SceneObject& window, const Words& title)
{
    SceneObject& panel = addFilling(window, title.text);
    Image& shade = addFilling(panel, "Shade").add<Image>();
    shade.setColor({0.06f, 0.03f, 0.13f, 0.3f});
    panel.add<HidesChallengeCard>();
    Card card = addCard(panel, title);
    card.close->clicked.add(*card.close, [&panel] { panel.setActive(false); });
    panel.setActive(false);
    return card;
}

static constexpr float width = 808; // of what lies on the card

static void addHead(Card& card, Popup& popup)
{
    SceneObject& head = addArea(card, "Head", {middle, {}, {width, 88}});
    popup.DateTxt = addWords(head, "", 50, {leftEdge, {8, 0}, {420, 70}});
    popup.DateTxt->setAlign(TextAlign::Left);
    popup.HelpBtn = addRoundButton(head, "help", {rightEdge, {}, {88, 88}});
    SceneObject& stars = addPicture(head, "panel/plate", {rightEdge, {-212, 0}, {190, 80}}).object();
    addPicture(stars, "picture/star", {leftEdge, {10, 2}, {70, 70}});
    popup.starsText = addWords(stars, "", 44, Color::white(), {rightEdge, {-18, 0}, {92, 60}});
    explainStarsByClick(stars);
    // The plate needs the button that explainStarsByClick gives it, so that call must come first.
    stars.get<Button>()->clicked.add(popup, [&popup] { // it makes way, and comes back
        closeAction(*showWindow<LVStarInfoDisplay>(true)) = reopen<Popup>();
        FBGWindow::CloseWindow(popup.object());
    });
}

static void addZoo(Card& card, Popup& popup)
{
    SceneObject& zoo = addArea(card, "Zoo", {middle, {}, {width, 208}});
    popup.leftArrowBtn = addRoundButton(zoo, "arrow_left", {leftEdge, {}, {76, 76}});
    popup.rightArrowBtn = addRoundButton(zoo, "arrow_right", {rightEdge, {}, {76, 76}});
    // This leaves 80 on each side for the arrows, which are 76 wide.
    SceneObject& tiles = addArea(zoo, "Tiles", {middle, {}, {width - 160, 204}});
    for (int i = 0; i < 4; i++) {
        auto& tile = addZooTile(tiles);
        // Four tiles around the middle: their centres are at -241.5, -80.5, 80.5 and 241.5.
        tile.transform().setAnchoredPosition({(static_cast<float>(i) - 1.5f) * 161, 0});
        // The tile copies the reference, so the popup's fun fact must be set before the zoo is
        // built.
        tile.funFact = popup.funFact;
        popup.RandomAnimations.emplace_back(tile.animal->object());
    }
    popup.zooTilesParent = tiles;
}

static void addPartner(Card& card, Popup& popup)
{
    SceneObject& with = addPicture(card, "panel/row", {middle, {}, {width, 190}}).object();
    popup.HasPartnerArea = with;
    popup.PartnerImage = addPicture(with, "picture/avatar", {leftEdge, {24, 0}, {140, 140}});
    popup.PartnerNameTxt = addWords(with, "", 46, {topLeft, {190, -22}, {590, 60}});
    popup.PartnerRewardTxt = addWords(with, "", 36, {bottomLeft, {190, 20}, {590, 92}});
    // Names and translations differ in length, so the text shrinks to fit its box.
    for (const auto& text : {popup.PartnerNameTxt, popup.PartnerRewardTxt}) {
        text->setAlign(TextAlign::Left);
        text->setRich(false); // they hold a name that somebody else chose
        text->setBestFit(true, 20);
    }

    SceneObject& without = addArea(card, "No Partner", {middle, {}, {width, 126}});
    popup.NoPartnerArea = without;
    addWords(without, {"play_with_a_friend", "Play with a friend and earn double!"}, 40,
             {leftEdge, {8, 0}, {400, 110}})
        .setAlign(TextAlign::Left);
    // The connect and choose buttons share one place, and UpdateFacebookButtons decides which is
    // seen.
    auto& connect = addNetworkedButton(without, {"connect_upper", "CONNECT"}, ButtonKind::Secondary,
                                       {rightEdge, {}, {370, 112}});
    popup.FBConnectBtn = connect;
    // As a child of the connect button the bonus disappears together with it.
    SceneObject& bonus =
        addPicture(connect.object(), "panel/plate", {topRight, {30, 40}, {160, 56}}).object();
    addPicture(bonus, "coin", {leftEdge, {8, 0}, {48, 48}});
    popup.FbConnectRewardAmount = addWords(bonus, "", 36, Color::white(), {rightEdge, {-16, 0}, {96, 48}});
    popup.ChoosePartnerBtn = addButton(without, {"choose_friend_upper", "CHOOSE"}, ButtonKind::Secondary,
                                       {rightEdge, {}, {370, 112}});
}

static Ref<SceneObject> addHelp(SceneObject& window)
{
    Card card = addChallengePanel(window, {"how_to_play_upper", "HOW TO PLAY"});
    // The picture's path also serves as the name of the step's area.
    const auto addStep = [&](const char* picture, const Words& words) {
        SceneObject& step = addArea(card, picture, {middle, {}, {708, 190}});
        addPicture(step, picture, {leftEdge, {}, {130, 130}});
        addWords(step, words, 38, {rightEdge, {}, {550, 190}}).setAlign(TextAlign::Left);
    };
    addStep("picture/sun",
            {"challenge_help_sun",
             "A sun or moon marks one of the hidden words. Find that word first to collect it!"});
    addStep("picture/star", {"challenge_help_star", "The more you collect, the more stars you earn: up to "
                                                    "three in the morning, and three in the evening."});
    addStep("zoo/texture_info_page_koala", {"challenge_help_zoo", "Stars bring new animals to your zoo."});
    return card.object.parent();
}

static Ref<SceneObject> addCalendar(SceneObject& window)
{
    Card card = addChallengePanel(window, {"calendar_upper", "CALENDAR"});
    card.object.get<ColumnLayout>()->spacing = 24;
    addChallengeCalendar(card);
    return card.object.parent();
}

static void build(SceneObject& window, Popup& popup)
{
    SceneObject& ground = addFilling(window, "Ground");
    // The clear image covers the window behind the card, and a tap on it hides the fun fact.
    ground.add<Image>().setColor(Color::clear());
    auto& anywhere = ground.add<Button>();
    anywhere.transition = Selectable::Transition::None;
    popup.mainScreenBtn = anywhere;

    Card card = addCard(window, {"daily_challenge_upper", "DAILY CHALLENGE"}, width + 152);
    card.object.get<ColumnLayout>()->spacing = 30;
    popup.CloseBtn = card.close;
    addHead(card, popup);
    SceneObject& phases = addRow(card, 524, 34);
    for (const bool morning : {true, false}) {
        auto& phase = addPhase(phases, morning);
        (morning ? popup.MorningTime : popup.EveningTime) = phase.timeText;
    }

    SceneObject& month = addArea(card, "Badges", {middle, {}, {width, 140}});
    // Three medals of 130 with two gaps of 18 take 426 of these 460.
    SceneObject& badges = addArea(month, "Medals", {leftEdge, {}, {460, 140}});
    auto& line = badges.add<RowLayout>();
    line.align = leftEdge;
    line.spacing = 18;
    addBadges(badges);
    KitButton& open =
        addButton(month, {"calendar_upper", "CALENDAR"}, ButtonKind::Secondary, {rightEdge, {}, {350, 112}});
    open.setIcon("calendar");

    // This stands before addZoo, because the tiles take their reference to it there.
    popup.funFact = addFunFact(window);
    addZoo(card, popup);
    addPartner(card, popup);
    popup.InfoPopup = addHelp(window);
    // The capture builds the calendar now, once; a click just activates it, which also brings it
    // back to the current month.
    open.clicked.add(popup, [calendar = addCalendar(window)] { calendar->setActive(true); });
    popup.SelectPartner = addPartnerSelect(window);
    // Both partner panels get a way back to this popup, which they can't find by themselves.
    popup.SelectPartner->dailyChallengePopup = popup;
    popup.PartnerReward = addPartnerReward(window);
    popup.PartnerReward->dailyChallengePopup = popup;
    popup.coinsAnim = window.add<GridCoinCollectAnimationInstantiator>();
}

// Ties build to the popup's type, so showWindow can make the window from the type alone.
static const WindowTemplate<Popup> window{build};
