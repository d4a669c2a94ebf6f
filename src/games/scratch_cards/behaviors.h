#pragma once

#include "games/shared/single_scene_behavior.h"

// How the scratch cards plug into the shared app.
class GLXGameplayBehavior : public GameplayBehavior {
public:
    bool SupportsHintPopup() override { return false; }
};

namespace ScratcherGame {
// A gameplay behaviour that keeps all the defaults. Nothing in the game uses it.
class ScratcherGameBehavior : public GameplayBehavior {
}; // the cards as they are, without an edition's wishes
}

// The scratch cards' behaviour around the game: a single scene, without the popups for the game of the day,
// the daily login reward and the e-mail address.
class GLXMetaGameBehavior : public SingleSceneBehavior {
public:
    bool supportsGOTDPopup() override { return false; }
    bool supportsDailyLoginRewardPopup() override { return false; }
    bool supportsEmailCollectPopup() override { return false; }
};

// Gives the debug panel the scratch cards' page of options.
class GLXHackBehavior : public HackBehavior {
public:
    OptionPage& GetGameSpecificDebugOptions() override;
};
