/*
 * Static samples and tours enter themselves into two registries as they are constructed, and the
 * gallery looks them up later. The registries are local statics, made at first use, because the
 * order in which statics of different source files are constructed isn't fixed.
 */
#include "debug/gallery/samples.h"

#include <map>

static std::map<std::string, GallerySample::Fill>& gallerySamples()
{
    static std::map<std::string, GallerySample::Fill> byName;
    return byName;
}

static std::vector<const GalleryTour*>& galleryTours()
{
    static std::vector<const GalleryTour*> tours;
    return tours;
}

GallerySample::GallerySample(const std::string& templateName, Fill fill)
{
    // A later sample for the same template replaces the earlier one.
    gallerySamples()[templateName] = std::move(fill);
}

GallerySample::Fill GallerySample::of(const std::string& templateName)
{
    const auto found = gallerySamples().find(templateName);
    return found == gallerySamples().end() ? Fill() : found->second;
}

GalleryTour::GalleryTour(std::string name, void (*lead)(Visitor&)) : name(std::move(name)), lead(lead)
{
    galleryTours().push_back(this);
}

const std::vector<const GalleryTour*>& GalleryTour::all() { return galleryTours(); }
