#pragma once

#include "games/shared/single_scene_behavior.h"

// How the scratch cards plug into the shared app.
class GLXGameplayBehavior : public GameplayBehavior {
public:
    bool SupportsHintPopup() override { return false; }
};

namespace ScratcherGame {
class ScratcherGameBehavior : public GameplayBehavior {
}; // the cards as they are, without an edition's wishes
}

class GLXMetaGameBehavior : public SingleSceneBehavior {
public:
    bool supportsGOTDPopup() override { return false; }
    bool supportsDailyLoginRewardPopup() override { return false; }
    bool supportsEmailCollectPopup() override { return false; }
};

class GLXHackBehavior : public HackBehavior {
public:
    OptionPage& GetGameSpecificDebugOptions() override;
};
