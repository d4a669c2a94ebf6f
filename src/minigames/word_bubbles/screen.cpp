#include "minigames/word_bubbles/screen.h"

#include "engine/base/random.h"
#include "engine/drive/driver.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_bubbles/controller.h"
#include "presentation/kit/scenery.h"

#include <algorithm>

static Ref<WordBubblesController> game() { return WordBubblesController::Instance(); }

// -------------------------------------------------------------------------------------------------- bubble

void WordBubblesBubble::onCreate() { button->clicked.add(*this, &WordBubblesBubble::OnClick); }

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

void WordBubblesBubbleSelect::OnClick()
{
    if (!game()->IsGameOver) WordBubblesUIController::Instance()->TurnBackWordElement(*this);
}

// --------------------------------------------------------------------------------------------------- level

void WordBubblesUIController::Initialize()
{
    if (std::exchange(initialized, true)) return;
    for (const auto& place : BubbleElementsPos) BubbleElements.push_back(bubbleTemplate(*place));
}

void WordBubblesUIController::ResetUI()
{
    const auto reset = [](WordBubblesBubble& bubble) {
        bubble.object().setActive(false);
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
    sharedRandom().shuffle(free);
    for (size_t i = 0; i < std::min(free.size(), level.Elements.size()); i++) {
        free[i]->Setup(level.Elements[i], sharedRandom().pick(ElementColors), int(i));
        free[i]->object().setActive(true);
        popIn(free[i]->object(), 0.03f * float(i));
    }
    levelTitle->setText(level.Category);
    ToggleUI(true);
}

void WordBubblesUIController::LevelComplete(bool victory)
{
    BubbleElementsContent->setActive(false);
    ChosenWordContent->setActive(false);
    hand->setActive(false);
    checkMark->setActive(victory);
    if (victory) popIn(*checkMark);
}

void WordBubblesUIController::UpdateLives(int count)
{
    for (size_t i = 0; i < Lives.size(); i++)
        Lives[i]->setColor(int(i) < count ? Color{1, 0, 0} : Color{0.5f, 0.5f, 0.5f});
}

void WordBubblesUIController::SetTimerSlider(float value) { TimerSlider->setValue(value); }

// ------------------------------------------------------------------------------------------------- choices

void WordBubblesUIController::ChooseWordElement(WordBubblesBubble& bubble)
{
    if (chosenBubbleQueue.size() >= chosenBubbleElements.size()) {
        for (const auto& chosen : chosenBubbleQueue) chosen->object().setActive(true);
        chosenBubbleQueue.clear();
    }
    chosenBubbleQueue.push_back(bubble);
    bubble.object().setActive(false);
    ValidWord();
    game()->CheckTotural();
    UpdateChosenBubblesUI();
}

void WordBubblesUIController::TurnBackWordElement(WordBubblesBubbleSelect& slot)
{
    const auto chosen = std::find_if(chosenBubbleQueue.begin(), chosenBubbleQueue.end(),
                                     [&](const auto& bubble) { return bubble->Index == slot.Index; });
    if (chosen == chosenBubbleQueue.end()) return;
    (*chosen)->object().setActive(true);
    chosenBubbleQueue.erase(chosen);
    ValidWord();
    UpdateChosenBubblesUI();
}

bool WordBubblesUIController::ValidWord()
{
    std::string word;
    for (const auto& bubble : chosenBubbleQueue) word += bubble->Text;
    if (!game()->SubmitWords(word)) return false;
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
    for (const auto& slot : chosenBubbleElements) slot->button->setInteractable(false);
    co_await endOfFrame();
    for (const auto& bubble : BubbleElements) {
        if (!bubble->object().active()) continue;
        const bool wanted = bubble->Index == index;
        bubble->button->setInteractable(wanted);
        if (wanted) pointAt(*hand, bubble->object(), {0.26f, -0.26f});
    }
}

// --------------------------------------------------------------------------------------------------- scene

namespace {
constexpr float bubbleSize = 242;

// Taps the pieces of a word that is still missing, after taking back what was begun otherwise.
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const auto screen = WordBubblesUIController::Instance();
        if (game()->IsGameOver || game()->IsLevelFinish || !screen->container->active()) return {};
        std::vector<WordBubblesBubble*> shown;
        for (const auto& bubble : screen->BubbleElements)
            if (bubble->object().active() && bubble->button->interactable()) shown.push_back(bubble.get());
        if (game()->toturalLevel) {
            if (shown.size() != 1) return {};
            return {"tap " + pointOn(shown[0]->object())};
        }
        std::string begun;
        for (const auto& bubble : screen->chosenBubbleQueue) begun += bubble->Text;
        for (const std::string& word : game()->CurrentLevel.RequiredWords) {
            std::vector<std::string> taps;
            if (word.starts_with(begun) && spell(word.substr(begun.size()), shown, taps)) return taps;
        }
        if (begun.empty()) return {};
        return {"tap " + pointOn(screen->chosenBubbleElements[0]->object())};
    }

    static bool spell(const std::string& rest, std::vector<WordBubblesBubble*> shown,
                      std::vector<std::string>& taps)
    {
        if (rest.empty()) return true;
        for (auto* bubble : shown) {
            if (!rest.starts_with(bubble->Text)) continue;
            std::vector<WordBubblesBubble*> others = shown;
            std::erase(others, bubble);
            taps.push_back("tap " + pointOn(bubble->object()));
            if (spell(rest.substr(bubble->Text.size()), others, taps)) return true;
            taps.pop_back();
        }
        return false;
    }
};

