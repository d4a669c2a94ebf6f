#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

class CanvasGroup;
class Image;

// Decorations of the screens on which levels are chosen.

// A line between two chapters: it follows an edge of the target while that scrolls, but never past its own
// place. Nothing in the game uses it.
class ChapterSeparator : public Component {
public:
    enum class SeparatorPosition { ChapterStart = 0, ChapterEnd = 1 };

    SeparatorPosition separatorPosition = SeparatorPosition::ChapterStart;
    Ref<SceneObject> target;
    float initialPosition = 0;
    float extraHeight = 12;
    void onFirstFrame() override;
    void onFrame() override;
};

// Rows of pictures that glide past each other for ever.
class GridLinesEffect : public Component {
public:
    struct ImageRow {
        Ref<SceneObject> root;
        std::vector<Ref<Image>> images;
    };
    Ref<CanvasGroup> canvasGroup;
    std::vector<ImageRow> imageRows;
    float moveDistance = 600, duration = 5;
    void Play();
    void onFirstFrame() override;

private:
    Sequence showSequence{*this};
};

// What is left of an older menu. Nothing in the game uses it.
class MenuGrid : public Component {
public:
    void NotifyMachineDownloaded(const std::string& machineName);
};
