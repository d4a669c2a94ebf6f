// What this folder keeps among the preferences and the server must not set.
#include "server/sync/owned_preferences.h"

static const OwnedPreferences owned{
    "player_notification_1", "no_ads_start_lvl", "seen_adscontrol", "seen_freehint", "seen_postlevel", "altPayer",
    "lvfi_amb_code", "lvfi_checkedInstall", "lvfi_is_invited", "lvfi_invites_send", "lvfi_ftux", "friend_invite_sent",
    "Coined_FriendIDs", "onetimekeys", "ChallengeTrackerBalance", "ChallengeTrackerLoginFirst",
    "ChallengeTrackerLoginStart", "ChallengeTrackerLoginNext", "level_gen_version", "level_gen_start_stamp",
    "ret_d1", "ret_d2", "ret_d3", "ret_d7", "ret_d30"};
