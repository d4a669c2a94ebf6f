#pragma once

#include "engine/scene/component.h"

class KitButton;
class Particles;
class ProgressBar;
class Text;

// Comes after each level but the last of a chapter: it shows how far the player is in the chapter. The level
// controller queues it and calls `Init`; going on hands control back to the controller.
class LVLevelClearPopup : public Component {
public:
    static inline bool shown = false; // while one is

    Ref<ProgressBar> progress; // of the chapter
    Ref<Text> text_progress, text_chapter;
    Ref<SceneObject> chapter_progress_group, levelClearParent;
    Ref<Particles> completeAnimation;

    void Init(); // celebrates
    virtual void UpdateUI();
    void OnClick_TapToContinue();
    void ClosePopup(); // without going on

    void onCreate() override;
    void onDisable() override { shown = false; }
};
