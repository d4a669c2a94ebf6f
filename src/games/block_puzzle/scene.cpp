// The lobby and the game of the block puzzle.
#include "engine/scene/scene.h"
#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "app/start/manager_loader.h"
#include "engine/ui/layout.h"
#include "games/block_puzzle/play/board_generator.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/play/powerups.h"
#include "games/block_puzzle/play/progress_manager.h"
#include "games/block_puzzle/play/shape_spawner.h"
#include "games/block_puzzle/screens/gameplay_ui_controller.h"
#include "games/block_puzzle/screens/goal_display.h"
#include "games/block_puzzle/screens/lives.h"
#include "games/block_puzzle/screens/picker_button.h"
#include "levels/lobby/launch_scene_manager.h"
#include "levels/lobby/lobby.h"
#include "levels/tutorial/ftux_manager.h"
#include "levels/windows/popup_buttons.h"
#include "levels/windows/stars_button.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/side_button.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/localized_labels.h"
#include "presentation/windows/window_root.h"
#include "social/advertising/resize_for_banner_ads.h"

#include <algorithm>

namespace Duskembly {

// The lobby uses it for the settings and the game for its menu, so both buttons sit at the same
// place in the corner.
static void addWindowButton(SceneObject& canvas, const char* icon, LVConnectionlessType window)
{
    SceneObject& button = addRoundButton(canvas, icon, {topLeft, {42, -50}, {}}).object();
    button.add<LVConnectionlessPopupButton>().ConnectionlessType = window;
    keepToColumn(button);
}

// --------------------------------------------------------------------------------------------------- lobby

static void buildLobby()
{
    SceneObject::create("LaunchSceneManager").add<LVLaunchSceneManager>();
    SceneObject::create("GameProgressManager").add<GameProgressManager>();
    // The managers and the audio are added here and not in buildGame; the game's controller starts
    // its music only if it finds an audio controller.
    addManagers();
    addAudio();
    SceneObject& canvas = addStage();
    addScenery(canvas);
    NameTiles::addTo(canvas, App::Configuration()->appConfig->gameName);
    LivesDisplayUI::addTo(canvas, middle, {0, -20});
    KitButton& play =
        addButton(canvas, {"play_upper", "PLAY"}, ButtonKind::Primary, {middle, {0, -235}, {580, 172}});
    play.label->setFontSize(80);
    play.object().add<WRFGotoSceneButton>().sceneIndex = SceneType::Game;
    addLevelPlate(canvas);
    addWindowButton(canvas, "settings", LVConnectionlessType::SETTINGS);
    addCoinCounter(canvas);
    addLobbyEntries(canvas);
    addWindowRoot(canvas);
}

// ---------------------------------------------------------------------------------------------------- game

static constexpr float boardSize = 1044;

// The game needs the screen's whole height. Where the banner takes some of it, everything shrinks alike.
// Where there is more, most of that stays free above it, and the shapes stay near the fingers.
class FitsItsRoom : public Component {
public:
    void onCreate() override { fit(); }
    void onFrame() override { fit(); }

private:
    // Lays the area out for a height of 1920 and scales it to the room. A room of 1080 x 1728
    // gives scale 0.9 and a size of 1200 x 1920, which covers the room exactly once scaled. A room
    // of 1080 x 2120 keeps scale 1: of the 200 to spare, 140 are taken off the height and the area
    // moves down by 70, so all 140 lie above it. Below a height of 960 the scale stays at 0.5.
    void fit()
    {
        const Vec2 room = object().parent()->transform().size();
        const float scale = std::clamp(room.y / 1920, 0.5f, 1.f);
        const float spare = std::max(room.y - 1920, 0.f) * 0.7f;
        const Vec2 size = room / scale - Vec2{0, spare};
        if (transform().size() == size) return;
        transform().setSize(size);
        transform().setAnchoredPosition({0, -spare / 2});
        transform().setScale(scale);
    }
};

static GameBoardGenerator& addBoard(SceneObject& area)
{
    // The board reaches from -414 to 630 around the area's middle. The goals above and the shapes
    // below are placed by the same numbers, so moving or resizing it means moving them too.
    SceneObject& root = addArea(area, "Board", {middle, {0, 108}, {boardSize, boardSize}});
    auto& board = root.add<GameBoardGenerator>();
    // Cells lie edge to edge, so that a block is never over none; their pictures leave the gap.
    board.gridSpacing = 0;
    board.gridPadding = {12, 12, 12, 12};
    board.gridBgPadding = {10, 10};
    board.BoardContent = addFilling(root, "Board Content");
    board.gridBackgroundImage =
        addPicture(*board.BoardContent, "block/board", {middle, {}, {boardSize, boardSize}});
    board.gridBackgroundImage->takesInput = false;
    board.blocksContainer = addFilling(*board.BoardContent, "Blocks");
    board.blockColorB = Color::white().withAlpha(0.7f);
    auto& sparks = addArea(*board.BoardContent, "Sparks").add<Particles>();
    sparks.picture = skin("fx/dot");
    // No steady stream: the particles are set up here, and the board gets a reference to them.
    sparks.rate = 0;
    sparks.takesInput = false;
    sparks.life = {0.35f, 0.7f};
    sparks.speed = {120, 420};
    sparks.size = {10, 24};
    sparks.gravity = {0, -700};
    sparks.sizeOverLife = [](float age) { return 1 - age; };
    board.sparks = sparks;
    return board;
}

static void addSlots(SceneObject& area)
{
    // The scene is made of blocks too: beside the shapes it would mislead.
    Image& ground = addFilling(area, "Ground").add<Image>();
    ground.setColor(palette().hills.back().withAlpha(0.94f));
    ground.takesInput = false;
    // Anchored to the lower half, the ground ends 420 below the middle, just under the board's
    // lower edge at -414 and just over the top of the shapes at -427. The 300 on the other sides
    // carry it past the area's edges, where a narrower area would show a seam.
    ground.transform().setAnchors({0, 0}, {1, 0.5f});
    ground.transform().setOffsets({-300, -300}, {300, -420});
    SceneObject& root = addArea(area, "Shapes", {middle, {0, -572}, {1044, 290}});
    auto& spawner = root.add<BlockShapeSpawner>();
    for (float x : {-348.f, 0.f, 348.f})
        addPicture(root, "block/board", {middle, {x, 0}, {336, 290}}).takesInput = false;
    // Each slot gets a third of the width of 1044, which is 348; slot 0 is centred at -348, slot 1
    // at 0 and slot 2 at 348, on the pictures added above. The index becomes a float before the
    // subtraction, since an unsigned 0 - 1 would wrap around.
    for (size_t i = 0; i < spawner.ShapeContainers.size(); i++)
        spawner.ShapeContainers[i] = addArea(root, "Slot " + toText(i + 1),
                                             {middle, {(static_cast<float>(i) - 1) * 348, 0}, {330, 280}});
}

// Hands the price label back through the last parameter, because the component that keeps it is
// added by the caller and isn't the same for all power-ups.
static KitButton& addPowerup(SceneObject& row, const char* name, const char* icon, float x, Text*& price)
{
    KitButton& button = addRoundButton(row, icon, {middle, {x, 0}, {hintButtonSize, hintButtonSize}}, true);
    button.object().setName(name);
    price = &addCaption(button.object(), "");
    price->setFontSize(34);
    markAsPrice(*price);
    return button;
}

static void addPowerups(SceneObject& area, WRFGameplayUIController& screen)
{
    SceneObject& row = addArea(area, "Power-ups", {bottom, {0, 90}, {900, 130}});
    // Reused for all three buttons: each call of addPowerup overwrites it, so a component must
    // take its label before the next button is made.
    Text* price = nullptr;
    for (const PowerUpType type : {PowerUpType::Break, PowerUpType::Fill}) {
        const bool breaks = type == PowerUpType::Break;
        KitButton& made = addPowerup(row, breaks ? "Break" : "Fill", breaks ? "hammer" : "fill",
                                     breaks ? -280.f : 0.f, price);
        auto& powerup = made.object().add<WRFPowerupShapeButton>();
        powerup.powerupType = type;
        powerup.myButton = made;
        powerup.priceLabel = price;
        (breaks ? screen.buttonPowerupBreak : screen.buttonPowerupFill) = made;
    }
    // Shuffle has a component of its own and no power-up type to set, so it stays outside the
    // loop.
    KitButton& shuffle = addPowerup(row, "Shuffle", "refresh", 280, price);
    auto& powerup = shuffle.object().add<WRFShuffleButton>();
    powerup.myButton = shuffle;
    powerup.priceLabel = price;
    screen.buttonPowerupShuffle = shuffle;
}

static void addOverlay(SceneObject& area, WRFGameplayUIController& screen)
{
    // The shade is added before the content container, so that what the controller lifts into the
    // container lies over the shade and not under it.
    SceneObject& overlay = addFilling(area, "Overlay");
    screen.overlayCanvasGroup = overlay.add<CanvasGroup>();
    Image& shade = addFilling(overlay, "Shade").add<Image>();
    // Negative margins carry the shade beyond the play area, which can be smaller than the screen
    // when room is left above it.
    shade.transform().fillParent(-400, -4000, -400, -400);
    screen.overlayBackground = shade;
    screen.overlayContentContainer = addFilling(overlay, "Content");
    screen.defaultOverlayBgColor = Color::fromHex("#0D0820").withAlpha(0.68f);
    // Stays inactive until ShowGameplayOverlay wakes it; OnGameplayOverlayClosed puts it back to
    // this state.
    overlay.setActive(false);
}

// Builds the tree first and fills in the controller's references on the way. The controller's
// InitMonoSingleton uses the stars text and the tap-to-end button without checking them, so it
// must not run before both are set here.
static void buildGame()
{
    SceneObject::create("LVFTUXManager").add<LVFTUXManager>();
    SceneObject::create("GameProgressManager").add<GameProgressManager>();
    SceneObject& canvas = addStage();
    addQuietScenery(canvas);
    addWindowButton(canvas, "menu", LVConnectionlessType::MENU);
    addCoinCounter(canvas);

    SceneObject& room = addAreaAboveBanner(canvas);
    Text& stars = addPlate(room, "", 44, {top, {0, -60}, {250, 88}});
    SceneObject& area = room.add("Play Area");
    area.add<FitsItsRoom>();
    // GamePlay has to exist for the controller, which subscribes to its events as it is set up.
    area.add<GamePlay>();
    auto& screen = area.add<WRFGameplayUIController>();
    // The left margin of 84 keeps the number clear of the star, which is 84 wide and sits at the
    // left edge.
    stars.transform().fillParent(84, 4, 24, 4);
    addPicture(*stars.object().parent(), "picture/star", {leftEdge, {4, 0}, {84, 84}}).takesInput = false;
    explainStarsByClick(*stars.object().parent());
    screen.playerStarsText = stars.object().add<TweenCoinsText>();
    screen.playerStarsText->coinText = stars;
    screen.playerStarsText->disableAfterTween = false;

    // The row's lower edge is at 647, which leaves 17 above the board's upper edge at 630.
    auto& goals = addArea(area, "Goals", {middle, {0, 722}, {1000, 150}}).add<GoalDisplayUI>();
    goals.displayContainer = goals.object();
    auto& layout = goals.object().add<RowLayout>();
    layout.align = middle;
    layout.spacing = 24;

    addBoard(area);
    addSlots(area);
    addPowerups(area, screen);
    // It spans -717 to -631 and so covers the lowest part of the shapes' area, which also ends at
    // -717. That is why the controller has the spawner make room below whenever it shows this
    // button.
    KitButton& end = addButton(area, {"tap_to_end_upper", "TAP TO END"}, ButtonKind::Danger,
                               {middle, {0, -674}, {520, 86}});
    end.object().setActive(false);
    screen.buttonTapEnd = end;
    DSKPickerButton::addTo(area);
    // Added after everything else in the area, so that the shade covers the board, the shapes and
    // the buttons; the windows come later still and stay above it.
    addOverlay(area, screen);
    addWindowRoot(canvas);
}

// The theme that is worn may stand behind a scene's name; both are built of the same pieces.
static const SceneEntry lobby[] = {{"Ambershoal_Main", 1, buildLobby},
                                   {"Ambershoal_Main_Skeuomorphic", 1, buildLobby},
                                   {"Ambershoal_Main_Neon", 1, buildLobby}};
static const SceneEntry game[] = {{"Ambershoal_Game", 2, buildGame},
                                  {"Ambershoal_Game_Skeuomorphic", 2, buildGame},
                                  {"Ambershoal_Game_Neon", 2, buildGame}};

} // namespace Duskembly
