#include "levels/editions/mrl_behaviors.h"

#include "engine/scene/scene.h"

static EditionBehaviors marrowlight{Lorvanes::GameNames::Marrowlight, [] { return std::make_unique<MRLGameplayBehavior>(); },
                                    [] { return std::make_unique<MRLMetaGameBehavior>(); },
                                    [] { return std::make_unique<MRLHackBehavior>(); }};

SceneType MRLMetaGameBehavior::getActiveSceneType()
{
    return GetSceneTypeFromSceneName(Scenes::active()->name());
}
