/*
 * Sets up two particle effects: a single shower of confetti and a lasting sky of stars. Confetti
 * is configured once and then runs by itself. Stars fits its box and rate to the size of its
 * object, and fills the sky on the first frame from the life and rate that addStars has set by
 * then.
 */
#include "presentation/kit/effects.h"

#include "engine/draw/ambient.h"
#include "presentation/kit/pieces.h"

Particles& addConfetti(SceneObject& parent)
{
    Particles& paper = addArea(parent, "Confetti", {middle, {0, 300}, {}}).add<Particles>();
    paper.takesInput = false;
    // From behind a window's card, whose words stay legible.
    if (const SceneObject* card = parent.child("Card")) paper.object().setSiblingIndex(card->siblingIndex());
    paper.variants = {skin("fx/confetti"), skin("fx/confetti"), skin("fx/streamer"), skin("fx/star")};
    paper.colors = {Color::fromHex("#ff6b8b"), Color::fromHex("#ffb52e"), Color::fromHex("#5fd07a"),
                    Color::fromHex("#56b8ff"), Color::fromHex("#b58bff"), palette().accent};
    paper.rate = 0;
    // With a rate of 0 the bursts supply all the paper: 70 pieces at once and 30 after a quarter
    // of a second. The duration must stay above 0.25 or the second burst is lost.
    paper.bursts = {{0, 70}, {0.25f, 30}};
    paper.loops = false;
    paper.duration = 0.3f;
    paper.direction = {45, 135};
    paper.speed = {900, 2000};
    paper.gravity = {0, -1500};
    paper.drag = 1.1f;
    paper.life = {1.6f, 3};
    paper.size = {20, 36};
    paper.angle = {0, 360};
    paper.spin = {-320, 320};
    // Opaque for the first three quarters of a life, then fading out: at age 0.9 the alpha is 0.4.
    paper.alphaOverLife = [](float age) { return std::min(1.f, (1 - age) * 4); };
    return paper;
}

namespace {
// As thick in a wide sky as in a narrow one, and there from the first frame on.
class Stars : public AmbientParticles {
public:
    void onRectChanged() override
    {
        Particles::onRectChanged();
        spread();
    }
    // The box must be set before the first stars are placed in it. Rate times mean life is the
    // number alive in a steady sky, 7 * 6.5 or about 45 at the usual width. Their remaining lives
    // are cut at random so that they don't fade in step.
    void onFirstFrame() override
    {
        spread();
        Particles::onFirstFrame();
        emit(int(rate * (life.low + life.high) / 2));
        for (Particle& star : particles()) star.left *= Range(0, 1).pick();
    }

private:
    // The rate follows the width, so 2800 gets 14 stars a second where 1400 gets 7. A narrower sky
    // keeps the box of 1400.
    void spread()
    {
        constexpr float usualWidth = 1400;
        box = {std::max(transform().size().x, usualWidth), transform().size().y};
        rate = 7 * box.x / usualWidth;
    }
};
}

void addStars(SceneObject& scene)
{
    // Both skies hang from the top, so they overlap in the upper 380, which is what makes the
    // stars denser there.
    for (const float height : {380.f, 760.f}) {
        SceneObject& sky = scene.add("Stars");
        sky.transform().setAnchors({0, 1}, {1, 1});
        sky.transform().setOffsets({0, -height}, {0, 0});
        Particles& stars = sky.add<Stars>();
        stars.takesInput = false;
        stars.variants = {skin("fx/dot"), skin("fx/dot"), skin("fx/dot"), skin("fx/dot"), skin("fx/spark")};
        stars.shape = Particles::Shape::Box;
        stars.speed = 0;
        stars.size = {5, 13};
        stars.life = {4, 9};
        stars.alphaOverLife = [](float age) { return 0.9f * std::sin(age * 3.14159f); };
    }
}
