#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/game_names.h"
#include "engine/scene/component.h"
#include "levels/content/generator/crossword_generator.h"

class Text;
class TextField;

// One layout as a picture: its letters, how much of it is empty, and the words that found no place.
class CrosswordDisplay : public Component {
public:
    Ref<Text> emptyShare, droppedWords;
    Ref<SceneObject> cells;

    void Show(const Crossword& board, const std::vector<std::string>& dropped);
};

// How an edition takes part in the tool: `join` runs when the tool opens there, and sets its hooks.
struct CrosswordToolEntry {
    CrosswordToolEntry(Lorvanes::GameNames game, void (*join)());
};

// A screen for those who make levels: type words, look at the layouts they give, and play one. It is the
// scene "CrosswordTool", which the game itself never opens.
class CrosswordGeneratorDisplay : public Component {
public:
    // What a crossword game needs to know of a layout. Words are in the order of their starts, lengths and
    // directions.
    struct Game {
        std::vector<std::string> words;
        std::vector<WordTuple> places;
        int width = 0, height = 0;
        std::vector<std::string> extraWords;
    };
    // Games that want to take part set these: the words of a level for when none are typed, and a game to
    // play.
    static inline std::function<std::vector<std::string>(int level)> requiredWords;
    static inline std::function<void(const Game&)> makeGame;

    Ref<TextField> input;
    Ref<SceneObject> boards;

    void OnClickGenerate();
    void OnClickClear();
    void OnClickOptimize() {}
    void OnClickMakeGame();

    static std::vector<std::string> typedWords(const std::string& text); // between commas

private:
    CrosswordGenerator generator;
    bool hasBoard = false;
};
