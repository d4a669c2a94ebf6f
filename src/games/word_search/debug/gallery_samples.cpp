#include "debug/gallery/samples.h"
#include "games/word_search/windows/tdb_mystery_word_popup.h"
#include "presentation/kit/pieces.h"

static const WindowSample<WordSearch::TDBMysteryWordPopup> mysterySample{
    [](WordSearch::TDBMysteryWordPopup& popup) {
        popup.setEnabled(false); // there is no word list to point at
        addWords(popup.WordHighlight->object(), "T _ _ _ T", 44, Color::white());
    }};
