/*
 * Converts colours between hex text, float components and hue, saturation and value. Hue is
 * counted in turns, so 0 and 1 are both red. Parsing and printing use two hex digits for each
 * component, and alpha is left out of the text when it is full.
 */
#include "engine/base/values/vec.h"

#include <cstdio>

namespace {

int hexDigit(char c)
{
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}

// Clamping comes first, so that a component outside 0 to 1 still prints as two digits. 0.5 becomes
// 127.5, rounds to 128 and prints as "80".
int byteOf(float component) { return static_cast<int>(std::lround(std::clamp(component, 0.f, 1.f) * 255)); }

} // namespace

Color Color::fromHex(const std::string& text, Color otherwise)
{
    size_t start = !text.empty() && text[0] == '#' ? 1 : 0;
    size_t digits = text.size() - start;
    // An even, known count means that the pairs read below never run past the end of the text.
    if (digits != 6 && digits != 8) return otherwise;
    float parts[4] = {0, 0, 0, 1};
    for (size_t i = 0; i < digits / 2; i++) {
        int high = hexDigit(text[start + 2 * i]), low = hexDigit(text[start + 2 * i + 1]);
        if (high < 0 || low < 0) return otherwise;
        parts[i] = static_cast<float>(high * 16 + low) / 255;
    }
    return {parts[0], parts[1], parts[2], parts[3]};
}

std::string Color::hex() const
{
    char text[16];
    if (a >= 1)
        std::snprintf(text, sizeof text, "#%02x%02x%02x", byteOf(r), byteOf(g), byteOf(b));
    else
        std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", byteOf(r), byteOf(g), byteOf(b), byteOf(a));
    return text;
}

Color Color::fromHsv(float hue, float saturation, float value, float alpha)
{
    float sector = (hue - std::floor(hue)) * 6;
    // A tiny negative hue can round up to a whole turn, which makes the sector 6; the remainder
    // brings it back to 0.
    int which = static_cast<int>(sector) % 6;
    float part = sector - std::floor(sector);
    float p = value * (1 - saturation), q = value * (1 - saturation * part);
    float t = value * (1 - saturation * (1 - part));
    switch (which) {
    case 0:
        return {value, t, p, alpha};
    case 1:
        return {q, value, p, alpha};
    case 2:
        return {p, value, t, alpha};
    case 3:
        return {p, q, value, alpha};
    case 4:
        return {t, p, value, alpha};
    default:
        return {value, p, q, alpha};
    }
}

void Color::toHsv(float& hue, float& saturation, float& value) const
{
    float high = std::max({r, g, b}), low = std::min({r, g, b}), span = high - low;
    value = high;
    saturation = high > 0 ? span / high : 0;
    if (span == 0) {
        hue = 0;
        return;
    }
    if (high == r)
        hue = (g - b) / span;
    else if (high == g)
        hue = 2 + (b - r) / span;
    else
        hue = 4 + (r - g) / span;
    // Reds that lean to blue come out negative: (1, 0, 0.5) gives -0.5 / 6, about -0.083, which
    // wraps to 0.917.
    hue /= 6;
    if (hue < 0) hue += 1;
}
