// The kit in the gallery: each page shows pieces as a screen would put them together.
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "presentation/kit/card.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/scenery.h"

#include <fmt/format.h>

namespace {
void lobby(SceneObject& root)
{
    root.transform().fillParent();
    addScenery(root);
    addRoundButton(root, "settings", {topLeft, {42, -50}, {}});
    addCoinLabel(root, "1,240");
    const std::string name = "LORVANE";
    // i - 3 centres the seven letters: x runs from -420 to 420 in steps of 140, and the odd ones
    // hang 20 lower, at 470. Index 3, the V in the middle, is the selected one. A name of another
    // length needs another middle.
    for (size_t i = 0; i < name.size(); i++)
        addLetterTile(root, name.substr(i, 1), 126, {(float(i) - 3) * 140, i % 2 ? 470.f : 490.f},
                      i == 3 ? "selected" : "letter");
    KitButton& play = addButton(root, "Play", ButtonKind::Primary, {middle, {0, -235}, {580, 172}});
    play.label->setFontSize(84);
    addPlate(root, "Level 24", 46, {middle, {0, -400}, {320, 80}});
    addTabButton(root, "calendar", "Daily", {bottom, {-310, 160}, {}});
    addTabButton(root, "goals", "Goals", {bottom, {0, 160}, {}});
    addBadge(addTabButton(root, "shield", "Clubs", {bottom, {310, 160}, {}}).object(), 1);
}

void levelClear(SceneObject& root)
{
    root.transform().fillParent();
    addScenery(root);
    // Created between scenery and card, so that it darkens the scenery and leaves the card bright;
    // alpha 0.6 lets 40% of what lies behind through.
    addFilling(root, "Dark").add<Image>().setColor({0.08f, 0.04f, 0.16f, 0.6f});
    Card card = addCard(root, "LEVEL CLEAR");
    addWords(card, "Chapter 2", 60);
    // The bar and the text below it are set separately, so 0.35 and 35% have to be changed
    // together.
    addProgressBar(card).setValue(0.35f);
    addWords(card, "35%", 44);
    KitButton& video = addButton(card, "Watch for 25", ButtonKind::Secondary);
    video.setIcon("video");
    video.setSign("coin");
    addButton(card, "Continue");
    addConfetti(root);
}

void settings(SceneObject& root)
{
    root.transform().fillParent();
    addScenery(root);
    addFilling(root, "Dark").add<Image>().setColor({0.08f, 0.04f, 0.16f, 0.6f});
    Card card = addCard(root, "SETTINGS");
    addSwitchRow(card, "Music", true);
    addGap(card, 4, true);
    addSwitchRow(card, "Sounds", true);
    addGap(card, 4, true);
    addSwitchRow(card, "Notifications", false);
    addGap(card, 4, true);
    // Two buttons of 340 make 680; a space of 28 between them brings the pair to the 708 of the
    // buttons below.
    SceneObject& pair = addRow(card, 116);
    addButton(pair, "English", ButtonKind::Secondary, {middle, {}, {340, 116}});
    addButton(pair, "Help", ButtonKind::Secondary, {middle, {}, {340, 116}});
    addButton(card, "How to play", ButtonKind::Secondary, {middle, {}, {708, 116}});
    addButton(card, "Home", ButtonKind::Primary, {middle, {}, {708, 136}});
}

void message(SceneObject& root)
{
    root.transform().fillParent();
    addScenery(root);
    addMessageCard(root, "Leave?", "Your words are kept. You can go on with this level at any time.",
                   {"Stay", "Leave"});
}

void buttons(SceneObject& root)
{
    root.transform().fillParent();
    addScenery(root);
    Card card = addCard(root, "Buttons", 940);
    addButton(card, "Primary");
    addButton(card, "Secondary", ButtonKind::Secondary);
    addButton(card, "Delete", ButtonKind::Danger).setIcon("trash");
    addButton(card, "Accept", ButtonKind::Good).setIcon("check");
    addButton(card, "Not now").setInteractable(false);
    SceneObject& row = addRow(card, 120);
    for (const char* icon : {"home", "shuffle", "hint"}) addRoundButton(row, icon);
    addRoundButton(row, "hint_picker", {}, true);
    addRoundButton(row, "lock").setInteractable(false);
    addTextField(card, "Name of your club");
    addBubble(root, "Tap here for a hint", {bottom, {0, 60}, {}});
}

void list(SceneObject& root)
{
    root.transform().fillParent();
    addScenery(root);
    Card card = addCard(root, "Words");
    addParagraph(card, "What is added to a list scrolls when there is more than fits.");
    SceneObject& rows = addList(card, {middle, {}, {0, 900}});
    // The pictures alone need 20 * 72 = 1440 of height against the 900 of the list, so the rows
    // overflow and have to scroll.
    for (int i = 1; i <= 20; i++) {
        SceneObject& row = addListRow(rows);
        addWords(row, fmt::format("Entry {}", i), 46);
        addPicture(row, i % 3 ? "picture/star" : "picture/star_empty", {rightEdge, {-28, 0}, {72, 72}});
    }
}

void tiles(SceneObject& root)
{
    root.transform().fillParent();
    addScenery(root);
    int y = 0;
    // One row for each look, from 600 down in steps of 160, so the sixth lies at -200.
    for (const char* look : {"letter", "selected", "found", "wrong", "white", "empty"}) {
        // Rows start four letters apart: A to F, then E to J, up to Q to V in the fifth; the last
        // stays blank. A seventh look would start at Y and run past Z. The look is made a string
        // for the comparison because == on two char pointers compares addresses.
        for (int i = 0; i < 6; i++)
            addLetterTile(root, std::string(look) == "empty" ? "" : std::string(1, char('A' + y * 4 + i)),
                          130, {(float(i) - 2.5f) * 150, 600.f - float(y) * 160}, look);
        y++;
    }
    addPicture(root, "wheel/disc", {bottom, {0, 30}, {560, 560}});
}

// A new page needs its path and its build function here; unlike the effect pages, these pass no
// third function.
const Template samples[] = {
    {"kit/Lobby", lobby},     {"kit/LevelClear", levelClear}, {"kit/Settings", settings},
    {"kit/Message", message}, {"kit/Buttons", buttons},       {"kit/List", list},
    {"kit/Tiles", tiles},
};
}
