#pragma once

#include "core/notification_center.h"

class Image;
class Text;
class UGUINetworkedButton;
enum class SceneType;

// The lobby's button for the daily challenge. It can be pressed once the server has sent today's.
class LVDailyChallengeButton : public Component {
public:
    Ref<UGUINetworkedButton> Button_DailyChallenge;
    Ref<Text> buttonText;
    Ref<Image> iconImage;
    Ref<SceneObject> checkMark;

    void UpdateButtonState();
    void OnClick_DailyChallenge();
    void OnComplete(bool success);
    void OnSceneLoaded(SceneType type);

    void onCreate() override;
    void onFrame() override;
    void onDestroy() override;
    void receivers(Receivers& on) override;

private:
    bool inRequest = false;
};
