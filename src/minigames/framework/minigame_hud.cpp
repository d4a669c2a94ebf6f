/*
 * Builds the bar and the status pieces of a minigame's screen and keeps them in step with the
 * host. addMinigameScreen makes the canvas, the play column and the bar, and hands the bar
 * references to its parts; on its first frame the bar connects the buttons and fills in the texts.
 * After that, values are pulled from MinigameManager whenever UpdateUI is called. Lives, theme,
 * tally and time bar are separate pieces that a game adds to its play area as it needs them.
 */
#include "minigames/framework/minigame_hud.h"

#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/scene/time.h"
#include "engine/ui/layout.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/play_pieces.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "store/offers/out_of_coins.h"

// The wiring waits for the first frame because addMinigameScreen sets the references only after it
// has added this component. A button that was left out, such as pause, stays null and is skipped.
void MinigamesCheckpointSlider::onFirstFrame()
{
    if (PauseButton)
        PauseButton->clicked.add(*this, [] {
            if (auto host = MinigameManager::Instance()) host->HandlePauseClicked();
        });
    if (storeButton) storeButton->clicked.add(*this, [] { openStore(false); });
    if (const auto host = MinigameManager::Instance())
        host->TogglePopupWindow.add(
            *this, [this](bool) { UpdateUI(); }); // the bar shows behind a checkpoint's window
    if (coinAmountText) coinAmountText->object().add<CurrencyBalance>();
    UpdateUI();
}

void MinigamesCheckpointSlider::UpdateUI()
{
    // Without a host the bar shows level 1 and no rank, and the slider stays as it is.
    if (const auto host = MinigameManager::Instance()) {
        UpdateUI(host->currentPlayerLevel, host->currentPlayerData.checkpointLevel,
                 host->GetLevelsToNextCheckpoint(), host->GetPlayerLevelInCurrentRank(),
                 host->GetCurrentRank().rankName);
        return;
    }
    levelText->setText(formatText(Localization::Localize("level_#_upper", "LVL {0}"), 1));
    rankText->setText(Localization::Localize("no_rank_upper", "NO RANK"));
}

void MinigamesCheckpointSlider::UpdateUI(int currLevel, int currCheckpoint, int levelsToNextCheckpoint,
                                         int currentLevelInRank, const std::string& rank)
{
    // Needs a host: the colours and icons come from its current rank, not from the arguments.
    const MinigameLevelRank& current = MinigameManager::Instance()->GetCurrentRank();
    // levelsToNextCheckpoint is the whole stretch between two checkpoints, not what is left of it.
    // At level 7 of the rank, with checkpoint 5 behind and a stretch of 5, progress is 2, the
    // slider stands at 0.4 and the text reads "2 / 5". A stretch of 0 would divide by zero, so the
    // slider is then empty.
    const int progress = currentLevelInRank - currCheckpoint;
    // Levels count from 0 inside the game and from 1 on the screen.
    levelText->setText(formatText(Localization::Localize("level_#_upper", "LVL {0}"), currLevel + 1));
    checkpointSlider->setValue(levelsToNextCheckpoint > 0 ? float(progress) / float(levelsToNextCheckpoint)
                                                          : 0);
    cpText->setText(formatText("{0} / {1}", progress, levelsToNextCheckpoint));
    sliderSprite->setColor(current.Color());
    rankText->setText(rank == "None" ? "" : toUpper(shownRank(rank)));
    rankText->setColor(current.TitleColor());
    // The parent is the plate with the icon, so a rank called "None" hides all of it and not just
    // the words.
    rankText->object().parent()->setActive(rank != "None");
    for (const auto& icon : icons) icon->DisplaySprite(current);
}

void refreshMinigameBar()
{
    // A bar that isn't running is left alone; its first frame calls UpdateUI by itself.
    if (const auto bar = MinigamesCheckpointSlider::Instance(); bar && bar->running()) bar->UpdateUI();
}

// --------------------------------------------------------------------------------------------------- lives

void MinigameLivesDisplay::Init(int maxHearts)
{
    // Has to be set before the call at the end: UpdateLivesDisplay calls Init while this is false,
    // and the two would call each other forever.
    initialized = true;
    // Old hearts go first, so Init may be called again with another maximum.
    for (const auto& heart : HeartToggles) heart->object().destroy();
    HeartToggles.clear();
    for (int i = 0; i < maxHearts; i++) HeartToggles.push_back(HeartPrefab(*HeartsContainer));
    UpdateLivesDisplay(maxHearts);
}

