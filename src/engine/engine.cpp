/*
 * Ties the world, the display, the sound and the system's events together through SDL. The
 * constructor hangs the engine's work on the phases of the world, so a frame is no more than one
 * step of the world. run() repeats the same round until it is told to end: take the waiting
 * events, step a frame, sleep for what is left of 1/60 s. Events go on to Input or act on the
 * world directly, before the frame that should see them.
 */
#include "engine/engine.h"

#include "engine/audio/audio.h"
#include "engine/base/main_thread.h"
#include "engine/base/random.h"
#include "engine/motion/tween.h"
#include "engine/physics/bodies.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "engine/ui/input.h"
#include "engine/ui/layout.h"
#include "engine/ui/pointer.h"

#include <SDL.h>

#include <algorithm>
#include <unordered_map>
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace {

// Letters and digits are reckoned, everything else is looked up. A key without an entry gives
// Key::None, and the left and right Shift or Control become one key.
Key keyOf(const SDL_Keysym& pressed)
{
    const SDL_Keycode code = pressed.sym;
    static const std::unordered_map<SDL_Keycode, Key> keys{{SDLK_ESCAPE, Key::Escape},
                                                           {SDLK_TAB, Key::Tab},
                                                           {SDLK_SPACE, Key::Space},
                                                           {SDLK_RETURN, Key::Enter},
                                                           {SDLK_KP_ENTER, Key::Enter},
                                                           {SDLK_BACKSPACE, Key::Backspace},
                                                           {SDLK_INSERT, Key::Insert},
                                                           {SDLK_DELETE, Key::Delete},
                                                           {SDLK_LSHIFT, Key::Shift},
                                                           {SDLK_RSHIFT, Key::Shift},
                                                           {SDLK_LCTRL, Key::Control},
                                                           {SDLK_RCTRL, Key::Control},
                                                           {SDLK_LEFT, Key::Left},
                                                           {SDLK_RIGHT, Key::Right},
                                                           {SDLK_UP, Key::Up},
                                                           {SDLK_DOWN, Key::Down},
                                                           {SDLK_PAGEUP, Key::PageUp},
                                                           {SDLK_PAGEDOWN, Key::PageDown},
                                                           {SDLK_HOME, Key::Home},
                                                           {SDLK_END, Key::End},
                                                           {SDLK_KP_0, Key::Insert},
                                                           {SDLK_KP_1, Key::End},
                                                           {SDLK_KP_2, Key::Down},
                                                           {SDLK_KP_3, Key::PageDown},
                                                           {SDLK_KP_4, Key::Left},
                                                           {SDLK_KP_6, Key::Right},
                                                           {SDLK_KP_7, Key::Home},
                                                           {SDLK_KP_8, Key::Up},
                                                           {SDLK_KP_9, Key::PageUp},
                                                           {SDLK_KP_PERIOD, Key::Delete},
                                                           {SDLK_COMMA, Key::Comma},
                                                           {SDLK_PERIOD, Key::Period},
                                                           {SDLK_LEFTBRACKET, Key::LeftBracket},
                                                           {SDLK_RIGHTBRACKET, Key::RightBracket},
                                                           {SDLK_MINUS, Key::Minus},
                                                           {SDLK_EQUALS, Key::Equals},
                                                           {SDLK_BACKQUOTE, Key::BackQuote},
                                                           {SDLK_F1, Key::F1},
                                                           {SDLK_F5, Key::F5},
                                                           {SDLK_F12, Key::F12}};
    // SDL gives letters and digits their ASCII codes, so SDLK_c becomes Key::A + 2. This holds
    // only while A to Z, and Digit0 to Digit9 below, stand in Key without gaps.
    if (code >= SDLK_a && code <= SDLK_z) return static_cast<Key>(static_cast<int>(Key::A) + code - SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9)
        return static_cast<Key>(static_cast<int>(Key::Digit0) + code - SDLK_0);
    // With Num Lock these write digits.
    if (code >= SDLK_KP_1 && code <= SDLK_KP_PERIOD && (pressed.mod & KMOD_NUM)) return Key::None;
    // A digit key of the number pad comes this far only with Num Lock off, so 7 means Home and 4
    // means Left; 5 has no entry and gives None. The pad's Enter lies outside the range above and
    // works either way.
    auto found = keys.find(code);
    return found == keys.end() ? Key::None : found->second;
}

} // namespace

Engine::Engine(const Options& options)
    : display({.title = options.title,
               .width = options.width,
               .height = options.height,
               .hidden = options.hidden})
{
#ifdef __GLIBC__
    // Large pictures come and go on several threads; left to itself, the allocator would keep the room of
    // them all.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
#endif
    if (options.seed) seedRandom(*options.seed);
    useDataFolder(options.data);
    world.phases.input = [] {
        runMainThreadWork();
        Pointer::update();
    };
    world.phases.physics = Physics::step;
    world.phases.motion = advanceTweens;
    world.phases.layout = layOutAll;
    // The lambda keeps `this`, so the engine must stay where it was built: a moved or copied one
    // would still draw through the old address.
    world.phases.draw = [this] { display.draw(); };
}

