/*
 * Brings the goals to the player: a button in the level, a window with a row for each kind of
 * goal, and the coins for those reached. The controller's progress event makes the button sparkle
 * or shake, and a click on it opens the window. SetupUI() fills the rows from the open goals;
 * collecting one changes the controller first, then plays the coins, and their end fills the rows
 * again. While the coins fly, the window neither closes nor collects. The row of the daily
 * challenges can also request their data and hand over to their own popup.
 */
#include "events/goals/goals_window.h"

#include "app/app.h"
#include "app/scenes/scene_dictator.h"
#include "daily/daily_challenge_manager.h"
#include "daily/windows/challenge_popup.h"
#include "engine/base/log.h"
#include "engine/base/values/enum_names.h"
#include "engine/base/values/format.h"
#include "engine/draw/particles.h"
#include "engine/ui/layout.h"
#include "events/goals/challenge_controller.h"
#include "events/goals/goals_flyout.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/amount.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "social/analytics/services/amplitude_plugin.h"

#include <algorithm>

using Manager = LVDailyChallengeManager;

// -------------------------------------------------------------------------------------------------- button

void LVChallengeButton::onCreate()
{
    const auto goals = LVChallengeController::Instance();
    // With the default unlock level of 25, a player on level 24 sees no button and one on level 25
    // does. A hidden button leaves before it subscribes, so no progress reaches it.
    if (!goals->featureEnabled() || App::Player()->level() < goals->unlockLevel) {
        object().setActive(false);
        return;
    }
    // A new scene allows the shake for a reached goal once more.
    SceneDictator::Instance()->OnSceneLoaded.add(*this,
                                                 [this](SceneType) { hasShownCompletedThisScene = false; });
    goals->onAnyChallengeProgress.add(*this, &LVChallengeButton::OnProgressGained);
}

void LVChallengeButton::OnProgressGained(bool completed, ChallengeType)
{
    // Only the first goal reached in a scene shakes the button. Plain progress, and further goals
    // reached in that scene, give sparks.
    if (!completed || hasShownCompletedThisScene) {
        challengeProgressParticle->play();
        return;
    }
    hasShownCompletedThisScene = true;
    shakeRotation(object(), 0.7f, 50, 20, 90);
}

void LVChallengeButton::OnButtonClick()
{
    MyButton::OnButtonClick();
    // The daily challenge is asked about first, so it wins over the speed challenge; the ordinary
    // level is what remains. The access point is set before the window opens.
    AmplitudePlugin::setLastFeatureAccessPoint(
        Manager::PlayingChallenge()                      ? AmplitudePlugin::goals_dc_goal_button
        : SpeedChallengeHandler::PlayingSpeedChallenge() ? AmplitudePlugin::goals_sc_goal_button
                                                         : AmplitudePlugin::goals_gameplay_goal_button);
    showWindow<LVChallengeWindow>();
}

void addGoalsButton(SceneObject& slot)
{
    KitButton& button = addRoundButton(slot, "goals");
    button.object().setName("Goals");
    auto& sparks = addArea(button.object(), "Progress", {middle, {}, {}}).add<Particles>();
    sparks.takesInput = false;
    sparks.playsAtCreation = sparks.loops = false;
    // No steady stream and no start of its own: each play() throws one burst of 12 stars, which
    // fade as they age.
    sparks.rate = 0;
    sparks.bursts = {{0, 12}};
    sparks.duration = 0.2f;
    sparks.picture = skin("fx/star");
    sparks.colors = {palette().glow, palette().accent};
    sparks.speed = {120, 320};
    sparks.drag = 2;
    sparks.life = {0.4f, 0.8f};
    sparks.size = {16, 36};
    sparks.alphaOverLife = [](float age) { return 1 - age; };
    button.object().add<LVChallengeButton>().challengeProgressParticle = sparks;
}

// ----------------------------------------------------------------------------------------------------- row

void LVChallengeProgressDisplay::Init(const ChallengeTask& goal, SceneObject& window)
{
    parentPopup = window;
    const bool complete = goal.isComplete();
    // The collect button and the bar share the same place on the plate, so exactly one of them is
    // shown. At 12 of 10 it is the button, at 9 of 10 the bar.
    collectButton->object().setActive(complete);
    fillBarParentObject->setActive(!complete);
    buttonCoinValueText->setText(toText(LVChallengeController::Instance()->challengeReward));
    progressBar->setValue(goal.getPercent());
    progressText->setText(formatText("{0}/{1}", goal.progress, goal.target));
    if (goal.subject == ChallengeType::DailyChallenge) showChallenge();
}

