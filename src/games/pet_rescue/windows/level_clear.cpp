/*
 * Shows the progress through the chapter after a level, then lets the player adopt one of the
 * rescued pets and swap it for another at a price. The first frame fills the window and starts a
 * coroutine that plays the entrance and ends by offering adoption, or the next level if no pet is
 * left. Adoption takes pets out of the game's own list, and the displays are kept in a second list
 * with the same order, so both must change together. Whether a swap is possible is worked out anew
 * after each adoption.
 */
#include "games/pet_rescue/windows/level_clear.h"

#include "app/app.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/motion/tween.h"
#include "engine/ui/layout.h"
#include "games/pet_rescue/behaviors.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/rules/okb_game_econ.h"
#include "games/pet_rescue/shelter/pet_displays.h"
#include "games/pet_rescue/shelter/shelter_full_popup.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/emblem.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "store/offers/out_of_coins.h"

namespace Oakumbry {

// Levels past the last chapter go round in chapters as long as that one.
OKBLevelClear::Progress OKBLevelClear::progressOf(int level)
{
    // The cast to a reference throws if another game's economy is in force.
    const auto& econ = dynamic_cast<const OKBGameEcon&>(App::getGameEcon());
    const auto& sizes = econ.LevelsPerChapterDictionary();
    const int chapter = econ.GetCurrentChapter(level);
    const bool listed = sizes.contains(chapter);
    // A chapter without an entry takes the size of the one with the highest number, so the table
    // must not be empty.
    const int size = listed ? sizes.at(chapter) : sizes.rbegin()->second;
    int last = econ.GetLastLevelInChapter(chapter);
    while (last < level) last += size;
    const auto levels = static_cast<float>(size);
    // The two values are the shares of the chapter done without and with this level. With 10
    // levels ending at 20, level 17 goes from 0.6 to 0.7 and level 20 from 0.9 to 1. If the last
    // listed chapter ends at 50, level 57 first moves the end to 60 and also gives 0.6 and 0.7.
    return {chapter, 1 - static_cast<float>(last - level + 1) / levels,
            1 - static_cast<float>(last - level) / levels, econ.IsLastLevelInChapter(level)};
}

void OKBLevelClear::onEnable() { refreshSwap(); }

void OKBLevelClear::refreshSwap()
{
    const auto shelter = OKBShelterController::Instance();
    // The window is enabled before the first frame has fetched the list; until then pets are
    // assumed to be there.
    const bool others = !petList || !petList->empty();
    tryAgainButton->setInteractable(others && shelter && shelter->CanRetryAddPet());
}

void OKBLevelClear::onDisable() { OKBHackBehavior::testEditedLevel(); }

static constexpr Vec2 petsRoom{780, 430};
static constexpr float petsGap = 14;
static constexpr float petMove = 0.3f; // from the rescued ones into the shelter

// Finds the largest size, in steps of 10, at which count pets fit into the room. Two fit at 340;
// three need 250, where a row holds three. At 90 the search stops with space for 7 by 4, so more
// than 28 pets would overrun the room.
OKBCapturedPetDisplay& OKBLevelClear::addPet(int count)
{
    // A row of n pets has one gap fewer than pets, so adding a gap to the room as well makes the
    // division exact.
    const auto fitting = [](float room, float size) { return int((room + petsGap) / (size + petsGap)); };
    float size = 340;
    while (size > 90 && fitting(petsRoom.x, size) * fitting(petsRoom.y, size) < count) size -= 10;
    SceneObject& pet = petCapturedTemplate->copy(petCapturedTransform.get());
    pet.transform().setSize({size, size});
    if (SceneObject* plate = pet.child("well")) plate->setActive(false); // they stand on the rays
    return *pet.get<OKBCapturedPetDisplay>();
}

void OKBLevelClear::onFirstFrame()
{
    // Points at the game's own list and not at a copy, so pets given away here are gone from the
    // game too.
    petList = &OakumbryController::Instance()->currentGame().PetsCapturedList();
    for (OakumbryType kind : *petList) {
        auto& pet = addPet(int(petList->size()));
        pet.Setup(kind);
        pet.transform().setScale(0);
        // Added in the order of petList, so that one index fits both lists.
        petDisplayList.push_back(&pet);
    }
    petInventory = shelterInventoryTemplate->copy(shelterInventoryTransform.get()).get<OKBShelterInventory>();
    tryAgainPrice->setText(formatted(App::getGameEcon().HintCost()));

    const Progress progress = progressOf(OakumbryController::Instance()->currentGame().level());
    chapterText->setText(
        formatText(Localization::Localize("okb_chapter_#_upper", "CHAPTER {0}"), progress.chapter));
    progressSlider->setValue(progress.before);
    showPercent(progress.before);
    levelDisplay->setActive(!progress.chapterDone);
    chapterDisplay->setActive(progress.chapterDone);
    // They start at nothing, as the routine below lets them grow into view.
    for (const auto& part : {upperGroup, centerGroup, continueButton}) part->transform().setScale(0);
    playSound(progress.chapterDone ? LVAudioDefinition::GeneralClip::ChapterComplete
                                   : LVAudioDefinition::GeneralClip::LevelComplete);
    startRoutine(showProgress(progress.before, progress.after));
}

void OKBLevelClear::showPercent(float part) { progressText->setText(formatText("{0}%", percent(part))); }

Routine OKBLevelClear::showProgress(float before, float after)
{
    scaleTo(*upperGroup, 1, 0.45f).ease(Ease::OutBack);
    scaleTo(*centerGroup, 1, 0.45f).ease(Ease::OutBack).delay(0.2f);
    // Covers the later of the two groups, which starts after 0.2 and takes 0.45 seconds.
    co_await seconds(0.65f);
    progressSlider->slideTo(after, 0.4f);
    // The number is shared with the tween because this routine can end first: without pets it is
    // over after 0.15 seconds, while the count runs for 0.4.
    auto shown = std::make_shared<float>(before);
    tweenFloat(
        *this, [shown] { return *shown; },
        [this, shown](float now) {
            *shown = now;
            showPercent(now);
        },
        after, 0.4f);
    co_await showPets();
    if (petList->empty()) {
        // All of them have been given away already.
        refreshSwap();
        offerNextLevel();
        co_return;
    }
    scaleTo(*continueButton, 1, 0.3f).ease(Ease::OutBack);
    co_await nextFrame();
}

Routine OKBLevelClear::showPets()
{
    // A copy, because the list could change during the waits and upset the loop. A pet that has
    // gone in the meantime is skipped.
    const auto pets = petDisplayList;
    for (const auto& pet : pets) {
        if (pet) scaleTo(pet->object(), 1, 0.25f).ease(Ease::OutBack);
        co_await seconds(0.1f);
    }
    // Together with the last pause this makes 0.25 seconds, the time the last pet needs to grow.
    // Three pets take 0.45 in all.
    co_await seconds(0.15f);
}

// ------------------------------------------------------------------------------------------------ adoption

void OKBLevelClear::OnContinueButtonClicked()
{
    // Checked before anything changes, so a full shelter leaves the rescued pets as they were.
    if (OKBShelterController::Instance()->IsShelterFull()) return offerRoom();
    // With the layout off, the remaining pets keep their places when one of them shrinks away.
    if (auto* grid = petCapturedTransform->get<Layout>()) grid->setEnabled(false);
    adoptRandomPet();
    offerNextLevel();
}

// This window gives way: behind it the offer would only show once the level has ended, and end the next one
// too.
void OKBLevelClear::offerRoom()
{
    showWindow<OKBShelterFullPopup>();
    object().destroy();
}

void OKBLevelClear::offerNextLevel()
{
    continueButton->setActive(false);
    nextLevelButtons->setActive(true);
}

void OKBLevelClear::adoptRandomPet()
{
    if (petList->empty()) return;
    // The result is used directly as an index, so the upper end must be exclusive.
    const int index = sharedRandom().range(0, static_cast<int>(petList->size()));
    const OakumbryType kind = (*petList)[static_cast<size_t>(index)];
    OKBShelterController::Instance()->AddPet(kind);
    petInventory->AddPet(kind);
    // The display has to be told to shrink before its entry is erased. Erasing removes just the
    // reference, so the object lives on to play the movement.
    scaleTo(petDisplayList[static_cast<size_t>(index)]->object(), 0, petMove).ease(Ease::InBack);
    petDisplayList.erase(petDisplayList.begin() + index);
    petList->erase(petList->begin() + index);
    // Nobody pays for another one before this one has been seen.
    tryAgainButton->setInteractable(false);
    // Once the pet has moved, the button comes back if other pets are left and the shelter allows
    // another try.
    callLater(petMove, [this] { refreshSwap(); });
}

void OKBLevelClear::OnNextLevelButtonClicked()
{
    OakumbryController::Instance()->currentGame().EndLevel();
    object().destroy();
}

void OKBLevelClear::OnTryAgainButtonClicked()
{
    const Decimal& price = App::getGameEcon().HintCost();
    const auto shelter = OKBShelterController::Instance();
    if (App::Player()->credits() < price) {
        FBGWindow::CloseWindow(object());
        // The store covers for this window, and a new one is shown afterwards. The callback
        // captures nothing, as this object may be gone by then.
        openStore(true, [] { showWindow<OKBLevelClear>(true); });
    } else if (shelter->IsShelterFull()) {
        offerRoom();
    } else {
        // The pet given back does not return to petList, so it cannot be drawn again. Of three
        // rescued pets two are left after the adoption and one after the first swap; after the
        // second the list is empty and the button stays off.
        shelter->RemoveLastAddedPet();
        petInventory->RemoveLastPet();
        adoptRandomPet();
        CurrencyController::DebitBalance(price, "TODO: OKBLevelClear TryAgain");
    }
}

// ------------------------------------------------------------------------------------------------ template

static SceneObject& addBlock(SceneObject& card, const std::string& name, Vec2 size)
{
    return addArea(card, name, {middle, {}, size});
}

static void build(SceneObject& window, OKBLevelClear& popup)
{
    Card card = addLastingCard(window, {"level_clear_upper", "LEVEL CLEAR"}, 920);
    // The two titles share one place on the card, and the first frame activates one of them.
    popup.levelDisplay = card.title->object();
    popup.chapterDisplay =
        addWords(*card.title->object().parent(), {"chapter_clear_upper", "CHAPTER CLEAR"}, 64, palette().on)
            .object();
    popup.chapterDisplay->transform().fillParent(40, 10, 40, 10);
    popup.chapterDisplay->setActive(false);

    SceneObject& upper = addBlock(card, "Chapter", {780, 150});
    popup.upperGroup = upper;
    popup.chapterText = addWords(upper, "", 52, {top, {}, {600, 66}});
    popup.progressSlider = addProgressBar(upper, {bottomLeft, {0, 8}, {620, 54}});
    popup.progressText = addWords(upper, "", 52, {bottomRight, {0, 2}, {140, 66}});

    // The same room and gap are used by addPet() to work out the size, so the layout must keep to
    // them.
    SceneObject& center = addBlock(card, "Pets", petsRoom);
    popup.centerGroup = center;
    addRays(center, 640);
    SceneObject& pets = addFilling(center, "Rescued");
    auto& grid = pets.add<FlowLayout>();
    grid.align = middle;
    grid.spacing = {petsGap, petsGap};
    popup.petCapturedTransform = pets;
    popup.petCapturedTemplate = &capturedPetTemplate();

    SceneObject& answers = addBlock(card, "Answers", {780, 170});
    auto& adopt =
        addButton(answers, {"okb_adopt_upper", "ADOPT A PET"}, ButtonKind::Primary, {middle, {}, {560, 144}});
    adopt.clicked.add(popup, &OKBLevelClear::OnContinueButtonClicked);
    popup.continueButton = adopt.object();
    // Lies in the same block as the adopt button and replaces it in offerNextLevel().
    SceneObject& next = addFilling(answers, "Next");
    popup.nextLevelButtons = next;
    auto& again =
        addButton(next, {"okb_swap_upper", "SWAP"}, ButtonKind::Secondary, {leftEdge, {}, {340, 144}});
    // The wide margin on one side leaves space for the price beneath the word.
    again.label->transform().fillParent(16, 12, 16, 62);
    again.clicked.add(popup, &OKBLevelClear::OnTryAgainButtonClicked);
    popup.tryAgainButton = again;
    SceneObject& price = addArea(again.face->object(), "Price", {bottom, {0, 14}, {160, 50}});
    addPicture(price, "coin", {leftEdge, {16, 0}, {46, 46}}).takesInput = false;
    popup.tryAgainPrice = addWords(price, "", 38, {rightEdge, {-10, 0}, {86, 50}});
    addButton(next, {"okb_next_level_upper", "NEXT LEVEL"}, ButtonKind::Primary, {rightEdge, {}, {410, 144}})
        .clicked.add(popup, &OKBLevelClear::OnNextLevelButtonClicked);
    next.setActive(false);

    popup.shelterInventoryTransform = addBlock(card, "Shelter", {780, 270});
    popup.shelterInventoryTemplate = &inventoryTemplate();
    addConfetti(window);
}

static const WindowTemplate<OKBLevelClear> levelClear{build};

} // namespace Oakumbry
