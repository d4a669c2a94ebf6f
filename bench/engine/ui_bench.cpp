/*
 * Times the layout and the pointer search on one large screen of nested buttons. Screenful builds
 * it and lays it out once in its constructor, so the benchmarks start from a settled state: one
 * lays out again with nothing changed, one goes through the whole canvas, and one searches at a
 * fixed point.
 */
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/scene/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"

#include <benchmark/benchmark.h>

namespace {

// A hundred rows of five buttons each: 1,600 objects.
struct Screenful {
    World world;
    // Members are set up in the order they are declared, so the world exists before the canvas is
    // created.
    SceneObject& canvas = SceneObject::create("Canvas").add<Canvas>().object();

    Screenful()
    {
        // A row brings itself and five times button, face and label: 16 objects.
        for (int i = 0; i < 100; i++) {
            auto& row = canvas.add("Row");
            row.add<RowLayout>().sizeChildren = true;
            row.add<FitContent>();
            for (int j = 0; j < 5; j++) {
                auto& button = row.add("Button");
                button.add<Image>();
                button.add<Button>();
                auto& face = button.add("Face");
                face.add<Image>();
                face.add("Label").add<Text>().setText("Word");
            }
        }
        layOutAll();
    }
};

void LayoutWithoutChanges(benchmark::State& state)
{
    Screenful screen;
    for (auto _ : state) layOutAll();
}
BENCHMARK(LayoutWithoutChanges)->Unit(benchmark::kMicrosecond);

void LayoutOfEverything(benchmark::State& state)
{
    Screenful screen;
    for (auto _ : state) layOutNow(screen.canvas);
}
BENCHMARK(LayoutOfEverything)->Unit(benchmark::kMicrosecond);

void HitsUnderThePointer(benchmark::State& state)
{
    Screenful screen;
    for (auto _ : state) benchmark::DoNotOptimize(Pointer::hits({540, 960}));
}
BENCHMARK(HitsUnderThePointer)->Unit(benchmark::kMicrosecond);

} // namespace
