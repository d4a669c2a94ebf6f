#pragma once

#include "engine/scene/component.h"

// The tutorial window for a new player. Each edition has its own; the tutorial asks for this one.
class FTUXDemoWindow : public Component {};
