#pragma once

#include "engine/scene/template.h"
#include "presentation/kit/pieces.h"

#include <functional>
#include <string>

class UGUIPageDisplay;

// Registers the help pages of an edition whose game is its own, in place of the letter wheel's:
//
//     static const HowToPlay rules{"Tindlebrook", [](HowToPlay::Pages& pages) {
//         addPicture(pages.add({"search_rule_drag", "Drag from the first letter of a word to its last."}),
//                    "picture/hand");
//     }};
class HowToPlay {
public:
    class Pages {
    public:
        // One more page: the room for its picture, 740 × 460, above the words.
        SceneObject& add(const Words& rule);

    private:
        friend class HowToPlay;
        Pages(UGUIPageDisplay& display, SceneObject& room) : display(display), room(room) {}
        UGUIPageDisplay& display;
        SceneObject& room;
    };
    using Build = std::function<void(Pages& pages)>;

    HowToPlay(const std::string& edition, Build build);
    static void fill(SceneObject& window, const Build& build);

private:
    Template made;
};
