/*
 * Keeps the player's per-feature counters and flags on the device and merges in what the game
 * server sends about them. One table of fields gives a value its key on the device, its key in the
 * data for the server, or both, and saving and loading work from that table. The constructor fills
 * the object before it makes the saver that Save needs. Server data arrives in two ways:
 * UpdateData takes a few keys whenever they come, while TrustServerData takes a longer list once
 * the player's merge has settled on the server's copy. Neither calls Save, so that is left to the
 * caller.
 */
#include "player/player_properties.h"

#include "core/client_log.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "engine/storage/protected_entries.h"
#include "player/server_values.h"
#include "server/device/device_id_plugin.h"
#include "social/advertising/ads.h"

#include <algorithm>

// SoftSaved gives the key on this device, HardSaved the key in the dictionary that Player::Encode
// fills. UpdateData and TrustServerData look values up by the hard key as a plain string, so a
// hard key renamed here must be renamed there too. A renamed soft key no longer finds what
// returning players have stored.
void PlayerProperties::fields(FieldList<PlayerProperties>& field)
{
    field("offline_fb_id", &PlayerProperties::offline_fb_id, SoftSaved{"player_offline_fb_id"});
    // Without a soft key the general save and load pass the token by. Save and LoadFromLocal
    // handle it by hand under this same name.
    field("fb_access_token", &PlayerProperties::fb_access_token, HardSaved{"fb_access_token"});
    // The two keys differ: the device has it as player_online_fb_id, the server sends it back as
    // word_fbid.
    field("online_fb_id", &PlayerProperties::online_fb_id, SoftSaved{"player_online_fb_id"},
          HardSaved{"word_fbid"});
    field("name", &PlayerProperties::name, SoftSaved{"player_fb_name"}, HardSaved{"name"});
    field("InstalledFromMGDeeplink", &PlayerProperties::InstalledFromMGDeeplink,
          SoftSaved{"inst_mg_deeplink"}, HardSaved{"inst_mg_deeplink"});
    field("MGPlaysCount", &PlayerProperties::MGPlaysCount, SoftSaved{"mg_play_ct"}, HardSaved{"mg_play_ct"});
    field("MGCoinsRewarded", &PlayerProperties::MGCoinsRewarded, SoftSaved{"mg_coins_rwd"},
          HardSaved{"mg_coins_rwd"});
    field("MGAdsCount", &PlayerProperties::MGAdsCount, SoftSaved{"mg_ads_ct"}, HardSaved{"mg_ads_ct"});
    field("MGHintsCount", &PlayerProperties::MGHintsCount, SoftSaved{"mg_hnts_ct"}, HardSaved{"mg_hnts_ct"});
    field("LifetimeHints", &PlayerProperties::LifetimeHints, SoftSaved{"total_hnts"},
          HardSaved{"total_hnts"});
    field("LifetimeFreeHints", &PlayerProperties::LifetimeFreeHints, SoftSaved{"free_hnts"},
          HardSaved{"free_hnts"});
    field("LifetimeDCHints", &PlayerProperties::LifetimeDCHints, SoftSaved{"dc_hnts"}, HardSaved{"dc_hnts"});
    field("LifetimeHintPickers", &PlayerProperties::LifetimeHintPickers, SoftSaved{"total_hntpck"},
          HardSaved{"total_hntpck"});
    field("LifetimeMegaHints", &PlayerProperties::LifetimeMegaHints, SoftSaved{"total_mga_hnt"},
          HardSaved{"total_mga_hnt"});
    field("LifetimeCheckHints", &PlayerProperties::LifetimeCheckHints, SoftSaved{"total_chk_hnt"},
          HardSaved{"total_chk_hnt"});
    field("ChaptersPlayedWithoutHints", &PlayerProperties::ChaptersPlayedWithoutHints,
          SoftSaved{"ch_no_hnts"}, HardSaved{"ch_no_hnts"});
    field("HintsUsedOnCurrentChapter", &PlayerProperties::HintsUsedOnCurrentChapter,
          SoftSaved{"hnts_used_ch"}, HardSaved{"hnts_used_ch"});
    field("incentivisedVideosWatched", &PlayerProperties::incentivisedVideosWatched, SoftSaved{"total_ivds"},
          HardSaved{"total_ivds"});
    field("gridSize", &PlayerProperties::gridSize, SoftSaved{"pp_grid_size"}, HardSaved{"pp_grid_size"});
    field("SkippedTutorial", &PlayerProperties::SkippedTutorial, SoftSaved{"pp_skp_t"});
    field("AdvancedSkipLevel", &PlayerProperties::AdvancedSkipLevel, SoftSaved{"pp_adv_l"});
    field("WWWServerTimestamp", &PlayerProperties::WWWServerTimestamp, SoftSaved{"www_ts"},
          HardSaved{"www_ts"});
    field("WWWEventProgress", &PlayerProperties::WWWEventProgress, SoftSaved{"www_prg"},
          HardSaved{"www_prg"});
    field("wWWEventCollected", &PlayerProperties::wWWEventCollected, SoftSaved{"www_col"},
          HardSaved{"www_col"});
    field("adsNotClicked", &PlayerProperties::adsNotClicked, SoftSaved{"ads_not_clicked"});
    field("LevelsPlayedPostPurchase", &PlayerProperties::LevelsPlayedPostPurchase,
          SoftSaved{"lvls_post_purch"}, HardSaved{"lvls_post_purch"});
    field("LastSeenDateString", &PlayerProperties::LastSeenDateString, SoftSaved{"last_seen_date"});
    field("NoAdsEndTime", &PlayerProperties::NoAdsEndTime, SoftSaved{"no_ads_end"});
    field("profile_name", &PlayerProperties::profile_name, SoftSaved{"player_profile_name"});
    field("profile_avatar_id", &PlayerProperties::profile_avatar_id, SoftSaved{"player_profile_avatar_id"});
    field("profile_location", &PlayerProperties::profile_location, SoftSaved{"player_profile_location"});
    field("credits_purchased", &PlayerProperties::credits_purchased, SoftSaved{"pp_credits_purchas"});
    field("story_mode_vote", &PlayerProperties::story_mode_vote, SoftSaved{"story_mode_vote"});
    field("gdprConsent", &PlayerProperties::gdprConsent, SoftSaved{"player_gdpr_consent"},
          HardSaved{"gdpr_consent"});
    field("VRKPlayerVarsTokenized", &PlayerProperties::VRKPlayerVarsTokenized, SoftSaved{"vrk_pl_vars"},
          HardSaved{"vrk_pl_vars"});
    field("AdsLastClickedTime", &PlayerProperties::AdsLastClickedTime, SoftSaved{"ads_last_clicked_time"});
    field("GOTDLastShownTime", &PlayerProperties::GOTDLastShownTime, SoftSaved{"gotd_last_shown_time"});
    field("GOTDDaysSeenWoInstallation", &PlayerProperties::GOTDDaysSeenWoInstallation,
          SoftSaved{"gotd_days_seen_wo_installation"});
    field("GOTDDontShowUntil", &PlayerProperties::GOTDDontShowUntil, SoftSaved{"gotd_dont_show_until"});
    field("LifetimeDefinitionsViewed", &PlayerProperties::LifetimeDefinitionsViewed, SoftSaved{"defs_seen"});
    field("GoalExtraWords", &PlayerProperties::GoalExtraWords, SoftSaved{"goal_extra_words"},
          HardSaved{"goal_extra_words"});
    field("GoalUseHints", &PlayerProperties::GoalUseHints, SoftSaved{"goal_use_hints"},
          HardSaved{"goal_use_hints"});
    field("GoalGoldenCurrency", &PlayerProperties::GoalGoldenCurrency, SoftSaved{"goal_golden_curr"},
          HardSaved{"goal_golden_curr"});
    field("GoalDailyChallenge", &PlayerProperties::GoalDailyChallenge, SoftSaved{"goal_daily_chal"},
          HardSaved{"goal_daily_chal"});
    field("MysteryGiftReceived", &PlayerProperties::MysteryGiftReceived, SoftSaved{"mystery_gift_received"});
    // TrustServerData looks for the ab_ keys inside the object alphabet_progress, not at the top
    // level of the server's data.
    field("ab_currentCollectionIndex", &PlayerProperties::ab_currentCollectionIndex,
          SoftSaved{"ab_curr_coll_ind"}, HardSaved{"ab_curr_coll_ind"});
    field("ab_totalCollectionsComplete", &PlayerProperties::ab_totalCollectionsComplete,
          SoftSaved{"ab_tot_coll_com"}, HardSaved{"ab_tot_coll_com"});
    field("ab_currentCollectionBonus", &PlayerProperties::ab_currentCollectionBonus,
          SoftSaved{"ab_curr_coll_bns"}, HardSaved{"ab_curr_coll_bns"});
    field("ab_currentCollectionBox", &PlayerProperties::ab_currentCollectionBox,
          SoftSaved{"ab_curr_coll_box"}, HardSaved{"ab_curr_coll_box"});
    field("ab_currentCollectionProgress", &PlayerProperties::ab_currentCollectionProgress,
          SoftSaved{"ab_curr_coll_prg"}, HardSaved{"ab_curr_coll_prg"});
    field("ab_nextLevel", &PlayerProperties::ab_nextLevel, SoftSaved{"ab_next_lvl"},
          HardSaved{"ab_next_lvl"});
    field("ab_currentLanguage", &PlayerProperties::ab_currentLanguage, SoftSaved{"ab_curr_lng"},
          HardSaved{"ab_curr_lng"});
    field("has_Active_Subscription", &PlayerProperties::has_Active_Subscription,
          SoftSaved{"hasGoldenTicketSub"});
    field("numSubscriptionsPurchased", &PlayerProperties::numSubscriptionsPurchased,
          SoftSaved{"numSubscriptionPurchases"});
    field("LifetimeApplesEarnedFromExtraWords", &PlayerProperties::LifetimeApplesEarnedFromExtraWords,
          SoftSaved{"lt_extra_word_apples"}, HardSaved{"lt_extra_word_apples"});
    // A getter, not a member: it gives NoAdsEndTime as Unix seconds. The name no_ads_end is also
    // the soft key of NoAdsEndTime, so it is used in both stores. The server's seconds are read
    // back into that member.
    field("noAdsEndTimestamp", &PlayerProperties::noAdsEndTimestamp, HardSaved{"no_ads_end"});
    // Worked out by AdsManager at the moment of sending. There is no member behind it, so there is
    // nothing to load.
    field("adsWatchedCooldown", &PlayerProperties::adsWatchedCooldown, HardSaved{"ads_w_cooldown"});
}

