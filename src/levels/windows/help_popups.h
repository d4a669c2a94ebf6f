#pragma once

#include "engine/scene/component.h"

#include <string>

class Button;
class Text;
class UGUINetworkedButton;
class UGUIPageDisplay;

// The help menu: the rules of the game, the privacy policy, and what support asks for.
class LVHelpMenuPopup : public Component {
public:
    Ref<Button> howToPlayButton;
    Ref<UGUINetworkedButton> privacyButton;
    Ref<Text> versionText, supportIDText;

    static std::string url_privacy();
    void OnClickHowToPlay();
    void OnClick_Privacy(bool connected);

    void onCreate() override;
    void onEnable() override;

private:
    static void reopenThenMenu();
};

// Shows the rules page by page.
class LVHowToPlayPopup : public Component {
public:
    Ref<UGUIPageDisplay> pageDisplay;

    void OpenToPageIndex(int index);

    // Nothing in the game uses this.
    void CloseWindow();
};
