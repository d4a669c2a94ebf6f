/*
 * Carries text styles both ways between labels and stored settings. `fields` ties each setting to
 * its key, `Populate` reads a style off a label, and `ApplyThemeTextSettings` puts one on. Outline
 * and shadow share the templates `take` and `apply`, which need an effect type with `effectColor`
 * and `effectDistance`. `SetTextToGameName` stands apart and only fills in the name from the
 * configuration.
 */
#include "presentation/themes/text_styles.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/draw/text/text.h"
#include "presentation/effects/outline8.h"

void ThemeTextSettings::fields(FieldList<ThemeTextSettings>& field)
{
    field("font", &ThemeTextSettings::font);
    field("color", &ThemeTextSettings::color);
    field("size", &ThemeTextSettings::size);
    field("outline", &ThemeTextSettings::outline);
    field("outlineColor", &ThemeTextSettings::outlineColor);
    field("outlineOffset", &ThemeTextSettings::outlineOffset);
    field("shadow", &ThemeTextSettings::shadow);
    field("shadowColor", &ThemeTextSettings::shadowColor);
    field("shadowOffset", &ThemeTextSettings::shadowOffset);
    field("useCaseName", &ThemeTextSettings::useCaseName);
    field("usedBy", &ThemeTextSettings::usedBy);
}

// With several effects of one type the error is logged, yet the values of the last one are kept.
// With none, `has` becomes false and colour and offset stay as they were.
template <class Effect>
static void take(const Text& text, const char* name, bool& has, Color& color, Vec2& offset)
{
    has = false;
    for (const Effect* effect : text.object().all<Effect>()) {
        if (std::exchange(has, true))
            logError(formatText("Found more than one {0} when constructing a new ThemeTextSetting for {1}",
                                name, text.object().path()));
        color = effect->effectColor;
        offset = effect->effectDistance;
    }
}

// Called for several texts, it gathers all their paths in `usedBy`, while the other values come
// from the last text. The cast drops fractions: a size of 23.7 becomes 23.
void ThemeTextSettings::Populate(const Text& text)
{
    usedBy.push_back(text.object().path());
    font = text.font();
    color = text.color();
    size = static_cast<int>(text.fontSize());
    take<Outline8>(text, "outline", outline, outlineColor, outlineOffset);
    take<Shadow>(text, "shadow", shadow, shadowColor, shadowOffset);
}

// Outline and shadow count only as present or absent, so a red and a black outline match.
bool ThemeTextSettings::Matches(const ThemeTextSettings& other) const
{
    return font == other.font && color == other.color && outline == other.outline && shadow == other.shadow;
}

// Font "Bold" and hex "FFFFFF" with both effects give "Bold_FFFFFF_O_S", with neither
// "Bold_FFFFFF". The hex is the caller's and isn't compared with `color`.
std::string ThemeTextSettings::GetDescriptiveName(const std::string& colorHex) const
{
    return formatText("{0}_{1}{2}{3}", font, colorHex, outline ? "_O" : "", shadow ? "_S" : "");
}

// An effect is added only if it is wanted and missing. An unwanted one is disabled, not removed,
// so a later style can use it again.
template <class Effect> static void apply(SceneObject& text, bool wanted, Color color, Vec2 offset)
{
    std::vector<Effect*> effects = text.all<Effect>();
    if (wanted && effects.empty()) effects.push_back(&text.add<Effect>());
    for (Effect* effect : effects) {
        if (wanted) {
            effect->effectColor = color;
            effect->effectDistance = offset;
            effect->refresh();
        }
        effect->setEnabled(wanted);
    }
}

// The label keeps its own font size: `settings.size` isn't applied.
void ThemedText::ApplyThemeTextSettings(const ThemeTextSettings& settings)
{
    Text* text = object().get<Text>();
    if (!text) return;
    text->setFont(settings.font);
    text->setColor(settings.color);
    apply<Outline8>(object(), settings.outline, settings.outlineColor, settings.outlineOffset);
    apply<Shadow>(object(), settings.shadow, settings.shadowColor, settings.shadowOffset);
}

void SetTextToGameName::onFirstFrame()
{
    const auto configuration = App::Configuration();
    Text* text = object().get<Text>();
    if (text && configuration && configuration->appConfig) text->setText(configuration->appConfig->gameName);
}
