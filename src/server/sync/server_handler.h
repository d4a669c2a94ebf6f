#pragma once

#include "core/default_handler.h"

// Keeps the player's record and the game server's copy of it together.
class ServerHandler : public DefaultHandler<ServerHandler> {
public:
    // Sends the record, unless an upload is under way or the server can't be reached.
    void RequestDataFlush(bool, bool) {}
};
