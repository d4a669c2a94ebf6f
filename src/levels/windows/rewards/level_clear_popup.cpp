/*
 * Shows the chapter progress after a level, at most one offer, and the way on to the next level.
 * `build` makes the cards and wires most buttons; `onCreate` fills them through `UpdateUI`, which
 * hides the offer buttons, then lets `setUpOffer` settle on one and show it only if `prepare`
 * agrees. Taking an offer switches to another group in the same window or starts a video, whose
 * outcome comes back as the notification "OnVideoResponse". CONTINUE destroys the popup and hands
 * control to `MainController`.
 */
#include "levels/windows/rewards/level_clear_popup.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "crossword/main_controller.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/draw/particles.h"
#include "events/alphabet/alphabet_views.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/windows/rewards/free_hint_popup.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/behaviours/activation.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/emblem.h"
#include "presentation/localization/localization.h"
#include "presentation/motion/counted_bar.h"
#include "presentation/motion/moving.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "server/connection/network_connectivity_pinger.h"
#include "social/advertising/ads_control_popup.h"
#include "social/analytics/events.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "store/purchase_proxy.h"

#include <algorithm>

void LVLevelClearPopup::Init()
{
    if (completeAnimation) completeAnimation->play();
    playSound(LVAudioDefinition::GeneralClip::LevelComplete);
}

// `shown` is set before anything else, so that whatever the calls below run already finds the
// popup open; `onDisable` clears it.
void LVLevelClearPopup::onCreate()
{
    shown = true;
    if (auto* ads = AdsUIController::Instance()) ads->ShowOrHideBanner();
    UpdateUI();
    Pointer::select(&object());

    // Past their packaged levels the Spanish ones are drawn at random from all chapters.
    const auto levels = MRLDataParser::Instance();
    const auto language = Localization::instance() ? Localization::instance()->currentLanguage() : "";
    // `PlayerLevel` is already the level to come. With 100 packaged levels, a Spanish player still
    // sees the chapter group after level 99 but no longer after level 100; in other languages it
    // stays.
    const bool inChapter =
        App::getBehavior().metaGameBehavior().PlayerLevel() <= levels->MaxPredefinedLevels();
    chapter_progress_group->setActive(inChapter || language != "es");

    // A button gets its handler only when the group it opens exists too, since the handler uses
    // that group unchecked.
    if (postLevelRewardedButton && rewardedVideoUI)
        postLevelRewardedButton->OnConnectionClick = [this](bool) {
            PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Post_Level_Rewarded_Offer);
            AmplitudePlugin::setLastFeatureAccessPoint(AmplitudePlugin::os_levelclear_free_button);
            // The coin window needs no more here: `prepare` gave it its tag and event before this
            // button could be seen.
            ToggleLevelClearFreeCoinWindow(false);
        };
    if (postLevelAlphabetButton && postLevelAlphabetRewardGroup)
        postLevelAlphabetButton->OnConnectionClick = [this](bool) {
            PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Post_Level_Rewarded_Offer);
            // Switching the group on is the whole start of this offer, so the purchase point has
            // to be set before it.
            postLevelAlphabetRewardGroup->setActive(true);
        };
    if (postLevelAdControlButton)
        postLevelAdControlButton->OnConnectionClick = [this](bool connected) {
            OnClick_PostLevelAdControlButton(connected);
        };
}

// For a chapter of levels 11 to 20 with level 14 just completed, `count` is 10, `done` is 4 and
// the text says 40%. Both ends belong to the chapter, hence the + 1 in each.
void LVLevelClearPopup::UpdateUI()
{
    const auto levels = MRLDataParser::Instance();
    const int first = levels->RecentChapterFirstLevel();
    const int count = levels->RecentChapterLastLevel() - first + 1;
    const int done = levels->LevelJustCompleted() - first + 1;
    // Chapters are counted from 0, the player counts from 1.
    const std::string chapter =
        Localization::Localize("chapter_upper", "CHAPTER") + " " + toText(levels->RecentChapter() + 1);
    text_chapter->setText(chapter);
    if (text_chapter_shadow) text_chapter_shadow->setText(chapter);
    progress->target = static_cast<float>(count);
    progress->setCurrent(static_cast<float>(done));
    // An empty chapter gives 0 rather than a division by zero, and the clamp keeps the text within
    // 0 to 100% if the completed level lies outside the recent chapter.
    const float percent = count > 0 ? static_cast<float>(done) * 100 / static_cast<float>(count) : 0;
    text_progress->setText(formatted(std::clamp(percent, 0.f, 100.f), "##,##0") + "%");
    // Hiding comes first, because `setUpOffer` only ever switches a button on and may return
    // without doing so.
    HideOfferButtons();
    setUpOffer();
}

