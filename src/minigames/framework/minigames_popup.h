#pragma once

// The window from which minigames are started.
class MinigamesPopup {
public:
    static void Queue() {} // shows it once no other window is open
};
