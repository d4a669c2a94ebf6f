#pragma once

#include "engine/scene/template.h"

// Brings the store's managers into the app for good, for products that want them before the store is first
// opened. Nothing in the game uses it.
class StoreRoot : public Component {
public:
    static Ref<StoreRoot> Instance(); // made at the first use
    bool initialized = false, loaded = false;

    void onFirstFrame() override;
    void onFrame() override;

private:
    static inline Ref<StoreRoot> instance;
    const Template* request = nullptr;
};
