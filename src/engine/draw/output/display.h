#pragma once

#include "engine/base/event.h"
#include "engine/draw/canvas.h"
#include "engine/draw/output/texture.h"

#include <memory>
#include <string>

class Painter;
class Picture;

// Where the frames appear: a window, or a picture in memory that nobody sees.
//
//     Display display({.title = "Marrowlight"});
//     world.phases.draw = [&] { display.draw(); };
//
// It takes the size of its window over by itself, whenever SDL's events are polled, and gives it to Screen.
class Display : public Object {
public:
    struct Options {
        std::string title;
        int width = 540, height = 960; // a window shrinks until it fits the screen
        bool hidden =
            false; // no window; frames are painted when somebody asks for their pixels, and complete
    };
    explicit Display(const Options& options);
    // A hidden one on a renderer of the caller's, which paints every frame.
    explicit Display(std::unique_ptr<Renderer> renderer);
    ~Display() override;
    static Display* current();
    bool open() const { return renderer != nullptr; } // else the log says why there is nothing to see

    // Draws what the world's cameras see, if anything has changed since the last time. Answers whether it
    // did.
    bool draw();
    void setSize(int width, int height);  // of a hidden one, or the window's
    void setIcon(const Picture& picture); // by which the desktop shows the window
    Event<Vec2> resized;

    // A hidden one goes on in a window, with the graphics processor; false if either can't be had.
    bool moveToProcessor();

    // The present frame.
    Pixels pixels();
    Pixels enlarged(int factor); // painted anew with that many times the pixels each way
    std::string png();
    bool savePng(const std::string& path);

    int framesDrawn() const { return drawn; }

private:
    struct SDL_Window* window = nullptr;
    std::unique_ptr<Renderer> renderer;
    std::unique_ptr<TextureStore> textures;
    std::unique_ptr<Painter> painter;
    bool waits = false, lazy = false, unsettled = false;
    int drawn = 0;
    size_t lastArrangement = 0;

    void paint();
    void use(std::unique_ptr<Renderer> renderer);
    std::unique_ptr<Renderer> makeRenderer(int width, int height) const;
    void noticeSize();
    static int watch(void* self, union SDL_Event* event);
};

// The bytes of a PNG.
std::string encodePng(const Pixels& pixels);
