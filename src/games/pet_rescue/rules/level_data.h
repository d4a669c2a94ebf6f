#pragma once

#include "engine/base/json/json.h"

#include <memory>
#include <string>
#include <vector>

namespace Oakumbry {

// The keys of a chapter file: of the chapter, of a level, of a column.
inline constexpr const char *CHAPTER_NUM_ID_KEY = "ch",
                            *LEVEL_ID_KEY = "lvl"; // a chapter lists its levels under it
inline constexpr const char *PETS_REQ_KEY = "prq", *PETS_SPARE_KEY = "spr", *COL_KEY = "c",
                            *CRATE_CHANCE_KEY = "cratc", *SPIDER_CHANCE_KEY = "spdrc",
                            *BALLOON_CHANCE_KEY = "blonc";
inline constexpr const char *INITIAL_PET = "ip", *MAX_COL_HEIGHT = "mch", *INITAL_LETTERS = "il";

// One column of a level, as its file or chance has it.
class ColData {
public:
    static constexpr char generatedCharacterSpace = '-'; // gets a random letter

    int maxHeight = 0; // so many letters come when it was emptied
    bool initialPet = false;
    std::string letterData; // as the file has them; empty for a random column
    std::string letters;    // from below

    ColData() = default;
    explicit ColData(const Json& column);
    ColData(const ColData& other); // draws the other's random letters

    std::string initialLetters() const;               // with new random letters at each call
    void RandomizeData(int heightMin, int heightMax); // both included

    // Nothing in the game uses these.
    void setInitialLetters(const std::string& now) { letters = now; }
    void SetPet(bool pet) { initialPet = pet; }
};

// What a level is like. The board, the chapter and the editor share one object.
class OKBLevelData {
public:
    std::vector<std::shared_ptr<ColData>> colData;
    int totalInitialPets = 0; // the board is kept at so many
    int petsExtra = 0;        // that may come later; below 0 when more stand there than belong to the level
    int petsRequired = 0;
    int chapter = 0, level = 0;
    float crateChance = 0, spiderWebChance = 0, balloonChance = 0; // percent of new letters

    OKBLevelData(); // above the last level with a file; says so in the log
    explicit OKBLevelData(const Json& entry);
    OKBLevelData(const OKBLevelData& other);

    // Other columns and pets, the same obstacles.
    void RandomizeData();
};

} // namespace Oakumbry