PlayerProperties::PlayerProperties(bool newPlayer)
{
    // For a new player, members that CreateNew doesn't set keep the defaults from the header, such
    // as gridSize 10 and WWWEventProgress -1.
    newPlayer ? CreateNew() : LoadFromLocal();
    // Made last, and Save dereferences it, so neither CreateNew nor LoadFromLocal may call Save
    // while the object is being built.
    mySaver = std::make_unique<EasySaver<PlayerProperties>>(*this);
}

// Public, so it can also run on a player in use. Then it resets only what is listed here: hint
// counters, goals and collections keep their values, and nothing is saved until Save is called.
void PlayerProperties::CreateNew()
{
    profile_name = "Player";
    profile_avatar_id = -1;
    offline_fb_id = online_fb_id = fb_access_token = "";
    NoAdsEndTime = DateTime::min();
    setCreditsPurchased(0);
}

void PlayerProperties::LoadFromLocal()
{
    // A player who comes back without these has them from an older version.
    gridSize = 6;
    // These have to be set before the load, which then replaces them with stored values. A
    // returning player with no stored gridSize gets 6, where a new one starts with 10, and the two
    // event values start at 0 instead of -1.
    WWWServerTimestamp = WWWEventProgress = 0;
    loadSoftSaved(*this);
    name.clear(); // comes with the social network's profile
    // Brings the stored number down to 0 or 1. Anything but 1 counts as not collected, so a stored
    // 3 becomes 0.
    wWWEventCollected = WWWEventCollected() ? 1 : 0;

    // An older version kept the token in the clear.
    const char* const token = "fb_access_token";
    // Read raw, because it may be in either form. The vault is tried first, with the key's name as
    // well as the text.
    const std::string stored = preferences().getText(token);
    // Text that isn't empty and doesn't open is taken as the token itself and stored again through
    // CPlayerPrefs, the same way Save writes it. If nothing opens and nothing is stored, the token
    // stays empty.
    if (auto opened = vault().open(token, stored))
        fb_access_token = *opened;
    else if (!stored.empty())
        CPlayerPrefs::SetString(token, fb_access_token = stored);
}

