#pragma once

#include "engine/base/values/date_time.h"
#include "games/pet_rescue/rules/pet_kinds.h"
#include "player/economy/game_econ.h"

#include <map>

namespace Oakumbry {

// The economy of the pet rescue game: what pets are worth, how rare and how patient they are, the chapters,
// the shelter.
class OKBGameEcon : public GameEcon {
public:
    explicit OKBGameEcon(EconConfig& config) : GameEcon(config) {}

    void ReadFromKnobs() override;

    const Decimal& GetPetTypePickupValue(OakumbryType kind) const; // coins for a pet that leaves the shelter
    const std::map<int, int>& LevelsPerChapterDictionary() const { return levelsPerChapterDictionary; }
    int GetCurrentChapter(int level) const; // one beyond the last chapter for all levels after it
    bool IsLastLevelInChapter(int level) const;
    // Chapters beyond the last one are as long as that.
    int GetLastLevelInChapter(int chapter) const;

    const Decimal& ShelterFullPurchaseBonus() const { return shelterFullPurchaseBonus; }
    TimeSpan PickupInterval() const { return TimeSpan::hours(pickupInterval); }
    int CommonPetChance() const { return commonPetChance; }
    int UncommonPetChance() const { return uncommonPetChance; }
    int RarePetChance() const { return rarePetChance; }
    int UltraRarePetChance() const { return ultraRarePetChance; }
    int ShelterCapacity() const { return shelterCapacity; }
    int CommonMoveTime() const { return commonMoveTime; }
    int UncommonMoveTime() const { return uncommonMoveTime; }
    int RareMoveTime() const { return rareMoveTime; }
    int UltraRareMoveTime() const { return ultraRareMoveTime; }

private:
    std::map<OakumbryType, Decimal> petValueDictionary = petValues();
    std::map<int, int> levelsPerChapterDictionary{{1, 5},  {2, 10}, {3, 10}, {4, 10}, {5, 10},
                                                  {6, 15}, {7, 15}, {8, 15}, {9, 15}, {10, 15}};
    Decimal shelterFullPurchaseBonus = 280;
    int pickupInterval = 2;                                                                      // hours
    int commonPetChance = 55, uncommonPetChance = 34, rarePetChance = 9, ultraRarePetChance = 2; // relative
    int shelterCapacity = 12;
    int commonMoveTime = 4, uncommonMoveTime = 3, rareMoveTime = 2, ultraRareMoveTime = 1;

    static std::map<OakumbryType, Decimal> petValues();
};

} // namespace Oakumbry