Engine::~Engine()
{
    // Quitting comes first, since objects may still write preferences while they end; the flush
    // then saves those too. Both need the world and the display, which are destroyed only after
    // this body.
    world.quit();
    preferences().flush();
}

void Engine::frame(float seconds) { world.step(seconds); }

void Engine::run()
{
    constexpr double shortest = 1.0 / 60;
    auto clock = [] {
        return static_cast<double>(SDL_GetPerformanceCounter()) / SDL_GetPerformanceFrequency();
    };
    // Set back by one frame, so that the first step gets at least 1/60 s and not almost nothing.
    double last = clock() - shortest;
    openSound();
    while (!closed && !world.quitRequested) {
        takeEvents();
        const double now = clock();
        // After the computer slept or the window was dragged, the game goes on where it was.
        frame(static_cast<float>(std::min(now - last, 0.25)));
        last = now;
        // Counted from the start of the frame, so its work is taken off: after 10 ms of work 6.67
        // ms are left, and SDL_Delay gets 6. A frame that took too long leaves a negative rest and
        // doesn't sleep.
        const double rest = shortest - (clock() - now);
        if (minimised)
            SDL_Delay(100);
        else if (rest > 0)
            SDL_Delay(static_cast<Uint32>(rest * 1000));
    }
    closeSound();
}

void Engine::takeEvents()
{
    // The pointer moves in window units, the picture is measured in pixels.
    auto pixel = [](int x, int y) {
        // With a window 540 units wide and a picture of 1080 pixels, x = 100 becomes 200. When no
        // window has the mouse, or its size is zero, the position is passed on unscaled.
        int width = 0, height = 0;
        if (auto* window = SDL_GetMouseFocus()) SDL_GetWindowSize(window, &width, &height);
        const Vec2 size = Screen::size();
        return width > 0 && height > 0 ? Vec2{static_cast<float>(x) * size.x / static_cast<float>(width),
                                              static_cast<float>(y) * size.y / static_cast<float>(height)}
                                       : Vec2{static_cast<float>(x), static_cast<float>(y)};
    };
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
        case SDL_QUIT:
            closed = true;
            break;
        case SDL_MOUSEMOTION:
            // SDL also reports touches as a mouse. These doubles are dropped here and at the
            // buttons, because the finger events below already carry them.
            if (event.motion.which != SDL_TOUCH_MOUSEID)
                Input::movePointer(pixel(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
            // The move comes first, so that the press or release happens at the place of this
            // event and not at that of an earlier one.
            Input::movePointer(pixel(event.button.x, event.button.y));
            event.type == SDL_MOUSEBUTTONDOWN ? Input::pressPointer() : Input::releasePointer();
            break;
        case SDL_FINGERMOTION:
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
            // A finger is taken up only when it goes down while none is held. An empty `finger`
            // differs from every id, so a second finger still down after the first was lifted has
            // no effect until it is put down anew.
            if (!finger && event.type == SDL_FINGERDOWN) finger = event.tfinger.fingerId;
            if (finger != event.tfinger.fingerId) break;
            // Finger positions run from 0 to 1 across the window, so the size of the picture is
            // all they need.
            Input::movePointer(Vec2{event.tfinger.x, event.tfinger.y} * Screen::size());
            if (event.type == SDL_FINGERDOWN)
                Input::pressPointer(Input::Hand::Finger);
            else if (event.type == SDL_FINGERUP) {
                Input::releasePointer();
                finger.reset();
            }
            break;
        case SDL_MOUSEWHEEL:
            Input::scroll(event.wheel.preciseY);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // A held key sends more key-down events, so true can come several times before false.
            Input::key(keyOf(event.key.keysym), event.type == SDL_KEYDOWN);
            break;
        case SDL_TEXTINPUT:
            Input::type(event.text.text);
            break;
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
            case SDL_WINDOWEVENT_MINIMIZED:
                minimised = true;
                world.pause(true);
                break;
            case SDL_WINDOWEVENT_RESTORED:
                // SDL also sends this when a maximised window returns to its normal size; only a
                // minimised one has a pause to end.
                if (minimised) world.pause(false);
                minimised = false;
                break;
            case SDL_WINDOWEVENT_FOCUS_GAINED:
                world.focus(true);
                break;
            case SDL_WINDOWEVENT_FOCUS_LOST:
                world.focus(false);
                break;
            case SDL_WINDOWEVENT_EXPOSED:
                world.needsDrawing = true;
                break;
            default:
                break;
            }
            break;
        default:
            break;
        }
    }
}
