/*
 * Shows the board of the number puzzle, animates it and passes the player's taps on to the
 * controller, which holds the game state. PreloadObjects makes the cells and number buttons that
 * are then reused for each puzzle. A change of screen leads to SetupUI, which either loads a level
 * and starts LoadBoard or, on leaving, stops what is running and clears up. UiIsSetup tells that a
 * board is up, and isBoardGenerationPending that one is waiting for a pause to end. Windows that
 * open and close pause and resume the game through the controller.
 */
#include "games/number_puzzle/screens/game_screen.h"

#include "app/app.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "games/number_puzzle/board/board_pieces.h"
#include "games/number_puzzle/rules/nbl_game_econ.h"
#include "games/number_puzzle/shorthands.h"
#include "games/number_puzzle/windows/hint_picker_popup.h"
#include "games/number_puzzle/windows/level_clear_popup.h"
#include "games/shared/screens/background_controller.h"
#include "levels/windows/rewards/free_hint_popup.h"
#include "levels/windows/settings_popups.h"
#include "player/player.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window_manager.h"
#include "social/analytics/events.h"

using Numbrelle::GameState;

// The gap between boxes, in canvas units. The thinner line between cells is rounded to whole
// pixels in fitCells.
static constexpr Vec2 gridSpacing{6, 6};
static constexpr float thinLine = 2;

void UIScreenGame_Numbrelle::onCreate()
{
    UIScreen::onCreate();
    if (auto screens = UIScreenController::Instance())
        screens->OnSceneChangeComplete.add(*this, &UIScreenGame_Numbrelle::OnScreenChanged);
    bind(*freeCoinButton, [] {
        showWindow<LVFreeHintPopup>()->InitWithTag(rewarded_popup_button, Events::AD_SEEN_REW_VID_BUTTON);
    });
    bind(*hintButton, [] { controller().Hint(); });
    bind(*pickButton, [] { controller().OnPickClick(); });
    bind(*checkButton, [] { controller().Check(); });
    bind(*pauseButton, [] { showWindow<LVSettingsPopup>(); });
    if (auto windows = LVWindowManager::Instance()) {
        windows->onWindowOpened.add(*this, &UIScreenGame_Numbrelle::OnWindowOpened);
        windows->onWindowClosed.add(*this, &UIScreenGame_Numbrelle::OnWindowClosed);
    }
    if (auto background = HalvorineBackgroundController::Instance())
        background->OnCrossFadeComplete.add(*this, &UIScreenGame_Numbrelle::OnCrossFadeComplete);
    controller().onGameStateChanged.add(*this, &UIScreenGame_Numbrelle::OnGameStateChanged);
}

// The state is checked at the time of the tap, so buttons bound here do nothing while the board is
// loading, paused or finished.
void UIScreenGame_Numbrelle::bind(KitButton& button, std::function<void()> action)
{
    button.clicked.add(*this, [action = std::move(action)] {
        if (AllowUserAction()) action();
    });
}

bool UIScreenGame_Numbrelle::AllowUserAction() { return controller().GameState() == GameState::Playing; }

void UIScreenGame_Numbrelle::OnCrossFadeComplete(const std::string&, const std::string& incoming)
{
    // Each background has its own specks; with a background of another name both are off.
    bg1Particles->setActive(incoming == "NBLBG01_SkeletonData");
    bg2Particles->setActive(incoming == "NBLBG02_SkeletonData");
}

bool UIScreenGame_Numbrelle::isCurrent() const
{
    const auto screens = UIScreenController::Instance();
    return screens && screens->CurrentScreenId() == id;
}

// ----------------------------------------------------------------------------------------------- the board

