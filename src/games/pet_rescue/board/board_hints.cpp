/*
 * Sells two kinds of hint. The word hint looks for a word in the letters on the board and selects
 * its tiles for the player; the picker removes one tile of the player's choice and then runs a
 * shortened turn. Both open the store when the coins do not suffice, and neither charges before it
 * is certain that it can deliver. A word hint leaves a record in the preferences, which makes
 * further word hints free on that level until letters are used up.
 */
#include "app/app.h"
#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/windows/hint_picker_popup.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/windows/window_manager.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

#include <algorithm>

namespace Oakumbry {

// Tiles that cannot be tapped are left out, as FindLetterTile() would refuse them too. The limit
// is written as i + 1 < size() because size() - 1 would wrap around to a huge number on an empty
// column.
LetterCounts OKBGameMode::GetCharCount()
{
    LetterCounts counts{};
    for (const auto& column : OKBGameUIController::Instance()->currentColumns())
        for (size_t i = 0; i + 1 < column->myTiles().size(); i++)
            if (auto* tile = dynamic_cast<OKBLetterTile*>(column->myTiles()[i].get());
                tile && tile->IsSelectable())
                if (const int index = OKBWordList::GetLowerCharIndex(tile->myCharacter());
                    index >= 0 && index < 26)
                    counts[static_cast<size_t>(index)]++;
    return counts;
}

static void openStoreFor(TrackerPurchasePoints hint)
{
    PurchaseProxy::setCurrentPurchasePoint(hint);
    openStore(true);
}

// A hint that was paid for stands until letters are used up: who has tapped its word away, or finds another
// board after a restart, is shown a word for nothing. It is kept with its level, and ends with that.
static constexpr const char* standingHintKey = "okb_standing_hint";

void OKBGameUIController::forgetHint()
{
    // Submitting a word calls this each time, so without a record it returns before writing
    // anything to storage.
    if (!preferences().has(standingHintKey)) return;
    preferences().remove(standingHintKey);
    preferences().flush();
}

void OKBGameMode::OnHintClicked()
{
    // The record holds the level it was bought on: a hint paid for on level 12 is free again on 12
    // and counts for nothing on 13.
    const bool paid = preferences().getInt(standingHintKey) == App::Player()->level();
    const Decimal& price = App::getGameEcon().HintCost();
    if (!paid && App::Player()->credits() < price) {
        openStoreFor(TrackerPurchasePoints::Game_Hint_OOC);
        return;
    }
    // The search comes before the charge, so a board without a word costs the player nothing.
    const auto word = OKBWordList::Instance()->TryFormWord(GetCharCount());
    if (!word) return;
    if (!paid) {
        // Lives until the end of the block and so spans both the record and the debit; keep the
        // two inside it.
        const Preferences::Together coinsAndHint(preferences());
        preferences().setInt(standingHintKey, App::Player()->level());
        CurrencyController::DebitBalance(price, "Hint");
    }
    playSound(LVAudioDefinition::GeneralClip::UseHint);
    OKBGameUIController::Instance()->SelectWord(*word);
}

void OKBGameMode::OnPickHintClicked()
{
    // Opening the picker is free. PickHint() takes the coins once a tile is chosen.
    if (App::Player()->credits() < App::getGameEcon().HintPickerCost())
        openStoreFor(TrackerPurchasePoints::Game_HPK_OOC);
    else
        showWindow<OKBHintPickerPopup>();
}

// -------------------------------------------------------------------------------------------- on the board

void OKBGameUIController::OnHintClicked()
{
    if (!busy() && !inFTUX) gamemode->OnHintClicked();
}

void OKBGameUIController::OnPickHintClicked()
{
    if (busy() || inFTUX) return;
    DeselectAllTiles();
    gamemode->OnPickHintClicked();
}

void OKBGameUIController::SelectWord(const std::string& word)
{
    // Letters the player had selected must be released first, because the search passes over
    // selected tiles. Each find is selected before the next search, so "noon" gets two different n
    // tiles.
    DeselectAllTiles();
    for (char letter : toLower(word)) SelectTile(FindLetterTile(letter));
}

OKBLetterTile* OKBGameUIController::FindLetterTile(char letter) const
{
    // Takes the first match, column by column from the bottom up. If there is none it returns
    // null, which SelectTile() ignores.
    for (const auto& column : columns)
        for (const auto& each : column->myTiles())
            if (auto* tile = dynamic_cast<OKBLetterTile*>(each.get()))
                if (tile->myCharacter() == letter && tile->IsSelectable() && !tile->Selected) return tile;
    logError("Error: Cannot find tile that contains letter " + std::string(1, letter));
    return nullptr;
}

void OKBGameUIController::PickHint(int column, int row)
{
    // The row must lie below the letter height, which keeps a pet from being picked and lets the
    // cast to a letter tile succeed. These tests come before the debit, so an impossible choice is
    // not charged.
    if (busy() || column < 0 || column >= std::ssize(columns) || row < 0 ||
        row >= columns[size_t(column)]->GetLetterHeight())
        return;
    if (!CurrencyController::DebitBalance(App::getGameEcon().HintPickerCost(), "Picker Hint")) return;
    // The board loses a letter, so the word that was paid for may no longer be there.
    forgetHint();
    playSound(LVAudioDefinition::GeneralClip::UseHint);
    startRoutine(
        DoPickHint(dynamic_cast<OKBLetterTile*>(columns[size_t(column)]->myTiles()[size_t(row)].get())));
}

// Follows submit() but leaves out the balloons, the pets' countdown and the check for game over: a
// picked tile does not use up one of the pets' moves, and no pet flies off because of it.
Routine OKBGameUIController::DoPickHint(Ref<OKBLetterTile> tile)
{
    processingPetAnimation = true;
    tile->HideTile();
    noteWin();
    for (const auto& column : columns) column->RefreshTiles(false);
    selected.clear();
    co_await CheckPetCapture();
    if (!CheckVictory()) {
        co_await CheckColumns();
        co_await CheckAddPets();
        if (!wordLeft()) co_await AddLetterToColumnsBottom();
    }
    processingPetAnimation = false;
}

} // namespace Oakumbry
