#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"

#include <string>
#include <vector>

class CanvasGroup;
class GameLevel;

// For testers: goes through the levels from the player's own on and lists the words that the game server
// can't explain. Put it into a scene to start it. Nothing in the game uses it.
class DefinitionValidator : public MonoSingletonSelfGenerating<DefinitionValidator> {
public:
    int startlevel = 0; // how many levels are done
    int maxLevel = 999;
    std::vector<std::string> curWords; // of the level, still to be asked for
    bool sending = false;
    std::string curRequestedWord;
    std::vector<std::string> sadPatheticFailures;

    Routine CheckLevel(GameLevel level);
    void StartNew();
    void gotDef(const Json& reply);
    void onFailure(const Json& reply);
    void finishedWithValidation();
    static std::string reportFile(); // beside the data folder

    void onFirstFrame() override;

private:
    void answered();
};

// Fades a word's definition out and hides it, by default two seconds after each time it is shown. Nothing in
// the game uses it.
class DefinitionDisplay : public Component {
public:
    float waitTime = 2, fadeTime = 0.5f; // seconds
    Ref<CanvasGroup> group;
    void onEnable() override { startRoutine(fade()); }

private:
    Routine fade();
};
