#include "engine/draw/output/glass.h"

#include <algorithm>
#include <cmath>

bool GlassWorks::wantsFrame(const Blur& blur, double now)
{
    int width, height;
    renderer.size(width, height);
    const auto& pane = panes[blur.id()];
    if (!pane.seen || pane.seen->width != width || pane.seen->height != height) return true;
    return blur.rate() > 0 && now - pane.lookedAt >= 1 / blur.rate() - 1e-4;
}

void GlassWorks::look(const Blur& blur, TextureSheet& frame, double now)
{
    auto& pane = panes[blur.id()];
    pane.blur = const_cast<Blur*>(&blur);
    if (!pane.seen || pane.seen->width != frame.width || pane.seen->height != frame.height) {
        pane = {};
        pane.blur = const_cast<Blur*>(&blur);
        pane.seen = renderer.makeSheet(frame.width, frame.height, Renderer::Use::Target);
        if (!pane.seen) return;
    }
    pane.lookedAt = now;
    pane.doneFor = -1;
    pane.halved = 0;
    stamp(frame, *pane.seen);
    renderer.setTarget(&frame);
}

GlassWorks::View GlassWorks::view(const Blur& blur, TextureSheet* target)
{
    auto& pane = panes[blur.id()];
    if (!pane.seen) return {};
    // The reach of the blur doubles with each halving.
    float reach = blur.strength() * 0.45f * static_cast<float>(pane.seen->height) / 1920;
    float depth = std::log2(1 + reach);
    if (pane.doneFor != blur.strength()) {
        pane.doneFor = blur.strength();
        // As large as the frame, so that it needn't be enlarged anew while it stays.
        if (!pane.result)
            pane.result = renderer.makeSheet(pane.seen->width, pane.seen->height, Renderer::Use::Target);
        if (!pane.result) return {};
        stamp(softened(pane, std::max(1.f, depth)), *pane.result);
        renderer.setTarget(target);
    }
    return {pane.result.get(), std::min(1.f, depth)};
}

TextureSheet& GlassWorks::level(std::vector<std::unique_ptr<TextureSheet>>& in, const Pane& pane,
                                size_t number)
{
    if (in.size() <= number) in.resize(number + 1);
    if (!in[number])
        in[number] = renderer.makeSheet(std::max(1, pane.seen->width >> number),
                                        std::max(1, pane.seen->height >> number), Renderer::Use::Target);
    return *in[number];
}

const TextureSheet& GlassWorks::halved(Pane& pane, size_t times)
{
    for (; pane.halved < times; pane.halved++)
        stamp(pane.halved == 0 ? *pane.seen : *pane.down[pane.halved],
              level(pane.down, pane, pane.halved + 1));
    return *pane.down[times];
}

// Between two depths the deeper one is mixed in where it is small, and both are doubled together.
const TextureSheet& GlassWorks::softened(Pane& pane, float depth)
{
    const auto whole = static_cast<size_t>(depth);
    const float rest = depth - static_cast<float>(whole);
    const TextureSheet* now = &halved(pane, whole);
    if (rest > 0) {
        auto& both = level(pane.up, pane, whole);
        spread(halved(pane, whole + 1), both);
        stamp(*now, both, 1 - rest);
        now = &both;
    }
    // The last doubling costs as much as all before. In a large frame its corners are too soft to show, so
    // that the picture can be stretched at once.
    const size_t last = std::min(pane.seen->width, pane.seen->height) > 1000 ? 2 : 1;
    for (size_t i = whole - 1; i >= last; i--) {
        auto& next = level(pane.up, pane, i);
        spread(*now, next);
        now = &next;
    }
    return *now;
}

// The mean of four views, each a little shifted towards another corner, or sharp corners would show as
// blocks.
void GlassWorks::spread(const TextureSheet& from, TextureSheet& onto)
{
    stamp(from, onto); // for the edges that they leave free
    stamp(from, onto, 1, {-1, -1});
    stamp(from, onto, 1 / 2.f, {1, 1});
    stamp(from, onto, 1 / 3.f, {-1, 1});
    stamp(from, onto, 1 / 4.f, {1, -1});
}

void GlassWorks::stamp(const TextureSheet& from, TextureSheet& onto, float alpha, Vec2 shift)
{
    renderer.setTarget(&onto);
    auto w = static_cast<float>(onto.width), h = static_cast<float>(onto.height);
    SDL_Color color{255, 255, 255, static_cast<Uint8>(std::lround(std::clamp(alpha, 0.f, 1.f) * 255))};
    // Nothing may be looked for outside of the sheet, so it is the quad that moves.
    const auto [x, y] = shift;
    renderer.draw(from,
                  {{{x, y}, color, {0, 0}},
                   {{x + w, y}, color, {1, 0}},
                   {{x + w, y + h}, color, {1, 1}},
                   {{x, y + h}, color, {0, 1}}},
                  {0, 1, 2, 0, 2, 3});
}

void GlassWorks::forgetDead()
{
    std::erase_if(panes, [](const auto& pane) { return !pane.second.blur; });
}
