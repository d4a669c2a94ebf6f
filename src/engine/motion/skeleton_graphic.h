#pragma once

#include "engine/base/event.h"
#include "engine/draw/graphic.h"
#include "engine/motion/skeleton.h"

#include <deque>

// Shows a Skeleton and plays its animations. The figure keeps its shape and fits into the rectangle.
//
//     auto& cat = addArea(tile, "Cat").add<SkeletonGraphic>();
//     cat.setSkeleton("game/oakumbry/pets/cat");
//     cat.play("Fall");
//     cat.playNext("Idle", true);
class SkeletonGraphic : public Graphic {
public:
    // An animation that plays or waits. Change it right after asking for it.
    struct Entry {
        std::string name;
        bool loop = false;
        float speed = 1;
        float start = 0; // where in the animation each round begins
        float mix = 0;   // so many seconds it takes over from what was shown before
    };
    float timeScale = 1;
    Event<std::string> happened;  // an event of the animation
    Event<std::string> completed; // a round of this animation

    const Skeleton* skeleton() const { return figure.get(); }
    void setSkeleton(const std::string& path) { setSkeleton(Skeleton::load(path)); }
    void setSkeleton(std::shared_ptr<const Skeleton> skeleton); // at rest; what played is over
    Entry& play(const std::string& name, bool loop = false);
    Entry& playNext(const std::string& name, bool loop = false); // when the round under way is over
    void stop();                                                 // stays as it stands now
    void clear();                                  // nothing is seen until an animation plays again
    const std::string& playing() const;            // empty: nothing
    float duration(const std::string& name) const; // 0 for one that the figure doesn't know
    void setMirrored(bool mirrored) { wantsMirror = mirrored; } // from the next animation on

    void onFrame() override;
    float preferredWidth() const override { return figure ? figure->size.x : -1; }
    float preferredHeight() const override { return figure ? figure->size.y : -1; }
    bool standsOnPixels() const override { return false; }

protected:
    void build(Mesh& mesh) override;

private:
    std::shared_ptr<const Skeleton> figure;
    std::deque<Entry> entries; // the first one plays
    float round = 0, age = 0;  // how far its round and itself have come, in seconds
    Skeleton::Pose before;     // how the figure stood when it began
    bool visible = false, mirrored = false, wantsMirror = false;

    const Skeleton::Animation* animation() const;
    Skeleton::Pose pose() const;
    void begin();
};
