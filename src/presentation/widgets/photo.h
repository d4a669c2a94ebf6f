#pragma once

#include "engine/scene/component.h"

#include <functional>
#include <string>

class Image;
class Picture;

// Shows a picture from the network: the face of a friend, a page of the scrapbook. Nothing in the game uses
// it.
class Photo : public Component {
public:
    Ref<Image> photo; // the one on its own object where none is set
    std::string url;
    int width = 0, height = 0;         // as it is shown
    int realWidth = 0, realHeight = 0; // the part of the downloaded picture, in pixels; 0: all of it
    Ref<Picture> sprite;               // kept for the next time
    std::function<void(Ref<Picture>)> onPhotoLoaded;

    void SetSize(int width, int height);
    void SetRealSize(int realWidth, int realHeight);
    void SetPhoto(Ref<Picture> sprite);
    virtual void Load();
    virtual void MyPictureCallback(Ref<Picture> texture);
    virtual void OnPhotoLoaded(Ref<Picture> sprite);

private:
    int failures = 0;
};
