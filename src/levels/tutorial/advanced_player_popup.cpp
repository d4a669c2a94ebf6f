#include "levels/tutorial/advanced_player_popup.h"

#include "app/app.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/player.h"
#include "presentation/windows/window_template.h"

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

static void build(SceneObject& window, LVAdvancedPlayerPopup& popup)
{
    Card card = addCard(window, {"advanced_player_upper", "TOO EASY?"});
    popup.CloseBtn = card.close;
    addPicture(card, "picture/crown", {middle, {}, {230, 230}});
    addParagraph(card, {"advanced_player_explanation", "These levels seem easy for you! Would you like to go on with harder ones?"}, 50);
    popup.SkipBtn = addButton(card, {"advanced_player_skip_upper", "SKIP AHEAD"});
    popup.DeclineBtn = addButton(card, {"no_thanks_upper", "NO THANKS"}, ButtonKind::Secondary);
}
static const WindowTemplate<LVAdvancedPlayerPopup> offer{build, [](LVAdvancedPlayerPopup&) {}};
