/*
 * Measures whole frames of a scene against the bare cost of its triangles. A Stage builds the
 * scene and gives its Display a Recorder, which wraps the real renderer and keeps the draw calls
 * of one frame. The benchmarks then step the world with drawing, without it or with nothing
 * moving, while replay() sends the kept calls straight to the wrapped renderer. The constructor
 * has to record before replay() has anything to draw.
 */
#include "engine/draw/image.h"
#include "engine/draw/output/display.h"
#include "engine/draw/output/renderer.h"
#include "engine/draw/text/text.h"
#include "engine/scene/world.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>

// What a frame costs beyond the bare triangles: a screen of 2,000 objects, of which 50 move. The ratio of
// `drawnFrame` has to stay below 1.2, `frameWithoutDrawing` below half a millisecond, and `idleFrame` draws
// nothing.
namespace {

// Passes everything on, and remembers the triangles of the last frame.
class Recorder : public Renderer {
public:
    explicit Recorder(std::unique_ptr<Renderer> to) : to(std::move(to)) {}

    void size(int& width, int& height) const override { to->size(width, height); }
    std::unique_ptr<TextureSheet> makeSheet(int width, int height, Use use) override
    {
        return to->makeSheet(width, height, use);
    }
    void update(TextureSheet& sheet, int x, int y, const Pixels& pixels) override
    {
        to->update(sheet, x, y, pixels);
    }
    void setTarget(TextureSheet* target) override { to->setTarget(target); }
    void clear(SDL_Color color) override
    {
        // A clear starts the list afresh, so what stays is what was drawn after the last clear of
        // the recorded step.
        if (recording) calls.clear();
        to->clear(color);
    }
    void setClip(const SDL_Rect* area) override { to->setClip(area); }
    void draw(const TextureSheet& sheet, const std::vector<SDL_Vertex>& vertices,
              const std::vector<int>& indices) override
    {
        // Vertices and indices are copied, because the caller may reuse its vectors before the
        // replay. The sheet is kept as a bare pointer and has to live as long as the list.
        if (recording) calls.push_back({&sheet, vertices, indices});
        to->draw(sheet, vertices, indices);
    }
    Pixels read() override { return to->read(); }
    void present() override { to->present(); }

    // Goes to `to` directly and not through draw(), so the list stays as it is and can be replayed
    // any number of times.
    void replay()
    {
        to->clear({0, 0, 0, 255});
        for (const auto& call : calls) to->draw(*call.sheet, call.vertices, call.indices);
        to->present();
    }
    bool recording = false;

private:
    struct Call {
        const TextureSheet* sheet;
        std::vector<SDL_Vertex> vertices;
        std::vector<int> indices;
    };
    std::unique_ptr<Renderer> to;
    std::vector<Call> calls;
};

struct Stage {
    World world;
    // Borrowed: the display is given the Recorder itself. The pointer is taken before the move and
    // holds as long as the display keeps it.
    Recorder* renderer;
    std::unique_ptr<Display> display;
    std::vector<SceneObject*> movers;
    int frame = 0;

    explicit Stage(std::unique_ptr<Renderer> on)
    {
        auto recorder = std::make_unique<Recorder>(std::move(on));
        renderer = recorder.get();
        display = std::make_unique<Display>(std::move(recorder));
        world.phases.layout = Canvas::fitAll;
        auto& canvas = SceneObject::create("Canvas");
        canvas.add<Canvas>();
        // 25 to a row, so 40 rows: tile 27 stands in column 2 of row 1, at x 86 and y 48.
        for (int i = 0; i < 1000; i++) { // a tile and its letter each
            auto& tile = canvas.add("Tile");
            tile.transform().place({0, 0}, {static_cast<float>(i % 25) * 43, static_cast<float>(i / 25) * 48},
                                   {40, 44});
            tile.add<Image>().setPicture(std::string("ui/Skeuomorphic/tile/letter"));
            auto& letter = tile.add("Letter");
            letter.transform().fillParent();
            auto& text = letter.add<Text>();
            text.setText(std::string(1, static_cast<char>('A' + i % 26)));
            text.setFontSize(30);
            text.setFont("letter");
            text.setColor(Color::black());
            // Holds for 25 of the 1,000 tiles; with their letters these are the 50 moving objects.
            if (i % 40 == 0) movers.insert(movers.end(), {&tile, &letter});
        }
        // The first four frames aren't recorded, so that work done once at the start stays out of
        // the kept calls.
        for (int i = 0; i < 4; i++) step(true);
        renderer->recording = true;
        step(true);
        renderer->recording = false;
    }

    // Odd frames move the movers by +4 and even ones by -4. They change in every frame, yet after
    // two steps they are back where they were, however long the benchmark runs.
    void step(bool draws)
    {
        frame++;
        for (auto* object : movers)
            object->transform().setAnchoredPosition(object->transform().anchoredPosition() +
                                                    Vec2{0, frame % 2 ? 4.f : -4.f});
        // An empty function leaves the draw phase out, while the rest of the step runs as usual.
        world.phases.draw = draws ? std::function<void()>([this] { display->draw(); }) : nullptr;
        world.step(1 / 60.f);
    }
};

std::unique_ptr<Renderer> memory() { return makeMemoryRenderer(540, 960); }

template <class Work> double milliseconds(Work work)
{
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Takes a copy, since sorting would disturb the caller's order. There has to be at least one
// value; of an even number it answers the upper middle one, the third of four.
double median(std::vector<double> values)
{
    std::ranges::sort(values);
    return values[values.size() / 2];
}

void frameWithoutDrawing(benchmark::State& state)
{
    Stage stage(memory());
    for (auto _ : state) stage.step(false);
}
BENCHMARK(frameWithoutDrawing)->Unit(benchmark::kMillisecond);

// The two take turns, so that both meet the same machine.
void drawnFrame(benchmark::State& state)
{
    Stage stage(memory());
    std::vector<double> frames, bare;
    for (auto _ : state) {
        frames.push_back(milliseconds([&] { stage.step(true); }));
        bare.push_back(milliseconds([&] { stage.renderer->replay(); }));
    }
    state.counters["frame_ms"] = median(frames);
    state.counters["bare_ms"] = median(bare);
    state.counters["ratio"] = median(frames) / median(bare);
}
BENCHMARK(drawnFrame)->Unit(benchmark::kMillisecond);

void idleFrame(benchmark::State& state)
{
    Stage stage(memory());
    // Without movers step() changes no position. The four steps that follow let the last movement
    // be drawn before the count begins.
    stage.movers.clear();
    for (int i = 0; i < 4; i++) stage.step(true);
    int before = stage.display->framesDrawn();
    for (auto _ : state) stage.step(true);
    state.counters["drawn"] = stage.display->framesDrawn() - before;
}
BENCHMARK(idleFrame)->Unit(benchmark::kMillisecond);

} // namespace
