/*
 * Downloads a picture, cuts out the wanted part and puts it into an Image. Load hands a kept
 * sprite straight to SetPhoto; otherwise the download ends in MyPictureCallback, which tries again
 * after a failure, or calls SetPhoto and then OnPhotoLoaded. A kept sprite is therefore shown
 * without OnPhotoLoaded.
 */
#include "presentation/widgets/photo.h"

#include "core/c_utils.h"
#include "engine/draw/image.h"

void Photo::SetSize(int width, int height)
{
    this->width = width;
    this->height = height;
}

void Photo::SetRealSize(int realWidth, int realHeight)
{
    this->realWidth = realWidth;
    this->realHeight = realHeight;
}

void Photo::Load()
{
    if (sprite) return SetPhoto(sprite);
    startRoutine(CUtils::LoadPicture(
        url,
        [self = Ref(this)](Ref<Picture> texture) {
            // The component may be gone by the time the download ends.
            if (self) self->MyPictureCallback(texture);
        },
        width, height, true));
}

void Photo::MyPictureCallback(Ref<Picture> texture)
{
    if (!texture) {
        // A few more tries, each after a longer pause.
        constexpr int most = 3;
        // The pauses are 2, 4 and 8. The fourth failure in a row ends the tries, and only a
        // success resets the count.
        if (++failures <= most)
            callLater(float(1 << failures), [this] {
                // If the object is inactive when the pause ends, the tries stop there.
                if (object().activeInScene()) Load();
            });
        return;
    }
    failures = 0;
    const bool all = realWidth <= 0 || realHeight <= 0;
    Ref<Picture> part = all ? texture : texture->region({0, 0, float(realWidth), float(realHeight)}, url);
    SetPhoto(part);
    OnPhotoLoaded(part);
}

void Photo::SetPhoto(Ref<Picture> picture)
{
    sprite = picture;
    if (!photo) photo = object().get<Image>();
    if (!photo) return;
    if (!picture) return photo->setNativeSize();
    photo->setPicture(picture.get());
    photo->setColor(Color::white());
    photo->transform().setSize({float(width), float(height)});
}

void Photo::OnPhotoLoaded(Ref<Picture> picture)
{
    if (onPhotoLoaded) onPhotoLoaded(picture);
}
