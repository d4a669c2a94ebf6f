/*
 * Builds an ordinary progress bar, then lets an ExtraProgress drive its fill in place of the
 * ProgressBar.
 */
#include "presentation/motion/counted_bar.h"

#include "presentation/motion/moving.h"

ExtraProgress& addCountedBar(SceneObject& parent, Place place)
{
    ProgressBar& bar = addProgressBar(parent, place);
    SceneObject& track = bar.object();
    SceneObject& fill = bar.fill->object();
    bar.destroy();
    fill.setActive(true);
    auto& progress = fill.add<ExtraProgress>();
    progress.sourceTransform = track;
    // Equal to the height, so round ends keep their shape.
    progress.minWidth = track.transform().size().y;
    return progress;
}
