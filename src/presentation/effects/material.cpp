/*
 * Colours, texture offset and draw order travel from a material to the renderers that wear it.
 * Each setter fires the material's changed event, and apply() then moves the texture window, sets
 * the sorting and asks for a redraw. The tint is worked out in change(), when the mesh is
 * coloured. Lamps and ambient light skip the event and refresh the lit renderers directly.
 */
#include "presentation/effects/material.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/scene/search.h"

#include <algorithm>

Color Material::color(const std::string& property) const
{
    auto found = colors.find(property);
    return found == colors.end() ? Color() : found->second;
}

void Material::setColor(const std::string& property, Color color)
{
    colors[property] = color;
    changed();
}

void Material::setTextureOffset(Vec2 offset)
{
    this->offset = offset;
    changed();
}

void Material::setRenderQueue(int queue)
{
    this->queue = queue;
    changed();
}

Color Material::tint() const
{
    Color product;
    for (const auto& [name, color] : colors) product = product * color;
    return lit ? product * DirectionalLight::total() : product;
}

// ------------------------------------------------------------------------------------------------ renderer

MeshRenderer::MeshRenderer() { setSharedMaterial(std::make_shared<Material>()); }

void MeshRenderer::setSharedMaterial(std::shared_ptr<Material> material)
{
    // Without this the old material would go on calling apply() here. In the constructor there is
    // none yet.
    if (dress) dress->changed.remove(*this);
    dress = std::move(material);
    own = false;
    dress->changed.add(*this, [this] { apply(); });
    apply();
}

Material& MeshRenderer::material()
{
    if (!own) {
        // setSharedMaterial() lowers own, so it is raised only afterwards; in the other order each
        // call would make another copy.
        setSharedMaterial(std::make_shared<Material>(*dress));
        own = true;
    }
    return *dress;
}

void MeshRenderer::onEnable() { apply(); }

void MeshRenderer::apply()
{
    // Changes that come while it isn't running are caught up by onEnable().
    if (!running()) return;
    if (auto* picture = object().get<RawImage>()) {
        Rect window = picture->window();
        window.x = dress->textureOffset().x;
        window.y = dress->textureOffset().y;
        picture->setWindow(window);
    }
    // A queue of 2999 gives order -1, and 3000 gives 0. At 3000 no canvas is added, but one
    // already there is put back to 0.
    if (dress->renderQueue() != 3000 || object().get<Canvas>()) {
        auto& sorting = object().getOrAdd<Canvas>();
        sorting.ownSorting = true;
        sorting.order = dress->renderQueue() - 3000;
    }
    refresh();
}

void MeshRenderer::change(Mesh& mesh)
{
    const Color tint = dress->tint();
    for (auto& vertex : mesh.vertices) vertex.color = vertex.color * tint;
}

// -------------------------------------------------------------------------------------------------- lights

static void relight()
{
    for (auto* renderer : findObjects<MeshRenderer>())
        if (renderer->sharedMaterial()->lit) renderer->refresh();
}

void DirectionalLight::setAmbient(Color color)
{
    everywhere = color;
    relight();
}

Color DirectionalLight::total()
{
    Color sum = everywhere;
    for (auto* light : findObjects<DirectionalLight>())
        if (light->running()) sum = {sum.r + light->color.r, sum.g + light->color.g, sum.b + light->color.b};
    // An ambient part of 0.5 and a lamp's 0.7 make 1.2, which is cut to 1.
    return {std::min(sum.r, 1.f), std::min(sum.g, 1.f), std::min(sum.b, 1.f)};
}

void DirectionalLight::onEnable() { relight(); }

void DirectionalLight::onDisable() { relight(); }
