/*
 * Celebrates a solved puzzle and leads on to the next one or home. InitialSetup hides the content
 * and puts level and stars back to where they stood before the puzzle. UpdateUI then brings the
 * parts in one after another and starts an AddStar for the stars earned, which moves the bar and,
 * when a level is full, starts the flight of the coins. These routines overlap and share
 * currentStar, currentLevel and starsRequired, so the order in which those change matters.
 */
#include "games/number_puzzle/windows/level_clear_popup.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "games/number_puzzle/rules/nbl_game_econ.h"
#include "games/number_puzzle/shorthands.h"
#include "games/shared/screens/background_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/emblem.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/game_screen_window.h"
#include "presentation/windows/window_template.h"

static std::string nameOf(Difficulty difficulty)
{
    const std::string name = toText(difficulty);
    // A difficulty with the text "Scholar" asks for the key scholar_upper and passes SCHOLAR along
    // with it.
    return Localization::Localize(toLower(name) + "_upper", toUpper(name));
}

void NumbrelleLevelClearPopup::onCreate()
{
    homeButton->clicked.add(*this, &NumbrelleLevelClearPopup::OnClick_Home);
    sameDifficultyButton->clicked.add(*this, &NumbrelleLevelClearPopup::OnClick_SameDifficulty);
    higherDifficultyButton->clicked.add(*this, &NumbrelleLevelClearPopup::OnClick_HigherDifficulty);
}

void NumbrelleLevelClearPopup::onEnable()
{
    // Has to come before the routine, whose fades start from the values set here.
    InitialSetup();
    startRoutine(UpdateUI());
    playSound(LVAudioDefinition::GeneralClip::LevelComplete);
}

void NumbrelleLevelClearPopup::InitialSetup()
{
    for (const auto& group : {titleGroup, infoGroup, starStreakGroup, homeButtonGroup, newNumbrelleGroup}) {
        group->setAlpha(0);
        // A group with alpha 0 could still take taps, so it is switched off as well until UpdateUI
        // has shown the stars.
        group->interactable = false;
    }
    homeButton->setInteractable(false);
    paper->setOpacity(0);
    for (const auto& hexagon : backgroundHexagons) {
        hexagon->transform().setScale(0);
        // The window is used again for later puzzles. A fade still running from the last time
        // would overwrite the opacity set on the next line.
        stopTweens(*hexagon);
        hexagon->setOpacity(1);
    }
    for (const auto& star : stars) star->setActive(false);

    const Difficulty played = controller().currentDifficulty;
    difficulty->setText(nameOf(played));
    sameDifficultyText->setText(nameOf(played));
    // After Scholar and after Master this yields Master. In the second case the name is not seen,
    // as the button is hidden below.
    higherDifficultyText->setText(
        nameOf(played == Difficulty::Apprentice ? Difficulty::Scholar : Difficulty::Master));
    higherDifficultyButton->object().setActive(played != Difficulty::Master);
    const TimeSpan time = TimeSpan::seconds(controller().GetTimerValue());
    // The hours appear once there is at least one: 75 seconds give 01:15, and 3725 give 01:02:05.
    timerText->setText(
        time.hoursPart() < 1
            ? formatText("{0:D2}:{1:D2}", time.minutesPart(), time.secondsPart())
            : formatText("{0:D2}:{1:D2}:{2:D2}", time.hoursPart(), time.minutesPart(), time.secondsPart()));
    // The state from before the puzzle, as the bar has to travel from there. AddStar counts up to
    // the new one.
    currentLevel = controller().PrevLevel();
    currentStar = controller().PrevStar();
    starsRequired = NBLGameEcon::getStarRequired(currentLevel);
    levelUpAnimationInProgress = false;
    currentLevelText->setText(toText(currentLevel));
    // Both sides are made floats because a division of integers would show an empty bar until the
    // level is full.
    levelProgress->setValue(float(currentStar) / float(starsRequired));
    showProgress();
}

void NumbrelleLevelClearPopup::showProgress()
{
    levelProgressPercentage->setText(formatText("{0} / {1}", currentStar, starsRequired));
}

Routine NumbrelleLevelClearPopup::UpdateUI()
{
    fadeTo(*titleGroup, 1, 0.4f);
    co_await seconds(0.3f);
    startRoutine(FanOut());
    // The fan needs 1.7 seconds in all, so its last hexagons are still growing when the paper
    // begins to cover them.
    co_await seconds(1.2f);
    fadeTo(*infoGroup, 1, 0.35f);
    opacityTo(*paper, 1, 0.35f);
    // Behind the paper only their outermost corners would show.
    for (const auto& hexagon : backgroundHexagons) opacityTo(*hexagon, 0, 0.35f);
    co_await seconds(0.65f);
    const int earned = controller().pendingStarCount;
    // Lights three stars at the most. With four earned, this loop counts three and the streak
    // below adds the fourth.
    for (size_t i = 0; i < stars.size() && int(i) < earned; i++) {
        stars[i]->setActive(true);
        punchScale(*stars[i], {1.05f, 1.05f, 1}, starIntervalDuration, 1, 1);
        // Started and not awaited, so the bar slides while the star punches. Both fill the same
        // interval.
        startRoutine(AddStar());
        co_await seconds(starIntervalDuration);
    }
    if (earned > 3) {
        fadeTo(*starStreakGroup, 1, 0.3f);
        startRoutine(AddStar());
        co_await seconds(1);
    }
    if (levelUpAnimationInProgress) co_await nextFrame();
    co_await seconds(0.2f);
    for (const auto& group : {homeButtonGroup, newNumbrelleGroup}) {
        fadeTo(*group, 1, 0.5f);
        // The buttons can be tapped as soon as their fade begins, not half a second later.
        group->interactable = true;
    }
    homeButton->setInteractable(true);
}

