/*
 * Switches between the screens of a single scene by sliding, fading or jumping. Show hides the old
 * screen, records both ids and brings in the new one; the end of the tween leads to
 * OnTransitionComplete, which unlocks input, announces the change and runs the calls that waited.
 * While `animating` is set, further changes are refused. Exclusive windows use the same fades to
 * hide the current screen behind them.
 */
#include "presentation/screens/ui_screen_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/word_app.h"
#include "core/company_devices.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "player/player.h"
#include "presentation/widgets/placement/layout_sizing.h"
#include "presentation/windows/window_manager.h"
#include "server/sync/server_handler.h"

void UIScreen::onCreate() { screenCanvasGroup = &object().getOrAdd<CanvasGroup>(); }

void UIScreen::SetActive(bool state) { object().setActive(state); }

void UIScreenController::InitMonoSingleton()
{
    // This check just logs: a game screen left active is reported, not switched off.
    if (App::getBehavior().metaGameBehavior().UsesSingleScene())
        for (const auto& screen : uiScreens)
            if (screen && screen->id == GameScreenId && screen->object().active())
                logError("Game Screen active in scene, deactivate this node to prevent the game board from "
                         "drawing "
                         "backwards.",
                         &screen->object());
    if (auto windows = LVWindowManager::Instance()) {
        windows->onWindowOpened.add(*this, &UIScreenController::OnMonolithWindowOpened);
        windows->onWindowClosed.add(*this, &UIScreenController::OnMonolithWindowClosed);
    }
    OnSceneChangeComplete.add(*this, &UIScreenController::OnScreenChangeSavePlayerData);
}

// Places count in widths of the screen, which may change at any moment.
static void placeScreen(UIScreen& screen, float widths)
{
    // With widths -1 and a screen 1080 wide, the layout goes to x = -1080 and its world objects to
    // minus one camera width. These all get the same x and keep their own y and z.
    Transform& place = screen.transform();
    place.setAnchoredPosition({widths * place.size().x, place.anchoredPosition().y});
    for (const auto& thing : screen.worldObjects) {
        const Vec3 at = thing->transform().position();
        thing->transform().setPosition({widths * UIScreenController::WorldWidth(), at.y, at.z});
    }
}

// A screen that has left waits one width aside, which is more in a wider window.
static void keepAside(UIScreen& screen)
{
    // Only the side is read from the old position: after a widening from 1080 to 1920, x = -1080
    // becomes -1920. A screen at 0 is in view and stays.
    if (const float x = screen.transform().anchoredPosition().x; x != 0) placeScreen(screen, x < 0 ? -1 : 1);
}

// Each screen is switched on once, so that all that sits on it has been created.
void UIScreenController::onFirstFrame()
{
    for (const auto& screen : uiScreens) {
        screen->Initialize();
        screen->SetActive(true);
        HideUIScreen(screen.get(), false, false, {});
        // A sliding screen is left alone, since its tween places it anew at each step. The
        // controller is held by a Ref because the detector may outlive it.
        screen->object().add<UGUIDimensionChangeDetector>().OnDimensionChange = [self = Ref(this), screen] {
            if (self && !self->isSliding(*screen)) keepAside(*screen);
        };
    }
    if (!WordApp::DeferredEventHasFired()) {
        WordApp::DeferredGameUIReadyEvent.add(*this, &UIScreenController::OnEventTriggered);
    } else if (!currentUIScreen) {
        // After the consent or a minigame nobody else says that the lobby stands, and its popups wait for
        // that.
        OnEventTriggered();
        OnSceneChangeComplete();
    }
}

bool UIScreenController::isSliding(const UIScreen& screen) const
{
    // Both the arriving and the leaving screen count, and Show has stored their ids by the time
    // the first step runs.
    return animating && (screen.id == CurrentScreenId() || screen.id == previousUIScreenID);
}

void UIScreenController::OnEventTriggered()
{
    WordApp::DeferredGameUIReadyEvent.remove(*this);
    // If another screen has been shown in the meantime, the main one does not push it aside.
    if (!currentUIScreen) Show(MainScreenId, false, false);
}

UIScreen* UIScreenController::GetScreen(const std::string& id) const
{
    for (const auto& screen : uiScreens)
        if (screen && screen->id == id) return screen.get();
    logError("[UIScreenController] No UIScreen exists with the id " + id, this);
    return nullptr;
}

float UIScreenController::WorldWidth()
{
    const Camera* camera = Camera::main();
    // The camera stores half its height: 5 with an aspect of 0.5 gives a width of 5. Without a
    // camera the result is 0, which places world objects at x = 0.
    return camera ? 2 * camera->halfHeight * camera->aspect() : 0;
}

// --------------------------------------------------------------------------------------------- the changes

