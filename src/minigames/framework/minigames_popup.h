#pragma once

#include "minigames/framework/minigame_ranks.h"
#include "presentation/kit/pieces.h"
#include "presentation/widgets/networked_button.h"

struct MiniGame;
class MinigamesPopup;

// One minigame in the launcher: the first tap fetches what isn't on the device yet.
class MinigameButton : public Component {
public:
    Ref<Text> minigameName, rankText;
    Ref<UGUINetworkedButton> minigameButton;
    Ref<Image> minigameIcon, DLCButtonImage, spinningAnimation, rankSliderFill;
    Ref<ProgressBar> rankSlider;
    Ref<MinigamesPopup> myParentPopup;
    int index = -1;
    std::string myGameName;
    bool isLoaded = false, isLoading = false;

    void Setup(const std::string& gameName, int minigameIndex, int reqLevel, Picture* gameIcon,
               const std::string& displayGameName, MinigamesPopup* parentPopup);
    bool IsLoading() const;
    void setIsLoading(bool loading);
    void ToggleInteractable(bool interactable);
    void UpdateSliderToRank(const MinigamePlayerData& mgPlayerData);
    void OnMyButtonClick();
    void OnNetworkedButtonResult(bool connected);
    void PlayGame(bool loaded);

private:
    void play();
    Routine download(std::string pack);
};

// The window from which minigames are started.
class MinigamesPopup : public Component {
public:
    std::function<MinigameButton&(SceneObject& parent)> MinigameButtonPrefab;
    Ref<SceneObject> list, buttonsParent;
    bool someMinigameLoading = false;
    std::vector<Ref<MinigameButton>> myButtons;

    void Setup();
    void ToggleLoading(bool isLoading);
    void onCreate() override { Setup(); }
    void onDisable() override;

    static void Queue(); // shows it in the lobby once no other window is open
};

// Whether the lobby shows the way into the minigames.
class MinigameMainMenuButton : public Component {
public:
    static bool shown();
    void onFirstFrame() override { object().setActive(shown()); }
};
