#pragma once

#include "engine/draw/output/display.h"
#include "engine/scene/world.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>

// The running engine: a world, the display that shows it and its input.
//
//     Engine engine({.data = folder, .title = "Marrowlight"});
//     Scenes::load("Bootstrap");
//     engine.run();
class Engine {
public:
    struct Options {
        std::filesystem::path data; // where this edition keeps its state
        std::string title;
        int width = 540, height = 960;
        bool hidden = false;               // no window: frames are stepped by hand
        std::optional<std::uint64_t> seed; // of all randomness
    };
    explicit Engine(const Options& options);
    ~Engine(); // tells the app to quit and unloads all scenes while storage still works

    // One frame, so many seconds after the one before.
    void frame(float seconds);
    // Frames in real time until the window is closed.
    void run();

    World world;
    Display display;

private:
    void takeEvents();
    bool closed = false, minimised = false;
    std::optional<int64_t> finger; // the first one down; others don't count until it is lifted
};
