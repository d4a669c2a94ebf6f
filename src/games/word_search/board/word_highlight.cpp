/*
 * Draws the capsule under a word and its effects: the falling ring of a hint, a ring that swells
 * to draw the eye, and a burst of stars with a fade after it. addWordHighlight builds the parts
 * and has to come before Initialize, which reads the outline's size and may start the hint ring.
 * Fading also hides the letters in highlightedText, and onDisable brings them back.
 */
#include "games/word_search/board/word_highlight.h"

#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "games/shared/themes/ws_color_theme.h"
#include "games/word_search/board/character_grid.h"
#include "presentation/kit/pieces.h"

#include <algorithm>

namespace WordSearch {

void WordHighlight::Initialize(CharacterGrid& grid, HighlightType type, Position start, Position end,
                               const std::string& itsWord)
{
    characterGrid = grid;
    highlightType = type;
    word = itsWord;
    UpdateGridPosition(start, end);
    // HighlightAttention swells the outline, so its size is kept here to start from again.
    originalOutlineSizeDelta = outlineImage->transform().sizeDelta();
    if (type != HighlightType::Selection) {
        startCharGridItem = grid.GetCharacterGridItem(start.col, start.row);
        endCharGridItem = grid.GetCharacterGridItem(end.col, end.row);
    }
    if (type == HighlightType::Debug)
        image->setPicture(outlineImage->picture());
    else if (type == HighlightType::Hint)
        showHint();
    else
        outlineImage->object().setActive(false);
}

// Records the ends and no more: the capsule isn't moved, and the end cells stay those that
// Initialize took.
void WordHighlight::UpdateGridPosition(Position start, Position end)
{
    startPosition = start;
    endPosition = end;
}

// A ring falls onto the letters and fades.
void WordHighlight::showHint()
{
    image->setOpacity(0);
    opacityTo(*image, 1, 0.75f);
    SceneObject& ring = outlineImage->object();
    ring.setActive(true);
    if (const auto* theme = WSColorTheme::currentColorTheme()) {
        Color color = lerp(theme->GetBackgroundColor(), theme->GetBackgroundColorBottom(), 0.5f);
        // A dark blend is doubled so that the ring stands out: (0.2, 0.3, 0.4) becomes (0.4, 0.6,
        // 0.8).
        if (grayscale(color) < 0.6f) color = {color.r * 2, color.g * 2, color.b * 2, color.a * 2};
        outlineImage->setColor(color);
    }
    outlineImage->setOpacity(1);
    ring.transform().setScale(3);
    scaleTo(ring, 1, 0.75f).ease(Ease::OutQuint);
    // Starts at 0.3 and lasts 1.2, so the ring lands at 0.75 and is gone at 1.5.
    fadeTo(*outlineImage, 0, 1.2f).delay(0.3f);
    object().moveToFront();
}

void WordHighlight::HighlightAttention()
{
    SceneObject& ring = outlineImage->object();
    ring.setActive(true);
    // The size runs on the ring's object and the fade on its image, so both are stopped, or an
    // earlier call would pull against this one.
    stopTweens(ring);
    stopTweens(*outlineImage);
    ring.transform().setSizeDelta(originalOutlineSizeDelta);
    float hue, saturation, value;
    image->color().toHsv(hue, saturation, value);
    // A little stronger and darker than the capsule: saturation 0.95 would give 1.045 and is held
    // at 1, value 0.8 gives 0.72.
    outlineImage->setColor(
        Color::fromHsv(hue, std::min(saturation * 1.1f, 1.f), value * 0.9f, image->color().a));
    tweenVec2(
        ring, [&ring] { return ring.transform().sizeDelta(); },
        [&ring](Vec2 size) { ring.transform().setSizeDelta(size); }, {100, 100}, 1)
        .ease(Ease::InQuad);
    fadeTo(*outlineImage, 0, 1).ease(Ease::InQuad);
}

void WordHighlight::SetParticleCollisionPlanes(const std::vector<Ref<SceneObject>>& planes)
{
    // Heights are turned into the burst's own space now, so call this again once the highlight or
    // a plane has moved.
    burstParticles->floors.clear();
    for (const auto& plane : planes)
        burstParticles->floors.push_back(
            burstParticles->transform().toLocal(plane->transform().position().xy()).y);
}

void WordHighlight::PlayBurstParticles(bool hideHighlight, float rateFactor)
{
    const Color color = image->color();
    // The stars are opaque, so a see-through colour is mixed with white instead: red at alpha 0.6
    // gives (1, 0.4, 0.4).
    burstParticles->colors = {lerp(color, Color::white(), 1 - color.a).withAlpha(1)};
    burstParticles->box.x = image->transform().size().x;
    burstParticles->rateFactor = rateFactor;
    burstParticles->play();
    if (hideHighlight) FadeOut();
}

void WordHighlight::FadeOut() { startRoutine(fadeOutSoon()); }

Routine WordHighlight::fadeOutSoon()
{
    co_await seconds(0.15f);
    fadeTo(*image, 0, 0.3f);
    for (const auto& cell : highlightedText)
        if (cell) opacityTo(*cell->characterText, 0, 0.3f);
}

// Gives the letters back: full opacity undoes fadeOutSoon, and the grid's letter colour returns,
// except for a selection, which leaves the colour alone. The list ends empty, so a second call
// does nothing.
void WordHighlight::onDisable()
{
    for (; !highlightedText.empty(); highlightedText.pop_back()) {
        const auto& cell = highlightedText.back();
        if (!cell) continue;
        if (highlightType != HighlightType::Selection)
            cell->characterText->setColor(characterGrid->letterColor);
        cell->characterText->setOpacity(1);
    }
}

WordHighlight& addWordHighlight(SceneObject& layer)
{
    Image& capsule = addPicture(layer, "shape/pill");
    capsule.takesInput = false;
    auto& highlight = capsule.object().add<WordHighlight>();
    highlight.image = capsule;
    highlight.outlineImage = addPicture(capsule.object(), "shape/pill_frame");
    highlight.outlineImage->transform().fillParent();
    highlight.outlineImage->takesInput = false;
    auto& burst = addFilling(capsule.object(), "Burst").add<Particles>();
    burst.takesInput = false;
    burst.picture = Picture::find("ui/fx/star");
    burst.shape = Particles::Shape::Box;
    burst.box = {96, 40};
    burst.rate = 70;
    burst.duration = 0.45f;
    burst.loops = burst.playsAtCreation = false;
    burst.life = {0.5f, 1.1f};
    burst.speed = {120, 480};
    burst.size = {18, 42};
    burst.spin = {-240, 240};
    burst.gravity = {0, -520};
    burst.drag = 0.8f;
    burst.sizeOverLife = [](float t) { return 1 - t * t; };
    highlight.burstParticles = burst;
    return highlight;
}

} // namespace WordSearch
