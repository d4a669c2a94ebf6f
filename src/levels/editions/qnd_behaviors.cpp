/*
 * Changes the letter-wheel behaviour where this edition differs: the size of the wheel, the
 * wording of the bonus currency and the storing of levels. The rest comes from the MRL classes it
 * derives from.
 */
#include "levels/editions/qnd_behaviors.h"

#include "engine/base/values/format.h"
#include "levels/content/mrl_data_parser.h"
#include "presentation/localization/localization.h"
#include "social/advertising/ads.h"

#include <algorithm>

static const EditionBehaviors quendle{Lorvanes::GameNames::Quendle,
                                      [] { return std::make_unique<QNDGameplayBehavior>(); },
                                      [] { return std::make_unique<QNDMetaGameBehavior>(); },
                                      [] { return std::make_unique<QNDHackBehavior>(); }};

int QNDGameplayBehavior::GetWordPanRadius(int tileCount)
{
    // Three tiles or fewer give 250 and seven or more give 280. Four give 257.5, which the cast
    // cuts to 257.
    return static_cast<int>(lerp(250, 280, std::clamp(static_cast<float>(tileCount - 3) * 0.25f, 0.f, 1.f)));
}

// The letters make room for the banner.
float QNDGameplayBehavior::GetLetterTileContainerScale()
{
    const auto* ads = AdsUIController::Instance();
    // Without a visible banner the letters keep their full size.
    if (!ads || !ads->adsRegion || !ads->adsRegion->active() || !ads->BannerLayout) return 1;
    // A minimum.y of 235 is half of 470 and gives 0.85; from 470 on the scale stays at 0.7.
    return lerp(1, 0.7f, std::clamp(ads->BannerLayout->minimum.y / 470, 0.f, 1.f));
}

std::string QNDGameplayBehavior::InfinityText()
{
    return formatText(Localization::Localize("level_#", "Level {0}"), "<b><size=37>∞</size></b>");
}

void QNDMetaGameBehavior::SaveAllLevelsForCurrentGame(const std::vector<Json>& reply)
{
    MRLDataParser::Instance()->SaveWorldData(reply);
}

std::string QNDMetaGameBehavior::GetGoldenAppleNameForGame()
{
    return Localization::Localize("golden_acorns", "Golden Acorns");
}

std::string QNDMetaGameBehavior::GetGoldenAppleNameForGameUpper()
{
    return Localization::Localize("golden_acorns_upper", "GOLDEN ACORNS");
}