// The level has already moved on when the popup comes: at player level 15 the title names level
// 14.
void QNDLevelClearPopup::UpdateUI()
{
    titleText->setText(formatText(Localization::Localize("level_#_clear_upper", "LEVEL {0} CLEAR"),
                                  App::getBehavior().metaGameBehavior().PlayerLevel() - 1));
    LVLevelClearPopup::UpdateUI();
}

// Nothing after `destroy` touches a member, and nothing should be added there that does. Without a
// `MainController` the popup just goes away.
void LVLevelClearPopup::OnClick_TapToContinue()
{
    object().destroy();
    if (auto* game = MainController::instance()) game->OnLevelClearClosed();
}

// Exactly one of the two is on: true brings the level-clear card, false the coin window in its
// place.
void LVLevelClearPopup::ToggleLevelClearFreeCoinWindow(bool levelClearActive)
{
    levelClearParent->setActive(levelClearActive);
    rewardedVideoUI->object().setActive(!levelClearActive);
}

void LVLevelClearPopup::ClosePopup() { FBGWindow::CloseWindow(object()); }

// -------------------------------------------------------------------------------------------------- offers

void LVLevelClearPopup::HideOfferButtons()
{
    for (const auto& button : {postLevelRewardedButton, postLevelAlphabetButton, postLevelAdControlButton})
        if (button) button->object().setActive(false);
}

// A weighted draw. Each frequency counts in tenths and the rest is cut off: 0.5 for ads, 0.25 for
// video and 0.5 for the tile give 5, 2 and 5, so 0 to 4 means ads, 5 and 6 video, and from 7 on
// the tile. A frequency below 0.1 weighs nothing, and if all three do, the tile is what remains.
LVLevelClearPopup::OfferButton LVLevelClearPopup::GetOfferButtonToShow()
{
    const GameEcon& econ = App::getGameEcon();
    const int ads = static_cast<int>(econ.postLevelAdsControl_freq * 10);
    const int video = static_cast<int>(econ.postLevelRewardedVideo_freq * 10);
    const int tile = static_cast<int>(econ.postLevelCollectionTile_freq * 10);
    const int drawn = Random().range(0, std::max(0, ads + video + tile));
    return drawn < ads           ? OfferButton::AdsControl
           : drawn < ads + video ? OfferButton::RewardedVideo
                                 : OfferButton::CollectionTile;
}

// `None` would also lead to the letter button, so a choice must be made before asking. The result
// may be null.
UGUINetworkedButton* LVLevelClearPopup::buttonOf(OfferButton offer) const
{
    return offer == OfferButton::AdsControl      ? postLevelAdControlButton.get()
           : offer == OfferButton::RewardedVideo ? postLevelRewardedButton.get()
                                                 : postLevelAlphabetButton.get();
}

void LVLevelClearPopup::setUpOffer()
{
    auto* ads = AdsUIController::Instance();
    if (!ads || !ads->CanShowPostLevelOffer()) return;
    // An offer set by `ForceShowOfferButton` skips the draw. If the chosen one can't be made, no
    // other is tried and the popup stays without an offer.
    if (offerButton == OfferButton::None) offerButton = GetOfferButtonToShow();
    // The button is checked before `prepare`, which does more than answer: it may add an observer,
    // write a label or tag the coin window.
    if (!buttonOf(offerButton) || !prepare(offerButton)) return;
    buttonOf(offerButton)->object().setActive(true);
    // Reported only here, after the button is on, so an offer that was drawn but refused doesn't
    // count as seen.
    ads->SawPostLevelOffer();
}

