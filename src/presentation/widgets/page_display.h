#pragma once

#include "engine/scene/component.h"

#include <string>
#include <vector>

class Button;

// A pager: pages of which one shows, with a dot for each and an arrow to either side.
class UGUIPageDisplay : public Component {
public:
    std::string pageDotTemplate; // the path of the template of a dot, which is a button
    Ref<SceneObject> dotGridTransform, dotControlGroup;
    Ref<Button> button_left, button_right;
    std::vector<Ref<SceneObject>> pages;
    bool refreshOnEnable = true; // begins with the first page each time

    virtual void SetPage(int index, bool force = false);
    void SetToPage(int index) { SetPage(index); }
    void PageLeft() { SetPage(currentPageIndex - 1); }
    void PageRight() { SetPage(currentPageIndex + 1); }

    void onCreate() override;
    void onEnable() override;

    // Nothing in the game uses this.
    int CurrentPageIndex() const { return currentPageIndex; }

private:
    int currentPageIndex = 0;
    std::vector<Ref<Button>> pageDots;

    void CreatePageDots();
    Routine showDots();
};
