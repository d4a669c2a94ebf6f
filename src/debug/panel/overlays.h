#pragma once

// What developers see over the game besides the panel: the window for texts that follow what happens
// (FBGHUDWindow), and the moved clock (FBGDateTimeDisplay). They outlive all scenes.
void addDebugOverlays();
