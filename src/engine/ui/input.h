#pragma once

#include "engine/base/values/vec.h"

#include <cstdint>
#include <string>
#include <vector>

enum class Key {
    None,
    Escape,
    Tab,
    Space,
    Enter,
    Backspace,
    Insert,
    Delete,
    Shift,
    Control,
    Left,
    Right,
    Up,
    Down,
    PageUp,
    PageDown,
    Home,
    End,
    Comma,
    Period,
    LeftBracket,
    RightBracket,
    Minus,
    Equals,
    BackQuote,
    F1,
    F5,
    F12,
    A,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
    Digit0,
    Digit1,
    Digit2,
    Digit3,
    Digit4,
    Digit5,
    Digit6,
    Digit7,
    Digit8,
    Digit9,
    Count
};

enum class TouchPhase { Began, Moved, Held, Ended };

// The state of keyboard, mouse and touches in this frame. The mouse is no touch: who wants both asks both.
//
// What the platform or a test tells comes into effect at the next frame's input phase, all of it at once: a
// key that went down and up between two frames was pressed and released, but isn't held.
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
    // What the keyboard does to a text: it writes, or a key goes down, again and again while it is held.
    struct Stroke {
        Key key = Key::None; // none: it writes `text`
        std::string text;
        bool shift = false, control = false;
    };
    static std::vector<Stroke> takeStrokes(); // those of this frame, in order, for the one who asks first

    // --- told by the platform or a test, with the position in pixels from the top left
    enum class Hand { Mouse, Finger };
    static void movePointer(Vec2 position);
    static void pressPointer(Hand hand = Hand::Mouse);
    static void releasePointer();
    static void scroll(float lines);     // away from the user: up
    static void key(Key key, bool down); // again while it is down: the keyboard repeats it
    static void type(const std::string& text);
    static Key keyNamed(const std::string& name); // "Escape", "a", "7", "F12", "["; ignores case
    static void reset();                          // all hands off, nothing pending

    // --- for the pointer
    struct Step {
        enum Kind { Move, Press, Release, Scroll } kind;
        Vec2 position; // from the top left
        float lines = 0;
        Hand hand = Hand::Mouse;
    };
    // Takes over what was told since the last frame, and hands out what the pointer did, in order.
    static std::vector<Step> beginFrame();
};
