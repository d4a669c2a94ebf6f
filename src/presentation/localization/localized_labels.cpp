/*
 * Fills a label from its text key, with parameters and title dressing applied, and hands the
 * result to the subclass through updateLabel. The first fill waits for the first frame; later ones
 * come from enabling or from the language notice, which is ignored if the label already stands in
 * that language.
 */
#include "presentation/localization/localized_labels.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/draw/text/text.h"
#include "player/economy/game_econ.h"
#include "presentation/localization/localization.h"

static std::string filled(const std::string& format, const std::vector<std::string>& params)
{
    return formatText(format, std::vector<FormatValue>(params.begin(), params.end()));
}

void UGUILocalizeComponent::Localize()
{
    mLanguage = Localization::instance() ? Localization::instance()->currentLanguage() : "";
    if (mLanguage.empty() && key.empty()) key = getCurrentText();

    const auto title = [this](const std::string& text) {
        return isTitle ? formatText(App::getGameEcon().titleFormat(), text) : text;
    };
    const std::string text = Localization::Localize(key);
    // Getting the key back counts as having no translation; the label's own words then serve as
    // the format or stay as they are.
    if (text != key) {
        std::vector<std::string> params = keyParams;
        if (localizeKeyParams)
            for (std::string& param : params) param = Localization::Localize(param, param);
        updateLabel(title(params.empty() ? text : filled(text, params)));
    } else if (!keyParams.empty()) {
        updateLabel(title(filled(getCurrentText(), keyParams)));
    } else if (isTitle && !hasFormattedUnlocalizedText) {
        // The dressing reads the label and writes back to it, so a second pass would nest it: with
        // a format "<{0}>", "Shop" would become "<Shop>" and then "<<Shop>>".
        hasFormattedUnlocalizedText = true;
        updateLabel(title(getCurrentText()));
    }
}

void UGUILocalizeComponent::onCreate()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, Localization::ON_LOCALIZE);
}

void UGUILocalizeComponent::onFirstFrame()
{
    mStarted = true;
    if (Localization::isActive()) Localize();
}

void UGUILocalizeComponent::onEnable()
{
    if (mStarted) Localize();
}

void UGUILocalizeComponent::receivers(Receivers& on)
{
    on(Localization::ON_LOCALIZE, &UGUILocalizeComponent::OnLocalize);
}

void UGUILocalizeComponent::OnLocalize()
{
    if (const auto* texts = Localization::instance(); texts && texts->currentLanguage() != mLanguage)
        Localize();
}

std::string UGUILocalizeText::getCurrentText() const
{
    const Text* label = object().get<Text>();
    return label ? label->text() : "";
}

void UGUILocalizeText::updateLabel(const std::string& text)
{
    if (Text* label = object().get<Text>()) label->setText(text);
}
