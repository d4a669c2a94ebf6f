/*
 * Runs the edit screen: it picks the level, changes its data, and places a button below each
 * column of the board. The edits live in curData, and buildBoard starts a level and then lays out
 * curData on the board. When the board reports a new level, BuildUI takes over the board's data
 * and makes the buttons again. The player's current level names the level being edited, so
 * loading, comparing and saving all go by it. CheckDiff has to follow an edit for the save, reset
 * and difference buttons to be right.
 */
#include "games/pet_rescue/debug/level_editor_ui.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/debug/column_information.h"
#include "games/pet_rescue/debug/level_editor.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/rules/data_parser.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/pieces.h"

#include <algorithm>

namespace Oakumbry {

void OKBLevelEditorUI::InitMonoSingleton()
{
    OKBGameUIController::Instance()->OnLevelCreated.add(*this, &OKBLevelEditorUI::BuildUI);
    testLevelButton->clicked.add(*this, &OKBLevelEditorUI::TestInTestMode);
    chooseLevel->finished.add(*this, [this](const std::string& text) { ChangeLevel(text); });
    chooseLevel->setTextSilently(toText(App::Player()->level()));
}

void OKBLevelEditorUI::onFirstFrame()
{
    LVMusicController::SetEnabled(false, false);
    LVSoundController::SetEnabled(false);
}

// ------------------------------------------------------------------------------------------ column buttons

void OKBLevelEditorUI::BuildUI()
{
    // The board reports levels built for the play mode too, and those must stay free of editing
    // buttons.
    if (OakumbryLevelEditor::Instance()->isInPlayMode()) return;
    if (parentTransform) parentTransform->destroy();
    curData = OKBGameUIController::Instance()->currentData();
    parentTransform = addFilling(object(), "Column Buttons");
    parentTransform->moveToBack(); // below the panel
    curPetsRequiredText->setText(toText(curData->petsRequired));
    RefreshRowButtons(0);
    CheckDiff();
}

void OKBLevelEditorUI::hideColumnButtons()
{
    // A button may already be gone, because BuildUI destroys the parent that holds them all, hence
    // the test of each reference.
    for (const auto& [column, button] : colButtons)
        if (button) button->destroy();
    colButtons.clear();
    AddColButton->setActive(false);
}

void OKBLevelEditorUI::RefreshRowButtons(float delay)
{
    AddColButton->setActive(false);
    // A new request replaces one that is still waiting, so two refreshes cannot both add buttons.
    // It stops this component's other routines as well.
    stopAllRoutines();
    startRoutine(refresh(delay));
}

Routine OKBLevelEditorUI::refresh(float delay)
{
    co_await seconds(delay);
    hideColumnButtons();
    co_await seconds(0.5f);
    // Read after the waits, so the buttons follow the columns and tile positions as they are by
    // then.
    const auto columns = OKBGameUIController::Instance()->currentColumns();
    for (const auto& column : columns)
        if (column) AddColInformation(*column);
    if (columns.size() < MOST_COLUMNS) {
        AddColButton->setActive(true);
        if (!columns.empty() && columns.back()) {
            // The loop above has made a button for the last column, so the lookup finds one. The
            // add button goes 150 to its right.
            Vec3 place = colButtons[columns.back().get()]->transform().localPosition() + Vec3{150, 0};
            // Past the edge it moves to the edge and one step down. With the right side at 540 the
            // edge is 480: a last button at 300 gives 450, which stays, while one at 400 gives
            // 550, which becomes 480 and 110 lower.
            if (const float edge = transform().rect().right() - 60; place.x > edge)
                place = {edge, place.y - 110}; // a full board leaves no room beside it
            AddColButton->transform().setLocalPosition(place);
        }
    }
}

void OKBLevelEditorUI::AddColInformation(OKBGameColumn& column)
{
    SceneObject& button = ColDataDisplay->copy(parentTransform.get());
    const auto& tiles = column.myTiles();
    // The first tile gives the place, or the column itself when it has no tiles. The next line
    // then moves the button 120 down in local units.
    button.transform().setPosition((tiles.empty() ? column.transform() : tiles[0]->transform()).position());
    button.transform().setLocalPosition(button.transform().localPosition() - Vec3{0, 120});
    button.get<Button>()->clicked.add(*this,
                                      [this, chosen = Ref(column)] { colInfoDisplay->SetMyCol(*chosen); });
    colButtons[&column] = button;
    const std::string& written = column.myData().letterData;
    // Where the data has the mark for a generated letter, the tile shows the mark and not the
    // letter it was given. The loop stops at the shorter of the two, as tiles and written letters
    // may differ in number.
    for (size_t i = 0; i < tiles.size() && i < written.size(); i++)
        if (written[i] == ColData::generatedCharacterSpace) tiles[i]->SetLetter(written[i]);
}

// --------------------------------------------------------------------------------------------------- level

void OKBLevelEditorUI::buildBoard()
{
    OakumbryController::currentMode = OakumbryGameMode::ChapterMode;
    // The qualified name calls OKBGameMode's own StartLevel, even if the current mode overrides
    // it. Init comes afterwards, so that the edited data replaces what the start laid out. Without
    // curData the started level stays.
    OakumbryController::Instance()->currentGame().OKBGameMode::StartLevel();
    if (curData) OKBGameUIController::Instance()->Init(curData);
}

void OKBLevelEditorUI::TestLevel()
{
    // The buttons are keyed by pointers to the present columns, so they are cleared before the
    // board is built anew.
    hideColumnButtons();
    saveLevelButton->object().setActive(true);
    buildBoard();
    CheckDiff();
}

void OKBLevelEditorUI::TestInTestMode() { OakumbryLevelEditor::Instance()->SwitchToPlayMode(); }

void OKBLevelEditorUI::EditLevel()
{
    saveLevelButton->object().setActive(false);
    testLevelButton->object().setActive(true);
}

void OKBLevelEditorUI::AddCol()
{
    if (!curData) return;
    // Also hides the add button, so it cannot be pressed again while the column is being filled.
    hideColumnButtons();
    startRoutine(addColumn());
}

Routine OKBLevelEditorUI::addColumn()
{
    const auto board = OKBGameUIController::Instance();
    // The first one is empty.
    const auto copy =
        std::make_shared<ColData>(curData->colData.empty() ? ColData() : *curData->colData.back());
    // A new column starts as a copy of the last one. The list and the board get the same new
    // object, so later edits to it leave the column it was copied from alone.
    curData->colData.push_back(copy);
    board->AddNewCol(copy);
    const auto column = board->currentColumns().back();
    co_await board->AddLettersToColumn(column, copy->initialLetters());
    if (copy->initialPet) co_await board->AddPetToColumn(column);
    co_await seconds(0.2f);
    CheckDiff();
    RefreshRowButtons(0); // ends this routine
}

void OKBLevelEditorUI::UpdatePetsRequired(int shift)
{
    if (!curData) return; // the board is still being built
    // At least one pet stays required: at 1, a shift of -1 would give 0 and is ignored.
    if (curData->petsRequired + shift > 0) {
        curData->petsRequired += shift;
        curPetsRequiredText->setText(toText(curData->petsRequired));
    }
    CheckDiff();
}

void OKBLevelEditorUI::IndexLevel(int move)
{
    // Levels count from 1, so stepping back from level 1 does nothing.
    if (App::Player()->level() + move > 0) ChangeLevel(App::Player()->level() + move);
}

void OKBLevelEditorUI::ChangeLevel(int level)
{
    if (level < 1) return;
    hideColumnButtons();
    // Set before the data is fetched and compared, because getDiff and SaveLevel take the level
    // number from the player.
    App::Player()->setLevel(level);
    App::Player()->SoftSave();
    chooseLevel->setTextSilently(toText(level));
    curData = OKBDataParser::Instance()->GetLevelData(level);
    TestLevel();
    CheckDiff();
}

void OKBLevelEditorUI::ChangeLevel() { ChangeLevel(chooseLevel->text()); }

void OKBLevelEditorUI::ChangeLevel(const std::string& text)
{
    // Text that is no number is ignored, and so is the present level, which would otherwise be
    // loaded again and lose unsaved edits. Numbers below 1 are turned away by the overload called
    // here.
    if (const auto level = parseInt(text); level && *level != App::Player()->level()) ChangeLevel(*level);
}

void OKBLevelEditorUI::ResetLevelData()
{
    // Copies the level, so that edits do not reach the parser's object, which getDiff compares
    // with. If the parser has no such level, the edited data stays.
    if (const auto written = OKBDataParser::Instance()->GetLevelData(App::Player()->level()))
        curData = std::make_shared<OKBLevelData>(*written);
    TestLevel();
}

void OKBLevelEditorUI::SaveLevel()
{
    if (curData) OakumbryLevelEditor::UpdateLevelData(App::Player()->level(), *curData);
    CheckDiff();
}

void OKBLevelEditorUI::DisplayChapterData() { OakumbryLevelEditor::DisplayChapterData(); }

// ---------------------------------------------------------------------------------------------- difference

void OKBLevelEditorUI::CheckDiff()
{
    const bool differs = !getDiff().empty();
    for (const auto& button : {saveLevelButton, resetLevelButton, displayDiffButton})
        button->object().setActive(differs);
}

std::string OKBLevelEditorUI::getDiff() const
{
    // With nothing being edited, or no such level in the chapter data, the result is empty, which
    // CheckDiff takes as no difference.
    const auto written = curData ? OKBDataParser::Instance()->GetLevelData(App::Player()->level()) : nullptr;
    if (!written) return {};
    std::string lines;
    auto add = [&](const char* text, auto... values) { lines += formatText(text, values...) + "\n"; };
    if (written->petsRequired != curData->petsRequired)
        add("Pets Required changed from {0} to {1}", written->petsRequired, curData->petsRequired);
    const size_t before = written->colData.size(), now = curData->colData.size();
    if (before != now)
        add(now < before ? "Total cols reduced! from {0} to {1}" : "Total cols increased! from {0} to {1}",
            before, now);
    // Columns are compared by position, and only as far as both versions have them. If the second
    // of five is deleted, the old second is compared with the former third, so the later columns
    // may be listed as changed too. The text counts columns from 1.
    for (size_t i = 0; i < std::min(before, now); i++) {
        const ColData &old = *written->colData[i], &edited = *curData->colData[i];
        if (old.initialPet != edited.initialPet)
            add("Col {0} initial pet was {1} but now it is {2}", i + 1, old.initialPet, edited.initialPet);
        if (old.letterData != edited.letterData)
            add("Col {0} tile data was {1} but now it is {2}", i + 1, old.letterData, edited.letterData);
    }
    return lines;
}

} // namespace Oakumbry