template <class Bubble> Bubble& addBubble(SceneObject& place, float size)
{
    SceneObject& object = addArea(place, "Bubble", {middle, {}, {size, size}});
    Bubble* bubble = nullptr;
    buildTogether([&] {
        bubble = &object.add<Bubble>();
        Image& rim = addPicture(object, "shape/circle", {middle, {}, {size + 12, size + 12}});
        rim.setAlpha(0.75f);
        rim.takesInput = false;
        bubble->image = addPicture(object, "shape/circle", {middle, {}, {size, size}});
        bubble->button = bubble->image->object().template add<Button>();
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
    for (int row = 0; row < 4; row++)
        for (int i = 0, count = row % 2 ? 3 : 4; i < count; i++) {
            const Vec2 at{(float(i) - float(count - 1) / 2) * 258, (1.5f - float(row)) * 262};
            SceneObject& place = addArea(field, "Place", {middle, at, {bubbleSize, bubbleSize}});
            auto& drift = place.add<Drift>();
            drift.sway = {7, 9};
            drift.pace = 0.8f + 0.1f * float((row + i) % 4);
            ui.BubbleElementsPos.push_back(place);
        }
    ui.bubbleTemplate = [](SceneObject& place) -> WordBubblesBubble& {
        return addBubble<WordBubblesBubble>(place, bubbleSize);
    };
}

void addChosenRow(SceneObject& board, WordBubblesUIController& ui)
{
    SceneObject& row = addTray(board, {top, {}, {860, 220}}).object();
    row.setName("Chosen");
    ui.ChosenWordContent = row;
    for (int i = 0; i < 4; i++) {
        SceneObject& place = addArea(row, "Slot", {middle, {(float(i) - 1.5f) * 196, 0}, {172, 172}});
        Image& socket = addPicture(place, "shape/circle", {middle, {}, {160, 160}});
        socket.setColor(Color::white().withAlpha(0.14f));
        socket.takesInput = false;
        auto& slot = addBubble<WordBubblesBubbleSelect>(place, 172);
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
    screen.canvas.add<WordBubblesController>();
    screen.canvas.add<Moves>();
}

const MinigameEntry entry{{.id = "WordBubbles",
                           .name = "Word Bubbles",
                           .scene = "WordBubbles",
                           .sprite = "WordBubbles",
                           .unlockLevel = 5,
                           .dlcPack = "wordbubbles",
                           .deeplinkIndex = 9},
                          build};
}
