#include "minigames/framework/minigame_hud.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/ui/layout.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/rank_names.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/kit/card.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "store/offers/out_of_coins.h"

void MinigamesCheckpointSlider::onFirstFrame()
{
    if (PauseButton)
        PauseButton->clicked.add(*this, [] { if (auto host = MinigameManager::Instance()) host->HandlePauseClicked(); });
    if (storeButton) storeButton->clicked.add(*this, [] { openStore(false); });
    if (coinAmountText)
        CurrencyController::onBalanceChanged().add(
            *this, [this] { coinAmountText->setText(formatted(CurrencyController::GetBalance())); });
    UpdateUI();
}

void MinigamesCheckpointSlider::UpdateUI()
{
    if (const auto host = MinigameManager::Instance()) {
        UpdateUI(host->currentPlayerLevel, host->currentPlayerData.checkpointLevel, host->GetLevelsToNextCheckpoint(),
                 host->GetPlayerLevelInCurrentRank(), host->GetCurrentRank().rankName);
        return;
    }
    levelText->setText(formatText(Localization::Localize("level_#_upper", "LVL {0}"), 1));
    rankText->setText(Localization::Localize("no_rank_upper", "NO RANK"));
}

void MinigamesCheckpointSlider::UpdateUI(int currLevel, int currCheckpoint, int levelsToNextCheckpoint,
                                         int currentLevelInRank, const std::string& rank)
{
    const MinigameLevelRank& current = MinigameManager::Instance()->GetCurrentRank();
    const int progress = currentLevelInRank - currCheckpoint;
    levelText->setText(formatText(Localization::Localize("level_#_upper", "LVL {0}"), currLevel + 1));
    if (coinAmountText) coinAmountText->setText(formatted(CurrencyController::GetBalance()));
    checkpointSlider->setValue(levelsToNextCheckpoint > 0 ? float(progress) / float(levelsToNextCheckpoint) : 0);
    cpText->setText(formatText("{0} / {1}", progress, levelsToNextCheckpoint));
    sliderSprite->setColor(current.Color());
    rankText->setText(rank == "None" ? "" : toUpper(shownRank(rank)));
    rankText->setColor(current.TitleColor());
    for (const auto& icon : icons) icon->DisplaySprite(current);
}

// ------------------------------------------------------------------------------------------------------------- lives

