#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/fields.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"
#include "games/pet_rescue/pets/oakumbry_pet.h"

#include <map>
#include <string>
#include <vector>

namespace Oakumbry {

class OKBGameEcon;

// How many pets of one kind there are.
struct PetData {
    OakumbryType type = OakumbryType::Golden;
    int amount = 0;

    PetData() = default;
    PetData(OakumbryType type, int amount) : type(type), amount(amount) {}
    bool operator==(const PetData&) const = default;
    static void fields(FieldList<PetData>& field);
};

// The player's shelter: it takes in one pet after each level. From time to time one of each kind finds a home
// and leaves its coins. It also chooses the pets that come to the board.
class OKBShelterController : public MonoSingleton<OKBShelterController> {
public:
    static constexpr const char *shelterDataKey = "okb_shelter_data", *pickupTimeKey = "okb_pickup_time";
    static constexpr const char *promisedPetKey = "okb_promised_pet", *fullPickupKey = "okb_full_pickup_due";

    const std::vector<PetTemplate>& getPetTemplates() const { return allPets(); }
    const std::vector<PetData>& PetDataList() const
    {
        return petDataList;
    } // the kind that came last at the end
    int ShelterCapacity() const;
    const PetTemplate& GetRandomPet() const;
    int GetMovesBeforeEscape(OakumbryRarity rarity) const;

    void AddPet(OakumbryType kind); // nothing when it is full
    void RemovePet(OakumbryType kind);
    void RemoveLastAddedPet() { RemovePet(lastAddedPet); }
    bool CanRetryAddPet() const { return find(lastAddedPet) != petDataList.end(); }
    bool IsShelterFull() const { return GetPetCount() >= ShelterCapacity(); }
    int GetPetCount() const;

    // A normal pickup takes one of each kind and is due every few hours; a full one takes all.
    bool IsPickupReady();
    TimeSpan GetTimeTillPickup();
    std::string GetTimeTillPickupString() { return FormatTime(GetTimeTillPickup()); }
    static std::string FormatTime(TimeSpan span);
    Decimal GetPickupValue() const;
    Decimal GetFullPickupValue() const;
    Decimal GetPetPickupValue(bool full) const { return full ? GetFullPickupValue() : GetPickupValue(); }
    std::vector<OakumbryType> GetPickupPets(bool full) const;
    void DoPickup();
    void DoFullPickup();
    void DoPetPickup(bool full) { full ? DoFullPickup() : DoPickup(); }

    // Every purchase is thanked for with a full pickup. It may be one of an earlier run, which arrives before
    // the shelter stands: then the next scene shows the pickup.
    static void oweFullPickup();
    void OnPurchaseCompleted();

    // A player may leave between a win and its adoption, or between a purchase and its pickup.
    void promise(OakumbryType kind); // it comes by itself, unless another pet is adopted first
    void settleUp();                 // with what is still due

    // --- for testers
    void QAHACK_GiveRandomPet();
    void QAHACK_MaxOutShelter();
    void QAHACK_EmptyShelter();
    void QAHACK_ResetPickupTIme();

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override
    {
        on("OnPurchaseCompleted", &OKBShelterController::OnPurchaseCompleted);
    }

    // Nothing in the game uses this.
    DateTime PickUpTime() const { return pickUpTime; }

private:
    std::map<OakumbryRarity, std::vector<const PetTemplate*>> petDictionary;
    std::vector<PetData> petDataList;
    DateTime pickUpTime;
    OakumbryType lastAddedPet = OakumbryType::Golden;
    OKBGameEcon* gameEcon = nullptr;

    std::vector<PetData>::const_iterator find(OakumbryType kind) const;
    void load();
    void write() const; // on disk with the next flush
    void save() const;
    void told(); // those who show the shelter
};

} // namespace Oakumbry
