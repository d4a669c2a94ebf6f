/*
 * Builds the partner from the server's JSON and keeps in the preferences whether the player has
 * collected the reward for each half of the day. MarkRewarded sets the live field and its stored
 * flag together, and ResetRewards clears both.
 */
#include "daily/daily_challenge_partner.h"

#include "core/storage/c_player_prefs.h"
#include "daily/daily_challenge_manager.h"
#include "engine/draw/pictures/picture.h"

static const char* const morningKey = "partner_morning";
static const char* const eveningKey = "partner_evening";

DailyChallengePartner::DailyChallengePartner(const Json& dictionary)
    : name(dictionary["name"].toText()), fb_id(dictionary["fbid"].toText()),
      m_id(dictionary["m_id"].toText()), finished_evening(dictionary["completed_e"].toBool()),
      finished_morning(dictionary["completed_m"].toBool()),
      rewarded_morning(CPlayerPrefs::GetBool(morningKey)), rewarded_evening(CPlayerPrefs::GetBool(eveningKey))
{}

void DailyChallengePartner::MarkRewarded(bool isMorning)
{
    (isMorning ? rewarded_morning : rewarded_evening) = true;
    CPlayerPrefs::SetBool(isMorning ? morningKey : eveningKey, true);
    CPlayerPrefs::Save();
}

void DailyChallengePartner::ResetRewards()
{
    // Without a manager or a partner only the stored flags are cleared; the next partner built
    // from JSON reads them.
    if (const auto manager = LVDailyChallengeManager::Instance(); manager && manager->partner)
        manager->partner->rewarded_morning = manager->partner->rewarded_evening = false;
    CPlayerPrefs::SetBool(morningKey, false);
    CPlayerPrefs::SetBool(eveningKey, false);
    CPlayerPrefs::Save();
}
