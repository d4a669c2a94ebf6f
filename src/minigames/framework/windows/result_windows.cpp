/*
 * Shows what a run has brought: the game-over window with its reward, the windows for a checkpoint
 * and a new rank, and the invitation to the main game. For each, a build function lays out the
 * parts and stores them in the component, onCreate connects the buttons, and the texts are filled
 * from the running game. Only the game-over window pays coins; it holds back restart and home
 * until the reward is collected. The two milestone windows share one continue handler, which lets
 * the game go on before it closes the window.
 */
#include "minigames/framework/windows/result_windows.h"

#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/framework/windows/shorthands.h"
#include "player/currency_controller.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"
#include "server/content/loaders.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

static float shareOfRank()
{
    // Moves only when a checkpoint is reached, not with the levels between: checkpoint 40 in a
    // rank that ends at 80 gives 0.5. The max guards against a rank whose last checkpoint is 0.
    return float(game()->currentPlayerData.checkpointLevel) /
           float(std::max(1, game()->GetCurrentRank().lastCheckpoint()));
}

// ----------------------------------------------------------------------------------------------- game over

void MinigamesGameOver_Window::onCreate()
{
    collectRewardButton->clicked.add(*this, &MinigamesGameOver_Window::OnClick_RewardButton);
    restartButton->clicked.add(*this, &MinigamesGameOver_Window::OnClick_RestartButton);
    homeButton->clicked.add(*this, &MinigamesGameOver_Window::OnClick_HomeButton);
    storeButton->clicked.add(*this, &MinigamesGameOver_Window::OnClick_StoreButton);
}

void MinigamesGameOver_Window::onEnable()
{
    if (!game()) return;
    const MinigameLevelRank& rank = game()->GetCurrentRank();
    const MinigamePlayerData& player = game()->currentPlayerData;
    nextRankSlider->setValue(shareOfRank());
    mainRankDisplay->DisplaySprite(rank);
    mainRankDisplayContainer->setActive(rank.rankName != "None");
    placeRankText(rank.rankName != "None");
    rankText->setText(formatText("{0} {1}", rank.title(),
                                 MinigamesUtils::RomanNumeralize(player.GetCheckpointsCompletedInRank())));
    checkpointsText->setText(formatText("{0}", player.checkpointsReached));
    // Each checkpoint reached in this run pays the current rate: 3 checkpoints at 5 coins give 15.
    // OnClick_RewardButton works the sum out again in the same way, so the two must be changed
    // together.
    const Decimal reward = game()->GetCurrentCheckpointReward() * player.checkpointsReached;
    rewardButtonText->setText(formatText("{0}", formatted(reward)));
    coinAmountText->setText(formatted(shownBalance()));
    // With nothing to collect, restart and home are open at once.
    allowCollecting(reward > 0);
    game()->TrackMinigameSessionEnd();
}

// The first rank has no name, only its numeral: that is struck on a plain medal.
void MinigamesGameOver_Window::placeRankText(bool named)
{
    rankLine->setActive(named);
    noRankPicture->setActive(!named);
    // Moved first and placed afterwards, because the position and size are meant for the new
    // parent.
    rankText->object().setParent(named ? rankLine.get() : noRankPicture.get());
    rankText->transform().place(middle, named ? Vec2{} : Vec2{-14, 26},
                                named ? Vec2{700, 80} : Vec2{190, 150});
    rankText->setFontSize(named ? 64 : 120);
    rankText->setWrapping(false);
    rankText->setColor(named ? palette().ink : Color::fromHex("#6b3a12"));
}

void MinigamesGameOver_Window::allowCollecting(bool collect)
{
    // Either collecting is possible or leaving is, not both at once, so a player cannot restart or
    // go home past an uncollected reward. The store stays open in both cases.
    collectRewardButton->setInteractable(collect);
    rewardButtonText->setColor(collect ? palette().on : palette().ink.withAlpha(0.7f)); // as its label
    restartButton->setInteractable(!collect);
    homeButton->setInteractable(!collect);
}

// The checkpoints are crossed off before the coins are there, all in one flush: no reward is paid twice.
void MinigamesGameOver_Window::OnClick_RewardButton()
{
    // Has to be worked out before the count is cleared in the next step, or it would be 0.
    const Decimal reward =
        game()->GetCurrentCheckpointReward() * game()->currentPlayerData.checkpointsReached;
    game()->currentPlayerData.checkpointsReached = 0;
    preferences().setText(game()->CurrentMinigameId(), game()->currentPlayerData.toPrefs());
    CurrencyController::CreditBalance(reward, game()->coinSource("MG {0} REWARD"));
    preferences().flush();
    // Read after the credit, so the start of the animation is found by subtracting: a new balance
    // of 115 with a reward of 15 counts up from 100 to 115. The coins are already booked, and the
    // animation only shows them.
    const Decimal coins = CurrencyController::GetBalance();
    coinsAnimControl->Play(coins - reward, coins);
    // Frees restart and home, and bars a second press on the reward.
    allowCollecting(false);
}

