// Puts the scene together, and enters the minigame in the catalogue.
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
#include "minigames/word_memory/measures.h"
#include "minigames/word_memory/screen.h"

namespace {

// The button holds `content`, which holds both sides. Turning and hiding scale only `content`, so
// the card keeps its place in the row.
CardItem& addCard(SceneObject& row)
{
    SceneObject& object = addArea(row, "Card", {middle, {}, cardSize});
    // The turning card is the answer to a tap, so the button adds no effect of its own.
    object.add<PieceButton>().transition = Selectable::Transition::None;
    auto& card = object.add<CardItem>();
    // OnButtonClick plays the sound itself, and only for a tap that counts.
    card.useCustomSound = true;
    SceneObject& content = addFilling(object, "Content");
    card.content = content;
    const auto side = [&](const char* picture) -> SceneObject& {
        Image& image = addFilling(content, picture).add<Image>();
        image.setPicture(std::string("bundles/wordmemory/") + picture);
        return image.object();
    };
    card.face = side("face");
    card.label =
        addWords(*card.face, "", 54, Color::fromHex("#4a2417"), {middle, {0, 6}, {cardSize.x - 40, 120}});
    card.label->setFont("letter");
    card.label->setWrapping(false);
    card.back = side("back");
    return card;
}

SceneObject& addCardRow(SceneObject& holder)
{
    // The widest rows have four cards: 4 * 236 + 3 * 24 = 1016 units, which fits into 1060.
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
    // The board has no size yet. LoadLevel sets it for each level from the number of rows and
    // columns.
    FittedBoard& fitted = addFittedBoard(play, "Board", {28, belowStatus, 28, 50}, {}, 1.4f);
    SceneObject& board = *fitted.board;
    auto& column = board.add<ColumnLayout>();
    column.align = middle;
    column.spacing = cardGap;

    auto& ui = play.add<WordMemoryUIController>();
    // The manager calls the screen from its first frame on, so they are joined here while the
    // scene is built.
    rules.uiController = ui;
    ui.fitted = fitted;
    ui.cardHolder = board;
    // These functions stand in for prefabs: LoadLevel calls them for each row and card that it
    // needs.
    ui.cardItemPrefab = addCard;
    ui.cardRowPrefab = addCardRow;
    ui.task = addTask(play, {"minigame_find_pairs", "Remember the cards and find the pairs"});
    SceneObject& lives = addLivesRow(play);
    addPicture(lives, "picture/heart", {middle, {}, Vec2{heartSize, heartSize} * 1.12f}).takesInput = false;
    // Heart and text share the centre of the row, so the count stands on the heart.
    ui.livesText = addWords(lives, "", 46, Color::white(), {middle, {}, {140, 64}});
    ui.livesText->setWrapping(false);
}

// The id is the constant that onFirstFrame passes to hostOf. It differs from the scene's name, so
// neither can replace the other.
const MinigameEntry entry{{.id = WordMemoryManager::MINIGAME_NAME,
                           .name = "Word Memory",
                           .scene = "WordMemory",
                           .sprite = "WordMemory",
                           .unlockLevel = 6,
                           .dlcPack = "wordmemory",
                           .deeplinkIndex = 14},
                          build};

} // namespace
