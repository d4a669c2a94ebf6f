/*
 * Switches the level editor between its two modes and stores edited levels in their chapter.
 * Activating a screen starts its work: the play screen rebuilds the board when enabled, and the
 * difference card fetches its text. Saving replaces the level's entry in the parser's chapter data
 * and then writes the whole chapter to the persistent files.
 */
#include "games/pet_rescue/debug/level_editor.h"

#include "app/app.h"
#include "core/client_log.h"
#include "engine/storage/files.h"
#include "games/pet_rescue/debug/level_editor_ui.h"
#include "games/pet_rescue/rules/data_parser.h"
#include "player/player.h"
#include "server/device/host_page_bridge.h"

#include <algorithm>

namespace Oakumbry {

void OakumbryLevelEditor::SwitchToPlayMode()
{
    // Edit goes off first, so the board that the play screen builds on being enabled already
    // counts as play mode and gets no column buttons.
    editModeParent->setActive(false);
    playModeParent->setActive(true);
}

void OakumbryLevelEditor::SwitchToEditMode()
{
    playModeParent->setActive(false);
    editModeParent->setActive(true);
    // Must come after both switches: BuildUI returns at once while isInPlayMode holds, and the new
    // board would have no buttons.
    OKBLevelEditorUI::Instance()->TestLevel();
}

void OakumbryLevelEditor::UpdateLevelData(int level, const OKBLevelData& data)
{
    const auto parser = OKBDataParser::Instance();
    // A reference to the parser's own list, so assigning to the found entry below changes the
    // chapter in memory too.
    std::vector<Json>& entries = parser->getLevelChapterData(level);
    const auto old = std::find_if(entries.begin(), entries.end(), [&](const Json& entry) {
        return entry.contains(LEVEL_ID_KEY) && entry[LEVEL_ID_KEY].toInt(-1) == level;
    });
    // A level that its chapter does not list is not added, and nothing is written.
    if (old == entries.end()) return;
    Json columns = Json::array();
    for (const auto& column : data.colData)
        columns.add(Json::object({{INITIAL_PET, column->initialPet},
                                  {MAX_COL_HEIGHT, column->maxHeight},
                                  {INITAL_LETTERS, column->letters}}));
    Json entry = Json::object({{LEVEL_ID_KEY, level}, {PETS_REQ_KEY, data.petsRequired}, {COL_KEY, columns}});
    // The new entry is built from the edited data alone, so these values have to be carried over
    // or saving would drop them. A key that the old entry lacks is not added.
    for (const char* kept : {PETS_SPARE_KEY, CRATE_CHANCE_KEY, SPIDER_CHANCE_KEY, BALLOON_CHANCE_KEY})
        if (old->contains(kept)) entry.set(kept, (*old)[kept]);
    *old = entry;
    const int chapter = parser->GetChapterForPlayerLevel(level);
    // The file holds a whole chapter, so the other levels' entries are written again along with
    // the changed one.
    WriteCachedData(
        chapter, Json::object({{CHAPTER_NUM_ID_KEY, toText(chapter)}, {LEVEL_ID_KEY, Json::array(entries)}}));
}

void OakumbryLevelEditor::WriteCachedData(int chapter, const Json& data)
{
    persistentFiles().write(OKBDataParser::chapterFileName(chapter), data.write());
    logError("writing new data of:\n" + PrettyPrint::printJSON(data));
}

void OakumbryLevelEditor::DisplayChapterData()
{
    const int level = App::Player()->level();
    const std::string text =
        PrettyPrint::printJSON(Json::array(OKBDataParser::Instance()->getLevelChapterData(level)));
    logError(text);
    WebPageBridge::OpenUrl("https://example.com/", text,
                           "Chapter " + toText(OKBDataParser::Instance()->GetChapterForPlayerLevel(level)));
}

void OKBPlayMode::ReloadLevel()
{
    if (auto editor = OKBLevelEditorUI::Instance()) editor->buildBoard();
}

void OKBPlayMode::ReturnToEditMode() { OakumbryLevelEditor::Instance()->SwitchToEditMode(); }

void OKBDiffDisplay::onEnable()
{
    const std::string difference = OKBLevelEditorUI::Instance()->getDiff();
    diffText->setText(difference.empty() ? "No Difference, how did you see this..." : difference);
}

} // namespace Oakumbry
