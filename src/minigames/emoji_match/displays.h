#pragma once

#include "engine/scene/scene_object.h"
#include "engine/ui/pointer.h"

#include <string>
#include <vector>

class GridLayout;
class Text;

enum class MatchDisplayState { Unselected, Selected, Correct, Incorrect };

// A card or a phrase: a line can be drawn from it to one of the other kind.
class EmojiMatchDisplay : public Component, public PressHandler, public ReleaseHandler, public EnterHandler {
public:
    std::vector<Ref<SceneObject>> backgrounds, circles; // one for each state
    Ref<SceneObject> correct_check, incorrect_x;
    int index = 0; // of the pair
    bool completed = false;

    virtual void SetState(MatchDisplayState state);
    Vec2 GetLinePosition() const; // in the world

    void SelectMe();
    void MaybeDeselectMe(bool isDragging);
    void CompleteMe(bool matched);
    void DisplaySelectedState(bool selected);

    void onEnter(PointerEvent& event) override;
    void onPress(PointerEvent& event) override;
    void onRelease(PointerEvent& event) override;
    void onExit(PointerEvent& event) override;

protected:
    void begin(int pair);
    virtual void select() = 0;
    virtual void maybeDeselect(bool isDragging) = 0;
};

// A card with a grid of emoji, to be joined with its phrase.
class EmojiMatchCardDisplay : public EmojiMatchDisplay {
public:
    std::vector<std::string> emojidata;
    Ref<GridLayout> emoji_grid;
    void Init(const std::string& emojis, int pair);

protected:
    void select() override;
    void maybeDeselect(bool isDragging) override;
};

// A phrase, to be joined with its card of emoji.
class EmojiMatchPhraseDisplay : public EmojiMatchDisplay {
public:
    std::string phrase;
    Ref<Text> phraseText;
    void Init(const std::string& text, int pair);

protected:
    void select() override;
    void maybeDeselect(bool isDragging) override;
};
