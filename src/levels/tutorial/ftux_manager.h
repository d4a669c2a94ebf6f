#pragma once

#include "core/mono_singleton.h"
#include "server/api/json_dictionary.h"

#include <functional>
#include <optional>
#include <string>

// Manages the tutorial, the first-time user experience (FTUX): it tells whether the tutorial runs, opens its
// window, skips it, and offers once to jump ahead. Its numbers can be tuned by the server.
class LVFTUXManager : public MonoSingleton<LVFTUXManager> {
public:
    static constexpr int FTUX_LEVEL_LIMIT = 2; // the last level of the tutorial
    static constexpr const char* FTUX_SKIP_PROMPTED = "Ftux_Skip_Prompted";

    static bool IsShowing();
    static bool CanShow(); // wherever the player is

    std::function<void(int)> SkipToLevelCallback; // both given by the level controller
    std::function<void()> SkipTutorialCallback;

    bool DisplaySkipTutorial();
    int SkipTutorialLevel();
    int DisplayTutorialSkipLevel();
    bool DisplayAdvancedPlayerPopup();
    int AdvancedPlayerLevelSkip();
    int DisplayAdvancedPlayerLevel();
    int ReviewPromptLevel() const; // until this level nobody is asked for a rating

    void LoadKnobs(bool forceRefresh);
    void SkipToLevel(int level); // only ahead
    void SkipTutorial();
    bool CheckAvailable(); // the offer to jump ahead
    void ShowAdvancedPlayerPopup();
    void ShowFTUX();
    void DoShowNow();

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override;

private:
    std::optional<JsonDictionary> gameplayKnobs;

    void OnServerSync() { LoadKnobs(true); }
    const JsonDictionary* knobs(const char* key); // none without that key
};
