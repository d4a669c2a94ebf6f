/*
 * Makes the cells of a word, sets them in a row and reveals their letters, from saved progress, by
 * a hint or as a whole answer. Build comes first, since the other methods work on the cells it
 * makes; after a change of cellSize, ReBuild lays the same cells out again. The isShown flags of
 * word and cells hold the state of the game and may run ahead of the screen: ShowAnswer sets them
 * at once, while the letters still come in one by one. Taps on the cells arrive here too and are
 * passed on according to what is revealed.
 */
#include "crossword/board/cells/line_word.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/company_devices.h"
#include "core/util/mono_utils.h"
#include "crossword/board/rules/line_layout.h"
#include "crossword/board/word_region.h"
#include "crossword/hints/hint_picker_controller.h"
#include "crossword/main_controller.h"
#include "crossword/wheel/text_preview.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/draw/canvas.h"
#include "engine/ui/selectable.h"
#include "levels/definitions/definition_manager.h"
#include "player/player.h"

#include <algorithm>

static constexpr float betweenLetters = 0.1f; // seconds, of a word that appears

int LineWord::numLettersFound() const
{
    // Otherwise the cells are counted, so that hints and letters from crossing words are included:
    // two shown of five give 2 found and 3 remaining.
    if (isShown) return numLetters;
    return int(
        std::count_if(cells.begin(), cells.end(), [](const Ref<Cell>& cell) { return cell->isShown; }));
}

int LineWord::numLettersRemaining() const { return numLetters - numLettersFound(); }

// ------------------------------------------------------------------------------------------------ building

void LineWord::Build(const Template& cellType)
{
    // Split into characters, not bytes: an É takes two bytes in UTF-8 but one cell.
    const std::u32string word = letters(answer);
    numLetters = int(word.size());
    auto* picker = HintPickerController::Instance().get();
    for (int i = 0; i < numLetters; i++) {
        Cell& cell = *cellType.copy(&object()).get<Cell>();
        cells.emplace_back(cell);
        auto& button = cell.object().getOrAdd<Button>();
        if (picker) {
            button.transition = Selectable::Transition::Picture;
            button.pictures[size_t(Selectable::State::Disabled)] = picker->TileSpotHighlightDisabled();
        }
        // The capture refers to the cell itself, not to its Ref in the vector, which may move as
        // the vector grows.
        button.clicked.add(*this, [this, &cell] { tapped(cell); });
    }
    layCellsOut();
}

void LineWord::ReBuild()
{
    // Makes no new cells, so an answer that has become longer gets no more places than there are
    // cells.
    numLetters = int(letterCount(answer));
    layCellsOut();
}

void LineWord::layCellsOut()
{
    const std::u32string word = letters(answer);
    // With cells of 80 and a gap of 0.1 the step is 88, which puts the centres at x 40, 128 and
    // 216, measured from the lower left corner of the line.
    const float step = cellSize + cellSize * cellGap();
    for (int i = 0; i < numLetters && i < int(cells.size()); i++) {
        Cell& cell = *cells[size_t(i)];
        cell.letter = toUtf8(word[size_t(i)]);
        // Only the letter is scaled, to 0.5 for cells of 40; the cell object gets a new size below
        // and stays at scale 1.
        cell.SetScale(Vec3(1, 1, 1) * (cellSize / Cell::designSize));
        cell.object().setParent(&object(), Keep::Local);
        Transform& place = cell.transform();
        place.setSize({cellSize, cellSize});
        place.setScale(1);
        place.setLocalPosition({cellSize / 2 + float(i) * step, cellSize / 2});
    }
}

void LineWord::SetLineWidth()
{
    lineWidth = widthOfLine(int(letterCount(answer)), cellSize, cellGap());
    transform().setSize({lineWidth, cellSize});
}

void LineWord::MakeVisible(bool visible)
{
    for (const auto& cell : cells) cell->cellCanvasGroup->setAlpha(visible ? 1 : 0);
}

