/*
 * Puts one puzzle piece on a hidden cell of the crossword in each level, pushes it along its word
 * as other words are found, and flies it to the event button when its own word is. The board
 * drives this by its callbacks for a loaded level, a found word and a used hint. The piece's place
 * and fate are saved values, so a level opened again shows it where it was. The handler counts a
 * piece before the flight begins; the button's text and the window for a full picture follow when
 * it has landed.
 */
#include "events/puzzle_collection/puzzle_piece.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "crossword/board/word_region.h"
#include "engine/base/random.h"
#include "engine/draw/particles.h"
#include "engine/motion/tween.h"
#include "engine/ui/selectable.h"
#include "events/banner.h"
#include "events/live/event_button.h"
#include "events/puzzle_collection/puzzle_collection_handler.h"
#include "events/puzzle_collection/puzzle_popups.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/pieces.h"
#include "presentation/widgets/placement/following.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

using Piece = PuzzleCollectionUIController;
using Handler = PuzzleCollectionHandler;

void Piece::InitMonoSingleton()
{
    // Without a board no callback is set, so wordRegionLoaded is never raised and
    // InitializePuzzlePiece returns at once.
    auto* board = WordRegion::instance();
    if (!board) return;
    board->addOnLevelLoadCompleteAction(*this, [this] { onWordRegionLoaded(); });
    board->addOnWordFoundAction(*this, [this](const std::string&) { onWordRegionWordFound(); });
    board->addOnHintUsedAtLocation(*this, [this](Vec3 position) { onWordRegionHintUsed(position); });
}

void Piece::onWordRegionLoaded()
{
    wordRegionLoaded = true;
    InitializePuzzlePiece();
}

void Piece::onWordRegionWordFound()
{
    // Any found word counts: the piece's own collects it, another one pushes it on.
    if (Handler::PlayingChallenge()) UpdatePuzzlePiece(false);
}

void Piece::onWordRegionHintUsed(Vec3 position)
{
    if (!Handler::PlayingChallenge() || !puzzlePiece || obtained) return;
    const Vec3 here = puzzlePiece->transform().position();
    // The hint tells only where it fell, so the cell is recognised by position, with a small
    // tolerance for rounding and without regard to depth. A hint never collects: if no hidden cell
    // follows, the piece is lost.
    if (Vec2(here.x - position.x, here.y - position.y).length() < 0.001f) moveOn();
}

// ------------------------------------------------------------------------------------------------- placing

void Piece::InitializePuzzlePiece()
{
    // The board and the event can be ready in either order. Both call this method, and the later
    // one gets past this line.
    if (!wordRegionLoaded || !Handler::PlayingChallenge()) return;
    if (Handler::IsNewCycle) {
        Handler::IsNewCycle = false;
        DestroyPuzzlePiece();
        DestroyTooltip();
        // A new round needs a new piece even within the same level; -1 makes the comparison below
        // see a change.
        lastLevel = -1;
    }
    const int level = App::getBehavior().metaGameBehavior().PlayerLevel();
    if (lastLevel != level) {
        placeNewPiece();
        lastLevel = level;
        preferences().flush();
    } else if (obtained || !available || puzzlePiece) {
        // In a level already seen there is nothing to do once the piece is won or lost, or while
        // it still stands. Otherwise it is shown again at its saved place.
        return;
    }
    const auto& lines = WordRegion::instance()->getLines();
    // With no hidden word left, wordIndex is -1. As size_t that is the largest number there is, so
    // the range check fails and no piece appears.
    const auto line = static_cast<size_t>(wordIndex.get()), cell = static_cast<size_t>(letterIndex.get());
    if (line >= lines.size() || cell >= lines[line]->cells.size()) return;
    ShowPuzzlePiece();
    ShowToolTip();
}

void Piece::ResetPuzzleLevelUI()
{
    lastLevel = -1;
    wordIndex = -1;
    letterIndex = 0;
    obtained = false;
    available = true;
}

