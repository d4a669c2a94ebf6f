#pragma once

#include "engine/scene/component.h"

#include <string>

class Picture;
class RawImage;
class Text;

// Shows the game of the day and leads to it.
class GameOfTheDayWindowUGUI : public Component {
public:
    Ref<Text> gameNameLabel, rewardLabel, rewardDescriptionLabel;
    Ref<RawImage> assetIconTexture;
    Ref<Text> initial; // under the icon
    std::string assetName, gamePackage;
    bool imageLoaded = false;
    int ghostNumber = 0; // icons that came when the window had gone

    void Refresh();
    void LoadAsset();
    void OnImageLoaded(const std::string& filename, Ref<Picture> texture);
    void OnInstallButtonClick();

    void onEnable() override { Refresh(); }

private:
    static void say(const char* event);
};
