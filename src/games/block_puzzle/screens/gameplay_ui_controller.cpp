/*
 * Reacts to the game's events with everything around the board: level intro, tutorial steps, the
 * button that ends a stuck game, the dimming overlay and the way on after a win. InitMonoSingleton
 * subscribes, and onFirstFrame then starts the game, so the handlers are in place before Init
 * runs. Tutorial steps, intro and windows take turns through the window count: nothing is taught
 * while a window is open or queued, and each closing window prompts another look. A few flags
 * carry state between events, and the list of lifted objects records what the overlay must give
 * back.
 */
#include "games/block_puzzle/screens/gameplay_ui_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/util/plugin_extension.h"
#include "engine/base/random.h"
#include "engine/motion/fades.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/play/shape_spawner.h"
#include "games/block_puzzle/rules/data_parser.h"
#include "games/block_puzzle/rules/level_manager.h"
#include "games/block_puzzle/rules/player.h"
#include "games/block_puzzle/windows/ftux_window.h"
#include "games/block_puzzle/windows/level_windows.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window_manager.h"
#include "store/offers/out_of_coins.h"

#include <algorithm>

namespace Duskembly {

void WRFGameplayUIController::InitMonoSingleton()
{
    const auto game = GamePlay::Instance();
    game->OnStarsChanged.add(*this, &WRFGameplayUIController::OnStarsChanged);
    game->OnLevelDataInitialized.add(*this, &WRFGameplayUIController::OnLevelInitialized);
    game->OnGameOver.add(*this, &WRFGameplayUIController::OnGameOver);
    game->OnShapesChecked.add(*this, &WRFGameplayUIController::OnShapesChecked);
    // Leaving the mode asks for a lesson again, since teachSoon holds lessons back for as long as
    // powerupOut is set.
    game->OnPowerupMode.add(*this, [this](bool entered) {
        powerupOut = entered;
        if (!entered) teachSoon();
    });
    LVWindowManager::Instance()->onWindowClosed.add(*this, &WRFGameplayUIController::OnWindowClosed);
    buttonTapEnd->clicked.add(*this, &WRFGameplayUIController::OnButtonTapToEndClicked);
    WRFDataParser::Instance()->Initialize();
    // Sets the number at once; later changes count up to it over half a second.
    playerStarsText->Set(App::Player()->stars());
}

void WRFGameplayUIController::onFirstFrame()
{
    if (const auto audio = LVAudioController::Instance(); audio && audio->music)
        audio->music->Play(LVMusicController::Type::Gameplay);
    // The callback captures nothing and looks the game up when called, so it doesn't depend on
    // this controller. The level is set before the restart, which is to begin with it.
    LVFTUXManager::Instance()->SkipToLevelCallback = [](int level) {
        App::getBehavior().metaGameBehavior().setPlayerLevel(level);
        GamePlay::Instance()->Restart();
    };
    GamePlay::Instance()->Init();
}

// Outside the tutorial the intro popup goes first; while it counts as open or queued,
// CheckShowFTUX declines, and the lesson follows through OnWindowClosed. Tutorial levels have no
// popup, so their step can show right here.
void WRFGameplayUIController::OnLevelInitialized(const Level& level)
{
    if (!WrenfallowPlayer::IsFTUXGameLevels()) {
        LVWindowManager::Instance()->ShowUGUIMonolith<WRFLevelIntroPopup>();
        isIntroAnimQueued = true;
    }
    // Both flags must be set before CheckShowFTUX, because dueStep reads them for the jelly and
    // stone lessons.
    levelContainsStones = level.gridLayout.GridContainsNodeType(GridLayout::Stone);
    levelContainsJellies = level.gridLayout.GridContainsNodeType(GridLayout::Jelly);
    CheckShowFTUX(level);
    buttonTapEnd->object().setActive(false);
    BlockShapeSpawner::Instance()->makeRoomBelow(false, 0);
    // A new level starts as if shapes fit, so the first check that finds none counts as a change
    // and brings the button.
    shapesFit = true;
}

void WRFGameplayUIController::OnStarsChanged() { playerStarsText->CountUp(App::Player()->stars(), 0.5f); }

void WRFGameplayUIController::OnWindowClosed()
{
    // Waits for the last window, not just the popup, and clears the flag first so that the
    // animation plays once per level.
    if (isIntroAnimQueued && LVWindowManager::Instance()->GetActiveAndQueuedWindowCount() == 0) {
        isIntroAnimQueued = false;
        PlayLevelIntroAnimation();
    }
    teachSoon();
}

// ------------------------------------------------------------------------------------------------ tutorial

// What comes after a won level is told on the next one's board, and nothing over a power-up's piece.
void WRFGameplayUIController::teachSoon()
{
    // The conditions are tested after the delay, not before: by then the game may be gone, the
    // level won or a power-up's piece out.
    callLater(0.1f, [this] {
        const auto game = GamePlay::Instance();
        if (game && game->currentLevel && !game->currentLevel->won() && !powerupOut)
            CheckShowFTUX(*game->currentLevel);
    });
}

// Picks at most one step, in a fixed order: blocks, then power-ups, then goals. Steps already done
// are passed over, so a level with several new things teaches them one by one on later calls.
FtuxId WRFGameplayUIController::dueStep(const Level& level) const
{
    const auto open = [](FtuxId step) { return !WRFFtuxData::isDone(step); };
    if (App::Player()->level() == 0) {
        // Lessons 0 to 2 map onto consecutive ids from PLAY_LEVEL_1, so lesson 2 is the id two
        // further on; the enum must keep these three together. Any other number means no step.
        const int lesson = WRFFtuxData::PlayerFtuxLevel();
        const FtuxId step = lesson >= 0 && lesson < 3
                                ? FtuxId(static_cast<int>(FtuxId::PLAY_LEVEL_1) + lesson)
                                : FtuxId::NONE;
        return open(step) ? step : FtuxId::NONE;
    }
    const auto& econ = *WrenfallowGameEcon::Instance();
    if (levelContainsJellies && open(FtuxId::BLOCKS_JELLY)) return FtuxId::BLOCKS_JELLY;
    if (levelContainsStones && open(FtuxId::BLOCKS_STONE)) return FtuxId::BLOCKS_STONE;
    if (level.levelId == econ.PowerupBreakTutorialLevel() && open(FtuxId::POWERUP_BREAK))
        return FtuxId::POWERUP_BREAK;
    if (level.levelId == econ.PowerupFillTutorialLevel() && open(FtuxId::POWERUP_FILL))
        return FtuxId::POWERUP_FILL;
    if (level.levelId == econ.PowerupShuffleTutorialLevel() && open(FtuxId::POWERUP_SHUFFLE))
        return FtuxId::POWERUP_SHUFFLE;
    for (const Goal& goal : level.goals) {
        const FtuxId step = goal.goalType == Goal::GoalType::ClearColumns   ? FtuxId::GOAL_COLUMNS
                            : goal.goalType == Goal::GoalType::ClearRows    ? FtuxId::GOAL_ROWS
                            : goal.goalType == Goal::GoalType::RemoveBlocks ? FtuxId::GOAL_REMOVEBLOCK
                                                                            : FtuxId::NONE;
        if (open(step)) return step;
    }
    return FtuxId::NONE;
}

void WRFGameplayUIController::showStep(FtuxId step)
{
    const auto window = LVWindowManager::Instance()->ShowUGUIMonolith<FTUXDemoWindow>();
    // The window is asked for by its general type, so the step is passed on only if this edition's
    // window came back.
    if (auto* demo = dynamic_cast<WRFFTUXDemoWindow*>(window.get())) demo->ShowFTUXStep(step);
}

bool WRFGameplayUIController::CheckShowFTUX(const Level& level)
{
    if (LVWindowManager::Instance()->GetActiveAndQueuedWindowCount() > 0) return false;
    const FtuxId step = dueStep(level);
    if (step == FtuxId::NONE) return false;
    showStep(step);
    return true;
}

// Looks for the first stone that needs fewer breaks than a fresh one, which means it has been hit
// but still stands. One is enough, as the lesson is about cracked stones in general.
bool WRFGameplayUIController::CheckShowFTUXOnInputResolved(const Level& level)
{
    if (LVWindowManager::Instance()->GetActiveAndQueuedWindowCount() > 0 || !levelContainsStones ||
        WRFFtuxData::isDone(FtuxId::BLOCKS_STONE_CRACKED))
        return false;
    const GridLayout& grid = level.gridLayout;
    for (int cell = 0; cell < static_cast<int>(grid.gridData.size()); cell++) {
        if (!grid.IsFlagSetOnGridDataNode(cell, GridLayout::Stone) ||
            grid.GetBlockDataFromGridNode(cell)->breaksRequired >= Board::STONE_BLOCK_BREAK_LIMIT)
            continue;
        showStep(FtuxId::BLOCKS_STONE_CRACKED);
        return true;
    }
    return false;
}

// ------------------------------------------------------------------------------------------------- the end

void WRFGameplayUIController::OnShapesChecked(bool canFit)
{
    const auto game = GamePlay::Instance();
    CheckShowFTUXOnInputResolved(*game->currentLevel);
    SceneObject& button = buttonTapEnd->object();
    // Acts only on a change: exchange stores the new answer and hands back the old one. After
    // true, a first false shows the button and a second false returns here. Once the game is won,
    // the stored answer isn't touched.
    if (game->hasWon() || std::exchange(shapesFit, canFit) == canFit) return;
    BlockShapeSpawner::Instance()->makeRoomBelow(!canFit, 0.2f);
    // An earlier turn must not go on beside the new one, or its end could switch off a button that
    // has just come back.
    stopTweens(button);
    // Starts from the opposite state, flat when the button appears and full when it leaves, and
    // the tween turns it over from there.
    button.transform().setScale({1, canFit ? 1.f : 0.f, 1});
    button.setActive(true);
    Tween turn = scaleYTo(button, canFit ? 0 : 1, 0.2f);
    turn.ease(Ease::InOutSine);
    if (canFit) turn.onComplete([&button] { button.setActive(false); });
}

void WRFGameplayUIController::OnButtonTapToEndClicked() { GamePlay::Instance()->GameOver(false); }

void WRFGameplayUIController::OnGameOver(bool success)
{
    if (!success) {
        LVWindowManager::Instance()->ShowUGUIMonolith<WRFGameOverScreen>();
        return;
    }
    // A fully transparent overlay: nothing is dimmed, but input is blocked until leadOn closes it
    // 0.85 seconds later.
    ShowGameplayOverlay(Color{0, 0, 0, 0}, {});
    HeldCoins reward;
    if (LevelManager::Instance()->CurrentChapter().endsWith(GamePlay::Instance()->currentLevel->levelId))
        reward = holdBack(App::getGameEcon().ChapterClearedReward());
    // The lambda is mutable because it moves the held coins on to leadOn.
    callLater(0.85f, [this, reward]() mutable { leadOn(std::move(reward)); });
}

void WRFGameplayUIController::leadOn(HeldCoins reward)
{
    const auto game = GamePlay::Instance();
    const ChapterRef& chapter = LevelManager::Instance()->CurrentChapter();
    // Tutorial levels go straight on to the next one, with neither clear animation nor popup.
    if (WrenfallowPlayer::IsFTUXGameLevels() || chapter.chapterId < 1) {
        CloseGameplayOverlay();
        game->Init();
        return;
    }
    PlayLevelClearAnimation();
    CloseGameplayOverlay();
    const int level = game->currentLevel->levelId;
    const auto popup = LVWindowManager::Instance()->ShowUGUIMonolith<WRFLevelClearPopup>();
    if (!popup) return;
    popup->Setup(chapter.endsWith(level), chapter.chapterId, level, chapter.FirstLevel().levelId,
                 chapter.LastLevel().levelId);
    popup->coinAnimation->reward = std::move(reward);
}

// Only answers whether the power-up can be had; nothing is charged here. A free one counts before
// the price, and credits equal to the price are enough. On a shortfall it also opens the store, so
// call it only in answer to the player.
bool WRFGameplayUIController::CanDoPowerUp(PowerUpType type)
{
    if (GamePlay::Instance()->isOver()) return false;
    if (WRFFtuxData::IsFreePowerupAvailable(type) ||
        App::Player()->credits() >= WrenfallowGameEcon::Instance()->GetPowerupCost(type))
        return true;
    openStore(true);
    return false;
}

// ------------------------------------------------------------------------------------------------- overlay

void WRFGameplayUIController::fadeOverlay(float alpha, float seconds)
{
    overlayBackgroundTweener = fadeTo(*overlayBackground, alpha, seconds);
}

void WRFGameplayUIController::ShowGameplayOverlay(Color color, const std::vector<Ref<SceneObject>>& content)
{
    // A closing fade may still be running; finished late, it would hide the overlay just set up
    // and give its content back.
    overlayBackgroundTweener.complete();
    overlayCanvasGroup->object().setActive(true);
    overlayCanvasGroup->setAlpha(1);
    overlayCanvasGroup->blocksInput = true;
    overlayBackground->setColor(color.withAlpha(0));
    fadeOverlay(color.a, 0.25f);
    for (const Ref<SceneObject>& each : content) {
        // An object already lifted is skipped, since a second record would name the overlay as its
        // home and it could never return.
        if (std::any_of(lifted.begin(), lifted.end(), [&](auto& one) { return one.content == each; }))
            continue;
        lifted.push_back({each, each->parent(), each->siblingIndex()});
        // A lesson's own hand and bubble are placed by the lesson.
        if (each->isBelow(object()))
            each->setParent(&addStandIn(*overlayContentContainer, *each->parent()), Keep::Local);
        else
            each->setParent(overlayContentContainer.get());
    }
}

void WRFGameplayUIController::CloseGameplayOverlay(bool immediate)
{
    overlayBackgroundTweener.complete();
    if (immediate) {
        OnGameplayOverlayClosed();
        return;
    }
    fadeOverlay(0, 0.15f);
    overlayBackgroundTweener.onComplete([this] { OnGameplayOverlayClosed(); });
}

void WRFGameplayUIController::OnGameplayOverlayClosed()
{
    overlayCanvasGroup->blocksInput = false;
    overlayCanvasGroup->setAlpha(0);
    // Last in, first out: each finds the siblings among which it was counted.
    for (auto one = lifted.rbegin(); one != lifted.rend(); ++one) {
        // An object whose old parent is gone isn't moved back; it stays in the container and is
        // destroyed with the rest below.
        if (!one->content || !one->parent) continue;
        one->content->setParent(one->parent.get(),
                                one->parent->isBelow(object()) ? Keep::Local : Keep::World);
        // Two neighbours at 1 and 2 show why: with the first one lifted, the second is recorded at
        // 1 as well. Going back, the second takes 1, then the first takes 1 and pushes it to 2.
        one->content->setSiblingIndex(one->siblingIndex);
    }
    lifted.clear();
    MethodExtensionForComponentTransform::DestroyChildren(*overlayContentContainer);
    overlayCanvasGroup->object().setActive(false);
}

// ---------------------------------------------------------------------------------------------- animations

std::vector<std::vector<int>> WRFGameplayUIController::GetGridRingedPattern(const GridLayout& grid,
                                                                            int centre)
{
    // Groups cells by their steps from the centre, counted along rows and columns, so the rings
    // are diamonds. On nine columns, centre 40 gives 40 alone, then 31, 49, 39 and 41.
    const int columns = grid.columnCount, rows = grid.rowCount(), cells = columns * rows;
    const auto [cc, cr] = grid.GetColumnRowIndexFromGridIndex(centre);
    std::vector<std::vector<int>> rings;
    if (centre >= 0 && centre < cells) rings.push_back({centre});
    for (int d = 1;; d++) {
        std::vector<int> ring;
        const auto add = [&](int column, int row, int first, int last) {
            if (column >= 0 && column < columns && row >= first && row <= last)
                ring.push_back(row * columns + column);
        };
        if (centre - columns * d >= 0) ring.push_back(centre - columns * d);
        if (centre + columns * d < cells) ring.push_back(centre + columns * d);
        // The first pair covers rows down to the centre's, the second pair only those below it;
        // without that split the two cells beside the centre would come twice. Cells past the left
        // or right edge are dropped, not wrapped into the next row.
        for (int k = 0; k < d; k++) {
            add(cc - 1 - k, cr - d + 1 + k, 0, cr);
            add(cc + 1 + k, cr - d + 1 + k, 0, cr);
            add(cc - 1 - k, cr + d - 1 - k, cr + 1, rows - 1);
            add(cc + 1 + k, cr + d - 1 - k, cr + 1, rows - 1);
        }
        // The first ring with no cell on the grid ends the search.
        if (ring.empty()) return rings;
        rings.push_back(std::move(ring));
    }
}

static void playInRings(int centre, float start, void (Block::*animation)(float))
{
    const auto game = GamePlay::Instance();
    float delay = start;
    for (const auto& ring :
         WRFGameplayUIController::GetGridRingedPattern(game->currentLevel->gridLayout, centre)) {
        // A cell without an entry in the block grid is passed over, but its ring still takes its
        // share of the delay. On a 9 x 9 board, centre 40 has its corners in ring 8, which starts
        // 0.44 seconds after the centre.
        for (int cell : ring)
            if (static_cast<size_t>(cell) < game->blockGrid.size())
                ((*game->blockGrid[static_cast<size_t>(cell)]).*animation)(delay);
        delay += 0.055f;
    }
}

// Cell 40 is the middle of a 9 x 9 board: row 4, column 4.
void WRFGameplayUIController::PlayLevelIntroAnimation() { playInRings(40, 0, &Block::PlayInitialAnimation); }

void WRFGameplayUIController::PlayLevelClearAnimation()
{
    // The middle is listed three times among nine entries, so an even pick lands on it a third of
    // the time; the others are the corners and the ends of the middle row. The start of 0.25 lets
    // the overlay's fade of 0.15, begun by leadOn right after this call, finish first.
    static const std::vector<int> centres{40, 44, 36, 0, 40, 8, 72, 80, 40};
    playInRings(sharedRandom().pick(centres), 0.25f, &Block::PlayLevelClearAnimation);
}

} // namespace Duskembly
