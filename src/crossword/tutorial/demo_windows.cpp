/*
 * Leads through two words as a small state machine: a step lights its word and sets the hand
 * swiping, a found word saves the step and starts a short wait, and then the next step or the end
 * follows. The hand runs in a loop of its own, moving, fading and starting again, until a found
 * word stops it. What stays bright gets canvases above the dark background, which are removed
 * again before the next word. The derived windows place the lights: one lays them anew each frame,
 * the other measures the cells of the answer.
 */
#include "crossword/tutorial/demo_windows.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "core/util/mono_utils.h"
#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "crossword/wheel/line_drawer.h"
#include "crossword/wheel/pan.h"
#include "crossword/wheel/text_preview.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"
#include "engine/storage/preferences.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window.h"

#include <cmath>

namespace {

// The step whose word was found last, or 0 for a fresh start. Progress() adds one to it, so a
// saved 1 opens with the second word.
const char* const savedStep = "t_step";
const char* const savedLanguage = "current_language_tutorial";
constexpr float fadeTime = 1.1f;

void show(Image& light)
{
    light.object().setActive(true);
    auto& withChildren = light.object().getOrAdd<CanvasGroup>();
    withChildren.setAlpha(0);
    fadeTo(withChildren, 1, fadeTime);
}

} // namespace

void WheelDemoWindow::onEnable()
{
    state = preferences().getInt(savedStep);
    if (auto* board = WordRegion::instance()) board->onWordFound.add(*this, &WheelDemoWindow::OnWordFound);
    // A path under way keeps the world positions it was given, so after a resize the hand starts
    // over. While goOn() waits the hand is hidden, and the early return keeps that wait from being
    // stopped.
    afterResize(object(), [this] {
        if (!handCursor->object().active()) return;
        stopAllRoutines(); // its fading
        AnimateCursor();
    });
    Progress();
}

void WheelDemoWindow::onFrame()
{
    const TextPreview* preview = TextPreview::instance();
    instruction->object().parent()->setActive(handCursor->object().active() && preview &&
                                              preview->GetText().empty());
}

void WheelDemoWindow::Progress()
{
    // A finished level jumps past both words: 5 becomes 6 in the switch and ends in finish().
    // Otherwise 0 leads to the first word, 1 to the second, and 2 becomes 3, which also ends the
    // demo.
    if (wheelLevelComplete()) state = 5;
    switch (++state) {
    case 1:
        showFirst();
        break;
    case 2:
        showSecond();
        break;
    default:
        finish();
    }
}

void WheelDemoWindow::showFirst()
{
    auto tutorial = LVFTUXManager::Instance();
    SkipTutorialBtn->setActive(tutorial && tutorial->DisplaySkipTutorial());
    Background->object().setActive(true);
    fadeTo(*Background, darkness(), fadeTime);
    show(*MaskOne);
    liftWord(0);
    lightFirstWord();
    initial = bottom_left;
    allowedPoints = {top};
    AnimateCursor();
}

void WheelDemoWindow::showSecond()
{
    // LineDrawer allows all letters when a word is found, but after a restart at this step none
    // has been, so it is asked for here.
    NotificationCenter::DefaultCenter().PostNotification(this, LineDrawer::Event_OnEnableAllLetters);
    SkipTutorialBtn->setActive(false);
    // After a new start the first word is not shown any more, so the background may still be light.
    Background->object().setActive(true);
    fadeTo(*Background, darkness(), fadeTime);
    liftWord(1);
    lightSecondWord();
    const bool firstLevel = App::getBehavior().metaGameBehavior().PlayerLevel() == 1;
    initial = firstLevel ? bottom_right : bottom_left;
    allowedPoints = {top, firstLevel ? bottom_left : bottom_right};
    AnimateCursor();
}

