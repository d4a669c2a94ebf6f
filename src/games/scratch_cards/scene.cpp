// The scene of the scratch cards: the choice of a card, and the card on the table.
#include "games/scratch_cards/board/scratch_button.h"
#include "games/scratch_cards/board/scratcher_game_controller.h"
#include "games/scratch_cards/screens/main_screen.h"
#include "levels/lobby/one_scene.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/widgets/placement/layout_sizing.h"
#include "social/advertising/resize_for_banner_ads.h"

namespace ScratcherGame {
namespace {

void addGame(UIScreen& game)
{
    SceneObject& screen = addAreaAboveBanner(game.object());
    auto& button = screen.add<ScratchButton>();
    button.myBank = addBank(screen, ScratchCurrencyTypes::realCash);
    button.myBank->transform().place(top, {0, -56}, {380, 96});
    // The ticket lies on the winnings, and shrinks where a banner takes its room.
    SceneObject& room = addArea(screen, "Room");
    room.transform().setAnchors(bottom, top);
    // The room reaches from 384 above the bottom to 190 below the top, and is as wide as the
    // table.
    room.transform().setOffsets({-490, 384}, {490, -190});
    SceneObject& table = addArea(room, "Table", {bottom, {}, {980, 1300}});
    room.add<UGUIDimensionChangeDetector>().OnDimensionChange = [&room, &table] {
        // Negative when the room is too low. At a height of 1040, spare is -260 and the scale 1 -
        // 260 / 1300 = 0.8. At 1400 the scale stays 1 and the table moves up by 30% of the spare
        // 100.
        const float spare = room.transform().size().y - table.transform().size().y;
        table.transform().setScale(std::min(1 + spare / table.transform().size().y, 1.f));
        table.transform().setAnchoredPosition({0, std::max(spare, 0.f) * 0.3f});
    };
    button.CoinToCollectText = addWords(screen, "", 64, palette().onHills, {bottom, {0, 264}, {960, 90}});
    KitButton& scratch =
        addButton(screen, {"scratch_upper", "SCRATCH!"}, ButtonKind::Primary, {bottom, {0, 76}, {600, 160}});
    scratch.object().setName("Scratch Button");
    button.button = scratch;
    // Gets the table rather than the screen, so what is put there shrinks along with it.
    SceneObject::create("ScratcherGameController").add<ScratcherGameController>().scratchCardDisplayObj =
        table;
}

void build(OneScene& scene)
{
    // Comes before addGame, which creates the controller; the main screen therefore subscribes to
    // it in onFirstFrame.
    fillMainScreen(scene.addScreen<UIScreenMain_ScratchCard>(UIScreenController::MainScreenId));
    addGame(scene.addScreen(UIScreenController::GameScreenId));
}
// Constructed at program start, which registers `build` under this name without a call from here.
const OneSceneEntry scene{"Glintcard", build};

} // namespace
} // namespace ScratcherGame
