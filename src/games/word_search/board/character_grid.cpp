/*
 * Builds the letter grid, sizes it to the room it has, and runs its fades at the start and end of
 * a level. Initialize makes the layers, the cell pool and the drag's highlight; after that, Setup
 * clears the old board, takes cells from the pool and lays them out. Cell size and currentScale
 * come out of that layout, and letters, highlights and hit tests depend on them. Highlights are
 * placed from the cells' positions, so they have to be refreshed after the cells have moved.
 */
#include "games/word_search/board/character_grid.h"

#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/themes/ws_color_theme.h"
#include "games/shared/tween.h"
#include "presentation/kit/pieces.h"
#include "social/advertising/ads.h"

#include <algorithm>

namespace WordSearch {

// ---------------------------------------------------------------------------------------------------- life

void CharacterGrid::onCreate() { originalGridColor = gridBackground->color(); }

SceneObject& CharacterGrid::addLayer(const std::string& name) { return addFilling(object(), name); }

// From back to front: hints, found words and the drag, letters, floating texts.
void CharacterGrid::Initialize()
{
    ofEdition = this;
    UpdateColorsFromWSColorTheme();
    gridUnderlayHintsContainer = addLayer("grid_underlay_hints_container");
    gridUnderlayContainer = addLayer("grid_underlay_container");
    gridContainer = addLayer("grid_container");
    gridContainer->add<GridLayout>();
    gridContainer->add<CanvasGroup>().blocksInput = false;
    gridOverlayContainer = addLayer("grid_overlay_container");
    SceneObject& holder = object().add("character_pool");
    // Pooled cells wait under an inactive parent, out of sight, until Setup activates them and
    // moves them into gridContainer.
    holder.setActive(false);
    characterPool =
        ObjectPool([this](SceneObject& at) -> SceneObject& { return createCell(at); }, 25, holder);
    // Needs the layers and the colours from above. It is not put into highlights, so Clear hides
    // it through endSelection but doesn't destroy it, and the same object serves the next board.
    selectingHighlight = CreateNewHighlight(HighlightType::Selection, {}, {}, "");
    selectingHighlight->object().setActive(false);
}

SceneObject& CharacterGrid::createCell(SceneObject& holder)
{
    // Cells are made at the largest size. SetupGridSize later shrinks their letters by scale, so
    // the font size stays as it is.
    CharacterGridItem& cell = addCharacterGridItem(holder, maxCellSize, letterFontSize);
    cell.characterText->setFont(letterFont);
    cell.characterText->setColor(letterColor);
    cell.characterText->transform().setAnchoredPosition(letterOffsetInCell);
    cell.squareFadeTime = 0.22f;
    return cell.object();
}

void CharacterGrid::onEnable()
{
    if (auto themes = WSColorThemeManager::Instance())
        themes->onChangedTheme.add(*this, &CharacterGrid::OnChangedTheme);
    // The theme may have changed while the grid was disabled and not listening.
    UpdateColorsFromWSColorTheme();
}

void CharacterGrid::onDisable()
{
    if (auto themes = WSColorThemeManager::Instance()) themes->onChangedTheme.remove(*this);
}

void CharacterGrid::onFirstFrame()
{
    // A toggled ad is handled like a change of the grid's own size.
    AdsUIController::Instance()->onAdToggled.add(*this, [this] { onRectChanged(); });
}

int CharacterGrid::cellCount() const
{
    // Gives 1, not 0, while there is no board.
    return currentBoard ? currentBoard->rowSize * currentBoard->columnSize : 1;
}

// -------------------------------------------------------------------------------------------------- boards

void CharacterGrid::Setup(const Board& board)
{
    // Has to come before currentBoard is set, because Clear resets it.
    Clear();
    currentBoard = board;
    int index = 0;
    for (int row = 0; row < board.rowSize; row++) {
        auto& cells = characterItems.emplace_back();
        for (int col = 0; col < board.columnSize; col++) {
            SceneObject& object = characterPool.GetObject();
            auto& cell = *object.get<CharacterGridItem>();
            cell.Row = row;
            cell.Col = col;
            object.setActive(true);
            object.setParent(gridContainer.get(), Keep::Local);
            cell.characterText->setText(toUpper(toUtf8(std::u16string(1, board.at({row, col})))));
            // Cells are numbered row by row from 0: with ten columns, row 2, column 3 gets 23.
            cell.Initialize(index++);
            cells.emplace_back(cell);
        }
    }
    SetupGridSize();
    // Highlights added in this same frame are placed again in the next one, from the cells'
    // positions at that time.
    startRoutine(refreshSoon());
    if (wordTextPreview) {
        wordTextPreview->ClearStarredWords();
        for (const auto& word : board.wordPlacements)
            if (word.starred) wordTextPreview->AddStarredWord(toUpper(word.word));
    }
    auto* letters = gridContainer->get<CanvasGroup>();
    letters->setAlpha(0);
    Tween::CanvasGroupAlpha(*letters, Tween::TweenStyle::EaseOut, 0, 1, 400);
    // Starts the colours anew for this board; without theme colours this also draws a new random
    // starting point.
    if (highlightColorMode == HighlightColorMode::Custom) UpdateColorsFromWSColorTheme();
    PlayBoardAnimationIn();
}

void CharacterGrid::Clear()
{
    // A drag still held must end before the board goes: UpdateSelectingHighlight reads
    // currentBoard and relies on isSelecting to stop it.
    endSelection();
    // Cells are reused, so their animations are reset before they return to the pool.
    for (const auto& row : characterItems)
        for (const auto& cell : row) cell->ResetAnimation();
    characterPool.ReturnAllObjectsToPool();
    characterItems.clear();
    for (const auto& highlight : highlights)
        if (highlight) highlight->object().destroy();
    highlights.clear();
    stopTweens(*gridBackground);
    // Cleared by hand, so that it doesn't depend on the completion callback of the fade just
    // stopped.
    transitioning = false;
    gridBackground->setColor(originalGridColor.withAlpha(0));
    gridContainer->get<CanvasGroup>()->setAlpha(0);
    currentBoard.reset();
}

float CharacterGrid::SetupGridContainer(int rows, int columns)
{
    const Vec2 room = gridContainer->transform().size(), gaps = ScaledSpacing();
    const float across = room.x - float(columns - 1) * gaps.x - padding.left - padding.right;
    const float down = room.y - float(rows - 1) * gaps.y - padding.top - padding.bottom;
    // The tighter direction decides, up to maxCellSize. Without gaps or padding, 10 by 10 cells in
    // a room of 1000 by 1200 give min(100, 120, 172) = 100.
    const float edge = std::min({across / float(columns), down / float(rows), maxCellSize});
    auto* layout = gridContainer->get<GridLayout>();
    layout->cell = {edge, edge};
    layout->spacing = gaps;
    layout->padding = padding;
    layout->align = middle;
    layout->fixedColumns = columns;
    return edge;
}

void CharacterGrid::SetupGridSize()
{
    // Needs currentBoard, so callers set or check it first.
    currentCellSize = SetupGridContainer(currentBoard->rowSize, currentBoard->columnSize);
    // An edge of 86 against a maximum of 172 gives 0.5, which then scales letters, offsets,
    // spacing and capsules.
    currentScale = currentCellSize / maxCellSize;
    for (const auto& row : characterItems)
        for (const auto& cell : row) {
            cell->characterText->transform().setScale({currentScale, currentScale, 1});
            cell->characterText->transform().setAnchoredPosition(ScaledLetterOffsetInCell());
        }
    // Lays the cells out now instead of waiting for the next layout pass.
    layOutNow(*gridContainer);
    const float side = CellFullWidth() * float(currentBoard->rowSize);
    gridBackground->transform().place(middle, {}, {side, side});
}

void CharacterGrid::onRectChanged()
{
    // Several size changes in a row end in a single resize, since each one cancels the routine
    // before it.
    stopRoutine(resizing);
    if (object().activeInScene()) resizing = startRoutine(resize());
}

Routine CharacterGrid::resize()
{
    co_await nextFrame();
    // The board may have been cleared during the wait.
    if (currentBoard) SetupGridSize();
    co_await nextFrame();
    // Comes a frame after the new layout, because capsules are placed from the cells' positions.
    RefreshHighlightPositions();
}

Routine CharacterGrid::refreshSoon()
{
    co_await nextFrame();
    RefreshHighlightPositions();
}

CharacterGridItem* CharacterGrid::GetCharacterGridItem(int col, int row) const
{
    // Negative values are refused before the casts to size_t, and the row is checked before it is
    // used to look up the column. Note that the column is the first argument.
    if (row < 0 || col < 0 || size_t(row) >= characterItems.size() ||
        size_t(col) >= characterItems[size_t(row)].size())
        return nullptr;
    return characterItems[size_t(row)][size_t(col)].get();
}

// ---------------------------------------------------------------------------------------- coming and going

void CharacterGrid::fadeBackground(Color to, float delay, float duration)
{
    transitioning = true;
    // Ends an earlier fade, so that two fades don't work on the same colour.
    stopTweens(*gridBackground);
    colorTo(*gridBackground, to, duration).delay(delay).ease(Ease::OutQuart).onComplete([this] {
        transitioning = false;
    });
}

void CharacterGrid::PlayBoardAnimationIn()
{
    gridBackground->setColor(Color::clear());
    const auto& theme = WSColorThemeManager::currentTheme();
    // isTransitioning stays true through the delay of 1 and the fade of 0.8.
    fadeBackground(theme ? theme->panel1.panel : originalGridColor, 1, 0.8f);
    for (const auto& row : characterItems)
        for (const auto& cell : row) cell->ShowAnimation();
}

void CharacterGrid::PlayBoardAnimationOut() { fadeBackground(Color::clear(), 0.25f, 1.25f); }

void CharacterGrid::PlayHighlightAttentionOnAllWords()
{
    for (const auto& highlight : highlights)
        if (highlight) highlight->HighlightAttention();
}

void CharacterGrid::HideUnhighlightedCharacters()
{
    // Collects the letters under found words from highlightedText, which SetHighlightTextColor
    // fills. Letters that lie only under a hint are not kept.
    std::vector<const CharacterGridItem*> kept;
    for (const auto& highlight : highlights)
        if (highlight && highlight->highlightType == HighlightType::Word)
            for (const auto& cell : highlight->highlightedText) kept.push_back(cell.get());
    for (const auto& row : characterItems)
        for (const auto& cell : row)
            if (std::find(kept.begin(), kept.end(), cell.get()) == kept.end()) cell->LevelCompleteAnimation();
}

void CharacterGrid::PlayOnLevelCompleteEffects()
{
    for (const auto& highlight : highlights)
        if (highlight && highlight->highlightType != HighlightType::Word) highlight->FadeOut();
}

void CharacterGrid::PlayLevelCompleteTransitionOut()
{
    // More highlights make weaker bursts: 6 or fewer pass 1, 10 pass about 0.71, and 14 or more
    // about 0.43. Hints are counted too, although they fade out instead of bursting.
    const int count = std::clamp(int(highlights.size()), 6, 14);
    for (const auto& highlight : highlights) {
        if (!highlight) continue;
        if (highlight->highlightType == HighlightType::Word)
            highlight->PlayBurstParticles(true, 1 - float(count - 6) / 14);
        else
            highlight->FadeOut();
    }
    PlayBoardAnimationOut();
    for (const auto& row : characterItems)
        for (const auto& cell : row) cell->HideAnimation(0.5f, true);
}

Text& CharacterGrid::CreateFloatingText(const std::string& words, Color color, Vec2 position)
{
    Text& text = addWords(*gridOverlayContainer, words, letterFontSize, color);
    text.object().setName("found_word_floating_text");
    text.setFont(letterFont);
    text.setBestFit(false);
    // The box takes its size from the text's preferred size, so font and fitting have to be set
    // before this.
    text.transform().place({0, 1}, position, {text.preferredWidth(), text.preferredHeight()});
    text.transform().setScale({currentScale, currentScale, 1});
    return text;
}

} // namespace WordSearch
