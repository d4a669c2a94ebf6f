#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// Hashes (checksums) of bytes and files, and the hexadecimal and Base64 encodings.
enum class Hash { Md5, Sha1, Sha256, Sha512 };

std::string hashBytes(Hash kind, std::string_view bytes);
std::string hashHex(Hash kind, std::string_view bytes); // lower-case digits
std::optional<std::string> hashFileHex(Hash kind,
                                       const std::filesystem::path& file); // none when it can't be read

std::string toHex(std::string_view bytes);

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text); // blanks and line ends are passed over
