#pragma once

#include "core/mono_singleton.h"

#include <map>
#include <string>
#include <vector>

// A step of the start-up that takes its time.
class SceneInitComponent {
public:
    virtual ~SceneInitComponent() = default;

    // Nothing in the game uses this.
    virtual bool IsComplete() const = 0;
};

// The progress of loading: how much of what was announced is done. What is gone doesn't count any more.
class StaticSceneLoadProgress {
public:
    template <class Step> static void AddInitComponent(Step& initComponent)
    {
        initComponents.push_back({&initComponent, &initComponent});
    }

    // Nothing in the game uses these.
    static inline bool debug = false; // also says so in the log
    static void ClearInitComponents() { initComponents.clear(); }
    static float GetProgress(); // 0 to 1

private:
    struct Entry {
        Ref<Object> owner;
        const SceneInitComponent* step;
    };
    static inline std::vector<Entry> initComponents;
};

// Named stopwatches that measure loading times, in real time.
class LoadTimer : public MonoSingletonSelfGenerating<LoadTimer> {
public:
    // With `stopOnLevelLoaded` the next scene load ends it.
    void StartTimer(const std::string& title, bool stopOnLevelLoaded = false);
    void StopTimer(const std::string& title);

    void onCreate() override;
    void onFrame() override;

    // Nothing in the game uses this.
    std::string GetLoadTimeInfo() const; // a line each

private:
    struct LoadTimerData {
        double startTime;
        bool stopOnLevelLoaded;
    };
    std::vector<std::string> loadTimes;
    std::map<std::string, LoadTimerData> timers;
    bool levelWasLoaded = false;

    void note(const std::string& title, double milliseconds);
};
