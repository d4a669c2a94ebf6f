/*
 * Gives the gallery a level-cleared popup with fixed values, without playing a level.
 */
#include "debug/gallery/samples.h"
#include "games/block_puzzle/windows/level_windows.h"

static const WindowSample<Duskembly::WRFLevelClearPopup> clearedSample{
    [](Duskembly::WRFLevelClearPopup& popup) { popup.Setup(false, 3, 23, 21, 30); }};
