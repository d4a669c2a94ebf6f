/*
 * Fills the leagues page with a button that contributes 100 points for the current game and a row
 * that reads the page's description text.
 */
#include "debug/pages/features/leagues.h"

#include "app/app.h"
#include "leagues/leagues_manager.h"

DebugOptions_Leagues::DebugOptions_Leagues()
{
    addBackToMain("Leagues Hacks");
    auto contribute = [] { LeaguesManager::ContributePointsFromWinnings(100, toText(App::Game()), false); };
    add("Test Hacks", {{"ContributePoints", "Contribute Some Points", 10, contribute}});
    add("Chat Hacks", {{"SpamDesc", "Chat Spam Progress", 11, Shows{[this] { return spamDescription; }}}});
}
