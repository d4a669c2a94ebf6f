/*
 * Registers templates for two windows about extra words: the pot, which takes its layout from the
 * shared popup and refreshes this game's own progress when emptied, and a page put together here
 * that explains it.
 */
#include "crossword/extra_words/extra_words_popups.h"
#include "games/row_builder/play/extra_word.h"
#include "presentation/windows/window_template.h"

// The pot of extra words, opened.
class CRHExtraWordsPopup : public LVExtraWordsPopup {
protected:
    void emptyPot() override { CRHExtraWord::Instance()->UpdateExtraWordProgress(); }
};

static void buildPot(SceneObject& window)
{
    window.add<LVWindow>();
    frameWindow(window);
    // The popup component is made as the argument, so it exists before the shared layout is built
    // around it.
    LVExtraWordsPopup::build(window, window.add<CRHExtraWordsPopup>());
}
static const Template pot{"game/Cobblerush/ui/windows/LVExtraWordsPopup", buildPot};

static void buildInfo(SceneObject& window)
{
    window.add<LVWindow>();
    frameWindow(window);
    window.add<LVExtraWordsInfoPopup>();
    Card card = addWindowCard(window, {"extra_words_upper", "EXTRA WORDS"});
    SceneObject& tiles = addArea(card, "Word", {middle, {}, {700, 150}});
    const std::string word = "EXTRA";
    // The 2 is the middle index of a five-letter word: the tiles stand at -272, -136, 0, 136 and
    // 272. A word of another length needs another offset.
    for (size_t i = 0; i < word.size(); i++)
        addLetterTile(tiles, word.substr(i, 1), 122, {(float(i) - 2) * 136, 0});
    addParagraph(
        card, {"row_extra_words", "A row may spell a word that the level doesn't ask for. It still counts!"},
        48);
    addPicture(card, "picture/jar", {middle, {}, {200, 220}});
    addParagraph(card, {"extra_words_kept", "They land in this jar and earn you a reward."}, 48);
}
static const Template info{"game/Cobblerush/ui/windows/LVExtraWordsInfoPopup", buildInfo};
