#include "events/extra_chapter/extra_chapter_popups.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "engine/base/values/format.h"
#include "engine/ui/input.h"
#include "events/banner.h"
#include "events/extra_chapter/extra_chapter_handler.h"
#include "player/economy/game_econ.h"
#include "presentation/kit/amount.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"

using Handler = ExtraChapterEventHandler;

static std::string withMultiplier(const char* key, const char* otherwise)
{
    return formatText(Localization::Localize(key, otherwise), App::getGameEcon().extraChapterEventMultiplier);
}

// --------------------------------------------------------------------------------------------- information

void LVExtraChapterRewardsPopup::Init(bool particpating)
{
    descriptionText->setText(
        particpating
            ? withMultiplier("chapter_rewards_unlocked", "{0}X Chapter Rewards unlocked for a limited time!")
            : withMultiplier("complete_chapter", "Complete a Chapter to unlock {0}X Chapter Rewards!"));
}

void LVExtraChapterRewardsPopup::onCreate()
{
    CloseButton->clicked.add(*this, &LVExtraChapterRewardsPopup::PressCloseButton);
    PlayButton->clicked.add(*this, &LVExtraChapterRewardsPopup::PressPlayButton);
}

void LVExtraChapterRewardsPopup::onEnable()
{
    callRepeatedly(0, 1, [this] { UpdateTimeRemaining(); });
    UpdateTimeRemaining();
}

void LVExtraChapterRewardsPopup::UpdateTimeRemaining()
{
    const Handler* event = Handler::Instance();
    const bool over = !event || event->TimeRemaining() <= TimeSpan();
    timeRemainingText->setText(over ? "00:00" : event->TimeRemainingFormatted());
    if (!over) return;
    PlayButton->object().setActive(false);
    cancelCalls();
}

void LVExtraChapterRewardsPopup::PressCloseButton() { FBGWindow::CloseWindow(object()); }

void LVExtraChapterRewardsPopup::PressPlayButton()
{
    FBGWindow::CloseWindow(object());
    if (SceneDictator::GetActiveSceneType() != SceneType::Game)
        App::getBehavior().metaGameBehavior().LoadScene(SceneType::Game);
}

static void build(SceneObject& window, LVExtraChapterRewardsPopup& popup)
{
    Card card = addCard(window, {"extra_chapter_reward_upper", "EXTRA CHAPTER REWARDS"});
    popup.CloseButton = card.close;
    addPicture(card, "picture/chest", {middle, {}, {320, 280}}).keepAspect = true;
    popup.descriptionText = addParagraph(card, "", 52);
    SceneObject& row = addRow(card, 90, 20);
    addIcon(addArea(row, "Clock", {middle, {}, {76, 76}}), "clock", 72, palette().accentShade);
    popup.timeRemainingText = addAmount(row, 62);
    popup.PlayButton = addButton(card, {"play_upper", "PLAY"});
}
static const WindowTemplate<LVExtraChapterRewardsPopup> information{
    build, [](LVExtraChapterRewardsPopup& popup) { popup.Init(false); }};

// -------------------------------------------------------------------------------------------------- banner

void LVExtraChapterEventProgressPopup::onFirstFrame() { startRoutine(show()); }

Routine LVExtraChapterEventProgressPopup::show()
{
    const auto tellTime = [this] {
        if (const Handler* event = Handler::Instance())
            timeRemainingText->setText(event->TimeRemainingFormatted());
    };
    tellTime();
    currentMultiplierText->setText(
        withMultiplier("chapter_complete_reward_upper", "{0} X CHAPTER COMPLETE REWARD"));
    banner->setActive(false);
    while (!LVWindowManager::Instance()->HasQueuedWindows()) co_await physicsStep();
    object().moveToFront();
    co_await seconds(0.125f);
    banner->setActive(true);
    co_await slideIn(*banner, 0.125f);
    canClick = true;
    for (int i = 0; i < 3; i++) {
        co_await seconds(1);
        tellTime();
    }
    co_await slideOut(*banner, 0.125f);
    object().setActive(false);
}

void LVExtraChapterEventProgressPopup::holdOn()
{
    canClick = false;
    frameSkips = 0;
}

// The third frame of a touch: by then one on the banner itself has been noticed.
void LVExtraChapterEventProgressPopup::onFrame()
{
    const bool touched = Input::touches() > 0 || Input::mouseHeld() || Input::mousePressed();
    frameSkips = touched && canClick ? frameSkips + 1 : 0;
    if (frameSkips == 3) object().setActive(false);
}

static void build(SceneObject& window, LVExtraChapterEventProgressPopup& popup)
{
    SceneObject& paper = addBanner(window, 180, 1020);
    leaveBalanceFree(paper);
    popup.banner = paper;
    addPicture(paper, "picture/chest", {leftEdge, {40, 4}, {160, 140}}).keepAspect = true;
    popup.currentMultiplierText = addWords(paper, "", 46, {leftEdge, {220, 34}, {710, 70}});
    popup.timeRemainingText =
        addWords(paper, "", 44, palette().accentShade, {leftEdge, {220, -38}, {710, 64}});
}
static const WindowTemplate<LVExtraChapterEventProgressPopup> banner{build};
