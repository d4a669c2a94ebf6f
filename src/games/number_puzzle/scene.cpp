// The scene of the number puzzle: the choice of a difficulty, and the board.
#include "crossword/hints/hint_pieces.h"
#include "engine/draw/ambient.h"
#include "engine/draw/canvas.h"
#include "games/number_puzzle/screens/game_screen.h"
#include "games/number_puzzle/screens/main_screen.h"
#include "games/shared/screens/background_controller.h"
#include "levels/lobby/one_scene.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/screens/ui_screen_controller.h"
#include "social/advertising/resize_for_banner_ads.h"

#include <algorithm>

namespace {

// Builds the pieces at the top and hands them to the game screen, which binds the buttons and
// switches the stars on and off.
void addTopBar(SceneObject& screen, UIScreenGame_Numbrelle& game)
{
    SceneObject& bar = addHomeBar(screen);
    game.storeButton = bar.getBelow<TweenCoinsText>(true)->object().get<Button>();
    game.topUI = bar.getOrAdd<CanvasGroup>();
    game.pauseButton = addRoundButton(bar, "settings", {topLeft, {172, -50}, {}});
    Text& time = addPlate(bar, "00:00", 50, {top, {0, -150}, {230, 76}});
    game.timer = time.object().add<NumbrelleTimerText>();
    for (int i = 0; i < 3; i++) {
        // The middles stand at -70, 0 and 70. The order of adding matters, because UpdateStars
        // shows the first ones in the list, so the stars fill up from the left.
        Image& star = addPicture(bar, "picture/star", {top, {float(i - 1) * 70, -56}, {64, 64}});
        star.takesInput = false;
        game.stars.push_back(star.object());
    }
}

// The clock, the board, the numbers and the help stand equally far apart. What a tall window has beyond that
// is left free above the board, away from the fingers.
class EvenGaps : public Component {
public:
    Ref<SceneObject> board, numbers;

    void onEnable() override { onRectChanged(); }
    void onRectChanged() override
    {
        constexpr float clock = 226, frame = 1036, pad = 178, help = 242; // their heights
        // In a window 1920 high the room is 1920 - 1682 = 238, which makes three gaps of about 79.
        const float room = transform().size().y - clock - frame - pad - help;
        // At 2200 the room is 518, and a third of it, about 173, is cut to 110; the remaining 188
        // add to the free space above the board. The lower limit keeps the parts 10 apart even
        // when there is no room, at the price of an overlap with the clock.
        const float gap = std::clamp(room / 3, 10.f, 110.f);
        // Both heights are measured from the bottom edge to the middle of the piece, hence the
        // halves. With a gap of 79 the numbers stand at about 410 and the board at about 1097.
        numbers->transform().setAnchoredPosition({0, help + gap + pad / 2});
        board->transform().setAnchoredPosition({0, help + gap + pad + gap + frame / 2});
    }
};

void addBoard(SceneObject& screen, UIScreenGame_Numbrelle& game)
{
    SceneObject& parent = addArea(screen, "Board Parent", {middle, {}, {1020, 1020}});
    SceneObject& board = addArea(parent, "Board", {middle, {}, {1020, 1020}});
    Image& ground = addPicture(board, "shape/round");
    // Reaches 8 beyond the board on each side: 1020 + 16 = 1036, the frame height that EvenGaps
    // reckons with. Change the two together.
    ground.transform().fillParent(-8, -8, -8, -8);
    ground.setColor(lerp(palette().lip, palette().ink, 0.35f));
    // The ground is a child of the board like the nine boxes; without this the grid would give it
    // a place of its own and shift them.
    ground.object().add<LayoutEntry>().ignored = true;
    game.boardGround = ground;
    game.boardParent = parent;
    game.rect = board;
    game.grid = board.add<GridLayout>();
    // These are the boxes, not the cells. Their size and spacing are set by the screen, in
    // UpdateGridSizes and ResetBoard.
    game.grid->fixedColumns = 3;
    game.grid->align = middle;
    game.numberButtonGrid = addArea(screen, "Numbers", {middle, {}, {1040, 190}});
    // EvenGaps counts its heights up from the bottom edge, so both pieces have to be anchored
    // there.
    for (SceneObject* piece : {&parent, game.numberButtonGrid.get()}) piece->transform().setAnchors(bottom);
    auto& gaps = screen.add<EvenGaps>();
    gaps.board = parent;
    gaps.numbers = game.numberButtonGrid;
    auto& row = game.numberButtonGrid->add<RowLayout>();
    row.align = middle;
    row.spacing = 8;
    game.particlesParent = addFilling(screen, "Effects");
}

void addBottomBar(SceneObject& screen, UIScreenGame_Numbrelle& game)
{
    SceneObject& bar = addArea(screen, "Help", {bottom, {0, 40}, {1020, 220}});
    game.bottomUI = bar.add<CanvasGroup>();
    const auto corner = [&](const char* name, const char* icon, float x) {
        return addHintCorner(bar, name, icon, {bottom, {x, 0}, {}});
    };
    // The four corners stand 200 apart, evenly around the middle.
    const HintCorner hint = corner("Hint", "hint", -300), pick = corner("Picker Hint", "hint_picker", -100),
                     check = corner("Check", "check", 100), coins = corner("Free Coins", "video", 300);
    game.hintButton = hint.button;
    game.hintCostLabel = hint.price;
    game.pickButton = pick.button;
    game.pickCostLabel = pick.price;
    game.checkButton = check.button;
    game.checkCostLabel = check.price;
    game.freeCoinButton = coins.button;
    // This corner costs nothing, so the word takes the place of a price.
    Words("free_upper", "FREE").putOn(coins.price);
}

// Specks that drift slowly through the scene.
SceneObject& addDrift(SceneObject& screen, const char* picture, float direction)
{
    auto& specks = addArea(screen, "Drift").add<AmbientParticles>();
    specks.picture = skin(picture);
    specks.takesInput = false;
    specks.shape = Particles::Shape::Box;
    specks.box = {1080, 1920};
    specks.rate = 5;
    specks.direction = {direction - 20, direction + 20};
    specks.speed = {15, 45};
    specks.size = {10, 30};
    specks.life = {5, 8};
    specks.colors = {Color::white(), palette().glow};
    // Fades in and out again: 0 at both ends of a speck's life and 0.7 in the middle, from 2.8 *
    // 0.5 * 0.5.
    specks.alphaOverLife = [](float t) { return 2.8f * t * (1 - t); };
    // Starts switched off. OnCrossFadeComplete turns on the drift that goes with the background
    // being shown.
    specks.object().setActive(false);
    return specks.object();
}

void build(OneScene& scene)
{
    fillMainScreen(scene.addScreen<UIScreenMain_Numbrelle>(UIScreenController::MainScreenId));
    auto& game = scene.addScreen<UIScreenGame_Numbrelle>(UIScreenController::GameScreenId);
    game.bg1Particles = addDrift(game.object(), "fx/spark", 90);
    game.bg2Particles = addDrift(game.object(), "shape/circle", 270);
    SceneObject& screen = addAreaAboveBanner(game.object());
    addTopBar(screen, game);
    addBoard(screen, game);
    addBottomBar(screen, game);
    // The controller comes after the bars and the board, so the view it is given already has its
    // buttons and labels.
    SceneObject::create("NumbrelleController").add<NumbrelleController>().numbrelleView = game;
    addBackgrounds(*game.object().parent()->parent());
}
const OneSceneEntry scene{"Numbrelle", build};

} // namespace
