/*
 * Holds two independent measures of loading. The progress is the completed share of the announced
 * steps, counted anew at each call. LoadTimer keeps running stopwatches in a map and turns each
 * into a line of text when it stops, by StopTimer or in the frame after a scene load.
 */
#include "app/scenes/load_progress.h"

#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/scene/scene.h"
#include "engine/scene/time.h"

#include <algorithm>

float StaticSceneLoadProgress::GetProgress()
{
    // Must come first: `step` is a plain pointer, valid only while its owner lives. It also shifts
    // the result: with 2 of 4 steps done, losing a finished one gives 1/3.
    std::erase_if(initComponents, [](const Entry& entry) { return !entry.owner; });
    // Avoids 0/0; with nothing announced the progress is 0, not 1.
    if (initComponents.empty()) return 0;
    const auto completed = std::count_if(initComponents.begin(), initComponents.end(),
                                         [](const Entry& entry) { return entry.step->IsComplete(); });
    const float progress = float(completed) / float(initComponents.size());
    if (debug)
        logWarning("LoaderWindow: STATIC LOAD PROGRESS = " + toText(int(completed)) + "/" +
                   toText(initComponents.size()) + " = " + toText(progress));
    return progress;
}

void LoadTimer::onCreate()
{
    object().surviveLoads();
    Scenes::loaded().add(*this, [this](Scene&, LoadMode) { levelWasLoaded = true; });
}

void LoadTimer::onFrame()
{
    if (!std::exchange(levelWasLoaded, false)) return;
    // A copy, because StopTimer erases from `timers` and would invalidate the iterator of this
    // loop.
    auto running = timers;
    for (auto& [title, timer] : running)
        if (timer.stopOnLevelLoaded) StopTimer(title);
}

void LoadTimer::StartTimer(const std::string& title, bool stopOnLevelLoaded)
{
    // A title that is already running keeps its first start time and flag.
    timers.try_emplace(title, LoadTimerData{Time::real(), stopOnLevelLoaded});
}

void LoadTimer::StopTimer(const std::string& title)
{
    auto timer = timers.find(title);
    if (title.empty() || timer == timers.end()) {
        note("error", -1000);
        return;
    }
    note(title, (Time::real() - timer->second.startTime) * 1000);
    timers.erase(timer);
}

void LoadTimer::note(const std::string& title, double milliseconds)
{
    loadTimes.push_back(title + ", " + formatted(milliseconds, "0.0000") + "ms");
}

std::string LoadTimer::GetLoadTimeInfo() const
{
    return loadTimes.empty() ? "" : join(loadTimes, "\n") + "\n";
}
