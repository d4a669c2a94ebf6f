#pragma once

#include "engine/scene/component.h"

#include <string>
#include <vector>

class Button;
class Image;
class Picture;
class Text;
class Toggle;
class ToggleGroup;

// One language in the list from which the player chooses.
class LanguageSelectToggle : public Component {
public:
    Ref<Toggle> toggle;
    Ref<SceneObject> english_only_group; // in place of the other where there is nothing to choose
    Ref<SceneObject> selectable_group;
    std::vector<Ref<Text>> language_texts;
    std::vector<Ref<Image>> image_flags;

    void Setup(const std::string& displayName, bool solo, Picture* flag = nullptr);
};

// Lets the player choose the language of all texts and levels. The choice counts once it is confirmed.
class LVLanguageSelectPopup : public Component {
public:
    std::string toggleButtonTemplate; // the path of a LanguageSelectToggle's
    Ref<ToggleGroup> togglesParent;
    std::vector<Ref<Picture>> flags; // in the order of the languages
    Ref<SceneObject> bottom_confirm_group, main_vertical_group;
    Ref<Button> button_confirm, button_close;

    void OnClick_Confirm();
    void OnClick_Close();

    void onCreate() override;
    void receivers(Receivers& on) override { on("OnLocalize", &LVLanguageSelectPopup::OnLocalize); }

private:
    std::vector<Ref<Toggle>> toggleButtons;
    std::vector<Ref<LanguageSelectToggle>> languageSelections;
    std::vector<std::string> languageNames;
    bool hasInitialized = false;
    std::string useLanguage; // what Confirm applies

    static std::string displayName(const std::string& language);
    void addLanguage(const std::string& language, Picture* flag);
    void OnValueChanged(bool on);
    void OnLocalize();
};
