/*
 * Records what happens in a level as timed events and puts each to the level generation service.
 * The static functions of LVTimelineTracker lead to one Timeline object, and do nothing while it
 * does not exist. LevelStarted must come first, since it sets the words, mode and language that
 * later events copy and the moment their stamps count from. That moment is kept in the
 * preferences, so that a later launch can report a level left behind.
 */
#include "social/analytics/timeline_tracker.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "core/mono_singleton.h"
#include "crossword/main_controller.h"
#include "engine/base/clock.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "server/api/json_api_requester.h"
#include "server/device/device_id_plugin.h"
#include "server/sync/server_handler.h"

#include <cmath>

using TimelineEvent = LVTimelineTracker::TimelineEvent;
using Type = TimelineEvent::Type;

std::string LVTimelineTracker::levelGenerationUrl = "https://levels.lorvane.example";

std::string TimelineEvent::ToString() const
{
    return formatText("[TimelineEvent: type: {0} gameMode: {1} word: {2} levelWord: {3} isLevelword: {4} "
                      "levelWords: {5} language: {6} stamp: {7} delta: {8}]",
                      toText(type), toText(MainController::GameModeForTracking(gameMode)), word, levelWord,
                      isLevelWord, levelWords, language, stamp, delta);
}

// These names are the keys under which saved events are read back, so a renamed one no longer
// matches what is already stored.
void TimelineEvent::fields(FieldList<TimelineEvent>& field)
{
    field("type", &TimelineEvent::type);
    field("gameMode", &TimelineEvent::gameMode);
    field("word", &TimelineEvent::word);
    field("levelWord", &TimelineEvent::levelWord);
    field("levelWords", &TimelineEvent::levelWords);
    field("language", &TimelineEvent::language);
    field("stamp", &TimelineEvent::stamp);
    field("delta", &TimelineEvent::delta);
    field("isLevelWord", &TimelineEvent::isLevelWord);
}

// Sends the events, and remembers over the lives of the program when the last level began.
class Timeline : public MonoSingleton<Timeline> {
public:
    TimelineEvent level; // what all events of the present one share

    void onFirstFrame() override
    {
        // Until this has run, enabled is false and add() drops its events.
        enabled = App::Configuration()->appConfig->uploadLevelGenerationStatistics;
        if (!enabled) return;
        // The callback looks up service when it runs, so it must not run before this assignment is
        // done.
        service = std::make_unique<JsonApiRequester>(
            LVTimelineTracker::levelGenerationUrl, [this] { service->Dequeue(); }, false);
        Preferences& stored = preferences();
        // Data saved under another version is thrown away. Tracking itself stays enabled, and the
        // next add() stores the current version.
        if (stored.getInt("level_gen_version") != LVTimelineTracker::LevelGenerationVersion) {
            stored.remove("level_gen_start_stamp");
            stored.remove("level_gen_timeline");
            return;
        }
        // Restored events only wait here; the next add() sends them ahead of its own. Text that
        // can't be parsed counts as an empty list.
        fromJson(Json::parse(stored.getText("level_gen_timeline")).value_or(Json::array()), timeline);
        if (const auto time = DateTime::parse(stored.getText("level_gen_start_stamp"))) startStamp = *time;
        // The minimum date means that no level start is known. A start 25 hours ago gives a
        // drop-off, one exactly 24 hours ago does not. No level has been set in this run yet, so
        // the event carries the default level fields.
        if (startStamp != DateTime::min() && (systemLocalNow() - startStamp).totalDays() > 1)
            add(Type::Dropoff);
    }

    void start() { startStamp = systemLocalNow(); }