void LVChallengeProgressDisplay::showChallenge()
{
    // While a challenge is being played, the row offers no way into another.
    const bool available = Manager::FeatureAvailable() && Manager::Instance() && !Manager::PlayingChallenge();
    const bool sun =
        available && Manager::MorningChallengeAvailableNow() && !Manager::MorningDailyChallengeFinished();
    const bool moon =
        available && Manager::EveningChallengeAvailableNow() && !Manager::EveningDailyChallengeFinished();
    sunImage->setActive(sun);
    moonImage->setActive(moon);
    // The button shows while at least one of the two challenges is open and unfinished; its sign
    // tells which.
    challenge_Button->object().setActive(sun || moon);
    // Assigned, not added: Init() runs at every refresh, and the handler must not pile up.
    challenge_Button->OnConnectionClick = [this](bool connected) { OnDailyChallengePressed(connected); };
}

void LVChallengeProgressDisplay::OnDailyChallengePressed(bool connected)
{
    if (!connected) {
        // The goals window makes way for the message, whose callback opens a fresh one.
        showWindow<LVMessagePopup>(true)->SetupInternetRequired([] {
            showWindow<LVChallengeWindow>();
            return true;
        });
        FBGWindow::CloseWindow(*parentPopup);
        return;
    }
    const auto manager = Manager::Instance();
    // Asked again at the press, because the window may have stood open since showChallenge() while
    // a challenge began, ended or was finished.
    const bool open =
        (Manager::MorningChallengeAvailableNow() && !Manager::MorningDailyChallengeFinished()) ||
        (Manager::EveningChallengeAvailableNow() && !Manager::EveningDailyChallengeFinished());
    if (!Manager::FeatureAvailable() || !manager || !open || !Manager::IsDataReady() || inRequest) return;
    // Keeps further presses from starting a second request until OnComplete() clears it.
    inRequest = true;
    // The answer may come after the window has closed. The Ref is empty then, and nothing is
    // called on a row that no longer exists. The callback is set before the request starts, so
    // that even an immediate answer finds it.
    manager->currentRequestCallback = [row = Ref(this)](bool success) {
        if (row) row->OnComplete(success);
    };
    manager->DoRequest();
}

void LVChallengeProgressDisplay::OnComplete(bool)
{
    inRequest = false;
    showWindow<LVDailyChallengeV2Popup>();
    FBGWindow::CloseWindow(*parentPopup);
}

// -------------------------------------------------------------------------------------------------- window

void LVChallengeWindow::onCreate()
{
    // The rows and their kinds must be in place by now, since each handler keeps its own copy of
    // the kind.
    for (const auto& row : challengeProgressDisplays)
        row->collectButton->clicked.add(*this, [this, kind = row->myType] { OnClickCollect(kind); });
}

void LVChallengeWindow::onEnable()
{
    // Set before the rows are filled, so that no collection can begin without an end that unlocks
    // the window.
    gridCoinAnimator->OnCompleteCallback = [this] { OnCollectComplete(); };
    SetupUI();
}

void LVChallengeWindow::SetupUI()
{
    const auto goals = LVChallengeController::Instance();
    if (!goals) {
        logLine("can't init challenge window without an active challenge tracker");
        return Close();
    }
    coinRewardText->setText(toText(goals->challengeReward));
    // Earlier refreshes may have reordered the rows, so the first in the list need not be the
    // topmost. The lowest index among them is where the goals begin, and what stands above stays
    // above. The list must not be empty. With rows at 2 to 5, the first open goal goes to 2 and
    // the next to 3, in the controller's order.
    int place = challengeProgressDisplays.front()->object().siblingIndex();
    for (const auto& row : challengeProgressDisplays) {
        place = std::min(place, row->object().siblingIndex());
        // All are hidden first, so that a goal which is no longer open leaves no row behind.
        row->object().setActive(false);
    }
    for (const ChallengeTask& goal : goals->openTasks()) {
        const auto row = std::find_if(challengeProgressDisplays.begin(), challengeProgressDisplays.end(),
                                      [&](const auto& each) { return each->myType == goal.subject; });
        // A kind without a row ends the refresh here; the goals after it stay hidden.
        if (row == challengeProgressDisplays.end()) {
            logLine("trying to display progress for " + toText(goal.subject) +
                    " but no display element can be found");
            return;
        }
        (*row)->object().setActive(true);
        (*row)->Init(goal, object());
        (*row)->object().setSiblingIndex(place++);
    }
}

void LVChallengeWindow::OnClickCollect(ChallengeType kind)
{
    // A second click during the animation would start it again over the first.
    if (waitForAnimation) return;
    const auto goals = LVChallengeController::Instance();
    if (!goals->TryCompleteChallenge(kind)) return;
    waitForAnimation = true;
    // The coins start from the button that was clicked, so this has to be set before Play().
    for (const auto& row : challengeProgressDisplays)
        if (row->myType == kind) gridCoinAnimator->startAt(row->collectButton->object());
    const Decimal coins = App::Player()->credits();
    // The reward is already part of the balance here, so the count starts below it: with 325 coins
    // now and a reward of 25, it runs from 300 to 325.
    gridCoinAnimator->Play(coins - goals->challengeReward, coins);
}

