/*
 * Builds the rows and button actions that several debug pages share. A row joins a key, a title
 * and a sort number to a callback, and the callbacks look up the edition, the board or the target
 * page only when they run, so a page can be built before there is a level. Links swap one page for
 * another in the panel, while text rows pass a function on to the HUD window.
 */
#include "debug/pages/common_rows.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "crossword/board/word_region.h"
#include "debug/debug_panel.h"
#include "debug/pages/app/date_time.h"
#include "debug/pages/app/general.h"
#include "debug/pages/features/daily.h"
#include "debug/pages/player/ads.h"
#include "debug/pages/player/player.h"
#include "debug/pages/player/store.h"
#include "presentation/windows/dressing/window_helpers.h"

namespace {
// The edition is asked at the press, not when the row is built. The inner callback holds the page
// by reference, so that page must outlive its button. The message is kept as a bare pointer, so
// pass a literal.
template <class Page>
Press opensWhere(OptionPage& from, bool (MetaGameBehavior::*supported)(), const char* otherwise)
{
    return [open = opens<Page>(from), supported, otherwise] {
        if ((App::getBehavior().metaGameBehavior().*supported)())
            open();
        else
            DebugMessageDisplay::DisplayMessage(otherwise, 3);
    };
}
}

Press opensGameOfTheDay(OptionPage& from)
{
    return opensWhere<DebugOptions_GameOfTheDay>(from, &MetaGameBehavior::supportsGOTDPopup,
                                                 "Does not support game of the day.");
}

OptionRow dailyChallenge(OptionPage& from, int sort)
{
    return {"DailyChallenge", "Daily Challenge", sort,
            opensWhere<DebugOptions_DailyChallenge>(from, &MetaGameBehavior::DailyChallengeSupported,
                                                    "Daily Challenge Not Yet Supported")};
}

// The callback owns its title and text function, since callers may pass temporaries. The text
// isn't made here: the function itself goes to the HUD.
Press readOut(const std::string& title, std::function<std::string()> text, Panel panel)
{
    return [title, text = std::move(text), panel] {
        FBGHUDWindow::SetupHUD(title, text);
        if (panel == Panel::Hides) OptionsPanel::hide();
    };
}

// Ads and Game of the Day share sort number 4, so the number alone doesn't settle their order.
std::vector<OptionRow> navigation(OptionPage& from)
{
    return {{"General", "General", 0, opens<DebugOptions_General>(from)},
            {"PlayerCheats", "Player", 1, opens<DebugOptions_Player>(from)},
            {"DateTime", "Date & Time", 2, opens<DebugOptions_DateTime>(from)},
            {"Store", "Store", 3, opens<DebugOptions_Store>(from)},
            {"Ads", "Ads", 4, opens<DebugOptions_Ads>(from)},
            {"GameOfTheDayMenu", "Game of the Day", 4, opensGameOfTheDay(from)},
            {"GenericUIs", "UIs", 5, opens<DebugOptions_UIs>(from)}};
}

// The title serves twice, on the button and as the HUD's heading. The panel hides, as that is the
// default of readOut.
static OptionRow readOutRow(const char* name, const char* title, int sort, std::string (*text)())
{
    return {name, title, sort, readOut(title, text)};
}

OptionRow levelInfo(int sort)
{
    return readOutRow("DisplayLevelInfo", "Current Level Info", sort,
                      DebugPanelInstantiator::GetGameLevelInfo);
}

OptionRow levelTracking(int sort)
{
    return readOutRow("DisplayLevelTracking", "Current Level Tracking", sort,
                      DebugPanelInstantiator::GetGameLevelTrackingInfo);
}

OptionRow extraWordsInfo(int sort)
{
    return readOutRow("ExtraReqWordsHUD", "Extra Required Words HUD", sort,
                      DebugPanelInstantiator::GetWordsInfo);
}

OptionRow infinityModeInfo(int sort)
{
    return readOutRow("InfinityModeInfoHUD", "Infinity Mode HUD", sort,
                      DebugPanelInstantiator::GetInfinityModeInfo);
}

OptionRow loadingTimes(int sort)
{
    return readOutRow("DisplayLoadingTimes", "Loading Times", sort, DebugPanelInstantiator::GetLoadingTimes);
}

// Without a board the press does nothing.
OptionRow grantAnswer(int sort)
{
    auto grant = [] {
        if (WordRegion* board = WordRegion::instance()) board->Hack_GrantWord();
    };
    return {"GrantExtraWord", "Grant A Word", sort, grant};
}

// The flag is static, so the switch works with no board present and isn't tied to one level.
OptionRow tapToReveal(int sort)
{
    return {
        "ToggleTapToRevealSpace", "Enabled", sort,
        Turns{[] { return WordRegion::hackTapToReveal; }, [](bool on) { WordRegion::hackTapToReveal = on; }}};
}

// Named functions rather than lambdas, so that other tools can call them too, as completePuzzle on
// the events page does.
void completeLevel() { App::getBehavior().hackBehavior().Hack_CompleteLevelBehavior(); }
void completeChapter() { App::getBehavior().hackBehavior().Hack_CompleteChapterBehavior(); }
void restartLevel() { App::getBehavior().hackBehavior().Hack_RestartLevel(); }

std::vector<OptionRow> levelTools()
{
    return {{"CompleteLevel", "Complete Level", 105, completeLevel},
            {"CompleteChapter", "Complete Chapter", 106, completeChapter},
            {"RestartLevel", "Restart Level", 107, restartLevel}};
}
