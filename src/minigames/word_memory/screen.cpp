#include "minigames/word_memory/screen.h"

#include "core/util/plugin_extension.h"
#include "engine/base/values/format.h"
#include "engine/drive/driver.h"
#include "engine/motion/tween.h"
#include "engine/ui/layout.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/word_memory/manager.h"

#include <algorithm>

static constexpr Vec2 cardSize{236, 264};
static constexpr float cardGap = 24;

static Ref<WordMemoryManager> game() { return WordMemoryManager::Instance(); }

// ---------------------------------------------------------------------------------------------------- card

void CardItem::Init(int place, const std::string& word)
{
    index = place;
    label->setText(word);
    faceUp = false;
    show(false);
}

void CardItem::show(bool up)
{
    back->setActive(!up);
    face->setActive(up);
}

// It narrows to its edge and shows the other side as it widens again.
void CardItem::turn(bool up)
{
    if (faceUp == up) return;
    faceUp = up;
    stopTweens(*content);
    Sequence(*content)
        .append(scaleXTo(*content, 0, 0.1f).ease(Ease::InQuad))
        .then([this] { show(faceUp); })
        .append(scaleXTo(*content, 1, 0.14f).ease(Ease::OutBack));
}

void CardItem::FaceDown() { turn(false); }
void CardItem::FaceUp() { turn(true); }

void CardItem::Hide()
{
    stopTweens(*content);
    scaleTo(*content, 0, 0.25f).ease(Ease::InBack).onComplete([this] { content->setActive(false); });
}

void CardItem::OnButtonClick()
{
    if (faceUp || !game()->CanPlay()) return;
    playMinigameSound("PlaceLetter");
    FaceUp();
    game()->FaceUpCard(index);
}

// --------------------------------------------------------------------------------------------------- board

const std::map<int, std::vector<int>> WordMemoryUIController::layout{
    {3, {3, 3}},       {4, {2, 3, 3}},    {5, {2, 3, 3, 2}},    {6, {3, 3, 3, 3}},
    {7, {3, 4, 4, 3}}, {8, {4, 4, 4, 4}}, {9, {3, 4, 4, 4, 3}}, {10, {4, 4, 4, 4, 4}},
};

void WordMemoryUIController::LoadLevel(int, int lives, int pairs, const std::vector<std::string>& words)
{
    stopAllRoutines();
    SetLives(lives, lives);
    MethodExtensionForComponentTransform::DestroyChildren(*cardHolder);
    cards.clear();
    const auto rows = layout.find(pairs);
    if (rows == layout.end()) return;
    // Few cards are large ones.
    const float columns = float(*std::max_element(rows->second.begin(), rows->second.end()));
    fitted->setBoardSize(
        {columns * (cardSize.x + cardGap), float(rows->second.size()) * (cardSize.y + cardGap)});
    task->setActive(minigameLevel() == 0);
    for (int size : rows->second) {
        SceneObject& row = cardRowPrefab(*cardHolder);
        for (int i = 0; i < size; i++) {
            CardItem& card = cardItemPrefab(row);
            card.Init(int(cards.size()), words[cards.size()]);
            popIn(card.object(), 0.03f * float(cards.size()));
            cards.push_back(card);
        }
    }
    startRoutine(FaceUpOnStart());
}

void WordMemoryUIController::SetLives(int lives, int maxLives)
{
    livesText->setText(formatText("{0} / {1}", lives, maxLives));
}

void WordMemoryUIController::FaceUpAll()
{
    for (const auto& card : cards) card->FaceUp();
}

void WordMemoryUIController::FaceDownAll()
{
    for (const auto& card : cards) card->FaceDown();
}

Routine WordMemoryUIController::FaceUpOnStart()
{
    co_await secondsInSight(1);
    FaceUpAll();
    co_await secondsInSight(2);
    FaceDownAll();
    game()->setLocked(false);
}

Routine WordMemoryUIController::DelayHidePair(int card1, int card2)
{
    co_await seconds(1);
    for (int card : {card1, card2}) cards[size_t(card)]->Hide();
    game()->setLocked(false);
}

Routine WordMemoryUIController::DelayFaceDownPair(int card1, int card2)
{
    co_await seconds(1);
    for (int card : {card1, card2}) cards[size_t(card)]->FaceDown();
    game()->setLocked(false);
}

// --------------------------------------------------------------------------------------------------- scene

namespace {
// Turns two cards that are alike.
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        const auto rules = game();
        if (!rules->CanPlay()) return {};
        const auto& cards = rules->uiController->cards;
        const auto tap = [&](size_t card) { return "tap " + pointOn(cards[card]->object()); };
        for (size_t i = 0; i < cards.size(); i++)
            for (size_t j = 0; j < cards.size(); j++) {
                if (i == j || rules->levelWords[i] != rules->levelWords[j] || cards[j]->faceUp) continue;
                if (rules->card1 == int(i)) return {tap(j)};
                if (rules->card1 < 0 && !cards[i]->faceUp) return {tap(i), tap(j)};
            }
        return {};
    }
};

CardItem& addCard(SceneObject& row)
{
    SceneObject& object = addArea(row, "Card", {middle, {}, cardSize});
    object.add<Button>().transition = Selectable::Transition::None;
    auto& card = object.add<CardItem>();
    card.useCustomSound = true;
    SceneObject& content = addFilling(object, "Content");
    card.content = content;
    Image& face = addPicture(content, "tile/letter");
    face.transform().fillParent(0, 0, 0, 12);
    card.face = face.object();
    card.label = addWords(face.object(), "", 54, {middle, {0, 4}, {cardSize.x - 40, 120}});
    card.label->setFont("letter");
    card.label->setWrapping(false);
    Image& back = addFilling(content, "Back").add<Image>();
    back.setPicture("bundles/wordmemory/back");
    card.back = back.object();
    return card;
}

SceneObject& addCardRow(SceneObject& holder)
{
    SceneObject& row = addArea(holder, "Row", {middle, {}, {1060, cardSize.y}});
    auto& layout = row.add<RowLayout>();
    layout.align = middle;
    layout.spacing = cardGap;
    return row;
}

void build()
{
    const MinigameScreen screen = addMinigameScreen("WordMemory");
    SceneObject& play = screen.play;
    auto& rules = screen.canvas.add<WordMemoryManager>();
    screen.canvas.add<Moves>();
    FittedBoard& fitted = addFittedBoard(play, "Board", {28, belowStatus, 28, 50}, {}, 1.4f);
    SceneObject& board = *fitted.board;
    auto& column = board.add<ColumnLayout>();
    column.align = middle;
    column.spacing = cardGap;

    auto& ui = play.add<WordMemoryUIController>();
    rules.uiController = ui;
    ui.fitted = fitted;
    ui.cardHolder = board;
    ui.cardItemPrefab = addCard;
    ui.cardRowPrefab = addCardRow;
    ui.task = addTask(play, {"minigame_find_pairs", "Remember the cards and find the pairs"});
    SceneObject& lives = addLivesRow(play);
    addPicture(lives, "picture/heart", {middle, {}, Vec2{heartSize, heartSize} * 1.12f}).takesInput = false;
    ui.livesText = addWords(lives, "", 46, Color::white(), {middle, {}, {140, 64}});
    ui.livesText->setWrapping(false);
}

const MinigameEntry entry{{.id = WordMemoryManager::MINIGAME_NAME,
                           .name = "Word Memory",
                           .scene = "WordMemory",
                           .sprite = "WordMemory",
                           .unlockLevel = 6,
                           .dlcPack = "wordmemory",
                           .deeplinkIndex = 14},
                          build};
}
