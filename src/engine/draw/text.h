#pragma once

#include "engine/draw/graphic.h"

#include <string>

enum class TextAlign { Left, Center, Right };
enum class TextPlace { Top, Middle, Bottom };

// Words in a rectangle: wrapped, aligned, and made smaller until they fit where `bestFit` says so.
// Understands <b>, <i>, <size=n>, <color=#RRGGBB> and shows colour emoji.
class Text : public Graphic {
public:
    const std::string& text() const { return words; }
    void setText(const std::string& text);
    const std::string& font() const { return face; }
    void setFont(const std::string& font); // "title", "letter" or "plain"
    float fontSize() const { return height; }
    void setFontSize(float size); // in canvas units
    void setAlign(TextAlign align, TextPlace place = TextPlace::Middle);
    void setWrapping(bool wrap);
    void setRich(bool rich); // off: tags are shown as they stand
    // Shrinks down to `smallest` until all fits.
    void setBestFit(bool fit, float smallest = 30);
    void setLineSpacing(float factor);

    // The room the text would like, right at once after it was set.
    float preferredWidth() const;
    float preferredHeight() const; // at the present width
    int lineCount() const;
    Texture* texture() override;

protected:
    void build(Mesh& mesh) override;

private:
    std::string words, face = "title";
    float height = 48, spacing = 1, smallest = 30;
    TextAlign align = TextAlign::Center;
    TextPlace place = TextPlace::Middle;
    bool wrap = true, rich = true, fit = false;
};
