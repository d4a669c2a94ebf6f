/*
 * Loads the colour themes of an edition, keeps the one in use and answers which colour, gradient
 * or sprite a piece should have. loadThemes lays the JSON of each chapter over a base made from
 * the palette, and the manager's SetTheme then puts one of the results in use. The theme in use is
 * held twice, as the manager's now and as WSColorTheme's current; the look-ups start from the
 * latter, and the manager's SetTheme is what moves both and tells listeners. Look-ups narrow down
 * from panel to button type to category, and an unsuitable panel setting falls back to the first
 * panel.
 */
#include "games/shared/themes/ws_color_theme.h"

#include "app/app.h"
#include "core/company_devices.h"
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/scene/search.h"
#include "engine/ui/input.h"
#include "games/shared/themes/apply_ws_color_theme.h"
#include "presentation/kit/palette.h"
#include "presentation/themes/themes_handler.h"

namespace WordSearch {

// The answer for a category that has no colour, such as PanelCategory::None; it is meant to stand
// out on screen.
static const Color magenta{1, 0, 1, 1};

// Pairs JSON keys with members. The gradients and sprites aren't listed, so a theme file can't set
// them and they keep what buttonOf or the defaults gave.
void WSColorTheme::ButtonColors::fields(FieldList<ButtonColors>& field)
{
    field("normal", &ButtonColors::normal);
    field("emphasized", &ButtonColors::emphasized);
    field("pressed", &ButtonColors::pressed);
    field("border", &ButtonColors::border);
    field("highlight", &ButtonColors::highlight);
    field("disabled", &ButtonColors::disabled);
}

void WSColorTheme::PanelColors::fields(FieldList<PanelColors>& field)
{
    field("panel", &PanelColors::panel);
    field("trough", &PanelColors::trough);
    field("rewardInset", &PanelColors::rewardInset);
    field("accent", &PanelColors::accent);
    field("text_title", &PanelColors::text_title);
    field("text_content", &PanelColors::text_content);
    field("buttonPrimary", &PanelColors::buttonPrimary);
    field("buttonSecondary", &PanelColors::buttonSecondary);
    field("buttonTranslucent", &PanelColors::buttonTranslucent);
    field("buttonClose", &PanelColors::buttonClose);
}

void WSColorTheme::fields(FieldList<WSColorTheme>& field)
{
    field("name", &WSColorTheme::name);
    field("panel1", &WSColorTheme::panel1);
    field("panel2", &WSColorTheme::panel2);
    field("pressedOverlay", &WSColorTheme::pressedOverlay);
    field("disabledOverlay", &WSColorTheme::disabledOverlay);
    field("wordHighlight", &WSColorTheme::wordHighlight);
    field("highlightColors", &WSColorTheme::highlightColors);
    field("backgroundColorTop", &WSColorTheme::backgroundColorTop);
    field("backgroundColorBottom", &WSColorTheme::backgroundColorBottom);
    field("backgroundEffectColor", &WSColorTheme::backgroundEffectColor);
    // The key is matched as spelt here, so a theme file has to use the same letters.
    field("preferredbBackgroundMusicType", &WSColorTheme::preferredbBackgroundMusicType);
    field("preferredbBackgroundMusicTrack", &WSColorTheme::preferredbBackgroundMusicTrack);
}

// ------------------------------------------------------------------------------------------------ look-ups

const WSColorTheme* WSColorTheme::currentColorTheme()
{
    // The pointer handed out is borrowed: a later SetTheme or FlushStatics may release the theme
    // behind it, so ask again instead of keeping it.
    if (!current) logError("couldn't load default color theme");
    return current.get();
}

void WSColorTheme::SetThemeInEditor(std::shared_ptr<const WSColorTheme> theme)
{
    // This is the static SetTheme, which raises no event, so the appliers are called by hand
    // below. The manager's own record of the current theme stays as it was.
    SetTheme(std::move(theme));
    for (auto* applier : findObjects<ApplyWSColorTheme>())
        if (applier->enabled()) applier->ApplyTheme(true);
}

const WSColorTheme::PanelColors& WSColorTheme::GetPanelColors(ColorThemeSettings setting) const
{
    // There is an answer for every setting: WordHighlight, for example, logs an error and gets the
    // first panel.
    if (setting == ColorThemeSettings::Panel2) return panel2;
    if (setting != ColorThemeSettings::Panel1) logError(toText(setting) + " is not a panel");
    return panel1;
}

Color WSColorTheme::GetPanelColor(ColorThemeSettings setting, PanelCategory category) const
{
    const PanelColors& colors = GetPanelColors(setting);
    switch (category) {
    // A shadow is logged and then answered with the panel's own colour.
    case PanelCategory::Shadow:
        logError("Somebody wants a shadow but what the heck even is a shadow these days man?");
        [[fallthrough]];
    case PanelCategory::Panel:
        return colors.panel;
    case PanelCategory::Trough:
        return colors.trough;
    case PanelCategory::Accent:
        return colors.accent;
    case PanelCategory::TitleText:
        return colors.text_title;
    case PanelCategory::ContentText:
        return colors.text_content;
    case PanelCategory::RewardInset:
        return colors.rewardInset;
    default:
        return magenta;
    }
}

const WSColorTheme::ButtonColors& WSColorTheme::GetButtonColors(ColorThemeSettings setting,
                                                                ButtonType type) const
{
    const PanelColors& colors = GetPanelColors(setting);
    switch (type) {
    case ButtonType::Secondary:
        return colors.buttonSecondary;
    case ButtonType::Translucent:
        return colors.buttonTranslucent;
    case ButtonType::CloseButton:
        return colors.buttonClose;
    // Primary ends up here, as does any value the cases above don't name.
    default:
        return colors.buttonPrimary;
    }
}

Color WSColorTheme::GetButtonColor(ColorThemeSettings setting, ButtonType type, ButtonCategory category) const
{
    const ButtonColors& colors = GetButtonColors(setting, type);
    switch (category) {
    case ButtonCategory::Normal:
        return colors.normal;
    case ButtonCategory::Emphasized:
        return colors.emphasized;
    case ButtonCategory::Border:
        return colors.border;
    case ButtonCategory::Highlight:
        return colors.highlight;
    case ButtonCategory::Pressed:
        return colors.pressed;
    case ButtonCategory::Disabled:
        return colors.disabled;
    default:
        return magenta;
    }
}

bool WSColorTheme::ButtonUseGradients(ColorThemeSettings setting, ButtonType type) const
{
    return GetButtonColors(setting, type).use_gradient;
}

float WSColorTheme::GradientTransitionDuration(ColorThemeSettings setting, ButtonType type) const
{
    return GetButtonColors(setting, type).g_duration;
}

const GradientInfo& WSColorTheme::GetButtonGradientInfo(ColorThemeSettings setting, ButtonType type,
                                                        ButtonCategory category) const
{
    const ButtonColors& colors = GetButtonColors(setting, type);
    // There are four gradients for six categories: Normal, Emphasized and Border share g_normal,
    // and Highlight uses the hover one.
    switch (category) {
    case ButtonCategory::Highlight:
        return colors.g_hover;
    case ButtonCategory::Pressed:
        return colors.g_pressed;
    case ButtonCategory::Disabled:
        return colors.g_disabled;
    default:
        return colors.g_normal;
    }
}

Picture* WSColorTheme::GetButtonSprite(ColorThemeSettings setting, ButtonType type, bool outline) const
{
    const ButtonColors& colors = GetButtonColors(setting, type);
    // Null when the theme has no such sprite.
    return (outline ? colors.sprite_outline : colors.sprite_interior).get();
}

std::array<Vec2, 2> WSColorTheme::GetButtonSpriteDimensions(ColorThemeSettings setting, ButtonType type) const
{
    const ButtonColors& colors = GetButtonColors(setting, type);
    // The position comes first and the size second; callers tell them apart by index alone.
    return {colors.interior_anchor_position, colors.interior_size_delta};
}

// ------------------------------------------------------------------------------------------------- manager

static WSColorTheme::ButtonColors buttonOf(Color face, Color lip)
{
    WSColorTheme::ButtonColors colors;
    colors.normal = colors.highlight = colors.emphasized = face;
    // About a third of the way to the lip: a face channel of 1 and a lip channel of 0.6 give 0.86.
    colors.pressed = lerp(face, lip, 0.35f);
    colors.border = lip;
    colors.disabled = face.withAlpha(0.5f);
    colors.sprite_outline = colors.sprite_interior = Picture::find("ui/shape/round");
    // With stretched anchors, a centred pivot and y pointing up, an outline 100 high gets an
    // interior 90 high whose top edges meet, so 10 of the lip shows below.
    colors.interior_anchor_position = {0, 5};
    colors.interior_size_delta = {0, -10};
    return colors;
}

// A theme in the colours of the edition, for others to start from.
static WSColorTheme plainTheme()
{
    const Palette& colors = palette();
    WSColorTheme theme;
    theme.panel1.panel = colors.card;
    theme.panel1.trough = colors.plate;
    theme.panel1.rewardInset = colors.cell;
    theme.panel1.accent = colors.accent;
    theme.panel1.text_title = theme.panel1.text_content = colors.ink;
    theme.panel1.buttonPrimary = buttonOf(colors.accent, colors.accentShade);
    theme.panel1.buttonSecondary = buttonOf(colors.button, colors.lip);
    // Face and lip are the same here, so pressed and border come out equal to normal.
    theme.panel1.buttonTranslucent = buttonOf(colors.cell, colors.cell);
    theme.panel1.buttonClose = buttonOf(colors.button, colors.lip);
    // Copies the finished first panel, buttons included, so it has to come after all of panel1 and
    // before the changes to panel2.
    theme.panel2 = theme.panel1;
    theme.panel2.panel = colors.plate;
    theme.panel2.text_title = theme.panel2.text_content = Color::white();
    theme.wordHighlight = colors.accent;
    theme.background = Picture::find("ui/shape/square");
    // Both lists of the palette must have at least one colour. The highlight colours are left
    // empty, so they come from the theme file or not at all.
    theme.backgroundColorTop = colors.sky.front();
    theme.backgroundColorBottom = colors.hills.front();
    theme.backgroundEffectColor = colors.glow;
    return theme;
}

void WSColorThemeManager::loadThemes()
{
    const std::string theme =
        App::ThemesHandler() ? App::ThemesHandler()->CurrentThemeName() : "Skeuomorphic";
    const Json file = loadJson("game/" + toText(App::Game()) + "/ColorThemes").value_or(Json());
    WSColorTheme base = plainTheme();
    // Three layers, each over the one before: palette, "all", chapter. A chapter that names just
    // wordHighlight keeps the rest from "all", and what that omits from the palette.
    fromJson(file[theme]["all"], base);
    for (const Json& each : file[theme]["chapters"].items()) {
        auto made = std::make_shared<WSColorTheme>(base);
        fromJson(each, *made);
        allThemes.push_back(made);
    }
    // Keeps the list from being empty, since the index arithmetic below divides by its size.
    if (allThemes.empty()) allThemes.push_back(std::make_shared<WSColorTheme>(base));
    // InitMonoSingleton passes this on as the first current theme, so the themes have to be loaded
    // before it runs.
    defaultTheme = allThemes.front();
}

void WSColorThemeManager::SetTheme(const Theme& theme)
{
    // Compares pointers, not colours. Setting the same theme again neither restarts the music nor
    // starts another fade.
    if (theme == now) return;
    before = now;
    now = theme;
    // Has to precede the event, because listeners that ask for the current theme should get the
    // new one.
    WSColorTheme::SetTheme(theme);
    if (const auto audio = LVAudioController::Instance(); audio && audio->music)
        audio->music->Play(theme->preferredbBackgroundMusicType, theme->preferredbBackgroundMusicTrack);
    onChangedTheme();
}

void WSColorThemeManager::SetThemeByIndex(int index)
{
    // Wraps in both directions: with 5 themes, 7 gives 2 and -1 gives 4. The second addition is
    // needed because % keeps the sign of a negative index.
    const int count = int(allThemes.size()), i = (index % count + count) % count;
    if (now && allThemes[size_t(i)] == now) return;
    logLine("Setting color theme to index " + toText(i) + " (" + allThemes[size_t(i)]->name + ")");
    SetTheme(allThemes[size_t(i)]);
}

void WSColorThemeManager::Hack_SetNextTheme(int addToIndex)
{
    // testingTheme counts by itself from 0 and doesn't follow SetThemeByIndex. Steps of one wrap
    // round: with 5 themes, 1 leads from 4 to 0 and -1 from 0 to 4.
    const int count = int(allThemes.size());
    if (addToIndex > 0)
        testingTheme = (testingTheme + addToIndex) % count;
    else
        testingTheme = testingTheme + std::min(addToIndex, -1) < 0 ? count - 1 : testingTheme - 1;
    SetTheme(allThemes[size_t(testingTheme)]);
}

// For whoever draws the themes.
void WSColorThemeManager::onFrame()
{
    if (!CompanyDevices::Instance().CompanyDevice()) return;
    if (Input::pressed(Key::Comma) || Input::pressed(Key::PageUp))
        Hack_SetNextTheme(1);
    else if (Input::pressed(Key::Period) || Input::pressed(Key::PageDown))
        Hack_SetNextTheme(-1);
}

} // namespace WordSearch
