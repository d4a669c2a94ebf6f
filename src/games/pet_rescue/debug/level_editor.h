#pragma once

#include "core/mono_singleton.h"
#include "engine/draw/text/text.h"
#include "games/pet_rescue/rules/level_data.h"

#include <string>

namespace Oakumbry {

// The level editor, which lets developers change levels on the board itself. It lies over the game in one of
// two modes: editing, and playing what was edited.
class OakumbryLevelEditor : public MonoSingleton<OakumbryLevelEditor> {
public:
    static inline bool levelEditEnabled = false; // the next game scene opens with it

    Ref<SceneObject> editModeParent, playModeParent;

    bool isInEditMode() const { return editModeParent->active() && !playModeParent->active(); }
    bool isInPlayMode() const { return !isInEditMode(); }
    void SwitchToPlayMode();
    void SwitchToEditMode();

    static void UpdateLevelData(int level,
                                const OKBLevelData& data); // into its chapter, in memory and on disk
    static void WriteCachedData(int chapter, const Json& data);
    static void DisplayChapterData();

    // Nothing in the game uses this.
    static void QAHack_ToggleEditMode() { levelEditEnabled = !levelEditEnabled; }
};

// The screen of the play mode.
class OKBPlayMode : public Component {
public:
    void ReloadLevel();
    void ReturnToEditMode();
    void onEnable() override { ReloadLevel(); }
};

// The level editor's display of what differs from the chapter file.
class OKBDiffDisplay : public Component {
public:
    Ref<Text> diffText;
    void onEnable() override;
};

void addLevelEditor(SceneObject& canvas);

} // namespace Oakumbry
