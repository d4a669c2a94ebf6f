/*
 * Defines the shared edition variable, which is None until something assigns it.
 */
#include "app/game_names.h"

Lorvanes::GameNames Lorvanes::currentGame = Lorvanes::GameNames::None;
