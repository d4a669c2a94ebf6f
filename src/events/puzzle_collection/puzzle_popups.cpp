/*
 * Fills and runs two windows from the state that Handler keeps: one shows the puzzle so far, the
 * other a finished puzzle with its coins. For both, a build function makes the widgets and puts
 * them in the popup's fields, on which onCreate relies when it connects the buttons. onEnable then
 * reads picture, reward and progress anew. The two share addPuzzle and show, so a picture that
 * isn't there yet leaves the tinted ground visible in either. Handler's state changes here as
 * well: the progress window uses up NewPuzzlePieces, and the other one clears RewardIsDue.
 */
#include "events/puzzle_collection/puzzle_popups.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/values/format.h"
#include "engine/scene/time.h"
#include "engine/ui/layout.h"
#include "events/puzzle_collection/puzzle_collection_handler.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/amount.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"

#include <algorithm>

using Handler = PuzzleCollectionHandler;

// Edge of the square picture. The covers divide it by 4, so each measures 160, and the frame adds
// 36, which leaves a rim of 18 on each side.
static constexpr float side = 640;

// The picture in a frame, or an empty ground until it is there.
static Image& addPuzzle(SceneObject& card)
{
    SceneObject& frame = addPicture(card, "panel/well", {middle, {}, {side + 36, side + 36}}).object();
    Image& ground = addPicture(frame, "shape/square", {middle, {}, {side, side}});
    ground.setColor(palette().accent.withAlpha(0.35f));
    Image& image = addPicture(frame, "shape/square", {middle, {}, {side, side}});
    return image;
}

// The image is switched off when there is no picture; otherwise its plain square would hide the
// ground.
static void show(const Ref<Picture>& picture, Image& image)
{
    image.setPicture(picture.get());
    image.object().setActive(bool(picture));
}

// ------------------------------------------------------------------------------------------------ progress

void LVPuzzleProgressPopup::onCreate()
{
    earnPuzzlePiecesButton->clicked.add(*this, &LVPuzzleProgressPopup::OnClick_EarnPuzzlePieces);
}

void LVPuzzleProgressPopup::onEnable()
{
    // The button loads the game scene, so it is offered only in the lobby.
    earnPuzzlePiecesButton->object().setActive(App::getBehavior().metaGameBehavior().getActiveSceneType() ==
                                               SceneType::Lobby);
    UpdatePuzzleBoard();
    description->setText(formatText(Localization::Localize("puzzle_progress_description",
                                                           "Complete the puzzle by {0} to earn bonus Coins!"),
                                    Handler::GetEventExpireTime()));
    reward->setText(toText(Handler::Reward.get()));
    UpdatePuzzleEndTime();
}

void LVPuzzleProgressPopup::UpdatePuzzleBoard()
{
    tempSprite = Handler::pictureOf(Handler::CurrentPuzzleName);
    show(tempSprite, *puzzleImage);
    // Both lists are copies, so NewPuzzlePieces can be emptied below while fresh is still good for
    // the loop.
    const Handler::Squares squares = Handler::CurrentPuzzleProgress, fresh = Handler::NewPuzzlePieces;
    for (size_t i = 0; i < puzzleBoard->children().size(); i++) {
        SceneObject& cover = *puzzleBoard->child(i);
        const bool isNew = std::find(fresh.begin(), fresh.end(), static_cast<int>(i)) != fresh.end();
        // A square counts as found only if its entry is 1; one beyond the end of the list stays
        // covered. A new one starts covered although it may be found already, so that there is
        // something to fade. With squares {1, 0, 1} and fresh {2}, cover 0 is off, cover 1 stays,
        // and cover 2 is on and fades.
        cover.setActive(isNew || i >= squares.size() || squares[i] != 1);
        if (isNew) startRoutine(FadeOutPuzzlePiece(cover.get<Image>()));
    }
    // Each new piece fades once: at the next update it is no longer in this list, and its cover is
    // simply off.
    Handler::NewPuzzlePieces = Handler::Squares();
}

// Waits half a second, then lowers the opacity by speed times frame time, so the pace doesn't
// depend on the frame rate. At 0.5 a second a full cover is gone after 2 seconds. The bound at 0
// lets the loop end exactly there.
Routine LVPuzzleProgressPopup::FadeOutPuzzlePiece(Ref<Image> piece)
{
    co_await seconds(0.5f);
    while (piece->color().a > 0) {
        piece->setAlpha(std::max(0.f, piece->color().a - revealingPuzzlePieceSpeed * Time::delta()));
        co_await nextFrame();
    }
    piece->object().setActive(false);
}

void LVPuzzleProgressPopup::UpdatePuzzleEndTime()
{
    // Runs every frame, so it may come after the event's end; the bound then keeps the display at
    // zero instead of negative parts.
    const TimeSpan left = std::max(TimeSpan(), Handler::GetRemainingTime());
    puzzleTimeEnds->setText(formatText("{0:00}:{1:00}:{2:00}:{3:00}", left.daysPart(), left.hoursPart(),
                                       left.minutesPart(), left.secondsPart()));
}

