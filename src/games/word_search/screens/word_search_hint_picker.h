#pragma once

#include "core/mono_singleton.h"
#include "presentation/widgets/my_button.h"

#include <map>
#include <string>

namespace WordSearch {

enum class HintPickerButtonType { start, confirm, cancel, close };

// One of the buttons around the picker. They are only there in editions that sell such hints.
class TDBPickerButton : public MyButton {
public:
    Ref<Text> costText;
    HintPickerButtonType buttonType = HintPickerButtonType::confirm;
    void onEnable() override;
    void OnButtonClick() override;
};

// Lets the player choose which word the next hint is for: it covers the word list with a button for each word
// that isn't found yet.
class WordSearchHintPicker : public MonoSingleton<WordSearchHintPicker> {
public:
    Ref<SceneObject> HintPickerGroup, closeButton, buttonsGroup, gameHintPickerButton;
    Ref<Text> HintPickerText;
    Ref<Picture> highlightSprite;
    Color highlightColor;
    std::map<std::string, Ref<Button>> highlightedWordListItems;
    std::string currentlySelected;

    void OnHintPickButtonClicked();
    void HighlightWords();
    void SelectWord(const std::string& word);
    void OnHintPickCancelButtonClicked();
    void OnHintPickConfirmButtonClicked();
    void OnHintPickCloseButtonClicked();

    // Nothing in the game uses these.
    SceneObject* getHintPickerGroup() const { return HintPickerGroup.get(); }
    Text* hintPickerText() const { return HintPickerText.get(); }
    SceneObject* GameHintPickerButton() const { return gameHintPickerButton.get(); }

private:
    void showMasks(const std::string& only = {}); // all, without a word
};

void addHintPicker(SceneObject& screen);

} // namespace WordSearch
