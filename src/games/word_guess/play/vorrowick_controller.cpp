/*
 * Runs the word game from choosing a level to judging guesses and giving hints. resume() goes on
 * with a saved level or hands over to StartNewLevel(), which takes a packaged level, generates one
 * or builds the daily challenge's. All of them end in InitializeLevel(), which fills the board,
 * tells the listeners and opens play. SubmitWord() then tells the listeners of each guess before
 * it changes the level. CurrentLevel and gameState are shared by all these steps, so the order in
 * which they are set matters.
 */
#include "games/word_guess/play/vorrowick_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/date_time_cheat.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/board/letter_buttons.h"
#include "games/word_guess/board/submitted_words.h"
#include "games/word_guess/rules/vorrowick_word_list.h"
#include "games/word_guess/rules/vrk_data_parser.h"
#include "games/word_guess/screens/game_screen.h"
#include "levels/content/game_level.h"
#include "levels/prefs.h"
#include "levels/tutorial/ftux_manager.h"
#include "levels/windows/help_popups.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

using Vorrowick::GameState;
using Vorrowick::LevelInfo;
using Daily = LVDailyChallengeManager;

void VorrowickController::InitMonoSingleton()
{
    // This notice loads the packaged levels early; resume() and StartNewLevel() also call
    // LoadLevels() in case it hasn't come yet.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnDeferredReady");
}

void VorrowickController::onFirstFrame()
{
    if (auto windows = LVWindowManager::Instance(); windows && windows->backgroundHandler)
        windows->backgroundHandler->SetDarkenedBackgroundAlpha(0);
    if (auto tutorial = LVFTUXManager::Instance()) {
        // Both callbacks stay with the tutorial manager, so they test the controller on each call
        // before they use it.
        tutorial->SkipToLevelCallback = [self = Ref(this)](int level) {
            if (self) self->SkipToLevel(level);
        };
        tutorial->SkipTutorialCallback = [self = Ref(this)] {
            if (self) self->SkipTutorial();
        };
    }
}

// --------------------------------------------------------------------------------------- the running level

bool VorrowickController::isFTUX() { return App::getBehavior().metaGameBehavior().PlayerLevel() < 3; }

bool VorrowickController::PlayingChallenge() { return Daily::PlayingChallenge(); }

int VorrowickController::ChallengeGuessesRemaining() const
{
    // Counted from the guesses themselves: 5 allowed and 3 made leave 2. This works because
    // AddFoundWord() drops no guess in the challenge. Without a level, the full number is left.
    return AllowedWordAttempts - (CurrentLevel ? int(CurrentLevel->foundWords.size()) : 0);
}

void VorrowickController::setFoundUnneededLetters(const std::string& letters)
{
    if (CurrentLevel) CurrentLevel->foundUnneededLetters = letters;
}

void VorrowickController::setWordsAttempted(int count)
{
    if (CurrentLevel) CurrentLevel->wordsAttempted = count;
}

// Looks the screen up on first use and keeps it. As long as there is no screen controller, or its
// game screen is of another type, the answer is null and the next call tries again.
UIScreenGame_Vorrowick* VorrowickController::gameScreen()
{
    if (!_gameScreen)
        if (auto screens = UIScreenController::Instance())
            _gameScreen =
                dynamic_cast<UIScreenGame_Vorrowick*>(screens->GetScreen(UIScreenController::GameScreenId));
    return _gameScreen.get();
}

// ----------------------------------------------------------------------------------------- packaged levels

std::string VorrowickController::nameOfLevel(int level)
{
    return formatText(Localization::Localize("level_#_upper", "LVL {0}"), level);
}

