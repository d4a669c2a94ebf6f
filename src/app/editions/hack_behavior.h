#pragma once

#include <string>

class OptionPage;

// An edition's cheats: what the level tools of the debug panel do in it.
class HackBehavior {
public:
    virtual ~HackBehavior() = default;

    virtual std::string Debug_ChapterName();
    virtual void Hack_CompleteLevelBehavior();
    virtual void Hack_CompleteChapterBehavior();
    virtual void Hack_RestartLevel();
    virtual OptionPage& GetGameSpecificDebugOptions();
    virtual void SetInfinityMode(bool on);
    virtual void AppendGameLevelInfo(std::string& info);

    // Nothing in the game uses this.
    virtual void ReloadGameplayLevel();
};
