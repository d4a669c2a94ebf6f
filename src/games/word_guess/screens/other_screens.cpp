/*
 * Connects the lobby and the choice of levels to this game's data. The lobby writes the player's
 * stars whenever it is shown and passes its buttons on to the screen controller or the game
 * controller. The level screen inherits its behaviour and overrides the questions about levels and
 * chapters, which it answers from VorrowickController and VRKDataParser. Both must exist before
 * those questions are asked, as neither is tested for null.
 */
#include "games/word_guess/screens/other_screens.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/draw/text/text.h"
#include "games/shared/screens/option_button.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/vrk_data_parser.h"
#include "player/player.h"
#include "presentation/screens/ui_screen_controller.h"

static void show(const char* screen) { UIScreenController::Instance()->Show(screen); }

void UIScreenMain_Vorrowick::OnShowing(const std::string&)
{
    starsText->setText(formatted(App::Player()->stars()));
}

void UIScreenMain_Vorrowick::OnChooseLevelButtonClicked() { show(UIScreenController::ChooseLevelScreenId); }

void UIScreenMain_Vorrowick::OnContinueButtonClicked() { show(UIScreenController::GameScreenId); }

void UIScreenMain_Vorrowick::OnPlayOrContinueButtonClicked() { VorrowickController::Instance()->PlayGame(); }

void UIScreenMain_Vorrowick::SetButtonsSelected(const std::vector<Ref<WordSearch::OptionButton>>& buttons,
                                                int selectedIndex)
{
    // An index outside the list, such as -1, leaves every button unselected.
    for (size_t i = 0; i < buttons.size(); i++) buttons[i]->setIsSelected(int(i) == selectedIndex);
}

// ------------------------------------------------------------------------------------ the choice of levels

// A level's picture is its row of letters.
void UIScreenChooseLevel_Vorrowick::Initialize()
{
    UIScreenChooseLevel::Initialize();
    // Runs after the base class has initialized, since the style can only be set on items that are
    // already in the lists.
    for (const auto* list : {&levelListItems, &nextChapterListItems, &previousChapterListItems})
        for (const auto& item : *list)
            item->thumbnailStyle = WordSearch::LevelListItem::ThumbnailStyle::SingleLine;
}

int UIScreenChooseLevel_Vorrowick::numberOfLevels() { return VorrowickController::Instance()->LevelsCount(); }

// Generated levels have chapters too.
int UIScreenChooseLevel_Vorrowick::currentChapter()
{
    return VRKDataParser::Instance()->GetLevelChapter(App::Player()->level());
}

int UIScreenChooseLevel_Vorrowick::GetLastLevelInChapter(int chapter)
{
    return VRKDataParser::Instance()->GetLastLevelInChapter(chapter);
}

std::string UIScreenChooseLevel_Vorrowick::GetLevelInfo(int level)
{
    return VorrowickController::nameOfLevel(level);
}

int UIScreenChooseLevel_Vorrowick::GetLevelSize(int level)
{
    const auto controller = VorrowickController::Instance();
    // A level the controller does not count as valid has no word to measure there, so the parser
    // works out the length from the level number.
    return controller->IsValidLevel(level) ? controller->GetWordLengthFromLevel(level)
                                           : VRKDataParser::Instance()->DynamicWordLengthForLevel(level);
}

void UIScreenChooseLevel_Vorrowick::OnLevelListItemClicked(int)
{
    VorrowickController::Instance()->PlayGame(); // shows the game
}
