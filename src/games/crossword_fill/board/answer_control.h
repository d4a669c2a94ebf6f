#pragma once

#include "core/mono_singleton.h"
#include "games/crossword_fill/board/draggable_answer.h"

namespace Halvorine {

class Grid;

// The answers below the grid. Each is in the list, in the player's hand or used up; one that is used stays
// hidden where it was until its word is taken back.
class AnswerControl : public MonoSingleton<AnswerControl> {
public:
    std::vector<Ref<DraggableAnswer>> instantiatedAnswers;
    std::vector<std::string> allAnswers, remainingAnswers; // of the level; now in the list
    Ref<SceneObject> answersParent, chipsParent,
        answeringParent; // for the list, all letters, the answer in hand
    Ref<GridLayout> answerGrid;
    int maxColumns = 4, maxSafeAreaHeight = 430;
    Ref<Grid> gridReference;
    Event<> AnswerInteractedEvent; // one was picked up or let go
    Event<> OnAnswersCreated;      // and laid out

    void CreateAnswers(const std::vector<std::string>& words);
    void DestroyAnswers();
    std::string GetCurrentAnswer() const { return currentAnswer ? currentAnswer->word : std::string(); }
    DraggableAnswer* find(const std::string& word) const; // in whatever state
    void SelectAnswer(const std::string& word) { currentAnswer = find(word); }
    bool IsValidAnswer(const std::string& word) const { return find(word); }
    void SetCurrentAnswerDirection(Direction direction);
    void SetCurrentAnswerColor(Color color);
    void SetCurrentAnswerUnhighlighted();
    void DropCurrentWord();
    void HandleWordSubmitted(const Field& field);
    void ForwardAnswerDrag(PointerEvent& event);
    void ResizeRemainingWords();
    void measureAnew(); // in a window of another size
    void putLettersInPlace();
    void OnAnswerSelected(DraggableAnswer& answer);
    void OnAnswerDropped(DraggableAnswer& answer);

    void InitMonoSingleton() override;

    // Nothing in the game uses these.
    void ResetCurrentAnswerColor() { SetCurrentAnswerUnhighlighted(); }
    const std::vector<Ref<DraggableAnswer>>& GetInstantiatedAnswers() const { return instantiatedAnswers; }

private:
    Ref<DraggableAnswer> currentAnswer;
    int cellSize = 0;
    bool firstSizingOccurred = false;
    Vec2 firstSize; // of the list with all answers in it; it stays as high as that
    int lastDropFrame = -1;

    float GetLayoutWidth() const
    {
        return firstSizingOccurred ? firstSize.x : answersParent->transform().size().x;
    }
    float GetLayoutHeight() const
    {
        return firstSizingOccurred ? firstSize.y : answersParent->transform().size().y;
    }
    void DetermineGridDimensions(const std::vector<std::string>& words, bool resizing);
    Routine WaitAHeckinSecAndDo(std::function<void()> action);
    void measure();
    void playDropSound();
};

} // namespace Halvorine
