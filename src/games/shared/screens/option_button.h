#pragma once

#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"

#include <functional>
#include <string>
#include <vector>

class CanvasGroup;
class Image;

namespace WordSearch {

// One of several choices, such as a game's modes. The chosen one has colours of its own, and the label
// follows the button's state. Nothing in the game uses it.
class OptionButton : public Button {
public:
    Ref<Text> uiText;
    Color textNormalColor, textHighlightedColor, textPressedColor, textDisabledColor, textSelectedColor;
    Color bkgSelectedColor, bkgNormalColor;
    Ref<CanvasGroup> canvasGroup; // for the fade-in

    void Setup(const std::string& text, int index, std::function<void(int)> onOptionClicked);
    bool IsSelected() const { return isSelected; }
    void setIsSelected(bool selected);
    void OnClicked();
    void StartShowAnimation(float delay = 0);

    void onCreate() override { clicked.add(*this, &OptionButton::OnClicked); }
    void onFrame() override;

private:
    int index = 0;
    std::function<void(int)> onOptionClicked;
    bool isSelected = false;

    Routine showAfter(float delay);
    Color textColor() const;
};

// A sprite animation: it shows one picture after the other on the image beside it, over and over. Nothing in
// the game uses it.
class ImageSpriteSheet : public Component {
public:
    int framesASecond = 12;
    std::vector<Ref<Picture>> sprites;

    void onFirstFrame() override;
    void onFrame() override;

private:
    Ref<Image> image;
    float time = 0;
};

} // namespace WordSearch
