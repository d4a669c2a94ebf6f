#pragma once

#include "engine/scene/scene_object.h"

#include <functional>
#include <string>
#include <vector>

// Fills a window with believable content for build/gallery, where that takes more than the line or two that
// stand beside its template. It runs before the window's hooks:
//
//     static const WindowSample<LVEventsListPopup> events{[](LVEventsListPopup& popup) { … }};
class GallerySample {
public:
    using Fill = std::function<void(SceneObject& copy)>;

    GallerySample(const std::string& templateName, Fill fill);
    static Fill of(const std::string& templateName); // empty when there is none
};

// A gallery sample for the window of class W: its function is given that component to fill.
template <class W> struct WindowSample : GallerySample {
    explicit WindowSample(void (*fill)(W&))
        : GallerySample(typeName<W>(), [fill](SceneObject& copy) { fill(*copy.get<W>()); })
    {}
};

// Leads the gallery from the lobby to screens that are scenes of their own, such as the store.
class GalleryTour {
public:
    struct Visitor {
        virtual ~Visitor() = default;
        virtual void pass(float seconds) = 0;
        virtual void take(const std::string& name) = 0; // a picture
    };

    GalleryTour(std::string name, void (*lead)(Visitor&));
    static const std::vector<const GalleryTour*>& all();

    const std::string name;
    void (*const lead)(Visitor&);
};
