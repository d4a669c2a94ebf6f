// What the board calls of parts that are on their way. Whoever brings the real ones deletes this file.
#include "crossword/extra_words/extra_word.h"
#include "crossword/main_controller.h"
#include "crossword/messages/compliment.h"
#include "crossword/wheel/text_preview.h"
#include "engine/scene/search.h"
#include "levels/tutorial/ftux_manager.h"

// WordsCompleted() returns a reference, so the text needs an object that outlives the call. A lone
// "|" means that no word is found yet.
static const std::string none = "|";

// Callers get null here and have to test for it before they use the controller. The same goes for
// ExtraWord and TextPreview below.
MainController* MainController::instance() { return nullptr; }
int MainController::ExtraWordsFound() const { return 0; }
void MainController::setExtraWordsFound(int) {}
const std::string& MainController::WordsCompleted() const { return none; }
void MainController::setWordsCompleted(const std::string&) {}
void MainController::setFreeHintsUsed(bool) {}
bool MainController::IsLevelComplete() const { return false; }
int MainController::GetHintsPerChapterThreshold() { return 0; }

ExtraWord* ExtraWord::instance() { return nullptr; }
// Hands the caller's own verdict back, so a word counts just as it did before the call and nothing
// is recorded for it.
bool ExtraWord::ProcessWord(const std::string&, const std::vector<Ref<LineWord>>&, bool isWord) { return isWord; }
void ExtraWord::CheckRequiredExtraWord(const std::string&) {}

TextPreview* TextPreview::instance() { return nullptr; }
void TextPreview::SetAnswerColor() {}
void TextPreview::SetValidColor() {}
void TextPreview::SetWrongColor() {}
void TextPreview::SetExistColor() {}
void TextPreview::FadeOut() {}

void LVCompliment::ShowRandom() {}
bool LVFTUXManager::IsShowing() { return false; }
void TextPreview::onCreate() {}
void TextPreview::onFirstFrame() {}
