#pragma once

#include "games/shared/screens/popup.h"
#include "presentation/kit/pieces.h"

namespace WordSearch {

class GridItemAnimation;

// Spells "LEVEL COMPLETE" or "CHAPTER COMPLETE" letter by letter, until the player goes on.
class TitlesPopup : public Popup {
public:
    Ref<SceneObject> titles; // they stand one above the other around its middle
    Ref<GridItemAnimation> levelText, chapterText, completeText;
    Ref<ContinueButton> continueButton;

    bool IsShowing() const { return isShowing; }
    void OnContinueButtonClick() { Continue(); }
    virtual void Continue();

protected:
    void showTitles(bool lastLevelInChapter);

private:
    bool isShowing = false;
    std::string spelled; // the titles' words, which change with the language

    void spellTitles();
    Routine hideWithTitle();
};

// Gives the popup its panel, the place of its titles and the button that leads on.
void fillTitlesPopup(TitlesPopup& popup, Place titles, Place button);

}
