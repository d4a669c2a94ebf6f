/*
 * Plays a queue of skeletal animations and draws the pose they give. The front entry plays:
 * onFrame moves round and age on, goes over to the next entry when a round is over, and asks for a
 * new mesh, which build makes from pose. The member before holds the pose to blend from and the
 * one shown when nothing plays, so it must be taken while the old entry is still in front.
 */
#include "engine/motion/skeleton_graphic.h"

#include "engine/base/log.h"
#include "engine/draw/ambient.h"
#include "engine/scene/time.h"

#include <algorithm>
#include <optional>

void SkeletonGraphic::setSkeleton(std::shared_ptr<const Skeleton> skeleton)
{
    figure = std::move(skeleton);
    entries.clear();
    visible = figure != nullptr;
    // Replaces the old figure's pose, whose counts of bones and slots needn't fit the new one.
    before = figure ? figure->pose(nullptr, 0) : Skeleton::Pose();
    rebuild();
}

SkeletonGraphic::Entry& SkeletonGraphic::play(const std::string& name, bool loop)
{
    stop();
    entries.push_back({name, loop});
    begin();
    // begin doesn't read speed, start or mix, so the caller can still set them through this
    // reference. It holds only until the entry leaves the queue.
    return entries.front();
}

SkeletonGraphic::Entry& SkeletonGraphic::playNext(const std::string& name, bool loop)
{
    if (entries.empty()) return play(name, loop);
    entries.push_back({name, loop});
    return entries.back();
}

void SkeletonGraphic::begin()
{
    // An unknown name is only logged and its entry stays in front; pose then gives the pose in
    // before.
    if (!animation()) logError(name() + " knows no animation " + playing());
    round = age = 0;
    visible = figure != nullptr;
    mirrored = wantsMirror;
    rebuild();
}

void SkeletonGraphic::stop()
{
    // Before the entries go, since pose reads the front one.
    before = pose();
    entries.clear();
}

void SkeletonGraphic::clear()
{
    entries.clear();
    visible = false;
    rebuild();
}

const std::string& SkeletonGraphic::playing() const
{
    static const std::string nothing;
    return entries.empty() ? nothing : entries.front().name;
}

float SkeletonGraphic::duration(const std::string& name) const
{
    return figure && figure->animations.count(name) ? figure->animations.at(name).seconds : 0;
}

const Skeleton::Animation* SkeletonGraphic::animation() const
{
    return figure && figure->animations.count(playing()) ? &figure->animations.at(playing()) : nullptr;
}

Skeleton::Pose SkeletonGraphic::pose() const
{
    const auto* moves = animation();
    if (!moves) return before;
    const Entry& now = entries.front();
    const Skeleton::Pose pose = figure->pose(moves, now.start + round);
    // With a mix of 0.2 s and an age of 0.05 s a quarter of the new pose shows. A mix of 0 never
    // gets to the division, as age isn't negative.
    return age < now.mix ? Skeleton::mix(before, pose, age / now.mix) : pose;
}

void SkeletonGraphic::onFrame()
{
    std::vector<std::string> passed, over;
    float left = Time::delta() * timeScale;
    while (const auto* moves = animation()) {
        // A copy, for the entry may be popped below while its values are still needed.
        const Entry now = entries.front();
        // The lower limit makes each round use up some time even if start lies at or behind the
        // end; otherwise a loop wouldn't get out of this while.
        const float length = std::max(0.001f, moves->seconds - now.start), to = round + left * now.speed;
        // The start of the span counts and its end doesn't, so an event on the border of two
        // frames is told once.
        for (const auto& event : moves->events)
            if (event.time >= now.start + round && event.time < now.start + std::min(to, length))
                passed.push_back(event.name);
        std::optional<AmbientChange> idles; // a figure that only breathes is scenery
        if (now.loop && entries.size() == 1 && age > now.mix) idles.emplace();
        rebuild();
        if (to < length) {
            round = to;
            age += left;
            break;
        }
        // round runs in the animation's seconds, left and age in those of the graphic. At speed 2,
        // from 0.8 to a length of 1 takes 0.1 s; of 0.25 s left, 0.15 s go into what follows.
        const float taken = (length - round) / now.speed;
        left -= taken;
        age += taken;
        over.push_back(now.name);
        // Puts pose at the very end, for the pose kept in before here or by stop.
        round = length;
        if (entries.size() > 1) {
            before = pose();
            entries.pop_front();
            begin();
        } else if (now.loop) {
            // age runs on, so the mix doesn't begin again with each round.
            round = 0;
        } else {
            stop(); // in its last pose
        }
    }
    // Last, for whoever hears of it may start something else.
    for (const auto& event : passed) happened(event);
    for (const auto& animation : over) completed(animation);
}

void SkeletonGraphic::build(Mesh& mesh)
{
    if (!figure || !visible) return;
    const Rect area = transform().rect();
    // The smaller ratio fits both ways: a figure of 200 by 240 in 100 by 60 gets 0.25.
    const float factor = std::min(area.width / figure->size.x, area.height / figure->size.y);
    if (factor <= 0) return;
    const Affine home{mirrored ? -factor : factor, 0, 0, factor, area.center().x, area.center().y};
    const Skeleton::Pose shown = pose();
    const auto bones = figure->places(shown);
    for (size_t i = 0; i < figure->slots.size(); i++) {
        const auto& slot = figure->slots[i];
        const auto& look = shown.slots[i];
        if (look.alpha <= 0 || !look.picture) continue;
        const float angle = slot.turn * 0.01745329f, c = std::cos(angle), s = std::sin(angle);
        // Read from the right: from slot to bone, from bone to figure, from figure to rectangle.
        const Affine place =
            home * bones[static_cast<size_t>(slot.bone)] * Affine{c, s, -s, c, slot.at.x, slot.at.y};
        // Scales the margin along with the picture: 100 wide shown at 50 gives 0.5, so a left
        // margin of 8 adds 4 and left becomes -29.
        const Vec2 unit{slot.size.x / look.picture->size().x, slot.size.y / look.picture->size().y};
        const Margins& margin = look.picture->margin();
        const float left = -slot.size.x / 2 - margin.left * unit.x,
                    right = slot.size.x / 2 + margin.right * unit.x;
        const float low = -slot.size.y / 2 - margin.bottom * unit.y,
                    high = slot.size.y / 2 + margin.top * unit.y;
        // Painted once for the size at which it rests: moving doesn't paint anew.
        const Texture* texture =
            look.picture->texture(Vec2{right - left, high - low} * factor * pixelsPerUnit());
        const Color tint = color() * slot.color.withAlpha(slot.color.a * look.alpha);
        mesh.addQuad({Vertex{place.apply({left, high}), {0, 0}, tint, texture},
                      Vertex{place.apply({right, high}), {1, 0}, tint, texture},
                      Vertex{place.apply({right, low}), {1, 1}, tint, texture},
                      Vertex{place.apply({left, low}), {0, 1}, tint, texture}});
    }
}
