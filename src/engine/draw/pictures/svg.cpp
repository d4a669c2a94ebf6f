/*
 * Paints rectangles of SVG drawings into pixels without parsing the XML itself. Reading a drawing
 * splits the root element's attributes from the body; painting puts a new root, with the wanted
 * size and view, in front of that body and hands the text to SDL_image. Colours are exchanged in
 * the text just before, so a change of colours needs no new parsing, only new painting.
 */
#include "engine/draw/pictures/svg.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"

#include <SDL_image.h>
#include <fmt/format.h>
#include <mutex>
#include <unordered_map>

namespace {

using Colors = std::unordered_map<std::string, std::string>;
// A published map is replaced, not changed, so a painting thread can read it without the lock once
// it has copied the pointer.
std::shared_ptr<const Colors> colors = std::make_shared<Colors>();
std::mutex colorLock;

// Empty if the attribute is absent or its value has no quotes. A name counts only behind white
// space, so asking for width passes over stroke-width.
std::string attribute(std::string_view tag, const std::string& name)
{
    for (size_t at = tag.find(name + "="); at != std::string_view::npos; at = tag.find(name + "=", at + 1)) {
        if (at == 0 || !std::isspace(static_cast<unsigned char>(tag[at - 1])))
            continue; // the end of another name
        size_t open = at + name.size() + 1;
        if (open >= tag.size() || (tag[open] != '"' && tag[open] != '\'')) return {};
        size_t close = tag.find(tag[open], open + 1);
        return close == std::string_view::npos ? "" : std::string(tag.substr(open + 1, close - open - 1));
    }
    return {};
}

std::string recolored(const std::string& text, const Colors& to)
{
    if (to.empty()) return text;
    std::string out;
    out.reserve(text.size());
    size_t from = 0;
    // Compares the hash and the six characters behind it, in lower case. The search runs over the
    // old text, so a new colour is not exchanged again and two colours can swap places.
    for (size_t at = text.find('#'); at != std::string::npos; at = text.find('#', at + 1)) {
        if (at + 7 > text.size()) break;
        auto found = to.find(toLower(std::string_view(text).substr(at, 7)));
        if (found == to.end()) continue;
        out.append(text, from, at - from);
        out += found->second;
        from = at + 7;
    }
    return out.append(text, from);
}

} // namespace

void setSvgColors(const std::vector<std::pair<std::string, std::string>>& hexFromTo)
{
    auto fresh = std::make_shared<Colors>();
    for (const auto& [from, to] : hexFromTo) (*fresh)[toLower(from)] = to;
    std::lock_guard hold(colorLock);
    colors = fresh;
}

std::shared_ptr<const Svg> Svg::parse(const std::string& text)
{
    size_t open = text.find("<svg");
    if (open == std::string::npos) return nullptr;
    size_t close = text.find('>', open);
    if (close == std::string::npos || text.find("</svg>", close) == std::string::npos) return nullptr;
    auto made = std::make_shared<Svg>();
    auto tag = std::string_view(text).substr(open, close - open);
    made->body = text.substr(close + 1);
    made->border = attribute(tag, "data-border");
    made->margin = attribute(tag, "data-margin");
    made->pivot = attribute(tag, "data-pivot");
    made->width = std::strtof(attribute(tag, "width").c_str(), nullptr);
    made->height = std::strtof(attribute(tag, "height").c_str(), nullptr);
    auto view = split(replaceAll(attribute(tag, "viewBox"), ",", " "), " ", EmptyParts::Drop);
    if (view.size() == 4) {
        auto number = [&](size_t i) { return std::strtof(view[i].c_str(), nullptr); };
        made->view = {number(0), number(1), number(2), number(3)};
    }
    // View and size stand in for each other: a viewBox of 0 0 200 100 without a width gives a size
    // of 200 by 100, and a width of 64 with a height of 32 but no viewBox gives the view 0 0 64
    // 32.
    if (made->view.width <= 0 || made->view.height <= 0) made->view = {0, 0, made->width, made->height};
    if (made->width <= 0 || made->height <= 0) {
        made->width = made->view.width;
        made->height = made->view.height;
    }
    return made->width > 0 && made->height > 0 ? made : nullptr;
}

Pixels Svg::paint(const Rect& part, int width, int height, const std::string& name) const
{
    std::shared_ptr<const Colors> to;
    {
        std::lock_guard hold(colorLock);
        to = colors;
    }
    std::string text = fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{}" height="{}" )"
                                   R"(viewBox="{} {} {} {}" preserveAspectRatio="none">)",
                                   width, height, part.x, part.y, part.width, part.height) +
                       recolored(body, *to);
    // SDL reads from the string itself, which must live until the surface is loaded. The two zeros
    // keep the size written in the root above.
    SDL_RWops* source = SDL_RWFromConstMem(text.data(), static_cast<int>(text.size()));
    auto* surface = IMG_LoadSizedSVG_RW(source, 0, 0);
    SDL_RWclose(source);
    if (!surface) {
        logError("The picture " + name + " can't be drawn: " + IMG_GetError());
        return {};
    }
    Pixels out(width, height);
    // Taking the smaller of both sizes keeps the conversion inside both buffers if the surface
    // differs from what was asked.
    SDL_ConvertPixels(std::min(width, surface->w), std::min(height, surface->h), surface->format->format,
                      surface->pixels, surface->pitch, SDL_PIXELFORMAT_ARGB8888, out.argb.data(), width * 4);
    SDL_FreeSurface(surface);
    return out;
}
