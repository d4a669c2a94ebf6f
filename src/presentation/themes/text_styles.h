#pragma once

#include "engine/base/json/fields.h"
#include "engine/base/values/vec.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

class Text;

// The style of one kind of text in a theme.
struct ThemeTextSettings {
    std::string font;
    Color color;
    int size = 0;
    bool outline = false;
    Color outlineColor;
    Vec2 outlineOffset;
    bool shadow = false;
    Color shadowColor;
    Vec2 shadowOffset;
    std::string useCaseName;
    std::vector<std::string> usedBy; // paths of the texts from which it was taken

    static void fields(FieldList<ThemeTextSettings>& field);

    // Nothing in the game uses these.
    // For the making of themes.
    void Populate(const Text& text);
    bool Matches(const ThemeTextSettings& other) const; // whatever their sizes and offsets
    std::string GetDescriptiveName(const std::string& colorHex) const;
};

// Gives a label one of the current theme's text styles.
class ThemedText : public Component {
public:
    std::string textTypeTag;
    void ApplyThemeTextSettings(const ThemeTextSettings& settings);
};

// The text of its object becomes the edition's name. Nothing in the game uses it.
class SetTextToGameName : public Component {
public:
    void onFirstFrame() override;
};
