#pragma once

class LVCompliment;
class LVGameplayMessage;
class Pan;
class SceneObject;

// Where the middles of the wheel and of the swiped word lie above the lower edge of the screen.
inline constexpr float wheelHeight = 540, previewHeight = 977;
inline constexpr float wheelScale = 0.86f;             // leaves room for the buttons at its sides
inline constexpr float wheelRadius = 250 * wheelScale; // with three letters

// The lower half of the game screen: the wheel with its letters and line, the word above it, and the messages
// that appear there.
Pan& addWheel(SceneObject& canvas);
LVGameplayMessage& addGameplayMessage(SceneObject& canvas);
LVCompliment& addCompliment(SceneObject& canvas);
