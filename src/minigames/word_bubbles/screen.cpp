/*
 * Runs the field of bubbles and the row of chosen pieces. A tap on a bubble hides it and appends
 * it to a queue; the joined text of the queue goes to the game controller, and the slots are
 * redrawn from the queue. The queue is the one record of what is chosen, and the slots only mirror
 * it. Bubbles are created once and reused by each level, so a level starts by resetting them.
 */
#include "minigames/word_bubbles/screen.h"

#include "engine/base/random.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_bubbles/controller.h"

#include <algorithm>

static Ref<WordBubblesController> game() { return WordBubblesController::Instance(); }

// -------------------------------------------------------------------------------------------------- bubble

void WordBubblesBubble::onCreate() { button->clicked.add(*this, &WordBubblesBubble::OnClick); }

// Index is the piece's position in the level's Elements and ties a slot to the bubble it shows.
// Passing -1 keeps the index already set.
void WordBubblesBubble::Setup(const std::string& text, const Color& tint, int index)
{
    image->setColor(tint);
    color = tint;
    if (myLetter) {
        myLetter->setText(text);
        Text = text;
    }
    if (index != -1) Index = index;
}

void WordBubblesBubble::OnClick()
{
    if (!game()->IsGameOver) WordBubblesUIController::Instance()->ChooseWordElement(*this);
}

// The base class connects a pointer to its virtual OnClick, which calls this override for slots;
// no second connection is needed.
void WordBubblesBubbleSelect::OnClick()
{
    if (!game()->IsGameOver) WordBubblesUIController::Instance()->TurnBackWordElement(*this);
}

// --------------------------------------------------------------------------------------------------- level

void WordBubblesUIController::Initialize()
{
    // Called both when the singleton is set up and at each level start. A second pass would put
    // another bubble on each place.
    if (std::exchange(initialized, true)) return;
    for (const auto& place : BubbleElementsPos) BubbleElements.push_back(bubbleTemplate(*place));
}

void WordBubblesUIController::ResetUI()
{
    const auto reset = [](WordBubblesBubble& bubble) {
        bubble.object().setActive(false);
        // Undoes the locks that pointTo leaves on bubbles and slots after a lesson.
        bubble.button->setInteractable(true);
    };
    for (const auto& bubble : BubbleElements) reset(*bubble);
    for (const auto& slot : chosenBubbleElements) reset(*slot);
    checkMark->setActive(false);
    BubbleElementsContent->setActive(true);
    ChosenWordContent->setActive(true);
    chosenBubbleQueue.clear();
    SetTimerSlider(0);
}

void WordBubblesUIController::StartLevel(const WordBubblesLevel& level)
{
    Initialize();
    ResetUI();
    for (const auto& part : {hand, task}) part->setActive(game()->toturalLevel);
    std::vector<Ref<WordBubblesBubble>> free = BubbleElements;
    // Shuffles a copy of the references, so pieces land on random places while BubbleElements
    // keeps the order of the places.
    sharedRandom().shuffle(free);
    // Pieces beyond the number of places aren't shown, and bubbles beyond the number of pieces
    // stay hidden from ResetUI.
    for (size_t i = 0; i < std::min(free.size(), level.Elements.size()); i++) {
        free[i]->Setup(level.Elements[i], sharedRandom().pick(ElementColors), int(i));
        free[i]->object().setActive(true);
        popIn(free[i]->object(), 0.03f * float(i));
    }
    levelTitle->setText(level.Category);
    ToggleUI(true);
}

// Serves a win and a loss alike; only a win shows the mark. ResetUI brings the field and the row
// back for the next level.
void WordBubblesUIController::LevelComplete(bool victory)
{
    BubbleElementsContent->setActive(false);
    ChosenWordContent->setActive(false);
    hand->setActive(false);
    checkMark->setActive(victory);
    if (victory) popIn(*checkMark);
}

// Lives count from the left end of the list: with 1 of 2 left, the first is red and the second
// grey.
void WordBubblesUIController::UpdateLives(int count)
{
    for (size_t i = 0; i < Lives.size(); i++)
        Lives[i]->setColor(int(i) < count ? Color{1, 0, 0} : Color{0.5f, 0.5f, 0.5f});
}

void WordBubblesUIController::SetTimerSlider(float value) { TimerSlider->setValue(value); }

// ------------------------------------------------------------------------------------------------- choices

void WordBubblesUIController::ChooseWordElement(WordBubblesBubble& bubble)
{
    // With all four slots full, the next tap sends those pieces back to the field and starts a new
    // row with the tapped one.
    if (chosenBubbleQueue.size() >= chosenBubbleElements.size()) {
        for (const auto& chosen : chosenBubbleQueue) chosen->object().setActive(true);
        chosenBubbleQueue.clear();
    }
    chosenBubbleQueue.push_back(bubble);
    bubble.object().setActive(false);
    // Must follow the push, so that the new piece counts. If the word is accepted the queue is
    // already empty here, and the redraw below hides the slots.
    ValidWord();
    game()->CheckTotural();
    UpdateChosenBubblesUI();
}

void WordBubblesUIController::TurnBackWordElement(WordBubblesBubbleSelect& slot)
{
    // The slot holds only a copy of the text and colour, so the real bubble is looked up by Index.
    const auto chosen = std::find_if(chosenBubbleQueue.begin(), chosenBubbleQueue.end(),
                                     [&](const auto& bubble) { return bubble->Index == slot.Index; });
    if (chosen == chosenBubbleQueue.end()) return;
    (*chosen)->object().setActive(true);
    chosenBubbleQueue.erase(chosen);
    // Taking a piece out closes the gap and can itself complete a word: BL, GR, EEN without BL
    // reads GREEN.
    ValidWord();
    UpdateChosenBubblesUI();
}

bool WordBubblesUIController::ValidWord()
{
    std::string word;
    for (const auto& bubble : chosenBubbleQueue) word += bubble->Text;
    if (!game()->SubmitWords(word)) return false;
    // The bubbles of an accepted word are dropped without being shown again, so they stay off the
    // field. A refused word leaves the queue untouched.
    chosenBubbleQueue.clear();
    UpdateChosenBubblesUI();
    return true;
}

void WordBubblesUIController::UpdateChosenBubblesUI()
{
    for (size_t i = 0; i < chosenBubbleElements.size(); i++) {
        const bool filled = i < chosenBubbleQueue.size();
        chosenBubbleElements[i]->object().setActive(filled);
        if (!filled) continue;
        const WordBubblesBubble& bubble = *chosenBubbleQueue[i];
        chosenBubbleElements[i]->Setup(bubble.Text, bubble.color, bubble.Index);
    }
}

// In the lesson only the bubble under the hand can be tapped.
Routine WordBubblesUIController::pointTo(int index)
{
    // Chosen pieces can't be taken back while the hand leads the way.
    for (const auto& slot : chosenBubbleElements) slot->button->setInteractable(false);
    co_await endOfFrame();
    for (const auto& bubble : BubbleElements) {
        // Bubbles already chosen are skipped. If no visible bubble has the index, all visible ones
        // are locked and the hand isn't moved.
        if (!bubble->object().active()) continue;
        const bool wanted = bubble->Index == index;
        bubble->button->setInteractable(wanted);
        if (wanted) pointAt(*hand, bubble->object(), {0.26f, -0.26f});
    }
}