void UIScreenGame_Numbrelle::PreloadObjects()
{
    for (int box = 0; box < 9; box++) {
        GridLayout& boxGrid = addBox(*rect, "CellGrid" + toText(box));
        cellGrids.push_back(boxGrid);
        cellGridCanvasGroups.push_back(boxGrid.object().getOrAdd<CanvasGroup>());
        for (int place = 0; place < 9; place++) {
            const int row = place / 3, column = place % 3;
            // Turns box and place into a row-by-row id. Box 5, place 7 is row 2, column 1 of the
            // box, so (3 + 2) * 9 + 6 + 1 = 52.
            const int cellId = (box / 3 * 3 + row) * 9 + box % 3 * 3 + column;
            NumbrelleCell& made = addCell(boxGrid.object(), toText(cellId) + " (" + toText(place) + ")");
            cellsGenerationOrder.push_back(cellId);
            cells[size_t(cellId)] = made;
            made.Setup(cellId);
            // Gathers the cells that have the same place in their box, nine to a group. The
            // animation at the end of a level lights them group by group.
            cellsByGrid[size_t(place)].push_back(made);
            // The four outer corners of a box get the corner sprites. One drawing serves them all:
            // the factors of -1 mirror it for the right column and the bottom row.
            made.SetSprite(row != 1 && column != 1 ? cornerSprites : squareSprites,
                           {column == 2 ? -1.f : 1.f, row == 2 ? -1.f : 1.f, 1});
        }
    }
    // A new size or position can take the lines off whole pixels, so the cells are fitted again.
    // It waits out screen animations, since the fit depends on where the boxes are on the screen
    // at that moment.
    keepPlaced(*rect, [this] {
        if (UiIsSetup && isCurrent() && !UIScreenController::Instance()->isAnimating()) fitCells();
    });
    for (int number = 1; number <= 9; number++) {
        numberButtons[size_t(number - 1)] =
            addNumberButton(*numberButtonGrid, "NumberButton " + toText(number));
        numberButtons[size_t(number - 1)]->Setup(number);
    }
}

void UIScreenGame_Numbrelle::OnScreenChanged()
{
    // Has to come before the next line: SetupUI compares the previous screen's id with its own to
    // see whether this screen is being left.
    SetupUI();
    screenBefore = UIScreenController::Instance()->CurrentScreenId();
}

void UIScreenGame_Numbrelle::SetupUI()
{
    if (!isCurrent()) {
        // Some other change of screen that doesn't concern this one.
        if (screenBefore != id) return;
        // Stops LoadBoard and UpdateStars as well, which would otherwise go on and start the game
        // on a screen that is no longer shown.
        stopAllRoutines();
        stopTweens(*this); // numbers on their way to a cell
        // Walks over a copy, because destroying an effect can change the list of children. These
        // effects lost their own clean-up step when the tweens were stopped.
        for (SceneObject* effect : std::vector(particlesParent->children())) effect->destroy();
        ResetBoard();
        UiIsSetup = isBoardGenerationPending = false;
        controller().StopTimer();
        controller().UpdateGameState(GameState::None);
        return;
    }
    if (UiIsSetup) return;
    // The setup is put off until the pause is over; OnGameStateChanged then calls this again.
    if (controller().GameState() == GameState::Paused) {
        isBoardGenerationPending = true;
        return;
    }
    controller().LoadLevel();
    // Without a difficulty there is nothing to show, and UiIsSetup stays false so that a later
    // call can try again.
    if (controller().currentDifficulty == Difficulty::None) return;
    logLine("Calling SetupUI()");
    // Comes before UpdateGridSizes, which reads the spacing that is restored here. UiIsSetup is
    // still false, so the ground starts invisible and LoadBoard fades it in.
    ResetBoard();
    UpdateGridSizes();
    startRoutine(LoadBoard());
    ShowNumbers();
    checkButton->setInteractable(controller().HasUnconfirmedCells());
    const auto price = [](const Decimal& cost) {
        return formatted(cost, App::getGameEcon().numberFormatInt);
    };
    const NBLGameEcon& econ = *NumbrelleController::econ();
    hintCostLabel->setText(price(econ.HintCost()));
    pickCostLabel->setText(price(econ.HintPickerCost()));
    checkCostLabel->setText(price(econ.CheckCost()));
    UiIsSetup = true;
}

void UIScreenGame_Numbrelle::ResetBoard()
{
    for (const auto& group : cellGridCanvasGroups) group->setAlpha(1);
    stopTweens(*boardGround);
    // Invisible only on the current screen with no board up, that is, just before a new board
    // fades in or after a finished one has faded out.
    boardGround->setOpacity(UiIsSetup || !isCurrent() ? 1 : 0);
    for (const auto& each : cells) each->Reset();
    for (const auto& button : numberButtons) button->Reset();
    grid->spacing = gridSpacing;
}

