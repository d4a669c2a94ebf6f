#include "minigames/word_quiz/screen.h"

#include "engine/draw/canvas.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/word_quiz/manager.h"

void WordQuizUIController::onFirstFrame()
{
    if (const auto host = MinigameManager::Instance())
        host->OnPauseClicked.add(*this, &WordQuizUIController::OnClickPause);
}

void WordQuizUIController::InitializeLevel(WordQuizLevel& level)
{
    SpellingScreen::InitializeLevel(level.word, WordQuizManager::Instance()->ShouldShowFTUX());
    level.keyboardLetterNum = int(spelling.keys.size());
    description->setText(level.definition);
    popIn(description->object());
}

void WordQuizUIController::HideUIForPopup(bool showing) { mainCanvasGroup->setAlpha(showing ? 0 : 1); }

// Not while an answer is judged: its result would come in the middle of the pause.
void WordQuizUIController::OnClickPause()
{
    if (IsPaused()) return;
    pauseCanvas->setActive(true);
    MinigameAudioController::Instance()->PlayButtonSound(0);
}

void WordQuizUIController::OnClickResume() { pauseCanvas->setActive(false); }

void WordQuizUIController::OnClickQuit()
{
    pauseCanvas->setActive(false);
    WordQuizManager::Instance()->QuitGame();
}

static void build()
{
    const MinigameScreen screen = addMinigameScreen("WordQuiz", true);
    SceneObject& play = screen.play;
    auto& ui = screen.canvas.add<WordQuizUIController>();
    screen.canvas.add<WordQuizManager>().wordQuizUIController = ui;
    ui.outOfCoins = TrackerPurchasePoints::MG_Wordquiz_Hint_OOC;
    ui.mainCanvasGroup = play.add<CanvasGroup>();

    Image& card = addPicture(play, "panel/card");
    card.transform().fillParent(70, 30, 70, 890);
    card.takesInput = false;
    Image& book = addPicture(card.object(), "shape/circle", {top, {0, -56}, {264, 180}});
    book.setPicture("bundles/wordquiz/book");
    ui.description = addWords(card.object(), "", 84);
    ui.description->transform().fillParent(60, 250, 60, 60);
    ui.checkMarkCorrect = addResultMark(card.object(), true);
    ui.checkMarkWrong = addResultMark(card.object(), false);
    ui.addParts(play, {"minigame_word_meaning", "Which word means this?"});

    const PausePanel pause = addPausePanel(screen.canvas);
    ui.pauseCanvas = pause.panel;
    pause.resume.clicked.add(ui, &WordQuizUIController::OnClickResume);
    pause.quit.clicked.add(ui, &WordQuizUIController::OnClickQuit);
}

static const MinigameEntry entry{{.id = "WordQuiz", .name = "Word Quiz", .scene = "WordQuiz", .sprite = "WordQuiz",
                                  .unlockLevel = 4, .dlcPack = "wordquiz", .deeplinkIndex = 15},
                                 build};
