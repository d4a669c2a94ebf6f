/*
 * Turns a bonus fraction into localized wording: withPercent multiplies it by 100 and rounds it
 * before it fills {0}, and the two public functions differ only in key and fallback.
 */
#include "levels/editions/bonus_text.h"

#include "engine/base/values/format.h"
#include "presentation/localization/localization.h"

static std::string withPercent(const std::string& format, const Decimal& bonus)
{
    return formatText(format, rounded(bonus * 100).text());
}

std::string percentExtraText(const Decimal& bonus)
{
    return withPercent(Localization::Localize("#_pct_extra_upper", "{0}% EXTRA"), bonus);
}

std::string percentFreeText(const Decimal& bonus)
{
    return withPercent(Localization::Localize("#_pct_free_upper", "{0}% FREE"), bonus);
}
