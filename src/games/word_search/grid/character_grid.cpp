/*
 * Shows the letters of a board, turns drags into word selections and draws the highlights behind
 * the letters. Initialize builds the layers, the cell pool and the one highlight that follows the
 * drag; Setup then fills the grid for each board, and Clear empties it again. A press, its drags
 * and its release pass through UpdateSelectingHighlight, and the controller decides on release
 * whether the cells form a word. Found words and hints stay in the highlights list, from which
 * positions and letter colours are worked out again whenever the size or the selection changes.
 */
#include "games/word_search/grid/character_grid.h"

#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/ui/layout.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/themes/apply_ws_color_theme.h"
#include "games/shared/tween.h"
#include "games/word_search/word_search_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/pieces.h"
#include "social/advertising/ads.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace WordSearch {

// ------------------------------------------------------------------------------------------------ life

void CharacterGrid::onCreate()
{
    // Remembered before any fade touches the background, because Clear and PlayBoardAnimationIn
    // take their colours from it.
    originalGridColor = gridBackground->color();
}

SceneObject& CharacterGrid::addLayer(const std::string& name)
{
    return addFilling(object(), name);
}

// From back to front: hints, found words and the drag, letters, floating texts.
void CharacterGrid::Initialize()
{
    ofEdition = this;
    // The palette has to be filled before the selection highlight is created below, since that
    // already takes a colour from it.
    UpdateColorsFromWSColorTheme();
    gridUnderlayHintsContainer = addLayer("grid_underlay_hints_container");
    gridUnderlayContainer = addLayer("grid_underlay_container");
    gridContainer = addLayer("grid_container");
    gridContainer->add<GridLayout>();
    gridContainer->add<CanvasGroup>().blocksInput = false;
    gridOverlayContainer = addLayer("grid_overlay_container");
    SceneObject& holder = object().add("character_pool");
    // The holder is inactive, so pooled cells stay out of sight until Setup moves them into the
    // grid.
    holder.setActive(false);
    characterPool = ObjectPool([this](SceneObject& at) -> SceneObject& { return createCell(at); }, 25, holder);
    selectingHighlight = CreateNewHighlight(HighlightType::Selection, {}, {}, "");
    selectingHighlight->object().setActive(false);
}

SceneObject& CharacterGrid::createCell(SceneObject& holder)
{
    // Cells are made at full size; SetupGridSize later scales the letter and its offset down to
    // the size that fits.
    CharacterGridItem& cell = addCharacterGridItem(holder, maxCellSize, letterFontSize);
    cell.characterText->setColor(letterColor);
    cell.characterText->transform().setAnchoredPosition(letterOffsetInCell);
    cell.squareFadeTime = 0.22f;
    return cell.object();
}

void CharacterGrid::onEnable()
{
    if (auto themes = WSColorThemeManager::Instance())
        themes->onChangedTheme.add(*this, &CharacterGrid::OnChangedTheme);
    // The theme may have changed while the grid was disabled and not listening, so the colours are
    // read again.
    UpdateColorsFromWSColorTheme();
}

void CharacterGrid::onDisable()
{
    if (auto themes = WSColorThemeManager::Instance())
        themes->onChangedTheme.remove(*this);
}

void CharacterGrid::onFirstFrame()
{
    // Switching ads on or off is handled like a new rectangle: the board is fitted again and its
    // highlights follow.
    if (auto* ads = AdsUIController::Instance())
        ads->onAdToggled.add(*this, [this] { onRectChanged(); });
}

int CharacterGrid::cellCount() const
{
    // Without a board the answer is 1, not 0, so a caller cannot tell an absent board from one
    // with a single cell.
    return currentBoard ? currentBoard->rowSize * currentBoard->columnSize : 1;
}

// ------------------------------------------------------------------------------------------------ boards

void CharacterGrid::Setup(const Board& board)
{
    // Has to come first: it returns the old cells to the pool that is drawn from below, and it
    // resets currentBoard.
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
            // Cells are numbered row by row from 0. With 8 columns, the cell in row 2 and column 3
            // gets 2 * 8 + 3 = 19.
            cell.Initialize(index++);
            cells.emplace_back(cell);
        }
    }
    SetupGridSize();
    // Highlights added right after Setup are placed once more in the next frame, when the layout
    // has settled.
    startRoutine(refreshSoon());
    if (wordTextPreview) {
        wordTextPreview->ClearStarredWords();
        for (const auto& word : board.wordPlacements)
            if (word.starred)
                wordTextPreview->AddStarredWord(toUpper(word.word));
    }
    auto* letters = gridContainer->get<CanvasGroup>();
    letters->setAlpha(0);
    Tween::CanvasGroupAlpha(*letters, Tween::TweenStyle::EaseOut, 0, 1, 400);
    // Each board starts again at the beginning of the palette, and without theme colours the
    // custom ones get a new random starting point.
    if (highlightColorMode == HighlightColorMode::Custom)
        UpdateColorsFromWSColorTheme();
    PlayBoardAnimationIn();
}

