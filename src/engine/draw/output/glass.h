#pragma once

#include "engine/draw/output/blur.h"
#include "engine/draw/output/renderer.h"

#include <map>
#include <memory>

// Renders the blur behind all panes of frosted glass (BlurredImage). A picture is halved several times and
// doubled again, which spreads each pixel over a soft spot.
class GlassWorks {
public:
    explicit GlassWorks(Renderer& renderer) : renderer(renderer) {}

    // Whether the frame has to be kept for this blur, because it wants to see it.
    bool wantsFrame(const Blur& blur, double now);
    // Takes over what has been drawn so far. Afterwards `frame` is the target again.
    void look(const Blur& blur, TextureSheet& frame, double now);
    // The blurred picture and how much it covers the sharp one; none if it has never looked.
    struct View {
        const TextureSheet* picture = nullptr;
        float alpha = 1;
    };
    View view(const Blur& blur, TextureSheet* target);
    void forgetDead();

private:
    struct Pane {
        Ref<Blur> blur;
        std::unique_ptr<TextureSheet> seen, result;
        std::vector<std::unique_ptr<TextureSheet>> down,
            up; // each half as wide as the one before; 0 is unused
        size_t halved = 0; // so many of `down` show what was seen last
        float doneFor = -1;
        double lookedAt = -1;
    };
    Renderer& renderer;
    std::map<int64_t, Pane> panes;

    void spread(const TextureSheet& from, TextureSheet& onto);
    void stamp(const TextureSheet& from, TextureSheet& onto, float alpha = 1,
               Vec2 shift = {}); // by pixels of `from`
    const TextureSheet& halved(Pane& pane, size_t times);
    const TextureSheet& softened(Pane& pane, float depth);
    TextureSheet& level(std::vector<std::unique_ptr<TextureSheet>>& in, const Pane& pane, size_t number);
};