bool UIScreenController::Show(const std::string& id, bool back, bool animate, bool overlay,
                              Done onTweenFinished, const std::string& data)
{
    // A refused call is not remembered; whoever must not lose it goes through whenStill.
    if (animating) return false;
    UIScreen* next = GetScreenInfo(id);
    if (!next) return false;
    next->SetActive(true);
    isCurrentScreenInvisible = false;
    const Ref<UIScreen> old = currentUIScreen;
    // An overlay leaves the old screen standing beneath it, and a screen shown again is not hidden
    // first.
    if (!overlay && old && old != next)
        HideUIScreen(old.get(), animate, back, [this, old] {
            if (old) OnFinishedHiding(*old);
        });
    OnSwitchingScreens(CurrentScreenId(), id, overlay);
    // The very first screen has no predecessor, so the main one is noted as such.
    previousUIScreenID = old ? old->id : MainScreenId;
    // Must be set before ShowUIScreen, because setAnimating works on the current screen and
    // listeners compare its id with the previous one.
    currentUIScreen = next;
    if (auto windows = LVWindowManager::Instance())
        windows->AddOp("SCREEN " + previousUIScreenID + " to " + id + "!", WindowQueue::color_screen);
    ShowUIScreen(*next, animate, back, std::move(onTweenFinished), data);
    return true;
}

void UIScreenController::whenStill(Object& owner, Done call)
{
    // Queued calls run in the order they came, once a transition ends; the owner is kept with the
    // call so that it can be dropped if the owner is gone.
    if (animating)
        waiting.emplace_back(&owner, std::move(call));
    else
        call();
}

// A screen gets all its input back, whatever had stopped it when the screen was last seen.
void UIScreenController::setAnimating(bool now)
{
    animating = now;
    if (auto windows = LVWindowManager::Instance())
        windows->object().getOrAdd<CanvasGroup>().interactable = !now;
    // Needs a current screen, which Show has set before it gets here.
    CanvasGroup& group = *currentUIScreen->screenCanvasGroup;
    group.interactable = true;
    group.blocksInput = !now;
}

void UIScreenController::ShowPreviousScreen()
{
    // Show then makes the screen just left the previous one, so calling this twice leads back to
    // where it began. The screen that opens gets the id of the one left as its data.
    if (previousUIScreenID != CurrentScreenId())
        Show(previousUIScreenID, true, true, false, {}, CurrentScreenId());
}

void UIScreenController::HideOverlay(const std::string& id, Done onTweenFinished)
{
    HideUIScreen(GetScreenInfo(id), true, false, std::move(onTweenFinished));
}

void UIScreenController::RefreshGameScene()
{
    // No screen moves here; listeners are merely told of a change. While the game is the current
    // screen, both ids are now equal and the saving listener does nothing.
    previousUIScreenID = GameScreenId;
    OnSceneChangeComplete();
}

void UIScreenController::ShowUIScreen(UIScreen& screen, bool animate, bool back, Done done,
                                      const std::string& data)
{
    screen.OnShowing(data);
    auto complete = [this, done = std::move(done)] { OnTransitionComplete(done); };
    if (transitionStyle == TransitionStyle::Fade) {
        const Vec3 at = screen.transform().localPosition();
        // Fading screens all stand at the centre and differ in alpha alone, so any sideways shift
        // is taken back.
        screen.transform().setLocalPosition({0, at.y, at.z});
        if (exclusiveWindowShowing) {
            // It comes to light when the window closes.
            screen.screenCanvasGroup->setAlpha(0);
            // Tells FadeCurrentScreenToInvisible that this change has yet to be announced.
            isSceneChangeFadeOut = true;
            return;
        }
        FadeUIScreen(screen, 0, 1, animate, true, complete);
        // Comes after the fade has been started, since FadeUIScreen already opens the input of a
        // screen that is to appear, and this closes it again until the tween ends.
        setAnimating(animate);
        return;
    }
    const bool slides = transitionStyle == TransitionStyle::Slide && animate;
    FadeUIScreen(screen, 1, 1, false, true, {}); // it may have left behind a window that hid it
    // Going forward, the new screen travels from 1 to 0 while the old one goes from 0 to -1; going
    // back, from -1 to 0 and from 0 to 1. The signs here and in HideUIScreen must stay opposite,
    // or the two would slide across each other.
    TransitionUIScreen(screen, back ? -1 : 1, 0, slides, true, complete);
    setAnimating(slides);
}

void UIScreenController::HideUIScreen(UIScreen* screen, bool animate, bool back, Done done)
{
    if (!screen) return;
    screen->OnHiding(animate);
    if (transitionStyle == TransitionStyle::Fade) {
        // Starts from the present alpha, so a screen already hidden behind a window does not flash
        // up.
        FadeUIScreen(*screen, screen->screenCanvasGroup->alpha(), 0, animate, false, std::move(done));
        return;
    }
    screen->screenCanvasGroup->blocksInput = false;
    TransitionUIScreen(*screen, 0, back ? 1 : -1, animate && transitionStyle == TransitionStyle::Slide, false,
                       std::move(done));
}

