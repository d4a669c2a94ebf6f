#pragma once

#include "engine/base/json/json.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <string>

class CanvasGroup;
class Text;

// The dictionary window: it shows what a word means. It opens while the definition is still on its way, and
// goes at a touch elsewhere.
class DisplayWordDefinition : public Component {
public:
    static constexpr const char *lookup = "lookup", *category = "lexical_category",
                                *definition = "definition";
    static constexpr const char* failureMessage = "Oops! We're having trouble finding this definition.";

    Ref<Text> wordText;
    Ref<Text> wordTypeText; // empty while it loads
    Ref<Text> definitionText;
    Ref<SceneObject> closeButton;

    virtual void OpenButLoad(const std::string& word);
    virtual void Init(const Json& definition);
    virtual bool checkTouchedMe() const;
    virtual void DisableMe();
    virtual void ShowFTUXMessage() {}

    void DisplayText(const Json& definition);
    void OnFailure();

    void onFrame() override;
    void onDisable() override;

private:
    Routine loadingDots();
};

// The word definition that floats over a game: it fades in and goes by itself after some seconds, or at any
// touch. Without a network it says so. It can also tell new players what it is for.
class FlyoutDefinition : public DisplayWordDefinition {
public:
    float timeToDisplayDefinition = 5; // seconds
    float timeToDisplayInternetConnection = 2.5f;
    float timeToDisplayTutorialMessage = 2.5f;
    Ref<SceneObject> definitionGroup, InternetConnectionGroup, tutorialGroup;

    void OpenButLoad(const std::string& word) override;
    void Init(const Json& definition) override;
    bool checkTouchedMe() const override;
    void DisableMe() override;
    void ShowFTUXMessage() override;

    void onEnable() override;
    void onPhysicsStep() override;

private:
    float timeToDisplay = 5, currentDisplayTime = 0;
    Tween curSeq; // the way out
    bool setUp = false;

    void prepare();
};