void VorrowickController::LoadLevels()
{
    // The flag is set on entry, so further calls return at once and leave the loaded levels, with
    // the guesses they hold, alone.
    if (std::exchange(loadedLevels, true)) return;
    const auto parser = VRKDataParser::Instance();
    // One slot more than there are levels, so that a level's number is its index. Slot 0 gets an
    // empty level, and numbers that the data leaves out stay null.
    levelInfos.assign(VRKDataParser::MaxPredefinedLevels + 1, nullptr);
    levelInfos[0] = std::make_shared<LevelInfo>();
    for (int chapter = 0; chapter <= parser->GetNumChapters(); chapter++) {
        const auto& levels = parser->GetLevelsForChapter(chapter);
        maxLevelsPerChapter = std::max(maxLevelsPerChapter, int(levels.size()));
        for (const Json& entry : levels) {
            const int number = parseInt(entry["n"].toText()).value_or(0);
            // A number that can't be read has become 0 and is skipped here, as is one beyond the
            // table, which would write outside it.
            if (number < 1 || number > VRKDataParser::MaxPredefinedLevels) continue;
            auto level = std::make_shared<LevelInfo>();
            level->name = nameOfLevel(number);
            level->word = entry["r"].toText();
            level->givenLetters = VRKDataParser::GetLevelGivenLetters(level->word, entry["e"].toText());
            level->numberOfLetterButtons = parseInt(entry["l"].toText()).value_or(0);
            level->levelIndex = number;
            level->levelChapterIndex = parseInt(entry["o"].toText()).value_or(0);
            level->chapter = chapter;
            // What the tutorial has typed besides the word itself.
            if (number == 1) level->setLetterPool("TACR");
            if (number == 2) level->setLetterPool("UODG");
            levelInfos[size_t(number)] = level;
        }
    }
}

bool VorrowickController::IsValidLevel(int level) const
{
    // The range is tested before the slot is read, and a slot without a level counts as invalid.
    // Before LoadLevels() the table is empty, so no number is valid. The getters below rely on
    // this and answer with a neutral value instead.
    return level >= 0 && level < LevelsCount() && levelInfos[size_t(level)];
}

int VorrowickController::GetChapterFromLevel(int level) const
{
    return IsValidLevel(level) ? levelInfos[size_t(level)]->chapter : 0;
}

std::string VorrowickController::GetNameFromLevel(int level) const
{
    return IsValidLevel(level) ? levelInfos[size_t(level)]->name : "invalid";
}

VorrowickController::Level VorrowickController::GetLevelInfoFromLevel(int level) const
{
    return IsValidLevel(level) ? levelInfos[size_t(level)] : nullptr;
}

int VorrowickController::GetWordLengthFromLevel(int level) const
{
    return IsValidLevel(level) ? int(levelInfos[size_t(level)]->word.size()) : 0;
}

// Builds a level from the parser's rules for its number and a random word, so two calls with the
// same number may give different words.
VorrowickController::Level VorrowickController::GenerateDynamicLevel(int number)
{
    const auto parser = VRKDataParser::Instance();
    if (!parser->initialized) parser->Initialize();
    const int most = std::min(int(App::getGameEcon().plvWordLengthMax), 7);
    // The length is held between 3 and the smaller of 7 and the economy's limit. With a limit of
    // 6, a wish for 8 gives 6. A limit of 2 is raised to 3, since std::clamp needs its lower bound
    // not to exceed the upper one.
    const int length = std::clamp(parser->DynamicWordLengthForLevel(number), 3, std::max(most, 3));
    auto level = std::make_shared<LevelInfo>();
    level->word = VorrowickWordList::Instance()->GetRandomWord(length);
    // There have to be at least as many buttons as the word has letters.
    level->numberOfLetterButtons = std::max(length, parser->DynamicNumLettersForLevel(number));
    const int place = sharedRandom().range(0, int(level->word.size()));
    const std::string given =
        parser->DynamicGivenLetterForLevel(number) ? level->word.substr(size_t(place), 1) : "";
    level->givenLetters = VRKDataParser::GetLevelGivenLetters(level->word, given);
    level->name = nameOfLevel(number);
    level->levelIndex = number;
    // Levels count from 1 and places in a chapter from 0: with 10 levels to a chapter, level 21
    // would get place 0 and level 30 place 9.
    level->levelChapterIndex = (number - 1) % VRKDataParser::levelsPerChapter;
    level->chapter = VRKDataParser::DynamicChapterForLevel(number);
    return level;
}

// ---------------------------------------------------------------------------------------- starting a level