void PlayerProperties::Save(bool flush)
{
    // Covers the fields that have a soft key. The token has none, so it needs the separate write
    // that follows.
    mySaver->SoftSaveFull();
    CPlayerPrefs::SetString("fb_access_token", fb_access_token);
    // With flush false the caller has to flush the preferences later. This lets several saves
    // share one flush.
    if (flush) preferences().flush();
}

long long PlayerProperties::adsWatchedCooldown() const { return AdsManager::AdsCooldownEnd().unixSeconds(); }

const std::vector<std::string>& PlayerProperties::gdprCountries()
{
    // Built on the first call and kept until the program ends, so the returned reference stays
    // valid. The list is wider than the EU itself: it has GB and overseas territories such as GF
    // and NC. It is only searched for a match, so the order of the codes doesn't matter.
    static const std::vector<std::string> countries{
        "AT", "BE", "BG", "HR", "CY", "CZ", "DK", "EE", "FI", "FR", "DE", "GR", "HU", "IE", "IT", "LV", "LT",
        "LU", "MT", "NL", "PL", "PT", "RO", "SK", "SI", "ES", "SE", "GB", "GF", "GP", "MQ", "ME", "YT", "RE",
        "MF", "GI", "AX", "PM", "GL", "BL", "SX", "AW", "CW", "WF", "PF", "NC", "TF", "AI", "BM", "IO", "VG",
        "KY", "FK", "MS", "PN", "SH", "GS", "TC", "AD", "LI", "MC", "SM", "VA", "JE", "GG", "GI"};
    return countries;
}

