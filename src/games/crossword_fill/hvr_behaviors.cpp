/*
 * Answers the edition's general calls for this game: hints, level names for tracking, moving
 * between screens, and developers' information. The objects keep no state here; they look up the
 * controller or screen at each call. Where a checked controller or screen is absent, the call does
 * nothing or gives a neutral answer such as false or "None", so these calls may come before the
 * game screen exists.
 */
#include "games/crossword_fill/hvr_behaviors.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "games/crossword_fill/debug_options.h"
#include "games/crossword_fill/play/halvorine_controller.h"
#include "games/crossword_fill/rules/hvr_data_parser.h"
#include "games/crossword_fill/screens/main_screen.h"
#include "levels/editions/bonus_text.h"
#include "player/economy/game_econ.h"
#include "presentation/screens/ui_screen_controller.h"

#include <cmath>

// Holds functions that build the three behaviours, so registering the edition creates none of them
// yet.
static const EditionBehaviors halvorine{Lorvanes::GameNames::Halvorine,
                                        [] { return std::make_unique<HVRGameplayBehavior>(); },
                                        [] { return std::make_unique<HVRMetaGameBehavior>(); },
                                        [] { return std::make_unique<HVRHackBehavior>(); }};

// ---------------------------------------------------------------------------------------------------- game

void HVRGameplayBehavior::OnClick_UseHint()
{
    // The result is not needed here: when the grid has no hint to add, GiveHint counts none.
    if (auto controller = HalvorineController::Instance()) controller->GiveHint();
}

bool HVRGameplayBehavior::WaitForGenerationBeforeGamePopups()
{
    const auto controller = HalvorineController::Instance();
    // True only while a level is being laid out; without a controller there is nothing to wait
    // for.
    return controller && controller->GameState() == HalvorineController::CrossraveVuvuState::Generating;
}

std::string HVRGameplayBehavior::StoreBonusAmountText(const Decimal& rawPercent)
{
    return percentFreeText(rawPercent);
}

// ----------------------------------------------------------------------------------------------- around it

static const HVRLevel* currentLevel()
{
    const auto controller = HalvorineController::Instance();
    // Points into the controller's own level, so it holds only until that level is reset or
    // replaced. Use it at once and do not store it.
    return controller && controller->CurrentLevel ? &*controller->CurrentLevel : nullptr;
}

std::string HVRMetaGameBehavior::GetLevelNameForTracking()
{
    const HVRLevel* level = currentLevel();
    // The first required word serves as the name. A level that is still to be laid out has no such
    // words yet and is called "None", like a missing one.
    return level && !level->FixedRequiredWords.empty() ? level->FixedRequiredWords.front() : "None";
}

std::string HVRMetaGameBehavior::GetLevelForTracking()
{
    const HVRLevel* level = currentLevel();
    // The seventh level of chapter 3 becomes "3-7".
    return level ? formatText("{0}-{1}", level->Chapter, level->LevelInChapter) : "None";
}

void HVRMetaGameBehavior::OnClickHome()
{
    if (auto screens = UIScreenController::Instance()) screens->Show(UIScreenController::MainScreenId);
}

void HVRMetaGameBehavior::PlayGame()
{
    // Takes the path of the menu's own button, so both ways of starting behave alike.
    if (const auto& menu = UIScreenMain_Halvorine::Instance) menu->OnPlayOrContinueButtonClicked();
}

bool HVRMetaGameBehavior::PlayChangedLevel()
{
    // Passes on the level the player has now. SkipToLevel drops any saved level, so even the same
    // number begins afresh.
    if (auto controller = HalvorineController::Instance()) controller->SkipToLevel(PlayerLevel());
    return false;
}

// ---------------------------------------------------------------------------------------------- developers

OptionPage& HVRHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Halvorine::Instance(); }

void HVRHackBehavior::AppendGameLevelInfo(std::string& info)
{
    HVRDataParser& levels = *HVRDataParser::Instance();
    const int player = App::getBehavior().metaGameBehavior().PlayerLevel();
    const auto line = [&](const char* format, const auto&... values) {
        // Adds to what the caller has already written.
        info += formatText(format, values...);
    };
    line("Level: <b>{0}</b>\n", player);
    line("Chapter: <b>{0}</b>\n", levels.GetCurrentChapter());
    line("Chapter Starting Level: <b>{0}</b>\n", levels.GetCurrentChapterFirstLevel());
    line("Chapter Ending Level: <b>{0}</b>\n\n", levels.GetCurrentChapterLastLevel());
    line("Total Hints Used: <b>{0}</b>\n\n", levels.DebugHintsThisChapter());
    // The remaining lines concern generated levels, so shipped ones end here.
    if (player <= Chaptered::lastShippedLevel) return;
    const HVRLevel level = levels.GetLevelDefinition(player);
    const float required = levels.Debug_GetCurrentDesiredRequiredWords(level.LevelInChapter);
    // Shows the wanted number both as computed and as a whole number; a half goes to the even
    // side, so 8.5 appears as 8.
    line("Num Req Words: <b>{0}</b> (Rounded: <b>{1}</b>)\n", required, int(std::nearbyint(required)));
    line("Desired # Req Words: <b>{0}</b> (Base: <b>{1}</b>)\n", levels.Debug_GetDesiredRequiredWords(),
         App::getGameEcon().plvDesiredNumReqWordsBase);
    line("Desired Req Words Deviations: <b>{0}</b>\n",
         levels.Debug_GetRequiredWordsDeviation(level.LevelInChapter));
    line("Desired # Req Words Increment: <b>{0}</b>\n", levels.Debug_GetRequiredWordsTotalIncrement());
    line("# Extra Words: <b>{0}</b>\n", level.NumExtraWords);
    line("# Word Length Values: <b>{0}</b>\n", level.NumWordLengths);
}