void VorrowickController::PlayGame()
{
    // The level is set up before the game screen is asked for, so the screen finds it in place.
    UIScreenController::Instance()->whenStill(*this, [this] {
        resume();
        playSound(LVAudioDefinition::GeneralClip::SelectLevel);
        UIScreenController::Instance()->Show(UIScreenController::GameScreenId);
    });
}

void VorrowickController::resume()
{
    LoadLevels();
    const Level restored = LoadSave();
    LogSaveDebug(toText(int(gameState)) + " : " + (restored ? restored->word : "null") + " vs " +
                 RequiredWord());
    if (restored) {
        // Must come before InitializeLevel(), which works out from it whether the guesses are
        // already used up.
        if (PlayingChallenge()) AllowedWordAttempts = guessesOfChallenge();
        InitializeLevel(restored, false);
    } else {
        StartNewLevel(App::Player()->level());
    }
}

// The player may turn to or from the daily challenge next. A guess that was still on its way, or a later
// save, would then count for the wrong one of the two.
void VorrowickController::leave()
{
    // Saved before the state is cleared, and just for a level in play or out of guesses; one in
    // another state is left as it is.
    if (gameState == GameState::Active || gameState == GameState::GameOver) Save();
    isSaveNeeded = false;
    // From here on TryGiveHint() refuses, as it demands the Active state.
    gameState = GameState::None;
    inputWord->abandon();
}

void VorrowickController::StartNewLevel(int level)
{
    LoadLevels();
    if (PlayingChallenge()) {
        // The test for more than 0 keeps out the empty level in slot 0, which IsValidLevel()
        // accepts. A number without a packaged level falls through to a generated one.
        StartNewChallengeLevel();
    } else if (level > 0 && IsValidLevel(level)) {
        InitializeLevel(levelInfos[size_t(level)], true);
    } else {
        InitializeLevel(GenerateDynamicLevel(level), true);
        isSaveNeeded = true; // the word stays the same after a restart
        Save();
    }
}

// The stage's word comes from the server. Without one the day decides, so that the stage can be left and gone
// on with.
VorrowickController::Level VorrowickController::challengeLevel()
{
    auto level = std::make_shared<LevelInfo>();
    if (const GameLevel* stage = Daily::GetCurrentLevel()) {
        level->name = stage->levelName;
        // The word may come with bars between its parts and in lower case: "ap|ple" becomes
        // "APPLE".
        level->word = toUpper(replaceAll(stage->word, "|", ""));
    }
    // A missing word has length 0 and is replaced just like one that is too short or too long.
    if (level->word.size() < 3 || level->word.size() > 7) {
        VorrowickWordList& words = *VorrowickWordList::Instance();
        words.LoadGenerativeWordLists();
        const int day = int((DateTimeCheat::Today() - DateTime()).totalDays()); // as the challenge counts
        // Doubling the day leaves room for the evening: day 100 gives seed 200, its evening 201
        // and the next day 202. The same stage thus draws the same word again from the same list.
        Random ofTheDay(uint64_t(day) * 2 + (Daily::PlayingEvening ? 1 : 0));
        if (const auto& five = words.generativeWordLists[2]; !five.empty()) level->word = ofTheDay.pick(five);
    }
    const DailyChallengeTier* tier = Daily::GetCurrentTier();
    const int letters = tier && tier->availableLetters > 0 ? tier->availableLetters : 12;
    // The tier may offer fewer letters than the word has, so the word's length is the least.
    level->numberOfLetterButtons = std::max(letters, int(level->word.size()));
    level->givenLetters = VRKDataParser::GetLevelGivenLetters(level->word, "");
    return level;
}

// A tier that is missing or names no number gives 5 guesses.
int VorrowickController::guessesOfChallenge()
{
    const DailyChallengeTier* tier = Daily::GetCurrentTier();
    return tier && tier->guessesAllowed > 0 ? tier->guessesAllowed : 5;
}

void VorrowickController::StartNewChallengeLevel()
{
    // Set first, because InitializeLevel() compares it with the guesses made.
    AllowedWordAttempts = guessesOfChallenge();
    InitializeLevel(challengeLevel(), true);
}

