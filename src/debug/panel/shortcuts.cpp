/*
 * Static entry points that act on the debug panel: one adds its installer, one flips its
 * visibility, one swaps the main page for the reel cheats and pins their rows.
 */
#include "debug/panel/shortcuts.h"

#include "debug/debug_panel.h"
#include "debug/pages/empty_pages.h"
#include "debug/pages/main.h"
#include "debug/panel/options_panel.h"
#include "engine/base/log.h"

void DebugPanelShortcuts::AddDebug()
{
    if (!DebugPanelInstantiator::Instance())
        SceneObject::create("DebugPanelInstantiator (Added Manually)").add<DebugPanelInstantiator>();
}

void DebugPanelShortcuts::ShowDebugPanel()
{
    OptionsPanel::visible() ? OptionsPanel::hide() : OptionsPanel::show();
}

void DebugPanelShortcuts::ToggleAllReelCheats()
{
    // Any state but None counts as pinned, so BestOfReelCheats also goes to None here and takes
    // the clearing branch.
    const bool pin = pinnedCheats == PinnedCheats::None;
    pinnedCheats = pin ? PinnedCheats::AllReelCheats : PinnedCheats::None;
    if (pin) {
        logLine("Pinning All Reel Cheats");
        OptionsPanel::remove(DebugOptionsMain::Instance());
        OptionsPanel::add(DebugOptions_ReelCheats::Instance());
        OptionsPanel::pinGroup("Reel Results");
    } else {
        OptionsPanel::clearPins();
        OptionsPanel::remove(DebugOptions_ReelCheats::Instance());
        OptionsPanel::add(DebugOptionsMain::Instance());
    }
}
