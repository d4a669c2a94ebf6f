#include "engine/motion/tween.h"
#include "engine/scene/world.h"

#include <benchmark/benchmark.h>

// One frame of 10,000 moving objects; it has to stay under a millisecond.
static void advance10000Tweens(benchmark::State& state)
{
    World world;
    world.phases.motion = advanceTweens;
    for (int i = 0; i < 10000; i++) moveTo(SceneObject::create("tile"), {100, 100}, 1e6f);
    world.step(0.01f);
    for (auto _ : state) advanceTweens(0.01f, 0.01f);
}
BENCHMARK(advance10000Tweens)->Unit(benchmark::kMillisecond);
