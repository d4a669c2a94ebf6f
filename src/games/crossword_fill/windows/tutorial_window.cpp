/*
 * Lays a drag lesson over the running game: a dark layer covers the board, one answer and its slot
 * are lifted above it, and a hand repeats the drag until the slot's state changes. Enabling the
 * window prepares the canvases and the dark, then waits for the answers before SetupWord lifts the
 * first pair and listens to its field. FieldAnswered undoes both and starts NextStep, which looks
 * for the next active answer. When none is left, or on a skip, CloseWindow cleans up and switches
 * the window off.
 */
#include "games/crossword_fill/windows/tutorial_window.h"

#include "engine/motion/fades.h"
#include "games/crossword_fill/screens/game_screen.h"
#include "levels/tutorial/ftux_manager.h"
#include "presentation/kit/tutorial.h"
#include "presentation/screens/game_screen_window.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window_template.h"

using namespace Halvorine;

static AnswerControl& answers() { return *AnswerControl::Instance(); }

void HalvorineFTUXDemoWindow::onEnable()
{
    index = 0;
    parentCanvas = Canvas::of(object());
    gameUICanvas = Canvas::of(answers().object());
    handCursor->object().setActive(false);
    // The callback stays in the manager after this window is gone, so it captures nothing of the
    // window.
    LVFTUXManager::Instance()->SkipToLevelCallback = [](int level) {
        HalvorineController::Instance()->SkipToLevel(level);
    };
    skipTutorialBtn->object().setActive(LVFTUXManager::Instance()->DisplaySkipTutorial());
    Grid::StopWordRemovalFlag = true;
    EnableMask();
    // With no active answer the check has already closed the window, and nothing is awaited.
    // Otherwise the answers may arrive late, so the callback asks whether the window still exists
    // and runs.
    if (GetNextWordAndCheckForComplete())
        findObject<UIScreenGame_Halvorine>()->whenAnswersAreThere([self = Ref(this)] {
            if (self && self->running()) self->SetupWord();
        });
}

void HalvorineFTUXDemoWindow::EnableMask()
{
    // The dark hangs on the game's canvas, not on this window. Switching off the window would
    // leave it there, which is why cleanUp destroys it.
    SceneObject& dark = gameUICanvas->object().add("FTUX_Mask");
    dark.transform().fillParent();
    auto& image = dark.add<Image>();
    image.setColor(Color::black().withAlpha(0));
    fadeTo(image, 0.8f, 0.3f);
    mask = dark;
}

bool HalvorineFTUXDemoWindow::GetNextWordAndCheckForComplete()
{
    // The index only moves over inactive answers: if 0 and 1 are inactive and 2 is active, it
    // stops at 2. An answer that is still active at the next search is therefore shown again. An
    // empty list closes the window at once.
    const auto& all = answers().instantiatedAnswers;
    while (index < int(all.size()) && !all[size_t(index)]->object().active()) index++;
    if (index < int(all.size())) return true;
    CloseWindow();
    return false;
}

void HalvorineFTUXDemoWindow::SetupWord()
{
    const auto& all = answers().instantiatedAnswers;
    if (index >= int(all.size())) return;
    const DraggableAnswer& answer = *all[size_t(index)];
    Halvorine::Field* field = answers().gridReference->GetField(answer.word);
    if (!field || field->cells.empty()) { // it has no slot of its own
        // The search would stop at this same active answer again, so the index is moved past it by
        // hand. It grows with each such call, which ends the recursion.
        index++;
        if (GetNextWordAndCheckForComplete()) SetupWord();
        return;
    }
    for (Square* cell : field->cells) PushToTop(static_cast<Cell*>(cell)->object());
    PushToTop(answer.object());
    for (const auto& chip : answer.chips) PushToTop(chip->object());
    field->OnFieldStateChanged.add(*this, &HalvorineFTUXDemoWindow::FieldAnswered);

    // The hand goes from the middle chip to the middle cell: index 2 of five, and also index 2 of
    // four. Both are held as references and tested, because a later resize can call this when they
    // no longer exist.
    const auto point = [this, chip = answer.chips[answer.chips.size() / 2],
                        cell = Ref(*static_cast<Cell*>(field->cells[field->cells.size() / 2]))] {
        if (!chip || !cell) return;
        const Camera &from = *gameUICanvas->shownBy(), &to = *parentCanvas->shownBy();
        cursorStartPos = GetPositionFromAnotherCamera(chip->transform().position().xy(), from, to);
        cursorEndPos = GetPositionFromAnotherCamera(cell->place(), from, to);
        AnimateCursor();
    };
    point();
    // The stored ends depend on both cameras' view of the screen, so a resize makes them stale and
    // they are worked out again.
    afterResize(object(), point);
}

