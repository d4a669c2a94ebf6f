#pragma once

#include "core/default_handler.h"

// Knows whether the player has subscribed.
class SubscriptionHandler : public DefaultHandler<SubscriptionHandler> {};
