/*
 * Computes checksums with OpenSSL and converts bytes to and from hexadecimal and Base64. Texts and
 * files both go through a Digest, which is started on construction, fed any number of times and
 * finished once. Hashes are raw bytes until toHex makes them readable.
 */
#include "engine/base/values/hash.h"

#include <fstream>
#include <memory>

#include <openssl/evp.h>

namespace {

// One hash under way.
class Digest {
public:
    explicit Digest(Hash kind) : context(EVP_MD_CTX_new(), EVP_MD_CTX_free)
    {
        // Indexed by the value of Hash, so the order must match that enumeration.
        const EVP_MD* const kinds[] = {EVP_md5(), EVP_sha1(), EVP_sha256(), EVP_sha512()};
        EVP_DigestInit_ex(context.get(), kinds[int(kind)], nullptr);
    }
    void add(std::string_view bytes) { EVP_DigestUpdate(context.get(), bytes.data(), bytes.size()); }
    std::string bytes()
    {
        // Room for the longest hash; size tells how much was used, such as 16 bytes for MD5.
        unsigned char result[EVP_MAX_MD_SIZE];
        unsigned size = 0;
        EVP_DigestFinal_ex(context.get(), result, &size);
        return {reinterpret_cast<const char*>(result), size};
    }

private:
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context;
};

constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

}

std::string hashBytes(Hash kind, std::string_view bytes)
{
    Digest digest(kind);
    digest.add(bytes);
    return digest.bytes();
}

std::string hashHex(Hash kind, std::string_view bytes) { return toHex(hashBytes(kind, bytes)); }

std::optional<std::string> hashFileHex(Hash kind, const std::filesystem::path& file)
{
    std::ifstream in(file, std::ios::binary);
    Digest digest(kind);
    // The last read usually falls short and fails, but gcount still holds its bytes, so the loop
    // adds them before it ends.
    char block[65536];
    while (in.read(block, sizeof block) || in.gcount() > 0) digest.add({block, std::size_t(in.gcount())});
    // Only a stream read to its end has this flag. A file that didn't open lacks it, while an
    // empty file has it and gets the hash of no bytes.
    if (!in.eof()) return std::nullopt;
    return toHex(digest.bytes());
}

std::string toHex(std::string_view bytes)
{
    std::string text;
    for (const char c : bytes) {
        // The mask also removes the sign bits that shifting a negative char brings in.
        text += "0123456789abcdef"[(c >> 4) & 15];
        text += "0123456789abcdef"[c & 15];
    }
    return text;
}

std::string toBase64(std::string_view bytes)
{
    std::string text;
    // Three bytes make 24 bits, shown as four characters of six bits. Missing bytes count as zero
    // and '=' marks them: "M" becomes "TQ==".
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        unsigned group = 0;
        for (std::size_t j = i; j < i + 3; j++)
            group = group << 8 | (j < bytes.size() ? (unsigned char)(bytes[j]) : 0u);
        for (std::size_t j = 0; j < 4; j++)
            text += i + j > bytes.size() ? '=' : alphabet[group >> (18 - 6 * j) & 63];
    }
    return text;
}

std::optional<std::string> fromBase64(std::string_view text)
{
    std::string bytes;
    unsigned group = 0;
    int count = 0, padding = 0;
    for (const char c : text) {
        if (c == ' ' || c == '\n' || c == '\r' || c == '\t') continue;
        const std::size_t value = alphabet.find(c);
        // Padding adds six zero bits like a character, and only more padding may follow it.
        if (c == '=')
            padding++;
        else if (value == alphabet.npos || padding > 0)
            return std::nullopt;
        group = group << 6 | (c == '=' ? 0u : unsigned(value));
        if (++count % 4 != 0) continue;
        for (int i = 0; i < 3; i++) bytes += char(group >> (16 - 8 * i));
        group = 0;
    }
    if (count % 4 != 0 || padding > 2) return std::nullopt;
    // Each '=' stands for one byte too many: "TQ==" gives three bytes, of which two go. The check
    // above ensures that there are that many.
    bytes.erase(bytes.size() - std::size_t(padding));
    return bytes;
}
