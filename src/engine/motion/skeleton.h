#pragma once

#include "engine/draw/pictures/picture.h"
#include "engine/motion/tween.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// A skeletal animation: a figure of pictures that hang on bones, with the animations that it knows, from a
// file below content/:
//
//     {"size": [200, 240],
//      "bones": [{"name": "body", "at": [0, -60]}, {"name": "head", "on": "body", "at": [0, 90], "turn": 5}],
//      "slots": [{"name": "body", "bone": "body", "picture": "ui/picture/jar"}, …],
//      "animations": {"Nod": {"seconds": 1.2,
//          "bones": {"head": {"turn": [[0, 0], [0.4, -12], [1.2, 0, "OutBack"]]}},
//          "slots": {"body": {"alpha": [[0, 0], [0.3, 1]]}},
//          "events": [[0.4, "down"]]}}}
//
// Places are seen from the bone that a bone hangs on, in units of the pictures, y up; those without one stand
// in the middle of the figure. Slots are drawn in their order. Keys are [time, value…]: "turn" in degrees and
// "move" are added to how a bone rests, "scale" and a slot's "alpha" multiplied with it; "picture" changes at
// once. A key may name the ease that leads up to it.
class Skeleton {
public:
    struct Bone {
        std::string name;
        int parent = -1; // comes before it
        Vec2 at, scale{1, 1};
        float turn = 0;
    };
    struct Slot {
        std::string name;
        int bone = 0;
        Ref<Picture> picture;
        Vec2 at, size;
        float turn = 0;
        Color color;
    };
    struct Key {
        float time = 0;
        Vec2 value; // of a single number, x
        Ease ease = Ease::InOutSine;
    };
    using Keys = std::vector<Key>;
    struct PictureKey {
        float time = 0;
        Ref<Picture> picture;
    };
    struct BoneMoves {
        Keys turn, move, scale;
    };
    struct SlotMoves {
        Keys alpha;
        std::vector<PictureKey> pictures;
    };
    struct Moment {
        float time = 0;
        std::string name;
    };
    struct Animation {
        float seconds = 0;
        std::map<int, BoneMoves> bones; // by their places in the lists
        std::map<int, SlotMoves> slots;
        std::vector<Moment> events;
    };

    // How everything stands at one moment, apart from how it rests.
    struct Pose {
        struct Joint {
            Vec2 move, scale{1, 1};
            float turn = 0;
        };
        struct Look {
            float alpha = 1;
            Picture* picture = nullptr;
        };
        std::vector<Joint> bones;
        std::vector<Look> slots;
    };

    // None, with an error line, if there is no such figure or its file makes no sense. Figures are shared.
    static std::shared_ptr<const Skeleton> load(const std::string& path);
    static std::shared_ptr<const Skeleton> read(const class Json& json, const std::string& name);

    Vec2 size;
    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::map<std::string, Animation> animations;

    Pose pose(const Animation* animation, float time) const; // none: at rest
    static Pose mix(const Pose& from, const Pose& to, float part);
    std::vector<Affine> places(const Pose& pose) const; // of the bones, in the figure
};
