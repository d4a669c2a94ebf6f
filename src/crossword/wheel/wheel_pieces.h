#pragma once

class LVCompliment;
class LVGameplayMessage;
class Pan;
class SceneObject;

// The lower half of the game screen: the wheel with its letters and line, the word above it, and the messages that
// appear there.
// Where its middle lies above the lower edge of the screen, and how far from it three letters stand.
inline constexpr float wheelHeight = 520, wheelRadius = 250;
Pan& addWheel(SceneObject& canvas);
LVGameplayMessage& addGameplayMessage(SceneObject& canvas);
LVCompliment& addCompliment(SceneObject& canvas);
