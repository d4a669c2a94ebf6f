/*
 * Guides a new player through the first swaps with a frame over a tile and a hand that drags to
 * another. onEnable picks the starting state from the player's level; Progress carries out the
 * step for that state and raises it by one, and a found word calls Progress again after a pause.
 * State 0 is the swap of level 1, states 3 and 4 are the two swaps of level 2, and the rest close
 * the window.
 */
#include "games/row_builder/windows/demo_window.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "crossword/main_controller.h"
#include "engine/motion/fades.h"
#include "games/row_builder/board/board_pieces.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "games/row_builder/play/game_mode.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/player.h"
#include "presentation/kit/tutorial.h"
#include "presentation/screens/game_screen_window.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window_template.h"

static CRHGameUIController& board() { return *CRHGameUIController::Instance(); }

void CobblerushFTUXDemoWindow::onCreate()
{
    CRHGameDataController::Instance()->OnWordFound.add(*this, &CobblerushFTUXDemoWindow::ProgressSoon);
    CRHGameMode::OnLevelStateChanged.add(*this, [this](CRHGameMode::LevelState state) {
        if (state == CRHGameMode::LevelState::Generating) CloseWindow(); // another level
    });
    // A new size moves the tiles, so the drag has to start again between their new positions. With
    // the hand hidden there is no drag to renew.
    afterResize(object(), [this] {
        if (handCursor->object().active()) AnimateCursor();
    });
}

void CobblerushFTUXDemoWindow::onEnable()
{
    const int level = App::getBehavior().metaGameBehavior().PlayerLevel();
    // Without a running tutorial, or above level 2, the state is 5 and Progress closes the window.
    // Level 2 starts at 3, lower levels at 0.
    state = !LVFTUXManager::IsShowing() || level > 2 ? 5 : level == 2 ? 3 : 0;
    progressing = startRoutine(Progress());
}

// Hides the hand at once, then moves on after half a second. A second word within that time
// replaces the waiting call, so the state rises by one and the second step of level 2 is not
// passed over.
void CobblerushFTUXDemoWindow::ProgressSoon()
{
    stopTweens(*handCursor);
    stopTweens(handCursor->object());
    handCursor->object().setActive(false);
    cancelCalls(); // one swap may complete two words
    callLater(0.5f, [this] {
        // The earlier run may still be waiting for the rows. Left alone, it would show its step as
        // well and raise the state a second time.
        stopRoutine(progressing);
        progressing = startRoutine(Progress());
    });
}

Routine CobblerushFTUXDemoWindow::Progress()
{
    // A finished level overrides the planned step, and state 5 leads to close.
    if (const auto* crossword = MainController::instance(); crossword && crossword->IsLevelComplete())
        state = 5;
    co_await endOfFrame();
    const auto tutorial = LVFTUXManager::Instance();
    SkipTutorialBtn->setActive(state <= 4 && tutorial && tutorial->DisplaySkipTutorial() &&
                               App::Player()->level() >= tutorial->DisplayTutorialSkipLevel());
    if (state == 0 || state == 3) {
        // The steps point into rows 0 and 1, so the loop below waits until both exist.
        background->object().setActive(true);
        while (board().getRows().size() < 2) co_await endOfFrame();
        co_await seconds(0.5f); // the rows are still arriving
        showFirstStep(state == 0 ? 0 : 1);
    } else if (state == 4) {
        showSecondStep();
    } else {
        close();
    }
    // Raised after the step, so the next word finds the next one: 0 goes to 1, which closes, while
    // 3 goes to 4 and then to 5.
    state++;
}

// Both levels open with the same move, from the first tile of the upper row to the second of the
// lower. In level 1 it trades the O for the B, in level 2 the U for the W.
void CobblerushFTUXDemoWindow::showFirstStep(size_t i)
{
    PlaceMask(board().GetTileSlot(0, 0), masks[i]->object());
    PlaceMask(board().GetTileSlot(1, 1), *endPoints[i]);
    masks[i]->object().setActive(true);
    opacityTo(*background, 0.7f, 0.2f);
    opacityTo(*masks[i], 1, 0.2f);
    start = startPoints[i];
    end = endPoints[i];
    AnimateCursor();
}

