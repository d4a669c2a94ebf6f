#include "games/word_guess/debug_options.h"

#include "debug/pages/common_rows.h"

DebugOptions_Vorrowick::DebugOptions_Vorrowick()
{
    add("", navigation(*this));
    add("", {{"DailyChallenge", "Daily Challenge", 303, opensDailyChallenge(*this)}});
    add("Game", {{"CompleteLevel", "Complete Level", 105, completeLevel},
                 {"CompleteChapter", "Complete Chapter", 106, completeChapter},
                 {"RestartLevel", "Restart Level", 107, restartLevel},
                 levelInfo(110)});
}
