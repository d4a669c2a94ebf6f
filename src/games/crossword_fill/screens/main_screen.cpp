/*
 * Decides what the menu's play button does and fills the choice of levels from the chapter data.
 * The menu, its levels button and the items of the level list meet in
 * OnPlayOrContinueButtonClicked, which skips to the player's level, goes back to the one under way
 * or starts a new one. The menu registers itself as Instance in Initialize, which must have run
 * before a level item or the levels button is tapped.
 */
#include "games/crossword_fill/screens/main_screen.h"

#include "app/app.h"
#include "games/crossword_fill/play/halvorine_controller.h"
#include "games/crossword_fill/rules/hvr_data_parser.h"
#include "levels/lobby/lobby.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/screens/ui_screen_controller.h"

using State = HalvorineController::CrossraveVuvuState;

// ---------------------------------------------------------------------------------------------------- menu

void UIScreenMain_Halvorine::Initialize()
{
    MenuScreen::Initialize();
    Instance = this;
}

void UIScreenMain_Halvorine::OnShowing(const std::string& data)
{
    MenuScreen::OnShowing(data);
    const auto controller = HalvorineController::Instance();
    // Taken once when the menu appears; the play button combines it with the controller's state at
    // the time of the tap.
    isBoardActive = controller->GameState() == State::Playable && controller->CurrentLevel;
}

void UIScreenMain_Halvorine::OnPlayButtonClicked()
{
    HalvorineController::Instance()->PlayGame();
    playSound(LVAudioDefinition::GeneralClip::SelectLevel);
}

void UIScreenMain_Halvorine::OnPlayOrContinueButtonClicked()
{
    // Taps during a change of screens are dropped, so one can't start a second change.
    if (UIScreenController::Instance()->isAnimating()) return;
    const auto controller = HalvorineController::Instance();
    // This goes first, so a level under way doesn't keep the player from the other one.
    if (controller->hasAnotherLevel()) return controller->SkipToLevel(App::Player()->level());
    // A level that is being made, or whose end is being celebrated, is gone back to as well.
    const bool underWay = isBoardActive || controller->GameState() != State::None;
    // While a level is generated, for example, isBoardActive is false but the state isn't None, so
    // the tap continues instead of starting again.
    underWay ? OnContinueButtonClicked() : OnPlayButtonClicked();
}

void fillMainScreen(UIScreenMain_Halvorine& screen)
{
    addLobby(screen.object());
    screen.introTweens = {nameArrives(screen)};
}

static void addLevelsEntry(SceneObject& row)
{
    // The game is checked when the row is filled, so other games get no such button. The menu is
    // looked up at the tap, not when the button is made.
    if (App::Game() == Lorvanes::GameNames::Halvorine)
        addLevelsButton(row, [] { UIScreenMain_Halvorine::Instance->OnChooseLevelButtonClicked(); });
}
static const LobbyEntry levels{50, addLevelsEntry};

// ---------------------------------------------------------------------------------------- choice of levels

static HVRDataParser& data() { return *HVRDataParser::Instance(); }

int UIScreenChooseLevel_Halvorine::numberOfLevels() { return Chaptered::lastShippedLevel; }
int UIScreenChooseLevel_Halvorine::currentChapter() { return data().GetCurrentChapter(); }
int UIScreenChooseLevel_Halvorine::GetLastLevelInChapter(int chapter)
{
    // levelsOf gives a pair, and its second value is the last level.
    return data().levelsOf(chapter).second;
}

// Levels that aren't laid out yet look like those that are about as large.
int UIScreenChooseLevel_Halvorine::GetLevelSize(int level)
{
    return data().GetPredefinedLevel(level).GridWidth;
}

void UIScreenChooseLevel_Halvorine::OnLevelListItemClicked(int)
{
    UIScreenMain_Halvorine::Instance->OnPlayOrContinueButtonClicked();
}

// Solved levels can't be played again, so only the current one is a button.
void UIScreenChooseLevel_Halvorine::OnShowing(const std::string& data)
{
    // The base goes first, as the loop below reads which items are highlighted. In here the
    // parameter hides the function data().
    UIScreenChooseLevel::OnShowing(data);
    for (auto* item : object().allBelow<WordSearch::LevelListItem>())
        item->button->setEnabled(item->highlightedGroup->active());
}
