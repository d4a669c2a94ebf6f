/*
 * Changes how graphics, materials and the scene's light look while a component is enabled. Glow
 * lets two fades of a CanvasGroup call each other in turn. The material components get their
 * material through materialOf, which picks the renderer's own or the shared one and returns null
 * without a renderer; they then leave out the change. Ambient light is shared by the scene, so its
 * component saves the old value and puts it back.
 */
#include "presentation/effects/graphic_effects.h"

#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/scene/time.h"
#include "presentation/effects/material.h"

#include <cmath>

// ---------------------------------------------------------------------------------------------------- glow

void Glow::onEnable()
{
    canvasGroup = &object().getOrAdd<CanvasGroup>();
    glowDown();
}

void Glow::glowDown() { glow(minAlpha, &Glow::glowUp); }
void Glow::glowUp() { glow(maxAlpha, &Glow::glowDown); }

// The next fade waits in real time, so that a paused game glows on in step. One chain runs, however often the
// object was switched on.
void Glow::glow(float alpha, void (Glow::*next)())
{
    const float half = cycleDuraton / 2;
    fade.stop();
    fade = fadeTo(*canvasGroup, alpha, half).ease(Ease::InOutQuad);
    cancelCalls();
    callLaterRealTime(half, [this, next] { (this->*next)(); });
}

// ----------------------------------------------------------------------------------------------- materials

static std::shared_ptr<Material> materialOf(const Component& component, bool shared)
{
    auto* renderer = component.object().get<MeshRenderer>();
    if (!renderer) return nullptr;
    // material() is called for its effect: after it sharedMaterial returns the renderer's own one,
    // and a change doesn't reach others that shared it.
    if (!shared) renderer->material(); // makes it its own
    return renderer->sharedMaterial();
}

void TextureScrollUV::onEnable()
{
    // The starting offset is read once; at a later enabling the material may already carry a
    // scrolled one.
    if (firstEnable) {
        firstEnable = false;
        mMat = materialOf(*this, useSharedMaterial);
        if (mMat) currentUV = originalUV = mMat->textureOffset();
    }
    if (resetOnEnable) currentUV = originalUV;
}

void TextureScrollUV::onFrame()
{
    currentUV += scrollSpeed * Time::delta();
    // At 1 or -1 an axis starts over at 0, since a texture that repeats looks the same there.
    for (float* axis : {&currentUV.x, &currentUV.y})
        if (std::abs(*axis) >= 1) *axis = 0;
    if (mMat) mMat->setTextureOffset(currentUV);
}

void RendererMatchCanvasAlpha::onCreate()
{
    canvasGroup = object().getAbove<CanvasGroup>();
    // Read before the first apply, which overwrites it.
    if (auto material = materialOf(*this, false)) originalColor = material->color(colorProperty);
    apply();
}

void RendererMatchCanvasAlpha::apply()
{
    auto material = materialOf(*this, false);
    if (!material || !canvasGroup) return;
    // A group at 0.5 over an original alpha of 0.8 gives 0.4 with mapToOriginalAlpha and 0.5
    // without.
    const Color color =
        originalColor.withAlpha(canvasGroup->alpha() * (mapToOriginalAlpha ? originalColor.a : 1));
    if (!(material->color(colorProperty) == color)) material->setColor(colorProperty, color);
}

void SetColorPropertyOnEnable::onEnable()
{
    if (onlyRunOnce && ranAlready) return;
    ranAlready = true;
    if (auto material = materialOf(*this, false))
        material->setColor(colorProperty.empty() ? Material::mainColor : colorProperty, color);
}

void SetMaterialColorOnEnable::onCreate()
{
    mMat = materialOf(*this, useSharedMaterial);
    if (!mMat) setEnabled(false);
}

void SetMaterialColorOnEnable::onEnable()
{
    if (mMat) mMat->setColor(setProperty ? propertyName : Material::mainColor, color);
}

void SetMeshRenderQueue::ApplyChanges()
{
    if (auto material = materialOf(*this, useSharedMaterial)) material->setRenderQueue(renderQueue);
}

void SetMeshRenderQueue::receivers(Receivers& on) { on("ApplyChanges", &SetMeshRenderQueue::ApplyChanges); }

// ------------------------------------------------------------------------------------------- scene's light

void ChangeAmbientLightWhileActive::onEnable()
{
    // Read before the change, so that onDisable can put it back. Two of these active together have
    // to end in reverse order, or the last to end brings back the other's light.
    previousColor = DirectionalLight::ambient();
    DirectionalLight::setAmbient(ambientLight);
}

void ChangeAmbientLightWhileActive::onDisable() { DirectionalLight::setAmbient(previousColor); }

void RaycasterToggleBasedOnCamera::onFrame()
{
    // Hit testing follows the camera frame by frame, so a value set elsewhere is overwritten.
    if (camera && raycaster) raycaster->hitTesting = camera->running();
}
