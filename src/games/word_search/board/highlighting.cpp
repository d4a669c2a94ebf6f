// The capsules under found words, hints and the drag: where they lie, and which colours they take.
#include "app/app.h"
#include "engine/base/log.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/themes/apply_ws_color_theme.h"
#include "games/word_search/board/character_grid.h"
#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/word_search_level_economy.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"

#include <cmath>
#include <numbers>

namespace WordSearch {

WordHighlight& CharacterGrid::CreateNewHighlight(HighlightType type, Position start, Position end,
                                                 const std::string& word)
{
    // Hints and debug marks go into the layer behind found words.
    const bool below = type == HighlightType::Hint || type == HighlightType::Debug;
    WordHighlight& highlight = addWordHighlight(below ? *gridUnderlayHintsContainer : *gridUnderlayContainer);
    highlight.Initialize(*this, type, start, end, word);
    if (type == HighlightType::Hint) {
        AssignHintColor(highlight);
    } else {
        const auto controller = WordSearchController::Instance();
        // Keeps the current colour, that of the drag, except while a saved board is being
        // restored, when a new one is taken. The drag's own highlight is made before
        // selectingHighlight is set and so takes a new one as well.
        AssignHighlightColor(highlight,
                             selectingHighlight && !(controller && controller->IsBoardLoadingFromSave));
    }
    // The new capsule may have joined the same layer, where it would otherwise cover the drag.
    if (selectingHighlight) selectingHighlight->object().moveToFront();
    return highlight;
}

WordHighlight& CharacterGrid::HighlightWord(Position start, Position end, bool useSelectedColour,
                                            HighlightType type, const std::string& word)
{
    WordHighlight& highlight = CreateNewHighlight(type, start, end, word);
    // Has to be listed before ClearHints below, whose recolouring goes through this list and would
    // otherwise leave the new word's letters plain.
    highlights.emplace_back(highlight);
    PositionHighlight(highlight, start, end);
    if (type == HighlightType::Word || type == HighlightType::Hint)
        SetHighlightTextColor(highlight, highlightedLetterColor);
    // A hint keeps the look from AssignHintColor unless the selected colour is asked for.
    if (useSelectedColour && selectingHighlight)
        AssignHighlightColor(highlight, true);
    else if (type != HighlightType::Hint)
        AssignHighlightColor(highlight, false);
    if (type == HighlightType::Word) {
        ClearHints(start, word);
        highlight.HighlightAttention();
        highlight.SetParticleCollisionPlanes(collisionPlanes);
    }
    return highlight;
}

void CharacterGrid::HighlightWordAsFound(const std::string& foundWord, Position start, Position end,
                                         bool useSelectedColor, const std::string& word)
{
    HighlightWord(start, end, useSelectedColor, HighlightType::Word, word);
    if (const auto audio = LVAudioController::Instance(); audio && audio->sound)
        audio->sound->PlayGameSpecificSound("HighlightSuccess", true);
    // Coins are for starred words only. This reads currentBoard, so a board must be set.
    if (!currentBoard->IsWordStarred(foundWord)) return;
    constexpr int bonus = WordSearchLevelEconomy::wordCoinBonus;
    App::Player()->AddCredits(bonus, "Word Coin Bonus");
    // The coins are added before the state is saved, so the save includes them.
    App::Player()->SaveState();
    if (wordTextMessage) wordTextMessage->ShowMessage("+" + toText(bonus), true, 0, bonus);
}

void CharacterGrid::ClearHints(Position position, const std::string& word)
{
    // Goes backwards, because erasing shifts just the entries after i, which have been visited
    // already. The test comes before the decrement, so the unsigned index stops at 0.
    for (size_t i = highlights.size(); i-- > 0;) {
        // A copy, not a reference: the entry is erased from the list before its object is
        // destroyed.
        const Ref<WordHighlight> highlight = highlights[i];
        const bool hint = highlight->highlightType == HighlightType::Hint ||
                          highlight->highlightType == HighlightType::Debug;
        if (!hint || highlight->startPosition != position || highlight->word != word) continue;
        highlights.erase(highlights.begin() + long(i));
        highlight->object().destroy();
    }
    // Letters of a removed hint become plain again, unless another highlight still covers them.
    RecolorizeAllBoardText();
}

void CharacterGrid::PositionHighlight(WordHighlight& highlight, Position start, Position end)
{
    // If either end is not on the grid, the capsule stays where it was.
    const auto* first = GetCharacterGridItem(start.col, start.row);
    const auto* last = GetCharacterGridItem(end.col, end.row);
    if (!first || !last) return;
    const Transform& layer = gridUnderlayContainer->transform();
    const Vec2 p0 = layer.toLocal(first->transform().position().xy()),
               p1 = layer.toLocal(last->transform().position().xy());
    const Vec2 way = p1 - p0;
    const float extra = ScaledHighlighExtraSize(), thickness = currentCellSize + extra;
    // The picture is scaled evenly to the wanted thickness. A cell of 86 has currentScale 0.5 and
    // extra -10, so thickness is 76; a picture 100 high gets scale 0.76.
    const float height = highlight.image->picture()->size().y, scale = thickness / height;
    // From centre to centre, plus half a thickness at both ends and a little more. Three cells of
    // 86 in a row without spacing give 172 + 76 + 6 = 254. A single letter gets no addition and
    // stays as long as it is thick.
    const float length = way.length() + thickness + (start == end ? 0.f : 12.f * currentScale);
    auto& place = highlight.transform();
    place.setLocalPosition(p0 + way / 2);
    place.setScale({scale, scale, 1});
    // Divided by the scale because the scale is applied on top: 254 / 0.76 is about 334, which
    // shows as 254.
    place.setSizeDelta({length / scale, height});
    place.setAngle(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
}

void CharacterGrid::RefreshHighlightPositions()
{
    // The drag's capsule is not in this list; it is placed again with the next move of the
    // pointer.
    for (const auto& highlight : highlights)
        if (highlight && highlight->startCharGridItem && highlight->endCharGridItem)
            PositionHighlight(*highlight, highlight->startPosition, highlight->endPosition);
}

void CharacterGrid::SetHighlightTextColor(WordHighlight& highlight, Color color)
{
    // The list of covered letters is built anew here, so repeated recolouring doesn't add a letter
    // twice. HideUnhighlightedCharacters reads it later.
    highlight.ClearHighlightedText();
    const Position step = stepBetween(highlight.startPosition, highlight.endPosition);
    for (int i = 0; i < cellsBetween(highlight.startPosition, highlight.endPosition); i++) {
        // Walks from the start in single steps: (2,1) to (4,3) covers (2,1), (3,2) and (4,3).
        const Position at = highlight.startPosition + step * i;
        if (auto* cell = GetCharacterGridItem(at.col, at.row)) {
            cell->characterText->setColor(color);
            highlight.AddHighlightedText(*cell);
        }
    }
}

void CharacterGrid::RecolorizeAllBoardText()
{
    // Plain colour first, highlights after. Words can cross, so resetting the letters of one
    // highlight alone could spoil a letter it shares with another.
    for (const auto& row : characterItems)
        for (const auto& cell : row) cell->characterText->setColor(letterColor);
    for (const auto& highlight : highlights)
        if (highlight && highlight->highlightType != HighlightType::Debug)
            SetHighlightTextColor(*highlight, highlightedLetterColor);
    // A hidden drag highlight still has its old positions and must not colour letters.
    if (selectingHighlight && selectingHighlight->object().active())
        SetHighlightTextColor(*selectingHighlight, highlightedLetterColor);
}

// ------------------------------------------------------------------------------------------------- colours

void CharacterGrid::UpdateColorsFromWSColorTheme()
{
    colorBucket.clear();
    currentColorIndex = 0;
    const auto* theme = WSColorTheme::currentColorTheme();
    // Theme colours win over customColors and keep their order.
    if (theme && !theme->highlightColors.empty()) {
        colorBucket = theme->highlightColors;
        return;
    }
    // Starts at a random colour and wraps around: four colours from index 3 give 3, 0, 1, 2. With
    // no colours the random draw is skipped and the bucket stays empty.
    const int count = int(customColors.size()), start = count ? sharedRandom().range(0, count) : 0;
    for (int i = 0; i < count; i++) colorBucket.push_back(customColors[size_t((start + i) % count)]);
}

void CharacterGrid::AssignHighlightColor(WordHighlight& highlight, bool useSelectedColor)
{
    Color color;
    Random& dice = sharedRandom();
    if (highlightColorMode == HighlightColorMode::Range) {
        // Passes most + 1 so that most itself can come up.
        const auto part = [&](int least, int most) { return float(dice.range(least, most + 1)) / 255; };
        color = {part(redMin, redMax), part(greenMin, greenMax), part(blueMin, blueMax), 1};
    } else if (highlightColorMode == HighlightColorMode::Random) {
        color = {dice.range(0.f, 1.f), dice.range(0.f, 1.f), dice.range(0.f, 1.f), 1};
    } else if (!colorBucket.empty()) {
        // Counts up before reading, so with three colours fresh highlights take entries 1, 2, 0.
        // With useSelectedColor the index stays and the last colour is repeated; the Range and
        // Random modes above ignore that flag and draw anew.
        if (!useSelectedColor) currentColorIndex++;
        const int index = currentColorIndex % int(colorBucket.size());
        color = colorBucket[size_t(index)];
        auto& binding = highlight.image->object().getOrAdd<ApplyWSColorThemeImage>();
        binding.setting = WSColorTheme::ColorThemeSettings::Highlight;
        // Stores the place in the bucket, not the colour itself.
        binding.highlight_index = index;
        binding.preserveAlpha = true;
    } else if (!customColors.empty()) {
        // Reached if customColors was filled after the bucket was last built.
        color = dice.pick(customColors);
    } else {
        logError("[CharacterGrid] Custom Colors is empty.", this);
    }
    highlight.image->setColor(color.withAlpha(highlightAlpha));
}

void CharacterGrid::AssignHintColor(WordHighlight& highlight)
{
    // White is neutral when multiplied, so it doesn't tint the gradient.
    highlight.image->setColor(Color::white());
    auto& binding = highlight.image->object().getOrAdd<ApplyWSColorThemeGradient>();
    binding.colorMultiply = 2;
    binding.onlyMultiplyIfLessThanThreshold = true;
    // Applied at once, after the settings it uses, so the hint doesn't wait for a theme change to
    // get its colours.
    binding.ApplyTheme(true);
}

}
