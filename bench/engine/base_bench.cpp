/*
 * Times the base layer: parsing and searching a JSON reply, adding decimals, setting the content
 * folder and writing changed preferences to disk. Setup stands before the `for (auto _ : state)`
 * loop, so that the loop's body alone is timed. DoNotOptimize keeps the compiler from dropping
 * results that nothing else reads.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/base/json/json.h"
#include "engine/base/resources.h"
#include "engine/storage/preferences.h"

// A server reply of about 100 kB, as the largest ones are.
static Json largeReply()
{
    Json reply;
    for (int section = 0; section < 40; section++) {
        Json& values = reply.member("section_" + std::to_string(section));
        // Multiples of 3 become text and the rest numbers: 0 gives "text", 1 gives 1.5 and 2 gives
        // 3. With 40 sections that makes 4,000 entries.
        for (int i = 0; i < 100; i++)
            values.set("value_" + std::to_string(i), i % 3 ? Json(i * 1.5f) : Json("text"));
    }
    return reply;
}

static void JsonParse(benchmark::State& state)
{
    const std::string text = largeReply().write();
    for (auto _ : state) benchmark::DoNotOptimize(Json::parse(text));
    state.SetBytesProcessed(std::int64_t(state.iterations() * text.size()));
}
BENCHMARK(JsonParse)->Unit(benchmark::kMicrosecond);

static void JsonFind(benchmark::State& state)
{
    const Json reply = largeReply();
    for (auto _ : state) benchmark::DoNotOptimize(reply["section_20"]["value_50"].toInt());
}
BENCHMARK(JsonFind);

static void DecimalSum(benchmark::State& state)
{
    Decimal balance = 500;
    const Decimal reward = *Decimal::parse("12.5");
    for (auto _ : state) benchmark::DoNotOptimize(balance += reward);
}
BENCHMARK(DecimalSum);

static void ListContent(benchmark::State& state)
{
    const std::filesystem::path content = contentFolder();
    for (auto _ : state) useContentFolder(content);
}
BENCHMARK(ListContent)->Unit(benchmark::kMicrosecond);

// What a player waits for at the end of a level: 100 changed entries of 1,000, on the disk.
static void PreferencesFlush(benchmark::State& state)
{
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "lorvane-bench";
    Preferences store;
    store.open(folder / "preferences.db");
    for (int i = 0; i < 1000; i++) store.setInt("key_" + std::to_string(i), -1);
    store.flush();
    int round = 0;
    for (auto _ : state) {
        // Raised before the writes: round 1 differs from the -1 stored above, and later rounds
        // from the one before, so all 100 entries really change.
        round++;
        for (int i = 0; i < 100; i++) store.setInt("key_" + std::to_string(i), round);
        store.flush();
    }
    // The store lets go of its file before the folder is deleted.
    store.close();
    std::filesystem::remove_all(folder);
}
BENCHMARK(PreferencesFlush)->Unit(benchmark::kMicrosecond);
