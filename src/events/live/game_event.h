#pragma once

#include "engine/base/json/json.h"
#include "engine/base/values/date_time.h"
#include "server/content/asset_bundle.h"

#include <memory>
#include <optional>
#include <string>

// One live event as the game server describes it: when it runs, and the data of its type. What it means to
// the player is the business of its handler.
class GameEventV2 {
public:
    enum class Phase { None, Advertised, Running, Ended, Remove };

    int serverTimestamp = 0;                 // another one: the event has begun anew
    DateTime lastTimestamp;                  // the server's time at the last update
    DateTime timeStart, timeEnd, timeExpire; // UTC; expired events are forgotten
    int id = 0;
    std::string name, type;
    bool masterEnable = false, inExpireInterval = false;
    std::string dlcJson, eventDataJson;
    Json eventData;            // the latter parsed: an object, or null
    bool isDownloaded = false; // the content it needs is there
    std::optional<AssetBundle> downloadedBundle;

    void init(const Json& desc);   // from its first description
    void update(const Json& desc); // from a later one, in which anything may be missing
    Json Serialize() const;
    void Deserialize(const Json& data);
    void CheckDownloadDLC();
    std::string ToString() const { return Serialize().write(); }

    // Nothing in the game uses these.
    Phase GetPhase() const;
    void OnDownloaded(const AssetBundle& bundle);
};
using GameEventRef = std::shared_ptr<GameEventV2>;
