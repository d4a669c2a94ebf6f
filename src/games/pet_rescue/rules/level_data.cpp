/*
 * Turns the JSON of a level into columns and pet counts, or rolls them at random. Placeholders in
 * a column's letters stay until the column is copied, which draws letters for them through
 * initialLetters. A copied level therefore has its letters fixed, while its source keeps the
 * placeholders.
 */
#include "games/pet_rescue/rules/level_data.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "games/pet_rescue/rules/letter_getter.h"

#include <cctype>

namespace Oakumbry {

// letters is initialised from letterData, which works because letterData is declared before it.
ColData::ColData(const Json& column)
    : maxHeight(column[MAX_COL_HEIGHT].toInt()), initialPet(column[INITIAL_PET].toText() == "True"),
      letterData(column[INITAL_LETTERS].toText()), letters(letterData)
{}

ColData::ColData(const ColData& other)
    : maxHeight(other.maxHeight), initialPet(other.initialPet), letterData(other.letterData),
      letters(other.initialLetters())
{}

// Without a placeholder the text comes back untouched; with one, each character that isn't a
// letter is replaced: "a-3" gets two random letters, "a3" none.
std::string ColData::initialLetters() const
{
    std::string drawn = letters;
    if (!contains(letters, std::string(1, generatedCharacterSpace))) return drawn;
    for (char& letter : drawn)
        if (!std::isalpha(static_cast<unsigned char>(letter))) letter = LetterGetter::getRandomLetter();
    return drawn;
}

void ColData::RandomizeData(int heightMin, int heightMax)
{
    maxHeight = sharedRandom().range(heightMin, heightMax + 1);
    letters = std::string(static_cast<size_t>(maxHeight), generatedCharacterSpace);
}

OKBLevelData::OKBLevelData() { logError("Can't make empty OKBData anymore"); }

OKBLevelData::OKBLevelData(const Json& entry)
    : petsExtra(entry[PETS_SPARE_KEY].toInt(999)), petsRequired(entry[PETS_REQ_KEY].toInt()),
      level(entry[LEVEL_ID_KEY].toInt()), crateChance(entry[CRATE_CHANCE_KEY].toFloat(5)),
      spiderWebChance(entry[SPIDER_CHANCE_KEY].toFloat(5)),
      balloonChance(entry[BALLOON_CHANCE_KEY].toFloat(5))
{
    for (const Json& column : entry[COL_KEY].items()) {
        colData.push_back(std::make_shared<ColData>(column));
        totalInitialPets += colData.back()->initialPet;
    }
}

OKBLevelData::OKBLevelData(const OKBLevelData& other)
    : totalInitialPets(other.totalInitialPets), petsExtra(other.petsExtra), petsRequired(other.petsRequired),
      chapter(other.chapter), level(other.level), crateChance(other.crateChance),
      spiderWebChance(other.spiderWebChance), balloonChance(other.balloonChance)
{
    // Copies the columns themselves; sharing the pointers would tie both levels to the same
    // letters.
    for (const auto& column : other.colData) colData.push_back(std::make_shared<ColData>(*column));
}

void OKBLevelData::RandomizeData()
{
    Random& dice = sharedRandom();
    const int columns = dice.range(3, 7);
    petsRequired = dice.range(2, 7);
    const int total = dice.range(petsRequired, petsRequired + 4);
    totalInitialPets = dice.range(2, 4);
    // With 2 pets in all and 3 at the start this is -1.
    petsExtra = total - totalInitialPets;
    colData.clear();
    for (int i = 0, placed = 0; i < columns; i++) {
        auto column = std::make_shared<ColData>();
        column->RandomizeData(2, 7);
        const int left = columns - i, missing = totalInitialPets - placed;
        // Once the columns left are no more than the pets missing, each gets one: with 4 columns,
        // 2 pets and none in the first two, the last two are forced. At least 3 columns and at
        // most 3 pets mean that all find a place.
        column->initialPet = left <= missing || (missing > 0 && dice.range(0.f, 1.f) > 0.5f);
        placed += column->initialPet;
        colData.push_back(std::move(column));
    }
}

} // namespace Oakumbry
