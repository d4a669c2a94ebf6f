/*
 * Gathers what is told about keys and pointer in pending lists, and turns them into the state of
 * one frame when beginFrame is called. The queries read that state, so they stay the same between
 * two calls however much is told meanwhile. Both halves live in one shared object without a lock.
 * Pointer steps are also handed back in their order, because the flags for a frame can't say what
 * came first.
 */
#include "engine/ui/input.h"

#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"

#include <array>
#include <bitset>
#include <utility>

namespace {

constexpr size_t keyCount = size_t(Key::Count);
using Keys = std::bitset<keyCount>;

struct Hands {
    // as of this frame
    Keys held, pressed, released;
    bool mouseHeld = false, mousePressed = false, mouseReleased = false;
    bool fingerDown = false, fingerLifted = false;
    int fingers = 0;
    TouchPhase phase = TouchPhase::Ended;
    Vec2 pointer; // from the top left
    std::vector<Input::Stroke> strokes;

    // told since
    Keys down;
    std::vector<std::pair<Key, bool>> keys;
    std::vector<Input::Step> steps;
    std::vector<Input::Stroke> striking;
    Vec2 latest;
    Input::Hand hand = Input::Hand::Mouse;
};
Hands hands;

// A finger that came and went between two frames is seen for one frame as begun and for one as ended.
void followFinger(bool began, bool moved, bool ended)
{
    // The postponed end is taken out whatever happens next. If a new touch begins in this very
    // frame, the old end goes unreported and the new beginning wins.
    bool endsNow = std::exchange(hands.fingerLifted, false);
    if (began) {
        hands.phase = TouchPhase::Began;
        hands.fingerDown = true;
        hands.fingerLifted = ended;
    } else if (hands.fingerDown && (endsNow || ended)) {
        hands.phase = TouchPhase::Ended;
        hands.fingerDown = false;
        // The finger still counts in the frame of its end, so that whoever looks at the phase only
        // while there are touches sees Ended. The next frame counts 0.
        hands.fingers = 1;
        return;
    } else {
        hands.phase = moved ? TouchPhase::Moved : TouchPhase::Held;
    }
    hands.fingers = hands.fingerDown ? 1 : 0;
}

} // namespace

bool Input::held(Key key) { return hands.held[size_t(key)]; }
bool Input::pressed(Key key) { return hands.pressed[size_t(key)]; }
bool Input::released(Key key) { return hands.released[size_t(key)]; }
bool Input::mouseHeld() { return hands.mouseHeld; }
bool Input::mousePressed() { return hands.mousePressed; }
bool Input::mouseReleased() { return hands.mouseReleased; }
// Positions are told from the top but asked for from the bottom: on a screen 1080 high, a y of 100
// becomes 980.
Vec2 Input::pointer() { return {hands.pointer.x, Screen::size().y - hands.pointer.y}; }
int Input::touches() { return hands.fingers; }
TouchPhase Input::touchPhase() { return hands.phase; }
std::vector<Input::Stroke> Input::takeStrokes() { return std::exchange(hands.strokes, {}); }

void Input::movePointer(Vec2 position)
{
    hands.latest = position;
    // A move names no hand, so it goes to the one that pressed last.
    hands.steps.push_back({Step::Move, position, 0, hands.hand});
}

void Input::pressPointer(Hand hand)
{
    hands.hand = hand;
    hands.steps.push_back({Step::Press, hands.latest, 0, hand});
}

void Input::releasePointer() { hands.steps.push_back({Step::Release, hands.latest, 0, hands.hand}); }

void Input::scroll(float lines) { hands.steps.push_back({Step::Scroll, hands.latest, lines, hands.hand}); }

void Input::key(Key key, bool down)
{
    hands.keys.emplace_back(key, down);
    // This changes at once, unlike the held keys of the frame, so a stroke carries Shift and
    // Control as they were when it was struck.
    hands.down[size_t(key)] = down;
    if (down && key != Key::None)
        hands.striking.push_back({key, "", hands.down[size_t(Key::Shift)], hands.down[size_t(Key::Control)]});
}