void HalvorineFTUXDemoWindow::PushToTop(SceneObject& object)
{
    auto& canvas = object.getOrAdd<Canvas>();
    canvas.ownSorting = true;
    canvas.sortingLayer = "Immediate";
    pushedObjs.emplace_back(object);
}

Vec2 HalvorineFTUXDemoWindow::GetPositionFromAnotherCamera(Vec2 point, const Camera& from, const Camera& to)
{
    return to.screenToWorld(from.worldToScreen(point));
}

void HalvorineFTUXDemoWindow::AnimateCursor()
{
    // Passing itself as the end handler makes the drag repeat, and each round reads the two
    // positions afresh.
    showDrag(*handCursor, cursorStartPos, cursorEndPos, [this] { AnimateCursor(); });
}

void HalvorineFTUXDemoWindow::FieldAnswered()
{
    // Any change of the field's state ends the step. The listener is taken off all existing
    // fields, so the answered one needn't be remembered.
    for (const auto& field : answers().gridReference->existingFields)
        field->OnFieldStateChanged.remove(*this);
    ResetBackPushedObjs();
    if (running()) startRoutine(NextStep());
}

void HalvorineFTUXDemoWindow::ResetBackPushedObjs()
{
    // The list is emptied before the loop, so a second call finds nothing to undo. CloseWindow and
    // onDisable both lead here through cleanUp.
    for (const auto& object : std::exchange(pushedObjs, {}))
        if (auto* canvas = object ? object->get<Canvas>() : nullptr) canvas->destroy();
}

Routine HalvorineFTUXDemoWindow::NextStep()
{
    // The search looks at which answers are active, so it waits until the rest of this frame's
    // work is done.
    co_await endOfFrame();
    if (GetNextWordAndCheckForComplete()) SetupWord();
}

// ------------------------------------------------------------------------------------------------- the end

void HalvorineFTUXDemoWindow::cleanUp()
{
    ResetBackPushedObjs();
    if (mask) mask->destroy();
    Grid::StopWordRemovalFlag = false;
}

void HalvorineFTUXDemoWindow::CloseWindow()
{
    cleanUp();
    object().setActive(false);
}

void HalvorineFTUXDemoWindow::OnSkipTutorialClick()
{
    LVFTUXManager::Instance()->SkipTutorial();
    CloseWindow();
}

static void build(SceneObject& window)
{
    window.add<GameScreenWindow>();
    window.add<LVWindow>();
    frameWindow(window);
    // The setting isn't added here: the calls above must have put it on the window already.
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::UNBLOCKED;
    auto& demo = window.add<HalvorineFTUXDemoWindow>();
    SceneObject& above = addFilling(window, "Above"); // the game's dark and what is lifted from it
    auto& layer = above.add<Canvas>();
    layer.ownSorting = true;
    layer.sortingLayer = "Immediate";
    // Order 1 ranks the hand, the text and the skip button over canvases of lower order in the
    // same sorting layer.
    layer.order = 1;
    addInstruction(above, {"hvr_rule_drag", "Drag each word to a place where it fits."},
                   {bottom, {0, 166}, {1020, 100}}) // where the first levels have no buttons
        .setWrapping(false);
    demo.handCursor = addPointingHand(above, 100);
    demo.skipTutorialBtn = addSkipButton(above);
}
static const Template demo{"game/Halvorine/ui/windows/FTUXDemoWindow", build};