void Piece::placeNewPiece()
{
    DestroyPuzzlePiece();
    ResetPuzzleLevelUI();
    Handler::EarnedPuzzlePiece = false;
    const auto* board = WordRegion::instance();
    std::vector<int> hidden = board->getAvailableLineIndices();
    const auto lineAt = [&](int index) -> const LineWord& {
        return *board->getLines()[static_cast<size_t>(index)];
    };
    std::erase_if(hidden, [&](int index) { return lineAt(index).isShown; });
    if (hidden.empty()) return;
    wordIndex = sharedRandom().pick(hidden);
    const auto& cells = lineAt(wordIndex).cells;
    // Takes the first hidden cell: if the first two letters are shown already, the index is 2. If
    // none were hidden it would equal the number of cells, which InitializePuzzlePiece turns away.
    letterIndex = static_cast<int>(
        std::find_if(cells.begin(), cells.end(), [](auto& cell) { return !cell->isShown; }) - cells.begin());
}

void Piece::ShowPuzzlePiece()
{
    word = WordRegion::instance()->getLines()[static_cast<size_t>(wordIndex.get())];
    letter = word->cells.at(static_cast<size_t>(letterIndex.get()));
    // The copy is made once and later only changes its parent, so moving on keeps the same piece.
    if (!puzzlePiece) puzzlePiece = puzzlePiecePrefab->copy(&letter->object());
    AdjustPuzzlePieceUI();
    FixStarredCoinUI();
}

void Piece::AdjustPuzzlePieceUI()
{
    // As a child of the cell, the piece goes along with it when the board moves or changes scale.
    puzzlePiece->setParent(&letter->object(), Keep::Local);
    puzzlePiece->transform().setLocalPosition({});
    puzzlePiece->transform().setSize(letter->transform().size() * 0.9f);
}

// It covers the coin of a starred word.
void Piece::FixStarredCoinUI()
{
    if (!word->isStarred) return;
    letter->HideStarred();
    // Gives the coin back to the cell that the piece has left, unless that cell has been uncovered
    // since.
    if (lastLetter && lastLetter != letter && !lastLetter->isShown) lastLetter->ShowStarred();
    lastLetter = letter;
}

// ---------------------------------------------------------------------------------------------- on its way

void Piece::UpdatePuzzlePiece(bool hackPuzzleSolution)
{
    if (!puzzlePiece || obtained) return;
    if (word->isShown || hackPuzzleSolution)
        collect();
    else
        moveOn();
}

void Piece::moveOn()
{
    DestroyTooltip();
    const auto& cells = word->cells;
    // The piece moves even if its own cell is still hidden. From cell 1 of a five-letter word with
    // cell 2 shown it goes to 3, then to 4, and after that it is lost.
    int next = letterIndex + 1;
    while (next < static_cast<int>(cells.size()) && cells[static_cast<size_t>(next)]->isShown) next++;
    if (next >= static_cast<int>(cells.size())) return lose();
    letterIndex = next;
    App::Player()->SaveState();
    ShowPuzzlePiece();
    ShowToolTip();
}

void Piece::lose()
{
    if (lastLetter && !lastLetter->isShown) lastLetter->ShowStarred();
    DestroyPuzzlePiece();
    // Keeps InitializePuzzlePiece from putting the piece back in this level; placeNewPiece makes
    // it available again.
    available = false;
    Handler::EarnedPuzzlePiece = false;
    Handler::IsFTUX = false;
    App::Player()->SaveState();
}