void CharacterGrid::Clear()
{
    // A drag still under way would otherwise keep positions that belong to the old board.
    endSelection();
    // Cells are reused, so their animations are reset before they go back to the pool.
    for (const auto& row : characterItems)
        for (const auto& cell : row)
            cell->ResetAnimation();
    characterPool.ReturnAllObjectsToPool();
    characterItems.clear();
    // The selection highlight is not in this list and so lives on from board to board.
    for (const auto& highlight : highlights)
        if (highlight)
            highlight->object().destroy();
    highlights.clear();
    // Stops a running fade, which would go on changing the colour set below. The flag is cleared
    // by hand because that fade no longer runs to its end.
    stopTweens(*gridBackground);
    transitioning = false;
    gridBackground->setColor(originalGridColor.withAlpha(0));
    gridContainer->get<CanvasGroup>()->setAlpha(0);
    currentBoard.reset();
}

void CharacterGrid::SetupGridSize()
{
    const float rows = float(currentBoard->rowSize), columns = float(currentBoard->columnSize);
    const Vec2 room = gridContainer->transform().size(), gaps = spacing * currentScale;
    // Cells are square, so the tightest of width, height and maxCellSize decides. Seven columns in
    // a width of 780, with gaps of 10 and padding of 10 on either side, leave (780 - 60 - 20) / 7
    // = 100.
    currentCellSize = std::min({(room.x - (columns - 1) * gaps.x - padding.left - padding.right) / columns,
                                (room.y - (rows - 1) * gaps.y - padding.top - padding.bottom) / rows, maxCellSize});
    auto* layout = gridContainer->get<GridLayout>();
    layout->cell = {currentCellSize, currentCellSize};
    layout->spacing = gaps;
    layout->padding = padding;
    layout->align = middle;
    layout->fixedColumns = currentBoard->columnSize;
    // A cell of 100 with a maxCellSize of 125 gives 0.8. Letters, highlights and floating texts
    // all shrink by this factor.
    currentScale = currentCellSize / maxCellSize;
    for (const auto& row : characterItems)
        for (const auto& cell : row) {
            cell->characterText->transform().setScale({currentScale, currentScale, 1});
            cell->characterText->transform().setAnchoredPosition(letterOffsetInCell * currentScale);
        }
    // Runs the layout at once, so that cell positions can be read without waiting for a frame.
    layOutNow(*gridContainer);
    const float side = (currentCellSize + spacing.x * currentScale) * rows;
    gridBackground->transform().place(middle, {}, {side, side});
}

void CharacterGrid::onRectChanged()
{
    // Several changes in quick succession end in one fitting, as each cancels the routine still
    // waiting from the one before.
    stopRoutine(resizing);
    if (object().activeInScene())
        resizing = startRoutine(resize());
}

Routine CharacterGrid::resize()
{
    // The first wait lets the new rectangle settle before it is measured; the second lets the
    // cells move before the highlights are placed on them. The board may have been cleared in
    // between, hence the check.
    co_await nextFrame();
    if (currentBoard)
        SetupGridSize();
    co_await nextFrame();
    RefreshHighlightPositions();
}

Routine CharacterGrid::refreshSoon()
{
    co_await nextFrame();
    RefreshHighlightPositions();
}

CharacterGridItem* CharacterGrid::GetCharacterGridItem(int col, int row) const
{
    // Positions outside the board give null, which the highlight methods use to skip them. The
    // column comes first here, unlike in Position.
    if (row < 0 || col < 0 || size_t(row) >= characterItems.size() || size_t(col) >= characterItems[size_t(row)].size())
        return nullptr;
    return characterItems[size_t(row)][size_t(col)].get();
}

// ------------------------------------------------------------------------------------------------ dragging

