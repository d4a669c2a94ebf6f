/*
 * Fills one cell of a card and uncovers it when touched. Init with a CellContent picks the
 * pictures and hands the amount to the other Init, which decides what to show and whether the cell
 * deserves emphasis. A press or a sliding finger leads to OnCollect, which fades the covers and
 * reports to the current game mode. turnGold recolours a cell that has won.
 */
#include "games/scratch_cards/board/scratch_cell_display.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/draw/image.h"
#include "engine/motion/fades.h"
#include "engine/ui/input.h"
#include "games/scratch_cards/board/scratcher_game_controller.h"
#include "games/scratch_cards/play/layouts.h"
#include "games/scratch_cards/play/scratcher_game_mode.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/palette.h"

namespace ScratcherGame {

// A cell may lack some of its parts; a missing one is skipped.
static void show(const auto& part, bool shown)
{
    if (part) part->object().setActive(shown);
}

void ScratchCellDisplay::Init(double myValue, int secondaryValue, bool displaySprite, bool)
{
    collected = false;
    const std::string amount = formatted(rounded(Decimal::parse(toText(myValue)).value_or(0), 2),
                                         App::getGameEcon().numberFormatDecimal());
    // The first matching case wins: a number from 0 up, then a picture without an amount, then an
    // amount above 0. When none fits, as for 0 with neither number nor picture, the parts stay as
    // they were.
    if (secondaryValue >= 0) {
        show(secondaryText, true);
        show(prizeText, true);
        secondaryText->setText(toText(secondaryValue));
        show(centerImage, displaySprite);
        emphasizeCell = emphasizeCell || displaySprite;
        prizeText->setText("$" + amount);
    } else if (myValue == 0 && displaySprite) {
        show(centerImage, true);
        show(topImage, false);
        show(secondaryText, false);
        show(prizeText, false);
        const std::string icon = centerImage && centerImage->picture() ? centerImage->picture()->name() : "";
        emphasizeCell = emphasizeCell || icon == "glx_iconMultiply" || icon == "glx_iconDiamond";
    } else if (myValue > 0) {
        show(topImage, displaySprite);
        show(prizeText, true);
        show(centerImage, false);
        emphasizeCell = emphasizeCell || displaySprite;
        // The picture at the top takes the place of the dollar sign.
        prizeText->setText(displaySprite ? amount : "$" + amount);
    }
}

void ScratchCellDisplay::Init(const CellContent& content)
{
    using Look = CellContent::Look;
    const bool money = content.look == Look::Cash || content.look == Look::Burning;
    // The picture is set before the call to Init below, which reads its name to decide on
    // emphasis.
    if (content.picture) centerImage->setPicture(skin(std::string("picture/") + content.picture));
    if (money)
        topImage->setPicture(
            skin(content.look == Look::Cash ? "picture/glx_iconCash" : "picture/glx_iconBurningCash"));
    Init(content.cents, content.number, money || content.look == Look::Icon);
    if (content.look == Look::Burning) {
        prizeText->setFont("letter");
        prizeText->setColor(Color::white());
        ground->setColor(Color::fromHex("#420b05"));
    }
}

void ScratchCellDisplay::OnCollect()
{
    if (collected) return;
    // Set before anything else, so that further touches return above and the mode hears of this
    // cell once.
    collected = true;
    for (const auto& cover : {coverImage, secondCoverImage})
        if (cover) opacityTo(*cover, 0, fadeTime);
    if (coverText) opacityTo(*coverText, 0, fadeTime);
    if (const auto controller = ScratcherGameController::Instance(); controller && controller->getCurMode())
        controller->getCurMode()->TileScratched();
    if (const auto audio = LVAudioController::Instance(); audio && audio->sound)
        audio->sound->PlayGameSpecificSound("Scratching", true);
    if (scratchParticles) scratchParticles->setActive(true);
    if (emphasizeCell) playSound("EmphasizeCell");
}

void ScratchCellDisplay::turnGold()
{
    colorTo(*ground, Color::fromHex("#ffc93c"), 0.3f);
    for (const auto& text : {prizeText, secondaryText}) colorTo(*text, Color::fromHex("#33261a"), 0.3f);
}

void ScratchCellDisplay::onEnter(PointerEvent& event)
{
    // A pointer that merely hovers opens nothing.
    if (event.dragging || (event.clickable && event.pressed)) OnCollect();
}

} // namespace ScratcherGame
