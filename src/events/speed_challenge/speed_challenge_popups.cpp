/*
 * Builds the windows of the speed challenge and connects their buttons to the running event. For
 * each window, a build function lays out the card and fills in the popup's references, and a
 * static WindowTemplate pairs that function with the popup class. What the windows show comes
 * mostly from the handler's static state, read when a window is enabled or set up. Clicks look up
 * the event afresh, because it may be gone by then, and pass the decision on to it. The clear and
 * video popups also need a call from whoever shows them, Init or Setup, to replace their default
 * content.
 */
#include "events/speed_challenge/speed_challenge_popups.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "engine/base/values/format.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/amount.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_template.h"

using Handler = SpeedChallengeHandler;

static void close(Component& popup) { FBGWindow::CloseWindow(popup.object()); }

// --------------------------------------------------------------------------------------------------- medal

void SpeedChallengeMedalDisplay::Setup(int medalIndex, int stage)
{
    // medalIndex is a stage's MedalSpriteIndex, not its number. at() throws for an index outside
    // the list, so ordered_medal_sprites must be filled before the first Setup.
    medal_image->setPicture(skin(ordered_medal_sprites.at(static_cast<size_t>(medalIndex))));
    stage_text->setText(toText(stage));
    // Stage 0 stands for no medal yet, so its number is hidden.
    stage_text->object().setActive(stage > 0);
}

SpeedChallengeMedalDisplay& addMedalDisplay(SceneObject& parent, Place place)
{
    SceneObject& object = addArea(parent, "Medal", place);
    auto& display = object.add<SpeedChallengeMedalDisplay>();
    // Same order and length as Handler::MedalNames(), whose positions are used as indices here. A
    // medal added or moved in one list must change in the other.
    display.ordered_medal_sprites = {"medal/empty",    "medal/bronze_1", "medal/bronze_2", "medal/bronze_3",
                                     "medal/silver_1", "medal/silver_2", "medal/silver_3", "medal/gold_1",
                                     "medal/gold_2",   "medal/gold_3"};
    display.medal_image = addPicture(object, "medal/empty", {middle, {}, place.size});
    display.medal_image->keepAspect = true;
    display.medal_image->takesInput = false;
    const float height = place.size.y; // the number stands on the medal's inner disc
    // All measures follow the height, so the number stays on the disc at any size. A height of 330
    // gives letters of about 79, set about 63 below the middle in a box of 132 by 99. Below a
    // height of 125 the letters stay at 30.
    display.stage_text = addWords(object, "", std::max(30.f, height * 0.24f), Color::white(),
                                  {middle, {0, -height * 0.19f}, {height * 0.4f, height * 0.3f}});
    return display;
}

// --------------------------------------------------------------------------------------------------- start

void LVSpeedChallengeStartPopup::onCreate()
{
    // The event is looked up at the click and not when the window is made, since it can end while
    // the window is open. The window then just closes.
    start_button->clicked.add(*this, [this] {
        close(*this);
        if (auto* event = Handler::Instance()) event->OnStartClicked();
    });
}

// Minutes without a leading zero, seconds with two digits: 65 becomes "1:05".
static std::string clockText(int seconds) { return formatText("{0}:{1:00}", seconds / 60, seconds % 60); }

void LVSpeedChallengeStartPopup::onEnable()
{
    const SpeedChallengeStage* target = Handler::GetTargetStage();
    // After the last stage there is no target, and the texts stay as they are.
    if (!target) return;
    // A stage that was interrupted shows what is left of its time, for example "0:42". The value
    // is -1 before a stage has begun, and then, as with 0, the full limit is shown.
    const bool begun = Handler::StageRemainingSeconds > 0;
    medal->Setup(target->MedalSpriteIndex, target->StageNumber);
    stage->setText(formatText(
        Localization::Localize("complete_#_levels_in_time", "Complete {0} levels before the time is up!"),
        Handler::LevelsPerStage));
    time->setText(clockText(begun ? Handler::StageRemainingSeconds.get() : target->TimeSeconds));
    reward->setText(toText(target->Reward));
    players->setText(formatText(Localization::Localize("#_pct_of_players", "{0}% of players earn this medal"),
                                target->PercentOfPlayers));
}

// The medal's picture and number and the empty texts are filled in by onEnable, which reads the
// target stage afresh.
static void build(SceneObject& window, LVSpeedChallengeStartPopup& popup)
{
    Card card = addWindowCard(window, {"speed_challenge_upper", "SPEED CHALLENGE"});
    popup.medal = addMedalDisplay(card, {middle, {}, {270, 330}});
    popup.players = addWords(card, "", 36, palette().ink.withAlpha(0.8f));
    popup.stage = addParagraph(card, "", 50);
    SceneObject& row = addRow(card, 100, 18);
    addPicture(row, "picture/stopwatch", {middle, {}, {84, 96}}).keepAspect = true;
    popup.time = addWords(row, "", 66, {middle, {}, {200, 90}});
    addPicture(row, "coin", {middle, {}, {88, 88}});
    popup.reward = addAmount(row, 66);
    popup.start_button = addButton(card, {"start_upper", "START"});
}
static const WindowTemplate<LVSpeedChallengeStartPopup> start{build, [](LVSpeedChallengeStartPopup&) {}};

