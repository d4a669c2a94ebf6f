#pragma once

#include "engine/draw/canvas.h"
#include "games/shared/own_scenes_behavior.h"

namespace Oakumbry {

class OKBGameplayBehavior : public GameplayBehavior {};

class OKBMetaGameBehavior : public OwnScenesBehavior {
public:
    SceneType getActiveSceneType() override;
    std::string GetSceneNameFromSceneType(SceneType type) override;
    bool supportsDailyLoginRewardPopup() override { return false; }
    bool supportsEmailCollectPopup() override { return false; }
    bool supportsFriendInviter() override { return false; }
    bool supportsExtraWordsList() override { return false; }
};

class OKBHackBehavior : public HackBehavior {
public:
    // The level editor, which lies over the game screen once the developers' panel has asked for it.
    static void addEditorIfAsked(SceneObject& game);
    static bool isEditing();
    static void testEditedLevel(); // once more; nothing outside the editor

    void Hack_CompleteLevelBehavior() override;
    void Hack_CompleteChapterBehavior() override;
    void Hack_RestartLevel() override;
    OptionPage& GetGameSpecificDebugOptions() override;
    void AppendGameLevelInfo(std::string& info) override;
};

// Switch groups of objects, or their visibility, from animation events and controls.
class ToggleActiveMessageHelper : public Component {
public:
    std::vector<Ref<SceneObject>> targetObject;
    void ToggleActive() { ToggleState(true); }
    void ToggleInactive() { ToggleState(false); }
    void ToggleState(bool active);
    void receivers(Receivers& on) override;
};

class ToggleCanvasAlphaMessageHelper : public Component {
public:
    std::vector<Ref<CanvasGroup>> targetObject;
    void ToggleVisible() { ToggleState(true); }
    void ToggleInvisible() { ToggleState(false); }
    void ToggleState(bool visible);
    void receivers(Receivers& on) override;
};

} // namespace Oakumbry
