#pragma once

#include "engine/base/json/fields.h"

#include <string>

// How the sweepstakes server is reached. Key and secret have 32 characters.
struct SweepstakesConfig {
    std::string serverUrl = "https://sweepstakes.lorvane.example";
    std::string stagingServerUrl = "https://staging.sweepstakes.lorvane.example";
    std::string apiKey;
    std::string apiSecret;
    int campaignId = 1;
    std::string emptyPayload =
        "empty"; // what is signed in place of a missing payload; the server uses the same

    static void fields(FieldList<SweepstakesConfig>& field)
    {
        field("serverUrl", &SweepstakesConfig::serverUrl);
        field("stagingServerUrl", &SweepstakesConfig::stagingServerUrl);
        field("apiKey", &SweepstakesConfig::apiKey);
        field("apiSecret", &SweepstakesConfig::apiSecret);
        field("campaignId", &SweepstakesConfig::campaignId);
        field("emptyPayload", &SweepstakesConfig::emptyPayload);
    }
};
