#pragma once

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"
#include "games/pet_rescue/board/game_tile.h"

class Canvas;
class Particles;

namespace Oakumbry {

class OKBLetterTile;

// Hovers over a letter, which then has to be in the next word.
class OKBButterfly : public Component {
public:
    Ref<SceneObject> attachedAnchor;

    // Nothing in the game uses this.
    void AttachTo(SceneObject& anchor);

private:
    Routine FloatUp();
    Routine FloatDown();
    void driftTo(Vec2 offset);
};

// A letter that the player taps. A crate or a web keeps it from that until a letter beside it is used; a
// balloon takes away the pet that comes to stand on it.
class OKBLetterTile : public OKBGameTile {
public:
    Ref<Text> myText;
    Ref<Image> backgroundImage;
    Ref<SceneObject> GraphicsObject;
    Ref<Image> crate, spiderWeb, balloon;
    Ref<Particles> particle; // when it is used up
    bool Selected = false;

    void SetLetter(char letter) override;
    void HideTile() override;
    void OnClick();
    bool IsSelectable() const { return !hasCrate && !hasSpiderWeb; }
    void SwapSprite(Picture* sprite, const std::string& font, Color ink);
    void OverrideSort(bool on); // above its neighbours

    bool HasCrate() const { return hasCrate; }
    bool HasSpiderWeb() const { return hasSpiderWeb; }
    bool HasBalloon() const { return hasBalloon; }
    void setHasCrate(bool has) { ToggleCrate(hasCrate = has); }
    void setHasSpiderWeb(bool has) { ToggleSpiderWeb(hasSpiderWeb = has); }
    void setHasBalloon(bool has) { ToggleBalloon(hasBalloon = has); }
    void ToggleCrate(bool state) { toggle(*crate, state, 1); }
    void ToggleSpiderWeb(bool state) { toggle(*spiderWeb, state, 0.5f); }
    void ToggleBalloon(bool state) { toggle(*balloon, state, 0.5f); }

    bool HasButterfly() const { return hasButterfly; }
    Ref<OKBButterfly> DetachButterfly();
    bool HasButterflyUnselected() const { return hasButterfly && !Selected; }
    void SpawnBalloon(SceneObject& petTile) const; // a copy in the same place, which goes with the pet

    // Nothing in the game uses these.
    void AttachButterfly(OKBButterfly& butterfly);
    bool IsSpecialTile() const { return hasButterfly || hasCrate || hasSpiderWeb || hasBalloon; }

private:
    bool hasButterfly = false, hasCrate = false, hasSpiderWeb = false, hasBalloon = false;
    Ref<OKBButterfly> attachedButterfly;
    Ref<Canvas> overrideCanvas;

    static void toggle(Image& overlay, bool state, float alpha);
};

} // namespace Oakumbry
