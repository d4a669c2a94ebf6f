#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/base/json/fields.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/widgets/press_feedback.h"

#include <memory>
#include <string>
#include <vector>

namespace WordSearch {

// The colours of one chapter of the grid games. Interface pieces ask the current theme by what they are: the
// accent of the first panel, the third highlight.
class WSColorTheme {
public:
    enum class ColorThemeSettings {
        None = 0,
        Panel1 = 10,
        Panel2 = 15,
        PressedOverlay = 28,
        DisabledOverlay = 29,
        WordHighlight = 30,
        Highlight = 31,
        BackgroundColorTop = 48,
        BackgroundColorBottom = 49,
        BackgroundGradient = 50,
    };
    enum class PanelCategory { None, Panel, Shadow, Trough, Accent, TitleText, ContentText, RewardInset };
    enum class ButtonType { Primary = 1, Secondary = 2, Translucent = 3, CloseButton = 10 };
    enum class ButtonCategory {
        Normal = 1,
        Emphasized = 2,
        Border = 3,
        Highlight = 4,
        Pressed = 5,
        Disabled = 7
    };

    struct ButtonColors {
        Color normal{1, 0.48f, 0, 1}, emphasized{1, 0.48f, 0, 1}, pressed{1, 1, 1, 1},
            border{0.8f, 0.28f, 0, 1}, highlight{0.3f, 0.2f, 0, 1}, disabled{0.4f, 0.4f, 0.4f, 1};
        bool use_gradient = false;
        GradientInfo g_normal, g_hover, g_pressed, g_disabled;
        float g_duration = 0.1f;
        Ref<Picture> sprite_outline, sprite_interior;
        Vec2 interior_anchor_position{0, 3.5f},
            interior_size_delta{-12, -21}; // of the interior inside the outline

        static void fields(FieldList<ButtonColors>& field);
    };
    struct PanelColors {
        Color panel{1, 0.48f, 0, 1}, trough{0.2f, 0.2f, 0.2f, 1}, rewardInset{0.44f, 0.44f, 0.44f, 1},
            accent{0.1f, 0.2f, 1, 1}, text_title{0, 0, 0, 0.5f}, text_content{0, 0, 0, 1};
        ButtonColors buttonPrimary, buttonSecondary, buttonTranslucent, buttonClose;

        static void fields(FieldList<PanelColors>& field);
    };

    std::string name;
    PanelColors panel1, panel2;
    Color pressedOverlay{0, 0, 0, 0.15f}, disabledOverlay{0, 0, 0, 0.3f}, wordHighlight;
    std::vector<Color> highlightColors; // of found words, in turn
    Ref<Picture> background;
    Color backgroundColorTop = Color::black(), backgroundColorBottom = Color::black(),
          backgroundEffectColor{0.25f, 0.25f, 0.25f, 1};
    LVMusicController::Type preferredbBackgroundMusicType = LVMusicController::Type::Gameplay;
    int preferredbBackgroundMusicTrack = 0;

    static void fields(FieldList<WSColorTheme>& field);

    // --- the one that all wear
    static const WSColorTheme* currentColorTheme(); // none, with an error line, before one was set
    static void SetTheme(std::shared_ptr<const WSColorTheme> theme)
    {
        current = std::move(theme);
    } // tells nobody

    const PanelColors& GetPanelColors(ColorThemeSettings setting) const;
    Color GetPanelColor(ColorThemeSettings setting, PanelCategory category) const;
    const ButtonColors& GetButtonColors(ColorThemeSettings setting, ButtonType type) const;
    Color GetButtonColor(ColorThemeSettings setting, ButtonType type, ButtonCategory category) const;
    bool ButtonUseGradients(ColorThemeSettings setting, ButtonType type) const;
    float GradientTransitionDuration(ColorThemeSettings setting, ButtonType type) const;
    const GradientInfo& GetButtonGradientInfo(ColorThemeSettings setting, ButtonType type,
                                              ButtonCategory category) const;
    Picture* GetButtonSprite(ColorThemeSettings setting, ButtonType type, bool outline) const;
    std::array<Vec2, 2> GetButtonSpriteDimensions(ColorThemeSettings setting, ButtonType type) const;
    Picture* GetBackgroundTexture() const { return background.get(); }
    Color GetBackgroundColor() const { return backgroundColorTop; }
    Color GetBackgroundColorBottom() const { return backgroundColorBottom; }
    Color GetGradientColor() const { return backgroundEffectColor; }

    // Nothing in the game uses these.
    static void
    SetThemeInEditor(std::shared_ptr<const WSColorTheme> theme); // and all that is in sight wears it
    static void FlushStatics() { current.reset(); }

private:
    static inline std::shared_ptr<const WSColorTheme> current;
};

// Luminance, by which the themed pieces tell dark colours from light ones.
inline float grayscale(Color c) { return 0.299f * c.r + 0.587f * c.g + 0.114f * c.b; }

// Holds an edition's themes, one for each chapter, and changes from one to the next.
class WSColorThemeManager : public MonoSingleton<WSColorThemeManager> {
public:
    using Theme = std::shared_ptr<const WSColorTheme>;

    Theme defaultTheme;
    std::vector<Theme> allThemes;
    Event<> onChangedTheme;

    // Those of the running edition in the theme that is worn, from game/EDITION/ColorThemes. What a theme
    // doesn't name has the edition's own colours.
    void loadThemes();

    static const Theme& currentTheme() { return now; }
    void SetTheme(const Theme& theme);
    void SetThemeByIndex(int index);
    void Hack_SetNextTheme(int addToIndex);

    void InitMonoSingleton() override { WSColorTheme::SetTheme(defaultTheme); }
    void onFrame() override;

    // Nothing in the game uses this.
    static const Theme& previousTheme() { return before; }

private:
    static inline Theme now, before;
    int testingTheme = 0;
};

} // namespace WordSearch
