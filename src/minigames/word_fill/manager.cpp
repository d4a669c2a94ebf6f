/*
 * Turns the data files into boards and keeps the level, the lives and the theme of the running
 * game. The files are read once. After that CreateLevel draws a combination and a theme for the
 * wanted number of letters, and begin passes the level number to the tutorial and the board to the
 * screen. The screen reports back through LostLife, BeatLevel and StartNextLevel, and the host
 * decides what follows a win or the last lost life.
 */
#include "minigames/word_fill/manager.h"

#include "engine/base/random.h"
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/word_fill/screen.h"
#include "minigames/word_fill/tutorial.h"

#include <algorithm>

void WordFillManager::InitMonoSingleton()
{
    // LoadData only adds to its lists, so a second run would double the levels and combinations.
    // It comes before the host is looked up, so that the boards are there without a host too.
    if (std::exchange(init, true)) return;
    LoadData();
    const auto host = MinigameManager::Instance();
    if (!host) return;
    host->OnRestartMinigame.assign(*this, [this] { ResetLevel(); });
    host->OnContinueMinigame.assign(*this, [this] { ResetLevel(); });
    host->OnCheckpointRankUpContinue.assign(*this, [this] { ContinueToggleUI(); });
}

static Json file(const char* name)
{
    return loadJson(std::string("minigames/WordFill/") + name).value_or(Json());
}

void WordFillManager::LoadData()
{
    // A flat list of pairs, the time first and then the number of letters: 30, 6, 40, 9 would make
    // two levels. A last value without a partner is skipped.
    const Json levels = file("word_fill_levels");
    for (size_t i = 0; i + 1 < levels.size(); i += 2) {
        levelTimers.push_back(levels[i].toFloat());
        levelSizes.push_back(levels[i + 1].toInt());
    }
    const Json themes = file("word_fill_categories"), shapes = file("shape_def"),
               boards = file("word_fill_configurations"), words = file("word_fill_words");
    for (const Json& theme : themes.items()) {
        const WFCategory category(theme);
        categories.emplace(category.name, category);
        categoryNames.push_back(category.name);
    }
    for (const Json& shape : shapes.items()) {
        const WFLShapeDef definition(shape.toText());
        shapeDefs.emplace(definition.id, definition);
    }
    // Has to follow the themes and shapes, because addCombination tests each combination against
    // both.
    for (const auto& [letters, combinations] : boards.members())
        for (const Json& combination : combinations.items())
            addCombination(parseInt(letters).value_or(0), combination.toText());
    for (const Json& word : words.items()) commonAndUncommonWords.insert(word.toText());
}

// What is kept here can be filled by at least one theme, so drawCategory always finds one to pick.
void WordFillManager::addCombination(int letters, const std::string& data)
{
    const WFLComb combination(data);
    const auto supports = [&](const auto& entry) { return combination.CanSupport(entry.second); };
    if (combination.canBuild(shapeDefs) && std::any_of(categories.begin(), categories.end(), supports))
        levelConfigs[letters].push_back(combination);
    else
        logError("No board can be made of " + data, this);
}

// --------------------------------------------------------------------------------------------------- level

void WordFillManager::ResetLevel()
{
    WordFillUIController::Instance()->ToggleUI(true);
    playerLives = 3;
    CreateLevel();
    begin();
}

void WordFillManager::begin()
{
    if (!currentLevel) return showLevelLoadError();
    // SetLevel goes first: StartLevel ends with FtuxProceed, which moves on from the phase that is
    // set here.
    WordFillFTUXManager::Instance()->SetLevel(playerLevel);
    WordFillUIController::Instance()->StartLevel(*currentLevel);
}

// The lives carry over to the next level, unlike in ResetLevel.
Routine WordFillManager::OnStartNextLevel()
{
    co_await nextFrame();
    CreateLevel();
    begin();
}

const WFCategory& WordFillManager::drawCategory(const WFLComb& combination)
{
    std::vector<const WFCategory*> able, fresh;
    for (const auto& [name, category] : categories) {
        if (!combination.CanSupport(category)) continue;
        able.push_back(&category);
        if (!std::count(categoryHist.begin(), categoryHist.end(), name)) fresh.push_back(&category);
    }
    // A theme from the history returns only when every theme that fits the combination is in it.
    return *sharedRandom().pick(fresh.empty() ? able : fresh);
}

void WordFillManager::CreateLevel()
{
    playerLevel = minigameLevel();
    const auto lesson = WordFillFTUXManager::Instance();
    if (lesson->IsFtuxLevel(playerLevel)) {
        playerLevelSize = lesson->GetFtuxLevelSize(playerLevel);
        playerLevelTime = lesson->GetFtuxLevelTime(playerLevel);
        playerLevelCategory = lesson->GetFtuxLevelCategory(playerLevel);
        currentLevel = lesson->GetFtuxLevel(playerLevel);
        categoryHist.push_back(playerLevelCategory);
        return;
    }
    // Without this, an early return below would leave the last board in place, and begin would
    // start it again instead of showing the error.
    currentLevel.reset();
    if (levelSizes.empty()) return;
    // Above the last level of the file the game stays as hard as it is there.
    const size_t entry = std::min(size_t(playerLevel), levelSizes.size() - 1);
    playerLevelSize = levelSizes[entry];
    playerLevelTime = levelTimers[entry];
    if (!levelConfigs.contains(playerLevelSize)) return;
    const WFLComb& combination = sharedRandom().pick(levelConfigs.at(playerLevelSize));
    const WFCategory& category = drawCategory(combination);
    categoryHist.push_back(category.name);
    if (categoryHist.size() > rememberedCategories) categoryHist.pop_front();
    currentLevel = combination.CreateLevel(category, shapeDefs);
    playerLevelCategory = category.name;
}

// ---------------------------------------------------------------------------------------------------- host

void WordFillManager::LostLife()
{
    // From 3 lives the first two losses end here, at 2 and 1; the third reaches 0 and goes on to
    // the host. Without a host the lives are filled up and play continues.
    if (playerLives < 1 || --playerLives > 0) return;
    if (const auto host = MinigameManager::Instance()) {
        host->HandleLevelFailed();
        WordFillUIController::Instance()->SetOverlay(true);
    } else {
        playerLives = 3;
    }
}

void WordFillManager::BeatLevel()
{
    const auto host = MinigameManager::Instance();
    if (host && host->HandleLevelComplete()) WordFillUIController::Instance()->SetOverlay(true);
    refreshMinigameBar();
}

// The countdown to the next level stands still under the overlay, so lifting it also lets that
// level start.
void WordFillManager::ContinueToggleUI() { WordFillUIController::Instance()->SetOverlay(false); }
