#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/ui/pointer.h"
#include "minigames/word_balloon/board.h"

#include <functional>

class Image;
class Text;
class WordBalloonGrid;

enum class LetterTileState { IDLE, SELECTED };

// One balloon.
class WordBalloonLetterTile : public Component,
                              public PressHandler,
                              public ReleaseHandler,
                              public EnterHandler {
public:
    Ref<Text> label;
    Ref<Image> sprite;
    int parentSlot = -1;
    bool interactable = true, isHighlighted = false;
    LetterTileState currentState = LetterTileState::IDLE;

    void ChangeState(LetterTileState incomingState);
    void Highlight();
    void UpdatePosition(Vec2 to, bool isAnimated);

    void onPress(PointerEvent&) override;
    void onRelease(PointerEvent&) override;
    void onEnter(PointerEvent&) override;

private:
    Tween moveTween;
};

// The grid of balloons on the screen. It lets the player swipe words, and raises an event for each word that
// was judged and for each change of the grid.
class WordBalloonGrid : public MonoSingleton<WordBalloonGrid>, public PressHandler, public ReleaseHandler {
public:
    static constexpr const char* flyoutMessageNoMovesLeft =
        "<b><size=90>No Moves Left</size></b>\nPlan ahead to identify every word!";
    static constexpr const char* flyoutMessageWrongWordSubmitted = "{0} is not used in this level";
    static constexpr int MINIMUM_LENGTH_PER_WORD = 2;
    static constexpr float size = 150; // of a balloon, before the grid is fitted into its room

    Ref<SceneObject> letterTileParent;
    std::function<WordBalloonLetterTile&(SceneObject& parent, char letter, float size)> makeTile;
    Event<> OnGridChanged;
    Event<bool, std::string> OnWordProcessed;

    void CreateGrid(const std::vector<std::string>& letterTileData, int columnLimit);
    void ClearGrid();
    void RegisterSlotForInput(int incomingSlot);
    void ResolveInput();
    void RemoveSlotsFromGrid(const std::vector<int>& slotsToRemove);
    std::optional<std::vector<int>> GetSolvableSlotSequence() const;
    void HighlightSlots(const std::vector<int>& slotsToUse);
    bool areHighlighted(const std::vector<int>& slots) const;
    WordBalloonLetterTile* tile(int id) const;
    Vec2 positionOf(int id) const; // where its balloon comes to rest, from the middle of the grid
    const std::map<int, Ref<WordBalloonLetterTile>>& LetterSlots() const { return tiles; }

    void onPress(PointerEvent&) override { isInputModeOn = true; }
    void onRelease(PointerEvent&) override;

    // Nothing in the game uses this.
    bool IsInputModeOn() const { return isInputModeOn; }

private:
    friend class WordBalloonLetterTile;
    BalloonBoard board;
    std::map<int, Ref<WordBalloonLetterTile>> tiles;
    std::vector<int> currentInputQueue; // the selection, from the balloon touched first
    bool isInputModeOn = false;

    bool active() const;
    void arrange(bool animated);
    void show(LetterTileState state);
};