bool PlayerProperties::ShouldShowGdprConsent() const
{
    const auto& countries = gdprCountries();
    // The country comes from the device's locale, not from Player::Country(). The match is exact,
    // so the code has to be two capital letters as in the list. Outside the list the answer is
    // false whatever gdprConsent says.
    if (std::find(countries.begin(), countries.end(), DeviceIdPlugin::GetCountryFromLocale()) ==
        countries.end())
        return false;
    logLine("We are in the EU list. Have we consented? " + toText(gdprConsent) + " Should we show? " +
            toText(!gdprConsent));
    return !gdprConsent;
}

// Player::UpdateData calls this before it decides whether the server's copy replaces the local
// one, so these values are taken even when the rest of the copy is turned down. A key that is
// missing leaves its member as it is.
void PlayerProperties::UpdateData(const Json& diff)
{
    takeText(diff, "word_fbid", online_fb_id);
    takeWhole(diff, "www_ts", WWWServerTimestamp);
    takeWhole(diff, "www_prg", WWWEventProgress);
    // Read into a local first so that the member only ever gets 0 or 1: a 1 sets it, a 2 clears
    // it, and without the key the setter isn't called.
    if (int collected = 0; takeWhole(diff, "www_col", collected)) setWWWEventCollected(collected == 1);
    takeSeconds(diff, "no_ads_end", NoAdsEndTime);
    takeWhole(diff, "total_ivds", incentivisedVideosWatched);
}

