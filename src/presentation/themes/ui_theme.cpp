/*
 * Names the stored key of each theme member. The lists nest: `UIThemes` holds `UITheme` entries,
 * which in turn hold `ThemeSettings` and `ThemeTextSettings` with lists of their own. A member
 * that is added to a struct needs a line here as well to take part.
 */
#include "presentation/themes/ui_theme.h"

void ThemeSettings::fields(FieldList<ThemeSettings>& field)
{
    field("lineDragColor", &ThemeSettings::lineDragColor);
    field("tileHighlightColor", &ThemeSettings::tileHighlightColor);
    field("cellTile", &ThemeSettings::cellTile);
    // This key starts with a capital, like its member but unlike the three before it.
    field("LetterTile", &ThemeSettings::LetterTile);
}

void UITheme::fields(FieldList<UITheme>& field)
{
    field("themeType", &UITheme::themeType);
    field("themeSettings", &UITheme::themeSettings);
    field("sprites", &UITheme::sprites);
    field("textures", &UITheme::textures);
    field("fonts", &UITheme::fonts);
    field("themeTextSettings", &UITheme::themeTextSettings);
    field("statViewTemplate", &UITheme::statViewTemplate);
    field("gridCoinCollectAnimation", &UITheme::gridCoinCollectAnimation);
    field("animatedCoin", &UITheme::animatedCoin);
    field("coinsGainedAnimContents", &UITheme::coinsGainedAnimContents);
    field("goldenCurrencyStatViewTemplate", &UITheme::goldenCurrencyStatViewTemplate);
    field("goldCurrencyParticleSystem", &UITheme::goldCurrencyParticleSystem);
}

void UIThemes::fields(FieldList<UIThemes>& field) { field("themes", &UIThemes::themes); }
