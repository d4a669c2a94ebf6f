#pragma once

#include <string>

// Addresses beside the game server's that tell the app whether it is online and where its content lies.
struct NetworkAddresses {
    std::string knownHost = "example.com";         // a name that resolves wherever there is a network
    std::string knownPage = "http://example.com/"; // a page that answers wherever there is a network
    std::string content = "https://content.lorvane.example/"; // ends in "/"
    std::string profiles = "https://people.lorvane.example/"; // of the social network; ends in "/"
};

NetworkAddresses& networkAddresses();

// One server for everything, as when a local one is played against.
void useOneServer(const std::string& serverURL);
