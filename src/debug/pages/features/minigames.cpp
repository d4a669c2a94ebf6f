/*
 * Builds the minigames page, mostly from pointers to member functions. Small templates turn a tool
 * of the shared manager or of a single minigame into a button action that looks up the instance at
 * the press and does nothing without one. Progress tools then refresh the checkpoint bar, while
 * checkpoint and rank tools have their own row read again. The later groups each serve one
 * minigame.
 */
#include "debug/pages/features/minigames.h"

#include "debug/pages/common_rows.h"
#include "minigames/emoji_match/controller.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/twisty_arrow/manager.h"
#include "minigames/two_emojis/manager.h"
#include "minigames/whack/screen.h"
#include "minigames/word_quiz/manager.h"

namespace {
// A minigame's tools do nothing while it isn't played.
template <class Game, class Result> Press whilePlayed(Result (Game::*tool)())
{
    // The tool's result is dropped, so tools of any return type fit. Writing (*game).*tool works
    // for raw and smart pointers alike.
    return [tool] {
        if (auto game = Game::Instance()) ((*game).*tool)();
    };
}

template <class Game> Press shows(const char* title, std::string (*text)(Game& game))
{
    // The instance is checked twice. At the press, so that no HUD opens and the panel stays if the
    // minigame isn't played; and at each reading of the text, because the game may end while the
    // HUD is still up.
    return [title, text] {
        if (!Game::Instance()) return;
        // readOut only makes an action; the closing parentheses run it at once.
        readOut(title, [text]() -> std::string {
            auto game = Game::Instance();
            return game ? text(*game) : "";
        })();
    };
}
// These two give a minigame's member function the plain function shape that shows() takes.
template <class Game> std::string levelOf(Game& game) { return game.CurrentLevelInfo(); }
template <class Game> std::string poolOf(Game& game) { return game.ReturnWordPool(); }

template <class Result> Press outcome(Result (MinigameManager::*end)())
{
    // The bar is updated after the manager has dealt with the outcome, so that it draws the new
    // state. It has its own check, as it may be absent while a minigame runs.
    return [end] {
        whilePlayed(end)();
        if (auto bar = MinigamesCheckpointSlider::Instance()) bar->UpdateUI();
    };
}

// The row key must match the one given to the value row in the same group.
Press moves(void (MinigameManager::*step)(), const char* row)
{
    return [step, row] {
        whilePlayed(step)();
        DebugOptions_Minigames::NotifyPropertyChanged(row);
    };
}
}

DebugOptions_Minigames::DebugOptions_Minigames()
{
    addBack("Minigames Hacks");
    using Host = MinigameManager;
    add("Progress Hacks", {{"CompleteLevel", "Complete Level", 10, outcome(&Host::HandleLevelComplete)},
                           {"FailLevel", "Fail Level", 11, outcome(&Host::HandleLevelFailed)},
                           {"RestartLevel", "Restart Level", 12, outcome(&Host::HandleGameRestart)}});
    auto checkpoint = [] { return toText(Host::Instance() ? Host::Instance()->GetCurrentPlayerLevel() : 0); };
    add("Checkpoint",
        {{"CheckPoint", "current:", -1, Shows{checkpoint}},
         {"PlayerLevelUp1", "+1", 1, moves(&Host::QAHACK_IncrementCheckpoint, "CheckPoint")},
         {"PlayerLevelDown1", "-1", 1, moves(&Host::QAHACK_DecrementCheckpoint, "CheckPoint")}});
    auto rank = [] { return Host::Instance() ? Host::Instance()->GetCurrentRank().rankName : "0"; };
    add("Rank", {{"Rank", "current:", -1, Shows{rank}},
                 {"PlayerRankUp1", "+1", 1, moves(&Host::QAHACK_IncrementRank, "Rank")},
                 {"PlayerRankDown1", "-1", 1, moves(&Host::QAHACK_DecrementRank, "Rank")}});
    auto free = [] { return Host::Instance() && Host::Instance()->QAHACK_FreeContinues(); };
    // The requested state is ignored and the manager's own is inverted: if free continues are on,
    // any press turns them off. Without a manager nothing changes and no row is told.
    auto flip = [](bool) {
        auto host = Host::Instance();
        if (!host) return;
        host->setQAHACK_FreeContinues(!host->QAHACK_FreeContinues());
        NotifyPropertyChanged("FreeContinues");
    };
    add("Continues", {{"FreeContinues", "Free Continues", 1, Turns{free, flip}}});

    using Whack = WhackUIController;
    add("Whack-A-Melon Hacks", {{"Pause15Seconds", "Pause 15 Seconds", 15, whilePlayed(&Whack::PauseHack)},
                                {"StopTimer", "Stop Timer", 16, whilePlayed(&Whack::StopTimerHack)},
                                {"ResumeTimer", "Resume Timer", 17, whilePlayed(&Whack::ResumeTimerHack)}});
    using Emoji = EmojiMatchController;
    add("Emoji Match Hacks",
        {{"EmojiMatchSlowDownTimer", "Slow Down Timer", 20, whilePlayed(&Emoji::PauseHack)},
         {"EmojiMatchStopTimer", "Freeze Timer", 21, whilePlayed(&Emoji::StopTimerHack)},
         {"EmojiMatchResumeTimer", "Resume Timer", 22, whilePlayed(&Emoji::ResumeTimerHack)}});
    // The actions keep these as bare pointers beyond the constructor, which works because they
    // point to literals.
    const char *pool = "Current Level Pool + Used Levels", *info = "Current Level Info";
    // Shown directly in its row rather than in a HUD, and empty while there is no quiz.
    auto answer = [] {
        return WordQuizManager::Instance() ? WordQuizManager::Instance()->ReturnCurrentAnswer() : "";
    };
    add("Word Quiz Hacks", {{"WordQuizShowCurrentLevelPool", "Show Current Level Pool", 25,
                             shows(pool, poolOf<WordQuizManager>)},
                            {"WordQuizShowAnswer", "Show Answer", 26, Shows{answer}}});
    add("Word Arrows Hacks",
        {{"WordArrowsDisplayLevelInfo", info, 27, shows(info, levelOf<TwistyGameManager>)}});
    // Uses the same two adapters as the quiz and the arrows, so this class has to offer both
    // CurrentLevelInfo and ReturnWordPool.
    add("Just 2 Emojis Hacks",
        {{"Vudi2ZivodiDisplayLevelInfo", info, 28, shows(info, levelOf<Vudi2ZivodiManager>)},
         {"Vudi2ZivodiDisplayLevelPool", "Show Current Level Pool", 28,
          shows(pool, poolOf<Vudi2ZivodiManager>)}});
}