// Uses `AdsUIController` unchecked; `setUpOffer` has made sure that there is one.
bool LVLevelClearPopup::prepare(OfferButton offer)
{
    auto* ads = AdsUIController::Instance();
    const int level = App::getBehavior().metaGameBehavior().PlayerLevel() - 1; // just played
    if (offer == OfferButton::AdsControl) {
        if (!ads->CanShowPostLevelAdsControlOffer(level) || !ads->CanShowPostLevelRewardedVideo(level) ||
            !NetworkConnectivityPinger::Connected())
            return false;
        // The popup listens for this offer alone. The coin and letter popups take the same
        // notification for their own videos, and those mustn't open the ads-control group here.
        NotificationCenter::DefaultCenter().AddObserver(*this, "OnVideoResponse");
        postLevelAdControlButtonText->setText(
            formatText(Localization::Localize("x_levels_no_ads_upper", "{0} LEVELS NO ADS"),
                       App::getGameEcon().postLevelAdsControl_duration));
        return true;
    }
    if (offer == OfferButton::CollectionTile) {
        const auto letters = Alphabet2Manager::Instance();
        return Alphabet2Manager::IsAvailable() && letters && letters->ShouldShowPostLevelAd();
    }
    // What is left is the rewarded video. Its window is tagged now, while it is still off.
    if (!ads->CanShowPostLevelRewardedVideo(level) || !rewardedVideoUI) return false;
    rewardedVideoUI->InitWithTag(rewarded_level_complete, Events::AD_SEEN_REW_VID_PL);
    return true;
}

// Leads back to a new popup with the same offer.
static void say(SceneObject& popup, void (LVMessagePopup::*what)(std::function<bool()>))
{
    (showWindow<LVMessagePopup>(true).get()->*what)([] {
        // The forced choice only replaces the draw; `prepare` still decides whether the offer can
        // be made this time.
        LVWindowManager::Instance()->ShowUGUIMonolith<LVLevelClearPopup>(true)->ForceShowOfferButton(
            LVLevelClearPopup::OfferButton::AdsControl);
        return true;
    });
    // The old popup closes without calling `OnLevelClearClosed`, as the player isn't done here:
    // CONTINUE on the new popup does that.
    FBGWindow::CloseWindow(popup);
}

// Handed to `ShowIncentivizedVideo` as its callback. It uses no popup, so it doesn't depend on
// this one still being there.
static void beginLevelsWithoutAds()
{
    AdsManager::setNoAdsStartLevel(App::Player()->level());
    App::Player()->AddCredits(0, "Ads Control Level Complete"); // for the statistics
}

void LVLevelClearPopup::OnClick_PostLevelAdControlButton(bool connected)
{
    if (!connected) {
        say(object(), &LVMessagePopup::SetupInternetRequired);
        return;
    }
    // Off before the video is asked for, so the same popup can't start a second one. If no video
    // comes, the message leads to a new popup with a button of its own.
    postLevelAdControlButton->object().setActive(false);
    if (AdsUIController::Instance()->ShowIncentivizedVideo(rewarded_ads_control_level_complete,
                                                           beginLevelsWithoutAds))
        PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Game_Ads_Control_No_Ads);
    else
        say(object(), &LVMessagePopup::SetupNoVideos);
}

// After a video that wasn't watched nothing opens; the offer button is already gone and CONTINUE
// remains.
void LVLevelClearPopup::OnVideoResponse(const Notification& notification)
{
    if (videoWatched(notification)) postLevelAdControlGroup->setActive(true);
}

// Pairs with `AddObserver` in `prepare`, but runs for every popup, also when another offer or none
// was made.
void LVLevelClearPopup::onDestroy()
{
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnVideoResponse");
}

// ------------------------------------------------------------------------------------------------ template

// A letter tile for a video; it flies into the player's box.
static SceneObject& addFreeLetter(SceneObject& window, UGUINetworkedButton& entry)
{
    SceneObject& place = addFilling(window, "Free Letter");
    auto& offer = place.add<LVFreeTilePopup>();
    offer.Button_Entry = entry;
    // Ties the parent of the entry button to this place with opposite states, so that the one
    // makes room for the other.
    auto& inPlaceOf = place.add<ActivePartners>();
    inPlaceOf.partners = {entry.object().parent()};
    inPlaceOf.useOppositeStates = true;
    Card sorry = addLastingCard(place, {"free_tile_upper", "FREE LETTER"});
    addParagraph(
        sorry,
        {"tile_video_not_watched", "The video ended too early. Watch it to the end to get your letter!"}, 48);
    offer.group_sorry = sorry.object;
    offer.Button_WatchAnother = addNetworkedButton(sorry, {"try_again_upper", "TRY AGAIN"});
    offer.Button_Close_Sorry = addButton(sorry, {"no_thanks_upper", "NO THANKS"}, ButtonKind::Secondary);

    Card success = addLastingCard(place, {"free_tile_upper", "FREE LETTER"});
    offer.group_success = success.object;
    SceneObject& prize = addArea(success, "Prize", {middle, {}, {220, 220}});
    Template::find("game/shared/tiles/AlphabetTile")
        ->build()(addArea(prize, "Tile", {middle, {}, {200, 200}}));
    // Child 0 is the "Tile" area added just above, so nothing may be put into `prize` before it.
    SceneObject& tile = *prize.child(size_t(0));
    tile.transform().setSize({200, 200});
    tile.get<AlphabetTile>()->useVideoLetter = true;
    offer.currentAlphabetTileObject = tile;
    offer.Button_CollectHint = addButton(success, {"collect_upper", "COLLECT"});
    // Off until the entry button is used, because switching it on starts the video.
    place.setActive(false);
    return place;
}

