/*
 * Turns the rows of a generated track into scene objects, a section at a time. Spawnlevel places
 * everything up to the second row of words; each later SpawnNext adds the rows up to the next row
 * of words and drops the oldest section once three are held. lastRowSpawned links the two: it is
 * the row where the last run stopped, and 0 after Spawnlevel means that nothing is left to place.
 * Rows pass through placeRow to SpawnThing, and each new block then gets its row and text from
 * SetupFromData.
 */
#include "minigames/snake_block/streamer.h"

#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/draw/text/text.h"
#include "minigames/snake_block/manager.h"

using Cell = SnakeGridSpaceType;

void SnakeBlockBlock::SetupFromData(int ownRow, int column)
{
    row = ownRow;
    if (myType != Cell::wordBlockadeValid && myType != Cell::wordBlockadeInvalid) return;
    // Item 0 is the word, 1 to 4 are the texts that are none. With the word in column 2 the others
    // show texts 1, 2 and 4, and text 3 goes unused.
    const int item = myType == Cell::wordBlockadeValid ? 0 : column + 1;
    wordText->setText(toUpper(SnakeBlockManager::Instance()->GetWordForRowColumnIndex(row, item)));
}

// Gives true in the same call that takes the last letter, and again for a text that is already
// empty.
bool SnakeBlockBlock::RemoveLastLetter()
{
    std::string text = wordText->text();
    if (!text.empty()) text.pop_back();
    wordText->setText(text);
    return text.empty();
}

Rect SnakeBlockBlock::box() const
{
    // A block is as wide as the default spriteWidth, so neighbours in a row leave no gap between
    // their boxes.
    const Vec2 size = myType == Cell::foodSpace ? Vec2{0.7f, 0.7f} : Vec2{1.5f, 0.8f};
    const Vec2 place = transform().localPosition().xy();
    return {place.x - size.x / 2, place.y - size.y / 2, size.x, size.y};
}

// ------------------------------------------------------------------------------------------------ streamer

SceneObject* SnakeBlockLevelStreamer::SpawnThing(Cell type, float x, float y)
{
    // Indexed by the value of the cell type, so the order must follow SnakeGridSpaceType. The
    // choice between the two rocks draws a random number on each call, whatever the type.
    const Make makers[] = {nullptr,         sharedRandom().range(0, 2) ? blockerObject : blockerObject2,
                           correctWord,     incorrectWord,
                           foodObject,      finishLinePart,
                           correctWordFtux, incorrectWordFtux,
                           ftuxMessageBlank};
    const int index = int(type);
    if (index < 1 || index > 8 || !makers[index]) return nullptr;
    SceneObject& thing = makers[index](object());
    thing.transform().setLocalPosition({x, y});
    if (type == Cell::blankFtuxMessage) SnakeBlockManager::Instance()->avoidText = thing;
    return &thing;
}

SceneObject& SnakeBlockLevelStreamer::addHolder(int number)
{
    SceneObject& holder = object().add("SectionHolder " + toText(number));
    sectionHolders.push_back(holder);
    return holder;
}

bool SnakeBlockLevelStreamer::placeRow(int row, SceneObject& holder)
{
    const SnakeTrack::Row& cells = SnakeBlockManager::Instance()->LevelData()[size_t(row)];
    SceneObject& parent = holder.add("RowParent " + toText(row));
    for (int column = 0; column < SnakeTrack::columns; column++) {
        SceneObject* thing = SpawnThing(cells[size_t(column)], columnX(column), float(row));
        if (!thing) continue;
        thing->get<SnakeBlockBlock>()->SetupFromData(row, column);
        thing->setParent(&parent);
    }
    // A row of words has them in all four cells, so the last one tells. The tutorial's message row
    // ends in a blank and doesn't count.
    return isWord(cells.back());
}

void SnakeBlockLevelStreamer::Spawnlevel()
{
    lastRowSpawned = 0;
    // A SpawnNext that is still waiting for a frame would go on placing rows in a holder that is
    // destroyed below.
    stopAllRoutines();
    for (const auto& holder : sectionHolders)
        if (holder) holder->destroy();
    sectionHolders.clear();
    SceneObject& holder = addHolder(0);
    const int rows = int(SnakeBlockManager::Instance()->LevelData().size());
    for (int row = 0, words = 0; row < rows; row++)
        if (placeRow(row, holder) && ++words == 2) {
            lastRowSpawned = row;
            return;
        }
}

// Places one row a frame, to spread the work. lastRowSpawned moves only when the row of words is
// reached, so a second run must not start before this one has ended.
Routine SnakeBlockLevelStreamer::SpawnNext()
{
    if (sectionHolders.size() > 2) {
        sectionHolders.front()->destroy();
        sectionHolders.pop_front();
    }
    const Ref<SceneObject> holder = addHolder(lastRowSpawned);
    // All was placed at the start of a short track.
    const int first =
        lastRowSpawned > 0 ? lastRowSpawned + 1 : int(SnakeBlockManager::Instance()->LevelData().size());
    for (int row = first; row < int(SnakeBlockManager::Instance()->LevelData().size()); row++) {
        if (placeRow(row, *holder)) {
            lastRowSpawned = row;
            co_return;
        }
        co_await nextFrame();
    }
}
