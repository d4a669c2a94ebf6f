#pragma once

#include "minigames/emoji_match/screen.h"

// Short names for the singletons that the source files of this minigame use most. No header includes this.
static inline Ref<EmojiMatchUIController> screen() { return EmojiMatchUIController::Instance(); }
