#pragma once

#include "engine/draw/image.h"
#include "games/word_search/rules/direction.h"

#include <string>
#include <vector>

class Particles;

namespace WordSearch {

class CharacterGrid;
class CharacterGridItem;

enum class HighlightType { Word = 0, Hint = 1, Selection = 2, Debug = 3 };

// The capsule under the letters of a word: a found one, the part of one that hints have shown, or what the
// finger has covered so far. The grid places and colours it.
class WordHighlight : public Component {
public:
    HighlightType highlightType = HighlightType::Word;
    Ref<Image> image, outlineImage; // the outline lies around it
    Ref<Particles> burstParticles;
    std::vector<Ref<CharacterGridItem>> highlightedText; // the first letter first
    Ref<CharacterGrid> characterGrid;
    Position startPosition, endPosition;
    Ref<CharacterGridItem> startCharGridItem, endCharGridItem;
    std::string word;

    void Initialize(CharacterGrid& grid, HighlightType type, Position start, Position end,
                    const std::string& word);
    void UpdateGridPosition(Position start, Position end);
    void AddHighlightedText(CharacterGridItem& cell) { highlightedText.emplace_back(cell); }
    void ClearHighlightedText() { highlightedText.clear(); }
    void SetParticleCollisionPlanes(const std::vector<Ref<SceneObject>>& planes);

    void HighlightAttention();
    void PlayBurstParticles(bool hideHighlight, float rateFactor);
    void FadeOut();

    void onDisable() override;

private:
    Vec2 originalOutlineSizeDelta;
    void showHint();
    Routine fadeOutSoon();
};

WordHighlight& addWordHighlight(SceneObject& layer);

} // namespace WordSearch
