#pragma once

#include <initializer_list>
#include <string>

// Preferences that belong to a feature. The server names the sections of its remote configuration, each of
// which is kept as a preference of that name: this keeps it from overwriting the player's purchases or
// progress.
//
//     static const OwnedPreferences owned{"iap_unresolved"};
struct OwnedPreferences {
    OwnedPreferences(std::initializer_list<std::string> keys);
};

// Whether the server may set this preference: nobody owns it, and what stands there now came from the server.
bool mayHoldKnobs(const std::string& key);
void rememberKnobs(const std::string& key);
