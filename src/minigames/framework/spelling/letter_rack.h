#pragma once

#include "engine/base/values/vec.h"
#include "engine/scene/scene_object.h"

// The tray of letter keys above the foot of the play area, under the thumb. It is as large as its rows need,
// and leaves the rest of the height to what is asked.
class LetterRack : public Component {
public:
    Ref<SceneObject> above; // ends where the rack begins

    // The keys are as large as wished, unless they wouldn't fit.
    void layOut(int count, int columns, float wishedSize);
    float keySize() const { return size; }
    Vec2 placeOf(int key) const; // from the rack's middle
    void addSockets();           // they show where a key has left

    void onEnable() override { makeRoom(); }

private:
    int keys = 0, inRow = 1, rows = 1;
    float size = 0, gap = 0;

    void makeRoom();
};
LetterRack& addLetterRack(SceneObject& play, const std::string& name, SceneObject* above = nullptr);
