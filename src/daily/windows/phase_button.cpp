/*
 * Builds one half of the challenge popup and keeps its look in step with the manager, which holds
 * the state of the stages. UpdateUI asks the manager anew each time and derives from the answers
 * which of button, check mark, clock and missed label to show. It also stores whether a click
 * means a first try or a paid retry, and Play acts on that.
 */
#include "daily/windows/phase_button.h"

#include "daily/daily_challenge_manager.h"
#include "daily/windows/challenge_popup.h"
#include "engine/ui/layout.h"
#include "presentation/effects/radial_rays.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/window_manager.h"
#include "store/offers/out_of_coins.h"

using Manager = LVDailyChallengeManager;
using Phase = LVDailyChallengePhaseBtn;

void Phase::onCreate()
{
    button_play->OnConnectionClick = [this](bool) { Play(); };
    NotificationCenter::DefaultCenter().AddObserver(*this, Manager::DAILY_CHALLENGE_DATA_UPDATE);
}

bool Phase::isOpen() const
{
    return isMorning ? Manager::MorningChallengeAvailableNow() : Manager::EveningChallengeAvailableNow();
}
bool Phase::isFinished() const
{
    return isMorning ? Manager::MorningDailyChallengeFinished() : Manager::EveningDailyChallengeFinished();
}
// A phase that is open now counts as ahead too, in both branches, so UpdateUI rules out the open
// ones itself before it shows the clock.
bool Phase::isAhead() const
{
    return isMorning ? Manager::MorningAvailableOrUpcoming()
                     : Manager::EveningUpcoming() || Manager::EveningChallengeAvailableNow();
}

void Phase::showMissed(bool missed)
{
    Missed->setActive(missed);
    // Only a morning can be missed. A tint would turn its sun brown, not grey.
    if (isMorning) PhaseImage->setPicture(skin(missed ? "picture/sun_grey" : "picture/sun"));
}

void Phase::UpdateUI()
{
    const bool open = isOpen(), finished = isFinished(), stageDone = Manager::DailyChallengeFinished();
    const int stars = isMorning ? Manager::MorningStars() : Manager::EveningStars();
    showMissed(!isAhead() && !open && !finished);
    // A phase finished with 2 stars gets neither the check mark nor the missed label, so the group
    // around them is hidden as well.
    Checkmark->setActive(finished && stars >= REQUIRED_STARS_COUNT);
    // Reads what the lines above have just set, so it has to come after them.
    CheckOrMissedGroup->setActive(Checkmark->active() || Missed->active());

    upcoming->setActive(isAhead() && !open && !finished);

    // While the stage is not done, being open is enough. Once it is done, only a finished phase
    // with too few stars keeps its button: 2 stars allow a retry, 3 stars do not, and an
    // unfinished phase has nothing to retry.
    const bool playable = open && !(stageDone && (stars >= REQUIRED_STARS_COUNT || !finished));
    button_play->object().setActive(playable);
    rays->setActive(playable);
    starsGroup->setActive(finished);
    for (size_t i = 0; i < starsGroup->children().size(); i++)
        starsGroup->child(i)->get<Image>()->setPicture(
            skin(static_cast<int>(i) < stars ? starFillIcon : "picture/star_empty"));

    // Play relies on this value, so it has to follow the same condition as the label the player
    // sees.
    isRetryMode = open && stageDone;
    playText->setActive(open && !stageDone);
    retryGroup->setActive(isRetryMode);
    retryUnlockAmount->setText(toText(Manager::RetryCost()));
}

void Phase::Play()
{
    if (!isOpen()) { // it closed while the popup was open
        UpdateUI();
        return;
    }
    ClosePopup();
    if (!isRetryMode)
        Manager::Instance()->PlayLevel();
    else if (!Manager::Instance()->BuyRetry())
        offerCoins(TrackerPurchasePoints::Menu_DailyChallengeRetry_OOC);
}

void Phase::ClosePopup()
{
    // Without a popup above it, the phase closes nothing and Play simply goes on.
    if (auto* popup = object().getAbove<LVDailyChallengeV2Popup>()) FBGWindow::CloseWindow(popup->object());
}

