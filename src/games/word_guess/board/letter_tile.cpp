/*
 * Builds and drives one square of a guess, with its letter, face, colours, stars, tooltip and
 * moves. A shared settings object holds the pictures and colours, and a status picks among them.
 * addLetterTile makes the pieces and hands them to the tile, which has to happen before onCreate,
 * since that reads the button, the stars and the highlight. Animations wait in a queue until
 * PlayQueuedTileAnimation chooses one and drops the others. The face carries the letter and its
 * shadow, so that moving or scaling the face takes them along while the socket stays in place.
 */
#include "games/word_guess/board/letter_tile.h"

#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"
#include "engine/scene/template.h"
#include "engine/ui/selectable.h"
#include "games/word_guess/play/star_controller.h"
#include "presentation/kit/pieces.h"

#include <algorithm>

// ------------------------------------------------------------------------------------------------ settings

Picture* VRKLetterTileSettings::pictureOf(char letter, const std::vector<Ref<Picture>>& pictures) const
{
    // A character without an entry, such as a lower-case letter or a space, gives no picture
    // instead of an index out of range. 'C' is found as 2 and gives the third picture.
    const auto found = letterIndex.find(letter);
    return found == letterIndex.end() ? nullptr : pictures[size_t(found->second)].get();
}

static VRKLetterTileSettings plainTiles()
{
    const Palette& colors = palette();
    VRKLetterTileSettings settings;
    settings.tileDefaultSprite = settings.tileEmptySprite = skin("tile/letter");
    settings.tileInWordSprite = skin("tile/guess_near");
    settings.tileCorrectSprite = skin("tile/guess_correct");
    settings.defaultLetterColor = colors.ink;
    settings.markedLetterColor = Color::white();
    settings.defaultShadowColor = colors.lip.withAlpha(0.45f);
    settings.nearCorrectShadowColor = Color::fromHex("#7d3606").withAlpha(0.7f);
    settings.correctShadowColor = Color::fromHex("#12512a").withAlpha(0.7f);
    settings.letterButtonDefaultColor = Color::white();
    settings.letterButtonNotInWordColor = Color::fromHex("#8d7f9c");
    settings.letterButtonGivenLetterColor = Color::fromHex("#7fe09a");
    // The index and the picture list grow in the same pass, so that 'A' maps to 0 and 'Z' to 25.
    // pictureOf doesn't check the range, so the two have to stay in step.
    for (char letter = 'A'; letter <= 'Z'; letter++) {
        settings.letterIndex[letter] = letter - 'A';
        settings.letters.push_back(Picture::find(std::string("game/Vorrowick/letters/") + letter));
    }
    settings.letterShadows = settings.letters; // they lie lower, in their own colour
    return settings;
}

std::shared_ptr<const VRKLetterTileSettings> VRKLetterTileSettings::forInput()
{
    return std::make_shared<VRKLetterTileSettings>(plainTiles());
}

std::shared_ptr<const VRKLetterTileSettings> VRKLetterTileSettings::forGuesses()
{
    // Works on a copy of the plain looks and replaces three of them. On a submitted guess the
    // Default status stands for a letter that earned no mark, so its face is the absent one with a
    // white letter.
    VRKLetterTileSettings settings = plainTiles();
    settings.tileDefaultSprite = skin("tile/guess_absent");
    settings.defaultLetterColor = Color::white();
    settings.defaultShadowColor = Color::fromHex("#2c2340").withAlpha(0.7f);
    return std::make_shared<VRKLetterTileSettings>(settings);
}

// ------------------------------------------------------------------------------------------------- tooltip

void VRKLetterTileTooltip::InitMessageIndex(int index)
{
    // At most one of the three texts is on, and an index outside 0 to 2 would leave the bubble
    // without words.
    greenHelp->setActive(index == 0);
    orangeHelp->setActive(index == 1);
    blueHelp->setActive(index == 2);
    object().setActive(true);
    SceneObject& moving = *rectTransform;
    CanvasGroup& group = *canvasGroup;
    moving.transform().setAnchoredPosition({5, -16});
    group.setAlpha(0);
    // The tip rises and appears in 0.3 seconds, drifts for 2 and fades during the last 0.3, about
    // 2.6 seconds in all. Switching the object off at the end runs onDisable, which destroys it.
    Sequence(*this)
        .append(moveAnchoredTo(moving, {5, 0}, 0.3f))
        .join(fadeTo(group, 1, 0.2f))
        .append(moveAnchoredTo(moving, {5, 10}, 2).ease(Ease::InOutQuad))
        .append(moveAnchoredTo(moving, {5, 16}, 0.3f).ease(Ease::InQuad))
        .join(fadeTo(group, 0, 0.3f))
        .then([this] { object().setActive(false); });
}

