// The scene of the crossword fill-in game: the menu, the choice of levels, the grid with the answers below
// it.
#include "crossword/hints/hint_pieces.h"
#include "debug/tools/crossword_tool.h"
#include "engine/draw/particles.h"
#include "engine/drive/driver.h"
#include "games/crossword_fill/screens/bottom_panel.h"
#include "games/crossword_fill/screens/game_screen.h"
#include "games/crossword_fill/screens/main_screen.h"
#include "games/shared/screens/background_controller.h"
#include "levels/content/lv_resources.h"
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

// Sends words home that stand in another one's slot, then drags each answer to its own.
class FillInMoves : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override
    {
        const auto controller = HalvorineController::Instance();
        const auto& popup = *object().get<UIScreenGame_Halvorine>()->completePopup;
        if (popup.isShowing) return {};
        if (controller->GameState() != HalvorineController::CrossraveVuvuState::Playable) return {};
        const Grid& grid = *controller->XwordGrid;
        for (const auto& field : grid.existingFields)
            if (!field->cells.empty() && field->FilledWithValidAnswer() &&
                field->filledWord != field->secretIdealAnswer)
                return {"tap " + pointOn(freeCell(*field).object())};
        for (const auto& answer : grid.answerControl->instantiatedAnswers) { // in the tutorial's order
            const Halvorine::Field* field = grid.GetField(answer->word);
            if (answer->object().active() && field && !field->cells.empty() && !field->IsFilled())
                return {"swipe " + pointOn(answer->object()) + " " + pointOn(freeCell(*field).object())};
        }
        return {};
    }

private:
    // One that belongs to no other slot: there is no doubt which word is meant.
    static const Cell& freeCell(const Halvorine::Field& field)
    {
        for (Square* cell : field.cells)
            if (cell->Owners.size() == 1) return static_cast<const Cell&>(*cell);
        return static_cast<const Cell&>(*field.cells.front());
    }
};

void addTopBar(SceneObject& screen, UIScreenGame_Halvorine& game)
{
    SceneObject& bar = addHomeBar(screen);
    game.topBarCanvasGroup = bar.getOrAdd<CanvasGroup>();
    game.levelNameText = addPlate(bar, "", 46, {top, {0, -62}, {380, 84}});
}

Grid& addBoard(SceneObject& screen)
{
    SceneObject& board = addFilling(addColumn(screen), "Board");
    board.transform().fillParent(20, 170, 20, 256);
    auto& column = board.add<ColumnLayout>();
    column.sizeChildren = column.fillAcross = column.spread = true;
    SceneObject& area = board.add("Grid");
    auto& room = area.add<LayoutEntry>();
    room.preferred = {0, 0};
    room.flexible = {1, 1};
    SceneObject& list = board.add("Answers");

    auto& answers = board.add<AnswerControl>();
    auto& grid = area.add<Grid>();
    grid.layoutElement = area;
    grid.cellsParent = addFilling(area, "Cells");
    grid.cellsParent->add<GridLayout>().align = middle;
    grid.heightMargin = 24;
    grid.answerControl = answers;
    answers.gridReference = grid;

    list.add<Image>().takesInput = false;
    answers.answerGrid = list.add<GridLayout>();
    answers.answerGrid->align = middle;
    answers.answerGrid->padding = {26, 34, 26, 34};
    answers.answerGrid->spacing = {64, 22};
    answers.answersParent = list;
    answers.answeringParent = addFilling(screen, "Answer in Hand");
    answers.chipsParent = addFilling(screen, "Letters");
    return grid;
}

void addBottomBar(SceneObject& screen, UIScreenGame_Halvorine& game)
{
    SceneObject& bar = addArea(screen, "Bottom Bar", {bottom, {0, 24}, {1080, 220}});
    game.bottomBarCanvasGroup = bar.add<CanvasGroup>();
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
    sells.storeButton =
        game.topBarCanvasGroup->object().getBelow<TweenCoinsText>(true)->object().get<Button>();
}

void fillGameScreen(UIScreenGame_Halvorine& game)
{
    SceneObject& screen = addAreaAboveBanner(game.object());
    addTopBar(screen, game);
    Grid& grid = addBoard(screen);
    game.grid = grid;
    SceneObject::create("HalvorineController").add<HalvorineController>().XwordGrid = grid;
    for (const Ref<SceneObject>& part : {grid.answerControl->answersParent, grid.answerControl->chipsParent})
        game.answerCanvasGroups.emplace_back(part->getOrAdd<CanvasGroup>());
    game.answerGroupBackground = grid.answerControl->answersParent->get<Image>();
    for (const char* name : {"answers/stars", "answers/rings", "answers/hexagons", "answers/tiles"})
        game.backgroundList.emplace_back(LVResources::Load<Picture>(name));
    addBottomBar(screen, game);
    game.bottomFadeDuration = 0.6f;
    game.answerGroupFadeDuration = 0.4f;
    Text& loading =
        addPlate(screen, {"preparing_level", "Preparing the level…"}, 46, {middle, {0, 160}, {640, 110}});
    game.loadingObject = loading.object().parent();
    game.loadingObject->setActive(false);
    game.wordTextMessage = addWordTextMessage(screen, {bottom, {0, 64}, {640, 136}}); // between the buttons
    game.completePopup = addLevelCompletePopup(screen);
    game.completePopup->fadeDuration = 0.4f;
    game.completePopup->progressAnimationDuration = 0.6f;
    game.confetti = addConfetti(screen);
    game.confetti->playsAtCreation = false;
    game.object().add<FillInMoves>();
}

// For those who make levels: lets them play a layout where they look at it.
void playLayout(const CrosswordGeneratorDisplay::Game& game)
{
    SceneObject& canvas = findObject<CrosswordGeneratorDisplay>()->object();
    if (auto* before = canvas.child("Game")) before->destroy();
    SceneObject& screen = addFilling(canvas, "Game");
    screen.transform().fillParent(0, 300, 0, 0); // below the tool's buttons
    screen.add<Image>().setColor(palette().plate);
    Grid& grid = addBoard(screen);
    grid.answerControl->answersParent->get<Image>()->setPicture(LVResources::Load<Picture>("answers/tiles"));
    layOutNow(screen);
    std::vector<std::shared_ptr<Halvorine::Field>> slots;
    for (size_t i = 0; i < game.words.size(); i++)
        slots.push_back(std::make_shared<Halvorine::Field>(game.places[i].x, game.places[i].y,
                                                           Direction(game.places[i].dir),
                                                           int(game.words[i].size()), game.words[i]));
    grid.Generate(game.words, slots, game.width, game.height, game.extraWords);
}

void build(OneScene& scene)
{
    CrosswordGeneratorDisplay::makeGame = playLayout;
    SceneObject::create("LVFTUXManager").add<LVFTUXManager>();
    fillMainScreen(scene.addScreen<UIScreenMain_Halvorine>(UIScreenController::MainScreenId));
    auto& game = scene.addScreen<UIScreenGame_Halvorine>(UIScreenController::GameScreenId);
    fillGameScreen(game);
    fillChooseLevelScreen(
        scene.addScreen<UIScreenChooseLevel_Halvorine>(UIScreenController::ChooseLevelScreenId));
    addBackgrounds(*game.object().parent()->parent()).object().add<HVRAnimationToggle>();
}
const OneSceneEntry scene{"Halvorine", build};

} // namespace
