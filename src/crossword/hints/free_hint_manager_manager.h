#pragma once

#include "core/mono_singleton.h"

#include <vector>

class LVHintButton;

// One reason why a plain hint may cost nothing.
class FreeHintManager : public Component {
public:
    virtual void Init() {}
    virtual bool freeHintEligable() { return false; }
    virtual bool hasFreeHintsRemaining() { return false; }
    virtual void DoButtonStartBehavior(LVHintButton&) {}
    virtual void OnSceneChange() {}
    virtual void OnHintUsed(bool /*freeHint*/) {}
};

// Tells whether hints are free: it asks each FreeHintManager on its object, anew in each scene. The hint
// button and the board go by the answer.
class FreeHintManagerManager : public MonoSingleton<FreeHintManagerManager> {
public:
    Ref<LVHintButton> lvHbutton;

    bool PlayerEligableFreeHint() const { return freeHintOnLastCheck; }
    void UpdateFreeHintEligable();
    void OnHintUsed(bool wasFree);
    void DoHintButtonStartBehavior(LVHintButton& button);

    void InitMonoSingleton() override;

private:
    std::vector<Ref<FreeHintManager>> freeHintManagers;
    Ref<FreeHintManager> lastChosen;
    bool freeHintOnLastCheck = false;

    void OnSceneLoaded();
};

// New players have their hints free up to a certain level, if the economy says so.
class FreeHintTrialController : public FreeHintManager {
public:
    bool freeHintEligable() override;
    bool hasFreeHintsRemaining() override { return true; }
    void DoButtonStartBehavior(LVHintButton& button) override;
};

// Free hints for players who take long over a level; nobody is ever eligible.
class StrugglingPlayerFreeHintManager : public FreeHintManager {};