// --------------------------------------------------------------------------------------------------- clear

void LVSpeedChallengeClearPopup::onCreate()
{
    continueButton->clicked.add(*this, &LVSpeedChallengeClearPopup::OnClick_Continue);
    collectButton->clicked.add(*this, &LVSpeedChallengeClearPopup::OnClick_Collect);
    // Last step of collecting: OnClick_Collect plays the coins, and only their end closes the
    // window and lets the event go on. If the event is gone by then, the player is taken to the
    // lobby and not left on a finished board.
    coinsAnim->OnCompleteCallback = [this] {
        close(*this);
        if (auto* event = Handler::Instance())
            event->HandleCollectAction();
        else
            Handler::returnToLobby();
    };
}

// Fills both groups and shows one of them. It reads the handler's present state, so the finished
// level must be counted before the call, as OnComplete in the controller does.
void LVSpeedChallengeClearPopup::Init(bool stageComplete)
{
    levelGroup->setActive(!stageComplete);
    stageGroup->setActive(stageComplete);
    // The index counts from 0, so it equals the number of levels that lie before the current one.
    // At index 3 the text is "3/5" and the bar stands at 0.6.
    const int done = Handler::GetCurrentLevelIndex();
    progressText->setText(toText(done) + "/" + toText(Handler::LevelsPerStage));
    progress->setValue(static_cast<float>(done) / Handler::LevelsPerStage);
    if (const auto* earned = Handler::GetLastEarnedStage()) {
        medal->Setup(earned->MedalSpriteIndex, earned->StageNumber);
        rewardText->setText(toText(earned->Reward));
    }
}

// Closing leads to the controller's OnLevelClearClosed, which loads the game scene again. The next
// level is picked up there from the saved index.
void LVSpeedChallengeClearPopup::OnClick_Continue()
{
    close(*this);
    if (auto* level = MainController::instance()) level->OnLevelClearClosed();
}

void LVSpeedChallengeClearPopup::OnClick_Collect()
{
    // A second tap would start the coins again.
    collectButton->setInteractable(false);
    const auto* earned = Handler::GetLastEarnedStage();
    const Decimal coins = App::Player()->credits();
    // Counts up to the present balance, so the reward must already be part of it. With 500 coins
    // and a reward of 100 the animation runs from 400 to 500. No coins are added here.
    coinsAnim->Play(coins - (earned ? earned->Reward : 0), coins);
}

// Puts the view for a finished level and the one for a finished stage on the same card. Init must
// pick one, or both would show.
static void build(SceneObject& window, LVSpeedChallengeClearPopup& popup)
{
    Card card = addLastingCard(window, {"well_done_upper", "WELL DONE!"});
    SceneObject& level = addGroup(card);
    popup.levelGroup = level;
    addPicture(level, "picture/stopwatch", {middle, {}, {200, 220}}).keepAspect = true;
    popup.progress = addProgressBar(level);
    popup.progressText = addWords(level, "", 56);
    popup.continueButton = addButton(level, {"continue_upper", "CONTINUE"});
    SceneObject& stage = addGroup(card);
    popup.stageGroup = stage;
    popup.medal = addMedalDisplay(stage, {middle, {}, {330, 400}});
    SceneObject& row = addRow(stage, 120, 20);
    Image& coins = addPicture(row, "coin", {middle, {}, {104, 104}});
    popup.rewardText = addAmount(row, 84);
    popup.collectButton = addButton(stage, {"collect_upper", "COLLECT"});
    popup.coinsAnim = window.add<GridCoinCollectAnimationInstantiator>();
    // The coin picture beside the reward is given to the animation as its parent transform.
    popup.coinsAnim->animParentXfm = coins.object();
}
// Starts with the view for a finished level. The controller calls Init again with the real value
// once the window is shown.
static const WindowTemplate<LVSpeedChallengeClearPopup> clear{
    build, [](LVSpeedChallengeClearPopup& popup) { popup.Init(false); }};

// -------------------------------------------------------------------------------------------------- failed

void LVSpeedChallengeStageFailedPopup::onCreate()
{
    // Wraps an action for a button: close the window, then run the action if there is still an
    // event. act is captured by value because the click comes long after onCreate has returned.
    const auto then = [this](std::function<void(Handler&)> act) {
        return [this, act] {
            close(*this);
            if (auto* event = Handler::Instance()) act(*event);
        };
    };
    // The window closes whether or not there is a connection. The event is told which it was and
    // decides what follows.
    video_button->OnConnectionClick = [this](bool connected) {
        close(*this);
        if (auto* event = Handler::Instance()) event->OnWatchVideoClickedAction(connected);
    };
    try_again_button->clicked.add(*this, then([](Handler& event) { event.OnTryAgainClickAction(true); }));
    leave_button->clicked.add(*this, then([](Handler& event) { event.OnTryAgainClickAction(false); }));
}

