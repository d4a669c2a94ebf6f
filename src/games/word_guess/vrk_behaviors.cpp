/*
 * Answers the app's general requests, such as hints, tracking names, going home and developer
 * shortcuts, in terms of this word game. The behaviors hold no state here: they pass calls on to
 * VorrowickController, VRKDataParser and the player. The controller may be absent, so the calls
 * for play and tracking test for it or fall back to a neutral answer. Most developer shortcuts
 * take it for granted and need a running game.
 */
#include "games/word_guess/vrk_behaviors.h"

#include "app/app.h"
#include "daily/daily_challenge_manager.h"
#include "debug/debug_panel.h"
#include "engine/base/values/format.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/debug_options.h"
#include "games/word_guess/hints/picker_hint.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/vrk_data_parser.h"
#include "player/player.h"

// Registers the three behaviors under the game's name. The lambdas are factories, so nothing is
// built until one of them is called.
static const EditionBehaviors vorrowick{Lorvanes::GameNames::Vorrowick,
                                        [] { return std::make_unique<VRKGameplayBehavior>(); },
                                        [] { return std::make_unique<VRKMetaGameBehavior>(); },
                                        [] { return std::make_unique<VRKHackBehavior>(); }};

// The level in play, else the player's next one; none before the scene is there.
static VorrowickController::Level currentLevel()
{
    const auto controller = VorrowickController::Instance();
    if (!controller) return nullptr;
    // The result can still be null, which is why both tracking methods fall back to "unknown".
    return controller->CurrentLevel ? controller->CurrentLevel
                                    : controller->GetLevelInfoFromLevel(App::Player()->level());
}

// ---------------------------------------------------------------------------------------------------- game

void VRKGameplayBehavior::OnClick_UseHint()
{
    if (auto controller = VorrowickController::Instance()) controller->GiveHint();
}

void VRKGameplayBehavior::OnClick_UsePickerHint()
{
    if (auto picker = VRKPickerHint::Instance()) picker->OnHintPickButtonClicked(true);
}

bool VRKGameplayBehavior::IsPickerHintActivated()
{
    const auto picker = VRKPickerHint::Instance();
    return picker && picker->showing();
}

// ----------------------------------------------------------------------------------------------- around it

std::string VRKMetaGameBehavior::GetLevelNameForTracking()
{
    if (LVDailyChallengeManager::PlayingChallenge()) return LVDailyChallengeManager::GetLevelForTracking();
    const auto level = currentLevel();
    return level ? level->word : "unknown";
}

std::string VRKMetaGameBehavior::GetLevelForTracking()
{
    if (LVDailyChallengeManager::PlayingChallenge()) return LVDailyChallengeManager::GetStageForTracking();
    const auto level = currentLevel();
    // Chapter 3 with chapter index 7 is tracked as "3-7".
    return level ? formatText("{0}-{1}", level->chapter, level->levelChapterIndex) : "unknown";
}

void VRKMetaGameBehavior::OnClickHome()
{
    // The controller is told first, while the challenge flag still says what was being played. The
    // flag is cleared before the lobby loads, so the lobby starts without it.
    if (auto controller = VorrowickController::Instance()) controller->HandleReturnToLobby();
    LVDailyChallengeManager::setPlayingChallenge(false);
    LoadScene(SceneType::Lobby);
}

void VRKMetaGameBehavior::SaveAllLevelsForCurrentGame(const std::vector<Json>& worlds)
{
    VRKDataParser::Instance()->SaveWorldData(worlds);
}

bool VRKMetaGameBehavior::PlayChangedLevel()
{
    // The controller is used without a null test, so this is limited to the game scene. Elsewhere
    // nothing is restarted, and the result is false either way.
    if (getActiveSceneType() == SceneType::Game)
        VorrowickController::Instance()->StartNewLevel(PlayerLevel());
    return false;
}

void VRKMetaGameBehavior::PlayGame()
{
    if (auto controller = VorrowickController::Instance()) controller->PlayGame();
}

int VRKMetaGameBehavior::GetHintsUsed()
{
    const auto controller = VorrowickController::Instance();
    return controller ? controller->HintsUsed() : 0;
}

// ------------------------------------------------------------------------------------------ for developers

OptionPage& VRKHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Vorrowick::Instance(); }

std::string VRKHackBehavior::Debug_ChapterName()
{
    const auto parser = VRKDataParser::Instance();
    const int chapter = VorrowickController::Instance()->GetChapterFromLevel(App::Player()->level());
    // The inner text goes in as the second argument: chapter 2 with levels 11 to 20 reads as 2 (11
    // - 20), the range in grey.
    return formatText("<b>{0}</b> <color=#666666>{1}</color>", chapter,
                      formatText(" ({0} - {1})", parser->GetFirstLevelInChapter(chapter),
                                 parser->GetLastLevelInChapter(chapter)));
}

void VRKHackBehavior::Hack_CompleteLevelBehavior()
{
    VorrowickController::Instance()->inputWord->SolveCurrentWord();
}

void VRKHackBehavior::Hack_CompleteChapterBehavior()
{
    const auto controller = VorrowickController::Instance();
    if (!controller->CurrentLevel || controller->CurrentLevel->levelIndex < 0) return;
    const auto parser = VRKDataParser::Instance();
    // One past the chapter's last level is the first of the next: a chapter that ends at 20 leads
    // to 21.
    const int next = parser->GetLastLevelInChapter(controller->CurrentLevel->chapter) + 1;
    App::Player()->setLevel(next);
    DebugMessageDisplay::DisplayMessage("Advancing to Chapter " + toText(parser->GetLevelChapter(next)), 3);
    // Comes after setLevel(), so the word is solved with the player already moved to the new
    // chapter.
    Hack_CompleteLevelBehavior();
}

void VRKHackBehavior::Hack_RestartLevel()
{
    const auto controller = VorrowickController::Instance();
    const auto& level = controller->CurrentLevel;
    // Levels 1 and 2 keep their letters; for others the pool is emptied before the restart. The
    // pool cleared is that of the level in play, while the restart goes by the player's level, and
    // the two can differ.
    if (level && level->levelIndex != 1 && level->levelIndex != 2) level->setLetterPool("");
    controller->StartNewLevel(App::Player()->level());
}

void VRKHackBehavior::AppendGameLevelInfo(std::string& info)
{
    const auto controller = VorrowickController::Instance();
    if (!controller || !controller->CurrentLevel) {
        info += "No CurrentLevel\n";
        return;
    }
    Vorrowick::LevelInfo& level = *controller->CurrentLevel;
    info += formatText("Level: <color=#D5CF01><b>{0}</b></color>\n", level.name);
    info += formatText("Chapter: <color=#55CF88>{0}</color>\n", level.chapter);
    info += formatText("Size: <color=#11CFDD>{0}</color>\n", level.word.size());
    info += formatText("Word: <color=#F2644D>{0}\n</color>", level.word);
    info += formatText("Letters: <color=#11641D>{0}</color>\n\n", level.letterPool());
    info += formatText("Free Letters: <color=#12644D>{0}\n</color>\n\n", level.givenLetters);
    // Strictly greater: the last predefined level gets no dump, and the first one after it does.
    if (App::Player()->level() > VRKDataParser::MaxPredefinedLevels)
        info += "Level Gen Vars:\n" + VRKDataParser::Instance()->Debug_GetPlayerVarsDump() + "\n";
}
