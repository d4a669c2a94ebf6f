#include "games/crossword_fill/board/grid.h"

#include "core/storage/c_player_prefs.h"
#include "core/util/plugin_extension.h"
#include "engine/base/values/format.h"
#include "games/crossword_fill/play/halvorine_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/pieces.h"
#include "presentation/widgets/placement/following.h"
#include "social/advertising/ads.h"

#include <algorithm>

namespace Halvorine {

constexpr const char *keptLetters = "hvn_prog", *keptHints = "hvn_hint";
constexpr float letterShare = 0.62f; // of a cell's height

void Grid::onCreate()
{
    AdsUIController::Instance()->onAdToggled.add(*this, &Grid::onAdToggled);
    afterResize(object(), [this] { refit(); });
}

void Grid::onFirstFrame() { answerControl->AnswerInteractedEvent.add(*this, &Grid::ClearPreviewStates); }

// ---------------------------------------------------------------------------------------- building a level

void Grid::Generate(const std::vector<std::string>& words, const std::vector<std::shared_ptr<Field>>& slots,
                    int gridWidth, int gridHeight, const std::vector<std::string>& extraWords)
{
    closed = false;
    width = gridWidth;
    height = gridHeight;
    _fieldInfos = slots;
    // The answers' letters become no larger than this.
    _cellSize = cellSizeByWidth();
    answers = words;
    answers.insert(answers.end(), extraWords.begin(), extraWords.end());
    std::stable_sort(answers.begin(), answers.end(), [](const std::string& a, const std::string& b) {
        return std::pair(a.size(), a) < std::pair(b.size(), b);
    });
    answerControl->OnAnswersCreated.assign(*this, [this] { FinishGrid(); });
    answerControl->DestroyAnswers();
    answerControl->CreateAnswers(answers);
}

int Grid::cellSizeByWidth() const
{
    return (int(layoutElement->transform().size().x) - 2 * widthMargin) / width;
}

// The answers have taken their room.
void Grid::sizeCells()
{
    layOutNow(*layoutElement->parent());
    _cellSize = cellSizeByWidth();
    const int high = int(layoutElement->transform().size().y) - 2 * heightMargin;
    if (height * _cellSize > high) _cellSize = high / height;
    cellLayout().cell = Vec2{1, 1} * float(_cellSize);
    cellLayout().fixedColumns = width;
}

// The same cells and answers in another room, whatever is being done with them.
void Grid::refit()
{
    if (instantiatedCells.empty()) return;
    layOutNow(*layoutElement->parent());
    _cellSize = cellSizeByWidth();
    answerControl->measureAnew();
    sizeCells();
    for (const auto& cell : instantiatedCells) cell->text->setFontSize(float(_cellSize) * letterShare);
    answerControl->ResizeRemainingWords();
    layOutNow(*layoutElement->parent());
    answerControl->putLettersInPlace();
}

void Grid::FinishGrid()
{
    sizeCells();
    createCells();
    existingFields = _fieldInfos;
    lastChosenField = nullptr;
    for (const auto& field : existingFields) {
        field->isAnswer = [this](const std::string& word) { return answerControl->IsValidAnswer(word); };
        field->OnFieldStateChanged.remove(*this);
        field->OnFieldStateChanged.add(*this, &Grid::HandleFieldStateChanged);
    }
    linkFields();
    answerControl->OnAnswersCreated.remove(*this);
    LoadCurrentProgress();
}

void Grid::createCells()
{
    instantiatedCells.clear();
    squares.clear();
    MethodExtensionForComponentTransform::DestroyChildren(*cellsParent);
    for (int i = 0; i < width * height; i++) {
        Cell& cell = addCell(*cellsParent);
        cell.text->setFontSize(float(_cellSize) * letterShare);
        cell.OnCellChosen.add(*this, &Grid::OnCellSelected);
        cell.OnCellHovered.add(*this, &Grid::OnCellHovered);
        cell.OnCellLeft.add(*this, &Grid::OnCellLeft);
        cell.OnCellDragged.add(*this, &Grid::OnCellDragged);
        cell.OnCellPointerDown.add(*this, &Grid::OnCellPointerDown);
        popIn(cell.object(), 0.02f * float(i % width + i / width));
        instantiatedCells.emplace_back(cell);
        squares.push_back(&cell);
    }
}

void Grid::ClearLevel()
{
    instantiatedCells.clear();
    squares.clear();
    for (const auto& field : existingFields) field->cells.clear();
    MethodExtensionForComponentTransform::DestroyChildren(*cellsParent);
}

void Grid::close()
{
    closed = true;
    ClearCurrentProgress();
}

void Grid::onAdToggled()
{
    const auto controller = HalvorineController::Instance();
    if (controller && controller->GameState() == HalvorineController::CrossraveVuvuState::Playable)
        startRoutine(finishLater());
}

Routine Grid::finishLater()
{
    co_await nextFrame();
    FinishGrid();
}

// ------------------------------------------------------------------------------------------- placing words

void Grid::HandleFieldStateChanged(Field& field, std::string)
{
    if (!field.IsFilled()) return;
    answerControl->HandleWordSubmitted(field);
    if (!field.FilledWithValidAnswer()) return;
    for (size_t i = 0; i < field.cells.size(); i++)
        static_cast<Cell*>(field.cells[i])->bounce(0.05f * float(i));
}

void Grid::OnCellHovered(Cell& cell)
{
    const std::string word = answerControl->GetCurrentAnswer();
    if (cell.Owners.empty() || word.empty()) return;
    ClearPreviewStates();
    for (const auto& owner : cell.Owners) {
        if (!owner->TestWord(word)) continue;
        lastChosenField = owner.get();
        owner->Fill(true);
        answerControl->SetCurrentAnswerDirection(owner->direction);
        answerControl->SetCurrentAnswerColor(Color::white());
        return;
    }
}

void Grid::OnCellLeft(Cell&)
{
    if (!answerControl->GetCurrentAnswer().empty()) ClearPreviewStates();
}

void Grid::ClearPreviewStates()
{
    if (const Field* field = std::exchange(lastChosenField, nullptr)) field->Fill(false);
    answerControl->SetCurrentAnswerUnhighlighted();
}

void Grid::OnCellSelected(Cell& cell)
{
    if (closed || cell.Owners.empty()) return;
    const std::string word = answerControl->GetCurrentAnswer();
    if (word.empty()) {
        const auto filled = cell.GetFilledOwners();
        if (!cell.IsFilled() || keepsItsWords() || filled.empty() ||
            filled[0]->IsFilledByOtherOwnersOrHints())
            return;
        takeBack(*filled[0]);
        SaveCurrentProgress();
        return;
    }
    for (const auto& owner : cell.Owners) {
        if (!owner->SubmitWord(word)) continue;
        ClearPreviewStates();
        CheckGameComplete();
        return;
    }
}

void Grid::CheckGameComplete()
{
    if (!isSolved()) {
        SaveCurrentProgress();
        return;
    }
    close();
    OnGameComplete();
}

// ---------------------------------------------------------------------------------------- taking them back

void Grid::takeBack(Field& field)
{
    answerControl->SelectAnswer(field.filledWord);
    answerControl->DropCurrentWord();
    field.ClearField();
}

// Where the word may be dragged out: its hidden answer takes the place of the letters.
void Grid::OnCellPointerDown(Cell& cell, PointerEvent& event)
{
    if (!cell.IsFilled() || keepsItsWords()) return;
    const auto filled = cell.GetFilledOwners();
    DraggableAnswer* answer = filled.empty() ? nullptr : answerControl->find(filled[0]->filledWord);
    if (!answer) return;
    answer->SetDirection(filled[0]->direction);
    answer->SetCellSize(_cellSize);
    answer->transform().setPosition(filled[0]->GetPosition());
    answer->RepositionLetterChipsImmediately();
    answer->onRelease(event); // of an earlier press
    answer->grabAt(event.position);
}

void Grid::OnCellDragged(Cell& cell, PointerEvent& event)
{
    const auto filled = cell.GetFilledOwners();
    if (keepsItsWords() || filled.empty() || filled[0]->IsFilledByOtherOwnersOrHints()) return;
    answerControl->SelectAnswer(filled[0]->filledWord);
    answerControl->ForwardAnswerDrag(event);
    filled[0]->ClearField();
    SaveCurrentProgress();
}

void Grid::ClearAllAnswers()
{
    if (closed) return;
    Board::ClearAllAnswers();
    ClearPreviewStates();
    SaveCurrentProgress();
}

void Grid::ClearAllAnswersIncludingHints()
{
    for (const auto& field : existingFields)
        if (!field->cells.empty() && field->IsFilled()) takeBack(*field);
    ClearPreviewStates();
    ClearCurrentProgress();
    CPlayerPrefs::Save();
}

bool Grid::AddHint()
{
    if (closed || !writeHint()) return false;
    playSound(LVAudioDefinition::GeneralClip::UseHint);
    CheckGameComplete();
    return true;
}

// ---------------------------------------------------------------------------------------------- kept games

void Grid::SaveCurrentProgress()
{
    CPlayerPrefs::SetString(keptLetters, SerializeProgress());
    CPlayerPrefs::SetString(keptHints, SerializeHints());
    CPlayerPrefs::Save();
}

void Grid::ClearCurrentProgress()
{
    CPlayerPrefs::SetString(keptLetters, "");
    CPlayerPrefs::SetString(keptHints, "");
}

void Grid::LoadCurrentProgress()
{
    const std::string progress = CPlayerPrefs::GetString(keptLetters);
    if (DeserializeProgress(progress, CPlayerPrefs::GetString(keptHints)) || suppressDeserializeError) return;
    std::string letters = progress;
    std::erase(letters, '\n');
    logError(
        formatText("Can't match progress to {0} instantiated cells. Progress: {1}", squares.size(), letters),
        this);
}

// ----------------------------------------------------------------------------------------- the level's end

static std::vector<Ref<Cell>> cellsOf(const std::vector<std::shared_ptr<Field>>& fields, bool lastVisit)
{
    std::vector<Ref<Cell>> cells;
    for (const auto& field : fields)
        for (Square* square : field->cells) {
            const Ref<Cell> cell = static_cast<Cell*>(square);
            const auto known = std::find(cells.begin(), cells.end(), cell);
            if (known != cells.end() && !lastVisit) continue;
            if (known != cells.end()) cells.erase(known);
            cells.push_back(cell);
        }
    return cells;
}

void Grid::HighlightAllFields()
{
    const auto cells = cellsOf(existingFields, false);
    startRoutine(oneByOne(cells, std::min(0.6f / float(cells.size()), 0.05f), &Cell::Highlight, true));
}

void Grid::FadeAllFields()
{
    const auto cells = cellsOf(existingFields, true);
    startRoutine(oneByOne(cells, std::min(0.5f / float(cells.size()), 0.05f), &Cell::Fade, false));
}

Routine Grid::oneByOne(std::vector<Ref<Cell>> cells, float pause, void (Cell::*change)(bool), bool value)
{
    for (const auto& cell : cells) {
        if (cell) (cell.get()->*change)(value);
        co_await seconds(pause);
    }
}

} // namespace Halvorine
