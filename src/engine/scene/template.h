#pragma once

#include "engine/scene/scene_object.h"

#include <functional>
#include <string>
#include <vector>

// A kind of object that can be made again and again: a window, a tile, a whole manager. It is a function that
// dresses an empty object, registered under the path by which the app asks for it, together with a function
// that fills a copy with sample content for the gallery:
//
//     static Template levelClear{"game/shared/windows/LVLevelClearPopup", build, sample};
class Template {
public:
    using Build = std::function<void(SceneObject& root)>;
    using Sample = std::function<void(SceneObject& copy)>;

    Template(std::string path, Build build, Sample sample = {});
    ~Template();
    Template(const Template&) = delete;

    // By path, ignoring case; none if there is no such template.
    static const Template* find(const std::string& path);
    static std::vector<const Template*> below(const std::string& folder);
    static std::vector<const Template*> all();

    const std::string& path() const { return ownPath; }
    std::string name() const; // the last piece of the path
    const Build& build() const { return make; }
    const Sample& sample() const { return fill; }

    // Makes a copy named after the template + "(Clone)". All of it exists and can be found before the first
    // hook runs; creation and enable hooks run within the call, after `prepare`, which may set fields, the
    // name or the active flag.
    SceneObject& copy(SceneObject* parent = nullptr,
                      const std::function<void(SceneObject&)>& prepare = {}) const;

private:
    std::string ownPath;
    Build make;
    Sample fill;
};

// Builds a group of objects whose hooks wait until all of them exist.
void buildTogether(const std::function<void()>& build);
