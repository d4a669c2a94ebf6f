#pragma once

#include "engine/scene/scene_object.h"

class Image;
class Picture;
class Text;

// A word that falls as a scoop of ice cream, to be caught when it is a right one.
class WordScoopBehavior : public Component {
public:
    Ref<Text> myText;
    Ref<Image> sr;
    Ref<SceneObject> killPos; // below the field
    float unit = 1;           // of its parent, for each of the world's

    void SetScoop(float newSpeed, const std::string& newWord, bool status, Picture* newSprite);
    const std::string& Word() const { return word; }
    Picture* ScoopSprite() const;
    bool IsCorrect() const { return isCorrect; }
    void DestroyAndCheck(); // it has left the field

    void onFirstFrame() override;
    void onFrame() override;

private:
    std::string word;
    bool isCorrect = false;
    float mySpeed = 1, delta = 0; // seconds to fall, and since it began
};
