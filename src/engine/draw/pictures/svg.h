#pragma once

#include "engine/draw/output/texture.h"

#include <memory>
#include <string>

// A vector drawing as text, with what its root element tells.
struct Svg {
    std::string body; // from behind the root's opening tag to the end
    Rect view;        // y down
    float width = 0, height = 0;
    std::string border, margin, pivot; // the values of data-border and so on

    // None if this is no drawing.
    static std::shared_ptr<const Svg> parse(const std::string& text);
    // A part of the view, stretched to so many pixels. May run on any thread.
    Pixels paint(const Rect& part, int width, int height, const std::string& name) const;
};

// Which colours give way to others when a drawing is painted.
void setSvgColors(const std::vector<std::pair<std::string, std::string>>& hexFromTo);
