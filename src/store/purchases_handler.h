#pragma once

#include "core/default_handler.h"

// Receives completed purchases and credits their packages.
class PurchasesHandler : public DefaultHandler<PurchasesHandler> {};