void UIScreenGame_Numbrelle::UpdateGridSizes()
{
    const Vec2 size = rect->transform().size();
    const bool narrow = size.x < size.y;
    // Three boxes and two gaps fill the shorter side: with 1020 and a spacing of 6, a box is 340 -
    // 4 = 336 wide.
    const float edge = (narrow ? size.x : size.y) / 3 - 2 * (narrow ? grid->spacing.x : grid->spacing.y) / 3;
    grid->cell = {edge, edge};
}

// The lines between the cells are about as thin as a pixel. Cells that begin and end on whole ones keep them
// all, and equally wide.
void UIScreenGame_Numbrelle::fitCells()
{
    const float pixel = Canvas::of(*rect)->unitsPerPixel();
    // From here to the padding, lengths are in screen pixels. At 1.5 units to a pixel, 2 / 1.5
    // rounds to 1; the lower limit keeps a line visible where a pixel is larger still.
    const float line = std::max(1.f, std::round(thinLine / pixel));
    for (const auto& box : cellGrids) {
        const Rect room = box->transform().rect();
        const Vec2 corner = Screen::toScreen(box->object(), {room.x, room.top()});
        // Cells are rounded down to whole pixels and the rest goes into the margins. For a width
        // of 336 and lines of 2, a cell is 110, 334 are used and the margin is 1.
        const float width = room.width / pixel, cell = std::floor((width - 2 * line) / 3);
        const float used = 3 * cell + 2 * line, margin = (width - used) / 2;
        // Moves the first cell's corner onto a whole pixel. If the box begins at 100.4 and the
        // margin is 1, the cell begins at 101, so 0.6 is left free before it and 1.4 after it.
        const float left = std::round(corner.x + margin) - corner.x;
        // Screen heights grow upwards, so the margin is taken off the top edge here.
        const float top = corner.y - std::round(corner.y - margin);
        box->padding = {left * pixel, top * pixel, (width - used - left) * pixel,
                        (width - used - top) * pixel};
        box->spacing = Vec2{line, line} * pixel;
        // Works out to the whole-pixel cell again, now in canvas units, because the padding and
        // the lines take up exactly the rest.
        const float edge =
            room.width / 3 - 2 * box->spacing.x / 3 - (box->padding.left + box->padding.right) / 3;
        box->cell = {edge, edge};
    }
}

Routine UIScreenGame_Numbrelle::LoadBoard()
{
    FadeTopBottomUI(true);
    opacityTo(*boardGround, 1, fadeSpeed);
    // The grid has to place the boxes before fitCells can measure them.
    co_await endOfFrame();
    fitCells();
    co_await seconds(gridIntervalDelay * 0.5f);
    for (int box = 0; box < 9; box++) {
        while (controller().GameState() == GameState::Paused) co_await seconds(0.1f);
        // Boxes are started at intervals without waiting for each other to finish, so their
        // animations can overlap.
        startRoutine(LoadGrid(box / 3, box % 3));
        co_await seconds(gridIntervalDelay);
    }
    co_await seconds(0.2f);
    while (controller().GameState() == GameState::Paused) co_await seconds(0.1f);
    // Taps count only in the Playing state, so the game starts after the boxes have had time to
    // appear. UpdateStars has to come after it, because its loop ends at once when no game is
    // running.
    controller().StartGame();
    startRoutine(UpdateStars());
}

Routine UIScreenGame_Numbrelle::LoadGrid(int gRow, int gCol)
{
    for (int place = 0; place < 9; place++) {
        while (controller().GameState() == GameState::Paused) co_await seconds(0.1f);
        // The same reckoning as in PreloadObjects, with the box given by row and column: gRow 1,
        // gCol 2 and place 7 give 52 again.
        NumbrelleCell& shown = *cells[size_t((place / 3 + 3 * gRow) * 9 + place % 3 + 3 * gCol)];
        shown.UpdateUI();
        shown.TweenIn();
        co_await seconds(cellIntervalDelay);
    }
}

void UIScreenGame_Numbrelle::FadeTopBottomUI(bool visible)
{
    for (const auto& bar : {topUI, bottomUI}) fadeTo(*bar, visible ? 1 : 0, fadeSpeed);
}

