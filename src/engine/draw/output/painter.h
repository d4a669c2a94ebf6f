#pragma once

#include "engine/draw/output/batches.h"
#include "engine/draw/output/glass.h"
#include "engine/draw/output/visible_graphics.h"

// Turns what the cameras see into calls to the renderer. It caches what it made of each graphic, so that a
// frame costs little more than its triangles when only a few things have moved.
class Painter {
public:
    Painter(Renderer& renderer, TextureStore& textures);

    // Paints a frame, and waits this long at most for its pictures. Answers whether all is as it should be;
    // else something is missing or blurred for now, and another frame is worth while.
    bool paint(double seconds);
    bool glassWantsFrame(); // a pane of frosted glass is due to look at what lies beneath it

private:
    // What was made of the graphic at one place in the order of drawing.
    struct Stroke {
        uint64_t mesh = 0;
        unsigned transform = 0;
        bool ready = false; // its triangles are made for its size, and their textures were asked for
        bool glass = false;
        std::vector<const Texture*> textures;

        // Its triangles in the last frame's batches; no sheet: they aren't there in one piece.
        const TextureSheet* sheet = nullptr;
        bool aslant = false;
        Color shade;
        Batches::Place from, to;
    };
    struct Layer { // of one view
        Affine toScreen;
        std::vector<Stroke> strokes;
    };

    Renderer& renderer;
    TextureStore& textures;
    GlassWorks glass;
    Batches batches;
    std::vector<View> views;
    std::vector<Layer> layers;
    Vec2 size;
    int texturesRevision = -1;
    std::unique_ptr<TextureSheet> kept; // the frame, while a pane of frosted glass has to see it
    TextureSheet* target = nullptr;

    void matchLayers();
    bool prepare(const View& view, Layer& layer);
    void keepFrameFor(Graphic& pane);

    void clear(const Color& color, bool first);
    void draw(const View& view, Layer& layer);
    void add(const View& view, Graphic& graphic, Color shade, Stroke& stroke);
    void addVertices(const Mesh& mesh, const Affine& place, const Color& shade);
    void addGlass(const View& view, const Sight& sight);
    void cover(const TextureSheet& with, SDL_Color color);
    void clipTo(const Rect* area);
};