std::optional<Position> CharacterGrid::GetCharacterItemAtPosition(Vec2 world) const
{
    // The area of a cell includes half the gap on each side, so a finger between two cells still
    // hits one. With a full size of 110, a point 54 left of the centre becomes 1 and hits; one 55
    // to the right becomes 110 and belongs to the neighbour.
    const Vec2 full = Vec2{currentCellSize, currentCellSize} + spacing * currentScale;
    for (const auto& row : characterItems)
        for (const auto& cell : row) {
            const Vec2 at = cell->transform().toLocal(world) + full / 2;
            if (at.x >= 0 && at.x < full.x && at.y >= 0 && at.y < full.y)
                return Position{cell->Row, cell->Col};
        }
    return {};
}

static int withSignOf(int sign, int amount)
{
    // A sign of zero counts as positive.
    return sign < 0 ? -std::abs(amount) : std::abs(amount);
}

// Bends a drag to the nearest of the eight directions. From row 2, column 2, a pointer at row 3,
// column 6 gives row 2, column 6; a pointer at row 5, column 6 gives the diagonal end at row 5,
// column 5.
Position CharacterGrid::snapped(Position start, Position pointer, int columns)
{
    int dr = pointer.row - start.row, dc = pointer.col - start.col;
    const int big = std::max(std::abs(dr), std::abs(dc)), small = std::min(std::abs(dr), std::abs(dc));
    if (small == 0 || small == big)
        return pointer;
    if (small < big - small)
        (std::abs(dc) > std::abs(dr) ? dr : dc) = 0;
    else
        dc = withSignOf(dc, dr);
    // A diagonal takes its length from the rows and can run past the side, so both parts are cut
    // back together to keep it diagonal. With 8 columns, going from row 0, column 5 towards row 4,
    // column 7 first gives column 9, then ends at row 2, column 7.
    const int limited = std::clamp(start.col + dc, 0, columns - 1) - start.col;
    if (limited != dc) {
        dc = limited;
        dr = withSignOf(dr, dc);
    }
    return {start.row + dr, start.col + dc};
}

void CharacterGrid::onPress(PointerEvent& event)
{
    const auto controller = WordSearchController::Instance();
    if (!controller || !controller->IsBoardActive())
        return;
    const auto hit = GetCharacterItemAtPosition(event.world);
    if (!hit)
        return;
    isSelecting = true;
    // Both ends are set together here and reset together in endSelection, so one being set means
    // that the other is too.
    startCharacter = lastEndCharacter = hit;
    // Moves on to the next palette colour for this drag; a word found by it keeps that colour.
    AssignHighlightColor(*selectingHighlight, false);
    selectingHighlight->object().setActive(true);
    selectingHighlight->UpdateGridPosition(*hit, *hit);
    if (showWordTextPreview && wordTextPreview) {
        wordTextPreview->SetActive(true);
        wordTextPreview->SetText(toUpper(controller->GetWord(*hit, *hit)));
    }
    // The first call after a press counts as a change, so it also colours the letter and plays the
    // sound.
    UpdateSelectingHighlight(event.world);
}

void CharacterGrid::onDrag(PointerEvent& event)
{
    const auto controller = WordSearchController::Instance();
    if (controller && controller->IsBoardActive())
        UpdateSelectingHighlight(event.world);
}

void CharacterGrid::UpdateSelectingHighlight(Vec2 world)
{
    if (!isSelecting || !startCharacter)
        return;
    const auto hit = GetCharacterItemAtPosition(world);
    // While the pointer is off the board, the selection keeps its last end.
    const Position end = hit ? snapped(*startCharacter, *hit, currentBoard->columnSize) : *lastEndCharacter;
    // Compares the cell under the pointer, not the snapped end, which can stay the same while the
    // pointer moves on.
    const bool changed = hit && *hit != lastSelectionEnd;
    if (hit)
        lastSelectionEnd = *hit;
    PositionHighlight(*selectingHighlight, *startCharacter, end);
    if (changed) {
        selectingHighlight->UpdateGridPosition(*startCharacter, end);
        // Gives letters that the drag has left their normal colour back, while those of found
        // words stay highlighted.
        RecolorizeAllBoardText();
        const std::string word = WordSearchController::Instance()->GetWord(*startCharacter, end);
        // Must run before lastEndCharacter is updated below. The sound is skipped when the snapped
        // end has not moved, except on the starting cell, and its number counts up from 0 for a
        // single letter.
        if (end != *lastEndCharacter || *startCharacter == end)
            playSound("LetterSelect", cellsBetween(*startCharacter, end) - 1);
        if (showWordTextPreview && wordTextPreview)
            wordTextPreview->SetText(toUpper(word));
    }
    lastEndCharacter = end;
}