Routine UIScreenGame_Numbrelle::UpdateStars()
{
    const auto running = [] {
        return controller().GameState() == GameState::Playing ||
               controller().GameState() == GameState::Paused;
    };
    // Looks once a second and goes on through a pause. In any other state it ends, and LoadBoard
    // starts it anew for the next board.
    while (running()) {
        for (size_t i = 0; i < stars.size(); i++) stars[i]->setActive(int(i) < controller().GetStarCount());
        co_await seconds(1);
    }
}

// ------------------------------------------------------------------------------------------ the number pad

void UIScreenGame_Numbrelle::ShowNumbers()
{
    for (int number = 1; number <= 9; number++) {
        numberButtons[size_t(number - 1)]->Setup(number);
        numberButtons[size_t(number - 1)]->TweenIn();
        controller().UpdateNumberButtons(number);
    }
    // Comes last, since the offsets depend on which buttons are still active.
    SetNumberButtonsOffset();
}

void UIScreenGame_Numbrelle::SetNumberButtonsOffset()
{
    // Hidden buttons are skipped, so the zigzag stays regular: with only 1, 2 and 4 left they
    // stand up, down, up. It has to be redone whenever a button comes or goes.
    bool up = false;
    for (const auto& button : numberButtons)
        if (button->object().active()) button->SetVerticalOffset(up = !up);
}

void UIScreenGame_Numbrelle::ToggleNumberButton(int number, bool show)
{
    if (number < 1 || number > 9) return;
    numberButtons[size_t(number - 1)]->object().setActive(show);
    SetNumberButtonsOffset();
}

void UIScreenGame_Numbrelle::ToggleNubmerButtonRemoveable(int number, bool removable)
{
    if (number >= 1 && number <= 9) numberButtons[size_t(number - 1)]->ToggleNumberButtonRemovable(removable);
}

// ---------------------------------------------------------------------------------------- what is selected

void UIScreenGame_Numbrelle::UpdateCells()
{
    for (const auto& each : cells) each->UpdateUI();
}

void UIScreenGame_Numbrelle::showSelected(int id, bool on)
{
    // Highlights the row and the column but not the box. The cell itself is left out because it
    // gets the stronger marking below.
    for (const auto& group :
         {NumbrelleModel::GetRowGroupCellIdsWithId(id), NumbrelleModel::GetColumnGroupCellIdsWithId(id)})
        for (int other : group)
            if (other != id) cells[size_t(other)]->DoChangeHighlight(on);
    cells[size_t(id)]->DoChangeSelected(on);
}

void UIScreenGame_Numbrelle::SelectConfirmedCell(int id, int number)
{
    cells[size_t(id)]->DoChangeSelected(true);
    // Compares the text shown, so an equal number is marked whether or not it is right.
    for (const auto& each : cells)
        if (each->GetString() == toText(number)) each->DoChangeSelected(true);
}

void UIScreenGame_Numbrelle::showNumber(int number, bool on)
{
    // The number has to be from 1 to 9; unlike ToggleNumberButton, this doesn't check it.
    numberButtons[size_t(number - 1)]->setIsOn(on);
    for (const auto& each : cells)
        if (each->GetString() == toText(number)) each->DoChangeSelected(on);
}

// ------------------------------------------------------------------------------------------------- effects

void UIScreenGame_Numbrelle::FlashAutofill(const std::vector<int>&, int id, int number)
{
    NumbrelleNumberButton* button = numberButtons[size_t(number - 1)].get();
    NumbrelleCell* target = cells[size_t(id)].get();
    Ref<NumbrelleAutofillParticles> effect = addAutofillEffect(*particlesParent);
    effect->SetupPosition(button->GetOffsetPosition().transform().position(), target->OriginalPos());
    button->ToggleHighlight(true);
    // Times count from the start of the sequence. It is tied to this screen, so leaving the screen
    // cancels it before the number is set.
    Sequence(*this)
        .at(0.2f, [effect] { effect->PlayParticles(); })
        .at(0.9f,
            [button, target] {
                // Begins a tenth of a second before the number is set, so that the number appears
                // during the flash.
                target->DoAutofillFlash(0, 0.4f);
                button->ToggleHighlight(false);
            })
        .at(1,
            [this, id, number] {
                // The number has to be in place before the next call looks at the groups around
                // it.
                controller().TrySetCell(id, number, false, true, true);
                controller().TryAnimateFilledCellGroupsAroundId(id);
            })
        .at(1.5f, [effect] { effect->object().destroy(); });
}

