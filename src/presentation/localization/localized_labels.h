#pragma once

#include "engine/scene/component.h"

#include <string>
#include <vector>

// Keeps a label in the current language: fills it from a text key, and anew whenever the language changes.
class UGUILocalizeComponent : public Component {
public:
    std::string key; // none: the words that stand on the label before any language is loaded
    std::vector<std::string> keyParams; // for {0}, {1} … in the text
    bool localizeKeyParams = false;     // each of them is a key itself, if there is such a text
    bool isTitle = false;               // dressed as the economy's titles are

    virtual void Localize();

    void onCreate() override;
    void onEnable() override;
    void onFirstFrame() override;
    void receivers(Receivers& on) override;

protected:
    virtual std::string getCurrentText() const = 0;
    virtual void updateLabel(const std::string& text) = 0;

private:
    std::string mLanguage; // that it was filled for
    bool mStarted = false, hasFormattedUnlocalizedText = false;

    void OnLocalize();
};

// Localizes the text of its own object; without one it does nothing.
class UGUILocalizeText : public UGUILocalizeComponent {
protected:
    std::string getCurrentText() const override;
    void updateLabel(const std::string& text) override;
};

// Localizes a rich text, which here is a text like all others. Nothing in the game uses it.
class UGUILocalizeTMP : public UGUILocalizeText {};