void CharacterGrid::onRelease(PointerEvent&)
{
    const auto controller = WordSearchController::Instance();
    const bool active = controller && controller->IsBoardActive();
    // Copied because endSelection resets both. It runs even if the board is no longer active, so
    // that no drag is left hanging.
    const auto start = startCharacter, end = lastEndCharacter;
    endSelection();
    if (!start || !end || !active)
        return;
    const std::string word = controller->OnWordSelected(*start, *end);
    // An empty word means that the selection was not accepted. The selection highlight is already
    // hidden, so recolouring releases its letters.
    if (word.empty())
        RecolorizeAllBoardText();
    else
        HighlightWordAsFound(word, *start, *end, true, word);
}

void CharacterGrid::endSelection()
{
    isSelecting = false;
    startCharacter.reset();
    lastEndCharacter.reset();
    // No cell has this position, so the next press is sure to count as a change.
    lastSelectionEnd = {-1, -1};
    if (selectingHighlight)
        selectingHighlight->object().setActive(false);
    if (showWordTextPreview && wordTextPreview && wordTextPreview->isShowing())
        wordTextPreview->SetActive(false);
}

// ------------------------------------------------------------------------------------------------ highlights

WordHighlight& CharacterGrid::CreateNewHighlight(HighlightType type, Position start, Position end,
                                                 const std::string& word)
{
    // Hints lie in the rearmost layer, so that found words and the drag are drawn over them.
    const bool below = type == HighlightType::Hint || type == HighlightType::Debug;
    WordHighlight& highlight = addWordHighlight(below ? *gridUnderlayHintsContainer : *gridUnderlayContainer);
    highlight.Initialize(*this, type, start, end, word);
    if (type == HighlightType::Hint) {
        AssignHintColor(highlight);
    } else {
        const auto controller = WordSearchController::Instance();
        // A new highlight normally shares the colour of the latest drag. Words restored from a
        // save had no drag, so each moves on to another palette colour.
        AssignHighlightColor(highlight, selectingHighlight && !(controller && controller->IsBoardLoadingFromSave));
    }
    if (selectingHighlight)
        selectingHighlight->object().moveToFront();
    return highlight;
}

WordHighlight& CharacterGrid::HighlightWord(Position start, Position end, bool useSelectedColour, HighlightType type,
                                            const std::string& word)
{
    WordHighlight& highlight = CreateNewHighlight(type, start, end, word);
    highlights.emplace_back(highlight);
    PositionHighlight(highlight, start, end);
    if (type == HighlightType::Word || type == HighlightType::Hint)
        SetHighlightTextColor(highlight, highlightedLetterColor);
    // With a palette, useSelectedColour keeps the colour of the drag, and without it the next one
    // is taken. A hint created without it keeps its gradient.
    if (useSelectedColour && selectingHighlight)
        AssignHighlightColor(highlight, true);
    else if (type != HighlightType::Hint)
        AssignHighlightColor(highlight, false);
    if (type == HighlightType::Word) {
        // A found word replaces the hints for the same word and start. The new highlight is
        // already in the list, so the recolouring inside this call includes it, and erasing others
        // from the list does not move the object itself.
        ClearHints(start, word);
        highlight.HighlightAttention();
        highlight.SetParticleCollisionPlanes(collisionPlanes);
    }
    return highlight;
}

// The first argument is ignored; the last one is the word used to match hints.
void CharacterGrid::HighlightWordAsFound(const std::string&, Position start, Position end, bool useSelectedColor,
                                         const std::string& word)
{
    HighlightWord(start, end, useSelectedColor, HighlightType::Word, word);
    if (const auto audio = LVAudioController::Instance(); audio && audio->sound)
        audio->sound->PlayGameSpecificSound("HighlightSuccess", true);
}

void CharacterGrid::ClearHints(Position position, const std::string& word)
{
    // Goes backwards, so that erasing an entry does not shift those still to be visited.
    for (size_t i = highlights.size(); i-- > 0;) {
        // A copy of the reference, as the entry in the list is erased before the object is
        // destroyed.
        const Ref<WordHighlight> highlight = highlights[i];
        const bool hint = highlight->highlightType == HighlightType::Hint || highlight->highlightType == HighlightType::Debug;
        if (!hint || highlight->startPosition != position || highlight->word != word)
            continue;
        highlights.erase(highlights.begin() + long(i));
        highlight->object().destroy();
    }
    RecolorizeAllBoardText();
}

