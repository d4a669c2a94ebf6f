/*
 * These are the answers for an edition that brings no hacks of its own: they log or show that
 * nothing is there and leave the game unchanged, while the debug page falls back to the main one.
 * Callers can therefore use a hack without asking which game is running.
 */
#include "app/editions/hack_behavior.h"

#include "app/app.h"
#include "debug/debug_panel.h"
#include "debug/pages/main.h"
#include "engine/base/log.h"

std::string HackBehavior::Debug_ChapterName() { return "This edition has no chapter names"; }
void HackBehavior::ReloadGameplayLevel()
{
    logError("ReloadGameplayLevel not implemented for current game.");
}
void HackBehavior::Hack_CompleteLevelBehavior() { logError("Complete Level Hack Not Implemented"); }
void HackBehavior::Hack_CompleteChapterBehavior() { logError("Complete Chapter Hack Not Implemented"); }
void HackBehavior::Hack_RestartLevel() { logError("Restart Level Hack Not Implemented"); }
OptionPage& HackBehavior::GetGameSpecificDebugOptions() { return DebugOptionsMain::Instance(); }

void HackBehavior::SetInfinityMode(bool)
{
    DebugMessageDisplay::DisplayMessage(
        "Infinite Freeplay debug button not implemented for " + toText(App::Game()), 3);
}

// The text passed in stays as it was, so the caller's own part of it is kept.
void HackBehavior::AppendGameLevelInfo(std::string&)
{
    logWarning("trying to append game level info but no behavior has been specified for this game");
}
