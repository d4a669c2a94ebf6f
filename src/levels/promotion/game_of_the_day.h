#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/json.h"

#include <string>
#include <vector>

// Cross-promotion: it recommends another of the maker's games, at most once a day. The game server sends the
// list; what the player has already is left out, and after six recommendations in a row that nobody followed
// there are none for three weeks.
class GameOfTheDay : public MonoSingleton<GameOfTheDay> {
public:
    static constexpr const char* current_promo_key = "current_game_of_the_day";
    static constexpr const char *INSTALLED = "INSTALLED", *NON_INSTALLED = "NON_INSTALLED";
    static inline std::string currentStatus; // of the player, as the server says

    Json currentPromoData; // null: none is chosen
    std::string promoPackageName, promoName, promoIconImageUrl;

    bool canShow() const;
    bool isAvailableAndMustShow(); // chooses one
    void CheckAvailableAndPrepare(const std::vector<Json>& promos);
    void CheckPromoAndFlag(); // whether the last one was followed
    Json TryPickAPromo(const std::vector<Json>& promos) const;

    void PersistCurrentPromo(const Json& promo) const;
    Json LoadCurrentPromo() const;
    void ClearCurrentPromo();
    void JustShown();

    void InitMonoSingleton() override;

    // Nothing in the game uses this.
    bool isAvailable() const { return _isAvailable; }

private:
    bool _isAvailable = false;
    bool waitsForItsTurn = false; // chosen, but its window hasn't been seen yet
};
