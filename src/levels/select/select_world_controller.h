#pragma once

#include "core/mono_singleton.h"
#include "engine/base/values/vec.h"

class LVChapterSelectGrid;
class LVLevelSelectGrid;
class SnapScrollRect;

// The level select (map) of the letter-wheel games: a page with the worlds, one with the chapters of a world,
// and one with the levels of a chapter. Only the level at which the player is can be started.
class LVSelectWorldController : public MonoSingleton<LVSelectWorldController> {
public:
    Ref<SnapScrollRect> pageController;
    Ref<LVChapterSelectGrid> chapterGrid;
    Ref<LVLevelSelectGrid> levelGrid;
    Color unlockedColor{0, 1, 0, 1}, currentColor{0, 0, 1, 1}, lockedColor{0.5f, 0.5f, 0.5f, 1};

    SnapScrollRect* PageController() const { return pageController.get(); }
    LVChapterSelectGrid* ChapterGrid() const { return chapterGrid.get(); }
    LVLevelSelectGrid* LevelGrid() const { return levelGrid.get(); }
    int SelectedWorld() const { return selectedWorld; }
    void setSelectedWorld(int world) { selectedWorld = world; }
    int SelectedChapter() const { return selectedChapter; } // its key, which counts from 0
    void setSelectedChapter(int chapter) { selectedChapter = chapter; }
    Color UnlockedColor() const { return unlockedColor; }
    Color CurrentColor() const { return currentColor; }
    Color LockedColor() const { return lockedColor; }

    void onFirstFrame() override;

private:
    int selectedWorld = -1, selectedChapter = -1;

    Routine open();
};
