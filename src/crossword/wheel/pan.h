#pragma once

#include "crossword/wheel/letter_tile.h"
#include "engine/ui/pointer.h"
#include "levels/content/game_level.h"

#include <string>
#include <vector>

class TextPreview;
class LVGameplayMessage;

// The letter wheel. A tile keeps its index for good; a slot is a place on the circle, counted
// counterclockwise from the top, and `indexes[slot]` tells which tile is there. Selections, highlights and
// hits are in slots.
class Pan : public Component, public PressHandler, public ReleaseHandler, public DragHandler {
public:
    static Pan* instance();

    std::vector<std::string> tileStrings;
    std::vector<Ref<LetterTile>> letterTexts;
    std::vector<int> indexes;
    std::vector<Vec3> letterLocalPositions, letterPositions; // of the slots; in the container, in the world
    Ref<SceneObject> centerPoint;                            // holds the tiles
    Ref<SceneObject> shuffleButton;
    Ref<TextPreview> textPreview;
    Ref<LVGameplayMessage> swipeLettersMessage;

    void Load(const GameLevel& gameLevel);
    void EnablePan();
    void Shuffle();
    void HighlightLetter(int slot, bool on);
    void UnhighlightAllLetters();
    int IsInRectofAnyTile(Vec2 screen) const; // the slot, or -1
    bool IsInRectofTile(int slot, Vec2 screen) const;
    int numberOfLetters() const { return static_cast<int>(tileStrings.size()); }
    float GetScaleMultBasedOnCount(int count) const;
    void RecalculateLetterPositions();
    void OnLevelComplete();
    void setWrongClickCounter(int count);

    void onCreate() override;
    void onFirstFrame() override;
    void onRectChanged() override;
    void onPress(PointerEvent&) override;
    void onRelease(PointerEvent&) override;
    void onBeginDrag(PointerEvent&) override;
    void onDrag(PointerEvent&) override;
    void onEndDrag(PointerEvent&) override;
    void receivers(Receivers& on) override;

    // Nothing in the game uses these.
    std::string GetLetter(int slot) const;
    const std::vector<std::string>& getTileStrings() const { return tileStrings; }
    int WrongClickCounter() const { return wrongClickCount; }

private:
    int level = 0; // seed of the letters' order
    bool hasInitialized = false, isShuffling = false, didDrag = false;
    int wrongClickCount = 0;

    void tellPreview();
    Routine enableLetters();
    Routine placeTiles();
    Routine refreshPositions();
    void gather();
    void spread();
};