void UIScreenGame_Numbrelle::FlashByList(const std::vector<int>& ids, float interval, float cellDuration,
                                         float initialDelay, std::function<void()> callbackAction)
{
    startRoutine(flash(ids, interval, cellDuration, initialDelay, std::move(callbackAction)));
}

// The ids are taken by value, as the routine outlives the call that started it and the caller's
// list may be gone by then.
Routine UIScreenGame_Numbrelle::flash(std::vector<int> ids, float interval, float cellDuration,
                                      float initialDelay, std::function<void()> callback)
{
    if (initialDelay > 0) co_await seconds(initialDelay);
    for (int each : ids) {
        cells[size_t(each)]->DoFlash(cellDuration);
        co_await seconds(interval);
    }
    // Also runs for an empty list, right after the delay, but not when the routine is stopped
    // before the end.
    if (callback) callback();
}

Routine UIScreenGame_Numbrelle::lightUp(std::vector<Ref<NumbrelleCell>> group, bool permanent)
{
    for (size_t i = 0; i < group.size(); i++) {
        group[i]->DoHintHighlight(permanent, 0);
        co_await seconds(0.05f);
    }
}

Routine UIScreenGame_Numbrelle::AnimateLevelComplete()
{
    // The win is already in the player's credits. The difference, say 560 - 500 = 60, is held back
    // until it is moved into the level clear window below.
    HeldCoins reward = holdBack(App::Player()->credits() - controller().PrevCredit());
    // No input until the end of the routine, where both are switched on again; a way out in
    // between would have to do the same.
    screenCanvasGroup->blocksInput = screenCanvasGroup->interactable = false;
    for (const auto& button : numberButtons) {
        if (!button->object().active()) continue;
        button->TweenOut();
        co_await seconds(0.1f);
    }
    FadeTopBottomUI(false);
    co_await seconds(0.4f);
    // Two waves over the board, and only the second one leaves the cells lit. Groups start 0.15
    // seconds apart and take longer than that, so they overlap.
    for (bool permanent : {false, true})
        for (const auto& group : cellsByGrid) {
            startRoutine(lightUp(group, permanent));
            co_await seconds(0.15f);
        }
    co_await seconds(0.65f);
    // Shuffles a copy, because the member's order matches that of the boxes.
    std::vector<Ref<CanvasGroup>> boxes = cellGridCanvasGroups;
    sharedRandom().shuffle(boxes);
    for (const auto& box : boxes) {
        fadeTo(*box, 0, 0.5f);
        co_await seconds(0.1f);
    }
    opacityTo(*boardGround, 0, 0.35f);
    co_await seconds(0.4f);
    // Has to be false before ResetBoard, which would otherwise bring the faded ground back, and
    // before the next SetupUI, which would otherwise return without a new board.
    UiIsSetup = false;
    showWindow<NumbrelleLevelClearPopup>()->coinsAnimControl->reward = std::move(reward);
    ResetBoard();
    screenCanvasGroup->blocksInput = screenCanvasGroup->interactable = true;
}

// ------------------------------------------------------------------------------------------- interruptions

void UIScreenGame_Numbrelle::OnWindowOpened()
{
    const auto windows = LVWindowManager::Instance();
    // The hint picker is part of playing, so the clock runs on and the game isn't paused.
    if (!isCurrent() || windows->ShowingWindow<NumbrelleHintPickerPopup>()) return;
    controller().StopTimer();
    // The level clear window stops the clock but doesn't set the state to Paused, so closing it
    // reverts nothing in OnWindowClosed.
    if (!windows->ShowingWindow<NumbrelleLevelClearPopup>()) controller().UpdateGameState(GameState::Paused);
}

void UIScreenGame_Numbrelle::OnWindowClosed()
{
    if (!isCurrent() || controller().GameState() != GameState::Paused) return;
    controller().RevertGameState();
    // The pause may have come while the board was still loading; in that case the clock stays off.
    if (controller().GameState() == GameState::Playing) controller().RunTimer();
}

void UIScreenGame_Numbrelle::OnGameStateChanged(GameState, GameState to)
{
    if (!isCurrent() || to == GameState::Paused) return;
    // The flag is cleared before the call, so a state change during SetupUI doesn't start a second
    // setup.
    if (std::exchange(isBoardGenerationPending, false)) SetupUI();
}
