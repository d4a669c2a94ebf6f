#pragma once

#include "levels/editions/game_behavior.h"

// The letter-wheel game with a list of answers: `Marrowlight`, and every edition without objects of its own.
class MRLGameplayBehavior : public GameplayBehavior {};

class MRLMetaGameBehavior : public MetaGameBehavior {
public:
    SceneType getActiveSceneType() override;
};

class MRLHackBehavior : public HackBehavior {};
