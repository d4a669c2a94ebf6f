#pragma once

#include "engine/scene/component.h"

#include <string>

class Text;

// A stroke through a number within a sentence, wherever the language and the line breaks put it. The sentence
// is centred and has no tags.
class StrikeThrough : public Component {
public:
    Ref<Text> sentence;
    std::string struck; // where it occurs first

    void onLateFrame() override;
};

StrikeThrough& addStrikeThrough(Text& sentence);
