/*
 * Makes the basic pieces of a screen, larger ones from smaller ones. addArea places an object,
 * addPicture and addWords give it an image or text, and plates, bubbles, badges, bars, coins and
 * tiles combine these. Pictures come through skin and default ink through palette, so a piece is
 * dressed by what is worn when it is made. Many decorative parts give up input, so that touches
 * are left to what lies around them.
 */
#include "presentation/kit/pieces.h"

#include "engine/motion/tween.h"
#include "engine/ui/layout.h"
#include "presentation/localization/localization.h"
#include "presentation/localization/localized_labels.h"

#include <fmt/format.h>

// With a key, the label also gets a component that remembers it for a change of language. Plain
// text removes such a component, or a later change would overwrite the text with the old caption.
void Words::putOn(Text& label) const
{
    label.setText(key.empty() ? text : Localization::Localize(key, text));
    if (!key.empty())
        label.object().getOrAdd<UGUILocalizeText>().key = key;
    else if (auto* earlier = label.object().get<UGUILocalizeText>())
        earlier->destroy();
}

SceneObject& addArea(SceneObject& parent, const std::string& name, Place place)
{
    SceneObject& area = parent.add(name);
    area.transform().place(place.anchor, place.position, place.size);
    return area;
}

SceneObject& addFilling(SceneObject& parent, const std::string& name)
{
    SceneObject& area = parent.add(name);
    area.transform().fillParent();
    return area;
}

Image& addPicture(SceneObject& parent, const std::string& name, Place place)
{
    Picture* picture = skin(name);
    // A picture that isn't found leaves the size at zero.
    if (place.size == Vec2{} && picture) place.size = picture->size();
    // The object is named after the last part of the path: "panel/card" gives "card". Without a
    // slash rfind returns npos, and npos + 1 wraps to 0, so "badge" stays whole.
    Image& image = addArea(parent, name.substr(name.rfind('/') + 1), place).add<Image>();
    image.setPicture(picture);
    return image;
}

Image& addIcon(SceneObject& parent, const std::string& icon, float size, Color color, Vec2 position)
{
    Image& image = addPicture(parent, "icon/" + icon, {middle, position, {size, size}});
    image.setColor(color);
    image.takesInput = false;
    return image;
}

Text& addWords(SceneObject& parent, const Words& words, float height, Color color, Place place)
{
    if (place.size == Vec2{}) place.size = {parent.transform().size().x, height * 1.4f};
    Text& text = addArea(parent, "Words", place).add<Text>();
    text.setFontSize(height);
    text.setColor(color);
    text.setBestFit(true);
    words.putOn(text);
    text.takesInput = false;
    return text;
}

Text& addPlate(SceneObject& parent, const Words& words, float height, Place place)
{
    Image& plate = addPicture(parent, "panel/plate", place);
    plate.takesInput = false;
    Text& text = addWords(plate.object(), words, height, Color::white());
    text.transform().fillParent(28, 4, 28, 4);
    return text;
}

Text& addBubble(SceneObject& parent, const Words& words, Place place)
{
    if (place.size == Vec2{}) place.size = {420, 130};
    Image& bubble = addPicture(parent, "panel/bubble", place);
    bubble.transform().setPivot(bottom);
    // The bubble is lifted by the 24 that its tip hangs down, so the lower end of the tip meets
    // the given position.
    bubble.transform().setAnchoredPosition(place.position + Vec2{0, 24});
    addPicture(bubble.object(), "panel/bubble_tip", {bottom, {0, -24}, {}}).takesInput = false;
    Text& text = addWords(bubble.object(), words, 42);
    text.transform().fillParent(32, 16, 32, 16);
    return text;
}

// Zero and negative counts hide the whole badge; 99 is shown as it is, and 100 becomes "99+".
void Badge::setNumber(int count)
{
    object().setActive(count > 0);
    number->setText(count > 99 ? "99+" : fmt::format("{}", count));
}

