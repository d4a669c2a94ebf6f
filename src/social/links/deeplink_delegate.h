#pragma once

#include "core/mono_singleton.h"

#include <functional>

class DeeplinkComponent;

// Does what deep links ask for: opens a page, gives coins or a hint, registers an invitation, leads into the
// game or a minigame. It runs shortly after the start and each return to the app, whether there is a link or
// not, since the way from the first scene into the game begins here.
class DeeplinkDelegate : public MonoSingleton<DeeplinkDelegate> {
public:
    void QueryDeeplinkComponent();
    void DoDeeplinkLogic();

    void InitMonoSingleton() override;
    void onFirstFrame() override;
    void onPause(bool paused) override;
    void receivers(Receivers& on) override { on("GDPRConsented", &DeeplinkDelegate::QueryDeeplinkComponent); }

private:
    bool isAsyncing = false;
    std::function<void()> sceneLoadedCallBack; // once

    std::string follow(const DeeplinkComponent& links); // what was done, for the statistics
    Routine AwardRewards();
    Routine LoadMainGame();
};