// The word, those before it and the letters that it needs stay bright: they come to lie over the dark
// background, and the lights behind them.
void WheelDemoWindow::liftWord(size_t line)
{
    // The canvases of the word before go first, so `lifted` never holds two sets. A line that does
    // not exist leaves everything lowered and the instruction as it was.
    lower();
    const auto lines = WordRegion::instance()->getLines();
    if (line >= lines.size()) return;
    instruction->setText(
        formatText(Localization::Localize("tutorial_swipe_word", "Swipe to spell {0}"), lines[line]->answer));
    for (size_t i = 0; i <= line; i++)
        for (const auto& cell : lines[i]->cells)
            if (!cell->object().get<Canvas>()) // unless it belongs to two words
                lift(cell->object());
    // Tiles are chosen by letter, not by slot: if the wheel holds a letter twice and the answer
    // needs it once, both stay bright.
    for (const auto& tile : Pan::instance()->letterTexts)
        if (contains(lines[line]->answer, tile->letter())) lift(tile->object());
    for (Component* moving :
         {static_cast<Component*>(LineDrawer::instance()), static_cast<Component*>(TextPreview::instance()),
          static_cast<Component*>(MonoUtils::instance.get())})
        lift(moving->object());
}

// The hand's canvas has order 2 in the same layer, so it passes over what is lifted here. lower()
// removes just the canvases remembered in the list.
void WheelDemoWindow::lift(SceneObject& object)
{
    auto& canvas = object.add<Canvas>();
    canvas.ownSorting = true;
    canvas.sortingLayer = "Immediate";
    canvas.order = 1;
    lifted.emplace_back(canvas);
}

void WheelDemoWindow::lower()
{
    for (const auto& canvas : std::exchange(lifted, {}))
        if (canvas) canvas->destroy();
}

void WheelDemoWindow::dimLights()
{
    for (const auto& mask : {MaskOne, MaskTwo}) {
        auto& light = mask->object().getOrAdd<CanvasGroup>();
        // A light may still be fading in from show(), and that tween would work against this one.
        stopTweens(light);
        fadeTo(light, 0, 0.3f);
    }
}

void WheelDemoWindow::finish()
{
    restHand();
    allowedPoints.clear();
    initial = bottom_left;
    MaskOne->object().setActive(false);
    MaskTwo->object().setActive(false);
    // The window waits for the background to clear, but the saved step is reset at once and does
    // not depend on the fade being completed.
    fadeTo(*Background, 0, fadeTime).onComplete([this] { CloseWindow(); });
    preferences().setInt(savedStep, 0);
    preferences().flush();
}

void WheelDemoWindow::OnWordFound()
{
    // The next level begins with its own first word, even if the app ends before this window has gone.
    preferences().setInt(savedStep, wheelLevelComplete() ? 0 : state);
    preferences().flush();
    if (wheelLevelComplete()) dimLights(); // with the wheel's letters
    // This ends the hand's fading, which would start another swipe, and an earlier goOn(), so a
    // second word found during the wait does not lead to a second call of Progress().
    stopAllRoutines();
    startRoutine(goOn());
}

Routine WheelDemoWindow::goOn()
{
    restHand();
    co_await seconds(fadeTime);
    Progress();
}

void WheelDemoWindow::restHand()
{
    stopTweens(handCursor->object());
    handCursor->object().setActive(false);
}

// One round of the hand, which OnCompleteCycle() and fadeHand() bring back here. The duration
// grows with the number of points, 1 for the first word and 2 for the second, so the pace stays
// alike.
void WheelDemoWindow::AnimateCursor()
{
    SceneObject& hand = handCursor->object();
    hand.setActive(true);
    stopTweens(hand);
    hand.transform().setLocalPosition(initial->transform().localPosition());
    handCursor->setColor(Color::white());
    std::vector<Vec3> way;
    for (const auto& point : allowedPoints) way.push_back(point->transform().position());
    moveAlong(hand, way, static_cast<float>(way.size()), PathKind::Straight).delay(0.25f).onComplete([this] {
        OnCompleteCycle();
    });
}

void WheelDemoWindow::OnCompleteCycle()
{
    if (object().active())
        startRoutine(fadeHand());
    else
        stopAllRoutines();
}

