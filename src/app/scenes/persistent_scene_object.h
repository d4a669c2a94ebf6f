#pragma once

#include "engine/scene/component.h"

#include <string>
#include <vector>

// Keeps its object when scenes change. Of objects that stand at the same place of the hierarchy in several
// scenes only the first is kept.
class PersistentSceneObject : public Component {
public:
    bool makeRootPersistent = false; // the whole tree instead of this object
    bool unparentFromRootOnStart = false;

    void onCreate() override;
    void onDestroy() override;

private:
    static std::vector<std::string> persistentObjects; // their paths
    std::string superName;
    bool listed = false;
};