// ----------------------------------------------------------------------------------------------- the looks

LVDailyChallengePhaseBtn& addPhase(SceneObject& row, bool morning)
{
    Image& sky = addPicture(row, "shape/round", {middle, {}, {387, 524}});
    sky.setColor(Color::fromHex(morning ? "FFB020" : "6F7DE8").withAlpha(0.17f));
    SceneObject& half = sky.object();
    half.setName(morning ? "Morning" : "Evening");
    auto& phase = half.add<Phase>();
    phase.isMorning = morning;

    // The rays share their middle with the sun or moon: the half is 524 high, so its top is 262
    // above the middle, and the picture's middle lies 32 + 88 below that, at 142. Moving or
    // resizing the picture means changing this offset too.
    SceneObject& rays = addArea(half, "Rays", {middle, {0, 142}, {300, 300}}); // it turns around its middle
    auto& burst = rays.add<UIRadialRays>();
    burst.takesInput = false;
    burst.innerColor = palette().glow.withAlpha(0.55f);
    burst.outerColor = burst.innerColor.withAlpha(0);
    burst.innerGlowColor = palette().glow.withAlpha(0.6f);
    rotateBy(rays, -360, 40).ease(Ease::Linear).loops(-1);
    phase.rays = rays;
    phase.PhaseImage =
        addPicture(half, morning ? "picture/sun" : "picture/moon", {top, {0, -32}, {176, 176}});

    addWords(half, morning ? Words("morning_upper", "MORNING") : Words("evening_upper", "EVENING"), 42,
             {top, {0, -212}, {360, 56}});
    // UpdateUI does not write this text, so it has to be filled from outside the class.
    phase.timeText = addWords(half, "", 34, palette().ink.withAlpha(0.75f), {top, {0, -266}, {360, 46}});
    SceneObject& stars = addArea(half, "Stars", {bottom, {0, 128}, {300, 72}});
    auto& line = stars.add<RowLayout>();
    line.align = middle;
    line.spacing = 10;
    for (int i = 0; i < Phase::REQUIRED_STARS_COUNT; i++)
        addPicture(stars, "picture/star_empty", {middle, {}, {72, 72}});
    phase.starsGroup = stars;

    auto& play = addNetworkedButton(half, "", ButtonKind::Primary, {bottom, {0, 22}, {344, 104}});
    play.object().setName(morning ? "Play Morning" : "Play Evening");
    phase.button_play = play;
    SceneObject& words = addFilling(play.face->object(), "Label");
    // Both labels lie inside this holder, so UpdateUI can go on switching them in each frame
    // without bringing them back while the button waits.
    play.hiddenWhileWaiting = {words};
    phase.playText =
        addWords(words, {"play_upper", "PLAY"}, 50, palette().on, {middle, {}, {300, 76}}).object();
    SceneObject& again = addFilling(words, "Retry");
    phase.retryGroup = again;
    addWords(again, {"retry_upper", "RETRY"}, 40, palette().on, {leftEdge, {24, 0}, {144, 60}});
    // The amount takes 20 to 108 from the right edge, and the coin begins at 112, which leaves a
    // gap of 4.
    addPicture(again, "coin", {rightEdge, {-112, 0}, {52, 52}}).takesInput = false;
    phase.retryUnlockAmount = addWords(again, "", 40, palette().on, {rightEdge, {-20, 0}, {88, 56}});

    SceneObject& result = addArea(half, "Result", {bottom, {0, 22}, {344, 104}});
    // Stands outside Result, because UpdateUI hides that group when there is neither a check mark
    // nor a missed label.
    phase.upcoming = addIcon(addArea(half, "Upcoming", {bottom, {0, 44}, {344, 104}}), "clock", 84,
                             palette().ink.withAlpha(0.45f))
                         .object();
    phase.CheckOrMissedGroup = result;
    phase.Checkmark = addIcon(result, "check", 88, Color::fromHex("2F9E52")).object();
    phase.Missed = addWords(result, {"missed_upper", "MISSED"}, 44, palette().ink.withAlpha(0.7f),
                            {middle, {}, {320, 66}})
                       .object();
    return phase;
}
