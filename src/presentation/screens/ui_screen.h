#pragma once

#include "engine/scene/component.h"

#include <string>
#include <vector>

class CanvasGroup;

// One of the screens of an edition that plays in a single scene: its main menu, its game, its choice of
// levels.
class UIScreen : public Component {
public:
    std::string id;                             // "main", "game", "chooseLevel", "shelter"
    std::vector<Ref<SceneObject>> worldObjects; // outside the layout; they move with the screen
    bool disableWhenOffScreen = false;
    Ref<CanvasGroup> screenCanvasGroup;

    virtual void Initialize() {}
    virtual void OnShowing(const std::string& /*data*/) {}
    virtual void OnHiding(bool /*animate*/) {}
    void SetActive(bool state);

    void onCreate() override;

    // Nothing in the game uses this.
    Transform& RectT() const { return transform(); }
};
