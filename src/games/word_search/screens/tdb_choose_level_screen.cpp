/*
 * Answers the level selection's questions about levels, chapters and sizes from the controller and
 * TDBDataParser, and opens the game with the level that was clicked.
 */
#include "games/word_search/screens/tdb_choose_level_screen.h"

#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/tdb_data_parser.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/screens/ui_screen_controller.h"

namespace WordSearch {

int TDBChooseLevelScreen::numberOfLevels()
{
    return int(WordSearchController::Instance()->LevelInfos().size());
}
int TDBChooseLevelScreen::currentChapter()
{
    return TDBDataParser::Instance()->GetChapterForPlayerLevel(currentLevel());
}

int TDBChooseLevelScreen::GetLastLevelInChapter(int chapter)
{
    return TDBDataParser::Instance()->GetLastLevelInChapter(chapter);
}

// Levels that aren't made yet look like those of the player's present size.
int TDBChooseLevelScreen::GetLevelSize(int level)
{
    const auto controller = WordSearchController::Instance();
    // The desired size is cut, not rounded: 7.9 counts as 7.
    return controller->IsValidLevel(level) ? controller->LevelInfos()[size_t(level)].GridSize()
                                           : int(TDBDataParser::Instance()->desiredGridSize);
}

void TDBChooseLevelScreen::OnLevelListItemClicked(int index)
{
    const auto controller = WordSearchController::Instance();
    // The index counts from the start of the list. If the chapter's first level is 21, item 2
    // means level 23; with all levels shown, the index is the level.
    const int level = index + (showAllLevels ? 0 : GetFirstLevelInChapter(currentChapter()));
    const bool running =
        controller->ActiveLevel && controller->ActiveLevel->levelIndex == level &&
        (controller->IsBoardActive() || controller->ActiveBoardState == BoardState::Generating);
    // A board of this level that is active or still being generated is kept, since starting it
    // again would replace it.
    if (!running) controller->StartLevel(level);
    UIScreenController::Instance()->Show(UIScreenController::GameScreenId);
    playSound(LVAudioDefinition::GeneralClip::SelectLevel);
}

} // namespace WordSearch
