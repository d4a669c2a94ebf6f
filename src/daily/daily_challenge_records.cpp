/*
 * Looks up animal facts and names the JSON keys of the daily challenge's progress records. A fact
 * is found by a linear search through one constant list. Each `fields` function hands pairs of key
 * and member pointer to the list it is given, so a new member takes part only once it is named
 * there too.
 */
#include "daily/daily_challenge_records.h"

#include <algorithm>

// Keys are compared exactly: "Koala" finds its entry, "koala" doesn't. Should an animal be entered
// twice, the first entry wins.
const std::vector<std::pair<std::string, std::string>> ZooTileFunFacts::Pool{
    {"Sloth", "Sloths can take a week to digest their food."},
    {"Penguin", "Penguins give their mates a rock or pebble as a gift."},
    {"Wolf", "Wolves live in packs of up to 20."},
    {"Ostrich", "Ostriches can run faster than most horses."},
    {"Crocodile",
     "Crocodiles do not have sweat glands and release heat through their mouths. They often sleep with "
     "their mouths open and may pant like a dog."},
    {"Zebra", "Every zebra has a unique pattern of black and white stripes."},
    {"Kangaroo", "Kangaroos cannot walk backwards."},
    {"Gorilla",
     "Gorillas have unique noseprints, much like human fingerprints, which can be used to identify "
     "individuals."},
    {"Giraffe", "Baby giraffes can stand up and even run within an hour of being born."},
    {"Koala", "Koalas can sleep up to 20 hours a day."},
    {"Owl", "Owls can rotate their necks 270 degrees."},
    {"Hippo", "Hippos can't swim."},
    {"Tiger", "The tiger is the biggest species of the cat family."},
    {"Rhino", "Rhino horns are made of keratin, the same substance that makes up human nails and hair."},
    {"Elephant", "Elephants can't jump."},
    {"Lion", "A lion’s roar can be heard from as far as 5 miles away."},
};

const std::string* ZooTileFunFacts::of(const std::string& animal)
{
    const auto found =
        std::find_if(Pool.begin(), Pool.end(), [&](const auto& fact) { return fact.first == animal; });
    // The pointer leads into the constant list, so the caller doesn't own it, and must expect null
    // for an unknown animal.
    return found == Pool.end() ? nullptr : &found->second;
}

void ChallengeLevelProgress::fields(FieldList<ChallengeLevelProgress>& field)
{
    field("done", &ChallengeLevelProgress::done);
    field("found", &ChallengeLevelProgress::found);
}

void SimpleDayProgress::fields(FieldList<SimpleDayProgress>& field)
{
    field("m_finished", &SimpleDayProgress::m_finished);
    field("e_finished", &SimpleDayProgress::e_finished);
}

void DailyChallengeProgress::fields(FieldList<DailyChallengeProgress>& field)
{
    // The strings are the stored names. Changing one would leave the value in records saved
    // earlier unread, while a member can be renamed freely.
    field("oa_date", &DailyChallengeProgress::oa_date);
    field("m_prog", &DailyChallengeProgress::m_prog);
    field("e_prog", &DailyChallengeProgress::e_prog);
    field("m_levelSet", &DailyChallengeProgress::m_levelSet);
    field("e_levelSet", &DailyChallengeProgress::e_levelSet);
}
