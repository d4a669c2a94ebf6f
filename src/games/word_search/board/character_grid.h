#pragma once

#include "engine/ui/pointer.h"
#include "games/shared/letters/character_grid_item.h"
#include "games/shared/object_pool.h"
#include "games/word_search/board/word_highlight.h"
#include "games/word_search/rules/board.h"

#include <optional>
#include <string>
#include <vector>

class GridLayout;

namespace WordSearch {

class WordTextMessage;
class WordTextPreview;

// Shows the letters of a board and lets the player drag over them. A drag runs from the first letter in one
// of the eight directions, whichever is nearest to the finger; what it means, the controller knows.
class CharacterGrid : public LetterBoard, public PressHandler, public ReleaseHandler, public DragHandler {
public:
    enum class HighlightColorMode { Random = 0, Range = 1, Custom = 2 };

    // --- looks. Lengths are those of a cell of the largest size, and shrink with it.
    float maxCellSize = 172;
    Vec2 spacing;
    Margins padding;
    std::string letterFont = "letter";
    float letterFontSize = 114;
    Color highlightedLetterColor = Color::black();
    Vec2 letterOffsetInCell;
    float highlightExtraSize = -20; // of a capsule, beyond its cells
    float highlightAlpha = 0.85f;
    HighlightColorMode highlightColorMode = HighlightColorMode::Custom;
    int redMin = 0, redMax = 255, greenMin = 0, greenMax = 255, blueMin = 0, blueMax = 255;
    std::vector<Color> customColors; // where the theme has none
    Ref<Image> gridBackground;
    std::vector<Ref<SceneObject>> collisionPlanes;
    bool showWordTextPreview = true;
    Ref<WordTextPreview> wordTextPreview;
    Ref<WordTextMessage> wordTextMessage;

    void Initialize(); // once, before any board
    void Setup(const Board& board);
    void Clear();

    void HighlightWordAsFound(const std::string& foundWord, Position start, Position end,
                              bool useSelectedColor, const std::string& word);
    WordHighlight& HighlightWord(Position start, Position end, bool useSelectedColour, HighlightType type,
                                 const std::string& word);
    void ClearHints(Position position, const std::string& word);
    CharacterGridItem* GetCharacterGridItem(int col, int row) const;
    void RefreshHighlightPositions();
    void RecolorizeAllBoardText();

    // --- the end of a level, in this order
    void PlayHighlightAttentionOnAllWords();
    void HideUnhighlightedCharacters();
    void PlayOnLevelCompleteEffects();
    void PlayLevelCompleteTransitionOut();
    bool isTransitioning() const { return transitioning; } // a board is coming or going

    float GetCurrentScale() const override { return currentScale; }
    int cellCount() const override;
    void OnChangedTheme() { UpdateColorsFromWSColorTheme(); }
    // The cell where a drag from one cell to another ends. None of the three is outside the board.
    static Position snapped(Position start, Position pointer, int columns);

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onFirstFrame() override;
    void onRectChanged() override;
    void onPress(PointerEvent& event) override;
    void onDrag(PointerEvent& event) override;
    void onRelease(PointerEvent& event) override;

    // Nothing in the game uses these.
    Color GetGridBackgroundColor() const { return gridBackground->color(); }
    Text& CreateFloatingText(const std::string& text, Color color, Vec2 position);
    void ApplyTheme(bool) { UpdateColorsFromWSColorTheme(); }

private:
    std::vector<Color> colorBucket;
    int currentColorIndex = 0;
    std::optional<Board> currentBoard;
    Ref<SceneObject> gridContainer, gridOverlayContainer, gridUnderlayContainer, gridUnderlayHintsContainer;
    ObjectPool characterPool;
    std::vector<std::vector<Ref<CharacterGridItem>>> characterItems; // by row, then column
    std::vector<Ref<WordHighlight>> highlights;                      // but for the one of the drag
    float currentScale = 1, currentCellSize = 0;
    Color originalGridColor;
    Ref<WordHighlight> selectingHighlight;
    bool isSelecting = false;
    std::optional<Position> startCharacter, lastEndCharacter;
    Position lastSelectionEnd{-1, -1}; // under the pointer
    RoutineHandle resizing;
    bool transitioning = false;

    Vec2 ScaledSpacing() const { return spacing * currentScale; }
    float ScaledHighlighExtraSize() const { return highlightExtraSize * currentScale; }
    Vec2 ScaledLetterOffsetInCell() const { return letterOffsetInCell * currentScale; }
    float CellFullWidth() const { return currentCellSize + ScaledSpacing().x; }
    float CellFullHeight() const { return currentCellSize + ScaledSpacing().y; }

    SceneObject& addLayer(const std::string& name);
    SceneObject& createCell(SceneObject& holder);
    float SetupGridContainer(int rows, int columns); // gives the edge of a cell
    void SetupGridSize();
    Routine resize();
    Routine refreshSoon();
    std::optional<Position> GetCharacterItemAtPosition(Vec2 world) const;
    void UpdateSelectingHighlight(Vec2 world);
    void endSelection();
    WordHighlight& CreateNewHighlight(HighlightType type, Position start, Position end,
                                      const std::string& word);
    void PositionHighlight(WordHighlight& highlight, Position start, Position end);
    void SetHighlightTextColor(WordHighlight& highlight, Color color);
    void AssignHighlightColor(WordHighlight& highlight, bool useSelectedColor);
    void AssignHintColor(WordHighlight& highlight);
    void UpdateColorsFromWSColorTheme();
    void PlayBoardAnimationIn();
    void PlayBoardAnimationOut();
    void fadeBackground(Color to, float delay, float duration);
};

} // namespace WordSearch
