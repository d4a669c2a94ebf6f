/*
 * Reads figures from JSON and works out how they stand at a given moment. load keeps what read
 * made, one per path; pose samples an animation's keys into offsets from rest, mix blends two such
 * poses, and places combines a pose with the resting bones into one transform per bone. Animations
 * refer to bones and slots by their index in the lists, so a pose or animation fits only the
 * skeleton it came from, and those lists mustn't be reordered after reading.
 */
#include "engine/motion/skeleton.h"

#include "engine/base/json/json_values.h"
#include "engine/base/log.h"
#include "engine/base/resources.h"

#include <algorithm>
#include <numbers>

namespace {

// With names that occur twice the first one counts; -1 stands for none.
template <class List> int placeOf(const List& list, const std::string& name)
{
    for (size_t i = 0; i < list.size(); i++)
        if (list[i].name == name) return static_cast<int>(i);
    return -1;
}

Skeleton::Keys readKeys(const Json& json)
{
    Skeleton::Keys keys;
    for (const Json& each : json.items()) {
        // A missing second number takes the first, so a scale key [0.4, 2] gives {2, 2} and scales
        // evenly; turn and alpha later use x alone.
        Skeleton::Key key{
            each[0].toFloat(), {each[1].toFloat(), each[2].toFloat(each[1].toFloat())}, Ease::InOutSine};
        if (const Json& last = each[each.size() - 1]; last.isText()) fromJson(last, key.ease);
        keys.push_back(key);
    }
    return keys;
}

Vec2 at(const Skeleton::Keys& keys, float time, Vec2 otherwise)
{
    if (keys.empty()) return otherwise;
    // The first key after the moment. Keys must be in order of time, since the search stops at the
    // first that is later.
    const auto next =
        std::find_if(keys.begin(), keys.end(), [&](const auto& key) { return key.time > time; });
    if (next == keys.begin()) return keys.front().value;
    const auto& before = *(next - 1);
    if (next == keys.end()) return before.value;
    // All keys ahead of next are at or before time, so the divisor is above zero. With turns 0 at
    // 0 s and -12 at 0.4 s, 0.2 s is half way, InOutSine keeps the half, and the result is -6.
    return lerp(before.value, next->value,
                eased(next->ease, (time - before.time) / (next->time - before.time)));
}

// Scales first, then turns, then moves. With a turn of 90 and a scale of {2, 1}, the point {1, 0}
// lands at {0, 2} from the bone's place: positive turns go counterclockwise with y up.
Affine place(Vec2 at, float turn, Vec2 scale)
{
    const float angle = turn * std::numbers::pi_v<float> / 180, c = std::cos(angle), s = std::sin(angle);
    return {c * scale.x, s * scale.x, -s * scale.y, c * scale.y, at.x, at.y};
}

} // namespace

std::shared_ptr<const Skeleton> Skeleton::load(const std::string& path)
{
    static std::map<std::string, std::shared_ptr<const Skeleton>> all;
    // The reference stays valid, as a map doesn't move its entries. A figure that couldn't be read
    // leaves an empty pointer, so the next request tries again and logs again.
    auto& known = all[path];
    if (known) return known;
    const auto json = loadJson(path);
    if (!json)
        logError("There is no figure " + path);
    else
        known = read(*json, path);
    return known;
}