void CobblerushFTUXDemoWindow::showSecondStep()
{
    // The old frame has to fade out before it is switched off, so the new one appears in the
    // callback.
    opacityTo(*masks[1], 0, 0.1f).onComplete([this] {
        masks[1]->object().setActive(false);
        masks[2]->object().setActive(true);
        opacityTo(*masks[2], 1, 0.2f);
    });
    PlaceMask(board().GetTileSlot(1, 0), masks[2]->object());
    start = startPoints[2];
    // This end point is the same object as endPoints[1], which the first step has already put on
    // the second tile of the lower row. The move turns SU into US.
    end = endPoints[2];
    AnimateCursor();
}

void CobblerushFTUXDemoWindow::close()
{
    // The window closes when the fade has ended, while the hand goes at once.
    opacityTo(*background, 0, 0.1f).onComplete([this] { CloseWindow(); });
    stopTweens(*handCursor);
    handCursor->object().setActive(false);
    start = startPoints[0];
}

void CobblerushFTUXDemoWindow::PlaceMask(const Cobblerush::TileSlot* slot, SceneObject& mask)
{
    if (slot)
        keepOver(mask, slot->object());
    else
        CloseWindow();
}

// Calls itself when a drag ends, so the hand repeats until its tweens are stopped. Positions are
// read anew each round.
void CobblerushFTUXDemoWindow::AnimateCursor()
{
    showDrag(*handCursor, start->transform().position(), end->transform().position(),
             [this] { AnimateCursor(); });
}

void CobblerushFTUXDemoWindow::OnSkipTutorialClick()
{
    LVFTUXManager::Instance()->SkipTutorial();
    CloseWindow();
}

void CobblerushFTUXDemoWindow::CloseWindow()
{
    background->object().setActive(false);
    FBGWindow::CloseWindow(object());
}

// ------------------------------------------------------------------------------------------------ template

static void buildTutorial(SceneObject& window)
{
    window.add<GameScreenWindow>();
    window.add<LVWindow>();
    frameWindow(window);
    // The player has to make the swap on the board beneath, so the window leaves it open to input,
    // and the dark picture and the frames take none.
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::UNBLOCKED;
    auto& demo = window.add<CobblerushFTUXDemoWindow>();
    Image& dark = addPicture(window, "shape/vignette");
    dark.transform().fillParent(-400, -400, -400, -400);
    dark.takesInput = false;
    dark.setColor(Color::black().withAlpha(0.6f));
    dark.setOpacity(0);
    dark.object().setActive(false);
    demo.background = dark;
    addInstruction(window, {"row_tutorial", "Swap two letters to spell a word in each row"},
                   {top, {0, -360}, {860, 170}});
    for (size_t i = 0; i < 3; i++) {
        // The frame is 44 larger than a tile, which leaves 22 on each side. It also serves as the
        // start point, so placing it sets where the hand begins.
        Image& frame = addPicture(window, "shape/frame", {middle, {}, {tileSize + 44, tileSize + 44}});
        frame.setColor(palette().accent);
        frame.takesInput = false;
        frame.setOpacity(0);
        frame.object().setActive(false);
        demo.masks[i] = frame;
        demo.startPoints[i] = frame.object();
        demo.endPoints[i] = addArea(window, "End");
    }
    demo.endPoints[2] = demo.endPoints[1]; // the second tile of the lower row
    Image& hand = addPointingHand(window, tileSize);
    hand.object().setActive(false);
    demo.handCursor = hand;
    KitButton& skip = addSkipButton(window, {"skip_tutorial", "Skip tutorial"});
    skip.clicked.add(demo, &CobblerushFTUXDemoWindow::OnSkipTutorialClick);
    demo.SkipTutorialBtn = skip.object();
}
static const Template tutorial{"game/Cobblerush/ui/windows/FTUXDemoWindow", buildTutorial};