void CharacterGrid::PositionHighlight(WordHighlight& highlight, Position start, Position end)
{
    const auto* first = GetCharacterGridItem(start.col, start.row);
    const auto* last = GetCharacterGridItem(end.col, end.row);
    if (!first || !last)
        return;
    const Transform& layer = gridUnderlayContainer->transform();
    const Vec2 p0 = layer.toLocal(first->transform().position().xy()), p1 = layer.toLocal(last->transform().position().xy());
    const Vec2 way = p1 - p0;
    // The picture is scaled evenly to the thickness, and its width is divided by that scale to
    // come out right. With a thickness of 120 and a picture height of 60 the scale is 2, so a
    // length of 352 needs a width of 176. A single letter gets no additional length.
    const float extra = highlightExtraSize * currentScale, thickness = currentCellSize + extra;
    const float height = highlight.image->picture()->size().y, scale = thickness / height;
    const float length = way.length() + thickness + (start == end ? 0.f : 12.f * currentScale);
    auto& place = highlight.transform();
    place.setLocalPosition(p0 + way / 2);
    place.setScale({scale, scale, 1});
    place.setSizeDelta({length / scale, height});
    place.setAngle(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
}

void CharacterGrid::RefreshHighlightPositions()
{
    for (const auto& highlight : highlights)
        if (highlight && highlight->startCharGridItem && highlight->endCharGridItem)
            PositionHighlight(*highlight, highlight->startPosition, highlight->endPosition);
}

void CharacterGrid::SetHighlightTextColor(WordHighlight& highlight, Color color)
{
    // The highlight's list of letters is rebuilt on each call; HideUnhighlightedCharacters later
    // depends on it.
    highlight.ClearHighlightedText();
    const Position step = stepBetween(highlight.startPosition, highlight.endPosition);
    // Both ends are included: from row 1, column 1 to row 4, column 4 there are four cells, one
    // diagonal step apart.
    for (int i = 0; i < cellsBetween(highlight.startPosition, highlight.endPosition); i++) {
        const Position at = highlight.startPosition + step * i;
        if (auto* cell = GetCharacterGridItem(at.col, at.row)) {
            cell->characterText->setColor(color);
            highlight.AddHighlightedText(*cell);
        }
    }
}

void CharacterGrid::RecolorizeAllBoardText()
{
    // All letters are reset first and the highlights applied after, so a letter shared by two
    // words stays coloured as long as one of them remains. Debug highlights leave their letters
    // plain.
    for (const auto& row : characterItems)
        for (const auto& cell : row)
            cell->characterText->setColor(letterColor);
    for (const auto& highlight : highlights)
        if (highlight && highlight->highlightType != HighlightType::Debug)
            SetHighlightTextColor(*highlight, highlightedLetterColor);
    if (selectingHighlight && selectingHighlight->object().active())
        SetHighlightTextColor(*selectingHighlight, highlightedLetterColor);
}

// ------------------------------------------------------------------------------------------------ colours

void CharacterGrid::UpdateColorsFromWSColorTheme()
{
    colorBucket.clear();
    currentColorIndex = 0;
    const auto* theme = WSColorTheme::currentColorTheme();
    if (theme && !theme->highlightColors.empty()) {
        colorBucket = theme->highlightColors;
        return;
    }
    // Keeps the order of the custom colours but starts at a random one: four colours with start 2
    // are taken as 2, 3, 0, 1. Without colours no random number is drawn.
    const int count = int(customColors.size()), start = count ? sharedRandom().range(0, count) : 0;
    for (int i = 0; i < count; i++)
        colorBucket.push_back(customColors[size_t((start + i) % count)]);
}

void CharacterGrid::AssignHighlightColor(WordHighlight& highlight, bool useSelectedColor)
{
    Color color;
    Random& dice = sharedRandom();
    if (highlightColorMode == HighlightColorMode::Range) {
        // The upper bound of range is exclusive, so one is added to let the largest value occur.
        const auto part = [&](int least, int most) { return float(dice.range(least, most + 1)) / 255; };
        color = {part(redMin, redMax), part(greenMin, greenMax), part(blueMin, blueMax), 1};
    } else if (highlightColorMode == HighlightColorMode::Random) {
        color = {dice.range(0.f, 1.f), dice.range(0.f, 1.f), dice.range(0.f, 1.f), 1};
    } else if (!colorBucket.empty()) {
        if (!useSelectedColor)
            currentColorIndex++;
        // The counter keeps growing and wraps only here: with 5 colours, 7 picks index 2. The
        // binding gets the same index, so theme and highlight agree on the entry.
        const int index = currentColorIndex % int(colorBucket.size());
        color = colorBucket[size_t(index)];
        auto& binding = highlight.image->object().getOrAdd<ApplyWSColorThemeImage>();
        binding.setting = WSColorTheme::ColorThemeSettings::Highlight;
        binding.highlight_index = index;
        binding.preserveAlpha = true;
    } else if (!customColors.empty()) {
        color = dice.pick(customColors);
    } else {
        logError("[CharacterGrid] Custom Colors is empty.", this);
    }
    highlight.image->setColor(color.withAlpha(highlightAlpha));
}

void CharacterGrid::AssignHintColor(WordHighlight& highlight)
{
    highlight.image->setColor(Color::white());
    auto& binding = highlight.image->object().getOrAdd<ApplyWSColorThemeGradient>();
    binding.colorMultiply = 2;
    binding.onlyMultiplyIfLessThanThreshold = true;
    binding.ApplyTheme(true);
}

// ------------------------------------------------------------------------------------------------ coming and going

void CharacterGrid::fadeBackground(Color to, float delay, float duration)
{
    // Stays set through the delay as well, until the fade completes or Clear resets it.
    transitioning = true;
    // Two fades at once would both write the colour, so the newer one replaces the older.
    stopTweens(*gridBackground);
    colorTo(*gridBackground, to, duration).delay(delay).ease(Ease::OutQuart).onComplete([this] {
        transitioning = false;
    });
}

void CharacterGrid::PlayBoardAnimationIn()
{
    gridBackground->setColor(Color::clear());
    fadeBackground(originalGridColor, 1, 0.8f);
    for (const auto& row : characterItems)
        for (const auto& cell : row)
            cell->ShowAnimation();
}

void CharacterGrid::PlayBoardAnimationOut()
{
    fadeBackground(Color::clear(), 0.25f, 1.25f);
}

void CharacterGrid::PlayHighlightAttentionOnAllWords()
{
    for (const auto& highlight : highlights)
        if (highlight)
            highlight->HighlightAttention();
}

void CharacterGrid::HideUnhighlightedCharacters()
{
    std::vector<const CharacterGridItem*> kept;
    // Keeps just the letters of found words; those under hints or debug highlights leave with the
    // rest. A letter shared by two words is listed twice, which does not matter to the search.
    for (const auto& highlight : highlights)
        if (highlight && highlight->highlightType == HighlightType::Word)
            for (const auto& cell : highlight->highlightedText)
                kept.push_back(cell.get());
    for (const auto& row : characterItems)
        for (const auto& cell : row)
            if (std::find(kept.begin(), kept.end(), cell.get()) == kept.end())
                cell->LevelCompleteAnimation();
}

void CharacterGrid::PlayOnLevelCompleteEffects()
{
    for (const auto& highlight : highlights)
        if (highlight && highlight->highlightType != HighlightType::Word)
            highlight->FadeOut();
}

void CharacterGrid::PlayLevelCompleteTransitionOut()
{
    // The more highlights there are, the smaller the number passed for each burst: 1 for up to 6,
    // about 0.71 for 10 and about 0.43 from 14 on. Hints are counted too, although they fade
    // instead of bursting.
    const int count = std::clamp(int(highlights.size()), 6, 14);
    for (const auto& highlight : highlights) {
        if (!highlight)
            continue;
        if (highlight->highlightType == HighlightType::Word)
            highlight->PlayBurstParticles(true, 1 - float(count - 6) / 14);
        else
            highlight->FadeOut();
    }
    PlayBoardAnimationOut();
    for (const auto& row : characterItems)
        for (const auto& cell : row)
            cell->HideAnimation(0.5f, true);
}

Text& CharacterGrid::CreateFloatingText(const std::string& words, Color color, Vec2 position)
{
    Text& text = addWords(*gridOverlayContainer, words, letterFontSize, color);
    text.object().setName("found_word_floating_text");
    text.setFont("letter");
    text.setBestFit(false);
    // The preferred size depends on the font, so it is measured after the font is set and best fit
    // is off.
    text.transform().place({0, 1}, position, {text.preferredWidth(), text.preferredHeight()});
    text.transform().setScale({currentScale, currentScale, 1});
    return text;
}

} // namespace WordSearch
