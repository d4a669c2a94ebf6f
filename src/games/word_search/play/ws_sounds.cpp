/*
 * Reads the sound table of the word search from a packaged JSON file. load() fills a fresh
 * WSSounds through fromJson, for which fields() pairs each JSON key with the member that takes its
 * value.
 */
#include "games/word_search/play/ws_sounds.h"

#include "engine/base/resources.h"

namespace WordSearch {

WSSounds WSSounds::load()
{
    WSSounds sounds;
    // Without the file the result keeps its defaults: music changes per level, and the paths and
    // lists are empty.
    if (const auto file = loadJson("game/Tindlebrook/WSSounds")) fromJson(*file, sounds);
    return sounds;
}

void WSSounds::fields(FieldList<WSSounds>& field)
{
    field("changeMusic", &WSSounds::changeMusic);
    field("selectForward", &WSSounds::selectForward);
    field("selectBack", &WSSounds::selectBack);
    field("showingChapters", &WSSounds::showingChapters);
    field("selectLevel", &WSSounds::selectLevel);
    field("highlightSuccess", &WSSounds::highlightSuccess);
    field("highlightFailure", &WSSounds::highlightFailure);
    field("winSound", &WSSounds::winSound);
    field("hintSound", &WSSounds::hintSound);
    field("startBoard", &WSSounds::startBoard);
    field("clearBoard", &WSSounds::clearBoard);
    field("levelComplete", &WSSounds::levelComplete);
    field("coinCollect", &WSSounds::coinCollect);
    field("coinDeposit", &WSSounds::coinDeposit);
    field("selectAdd", &WSSounds::selectAdd);
    field("selectRemove", &WSSounds::selectRemove);
}

} // namespace WordSearch
