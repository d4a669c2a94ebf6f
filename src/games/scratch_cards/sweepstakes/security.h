#pragma once

#include "engine/base/json/json.h"
#include "engine/base/values/hash.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// Signs the requests to the sweepstakes server. Each gets its id, the time, a random seed, and a signature
// over all of it and the secret.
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

// Hashes in lower-case hexadecimal digits. Those of a file are none when it can't be read.
struct HashUtil {
    static std::string MD5(const std::string& bytes) { return hashHex(Hash::Md5, bytes); }
    static std::string SHA512(const std::string& bytes) { return hashHex(Hash::Sha512, bytes); }

    // Nothing in the game uses these.
    static std::string SHA1(const std::string& bytes) { return hashHex(Hash::Sha1, bytes); }
    static std::string SHA256(const std::string& bytes) { return hashHex(Hash::Sha256, bytes); }
    static std::vector<uint8_t> ToByte(const std::string& text) { return {text.begin(), text.end()}; }
    static std::string ToHex(const std::vector<uint8_t>& bytes)
    {
        return toHex(std::string(bytes.begin(), bytes.end()));
    }
    static std::optional<std::string> MD5File(const std::string& path) { return ofFile(Hash::Md5, path); }
    static std::optional<std::string> SHA1File(const std::string& path) { return ofFile(Hash::Sha1, path); }
    static std::optional<std::string> SHA256File(const std::string& path)
    {
        return ofFile(Hash::Sha256, path);
    }
    static std::optional<std::string> SHA512File(const std::string& path)
    {
        return ofFile(Hash::Sha512, path);
    }

private:
    static std::optional<std::string> ofFile(Hash kind, const std::string& path);
};

namespace StringUtil {
std::string ReverseString(const std::string& text); // letter by letter
}