void Input::type(const std::string& text) { hands.striking.push_back({Key::None, text}); }

void Input::reset() { hands = {}; }

std::vector<Input::Step> Input::beginFrame()
{
    hands.pressed.reset();
    hands.released.reset();
    // Replaying the changes in order keeps short taps: down and up between two frames sets both
    // pressed and released, and leaves the key not held.
    for (auto [key, down] : std::exchange(hands.keys, {})) {
        auto index = size_t(key);
        if (down == hands.held[index]) continue; // a repetition
        hands.held[index] = down;
        (down ? hands.pressed : hands.released)[index] = true;
    }
    // Strokes that nobody took in the last frame are dropped here, not added to the new ones.
    hands.strokes = std::exchange(hands.striking, {});

    hands.mousePressed = hands.mouseReleased = false;
    bool began = false, moved = false, ended = false;
    auto steps = std::exchange(hands.steps, {});
    for (const auto& step : steps) {
        bool finger = step.hand == Hand::Finger;
        moved |= finger && step.kind == Step::Move && !(step.position == hands.pointer);
        hands.pointer = step.position;
        if (step.kind == Step::Press) {
            (finger ? began : hands.mousePressed) = true;
            // A finger that lifts and presses again within one frame is down at the end, so the
            // earlier lift must not count. With press first and lift second, both flags stay set.
            ended &= !finger;
            hands.mouseHeld |= !finger;
        } else if (step.kind == Step::Release) {
            (finger ? ended : hands.mouseReleased) = true;
            // For a finger this changes nothing; for the mouse it clears the flag.
            hands.mouseHeld &= finger;
        }
    }
    followFinger(began, moved, ended);
    return steps;
}

Key Input::keyNamed(const std::string& name)
{
    static const std::vector<std::pair<const char*, Key>> names{
        {"Escape", Key::Escape},
        {"Esc", Key::Escape},
        {"Tab", Key::Tab},
        {"Space", Key::Space},
        {" ", Key::Space},
        {"Enter", Key::Enter},
        {"Return", Key::Enter},
        {"Backspace", Key::Backspace},
        {"Insert", Key::Insert},
        {"Delete", Key::Delete},
        {"Shift", Key::Shift},
        {"Control", Key::Control},
        {"Ctrl", Key::Control},
        {"Left", Key::Left},
        {"Right", Key::Right},
        {"Up", Key::Up},
        {"Down", Key::Down},
        {"PageUp", Key::PageUp},
        {"PageDown", Key::PageDown},
        {"Home", Key::Home},
        {"End", Key::End},
        {"Comma", Key::Comma},
        {",", Key::Comma},
        {"Period", Key::Period},
        {".", Key::Period},
        {"LeftBracket", Key::LeftBracket},
        {"[", Key::LeftBracket},
        {"RightBracket", Key::RightBracket},
        {"]", Key::RightBracket},
        {"Minus", Key::Minus},
        {"-", Key::Minus},
        {"Equals", Key::Equals},
        {"=", Key::Equals},
        {"BackQuote", Key::BackQuote},
        {"`", Key::BackQuote},
        {"F1", Key::F1},
        {"F5", Key::F5},
        {"F12", Key::F12},
    };
    for (const auto& [known, key] : names)
        if (equalIgnoringCase(name, known)) return key;
    if (name.size() != 1) return Key::None;
    char c = name[0];
    if (c >= '0' && c <= '9') return Key(int(Key::Digit0) + c - '0');
    // Sets the bit that makes an ASCII capital small: "K" becomes "k", which is 10 places after
    // "a" and so gives Key::A + 10. This needs the letters to stand in the enum in alphabetical
    // order without gaps, as the digits must in theirs.
    c |= 0x20;
    return c >= 'a' && c <= 'z' ? Key(int(Key::A) + c - 'a') : Key::None;
}
