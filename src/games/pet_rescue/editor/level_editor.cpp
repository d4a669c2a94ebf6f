/*
 * Holds the level editor's change of modes and its way of saving. The two screens are switched by
 * activation, and the play screen and the difference card do their work when they are enabled. A
 * saved level goes from the edited data into a JSON entry, which takes the old one's place in the
 * parser's chapter, and the chapter is then written out as one file.
 */
#include "games/pet_rescue/editor/level_editor.h"

#include "app/app.h"
#include "core/client_log.h"
#include "engine/storage/files.h"
#include "games/pet_rescue/editor/level_editor_ui.h"
#include "games/pet_rescue/rules/data_parser.h"
#include "player/player.h"
#include "server/device/host_page_bridge.h"

#include <algorithm>

namespace Oakumbry {

void OakumbryLevelEditor::SwitchToPlayMode()
{
    // Switched off before Play comes on, because enabling Play rebuilds the board at once and the
    // editor should count as playing by then.
    editModeParent->setActive(false);
    playModeParent->setActive(true);
}

void OakumbryLevelEditor::SwitchToEditMode()
{
    playModeParent->setActive(false);
    editModeParent->setActive(true);
    // The board is rebuilt last, when edit mode holds again. The level as edited returns, without
    // what was played away.
    OKBLevelEditorUI::Instance()->TestLevel();
}

void OakumbryLevelEditor::UpdateLevelData(int level, const OKBLevelData& data)
{
    const auto parser = OKBDataParser::Instance();
    // Bound by reference: with a copy, the change would reach the file but not the chapter held in
    // memory.
    std::vector<Json>& entries = parser->getLevelChapterData(level);
    const auto old = std::find_if(entries.begin(), entries.end(), [&](const Json& entry) {
        return entry.contains("lvl") && entry["lvl"].toInt(-1) == level;
    });
    // Only an existing entry can be replaced, so an unknown level leaves both memory and file as
    // they were.
    if (old == entries.end())
        return;
    Json columns = Json::array();
    for (const auto& column : data.colData)
        columns.add(Json::object({{"ip", column->initialPet}, {"mch", column->maxHeight}, {"il", column->letters}}));
    Json entry = Json::object({{"lvl", level}, {"prq", data.petsRequired}, {"c", columns}});
    // OKBLevelData supplies no value for these four here, so they are taken from the old entry,
    // each only if it was there.
    for (const char* kept : {"spr", "cratc", "spdrc", "blonc"})
        if (old->contains(kept))
            entry.set(kept, (*old)[kept]);
    *old = entry;
    const int chapter = parser->GetChapterForPlayerLevel(level);
    WriteCachedData(chapter, Json::object({{"ch", toText(chapter)}, {"lvl", Json::array(entries)}}));
}

void OakumbryLevelEditor::WriteCachedData(int chapter, const Json& data)
{
    persistentFiles().write(OKBDataParser::chapterFileName(chapter), data.write());
    logError("writing new data of:\n" + PrettyPrint::printJSON(data));
}

void OakumbryLevelEditor::DisplayChapterData()
{
    const int level = App::Player()->level();
    const std::string text = PrettyPrint::printJSON(Json::array(OKBDataParser::Instance()->getLevelChapterData(level)));
    logError(text);
    WebPageBridge::OpenUrl("https://example.com/", text,
                           "Chapter " + toText(OKBDataParser::Instance()->GetChapterForPlayerLevel(level)));
}

void OKBPlayMode::ReloadLevel()
{
    // The play screen can be enabled while there is no editor UI, in which case no board is built.
    if (auto editor = OKBLevelEditorUI::Instance())
        editor->buildBoard();
}

void OKBPlayMode::ReturnToEditMode()
{
    OakumbryLevelEditor::Instance()->SwitchToEditMode();
}

void OKBDiffDisplay::onEnable()
{
    const std::string difference = OKBLevelEditorUI::Instance()->getDiff();
    diffText->setText(difference.empty() ? "No Difference, how did you see this..." : difference);
}

} // namespace Oakumbry
