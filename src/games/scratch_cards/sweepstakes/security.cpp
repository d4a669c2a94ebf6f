/*
 * Makes the values that identify and sign a request, with the hashing and text helpers under them.
 * Sign depends on its caller passing the same id, time and seed that it puts in the request.
 */
#include "games/scratch_cards/sweepstakes/security.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "server/api/json_dictionary.h"

#include <algorithm>
#include <fstream>

std::string Security::RequestId()
{
    const DateTime now = systemLocalNow();
    const std::string text =
        toText(sharedRandom().range(-10'000'000.f, 10'000'000.f)) + toText(now.date().ticks) + toText(now);
    // The upper bound is left out, so an id has 13 or 14 of the 32 digits.
    return HashUtil::MD5(text).substr(0, size_t(sharedRandom().range(13, 15)));
}

int Security::Seed() { return sharedRandom().range(1, 99'999'999); }
int Security::UnixTimestamp() { return int(JsonDictionary::TotalSeconds(systemUtcNow())); }
std::string Security::OpenUdidGenerator(const std::string& fromId) { return HashUtil::SHA512(fromId); }

std::string Security::Sign(const std::vector<std::string>& signParams,
                           const std::optional<Json>& payload) const
{
    std::string parameters;
    // Each parameter is reversed on its own and the order stays: ab and cd give badc. Swapping two
    // parameters changes the signature.
    for (const std::string& parameter : signParams) parameters += StringUtil::ReverseString(parameter);
    const std::string digest = HashUtil::SHA512(payload ? payload->write() : emptyPayload);
    return HashUtil::SHA512(parameters + digest + parameters);
}

std::optional<std::string> HashUtil::ofFile(Hash kind, const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    if (file) return hashHex(kind, std::string(std::istreambuf_iterator<char>(file), {}));
    logError("File not found.");
    return std::nullopt;
}

std::string StringUtil::ReverseString(const std::string& text)
{
    // Reversing whole letters instead of bytes keeps UTF-8 sequences intact.
    std::u32string reversed = letters(text);
    std::reverse(reversed.begin(), reversed.end());
    return toUtf8(reversed);
}
