#pragma once

#include "engine/scene/scene_object.h"
#include "minigames/snake_block/track.h"

#include <deque>

class SnakeBlockManager;
class Text;

// One thing on the track. Places are in cells: a row is 1 high.
class SnakeBlockBlock : public Component {
public:
    SnakeGridSpaceType myType = SnakeGridSpaceType::blank;
    Ref<Text> wordText; // of words only
    int row = 0;

    void SetupFromData(int row, int column);
    bool RemoveLastLetter(); // true: none is left
    Rect box() const;        // what the snake runs into
};

// Puts the track in front of the snake, a section ahead of it, and takes it away behind.
class SnakeBlockLevelStreamer : public Component {
public:
    using Make = SceneObject& (*)(SceneObject& parent);
    Make blockerObject = nullptr, blockerObject2 = nullptr, correctWord = nullptr, correctWordFtux = nullptr,
         incorrectWord = nullptr, incorrectWordFtux = nullptr, foodObject = nullptr, finishLinePart = nullptr,
         ftuxMessageBlank = nullptr;
    float spriteWidth = 1.5f;
    int lastRowSpawned = 0;
    std::deque<Ref<SceneObject>> sectionHolders;

    void Spawnlevel();
    Routine SpawnNext();
    void SpawnNextSections() { startRoutine(SpawnNext()); }
    SceneObject* SpawnThing(SnakeGridSpaceType type, float x, float y);
    SceneObject* getSnakeLevel() const
    {
        return sectionHolders.empty() ? nullptr : sectionHolders.front().get();
    }
    float columnX(int column) const { return (float(column) - 1.5f) * spriteWidth; }
    // All blocks that are to be seen.
    std::vector<SnakeBlockBlock*> blocks() const { return object().allBelow<SnakeBlockBlock>(); }

private:
    SceneObject& addHolder(int number);
    bool placeRow(int row, SceneObject& holder); // true: a row of words
};