void MinigamesGameOver_Window::OnClick_RestartButton()
{
    FBGWindow::CloseWindow(object());
    game()->HandleGameRestart();
}

void MinigamesGameOver_Window::OnClick_HomeButton() { game()->HandleHomeClicked(false); }

void MinigamesGameOver_Window::OnClick_StoreButton()
{
    PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Minigames_Game_Over);
    FBGWindow::CloseWindow(object());
    // Opened through the manager and not by ShowGameOver, so a visit to the store does not count
    // as another game over. onEnable then works out the reward anew from the checkpoints that are
    // still uncollected.
    openStore(false,
              [] { MinigamesWindowManager::Instance()->ShowUGUIMonolith<MinigamesGameOver_Window>(); });
}

static void buildGameOver(SceneObject& window, MinigamesGameOver_Window& content)
{
    const CoinButton coins = addCoinButton(addColumn(window), BalanceOf::Window);
    content.coinAmountText = coins.amount;
    content.storeButton = coins.button;
    // The counter works on the same text that onEnable fills with the balance, so the animation
    // goes on from the figure already shown.
    auto& counter = coins.button.object().add<TweenCoinsText>();
    counter.coinText = coins.amount;
    counter.disableAfterTween = false;
    content.coinsAnimControl = window.add<GridCoinCollectAnimationInstantiator>();
    content.coinsAnimControl->StatViewObjectOverride = counter.object();

    Card card = addMinigameCard(window, {"game_over_upper", "GAME OVER"});
    SceneObject& medal = addArea(card, "Medal", {middle, {}, {300, 260}});
    content.mainRankDisplayContainer = medal;
    content.mainRankDisplay = addRankIcon(medal, RankDisplayType::Large, {middle, {}, {260, 260}});
    content.rankLine = addArea(card, "Rank Name", {middle, {}, {700, 80}});
    content.noRankPicture = addBundlePicture(card, "minigames_framework/medal").object();
    // Begins in the line for named ranks; placeRankText moves it onto the plain medal when the
    // rank is "None". Of the two parents only one is visible at a time.
    content.rankText = addWords(*content.rankLine, "", 64);
    content.nextRankSlider = addRankBar(card, true);
    SceneObject& row = addRow(card, 80, 20);
    addPicture(row, "icon/flag_finish", {middle, {}, {70, 70}}).setColor(palette().accentShade);
    addWords(row, {"checkpoints", "Checkpoints"}, 46, {middle, {}, {320, 70}});
    content.checkpointsText = addWords(row, "", 60, {middle, {}, {90, 76}});

    KitButton& collect =
        addButton(card, {"collect_upper", "COLLECT"}, ButtonKind::Primary, {middle, {}, {700, 136}});
    // The right margin of 260 leaves room for coin and sum: the coin takes 56 to 132 from the
    // right edge, the sum 146 to 256.
    collect.label->transform().fillParent(60, 8, 260, 8);
    Image& coin = addPicture(collect.face->object(), "coin", {rightEdge, {-56, 0}, {76, 76}});
    coin.takesInput = false;
    content.coinsAnimControl->animParentXfm = coin.object();
    content.rewardButtonText =
        addWords(collect.face->object(), "", 64, collect.ink, {rightEdge, {-146, 0}, {110, 90}});
    content.collectRewardButton = collect;
    SceneObject& ways = addRow(card, 120, 28);
    KitButton& home =
        addButton(ways, {"home_upper", "HOME"}, ButtonKind::Secondary, {middle, {}, {336, 116}});
    home.setIcon("home");
    KitButton& again =
        addButton(ways, {"restart_upper", "RESTART"}, ButtonKind::Secondary, {middle, {}, {336, 116}});
    again.setIcon("refresh");
    content.homeButton = home;
    content.restartButton = again;
}
static const WindowTemplate<MinigamesGameOver_Window, MinigamesWindow> gameOver{buildGameOver};

// ---------------------------------------------------------------------------------------------- milestones

void MinigamesMilestone_Window::onCreate()
{
    continueButton->clicked.add(*this, &MinigamesMilestone_Window::OnClick_ContinueButton);
}

void MinigamesMilestone_Window::OnClick_ContinueButton()
{
    // Serves both the checkpoint and the new rank; the game itself has to know which of them it is
    // going on from.
    game()->HandleCheckpointRankUpContinue();
    FBGWindow::CloseWindow(object());
}