// Puts a level on the board, whether new or restored. CurrentLevel has to be set before
// submittedWords and the listeners of onLevelStart are called, since MaxWordsShown() and the star
// controller read the word from it.
void VorrowickController::InitializeLevel(const Level& level, bool)
{
    gameState = GameState::Generating;
    CurrentLevel = level;
    LogSaveDebug("LevelInfo: " + level->ToString());
    LogSaveDebug("CurrentLevel: " + CurrentLevel->ToString());
    inputWord->Initialize(int(level->word.size()), level->givenLetters);
    submittedWords->Init(MaxWordsShown());
    inputLetterButtons->Initialize(level->letterPool(), !isFTUX());
    helpButton->setActive(App::Player()->level() <= VRKDataParser::MaxPredefinedLevels);
    // Listeners run while the state is still Generating. What needs a running game has to wait for
    // Active, as the stars' DisplayStars() does.
    onLevelStart();
    gameState = GameState::Active;
    trackLevelStart();
    // A restored challenge may have no guesses left: with 5 allowed and 5 made it goes straight to
    // GameOver and offers another try.
    const bool over = PlayingChallenge() && ChallengeGuessesRemaining() <= 0;
    if (over) gameState = GameState::GameOver;
    gameScreen()->ShowTryAgainGroup(over);
    explainRepeatedLetters();
}

// On the first two levels whose word has a letter twice.
void VorrowickController::explainRepeatedLetters()
{
    constexpr const char* shownKey = "multiLetter";
    constexpr int page = 3;
    const int shown = CPlayerPrefs::GetInt(shownKey);
    const std::string word = RequiredWord();
    const bool repeats = std::any_of(word.begin(), word.end(), [&](char letter) {
        return DisplayWord::GetCharCountInString(word, letter) > 1;
    });
    // The stored count is 0 before the first time and 1 before the second; at 2 the explanation
    // stays away.
    if (shown > 1 || !repeats) return;
    CPlayerPrefs::SetInt(shownKey, shown + 1);
    if (auto rules = showWindow<LVHowToPlayPopup>()) rules->OpenToPageIndex(page);
}

void VorrowickController::SkipToLevel(int level)
{
    // The player's level is changed and saved before the new level starts, because
    // InitializeLevel() reads it for the tutorial and the help button.
    App::getBehavior().metaGameBehavior().setPlayerLevel(level);
    App::Player()->SaveState();
    StartNewLevel(level);
    UIScreenController::Instance()->RefreshGameScene();
}

void VorrowickController::SkipTutorial()
{
    SkipToLevel(LVFTUXManager::Instance()->SkipTutorialLevel());
    UIScreenController::Instance()->RefreshGameScene();
}

// ------------------------------------------------------------------------------------------------- guesses

bool VorrowickController::SubmitWord(const std::string& word, bool legalWord)
{
    // Returns true for a word that was accepted, right or not, and false for one that isn't legal.
    // The comparison is made once, before the listeners and LevelComplete() run.
    const bool right = word == RequiredWord();
    {
        // The stars, the reward and the next level reach the disk in one step.
        const Preferences::Together together(preferences());
        // The listeners come first, so the star controller has credited its stars by the time
        // LevelComplete() runs.
        onWordSubmitted(legalWord, right);
        if (right) LevelComplete();
    }
    if (right) {
        // Deleted after the block above has closed, so the old level's file goes once the progress
        // has been written.
        if (!PlayingChallenge()) DeletePreviousSave();
        return true;
    }
    // Such a word is not added to the guesses, so it costs no attempt in the challenge either.
    if (!legalWord) {
        inputWord->Shake();
        submittedWords->ShowIllegalWordMessage();
        playSound("WordNotAccepted");
        return false;
    }
    submittedWords->AddWord(word);
    // Has to come before the check for the end of the challenge, which counts the guesses in this
    // list.
    AddFoundWord(word);
    inputWord->ClearInput(true);
    playSound("LegalWordAccepted");
    isSaveNeeded = true;
    // Saved before the check below, because reaching the end of the guesses clears isSaveNeeded.
    Save();
    CheckChallengeWordAttemptsGameOver();
    return true;
}

