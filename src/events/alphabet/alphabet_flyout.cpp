/*
 * Slides in a banner that shows how full the letter box is and lets the newest tile fly into it.
 * The box is read from Alphabet2Manager, so a letter has to be in it before the banner opens; the
 * tile on the board is taken over and destroyed on arrival. UpdateUI then shows the true count and
 * closes the banner, unless the box is full: then it stays with its button until it is tapped, the
 * level ends, the lobby loads or another window queues up.
 */
#include "app/scenes/scene_dictator.h"
#include "core/c_utils.h"
#include "crossword/main_controller.h"
#include "engine/base/values/format.h"
#include "events/alphabet/alphabet_views.h"
#include "events/banner.h"
#include "presentation/kit/buttons.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

using Flyout = LVAlphabetCollectionFlyout;

static constexpr float slideTime = 0.5f, flightTime = 0.5f;

void Flyout::onCreate()
{
    if (auto* level = MainController::instance()) level->onLevelComplete.add(*this, &Flyout::onLevelComplete);
    SceneDictator::Instance()->OnSceneLoaded.add(*this, &Flyout::onAnotherSceneLoaded);
    completeButton->clicked.add(*this, [this] {
        openBox();
        FBGWindow::CloseWindow(object());
    });
}

void Flyout::onDestroy()
{
    if (const auto scenes = SceneDictator::Instance()) scenes->OnSceneLoaded.remove(*this);
}

void Flyout::onFirstFrame()
{
    // The tile starts only when the banner has come to rest, since its flight aims at a position
    // read at the start.
    slideIn(*banner, slideTime).ease(Ease::OutQuad).onComplete([this] {
        if (PlayAnimation) receiveTile();
    });
    if (PlayAnimation)
        show(static_cast<int>(Alphabet2Manager::Instance()->GetCurrentCollectionBox().size()) -
             1); // the newest letter still flies
    else
        UpdateUI();
}

// The one that introduces the collection stands in the queue, where it must not hold up a window that the
// player asks for meanwhile. The full box is offered again with the next level.
void Flyout::onFrame()
{
    const auto windows = LVWindowManager::Instance();
    if (!windows || !windows->ShowingWindow<Flyout>()) return;
    const int queued = windows->GetActiveAndQueuedWindowCount();
    // The first frame compares the count with itself and so never closes. Afterwards each frame's
    // count is the next one's measure: from 2 to 3 closes the banner, from 2 to 1 just lowers the
    // mark.
    if (queued > queuedAtFirst.value_or(queued)) return FBGWindow::CloseWindow(object());
    queuedAtFirst = queued;
}

void Flyout::show(int letters)
{
    const int all = Alphabet2Manager::Instance()->tilesPerCollectionBox;
    const bool full = letters >= all;
    progress->setActive(!full);
    complete->setActive(full);
    // With 3 of 5 letters the bar stands at 0.6.
    progressSlider->setValue(static_cast<float>(letters) / static_cast<float>(all));
    sliderLabel->setText(formatText("{0}/{1}", letters, all));
}

void Flyout::receiveTile()
{
    Ref<SceneObject>& collected = Alphabet2Manager::Instance()->CurrentAlphabetTileObject;
    if (!collected) return UpdateUI();
    SceneObject& tile = *collected;
    // Converts the size to the scale of the new parent so that the tile looks unchanged: 80 wide
    // at scale 0.5 becomes 40 under a parent at scale 1.
    const Vec2 size =
        tile.transform().size() * (tile.transform().worldScale().x / flyToPos->transform().worldScale().x);
    // Read before the change of parent, which keeps the local values and so makes the tile jump;
    // setPosition puts it back below.
    const Vec3 from = tile.transform().position(), to = flyToPos->transform().position();
    tile.setParent(flyToPos.get(), Keep::Local);
    // On the board the tile was stretched to fill its cell. Without fixed anchors the size set
    // next would be relative to the new parent.
    tile.transform().setAnchors(middle);
    tile.transform().setSize(size);
    tile.transform().setPosition(from);
    moveAlong(tile, {from, CUtils::GetMiddlePoint(from, to, -0.3f), to}, flightTime, PathKind::Straight)
        .onComplete([this] {
            // Looked up again, as the tile may have vanished during the flight. Clearing the
            // reference keeps a later banner from taking it for a new one.
            Ref<SceneObject>& arrived = Alphabet2Manager::Instance()->CurrentAlphabetTileObject;
            if (arrived) arrived->destroy();
            arrived = nullptr;
            punchScale(*flyToPos->parent(), {0.06f, 0.06f, 0}, 0.3f, 1, 1);
            UpdateUI();
        });
}

