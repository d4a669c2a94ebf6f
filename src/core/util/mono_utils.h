#pragma once

#include "engine/scene/component.h"
#include "engine/scene/template.h"

// The pieces of which the word games' boards are made. A game scene holds one and sets its fields; the tiles
// come from the running theme.
class MonoUtils : public Component {
public:
    static Ref<MonoUtils> instance; // the latest one

    const Template* letter = nullptr;   // a word that flies
    const Template* lineWord = nullptr; // an answer
    Ref<SceneObject> textFlyTransform;  // what flies is drawn here, above the board
    Ref<SceneObject> rubyFly, levelButton;

    // Throws, with a clear word, when the theme names none.
    static const Template& letterTile();
    static const Template& cell();

    void onCreate() override { instance = this; }
};
