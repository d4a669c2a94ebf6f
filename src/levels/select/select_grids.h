#pragma once

#include "presentation/widgets/list_view.h"

#include <vector>

class Button;
class CanvasGroup;
class Cell;
class Image;
class ScrollView;
class Text;

// One world, chapter or level on the map: done, the player's own, or locked.
class LVLevelSelectGridItem : public Component {
public:
    enum class ChapterOrLevel { world, chapter, level };

    Ref<Text> titleLabel;
    Ref<Button> button;
    Ref<SceneObject> check; // on levels that are done
    Ref<Image> bg;
    Ref<CanvasGroup> canvasGroup;
    std::vector<Ref<Cell>> cells; // for a level's letters
    bool useColors = true;
    float lockedAlpha = 0.4f;

    void SetupGridItem(ChapterOrLevel type, int index); // -1 hides it
    void OnClick_WorldButton();
    void OnClick_ChapterButton();
    void OnClick_LevelButton();

private:
    int _index = -1;

    void SetBGColor(ChapterOrLevel type);
    void showLetters(const std::string& word);
};

// The page of the level select that lists the worlds. It sets its items up anew each time it is shown.
class LVWorldSelectGrid : public Component {
public:
    std::vector<Ref<LVLevelSelectGridItem>> items; // one for each world
    void onEnable() override;
};

// Base of the level select's pages of chapters and of levels: a list that scrolls to the player's own item.
class SelectPage : public UIListViewController {
public:
    Ref<Text> title;
    Ref<CanvasGroup> canvasGroup;
    Ref<ScrollView> scroll;

    void SetCanvasAlpha(bool state);
    void CenterGrid();
    void onCreate() override;

protected:
    int showingWorld = -1;

    void rebuild(int items);
    // Where the player is among the items, if anywhere on this page.
    virtual int currentItem() const = 0;
};

// The page of the level select that lists the chapters of a world, scrolled to the player's own where it is
// among them. It is rebuilt only when another world is chosen.
class LVChapterSelectGrid : public SelectPage {
public:
    void LoadAndSetupLevels(int world);

protected:
    void SetupGridItem(int index) override;
    int currentItem() const override;
};

// The page of the level select that lists the levels of a chapter, and tells at which level the next chapter
// unlocks. It is rebuilt only when another chapter is chosen.
class LVLevelSelectGrid : public SelectPage {
public:
    Ref<Text> titleNext, nextUnlock; // the chapter that follows, and when

    void LoadAndSetupLevels(int world, int chapter);

protected:
    void SetupGridItem(int index) override;
    int currentItem() const override;

private:
    int showingChapter = -1;
};