void MinigameLivesDisplay::Init(int maxHearts)
{
    initialized = true;
    for (const auto& heart : HeartToggles) heart->object().destroy();
    HeartToggles.clear();
    for (int i = 0; i < maxHearts; i++) {
        Image& empty = addPicture(*HeartsContainer, "picture/heart", {middle, {}, {72, 72}});
        empty.setColor(Color::black().withAlpha(0.3f));
        empty.takesInput = false;
        Toggle& heart = empty.object().add<Toggle>();
        heart.transition = Selectable::Transition::None;
        Image& full = addPicture(empty.object(), "picture/heart", {middle, {}, {72, 72}});
        full.takesInput = false;
        heart.mark = full;
        HeartToggles.push_back(heart);
    }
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

MinigameLivesDisplay& addLives(SceneObject& parent, Place place)
{
    if (place.size == Vec2{}) place.size = {400, 80};
    SceneObject& row = addArea(parent, "Lives", place);
    auto& layout = row.add<RowLayout>();
    layout.align = middle;
    layout.spacing = 10;
    auto& lives = row.add<MinigameLivesDisplay>();
    lives.HeartsContainer = row;
    return lives;
}

// ------------------------------------------------------------------------------------------------------ hints, pause

HintButton addHintButton(SceneObject& parent, Place place)
{
    if (place.size == Vec2{}) place.size = {400, 116};
    KitButton& button = addButton(parent, {"hint_upper", "HINT"}, ButtonKind::Secondary, place);
    const Vec2 size = place.size;
    addIcon(button.face->object(), "hint", 64, palette().accentShade).transform().place(leftEdge, {26, 0}, {64, 64});
    button.label->setWrapping(false);
    button.label->transform().fillParent(96, 8, size.x * 0.46f, 8);
    addPicture(button.face->object(), "coin", {rightEdge, {-24, 0}, {62, 62}}).takesInput = false;
    Text& price = addWords(button.face->object(), "120", 48, {rightEdge, {-96, 0}, {92, 70}});
    const auto host = MinigameManager::Instance();
    if (host) price.setText(formatted(host->GetCurrentHintCost()));
    return {button, price};
}

bool payForHint(TrackerPurchasePoints outOfCoins)
{
    const auto host = MinigameManager::Instance();
    if (!host) return true;
    if (!CurrencyController::DebitBalance(host->GetCurrentHintCost(), host->coinSource("MG {0} HINT"))) {
        PurchaseProxy::setCurrentPurchasePoint(outOfCoins);
        openStore(true);
        return false;
    }
    App::Player()->Properties().MGHintsCount++;
    playMinigameSound("Hint");
    return true;
}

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

Image& addResultMark(SceneObject& parent, bool right, Vec2 position)
{
    Image& disc = addPicture(parent, "shape/circle", {middle, position, {300, 300}});
    disc.setColor(Color::fromHex(right ? "#3fae5c" : "#e5484d"));
    disc.takesInput = false;
    addIcon(disc.object(), right ? "check" : "close", 190, Color::white()).takesInput = false;
    disc.object().setActive(false);
    return disc;
}

Image& addTappingHand(SceneObject& parent)
{
    Image& hand = addPicture(parent, "picture/hand", {middle, {}, {150, 150}});
    hand.takesInput = false;
    hand.transform().setPivot({0.3f, 0.9f});
    hand.object().setActive(false);
    scaleTo(hand.object(), 0.85f, 0.5f).ease(Ease::InOutSine).loops(-1, Repeat::ToAndFro);
    return hand;
}

PausePanel addPausePanel(SceneObject& canvas)
{
    SceneObject& panel = addFilling(canvas, "Pause");
    panel.add<Image>().setColor(Color::black().withAlpha(0.6f));
    Card card = addCard(panel, {"paused_upper", "PAUSED"});
    card.close->object().setActive(false);
    KitButton& resume = addButton(card, {"resume_upper", "RESUME"});
    KitButton& quit = addButton(card, {"quit_upper", "QUIT"}, ButtonKind::Secondary);
    panel.setActive(false);
    return {panel, resume, quit};
}

// ------------------------------------------------------------------------------------------------------------ screen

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
    addRoundButton(area, "home", {topLeft, {40, -40}}).object().add<MinigameHomeButton>();
    if (pauseButton) bar.PauseButton = addRoundButton(area, "pause", {topLeft, {166, -40}});
    bar.levelText = addPlate(area, "", 50, {top, {0, -52}, {270, 84}});
    const CoinButton coins = addCoinButton(area);
    bar.coinAmountText = coins.amount;
    bar.storeButton = coins.button;

    ProgressBar& way = addPlainBar(area, {top, {16, -176}, {568, 48}});
    bar.checkpointSlider = way;
    bar.sliderSprite = way.fill;
    Image& ground = *way.object().get<Image>();
    ground.setPicture(skin("panel/plate"));
    bar.cpText = addWords(way.object(), "", 34, Color::white());
    bar.cpText->transform().fillParent();
    addPicture(way.object(), "icon/flag_finish", {rightEdge, {78, 8}, {60, 60}}).setColor(palette().onSky);
    bar.icons = {addRankIcon(way.object(), RankDisplayType::Small, {leftEdge, {-88, 0}, {80, 80}})};
    bar.rankText = addWords(way.object(), "", 32, {leftEdge, {-262, 0}, {170, 60}});
    bar.rankText->setWrapping(false);
    return {canvas, play, bar};
}
