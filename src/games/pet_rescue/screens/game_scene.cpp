// The screen on which a level of the pet rescue game is played.
#include "app/app.h"
#include "engine/scene/scene.h"
#include "games/pet_rescue/behaviors.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/screens/board_scene.h"
#include "games/pet_rescue/screens/hint_corner.h"
#include "games/pet_rescue/screens/scene_services.h"
#include "levels/tutorial/ftux_manager.h"
#include "levels/windows/popup_buttons.h"
#include "player/player.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"
#include "presentation/windows/window_root.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/resize_for_banner_ads.h"

namespace Oakumbry {

static void addBar(SceneObject& canvas, OKBGameUIController& board)
{
    SceneObject& bar = addFilling(canvas, "Level Bar");
    addRoundButton(bar, "menu", {topLeft, {42, -50}})
        .object()
        .add<LVConnectionlessPopupButton>()
        .ConnectionlessType = LVConnectionlessType::MENU;
    board.levelText = addPlate(bar, "", 50, {top, {0, -62}, {380, 84}});
    // The board and the gameplay screen share this one text, so whatever either writes replaces
    // what the other wrote.
    bar.add<OKBGameplayScreen>().curLevelText = board.levelText;
    addCoinCounter(bar);
}

// For players who find the first levels too easy.
static void skipToLevel(int level)
{
    // The level is set and saved before the game is loaded again, so that the new scene starts
    // from the new level.
    App::Player()->setLevel(level);
    App::Player()->SoftSave();
    OakumbryController::Instance()->LoadGame(OakumbryGameMode::ChapterMode);
}

// The services come first, then the board, because the bar and the hint corners store their parts
// in it. The board fills the whole area above the banner, while bar and hints keep to a column
// within it. The window root is added last and so lies in front of everything else on the canvas.
static void buildGame()
{
    SceneObject& canvas = addStage();
    addSceneServices();
    SceneObject::create("LVFTUXManager").add<LVFTUXManager>().SkipToLevelCallback = skipToLevel;
    // The resource names must be set here, before the first frame: that is when the list loads
    // whatever names it holds, and it doesn't load again by itself.
    SceneObject::create("OKBWordList").add<OKBWordList>().generativeWordsText = wordResources();
    addQuietScenery(canvas);
    SceneObject& game = addAreaAboveBanner(canvas);
    OKBGameUIController& board = addPetBoard(game);
    SceneObject& column = addColumn(game);
    addBar(column, board);
    addHintCorners(column, board);
    OKBHackBehavior::addEditorIfAsked(game);
    addWindowRoot(canvas);
}

// Both looks share one builder, so a change to the layout reaches both scenes.
static const SceneEntry gameByDay{"OKB_Game_Skeuomorphic", 2, buildGame};
static const SceneEntry gameByNight{"OKB_Game_Neon", 2, buildGame};

// The picture is the same whichever pets ran away. The button added here leads on through
// OnContinueButtonClicked.
static void buildGameOver(SceneObject& window, OKBGameOverPopup& popup)
{
    Card card = addLastingCard(window, {"okb_game_over_upper", "NO PETS LEFT"});
    SceneObject& pets = addArea(card, "Pet", {middle, {}, {300, 260}});
    Image& sad = addArea(pets, "Picture", {middle, {}, {250, 250}}).add<Image>();
    sad.setPicture(portraitOf(OakumbryType::Golden));
    addParagraph(card, {"okb_game_over_text",
                        "They ran away this time. Bring them down before they lose their patience!"});
    addButton(card, {"try_again_upper", "TRY AGAIN"})
        .clicked.add(popup, &OKBGameOverPopup::OnContinueButtonClicked);
}
static const WindowTemplate<OKBGameOverPopup> gameOver{buildGameOver, [](OKBGameOverPopup&) {}};

} // namespace Oakumbry