void MinigameLivesDisplay::UpdateLivesDisplay(int currentHearts)
{
    // Without an earlier Init the first number shown becomes the maximum, and the row starts full.
    if (!initialized) Init(currentHearts);
    for (size_t i = 0; i < HeartToggles.size(); i++) {
        Toggle& heart = *HeartToggles[i];
        // Read before setOn overwrites the state. Going from 3 hearts to 2, only the heart at
        // index 2 was on and is now beyond the count, so it alone is punched. Hearts that come
        // back light up without it, and a count above the row's length just lights them all.
        const bool lost = heart.isOn() && int(i) >= currentHearts;
        heart.setOn(int(i) < currentHearts);
        if (lost) punchScale(heart.object(), {0.5f, 0.5f, 0}, 0.4f, 6);
    }
}

// The faint heart stays visible all the time and the full one, slightly larger, lies over it as
// the toggle's mark. Switching the toggle off therefore leaves an empty heart in its place.
static Toggle& addHeart(SceneObject& row)
{
    Image& empty = addIcon(row, "heart", heartSize, Color::white().withAlpha(0.25f));
    Toggle& heart = empty.object().add<Toggle>();
    heart.transition = Selectable::Transition::None;
    Image& full =
        addPicture(empty.object(), "picture/heart", {middle, {}, Vec2{heartSize, heartSize} * 1.12f});
    full.takesInput = false;
    heart.mark = full;
    return heart;
}

static constexpr Vec2 statusCorner{256, 88}; // the size of what stands on the left and on the right
static constexpr float statusMargin = 40;

SceneObject& addLivesRow(SceneObject& play)
{
    Image& plate = addPicture(play, "panel/plate", {topLeft, {statusMargin, 0}, statusCorner});
    plate.takesInput = false;
    plate.object().setName("Lives");
    auto& layout = plate.object().add<RowLayout>();
    layout.align = middle;
    layout.spacing = 4;
    return plate.object();
}

// Makes the row without any hearts in it. They appear with the first Init or UpdateLivesDisplay,
// which need the container and the function set here.
MinigameLivesDisplay& addLives(SceneObject& play)
{
    SceneObject& row = addLivesRow(play);
    auto& lives = row.add<MinigameLivesDisplay>();
    lives.HeartPrefab = addHeart;
    lives.HeartsContainer = row;
    return lives;
}

Text& addTheme(SceneObject& play)
{
    Text& theme = addPlate(play, "", 52, {top, {}, {456, statusCorner.y}});
    theme.setWrapping(false);
    return theme;
}

Text& addTally(SceneObject& play)
{
    Text& count = addPlate(play, "", 46, {topRight, {-statusMargin, 0}, statusCorner});
    count.setWrapping(false);
    return count;
}

// A groove that shows on a dark plate, with a shine that lets a dark filling show too.
static ProgressBar& addGroove(SceneObject& plate, Place place)
{
    ProgressBar& bar = addPlainBar(plate, place);
    Image& track = *bar.object().get<Image>();
    track.setPicture(skin("shape/pill"));
    track.setColor(Color::black().withAlpha(0.4f));
    Image& rim = addPicture(bar.object(), "shape/pill_frame");
    rim.transform().fillParent(-3, -3, -3, -3);
    rim.setAlpha(0.55f);
    // A child of the filling, so it grows and shrinks with it.
    Image& shine = addPicture(bar.fill->object(), "shape/pill");
    shine.transform().fillParent(4, 3, 4, 3);
    shine.setAlpha(0.4f);
    // Comes last so that it also reaches the rim and the shine added above.
    for (auto* part : bar.object().allBelow<Graphic>(true)) part->takesInput = false;
    return bar;
}