void VorrowickController::AddFoundWord(const std::string& word)
{
    auto& found = CurrentLevel->foundWords;
    // Outside the challenge the list holds as many guesses as the word has letters: with 5
    // letters, the sixth guess pushes out the first. The challenge keeps them all, since its
    // remaining attempts are counted from them.
    while (!PlayingChallenge() && !found.empty() && int(found.size()) >= MaxWordsShown())
        found.erase(found.begin());
    found.push_back(word);
}

void VorrowickController::AddFoundUnneededLetter(const std::string& letter)
{
    setFoundUnneededLetters(FoundUnneededLetters() + letter);
}

void VorrowickController::CheckChallengeWordAttemptsGameOver()
{
    if (!PlayingChallenge()) return;
    gameScreen()->UpdateLevelTitleText();
    if (ChallengeGuessesRemaining() == 1) submittedWords->ShowLastChallengeAttemptMessage();
    // With 5 attempts the game goes on after the fourth guess, with the message above, and ends
    // after the fifth.
    if (ChallengeGuessesRemaining() > 0) return;
    gameState = GameState::GameOver;
    isSaveNeeded = false;
    gameScreen()->ShowTryAgainGroup(true);
}

// --------------------------------------------------------------------------------------------------- hints

bool VorrowickController::GiveHint(int& position)
{
    // Position 0 is also what a refused hint leaves behind, so callers must go by the returned
    // value.
    position = 0;
    // While the input is closed, the hint is refused before anything is counted.
    if (!inputWord->allowInput) return false;
    const bool revealed = TryGiveHint(position);
    hintsUsed++;
    if (!revealed) return false;
    playSound(LVAudioDefinition::GeneralClip::UseHint);
    Prefs::UsedHint(false);
    VRKDataParser::Instance()->UsedHint();
    Save(); // before anybody pays for it
    return true;
}

// Without a game screen the flight is left out, but the hint still counts as given.
bool VorrowickController::GiveHint()
{
    int position = 0;
    if (!GiveHint(position)) return false;
    if (auto* screen = gameScreen()) screen->PlayFlyingHintAnimation(position);
    CurrentLevel->freeHintUsed = true;
    // GiveHint(position) has already saved the revealed letter; this second save adds the mark
    // that the free hint is gone.
    Save();
    return true;
}

// Picks the place to reveal in two passes from the left, skipping letters already given. Returns
// false if the level isn't active or no letter is left to give.
bool VorrowickController::TryGiveHint(int& position)
{
    if (gameState != GameState::Active) return false;
    const std::string word = RequiredWord();
    const auto isFound = [&](size_t at) {
        const auto& guesses = CurrentLevel->foundWords;
        // A letter counts as found when a guess had it in the right place. For CRANE, the guess
        // CRIMP finds positions 0 and 1, so the first pass reveals the A at position 2.
        return std::any_of(guesses.begin(), guesses.end(),
                           [&](const auto& guess) { return guess[at] == word[at]; });
    };
    const auto reveal = [&](size_t at, const std::string& why) {
        LogSaveDebug(why);
        position = int(at);
        inputWord->GiveLetterHint(position);
        // An assignment, not a comparison: it marks the level as changed for the Save() in
        // GiveHint() and returns true.
        return isSaveNeeded = true;
    };
    for (size_t i = 0; i < word.size(); i++)
        if (!inputWord->IsLetterGiven(int(i)) && !isFound(i))
            return reveal(i, "Hint: " + toText(word[i]) + " has not been found yet, revealing position " +
                                 toText(i));
    // Reached when the guesses together have found each letter not yet given. After CRIMP and
    // PLANE nothing of CRANE is missing, so the first letter not given, the C, is revealed.
    for (size_t i = 0; i < word.size(); i++)
        if (!inputWord->IsLetterGiven(int(i)))
            return reveal(i, "Hint: " + toText(word[i]) + " (pos " + toText(i) +
                                 ") given, even though the player has found everything ");
    return false;
}
