/*
 * Shows a level by passing the answer to the shared spelling screen and filling in the two given
 * words.
 */
#include "minigames/word_chain/screen.h"

#include "minigames/framework/minigame_manager.h"
#include "minigames/word_chain/manager.h"
#include "presentation/localization/localization.h"

void WordChainUIController::InitializeLevel(const WordChainLevel& level)
{
    SpellingScreen::InitializeLevel(level.answer, level.keyboardLetterNum,
                                    WordChainManager::Instance()->ShouldShowFTUX());
    word1->setText(level.word1);
    word2->setText(level.word2);
    // Levels count from 0, so the first reads Level 1.
    levelText->setText(formatText(Localization::Localize("level_#", "Level {0}"), minigameLevel() + 1));
    // The parent is the card, which pops with its word.
    popIn(*word1->object().parent());
    popIn(*word2->object().parent(), 0.1f);
}
