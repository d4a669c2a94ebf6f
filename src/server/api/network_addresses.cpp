/*
 * Holds the one shared set of addresses, which useOneServer() overwrites whole, given an address
 * without a trailing slash.
 */
#include "server/api/network_addresses.h"

#include "engine/net/http.h"

NetworkAddresses& networkAddresses()
{
    static NetworkAddresses addresses;
    return addresses;
}

void useOneServer(const std::string& serverURL)
{
    networkAddresses() = {hostOfAddress(serverURL), serverURL + "/ping", serverURL + "/",
                          serverURL + "/people/"};
}
