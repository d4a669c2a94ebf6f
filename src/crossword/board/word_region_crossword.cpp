/*
 * Builds the board on which words cross and scales it as a whole. Its load takes the same steps as
 * the list board but keeps the words in level order, since lines and planned positions are matched
 * by index. The lines are first made with cells of their own; fillGrid then merges the cells that
 * fall on one position and hands them to the grid layout. Progress is saved after the merge, and
 * finishLoading calls the listeners last.
 */
#include "crossword/board/word_region_crossword.h"

#include "core/util/mono_utils.h"
#include "core/util/random_set.h"
#include "crossword/board/rules/answer_rules.h"
#include "crossword/board/rules/grid_plan.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/ui/layout.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/prefs.h"

#include <algorithm>

// fillGrid writes to this layout without a test, so the board's object must carry one.
void WordRegionCrossword::onCreate() { grid = object().get<GridLayout>(); }

void WordRegionCrossword::Load(const GameLevel& level, Object* receiver,
                               std::function<void()> loadCompleteCallback)
{
    gameLevel = level;
    if (receiver && loadCompleteCallback)
        onLevelLoadCompleteAction.add(*receiver, std::move(loadCompleteCallback));
    startRoutine(load());
}

Routine WordRegionCrossword::load()
{
    co_await endOfFrame();
    std::vector<std::string> words = wordsOf(gameLevel.answers);
    validWords = wordsOf(gameLevel.extraWords);
    ExtraRequiredList.clear();
    const std::vector<std::string> progress = GetLevelProgress();
    chooseStarredWord();
    addStarredWords(words);

    numWords = int(words.size());
    SetupHackedWordsLists(words);
    // The lines become siblings of the board and not its children, because the grid layout would
    // otherwise give them places among the cells.
    addLines(words, progress, *object().parent());
    std::vector<int> letters;
    for (const auto& line : lines) letters.push_back(line->numLetters);
    fillGrid(GridPlan(letters, gameLevel.coords, gameLevel.gridSize));
    SaveLevelProgress(); // so that another start finds the same starred word
    // Forgets the last height so that ScaleToFit acts even though the area is the same: the number
    // of cells has changed, and with it the scale.
    previousSafeHeight = 0;
    ScaleToFit();
    finishLoading();
}

void WordRegionCrossword::chooseStarredWord()
{
    int needed = ExtraRequiredList.empty() ? CalculateRequiredExtraWords() : 0;
    if (MRLDataParser::Instance()->QAHACK_NoExtraRequired) {
        needed = 0;
        ExtraRequiredList.clear();
        debug_lastReqDetermination = "qa hack no extra";
    }
    // Starred words from saved progress stay as they are, so a resumed level does not draw again.
    if (needed == 0 || !ExtraRequiredList.empty()) return;
    const std::vector<std::string> available = wordsOf(gameLevel.availExtraReq);
    if (available.empty())
        return logError("No extra required words available for level " + gameLevel.levelName);
    // Words of middling length come up most.
    const auto byLength = [](const std::string& a, const std::string& b) {
        return letterCount(a) < letterCount(b);
    };
    // Just one shortest and one longest word get half the weight. For lengths 3, 4, 4, 5, 6 the
    // weights are 1, 2, 2, 2, 1, so the first comes up once in 8 draws and each of the middle ones
    // twice.
    const auto [shortest, longest] = std::minmax_element(available.begin(), available.end(), byLength);
    RandomSet draw;
    for (auto word = available.begin(); word != available.end(); ++word)
        draw.add(int(word - available.begin()), word == shortest || word == longest ? 1 : 2);
    ExtraRequiredList = {available[size_t(draw.roll())]};
}

int WordRegionCrossword::CalculateRequiredExtraWords()
{
    if (LVDailyChallengeManager::PlayingChallenge()) {
        debug_lastReqDetermination = "playing challenge";
        return 0;
    }
    return isStarredLevel(Prefs::currentLevel() - 1) ? 1 : 0;
}

// Position by position in reading order, as the layout places its children.
void WordRegionCrossword::fillGrid(const GridPlan& plan)
{
    width = plan.width;
    height = plan.height;
    transform().setSize({float(width) * CELL_SIZE, float(height) * CELL_SIZE});
    grid->fixedColumns = width;
    grid->cell = {CELL_SIZE, CELL_SIZE};

    // One entry for each position, row by row: with a width of 5, column 3 of row 2 is entry 2 * 5
    // + 3 = 13. An entry left empty gets a filler below.
    std::vector<Ref<Cell>> cells(size_t(width * height));
    for (size_t word = 0; word < lines.size(); word++)
        for (size_t letter = 0; letter < plan.words[word].size(); letter++) {
            Ref<Cell>& own = lines[word]->cells[letter];
            const GridPoint point = plan.words[word][letter];
            // A letter outside the grid has no entry here. Its cell is hidden but stays with the
            // line, so the line keeps its number of cells.
            if (!plan.contains(point)) {
                own->object().setActive(false);
                continue;
            }
            Ref<Cell>& there = cells[size_t(point.y * width + point.x)];
            if (!there) {
                there = own;
                continue;
            }
            // Carries a letter restored from progress over to the cell that stays. This must come
            // before the line's own cell is replaced, or the saved letter would vanish.
            if (own->isShown && !there->isShown) there->SetAndShowText();
            own->object().setActive(false);
            own = there;
        }

    for (int place = 0; place < width * height; place++) {
        Cell* cell = cells[size_t(place)].get();
        if (!cell) {
            // The layout goes by the order of children alone, so without a filler all later cells
            // would move up by one.
            emptyCellTemplate->copy(&object()).setName("cell " + toText(place % width) + "," +
                                                       toText(place / width) + " (empty)");
            continue;
        }
        cell->object().setParent(&object(), Keep::Local);
        cell->transform().setScale(1);
        cell->SetScale({1, 1, 1});
        if (plan.isLarge()) cell->RecolorCell();
    }
    layOutNow(object());
}

void WordRegionCrossword::ScaleToFit()
{
    if (!safeAreaChanged()) return;
    // The tighter direction decides. If a cell measured 100, a board of 5 by 4 in an area of 1000
    // by 600 would get min(2, 1.5) = 1.5.
    baseScale =
        std::min(safeSize().x / (float(width) * CELL_SIZE), safeSize().y / (float(height) * CELL_SIZE));
    transform().setScale(baseScale);
}