void Piece::collect()
{
    DestroyTooltip();
    Handler::IsFTUX = false;
    // Set before the flight, so that words found meanwhile neither move the piece nor collect it
    // twice.
    obtained = true;
    // The piece is counted, and a full picture paid, before anything moves, so leaving during the
    // flight costs nothing. The held coins are for the window that follows.
    if (Handler::Instance()->collectPiece()) reward = holdBack(Handler::Reward.get());

    SceneObject& piece = *puzzlePiece;
    // Keeps the piece as large as it looked on the board, though its parent changes. A size of 72
    // at a world scale of 0.5 becomes 36 under a button whose scale is 1.
    const Vec2 size = piece.transform().size() *
                      (piece.transform().worldScale().x / eventButton->transform().worldScale().x);
    piece.setParent(&eventButton->object());
    piece.transform().setScale(1);
    piece.transform().setSize(size);
    const float time = puzzlePieceMoveDuration;
    moveWorldTo(piece, eventButton->event_button->transform().position(), time).ease(Ease::InQuad);
    // Up to two full turns in either direction.
    rotateBy(piece, static_cast<float>(sharedRandom().range(-720, 720)), time).ease(Ease::InQuad);
    // The three movements run side by side for the same time, so one callback is enough for all.
    scaleTo(piece, 0.3f, time).ease(Ease::InQuad).onComplete([this] { OnPuzzlePieceMoveComplete(); });
}

static void addSparks(SceneObject& parent)
{
    auto& sparks = addArea(parent, "Glow", {middle, {0, 26}, {}}).add<Particles>();
    sparks.takesInput = false;
    sparks.loops = false;
    sparks.rate = 0;
    // With a rate of 0, this single burst of 22 is all that appears.
    sparks.bursts = {{0, 22}};
    sparks.picture = skin("fx/star");
    sparks.colors = {palette().glow, palette().accent, Color::white()};
    sparks.speed = {120, 380};
    sparks.drag = 2;
    sparks.life = {0.4f, 0.8f};
    sparks.size = {18, 40};
    sparks.alphaOverLife = [](float age) { return 1 - age; };
    // One second outlasts the longest life of a spark, 0.8 seconds. The reference is tested
    // because the glow may have gone with its parent.
    parent.get<Component>()->callLater(1, [glow = Ref(sparks)] {
        if (glow) glow->object().destroy();
    });
}

void Piece::OnPuzzlePieceMoveComplete()
{
    DestroyPuzzlePiece();
    addSparks(eventButton->object());
    punchScale(eventButton->event_button->object(), {0.2f, 0.2f, 0}, 0.4f, 2, 0.5f);
    callLater(glowDuration, [this] { OnCollectedPuzzlePiece(); });
}

void Piece::OnCollectedPuzzlePiece()
{
    // The handler counted the piece long before; the number changes only now, when the piece has
    // visibly arrived.
    eventButton->UpdateDisplay();
    // Coins are held only if this piece filled the picture. RewardIsDue is asked as well, since
    // the window may have been shown in the meantime.
    if (reward && Handler::RewardIsDue) ShowPuzzleCompletePopup();
    reward.reset();
}

void Piece::DestroyPuzzlePiece()
{
    if (puzzlePiece) puzzlePiece->destroy();
    puzzlePiece = nullptr;
}

void Piece::ResetUIProgress()
{
    DestroyTooltip();
    DestroyPuzzlePiece();
    wordIndex.forget();
    letterIndex.forget();
    obtained.forget();
    available.forget();
}

// ------------------------------------------------------------------------------------------------- windows

void Piece::ShowPuzzleProgressPopup()
{
    LVWindowManager::Instance()->ShowUGUIMonolith<LVPuzzleProgressPopup>(true);
}

void Piece::ShowPuzzleCompletePopup()
{
    const auto popup = LVWindowManager::Instance()->ShowUGUIMonolith<LVPuzzleCompletePopup>(true);
    if (!popup) return;
    // There may be nothing held, as when the handler opens the window at the start of a game scene
    // for a picture finished earlier.
    if (reward) popup->coinsAnimControl->reward = std::move(reward);
    // Closing this window leads on to the progress window, provided the controller still exists.
    closeAction(*popup) = [piece = Ref(this)] {
        if (piece) piece->ShowPuzzleProgressPopup();
    };
}

// --------------------------------------------------------------------------------------------- explanation

