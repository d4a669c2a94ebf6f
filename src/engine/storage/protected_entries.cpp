/*
 * Seals values with a key that is kept in a file, and opens them again. The Vault reads that file
 * when it is constructed, or makes a key and writes it. Sealing packs nonce, cipher text and tag
 * into one base64 text, and opening cuts it apart at the same fixed sizes, so both must change
 * together. The name goes into the tag but not into the text, so the caller has to supply the same
 * name again.
 */
#include "engine/storage/protected_entries.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <memory>

#include <openssl/evp.h>
#include <openssl/rand.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/log_file.h"
#include "engine/base/resources.h"
#include "engine/base/values/hash.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"

namespace fs = std::filesystem;

namespace {

// AES-256 in Galois counter mode. A sealed text is the base64 of nonce, cipher text and tag.
constexpr std::size_t keySize = 32, nonceSize = 12, tagSize = 16;

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

// The overload for output buffers. Const strings, such as the key and the nonce, convert to the
// string_view one below.
unsigned char* bytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

const unsigned char* bytesOf(std::string_view text)
{
    return reinterpret_cast<const unsigned char*>(text.data());
}

// In one step, so that no half-written key can be left behind.
bool writeKey(const fs::path& file, std::string_view key)
{
    fs::path fresh = file;
    fresh += ".new";
    std::error_code error;
    fs::create_directories(file.parent_path(), error);
    // O_EXCL refuses an existing file, so a leftover of an interrupted attempt has to go first.
    fs::remove(fresh, error);
    const int handle = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (handle < 0) return false;
    // A short write counts as a failure. The fsync comes before the rename, so that the final name
    // doesn't appear ahead of the bytes on disk.
    const bool written = write(handle, key.data(), key.size()) == ssize_t(key.size()) && fsync(handle) == 0;
    close(handle);
    return written && std::rename(fresh.c_str(), file.c_str()) == 0;
}

}

std::string randomBytes(std::size_t count)
{
    std::string bytes(count, '\0');
    if (RAND_bytes(bytesOf(bytes), int(count)) != 1) logError("The system gives no random numbers");
    return bytes;
}

Vault::Vault(const fs::path& keyFile)
{
    std::error_code error;
    // If it can't be told whether the file exists, it is treated as existing. Taking it for
    // missing would put a new key over one that sealed values still need.
    if (fs::exists(keyFile, error) || error) {
        const std::optional<std::string> stored = readFile(keyFile);
        if (!stored) {
            logForPlayer("The key in " + keyFile.string() +
                         " can't be read: nothing is saved until the next start");
            key = randomBytes(keySize);
            makeshift = true;
            return;
        }
        key = *stored;
        // Any length other than 32 bytes counts as damage; the contents can't be checked.
        if (key.size() == keySize) return;
        fs::path aside = keyFile;
        aside += formatted(systemUtcNow(), "'.damaged-'yyyyMMdd-HHmmss");
        fs::rename(keyFile, aside, error);
        logForPlayer("The key in " + keyFile.string() + " is damaged: protected values start anew");
    }
    key = randomBytes(keySize);
    if (!writeKey(keyFile, key)) {
        logForPlayer("The key for protected values can't be saved in " + keyFile.string() + ": " +
                     std::strerror(errno));
    }
}

std::string Vault::seal(std::string_view name, std::string_view value) const
{
    // GCM must not see the same nonce twice under one key, so each call draws a new one. Sealing
    // the same value again therefore gives another text.
    const std::string nonce = randomBytes(nonceSize);
    std::string sealed(value.size(), '\0'), tag(tagSize, '\0');
    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int size = 0;
    EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytesOf(key), bytesOf(nonce));
    // With no output buffer the name is only authenticated, not encrypted. It has to be fed in
    // before the value.
    EVP_EncryptUpdate(cipher.get(), nullptr, &size, bytesOf(name), int(name.size()));
    EVP_EncryptUpdate(cipher.get(), bytesOf(sealed), &size, bytesOf(value), int(value.size()));
    EVP_EncryptFinal_ex(cipher.get(), nullptr, &size);
    // The tag exists only after the final call. "250" gives 12 + 3 + 16 = 31 bytes before base64.
    EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, tagSize, tag.data());
    return toBase64(nonce + sealed + tag);
}

std::optional<std::string> Vault::open(std::string_view name, std::string_view sealed) const
{
    const std::optional<std::string> bytes = fromBase64(sealed);
    // Shorter than 28 bytes can't hold nonce and tag, and the subtractions below would wrap
    // around. Exactly 28 is a sealed empty text.
    if (!bytes || bytes->size() < nonceSize + tagSize) return std::nullopt;
    const std::string nonce = bytes->substr(0, nonceSize);
    const std::string text = bytes->substr(nonceSize, bytes->size() - nonceSize - tagSize);
    std::string tag = bytes->substr(bytes->size() - tagSize);
    std::string value(text.size(), '\0');
    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int size = 0;
    EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytesOf(key), bytesOf(nonce));
    EVP_DecryptUpdate(cipher.get(), nullptr, &size, bytesOf(name), int(name.size()));
    EVP_DecryptUpdate(cipher.get(), bytesOf(value), &size, bytesOf(text), int(text.size()));
    EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, tagSize, tag.data());
    unsigned char rest[16];
    // This compares the tag, so value must not be used before it. Another name, another key or a
    // changed byte all end here with none.
    if (EVP_DecryptFinal_ex(cipher.get(), rest, &size) != 1) return std::nullopt;
    return value;
}

const Vault& vault()
{
    static std::unique_ptr<Vault> current;
    static fs::path of;
    // Made at the first call and again when the data folder has changed, which ends the Vault that
    // earlier references point to. So call vault() each time instead of keeping the reference.
    if (!current || of != dataFolder()) {
        of = dataFolder();
        current = std::make_unique<Vault>(of / "key");
        // What it seals would replace values that the real key still opens.
        if (current->isMakeshift()) preferences().close();
    }
    return *current;
}
