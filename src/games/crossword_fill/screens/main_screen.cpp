#include "games/crossword_fill/screens/main_screen.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "games/crossword_fill/play/halvorine_controller.h"
#include "games/crossword_fill/rules/hvr_data_parser.h"
#include "levels/editions/game_behavior.h"
#include "levels/lobby/lobby.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/ui_screen_controller.h"

using State = HalvorineController::CrossraveVuvuState;

static int playerLevel()
{
    return App::getBehavior().metaGameBehavior().PlayerLevel();
}

static std::string levelName(int level)
{
    return formatText(Localization::Localize("level_#", "Level {0}"), level);
}

// ----------------------------------------------------------------------------------------------------------------
// menu

void UIScreenMain_Halvorine::Initialize()
{
    Instance = this;
    UIScreenController::Instance()->OnSwitchingScreens.add(
        *this, [this](const std::string& from, const std::string&, bool) {
            cameFromGame = from == UIScreenController::GameScreenId;
        });
}

void UIScreenMain_Halvorine::OnShowing(const std::string&)
{
    if (!hasDoneIntro || cameFromGame) {
        for (const auto& play : introTweens) play();
        hasDoneIntro = true;
    }
    const auto controller = HalvorineController::Instance();
    isBoardActive = controller->GameState() == State::Playable && controller->CurrentLevel;
    levelText->setText(levelName(playerLevel()));
}

void UIScreenMain_Halvorine::OnPlayButtonClicked()
{
    HalvorineController::Instance()->PlayGame();
    playSound(LVAudioDefinition::GeneralClip::SelectLevel);
}

void UIScreenMain_Halvorine::OnContinueButtonClicked()
{
    UIScreenController::Instance()->Show(UIScreenController::GameScreenId);
    playSound(LVAudioDefinition::GeneralClip::SelectLevel);
}

void UIScreenMain_Halvorine::OnPlayOrContinueButtonClicked()
{
    if (UIScreenController::Instance()->isAnimating()) return;
    // A level that is being made, or whose end is being celebrated, is gone back to as well.
    const bool underWay = isBoardActive || HalvorineController::Instance()->GameState() != State::None;
    underWay ? OnContinueButtonClicked() : OnPlayButtonClicked();
}

void UIScreenMain_Halvorine::OnChooseLevelButtonClicked()
{
    UIScreenController::Instance()->Show(UIScreenController::ChooseLevelScreenId);
    playButtonSound(LVAudioDefinition::ButtonClip::Forward);
}

void fillMainScreen(UIScreenMain_Halvorine& screen)
{
    SceneObject& object = screen.object();
    addLobbyFrame(object);
    KitButton& play =
        addButton(object, {"play_upper", "PLAY"}, ButtonKind::Primary, {middle, {0, -235}, {580, 172}});
    play.label->setFontSize(80);
    play.clicked.add(screen, &UIScreenMain_Halvorine::OnPlayOrContinueButtonClicked);
    screen.levelText = addLevelPlate(object);
    screen.introTweens = {[&object] {
                              float delay = 0;
                              for (SceneObject* tile : object.getBelow<NameTiles>()->object().children())
                                  popIn(*tile, delay += 0.04f);
                          },
                          [&play] { popIn(play.object(), 0.2f); }};
}

static const LobbyEntry levels{
    50, [](SceneObject& row) {
        if (App::Game() != Lorvanes::GameNames::Halvorine) return;
        KitButton& map = addTabButton(row, "map", {"levels", "Levels"});
        map.clicked.add(map, [] { UIScreenMain_Halvorine::Instance->OnChooseLevelButtonClicked(); });
    }};

// --------------------------------------------------------------------------------------------------------
// choice of levels

static HVRDataParser& data()
{
    return *HVRDataParser::Instance();
}

int UIScreenChooseLevel_Halvorine::currentLevel()
{
    return playerLevel();
}
int UIScreenChooseLevel_Halvorine::numberOfLevels()
{
    return Chaptered::lastShippedLevel;
}
int UIScreenChooseLevel_Halvorine::currentChapter()
{
    return data().GetCurrentChapter();
}
int UIScreenChooseLevel_Halvorine::maxLevelsPerChapter()
{
    return Chaptered::levelsPerMadeChapter;
}
int UIScreenChooseLevel_Halvorine::GetFirstLevelInChapter(int chapter)
{
    return data().levelsOf(chapter).first;
}
int UIScreenChooseLevel_Halvorine::GetLastLevelInChapter(int chapter)
{
    return data().levelsOf(chapter).second;
}
std::string UIScreenChooseLevel_Halvorine::GetLevelInfo(int level)
{
    return levelName(level);
}

// Levels that aren't laid out yet look like those that are about as large.
int UIScreenChooseLevel_Halvorine::GetLevelSize(int level)
{
    return data().GetPredefinedLevel(level).GridWidth;
}

void UIScreenChooseLevel_Halvorine::OnLevelListItemClicked(int index)
{
    if (index + GetFirstLevelInChapter(currentChapter()) == currentLevel())
        UIScreenMain_Halvorine::Instance->OnPlayOrContinueButtonClicked();
}
