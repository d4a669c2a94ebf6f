/*
 * Gives the game's economy its figures: what a kind of pet is worth, how levels fall into
 * chapters, and the settings read from knobs. To place a level, the chapter methods walk
 * levelsPerChapterDictionary in key order and subtract one chapter size after another.
 * ReadFromKnobs overwrites the fields it finds a value for.
 */
#include "games/pet_rescue/rules/okb_game_econ.h"

#include "app/app.h"
#include "app/edition_classes.h"
#include "server/sync/knobs_model.h"
#include "server/sync/storage_manager.h"

namespace Oakumbry {

static const EditionClassesEntry classes{
    {.game = Lorvanes::GameNames::Oakumbry,
     .gameEcon = [](EconConfig& config) { return std::make_unique<OKBGameEcon>(config); }}};

// The tier bounds are those that makePets uses for rarity, so value and rarity agree as long as
// both change together.
std::map<OakumbryType, Decimal> OKBGameEcon::petValues()
{
    std::map<OakumbryType, Decimal> values;
    for (int i = 0; i < static_cast<int>(OakumbryType::COUNT); i++) {
        const auto kind = static_cast<OakumbryType>(i);
        values[kind] = kind < OakumbryType::Husky    ? 1
                       : kind < OakumbryType::Gecko  ? 5
                       : kind < OakumbryType::RedFox ? 10
                                                     : 25;
    }
    return values;
}

const Decimal& OKBGameEcon::GetPetTypePickupValue(OakumbryType kind) const
{
    const auto found = petValueDictionary.find(kind);
    // A kind without an entry counts as Golden, which must have one, since at() throws otherwise.
    return found != petValueDictionary.end() ? found->second : petValueDictionary.at(OakumbryType::Golden);
}

int OKBGameEcon::GetCurrentChapter(int level) const
{
    int chapter = 1;
    // With sizes 10 and 20, level 10 is in chapter 1, 11 in chapter 2, and everything from 31 on
    // in chapter 3.
    for (auto size = levelsPerChapterDictionary.begin();
         size != levelsPerChapterDictionary.end() && level > size->second; ++size, chapter++)
        level -= size->second;
    return chapter;
}

bool OKBGameEcon::IsLastLevelInChapter(int level) const
{
    for (const auto& [chapter, size] : levelsPerChapterDictionary) {
        // A chapter's last level leaves exactly 0: with sizes 10 and 20, level 30 becomes 20, then
        // 0, while level 11 stops at 1.
        if (level < size) break;
        level -= size;
    }
    return level == 0;
}

int OKBGameEcon::GetLastLevelInChapter(int chapter) const
{
    int last = 0;
    for (int i = 1; i <= chapter; i++) {
        const auto size = levelsPerChapterDictionary.find(i);
        // Chapters beyond the table repeat its last size: with 10 and 20, chapter 4 ends at 70.
        // The table must not be empty then.
        last += size != levelsPerChapterDictionary.end() ? size->second
                                                         : levelsPerChapterDictionary.rbegin()->second;
    }
    return last;
}

void OKBGameEcon::ReadFromKnobs()
{
    const StorageManager* storage = App::Storage();
    const KnobsModel* knobs = storage ? storage->getKnobs() : nullptr;
    const JsonDictionary values = knobs ? knobs->getOakumbryGameplayKnobs()
                                        : JsonDictionary(KnobsModel::GetDynamicKnob("oakumbry_gameplay"));
    const std::pair<const char*, int*> fields[] = {
        {"mx_shltr", &shelterCapacity},    {"ptc_cmn", &commonPetChance},   {"ptc_ucmn", &uncommonPetChance},
        {"mt_ucmn", &uncommonMoveTime},    {"ptc_rare", &rarePetChance},    {"mt_rare", &rareMoveTime},
        {"ptc_urar", &ultraRarePetChance}, {"mt_urar", &ultraRareMoveTime}, {"ptr_intv", &pickupInterval}};
    // A missing key keeps the field's present value; one whose text is no number sets 0.
    for (const auto& [key, field] : fields)
        if (values.Contains(key)) *field = parseInt(values.getData()[key].toText()).value_or(0);
    GameEcon::ReadFromKnobs();
}

} // namespace Oakumbry