ProgressBar& addTimeBar(SceneObject& play)
{
    Image& plate = addPicture(play, "panel/plate");
    plate.takesInput = false;
    plate.transform().setAnchors({0, 1}, {1, 1});
    // From the top of the play area the plate runs from 104 (112 - 8) down to 160 (184 - 24). That
    // makes it 56 high, 16 below the 88 high status row, and leaves 24 free before belowTime.
    plate.transform().setOffsets({statusMargin, 24 - belowTime}, {-statusMargin, 8 - belowStatus});
    addIcon(plate.object(), "clock", 42, Color::white()).transform().place(leftEdge, {12, 0}, {42, 42});
    ProgressBar& bar = addGroove(plate.object(), {});
    bar.transform().fillParent(66, 14, 16, 14);
    bar.fill->setColor(palette().accent);
    return bar;
}

// -------------------------------------------------------------------------------------------------- screen

CoinButton addCoinButton(SceneObject& parent, BalanceOf whose)
{
    Text& amount = addCoinLabel(parent, "0", {topRight, {-statusMargin, -58}, {}});
    // The label's parent is the plate. It takes the input and the button, so a tap beside the
    // number counts too.
    SceneObject& plate = *amount.object().parent();
    plate.get<Image>()->takesInput = true;
    showBalanceOnce(plate, whose);
    return {amount, plate.add<Button>()};
}

bool minigameCovered()
{
    const auto windows = MinigamesWindowManager::Instance();
    return windows && windows->HasQueuedWindows();
}

// Checks for a window once per frame and counts down only the uncovered ones: a wait of 2 seconds
// with a window open for 3 of them ends after about 5. A time of 0 or less returns without waiting
// for a frame.
Routine secondsInSight(float time)
{
    while (time > 0) {
        co_await nextFrame();
        if (!minigameCovered()) time -= Time::delta();
    }
}

void MinigameHomeButton::onCreate()
{
    object().get<Button>()->clicked.add(*this, [] {
        if (const auto host = MinigameManager::Instance()) host->HandleHomeClicked(false);
    });
}

// The level, and below it the way to the next flag; the rank hangs on its lower edge.
static void addLevelPlate(SceneObject& area, MinigamesCheckpointSlider& bar)
{
    SceneObject& plate = addTray(area, {top, {0, -36}, {456, 132}}).object();
    bar.levelText = addWords(plate, "", 48, Color::white(), {topLeft, {30, -10}, {216, 60}});
    bar.levelText->setAlign(TextAlign::Left);
    bar.cpText = addWords(plate, "", 44, Color::white(), {topRight, {-30, -10}, {170, 60}});
    bar.cpText->setAlign(TextAlign::Right);
    ProgressBar& way = addGroove(plate, {bottomLeft, {30, 24}, {344, 28}});
    bar.checkpointSlider = way;
    bar.sliderSprite = way.fill;
    addIcon(way.object(), "flag_finish", 48, Color::white()).transform().place(rightEdge, {58, 0}, {48, 48});

    bar.rankText = addRankPlate(plate, "", 32, {bottom, {0, -40}, {250, 52}});
    bar.rankText->transform().fillParent(56, 2, 18, 2);
    // The icon covers -6 to 54 from the plate's left edge, which is why the rank's text begins at
    // 56.
    bar.icons = {
        addRankIcon(*bar.rankText->object().parent(), RankDisplayType::Small, {leftEdge, {-6, 0}, {60, 60}})};
    for (const auto& line : {bar.levelText, bar.cpText, bar.rankText}) line->setWrapping(false);
}

MinigameScreen addMinigameScreen(const std::string& minigame, bool pauseButton)
{
    SceneObject& canvas = SceneObject::create(minigame);
    canvas.add<Canvas>();
    SceneObject& play = addColumn(canvas);
    play.setName("Play");
    // The level plate ends at 168 (36 + 132) and the rank hangs 40 lower, at 208, so 220 keeps the
    // play area clear of both.
    play.transform().fillParent(0, 220, 0, 0);

    SceneObject& area = addColumn(canvas);
    area.setName("Bar");
    auto& bar = area.add<MinigamesCheckpointSlider>();
    addRoundButton(area, "home", {topLeft, {40, -48}}).object().add<MinigameHomeButton>();
    if (pauseButton) bar.PauseButton = addRoundButton(area, "pause", {topLeft, {172, -48}});
    addLevelPlate(area, bar);
    const CoinButton coins = addCoinButton(area, BalanceOf::Screen);
    bar.coinAmountText = coins.amount;
    bar.storeButton = coins.button;
    return {canvas, play, bar};
}
