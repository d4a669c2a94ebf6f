#pragma once

#include <cstddef>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// Encrypts (seals) values that a player could gain from changing, and secrets such as access tokens, before
// they go into the preference store. The key is made by chance at installation and never leaves its file,
// which only the player's own account may read. A sealed text opens only under the name that it was sealed
// for, and only unchanged.
//
//     preferences().setText("coins", vault().seal("coins", "250"));
//     vault().open("coins", preferences().getText("coins"));
class Vault {
public:
    // Makes the key when the file isn't there. A damaged key file is set aside and reported. One that can't
    // be read just now is left alone, and a makeshift key serves that no later start will know.
    explicit Vault(const std::filesystem::path& keyFile);
    bool isMakeshift() const { return makeshift; }

    std::string seal(std::string_view name, std::string_view value) const; // base64
    std::optional<std::string> open(std::string_view name, std::string_view sealed) const;

private:
    std::string key;
    bool makeshift = false;
};

// For keys and secrets: nobody can foretell them.
std::string randomBytes(std::size_t count);

// That of the data folder. With a makeshift key, the preferences are not saved in this run.
const Vault& vault();
