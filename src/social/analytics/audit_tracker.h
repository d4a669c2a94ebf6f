#pragma once

#include "core/mono_singleton.h"

#include <vector>

class Text;
class Tracker;

// An analytics overlay for testers: it lies over the game and lists for each tracker how often each of its
// filters has let an event through. Nothing in the game uses it.
class AuditTracker : public MonoSingleton<AuditTracker> {
public:
    static bool activate();
    static void setActivate(bool on);

    void onFrame() override;

private:
    struct Line {
        Ref<Text> filter, count;
    };
    struct Column {
        Tracker* tracker; // they live as long as the process
        std::vector<Line> lines;
    };
    std::vector<Column> columns;

    static void build();
    void addColumn(SceneObject& place, Tracker& tracker);
};
