#pragma once

#include "engine/draw/graphic.h"

// A line through two or more points, with round ends and joints.
class Line : public Graphic {
public:
    // After a change of these once it has been seen: rebuild().
    float width = 10;
    Color startColor, endColor; // multiplied with its colour
    bool worldPoints = false;   // the points are in the world, not in local units
    float scroll = 0;           // moves its picture along the line, in lengths of the picture
    Ref<Picture> picture;       // repeated along the line; its height is the line's width

    const std::vector<Vec2>& points() const { return corners; }
    void setPoints(std::vector<Vec2> points);
    void setPoint(size_t index, Vec2 point); // one behind the last adds it
    bool standsOnPixels() const override { return false; }

protected:
    void build(Mesh& mesh) override;

private:
    std::vector<Vec2> corners;
    Affine builtAt;

    void stroke(Mesh& mesh, const std::vector<Vec2>& points) const;
    void paper(Mesh& mesh, const std::vector<Vec2>& points) const;
};