bool Piece::IsFTUX() const
{
    // The explanation appears only with the piece on the first or last cell of its word. It reads
    // `word`, so ShowPuzzlePiece has to run before it.
    return Handler::IsFTUX && (letterIndex == 0 || letterIndex == static_cast<int>(word->cells.size()) - 1);
}

void Piece::ShowToolTip()
{
    if (!toolTipBase && puzzlePiece && IsFTUX()) startRoutine(ShowTooltip());
}

// The bubble stays on the screen, with its tip at the cell. Where it would cover the top bar it hangs below.
static void pointAtCell(SceneObject& bubble, const Transform& cell, const Transform& screen)
{
    constexpr float topBar = 170, tipHeight = 24;
    const Vec2 centre = screen.toLocal(cell.position().xy()), size = bubble.transform().size();
    // 0.45 of the cell's height is half of the piece, which fills 0.9 of it, converted to the
    // screen's scale: a cell of 100 at half the screen's scale gives 22.5.
    const float edge = 0.45f * cell.size().y * cell.worldScale().y / screen.worldScale().y;
    const bool above = centre.y + edge + tipHeight + size.y < screen.rect().top() - topBar;
    // Keeps the bubble 16 from the sides. On a screen 1080 wide a bubble of 520 can reach 264 from
    // the middle, so for a cell at 400 it shifts by -136. The tip is moved back by the same 136
    // and still points at the cell.
    const float reach = (screen.size().x - size.x) / 2 - 16,
                shift = std::clamp(centre.x, -reach, reach) - centre.x;
    bubble.parent()->transform().setAnchoredPosition(centre + Vec2{0, above ? edge : -edge});
    bubble.transform().setAnchoredPosition({shift, above ? tipHeight : -tipHeight - size.y});
    Transform& tip = bubble.child(0u)->transform();
    tip.setAnchoredPosition({-shift, above ? -tipHeight : size.y + tipHeight});
    tip.setAngle(above ? 0 : 180);
}

Routine Piece::ShowTooltip()
{
    co_await endOfFrame();
    co_await seconds(0.5f); // the board may still settle
    // Much can happen during the wait: the piece may be gone, or another bubble may stand already.
    if (!puzzlePiece || toolTipBase) co_return;
    SceneObject& place = addArea(*wordRegion, "Tooltip", {middle, {}, {}});
    const Text& words = addBubble(place, {"puzzle_tooltip", "Find this word to win a puzzle piece!"},
                                  {middle, {}, {520, 130}});
    // Reads `letter` at each call, so the bubble is placed at the piece's present cell and not at
    // the one where it began.
    const auto point = [this, bubble = words.object().parent()] {
        if (letter) pointAtCell(*bubble, letter->transform(), wordRegion->transform());
    };
    point();
    keepPlaced(place, point);
    toolTipBase = place;
    popIn(place);
    co_await DestroyTooltipUponClick();
}

Routine Piece::DestroyTooltipUponClick()
{
    while (toolTipBase && !anyTouch()) co_await nextFrame();
    // The wait also ends when moveOn or collect has removed the bubble already; this call then
    // finds nothing to destroy.
    DestroyTooltip();
}

void Piece::DestroyTooltip()
{
    if (toolTipBase) toolTipBase->destroy();
    toolTipBase = nullptr;
}

static const Template piece{"game/shared/tiles/PuzzlePiece", [](SceneObject& root) {
                                root.transform().setSize({72, 72});
                                auto& image = root.add<Image>();
                                image.setPicture(skin("picture/puzzle"));
                                // Touches pass through the piece to what lies beneath.
                                image.takesInput = false;
                            }};

void addPuzzlePieces(SceneObject& canvas, LVEventButton& button)
{
    SceneObject& layer = addFilling(canvas, "Puzzle Pieces");
    auto& pieces = layer.add<PuzzleCollectionUIController>();
    // The region is this layer, which fills the canvas. ShowTooltip puts the bubble into it and
    // measures against its edges.
    pieces.wordRegion = layer;
    pieces.eventButton = button;
    pieces.puzzlePiecePrefab = &piece;
}
