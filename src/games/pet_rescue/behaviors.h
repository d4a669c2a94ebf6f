#pragma once

#include "engine/draw/canvas.h"
#include "games/shared/own_scenes_behavior.h"

namespace Oakumbry {

// The pet rescue game's gameplay behaviour. It keeps all the defaults.
class OKBGameplayBehavior : public GameplayBehavior {};

// The pet rescue game's behaviour around the game: it names the edition's own scenes, and switches off the
// daily login reward, the e-mail popup, invitations and the list of extra words.
class OKBMetaGameBehavior : public OwnScenesBehavior {
public:
    SceneType getActiveSceneType() override;
    void setPlayerLevel(int level) override;
    std::string GetSceneNameFromSceneType(SceneType type) override;
    void OnPurchaseGiven() override;
    bool PlayChangedLevel() override;
    bool supportsDailyLoginRewardPopup() override { return false; }
    bool supportsEmailCollectPopup() override { return false; }
    bool supportsFriendInviter() override { return false; }
    bool supportsExtraWordsList() override { return false; }
};

// The pet rescue game's cheats for the debug panel: complete a level or a chapter, restart, show the level's
// data.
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

// Switches groups of objects on and off, from animation events and controls. Nothing in the game uses it.
class ToggleActiveMessageHelper : public Component {
public:
    std::vector<Ref<SceneObject>> targetObject;
    void ToggleActive() { ToggleState(true); }
    void ToggleInactive() { ToggleState(false); }
    void ToggleState(bool active);
    void receivers(Receivers& on) override;
};

// Shows and hides canvas groups by their alpha, from animation events and controls. Nothing in the game uses
// it.
class ToggleCanvasAlphaMessageHelper : public Component {
public:
    std::vector<Ref<CanvasGroup>> targetObject;
    void ToggleVisible() { ToggleState(true); }
    void ToggleInvisible() { ToggleState(false); }
    void ToggleState(bool visible);
    void receivers(Receivers& on) override;
};

} // namespace Oakumbry
