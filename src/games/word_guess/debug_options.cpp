/*
 * Fills the debug page with navigation, the daily challenge, level tools and level information.
 */
#include "games/word_guess/debug_options.h"

#include "debug/pages/common_rows.h"

DebugOptions_Vorrowick::DebugOptions_Vorrowick()
{
    add("", navigation(*this));
    add("", {dailyChallenge(*this, 303)});
    add("Game", levelTools());
    add("Game", {levelInfo(110)});
}
