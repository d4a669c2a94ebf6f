#pragma once

#include "presentation/kit/pieces.h"

class ExtraProgress;

// A progress bar that is told how many of how many there are.
ExtraProgress& addCountedBar(SceneObject& parent, Place place = {});
