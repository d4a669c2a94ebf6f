/*
 * Decides after a server reply whether to ask for a newer version of the app. Init compares the
 * version text from the remote configuration with the client's own, then either queues a prompt
 * for when windows can open or just notes the text as dealt with. The note is a hash in the
 * player's statistics, and a noted text is not offered again. Forced versions are prompted without
 * being noted, so they return with later replies.
 */
#include "social/reminders/update_prompt.h"

#include "app/app.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/base/values/hash.h"
#include "player/player.h"
#include "presentation/windows/waiting_news.h"
#include "presentation/windows/window_manager.h"
#include "server/device/device_id_plugin.h"
#include "server/sync/knobs_model.h"
#include "server/sync/storage_manager.h"
#include "social/reminders/update_prompt_popup.h"

#include <regex>

// The statistics hold numbers, so the text is kept as the first 7 hex digits of its MD5, at most
// 268435455. The whole text counts: "1.5" and "1.5 force" are noted separately.
static Decimal hashOf(const std::string& versionCode)
{
    return Decimal(std::stoll(hashHex(Hash::Md5, versionCode).substr(0, 7), nullptr, 16));
}

static bool isNotedVersion(const std::string& versionCode)
{
    const auto& stats = App::Player()->PLAYER_STATS;
    // Looks with find, because operator[] would add the key and Init would no longer see a new
    // player.
    const auto noted = stats.find(UpdatePrompt::deviceVersionCode);
    return noted != stats.end() && noted->second == hashOf(versionCode);
}

static void noteVersion(const std::string& versionCode)
{
    // There is one entry, so noting a version forgets the one before it.
    App::Player()->PLAYER_STATS[UpdatePrompt::deviceVersionCode] = hashOf(versionCode);
    App::Player()->SaveState();
}

// A prompt that nobody got to see comes again with the server's next reply.
static void offerVersion(const std::string& versionCode, const std::string& storeUrl, bool force)
{
    // Checked again because this runs later than Init: an earlier offer of the same version may
    // have been shown and noted in the meantime.
    const auto prompt = isNotedVersion(versionCode) ? nullptr : showWindow<LVUpdatePromptPopup>();
    if (!prompt) return;
    prompt->Setup(storeUrl, force);
    // Noted once it is on screen, whatever the player then presses.
    if (!force) whenShown(*prompt, [versionCode] { noteVersion(versionCode); });
}

Json UpdatePrompt::knobs()
{
    StorageManager* storage = App::Storage();
    const KnobsModel* knobs = storage ? storage->getKnobs() : nullptr;
    return knobs ? knobs->getUpdatePromptConfiguration().getData() : Json();
}

// Takes the first number in the text and drops the rest: "1.5 force" gives 1.5, and a text without
// digits gives 0.
double UpdatePrompt::getNumericVersion(const std::string& versionCode)
{
    static const std::regex number(R"(\d*[0-9]\.?\d*[0-9]?)");
    std::smatch found;
    return std::regex_search(versionCode, found, number) ? parseDouble(found.str()).value_or(0) : 0;
}

void UpdatePrompt::Init(const Json& serverConfiguration)
{
    if (!serverConfiguration.isObject()) return;
    const std::string versionCode = serverConfiguration["android_version_code"].toText();
    const std::string storeUrl = serverConfiguration["android_url"].toText();
    const std::string own = DeviceIdPlugin::GetClientVersion();
    const double client = getNumericVersion(own), server = getNumericVersion(versionCode);
    const bool skip = contains(versionCode, "skip"), force = contains(versionCode, "force"),
               matches = contains(versionCode, own);
    logLine("UPDATE PROMPT: versionCode = " + versionCode + ", clientVersion = " + own);
    logLine(formatText(
        "UPDATE PROMPT: skip = {0}, force = {1}, versionMatchesCurrent = {2}, versionLessThanCurrent = {3}",
        skip, force, matches, server < client));

    // A player without any note has just started, so the current version is noted and no prompt
    // appears.
    const bool first = !App::Player()->PLAYER_STATS.contains(deviceVersionCode);
    if (isNotedVersion(versionCode)) return;
    // Equal numbers still prompt, since the third part of a version is cut off: 1.5.2 and 1.5.3
    // both give 1.5. The text match is what rules out the same version. The lambda copies its
    // values because it can run after this call has returned.
    if (!first && !skip && !matches && client <= server)
        whenWindowsCanOpen([=] { offerVersion(versionCode, storeUrl, force); });
    else if (first || !force)
        noteVersion(versionCode);
}

// Writes a note and doesn't remove it, so the player no longer counts as new and a differing
// server version can be offered.
void UpdatePrompt::DebugResetPlayerStatsVersion() { noteVersion(DeviceIdPlugin::GetClientVersion()); }

UpdatePromptComponent::UpdatePromptComponent(std::string gameName, std::string sceneObjectName)
    : AppComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "UpdatePromptComponent";
}

// The configuration comes through a virtual method, so a derived component can supply another one.
void UpdatePromptComponent::ShowUpdatePrompt() { UpdatePrompt::Init(UpdatePromptConfig()); }

Json UpdatePromptComponent::UpdatePromptConfig() const { return UpdatePrompt::knobs(); }
