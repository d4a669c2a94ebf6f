/*
 * Times the making of levels: building one from the word lists, finding the words that a set of
 * letters spells, and laying out ten given words. packaged() loads the lists into a generator, and
 * measure() times every round by itself and reports the median and the worst as counters. Loading
 * and seeding come before measure(), so they don't count.
 */
#include <algorithm>
#include <chrono>

#include <benchmark/benchmark.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "levels/content/generator/level_generator.h"

// How long players wait for a level that isn't packaged, with the word lists as they are packaged.

namespace {

LevelGenerator packaged()
{
    LevelGenerator generator;
    // Points into the local generator, so the lists have to be filled before it is returned.
    const std::pair<const char*, WordsByLength*> folders[] = {
        {"CommonWords", &generator.CommonWordsByLength},
        {"UncommonWords", &generator.UncommonWordsByLength},
        {"RareWords", &generator.RareWordsByLength}};
    for (const auto& [folder, lists] : folders) {
        for (const std::string& path : resourcesIn("game/shared/" + std::string(folder))) {
            std::vector<std::string> words;
            const std::optional<Json> json = loadJson(path);
            // In capitals, like the "PLASTER" that the searches below ask for.
            for (const Json& word : json->items()) words.push_back(toUpper(word.toText()));
            // The file's name is the length of its words, so it has to be a number: a file named 5
            // fills the list for length 5.
            lists->set(*parseInt(resourceName(path)), std::move(words));
        }
    }
    return generator;
}

// The middle and the worst of all rounds, in milliseconds: a mean hides the one that a player notices.
template <class Round> void measure(benchmark::State& state, Round round)
{
    // Needs at least one round, or there is no middle and no last value. Of 1,000 sorted times the
    // median is the one at index 500.
    std::vector<double> times;
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        round();
        times.push_back(
            std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::sort(times.begin(), times.end());
    state.counters["median_ms"] = times[times.size() / 2];
    state.counters["worst_ms"] = times.back();
}

void generateLevel(benchmark::State& state)
{
    // Static, so the files are read once for all six pairs of arguments. The generator is
    // therefore shared, and onGrid has to be set anew in each run.
    static LevelGenerator generator = packaged();
    generator.onGrid = state.range(1) != 0;
    // Every pair of arguments starts from the same seed, so that a repeated run meets the same
    // random numbers.
    seedRandom(1);
    LogCapture quiet;
    measure(state,
            [&] { benchmark::DoNotOptimize(generator.BuildDynamicLevel(int(state.range(0)), -1, 1001)); });
}
BENCHMARK(generateLevel)->ArgNames({"letters", "grid"})->ArgsProduct({{5, 6, 7}, {0, 1}})->Iterations(10000);

void spellWords(benchmark::State& state)
{
    static const LevelGenerator generator = packaged();
    measure(state, [&] {
        benchmark::DoNotOptimize(generator.CommonWordsByLength.spelledBy("PLASTER", 3, 7));
        benchmark::DoNotOptimize(generator.UncommonWordsByLength.spelledBy("PLASTER", 3, 7));
    });
}
BENCHMARK(spellWords)->Iterations(1000);

// The same search, word by word without the letter masks.
void spellWordsPlainly(benchmark::State& state)
{
    static const LevelGenerator generator = packaged();
    measure(state, [&] {
        std::vector<std::string> found;
        // A word may stand in both lists, so it is looked up in `found` before it is added.
        for (const WordsByLength* lists : {&generator.CommonWordsByLength, &generator.UncommonWordsByLength})
            for (int length = 3; length <= 7; length++)
                for (const std::string& word : (*lists)[length])
                    if (CanSpell("PLASTER", word) &&
                        std::find(found.begin(), found.end(), word) == found.end())
                        found.push_back(word);
        benchmark::DoNotOptimize(found);
    });
}
BENCHMARK(spellWordsPlainly)->Iterations(1000);

void layOutTenWords(benchmark::State& state)
{
    seedRandom(1);
    LevelGenerator generator;
    measure(state, [&] {
        // A fresh level in every round, so that no grid is left from the round before. Filling it
        // in is part of the measured time.
        GameLevel level;
        level.word = "P|L|A|S|T|E|R";
        level.answers = "PLASTER|STAPLE|PETALS|PLATE|ALERT|STARE|LATE|TAPE|SEAL|PET";
        generator.GenerateNewGrid(level, 100);
        benchmark::DoNotOptimize(level);
    });
}
BENCHMARK(layOutTenWords)->Iterations(1000);

}
