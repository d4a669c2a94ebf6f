/*
 * Gives the answers for an edition that doesn't override them. The hint clicks and getRegion only
 * log an error with the game's name, while the two text methods return wording that can be shown.
 */
#include "app/editions/gameplay_behavior.h"

#include "app/app.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "levels/editions/bonus_text.h"
#include "presentation/localization/localization.h"

WordRegion* GameplayBehavior::getRegion()
{
    logError("trying to get a word region for " + toText(App::Game()) +
             " but a behavior has not been specified");
    // Callers have to reckon with null here.
    return nullptr;
}

void GameplayBehavior::OnClick_UseHint()
{
    logError("No behavior set for onclick Use hint in " + toText(App::Game()));
}

void GameplayBehavior::OnClick_UseMegaHint()
{
    logError("No behavior set for onclick Use mega hint in " + toText(App::Game()));
}

void GameplayBehavior::OnClick_UsePickerHint()
{
    logError("No behavior set for onclick Use picker hint in " + toText(App::Game()));
}

std::string GameplayBehavior::StoreBonusAmountText(const Decimal& bonus) { return percentExtraText(bonus); }

std::string GameplayBehavior::InfinityText()
{
    // The sign takes the place of the level number, so the fallback reads "Level ∞".
    return formatText(Localization::Localize("level_#", "Level {0}"), "<b><size=15>∞</size></b>");
}
