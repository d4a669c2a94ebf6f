#include "minigames/framework/minigame_hud.h"

#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/ui/layout.h"
#include "minigames/framework/minigame_manager.h"
#include "player/currency_controller.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "store/offers/out_of_coins.h"
#include "engine/scene/time.h"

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
    if (coinAmountText)
        CurrencyController::onBalanceChanged().add(
            *this, [this] { coinAmountText->setText(formatted(CurrencyController::GetBalance())); });
    UpdateUI();
}

void MinigamesCheckpointSlider::UpdateUI()
{
    if (const auto host = MinigameManager::Instance()) {
        UpdateUI(host->currentPlayerLevel, host->currentPlayerData.checkpointLevel,
                 host->GetLevelsToNextCheckpoint(), host->GetPlayerLevelInCurrentRank(),
                 host->GetCurrentRank().rankName);
        return;
    }
    levelText->setText(formatText(Localization::Localize("level_#_upper", "LVL {0}"), 1));
    rankText->setText(Localization::Localize("no_rank_upper", "NO RANK"));
    if (coinAmountText) coinAmountText->setText(formatted(CurrencyController::GetBalance()));
}

void MinigamesCheckpointSlider::UpdateUI(int currLevel, int currCheckpoint, int levelsToNextCheckpoint,
                                         int currentLevelInRank, const std::string& rank)
{
    const MinigameLevelRank& current = MinigameManager::Instance()->GetCurrentRank();
    const int progress = currentLevelInRank - currCheckpoint;
    levelText->setText(formatText(Localization::Localize("level_#_upper", "LVL {0}"), currLevel + 1));
    if (coinAmountText) coinAmountText->setText(formatted(CurrencyController::GetBalance()));
    checkpointSlider->setValue(levelsToNextCheckpoint > 0 ? float(progress) / float(levelsToNextCheckpoint)
                                                          : 0);
    cpText->setText(formatText("{0} / {1}", progress, levelsToNextCheckpoint));
    sliderSprite->setColor(current.Color());
    rankText->setText(rank == "None" ? "" : toUpper(shownRank(rank)));
    rankText->setColor(current.TitleColor());
    rankText->object().parent()->setActive(rank != "None");
    for (const auto& icon : icons) icon->DisplaySprite(current);
}

void refreshMinigameBar()
{
    if (const auto bar = MinigamesCheckpointSlider::Instance(); bar && bar->running()) bar->UpdateUI();
}

// --------------------------------------------------------------------------------------------------- lives

void MinigameLivesDisplay::Init(int maxHearts)
{
    initialized = true;
    for (const auto& heart : HeartToggles) heart->object().destroy();
    HeartToggles.clear();
    for (int i = 0; i < maxHearts; i++) HeartToggles.push_back(HeartPrefab(*HeartsContainer));
    UpdateLivesDisplay(maxHearts);
}

void MinigameLivesDisplay::UpdateLivesDisplay(int currentHearts)
{
    if (!initialized) Init(currentHearts);
    for (size_t i = 0; i < HeartToggles.size(); i++) {
        Toggle& heart = *HeartToggles[i];
        const bool lost = heart.isOn() && int(i) >= currentHearts;
        heart.setOn(int(i) < currentHearts);
        if (lost) punchScale(heart.object(), {0.5f, 0.5f, 0}, 0.4f, 6);
    }
}

static Toggle& addHeart(SceneObject& row)
{
    Image& empty = addIcon(row, "heart", 72, palette().onSky.withAlpha(0.28f));
    Toggle& heart = empty.object().add<Toggle>();
    heart.transition = Selectable::Transition::None;
    Image& full = addPicture(empty.object(), "picture/heart", {middle, {}, {84, 84}});
    full.takesInput = false;
    heart.mark = full;
    return heart;
}

MinigameLivesDisplay& addLives(SceneObject& parent, Place place)
{
    if (place.size == Vec2{}) place.size = {400, 80};
    SceneObject& row = addArea(parent, "Lives", place);
    auto& layout = row.add<RowLayout>();
    layout.align = middle;
    layout.spacing = 10;
    auto& lives = row.add<MinigameLivesDisplay>();
    lives.HeartPrefab = addHeart;
    lives.HeartsContainer = row;
    return lives;
}

// -------------------------------------------------------------------------------------------------- screen

CoinButton addCoinButton(SceneObject& parent)
{
    Text& amount = addCoinLabel(parent, "0");
    SceneObject& plate = *amount.object().parent();
    plate.get<Image>()->takesInput = true;
    return {amount, plate.add<Button>()};
}

bool minigameCovered()
{
    const auto windows = MinigamesWindowManager::Instance();
    return windows && windows->HasQueuedWindows();
}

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

MinigameScreen addMinigameScreen(const std::string& minigame, bool pauseButton)
{
    SceneObject& canvas = SceneObject::create(minigame);
    canvas.add<Canvas>();
    SceneObject& play = addFilling(canvas, "Play");
    play.transform().fillParent(0, 260, 0, 0);

    SceneObject& area = addFilling(canvas, "Bar");
    auto& bar = area.add<MinigamesCheckpointSlider>();
    addRoundButton(area, "home", {topLeft, {40, -48}}).object().add<MinigameHomeButton>();
    if (pauseButton) bar.PauseButton = addRoundButton(area, "pause", {topLeft, {166, -48}});
    bar.levelText = addPlate(area, "", 50, {top, {0, -60}, {270, 88}});
    const CoinButton coins = addCoinButton(area);
    bar.coinAmountText = coins.amount;
    bar.storeButton = coins.button;

    ProgressBar& way = addPlainBar(area, {top, {0, -186}, {500, 48}});
    bar.checkpointSlider = way;
    bar.sliderSprite = way.fill;
    Image& ground = *way.object().get<Image>();
    ground.setPicture(skin("panel/plate"));
    bar.cpText = addWords(way.object(), "", 34, Color::white());
    bar.cpText->transform().fillParent();
    addPicture(way.object(), "icon/flag_finish", {rightEdge, {78, 8}, {60, 60}}).setColor(palette().onSky);
    bar.rankText = addRankPlate(area, "", 32, {topLeft, {28, -180}, {246, 60}});
    bar.rankText->transform().fillParent(66, 4, 14, 4);
    bar.icons = {
        addRankIcon(*bar.rankText->object().parent(), RankDisplayType::Small, {leftEdge, {-4, 0}, {68, 68}})};
    bar.rankText->setWrapping(false);
    return {canvas, play, bar};
}
