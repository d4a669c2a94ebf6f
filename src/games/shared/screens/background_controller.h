#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/motion/skeleton_graphic.h"

#include <array>
#include <vector>

// The moving pictures behind a puzzle, and the music that belongs to each. After every level another one
// comes, each once before any comes twice; the last one is there again when the app starts anew.
class HalvorineBackgroundController : public MonoSingleton<HalvorineBackgroundController> {
public:
    std::array<Ref<SkeletonGraphic>, 2> graphics; // one in front, the other for the next
    std::vector<std::string> animations;          // paths of their figures
    bool enabled = true; // off where the device is too slow: the pictures stand still
    Event<std::string, std::string>
        OnCrossFadeComplete; // the names of the one that went and the one that came

    void ChangeRandomBackground();
    void ChangeBackground(int index);
    int CurrentIndex() const { return currentSkeletonIndex; }

    void InitMonoSingleton() override;

private:
    int currentSkeletonIndex = 0;
    size_t front = 0;
    std::vector<int> skeletonIndexList; // still to come

    void RandomizeIndex();
    std::string nameAt(int index) const;
};

// Lies right before the scenery. The figures are in "game/EDITION/backgrounds".
HalvorineBackgroundController& addBackgrounds(SceneObject& canvas);