    void add(Type type, const std::string& word = {}, bool isLevelWord = false)
    {
        if (!enabled) return;
        const DateTime now = systemLocalNow();
        // Copies the shared level fields first; the lines below then fill in what belongs to this
        // event alone.
        TimelineEvent event = level;
        event.type = type;
        event.word = word;
        event.isLevelWord = isLevelWord;
        // Whole milliseconds since the level began. If the level starts at 0 s and words follow at
        // 2.5 s and 4 s, their stamps are about 2500 and 4000, and their deltas 2500 and 1500.
        event.stamp = std::trunc((now - startStamp).totalMilliseconds());
        // previousEventAt is not saved, so the first event of each run has a delta of 0.
        event.delta =
            previousEventAt == DateTime::min() ? 0 : std::trunc((now - previousEventAt).totalMilliseconds());
        previousEventAt = now;
        timeline.push_back(event);
        // The list is emptied before the first send, so an event added during the loop can't
        // disturb it. The order of recording is kept.
        for (const TimelineEvent& waiting : std::exchange(timeline, {})) send(waiting);
        preferences().remove("level_gen_timeline");
        preferences().setText("level_gen_start_stamp", toText(startStamp));
        preferences().setInt("level_gen_version", LVTimelineTracker::LevelGenerationVersion);
    }

private:
    bool enabled = false;
    DateTime startStamp, previousEventAt;
    std::vector<TimelineEvent> timeline; // not sent yet
    std::unique_ptr<JsonApiRequester> service;

    // The service knows each edition by the name that begins the address of its server.
    static std::string railsGameName()
    {
        std::string address = App::Configuration()->appConfig->GetServerProductionURL();
        // Strips the scheme, turns hyphens into underscores and cuts off the domain: a server
        // big-words directly under domainName yields big_words.
        address = replaceAll(replaceAll(address, "https://", ""), "-", "_");
        return replaceAll(address, "." + App::Configuration()->appConfig->domainName, "");
    }

    void send(const TimelineEvent& event)
    {
        // The level number is the player's at the time of sending, while the words come from the
        // event. For a restored event the two can belong to different moments.
        Json data = Json::object({{"l_index", App::Player()->level()},
                                  {"l_word", event.levelWord},
                                  {"l_words", event.levelWords},
                                  {"t_seconds", event.stamp},
                                  {"is_level_word", event.isLevelWord}});
        // A delta of 0 is left out, and so is an empty word below, so hints and level starts carry
        // no "word".
        if (event.delta != 0) data.set("seconds", event.delta);
        if (!event.word.empty()) data.set("word", event.word);
        service->DoPut(
            "",
            Json::object({{"version", LVTimelineTracker::LevelGenerationVersion},
                          {"game", railsGameName()},
                          {"date", ServerHandler::UnixServerTime()},
                          {"user", DeviceIdPlugin::GetDeviceId()},
                          {"game_mode", toText(MainController::GameModeForTracking(event.gameMode))},
                          {"type", toText(event.type)},
                          {"lang", event.language},
                          {"event_data", data}}),
            {});
    }
};

static void add(Type type, const std::string& word = {})
{
    // Only a SpellWord event can count as the level word, and the match is exact. With the level
    // word "PLANET", spelling "PLAN" gives false, and an extra word gives false whatever it is.
    if (const auto timeline = Timeline::Instance())
        timeline->add(type, word, type == Type::SpellWord && word == timeline->level.levelWord);
}

bool LVTimelineTracker::IsLoaded() { return bool(Timeline::Instance()); }

void LVTimelineTracker::LevelStarted(const std::string& levelWord, const std::string& levelWords,
                                     int gameMode, const std::string& language)
{
    const auto timeline = Timeline::Instance();
    if (!timeline) return;
    timeline->level.levelWord = levelWord;
    timeline->level.levelWords = levelWords;
    timeline->level.gameMode = gameMode;
    timeline->level.language = language;
    // The clock must be reset before the event is added; otherwise LevelStart would be stamped
    // with the time since the previous level began.
    timeline->start();
    add(Type::LevelStart);
}

void LVTimelineTracker::WordSpelled(const std::string& word) { add(Type::SpellWord, word); }
void LVTimelineTracker::ExtraWordSpelled(const std::string& word) { add(Type::SpellExtraWord, word); }
void LVTimelineTracker::HintUsed() { add(Type::UseHint); }
void LVTimelineTracker::LevelCompleted() { add(Type::LevelComplete); }

// Creating this template's object is what brings the Timeline into being.
static const Template manager{"managers/LVTimelineTracker", [](SceneObject& root) { root.add<Timeline>(); }};
