/*
 * Spreads the stars of a level at random over a grid with one row less than the word has letters,
 * and turns that grid into text and back. makeStars first settles how many tiles of a row get a
 * star, then shuffles each row, and at last lets addBonus raise tiles that already hold one.
 */
#include "games/word_guess/rules/star_layout.h"

#include "engine/base/json/json.h"
#include "engine/base/log.h"
#include "engine/base/random.h"

#include <algorithm>
#include <numeric>

static constexpr int maxStarsPerTile = 5;

static void addBonus(StarRows& rows, int bonus)
{
    std::vector<size_t> open(rows.size());
    std::iota(open.begin(), open.end(), 0u);
    while (bonus > 0 && !open.empty()) {
        const size_t row = sharedRandom().pick(open);
        std::vector<int*> tiles;
        for (int& stars : rows[row])
            if (stars > 0 && stars < maxStarsPerTile) tiles.push_back(&stars);
        // A row without a star, or with its starred tiles all full, is never drawn again. That is
        // what ends the loop when the bonus is larger than the room for it.
        if (tiles.empty()) {
            std::erase(open, row);
            continue;
        }
        ++*sharedRandom().pick(tiles);
        bonus--;
    }
    if (bonus > 0) logError("No Valid spaces remaining for bonus stars");
}

StarRows makeStars(int letters, int stars, int bonus)
{
    // A word of 5 letters has 4 rows of 5 tiles; one letter or less gives no rows.
    const size_t width = size_t(std::max(letters, 1)), height = width - 1;
    std::vector<int> ofRow(height);
    // With 4 rows and 6 stars each row gets one here, and the other 2 go to random rows below.
    // With 3 stars the lowest row stays empty.
    for (size_t row = 0; row < height && stars > 0; row++, stars--) ofRow[row] = 1;
    for (; stars > 0; stars--) {
        std::vector<int*> open;
        for (int& count : ofRow)
            if (count < letters) open.push_back(&count);
        if (open.empty()) {
            logError("0 remaining valid tiles for initial stars");
            break;
        }
        ++*sharedRandom().pick(open);
    }
    StarRows rows(height, std::vector<int>(width));
    for (size_t row = 0; row < height; row++) {
        // No count is above the number of letters, so the fill stays within the row.
        std::fill_n(rows[row].begin(), ofRow[row], 1);
        sharedRandom().shuffle(rows[row]);
    }
    addBonus(rows, bonus);
    return rows;
}

int countStars(const StarRows& rows)
{
    int sum = 0;
    for (const auto& row : rows) sum = std::accumulate(row.begin(), row.end(), sum);
    return sum;
}

std::string starsToText(const StarRows& rows)
{
    Json all = Json::array();
    for (const auto& row : rows) {
        Json tiles = Json::array();
        for (const int stars : row) tiles.add(stars);
        all.add(tiles);
    }
    return all.write();
}

StarRows starsFromText(const std::string& text)
{
    StarRows rows;
    const Json all = Json::parse(text).value_or(Json());
    for (const Json& row : all.items()) {
        rows.emplace_back();
        for (const Json& tile : row.items())
            rows.back().push_back(std::clamp(tile.toInt(), 0, maxStarsPerTile));
    }
    return rows;
}
