#pragma once

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"

#include <string>
#include <vector>

class CanvasGroup;
class GridCoinCollectAnimation;

namespace WordSearch {

// Before starred words, in texts with tags.
inline constexpr const char* STAR_STRING = "<color=#ffbc45ff>★</color>";

// A label over a board that fades in and out, one fade at a time.
class FadingLabel : public Component {
public:
    Ref<Text> text;
    Ref<SceneObject> content; // shown and hidden
    Ref<CanvasGroup> canvasGroup;

    void SetActive(bool isActive);
    void FadeOut() { startFade(false); }

    void onFirstFrame() override;
    void onDisable() override; // what was under way ends there

    // Nothing in the game uses this.
    void FadeIn() { startFade(true); }

protected:
    virtual void gone() {}

private:
    RoutineHandle running;
    void startFade(bool in);
    Routine fade(bool in);
};

// The bubble with the letters under the finger. It grows with them.
class WordTextPreview : public FadingLabel {
public:
    Ref<SceneObject> backgroundRT;
    Ref<Image> backgroundImage;
    Color answerColor, validColor, wrongColor, existColor, defaultColor;

    bool isShowing() const { return content->active(); }
    void SetText(const std::string& textStr);
    void AddStarredWord(const std::string& word) { starredWords.push_back(word); }
    void ClearStarredWords() { starredWords.clear(); }

    // Nothing in the game uses these.
    const std::string& GetText() const { return text->text(); }
    void ClearText() { text->setText(""); }
    void SetAnswerColor() { backgroundImage->setColor(answerColor); }
    void SetValidColor() { backgroundImage->setColor(validColor); }
    void SetWrongColor() { backgroundImage->setColor(wrongColor); }
    void SetDefaultColor() { backgroundImage->setColor(defaultColor); }
    void SetExistColor() { backgroundImage->setColor(existColor); }

private:
    std::vector<std::string> starredWords;
};

// A few words such as "+25", with coins that fly to the counter. It waits until the preview has gone.
class WordTextMessage : public FadingLabel {
public:
    Ref<Image> coin;
    Ref<WordTextPreview> wordTextPreview;
    Ref<GridCoinCollectAnimation> gridCoinsAnimation;

    void ShowMessage(const std::string& textMessage, bool showCoin, float delay, int coinsAwarded);
    bool isShowingMessage() const { return showing; }

protected:
    void gone() override { showing = false; }

private:
    bool showing = false;
    Routine run(std::string textMessage, bool showCoin, float delay, int coinsAwarded);
};

WordTextPreview& addWordTextPreview(SceneObject& parent, Vec2 position);
// The coins fly to the screen's counter.
WordTextMessage& addWordTextMessage(SceneObject& parent, Vec2 position, SceneObject& coinCounter);

} // namespace WordSearch
