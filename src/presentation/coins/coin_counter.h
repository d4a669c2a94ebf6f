#pragma once

#include "presentation/coins/coin_texts.h"
#include "presentation/kit/pieces.h"

// The player's coins in the corner of a screen, always up to date.
TweenCoinsText& addCoinCounter(SceneObject& parent, Place place = {topRight, {-48, -60}, {}});
