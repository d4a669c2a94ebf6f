#pragma once

#include "presentation/kit/buttons.h"

// The panel of a window or dialog. Its title stands on a plate on the upper edge, the close button on the
// corner; all that is added to it stacks up from above, and it is as high as that needs.
//
//     Card card = addCard(window, "Settings");
//     addSwitchRow(card, "Music", music).changed.add(*this, &Settings::setMusic);
//     addButton(card, "Home");
struct Card {
    SceneObject& object;
    Text* title = nullptr; // none on a card without one
    KitButton* close;

    operator SceneObject&() const { return object; }
};
Card addCard(SceneObject& parent, const Words& title, float width = 860);

// Pieces side by side in one row of a card.
SceneObject& addRow(SceneObject& parent, float height, float spacing = 28);
// Pieces below each other that come and go together.
SceneObject& addGroup(SceneObject& parent, float spacing = 42);
// Room between two pieces, with a fine line in its middle or without.
void addGap(SceneObject& parent, float height, bool line = false);
// Words on the left, and room for a switch on the right.
SceneObject& addWordsRow(SceneObject& parent, const Words& words);
template <class T = KitSwitch> T& addSwitchRow(SceneObject& parent, const Words& words, bool on = false)
{
    return addSwitch<T>(addWordsRow(parent, words), on, {rightEdge, {}, {}});
}
// Words on the left, and what they tell on the right.
Text& addValueRow(SceneObject& parent, const Words& words);
// A sentence or two; as high as it needs to be.
Text& addParagraph(SceneObject& parent, const Words& words, float height = 44);

// A window onto rows that may be more than fit: what is added to the list scrolls.
SceneObject& addList(SceneObject& parent, Place place, float spacing = 20);
// A plate for one entry of a list.
SceneObject& addListRow(SceneObject& list, float height = 120);

// The look of a message box: a title, a sentence and up to three answers, of which any may be hidden. The
// first one invites the finger.
struct MessageCard {
    Card card;
    Text* message;
    std::vector<KitButton*> answers;
};
MessageCard addMessageCard(SceneObject& parent, const Words& title, const Words& message,
                           const std::vector<Words>& answers);