// ----------------------------------------------------------------------------------------- showing letters

void LineWord::SetProgress(const std::string& progress)
{
    // A record of another length is refused as a whole, before any cell has changed.
    if (progress.size() != cells.size()) {
        logWarning("Mismatched progress and level data, not caught. line: " + answer);
        return;
    }
    // Assumed until a digit other than 1 turns up: "101" shows the first and third letter and
    // leaves the word open.
    isShown = true;
    for (size_t i = 0; i < cells.size(); i++)
        if (progress[i] == '1')
            cells[i]->SetAndShowText();
        else
            isShown = false;
}

void LineWord::SetStarred()
{
    // A letter already there gets no coin, because the coin leaves when a letter flies in.
    for (const auto& cell : cells)
        if (!cell->isShown) cell->ShowStarred();
    isStarred = true;
}

void LineWord::ShowAnswer(float waitTime)
{
    // All flags are set before the first letter moves, so a count or a hint during the reveal
    // already finds the word complete.
    isShown = true;
    for (const auto& cell : cells) cell->isShown = true;
    startRoutine(reveal(waitTime));
}

Routine LineWord::reveal(float waitTime)
{
    if (waitTime > 0) co_await seconds(waitTime);
    for (size_t i = 0; i < cells.size(); i++) {
        // Letters already on display stay as they are, but their turn still takes 0.1 seconds. The
        // flag can't be asked here, as ShowAnswer has set it for each cell.
        if (!cells[i]->letterGroup->active()) flyIn(*cells[i]);
        co_await seconds(betweenLetters);
    }
}

// From the swiped word; on a screen without one the letter appears in its place.
void LineWord::flyIn(Cell& cell)
{
    TextPreview* swiped = TextPreview::instance();
    const auto tools = MonoUtils::instance;
    if (swiped && tools && tools->textFlyTransform)
        cell.Animate(swiped->object(), *tools->textFlyTransform);
    else
        cell.ShowHint();
}

Vec3 LineWord::ShowHint(Cell* cell)
{
    if (!cell) {
        // Without a chosen cell the first hidden one from the left is taken; if there is none,
        // cell stays null and the result is zero.
        const auto hidden =
            std::find_if(cells.begin(), cells.end(), [](const Ref<Cell>& c) { return !c->isShown; });
        if (hidden != cells.end()) cell = hidden->get();
    }
    if (cell) cell->ShowHint();
    // The hint may have revealed the last hidden letter.
    CheckShown();
    return cell ? cell->transform().position() : Vec3();
}

void LineWord::CheckShown()
{
    // Sets the flag but never takes it back. all_of is true of an empty list, so a word without
    // cells counts as shown.
    if (std::all_of(cells.begin(), cells.end(), [](const Ref<Cell>& cell) { return cell->isShown; }))
        isShown = true;
}

void LineWord::ShowExists()
{
    for (const auto& cell : cells)
        if (cell->isShown) cell->ShowExists();
}

// ------------------------------------------------------------------------------------------------- touches

void LineWord::tapped(Cell& cell)
{
    auto* picker = HintPickerController::Instance().get();
    if (cell.isShown) {
        // While the picker's group is on screen, a tap on a revealed letter does nothing.
        if (!picker || !picker->getHintPickerGroup() || !picker->getHintPickerGroup()->activeInScene())
            cell.TryDisplayWord();
    } else if (picker && HintPickerController::IsPickingHint) {
        picker->HintCellPicked(*this, cell);
    } else if (CompanyDevices::Instance().CompanyDevice() && WordRegion::hackTapToReveal) {
        cell.ShowHint();
        CheckShown();
    }
}

void LineWord::DisplayDefiniton()
{
    const MainController* controller = MainController::instance();
    if (isShown && App::Player()->level() > 2 && controller && !controller->IsLevelComplete())
        LVDefinitionManager::Instance()->displayDefinition(answer, false);
}

float cellGap() { return App::getBehavior().gameplayBehavior().LineWordCellGap(); }
