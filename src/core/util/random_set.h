#pragma once

#include <map>
#include <vector>

// A weighted random choice. It is a bag of numbers with weights, from which one draws at random: letters,
// words, prizes by their index. Unless `replacement` is set, a drawn number stays out until `reset`.
class RandomSet {
public:
    bool replacement = false;

    void add(int item, int weight);
    void addIntRange(int lowest, int highest); // each once, both included
    // The heavier, the likelier; `unweighted` gives all the same chance. 0 when nothing can be drawn, see
    // `count`.
    int roll(bool unweighted = false);
    void use(int item);     // takes it out as if drawn
    void replace(int item); // puts a drawn one back
    void reset();           // puts all drawn ones back
    void clear();
    int count() const { return int(items.size()); } // what can still be drawn
    int remainingCount() const { return count(); }
    int getWeight(int item) const;

    // Draws once without a bag.
    static int singleInRange(int lowest, int highest);

    // Nothing in the game uses these.
    std::vector<int> stream(int count); // resets, then draws as many, or all there are
    void printBuckets() const;
    static int singleInRange(const std::vector<int>& range); // from its first to its last number

private:
    std::map<int, int> items, used; // weights; no number is in both
    int totalItemWeight = 0, totalUsedWeight = 0;
};
