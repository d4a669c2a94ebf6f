#pragma once

#include "presentation/widgets/my_button.h"

#include <functional>
#include <map>

// What a button opens.
enum class LVConnectionlessType {
    NONE,
    STORE,
    SETTINGS,
    EXTRA,
    FREE_HINT,
    HOW_TO_PLAY,
    ADS_CONTROL,
    HOW_TO_PLAY_2,
    MENU,
    MINIGAMES,
    STARS,
    LEAGUES,
    EVENTS,
};

// Opens a window in whichever queue the scene has, whether the app is online or not:
//     addRoundButton(canvas, "settings").object().add<LVConnectionlessPopupButton>().ConnectionlessType = …
class LVConnectionlessPopupButton : public MyButton {
public:
    LVConnectionlessType ConnectionlessType = LVConnectionlessType::NONE;
    std::map<LVConnectionlessType, std::function<void()>> ConnectionlessPopupActions;

    void OnButtonClick() override;
    void onCreate() override;
};

enum class DialogType {
    PromoteQuit,
    PromotePopup,
    QuitGame,
    Pause,
    Settings,
    YesNo,
    Ok,
    Shop,
    InviteFriends,
    HowtoPlay,
    ExtraWord,
    Win,
    RewardedVideo,
};

// A button of the game's screen; during the tutorial it does nothing. Only Pause and ExtraWord open anything.
class ButtonOpenDialog : public MyButton {
public:
    DialogType dialogType = DialogType::Ok;
    std::map<DialogType, std::function<bool()>> DialogTypesToConnectionlessActions;

    void OnButtonClick() override;
    void onCreate() override;
};

enum class LVWindowPool {
    NONE,
    SETTINGS_MINI,
    HELP,
    STORE,
    ADS_CONTROL,
    LANGUAGE_SELECT,
    HOW_TO_PLAY,
    MENU,
    INVITE
};

// Opens one window from another, which it may close: then the new one comes next, before all that wait
// already. Nothing in the game uses it.
class ButtonWindowToggle : public MyButton {
public:
    Ref<SceneObject> selfWindow;
    bool closeSelf = false;
    LVWindowPool toggleWindow = LVWindowPool::NONE;
    std::map<LVWindowPool, std::function<void(bool showNext)>> ToggleActions;

    void OnButtonClick() override;
    void onCreate() override;
};
