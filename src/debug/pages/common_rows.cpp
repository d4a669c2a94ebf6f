#include "debug/pages/common_rows.h"

#include "app/app.h"
#include "crossword/board/word_region.h"
#include "debug/debug_panel.h"
#include "debug/pages/ads.h"
#include "debug/pages/daily.h"
#include "debug/pages/general.h"
#include "debug/pages/store.h"
#include "levels/editions/game_behavior.h"
#include "presentation/windows/dressing/window_helpers.h"

namespace {
template <class Page> Press opensWhere(OptionPage& from, bool (MetaGameBehavior::*supported)(), const char* otherwise)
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

Press opensDailyChallenge(OptionPage& from)
{
    return opensWhere<DebugOptions_DailyChallenge>(from, &MetaGameBehavior::DailyChallengeSupported,
                                                   "Daily Challenge Not Yet Supported");
}

Press readOut(const std::string& title, std::function<std::string()> text, Panel panel)
{
    return [title, text = std::move(text), panel] {
        FBGHUDWindow::SetupHUD(title, text);
        if (panel == Panel::Hides) OptionsPanel::hide();
    };
}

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

OptionRow levelInfo(int sort)
{
    return {"DisplayLevelInfo", "Current Level Info", sort,
            readOut("Current Level Info", DebugPanelInstantiator::GetGameLevelInfo)};
}

OptionRow tapToReveal(int sort)
{
    return {"ToggleTapToRevealSpace", "Enabled", sort,
            Turns{[] { return WordRegion::hackTapToReveal; }, [](bool on) { WordRegion::hackTapToReveal = on; }}};
}

void completeLevel() { App::getBehavior().hackBehavior().Hack_CompleteLevelBehavior(); }
void completeChapter() { App::getBehavior().hackBehavior().Hack_CompleteChapterBehavior(); }
void restartLevel() { App::getBehavior().hackBehavior().Hack_RestartLevel(); }