Routine NumbrelleLevelClearPopup::FanOut()
{
    for (size_t i = 0; i < backgroundHexagons.size(); i++) {
        scaleTo(backgroundHexagons[i]->object(), 1, 0.8f).ease(Ease::OutBack);
        // The seventh hexagon starts after 0.9 seconds and takes 0.8 to grow.
        co_await seconds(0.15f);
    }
}

Routine NumbrelleLevelClearPopup::AddStar()
{
    // Counted before the wait, so that the numbers change together with the star. Whether the
    // level is full is decided after the bar has slid.
    currentStar++;
    showProgress();
    levelProgress->slideTo(float(currentStar) / float(starsRequired), starIntervalDuration);
    // Slightly shorter than the interval, so that a new level is normally in place before the next
    // star is counted.
    co_await seconds(starIntervalDuration - 0.01f);
    if (currentStar < starsRequired) co_return;
    // Subtracts what the old level needed, so it must come before starsRequired changes. With 5
    // needed, 5 stars leave 0; if another star has been counted meanwhile, 6 leave 1, which the
    // new level keeps.
    currentStar -= starsRequired; // the next star may have come already
    starsRequired = NBLGameEcon::getStarRequired(++currentLevel);
    showProgress();
    // Ends the slide first, as a running one would go on writing its own values over the 0.
    completeTweens(*levelProgress);
    levelProgress->setValue(0);
    if (currentStar > 0)
        levelProgress->slideTo(float(currentStar) / float(starsRequired), starIntervalDuration);
    currentLevelText->setText(toText(currentLevel));
    punchScale(currentLevelText->object(), {1, 1, 1}, starIntervalDuration, 0, 1);
    startRoutine(DoLevelUpAnimation());
}

Routine NumbrelleLevelClearPopup::DoLevelUpAnimation()
{
    levelUpAnimationInProgress = true;
    for (size_t i = 0; i < backgroundHexagons.size(); i++) {
        FlashAndRotate(*backgroundHexagons[i]);
        // Seven pauses of 0.15 seconds and the 0.3 below put the coins about 1.35 seconds after
        // the new level.
        co_await seconds(0.15f);
    }
    co_await seconds(0.3f);
    const Decimal before = controller().PrevCredit();
    const Decimal after =
        before + NumbrelleController::econ()->getLevelReward(controller().currentDifficulty);
    // Stored so that a second level reached in the same popup goes on from there. With 100 coins
    // and a reward of 20 the first flight runs from 100 to 120, the next from 120 to 140.
    controller().setPrevCredit(after);
    coinsAnimControl->Play(before, after);
    co_await seconds(1.5f);
}

void NumbrelleLevelClearPopup::FlashAndRotate(Image& hexagon)
{
    const Color before = hexagon.color();
    // White takes over the alpha of the present colour, so the flash does not change how
    // transparent the hexagon is. The old colour is captured by value, since this method has long
    // returned when the tween completes.
    colorTo(hexagon, Color::white().withAlpha(before.a), 0.4f).onComplete([&hexagon, before] {
        colorTo(hexagon, before, 0.25f).delay(0.1f);
    });
    rotateBy(hexagon.object(), 60, 1);
}

// ---------------------------------------------------------------------------------------------- where next

void NumbrelleLevelClearPopup::OnClick_SameDifficulty() { Continue(controller().currentDifficulty); }

void NumbrelleLevelClearPopup::OnClick_HigherDifficulty()
{
    // Must choose as InitialSetup does for the label, or the button would start another difficulty
    // than it names.
    Continue(controller().currentDifficulty == Difficulty::Apprentice ? Difficulty::Scholar
                                                                      : Difficulty::Master);
}

static void changeBackground()
{
    if (auto background = HalvorineBackgroundController::Instance()) background->ChangeRandomBackground();
}

void NumbrelleLevelClearPopup::Continue(Difficulty next)
{
    // The restart is asked for last, when the new difficulty is set and the window is out of the
    // way.
    controller().currentDifficulty = next;
    object().setActive(false);
    changeBackground();
    controller().RestartGame();
}

void NumbrelleLevelClearPopup::OnClick_Home()
{
    App::getBehavior().metaGameBehavior().OnClickHome();
    FBGWindow::CloseWindow(object());
    changeBackground();
}

