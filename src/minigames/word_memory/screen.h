#pragma once

#include "engine/scene/component.h"
#include "presentation/widgets/my_button.h"

#include <functional>
#include <map>

class FittedBoard;
class Text;

// A card of the memory game: a button that turns over to show its word.
class CardItem : public MyButton {
public:
    Ref<Text> label;
    Ref<SceneObject> back, face, content;
    int index = 0;
    bool faceUp = false;

    void Init(int place, const std::string& word);
    void FaceDown();
    void FaceUp();
    void Hide();
    void OnButtonClick() override;

private:
    void turn(bool up);
    void show(bool up);
};

// The screen of the memory game: it lays the cards out in rows, turns them, takes found pairs away and shows
// the lives.
class WordMemoryUIController : public Component {
public:
    static const std::map<int, std::vector<int>> layout; // pairs -> cards in each row, from above

    std::function<CardItem&(SceneObject& row)> cardItemPrefab;
    std::function<SceneObject&(SceneObject& holder)> cardRowPrefab;
    Ref<FittedBoard> fitted;
    Ref<SceneObject> cardHolder, task;
    Ref<Text> livesText;
    std::vector<Ref<CardItem>> cards;

    void LoadLevel(int maxLives, int lives, int pairs, const std::vector<std::string>& words);
    void SetLives(int lives, int maxLives);
    void FaceUpAll();
    void FaceDownAll();
    void HidePair(int card1, int card2) { startRoutine(DelayHidePair(card1, card2)); }
    void FaceDown(int card1, int card2) { startRoutine(DelayFaceDownPair(card1, card2)); }

private:
    Routine FaceUpOnStart();
    Routine DelayHidePair(int card1, int card2);
    Routine DelayFaceDownPair(int card1, int card2);
};