void UIScreenController::TransitionUIScreen(UIScreen& screen, float fromWidths, float toWidths, bool animate,
                                            bool showing, Done done)
{
    // `done` runs at the end of a tween and not after a jump. That is why the jump switches the
    // screen off here, and why onFirstFrame announces the change itself.
    placeScreen(screen, animate ? fromWidths : toWidths);
    if (animate)
        tweenFloat(
            screen.object(), [fromWidths] { return fromWidths; },
            [&screen](float widths) { placeScreen(screen, widths); }, toWidths, transitionDuration)
            .ease(easeType)
            .onComplete(std::move(done));
    else if (!showing && screen.disableWhenOffScreen)
        screen.SetActive(false);
}

void UIScreenController::FadeUIScreen(UIScreen& screen, float fromAlpha, float toAlpha, bool animate,
                                      bool showing, Done done)
{
    CanvasGroup* group = screen.screenCanvasGroup.get();
    // An earlier fade of this group would go on writing its own alpha against the new one.
    stopTweens(*group);
    if (animate) {
        group->setAlpha(fromAlpha);
        fadeTo(*group, toAlpha, transitionDuration).ease(easeType).onComplete(std::move(done));
    } else {
        group->setAlpha(toAlpha);
        if (!showing && screen.disableWhenOffScreen) screen.SetActive(false);
    }
    // Input follows the goal and not the present alpha: a screen fading to 0 loses it at once, one
    // fading to 1 has it from the start.
    group->interactable = group->blocksInput = toAlpha >= 0.5f;
}

void UIScreenController::OnTransitionComplete(const Done& done)
{
    // The lock is lifted first, so that `done` and the listeners may call Show themselves.
    setAnimating(false);
    if (done) done();
    OnSceneChangeComplete();
    // A waiting call may start the next transition; the rest then stay queued until that one ends.
    while (!animating && !waiting.empty()) {
        // Taken out of the queue before it runs, because the call may add to the queue.
        const auto [owner, call] = std::move(waiting.front());
        waiting.pop_front();
        if (owner) call();
    }
}

void UIScreenController::OnFinishedHiding(UIScreen& screen)
{
    if (screen.disableWhenOffScreen) screen.SetActive(false);
}

// --------------------------------------------------------------------------------------- exclusive windows

void UIScreenController::OnMonolithWindowOpened(bool exclusive)
{
    if (!allowExclusiveWindows) return;
    exclusiveWindowShowing = exclusive;
    // An ordinary window opening over a hidden screen brings that screen back.
    if (exclusive)
        FadeCurrentScreenToInvisible(true);
    else if (isCurrentScreenInvisible)
        FadeCurrentScreenToInvisible(false);
}

void UIScreenController::OnMonolithWindowClosed()
{
    const auto windows = LVWindowManager::Instance();
    // After an exclusive window the screen returns at once; if it is hidden for another reason, it
    // waits until no more windows are queued.
    if (exclusiveWindowShowing || (isCurrentScreenInvisible && windows && !windows->HasQueuedWindows()))
        FadeCurrentScreenToInvisible(false);
    exclusiveWindowShowing = false;
}

void UIScreenController::FadeCurrentScreenToInvisible(bool state)
{
    // During a transition the alpha belongs to that transition's own tween.
    if (!currentUIScreen || animating) return;
    isCurrentScreenInvisible = state;
    Done done;
    // The change that ShowUIScreen left open is announced when this fade has ended.
    if (isSceneChangeFadeOut)
        done = [this] {
            animating = false;
            OnSceneChangeComplete();
        };
    FadeUIScreen(*currentUIScreen, currentUIScreen->screenCanvasGroup->alpha(), state ? 0 : 1, true, !state,
                 std::move(done));
}

void UIScreenController::OnScreenChangeSavePlayerData()
{
    // Equal ids mean that no real change took place, as when the main screen is the first to be
    // shown.
    if (CurrentScreenId() == previousUIScreenID) return;
    App::Player()->SaveState();
    ServerHandler::Instance()->RequestDataFlush();
}

void LVScreen::onFirstFrame()
{
    lastScreenWidth = static_cast<int>(Screen::size().x);
    lastScreenHeight = static_cast<int>(Screen::size().y);
}

void LVScreen::onLateFrame()
{
    const int width = static_cast<int>(Screen::size().x), height = static_cast<int>(Screen::size().y);
    // Sizes are compared in whole pixels, and onFirstFrame has stored the first one, so the
    // opening size is not reported as a change.
    if (width == lastScreenWidth && height == lastScreenHeight) return;
    lastScreenWidth = width;
    lastScreenHeight = height;
    onScreenSizeChanged();
}
