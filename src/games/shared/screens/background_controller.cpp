/*
 * Crossfades between two skeleton graphics and starts the music with the same index. Indices come
 * from a shuffled list that is used up from the front and refilled when empty. Each change stores
 * its index, which the next start puts into the list as its sole entry, so the first change brings
 * that background back.
 */
#include "games/shared/screens/background_controller.h"

#include "app/lv_resources.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/motion/fades.h"
#include "engine/storage/preferences.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/pieces.h"

#include <algorithm>

namespace {
constexpr const char* key = "CurrSkeletonIndex";
constexpr float duration = 0.16f, delay = 0.04f;
}

void HalvorineBackgroundController::InitMonoSingleton()
{
    if (animations.empty()) return;
    if (const int last = preferences().getInt(key, -1); last >= 0) skeletonIndexList = {last};
    ChangeRandomBackground();
}

void HalvorineBackgroundController::ChangeRandomBackground()
{
    if (animations.empty()) return;
    if (skeletonIndexList.empty()) RandomizeIndex();
    const int next = skeletonIndexList.front();
    skeletonIndexList.erase(skeletonIndexList.begin());
    ChangeBackground(next);
}

void HalvorineBackgroundController::RandomizeIndex()
{
    skeletonIndexList.clear();
    for (int i = 0; i < int(animations.size()); i++) skeletonIndexList.push_back(i);
    // Shuffles again while the new list would begin with the background on show. With a single
    // animation that could never end, hence the size check.
    do sharedRandom().shuffle(skeletonIndexList);
    while (animations.size() > 1 && skeletonIndexList.front() == currentSkeletonIndex);
}

std::string HalvorineBackgroundController::nameAt(int index) const
{
    return resourceName(animations[size_t(index)]);
}

void HalvorineBackgroundController::ChangeBackground(int index)
{
    // Needs at least one animation. A stored index may exceed a list that has become shorter: 7
    // with five animations becomes 4.
    index = std::clamp(index, 0, int(animations.size()) - 1);
    const std::string old = nameAt(currentSkeletonIndex), coming = nameAt(index);
    if (graphics[0] && graphics[1]) {
        SkeletonGraphic* leaving = graphics[front].get();
        front = 1 - front;
        // The callback copies the names and the pointer because it runs about 0.2 s later, when
        // currentSkeletonIndex and front have already moved on.
        fadeTo(*leaving, 0, duration).delay(delay).onComplete([this, leaving, old, coming] {
            leaving->object().setActive(false);
            OnCrossFadeComplete(old, coming);
        });
        SkeletonGraphic& next = *graphics[front];
        next.object().setActive(true);
        next.setAlpha(0);
        fadeTo(next, 1, duration).delay(delay);
        next.setSkeleton(animations[size_t(index)]);
        next.play("Idle", true);
        next.timeScale = enabled ? 1 : 0;
    }
    // Set after the old name was read above. Index, music and stored value change even where the
    // graphics are missing.
    currentSkeletonIndex = index;
    if (const auto audio = LVAudioController::Instance(); audio && audio->music)
        audio->music->Play(LVMusicController::Type::Gameplay, index);
    preferences().setInt(key, index);
    preferences().flush();
}

HalvorineBackgroundController& addBackgrounds(SceneObject& canvas)
{
    SceneObject& layer = addFilling(canvas, "Backgrounds");
    layer.setSiblingIndex(1);
    auto& controller = layer.add<HalvorineBackgroundController>();
    controller.animations = LVResources::pathsIn("backgrounds");
    for (auto& graphic : controller.graphics) {
        graphic = addFilling(layer, "Background").add<SkeletonGraphic>();
        graphic->takesInput = false;
        graphic->setAlpha(0);
        graphic->setOpacity(0.3f); // stronger, its shapes would be taken for playing pieces
    }
    return controller;
}