void VRKLetterTileTooltip::onDisable()
{
    // Reached at the end of the sequence, but also when the tile is switched off halfway. The
    // tweens are stopped first, as they work on objects that are about to go.
    stopTweens(*this);
    object().destroy();
}

static VRKLetterTileTooltip& addTooltip(SceneObject& tile)
{
    VRKLetterTileTooltip* made = nullptr;
    buildTogether([&] {
        SceneObject& root = addArea(tile, "Tooltip", {top, {}, {}});
        // Off before the component is added, because switching the finished tooltip off destroys
        // it. InitMessageIndex turns it on.
        root.setActive(false);
        auto& layer = root.add<Canvas>(); // above the rows that follow
        layer.ownSorting = true;
        layer.hitTesting = false;
        layer.order = 20;
        made = &root.add<VRKLetterTileTooltip>();
        SceneObject& moving = addArea(root, "Moving", {bottom, {}, {}});
        made->rectTransform = moving;
        made->canvasGroup = moving.add<CanvasGroup>();
        made->canvasGroup->blocksInput = false;
        // Near an edge of the screen the words keep to it, and the tip to the tile.
        const float width = 520;
        // The paper is 520 wide and its centre may lie up to 520 - 260 = 260 from the middle of
        // the canvas. For a tile at x = 400 the shift is 260 - 400 = -140, for one at x = 100 it
        // is 0. Without a canvas the paper stays centred on the tile.
        float shift = 0;
        if (const Canvas* canvas = Canvas::of(*tile.parent())) {
            const float x = canvas->fromWorld(tile.transform().position().xy()).x, most = 520 - width / 2;
            shift = std::clamp(x, -most, most) - x;
        }
        const auto message = [&](const Words& words) -> SceneObject& {
            SceneObject& help = addArea(moving, "Help", {bottom, {}, {}});
            Image& paper = addPicture(help, "panel/bubble", {bottom, {shift, 24}, {width, 150}});
            addPicture(help, "panel/bubble_tip", {bottom, {}, {}});
            Text& text = addWords(paper.object(), words, 38);
            text.transform().fillParent(28, 14, 28, 14);
            text.setWrapping(true);
            help.setActive(false);
            return help;
        };
        made->greenHelp = message({"vrk_help_green", "This letter is in the right place"});
        made->orangeHelp = message({"vrk_help_orange", "This letter belongs in another place"});
        made->blueHelp = message({"vrk_help_blue", "No more of this letter in the word"});
    });
    return *made;
}

// --------------------------------------------------------------------------------------------------- looks

void VRKLetterTile::onCreate()
{
    button->clicked.assign(*this, [this] { OnClick(); });
    starDisplay->object().setActive(false);
    highlight->setColor(letterTileSettings->defaultColor);
}

void VRKLetterTile::setLetter(const std::string& letter)
{
    // The letter is stored as well as drawn. SetLetter alone changes the pictures and leaves what
    // letter() returns as it was.
    _letter = letter;
    SetLetter(letter);
}

void VRKLetterTile::SetLetter(const std::string& letter)
{
    // An empty string has no first character, so the pictures are switched off and the method ends
    // before front() is called.
    for (const auto& image : {letterSprite, letterShadowSprite}) image->object().setActive(!letter.empty());
    if (letter.empty()) return;
    letterSprite->setPicture(letterTileSettings->GetLetterSprite(letter.front()));
    letterShadowSprite->setPicture(letterTileSettings->GetLetterShadowSprite(letter.front()));
}

