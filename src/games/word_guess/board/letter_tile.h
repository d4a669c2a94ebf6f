#pragma once

#include "crossword/wheel/letter_tile.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"

#include <functional>
#include <map>
#include <memory>
#include <vector>

class Button;
class CanvasGroup;

enum class TileStatus { Default = 0, ActiveInput = 1, NearCorrect = 2, Correct = 3, Empty = 4 };

// In order of precedence: of several that wait, the first one plays.
enum class TileAnimation {
    ForceNoAnimation = 0,
    AddTileToCurrentWord = 1, // a typed letter drops in
    WithdrawTileBack = 2,     // an erased one leaves upwards
    WithdrawTileSuccess = 3,  // those of an accepted guess leave downwards
    TileBump = 4,
    None = 5,
};

// The looks of letter tiles and letter buttons. The row that is typed in has plain tiles, the guesses above
// tell by their colour what each letter is worth.
struct VRKLetterTileSettings {
    Color defaultColor = Color::clear(), inputActiveColor{0, 1, 1, 1},
          submittedBorderColor{0.57f, 0.57f, 0.57f, 1};
    Ref<Picture> tileDefaultSprite, tileInWordSprite, tileCorrectSprite, tileEmptySprite;
    Color defaultShadowColor, nearCorrectShadowColor, correctShadowColor;
    Color defaultLetterColor, markedLetterColor; // on plain tiles and on coloured ones
    Ease moveEase = Ease::OutQuad, scaleEase = Ease::OutBounce;
    float animationDuration = 0.3f;
    Vec3 animationScale{1.15f, 1.15f, 1.15f}, animationPosition{0, 25, 0};
    Color letterButtonDefaultColor, letterButtonNotInWordColor, letterButtonGivenLetterColor;
    std::vector<Ref<Picture>> letters, letterShadows; // A to Z
    std::map<char, int> letterIndex;

    Picture* GetLetterSprite(char letter) const { return pictureOf(letter, letters); }
    Picture* GetLetterShadowSprite(char letter) const { return pictureOf(letter, letterShadows); }

    static std::shared_ptr<const VRKLetterTileSettings> forInput();
    static std::shared_ptr<const VRKLetterTileSettings> forGuesses();

private:
    Picture* pictureOf(char letter, const std::vector<Ref<Picture>>& pictures) const;
};

// Says what the colour of the tile it rises from means, and is gone.
class VRKLetterTileTooltip : public Component {
public:
    Ref<SceneObject> greenHelp, orangeHelp, blueHelp;
    Ref<SceneObject> rectTransform;
    Ref<CanvasGroup> canvasGroup;

    void InitMessageIndex(int index); // 0 green, 1 orange, 2 blue
    void onDisable() override;
};

// One letter of a guess, be it typed or submitted.
class VRKLetterTile : public LetterTile {
public:
    Ref<Button> button;
    bool isGivenTile = false; // stays when the letter typed on it is withdrawn
    bool isAnimating = false;
    TileStatus currentHighlightState = TileStatus::Empty;
    std::vector<TileAnimation> tileAnimationQueue;
    Ref<Image> tileSpriteRenderer; // the face, which moves
    std::shared_ptr<const VRKLetterTileSettings> letterTileSettings;
    Ref<Image> letterSprite, letterShadowSprite;
    std::function<VRKLetterTileTooltip&(SceneObject& tile)> letterTileTooltip_template;
    Ref<VRKLetterTileTooltip> currentTooltip;
    Ref<Image> starDisplay, emptySocketSprite;
    float animationDelay = 0;

    std::string letter() const override { return _letter; }
    void setLetter(const std::string& letter) override;
    void SetLetter(const std::string& letter) override; // only the pictures
    void SetTileStatus(TileStatus status);
    void setInteractable(bool on);
    void PlayAnimation(TileAnimation animation, bool playImmediately = false, float delay = 0);
    void PlayQueuedTileAnimation();
    void SetLetterGhostMode(bool ghost);
    void SetTileVisible(bool visible);
    void SetStars(int numStars);
    void HideStars();
    void OnClick(); // explains the colour

    void onCreate() override;
    void onFirstFrame() override {}

    // Nothing in the game uses these.
    bool Interactable() const;
    void SetAsGivenTile(bool given) { isGivenTile = given; }
    void SetBorder(bool visible);
    void SetLetterAlpha(float alpha);

private:
    std::string _letter;

    void ResetAndHideTile();
};

using LetterTileTemplate = std::function<VRKLetterTile&(SceneObject& parent)>;
VRKLetterTile& addLetterTile(SceneObject& parent,
                             const std::shared_ptr<const VRKLetterTileSettings>& settings);
