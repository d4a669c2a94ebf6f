/*
 * Composes pictures as SVG text and has SDL_image turn them into PNG bytes. Each picture seeds a
 * generator with its name, takes hues, places and sizes from it and appends shapes, of which later
 * ones cover earlier ones. The order of the draws is part of the result: one more, or one moved,
 * changes the pictures of names already in use.
 */
#include "drawings.h"

#include <SDL_image.h>
#include <fmt/format.h>

#include <cmath>
#include <random>

namespace game_server {

namespace {

// The chance of one picture.
class Dice {
public:
    explicit Dice(const std::string& name)
    {
        std::seed_seq seed(name.begin(), name.end());
        random.seed(seed);
    }
    // Both ends are included: between(0, 3) takes the remainder of a division by 4. The standard
    // fixes the numbers of this generator but not those of its distributions, so the remainder
    // gives the same picture with any library. `high` must not be below `low`.
    int between(int low, int high) { return low + int(random() % unsigned(high - low + 1)); }

private:
    std::mt19937 random;
};

// `light` runs from 0, black, to 1, white.
std::string colour(int hue, double light)
{
    // The channels follow one cosine, a third of a circle apart, so hues beyond 360 simply go
    // round again. The swing shrinks towards black and white, which keeps each channel within 0 to
    // 255. Hue 0 at light 0.5 gives red 255 * 0.85 = 216 and green and blue 255 * 0.325 = 82:
    // "#d85252".
    const auto channel = [&](int shift) {
        const double wave = std::cos((hue + shift) * 3.14159 / 180);
        return int(255 * (light + 0.7 * std::min(light, 1 - light) * wave));
    };
    return fmt::format("#{:02x}{:02x}{:02x}", channel(0), channel(-120), channel(120));
}

std::string sky(int hue, int corners)
{
    // The last raw string needs a delimiter of its own, because the text contains a bracket
    // followed by a quote, which would end a plain one.
    return fmt::format(R"(<linearGradient id="sky" x1="0%" y1="0%" x2="0%" y2="70%">)"
                       R"(<stop offset="0" stop-color="{}"/><stop offset="1" stop-color="#ffe9c4"/>)"
                       R"svg(</linearGradient><rect width="512" height="512" rx="{}" fill="url(#sky)"/>)svg",
                       colour(hue, 0.62), corners);
}

std::string disc(int x, int y, int radius, const std::string& fill)
{
    return fmt::format(R"(<circle cx="{}" cy="{}" r="{}" fill="{}"/>)", x, y, radius, fill);
}

std::string peak(int x, int foot, int half, int height, const std::string& fill)
{
    return fmt::format(R"(<path d="M{} {} l{} -{} l{} {} Z" fill="{}"/>)", x - half, foot, half, height, half,
                       height, fill);
}

std::string hill(int top, int swell, const std::string& fill)
{
    // The "t" mirrors the first curve: a positive swell dips on the left and rises on the right,
    // by half its value.
    return fmt::format(R"(<path d="M0 {} q128 {} 256 0 t256 0 V512 H0 Z" fill="{}"/>)", top, swell, fill);
}

// Shapes on a square of 512 units, in so many pixels.
std::string png(const std::string& shapes, int side)
{
    const std::string svg = fmt::format(
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{0}" viewBox="0 0 512 512">{1}</svg>)",
        side, shapes);
    SDL_Surface* picture = IMG_Load_RW(SDL_RWFromConstMem(svg.data(), int(svg.size())), 1);
    if (!picture) throw std::runtime_error(SDL_GetError());
    // Four bytes for each pixel, and a fifth as room for what PNG adds when little can be
    // compressed.
    std::string bytes(size_t(side) * size_t(side) * 5, '\0');
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    // The 0 leaves the stream open, as its position then tells how many bytes were written.
    IMG_SavePNG_RW(picture, file, 0);
    bytes.resize(size_t(SDL_RWtell(file)));
    SDL_RWclose(file);
    SDL_FreeSurface(picture);
    return bytes;
}

}

std::string landscapePng(const std::string& name)
{
    Dice dice(name);
    const int air = dice.between(180, 380), land = dice.between(50, 190);
    std::string shapes = sky(air, 0) + disc(dice.between(90, 420), 120, 52, "#fff6d0");
    for (int i = 0; i < 2; i++) {
        const int x = dice.between(40, 190) + i * 260, y = dice.between(50, 150);
        shapes +=
            fmt::format(R"(<rect x="{}" y="{}" width="130" height="34" rx="17" fill="#ffffff"/>)", x - 65, y);
        shapes += disc(x - 14, y + 2, 26, "#ffffff") + disc(x + 20, y + 8, 19, "#ffffff");
    }
    for (int i = 0; i < 3; i++) {
        const int x = dice.between(30, 130) + i * 170, height = dice.between(150, 230);
        shapes += peak(x, 380, height, height, colour(air, 0.5 + 0.06 * i));
        // The snow has the slope of the mountain, so their edges meet: at height 200 both tips are
        // at 180, and the snow ends at 216.
        shapes += peak(x, 380 - height + 36, 36, 36, "#ffffff");
    }
    for (int row = 0; row < 3; row++) {
        // From back to front, at 335, 390 and 445: each row covers part of the one behind, is
        // darker and has bigger trees.
        const int top = 335 + row * 55;
        shapes += hill(top, dice.between(-60, 60), colour(land + row * 12, 0.58 - 0.11 * row));
        for (int tree = 0; tree < 3; tree++) {
            const int x = dice.between(20, 150) + tree * 170, size = 16 + row * 9;
            const std::string green = colour(land + 40, 0.32 - 0.06 * row);
            shapes += peak(x, top + 42, size, size * 2, green) +
                      peak(x, top + 42 - size, size * 3 / 4, size * 2, green);
        }
    }
    return png(shapes, 512);
}

// Four letter tiles, one of them picked.
std::string gameIconPng(const std::string& name)
{
    Dice dice(name);
    const int hue = dice.between(0, 359), picked = dice.between(0, 3);
    std::string shapes =
        fmt::format(R"(<rect width="512" height="512" rx="112" fill="{}"/>)", colour(hue, 0.5));
    for (int i = 0; i < 4; i++) {
        const auto tile = [&](int sunk, const std::string& fill) {
            return fmt::format(R"(<rect x="{}" y="{}" width="156" height="150" rx="34" fill="{}"/>)",
                               88 + i % 2 * 180, 82 + i / 2 * 184 + sunk, fill);
        };
        // The same tile, darker and 16 units lower, goes first and shows as an edge below.
        shapes += tile(16, colour(hue, 0.3)) + tile(0, i == picked ? "#ffc94d" : "#fffaf0");
        shapes += disc(166 + i % 2 * 180, 157 + i / 2 * 184, 30, colour(hue, 0.4));
    }
    return png(shapes, 256);
}

std::string portraitPng(const std::string& name)
{
    Dice dice(name);
    const int hue = dice.between(0, 359);
    const char* const skins[] = {"#f8d9bd", "#e9b98f", "#c68a5b", "#8d5a3b"};
    const char* const hairs[] = {"#3a2a20", "#7a4a24", "#d9a441", "#c9c9cf", "#a8432a"};
    std::string shapes = fmt::format(R"(<rect width="512" height="512" fill="{}"/>)", colour(hue, 0.82));
    // Shoulders, hair, face: the face covers all but the upper rim of the hair, from 72 down to
    // 138. The highest index drawn must fit the list of colours.
    shapes += disc(256, 570, 210, colour(hue + 150, 0.45)) + disc(256, 212, 140, hairs[dice.between(0, 4)]);
    shapes += disc(256, 256, 118, skins[dice.between(0, 3)]);
    shapes += disc(214, 246, 12, "#33261f") + disc(298, 246, 12, "#33261f");
    shapes += R"(<path d="M216 300 q40 36 80 0" fill="none" stroke="#33261f" stroke-width="11" )"
              R"(stroke-linecap="round"/>)";
    return png(shapes, 256);
}

}
