#pragma once

#include "core/mono_singleton.h"
#include "engine/draw/pictures/picture.h"
#include "engine/scene/template.h"

#include <map>
#include <string>

// Emoji by the words for them: "APPLE", "ROLLER SKATE". The names are made by tools/make_minigames.py.
class EmojiManagerMinigames : public MonoSingleton<EmojiManagerMinigames> {
public:
    std::string emojiLookupData = "minigames/emojis"; // a resource: words -> names of drawings
    std::map<std::string, std::string> emojiLookup;
    std::map<std::string, const Template*> templateLookup;

    void BuildEmojiLookup(); // before the first emoji is shown
    const Template* GetEmojiTemplate(const std::string& key) const;
};

// A place for one emoji, which fills it.
class EmojiDisplay : public Component {
public:
    Ref<SceneObject> existingEmoji;
    void DisplayEmoji(const std::string& emojiID, bool addOutline = false);
};

// Many emoji are dark, and so are the cards of a dark theme: there they lie on a light paper, this far within
// the card.
void addEmojiPaper(SceneObject& card, float margin);

// The emoji of this name in the table ("1f34e") as a picture; none if the font lacks it. It is large, and
// lives only while somebody holds it.
Ref<Picture> emojiPicture(const std::string& name);
