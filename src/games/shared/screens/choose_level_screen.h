#pragma once

#include "presentation/screens/ui_screen.h"

#include <functional>
#include <string>
#include <vector>

class Button;
class Image;
class RawImage;
class ScrollView;
class Text;

namespace WordSearch {

// One level to choose: its name, a picture of how large it is, and whether it is still locked, the next one
// or done.
class LevelListItem : public Component {
public:
    enum class ThumbnailStyle { None, SquareGrid, SingleLine };

    Ref<SceneObject> itemUI; // what moves when it comes in
    Ref<CanvasGroup> itemCanvasGroup;
    Ref<Text> levelNameText, numberText; // the second repeats the name's number, large
    Ref<Image> levelIconImage, ground;
    Ref<SceneObject> lockedGroup, highlightedGroup, completedGroup;
    Ref<Button> button;
    Ref<RawImage> tiledThumbnail;
    ThumbnailStyle thumbnailStyle = ThumbnailStyle::SquareGrid;
    float animDuration = 400, animStartY = -150, animStartScale = 0.8f;
    int index = 0;
    std::function<void(int)> onButtonClicked;
    bool islocked = false;

    void Initialize(int index, std::function<void(int)> onButtonClicked);
    void SetInfo(const std::string& levelName, int boardSize);
    void SetLocked(bool locked);
    void SetHighlighted(bool on) { highlightedGroup->setActive(on); }
    void SetCompleted(bool on) { completedGroup->setActive(on); }
    void StartShowAnimation(float delay);
    void ShowWithoutAnimation();
    void OnClicked();

    void onCreate() override;
    void onLateFrame() override;

private:
    float restingAlpha() const { return islocked ? 0.5f : 1; }
    Routine showAfter(float delay);
    void fly();
};
LevelListItem& addLevelListItem(SceneObject& list);

// The levels of the player's chapter, with a look back and ahead. A game derives from it and tells what its
// levels are.
class UIScreenChooseLevel : public UIScreen {
public:
    bool showAllLevels = false; // one list of all, instead of one chapter
    Ref<SceneObject> levelListContainer, nextChapterListContainer, previousChapterListContainer;
    Ref<SceneObject> chapterSeparatorStart, chapterSeparatorEnd; // the headings above and below the chapter
    Ref<ScrollView> scrollView;
    Ref<Text> currentChapterText, nextChapterText, nextChapterUnlockText;
    Ref<Button> homeButton, closeButton;
    std::vector<Ref<LevelListItem>> levelListItems, nextChapterListItems, previousChapterListItems;
    int chapterPreviewSize = 5;

    void Initialize() override;
    void OnShowing(const std::string& data) override;

    virtual int currentLevel(); // the player's
    virtual int numberOfLevels() = 0;
    virtual int currentChapter() = 0;
    virtual int maxLevelsPerChapter();
    virtual int GetFirstLevelInChapter(int chapter) { return GetLastLevelInChapter(chapter - 1) + 1; }
    virtual int GetLastLevelInChapter(int chapter) = 0;
    virtual std::string GetLevelInfo(int level); // its name
    virtual int GetLevelSize(int level) = 0;
    virtual void OnLevelListItemClicked(int index) = 0;
    virtual void PlayChaptersShowSound();

    void OnCloseButtonClicked();
    void OnHomeButtonClicked();
    void UpdateUI();
    void ScrollToTarget(SceneObject& target);

    void onCreate() override;

    // Nothing in the game uses this.
    void OnContinueButtonClicked();

private:
    LevelListItem& addItem(SceneObject& list, std::vector<Ref<LevelListItem>>& items, int index);
    Ref<SceneObject> showAll();
    Ref<SceneObject> showChapter();
    void showPreviews();
    Routine ScrollToTargetOnNextFrame(Ref<SceneObject> target);
};

// Dresses the screen with its lists, headings and buttons.
void fillChooseLevelScreen(UIScreenChooseLevel& screen);

} // namespace WordSearch
