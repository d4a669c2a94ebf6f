// Puts the scene together, and enters the minigame in the catalogue.
#include "engine/scene/template.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_bubbles/controller.h"
#include "minigames/word_bubbles/screen.h"
#include "presentation/kit/scenery.h"

namespace {

// Used for both the places of the field and the bubbles in them, so the two stay the same size.
constexpr float bubbleSize = 242;

// Builds a bubble of the field or of the chosen row, depending on the type. Both share the same
// parts and differ only in size and in what a tap does.
template <class Bubble> Bubble& addBubble(SceneObject& place, float size)
{
    SceneObject& object = addArea(place, "Bubble", {middle, {}, {size, size}});
    Bubble* bubble = nullptr;
    // The component is added before its button exists, yet its onCreate connects to that button.
    // Component and parts therefore belong in one buildTogether.
    buildTogether([&] {
        bubble = &object.add<Bubble>();
        // Twelve wider than the disc, so the rim shows by 6 on each side: 254 around a bubble of
        // 242.
        Image& rim = addPicture(object, "shape/circle", {middle, {}, {size + 12, size + 12}});
        rim.setAlpha(0.75f);
        rim.takesInput = false;
        bubble->image = addPicture(object, "shape/circle", {middle, {}, {size, size}});
        bubble->button = bubble->image->object().template add<PieceButton>();
        // pointTo disables all but one bubble in the lesson; this sets the colour their buttons
        // take in that state to plain white.
        bubble->button->colors[size_t(Selectable::State::Disabled)] = Color::white();
        addBundlePicture(object, "wordbubbles/shine").transform().fillParent();
        bubble->myLetter =
            addWords(object, "", size * 0.34f, Color::white(), {middle, {}, {size * 0.84f, size * 0.5f}});
        bubble->myLetter->setFont("letter");
        bubble->myLetter->setWrapping(false);
    });
    return *bubble;
}

// Rows of four and three by turns, between which the bubbles find room.
void addField(SceneObject& board, WordBubblesUIController& ui)
{
    SceneObject& field = addArea(board, "Bubbles", {bottom, {}, {1040, 1060}});
    ui.BubbleElementsContent = field;
    // Four rows of 4, 3, 4 and 3 make 14 places. Initialize fills each with one bubble, which caps
    // the pieces a level can show.
    for (int row = 0; row < 4; row++)
        for (int i = 0, count = row % 2 ? 3 : 4; i < count; i++) {
            // Centres each row on the field: four bubbles stand at x -387, -129, 129 and 387,
            // three at -258, 0 and 258, in the gaps between them. The rows lie at y 393, 131, -131
            // and -393.
            const Vec2 at{(float(i) - float(count - 1) / 2) * 258, (1.5f - float(row)) * 262};
            SceneObject& place = addArea(field, "Place", {middle, at, {bubbleSize, bubbleSize}});
            auto& drift = place.add<Drift>();
            drift.sway = {7, 9};
            // Paces run from 0.8 to 1.1 and differ between neighbours in a row, so they don't sway
            // in step.
            drift.pace = 0.8f + 0.1f * float((row + i) % 4);
            ui.BubbleElementsPos.push_back(place);
        }
    ui.bubbleTemplate = [](SceneObject& place) -> WordBubblesBubble& {
        return addBubble<WordBubblesBubble>(place, bubbleSize);
    };
}

// The number of slots made here is also the longest row of pieces a player can choose, since
// ChooseWordElement compares the queue with it.
void addChosenRow(SceneObject& board, WordBubblesUIController& ui)
{
    SceneObject& row = addTray(board, {top, {}, {860, 220}}).object();
    row.setName("Chosen");
    ui.ChosenWordContent = row;
    for (int i = 0; i < 4; i++) {
        SceneObject& place = addArea(row, "Slot", {middle, {(float(i) - 1.5f) * 196, 0}, {172, 172}});
        // The socket belongs to the place and not to the slot, so it stays visible while the slot
        // is hidden.
        Image& socket = addPicture(place, "shape/circle", {middle, {}, {160, 160}});
        socket.setColor(Color::white().withAlpha(0.14f));
        socket.takesInput = false;
        auto& slot = addBubble<WordBubblesBubbleSelect>(place, 172);
        // Slots start hidden; UpdateChosenBubblesUI shows as many as there are chosen pieces.
        slot.object().setActive(false);
        ui.chosenBubbleElements.push_back(slot);
    }
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("WordBubbles");
    SceneObject& play = screen.play;
    auto& ui = screen.canvas.add<WordBubblesUIController>();
    ui.container = play;
    ui.ElementColors = {Color::fromHex("#c2356e"), Color::fromHex("#2f6fd0"), Color::fromHex("#2a8552"),
                        Color::fromHex("#b4560f"), Color::fromHex("#7a45c9"), Color::fromHex("#0f7f8c")};
    ui.levelTitle = addTheme(play);
    SceneObject& lives = addLivesRow(play);
    for (int i = 0; i < 2; i++) {
        const Place place{middle, {}, Vec2{heartSize, heartSize} * 1.12f};
        Image& life = addBundlePicture(lives, "wordbubbles/life", place);
        // The same red that UpdateLives gives a life that is left. The shine is a picture of its
        // own, so greying the life doesn't recolour it.
        life.setColor({1, 0, 0});
        addBundlePicture(life.object(), "wordbubbles/life_shine", place);
        ui.Lives.push_back(life);
    }
    ui.TimerSlider = addTimeBar(play);
    SceneObject& board =
        *addFittedBoard(play, "Board", {20, belowTime, 20, aboveFoot - 20}, {1040, 1300}, 1.1f).board;
    addChosenRow(board, ui);
    addField(board, ui);
    ui.checkMark = addResultMark(play, true).object();
    ui.task = addTask(play, {"minigame_join_pieces", "Tap the pieces of each word in order"});
    ui.hand = addTappingHand(play).object();
    // Added last, when the screen's references are all filled in.
    screen.canvas.add<WordBubblesController>();
}

const MinigameEntry entry{{.id = "WordBubbles",
                           .name = "Word Bubbles",
                           .scene = "WordBubbles",
                           .sprite = "WordBubbles",
                           .unlockLevel = 5,
                           .dlcPack = "wordbubbles",
                           .deeplinkIndex = 9},
                          build};

} // namespace
