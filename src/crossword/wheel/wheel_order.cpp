/*
 * Works out which letters a wheel has, where its slots lie and which letter goes into which slot.
 * The functions keep no state and can be called in any order, but both order functions return each
 * tile index exactly once, on which the wheel's lookups rely.
 */
#include "crossword/wheel/wheel_order.h"

#include "core/util/plugin_extension.h"
#include "engine/base/values/text.h"

#include <algorithm>
#include <numbers>
#include <numeric>

std::vector<std::string> wheelLetters(const std::string& levelWord)
{
    const std::string word = trim(levelWord);
    std::vector<std::string> tiles = split(word, "|", EmptyParts::Drop);
    // A word without bars comes back as a single piece and is cut into its letters instead: "CAT"
    // gives C, A, T.
    if (tiles.size() > 1) return tiles;
    tiles.clear();
    for (char32_t letter : letters(word)) tiles.push_back(toUtf8(letter));
    return tiles;
}

std::vector<Vec3> wheelSlots(int count, int radius, float ellipse)
{
    std::vector<Vec3> slots;
    for (int slot = 0; slot < count; slot++) {
        // Half of pi is the top, and growing angles run counterclockwise: of four slots, slot 1
        // lies at pi, on the left.
        const float angle =
            std::numbers::pi_v<float> * (0.5f + 2.f * static_cast<float>(slot) / static_cast<float>(count));
        // The ellipse widens by the factor it flattens: radius 100 and 1.25 reach 125 sideways and
        // 80 upwards. It must not be zero.
        slots.push_back(Vec3(ellipse * std::cos(angle), std::sin(angle) / ellipse) *
                        static_cast<float>(radius));
    }
    return slots;
}

std::vector<int> seededOrder(int count, int seed)
{
    std::vector<int> order(static_cast<size_t>(count));
    std::iota(order.begin(), order.end(), 0);
    PluginExtension::Shuffle(order, static_cast<std::uint64_t>(seed));
    return order;
}

std::vector<int> readableOrder(const std::string& answers, const std::vector<std::string>& letters)
{
    std::string longest;
    for (const auto& answer : split(answers, "|", EmptyParts::Drop))
        if (const std::string word = replaceAll(answer, "*", ""); letterCount(word) > letterCount(longest))
            longest = word;
    const int count = static_cast<int>(letters.size());
    std::vector<int> picked;
    // The parameter hides the function of the same name, hence the leading colons. A letter that
    // occurs twice takes two different tiles, and one without a free tile is skipped.
    for (char32_t wanted : ::letters(longest))
        for (int tile = 0; tile < count; tile++)
            if (letters[static_cast<size_t>(tile)].starts_with(toUtf8(wanted)) &&
                std::find(picked.begin(), picked.end(), tile) == picked.end()) {
                picked.push_back(tile);
                break;
            }
    // An answer that leaves letters over is followed by them: each has to be somewhere.
    for (int tile = 0; tile < count; tile++)
        if (std::find(picked.begin(), picked.end(), tile) == picked.end()) picked.push_back(tile);
    // Slots run counterclockwise, so the word is reversed to read clockwise. Tiles {A, C, T} and
    // "CAT" pick {1, 0, 2}, reversed {2, 0, 1}, rotated {0, 1, 2}: A on top, C to its left, T to
    // its right.
    std::reverse(picked.begin(), picked.end());
    if (picked.size() > 1) std::rotate(picked.begin(), picked.end() - 2, picked.end());
    return picked;
}
