#pragma once

#include "games/shared/themes/ws_color_theme.h"

#include <functional>

class Camera;
class Graphic;
class Image;
class RawImage;
class Text;
class UIGradient;

namespace WordSearch {

// Dresses what is beside it in the current colour theme, and fades to the next one when that changes. Each
// kind of element has an applier of its own.
class ApplyWSColorTheme : public Component {
public:
    using Settings = WSColorTheme::ColorThemeSettings;
    using Category = WSColorTheme::PanelCategory;

    virtual void ApplyTheme(bool /*forceInstant*/) {}
    virtual void OnChangedTheme() { ApplyTheme(false); }
    virtual void ApplyColor(Color) {}

    void onEnable() override;
    void onDisable() override;

protected:
    // Shows 0 to 1 over a second, or 1 at once.
    void show(bool forceInstant, std::function<void(float part)> step);
    void fadeColor(bool forceInstant, Color from, Color to);

private:
    Routine fade(std::function<void(float)> step);
};

// Gives a background the picture and colour of the current theme.
class ApplyWSColorThemeBackground : public ApplyWSColorTheme {
public:
    bool brigthen = false;
    void ApplyTheme(bool forceInstant) override;
    void ApplyColor(Color color) override;

private:
    Ref<Image> image;
};

// A button's state colours, its outline and its interior.
class ApplyWSColorThemeButton : public ApplyWSColorTheme {
public:
    Settings category = Settings::Panel1;
    WSColorTheme::ButtonType buttonType = WSColorTheme::ButtonType::Primary;
    bool emphasize = false, applySprites = true, applyOutline = true;
    void ApplyTheme(bool forceInstant) override;
    void ApplyColor(Color color) override;

private:
    void useGradients(const WSColorTheme& theme);
};

// Gives a camera's background its colour from the current theme.
class ApplyWSColorThemeCamera : public ApplyWSColorTheme {
public:
    void ApplyTheme(bool forceInstant) override;
    void ApplyColor(Color color) override;
};

// Colours a gradient by the current theme.
class ApplyWSColorThemeGradient : public ApplyWSColorTheme {
public:
    float colorMultiply = 1; // brightens dark colours, where wanted
    bool onlyMultiplyIfLessThanThreshold = false;
    float grayscaleThreshold = 0.6f;
    void ApplyTheme(bool forceInstant) override;

private:
    Ref<UIGradient> gradient;
    Color brightened(Color color) const;
};

// Tints an image with a colour of the current theme, which its settings choose.
class ApplyWSColorThemeImage : public ApplyWSColorTheme {
public:
    Settings setting = Settings::None;
    Category panelCategory = Category::None;
    bool preserveAlpha = false;
    int highlight_index = 0;
    void ApplyTheme(bool forceInstant) override;
    void ApplyColor(Color color) override;

private:
    Color wanted(const WSColorTheme& theme);
};

// Colours a text by the current theme; by default as the content text of the first panel.
class ApplyWSColorThemeText : public ApplyWSColorTheme {
public:
    Settings setting = Settings::Panel1;
    Category panelCategory = Category::ContentText;
    void ApplyTheme(bool forceInstant) override;
    void ApplyColor(Color color) override;
};

} // namespace WordSearch