Routine WheelDemoWindow::fadeHand()
{
    // From full opacity this takes about 40 frames, as 1 / 0.025 is 40, so its length depends on
    // the frame rate.
    while (handCursor->color().a > 0) {
        handCursor->setAlpha(handCursor->color().a - 0.025f);
        co_await nextFrame();
    }
    AnimateCursor();
}

void WheelDemoWindow::CloseWindow()
{
    Background->object().setActive(false);
    FBGWindow::CloseWindow(object());
}

void WheelDemoWindow::OnSkipTutorialClick()
{
    LVFTUXManager::Instance()->SkipTutorial();
    CloseWindow();
}

// ------------------------------------------------------------------------------------------------ the list

void MarrowlightFTUXDemoWindow::onEnable()
{
    MaskOne->object().setActive(false);
    MaskTwo->object().setActive(false);
    currentLanguage = Localization::instance() ? Localization::instance()->currentLanguage() : "en";
    // The reset has to come before WheelDemoWindow::onEnable(), which reads the step. With no
    // language saved, "en" is assumed, so English does not cause a reset then.
    if (currentLanguage != preferences().getText(savedLanguage, "en")) {
        preferences().setInt(savedStep, 0);
        preferences().setText(savedLanguage, currentLanguage);
    }
    WheelDemoWindow::onEnable();
}

// The light has the place and shape of the plate on which the answer stands. What hangs on it keeps its size.
void MarrowlightFTUXDemoWindow::lightLine(Image& mask, size_t line)
{
    const auto lines = WordRegion::instance()->getLines();
    if (line >= lines.size()) return;
    const SceneObject* lit = lines[line]->object().child("round");
    if (!lit) return;
    const Transform& plate = lit->transform();
    Transform& light = mask.transform();
    const float before = light.scale().x;
    // The local scale that gives the light the world scale of the plate: a plate at 0.6 and a
    // parent at 0.5 need 1.2.
    const float scale = plate.worldScale().x / mask.object().parent()->transform().worldScale().x;
    light.setScale(scale);
    light.setSize(plate.size());
    light.setPosition({plate.position().xy(), light.position().z});
    // If the mask goes from 1 to 0.5, a pair at 2 goes to 4 and still shows at 2. On the next
    // frame `before` equals `scale`, so repeated calls change nothing.
    for (SceneObject* pair : mask.object().children())
        pair->transform().setScale(pair->transform().scale().x * before / scale);
}

// Lays one of the lights below a mask between two letters of the wheel.
void MarrowlightFTUXDemoWindow::lightLetters(Image& mask, size_t light, size_t first, size_t second)
{
    const auto& letters = Pan::instance()->letterTexts;
    if (first >= letters.size() || second >= letters.size()) return;
    const Vec3 from = letters[first]->transform().position(), to = letters[second]->transform().position();
    // The index must name a child of the mask: 0 for MaskOne, 0 or 1 for MaskTwo, as the template
    // makes them.
    Transform& place = mask.object().children()[light]->transform();
    place.setPosition((from + to) * 0.5f);
    place.setAngle(std::atan2(to.y - from.y, to.x - from.x) * 57.29578f);
}

// The letters may not have reached their places when a word is lit, so the lights follow them.
void MarrowlightFTUXDemoWindow::onLateFrame()
{
    if (!WordRegion::instance() || !Pan::instance() || wheelLevelComplete()) return;
    if (state == 1) layFirstLights();
    if (state == 2) laySecondLights();
}

void MarrowlightFTUXDemoWindow::lightFirstWord()
{
    MaskTwo->object().setActive(false);
    layFirstLights();
}

// Which letters belong together follows from the order in which the first two levels lay them out.
void MarrowlightFTUXDemoWindow::layFirstLights()
{
    lightLine(*MaskOne, 0);
    const bool english = currentLanguage == "en";
    if (App::Player()->level() == 1)
        english ? lightLetters(*MaskOne, 0, 1, 2) : lightLetters(*MaskOne, 0, 0, 1);
    else
        english ? lightLetters(*MaskOne, 0, 0, 2) : lightLetters(*MaskOne, 0, 2, 1);
}

