/*
 * Declares the screen that lays out a level, follows the drag and keeps the time. Its templates
 * and references have to be filled in before onFirstFrame, which uses them without checking.
 * Selection, blockInput and the timer fields are the state that the drag handlers and the routines
 * share.
 */
#pragma once

#include "core/mono_singleton.h"
#include "engine/ui/pointer.h"
#include "minigames/emoji_match/displays.h"

#include <functional>

class Button;
class CanvasGroup;
class FittedBoard;
class Image;
class Line;
class MinigameLivesDisplay;
class ProgressBar;

// The cards, the phrases and the lines between them. It sits above both, so that drags which start on one
// reach it.
class EmojiMatchUIController : public MonoSingleton<EmojiMatchUIController>, public DragHandler {
public:
    // Seconds for which a judged answer stays visible before the level ends or fails.
    static constexpr float wait_for_answer_time = 1.5f;
    static constexpr float rowHeight = 370; // of a card with the room around it

    // Each makes a new object under the given parent and returns it, still to be filled by the
    // caller.
    std::function<EmojiMatchCardDisplay&(SceneObject& parent)> cardTemplate;
    std::function<EmojiMatchPhraseDisplay&(SceneObject& parent)> phraseTemplate;
    std::function<Line&(SceneObject& parent)> lineTemplate;
    Ref<FittedBoard> fitted;
    Ref<SceneObject> cardParent, phraseParent;
    // draggingLine is reused for each drag; FTUXRenderer shows the way in the lesson.
    Ref<Line> draggingLine, FTUXRenderer;
    Ref<Image> FTUXHand;
    Ref<SceneObject> FTUXText, gameplayContainer, pausedContainer;
    Ref<MinigameLivesDisplay> livesDisplay;
    Ref<ProgressBar> timerSlider;
    Ref<Button> buttonQuit, buttonResume;
    Ref<CanvasGroup> gameCanvas;

    // The ends of the current line, null when not chosen. A right match or a cleared level empties
    // both.
    Ref<EmojiMatchCardDisplay> selectedCard;
    Ref<EmojiMatchPhraseDisplay> selectedPhrase;
    // The cards of the current level, which CheckGameComplete goes through. GetAndDisplayLevel
    // empties it before adding new ones.
    std::vector<Ref<EmojiMatchCardDisplay>> spawnedCards;
    // While set, selection, dragging and pausing do nothing.
    bool blockInput = false;
    bool firstSession = true; // the next level is the first one since the scene opened
    // The remaining time divided by the full one gives the slider's value: 15 of 60 seconds show
    // as 0.25. Both are -1 in a level without a limit.
    float timerSpeed = 1, timerDurationToWait = 0, timerFullDuration = 0;

    static Color BrownPathColor() { return {81 / 256.f, 59 / 256.f, 39 / 256.f}; }
    static Color GreenPathColor() { return {49 / 256.f, 169 / 256.f, 65 / 256.f}; }
    static Color RedPathColor() { return {191 / 256.f, 10 / 256.f, 32 / 256.f}; }

    void GetAndDisplayLevel();
    void DisplayCard(const std::string& emojis, int index);
    void DisplayPhrase(const std::string& text, int index);
    void SelectCard(EmojiMatchCardDisplay& card);
    void SelectPhrase(EmojiMatchPhraseDisplay& phrase);
    void MaybeDeselectCard(EmojiMatchCardDisplay& card, bool isDragging);
    void MaybeDeselectPhrase(EmojiMatchPhraseDisplay& phrase, bool isDragging);
    void UpdateLineRenderer(const PointerEvent& pointer);
    bool CheckMatch();
    bool CheckGameComplete() const;
    void OnLevelComplete();
    void OnFailure();
    void ResetLevel();
    void ClearLevel();

    void PauseGame(bool paused);
    void OnPauseClicked() { PauseGame(true); }
    void OnPausedResume() { PauseGame(false); }
    void OnPausedQuit();
    void UnpauseForRestart();
    void TogglePopupWindow(bool showUI);
    void SetTimerSpeedForHack(float speed) { timerSpeed = speed; }

    void onFirstFrame() override;
    void onBeginDrag(PointerEvent&) override;
    void onDrag(PointerEvent& event) override;
    void onEndDrag(PointerEvent&) override;

private:
    void clearColumns();
    void dropSelection();
    void showGame(bool playing);
    // Stop a running timer first, as PauseGame does; two at once would take the time off twice.
    void startTimer() { startRoutine(Timer()); }
    Routine WaitThenReset();
    Routine Timer();
    Routine MoveFTUXHand();
};
