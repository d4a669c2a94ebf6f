#pragma once

#include "engine/base/json/fields.h"
#include "engine/base/values/vec.h"
#include "presentation/themes/text_styles.h"

#include <string>
#include <vector>

// The ways in which an edition can be dressed. Their names are part of scene names and of the stored choice.
enum class Themes {
    None = 0,
    Skeuomorphic = 1,
    Neon = 2,
    Photoreal = 3,
    Linear = 4,
    Flat = 5,
    Pellory = 6,
    Wrenfallow = 7,
};

// Colours and pieces of the board. Templates are named by their paths.
struct ThemeSettings {
    Color lineDragColor;
    Color tileHighlightColor;
    std::string cellTile;
    std::string LetterTile;

    static void fields(FieldList<ThemeSettings>& field);
};

// One complete theme (skin) of the interface. Templates are named by their paths.
struct UITheme {
    Themes themeType = Themes::None;
    ThemeSettings themeSettings;
    std::vector<std::string> sprites, textures, fonts;
    std::vector<ThemeTextSettings> themeTextSettings;
    std::string statViewTemplate;
    std::string gridCoinCollectAnimation;
    std::string animatedCoin;
    std::string coinsGainedAnimContents;
    std::string goldenCurrencyStatViewTemplate;
    std::string goldCurrencyParticleSystem;

    static void fields(FieldList<UITheme>& field);
};

// The themes of an edition; the first is the one to begin with.
struct UIThemes {
    std::vector<UITheme> themes;

    static void fields(FieldList<UIThemes>& field);
};