static void build(SceneObject& window, LVSpeedChallengeStageFailedPopup& popup)
{
    Card card = addLastingCard(window, {"times_up_upper", "TIME'S UP!"});
    addPicture(card, "picture/stopwatch", {middle, {}, {230, 250}}).keepAspect = true;
    addParagraph(card, {"stage_failed", "So close! Watch a video for more time, or play the stage again."},
                 48);
    auto& video = addNetworkedButton(card, {"more_time_upper", "MORE TIME"}, ButtonKind::Primary);
    video.setIcon("video");
    popup.video_button = video;
    popup.try_again_button = addButton(card, {"try_again_upper", "TRY AGAIN"}, ButtonKind::Secondary);
    popup.leave_button = addButton(card, {"home_upper", "HOME"}, ButtonKind::Secondary);
}
static const WindowTemplate<LVSpeedChallengeStageFailedPopup> failed{
    build, [](LVSpeedChallengeStageFailedPopup&) {}};

// ------------------------------------------------------------------------------------------------- restart

void LVSpeedChallengeStageRestartConfirmationPopup::onCreate()
{
    // Both buttons only close the window. Each one is tested first, so the popup also works with a
    // card that lacks one of them.
    for (const auto& button : {closeButton, noButton})
        if (button) button->clicked.add(*this, [this] { ClosePopup(); });
    if (yesButton) yesButton->clicked.add(*this, [this] { ResetStage(); });
}

void LVSpeedChallengeStageRestartConfirmationPopup::onEnable()
{
    // The question is put together from two translations, so each language can have its own
    // question mark. In English it reads "RESTART STAGE?".
    title->setText(formatText(Localization::Localize("question_#", "{0}?"),
                              Localization::Localize("restart_stage_upper", STAGE_RESTART)));
}

// The order matters: the stage and the board's progress are reset before the game scene loads,
// because the new scene reads its level and clock from that saved state. Loading first could bring
// back the old stage.
void LVSpeedChallengeStageRestartConfirmationPopup::ResetStage()
{
    if (auto* event = Handler::Instance()) event->ResetCurrentStageProgress();
    if (auto* board = WordRegion::instance()) board->ClearLevelProgress();
    ClosePopup();
    App::getBehavior().metaGameBehavior().LoadScene(SceneType::Game);
}

void LVSpeedChallengeStageRestartConfirmationPopup::ClosePopup() { close(*this); }

static void build(SceneObject& window, LVSpeedChallengeStageRestartConfirmationPopup& popup)
{
    MessageCard made = addMessageCard(
        window, " ", {"restart_stage_text", "You'll restart from the first level with a full clock."},
        {{"yes_upper", "YES"}, {"no_upper", "NO"}});
    popup.title = made.card.title;
    popup.closeButton = made.card.close;
    // The answers come in the order in which they were passed above, YES first. Swapping the texts
    // without these two lines would make NO restart the stage.
    popup.yesButton = made.answers[0];
    popup.noButton = made.answers[1];
}
static const WindowTemplate<LVSpeedChallengeStageRestartConfirmationPopup> restart{
    build, [](LVSpeedChallengeStageRestartConfirmationPopup&) {}};

// ----------------------------------------------------------------------------------------------- more time

void LVSpeedChallengeVideoRewardPopup::onCreate()
{
    collect_button->clicked.add(*this, &LVSpeedChallengeVideoRewardPopup::OnClick_Collect);
}

// The seconds come from the handler, so the text, "+10 SEC" at present, follows the constant. The
// callback does the actual crediting. An empty one is allowed, and collecting then only closes the
// window.
void LVSpeedChallengeVideoRewardPopup::Setup(std::function<void()> onRewardCollectAction)
{
    reward_text->setText(
        formatText(Localization::Localize("plus_#_sec_upper", "+{0} SEC"), Handler::VideoRewardSeconds()));
    OnRewardCollectAction = std::move(onRewardCollectAction);
}

void LVSpeedChallengeVideoRewardPopup::OnClick_Collect()
{
    // The member is emptied before the call, so a second tap finds nothing to run. The callback
    // works from a local copy and runs while the window is still open.
    if (const auto collect = std::exchange(OnRewardCollectAction, {})) collect();
    close(*this);
}

static void build(SceneObject& window, LVSpeedChallengeVideoRewardPopup& popup)
{
    Card card = addLastingCard(window, {"thank_you_e_upper", "THANK YOU!"});
    addPicture(card, "picture/stopwatch", {middle, {}, {260, 280}}).keepAspect = true;
    popup.reward_text = addWords(card, "", 92);
    popup.collect_button = addButton(card, {"collect_upper", "COLLECT"});
}
static const WindowTemplate<LVSpeedChallengeVideoRewardPopup> video{
    build, [](LVSpeedChallengeVideoRewardPopup& popup) { popup.Setup({}); }};
