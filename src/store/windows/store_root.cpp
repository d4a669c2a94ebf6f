/*
 * Creates an object that survives scene loads and, once its first frame has found the template,
 * copies the store's managers into the app.
 */
#include "store/windows/store_root.h"

#include "store/windows/store_controller.h"

Ref<StoreRoot> StoreRoot::Instance()
{
    if (!instance) {
        SceneObject& object = SceneObject::create("StoreInstancer (self-instantiated)");
        object.surviveLoads();
        instance = object.add<StoreRoot>();
    }
    return instance;
}

void StoreRoot::onFirstFrame()
{
    if (!loaded) request = Template::find("prefabs/StoreRoot");
    initialized = true;
}

void StoreRoot::onFrame()
{
    if (!request || loaded) return;
    SceneObject& store = request->copy();
    store.setName("Store (instanced)");
    store.surviveLoads();
    loaded = true;
    // The copy is made once; from then on this component needs no more frames.
    setEnabled(false);
}

// The name must stay the same as the one onFirstFrame looks up.
static const Template managers{"prefabs/StoreRoot", [](SceneObject& root) {
                                   root.add<GameStoreManager>();
                                   root.add<LVStoreController>();
                               }};