void LVPuzzleProgressPopup::OnClick_EarnPuzzlePieces()
{
    MetaGameBehavior& game = App::getBehavior().metaGameBehavior();
    if (game.PlayerLevel() != 3) game.LoadScene(SceneType::Game);
    Close();
}

void LVPuzzleProgressPopup::Close() { FBGWindow::CloseWindow(object()); }

static void build(SceneObject& window, LVPuzzleProgressPopup& popup)
{
    Card card = addWindowCard(window, {"puzzle_time_upper", "PUZZLE TIME"});
    card.object.get<LineLayout>()->spacing = 28;
    SceneObject& time = addRow(card, 60, 14);
    addIcon(addArea(time, "Clock", {middle, {}, {56, 56}}), "clock", 50, palette().accentShade);
    popup.puzzleTimeEnds = addWords(time, "", 46, {middle, {}, {320, 60}});
    popup.puzzleImage = addPuzzle(card);
    // The covers become siblings of the picture, added after it, so that they lie on top.
    SceneObject& frame = *popup.puzzleImage->object().parent();
    SceneObject& covers = addArea(frame, "Covers", {middle, {}, {side, side}});
    // No layout places them: it would close up the gaps of those that are gone.
    for (int i = 0; i < Handler::DEFAULT_PIECES_TOTAL_COUNT; i++) {
        // Child i covers square i, which UpdatePuzzleBoard relies on. Adding i / 4 shifts the
        // pattern by one in each row, which makes a checkerboard: 0 gives cover_2, and 4 below it
        // gives 4 + 1 = 5, cover_1. Cover 6 lies in column 2 of row 1, at (320, -160).
        Image& cover =
            addPicture(covers, (i + i / 4) % 2 ? "puzzle/cover_1" : "puzzle/cover_2",
                       {topLeft, Vec2{float(i % 4), -float(i / 4)} * (side / 4), {side / 4, side / 4}});
        cover.takesInput = false;
    }
    popup.puzzleBoard = covers;
    popup.description = addParagraph(card, "", 44);
    SceneObject& row = addRow(card, 96, 18);
    addPicture(row, "coin", {middle, {}, {88, 88}});
    popup.reward = addAmount(row, 68);
    popup.earnPuzzlePiecesButton = addButton(card, {"earn_pieces_upper", "EARN PIECES"});
}
static const WindowTemplate<LVPuzzleProgressPopup> progress{build};

// ------------------------------------------------------------------------------------------------ complete

void LVPuzzleCompletePopup::onCreate()
{
    collectButton->clicked.add(*this, &LVPuzzleCompletePopup::OnClicked_Collect);
    // After a payment the window closes by this callback, when the coins have arrived, not by the
    // click itself.
    coinsAnimControl->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
}

void LVPuzzleCompletePopup::onEnable()
{
    // Kept for onDisable, which has to name the picture shown here even if Handler has moved on to
    // another puzzle.
    puzzleWord = Handler::CurrentPuzzleName;
    tempSprite = Handler::pictureOf(puzzleWord);
    show(tempSprite, *puzzleImage);
    reward->setText(toText(Handler::Reward.get()));
}

void LVPuzzleCompletePopup::OnClicked_Collect()
{
    // A second tap during the animation must not start the collecting again.
    collectButton->setInteractable(false);
    if (!Handler::RewardIsDue) return Close();
    {
        const Preferences::Together paidAndSeen(preferences());
        Handler::payReward(); // an older version of the game left it to this window
        Handler::RewardIsDue = false;
    }
    // Read after the payment, so the reward is already in it: with 500 credits now and a reward of
    // 100, the count runs from 400 to 500.
    const Decimal coins = App::Player()->credits();
    coinsAnimControl->Play(coins - Handler::Reward.get(), coins);
}

void LVPuzzleCompletePopup::Close() { FBGWindow::CloseWindow(object()); }

void LVPuzzleCompletePopup::onDisable()
{
    tempSprite = nullptr;
    // The picture is kept while the reward is still due, or if the next puzzle is the same, as it
    // will be needed again. The popup's own reference is dropped first.
    if (!Handler::RewardIsDue && Handler::IsNextPuzzleDifferent()) Handler::forgetPicture(puzzleWord);
}

static void build(SceneObject& window, LVPuzzleCompletePopup& popup)
{
    Card card = addLastingCard(window, {"puzzle_complete_upper", "PUZZLE COMPLETE"});
    popup.puzzleImage = addPuzzle(card);
    SceneObject& row = addRow(card, 120, 20);
    Image& coins = addPicture(row, "coin", {middle, {}, {104, 104}});
    popup.reward = addAmount(row, 84);
    popup.collectButton = addButton(card, {"collect_upper", "COLLECT"});
    popup.coinsAnimControl = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnimControl->animParentXfm = coins.object();
}
static const WindowTemplate<LVPuzzleCompletePopup> complete{build};