// ------------------------------------------------------------------------------------------------ template

static CanvasGroup& addFadingGroup(SceneObject& parent, float spacing = 16)
{
    return addGroup(parent, spacing).add<CanvasGroup>();
}

// One in the middle and six around it.
static void addHoneycomb(SceneObject& window, NumbrelleLevelClearPopup& popup)
{
    for (int i = 0; i < 7; i++) {
        // A sixth of a full turn in radians. The first hexagon has radius 0 and lies in the
        // middle; the others stand at 60 to 360 degrees, for example the one with i = 3 at (-330,
        // 230).
        const float angle = float(i) * 1.0471976f;
        const Vec2 place = Vec2{std::cos(angle), std::sin(angle)} * (i == 0 ? 0.f : 330.f);
        Image& hexagon = addPicture(window, "shape/hexagon", {middle, place + Vec2{0, 230}, {358, 358}});
        hexagon.setColor(i == 0 ? Color::fromHex("#ffc93c")
                                : lerp(palette().accent, Color::white(), i % 2 ? 0.1f : 0.45f));
        hexagon.takesInput = false;
        if (i == 0) addIcon(hexagon.object(), "check", 190, Color::white());
        // The order in this list is the order in which they fan out and flash: the middle first,
        // then around the ring.
        popup.backgroundHexagons.push_back(hexagon);
    }
}

static void build(SceneObject& window, NumbrelleLevelClearPopup& popup)
{
    window.add<GameScreenWindow>();
    // Added before the card so that it lies behind the paper.
    addHoneycomb(window, popup);
    // The paper comes with what stands on it, and the buttons lie below it: it is never seen empty.
    Card card = addLastingCard(window, {"puzzle_solved_upper", "PUZZLE SOLVED"}, 780);
    card.object.transform().setAnchoredPosition({0, 250});
    popup.paper = card.object.get<Image>();
    popup.titleGroup = card.title->object().parent()->getOrAdd<CanvasGroup>();
    popup.infoGroup = addFadingGroup(card);
    SceneObject& info = popup.infoGroup->object();
    const Color stressed = lerp(palette().accent, palette().ink, 0.4f); // legible on light and on dark cards
    SceneObject& rays = addRays(info, 440).object();
    // Without this the rays would be given a slot in the column and push the words and stars
    // apart.
    rays.add<LayoutEntry>().ignored = true;
    rays.transform().setAnchors(top);
    rays.transform().setAnchoredPosition({0, -330}); // behind the stars
    popup.difficulty = addWords(info, "", 50, stressed);
    popup.timerText = addWords(info, "", 84);
    SceneObject& row = addRow(info, 210, 10);
    for (int i = 0; i < 3; i++) {
        // The middle star is larger than its neighbours and sets the height of the row.
        const Place size{middle, {}, Vec2{1, 1} * (i == 1 ? 210.f : 160.f)};
        SceneObject& place = addArea(row, "Star", size);
        addPicture(place, "picture/star_empty", size).takesInput = false;
        Image& star = addPicture(place, "picture/star", size);
        star.takesInput = false;
        // Only the full star goes into the list. While it is inactive, the empty one beneath it
        // shows.
        popup.stars.push_back(star.object());
    }
    // It is hidden by its alpha and stays active, so it keeps its room and nothing shifts when it
    // fades in.
    popup.starStreakGroup = addFadingGroup(info);
    addWords(popup.starStreakGroup->object(), {"star_streak_upper", "STAR STREAK: +1"}, 40, stressed);
    SceneObject& level = addRow(info, 70, 16);
    addWords(level, {"level", "Level"}, 52, {middle, {}, {150, 70}}).setAlign(TextAlign::Right);
    popup.currentLevelText = addWords(level, "", 60, {middle, {}, {90, 70}});
    popup.levelProgress = addProgressBar(info, {middle, {}, {600, 54}});
    popup.levelProgressPercentage = addWords(info, "", 52);

    SceneObject& answers = addArea(window, "Answers", {middle, {0, -540}, {780, 480}});
    auto& column = answers.add<ColumnLayout>();
    column.spacing = 36;
    column.align = top;
    popup.newNumbrelleGroup = addFadingGroup(answers, 36);
    SceneObject& next = popup.newNumbrelleGroup->object();
    // Both buttons start without a label, because InitialSetup writes the names anew whenever the
    // popup is shown.
    popup.higherDifficultyButton = addButton(next, "", ButtonKind::Secondary);
    popup.higherDifficultyText = popup.higherDifficultyButton->label;
    popup.sameDifficultyButton = addButton(next, "");
    popup.sameDifficultyText = popup.sameDifficultyButton->label;
    popup.homeButtonGroup = addFadingGroup(answers);
    popup.homeButton =
        addButton(popup.homeButtonGroup->object(), {"home_upper", "HOME"}, ButtonKind::Secondary);
    popup.coinsAnimControl = window.add<GridCoinCollectAnimationInstantiator>();
}
static const WindowTemplate<NumbrelleLevelClearPopup> levelClear{build};