// Values are written straight into the members, so the order of the reads matters when one fails.
// If mg_ads_ct is of the wrong kind, mg_play_ct and mg_coins_rwd are already the server's, while
// mg_hnts_ct and what follows stay local. Nothing is rolled back.
void PlayerProperties::TrustServerData(const Json& diff)
{
    // A value of the wrong kind ends the merge there: what comes behind it can't be trusted either.
    ServerValues from(diff);
    from.text("word_fbid", online_fb_id);
    from.parsed("inst_mg_deeplink", InstalledFromMGDeeplink);
    from.whole("mg_play_ct", MGPlaysCount);
    from.parsed("mg_coins_rwd", MGCoinsRewarded);
    from.whole("mg_ads_ct", MGAdsCount);
    from.whole("mg_hnts_ct", MGHintsCount);
    from.whole("total_hnts", LifetimeHints);
    from.whole("free_hnts", LifetimeFreeHints);
    from.whole("dc_hnts", LifetimeDCHints);
    from.whole("total_hntpck", LifetimeHintPickers);
    from.whole("total_mga_hnt", LifetimeMegaHints);
    from.whole("ch_no_hnts", ChaptersPlayedWithoutHints);
    from.whole("hnts_used_ch", HintsUsedOnCurrentChapter);
    from.whole("www_ts", WWWServerTimestamp);
    from.whole("www_prg", WWWEventProgress);
    // Starts from the player's own value because the setter below runs in any case. Starting from
    // 0 would clear the flag whenever the server leaves the key out.
    int collected = wWWEventCollected;
    from.whole("www_col", collected);
    setWWWEventCollected(collected == 1);
    from.seconds("no_ads_end", NoAdsEndTime);
    from.parsed("lvls_post_purch", LevelsPlayedPostPurchase);
    from.parsed("gdpr_consent", gdprConsent);
    from.text("vrk_pl_vars", VRKPlayerVarsTokenized);
    from.parsed("lt_extra_word_apples", LifetimeApplesEarnedFromExtraWords);
    from.whole("total_ivds", incentivisedVideosWatched);
    if (const Json* alphabet = from.object("alphabet_progress")) {
        // The nested object gets a reader of its own, with its own record of faults. The include
        // at the end passes that on, so the one check below covers both levels.
        ServerValues inner(*alphabet);
        inner.whole("ab_next_lvl", ab_nextLevel);
        inner.list("ab_curr_coll_box", ab_currentCollectionBox);
        inner.parsed("ab_curr_coll_bns", ab_currentCollectionBonus);
        inner.whole("ab_curr_coll_ind", ab_currentCollectionIndex);
        inner.list("ab_curr_coll_prg", ab_currentCollectionProgress);
        inner.text("ab_curr_lng", ab_currentLanguage);
        inner.whole("ab_tot_coll_com", ab_totalCollectionsComplete);
        from.include(inner);
    }
    // After a fault the values already taken stay, and OnServerDataReceived isn't posted.
    // Player::TrustServerData doesn't learn of it: it goes on to save the player and post its own
    // notification.
    if (!from.fault().empty()) {
        D::LogClientError(DFilters::dev::NA, DFilters::DEFAULT, nullptr,
                          "PlayerProperties.Update : ", from.fault());
        return;
    }
    // Posted before Player::TrustServerData reaches SaveState, so at this point the new values are
    // in memory but that save is still to come.
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnServerDataReceived");
}
