#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/text/text_layout.h"

#include <optional>
#include <string>

// A text label in a rectangle: wrapped, aligned, and made smaller until it fits where `bestFit` says so.
// Understands <b>, <i>, <size=n>, <color=#RRGGBB> and shows colour emoji. Where it is centred
// vertically, its capital letters stand in the middle.
class Text : public Graphic {
public:
    const std::string& text() const { return words; }
    void setText(const std::string& text);
    const std::string& font() const { return style.font; }
    void setFont(const std::string& font); // "title", "letter", "plain", a font by name or a font file
    float fontSize() const { return style.size; }
    void setFontSize(float size); // in canvas units
    void setAlign(TextAlign align, TextPlace place = TextPlace::Middle);
    void setWrapping(bool wrap);
    void setRich(bool rich); // off: tags are shown as they stand
    // Shrinks down to `smallest` until all fits.
    void setBestFit(bool fit, float smallest = 30);
    void setLineSpacing(float factor);

    // The room the text would like, right at once after it was set.
    float preferredWidth() const override;  // in one line, but for its own line breaks
    float preferredHeight() const override; // at the present width
    // From the left edge to the pen behind a beginning of the text, where it is a single line without tags
    // that is aligned to the left.
    float penBehind(const std::string& beginning) const;
    int lineCount() const;
    float shownFontSize() const; // after best fit

protected:
    void build(Mesh& mesh) override;

private:
    std::string words;
    TextStyle style;
    float smallest = 30;
    bool fit = false;

    mutable std::optional<TextLayout> placed;
    mutable Vec2 placedFor;
    mutable float factor = 1; // of best fit

    void changed();
    const TextLayout& layout() const;
};
