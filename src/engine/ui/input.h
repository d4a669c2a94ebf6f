#pragma once

#include "engine/base/vec.h"

#include <cstdint>
#include <string>

enum class Key {
    None, Escape, Tab, Space, Enter, Backspace, Delete, Shift, Control, Left, Right, Up, Down, PageUp, PageDown,
    Home, End, Comma, Period, LeftBracket, RightBracket, Minus, Equals, F1, F5, F12,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Count
};

enum class TouchPhase { Began, Moved, Held, Ended };

// What the hands do this frame. The mouse is no touch: who wants both asks both.
class Input {
public:
    static bool held(Key key);
    static bool pressed(Key key);  // this frame
    static bool released(Key key); // this frame
    static bool mouseHeld();
    static bool mousePressed();
    static bool mouseReleased();
    static Vec2 pointer(); // screen pixels, origin at the bottom left
    static int touches();  // fingers on the screen
    static TouchPhase touchPhase();

    // --- told by the platform or a test, with the position in pixels from the top left
    static void movePointer(Vec2 position);
    static void pressPointer();
    static void releasePointer();
    static void key(Key key, bool down);
    static void type(const std::string& text);
    static Key keyNamed(const std::string& name);
};
