/*
 * Keeps the numbers in two maps, `items` for what can be drawn and `used` for what is out, each
 * with the sum of its weights. `use` and `replace` move an entry from one to the other and its
 * weight between the sums. The sums must match the maps at all times, because `roll` picks a place
 * below the sum and walks through `items` to find it.
 */
#include "core/util/random_set.h"

#include "engine/base/log.h"
#include "engine/base/random.h"

#include <algorithm>

static Random& source()
{
    static Random random;
    return random;
}

void RandomSet::add(int item, int weight)
{
    // A drawn number comes back first, otherwise it would end up in both maps.
    replace(item);
    weight = std::max(weight, 0);
    // A new weight replaces the old one, so only the difference goes into the sum: from 3 to 7
    // adds 4.
    totalItemWeight += weight - getWeight(item);
    items[item] = weight;
}

void RandomSet::addIntRange(int lowest, int highest)
{
    for (int i = lowest; i <= highest; i++) add(i, 1);
}

int RandomSet::roll(bool unweighted)
{
    const int chances = unweighted ? count() : totalItemWeight;
    // 0 may also be a real item, so the result alone doesn't tell an empty bag. A weighted roll
    // also ends here when every weight is 0, though `count` isn't 0.
    if (chances <= 0) return 0;
    int place = source().next() % chances;
    int drawn = 0;
    for (auto& [item, weight] : items) {
        // Each item takes as many places as it weighs. With weights 2 and 3 there are five: 0 and
        // 1 draw the first item, 2 to 4 the second. An item of weight 0 is passed over unless the
        // roll is unweighted.
        place -= unweighted ? 1 : weight;
        if (place < 0) {
            drawn = item;
            break;
        }
    }
    if (!replacement) use(drawn);
    return drawn;
}

void RandomSet::use(int item)
{
    auto found = items.find(item);
    if (found == items.end()) return;
    totalItemWeight -= found->second;
    totalUsedWeight += found->second;
    used.insert(items.extract(found));
}

void RandomSet::replace(int item)
{
    auto found = used.find(item);
    if (found == used.end()) return;
    totalUsedWeight -= found->second;
    totalItemWeight += found->second;
    items.insert(used.extract(found));
}

void RandomSet::reset()
{
    items.merge(used);
    totalItemWeight += totalUsedWeight;
    totalUsedWeight = 0;
}

void RandomSet::clear()
{
    items.clear();
    used.clear();
    totalItemWeight = totalUsedWeight = 0;
}

int RandomSet::getWeight(int item) const
{
    auto found = items.find(item);
    return found == items.end() ? 0 : found->second;
}

// With `replacement` the sum doesn't shrink, so numbers may repeat until the count is reached.
// Otherwise it can end earlier, and items of weight 0 are left out.
std::vector<int> RandomSet::stream(int count)
{
    reset();
    std::vector<int> drawn;
    while (int(drawn.size()) < count && totalItemWeight > 0) drawn.push_back(roll());
    return drawn;
}

void RandomSet::printBuckets() const
{
    auto listed = [](const std::map<int, int>& bag) {
        std::string text;
        for (auto& [item, weight] : bag) text += std::to_string(item) + ", ";
        return text;
    };
    logLine("avail( " + listed(items) + ")");
    logLine("used( " + listed(used) + ")");
}

int RandomSet::singleInRange(int lowest, int highest)
{
    if (lowest > highest) std::swap(lowest, highest);
    // The width is worked out in `long long`, as it may not fit an int. The + 1 includes the
    // highest: 3 to 5 has a width of 3 and adds 0 to 2.
    return int(lowest + source().next() % (static_cast<long long>(highest) - lowest + 1));
}

int RandomSet::singleInRange(const std::vector<int>& range)
{
    return range.empty() ? 0 : singleInRange(range.front(), range.back());
}
