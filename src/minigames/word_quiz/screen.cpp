#include "minigames/word_quiz/screen.h"

#include "engine/draw/canvas.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "minigames/word_quiz/manager.h"

void WordQuizUIController::onFirstFrame()
{
    if (const auto host = MinigameManager::Instance())
        host->OnPauseClicked.add(*this, &WordQuizUIController::OnClickPause);
}

void WordQuizUIController::InitializeLevel(const WordQuizLevel& level)
{
    SpellingScreen::InitializeLevel(level.word, level.keyboardLetterNum,
                                    WordQuizManager::Instance()->ShouldShowFTUX());
    description->setText(level.definition);
    popIn(description->object());
}

void WordQuizUIController::HideUIForPopup(bool showing) { mainCanvasGroup->setAlpha(showing ? 0 : 1); }

// Not while an answer is judged: its result would come in the middle of the pause.
void WordQuizUIController::OnClickPause()
{
    if (IsPaused()) return;
    pauseCanvas->setActive(true);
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
    ui.lesson = screen.canvas.add<WordQuizFTUXManager>();
    ui.outOfCoins = TrackerPurchasePoints::MG_Wordquiz_Hint_OOC;
    ui.mainCanvasGroup = play.add<CanvasGroup>();

    Image& card = addPicture(play, "panel/card");
    card.transform().fillParent(70, 30, 70, 910);
    card.takesInput = false;
    addBundlePicture(card.object(), "wordquiz/book", {top, {0, -56}, {264, 180}});
    ui.description = addWords(card.object(), "", 84);
    ui.description->transform().fillParent(60, 250, 60, 60);
    ui.checkMarkCorrect = addResultMark(card.object(), true);
    ui.checkMarkWrong = addResultMark(card.object(), false);
    ui.addParts(play, {"minigame_word_meaning", "Which word means this?"});

    Ref<Button> resume, quit;
    ui.pauseCanvas = addPausePanel(screen.canvas, resume, quit);
    resume->clicked.add(ui, &WordQuizUIController::OnClickResume);
    quit->clicked.add(ui, &WordQuizUIController::OnClickQuit);
}

static const MinigameEntry entry{{.id = "WordQuiz",
                                  .name = "Word Quiz",
                                  .scene = "WordQuiz",
                                  .sprite = "WordQuiz",
                                  .unlockLevel = 4,
                                  .dlcPack = "wordquiz",
                                  .deeplinkIndex = 15},
                                 build};
