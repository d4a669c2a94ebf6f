#pragma once

#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"

#include <functional>
#include <string>
#include <vector>

class Button;
class GridCoinCollectAnimationInstantiator;
class Text;

// A message box with up to two answers. Queue it, then say what it says:
//
//     showWindow<LVMessagePopup>()->SetupMessage(title, text, {true, false}, {"OK"}, false);
//
// An answer closes it, unless the callback of that answer returns false.
class LVMessagePopup : public Component {
public:
    using Callbacks = std::vector<std::function<bool()>>;

    Ref<Text> title, message;
    Ref<Button> close_button;
    std::vector<Ref<Button>> response_buttons;
    std::vector<Ref<Text>> response_buttons_text;
    Ref<GridCoinCollectAnimationInstantiator>
        coinCollectAnimation; // made when the popup is set up without one

    // Where coins are to be shown, they fly to the player's balance before an answer counts. The popup itself
    // gives no coins.
    void SetupMessage(const std::string& titleTxt, const std::string& messageTxt,
                      const std::vector<bool>& shownButtons, const std::vector<std::string>& buttonTexts,
                      bool showClose = true, Callbacks buttonCallbacks = {},
                      const Decimal& showCoinCollectWithAmount = -1);
    // What many features have to say.
    void SetupInternetRequired(std::function<bool()> answered = {});
    void SetupPurchaseFailed(std::function<bool()> answered = {});
    void SetupNoVideos(std::function<bool()> answered = {});

    void OnDialogClick(int index);
    void DoCloseCallbacks();
    void Close();

    void onCreate() override;
    void onDisable() override;

private:
    Callbacks current_button_callbacks; // one for each answer, or none at all
    Decimal showCoinCollectAmount = -1;
    int dialogClickedIndex = -1;

    void addCoins();
    void setupAnswer(const std::string& titleTxt, const std::string& messageTxt, const std::string& answer,
                     std::function<bool()> answered);
};

// "INTERNET REQUIRED" and its explanation, for windows that show them in a message of their own.
std::string internetRequiredTitle();
std::string internetRequiredText();
