/*
 * Shows the zoo's animals as tiles, and a card with a fact about the one tapped. Refresh compares
 * the player's stars with the tile's threshold and shows either the name or the lock. A tap hands
 * the tile's info to the card, which appears and starts a routine that hides it again. The tile's
 * info and funFact have to be set from outside before they are used.
 */
#include "daily/windows/partners/zoo.h"

#include "app/app.h"
#include "engine/motion/animator.h"
#include "player/player.h"
#include "presentation/kit/buttons.h"
#include "presentation/localization/localization.h"

// The name is put in lower case to fit the picture names: "Sloth" gives
// "zoo/texture_info_page_sloth".
static Picture* pictureOf(const ZooTileInfo& info)
{
    return skin("zoo/texture_info_page_" + toLower(info.name));
}

void LVDailyChallengeFunFact::ShowFunFact(const ZooTileInfo& info)
{
    // Hiding first ends the old countdown and makes the object inactive, so that setActive below
    // enables it anew and onEnable starts a full three seconds, even if the card still shows
    // another animal.
    HideFunFact();
    animalIcon->setPicture(pictureOf(info));
    funFactText->setText(info.funFact);
    object().setActive(true);
    popIn(object());
}

void LVDailyChallengeFunFact::onEnable() { hiding = startRoutine(hideLater()); }

Routine LVDailyChallengeFunFact::hideLater()
{
    co_await seconds(FLYOUT_DURATION);
    object().setActive(false);
}

void LVDailyChallengeFunFact::HideFunFact()
{
    stopRoutine(hiding);
    object().setActive(false);
}

void LVDailyChallengeZooTile::onCreate()
{
    tileBtn->clicked.add(*this, &LVDailyChallengeZooTile::OnTileClicked);
}

void LVDailyChallengeZooTile::Refresh()
{
    // Reaching the number is enough: with requiredStars at 10, a player with 10 stars has the
    // animal and one with 9 sees the lock. The tile reads the stars only here, so a change shows
    // after the next Refresh.
    const bool lives = App::Player()->dcStars >= info.requiredStars;
    animalName->setText(Localization::Localize(toLower(info.name) + "_upper", toUpper(info.name)));
    requiredStars->setText(toText(info.requiredStars));
    animal->setPicture(pictureOf(info));
    // Lock and name share the strip at the bottom of the tile, so just one of them is active.
    lockOverlay->setActive(!lives);
    animalName->object().setActive(lives);
    SetInteractable(lives);
}

void LVDailyChallengeZooTile::SetInteractable(bool interactable) { tileBtn->setInteractable(interactable); }

// ----------------------------------------------------------------------------------------------- the looks

static Tween hop(SceneObject& animal)
{
    return jumpTo(animal, animal.transform().localPosition(), 16, 2, 0.7f);
}

LVDailyChallengeZooTile& addZooTile(SceneObject& row)
{
    SceneObject& object = addPicture(row, "panel/row", {middle, {}, {153, 200}}).object();
    object.setName("Animal");
    auto& tile = object.add<LVDailyChallengeZooTile>();
    auto& button = object.add<Button>();
    // With white, a locked tile keeps its colours instead of being tinted.
    button.colors[size_t(Selectable::State::Disabled)] = Color::white();
    tile.tileBtn = button;
    tile.animal = addPicture(object, "zoo/texture_info_page_sloth", {top, {0, -14}, {130, 130}});
    tile.animal->takesInput = false;
    auto& moves = tile.animal->object().add<Animator>();
    moves.state("Idle");
    moves.state("Hop", {hop, "Idle"});
    moves.trigger("play", "Hop");
    tile.animalName = addWords(object, "", 30, {bottom, {0, 12}, {141, 42}});
    tile.animalName->setWrapping(false);
    tile.animalName->setBestFit(true, 20);
    SceneObject& lock = addArea(object, "Lock", {bottom, {0, 10}, {140, 46}});
    addPicture(lock, "picture/star", {leftEdge, {20, 0}, {44, 44}}).takesInput = false;
    tile.requiredStars = addWords(lock, "", 36, {rightEdge, {-14, 0}, {64, 46}});
    Image& disc = addPicture(lock, "shape/circle", {topRight, {6, 56}, {52, 52}});
    disc.setColor(Color::fromHex("3A2F4D"));
    disc.takesInput = false;
    addIcon(disc.object(), "lock", 32, Color::white());
    tile.lockOverlay = lock;
    return tile;
}

LVDailyChallengeFunFact& addFunFact(SceneObject& window)
{
    SceneObject& card = addPicture(window, "panel/bubble", {middle, {0, -140}, {860, 250}}).object();
    card.setName("Fun Fact");
    auto& fact = card.add<LVDailyChallengeFunFact>();
    fact.animalIcon = addPicture(card, "zoo/texture_info_page_sloth", {leftEdge, {30, 0}, {190, 190}});
    fact.funFactText = addWords(card, "", 42);
    fact.funFactText->transform().fillParent(240, 24, 36, 24);
    card.setActive(false);
    return fact;
}
