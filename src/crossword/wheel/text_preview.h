/*
 * Declares the preview of the swiped word, whose owner wires the scene objects and colours, keeps
 * tileStrings in step with the wheel's order, and then drives it by slots, colours and fades.
 */
#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

class CanvasGroup;
class Image;
class Text;

// The word that is being swiped, and by its colour the board's verdict on it.
class TextPreview : public Component {
public:
    // Posted around each word.
    static constexpr const char* ON_DRAG_BEGIN = "OnDragBegin";
    static constexpr const char* ON_FADE_OUT_BEGIN = "OnFadeOutBegin";
    // Posted just before the text is cleared, so GetText still gives the word.
    static constexpr const char* ON_FADE_OUT_COMPLETE = "OnFadeOutComplete";

    static TextPreview* instance();

    Ref<SceneObject> content, backgroundRT, textRT;
    Ref<Text> text;
    // Added to the word's measured width, half of it on either side of a centred word.
    float extraBackgroundWidth = 50;
    std::vector<std::string> tileStrings; // the wheel's letters by slot
    Color answerColor, validColor, wrongColor, existColor, defaultColor;
    Color verdictInk, defaultInk; // of the word on those
    // Both may stay unset; each use checks for that.
    Ref<SceneObject> submitButton, denyButton;

    void SetIndexes(const std::vector<int>& slots);
    void SetActive(bool isActive, bool useButtons);
    void SetText(const std::string& text);
    std::string GetText() const;
    void ClearText();
    void SetAnswerColor();
    void SetValidColor();
    void SetWrongColor();
    void SetExistColor();
    void SetDefaultColor();
    void FadeIn();
    void FadeOut();
    bool IsInvisibleOrFading() const;
    void OnLevelComplete();
    void OnClick_SubmitButton();
    void OnClick_DenyButton();

    void onCreate() override;
    void onFirstFrame() override;

private:
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> backgroundImage;
    // True from the start of FadeOut until it completes or FadeIn interrupts it.
    bool isFading = false;
    // Kept so that FadeIn and a new FadeOut can stop the one still running.
    Tween fade;

    void paint(Color ground, Color ink);
};
