#pragma once

#include "engine/scene/component.h"

#include <vector>

class Line;
class LineDrawerParticles;
class TextPreview;

// Turns a gesture on the wheel into a word: selects letters, draws the line through them, and submits.
class LineDrawer : public Component {
public:
    static constexpr const char* Event_OnEnableAllLetters = "OnEnableAllLetters";

    static LineDrawer* instance();

    std::vector<Vec3> letterPositions; // of the slots, in the world; kept up to date by the wheel
    std::vector<bool> allowedPositions;
    std::vector<int> currentIndexes; // selected slots in order
    std::vector<Vec3> points, positions;
    Ref<TextPreview> textPreview;
    Ref<Line> lineRenderer;
    Ref<LineDrawerParticles> lineDrawerParticles;

    void DoPointerDown(Vec2 mousePos);
    void BeginDrag();
    void DoDrag(Vec2 mousePos);
    void EndDrag(bool checkAnswer);
    void AllowAll();
    bool NearestEnabled(int slot) const;
    void MakeParticles();
    void OnWordFound();

    void onCreate() override;
    void onFirstFrame() override;
    void receivers(Receivers& on) override;

    // Nothing in the game uses this.
    bool IsDragging() const { return isDragging; }

private:
    Vec2 mousePoint;
    bool isDragging = false;

    void select(int slot);
    void showPreview();
    void BuildPoints(bool withFinger);
    void draw();
};

// Sparks over the letters of a word that was found.
class LineDrawerParticles : public Component {
public:
    void Play(std::vector<Vec3> positions); // one after the other, a frame each

private:
    Routine play(std::vector<Vec3> positions);
};