std::shared_ptr<const Skeleton> Skeleton::read(const Json& json, const std::string& name)
{
    auto made = std::make_shared<Skeleton>();
    fromJson(json["size"], made->size);
    auto wrong = [&](const std::string& what) {
        logError("Figure " + name + ": " + what);
        return nullptr;
    };
    if (made->size.x <= 0 || made->size.y <= 0) return wrong("it has no size");

    for (const Json& each : json["bones"].items()) {
        Bone bone{.name = each["name"].toText(), .turn = each["turn"].toFloat()};
        fromJson(each["at"], bone.at);
        fromJson(each["scale"], bone.scale);
        // Looked up before the bone itself is added, so a parent has a lower index and no bone can
        // hang on itself or in a circle; places relies on this.
        if (each.contains("on") && (bone.parent = placeOf(made->bones, each["on"].toText())) < 0)
            return wrong("bone " + bone.name + " hangs on none that comes before it");
        made->bones.push_back(bone);
    }
    for (const Json& each : json["slots"].items()) {
        Slot slot{.name = each["name"].toText(), .turn = each["turn"].toFloat()};
        slot.bone = placeOf(made->bones, each["bone"].toText());
        slot.picture = Picture::find(each["picture"].toText());
        if (slot.bone < 0 || !slot.picture) return wrong("slot " + slot.name + " lacks its bone or picture");
        // Set first, so that a size in the file can replace it.
        slot.size = slot.picture->size();
        fromJson(each["at"], slot.at);
        fromJson(each["size"], slot.size);
        fromJson(each["color"], slot.color);
        made->slots.push_back(slot);
    }
    for (const auto& [animationName, moves] : json["animations"].members()) {
        Animation& animation = made->animations[animationName];
        animation.seconds = moves["seconds"].toFloat();
        if (animation.seconds <= 0) return wrong(animationName + " takes no time");
        for (const auto& [bone, keys] : moves["bones"].members()) {
            if (placeOf(made->bones, bone) < 0)
                return wrong(animationName + " moves a bone that isn't there: " + bone);
            animation.bones[placeOf(made->bones, bone)] = {readKeys(keys["turn"]), readKeys(keys["move"]),
                                                           readKeys(keys["scale"])};
        }
        for (const auto& [slot, keys] : moves["slots"].members()) {
            if (placeOf(made->slots, slot) < 0)
                return wrong(animationName + " changes a slot that isn't there: " + slot);
            SlotMoves& changes = animation.slots[placeOf(made->slots, slot)];
            changes.alpha = readKeys(keys["alpha"]);
            // A picture that isn't found doesn't spoil the figure: pose passes over such a key and
            // keeps the picture shown so far.
            for (const Json& key : keys["picture"].items())
                changes.pictures.push_back({key[0].toFloat(), Picture::find(key[1].toText())});
        }
        for (const Json& event : moves["events"].items())
            animation.events.push_back({event[0].toFloat(), event[1].toText()});
    }
    return made;
}

Skeleton::Pose Skeleton::pose(const Animation* animation, float time) const
{
    // Joints start with no move, no turn and a scale of 1, so bones without keys stay at rest.
    // Pictures are plain pointers that a pose doesn't keep alive.
    Pose pose{std::vector<Pose::Joint>(bones.size()), std::vector<Pose::Look>(slots.size())};
    for (size_t i = 0; i < slots.size(); i++) pose.slots[i].picture = slots[i].picture.get();
    if (!animation) return pose;
    for (const auto& [bone, moves] : animation->bones)
        pose.bones[static_cast<size_t>(bone)] = {at(moves.move, time, {}), at(moves.scale, time, {1, 1}),
                                                 at(moves.turn, time, {}).x};
    for (const auto& [slot, changes] : animation->slots) {
        auto& look = pose.slots[static_cast<size_t>(slot)];
        look.alpha = at(changes.alpha, time, {1, 1}).x;
        for (const auto& key : changes.pictures)
            if (key.time <= time && key.picture) look.picture = key.picture.get();
    }
    return pose;
}

Skeleton::Pose Skeleton::mix(const Pose& from, const Pose& to, float part)
{
    // Begins as a copy of the new pose, so pictures switch at once while the rest blends. Joints
    // or looks that from lacks stay as in to.
    Pose mixed = to;
    for (size_t i = 0; i < mixed.bones.size() && i < from.bones.size(); i++) {
        mixed.bones[i].move = lerp(from.bones[i].move, to.bones[i].move, part);
        mixed.bones[i].scale = lerp(from.bones[i].scale, to.bones[i].scale, part);
        // Blends the plain numbers and doesn't look for the shorter way round: half way from 350
        // to 10 is 180.
        mixed.bones[i].turn = lerp(from.bones[i].turn, to.bones[i].turn, part);
    }
    for (size_t i = 0; i < mixed.slots.size() && i < from.slots.size(); i++)
        mixed.slots[i].alpha = lerp(from.slots[i].alpha, to.slots[i].alpha, part);
    return mixed;
}

std::vector<Affine> Skeleton::places(const Pose& pose) const
{
    std::vector<Affine> made;
    for (size_t i = 0; i < bones.size(); i++) {
        const Bone& bone = bones[i];
        const Pose::Joint& joint = pose.bones[i];
        const Affine own = place(bone.at + joint.move, bone.turn + joint.turn, bone.scale * joint.scale);
        // The parent's transform is already in made, so one pass is enough. A head at {0, 90} on
        // an unturned body at {0, -60} stands at {0, 30}. The pose must have a joint for each
        // bone.
        made.push_back(bone.parent < 0 ? own : made[static_cast<size_t>(bone.parent)] * own);
    }
    return made;
}
