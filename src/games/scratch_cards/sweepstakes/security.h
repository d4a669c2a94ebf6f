#pragma once

#include "engine/base/json/json.h"

#include <optional>
#include <string>
#include <vector>

// What makes a request to the sweepstakes server one that nobody else could have written: its id, the time, a random
// seed, and a signature over all of it and the secret.
class Security {
public:
    explicit Security(std::string emptyPayload = "empty") : emptyPayload(std::move(emptyPayload)) {}

    static std::string RequestId();
    static int Seed(); // 1 to 99,999,998
    static int UnixTimestamp();
    static std::string OpenUdidGenerator(const std::string& fromId);
    // 128 digits. The parameters count in their order.
    std::string Sign(const std::vector<std::string>& signParams, const std::optional<Json>& payload) const;

private:
    std::string emptyPayload;
};

namespace StringUtil {
std::string ReverseString(const std::string& text); // letter by letter
}
