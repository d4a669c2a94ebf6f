/*
 * The blur's settings ask for a new frame when they really change, and a pane finds the blur it
 * belongs to.
 */
#include "engine/draw/output/blur.h"

#include "engine/scene/search.h"
#include "engine/scene/world.h"

void Blur::changed()
{
    if (auto* world = World::exists()) world->needsDrawing = true;
}

void Blur::setStrength(float strength)
{
    if (strength == amount) return;
    amount = strength;
    changed();
}

void Blur::setRate(float rate)
{
    if (rate == most) return;
    most = rate;
    changed();
}

Blur* BlurredImage::blur() const
{
    // A source that is set but switched off gives none; no other is searched for.
    auto* by = source ? source.get() : findObject<Blur>();
    return by && by->enabled() && by->strength() > 0 ? by : nullptr;
}

void BlurredImage::build(Mesh& mesh) { mesh.addQuad(transform().rect(), {0, 0, 1, 1}, color()); }
