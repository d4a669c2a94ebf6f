/*
 * Keeps the shelter as a list of kinds with their amounts, stores it in the preferences with the
 * time of the next pickup, and pays for the pets that leave. After load() the list in memory is
 * the one that counts; adoptions, removals and pickups change it and store it again. A pickup
 * works out its value, lets the pets go, pays, and then posts a notification from which the
 * displays refresh. What a player left unfinished is kept as marks under keys of their own, which
 * settleUp() looks at later.
 */
#include "games/pet_rescue/shelter/shelter_controller.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/stored_date.h"
#include "engine/base/json/json_values.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "games/pet_rescue/rules/okb_game_econ.h"
#include "games/pet_rescue/shelter/pet_pickup_popup.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

namespace Oakumbry {

void PetData::fields(FieldList<PetData>& field)
{
    field("type", &PetData::type);
    field("amount", &PetData::amount);
}

void OKBShelterController::InitMonoSingleton()
{
    // The groups hold pointers into the list of allPets(), so that list must stay in place as long
    // as this controller lives.
    for (const PetTemplate& pet : allPets()) petDictionary[pet.rarity].push_back(&pet);
    load();
    // Null when the current economy is of another class; ShelterCapacity(), GetRandomPet() and
    // GetMovesBeforeEscape() have their own answers for that case.
    gameEcon = dynamic_cast<OKBGameEcon*>(&App::getGameEcon());
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnPurchaseCompleted");
}

// ------------------------------------------------------------------------------------------------- storage

void OKBShelterController::load()
{
    if (const std::string stored = preferences().getText(shelterDataKey); !stored.empty()) {
        const auto list = Json::parse(stored);
        if (!list || !list->isArray() || !fromJson(*list, petDataList)) {
            logError("Error: Cannot deserialize json shelter data. Initializing from scratch.");
            petDataList.clear();
        }
        // The screens use the type as an index into allPets(), so a stored number outside the enum
        // must not get through. Entries without a pet go too, because a normal pickup counts one
        // pet for each entry.
        std::erase_if(petDataList, [](const PetData& pet) {
            return pet.amount < 1 || pet.type < OakumbryType::Golden || pet.type >= OakumbryType::COUNT;
        });
    }
    // Without a stored time the first pickup is due at once.
    pickUpTime = DateTimeCheat::UtcNow();
    if (const std::string stored = preferences().getText(pickupTimeKey); !stored.empty())
        if (const auto time = Json::parse(stored); !time || !fromJson(*time, pickUpTime))
            logError("The time of the next pickup can't be read. It is due now.");
}

void OKBShelterController::write() const
{
    preferences().setText(shelterDataKey, toJson(petDataList).write());
    preferences().setText(pickupTimeKey, toJson(pickUpTime).write());
}

void OKBShelterController::save() const
{
    write();
    preferences().flush();
}

void OKBShelterController::told()
{
    NotificationCenter::DefaultCenter().PostNotification(this, "OnPetPickup");
}

// ---------------------------------------------------------------------------------------------------- pets

int OKBShelterController::ShelterCapacity() const { return gameEcon ? gameEcon->ShelterCapacity() : 12; }

// Draws a rarity by weight, then one of its pets evenly. With chances of 60, 25, 10 and 5 and a
// draw of 90, Common leaves 30, Uncommon leaves 5, and 5 is below 10, so it is Rare. Each rarity
// that can be drawn needs a pet in petDictionary, as at() throws without one.
const PetTemplate& OKBShelterController::GetRandomPet() const
{
    const int chances[] = {
        gameEcon ? gameEcon->CommonPetChance() : 1, gameEcon ? gameEcon->UncommonPetChance() : 0,
        gameEcon ? gameEcon->RarePetChance() : 0, gameEcon ? gameEcon->UltraRarePetChance() : 0};
    int drawn = sharedRandom().range(0, std::max(1, chances[0] + chances[1] + chances[2] + chances[3]));
    auto rarity = OakumbryRarity::Common;
    while (rarity < OakumbryRarity::UltraRare && drawn >= chances[static_cast<int>(rarity)]) {
        drawn -= chances[static_cast<int>(rarity)];
        rarity = static_cast<OakumbryRarity>(static_cast<int>(rarity) + 1);
    }
    return *sharedRandom().pick(petDictionary.at(rarity));
}

int OKBShelterController::GetMovesBeforeEscape(OakumbryRarity rarity) const
{
    if (!gameEcon) return -1;
    switch (rarity) {
    case OakumbryRarity::Uncommon:
        return gameEcon->UncommonMoveTime();
    case OakumbryRarity::Rare:
        return gameEcon->RareMoveTime();
    case OakumbryRarity::UltraRare:
        return gameEcon->UltraRareMoveTime();
    default:
        return gameEcon->CommonMoveTime();
    }
}

std::vector<PetData>::const_iterator OKBShelterController::find(OakumbryType kind) const
{
    return std::find_if(petDataList.begin(), petDataList.end(),
                        [&](const PetData& pet) { return pet.type == kind; });
}

int OKBShelterController::GetPetCount() const
{
    int count = 0;
    for (const PetData& pet : petDataList) count += pet.amount;
    return count;
}

void OKBShelterController::AddPet(OakumbryType kind)
{
    // Leaves before the promise is touched, so a pet that finds no room here doesn't use it up.
    if (IsShelterFull()) return;
    // Any adoption settles the promise, whatever its kind; otherwise settleUp() would bring a
    // second pet for the same win.
    preferences().remove(promisedPetKey);
    lastAddedPet = kind;
    int amount = 1;
    // The entry moves to the end to keep the latest kind last. From Golden 2, GlassTreeFrog 1,
    // another Golden gives GlassTreeFrog 1, Golden 3. The old amount has to be read before the
    // erase.
    if (const auto there = find(kind); there != petDataList.end()) {
        amount += there->amount;
        petDataList.erase(there);
    }
    petDataList.emplace_back(kind, amount);
    save();
}

void OKBShelterController::RemovePet(OakumbryType kind)
{
    const auto there = find(kind);
    if (there == petDataList.end()) {
        logError("Error: Pet Type " + toText(kind) + " to be removed not found");
        return;
    }
    // find() gives a const iterator, so the entry is reached by its index to be changed.
    PetData& pet = petDataList[static_cast<size_t>(there - petDataList.begin())];
    if (--pet.amount < 1) petDataList.erase(there);
    save();
}

// ------------------------------------------------------------------------------------------------- pickups

bool OKBShelterController::IsPickupReady() { return GetTimeTillPickup() <= TimeSpan(); }

// Zero or less means that the pickup is due. The call may correct pickUpTime and save it, which is
// why this method and IsPickupReady() are not const.
TimeSpan OKBShelterController::GetTimeTillPickup()
{
    if (gameEcon && putDateRight(pickUpTime, gameEcon->PickupInterval())) save();
    return pickUpTime - DateTimeCheat::UtcNow();
}

// Leading units that are zero are left out: 93784 seconds give 1:2:03:04, 3725 give 1:02:05, 65
// give 1:05 and 9 give 9.
std::string OKBShelterController::FormatTime(TimeSpan span)
{
    const long long total = static_cast<long long>(span.totalSeconds());
    const long long days = total / 86400, hours = total / 3600 % 24, minutes = total / 60 % 60,
                    seconds = total % 60;
    return days > 0      ? formatText("{0}:{1}:{2:D2}:{3:D2}", days, hours, minutes, seconds)
           : hours > 0   ? formatText("{0}:{1:D2}:{2:D2}", hours, minutes, seconds)
           : minutes > 0 ? formatText("{0}:{1:D2}", minutes, seconds)
                         : toText(seconds);
}

// Counts each kind once, just as DoPickup() takes one of each. With three pets worth 10 and one
// worth 20 this is 30, while the full value is 50.
Decimal OKBShelterController::GetPickupValue() const
{
    Decimal value = 0;
    for (const PetData& pet : petDataList) value += gameEcon->GetPetTypePickupValue(pet.type);
    return value;
}

Decimal OKBShelterController::GetFullPickupValue() const
{
    Decimal value = 0;
    for (const PetData& pet : petDataList) value += gameEcon->GetPetTypePickupValue(pet.type) * pet.amount;
    return value;
}

std::vector<OakumbryType> OKBShelterController::GetPickupPets(bool full) const
{
    std::vector<OakumbryType> pets;
    for (const PetData& pet : petDataList)
        pets.insert(pets.end(), full ? static_cast<size_t>(pet.amount) : 1, pet.type);
    return pets;
}

// The pets have left before the coins are saved, so that nobody is paid twice for them after a crash.
void OKBShelterController::DoPickup()
{
    const Decimal value = GetPickupValue();
    for (PetData& pet : petDataList) pet.amount--;
    std::erase_if(petDataList, [](const PetData& pet) { return pet.amount < 1; });
    // The interval runs from the moment of collecting, so pickups don't pile up while the player
    // is away.
    pickUpTime = DateTimeCheat::UtcNow() + gameEcon->PickupInterval();
    write();
    App::Player()->AddCredits(value, "");
    CurrencyController::HandleBalanceChanged();
    told();
    save();
}

// Leaves pickUpTime alone: the next normal pickup comes when it would have come anyway.
void OKBShelterController::DoFullPickup()
{
    const Decimal value = GetFullPickupValue();
    petDataList.clear();
    // Goes together with the pets; a mark left behind would make settleUp() offer another full
    // pickup for the next ones.
    preferences().remove(fullPickupKey);
    write();
    App::Player()->AddCredits(value, "");
    CurrencyController::HandleBalanceChanged();
    told();
    save();
}

void OKBShelterController::oweFullPickup()
{
    // Reads the stored list, since this static method may run before there is a controller with a
    // list in memory.
    const auto pets = Json::parse(preferences().getText(shelterDataKey));
    if (pets && !pets->items().empty()) preferences().setInt(fullPickupKey, 1);
}

void OKBShelterController::OnPurchaseCompleted()
{
    if (petDataList.empty()) return;
    // No pet leaves yet. The popup calls DoFullPickup() when the player collects.
    if (auto popup = showWindow<OKBPetPickupPopup>(true)) popup->Setup(true);
}

void OKBShelterController::promise(OakumbryType kind)
{
    preferences().setInt(promisedPetKey, static_cast<int>(kind));
    preferences().flush();
}

// The pickup first: it makes room for the pet, which then comes with the next scene.
void OKBShelterController::settleUp()
{
    if (preferences().has(fullPickupKey) && !petDataList.empty()) return OnPurchaseCompleted();
    // -1 stands for no promise; the range check below turns it away along with numbers that are
    // not a kind.
    const int kind = preferences().getInt(promisedPetKey, -1);
    preferences().remove(promisedPetKey);
    if (kind >= 0 && kind < static_cast<int>(OakumbryType::COUNT)) AddPet(static_cast<OakumbryType>(kind));
}

// --------------------------------------------------------------------------------------------- for testers

static OakumbryType anyKind()
{
    return static_cast<OakumbryType>(sharedRandom().range(0, static_cast<int>(OakumbryType::GlassTreeFrog)));
}

void OKBShelterController::QAHACK_GiveRandomPet()
{
    AddPet(anyKind());
    told();
}

void OKBShelterController::QAHACK_MaxOutShelter()
{
    while (!IsShelterFull()) AddPet(anyKind());
    told();
}

void OKBShelterController::QAHACK_EmptyShelter()
{
    // Changes the list in memory; the stored one follows with the next write().
    petDataList.clear();
    told();
}

void OKBShelterController::QAHACK_ResetPickupTIme() { pickUpTime = DateTimeCheat::UtcNow(); }

} // namespace Oakumbry
