#include "levels/tutorial/advanced_player_popup.h"

#include "app/app.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/player.h"
#include "presentation/windows/window.h"

void LVAdvancedPlayerPopup::onFirstFrame()
{
    CloseBtn->clicked.add(*this, &LVAdvancedPlayerPopup::Close);
    DeclineBtn->clicked.add(*this, &LVAdvancedPlayerPopup::Close);
    SkipBtn->clicked.add(*this, &LVAdvancedPlayerPopup::SkipLevels);
}

void LVAdvancedPlayerPopup::Close()
{
    FBGWindow::CloseWindow(object());
}

void LVAdvancedPlayerPopup::SkipLevels()
{
    SkipBtn->setEnabled(false);
    auto tutorial = LVFTUXManager::Instance();
    const int level = tutorial->AdvancedPlayerLevelSkip();
    App::Player()->Properties().AdvancedSkipLevel = level;
    App::Player()->Properties().Save(true);
    tutorial->SkipToLevel(level);
    Close();
}