Badge& addBadge(SceneObject& parent, int count)
{
    Image& disc = addPicture(parent, "badge", {topRight, {14, 14}});
    disc.takesInput = false;
    // Keeps the badge on its corner when the parent has a layout that arranges its children.
    disc.object().add<LayoutEntry>().ignored = true;
    Badge& badge = disc.object().add<Badge>();
    // Must be set before setNumber, which writes to it.
    badge.number = addWords(disc.object(), "", 32, Color::white());
    badge.number->transform().fillParent(4, 4, 4, 4);
    badge.setNumber(count);
    return badge;
}

void ProgressBar::setValue(float share)
{
    shown = std::clamp(share, 0.f, 1.f);
    const Vec2 room = transform().size();
    fill->object().setActive(shown > 0);
    fill->transform().setSizeDelta(
        {std::max(room.y, room.x * shown), 0}); // never narrower than its round ends
}

// Starts from the share now shown and goes through setValue at each step, so clamping and the
// least width hold on the way too.
void ProgressBar::slideTo(float share, float seconds)
{
    tweenFloat(
        *this, [this] { return shown; }, [this](float now) { setValue(now); }, share, seconds)
        .ease(Ease::InOutCubic);
}

// The fill's width is a fixed number, not a share of the track, so it has to be worked out again
// when the track changes size.
void ProgressBar::onRectChanged() { setValue(shown); }

ProgressBar& addProgressBar(SceneObject& parent, Place place)
{
    if (place.size == Vec2{}) place.size = {640, 54};
    Image& track = addPicture(parent, "progress/track", place);
    Image& fill = addPicture(track.object(), "progress/fill");
    // The fill is tied to the track's left edge and full height, so setValue changes nothing but
    // its width and it grows to the right.
    fill.transform().setAnchors({0, 0}, {0, 1});
    fill.transform().setPivot({0, 0.5f});
    fill.transform().setOffsets({0, 0}, {0, 0});
    ProgressBar& bar = track.object().add<ProgressBar>();
    bar.fill = fill;
    bar.setValue(0);
    return bar;
}

Text& addCoinLabel(SceneObject& parent, const std::string& amount, Place place)
{
    if (place.size == Vec2{}) place.size = {232, 88};
    Text& text = addPlate(parent, amount, 44, place);
    // Replaces the even margins of addPlate: the coin ends at 6 + 76 = 82, and the amount begins
    // at 88.
    text.transform().fillParent(88, 4, 24, 4);
    text.setWrapping(false);
    text.setBestFit(true, 20);
    // addPlate returns the text, whose parent is the plate itself.
    SceneObject& plate = *text.object().parent();
    plate.setName("CoinLabel");
    Image& coin = addPicture(plate, "coin", {leftEdge, {6, 0}, {76, 76}});
    coin.takesInput = false;
    coin.object().setName("coinFlyToPoint");
    return text;
}

// Changes picture and letter colour together, so that the letter stays legible on the accent of a
// selected tile.
void TileLook::wear(const std::string& look)
{
    face->setPicture(skin("tile/" + look));
    letter->setColor(look == "selected" ? palette().on : palette().ink);
}

TileLook addLetterTile(SceneObject& parent, const std::string& letter, float size, Vec2 position,
                       const std::string& look)
{
    TileLook tile;
    tile.face = addPicture(parent, "tile/" + look, {middle, position, {size, size}});
    tile.letter = addWords(tile.face->object(), letter, size * 0.62f);
    tile.letter->setFont("letter");
    tile.letter->transform().fillParent();
    // The face already has its picture; this gives the letter the colour that goes with the look.
    tile.wear(look);
    return tile;
}

// The object shrinks to 0.6 at once and waits at that size through the delay. It ends at a scale
// of 1, whatever it had before.
void popIn(SceneObject& object, float delay)
{
    object.transform().setScale(0.6f);
    scaleTo(object, 1, 0.35f).ease(Ease::OutBack).delay(delay);
}