void Flyout::UpdateUI()
{
    const auto letters = Alphabet2Manager::Instance();
    show(static_cast<int>(letters->GetCurrentCollectionBox().size()));
    if (!letters->IsCollectionBoxFull()) close();
}

void Flyout::close()
{
    // A later call replaces the countdown that is running, so only one is active and the latest
    // delay counts. Callers have to set delayBeforeClose first.
    stopRoutine(closing);
    closing = startRoutine(CloseAfterDelay());
}

Routine Flyout::CloseAfterDelay()
{
    co_await seconds(delayBeforeClose);
    co_await slideOut(*banner, slideTime);
    FBGWindow::CloseWindow(object());
}

void Flyout::openBox()
{
    if (auto windows = LVWindowManager::Instance())
        windows->ShowUGUIMonolith<LVAlphabetCollectionBoxPopup>(true);
}

void Flyout::ShowPopupAfterDelay()
{
    callLater(1, [] { openBox(); });
}

void Flyout::onLevelComplete()
{
    delayBeforeClose = 1.25f;
    if (Alphabet2Manager::Instance()->IsCollectionBoxFull()) {
        // The popup opens by itself in a moment, so a tap mustn't open it a second time. Its delay
        // of 1 is shorter than the 1.25 set above, so it comes before the banner leaves.
        completeButton->setInteractable(false);
        ShowPopupAfterDelay();
    }
    close();
}

void Flyout::onAnotherSceneLoaded(SceneType type)
{
    if (type != SceneType::Lobby) return;
    delayBeforeClose = 0.1f;
    close();
}

static void build(SceneObject& window, Flyout& flyout)
{
    // A full box may wait here for a while, so of the top bar it covers only the level's name.
    letGameGoOn(window);
    constexpr Vec2 size{420, 88};
    SceneObject& banner = addArea(window, "Banner", {top, {29, -58}, size});
    flyout.banner = banner;

    Image& paper = addPicture(banner, "shape/pill", {middle, {}, size});
    paper.setColor(palette().card);
    paper.takesInput = false;
    SceneObject& way = paper.object();
    way.setName("Progress");
    flyout.progress = way;
    flyout.progressSlider = addProgressBar(way, {leftEdge, {104, 0}, {200, 36}});
    flyout.sliderLabel = addWords(way, "", 36, {rightEdge, {-18, 0}, {92, 56}});

    SceneObject& full = addFilling(banner, "Complete");
    flyout.complete = full;
    KitButton& open = addButton(full, {"open_box_upper", "OPEN THE BOX"}, ButtonKind::Primary,
                                {top, {}, size - Vec2{0, 6}});
    open.label->setFontSize(36);
    open.label->setWrapping(false);
    open.label->transform().fillParent(100, 8, 24, 4);
    flyout.completeButton = open;
    full.setActive(false);

    Image& box = addPicture(banner, "picture/letter_box", {leftEdge, {24, 3}, {66, 66}});
    box.takesInput = false;
    // A point without size at the box's opening. receiveTile makes it the tile's parent and, on
    // landing, shakes the picture around it.
    flyout.flyToPos = addArea(box.object(), "Opening", {middle, {0, 12}, {}});
}
static const WindowTemplate<Flyout> flyout{build};
