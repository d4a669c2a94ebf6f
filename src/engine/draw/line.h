#pragma once

#include "engine/draw/graphic.h"

// A line through two or more points, with round ends and joints.
class Line : public Graphic {
public:
    float width = 10;
    Color startColor, endColor;
    bool worldPoints = false; // the points are in the world, not in local units
    float scroll = 0;         // moves its picture along the line
    Ref<Picture> picture;     // repeated along the line

    const std::vector<Vec2>& points() const { return corners; }
    void setPoints(std::vector<Vec2> points);
    void setPoint(size_t index, Vec2 point);
    Texture* texture() override;

protected:
    void build(Mesh& mesh) override;

private:
    std::vector<Vec2> corners;
};
