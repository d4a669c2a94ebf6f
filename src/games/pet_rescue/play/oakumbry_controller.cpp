/*
 * Takes a level from the loading of its scene to a win or a restart. LoadGame notes the mode and
 * loads the game's scene; when SceneDictator reports that scene, OnSceneChange calls StartLevel on
 * the current mode, which clears the counters and, for chapters, fills the board. A win raises the
 * player's level at once, while wonLevel keeps the number of the level just played until the next
 * start.
 */
#include "games/pet_rescue/play/oakumbry_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "engine/scene/scene.h"
#include "engine/storage/preferences.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/rules/data_parser.h"
#include "games/pet_rescue/shelter/shelter_controller.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"

namespace Oakumbry {

// --------------------------------------------------------------------------------------------------- modes

void OKBGameMode::StartLevel()
{
    petsCaptured = extraPetSpawned = wonLevel = 0;
    petsCapturedList.clear();
    startedLevel = App::Player()->level();
}

// After a win at level 7 the player is at 8 and wonLevel is 7, so this still gives 7.
int OKBGameMode::level() const { return wonLevel > 0 ? wonLevel : App::Player()->level(); }

bool OKBGameMode::hasAnotherLevel() const { return wonLevel == 0 && startedLevel != App::Player()->level(); }

void OKBGameMode::AddPetCaptured(OakumbryType kind)
{
    petsCapturedList.push_back(kind);
    petsCaptured++;
}

void OKBChapterMode::StartLevel()
{
    OKBGameMode::StartLevel();
    const auto board = OKBGameUIController::Instance();
    if (!board) return;
    if (const auto shelter = OKBShelterController::Instance()) shelter->settleUp();
    auto data = OKBDataParser::Instance()->GetLevelData(App::Player()->level());
    if (!data) { // its file is damaged or gone, which must not leave the player before an empty board for
                 // good
        data = std::make_shared<OKBLevelData>();
        data->RandomizeData();
    }
    board->Init(data);
}

void OKBChapterMode::advance()
{
    // Both win and EndLevel come here, so a second call must do nothing: the level goes from 7 to
    // 8, not on to 9.
    if (wonLevel > 0) return;
    wonLevel = App::Player()->level();
    App::Player()->setLevel(wonLevel + 1);
    App::Player()->SoftSave();
}

void OKBChapterMode::win(OakumbryType adopted)
{
    // Lives until the function returns, so it spans both the promise and the new level.
    const Preferences::Together together(preferences());
    OKBShelterController::Instance()->promise(adopted);
    advance();
}

void OKBChapterMode::EndLevel()
{
    advance();
    OakumbryController::Instance()->LoadGame(OakumbryGameMode::ChapterMode);
}

void OKBChapterMode::RestartLevel()
{
    // Loading the scene leads back to StartLevel. As long as the level isn't won, the player's
    // level is unchanged and the same one begins again.
    OakumbryController::Instance()->LoadGame(OakumbryGameMode::ChapterMode);
}

// ---------------------------------------------------------------------------------------------- controller

void OakumbryController::InitMonoSingleton()
{
    SceneDictator::Instance()->OnSceneLoaded.add(*this, &OakumbryController::OnSceneChange);
}

void OakumbryController::onDestroy()
{
    if (SceneDictator::InstanceExists())
        SceneDictator::Instance()->OnSceneLoaded.remove(*this, &OakumbryController::OnSceneChange);
}

void OakumbryController::OnSceneChange(SceneType type)
{
    if (type == SceneType::Game) currentGame().StartLevel();
}

OKBGameMode& OakumbryController::currentGame()
{
    // Each mode is made at its first use and kept, so its counters last as long as this
    // controller.
    if (currentMode == OakumbryGameMode::DailyChallenge) {
        if (!dailyChallenge) dailyChallenge = std::make_unique<OKBDailyChallenge>();
        return *dailyChallenge;
    }
    if (!chapterMode) chapterMode = std::make_unique<OKBChapterMode>();
    return *chapterMode;
}

void OakumbryController::OpenShelter()
{
    const std::string shelter =
        App::getBehavior().metaGameBehavior().GetSceneNameFromSceneType(SceneType::Special);
    // Loading additively twice would put a second shelter over the first.
    if (!Scenes::find(shelter)) Scenes::load(shelter, LoadMode::Additive);
}

void OakumbryController::LoadGame(OakumbryGameMode mode)
{
    // Must come before the load, since OnSceneChange picks the mode by it.
    currentMode = mode;
    App::getBehavior().metaGameBehavior().LoadScene(SceneType::Game);
}

// -------------------------------------------------------------------------------------------------- screen

void OKBGameplayScreen::onFirstFrame()
{
    if (auto audio = LVAudioController::Instance(); audio && audio->music)
        audio->music->Play(LVMusicController::Type::Gameplay, 0);
}

void OKBGameOverPopup::OnContinueButtonClicked()
{
    OakumbryController::Instance()->currentGame().RestartLevel();
    object().destroy();
}

} // namespace Oakumbry