void LVChallengeWindow::OnCollectComplete()
{
    // The collected goal now shows its next target, and only then are clicks and closing allowed
    // again.
    SetupUI();
    waitForAnimation = false;
}

void LVChallengeWindow::Close()
{
    if (!waitForAnimation) FBGWindow::CloseWindow(object());
}

static constexpr float rowHeight = 206;

static LVChallengeProgressDisplay& addGoal(SceneObject& card, ChallengeType kind, const Words& name,
                                           const std::string& picture)
{
    // The daily row is narrower to make room for its extra button. Its title ends at 164 + 490 =
    // 654, and the button begins at 820 - 24 - 126 = 670.
    const bool daily = kind == ChallengeType::DailyChallenge;
    SceneObject& plate = addListRow(card, rowHeight);
    plate.setName(toText(kind));
    plate.transform().setSize({820, rowHeight});
    auto& row = plate.add<LVChallengeProgressDisplay>();
    row.myType = kind;
    addPicture(plate, picture, {leftEdge, {30, 2}, {110, 110}}).keepAspect = true;
    Text& title = addWords(plate, name, 42, {topLeft, {164, -20}, {daily ? 490.f : 620.f, 58}});
    title.setAlign(TextAlign::Left);

    SceneObject& bar = addArea(plate, "Progress", {bottomLeft, {164, 42}, {daily ? 490.f : 620.f, 56}});
    row.fillBarParentObject = bar;
    row.progressBar = addProgressBar(bar, {leftEdge, {}, {380, 40}});
    row.progressText = addWords(bar, "", 36, {leftEdge, {398, 0}, {daily ? 92.f : 222.f, 46}});
    row.progressText->setAlign(TextAlign::Left);

    KitButton& collect =
        addButton(plate, "", ButtonKind::Good, {bottomLeft, {164, 30}, {daily ? 300.f : 330.f, 88}});
    collect.object().setName("Collect " + toText(kind));
    collect.setSign("coin");
    row.collectButton = collect;
    row.buttonCoinValueText = collect.label;
    // The other rows have no challenge button, sun or moon. Those references stay empty, which is
    // why Init() calls showChallenge() for the daily kind only.
    if (!daily) return row;

    auto& go = addNetworkedButton(plate, "", ButtonKind::Secondary, {rightEdge, {-24, 4}, {126, 126}});
    go.object().setName("Go to the challenge");
    row.challenge_Button = go;
    const auto addSign = [&](const char* sign) -> SceneObject& {
        Image& image = addPicture(go.face->object(), sign, {middle, {}, {86, 86}});
        // The sign lies on top of the button and must let the touch through to it.
        image.takesInput = false;
        go.hiddenWhileWaiting.emplace_back(image.object());
        return image.object();
    };
    row.sunImage = addSign("picture/sun");
    row.moonImage = addSign("picture/moon");
    return row;
}

static void build(SceneObject& window, LVChallengeWindow& goals)
{
    Card card = addCard(window, {"goals_upper", "GOALS"}, 980);
    // Closing goes through Close(), which refuses while coins are flying.
    card.close->clicked.add(goals, &LVChallengeWindow::Close);
    card.object.get<LineLayout>()->spacing = 24;
    SceneObject& row = addRow(card, 80, 14);
    addWords(row, {"each_goal_pays", "Each goal pays"}, 44, {middle, {}, {420, 70}});
    addPicture(row, "coin", {middle, {}, {72, 72}});
    goals.coinRewardText = addAmount(row, 52);
    using Type = ChallengeType;
    // This order is only that of creation; SetupUI() arranges the rows anew. Each kind needs its
    // row here, or the refresh stops at the missing one.
    goals.challengeProgressDisplays = {
        addGoal(card, Type::CollectSecondaryCurrency, {"collect_golden_apples", "Collect Golden Apples"},
                "picture/golden_fruit"),
        addGoal(card, Type::DailyChallenge, {"complete_daily_challenges", "Complete Daily Challenges"},
                "picture/star"),
        addGoal(card, Type::ExtraWords, {"find_extra_words", "Find Extra Words"}, "picture/jar"),
        addGoal(card, Type::UseAnyHint, {"use_hints", "Use Hints"}, "picture/bulb")};
    goals.gridCoinAnimator = window.add<GridCoinCollectAnimationInstantiator>();
}
static const WindowTemplate<LVChallengeWindow> goals{build, [](LVChallengeWindow&) {}};
