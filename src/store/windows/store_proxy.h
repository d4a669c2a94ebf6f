#pragma once

#include "presentation/windows/window_manager.h"

#include <functional>

// The store's place in the window queue: the store itself is a scene, which is there as long as this window
// is.
class LVStoreProxy : public Component {
public:
    bool didPurchase = false;
    bool oocFlow = false; // opened because coins ran out
    std::function<void()> onClose;

    void Init(bool outOfCredits, std::function<void()> closed);
    void onEnable() override;
    void onDisable() override;
};
