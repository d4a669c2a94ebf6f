/*
 * Loads the word table, then starts a level by storing it and handing it to the screen.
 */
#include "minigames/word_chain/manager.h"

#include "app/app.h"
#include "engine/base/values/text.h"
#include "minigames/word_chain/screen.h"

// The answer stands in the middle column, between its two neighbours.
WordChainLevel::WordChainLevel(const Json& row)
    : word1(toUpper(row[0].toText())), answer(toUpper(row[1].toText())), word2(toUpper(row[2].toText()))
{}

void WordChainManager::onFirstFrame()
{
    load("minigames/WordChain/word_data");
    if (const auto host = MinigameManager::Instance()) {
        listenTo(*host, *wordChainUIController);
        logError("subscribing to things", this);
    }
    InitializeLevel(GetNewLevel());
}

void WordChainManager::InitializeLevel(WordChainLevel level)
{
    currentLevel = std::move(level);
    // Set before the screen gets the level, which reads the number from it.
    currentLevel.keyboardLetterNum = Spelling::GetKeyboardLetterNumByLevel(minigameLevel());
    wordChainUIController->InitializeLevel(currentLevel);
}

void WordChainManager::QuitGame() { App::Quit(); }
