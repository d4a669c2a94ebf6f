/*
 * Shows one letter of the wheel and fades its highlight and text colour when it is selected or let
 * go.
 */
#include "crossword/wheel/letter_tile.h"

#include "app/app.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"
#include "presentation/kit/palette.h"
#include "presentation/themes/themes_handler.h"

void LetterTile::onFirstFrame()
{
    if (auto themes = App::ThemesHandler())
        highlight->setColor(themes->CurrentTheme().themeSettings.tileHighlightColor);
    highlight->setOpacity(isHiglighted ? 1 : 0);
}

std::string LetterTile::letter() const { return letterText->text(); }

void LetterTile::setLetter(const std::string& letter) { letterText->setText(letter); }

void LetterTile::SetHighlight(bool on)
{
    isHiglighted = on;
    // Running fades are stopped first, so a tile selected and released quickly ends in the state
    // asked for last.
    stopTweens(*highlight);
    opacityTo(*highlight, on ? 1 : 0, 0.2f).realTime();
    stopTweens(*letterText);
    colorTo(*letterText, on ? palette().on : palette().ink, 0.2f).realTime();
}
