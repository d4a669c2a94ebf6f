/*
 * Registers the Glintcard edition with three factories, each of which makes a new behaviour object
 * whenever it is called.
 */
#include "games/scratch_cards/behaviors.h"

static const EditionBehaviors glintcard{Lorvanes::GameNames::Glintcard,
                                        [] { return std::make_unique<GLXGameplayBehavior>(); },
                                        [] { return std::make_unique<GLXMetaGameBehavior>(); },
                                        [] { return std::make_unique<GLXHackBehavior>(); }};