void MarrowlightFTUXDemoWindow::lightSecondWord()
{
    fadeTo(MaskOne->object().getOrAdd<CanvasGroup>(), 0, 0.5f).onComplete([this] {
        MaskOne->object().setActive(false);
    });
    show(*MaskTwo);
    laySecondLights();
}

void MarrowlightFTUXDemoWindow::laySecondLights()
{
    lightLine(*MaskTwo, 1);
    // The first pair is the one lit for the first word. The second shares a letter with it, slot 2
    // in English and slot 1 otherwise, so the two lights join three letters.
    const bool english = currentLanguage == "en";
    if (App::Player()->level() == 1) {
        english ? lightLetters(*MaskTwo, 0, 1, 2) : lightLetters(*MaskTwo, 0, 0, 1);
        english ? lightLetters(*MaskTwo, 1, 0, 2) : lightLetters(*MaskTwo, 1, 2, 1);
    } else {
        english ? lightLetters(*MaskTwo, 0, 0, 2) : lightLetters(*MaskTwo, 0, 2, 1);
        english ? lightLetters(*MaskTwo, 1, 1, 2) : lightLetters(*MaskTwo, 1, 0, 1);
    }
}

// ------------------------------------------------------------------------------------------------ the grid

void QuendleFTUXDemoWindow::lightAnswer(size_t line)
{
    const auto lines = WordRegion::instance()->getLines();
    const auto cells = line < lines.size() ? lines[line]->cells : std::vector<Ref<Cell>>{};
    PlaceMask(cells, *crossWordMask);
    // The cells are captured by value because the handler outlives this call. After the level is
    // complete it does nothing, as PlaceMask() would turn the mask on again.
    afterResize(crossWordMask->object(), [this, cells] {
        if (!wheelLevelComplete()) PlaceMask(cells, *crossWordMask);
    });
}

void QuendleFTUXDemoWindow::lightFirstWord() { lightAnswer(0); }

void QuendleFTUXDemoWindow::lightSecondWord()
{
    // crossWordMask hangs below MaskOne, which must therefore be active too. After a restart at
    // the second word nothing has turned it on yet.
    MaskOne->object().setActive(true);
    show(*MaskTwo);
    lightAnswer(1);
}

void QuendleFTUXDemoWindow::PlaceMask(const std::vector<Ref<Cell>>& cells, Image& mask)
{
    const Canvas* canvas = Canvas::of(object());
    const Camera* camera = canvas ? canvas->shownBy() : nullptr;
    if (cells.empty() || !camera) {
        CloseWindow();
        return;
    }
    Vec3 middle;
    for (const auto& cell : cells)
        middle = middle + cell->transform().position() * (1 / static_cast<float>(cells.size()));
    mask.transform().setPosition({middle.x, middle.y, mask.transform().position().z});

    const Vec3 across = cells.back()->transform().position() - cells.front()->transform().position();
    // It reaches halfway to the neighbouring cells, and its corners follow those of the cells.
    const float unit = mask.object().parent()->transform().worldScale().x;
    // Dividing by `unit` turns world lengths into those of the mask's parent. Four cells in a row,
    // 1 apart under a scale of 0.01, give a length of 300 and a step of 100.
    const float length = std::hypot(across.x, across.y) / unit;
    // A single cell has no neighbour to measure and would mean a division by zero, so its own
    // width is the step.
    const float step = cells.size() > 1
                           ? length / static_cast<float>(cells.size() - 1)
                           : cells[0]->transform().size().x * cells[0]->transform().worldScale().x / unit;
    constexpr float drawn = 112;
    const float scale = step / drawn;
    const bool horizontal = std::abs(across.x) > std::abs(across.y);
    mask.transform().setScale(scale);
    // The size is divided by the scale because the scale is applied on top of it. The row of four
    // needs 400 by 100: at a scale of 100 / 112 the size becomes 448 by 112, which keeps the shape
    // at its drawn height.
    mask.transform().setSize(Vec2{step + (horizontal ? length : 0), step + (horizontal ? 0 : length)} *
                             (1 / scale));
    mask.object().setActive(true);
}