void VRKLetterTile::SetTileStatus(TileStatus status)
{
    currentHighlightState = status;
    emptySocketSprite->setEnabled(status == TileStatus::Empty);
    tileSpriteRenderer->setEnabled(status != TileStatus::Empty);
    // Marks the place of input by the highlight alone. The picture and colours of the face, and
    // whether the button reacts, stay as an earlier status left them.
    if (status == TileStatus::ActiveInput) {
        highlight->setColor(letterTileSettings->inputActiveColor);
        return;
    }
    // An empty tile has no colour to explain, so it takes no taps.
    setInteractable(status != TileStatus::Empty);
    if (status == TileStatus::Empty) return;
    const auto& settings = *letterTileSettings;
    const auto wear = [this](const Ref<Picture>& face, Color letter, Color shadow) {
        tileSpriteRenderer->setPicture(face.get());
        letterSprite->setColor(letter);
        letterShadowSprite->setColor(shadow);
    };
    if (status == TileStatus::Correct)
        wear(settings.tileCorrectSprite, settings.markedLetterColor, settings.correctShadowColor);
    else if (status == TileStatus::NearCorrect)
        wear(settings.tileInWordSprite, settings.markedLetterColor, settings.nearCorrectShadowColor);
    else
        wear(settings.tileDefaultSprite, settings.defaultLetterColor, settings.defaultShadowColor);
}

bool VRKLetterTile::Interactable() const { return button->interactable(); }

void VRKLetterTile::setInteractable(bool on) { button->setInteractable(on); }

void VRKLetterTile::SetLetterGhostMode(bool ghost)
{
    letterSprite->setOpacity(ghost ? 0.6f : 1);
    // On an empty tile the shadow is left alone, or leaving ghost mode would switch on a shadow
    // that belongs to no letter.
    if (!_letter.empty()) letterShadowSprite->object().setActive(!ghost);
}

void VRKLetterTile::SetTileVisible(bool visible)
{
    tileSpriteRenderer->setEnabled(visible);
    for (const auto& image : {letterSprite, letterShadowSprite}) image->object().setActive(visible);
}

void VRKLetterTile::SetStars(int numStars)
{
    if (numStars < 1) return HideStars();
    const auto controller = VRKStarController::Instance();
    // The list must hold something, because the index below takes 1 from a size and would wrap
    // around at 0.
    if (!controller || controller->starSprites.empty()) return;
    // One star uses the first picture, and numbers beyond the list use the last. With three
    // pictures, 2 gives index 1 and 5 gives min(5, 3) - 1 = 2.
    starDisplay->setPicture(
        controller->starSprites[std::min(size_t(numStars), controller->starSprites.size()) - 1].get());
    starDisplay->object().setActive(true);
}

void VRKLetterTile::HideStars()
{
    starDisplay->object().setActive(false);
    starDisplay->setPicture(nullptr);
}

void VRKLetterTile::SetBorder(bool visible)
{
    emptySocketSprite->setColor(visible ? Color::white() : letterTileSettings->submittedBorderColor);
}

void VRKLetterTile::SetLetterAlpha(float alpha)
{
    // addLetterTile sets no letterText, as its letters are pictures, hence the check.
    if (letterText) letterText->setAlpha(alpha);
}

void VRKLetterTile::OnClick()
{
    // Further taps do nothing while a tooltip is up, so that bubbles don't pile up on one tile.
    if (currentTooltip) return;
    // The number is the index that InitMessageIndex expects. ActiveInput and Empty give -1, as
    // there is no colour to explain.
    const int message = currentHighlightState == TileStatus::Correct       ? 0
                        : currentHighlightState == TileStatus::NearCorrect ? 1
                        : currentHighlightState == TileStatus::Default     ? 2
                                                                           : -1;
    if (message < 0) return;
    currentTooltip = letterTileTooltip_template(object());
    currentTooltip->InitMessageIndex(message);
}

// ---------------------------------------------------------------------------------------------- animations

void VRKLetterTile::PlayAnimation(TileAnimation animation, bool playImmediately, float delay)
{
    // A delay of 0 means that none was given, so it doesn't wipe out one set by an earlier call
    // that still waits.
    if (delay != 0) animationDelay = delay;
    tileAnimationQueue.push_back(animation);
    if (playImmediately) PlayQueuedTileAnimation();
}

