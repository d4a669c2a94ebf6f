#pragma once

#include "core/mono_singleton.h"
#include "core/util/random_set.h"
#include "minigames/word_drop/word_scoop.h"

class WordDropFTUXManager;
class WordDropUIController;

// Lets the words of one set fall after the other.
class WordDropController : public Component {
public:
    std::function<WordScoopBehavior&(SceneObject& parent)> wordScoop; // makes one
    Ref<SceneObject> wordScoopArea; // as wide as the band from which they fall
    Ref<SceneObject> killTransform, dropHolder;
    std::vector<Ref<Picture>> scoopSprites;
    RandomSet randomSet; // of the places in `myWords`
    std::vector<std::string> myWords;
    int counter = 0; // drops since the set changed
    float timer = 0, nextTime = 0;
    bool hasStarted = false;
    Ref<WordDropFTUXManager> ftuxManager;
    int ftuxCounter = 0; // right words that fell in the lesson

    void BeginDrops();
    void ResetDrops();
    void clearDrops();
    void CreateWordScoop();
    void CreateCorrectFTUXScoop();
    void CreateIncorrectFTUXScoop();

    void onFrame() override;

private:
    void takeSet();
    void drop(int position);
};

// The tutorial at the start of each visit: catch a right word, then let a wrong one go.
class WordDropFTUXManager : public MonoSingleton<WordDropFTUXManager> {
public:
    Ref<WordDropUIController> wordDropUIController;
    Ref<WordDropController> wordDropController;
    Ref<SceneObject> FTUXText1, FTUXText2, FTUXswipe;
    bool ftux = false; // it is over

    void FirstLevelFTUX();
    void SecondLevelFTUX();
    void EndFTUX();
    void RestartFTUX();

    void onFirstFrame() override;
};
