#pragma once

class LVCompliment;
class LVGameplayMessage;
class Pan;
class SceneObject;

// The lower half of the game screen: the wheel with its letters and line, the word above it, and the messages that
// appear there.
Pan& addWheel(SceneObject& canvas);
LVGameplayMessage& addGameplayMessage(SceneObject& canvas);
LVCompliment& addCompliment(SceneObject& canvas);