void VRKLetterTile::PlayQueuedTileAnimation()
{
    // The delay is used up even when nothing waits, so it can't leak into a later animation.
    const float delay = std::exchange(animationDelay, 0.f);
    if (tileAnimationQueue.empty()) return;
    // The smallest enum value wins. If WithdrawTileBack (2) and AddTileToCurrentWord (1) both
    // wait, the letter drops in and the withdrawal is forgotten, so the order of the enum matters.
    const TileAnimation next = *std::min_element(tileAnimationQueue.begin(), tileAnimationQueue.end());
    tileAnimationQueue.clear();
    const auto& settings = *letterTileSettings;
    SceneObject& face = tileSpriteRenderer->object();
    // The face has one move at a time. The flag is cleared by hand, in case the stopped move
    // doesn't get to its own ending.
    stopMoves(face);
    isAnimating = false;
    // The socket shows from here on, since the face is about to leave its place and would uncover
    // a gap.
    emptySocketSprite->setEnabled(true);
    if (next == TileAnimation::ForceNoAnimation || next == TileAnimation::None) return;

    SetTileVisible(true);
    isAnimating = true;
    const auto done = [this] { isAnimating = false; };
    // Both withdrawals take a quarter of the usual time, 0.3 * 0.25 = 0.075 seconds, and differ in
    // their way: 12.5 up for an erased letter, 25 down for an accepted guess. The face is put back
    // and hidden only after the move.
    const auto withdraw = [&](Vec3 way) {
        moveTo(face, way, settings.animationDuration * 0.25f)
            .ease(Ease::InQuad)
            .delay(delay)
            .onComplete([this] { ResetAndHideTile(); });
    };
    if (next == TileAnimation::AddTileToCurrentWord) {
        // The face starts 25 above its place at 1.15 times its size and comes to rest at both
        // normal values. Scale and move last equally long, so the end of the move can stand for
        // both.
        face.transform().setScale(settings.animationScale);
        face.transform().setLocalPosition(settings.animationPosition);
        scaleTo(face, 1, settings.animationDuration).ease(settings.scaleEase);
        moveTo(face, {}, settings.animationDuration).ease(settings.moveEase).onComplete(done);
    } else if (next == TileAnimation::WithdrawTileBack) {
        withdraw(settings.animationPosition * 0.5f);
    } else if (next == TileAnimation::WithdrawTileSuccess) {
        withdraw(settings.animationPosition * -1.f);
    } else {
        // The delay is taken off the length, so that bumps with different delays end together
        // after 0.3 seconds: a delay of 0.1 leaves a punch of 0.2. The delay has to stay below
        // 0.3.
        punchScale(face, {0.08f, 0.08f, 0.08f}, 0.3f - delay, 1, 0.5f).delay(delay).onComplete(done);
    }
}

void VRKLetterTile::ResetAndHideTile()
{
    // A given tile falls back to its marked look when the letter typed over it goes. Others vanish
    // and leave the socket.
    if (isGivenTile)
        SetTileStatus(TileStatus::Correct);
    else
        SetTileVisible(false);
    // Undoes the move, or the next letter would show up away from its socket.
    tileSpriteRenderer->transform().setLocalPosition({});
    tileSpriteRenderer->transform().setScale(1);
    isAnimating = false;
}

// ------------------------------------------------------------------------------------------------ template

VRKLetterTile& addLetterTile(SceneObject& parent,
                             const std::shared_ptr<const VRKLetterTileSettings>& settings)
{
    VRKLetterTile* made = nullptr;
    buildTogether([&] {
        SceneObject& root = addArea(parent, "Tile", {middle, {}, {100, 100}});
        auto& socket = root.add<Image>();
        socket.setPicture(skin("tile/guess_socket"));
        auto& button = root.add<PieceButton>();
        // The button changes no looks of its own, as SetTileStatus decides them.
        button.transition = Selectable::Transition::None;
        made = &root.add<VRKLetterTile>();
        made->letterTileSettings = settings;
        made->emptySocketSprite = socket;
        made->button = button;
        made->bgRect = root;
        const auto layer = [](SceneObject& on, const char* name) -> Image& {
            Image& image = addFilling(on, name).add<Image>();
            image.takesInput = false;
            return image;
        };
        Image& face = layer(root, "Face");
        // Matches the Empty status that a new tile starts with.
        face.setEnabled(false);
        face.takesInput = true; // where it covers the socket
        made->tileSpriteRenderer = face;
        // The shadow is added before the letter, so that the letter is drawn over it.
        made->letterShadowSprite = layer(face.object(), "Shadow");
        made->letterShadowSprite->transform().fillParent(0, 4, 0, -4);
        made->letterSprite = layer(face.object(), "Letter");
        Image& light = layer(root, "Highlight");
        light.setPicture(skin("shape/frame"));
        made->highlight = light;
        made->starDisplay = layer(root, "Stars");
        made->starDisplay->transform().fillParent(6, 6, 6, 6);
        made->letterTileTooltip_template = addTooltip;
        // Switches off the letter and shadow pictures, which have nothing to show yet.
        made->setLetter("");
    });
    return *made;
}