void MinigamesCheckpoint_Window::onEnable()
{
    if (!game()) return;
    nextRankSlider->setValue(shareOfRank());
    // The bar shows the share of the rank, the text the checkpoints still to go: 5 in the rank
    // with 3 completed leave 2 and take the plural, with 4 completed 1 is left and the singular is
    // used.
    const int left =
        game()->GetCurrentRank().NumCheckpoints() - game()->currentPlayerData.GetCheckpointsCompletedInRank();
    const MinigameLevelRank& next = game()->GetNextRank();
    const std::string text =
        left < 2 ? Localization::Localize("one_checkpoint_until", "Only {0} checkpoint until {1}{2}{3}")
                 : Localization::Localize("checkpoints_until", "Only {0} checkpoints until {1}{2}{3}");
    // The places 1 and 3 take the opening and closing colour tags around the rank's name in 2, so
    // a translation must keep all three in that order.
    descText->setText(formatText(text, left,
                                 formatText("<color=#{0}>", MinigamesUtils::ColorToHex(next.TitleColor())),
                                 shownRank(next.rankName), "</color>"));
}

static void buildCheckpoint(SceneObject& window, MinigamesCheckpoint_Window& content)
{
    Card card = addMinigameCard(window, {"checkpoint_upper", "CHECKPOINT!"});
    SceneObject& picture = addArea(card, "Picture", {middle, {}, {300, 230}});
    Image& flag = addPicture(picture, "picture/checkpoint", {middle, {}, {230, 230}});
    flag.takesInput = false;
    content.nextRankSlider = addRankBar(card);
    content.descText = addRankPlate(card, "", 42, {middle, {}, {700, 90}});
    content.descText->setWrapping(false);
    content.continueButton = addButton(card, {"continue_upper", "CONTINUE"});
    addConfetti(window);
}
static const WindowTemplate<MinigamesCheckpoint_Window, MinigamesWindow> checkpoint{buildCheckpoint};

void MinigamesRankup_Window::onEnable()
{
    if (!game()) return;
    // The current rank is the one announced, so the game must already have moved up when this
    // window opens.
    titleText->setText(formatText(Localization::Localize("rank_#_reached_upper", "{0} REACHED"),
                                  toUpper(shownRank(game()->GetCurrentRank().rankName))));
    rankSpriteDisplay->DisplaySprite(game()->GetCurrentRank());
    popIn(rankSpriteDisplay->object(), 0.2f);
}

static void buildRankup(SceneObject& window, MinigamesRankup_Window& content)
{
    Card card = addMinigameCard(window, "NEW RANK");
    // The card's own title serves as the text, and onEnable replaces the words given above with
    // the name of the rank.
    content.titleText = card.title;
    content.rankSpriteDisplay = addRankIcon(card, RankDisplayType::Large, {middle, {}, {420, 420}});
    addParagraph(card, {"minigame_new_rank", "Well done! Few players make it this far."}, 46);
    content.continueButton = addButton(card, {"continue_upper", "CONTINUE"});
    addConfetti(window);
}
static const WindowTemplate<MinigamesRankup_Window, MinigamesWindow> rankup{buildRankup};

// ------------------------------------------------------------------------------------------------ redirect

void MinigamesRedirect_Window::onCreate()
{
    close_button->clicked.add(*this, &MinigamesRedirect_Window::Close);
    play_now_button->clicked.add(*this, &MinigamesRedirect_Window::PlayNow);
    main_game_advert->setPicture(ResourceLoader::Instance()->GetTextureFromBundle(
        MinigameRankSpriteDisplay::frameWorkBundleName, "Texture_Push_Notification"));
    // The picture does not depend on a game, but the text does: without one it stays empty.
    if (game())
        rediret_text->setText(formatText(
            Localization::Localize("minigames_new_main_game_challenge", "You have a new {0} challenge!"),
            game()->GetMainGameName()));
}

void MinigamesRedirect_Window::PlayNow()
{
    // Locked before the call, so that a second press cannot ask to leave twice.
    play_now_button->setInteractable(false);
    game()->HandleHomeClicked(true);
}

void MinigamesRedirect_Window::Close()
{
    // Turning the invitation down starts the minigame again. The window is then switched off
    // directly, without FBGWindow::CloseWindow as the other windows here use it.
    game()->HandleGameRestart();
    object().setActive(false);
}

static void buildRedirect(SceneObject& window, MinigamesRedirect_Window& content)
{
    // A plain card, not addMinigameCard: it brings the close button this window needs, and the
    // exclusive background is not set here.
    Card card = addCard(window, {"new_challenge_upper", "NEW CHALLENGE"});
    content.close_button = card.close;
    content.main_game_advert = addArea(card, "Advert", {middle, {}, {700, 350}}).add<RawImage>();
    content.rediret_text = addParagraph(card, "", 50);
    content.play_now_button = addButton(card, {"play_now_upper", "PLAY NOW"});
}
static const WindowTemplate<MinigamesRedirect_Window, MinigamesWindow> redirect{
    buildRedirect, [](MinigamesRedirect_Window&) {}};
