#pragma once

#include "engine/draw/graphic.h"

// A picture in a rectangle; without a picture, a plain area of its colour.
class Image : public Graphic {
public:
    enum class Kind { Simple, Sliced, Tiled, Filled };
    enum class Fill { Horizontal, Vertical, Radial };

    // After a change of these once it has been seen: rebuild().
    Kind kind = Kind::Simple; // simple pictures with a border are sliced by themselves
    Fill fill = Fill::Horizontal;
    bool fillFromEnd = false; // from the right or the top; a radial one turns counterclockwise
    bool keepAspect = false;  // the picture keeps its shape, centred in the rectangle

    Picture* picture() const { return shown.get(); }
    void setPicture(Picture* picture); // none: a plain area
    void setPicture(const std::string& path) { setPicture(Picture::find(path)); }
    float fillAmount() const { return amount; }
    void setFillAmount(float amount); // 0 to 1
    void setKind(Kind kind);
    void setNativeSize();
    // A simple picture without a border would like its own size.
    float preferredWidth() const override;
    float preferredHeight() const override;

protected:
    void build(Mesh& mesh) override;

private:
    Ref<Picture> shown;
    float amount = 1;

    void slice(Mesh& mesh, const Rect& place) const;
    void tile(Mesh& mesh, const Rect& place) const;
    void fillRound(Mesh& mesh, const Rect& place, const Texture* texture) const;
};

// An image that shows a part (UV rectangle) of its picture, which may scroll and repeat.
class RawImage : public Image {
public:
    const Rect& window() const { return part; } // in widths and heights of the picture
    void setWindow(Rect window);

protected:
    void build(Mesh& mesh) override;

private:
    Rect part{0, 0, 1, 1};
};