void LVLevelClearPopup::build(SceneObject& window, LVLevelClearPopup& popup)
{
    Card card = addLastingCard(window, {"level_clear_upper", "LEVEL CLEAR"});
    popup.levelClearParent = card.object;
    addLevelEmblem(card);
    SceneObject& chapter = addGroup(card, 20);
    popup.chapter_progress_group = chapter;
    popup.text_chapter = addWords(chapter, "", 60);
    popup.progress = addCountedBar(chapter);
    popup.text_progress = addWords(chapter, "", 60);

    auto& video = addNetworkedButton(card, {"free_coins_upper", "FREE COINS"}, ButtonKind::Secondary);
    video.setIcon("video");
    video.setSign("coin");
    popup.postLevelRewardedButton = video;
    // Has no words yet: `prepare` writes the number of levels into the label when this offer is
    // made.
    auto& ads = addNetworkedButton(card, "", ButtonKind::Secondary);
    ads.setIcon("video");
    popup.postLevelAdControlButton = ads;
    popup.postLevelAdControlButtonText = ads.label;
    auto& letter = addNetworkedButton(card, {"free_tile_upper", "FREE LETTER"}, ButtonKind::Secondary);
    letter.setIcon("video");
    popup.postLevelAlphabetButton = letter;
    addButton(card, {"continue_upper", "CONTINUE"})
        .clicked.add(popup, &LVLevelClearPopup::OnClick_TapToContinue);

    SceneObject& coins = addFilling(window, "Free Coins");
    popup.rewardedVideoUI = coins.add<LVFreeHintPopup>();
    Card offer = addCard(coins, {"free_coins_upper", "FREE COINS"});
    popup.rewardedVideoUI->dress(offer);
    // Both ways out of the coin window, its close button and the one on the regrets, lead back to
    // the level-clear card. `dress` has to run before this, as nothing else here fills
    // `Button_Close_Sorry`.
    auto back = [&popup] { popup.ToggleLevelClearFreeCoinWindow(true); };
    offer.close->clicked.add(popup, back);
    popup.rewardedVideoUI->Button_Close_FreeHint = offer.close;
    popup.rewardedVideoUI->Button_Close_Sorry->clicked.add(popup, back);
    coins.setActive(false);
    popup.postLevelAlphabetRewardGroup = addFreeLetter(window, letter);
    popup.postLevelAdControlGroup = addFreeAdsControlPopup(window);

    Particles& paper = addConfetti(window);
    paper.playsAtCreation = false;
    popup.completeAnimation = paper;
}

// The second function turns on again what `build` turned off. The crossword template below has no
// such step, so its confetti waits for `Init`.
static const WindowTemplate<LVLevelClearPopup> levelClear{
    &LVLevelClearPopup::build,
    [](LVLevelClearPopup& popup) { popup.completeAnimation->playsAtCreation = true; }};

static const Template onGrid{"game/Quendle/ui/windows/LVLevelClearPopup", [](SceneObject& window) {
                                 window.add<LVWindow>();
                                 frameWindow(window);
                                 auto& popup = window.add<QNDLevelClearPopup>();
                                 LVLevelClearPopup::build(window, popup);
                                 // Works only after `build`, which sets `levelClearParent`. The
                                 // card's own title text is taken over, so that `UpdateUI` can put
                                 // the level number into it.
                                 popup.titleText =
                                     popup.levelClearParent->child("Title")->getBelow<Text>(true);
                                 Words("").putOn(*popup.titleText); // it writes its own
                             }};
