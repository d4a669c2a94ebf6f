#pragma once

#include "engine/draw/image.h"
#include "engine/ui/selectable.h"

namespace WordSearch {

// Explains hidden words when the first ones come up: it points at one in the word list.
class TDBMysteryWordPopup : public Component {
public:
    static constexpr const char* seenKey = "TDBSeenMysteryWord";

    Ref<Button> ContinueButton;
    Ref<Image> Arrow, WordHighlight;
    Ref<SceneObject> textBox;

    static void queueIfDue(); // while a hidden word is in sight, until it has been read
    void OnContinue();
    void onCreate() override;
    void onEnable() override;

private:
    Routine point();
    void hide();
};

} // namespace WordSearch
