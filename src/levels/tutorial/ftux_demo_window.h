#pragma once

#include "engine/scene/component.h"

// The window that leads a new player by the hand. Each edition has its own; the tutorial asks for this one.
class FTUXDemoWindow : public Component {};
