/*
 * Builds and runs the three windows around a level: one before it, one after it is cleared and one
 * after giving up. For each, a static build function lays out the card and stores its parts in the
 * popup's fields, and a WindowTemplate ties that function to the popup's class. The two later
 * windows start dark and untouchable through addSlowGround, and timers in their onEnable let them
 * in with reveal. In the clear window, Setup and onEnable share one timetable, so their delays
 * have to change together. Closing means switching the window's object off.
 */
#include "games/block_puzzle/windows/level_windows.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/util/plugin_extension.h"
#include "engine/base/values/format.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/play/progress_manager.h"
#include "games/block_puzzle/rules/player.h"
#include "games/block_puzzle/screens/goal_display.h"
#include "games/block_puzzle/screens/lives.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/amount.h"
#include "presentation/kit/effects.h"
#include "presentation/localization/localization.h"
#include "presentation/motion/moving.h"
#include "presentation/windows/window_template.h"

#include <cmath>

namespace Duskembly {

// Its buttons take no touch while they can't be seen.
static void reveal(CanvasGroup& content)
{
    content.blocksInput = true;
    fadeTo(content, 1, 0.3f);
}

// Leaves the row empty: the intro and the game-over window fill it with addGoals when they are
// enabled, as the goals depend on the level of that moment.
static SceneObject& addGoalRow(SceneObject& card)
{
    SceneObject& row = addRow(card, 150, 24);
    row.setName("Goals");
    return row;
}

// A window that darkens the screen by itself, and holds its card back until then.
static std::pair<Image*, CanvasGroup*> addSlowGround(SceneObject& window)
{
    // The window's own background is turned off, or there would be a second one behind the shade
    // added below.
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::INVISIBLE;
    SceneObject& shade = addFilling(window, "Background");
    auto& background = shade.add<Image>();
    // The colour starts at alpha 0 because the onEnable of each window using this fades it to 1.
    // How dark the shade becomes at most is set apart from that, by the opacity.
    background.setColor(Color::fromHex("#120C26").withAlpha(0));
    background.setOpacity(0.72f);
    auto& content = addFilling(window, "Content").add<CanvasGroup>();
    content.setAlpha(0);
    // Alpha 0 alone would leave unseen buttons open to touch; reveal undoes both.
    content.blocksInput = false;
    return {&background, &content};
}

// ------------------------------------------------------------------------------------------ before a level

void WRFLevelIntroPopup::onCreate() { buttonClose->clicked.add(*this, &WRFLevelIntroPopup::OnCloseClicked); }

// Runs each time the popup is enabled, so that it names the level that is current then. With no
// game or no level the card keeps the text it was built with.
void WRFLevelIntroPopup::Init()
{
    const auto game = GamePlay::Instance();
    if (!game || !game->currentLevel) return;
    levelLabel->setText(
        formatText(Localization::Localize("level_#", "Level {0}"), game->currentLevel->levelId));
    for (const auto& icon : addGoals(*displayContainer, *game->currentLevel))
        icon->transform().setScale({0.9f, 0.9f, 1});
}

static void buildIntro(SceneObject& window, WRFLevelIntroPopup& popup)
{
    Card card = addLastingCard(window, "Level");
    // The title "Level" only holds the place: Init writes the number over it.
    popup.levelLabel = card.title;
    addWords(card, {"goals", "Goals"}, 48);
    popup.displayContainer = addGoalRow(card);
    popup.buttonClose = addButton(card, {"play_upper", "PLAY"});
}

static const WindowTemplate<WRFLevelIntroPopup> intro{buildIntro};

// ------------------------------------------------------------------------------------------- after a level

static float shareOf(int first, int last, int level)
{
    // Setup passes the level before the chapter's first as the start, so that the first level
    // already counts. For a chapter from 11 to 20, level 13 gives (13 - 10) / (20 - 10) = 0.3. An
    // empty range gives 0 instead of a division by zero, and levels outside the range are held to
    // 0 or 1.
    return first == last
               ? 0
               : std::clamp(static_cast<float>(level - first) / static_cast<float>(last - first), 0.f, 1.f);
}

// The sound follows chapterComplete, which Setup writes; a Setup that comes after this changes the
// page but no longer the sound.
void WRFLevelClearPopup::onEnable()
{
    playSound(chapterComplete ? LVAudioDefinition::GeneralClip::ChapterComplete
                              : LVAudioDefinition::GeneralClip::LevelComplete);
    // The timetable in seconds: the shade darkens until 2.5, the card fades in until 2.8, the bar
    // grows until 3.8 by the tween in Setup, and then Continue can be pressed. InExpo keeps most
    // of the darkening for the end, just before the card comes.
    fadeTo(*background, 1, 2.5f).ease(Ease::InExpo);
    callLater(2.5f, [this] { reveal(*contentGroup); });
    callLater(3.8f, [this] { continueButton->setInteractable(true); });
}

// Prepares both pages and the bar. The bar starts at the share before this level and grows to the
// share with it: level 13 of a chapter from 11 to 20 goes from 20% to 30%.
void WRFLevelClearPopup::Setup(bool isChapterComplete, int chapterId, int chapterPlayerLevel,
                               int chapterMinLevel, int chapterMaxLevel)
{
    chapterComplete = isChapterComplete;
    chapterIndexText->setText(formatText(Localization::Localize("chapter_#", "Chapter {0}"), chapterId));
    const float end = shareOf(chapterMinLevel - 1, chapterMaxLevel, chapterPlayerLevel);
    showProgress(shareOf(chapterMinLevel - 1, chapterMaxLevel, chapterPlayerLevel - 1));
    // Set from the final share, so the speed stays the same while the bar grows: a share of 0.3
    // gives 32.4, a finished chapter 108.
    rainbowProgressOutline->object().get<rotate>()->rotateSpeed = end * 0.3f * 360;
    // Starts from shown, which the showProgress call above has just set. The delay lets the card
    // finish its fade first, or the growth would go unseen.
    tweenFloat(
        *this, [this] { return shown; }, [this](float now) { showProgress(now); }, end, 1)
        .delay(2.8f);
    // Just one of the two pages is on. After a finished chapter the reward page comes first, and
    // Continue appears once the reward is collected.
    levelClearContent->setActive(!chapterComplete);
    chapterClearContent->setActive(chapterComplete);
    freeCoinGroup->setActive(false);
    if (chapterComplete)
        rewardAmountText->setText(formatted(App::getGameEcon().ChapterClearedReward(), "##"));
}

void WRFLevelClearPopup::showProgress(float share)
{
    // Kept because the tween reads its starting value from here; the bar, the outline's alpha and
    // the text all follow the same share.
    shown = share;
    chapterProgressBar->setCurrent(share);
    PluginExtension::SetColorAlpha(*rainbowProgressOutline, share);
    // A share of 0.3 is a little less than that in binary.
    chapterProgressBarText->setText(formatText("{0}%", static_cast<int>(std::floor(share * 100 + 0.001f))));
}

void WRFLevelClearPopup::OnCollectPressed()
{
    // The page is switched off below, so a second press finds it inactive and doesn't play the
    // coins again.
    if (!chapterClearContent->active()) return;
    const Decimal reward = App::getGameEcon().ChapterClearedReward();
    const Decimal coins = App::Player()->credits();
    // Nothing is paid here. The balance already holds the reward, so the count starts below it:
    // with 500 coins and a reward of 100 it runs from 400 to 500.
    coinAnimation->Play(coins - reward, coins);
    levelClearContent->setActive(true);
    chapterClearContent->setActive(false);
}

void WRFLevelClearPopup::OnContinuePressed()
{
    const auto progress = GameProgressManager::Instance();
    if (chapterComplete)
        progress->OnLevelClearClosed();
    else
        progress->OnChapterClearClosed();
    object().setActive(false);
}

static void buildClear(SceneObject& window, WRFLevelClearPopup& popup)
{
    const auto [background, content] = addSlowGround(window);
    popup.background = background;
    popup.contentGroup = content;
    Card card = addLastingCard(content->object(), {"level_clear_upper", "LEVEL CLEAR"});
    card.object.transform().setAnchoredPosition({0, -60});

    SceneObject& medal = addArea(card, "Medal", {middle, {}, {300, 250}});
    Image& rays = addPicture(medal, "block/rainbow_rays", {middle, {}, {330, 330}});
    // Setup looks this component up on the outline's object to set its speed, so it has to be
    // there before Setup is called.
    rays.object().add<rotate>();
    popup.rainbowProgressOutline = rays;
    addPicture(medal, "picture/star", {middle, {}, {190, 190}});
    popup.chapterIndexText = addWords(card, "", 60);

    SceneObject& bar = addProgressBar(card).object();
    // The kit's bar is used for its looks alone. Its own component goes, so that ExtraProgress is
    // the one thing that sizes the fill.
    bar.get<ProgressBar>()->destroy();
    SceneObject& fill = *bar.child("fill");
    fill.setActive(true);
    popup.chapterProgressBar = fill.add<ExtraProgress>();
    // showProgress hands over shares from 0 to 1, so a full bar is 1.
    popup.chapterProgressBar->target = 1;
    popup.chapterProgressBar->sourceTransform = bar;
    // The fill is never narrower than the bar is high, even at a share near 0.
    popup.chapterProgressBar->minWidth = bar.transform().size().y;
    popup.chapterProgressBarText = addWords(card, "", 60);

    SceneObject& cleared = addGroup(card);
    popup.levelClearContent = cleared;
    KitButton& go = addButton(cleared, {"continue_upper", "CONTINUE"});
    // Stays locked until the last timer in onEnable, so that the player can't leave before the bar
    // has grown.
    go.setInteractable(false);
    go.clicked.add(popup, &WRFLevelClearPopup::OnContinuePressed);
    popup.continueButton = go;

    SceneObject& reward = addGroup(card);
    popup.chapterClearContent = reward;
    addWords(reward, {"chapter_clear_upper", "CHAPTER CLEAR"}, 48);
    SceneObject& amount = addRow(reward, 110, 16);
    addPicture(amount, "coin", {middle, {}, {100, 100}});
    popup.rewardAmountText = addAmount(amount, 84);
    addButton(reward, {"collect_upper", "COLLECT"}).clicked.add(popup, &WRFLevelClearPopup::OnCollectPressed);
    popup.freeCoinGroup = addGroup(card);
    popup.freeCoinGroup->setActive(false);

    popup.coinAnimation = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinAnimation->statViewEnabledByDefault = false;
    addConfetti(window);
}

static const WindowTemplate<WRFLevelClearPopup> clear{buildClear};

// ----------------------------------------------------------------------------------------- after giving up

void WRFGameOverScreen::onCreate()
{
    buttonKeepPlaying->clicked.add(*this, &WRFGameOverScreen::OnClickKeepPlaying);
    buttonRestartLevel->clicked.add(*this, &WRFGameOverScreen::OnClickRestartLevel);
}

// Lists the goals, then waits half a second before darkening. The shade is full at 1 second, which
// is when the card begins to appear.
void WRFGameOverScreen::onEnable()
{
    if (const auto game = GamePlay::Instance(); game && game->currentLevel)
        addGoals(*displayContainer, *game->currentLevel);
    callLater(0.5f, [this] { fadeTo(*background, 1, 0.5f); });
    callLater(1, [this] { reveal(*contentGroup); });
}

// Takes the life first and goes by the number that comes back: at 1 or more the level starts
// again, at 0 the progress is cleared and the player returns to the lobby. The last life therefore
// buys no new try.
void WRFGameOverScreen::OnClickRestartLevel()
{
    const int lives = WrenfallowPlayer::Instance()->DebitLife(1);
    App::Player()->Save(); // the life goes together with the level, whatever happens next
    if (lives < 1) {
        GameProgressManager::Instance()->ClearProgress();
        App::getBehavior().metaGameBehavior().LoadScene(SceneType::Lobby);
    } else {
        GamePlay::Instance()->Restart();
    }
    // The window closes on both paths.
    object().setActive(false);
}

static void buildGameOver(SceneObject& window, WRFGameOverScreen& screen)
{
    const auto [background, content] = addSlowGround(window);
    screen.background = background;
    screen.contentGroup = content;
    Card card = addLastingCard(content->object(), {"out_of_moves_upper", "OUT OF MOVES"});
    addWords(card, {"goals_left", "Still to do"}, 48);
    screen.displayContainer = addGoalRow(card);
    screen.buttonKeepPlaying = addButton(card, {"keep_playing_upper", "KEEP PLAYING"});
    KitButton& restart = addButton(card, {"restart_level_upper", "RESTART LEVEL"}, ButtonKind::Secondary);
    // The heart tells that this button costs a life; the display added below shows the lives.
    restart.setSign("picture/heart");
    screen.buttonRestartLevel = restart;
    LivesDisplayUI::addTo(card, middle, {});
}

static const WindowTemplate<WRFGameOverScreen> gameOver{buildGameOver};

} // namespace Duskembly
