/*
 * Builds the screens of the game in code and connects their parts. build creates the main, game
 * and level selection screens and the backgrounds; fillGameScreen assembles the game screen from
 * bars, board, messages and popup. The order matters, because later steps look up what earlier
 * ones have made: the bottom bar searches the top bar for the coins, and the fading groups need
 * the finished board. The references stored in the screen, grid and answer objects are what their
 * code works with later.
 */
#include "games/crossword_fill/scene.h"

// it.
#include "app/lv_resources.h"
#include "crossword/hints/hint_pieces.h"
#include "engine/draw/particles.h"
#include "games/crossword_fill/screens/bottom_panel.h"
#include "games/crossword_fill/screens/game_screen.h"
#include "games/crossword_fill/screens/main_screen.h"
#include "games/shared/screens/background_controller.h"
#include "levels/lobby/one_scene.h"
#include "levels/tutorial/ftux_manager.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/stage.h"
#include "presentation/screens/ui_screen_controller.h"
#include "social/advertising/ads.h"
#include "social/advertising/resize_for_banner_ads.h"

using namespace Halvorine;

namespace {

void addTopBar(SceneObject& screen, UIScreenGame_Halvorine& game)
{
    SceneObject& bar = addHomeBar(screen);
    // Kept for fading, and also the way by which addBottomBar finds the coin display.
    game.topBarCanvasGroup = bar.getOrAdd<CanvasGroup>();
    game.levelNameText = addPlate(bar, "", 46, {top, {0, -62}, {380, 84}});
}

void addBottomBar(SceneObject& screen, UIScreenGame_Halvorine& game)
{
    SceneObject& bar = addArea(screen, "Bottom Bar", {bottom, {0, 24}, {1080, 220}});
    game.bottomBarCanvasGroup = bar.add<CanvasGroup>();
    // Starts out invisible and has to be faded in.
    game.bottomBarCanvasGroup->setAlpha(0);
    auto& panel = bar.add<HVRGameBottomPanel>();
    panel.paddingLeft = panel.paddingRight = 106;
    addRoundButton(addArea(bar, "Reset"), "undo", {middle, {0, hintButtonRise}, {}})
        .object()
        .add<HalvorineResetButton>();
    const HintCorner hint = addHintCorner(bar, "Hint", "hint", {middle, {}, {}});
    AdsUIController::Instance()->HintButtonGroup = hint.button.object(); // to which new players are pointed
    auto& sells = hint.button.object().add<ShowWordHint_Halvorine>();
    sells.hintPriceText = hint.price;
    // Takes the button that sits on the same object as the coin display in the top bar, so
    // addTopBar must have run before.
    sells.storeButton =
        game.topBarCanvasGroup->object().getBelow<TweenCoinsText>(true)->object().get<Button>();
}

void fillGameScreen(UIScreenGame_Halvorine& game)
{
    SceneObject& screen = addAreaAboveBanner(game.object());
    addTopBar(screen, game);
    Grid& grid = addBoard(screen);
    game.grid = grid;
    // The controller gets an object of its own, apart from the screen, and its grid at once: it
    // uses XwordGrid without checking it, for example in ResetLevel.
    SceneObject::create("HalvorineController").add<HalvorineController>().XwordGrid = grid;
    // Answers and loose letters hang under different parents, so each needs a group for both to
    // fade together.
    for (const Ref<SceneObject>& part : {grid.answerControl->answersParent, grid.answerControl->chipsParent})
        game.answerCanvasGroups.emplace_back(part->getOrAdd<CanvasGroup>());
    // The image exists because addBoard puts one on the list of answers.
    game.answerGroupBackground = grid.answerControl->answersParent->get<Image>();
    for (const char* name : {"answers/stars", "answers/rings", "answers/hexagons", "answers/tiles"})
        game.backgroundList.emplace_back(LVResources::Load<Picture>(name));
    addBottomBar(screen, game);
    game.bottomFadeDuration = 0.6f;
    game.answerGroupFadeDuration = 0.4f;
    Text& loading =
        addPlate(screen, {"preparing_level", "Preparing the level…"}, 46, {middle, {0, 160}, {640, 110}});
    // The parent of the text is switched, so that the plate disappears along with its words. It
    // stays hidden until a level is being prepared.
    game.loadingObject = loading.object().parent();
    game.loadingObject->setActive(false);
    game.wordTextMessage = addWordTextMessage(screen, {bottom, {0, 64}, {640, 136}}); // between the buttons
    game.completePopup = addLevelCompletePopup(screen);
    game.completePopup->fadeDuration = 0.4f;
    game.completePopup->progressAnimationDuration = 0.6f;
    game.confetti = addConfetti(screen);
    // Otherwise the confetti would already fly when the screen is built instead of when a level is
    // solved.
    game.confetti->playsAtCreation = false;
}

void build(OneScene& scene)
{
    SceneObject::create("LVFTUXManager").add<LVFTUXManager>();
    fillMainScreen(scene.addScreen<UIScreenMain_Halvorine>(UIScreenController::MainScreenId));
    auto& game = scene.addScreen<UIScreenGame_Halvorine>(UIScreenController::GameScreenId);
    fillGameScreen(game);
    fillChooseLevelScreen(
        scene.addScreen<UIScreenChooseLevel_Halvorine>(UIScreenController::ChooseLevelScreenId));
    // The backgrounds are attached two levels above the game screen, outside of it, so they don't
    // depend on that screen being shown.
    addBackgrounds(*game.object().parent()->parent()).object().add<HVRAnimationToggle>();
}
// Constructed at program start like other objects of namespace scope; it ties the name to the
// function that builds the scene.
const OneSceneEntry scene{"Halvorine", build};

} // namespace

Grid& Halvorine::addBoard(SceneObject& screen)
{
    SceneObject& board = addFilling(addColumn(screen), "Board");
    board.transform().fillParent(20, 170, 20, 256);
    auto& column = board.add<ColumnLayout>();
    column.sizeChildren = column.fillAcross = column.spread = true;
    SceneObject& area = board.add("Grid");
    auto& room = area.add<LayoutEntry>();
    // Asking for no space of its own but taking whatever is free, the grid gets the height that
    // the answers leave over. A longer list of answers thus makes the grid smaller.
    room.preferred = {0, 0};
    room.flexible = {1, 1};
    SceneObject& list = board.add("Answers");

    // Both components are created before either is set up, because each keeps a reference to the
    // other.
    auto& answers = board.add<AnswerControl>();
    auto& grid = area.add<Grid>();
    grid.layoutElement = area;
    grid.cellsParent = addFilling(area, "Cells");
    grid.cellsParent->add<GridLayout>().align = middle;
    grid.heightMargin = 24;
    grid.answerControl = answers;
    answers.gridReference = grid;

    // The picture behind the answers is decoration and must not catch touches.
    list.add<Image>().takesInput = false;
    answers.answerGrid = list.add<GridLayout>();
    answers.answerGrid->align = middle;
    answers.answerGrid->padding = {26, 34, 26, 34};
    answers.answerGrid->spacing = {64, 22};
    answers.answersParent = list;
    // This parent and the one for the letters belong to the screen and not to the board, so the
    // column layout doesn't arrange them and their contents can move freely between grid and list.
    answers.answeringParent = addFilling(screen, "Answer in Hand");
    answers.chipsParent = addFilling(screen, "Letters");
    return grid;
}
